#pragma once
// How monsters hurt those whom they fight, the hero, the duel opponent and the pet: by touching them, at most once in
// two thirds of a second each, and by what they throw.
#include "battle/entities/monsters/bullets.hpp"

enum class Guard { none, spared, safe };  // this touch does no harm; nor does any other in this step

// guard(damage) answers for each harmful touch, wound(attacker) for each that goes through.
template <class Protect, class Hurt>
void touchedByMonsters(World& world, Entity self, Protect guard, Hurt wound) {
    for (const Contact& touch : world.contacts(self)) {
        MonsterData* monster = touch.entered ? nullptr : world.find<MonsterData>(touch.other);
        if (!monster || monster->damage < 1 || monster->waitTime > 0) continue;
        if (monster->AttackCD(world.time())) continue;  // its pause begins also when a shield takes the touch
        Guard kept = guard(monster->damage);
        if (kept == Guard::safe) return;
        if (kept == Guard::none) wound(*monster);
    }
}

template <class Protect, class Hurt>
void hitByBullets(World& world, Entity self, Protect guard, Hurt wound) {
    for (Entity other : entered(world, self)) {
        MonsterBulletData* bullet = world.find<MonsterBulletData>(other);
        if (!bullet || bullet->hurtDelayTime > 0) continue;  // when it may hurt, it touches anew
        if (bullet->attackCount >= 1) {
            Guard kept = guard(bullet->damage);
            if (kept == Guard::safe) return;
            if (kept == Guard::spared) continue;
            wound(*bullet);
            bullet->attackCount--;
        }
        if (bullet->ecsMonsterSkill.bullet_hitType == EF_BulletHitType::Dispear) world.later().destroy(other);
    }
}
