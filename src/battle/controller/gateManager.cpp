/*
 * Prepares a gate, begins its fight and drives it frame by frame. Preparation only queues the map
 * and its events; the fight begins once the screen is visible and, in a duel, an opponent is
 * known. Beginning either restores a snapshot or initializes a fresh hero, and then publishes him
 * to the world. After that each frame advances the clock, applies what the world has reported, and
 * once a second lets lasting effects act. When a fight has ended, the same update counts down to
 * the result screen.
 */
#include "battle/controller/gateManager.hpp"

#include <algorithm>

#include "battle/controller/effects.hpp"
#include "battle/controller/entry.hpp"
#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/predicates.hpp"

GateState gate;

int GateManager::TowerGateId() {
    int id = config().globalsettings.TowerGateId;
    return id ? id : 940011999;
}

// --- The start ---

void GateManager::Init() {
    const FightGate_StartInfo& start = FightProxy::PickCurGateId();
    const sm_gate& row = config().gate[start.gateId];
    EcsMapInfo map{.gateId = start.gateId, .mapRes = row.mapRes, .gateNum = row.gateNum};
    int slot = 0;
    for (auto [element, count] : row.mapDecorations) map.mapDecorations.set(++slot, {element, count});
    // A continued fight had its presents already, so they are laid out only when no battle time
    // has been saved.
    if (!gate.saved || !gate.saved->seconds) {  // presents for the beginning
        map.hasGoldBox = row.goldBujiBox > 0;
        map.hasSpreadCash = start.gateId == config().globalsettings.FirstGateId;
        if (auto* boxes = config().gate_sbox.find(start.gateId))
            for (const sm_gate_sbox& box : *boxes)
                fight.world->later().make(SecretBox{box.posX, box.posY, DropId(box)});
    }
    fight.world->requests<EcsMapInfo>().push(map);
    for (std::string_view event : split(row.gateEvents, '|')) {
        cut(event, ':');  // skips the type, which makes no difference
        auto args = Fixed16Floats::FromList(Floats(Text(event)));
        fight.world->later().make(EcsGateEvent{args, args[1]});
    }

    gate.self.GateId = gate.ai.GateId = start.gateId;
    gate.self.fightAs(me);
}

// The tower fights with the skills stored for it. Slots run from 0 to 5, and an id below 1 is an
// empty slot.
static void chooseTowerSkills() {
    const Ins_TowerGateInfo& tower = me.gates.TowerGate;
    auto& actives = gate.self.skill_zhudong;
    actives.clear();
    for (int slot = 0; slot <= 5; slot++) {
        if (int id = tower.skill_zhudong.get(slot); id >= 1) actives.push_back(id);
        if (int id = tower.skill_beidong.get(slot); id >= 1) gate.self.skill_beidong.push_back(id);
    }
}

// What he was still to get when the game was closed.
static void goOn(GateBattlingInfo& side) {
    releaseAgain(side);
    // The lists are emptied before they are replayed, because AddItem counts each box again and
    // chooseSkills adds to choicesLeft again. Two open choices would otherwise become four, of
    // which only two get a window, and experience would wait forever.
    for (auto& [box, count] : std::exchange(side.unopened, {}))
        for (int i = 0; i < count; i++) GateManager::AddItem(box, 1);
    int choices = std::exchange(side.choicesLeft, 0);
    gate.isDealingEXp = choices > 0;
    GateManager::chooseSkills(choices);
}

// Called after the opening story, if there is one.
static void begin(std::optional<SSR> saved) {
    GateBattlingInfo& side = gate.self;
    bool tower = side.GateId == GateManager::TowerGateId();
    if (mode(E_FightModel::MainPlot) && me.gates.IsFirstFight()) {
        if (!saved) battleScreen->hintStick();
        // Each offer uses up one guided skill, so a continued fight skips as many as there were
        // offers. After 2 offers the counter goes 1, 0, -1, and the third id is the first to be
        // queued.
        int offered = saved ? saved->SkillRandomNum : 0;
        for (int id : Ints(config().glc2.guide_skillids))
            if (--offered < 0) side.guide_skills.push_back(id);
    }
    // Set before the rest, since AddItem, AddHp and AddExp turn calls away while no fight is
    // started, and goOn needs AddItem.
    fight.isFightStarted = true;
    if (tower) chooseTowerSkills();
    if (saved) {
        saved->restore(side);
    } else {
        side.RecalculateSkillInfo();
        side.Initialize(0);
    }
    // The tower's clock starts at 0 even when a snapshot is restored.
    TimeManager::Init(saved && !tower ? saved->seconds : 0);
    TimeManager::Resume();
    WaveManager::StartFight();
    if (side.ExpNum > 0 || side.CurrLevel >= 2) {
        LogHelper::Log("中断恢复 初始exp:", side.ExpNum, ", lvl:", side.CurrLevel);
        battleScreen->SetLV(side.CurrLevel);
        battleScreen->IncreasesExp();
    }
    publishAll(side);
    publishPet(side);
    // After publishing, as the boxes and choices given back here open windows over a hero who
    // should already be complete.
    if (saved) goOn(side);
    if (mode(E_FightModel::PvP)) {
        gate.ai.HeroBase.hp *= 100;
        gate.ai.Initialize(0);
        publishAll(gate.ai);
    }
    if (!tower) setOff(side, On::Start);
}

