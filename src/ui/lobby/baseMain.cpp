/*
 * Runs the main page of the lobby: the row of gates with their landscapes, the chests, and the
 * buttons for fights, sweeps and other features. created() loads the gates and builds their cells,
 * which all later steps index. gateIndex is the gate being looked at, even a locked one, while
 * chosenGate is the last open one. SelectSomeIndex() keeps the two in step, update() moves the
 * landscapes with the scrolling, and welcome() plays what is new after the page appears.
 */
#include "ui/lobby/baseMain.hpp"

#include <cmath>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/scroll.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "kit/covers.hpp"
#include "kit/equipmentInfo.hpp"
#include "kit/levelManager.hpp"
#include "net/activeProc.hpp"
#include "net/paidFight.hpp"
#include "net/payProxy.hpp"
#include "net/taskProc.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "net/worldBoss.hpp"
#include "player/heroView.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/commerce/events/activityHub.hpp"
#include "ui/lobby/bottomTab.hpp"

static constexpr int duelGate = 830011999;

static void openHappyDays() {
    // The carnival goes first if it is on offer; otherwise the window opens at the limited sale.
    auto offered = UserProxy::GetSubFunUnlockInfo(E_FunUnlockType::Happy_7Day);
    bool carnival = contains(offered, E_SubFunUnlockType::Day7_Happy);
    open<UI_AllActiveWindow>(E_FunUnlockType::Happy_7Day,
                             carnival ? E_SubFunUnlockType::Day7_Happy : E_SubFunUnlockType::LimitTsSale);
}
// A row names a button, the feature that unlocks it and the window it opens. Rows with an empty
// name have a function instead, because their window needs to know which page to show.
static constexpr Feature features[] = {
    {"Huodong", E_FunUnlockType::ActiveTask, "",
     [] { open<UI_AllActiveWindow>(E_FunUnlockType::ActiveTask, E_SubFunUnlockType::DailyTask); }},
    {"Xianshihuodong", E_FunUnlockType::Happy_7Day, "", openHappyDays},
    {"Xiantu", E_FunUnlockType::Experience, "",
     [] { open<UI_AllActiveWindow>(E_FunUnlockType::Experience, E_SubFunUnlockType::Gate_BattleBass); }},
    {"Shouchong", E_FunUnlockType::FirstRecharge, "UI_FirstRechargeWindow"},
    {"YuanBaoShopButton", E_FunUnlockType::YuanBaoBuyItemInfos, "UI_YuanBaoShopWindow"},
    {"ZaiXian", E_FunUnlockType::OnlineInfos, "UI_OnlineRewardsWindow"},
    {"MailButton", E_FunUnlockType::Mail, "UI_MailWindow"},
    {"Paihangbang", E_FunUnlockType::Rank, "UI_RankWindow"},
    {"AnnounButton", E_FunUnlockType::Announcement, "UI_AnnouncementWindow"},
    {"ZhuanPan", E_FunUnlockType::Lottery, "UI_LuckTurntableWindow"},
    {"Duiduipeng", E_FunUnlockType::FlipCardLottery, "UI_XiyoufanfanleWindow"},
    {"WordBoss", E_FunUnlockType::WorldBoss, "UI_WordBossWindow"}};

void UI_BaseMainWindow::created() {
    showFeatures(*this, features);
    // A canvas 2400 high gives a shift of 96, one of 1920 none.
    ui["Huodong"].parent().move({0, (canvas.y - 1920) / 5});  // below the account's button, which lies a fifth down
    onTap(ui["BeiBao"], [] { openWindow("UI_PacketageWindow"); });
    onTap(ui["SettingButton"], [] { openWindow("UI_SettingWindow"); });
    onTap(ui["TaskInfo/ClickImage"], [] { openWindow("UI_TaskInfoWindow"); });
    onTap(ui["SelectGateButton"], [] { openWindow("UI_SelectGateWindow"); });
    onTap(ui["Guankayulan"], [] { openWindow("UI_GateRewardWindow"); });
    onTap(ui["ChapterBoxButton"], [] { openWindow("UI_ChapterBoxlWindow"); });
    onTap(ui["StartButton"], [this] { startFight(); });
    onTap(ui["SaodangButton"], [this] { sweep(); });
    onTap(ui["PvPButton"], [] {
        // The fight is set up before its level starts to load.
        FightProxy::StartFight({duelGate, 0, E_FightModel::PvP});
        LevelManager::Instance().LoadLevel(E_Level::PvPBattle);
    });
    // Comes before CenterOnBig is attached, so that the list already has its cells, and before
    // anything selects a gate.
    SetGateData();
    chosenGate = me.gates.CurrentGateId;
    centerOnBig = &attach<CenterOnBig>("GateList");
    // With both scales at 1, the cell in the middle is as large as its neighbours.
    centerOnBig->CenterScale = centerOnBig->UnCenterScale = 1;
    centerOnBig->centred = [this](int index) { SelectSomeIndex(index); };
    if (!me.baseInfo.animation) UserProxy::SetAnimation(1);
}
void UI_BaseMainWindow::shown() {
    if (UserProxy::isUnlock_FunType(E_FunUnlockType::OnlineInfos)) ActiveProc::GetOnlineInfo();
    if (UserProxy::isUnlock_FunType(E_FunUnlockType::WorldBoss)) FightProxy::WorldBoss_GetSelfRank();  // for its dot
    // Selecting a locked gate leaves chosenGate alone, so this leads back to the last open one.
    SelectGateByGateId(chosenGate);  // a closed gate may have been looked at
    const sm_hero& hero = me.CurHero().Mo();
    ui["Hero"].pic(hero.imgBig).blink(join(hero.img, "_Blink"));
    play(ui, "ui_mai_open");
    if (!isWelcomed) welcome();
}

