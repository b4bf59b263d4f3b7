/*
 * Shows the evolve nodes as a column of rows, and lets the player light the next node of two
 * tracks, one paid in gold and one in items. created() makes the rows once; changed() fills them
 * from GetEvolveUIs() and notes the last lit node in showIndex, to which Init() scrolls. A tap on
 * a node leads to tellNode(), which explains it and, if it is the next of its track, offers the
 * purchase. unlock() then sends the request.
 */
#include "ui/character/evolve.hpp"

#include "config/store/store.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/audioControl.hpp"
#include "net/redDots.hpp"
#include "net/userProxy.hpp"
#include "ui/character/spellTree.hpp"
#include "ui/commerce/shop/missingItem.hpp"

using namespace FightProxy;

void UI_EvolveWindow::created() {
    rows = ui["Panel/ScrollView/Viewport/Content/PrefabContent"];
    // The rows are made only once, and filled again in changed().
    for (int count = int(GetEvolveUIs().size()); rows.count() < count;)
        ui["Panel/ScrollView/Viewport/prefab"].copy(rows).show().rename(join(rows.count() - 1));
    // The spell tree gets a pointer to the skill panel, which it needs to show details there.
    attach<UI_FaShuShuPanel>("Panel/FaShuShuScrollView").skillInfoPanel =
        &attach<UI_SkillInfoPanel>("Panel/SkillInfoPanel");
    bindTabs(*this, pages,
             {{"Panel/EvolveType/Button_QiLing", "Panel/ScrollView"},
              {"Panel/EvolveType/Button_FaShuShu", "Panel/FaShuShuScrollView"}});
}

void UI_EvolveWindow::Init(int page) {
    for (auto panel : {"Panel/InfoWindow", "Panel/BuyInfoWindow", "Panel/SkillInfoPanel"}) ui[panel].hide();
    // Must run before the scrolling below, since it sets showIndex.
    changed();
    pages.choose(page);
    scrollTo(ui["Panel/ScrollView"], rows.child(showIndex), 0);
}

void UI_EvolveWindow::changed() {
    ui["Panel/EvolveType/Button_QiLing/Tips"].show(isHasRedTip_Qiling());
    ui["Panel/EvolveType/Button_FaShuShu/Tips"].show(UserProxy::isQilingRedTip_Fashushu_FengYin());
    bool branches = false;  // from the first special node on
    // Node i belongs to row i, so the list must be at least as long as it was when created() made
    // the rows.
    std::vector<EvolveUI> nodes = GetEvolveUIs();
    // Ends at the last lit node: with nodes 0 to 4 lit it is 4, and with none it stays 0.
    for (int i = showIndex = 0; i < rows.count(); i++) {
        const EvolveUI& node = nodes[i];
        Obj row = rows.child(i);
        bool last = i == rows.count() - 1;
        // Once set it stays set for all later rows, even for those without a special node of their
        // own.
        branches |= node.evolveMo().specificEvolveId > 0;
        if (node.isUnlock()) showIndex = i;
        row["UP"].show(!last)["Active"].show(node.isUnlock());
        row["LUP"].show(!last && branches)["Active"].show(node.ShuTiao_brightState);
        SetEuvData(row, node);
    }
}

void UI_EvolveWindow::SetEuvData(Obj row, const EvolveUI& node) {
    // At level 0 the label is hidden.
    row["Level"].show(node.level)["NumText"].text(node.level);
    row["LvlLine"].show(node.level == me.baseInfo.level);
    auto show = [&](Obj control, const sm_predicate& effect, bool isUnlock, bool redMark, Evolve track) {
        for (auto part : {"Icon", "Active"}) control[part].only(effect.actionType);
        control["Active"].show(isUnlock);
        control["UP"].show(redMark);
        // Control, node and track are copied into the handler, because the list of nodes in
        // changed() is gone when the tap comes.
        onTap(control["ClickImage"], [=, this] { tellNode(control, node, track); });
    };
    show(row["Evo"], node.predicateMo(), node.isUnlock(), node.redMark, Evolve::gold);
    // An id of 0 means that the row has no special node: its control is hidden and not filled.
    if (row["Specifc"].show(node.evolveMo().specificEvolveId).active())
        show(row["Specifc"], node.specificPredicateMo(), node.isUnlock_specifcEvolve(), node.redMark_specifcEvolve,
             Evolve::item);
}

