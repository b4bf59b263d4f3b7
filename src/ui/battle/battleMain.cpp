#include "ui/battle/battleMain.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/gateManager.hpp"
#include "battle/draw/poses.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/entities/world/pickups.hpp"
#include "config/store/store.hpp"
#include "engine/core/angle.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/stick.hpp"
#include "foundation/constants.hpp"
#include "foundation/digits.hpp"
#include "foundation/functions.hpp"
#include "kit/countdown.hpp"
#include "kit/messages.hpp"
#include "kit/questions.hpp"
#include "kit/windows.hpp"
#include "net/shell.hpp"
#include "net/worldBoss.hpp"
#include "ui/battle/popUps.hpp"
#include "ui/battle/stories.hpp"

static bool fights(E_FightModel model) { return FightProxy::PickCurGateId().model == model; }

// --- The window ---

void UI_BattleMainWindow::created() {
    battleScreen = this;
    ui["BoxTipsPanel"].scale(0.86f);  // its circle would touch the screen's edge
    ui["Black"].order(199);           // above speech, hints and warnings, below every pop-up
    for (auto button : {"TopPanel/PauseButton", "PvpPanel/PauseButton"}) onTap(ui[button], [this] { paused(); });
    ui["TopPanel/TestButtons"].show(Config_Debug::ShowTestButtons);
    onTap(ui["TopPanel/TestButtons/Skill"], [this] { standStill(open<UI_BattleSelectSkillWindow>()); });
    onTap(ui["TopPanel/TestButtons/SkillBox"], [this] { standStill(open<UI_BattleSkillBoxWindow>()); });
    onTap(ui["TopPanel/TestButtons/GoodsBox"], [this] { standStill(open<UI_BattleGoodsBoxWindow>()); });
}

// Holds the game until a pop-up is closed. Several may hold it: time goes on after the last one.
Routine UI_BattleMainWindow::standStill(Answer<> until, Call then) {
    {
        Standstill waiting;
        co_await std::move(until).outcome();
    }
    then();
}

void UI_BattleMainWindow::destroyed() {
    if (battleScreen == this) battleScreen = &noScreen;
}

void UI_BattleMainWindow::shown() {
    bool duel = fights(E_FightModel::PvP), worldBoss = fights(E_FightModel::WorldBoss);
    ui["TopPanel"].show(!duel);
    ui["PvpPanel"].show(duel);
    ui["Joystick"].move({0, duel ? 160.0f : 0});  // or it would rest on those at the hero's feet
    ui["WorldBossPanel"].show(worldBoss);
    for (auto part : {"GateNameText", "ExpBar/Fill", "KillPill"}) ui["TopPanel"][part].show(!worldBoss);
    ui["TopPanel/GoldPill"].show(fights(E_FightModel::MainPlot));  // no other fight pays any
    if (fights(E_FightModel::Tower)) ChallengeLevel(FightProxy::PickCurGateId().waveId);
    showPopUps();
}

void UI_BattleMainWindow::hidden() { windowLst.clear(); }

void UI_BattleMainWindow::Init() {
    const sm_gate& row = gate.self.GateMo();
    std::string number = row.gateNum ? join("第", row.gateNum, "关:") : "";  // the first fight has none
    ui["TopPanel/GateNameText"].text(number, row.gateName);
    // The tower's fight begins with its own choice of skills, unless it goes on.
    if (fights(E_FightModel::Tower) && !gate.saved)
        openWindow("UI_ChallengeSkillWindow");
    else
        GateManager::StartFight();
}

void UI_BattleMainWindow::HideAllPanel() {
    for (auto panel : {"TopPanel", "PvpPanel", "WorldBossPanel", "Joystick"}) ui[panel].hide();
    closeWindow("UI_NewbieStickWindow");
}

// --- Every frame ---

void UI_BattleMainWindow::update(float dt) {
    // No stick shines through a window with a choice.
    ui["Joystick"].alpha(isOpen("UI_ChallengeSkillWindow") ? 0 : frameTime.speed);
    if (!fight.world) return;
    if (isAway && fight.isFightStarted && frameTime.speed > 0) paused();
    fight.joystickInput = steering(ui["Joystick"]);
    if (std::exchange(fight.playerBehit, false)) showWound();
    if (std::exchange(fight.lastBossFalls, false)) fight.slowTime = {SlowTime::seconds};
    followHero(dt);
    followPet(dt);
    pointAtBoxes();
    float treasure = WaveManager::treasureLeft();
    ui["TopPanel/TreasureBar"].show(treasure > 0)["Fill"].amount(treasure);
}