static bool isLoading() { return findRoot("UI_LoadingWindow").find("Scene").visible(); }

// News of the last fights comes first.
Routine UI_BaseMainWindow::welcome() {
    {
        // Held until the end of this block, which means through the lamp or the wait for the
        // loading picture. It is released before the unlocks are shown.
        NewsWaits forTheLamp;
        // The result points into gates, so its distance from the first element is the index. It is
        // null if no lamp is due.
        if (auto* won = itemWith(gates, FightProxy::gateToLight(), &FightProxy::GateInfoVo::gateId)) {
            co_await lightLamp(int(won - &gates[0]));
        } else {
            // At least one frame passes before the loading picture is looked for.
            do co_await nextFrame();
            while (isLoading());
            if (UserProxy::isNewsDue() || PayProxy::FirstRechargeUI_OpenTip()) {
                Waiting noTaps;  // it isn't seen before the loading picture has almost faded
                co_await wait(0.35f);
            }
        }
    }
    isWelcomed = true;
    co_await showUnlocks();
    // Asked again here, since the answer may have changed while the unlocks were shown.
    if (PayProxy::FirstRechargeUI_OpenTip()) openWindow("UI_FirstRechargeWindow");
}

// After a first victory one stands before that place, sees its lamp catch fire, and walks on. The next gate is the
// chosen one all along, so that nobody has to wait.
Answer<> UI_BaseMainWindow::lightLamp(int won) {
    // Remembered so that the end of the scene can tell whether the player has moved on by himself.
    int next = gateIndex;
    centerOnBig->SetCenterChildIndex(won);
    SelectSomeIndex(next);
    // Must follow SelectSomeIndex(), which has just put the name of the next gate on the plaque.
    showName(won);
    // The won place is already drawn bright. Its dark picture is laid over it and fades away
    // later, which looks like the light coming on.
    Obj dark = ui["Views/Content"].child(won)["Dark"].show().pic(join("View_", gates[won].gateId, "_Dark"));
    do co_await nextFrame();
    while (isLoading() || !pagesOverTabs().empty());

    // Who is on his way into a fight sees and hears all at his next visit.
    auto leaves = [this] { return ui.isInert() || findRoot("UI_SwitchSceneWindow").find("Panel").visible(); };
    co_await wait(0.6f);
    while (leaves()) co_await nextFrame();
    // Only from here on does the lamp count as lit. Whoever left earlier still has the gate noted
    // for the next visit.
    FightProxy::setGateToLight(0);
    UIAudioManager::PlayUISound("CastFire");
    Obj rays = ui["Views/Flare"].show();  // soon gone, so that one sees the lamp
    // The part runs from 0 to 1: the rays start opaque at 0.4 of their size and end invisible at
    // full size.
    tween(rays, 0.6f, [=](float part) { rays.alpha(1 - part).scale(between(0.4f, 1, outQuad(part))); });
    // Hidden at the very end, so that no invisible picture stays above the place.
    tween(dark, 0.35f, [=](float part) { dark.alpha(1 - part).show(part < 1); });
    // Longer than both fades, of 0.6 and 0.35 seconds, so the walk starts after they are over.
    co_await wait(1.35f);
    if (gateIndex == next) centerOnBig->SetCenterChildIndex(next, 0.5f);  // else he has gone elsewhere
    co_await wait(0.55f);
    while (leaves() || !pagesOverTabs().empty()) co_await nextFrame();  // news comes once all windows are closed
}

// A place lies dark until its gate is won. Locked ones are grey.
void UI_BaseMainWindow::showView(Obj view, const FightProxy::GateInfoVo& gate) {
    // Three looks: won is bright, open but not won is dark, locked is dark and grey. An empty
    // gateInfo() is what marks a locked gate.
    view.pic(join("View_", gate.gateId, gate.isPass() ? "" : "_Dark")).grey(!gate.gateInfo());
}

