#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/entry.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"
#include "config/store/store.hpp"
#include "engine/core/random.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"

GateState gate;

using enum E_PredicateActionType;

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
    map.hasGoldBox = row.goldBujiBox > 0;
    map.hasSpreadCash = start.gateId == config().globalsettings.FirstGateId;
    fight.world->requests<EcsMapInfo>().push(map);

    gate.self.GateId = gate.ai.GateId = start.gateId;
    gate.self.skillEntity = fight.world->later().make();
    gate.ai.skillEntity = fight.world->later().make();
    gate.self.fightAs(me);
}

static void restore(const SSR& saved) {
    GateBattlingInfo& side = gate.self;
    auto owned = [](const auto& ids) {
        std::vector<int> all;
        std::copy_if(ids.begin(), ids.end(), std::back_inserter(all), [](int id) { return id >= 1; });
        return all;
    };
    side.skill_zhudong = owned(saved.skillZhudong);
    side.skill_beidong = owned(saved.skillBeidong);
    side.ExpNum = saved.exp;
    side.GoldNum = saved.gold;
    side.CurrLevel = saved.level;
    side.reliveNum = saved.reliveNum;
    side.killedMonsterNum = saved.killNum;
    side.SkillRandomNum = saved.SkillRandomNum;
    side.RecalculateSkillInfo();
    side.Initialize(saved.hp);
}

static void chooseTowerSkills() {
    const Ins_TowerGateInfo& tower = me.gates.TowerGate;
    auto& actives = gate.self.skill_zhudong;
    actives.clear();
    for (int slot = 0; slot <= 5; slot++) {
        if (int id = tower.skill_zhudong.get(slot); id >= 1) actives.push_back(id);
        if (int id = tower.skill_beidong.get(slot); id >= 1) gate.self.skill_beidong.push_back(id);
    }
}

// Once the opening story, if there was one, has closed.
static void begin(std::optional<SSR> saved) {
    GateBattlingInfo& side = gate.self;
    bool tower = side.GateId == GateManager::TowerGateId();
    if (me.gates.IsFirstFight()) {
        battleScreen->hintStick();
        for (int id : Ints(config().glc2.guide_skillids)) side.guide_skills.push_back(id);
    }
    fight.isFightStarted = true;
    if (tower) chooseTowerSkills();
    if (saved) {
        restore(*saved);
    } else {
        side.RecalculateSkillInfo();
        side.Initialize(0);
    }
    TimeManager::Init(saved && !tower ? saved->seconds : 0);
    TimeManager::Resume(false);
    WaveManager::StartFight();
    if (side.ExpNum > 0 || side.CurrLevel >= 2) {
        battleScreen->SetLV(side.CurrLevel);
        battleScreen->IncreasesExp();
    }
    publishAll(side);
    if (tower) return;
    for (PredicateIns& live : side.PredicateInss)
        if (PredicateActionType(live.Mo()) == extraSkillSelect)
            while (live.effectedTimes++ < int(P1(live))) battleScreen->UpGradeExp(side.CurrLevel, [] {});
}

void GateManager::StartFight() {
    int gateId = gate.self.GateId;
    auto saved = SSR::Value();
    bool story = !saved && mode(E_FightModel::MainPlot) && config().plot.find(join(gateId, "-1"));
    if (!story) return begin(saved);
    TimeManager::Pause(false);
    battleScreen->ShowPlot(gateId, 1, [] { begin({}); });
}

// --- Every frame ---

static void recover(float share) {
    GateBattlingInfo& side = gate.self;
    float heal = side.hpMax() * share;
    GateManager::AddHp(heal + heal * side.fullBuff().mulHpRecover);
}