// Bars hang below the hero and the pet, grow with them, and follow a little late.
static void hang(Obj bars, Entity owner, Vec3 from, float below, float dt) {
    Camera view = fight.drawn(0);
    const Sheet* look = fight.world->find<Sheet>(owner);
    float grown = look ? grownOf(*look) : 0;
    Point there = view.toCanvas(from - Vec3{0, below * view.figures * grown, 0}), now = bars.place();
    float part = bars.active() ? std::min(dt * 20, 1.0f) : 1;
    bars.show().scale(grown).moveTo({between(now.x, there.x, part), between(now.y, there.y, part)});
}

void UI_BattleMainWindow::followHero(float dt) {
    const sPlayerAttribute& hero = fight.self();
    Obj bars = ui["PLayerHPCD"];
    if (!hero.entity) return void(bars.hide());
    bars["imgWeak"].show(hero.isWeak());
    bars["imgHP"].amount(hero.hpMax ? float(hero.hp) / float(hero.hpMax) : 0);
    bars["imgCD"].amount(fight.defaultSkillMaxCD > 0 ? 1 - fight.defaultSkillCD / fight.defaultSkillMaxCD : 1);
    hang(bars, hero.entity, hero.pos, 0.95f, dt);
}

// A fallen pet's bar shows how far the hero has raised it.
void UI_BattleMainWindow::followPet(float dt) {
    for (auto [self, pet] : fight.world->each<PetData>()) {
        bool down = pet.state == ePetState::Die;
        Obj bar = ui["PetHP"];
        bar["imgPetHP"].amount(down ? pet.reviveProgress : float(pet.data.hp) / float(pet.data.hpMax));
        hang(bar, self, pet.pos, 0.7f, dt);
    }
}

// Ten at most, on a circle around the hero, the smaller the further the way. Those that he can't reach any more are
// faint, and while a boss lives all of them: they would lie on his face, and his fence closes the way.
void UI_BattleMainWindow::pointAtBoxes() {
    constexpr float faint = 0.2f;
    const sPlayerAttribute& hero = fight.self();
    const float reach = hero.MoveSpeed() * WaveManager::secondsForLoot();
    Obj tips = ui["BoxTipsPanel/Tips"].alpha(fight.bBossing || fight.glance.away() > 0 ? faint : 1);
    int shown = 0;
    for (auto [self, at, tip] : fight.world->each<Transform, SceenTipData>()) {
        if (shown == tips.count() || hero.view.InScreen(at.pos)) continue;
        const float away = distance(at.pos, hero.pos);
        Vec3 way = normalized(at.pos - hero.pos);
        Obj pointer = tips.child(shown++).show().move({way.x * 500, -way.y * 500});
        pointer.alpha(std::clamp(reach - away, faint, 1.0f)).scale(std::clamp(1.1f - away / 100, 0.6f, 1.0f));
        pointer["icon"].pic(tip.type == 1 ? "Chest" : "🎁");
        pointer["arrow"].only(join(tip.type)).turn(std::atan2(way.x, way.y) * degreesPerRadian);
    }
    while (shown < tips.count()) tips.child(shown++).hide();
}

void UI_BattleMainWindow::refresh() {
    const GateBattlingInfo& side = gate.self;
    auto share = [](double part, double whole) { return whole > 0 ? float(part / whole) : 0; };
    Obj top = ui["TopPanel"];
    // A lottery's gold belongs to the player before he taps 开始: the sum above would tell what comes.
    if (!drawsLots() && std::exchange(curGold, side.GoldNum) != side.GoldNum) top["GoldPill/Num"].text(side.GoldNum);
    if (std::exchange(curMonter, side.killedMonsterNum) != side.killedMonsterNum)
        top["KillPill/Num"].text(side.killedMonsterNum);
    // The last blows are reported up to 0.6 s late while time is slow.
    top["BossBar/Fill"].amount(fight.slowTime.left > 0 ? 0 : share(side.BossHp, side.BossHpMax));
    for (auto bar : {"TopPanel/BossBar", "WorldBossPanel"}) ui[bar]["BossNameText"].text(GateManager::GetBossName());
    if (fights(E_FightModel::MainPlot) || fights(E_FightModel::MainChallenge)) UpdateTimeText(gate.clock.TotalSeconds);
    if (fights(E_FightModel::PvP)) {
        ui["PvpPanel/EnemyName"].text(gate.opponent.baseInfo.name);
        ui["PvpPanel/SelfName"].text(me.baseInfo.name);
        if (!fight.side(1).hpMax) return;  // both come at once, and have lost nothing before
        ui["PvpPanel/EnemyHp"].amount(share(fight.side(1).hp, fight.side(1).hpMax));
        ui["PvpPanel/SelfHp"].amount(share(fight.self().hp, fight.self().hpMax));
    }
    if (!fights(E_FightModel::WorldBoss)) return;
    if (std::exchange(wordBossHurt, fight.skillHurt) != fight.skillHurt) showWorldBoss(fight.skillHurt);
    showNextPrize();
}

