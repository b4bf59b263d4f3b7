/*
 * Sells packs in two places: a tab with today's packs and a separate window with packs for cash.
 * Both fill their rows through showPack() and then connect the buy button to their own server
 * call, since the two kinds are claimed differently.
 */
#include "ui/commerce/events/packs.hpp"

#include "config/store/store.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "ui/commerce/events/activityHub.hpp"

void showPack(Behaviour& window, Obj row, const ActiveProc::rewardVo& pack) {
    Obj price = row["BuyButton/NumText"].text(pack.costNum ? join(pack.costNum) : "免费");
    // Compares with the purse of the pack's own currency. A free pack costs 0, so it counts as
    // affordable even with an empty purse.
    colorPrice(price, purseOf(me, {.typeId = pack.costType}) >= pack.costNum);
    row["BuyButton/Cash"].show(pack.costNum).pic(config().item[pack.costType].icon);
    if (!pack.reward.empty()) {
        itemCell(window, row["Item"], pack.reward.front());
        row["NameText"].text(pack.reward.front().name());
    }
    row["BuyNumText"].text("购买", pack.curBuyNum, '/', pack.maxBuyNum);
    // The dot marks free packs that can still be taken; one that costs something never gets it.
    row["Tips"].show(!pack.costNum && pack.isLeft());
    // The sold-out mark and the button exclude each other.
    row["Yishouqing"].show(!pack.isLeft());
    row["BuyButton"].show(pack.isLeft());
}

namespace {
struct LimitedTimeShop : Behaviour {  // packs of today
    void changed() override {
        countTo(ui["TimerText"], ActiveProc::limitedPacksEnd(),
                [](int64_t left) { return join("剩余:", daysOf(left)); });
        ui.fill("ScrollView/Viewport/Prefab", ActiveProc::limitedPacks(), [this](Obj row, auto& pack) {
            showPack(*this, row, pack);
            // Keeps just the id, by which the server knows the pack, and no reference into the
            // list.
            onAsk(*this, row["BuyButton"], [id = pack.typeId] { return ActiveProc::LimitTsBuy_Drawreward(id); });
        });
    }
};
}  // namespace
void attachTodaysPacks(Obj part) { attach<LimitedTimeShop>(part); }

// The same for cash, in a window of its own.
struct UI_YuanBaoShopWindow : Window<UI_YuanBaoShopWindow> {
    void changed() override {
        countTo(ui["Panel/shop/TimerText"], chinaMidnight(serverNow(), 1),
                [](int64_t left) { return join("剩余:", hoursOf(left)); });
        ui["Panel/shop"].fill("ScrollView/Viewport/Prefab", ActiveProc::mallPacks(), [this](Obj row, auto& pack) {
            showPack(*this, row, pack);
            onAsk(*this, row["BuyButton"],
                  [id = pack.typeId] { return ActiveProc::YanBaoBuyItemActive_DrawReward(id); });
        });
    }
};
