#pragma once
#include "engine/core/enum.hpp"
#include "foundation/listTexts.hpp"

struct sm_predicate;

// One level of a skill that the hero can take in a fight.
struct sm_skills {
    RECORD(sm_skills);
    FIELD(int, id);        // unused
    FIELD(int, skillId);   // the type, then three digits
    FIELD(int, next);      // the next level
    FIELD(int, isTupo);    // unused
    FIELD(int, typeId);    // each type has its emitter: 6011 is the fire lance
    FIELD(int, starLv);    // level within the type, from 1
    FIELD(int, supperLv);  // the level that is the super form, 99 for none
    FIELD(Text, name);
    FIELD(Text, icon);
    FIELD(int, skillType);      // E_SkillType: 1 fires by itself, 2 passive, 3 a reward given at once
    FIELD(Ints, composeSkill);  // types that it combines with for the breakthrough and the super form
    FIELD(Text, desc);
    FIELD(Text, etc);                  // unused
    FIELD(float, atkRate);             // damage = the hero's attack × this
    FIELD(int, bullet_num);            // in one cast
    FIELD(float, bullet_size);         // scale
    FIELD(float, prime_bullet_speed);  // × bullet_speed = units a second
    FIELD(float, bullet_speed);
    FIELD(float, bullet_rotationSpeed);  // unused
    FIELD(float, bullet_ejectInterval);  // seconds between the bullets of one cast
    FIELD(float, bullet_sustainTime);    // seconds that a bullet lives
    FIELD(Text, bullet_hitType);         // unused
    FIELD(float, bullet_explodeRange);   // radius
    FIELD(float, repulse_distance);      // knock-back, times the monster's own factor
    FIELD(int, bullet_damageTimes);      // hits until a bullet is used up
    FIELD(int, aim_type);                // unused
    FIELD(float, aim_para);              // unused
    FIELD(float, coolTime);              // seconds between two casts
    FIELD(Chances, buffId);              // buff:percent,… put on what it hits, four at most
    FIELD(Ints, predicates);             // what a passive skill does
    FIELD(int, immediate_gold);
    FIELD(float, immediate_hp);             // percent of the hero's hit points
    FIELD(int, rarety);                     // weight in the offers
    FIELD(int, can_passwall);               // unused
    FIELD(int, intervalDependsOnDuration);  // unused
    FIELD(float, hitBoxDelay);              // seconds between the hits of a zone
    FIELD(Ints, buffEffectTabel);           // which of the hero's modifiers act on it: numbers 1 to 8
    FIELD(int, atkRangeBuffEffectType);     // unused
    FIELD(Ints, extraSkillId);              // for the hero's star levels 1 to 6; the ice cone reads the first
    FIELD(int, extraHeroId);                // the hero kind that fires them too
    FIELD(Ints, emit_number);               // casts until the extra skill fires, read likewise
    FIELD(int, unlock_order);               // in the skill book
    FIELD(Chances, unlock_acc_id_new);      // kind:value, only the first pair counts
};

// What the hero's modifiers may change of a skill.
FLAGS(EF_BuffEffectType, uint8_t, None = 0, Atk = 1, CoolDown = 2, AtkRange_or_BulletSize = 4, BulletSpeed = 8,
      BulletSubstanTime = 16, BulletNumber = 32, DamageTimes = 64, Repulse_Distance = 128)
EF_BuffEffectType EeffectedBuffType(const sm_skills&);
bool CanEffectedByBuffType(const sm_skills&, EF_BuffEffectType);  // all of these

std::vector<const sm_predicate*> GetPredicates(const sm_skills&);
const sm_skills* SuperSkill(const sm_skills&);                                            // the super form of its type
std::vector<const sm_skills*> GetSkillListByTypeId(int typeId);                           // from the first level on
Ordered<int, std::vector<const sm_predicate*>> GetAllPredicatesForSkillType(int typeId);  // by level
std::ostream& operator<<(std::ostream&, const sm_skills&);