void UI_BaseMainWindow::SetGateData() {
    gates = FightProxy::GetGateVo();
    // Counts the rows as they are filled, so the first gate is number 1 although its index is 0.
    int number = 0;
    ui.fill("GateList/Viewport/Gate", gates, [&](Obj row, const FightProxy::GateInfoVo& gate) {
        row["Lock"].show(!gate.gateInfo());
        // Only gates that can be played and aren't won yet get the effect.
        row["effect"].show(gate.gateInfo() && !gate.isPass());
        row["NumText"].text("第 ", ++number, " 关");
        row["NameText"].text(gate.gateMo().gateName);
    });
    // All start hidden, since only those near the middle are wanted.
    ui.fill("Views/View", gates, [this](Obj view, auto& gate) { showView(view.hide(), gate); });  // update() shows some
}
void UI_BaseMainWindow::SelectGateByGateId(int gate) {
    int index = FightProxy::GateVo(gate);
    centerOnBig->SetCenterChildIndex(index);
    SelectSomeIndex(index);
}
// The one place where the gate in view changes. A locked gate moves gateIndex, so its name and
// price are shown, but chosenGate and CurrentGateId stay with the last open one.
void UI_BaseMainWindow::SelectSomeIndex(int index) {
    // An index past the end is ignored, and the former selection remains.
    if (index >= int(gates.size())) return;
    gateIndex = index;
    auto& gate = gates[index];
    if (gate.gateInfo()) {
        me.gates.CurrentGateId = chosenGate = gate.gateId;
        showView(ui["Views/Chosen"], gate);  // never grey: it would vanish before the next one is there
    }
    showName(index);
    ui["StartButton/CostText"].text(gate.gateMo().cost_tili);
    SetGateBox();
    RefreshUI();
}
void UI_BaseMainWindow::showName(int index) {
    Obj cells = ui["GateList/Viewport/Content"];
    for (int i = 0; i < cells.count(); i++) cells.child(i)["NameText"].show(i != index);  // it is on the plaque
    auto& gate = gates[index];
    ui["GateName"].text(gate.gateMo().gateName);
    if (gate.isPass())
        ui["HighScore"].text("已通关");
    else
        ui["HighScore"].text("最高生存时间:  ", shortClockOf(gate.maxTs()));
}

// Beyond the first and the last gate there is nothing to see: there the landscapes stay, and only the cells give way.
void UI_BaseMainWindow::update(float) {
    // Turns the scrolled share into a place among the gates, fractions included: with five gates,
    // 0.5 gives 2, the third one.
    float at = scrolled(ui["GateList"]).x * float(gates.size() - 1);
    // The chosen landscape shows only while the list rests within a hundredth of a gate. During
    // the movement the row of views takes over.
    ui["Views/Chosen"].show(std::abs(at - std::round(at)) < 0.01f);
    Obj views = ui["Views/Content"];
    for (int i = 0; i < views.count(); i++) {
        // The distance in gates, negative to the left. At 2.25 the views 1 to 4 are shown, and
        // view 3 stands 0.75 of the canvas to the right.
        float away = float(i) - at;
        views.child(i).show(std::abs(away) < 2).move({away * canvas.x, 0});  // its neighbours are unpacked in time
    }
}

void UI_BaseMainWindow::SetGateBox() {
    for (auto& box : gates[gateIndex].GetGateBoxVos()) {
        // The boxes count from 1 and their slots from 0, so box 1 goes into Box0.
        Obj slot = ui[join("BoxPanel/Box", box.index - 1)];
        // A chest is taken, ready or still closed. Taken wins, so ready is never true for a chest
        // that was emptied.
        bool taken = box.isReviced(), ready = !taken && box.IsSatisfyCondition();
        slot["DescText"].text(taken ? "已领取" : ready ? "点击领取" : box.desc());
        slot["Active"].show(ready);
        slot["BoxIcon"].pic(box.chest());
        slot["Already"].show(taken);
        Obj tapped = slot["ClickImage"].show(!taken);
        // The handler keeps the state from this drawing. It is renewed whenever changed() or a new
        // selection calls SetGateBox().
        onTap(tapped, [=] {
            if (ready)
                receive(tapped, FightProxy::PassGateTsPrizeReceive(box.gateId, box.index));
            else
                showContents(box.prizeList(), slot);
        });
    }
}

void UI_BaseMainWindow::changed() {
    me.gates.CurrentGateId = chosenGate;  // a reply may have brought the server's
    SetTaskInfo();
    SetGateBox();
    ui["Guankayulan"].show(!me.GetPreviewGateRewards().empty());
    ui["Guankayulan/Num"].text("第", me.GetPreviewGateIndex(), "关");
    // One count decides both whether the button is there and which number stands on it.
    int64_t waiting = std::ranges::count_if(FightProxy::openGateBoxes(), [](auto& box) { return box.isWaiting(); });
    ui["ChapterBoxButton"].show(waiting > 0);
    ui["ChapterBoxButton/Num"].text(waiting);
}

