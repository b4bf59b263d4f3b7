/*
 * Sends up the shells of one cast, each from a random place just above the view.
 */
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "engine/core/random.hpp"

// Few fireworks open on the nearest monster and beside the hero; from four on they walk around him, cast after cast.
void castFireworks(World& world, SkillState& skill, const sPlayerAttribute& hero) {
    constexpr int places = 12;
    constexpr float away = 3;
    const EcsSkillMo& data = skill.data;
    const Camera& screen = hero.view;
    bool super = data.super();
    for (int i = 0, n = data.bullet_num; i < n; i++) {
        SkillYHZComponentData shell{bullet(data, hero, i)};
        // Kept in the skill between casts: from 0, five shells take places 1 to 5 and the next
        // cast 6 to 10, each 30 degrees on.
        if (n >= 4) skill.count = (skill.count + 1) % places;
        shell.isToTarget = n < 4 && i == 0;
        // The monster's is a position, the other an offset without hero.pos; isToTarget tells them
        // apart.
        shell.tangetPos = shell.isToTarget ? hero.nearMonsterInfo.pos
                                           : directionOf(float(n >= 4 ? skill.count : i) * 360 / places) * away;
        shell.createPos = {battleRandom.between(screen.left(), screen.right()), screen.top() + 1, 0};
        shell.hitBoxDelay = data.hitBoxDelay;
        shell.super = super;
        world.later().copy(templates[super ? "YanHuoZhuLV6Entity" : "YanHuoZhuEntity"], shell, parked(hero));
    }
}
