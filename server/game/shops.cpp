/*
 * Sells goods and stamina. `BuyGift` finds the shelf's function in `shelves`; that function
 * refuses what can't be had, takes the payment, notes the purchase in the private state and gives
 * the goods. A refusal is thrown, so the steps after it don't run, and goods must come after
 * checks and payment. Boxes first draw a quality by percentages, then a random item that has it.
 */
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "net/shopProxy.hpp"
#include "player/stamina.hpp"
#include "server/game/kit.hpp"

using namespace ShopProxy;

namespace {
// If no gift with this id can be bought, the loop ends without a return, and the list of received
// gifts decides which error he gets. The count is ignored.
void buyGateGift(Account& who, int id, int) {
    for (auto& gift : ShopUIData_GateGiftList(who)) {
        if (gift.typeId != id || !gift.isCanBuy) continue;
        payCash(who, gift.Mo().price);
        who.privateState.gateGiftReceived.push_back(id);
        return give(who, ParsItemContentStr(gift.Mo().reward));
    }
    throw Refused{contains(who.privateState.gateGiftReceived, id) ? ErrCode::user_shop_NotRepeatBuy
                                                                  : ErrCode::gate_GateNoUnlock};
}

void mustBeFree(E_ShopBuyType offer) {  // or cost an advert
    // Comes first so that a running wait is reported as such, not as used up.
    if (offer == E_ShopBuyType::DownTs) throw Refused{ErrCode::user_shop_DownTsLimit};
    if (!costsNoMoney(offer)) throw Refused{ErrCode::user_shop_FreeNumLimit};
}

void buyDaily(Account& who, int id, int) {
    Info_PrivateState& state = who.privateState;
    if (!contains(state.dailyShopRandItems, id)) throw Refused{ErrCode::user_shop_activeExpire};
    ShopUIData_Daily good{id};
    const sm_shop_daily& row = good.Mo();
    if (!good.isCanBuy(who)) throw Refused{ErrCode::user_shop_LimitNum};
    auto offer = good.buyType(who);  // adverts are only for the free slot
    if (row.type == 1)
        mustBeFree(offer);
    else
        EnumShopCost::Gold == EnumShopCost(row.costType) ? payGold(who, row.costNum) : payCash(who, row.costNum);
    // An advert raises its own number and sets the time of the last one. The id is noted as
    // received only for the other offers.
    if (offer == E_ShopBuyType::GuangGao) {
        state.dailyShop_GuangGaoNum++;
        state.dailyShop_GuangGaoTs = deviceNow();
    } else {
        state.dailyShopReceived.push_back(id);
    }
    give(who, {good.prize()});
}

void buyGold(Account& who, int id, int count) {
    Info_PrivateState& state = who.privateState;
    const sm_shop_gold* row = config().shop_gold.find(id);
    // The id also picks the entry of `goldTakenTs` below, so its range must be checked first.
    if (!row || id < 1 || id > 3) throw Refused{ErrCode::err_illegal};
    auto offer = ShopUIData_Gold{id}.buyType(who);
    // The count only tells whether he agrees to pay. With 0 he isn't charged, and 10 still costs
    // one price and brings one reward.
    if (count && offer == E_ShopBuyType::CostBuy)
        payCash(who, row->price);
    else
        mustBeFree(offer);
    // Only the free one enters the list. Both an advert and a paid purchase set the time instead.
    if (offer == E_ShopBuyType::MianFei)
        state.goldShopReceived.push_back(id);
    else
        state.*goldTakenTs[id - 1] = deviceNow();
    state.goldShop_GuangGaoNum += offer == E_ShopBuyType::GuangGao;
    give(who, ParsItemContentStr(row->reward));
}

// Takes the shares off a number from 0 to 99.999 until it falls below 0. With shares of 70, 25 and
// 5, a roll of 82 leaves 12, then -13, so the second is drawn. If the shares add up to less than
// 100, the last one gets the rest.
shopItemVo draw(std::string_view shares) {
    float chance = float(roll(100000)) / 1000;
    shopItemVo drawn;
    for (const shopItemVo& share : percentList(shares)) {
        drawn = share;
        if ((chance -= share.per) < 0) break;
    }
    return drawn;
}
void giveEquip(Account& who, shopItemVo what) {
    // Quality and rarity must both match exactly. Without such a row nothing is given.
    auto* row = pick(config().equip, [&](auto& row) { return row.qual == what.qual && row.rarity == what.rarity; });
    if (row) give(who, {{.count = 1, .typeId = row->typeId}});
}

// All or nothing: with 9 left, ten draws are refused. Each draw adds an entry, so ten draws add
// ten equal ones to the list that `buyDaily` uses, too.
void countDraws(Account& who, EnumShopGift shelf, int id, int limit, int count) {
    if (canBuyNum(shelf, id, limit, who) < count) throw Refused{ErrCode::user_shop_LimitNum};
    auto& taken = who.privateState.dailyShopReceived;
    taken.insert(taken.end(), count, drawOf(shelf, id));
}
// The count is ignored: a request is one draw.
void buySupplies(Account& who, int id, int) {
    const sm_shop_supply& row = needed(config().shop_supply.find(id));
    countDraws(who, EnumShopGift::BujiBox_Shop, id, row.limitNum, 1);
    payItems(who, row.cost);
    happened(who, E_TaskCmd::BoxOpen);
    giveEquip(who, draw(row.percent));
}
void buyArmament(Account& who, int id, int count) {
    auto onSale = ShopUIData_JunBeiList();
    const sm_shop_junbei& row = *needed(itemWith(onSale, id, &sm_shop_junbei::typeId), ErrCode::user_shop_activeExpire);
    countDraws(who, EnumShopGift::SJunBeiBox_Shop, id, row.limitNum, count);
    // Items pay for all the draws or for none. Who has enough for 9 of 10 pays the whole
    // `cost_ten` in cash. The count is 1 or 10 here, since `BuyGift` refuses 0 for this shelf.
    if (hasItems(row.cost_item, count, who))
        payItems(who, row.cost_item, count);
    else
        payCash(who, count == 10 ? row.cost_ten : row.cost_one);
    for (int i = 0; i < count; i++) giveEquip(who, draw(row.percent));
    happened(who, E_TaskCmd::BoxOpen, count);
}

void openBox(Account& who, int id, int count) {
    const sm_shop_box& row = needed(config().shop_box.find(id));
    ShopUIData_GemBox box{id};
    // 0 asks for the free box. It becomes 1 after the check, so that the loop below draws once.
    if (!count) {
        if (box.lastFreeReceiveTs(who)) throw Refused{ErrCode::user_shop_DownTsLimit};
        who.privateState.*boxFreeTs[row.type - 1] = chinaMidnight(deviceNow(), 0);  // counts by whole days
        count = 1;
    } else if (hasItems(row.cost_one_yaoshi, count, who)) {
        payItems(who, row.cost_one_yaoshi, count);
    } else {
        payCash(who, count == 10 ? row.cost_ten : row.cost_one);
    }
    auto sure = row.bichu1.all();  // every n-th, at least this quality
    for (int i = 0; i < count; i++) {
        shopItemVo what = draw(row.percent);
        // Asked anew before each draw, since the counter below moves on; so the sure one can fall
        // in the middle of ten. It only lifts: with 4 as the sure quality, a 3 becomes 4 and a 5
        // stays. The rarity remains as drawn.
        if (sure.size() == 2 && box.bichuNum(who) == 1) what.qual = std::max(what.qual, sure[1]);
        (who.privateState.*boxDraws[row.type - 1])++;
        // Types 1 and 2 hold gems, higher ones equipment. That is how one function serves both
        // shelves.
        if (row.type > 2) {
            giveEquip(who, what);
        } else if (auto* gem = pick(config().gem, [&](auto& gem) { return gem.qual == what.qual; })) {
            give(who, {{.count = 1, .typeId = gem->typeId}});
        }
    }
    happened(who, E_TaskCmd::BoxOpen, count);
    broadcast(who, EnumSysMessageType::GetGem_GreaterOrangeQual_ShopBox);
}

// Ties a kind of shop to the function that sells from it. All share one signature, so some ignore
// the count.
struct Shelf {
    EnumShopGift kind;
    void (*buy)(Account&, int id, int count);
};
constexpr Shelf shelves[] = {
    {EnumShopGift::GateGift_Shop, buyGateGift},   {EnumShopGift::Daily_Shop, buyDaily},
    {EnumShopGift::SJunBeiBox_Shop, buyArmament}, {EnumShopGift::BujiBox_Shop, buySupplies},
    {EnumShopGift::Gold_Shop, buyGold},           {EnumShopGift::GemBox_Shop, openBox},
    {EnumShopGift::EquipBox_Shop, openBox},
};
}  // namespace