// Explains a node. If it is the next one of its track, its price is shown too.
void UI_EvolveWindow::tellNode(Obj control, EvolveUI node, Evolve track) {
    bool forGold = track == Evolve::gold;
    bool isNext = forGold ? node.isExistGoldUnlockButton : node.isExistItemUnlockButton;
    const sm_predicate& effect = forGold ? node.predicateMo() : node.specificPredicateMo();
    Obj message = ui[isNext ? "Panel/BuyInfoWindow" : "Panel/InfoWindow"].show()["Message"];
    message["TitleText"].text(effect.name);
    message["Desc1Text"].text(effect.desc);
    message["Desc2Text"].text(effect.desc2);
    int level = node.evolveMo().level;
    bool isLit = forGold ? node.isUnlock() : node.isUnlock_specifcEvolve();
    // The hint is for nodes that are neither lit nor next. If the node needs level 10, a player at
    // 7 is told the level; one at 10 is told to light the nodes above first.
    message["LevelText"]
        .show(!isNext && !isLit)
        .text(me.baseInfo.level < level ? join("等级达到", level, "级后可点亮") : "先点亮它上面的节点");

    // The message is placed below the node, or above it if there is no room.
    constexpr float gap = 30, bars = 200;
    Point at = control.place(), size = message.size();
    // The distance between the two centres. A node 100 high and a message 300 high give (100 +
    // 300) / 2 + 30 = 230.
    float aside = (control.size().y + size.y) / 2 + gap;
    // Tests the lower edge of the message. On a canvas 1920 high, a node at 1500 gives 1500 + 230
    // + 150 = 1880, which is past 1720, so the message goes above, to 1270.
    bool isRoom = at.y + aside + size.y / 2 < canvas.y - bars;
    // Sideways it follows the node but keeps the gap to both edges: a message 600 wide has its
    // centre at 330 or more.
    message.moveTo({std::clamp(at.x, size.x / 2 + gap, canvas.x - size.x / 2 - gap), at.y + (isRoom ? aside : -aside)});
    if (!isNext) return;

    ItemVo price = node.specifcEvolveCost();
    // Each track has its own kind of id, and unlock() passes it on together with the track.
    int id = forGold ? node.typeId : node.evolveMo().specificEvolveId;
    int cost = forGold ? node.evolveMo().needGold_unlock : price.count;
    // Zero or less means that the player has enough. A cost of 500 with 350 owned leaves 150
    // missing.
    int missing = cost - (forGold ? me.baseInfo.gold : me.store.items.get(price.typeId));
    // Only a lack of gold makes the button inert. With too few items it stays live, and the tap
    // shows what is missing.
    Obj button = message["BuyButton"].inert(forGold && missing > 0);
    button["gold"].show(forGold);
    button["item"].show(!forGold);
    colorPrice(button["Price"].text(cost), missing <= 0);
    onEveryTap(button, [=, this] {
        if (missing > 0) return showMissing({.count = missing, .typeId = price.typeId});
        unlock(control, track, id);
    });
}

Routine UI_EvolveWindow::unlock(Obj control, Evolve track, int id) {
    Busy busy(ui["Panel/BuyInfoWindow"]);
    // Sound and light come with the tap, before the server has answered.
    UIAudioManager::PlayUISound("shengji");
    play(control["shengji"], "shengji");
    play(ui["Panel/Rays"].show().moveTo(control.place()), "flare");
    co_await EvolveUnlock(track, id);
    // The offer is used up by now, so its window closes; the next node needs a tap of its own.
    ui["Panel/BuyInfoWindow"].hide();
    if (track == Evolve::gold) UserProxy::CheckGuide();
}