// Once a second: what heals by and by.
static void CheckSustainSkills() {
    GateBattlingInfo& side = gate.self;
    float now = float(fight.world->time());
    for (Ins_Buff& buff : side.RunTimeExtraBuffs) {
        if (buff.effectType != E_BuffEffectType::variable) continue;
        const sm_predicate& effect = config().predicate[int(buff.Mo().actionParam1)];
        if (PredicateActionType(effect) != recoverHpPerSecs ||
            now - buff.lastEffectTs <= number<float>(effect.actionParam1))
            continue;
        buff.lastEffectTs = now;
        buff.effectedTimes++;
        recover(number<float>(effect.actionParam2));
    }
    for (PredicateIns& live : side.SkillPredicateInss) {
        if (PredicateActionType(live.Mo()) != recoverHpPerSecs || ++live.innerCounter < int(P1(live))) continue;
        live.innerCounter = 0;
        live.effectedTimes++;
        recover(P2(live));
    }
}

static void showResult(bool win) {
    if (mode(E_FightModel::Tower) || mode(E_FightModel::WorldBoss)) return battleScreen->GameOver(true);
    if (win && mode(E_FightModel::MainPlot) && config().plot.find(join(gate.self.GateId, "-2"))) {
        TimeManager::Pause(false);
        return battleScreen->ShowPlot(gate.self.GateId, 2, [] {
            TimeManager::Resume(false);
            battleScreen->GameOver(true);
        });
    }
    if (!win && mode(E_FightModel::MainPlot))
        if (Ins_GateInfo* record = me.gates.CurrentGate()) record->setMaxSeconds(gate.clock.TotalSeconds);
    battleScreen->GameOver(win);
}

void GateManager::update(float dt, float realDt) {
    if (fight.heldFor > 0 && (fight.heldFor -= realDt) <= 0) fight.canMove = true;
    if (gate.ending && (gate.ending->left -= dt) <= 0) return showResult(std::exchange(gate.ending, {})->win);
    if (TimeManager::update(dt)) WaveManager::CheckWaves(gate.clock.TotalSeconds);
    applyResults(dt);
    if (!fight.isFightStarted) return;
    if ((gate.fTime += dt) > 1) {
        gate.fTime -= 1;
        CheckSustainSkills();
    }
    GateBattlingInfo& side = gate.self;
    float now = float(fight.world->time());
    if (std::erase_if(side.RunTimeExtraBuffs, [now](const Ins_Buff& buff) { return buff.isFinishOrExpired(now); }))
        publishAll(side);
}

// --- Experience and gold ---

static void levelledUp(GateBattlingInfo& side) {
    for (PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        if (action == recoverHPOnLevelUP)
            report(*fight.world, {.type = EventHp, .val = int(P1(live) * side.hpMax()), .playerID = side.PlayerId()});
        if (action == extraBulletNum && generalRandom.below(100) < int(P2(live))) {
            auto numbers = Ints(live.Mo().actionParam3).all();
            numbers.resize(2);
            live.effectedTimes = std::min(live.effectedTimes + numbers[0], numbers[1]);
        }
    }
}

// Adds the experience and gives the levels that it brought. A missing row is the cap.
template <class LevelUp>
static int gainExp(GateBattlingInfo& side, int num, LevelUp levelUp) {
    const sm_gate_levelexp* row = config().gate_levelexp.find(side.CurrLevel);
    if (!row || row->level >= 99) return 0;
    num += int(side.fullBuff().mulGainExp * float(num));
    int gained = 0;
    side.ExpNum += num;
    while (row && row->level < 99 && side.ExpNum >= row->requiredExp) {
        side.CurrLevel++;
        gained++;
        levelUp();
        row = config().gate_levelexp.find(side.CurrLevel);
    }
    return gained;
}

void GateManager::AddExp(int num) {
    GateBattlingInfo& side = gate.self;
    if (!fight.isFightStarted || side.GateId == TowerGateId()) {
        gate.isDealingEXp = false;
        return;
    }
    int levels = gainExp(side, num, [&] { levelledUp(side); });
    publish(side);
    if (!levels) {
        gate.isDealingEXp = false;
        return battleScreen->IncreasesExp();
    }
    TimeManager::Pause(false);
    auto left = std::make_shared<int>(levels);
    for (int i = 0; i < levels; i++)
        battleScreen->UpGradeExp(side.CurrLevel, [left] {
            if (--*left > 0) return;
            TimeManager::Resume(false);
            gate.isDealingEXp = false;
        });
}

