#pragma once
// The monster record, and the records by which systems hand a monster from one state to the next.
#include <array>

#include "battle/hit.hpp"
#include "engine/core/vec.hpp"
#include "foundation/enums.hpp"

struct EcsMonsterDrop {
    std::array<int, 20> ids{};  // 0 for none
};

// One record on every monster. Splitting it into hot and cold data gained nothing.
struct MonsterData {
    Entity monsterEntity;
    int chases = 0;         // the side that it fights
    int monsterTypeID = 0;  // key of the monster table: counts kills, chooses drops
    float moveSpeed = 0;    // units a second
    int hp = 0;
    int maxHP = 0;
    int damage = 0;        // what one contact takes from a hero or the pet
    Vec3 targetDir;        // from the spawn point to the hero: a runner keeps to it
    float deleteTime = 0;  // a runner's seconds left
    bool bleedBuff = false, moderateBuff = false, fixationBuff = false,
         attractBuff = false;  // one of each kind at a time
    float initScale = 1;       // full size, reached when the pop-in ends
    int bossBianshen = OnlyForm;
    float atkRange = 0;      // closer than this to the hero it stops and acts
    int monsterType = 0;     // MonsterType
    EcsMonsterDrop DropIds;  // rolled at spawn
    int shieldLayers = 0;    // each hit takes one instead of hit points
    Entity shieldEntity;
    Entity fuseEntity;  // of one that explodes
    int DropId = 0;     // drops this instead of DropIds
    float repulse_distance = 0;
    float death_repulse_distance = 0;
    std::array<int, 4> skillIds{};
    double attackTime = 0;  // world time; contacts are blocked until attackCD after it

    // What it may do now. Every system asks the questions below.
    float birthTime = 0;      // pop-in: invisible
    float waitTime = 0;       // stands still after the spawn and while it sets off a blast
    bool isDie = false;       // falling; it can be touched until its body is gone
    bool skilling = false;    // dashing or jumping
    bool buffUnmove = false;  // rooted by a debuff
    bool unMove = false;      // pushed back, or about to explode
    bool isTouchable() const { return birthTime <= 0 && waitTime <= 0; }
    bool mayCast() const { return isTouchable() && !isDie && !skilling && !buffUnmove; }
    bool mayWalk() const { return mayCast() && !unMove; }

    bool isLarge() const { return monsterType == BigMonster || monsterType == Boss; }

    static constexpr double attackCD = 0.33;
    // False when a contact may hurt now, and starts the next pause of twice attackCD.
    bool AttackCD(double elapsedTime) {
        if (elapsedTime <= attackTime + attackCD) return true;
        attackTime = elapsedTime + attackCD;
        return false;
    }
};

struct MonsterBehaviorData {
    float curCD = 0;
    int ecsMonsterSkill = 0;  // id of the skill that is cast, 0: none chosen yet
    int waveCount = 0;
    float waveCD = 0;
};

struct MonsterSelfExplosionData {
    float waitTime = 0;
};

struct MonsterRepelData {
    float repelTime = 0;
    float repelSpeed = 0;
    int repelSign = 1;  // 1 away from the hero, -1 towards him
};

struct MonsterDieData {
    float dieRepelTime = 0;
    float dieRepulseDistance = 0;
    bool noDieAnimation = false;
    bool bInitDie = false;
    static constexpr float repelSpeed = 3;
};

// Debuffs on a monster; its flags in MonsterData say which are running.
struct AttractTag {};
struct AttractBuffData {
    float attractSpeed = 0, attractRange = 0;
};
struct BleedBuffData {
    Entity effectEntity;
    int playerID = 0;  // the side that caused it
    eSkillType skillType = SkillNone;
    float liveTime = 0, intervalTime = 0, damagePercentage = 0, curIntervalTime = 0;
};
struct ImmovableBuffData {
    Entity effectEntity;
    float liveTime = 0;
    Vec3 pos;  // where it was caught
    bool freezes = false;
};
struct ModerateBuffData {
    Entity effectEntity;
    float liveTime = 0, valPercentage = 0, originalVal = 0;
};
