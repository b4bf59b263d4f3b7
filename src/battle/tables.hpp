#pragma once
// The battle's own copy of the design tables: rows with what their texts say, read once after each config load and
// looked up by id in the fight's loops. A missing id gives a default record, never a stop.
#include <array>
#include <vector>

#include "battle/hit.hpp"
#include "config/battle/buff.hpp"
#include "config/battle/monster.hpp"
#include "foundation/enums.hpp"

struct FightGate_StartInfo;

struct MonsterComponent : sm_monster {
    E_MonsterDisplayEffect displayEffect{};
    std::array<int, 4> skillIds{};
    struct Drop {
        int item, percent;
    };
    std::vector<Drop> DropItems;

    // With the modifiers of the running fight.
    int GetHp(int player_lvl) const;
    int GetAtk(int player_hpMax) const;
    float GetSpeed() const;
    int GetShieldLayers() const;
    float GetScale() const;
    std::array<int, 20> GetDropItems() const;  // rolls on a copy of the battle's random state
};

// Entities carry its id.
struct EcsMonsterSkill : sm_monster_Skill {
    EF_BulletHitType bullet_hitType{};
};

struct EcsBuff : sm_buff {
    E_BuffTagetType attachTarget{};
    E_BuffEffectType actionType{};
    E_BuffDisplayType displayType{};
    bool IsValid() const { return id > 0; }
};

namespace SharedStaticTool {
void build();                                 // after each config load
void StartFight(const FightGate_StartInfo&);  // the monsters' modifiers
const MonsterComponent& monster(int id);      // a miss is logged and gives the first row
const EcsMonsterSkill& monsterSkill(int id);  // a miss, also 0, gives one that does nothing
const EcsBuff& buff(int id);
int itemWorth(int battleItem);  // what a pickup of that kind is worth, 0 for none
}  // namespace SharedStaticTool
