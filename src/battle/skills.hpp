#pragma once
// What skills are made of: their strength as a side has it, their state in the fight, and what all bullets share.
#include "battle/hit.hpp"
#include "foundation/fixedArrays.hpp"

struct sm_skills;
struct sm_pet_skills;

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
    std::array<Debuff, 4> debuffs;
    float hitBoxDelay = 0;

    bool AddBuffId(int newBuffId, int percent);  // false when no slot is free
};
struct EcsSkillMo : EcsPetSkill {
    Int6 extraSkillId;
    int extraHeroId = 0;
    int starLv = 0;
    int supperLv = 0;
    bool super() const { return starLv >= supperLv; }  // has reached its super form
};
EcsSkillMo ecsSkill(const sm_skills&);
EcsPetSkill ecsPetSkill(const sm_pet_skills&);

// A skill that a side has learnt. Its emitter (entities/skills) counts the cooldown down and fires.
struct SkillState {
    int playerID = 0;  // 0 the hero, 1 the duel's opponent
    EcsSkillMo data;
    float cooldown = 0;  // 0: a new skill fires at once
    int count = 0;       // what its emitter counts: casts, swords, places
    bool alternate = false;
};

// What every bullet of a hero skill carries; a kind derives its component from it and adds its few fields.
struct Bullet : Blow {
    bool bMove = false;  // false: waits, hidden, for its turn in the volley
    float scale = 1;     // applied when it starts
    float speed = 0;
    Vec3 moveDir;
    float angle = 0;      // degrees
    float liveTime = 0;   // seconds of flight
    float delayTime = 0;  // seconds until it starts
    Vec3 createPos;
    int damage = 0;              // before the roll
    int bullet_damageTimes = 0;  // hits left
    int bullet_damageCount = 0;  // hits dealt
    int skillLV = 0;
};