void shopAnswers(Answers& answer) {
    answer(BuyGift, [](Account& who, EnumShopGift kind, int id, int count) {
        const Shelf& shelf = needed(itemWith(shelves, kind, &Shelf::kind));
        bool drawn = kind == EnumShopGift::SJunBeiBox_Shop;
        // 0 asks for something free, 1 and 10 are the sizes that have a price; 5, for example, is
        // refused. The shelves rely on this when they choose between `cost_one` and `cost_ten`.
        if ((count != 0 && count != 1 && count != 10) || (drawn && !count)) throw Refused{ErrCode::err_illegal};
        shelf.buy(who, id, count);
        // Counts one purchase, even for ten draws, and none if the shelf refused.
        happened(who, E_TaskCmd::ShopBuy);
    });
    answer(BuyTili, [](Account& who, TiliFor what) {
        Info_PrivateState& state = who.privateState;
        // Taken before the counters rise, so price and amount are those he had when he asked.
        BuyTiliVo offer = buyTili(who);
        BuyTili_ret reply;
        if (what == TiliFor::cash) {
            if (!offer.tili_buy_RemainNum) throw Refused{ErrCode::user_shop_buyTiliNumLimit};
            payCash(who, offer.tili_buy_cost);
            state.buyTiliNum++;
            reply.tili = offer.tili_buy;
        } else {
            // A used-up number is reported before a running wait.
            if (!offer.tili_guanggao_RemainNum) throw Refused{ErrCode::user_shop_GuanggaoGetTiliNumLimit};
            if (offer.buyType == E_ShopBuyType::DownTs) throw Refused{ErrCode::user_shop_DownTsLimit};
            state.guanggaoGetTiliNum++;
            state.guanggaoGetTili_ts = deviceNow();
            reply.tili = offer.tili_guanggao;
        }
        give(who, reply.items());
        return reply;
    });
    answer(shop_GateGift_ShowGateId);
}
