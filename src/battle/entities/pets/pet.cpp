#include "battle/entities/pets/pet.hpp"

#include "battle/entities/roles.hpp"
#include "battle/entities/wounds.hpp"
#include "battle/places.hpp"
#include "battle/templates.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/random.hpp"

void PetCreateSystem(World& world, float) {
    for (const EcsPet& wanted : world.requests<EcsPet>().take()) {
        bool grown = false;  // it is there already, and its skill has become better
        for (auto [self, pet, skill] : world.each<PetData, EcsPetSkill>()) skill = wanted.skill, grown = true;
        if (grown) continue;
        for (const char* system : {"PetSkillTSLHSystem", "PetSkillXuanFengSystem"})
            LogHelper::Log(system, ": 系统创建时初始化。");
        PetData pet{.data = wanted.data};
        world.later().copy(templates.numbered("pet", pet.data.type), pet, wanted.skill,
                           Transform{.pos = pet.pos, .scale = 0.7f});
    }
}

// Somewhere to the side of the hero, and a little beyond him.
static Vec3 placeNear(Vec3 hero, Vec3 towardsHim, float range) {
    float turn = battleRandom.fraction() * 360, away = 1 + (range - 1) * battleRandom.fraction();
    return {hero.x + directionOf(turn).x * away, hero.y + towardsHim.y, hero.z};
}

void PetMoveSystem(World& world, float dt) {
    if (dt == 0) return;
    Vec3 hero = fight.self().pos;
    for (auto [self, at, look, pet] : world.each<Transform, Sheet, PetData>()) {
        pet.pos = at.pos;  // monsters may have pushed it, also while it lies
        if (pet.state == ePetState::Die) continue;
        auto go = [&at = at, &look = look, &pet = pet, dt](Vec3 to, float speed) {
            walk(at, look, normalized(to - at.pos), speed * dt);
            pet.pos = at.pos;
        };
        if (distance(at.pos, hero) >= pet.moveRange) {
            pet.state = ePetState::Follow;
            pet.moveTime = 0;
            go(hero, std::max(pet.moveSpeed, fight.self().MoveSpeed()));  // or a fast hero would lose it
        } else if (pet.state == ePetState::Follow) {
            pet.state = ePetState::Idle;
        } else if (pet.state == ePetState::Run) {
            bool there = distance(at.pos, pet.moveTarget) <= 0.1f;
            go(pet.moveTarget, pet.moveSpeed);
            if (there) pet.state = ePetState::Idle;
        } else if ((pet.moveTime -= dt) <= 0) {
            // Beyond an edge of the ground it would be out of sight, and nobody could raise it there.
            pet.moveTarget = GetSceenInPos(placeNear(hero, normalized(hero - at.pos), pet.moveRange), hero.z);
            pet.moveTime = 5;
            pet.state = ePetState::Run;
        }
    }
}

// --- Wounds ---

static void hurt(PetData& pet, Sheet& look, int damage) {
    pet.data.hp -= damage;
    if (pet.data.hp > 0) return;
    pet.state = ePetState::Die;
    pet.reviveProgress = 0;
    play(look, rows::lying);
}

// A hero who stands beside it for three seconds revives it. While he is away, the progress falls at the same rate.
static void revive(PetData& pet, Sheet& look, float dt) {
    bool beside = distance(fight.self().pos, pet.pos) <= 1;
    pet.reviveProgress = std::max(pet.reviveProgress + 0.33f * (beside ? dt : -dt), 0.0f);
    if (pet.reviveProgress < 1) return;
    pet.state = ePetState::Idle;
    pet.reviveProgress = 1;
    pet.data.hp = pet.data.hpMax;
    play(look, rows::moving);
}

static Guard unguarded(int) { return Guard::none; }

void PetCollisionSystem(World& world, float dt) {
    for (auto [self, pet, look] : world.each<PetData, Sheet>()) {
        if (pet.state == ePetState::Die)
            revive(pet, look, dt);
        else
            touchedByMonsters(world, self, unguarded, [&pet = pet, &look = look](const MonsterData& monster) {
                hurt(pet, look, monster.damage);
            });
    }
}

void PetTriggerSystem(World& world, float) {
    for (auto [self, pet, look] : world.each<PetData, Sheet>())
        if (pet.state != ePetState::Die)
            hitByBullets(world, self, unguarded, [&pet = pet, &look = look](const MonsterBulletData& bullet) {
                hurt(pet, look, bullet.damage);
            });
}
