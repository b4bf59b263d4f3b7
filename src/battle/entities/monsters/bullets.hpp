#pragma once
// What a monster's skill throws. Touching it hurts heroes and pets.
#include "battle/fight.hpp"
#include "battle/tables.hpp"

using SharedStaticTool::monsterSkill;  // by its id, which entities carry

struct MonsterBulletData {
    int ecsMonsterSkill = 0;  // its id, 0 for blasts and strikes
    float liveTime = 0;
    float delayTime = 0;      // until it appears
    float hurtDelayTime = 0;  // seconds until it can hurt
    bool bMove = false;       // it has appeared
    Vec3 moveDir;
    int damage = 0;
    float angle = 0;  // degrees from straight up, counter-clockwise
    Vec3 pos;         // where it appears
    bool Immovable = false;
    int attackCount = 0;  // hits left; 0 doesn't end it
    bool playerReflect = false;
};
struct WaitDestroyTag {};  // vanishes when a boss falls, or the hero is revived
struct DestroyBulletTag {};

// The side that a monster fights.
inline const sPlayerAttribute& chased(const MonsterData& monster) { return fight.side(monster.chases); }
// Degrees from straight up, where the pictures of marks point.
inline Vec3 upTurned(float degrees) { return directionOf(degrees + 90); }
inline float aimAngle(Vec3 from, Vec3 to) { return angleOf(to - from) - 90; }
// `damage` is the monster's own. The skill deals its share of it.
void CreateBulletSKill(World&, const EcsMonsterSkill&, Vec3 from, float angle, int damage, bool goesWithBoss);

// A blast or a strike: stays where it is made, and hurts there for a moment.
struct Zone {
    int look = 0;  // number of its template
    Vec3 at;
    float scale = 1;
    int damage = 0, hits = 0;
    float liveTime = 0.5f, hurtDelayTime = 0;
};
void createZone(World&, const Zone&);
// The blast of a skill. `damage` is the monster's own.
void createBlast(World&, const EcsMonsterSkill&, int look, Vec3 at, int damage);

// A circle on the ground that lightning strikes a second after it shows.
struct MonsterShanDianData {
    int ecsMonsterSkill = 0;  // its id
    float delayTime = 0;      // until the circle shows
    float hurtDelayTime = 0;  // of the strike
    int damage = 0;
    int playerID = 0;    // the side that it looks for
    bool bMove = false;  // the circle shows
    float waringTime = 1;
};
void createLightning(World&, const MonsterShanDianData&, Vec3 at, bool goesWithBoss);
// One strike after another: on the hero when the skill follows him, otherwise around him.
void createLightningSeries(World&, const MonsterShanDianData&, bool goesWithBoss);

// Flies to its place, rests there, and sets off its second skill.
struct MonsterSkillData_DelayBullet {
    float moveSpeed = 0;
    float delayTime = 0;  // its rest
    Vec3 targetPos, moveDir;
    int attack = 0;
    float waitTime = 0;  // until it starts
    float angle = 0;
    float scale = 1;
    int subEcsMonsterSkill = 0;
    Entity mark;  // where it strikes, once it rests
};

// Runs straight on after half a second's notice. Touching it hurts.
struct MonsterSkillData_Charge {
    float moveSpeed = 0;
    float chargeTime = 0;  // the notice included
    float warningTime = 0.5f;
    float warningSize = 1;
    bool bWarning = false;  // a lane shows, and follows the hero until the run begins
    Vec3 moveDir;
    Entity mark;                 // that lane
    int subEcsMonsterSkill = 0;  // set off on the way
    int subWaveCount = 0;
    float subWaveCD = 0;
};

// Leaps up, out of reach, and comes down where a circle has shown for a second.
struct MonsterSkillData_JumpAttack {
    static constexpr float whole = 1.5f;
    float JumpTime = whole, warningTime = 1;
    bool bWarning = false;  // otherwise it waits on the ground, then slides there
    float warningSize = 1;
    Vec3 targetPos, jumpPos;
    Entity mark;                 // that circle, which others may share
    int subEcsMonsterSkill = 0;  // set off by the landing
    uint32_t collidesWith = 0;   // of its body, which touches nothing in the air
};
