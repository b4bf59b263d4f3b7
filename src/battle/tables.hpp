#pragma once
// The battle's own copy of the design tables: plain records, made once after each config load, looked up by id in the
// fight's loops. A missing id is one log line and a default record, never a stop.
#include <array>
#include <vector>

#include "battle/hit.hpp"
#include "config/battle/monster.hpp"
#include "foundation/enums.hpp"

struct FightGate_StartInfo;

struct MonsterComponent : sm_monster {
    E_MonsterDisplayEffect displayEffect{};  // read from the row's text, as are the lists
    Int4 skillIds{};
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
    EF_BulletHitType bullet_hitType{};  // read from the row's text
};

struct EcsBuff {
    int id = 0;
    E_BuffTagetType attachTarget{};
    E_BuffEffectType actionType{};
    E_BuffDisplayType displayType{};
    float actionParam1 = 0, actionParam2 = 0, lifeTime = 0, effectInterval = 0;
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