void GateManager::AddExpAi(int num) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    gainExp(side, num, [&] {
        levelledUp(side);
        auto offer = GateBattlingSkill::GetFightSelectSkill(side);
        if (!offer.empty()) GateBattlingSkill::SelectOneSkill(side, offer.front());
    });
    publish(side);
}

void GateManager::AddGold(int num) {
    float bonus = gate.self.fullBuff().mulGainGold * float(num);
    gate.self.GoldNum += int(std::nearbyint(float(num) + bonus));
}

float GateManager::curExpPercent() {
    const GateBattlingInfo& side = gate.self;
    const sm_gate_levelexp* row = config().gate_levelexp.find(side.CurrLevel);
    if (!fight.isFightStarted || !row || !row->needExp) return 0;
    const sm_gate_levelexp* last = config().gate_levelexp.find(side.CurrLevel - 1);
    return std::max(0.0f, float(side.ExpNum - (last ? last->requiredExp : 0)) / float(row->needExp));
}

static std::vector<PredicateIns*> freeRefreshes() {
    std::vector<PredicateIns*> left;
    for (PredicateIns& live : gate.self.PredicateInss)
        if (PredicateActionType(live.Mo()) == extraSkillRefresh && float(live.effectedTimes) < P1(live))
            left.push_back(&live);
    return left;
}

GateManager::SkillRefersh GateManager::skillRefershType() {
    const sm_globalsettings& limits = config().globalsettings;
    if (!freeRefreshes().empty() || gate.self.skillRefreshNum < limits.skillRefreshNum_Limit) return SkillRefersh::free;
    return gate.self.skillRefreshNum_Guanggao < limits.skillRefreshNum_Limit_Guanggao ? SkillRefersh::advert
                                                                                      : SkillRefersh::none;
}

std::vector<int> GateManager::GetFightSelectSkill_Refersh() {
    auto extra = freeRefreshes();
    SkillRefersh kind = skillRefershType();
    for (PredicateIns* live : extra) live->effectedTimes++;
    if (extra.empty() && kind == SkillRefersh::free) gate.self.skillRefreshNum++;
    if (extra.empty() && kind == SkillRefersh::advert) gate.self.skillRefreshNum_Guanggao++;
    return GateBattlingSkill::GetFightSelectSkill(gate.self);
}

GateManager::GoldBoxVo GateManager::GetFightGoldBoxOpen() {
    GoldBoxVo box;
    std::string_view prizes = config().battleBox[102].extends, counts = cut(prizes, '|');
    auto pick = [](std::string_view text) {
        int roll = GUtlsRandom.below(100), sum = 0;
        for (auto [value, weight] : Chances(Text(text)))
            if ((sum += weight) >= roll) return value;
        return 0;
    };
    auto worth = [](const sm_battleItem& item) {
        return GoldBujiVo{item.typeId, gate.self.GateMo().goldBujiBox * item.extends};
    };
    for (auto [id, weight] : Chances(Text(prizes)))
        if (const sm_battleItem* item = config().battleItem.find(id)) box.boxList.push_back(worth(*item));
    for (int left = std::max(pick(counts), 1); left > 0 && !box.boxList.empty(); left--) {
        const sm_battleItem* item = config().battleItem.find(pick(prizes));
        if (!item) continue;
        box.prizeList.push_back(worth(*item));
        AddGold(box.prizeList.back().goldNum);
    }
    return box;
}

// --- Hit points ---

static void setFree(GateBattlingInfo& side, const PredicateIns& live) {
    const sm_skills& skill = config().skills[int(P1(live))];
    if (!skill.skillId) return;
    LogHelper::Log("释放新技能", skill.name);
    UpdateEcsPlayerSkill(side, skill);
}
// Over a copy: what an effect sets off may change the list.
template <class Act>
static void eachEffect(const GateBattlingInfo& side, E_PredicateActionType action, Act act) {
    for (const PredicateIns& live : std::vector(side.PredicateInss))
        if (PredicateActionType(live.Mo()) == action) act(live);
}

