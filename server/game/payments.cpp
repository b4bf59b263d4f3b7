// Purchases with real money.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "server/game/kit.hpp"
#include "server/game/orders.hpp"

namespace {
// Either mark is enough: the one in the saved order, or the number in the player's own record.
bool isDelivered(Account& who, const std::string& id, const Order& order) {
    return order.delivered || contains(who.orders, id);
}

// Marks the order as delivered. Returns the kind of product (DeliverRet::mod) and its items.
std::pair<std::string, Items> deliver(Account& who, const std::string& id, const Order& order) {
    // Everything below changes the account, so this check must stay first. Whether the order is
    // paid isn't checked here; both callers pass orders that are. The items are returned and not
    // given, which is left to the caller.
    if (isDelivered(who, id, order)) throw Refused{ErrCode::pay_order_drawed};
    who.orders.push_back(id);
    Info_PrivateState& state = who.privateState;
    auto product = Product(order.product);
    int64_t now = deviceNow();
    int yuan = config().shop[order.product].price;
    grow(who.baseInfo.charge_amt, yuan);
    // An order of 6 yuan counts as 60 here.
    grow(who.baseInfo.accumulateYuanBao, 10 * yuan);
    // Raises the tag to 1 at the first payment and keeps a higher one. The first-payment gift
    // compares its days with this tag.
    state.firstRecharge_receiveTag = std::max(1, state.firstRecharge_receiveTag);
    happened(who, E_TaskCmd::ShopBuy);
    // Who has it already has paid twice, since the first payment was reported late. So he has it for thirty more days.
    for (auto& pass : ActiveProc::passes)
        if (product == pass.product) {
            state.*pass.bought = pass.isHasBuy(who) ? std::max(now, pass.ts(who)) : now;
            return {pass.mod, {}};
        }
    // A first card starts now. A further one moves the stored time 30 days on, by 2592000 seconds,
    // so a stamp of 1000000 becomes 3592000. The stamp is changed through the reference, and the
    // card's items are returned in both cases.
    auto card = [now](int64_t& bought, int row) {
        bought = bought > 0 ? bought + 30 * 86400 : now;
        return std::pair(std::string("monthcard"), ParsItemContentStr(config().shop_monthcard[row].buy_reward));
    };
    if (product == Product::monthCard) return card(state.monthCardShop_ts, 1);
    if (product == Product::honourCard) return card(state.honourCardShop_ts, 2);
    // Whatever is neither a pass nor a card is taken for a cash pack, numbered by its distance
    // from Product::cash: three above it is pack 3.
    int pack = int(product) - int(Product::cash);
    Items cash = ParsItemContentStr(config().shop_cash[pack].reward);
    if (!contains(state.cashShopReceived, pack)) {  // the first purchase of a pack counts double
        // Noted per pack, so buying one doesn't use up the doubling of another. A pack of 60
        // brings 120 the first time and 60 after that.
        state.cashShopReceived.push_back(pack);
        for (ItemVo& item : cash) item.count *= 2;
    }
    return {"cash", cash};
}
}  // namespace

void deliverMissed(Account& who, Orders& orders) {
    std::vector<std::string> names;
    for (auto& [id, order] : orders.paidBy(who.uid)) {
        // The book also returns paid orders that came earlier. Without this line deliver would
        // throw on the first of them, and the later ones would never be reached.
        if (isDelivered(who, id, order)) continue;
        Items goods = deliver(who, id, order).second;
        give(who, goods);
        // A pass brings no items, so the order's name is what tells the player about it.
        if (!order.name.empty()) names.push_back(order.name);
        for (const ItemVo& item : goods) names.push_back(join(item.name(), " ×", item.count));
    }
    // The goods were given above, so the mail carries no reward; with one they could be claimed a
    // second time.
    if (!names.empty())
        sendMail(who, "购买的商品已到账", join("你上次付款的商品已经补发，不用再领取：\n", Implode(names, "\n")), "");
}

void paymentAnswers(Answers& answer, Orders& orders) {
    answer(PayProxy::PayCheckOrder, [&orders](Account& who) {
        deliverMissed(who, orders);
        return PayProxy::DeliverRet{.ret = who.got.reward};
    });
    answer(PayProxy::PayDeliverGoods, [&orders](Account& who, int64_t id) {
        std::string number = std::to_string(id);
        // The order is checked for existence, owner and payment before deliver changes the
        // account.
        auto [what, goods] = deliver(who, number, orders.paidOrder(number, who.uid));
        give(who, goods);
        return PayProxy::DeliverRet{.ret = who.got.reward, .mod = what};
    });
    answer(PayProxy::m_GetFirstPayGift, [](Account& who) {
        if (PayProxy::firstRecharge(who) != Enum_RewardReceiveType::Finish) throw Refused{ErrCode::pay_firstpaygetted};
        auto& claimed = who.privateState.firstRechargeRewardRecord;
        for (const sm_firstrecharge_reward& row : config().firstrecharge_reward) {
            // One request hands out every day that is due. With a tag of 3 and day 1 claimed, days
            // 2 and 3 are given and day 4 waits.
            if (row.day > who.privateState.firstRecharge_receiveTag || contains(claimed, row.day)) continue;
            claimed.push_back(row.day);
            give(who, ParsItemContentStr(row.reward));
        }
    });
    answer(PayProxy::ResetFirstRechargeUI_OpenTip);
    answer(PayProxy::m_accumulateRecharge, [](Account& who, int yuanbao) {
        const sm_accumulaterecharge& row = needed(config().accumulaterecharge.find(yuanbao));
        auto state = PayProxy::accumulateRecharge(yuanbao, who);
        // A claimed reward gets its own error; any other state short of finished is refused as
        // illegal.
        if (state == Enum_TaskCardStateType::drawed) throw Refused{ErrCode::active_hasgetted};
        if (state != Enum_TaskCardStateType::finish) throw Refused{ErrCode::err_illegal};
        who.privateState.accumulateRechargeRewardRecord.push_back(yuanbao);
        give(who, ParsItemContentStr(row.reward));
    });
}
