#pragma once
// The battle's own copy of the design tables: plain records, made once after each config load, looked up by id in the
// fight's loops. A missing id is one log line and a default record, never a stop.
#include <array>
#include <span>
#include <vector>

#include "battle/hit.hpp"
#include "engine/core/record.hpp"
#include "foundation/enums.hpp"
#include "foundation/fixedArrays.hpp"

struct sm_monster;
struct sm_monster_Skill;
struct sm_skills;
struct sm_pet_skills;
struct FightGate_StartInfo;

struct EcsMonsterSkill {
    int skillId = 0;
    float warning_size = 0;
    int warning_show = 0;
    int subSkill = 0;
    int skillType = 0;
    float atkRate = 0;
    int bullet_res = 0;
    int bullet_num = 0;
    float bullet_size = 0, bullet_speed = 0, bullet_rotationSpeed = 0, bullet_ejectInterval = 0, bullet_ejectAngle = 0;
    float bullet_sustainTime = 0;
    EF_BulletHitType bullet_hitType{};
    float bullet_explodeRange = 0;
    int bullet_destructible = 0;
    int bullet_damageTimes = 0;
    int bullet_RotateToDirection = 0;
    int bullet_canTrack = 0;
    int waves = 0, waveAngle = 0;
    float waveInterval = 0;
    float coolTime = 0;
    float damageDelay = 0;
    bool IsValid() const { return skillId > 0; }
};

struct MonsterComponent {
    int level = 0;
    int monsterResID = 0;  // picks the template
    float scale = 1;
    E_MonsterDisplayEffect displayEffect{};
    int monsterType = 0;
    int attack = 0;
    float atkRange = 0;
    float speed = 0;
    int hp = 0;
    int isVarHp = 0;  // hit points grow with the hero's level
    float repulse_distance = 0, death_repulse_distance = 0;
    int shieldLayers = 0;
    int damageByPercent = 0;  // the attack is a share of the hero's hit points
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

struct EcsBuff {
    int id = 0;
    E_BuffTagetType attachTarget{};
    E_BuffEffectType actionType{};
    E_BuffDisplayType displayType{};
    float actionParam1 = 0, actionParam2 = 0, lifeTime = 0, effectInterval = 0;
    bool IsValid() const { return id > 0; }
};

// What bullets of the hero's and the pet's skills are made from.
struct EcsPetSkill {
    int damage = 0;  // worked out by the side that owns the skill
    int skillId = 0;
    int typeId = 0;
    int bullet_num = 0;
    float bullet_size = 0;
    Int6 emit_number;
    float bullet_speed = 0, bullet_sustainTime = 0, bullet_ejectInterval = 0;
    float bullet_explodeRange = 0;
    float repulse_distance = 0;
    int bullet_damageTimes = 0;
    float coolTime = 0;
    Int4 buffId{};
    Int4 buffPercent{};
    float hitBoxDelay = 0;

    bool AddBuffId(int newBuffId, int percent);  // false when no slot is free
};
struct EcsSkillMo : EcsPetSkill {
    Int6 extraSkillId;
    int extraHeroId = 0;
    int starLv = 0;
    int supperLv = 0;
    bool super() const { return starLv >= supperLv; }  // the super form flies
};
EcsSkillMo ecsSkill(const sm_skills&);
EcsPetSkill ecsPetSkill(const sm_pet_skills&);

// Monster modifiers of the running fight: fractions that are added, layers, and factors for the waves' counts.
struct GateBuff_Monster {
    RECORD(GateBuff_Monster);
    FIELD(int, AddMonsterShields);
    FIELD(float, MulMonsterAtk);
    FIELD(float, MulMonsterHp);
    FIELD(float, MulMonsterSpeed);
    FIELD(float, MulMonsterSize);  // added to the scale
    FIELD(float, MulMonsterNum_min);
    FIELD(float, MulMonsterNum_max);
};

namespace SharedStaticTool {
void build();                                 // after each config load
void StartFight(const FightGate_StartInfo&);  // the monsters' modifiers
const MonsterComponent& monster(int id);      // a miss is logged and gives the first row
const EcsMonsterSkill& monsterSkill(int id);  // a miss gives the record that is not valid
const EcsBuff& buff(int id);
int itemWorth(int battleItem);  // what a pickup of that kind is worth, 0 for none
}  // namespace SharedStaticTool