void UI_BaseMainWindow::SetTaskInfo() {
    auto task = TaskProc::GetTaskInfo();
    ui["TaskInfo"].show(bool(task));
    // The panel is hidden before this return, so the text of a former task can't remain in view.
    if (!task) return;
    ui["TaskInfo/TaskText"].text(task->Mo().name, '(', task->cur, '/', task->max(), ')');
    ui["TaskInfo/Tips"].show(task->isFinish());
}

void UI_BaseMainWindow::refresh() {
    ui["OnlineTime"].text(ActiveProc::onlineGiftts() > 0 ? clockOf(ActiveProc::onlineGiftts()) : "");
    // The time stands apart from its button and has to be hidden together with it.
    ui["OnlineTime"].show(ui["ZaiXian"].active());
    RefreshUI();
}

static bool neverSeesAdverts() { return me.privateState.honourCardShop_ts > 0; }
// With 3 allowed and 1 used, 2 are left. At zero or below, a sweep needs an advert and may have to
// wait, except for those who never see adverts.
static int sweepsWithoutAdvert() { return config().globalsettings.sweepMaxNum - me.gates.fightSweepNum; }

// Called by refresh() and at each selection, so the countdown and the colour of the start button
// keep up with time and with the gate in view.
void UI_BaseMainWindow::RefreshUI() {
    ui["StartButton"].grey(!gates[gateIndex].gateInfo());
    int passed = me.gates.maxPassGateNumId();
    // No wait for those without adverts or with sweeps left. Otherwise it is the time until
    // fightSweepTs, and zero or less means that it is over.
    int64_t wait = neverSeesAdverts() || sweepsWithoutAdvert() > 0 ? 0 : me.gates.fightSweepTs - serverNow();
    // A sweep also needs at least one gate that was passed.
    bool ready = passed > 0 && wait <= 0;
    ui["SaodangButton"].show(UserProxy::isUnlock_FunType(E_FunUnlockType::SweepBotton));
    ui["SaodangButton"].inert(!ready).grey(!ready);
    ui["SaodangButton/CostText"].text(config().globalsettings.sweep_cost_tili);
    // Before the first victory the label names gate 1, while the button is grey.
    ui["SaodangButton/SaodangGateText"].text("第", std::max(1, passed), "关");
    // Reads whether the button is active, so it must come after that was set. Players who never
    // see adverts get these words only while no gate has been passed, as the other messages don't
    // concern them.
    Obj words = ui["SaodangNumText"].show(ui["SaodangButton"].active() && (!passed || !neverSeesAdverts()));
    if (!passed)
        words.text("关卡通关后可解锁扫荡功能");
    else if (wait > 0)
        words.text(shortClockOf(wait), "后可继续扫荡");
    else if (sweepsWithoutAdvert() > 0)
        words.text("本日免广告扫荡次数剩余:", sweepsWithoutAdvert(), "次");
    else
        words.text("看广告可继续扫荡");
}

static constexpr const char* moreStamina = "点右上角的桃子，可以补充体力";

Routine UI_BaseMainWindow::startFight() {
    // A copy, because the player's selection could change while the routine waits.
    auto gate = gates[gateIndex];
    if (!gate.gateInfo()) co_return toast(gate.unlockDesc());
    // A fight that is already paid for may start even with too little stamina.
    if (me.CurTili() < gate.gateMo().cost_tili && !FightProxy::isPaid(gate.gateId)) {
        co_await ask("体力不足", "警告", "确定", "");
        co_return toast(moreStamina);
    }
    // Both guards last until the routine ends, so they also cover the way into the battle.
    Busy busy(ui);
    Waiting noOtherFight;
    // The battle is entered only after this has been answered.
    co_await FightProxy::selectGate(gate.gateId);
    FightGate_StartInfo fight{gate.gateId, 0, E_FightModel::MainPlot};
    co_await enterBattle(fight);
}

Routine UI_BaseMainWindow::sweep() {
    if (me.CurTili() < config().globalsettings.sweep_cost_tili) {
        toast("体力不足");
        co_return toast(moreStamina);
    }
    Busy busy(ui);
    // The same rule as for the words beside the button. With 3 allowed and 3 used, 0 are left and
    // an advert comes first, unless the player never sees any. It is settled before the first
    // wait.
    bool advert = !neverSeesAdverts() && sweepsWithoutAdvert() <= 0;
    if (advert) co_await SDKCallBack::GuangGao();
    auto reply = co_await FightProxy::FightSweep();
    showRewards(reply.items());
}
