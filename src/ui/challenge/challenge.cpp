/*
 * Runs the challenge tab, with its entries for the tower and for the main challenges, and starts
 * both kinds of fight. The main challenges go from a list of passed gates to a start panel, where
 * the chosen gate and difficulty wait for the start button. Each start stores its kind in the
 * shared subWindow before it enters the battle. When the tab is shown again, it resets itself
 * through Init and then uses subWindow to reopen the list.
 */
#include "ui/challenge/challenge.hpp"

#include <algorithm>

#include "battle/controller/gateManager.hpp"
#include "config/store/store.hpp"
#include "engine/link/host.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "net/paidFight.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"

using FightProxy::GateInfoVo;

static void count(const char* mode, std::string what) { host::call("onEvent", {"TiaoZhan", mode, what}); }

// Filters its own copy of the gates. The prize count on the entry and the rows of the list both
// come from here, so they cover the same gates.
static std::vector<GateInfoVo> gatesPassed() {
    auto gates = FightProxy::GetGateVo();
    std::erase_if(gates, [](auto& gate) { return !gate.isPass(); });
    return gates;
}

// --- The tab ---

void UI_ChallengeWindow::created() {
    // Attached first, because the list panel keeps a pointer to it and opens it from its rows.
    auto& start = attach<UI_ZhuXianStartPanel>("zhuXianStartPanel");
    attach<UI_ZhuXianListPanel>("zhuXianListPanel").zhuXianStartPanel = &start;
    onTap(ui["Entries/TiaoZhanEntry/BGImage"], [this] { startTower(); });
    onTap(ui["Entries/ZhuXianEntry/BGImage"], [this] {
        FightProxy::ResetChallange_RedMask();
        showList(true);
    });
    // Going back through Init also hides the rule panels and the start panel.
    onTap(ui["zhuXianListPanel/Close"], [this] { Init(); });
    for (auto [entry, rules] :
         {std::pair("Entries/TiaoZhanEntry", "rulePanel"), std::pair("Entries/ZhuXianEntry", "rulePanel1")}) {
        Obj panel = ui[rules];
        onTap(ui[entry]["RuleButton"], [panel] { panel.show(); });
    }
}
void UI_ChallengeWindow::changed() {
    ui["Entries/ZhuXianEntry/Tips"].show(FightProxy::isHasRedTip_Challange());
    const Ins_TowerGateInfo& tower = me.gates.TowerGate;
    Obj entry = ui["Entries/TiaoZhanEntry"];
    entry["Tips"].show(UserProxy::isHasRedTip_Fun(E_FunUnlockType::YaoWuChongXian));
    // CurLayer is the layer to fight next. With 100 layers it is 101 once all are done, and
    // startTower refuses by the same comparison.
    bool isHighest = tower.CurLayer > MaxTowerLayer();
    entry["CengShuImage"].show(!isHighest)["Text"].text("第", tower.CurLayer, "层");
    entry["Highest"].show(isHighest);
    entry["CountText"].text("今日剩余次数:", tower.TodayChanNum, '/', config().globalsettings.tower_daily_chanceNum);
    // Hidden first, as showNextRare shows the place only when it finds a prize.
    showNextRare(entry["Rare"].hide(), tower.CurLayer);
    // Three prizes for each passed gate: with 4 gates passed the entry counts up to 12.
    int prizes = 0, taken = 0;
    for (const GateInfoVo& gate : gatesPassed())
        for (int level : {1, 2, 3}) prizes++, taken += gate.tzRewarded(level);
    ui["Entries/ZhuXianEntry/CountText"].text("首胜奖励:", taken, '/', prizes);
}

// What the tower pays now and then, and where: other layers pay gold.
void UI_ChallengeWindow::showNextRare(Obj place, int from) {
    // Takes the first fitting row, so the rows must be in order of waveId for it to be the
    // nearest. From layer 12, with rare prizes on 10 and 15, it shows 15. If none is left, the
    // place stays hidden.
    for (const sm_waves& layer : config().waves[GateManager::TowerGateId()]) {
        if (layer.waveId < from) continue;
        Items prizes = ParsItemContentStr(layer.rewards);
        const ItemVo* rare = rarest(prizes);
        if (!rare) continue;
        itemCell(*this, place.show()["Prize"], *rare);
        return void(place["Layer"].text("第", layer.waveId, "层"));
    }
}

void UI_ChallengeWindow::shown() {
    // Init closes the list, so it must run before subWindow opens it again.
    Init();
    if (subWindow == eChallengeSubWindow::ZhuXian) showList(true);
    if (subWindow == eChallengeSubWindow::WordBoss) openWindow("UI_WordBossWindow");
}

void UI_ChallengeWindow::Init() {
    ui["Entries/TiaoZhanEntry"].show(UserProxy::isUnlock_FunType(E_FunUnlockType::YaoWuChongXian));
    for (auto panel : {"rulePanel", "rulePanel1", "zhuXianStartPanel"}) ui[panel].hide();
    showList(false);
}

void UI_ChallengeWindow::showList(bool shown) {
    ui["Entries"].show(!shown);
    ui["zhuXianListPanel"].show(shown);
}