// The first that neither this fight nor an earlier one of the round has reached.
void UI_BattleMainWindow::showNextPrize() {
    double best = std::max(WorldBoss::ownDamage, std::floor(fight.skillHurt)), left = WorldBoss::lastDamageNum(best);
    ui["WorldBossPanel/NextPrize"].show(left > 0).text("达到", GetStringHurt(best + left), "可领奖励");
}

// Three bars that fill one after another, then start again.
void UI_BattleMainWindow::showWorldBoss(double hurt) {
    constexpr double hurtMaxHP = 5000;
    Obj panel = ui["WorldBossPanel"];
    panel["HurtText"].text(hurt > 0 ? GetStringHurt(hurt) : "");  // nothing before the first hit
    double bars = std::fmod(hurt / hurtMaxHP, 3);
    for (int i = 0; i < 3; i++) panel[join("Bar", i)].show(i <= bars).amount(float(std::clamp(bars - i, 0.0, 1.0)));
}

// --- What the fight tells ---

void UI_BattleMainWindow::ShowTianQi(int weather) {
    int number = 0;
    for (auto name : {"luoye", "luohua", "xiayu", "xiaxue"}) ui[name].show(++number == weather);  // leaves … snow
}

void UI_BattleMainWindow::SetLV(int level) { ui["TopPanel/ExpBar/LevelText"].text(level); }

void UI_BattleMainWindow::IncreasesExp() {
    if (fights(E_FightModel::WorldBoss)) return;
    Obj bar = ui["TopPanel/ExpBar/Fill"];
    stopTweens(bar);
    tween(
        bar, 0.3f,
        [bar, from = bar.amount(), to = GateManager::curExpPercent()](float part) {
            bar.amount(between(from, to, part));
        },
        Clock::game);
}

void UI_BattleMainWindow::ChallengeLevel(int layer) { ui["TopPanel/ExpBar/LevelText"].text(layer, "层"); }
void UI_BattleMainWindow::climbed(int layer) { toast(join("登上第", layer, "层")); }
void UI_BattleMainWindow::UpdateTimeText(int seconds) {
    ui[fights(E_FightModel::PvP) ? "PvpPanel/TimeText" : "TopPanel/TimeText"].text(shortClockOf(seconds));
}
void UI_BattleMainWindow::UpdateTimeProgress(float part) { ui["TopPanel/ExpBar/Fill"].amount(part); }
void UI_BattleMainWindow::EnterBoss() {
    ui["TopPanel/BossBar"].show();
    refresh();
}
void UI_BattleMainWindow::ExitBoss() { ui["TopPanel/BossBar"].hide(); }

void UI_BattleMainWindow::flash(Obj light, float seconds, Clock clock, float bright) {
    stopTweens(light);
    light.show();
    tween(
        light, seconds,
        [light, bright](float part) {
            light.alpha(bright * (1 - part));
            if (part == 1) light.hide();
        },
        clock);
}
// The frame is as bright as the blow was heavy, and always bright while he has little left. A scratch never dims it.
// What he lost is taken off his hit points a little later.
void UI_BattleMainWindow::showWound() {
    Obj frame = ui["shoushang"];
    float all = gate.self.hpMax(), lost = float(fight.self().wounds);
    float bright = (gate.self.hp - lost) * 4 < all ? 1 : std::clamp(10 * lost / all, 0.3f, 1.0f);
    if (!frame.active() || frame.alpha() <= bright) flash(frame, 0.5f, Clock::real, bright);
}
void UI_BattleMainWindow::brighten() { flash(ui["Black"], 0.5f); }
void UI_BattleMainWindow::BoomFlash() { flash(ui["zhadan"], 0.6f); }

// In game time, as his first form vanishes, or both would be seen after a choice or a pause.
void UI_BattleMainWindow::BossBianShen(Call ended) {
    Obj veil = ui["Boss_bianshen"].show().alpha(1);
    after(
        2, [this, veil] { flash(veil, 1, Clock::game); }, Clock::game);
    after(3, std::move(ended), Clock::game);
}