static float reduced(GateBattlingInfo& side, float num) {
    ECSAttrBuffInfo buff = side.dynamicBuffInfo();
    float less = side.HeroBase.BaseBuff.mulDecDamage;
    for (const PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        if (action == mulDecDamageWhenHpLittleThanX && side.hp / side.hpMax() < P1(live)) less += P2(live);
        if (action == addDecDamageOnKillNumber && live.effectedTimes >= 1)
            less += std::min(P2(live) * float(live.effectedTimes), P3(live));
    }
    float reduction = side.HeroBase.dec_damage + std::abs(num) * (buff.mulDecDamage + less) + buff.addDecDamage;
    return std::min(num + std::nearbyint(reduction), 0.0f);  // never a heal
}

static void change(GateBattlingInfo& side, float num) {
    side.hp = std::min(side.hp + num, side.hpMax());
    side.hpChange += num;
}

// An effect that revives, while it has uses left.
static bool revivedByEffect(GateBattlingInfo& side) {
    bool revived = false;
    for (auto* effects : {&side.PredicateInss, &side.SkillPredicateInss})
        for (PredicateIns& live : *effects) {
            if (PredicateActionType(live.Mo()) != extraReliveTime || live.effectedTimes >= int(P1(live))) continue;
            live.effectedTimes++;
            side.hp = side.hpMax() * P2(live);
            for (int buff : Ints(live.Mo().actionParam3)) side.AddBuff(buff);
            revived = true;
        }
    return revived;
}

static void revive(GateBattlingInfo& side) {
    GateManager::clearBomb();
    EcsPlayerProps stats = side.EcsPlayer();
    stats.isReliveIng = true;
    fight.world->requests<EcsPlayerProps>().push(stats);
    if (&side == &gate.self) {
        UpdateEcsPlayerSkills(side);
        SSR::of(side).Save();
    }
    TimeManager::Resume(false);
}

static void reviveWith(float hp) {
    gate.self.reliveNum++;
    gate.self.hp = hp;
    revive(gate.self);
}

// A refused payment asks again: the player is never left with a fight that stands still.
static Answer<> payRevive();
static void askRevive() {
    GateBattlingInfo& side = gate.self;
    battleScreen->revive({.price = FightProxy::reviveCost(side.reliveNum),
                          .giveUp =
                              [] {
                                  GateManager::Fail(false);
                                  TimeManager::Resume(false);
                              },
                          .pay = [] { payRevive(); },
                          .free = [] { reviveWith(gate.self.hpMax() * 0.5f); }});
}
static Answer<> payRevive() {
    auto paid = co_await FightProxy::ReliveCost(gate.self.reliveNum).outcome();
    if (!fight.isFightStarted) co_return;
    if (paid)
        reviveWith(gate.self.hpMax());
    else
        askRevive();
}

static void die(GateBattlingInfo& side) {
    if (revivedByEffect(side)) return revive(side);
    if (&side == &gate.ai) {
        GateManager::Win();
        return publish(side);
    }
    publish(side);
    if (side.reliveNum >= side.GateMo().reliveLimit) return GateManager::Fail(true);
    TimeManager::Pause(false);
    askRevive();
}

void GateManager::AddHp(float num) {
    GateBattlingInfo& side = gate.self;
    if (!fight.isFightStarted || int(side.hp) < 1) return;
    if (num < 0) {
        num = reduced(side, num);
        if (num < 0) {
            eachEffect(side, addBuffAfterHurt, [&](const PredicateIns& live) {
                for (int buff : Ints(live.Mo().actionParam1)) side.AddBuff(buff);
            });
            eachEffect(side, releaseSkillAfterHurt, [&](const PredicateIns& live) { setFree(side, live); });
        }
    } else {
        eachEffect(side, releaseSkillAfterRecoverHP, [&](const PredicateIns& live) { setFree(side, live); });
        eachEffect(side, mulRecoverHpAfterEatMeat, [&](const PredicateIns& live) {
            num += std::min(P1(live) * float(live.effectedTimes), P2(live)) * num;
        });
    }
    change(side, num);
    if (int(side.hp) >= 1)
        publish(side);
    else
        die(side);
}

