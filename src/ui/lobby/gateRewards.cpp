// What the player gets for passing gates.

#include "engine/core/contains.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/kit.hpp"
#include "net/fightProxy.hpp"

// The prizes of the next gate that the lobby announces.
struct UI_GateRewardWindow : Window<UI_GateRewardWindow> {
    void changed() override {
        ui["Panel/GateNum"].text(me.GetPreviewGateIndex());
        ui.fill("Panel/ScrollView/Viewport/Prefab", me.GetPreviewGateRewards(), [this](Obj row, const ItemVo& item) {
            itemCell(*this, row["ItemPrefab"], item);
            row["NameText"].text(item.name());
        });
    }
};

// The boxes of all open gates in a row. The first one that can be opened is chosen.
struct UI_ChapterBoxlWindow : Window<UI_ChapterBoxlWindow> {
    std::vector<FightProxy::GateBoxVo> gateboxvolst;

    void changed() override {
        gateboxvolst = FightProxy::openGateBoxes();
        auto* current = itemThat(gateboxvolst, [](auto& box) { return box.isWaiting(); });
        if (!current) return close();
        int index = int(current - &gateboxvolst[0]);
        ui["Panel/NameText"].text(current->titleName());
        ui["Panel/DescText"].text(current->desc());
        itemCells(*this, "Panel/ScrollView/Viewport/ItemPrefab", current->prizeList());
        ui["Panel/ScrollView/Viewport/Content"].alpha(1);
        showCard("Panel/BoxBefore", index - 1);
        showCard("Panel/BoxCurrent", index);
        showCard("Panel/BoxAfter", index + 1);
        onTap(ui["Panel/GetButton"], [this, box = *current] { claim(box); });
    }
    // He has just read what it holds: no pop-up repeats it. One sees it open, and then the next one lies there.
    Routine claim(FightProxy::GateBoxVo box) {
        constexpr float seen = 0.5f;
        Busy busy(ui["Panel/GetButton"]);
        co_await FightProxy::PassGateTsPrizeReceive(box.gateId, box.index);
        busy.keepColours();                  // nobody waits any longer
        after(seen, [] { showUnlocks(); });  // also if he closes the window meanwhile
        Items prizes = box.prizeList();
        takeFrom(ui["Panel/ScrollView"], prizes);
        ui["Panel/ScrollView/Viewport/Content"].alpha(0);
        Obj card = ui["Panel/BoxCurrent"];
        const ItemVo* rare = rarest(prizes);
        card["Halo"].show().dress(rare ? lightOf(*rare) : "light5");
        play(card["Box"].pic(box.chest()), "swelling");
        UIAudioManager::PlayUISound("kaibaoxiang");
        co_await wait(seen);
    }
    void showCard(std::string_view name, int index) {
        bool exists = index >= 0 && index < int(gateboxvolst.size());
        Obj card = ui[name].show(exists);
        if (!exists) return;
        auto& box = gateboxvolst[index];
        card["Name/NameText"].text(box.gateName());
        card["TS/TSText"].text(box.IndexDesc());
        card["Already"].show(box.isReviced());
        card["Halo"].hide();
        card["Box"].pic(box.chest());
    }
};
