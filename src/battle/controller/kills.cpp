// Pickups and kills.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/effects.hpp"
#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "battle/tables.hpp"
#include "config/store/store.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"

static void eatChickenLeg(int num) {
    GateBattlingInfo& side = gate.self;
    side.eatChikenlegsNum += num;
    ECSAttrBuffInfo buff = side.fullBuff();
    // The table gives a percentage of all hit points. With 1000 of them, a value of 20, mulEatFood
    // 0.5 and addEatFood 10, the leg heals 200 and the bonus 110. AddHp may then raise the 310
    // further.
    float heal = side.hpMax() * float(config().battleItem[ChickenLeg].extends) / 100;
    float bonus = heal * buff.mulEatFood + buff.addEatFood, total = std::nearbyint(heal + bonus);
    if (Config_Debug::ShowHeroHPMsg) LogHelper::Log("[鸡腿]玩家加血", total, " (肉食恢复效果加成", bonus, ").");
    GateManager::AddHp(total);
    setOff(side, On::Meal);  // after the heal: the first leg strengthens only later ones
}

void GateManager::AddItem(int itemId, int num) {
    // Equipment, blueprints and gold count until the result is shown.
    bool isKept = itemId >= 1000 || itemId == BlueprintBag || itemId == GoldBox;
    // After the end, kept items are still taken while the result is awaited, since
    // GateManager::update applies the world's results once more for a winner. Everything else
    // would change a fight that is over.
    if (!fight.isFightStarted && !(gate.ending && isKept)) return;
    auto keep = [](int id, int count) { gate.self.item_Cache.push_back({.count = count, .typeId = id}); };
    if (itemId >= 1000) return keep(itemId, 1);
    if (isEquipmentBag(itemId)) return;
    switch (itemId) {
        case Bomb:
            return battleScreen->BoomFlash();
        case ChickenLeg:
            return eatChickenLeg(num);
        case GoldBox:
            // Counted until the box is opened. goOn hands out what is still counted here, so a box
            // isn't lost when the game is closed in front of its window.
            gate.self.unopened[GoldBox]++;
            return battleScreen->PickupNormalBox();
        case SkillBox:
            gate.self.unopened[SkillBox]++;
            return battleScreen->PickupSkillBox();
        case BlueprintBag:
            // Each blueprint is rolled separately, and a roll of 0 brings nothing.
            for (; num > 0; num--)
                if (int id = rollDropstr(config().battleBox[BlueprintBag].extends)) keep(id, 1);
            return;
        default:
            return keep(itemId, num);
    }
}

void GateManager::KillMonster(int id, int num, int skillId, bool isBoss) {
    GateBattlingInfo& side = gate.self;
    // Wooden boxes have their own count: they set off no effects and don't appear among the kills.
    if (id == WoodBoxMonster) {
        side.destroyWoodBoxNum += num;
        return;
    }
    side.killedMonsterNum += num;
    int type = SharedStaticTool::monster(id).monsterType;
    // Effects are told after the total has risen, so one that looks at killedMonsterNum sees these
    // kills included. On::Kill gets the number of kills, On::LargeKill goes off once per call.
    setOff(side, On::Kill, num);
    if (type == BigMonster || type == Boss) setOff(side, On::LargeKill);
    (isBoss ? side.bossStat : side.monsterStat)[id] += num;
    // Bosses are left out of the statistics by skill.
    if (isBoss) return;
    if (skillId != SkillNone && GetSkillListByTypeId(skillId).empty()) LogHelper::LogError("未知的技能id: ", skillId);
    side.killMonsterBySkill[skillId] += num;
}

void GateManager::InitBossHpMax(int bossId) {
    GateBattlingInfo& side = gate.self;
    // Hit points follow the hero's level at this moment; later level-ups don't change the bar's
    // maximum.
    side.BossHp = side.BossHpMax = SharedStaticTool::monster(bossId).GetHp(side.CurrLevel);
    gate.InBoss = true;
}

// The bar is updated first, because the wave may end at a certain value.
void GateManager::UpdateBossHp(int val) {
    if (!fight.isFightStarted || !gate.InBoss) return;
    // The bar only falls: a late report with a higher value is ignored, and -1 is below any value
    // that a living boss can have.
    gate.self.BossHp = std::min(gate.self.BossHp, val);
    WaveManager::CheckWaves(gate.clock.TotalSeconds);
}

std::string GateManager::GetBossName() {
    // The pattern is greedy: it removes all from the first opening to the last closing
    // parenthesis.
    return RegReplace(config().monster[gate.waves.curWave.Mo.bossId].name, R"(\(.*\))", "");
}