Routine UI_ChallengeWindow::startTower() {
    const Ins_TowerGateInfo& tower = me.gates.TowerGate;
    const int gate = GateManager::TowerGateId();
    // Without chances left, a fight that is already paid may still start.
    if (!tower.TodayChanNum && !FightProxy::isPaid(gate)) co_return toast("挑战次数不足!");
    if (MaxTowerLayer() < tower.CurLayer) co_return toast("已达到最高层!");
    // Taken only after the refusals, and held until enterBattle has finished.
    Busy busy(ui);
    count("TiaoZhan_YaoWuCHongXian", std::to_string(gate));
    subWindow = eChallengeSubWindow::YaoWu;
    FightGate_StartInfo fight{gate, tower.CurLayer, E_FightModel::Tower};
    co_await enterBattle(fight);
}

// --- The main challenges ---

// The first gate whose prize waits, best the one that was fought last, else the first that has one left.
static int next(const std::vector<GateInfoVo>& gates) {
    // 0 when all three prizes are taken, 1 when some are still to be won, 2 when one can be
    // fetched, and 3 when that is so at the current gate.
    auto worth = [](const GateInfoVo& gate) {
        int most = 0;
        for (int level : {1, 2, 3})
            if (!gate.tzRewarded(level)) most = std::max(most, gate.tzCanGetReward(level) ? 2 : 1);
        return most + (most == 2 && gate.gateId == FightProxy::PickCurGateId().gateId);
    };
    // max_element gives the first of equals: worths 0, 1, 2, 2 lead to index 2, and 0, 1, 2, 3 to
    // index 3. An empty list gives 0.
    return int(std::ranges::max_element(gates, {}, worth) - gates.begin());
}

void UI_ZhuXianListPanel::changed() {
    auto gates = gatesPassed();
    // The rows must exist before the scrolling below, which uses the index of a gate as the index
    // of its row.
    ui.fill("ScrollView/Viewport/Prefab", gates, [this](Obj row, auto& gate) { RefreshData(row, gate); });
    // Only on opening, or a later change would pull the list away from where the player has
    // scrolled.
    if (isOpening) scrollTo(ui["ScrollView"], ui["ScrollView/Viewport/Content"].child(next(gates)), 0);
}

void UI_ZhuXianListPanel::RefreshData(Obj row, const GateInfoVo& gate) {
    row["NameBG/NameText"].text(gate.gateMo().gateNum, ". ", gate.gateMo().gateName);
    for (int level = 1; level <= 3; level++) {
        bool taken = gate.tzRewarded(level), ready = gate.tzCanGetReward(level) && !taken;
        Obj button = row[join("btnEnter_", level)];
        button.text(ready ? "领取" : difficultyNames[level - 1])["Locked"].hide();
        button["Geted"].show(taken);
        button["Box"].show(ready);
        // The picture is that of the last item of the reward, so the reward must not be empty.
        button["Prize"].show(!ready).pic(gate.tzReward(level).back().itemMo().icon).alpha(taken ? 0.5f : 1);
        // gate is a reference, but the capture copies it, so the handler doesn't depend on the
        // local list in changed. ready is fixed here too, until the row is filled again. A level
        // whose prize is taken still opens the start panel.
        onTap(button, [=, this] {
            if (ready)
                receive(button, FightProxy::GetMainTZReward(gate.gateId, level));
            else
                zhuXianStartPanel->Show(gate, level);
        });
    }
}

void UI_ZhuXianStartPanel::created() {
    onTap(ui["Panel/btnStart"], [this] { start(); });
}

// Stores the choice for start, which reads it when the button is tapped. So the panel must be
// opened through here and not just shown.
void UI_ZhuXianStartPanel::Show(GateInfoVo chosen, int level) {
    gate = chosen, difficulty = level;
    Obj panel = ui.show()["Panel"];
    panel["TitleImage/Text"].text(gate.gateMo().gateName);
    std::string conditions;
    // One line for each condition; the break goes before all but the first, so none is left at the
    // end.
    for (const sm_predicate* change : gate.tzPredicates(level))
        conditions += join(conditions.empty() ? "" : "\n", "<color=#f05555>", change->name, "</color>:", change->desc);
    panel["TiaoZhanNeiRong/Text"].text(conditions);
    itemSlots(*this, panel["JiangLi/Items"], "", gate.tzReward(level));
    panel["JiangLi/Items/Jiangliyilingqu"].show(gate.tzRewarded(level));  // the reward was taken
}

Routine UI_ZhuXianStartPanel::start() {
    Busy busy(ui);
    // Gate 12 at difficulty 3 is reported as "12_3".
    count("TiaoZhan_ZhuXian", join(gate.gateId, '_', difficulty));
    UI_ChallengeWindow::subWindow = eChallengeSubWindow::ZhuXian;
    // The layer is 0 here, as only the tower passes one; the difficulty is the level from 1 to 3
    // of the tapped button.
    FightGate_StartInfo fight{gate.gateId, 0, E_FightModel::MainChallenge, uint8_t(difficulty)};
    co_await enterBattle(fight);
}
