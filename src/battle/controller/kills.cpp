// Pickups and kills.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "battle/tables.hpp"
#include "config/store/store.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"

using enum E_PredicateActionType;

static void eatChickenLeg(int num) {
    GateBattlingInfo& side = gate.self;
    side.eatChikenlegsNum += num;
    ECSAttrBuffInfo buff = side.fullBuff();
    float heal = side.hpMax() * float(config().battleItem[ChickenLeg].extends) / 100;
    float bonus = heal * buff.mulEatFood + buff.addEatFood, total = std::nearbyint(heal + bonus);
    if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("[鸡腿]玩家加血", total, " (肉食恢复效果加成", bonus, ").");
    GateManager::AddHp(total);
    eachEffect(side, releaseSkillAfterEatMeat, [&](const PredicateIns& live) { releaseSkill(side, live, "吃鸡腿后"); });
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

// An effect takes at most one step for each call, however many kills are reported.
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
        side.change(side.hpMax() * P2(live));
        publish(side);
    } else if (action == addSheildOnKillNumber) {
        EcsPlayerProps stats = side.EcsPlayer();
        stats.sheildLayer = int(P2(live));
        fight.world->requests<EcsPlayerProps>().push(stats);
    } else if (action == addHeroBuffOnKillNumber) {
        addBuffs(live.Mo().actionParam2);
    }
}

void GateManager::KillMonster(int id, int num, int skillId, bool isBoss) {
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
    if (!isBoss) side.killMonsterBySkill[skillId] += num;
}

void GateManager::InitBossHpMax(int bossId) {
    GateBattlingInfo& side = gate.self;
    side.BossHp = side.BossHpMax = SharedStaticTool::monster(bossId).GetHp(side.CurrLevel);
    gate.InBoss = true;
}

// The bar is updated first, because the wave may end at a certain value.
void GateManager::UpdateBossHp(int val) {
    if (!fight.isFightStarted || !gate.InBoss) return;
    gate.self.BossHp = std::min(gate.self.BossHp, val);
    WaveManager::CheckWaves(gate.clock.TotalSeconds);
}

std::string GateManager::GetBossName() {
    return RegReplace(config().monster[gate.waves.curWave.Mo.bossId].name, R"(\(.*\))", "");
}
