/*
 * Reads the design tables into maps by id, with their texts already turned into enums, numbers and
 * lists, and answers lookups from them. The build must run before the first lookup, and it
 * replaces all three maps, so references to their rows don't outlast it. StartFight stores a
 * challenge's modifiers in the shared fight state; the getters apply them at each call, so the
 * stored rows keep their plain values.
 */
#include "battle/tables.hpp"

#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/predicates.hpp"
#include "foundation/random.hpp"
#include "net/fightProxy.hpp"

namespace {
struct Tables {
    Ordered<int, MonsterComponent> monsters;
    Ordered<int, EcsMonsterSkill> monsterSkills;
    Ordered<int, EcsBuff> buffs;
};
Tables tables;

template <class Enum>
Enum valueOf(std::string_view text) {
    // Text that names no value gives the enum's zero value.
    return named<Enum>(text).value_or(Enum{});
}

// "7:100,8_9:50": items with their chance; of items joined by `_` one is picked when the tables are loaded.
std::vector<MonsterComponent::Drop> readDrops(std::string_view text) {
    std::vector<MonsterComponent::Drop> drops;
    for (std::string_view item : split(text, ',')) {
        std::string_view chance = item, ids = cut(chance, ':');
        if (!chance.data()) continue;
        auto choices = split(ids, '_');
        // The pick holds for every monster of this row until the next build.
        ids = choices.size() > 1 ? choices[lootRandom.below(int(choices.size()))] : ids;
        auto id = readNumber<int>(ids), percent = readNumber<int>(chance);
        if (id && percent)
            drops.push_back({*id, *percent});
        else
            logError("掉落配置错误: ", item);
    }
    return drops;
}

MonsterComponent monsterOf(const sm_monster& row) {
    MonsterComponent made{row};
    made.displayEffect = valueOf<E_MonsterDisplayEffect>(row.displayEffect);
    made.DropItems = readDrops(row.droplist);
    // Empty parts take no slot: "3,,5" fills the first two with 3 and 5. Skills beyond the array's
    // size are dropped.
    size_t slot = 0;
    for (std::string_view id : split(row.skill, ','))
        if (!id.empty() && slot < made.skillIds.size()) made.skillIds[slot++] = number<int>(id);
    return made;
}
}  // namespace

int MonsterComponent::GetHp(int player_lvl) const {
    int whole = hp * (isVarHp ? player_lvl : 1);
    // Only the bonus is cut to a whole number: 15 hit points at level 3 with a modifier of 0.5
    // give 45 + 22 = 67.
    return whole + int(fight.gateBuff_Monster.MulMonsterHp * float(whole));
}
int MonsterComponent::GetAtk(int player_hpMax) const {
    // A share of the hero's full hit points ignores the fight's attack modifier. The product is
    // widened first because it may exceed an int; 5 percent of 1230 gives 61.
    if (damageByPercent) return int(int64_t(player_hpMax) * damageByPercent / 100);
    return attack + int(fight.gateBuff_Monster.MulMonsterAtk * float(attack));
}
float MonsterComponent::GetSpeed() const { return speed + speed * fight.gateBuff_Monster.MulMonsterSpeed; }
int MonsterComponent::GetShieldLayers() const { return shieldLayers + fight.gateBuff_Monster.AddMonsterShields; }
float MonsterComponent::GetScale() const { return scale + fight.gateBuff_Monster.MulMonsterSize; }

// Rolls on a copy of the generator: monsters that are made one right after another carry the same items.
std::array<int, 20> MonsterComponent::GetDropItems() const {
    Random random = battleRandom;
    std::array<int, 20> items{};
    size_t slot = 0;
    for (auto [item, percent] : DropItems) {
        if (!random.passes(float(percent)) || slot == items.size()) continue;
        items[slot++] = item;
        // A small monster carries one item at most, so the order of the list matters: a later item
        // gets its chance only when those before it have failed.
        if (monsterType == SmallMonster) break;
    }
    return items;
}

void SharedStaticTool::build() {
    LogHelper::LogWarning("初始化 ShareStaticTool");
    tables = {};
    for (const sm_monster& row : config().monster) tables.monsters[row.id] = monsterOf(row);
    for (const sm_monster_Skill& row : config().monster_Skill)
        tables.monsterSkills[row.skillId] = {row, parseAsBulletHitType(row.bullet_hitType)};
    for (const sm_buff& row : config().buff)
        tables.buffs[row.id] = {row, valueOf<E_BuffTagetType>(row.attachTarget),
                                valueOf<E_BuffEffectType>(row.actionType), valueOf<E_BuffDisplayType>(row.displayType)};
}

// The challenge's effects on all monsters.
void SharedStaticTool::StartFight(const FightGate_StartInfo& start) {
    using enum E_PredicateActionType;
    // Cleared before the mode is checked, so that no modifiers of an earlier challenge stay in
    // other modes.
    GateBuff_Monster& buff = fight.gateBuff_Monster = {};
    if (start.model != E_FightModel::MainChallenge) return;
    for (const sm_predicate* effect : tzPredicates(config().gate[start.gateId], start.difficaultIndex)) {
        float first = number<float>(effect->actionParam1), second = number<float>(effect->actionParam2);
        // Effects of one kind add up, two of 0.25 to 0.5; only the range for the number of
        // monsters is replaced, so there the last effect counts.
        switch (PredicateActionType(*effect)) {
            case gateBuff_MulMonsterSpeed:
                buff.MulMonsterSpeed += first;
                break;
            case gateBuff_MulMonsterHpAtk:
                buff.MulMonsterAtk += first, buff.MulMonsterHp += second;
                break;
            case gateBuff_addMonsterShields:
                buff.AddMonsterShields += int(first);
                break;
            case gateBuff_MulMonsterSize:
                buff.MulMonsterSize += first;
                break;
            case gateBuff_MulMonsterNum:
                buff.MulMonsterNum_min = first, buff.MulMonsterNum_max = second;
                break;
            default:
                break;
        }
    }
    LogHelper::Log("关卡buff:", toJson(buff));
}

const MonsterComponent& SharedStaticTool::monster(int id) {
    if (const MonsterComponent* row = tables.monsters.find(id)) return *row;
    logError("缺失怪物数据:", id);
    // Stands in when there are no rows at all, so that callers get a valid reference even then.
    static const MonsterComponent none;
    return tables.monsters.empty() ? none : tables.monsters.at(0).value;
}
const EcsMonsterSkill& SharedStaticTool::monsterSkill(int id) {
    static const EcsMonsterSkill none;
    const EcsMonsterSkill* row = tables.monsterSkills.find(id);
    return row ? *row : none;
}
const EcsBuff& SharedStaticTool::buff(int id) {
    static const EcsBuff none;
    const EcsBuff* row = tables.buffs.find(id);
    return row ? *row : none;
}
int SharedStaticTool::itemWorth(int battleItem) {
    // Read from the config itself, so this doesn't depend on the build.
    const sm_battleItem* row = config().battleItem.find(battleItem);
    return row ? row->extends : 0;
}
