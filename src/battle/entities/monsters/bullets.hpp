#pragma once
// What a monster's skill throws. Touching it hurts heroes and pets.
#include "battle/fight.hpp"

struct MonsterBulletData {
    EcsMonsterSkill ecsMonsterSkill;  // all zero for blasts and strikes
    float liveTime = 0;
    float delayTime = 0;      // until it appears
    float hurtDelayTime = 0;  // touches nothing so long
    bool bMove = false;       // it has appeared
    Vec3 moveDir;
    int damage = 0;
    float angle = 0;  // degrees from straight up, counter-clockwise
    Vec3 pos;         // where it appears
    bool Immovable = false;
    int attackCount = 0;  // hits left; 0 doesn't end it
    bool playerReflect = false;
    bool bDisableCollider = false;
};
struct WaitDestroyTag {};  // goes with its boss
struct DestroyBulletTag {};

float aimAngle(Vec3 from, Vec3 to);  // degrees from straight up
Vec3 upTurned(float degrees);
void CreateBulletSKill(World&, const EcsMonsterSkill&, Vec3 from, float angle, int damage, bool goesWithBoss);