void UI_BattleMainWindow::warn(int what) {
    what == 2 ? open<UI_BattleBossWarningWindow>() : open<UI_BattleWarningWindow>();
}
// Who knows a story may do without it.
void UI_BattleMainWindow::ShowPlot(int gateId, int stage, Call closed) {
    if (storySkip && FightProxy::GateInfoVo{gateId}.knowsStory(stage)) return closed();
    standStill(open<UI_TaskDialogWindow>(gateId, stage), std::move(closed));
}
void UI_BattleMainWindow::speak(const std::string& icon, const std::string& speaker, const std::string& words) {
    if (!UI_PlotDialogWindow::pInit) openWindow("UI_PlotDialogWindow");
    // The hero's own portrait has a name of its own.
    std::string portrait = icon.starts_with("touxiang_") ? gate.self.HeroBase.Mo().img.str() : icon;
    UI_PlotDialogWindow::pInit->ShowPlot(portrait, speaker, words);
}
void UI_BattleMainWindow::hintStick() { openWindow("UI_NewbieStickWindow"); }
void UI_BattleMainWindow::guideSkills() { shell.startGuide(int(E_GuideTypeState::Skill_Guide)); }

// --- Pop-ups ---

void UI_BattleMainWindow::queue(Answer<> (*open)(), Call closed) {
    if (!isOver) windowLst.push_back({open, std::move(closed)});
}

void UI_BattleMainWindow::UpGradeExp(int level, Call closed) {
    SetLV(level);
    ui["TopPanel/ExpBar/Fill"].amount(0);  // it fills again after the choice: game time stands still
    IncreasesExp();
    queue(chooseSkill, std::move(closed));
}
Answer<> UI_BattleMainWindow::chooseSkill() {
    if (!fight.isFightStarted) return {};  // a fight that is over offers no more skills
    auto more = std::ranges::count(pInit->windowLst, &chooseSkill, &Queued::open);
    return ::open<UI_BattleSelectSkillWindow>(pInit->isDark, int(more));
}
void UI_BattleMainWindow::PickupSkillBox() {
    queue([] { return open<UI_BattleSkillBoxWindow>(); });
}
void UI_BattleMainWindow::PickupNormalBox() {
    queue([] { return open<UI_BattleGoodsBoxWindow>(); });
}
// The hero falls, and the picture stands still. No banner hides the blow or glides on, and the red frame comes again:
// his hit points follow a little late, so that of the blow may have faded.
static void showLastBlow() {
    for (auto banner : {"UI_BattleWarningWindow", "UI_BattleBossWarningWindow"}) closeWindow(banner);
    fight.playerBehit = true;
}

void UI_BattleMainWindow::GameOver(bool win) {
    if (hasJustFallen()) showLastBlow();
    tell(&UI_PlotDialogWindow::HidePlot);
    win ? queue([] { return open<UI_BattleWinWindow>(); }) : queue([] { return open<UI_BattleFailedWindow>(); });
    isOver = true;
}

// A choice would hide a warning, which passes by itself. Who pays for a revive is raised first.
static bool hasToWait() {
    for (auto window : {"UI_BattlePauselWindow", "UI_ResurrectionWindow", "UI_WaitingForWindow", "UI_TaskDialogWindow",
                        "UI_BattleWarningWindow", "UI_BattleBossWarningWindow"})
        if (isOpen(window)) return true;
    return false;
}

// Shows them one after another. The game goes on only after the last one, or the hero could die between two of them.
// A window that can't open is skipped. The next one opens in the frame in which the player closes the one before it, or
// the bright fight would flash up. One that ends otherwise may end with the whole scene, so the next waits for a frame.
Routine UI_BattleMainWindow::showPopUps() {
    for (bool atOnce = false;;) {
        isDark = std::exchange(atOnce, false);
        if (!isDark) co_await nextFrame();
        if (windowLst.empty() || hasToWait()) continue;
        Queued next = std::move(windowLst.front());
        windowLst.pop_front();
        atOnce = bool(co_await next.open().outcome());
        next.closed();
    }
}

void UI_BattleMainWindow::paused() {
    if (int(gate.self.hp) < 1) return;  // a revive is being paid: giving up now would waste it
    standStill(open<UI_BattlePauselWindow>());
}
void UI_BattleMainWindow::revive(const Revive& choice) {
    showLastBlow();
    standStill(open<UI_ResurrectionWindow>(choice));
}