static void meet(const Player& opponent) {
    // Copied into the gate state first, so that the side is built on a player who lives as long as
    // the fight and not on the caller's argument.
    gate.opponent = opponent;
    gate.ai.fightAs(gate.opponent);
}

void GateManager::startDuel(const Player& opponent) {
    meet(opponent);
    begin({});
}

// When none is found, the player fights a copy of himself instead of waiting in an empty hall.
Answer<> GateManager::findOpponent() {
    auto found = co_await FightProxy::PvPmatchOnePlayer().outcome();
    // While the answer was under way the battle may have been left, another mode started, or an
    // opponent set by startDuel. In these cases the answer is dropped.
    if (!fight.world || !mode(E_FightModel::PvP) || gate.ai.player) co_return;
    meet(found ? *found : me);
    // The curtain and the opponent can come in either order. Whichever is second begins the duel:
    // here, or in StartFight.
    if (gate.isSeen) begin({});
}

void GateManager::StartFight() {
    gate.isSeen = true;
    if (mode(E_FightModel::PvP)) {
        if (gate.ai.player) begin({});
        return;
    }
    int gateId = gate.self.GateId;
    bool story = !gate.saved && mode(E_FightModel::MainPlot) && config().plot.find(join(gateId, "-1"));
    if (!story) return begin(gate.saved);
    battleScreen->ShowPlot(gateId, 1, [] { begin({}); });
}

// --- Every frame ---

// Once a second: what heals over time.
static void CheckSustainSkills() {
    GateBattlingInfo& side = gate.self;
    float now = float(fight.world->time());
    std::vector<float> shares;  // applied last: a heal may change the list
    for (Ins_Buff& buff : side.RunTimeExtraBuffs) {
        // Each buff keeps its own time of last effect, so several of them heal independently. The
        // interval must be exceeded, not just reached.
        const sm_predicate* effect = buff.effect();
        if (!effect || PredicateActionType(*effect) != E_PredicateActionType::recoverHpPerSecs ||
            now - buff.lastEffectTs <= number<float>(effect->actionParam1))
            continue;
        buff.lastEffectTs = now;
        buff.effectedTimes++;
        shares.push_back(number<float>(effect->actionParam2));
    }
    for (float share : shares) GateManager::recover(side, "[装备词条]", share);
    setOff(side, On::Second);
}

static void showResult(bool win) {
    // These two modes have no defeat to show: the screen is told of a win however the fight ended.
    if (mode(E_FightModel::Tower) || mode(E_FightModel::WorldBoss)) return battleScreen->GameOver(true);
    if (win && mode(E_FightModel::MainPlot) && config().plot.find(join(gate.self.GateId, "-2")))
        return battleScreen->ShowPlot(gate.self.GateId, 2, [] { battleScreen->GameOver(true); });
    battleScreen->GameOver(win);
}

void GateManager::update(float dt) {
    if (fight.heldFor > 0) fight.heldFor -= dt;
    // During the countdown the frame goes on below, so the world's results are still applied, but
    // no tick runs because the fight is no longer started.
    if (gate.ending && (gate.ending->left -= dt) <= 0) {
        if (gate.ending->win) applyResults();  // what he has picked up since the last ones
        // The ending is taken out before the screen is called, which makes sure that the result is
        // shown once.
        return showResult(std::exchange(gate.ending, {})->win);
    }
    if (TimeManager::update(dt)) applySecond();
    applyResults(dt);
    // Asked only now, because the second or the results just applied may have ended the fight.
    if (!fight.isFightStarted) return;
    if ((gate.fTime += dt) > 1) {
        // One second is subtracted instead of setting 0, so the remainder isn't lost: 0.98 + 0.05
        // leaves 0.03. After a long frame the missing ticks follow in the next frames, one in
        // each.
        gate.fTime -= 1;
        if (mode(E_FightModel::WorldBoss) && int(fight.world->time()) % 10 == 0) noteSoFar();
        CheckSustainSkills();
        // Effects depend on kills, levels and hit points, whose changes don't update the skills.
        for (GateBattlingInfo* side : {&gate.self, &gate.ai})
            if (side->player) UpdateEcsPlayerSkills(*side);
    }
    float now = float(fight.world->time());
    for (GateBattlingInfo* side : {&gate.self, &gate.ai})
        if (std::erase_if(side->RunTimeExtraBuffs,
                          [now](const Ins_Buff& buff) { return buff.isFinish() || buff.isExpired(now); }))
            publishAll(*side);
}
