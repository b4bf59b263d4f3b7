// Rewards for buying with real money.

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "kit/kit.hpp"
#include "net/payProxy.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/commerce/shop/shop.hpp"

namespace {
// Fills one row per step of the accumulaterecharge table; the state from PayProxy decides which of
// label, go button and claim button is visible.
struct AccumulateRecharge : Behaviour {
    void changed() override {
        using enum Enum_TaskCardStateType;
        ui.fill("ScrollView/Viewport/Prefab", config().accumulaterecharge, [this](Obj row, auto& step) {
            // The step's yuanbao amount is both its threshold and its key: the state is looked up
            // by it and the claim sends it. With 300 accumulated and a step of 500, Jindu reads
            // 300/500.
            auto state = PayProxy::accumulateRecharge(step.yuanbao);
            row["Jindu"].text(me.baseInfo.accumulateYuanBao, '/', step.yuanbao);
            row["Max"].text(step.yuanbao);
            itemSlots(*this, row, "Item", ParsItemContentStr(step.reward));
            row["Yilingqu"].show(state == drawed);
            onTap(row["QianwangButton"].show(state == ing), [] { goToShop(E_ShopIndex::yuanbao); });
            onAsk(*this, row["LingquButton"].show(state == finish),
                  [id = step.yuanbao] { return PayProxy::m_accumulateRecharge(id); });
        });
    }
};
}  // namespace
void attachTopUpRewards(Obj part) { attach<AccumulateRecharge>(part); }

// Gifts on three days for the first purchase.
struct UI_FirstRechargeWindow : Window<UI_FirstRechargeWindow> {
    void created() override {
        // Both buttons are bound once here, and changed() only decides whether they are seen.
        onAsk(*this, ui["Panel/LingquButton"], [] { return PayProxy::m_GetFirstPayGift(); });
        onTap(ui["Panel/QianwangButton"], [this] {
            close();
            goToShop(E_ShopIndex::yuanbao);
        });
    }
    void shown() override {
        // The reset is asked for only while the flag is set, so opening the window with the flag
        // clear sends nothing.
        if (me.privateState.firstRechargeUI_OpenTip) PayProxy::ResetFirstRechargeUI_OpenTip();
    }
    void changed() override {
        const Info_PrivateState& state = me.privateState;
        ui["Panel/DescText"].text(config().globalsettings.FirstRechargeDesc);
        for (const sm_firstrecharge_reward& row : config().firstrecharge_reward) {
            // find is used because a table row may name a day that the window has no block for;
            // such a row is logged and the others are still drawn.
            Obj day = ui.find(join("Panel/Day", row.day));
            if (!day) {
                logError("数据库错误.day");
                continue;
            }
            // A tag of 2 lights the titles of days 1 and 2 and leaves day 3 unlit.
            day["title/Active"].show(row.day <= state.firstRecharge_receiveTag);
            Items rewards = ParsItemContentStr(row.reward);
            if (rewards.size() != 2) logError("数据库错误.奖励数量");
            int i = 0;
            for (const ItemVo& item : rewards) {
                Obj cell = day[join("Item", i++)];
                itemCell(*this, cell, item);
                cell["Duigou"].show(contains(state.firstRechargeRewardRecord, row.day));
            }
        }
        auto gift = PayProxy::firstRecharge();
        ui["Panel/LingquButton"].show(gift == Enum_RewardReceiveType::Finish);
        ui["Panel/YilingquButton"].show(gift == Enum_RewardReceiveType::Draw);
        ui["Panel/QianwangButton"].show(gift == Enum_RewardReceiveType::NotCompleted);
    }
};
