// The single place where a skill's hit becomes lost hit points.
#include <algorithm>
#include <cmath>

#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"
#include "foundation/random.hpp"

namespace {
// One number for each hit up to fifty a second, one effect a second: a screen full of hits stays readable.
void show(World& world, const MonsterData& monster, Vec3 at, const SkillHitData& hit, int damage) {
    auto& shown = fight.hitInfo;
    bool first = world.time() > shown.createTime + 1;
    if (first) {
        shown.createTime = world.time();
        shown.effectCount = 0;
        world.requests<EffectCreateRequest>().push({at, hit.effectType, 0.5f, 1});
    }
    if (++shown.effectCount > shown.effectMaxCount) return;
    if (monster.isLarge())  // over its head, or the numbers would hide what it does
        if (const Sheet* look = world.find<Sheet>(monster.monsterEntity)) at.y += look->size * monster.initScale / 2;
    showNumber(world, at, hit.damageInfo.GetDamageType(monster.monsterType), damage);
    playSound(world, {DropNone, hit.skillType, BeAttackSound});
}

// The hit points that a kill gives back to its side.
void regain(World& world, const SkillHitData& hit) {
    for (auto [id, percent] : hit.debuffs) {
        if (!id || !battleRandom.passes(float(percent))) continue;
        const EcsBuff& buff = SharedStaticTool::buff(id);
        if (!buff.IsValid() || !has(buff.attachTarget, E_BuffTagetType::hero) ||
            buff.actionType != E_BuffEffectType::regainHP)
            continue;
        if (!battleRandom.passes(buff.actionParam2)) continue;
        float full = float(fight.side(hit.playerID).hpMax);
        report(world, {.type = EventHp, .val = int(buff.actionParam1 * full), .playerID = hit.playerID});
    }
}

void debuff(World& world, Entity self, MonsterData& monster, Vec3 at, const SkillHitData& hit) {
    for (auto [id, percent] : hit.debuffs) {
        if (!id || (percent && !battleRandom.passes(float(percent)))) continue;
        const EcsBuff& buff = SharedStaticTool::buff(id);
        if (!buff.IsValid()) continue;
        if (monster.monsterType == BigMonster && !has(buff.attachTarget, E_BuffTagetType::bigMonster)) continue;
        if (monster.monsterType == Boss && !has(buff.attachTarget, E_BuffTagetType::boss)) continue;
        auto first = [](bool& running) { return !std::exchange(running, true); };  // one of a kind at a time
        auto look = [&] {
            return attach(world, self, buffEffect(buff.displayType), signSize(*world.find<Sheet>(self)));
        };
        switch (buff.actionType) {
            case E_BuffEffectType::bleed:
                if (first(monster.bleedBuff))
                    world.later().add(self, BleedBuffData{look(), hit.playerID, hit.skillType, buff.lifeTime,
                                                          buff.effectInterval, buff.actionParam1});
                break;
            case E_BuffEffectType::moderate:
                if (first(monster.moderateBuff))
                    world.later().add(self, ModerateBuffData{look(), buff.lifeTime, buff.actionParam1});
                break;
            case E_BuffEffectType::fixation:
                if (first(monster.fixationBuff))
                    world.later().add(self, ImmovableBuffData{look(), buff.lifeTime, at,
                                                              buff.displayType == E_BuffDisplayType::frozen});
                break;
            case E_BuffEffectType::attract:
                if (first(monster.attractBuff)) {
                    world.later().add(hit.skillEntity, AttractTag{});
                    world.later().add(self, AttractBuffData{buff.actionParam1, buff.actionParam2 * hit.buffScale});
                }
                break;
            default:
                break;
        }
    }
}

// A layer that breaks saves the monster from the hit. False when it has none.
bool breakShield(World& world, MonsterData& monster) {
    if (monster.shieldLayers < 1) return false;
    if (--monster.shieldLayers == 0) world.later().destroy(std::exchange(monster.shieldEntity, {}));
    return true;
}

void resolve(World& world, Entity self, MonsterData& monster, Vec3 at, SkillHitData& hit) {
    hit.beHit = true;
    // Drawn also for a hit that a shield takes.
    int damage = std::abs(hit.damageInfo.GetDamage(monster.monsterType) + battleRandom.below(11) - 5);
    if (breakShield(world, monster)) return;
    Color light = templates.numbered("flash", hit.skillType).find<Sheet>()->tint;
    flash(world, self, {.targetColor = light, .colorTime = 0.15f});

    int64_t dealt = damage;  // an instant kill with a bonus passes 32 bits
    if (monster.isLarge()) dealt += int64_t(fight.side(hit.playerID).mulDamageOnBoss * float(damage));
    // No more is counted than the monster had left. The world boss loses nothing, so all of it counts there.
    fight.skillHurt += double(keepsHitPoints(monster) ? dealt : std::clamp<int64_t>(monster.hp, 0, dealt));
    show(world, monster, at, hit, damage);
    if (hurt(world, monster, dealt, {hit.playerID, hit.skillType})) {
        if (monster.isLarge()) fight.shakeCameraInfo = {0.15f, 0.3f, 0.3f};
        return regain(world, hit);
    }

    if (std::abs(monster.repulse_distance) > 0.01f) {
        float push = monster.repulse_distance * hit.repulse_distance / 5;
        world.later().add(self, MonsterRepelData{std::abs(push) * 0.5f, 5, push > 0 ? 1 : -1});
    }
    debuff(world, self, monster, at, hit);
}
}  // namespace

// A hit on a monster that is still appearing waits until it stands there.
void SkillHitSystem(World& world, float) {
    for (auto [self, at, monster, hit] : world.each<Transform, MonsterData, SkillHitData>())
        if (!hit.beHit && monster.isTouchable()) resolve(world, self, monster, at.pos, hit);
}