void GateManager::AddAIHp(float num) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    if (num < 0) {
        ECSAttrBuffInfo buff = side.dynamicBuffInfo();
        num = std::min(num + side.HeroBase.dec_damage + std::abs(num) * buff.mulDecDamage + buff.addDecDamage, 0.0f);
    }
    change(side, num);
    int(side.hp) >= 1 ? publish(side) : die(side);
}

void GateManager::heal(GateBattlingInfo& side, float num) { &side == &gate.self ? AddHp(num) : AddAIHp(num); }

// --- Items and kills ---

static void eatChickenLeg(int num) {
    GateBattlingInfo& side = gate.self;
    side.eatChikenlegsNum += num;
    ECSAttrBuffInfo buff = side.fullBuff();
    float heal = side.hpMax() * float(config().battleItem[ChickenLeg].extends) / 100;
    GateManager::AddHp(std::nearbyint(heal + heal * buff.mulEatFood + buff.addEatFood));
    eachEffect(side, releaseSkillAfterEatMeat, [&](const PredicateIns& live) { setFree(side, live); });
    for (PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        live.effectedTimes += action == mulRecoverHpAfterEatMeat || action == mulSpeedAfterEatMeat;
    }
}

void GateManager::AddItem(int itemId, int num) {
    if (!fight.isFightStarted) return;
    auto keep = [](int id, int count) { gate.self.item_Cache.push_back({.count = count, .typeId = id}); };
    if (itemId >= 1000) return keep(itemId, 1);
    if (itemId >= WeaponBag && itemId <= BootsBag) return;
    switch (itemId) {
        case Bomb:
            return battleScreen->BoomFlash();
        case ChickenLeg:
            return eatChickenLeg(num);
        case GoldBox:
            return battleScreen->PickupNormalBox();
        case SkillBox:
            return battleScreen->PickupSkillBox();
        case BlueprintBag:
            for (; num > 0; num--)
                if (int id = rollDropstr(config().battleBox[BlueprintBag].extends)) keep(id, 1);
            return;
        default:
            return keep(itemId, num);
    }
}

// One step at most for each call, however many kills it brings.
static bool due(const PredicateIns& live) {
    return int(P1(live)) != 0 && live.effectedTimes < live.innerCounter / int(P1(live));
}

static void countKills(GateBattlingInfo& side, PredicateIns& live, int num, bool special) {
    auto action = PredicateActionType(live.Mo());
    auto addBuffs = [&](const Text& ids) {
        for (int buff : Ints(ids)) side.AddBuff(buff);
        publishAll(side);
    };
    if (action == addHeroBuffOnKillBossOrSpecial && special) {
        live.innerCounter++;
        live.effectedTimes++;
        return addBuffs(live.Mo().actionParam1);
    }
    if (action < recoverHpOnKillNumber || action > addHeroBuffOnKillNumber) return;
    live.innerCounter += num;
    if (!due(live)) return;
    live.effectedTimes++;
    if (action == recoverHpOnKillNumber) {
        change(side, side.hpMax() * P2(live));
        publish(side);
    } else if (action == addSheildOnKillNumber) {
        EcsPlayerProps stats = side.EcsPlayer();
        stats.sheildLayer += int(P2(live));
        fight.world->requests<EcsPlayerProps>().push(stats);
    } else if (action == addHeroBuffOnKillNumber) {
        addBuffs(live.Mo().actionParam2);
    }
}

void GateManager::KillMonster(int id, int num, int, bool isBoss) {
    GateBattlingInfo& side = gate.self;
    if (id == WoodBoxMonster) {
        side.destroyWoodBoxNum += num;
        return;
    }
    side.killedMonsterNum += num;
    int type = SharedStaticTool::monster(id).monsterType;
    bool special = type == BigMonster || type == Boss;
    for (size_t i = 0; i < side.PredicateInss.size(); i++) countKills(side, side.PredicateInss[i], num, special);
    for (size_t i = 0; i < side.SkillPredicateInss.size(); i++)
        countKills(side, side.SkillPredicateInss[i], num, special);
    (isBoss ? side.bossStat : side.monsterStat)[id] += num;
}

