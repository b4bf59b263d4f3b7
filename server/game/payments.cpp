// Test purchases: every order counts as paid, and its goods can be had once.
#include <algorithm>
#include <map>
#include <mutex>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "net/payProxy.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"

namespace {
struct Order {
    std::string uid;
    int product = 0;  // of the table "shop"
    bool delivered = false;
};
std::mutex lock;
std::map<int64_t, Order> orders;

struct Purchase {
    RECORD(Purchase);
    FIELD(std::string, productid);
    FIELD(std::string, roleid);
};

// What it is, and what comes with it.
std::pair<std::string, Items> deliver(Player& who, int product) {
    Info_PrivateState& state = who.privateState;
    int now = int(deviceNow());
    auto since = [now](int& bought, const char* what, Text gift = "") {
        bought = now;
        return std::pair(std::string(what), ParsItemContentStr(gift));
    };
    switch (product) {
        case 8007:
            return since(state.monthCardShop_ts, "monthcard", config().shop_monthcard[1].buy_reward);
        case 8008:
            return since(state.honourCardShop_ts, "monthcard", config().shop_monthcard[2].buy_reward);
        case 8009:
            return since(state.battlePass_gate_cost_ts, "battlePass_gate");
        case 8010:
            return since(state.battlePass_activePoint_cost_ts, "battlePass_activePoint");
        case 8011:
            return since(state.battlePass_tili_cost_ts, "battlePass_tili");
    }
    int pack = product - 8000;
    Items cash = ParsItemContentStr(config().shop_cash[pack].reward);
    if (!std::ranges::count(state.cashShopReceived, pack)) {  // the first one counts double
        state.cashShopReceived.push_back(pack);
        for (ItemVo& item : cash) item.count *= 2;
    }
    return {"cash", cash};
}
}  // namespace

std::string makeOrder(const std::string& purchase) {
    auto what = fromJson<Purchase>(purchase);
    int product = number<int>(what.productid);
    if (!config().shop.has(product)) throw BadData("no product " + what.productid);
    std::lock_guard hold(lock);
    int64_t id = deviceNow() * 1000 + int64_t(orders.size() % 1000);
    orders[id] = {what.roleid, product};
    return std::to_string(id);
}

void paymentAnswers(Answers& answer) {
    answer(PayProxy::PayDeliverGoods, [](Player& who, int64_t id) {
        std::lock_guard hold(lock);
        auto order = orders.find(id);
        if (order == orders.end()) throw Refused{ErrCode::pay_order_no};
        if (order->second.uid != who.uid) throw Refused{ErrCode::pay_order_uid};
        if (std::exchange(order->second.delivered, true)) throw Refused{ErrCode::pay_order_drawed};
        auto [what, goods] = deliver(who, order->second.product);
        Rewarded given;
        give(who, given, goods);
        return PayProxy::DeliverRet{.ret = given.reward, .mod = what};
    });
}
