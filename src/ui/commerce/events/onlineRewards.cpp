/*
 * Lists the gifts for time spent online, with a countdown for those not yet reached. Rows are made
 * once by addRow(), which sets what stays the same, and refresh() then updates their state through
 * SetItem().
 */
#include "config/store/store.hpp"
#include "kit/kit.hpp"
#include "net/activeProc.hpp"

// Gifts for the time spent online today.
struct UI_OnlineRewardsWindow : Window<UI_OnlineRewardsWindow> {
    void shown() override { refresh(); }
    void refresh() override {
        ui["Panel/txt_OnlineTime"].text("今日已累计在线：<color=#fcd358>", clockOf(ActiveProc::onlineGiftts()),
                                        "</color>");
        Obj list = ui["Panel/ScrollView/Viewport/Content"], prototype = list["Perfab"];
        int i = 0;
        for (auto& gift : ActiveProc::GetOnlineGift_UIVOs()) {
            // Child 0 is the prototype, so gifts start at child 1. At first the count is 1 and
            // gift 1 adds a row; a later refresh finds that row and reuses it.
            if (++i >= list.count()) addRow(prototype.copy().show(), gift);
            SetItem(list.child(i), gift);
        }
    }
    void addRow(Obj row, ActiveProc::OnlineGift_UIVO gift) {
        if (Items rewards = gift.rewards(); !rewards.empty()) itemCell(*this, row["ItemPrefab"], rewards.front());
        row["timeBG/count"].text("累计在线<color=#23cc32>", gift.Mo().onlineSec / 60, "</color>分");
        onAsk(*this, row["btnExchange"], [id = gift.typeId] { return ActiveProc::Draw_onlinegift(id); });
    }
    void SetItem(Obj row, ActiveProc::OnlineGift_UIVO gift) {
        bool reached = gift.CanDraw(), taken = gift.HasDrawed();
        row["Geted"].show(reached && taken);
        row["btnExchange"].show(reached && !taken);
        Obj progress = row["progress"].show(!reached);
        progress["BG/txt"].text(clockOf(gift.remainTs()));
        // The bar shows the time still missing: 600 of 1800 seconds fill a third. The lower bound
        // of 1 avoids a division by zero.
        progress["BG/Bar"].amount(float(gift.remainTs()) / float(std::max(1, gift.Mo().onlineSec)));
    }
};