void GateManager::InitBossHpMax(int bossId) {
    GateBattlingInfo& side = gate.self;
    side.BossHp = side.BossHpMax = SharedStaticTool::monster(bossId).GetHp(side.CurrLevel);
    side.BossName = config().monster[bossId].name.str();
    gate.InBoss = true;
}

// The bar goes down first, so that the wave's end sees where the boss stands.
void GateManager::UpdateBossHp(int val) {
    if (!fight.isFightStarted || !gate.InBoss) return;
    gate.self.BossHp = std::min(gate.self.BossHp, val);
    WaveManager::CheckWaves(gate.clock.TotalSeconds);
}

std::string GateManager::GetBossName() {
    std::string name = gate.self.BossName;
    size_t open = name.find('('), close = name.rfind(')');
    if (open != name.npos && close != name.npos && open < close) name.erase(open, close - open + 1);
    return name;
}

// --- The end ---

void GateManager::clearBomb() { fight.world->requests<BombItemData>().push({}); }

void GateManager::DropFight() {
    fight.isFightStarted = false;
    WaveManager::DropFight();
    gate.clock.bossFighting = false;
    for (GateBattlingInfo* side : {&gate.self, &gate.ai}) fight.world->later().destroy(side->skillEntity);
}

static void end(bool win, float seconds) {
    if (!fight.isFightStarted) return;
    GateManager::DropFight();
    GateManager::clearBomb();
    gate.ending = {win, seconds};
}
void GateManager::Win() { end(true, 2); }
void GateManager::Fail(bool forceQuit) { end(false, forceQuit ? 0 : 0.5f); }

static Answer<FightSettle> settleTower(FightSettle result) {
    const GateBattlingInfo& side = gate.self;
    int start = me.gates.TowerGate.CurLayer, reached = gate.waves.curWave.Mo.waveId;
    if (WaveManager::IsFinalWave() && WaveManager::HasFinishWave(gate.clock.TotalSeconds)) reached++;
    co_await FightProxy::GateTowerChallengeRewards(reached, side.killedMonsterNum, side.killedBossNum());
    std::string rewards;
    for (const sm_waves& wave : config().waves[side.GateId])
        if (wave.waveId >= start && wave.waveId < reached && !wave.rewards.empty())
            rewards += (rewards.empty() ? "" : ";") + wave.rewards.str();
    result.settleType = true;
    result.pickedUpItems = ParsItemContentStr_zip(rewards);
    co_return result;
}

Answer<FightSettle> GateManager::GetFightSettle(bool win) {
    const GateBattlingInfo& side = gate.self;
    FightSettle result{.gateId = side.GateId, .curTs = gate.clock.TotalSeconds, .settleType = win};
    if (side.GateId == TowerGateId()) co_return co_await settleTower(result);
    if (mode(E_FightModel::MainPlot)) {
        float full = side.hpMax();
        FightEnd end{.won = win,
                     .gateId = side.GateId,
                     .gold = side.GoldNum,
                     .seconds = gate.clock.TotalSeconds,
                     .pickups = side.item_Cache,
                     .waveId = gate.waves.curWave.Mo.waveId,
                     .hpPercent = full > 0 ? int(side.hp * 100 / full) : 0,
                     .killed = side.killedMonsterNum,
                     .bossesKilled = side.killedBossNum(),
                     .level = side.CurrLevel,
                     .revives = side.reliveNum};
        co_return co_await FightProxy::Settle(std::move(end));
    }
    if (mode(E_FightModel::MainChallenge) && win)
        co_await FightProxy::PassMainTZ(side.GateId, FightProxy::PickCurGateId().difficaultIndex, side.killedMonsterNum,
                                        side.killedBossNum());
    if (mode(E_FightModel::WorldBoss)) result.settleType = true;
    co_return result;
}
