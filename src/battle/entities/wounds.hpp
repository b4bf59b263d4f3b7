#pragma once
// How monsters hurt the hero, the duel's opponent and the pet: by what they throw, and by touching them. Each monster's
// touch hurts at most once in two thirds of a second.
#include "battle/entities/monsters/bullets.hpp"

enum class Guard { none, spared, safe };  // spared from this touch; safe from all in this step

// guard(damage) answers for each harmful touch, wound(attacker) for each that goes through.
template <class Protect, class Hurt>
void touchedByMonsters(World& world, Entity self, Protect guard, Hurt wound) {
    for (const Contact& touch : world.contacts(self)) {
        MonsterData* monster = touch.entered ? nullptr : world.find<MonsterData>(touch.other);
        if (!monster || monster->damage < 1 || !monster->isTouchable()) continue;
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
        if (!bullet || bullet->hurtDelayTime > 0) continue;  // once it may hurt, it counts as a new touch
        if (bullet->attackCount >= 1) {
            Guard kept = guard(bullet->damage);
            if (kept == Guard::safe) return;
            if (kept == Guard::spared) continue;
            wound(*bullet);
            bullet->attackCount--;
        }
        if (monsterSkill(bullet->ecsMonsterSkill).bullet_hitType == EF_BulletHitType::Dispear)
            world.later().destroy(other);
    }
}
