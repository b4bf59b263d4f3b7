#pragma once
#include "foundation/listTexts.hpp"

struct sm_pet {
    RECORD(sm_pet);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(int, type);  // pet kind, whatever its quality
    FIELD(Text, name);
    FIELD(int, petType);  // E_PetType
    FIELD(int, qual);     // unused: each pet has its own
    FIELD(int, rarity);
    FIELD(Text, desc);  // unused
    FIELD(Text, icon);
    FIELD(Text, image);              // unused
    FIELD(Pairs, qual_predicateId);  // quality,pet skill;…
    FIELD(Pairs, fightSkillId);      // quality,pet skill;…
    FIELD(Pairs, supportSkillId);
    FIELD(float, addDamagePer5Level);  // share of its attack added for every five levels in a fight
};

struct sm_pet_attr {  // by rarity-qual
    RECORD(sm_pet_attr);
    FIELD(int, id);  // unused
    FIELD(int, rarity);
    FIELD(int, qual);
    FIELD(int, attack);
    FIELD(int, inherit_attack);  // percent of the player's attack
    FIELD(int, addNum_attack);   // a level
    FIELD(int, hp);
    FIELD(int, inherit_hp);
    FIELD(int, addNum_hp);
};

struct sm_pet_levelupgrade {  // by rarity-qual-level, levels from 1 without gaps
    RECORD(sm_pet_levelupgrade);
    FIELD(int, id);
    FIELD(int, level);
    FIELD(int, rarity);
    FIELD(int, qual);
    FIELD(Text, costItem);
    FIELD(int, attckNum);  // unused
    FIELD(int, hpNum);     // unused
};

struct sm_pet_compose {  // by quality
    RECORD(sm_pet_compose);
    FIELD(int, id);
    FIELD(int, qual);
    FIELD(Text, compose_condition);
};

struct sm_pet_egg {
    RECORD(sm_pet_egg);
    FIELD(int, id);
    FIELD(int, typeId);
    FIELD(int, breedTs);          // seconds
    FIELD(Text, fastBreed_cost);  // cash for the whole time
    FIELD(Text, reward);
    FIELD(int, perItemId);  // unused
    FIELD(Text, per);       // unused
    FIELD(Text, desc);      // unused
    FIELD(Text, icon);
};

struct sm_pet_exploreoutput {  // by typeId-qual
    RECORD(sm_pet_exploreoutput);
    FIELD(int, id);
    FIELD(int, typeId);
    FIELD(int, qual);
    FIELD(Text, exploreOutput);
};

struct sm_pet_area_level {  // by areaId-level
    RECORD(sm_pet_area_level);
    FIELD(int, id);
    FIELD(int, areaId);
    FIELD(Text, name);
    FIELD(int, level);
    FIELD(int, output_num);
    FIELD(int, output_time);
    FIELD(Text, reward_fixed);
    FIELD(Text, reward_extra);  // unused
    FIELD(int, dispatchPetNum);
    FIELD(int, unlockArea_userLv);
    FIELD(int, unlockArea_gold);
    FIELD(Text, etc);  // unused
};

// The same rows, grouped by area.
struct sm_pet_area : sm_pet_area_level {  // unused
    RECORD(sm_pet_area, sm_pet_area_level);
};

struct sm_pet_skills {
    RECORD(sm_pet_skills);
    FIELD(int, skillId);
    FIELD(int, typeId);  // ePetSkillType; 20001 makes no bullets: it supports the pet that fights
    FIELD(Text, name);
    FIELD(Text, icon);
    FIELD(Text, desc);
    FIELD(Text, etc);  // unused
    FIELD(float, atkRate);
    FIELD(int, bullet_num);
    FIELD(float, bullet_size);
    FIELD(float, prime_bullet_speed);  // × bullet_speed = units a second
    FIELD(float, bullet_speed);
    FIELD(float, bullet_rotationSpeed);     // unused
    FIELD(float, bullet_ejectInterval);     // seconds between the bullets of one cast
    FIELD(float, bullet_sustainTime);       // seconds
    FIELD(Text, bullet_hitType);            // unused
    FIELD(float, bullet_explodeRange);      // unused
    FIELD(float, repulse_distance);         // unused
    FIELD(int, bullet_damageTimes);         // unused
    FIELD(int, aim_type);                   // unused
    FIELD(float, coolTime);                 // seconds
    FIELD(Chances, buffId);                 // unused
    FIELD(Text, predicates);                // unused
    FIELD(int, can_passwall);               // unused
    FIELD(int, intervalDependsOnDuration);  // unused
    FIELD(float, hitBoxDelay);              // unused
    FIELD(Text, buffEffectTabel);           // unused
    FIELD(int, atkRangeBuffEffectType);     // unused
    FIELD(Ints, emit_number);               // unused
};

int GetMaxLevel(int rarity, int qual);
