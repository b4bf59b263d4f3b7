#include "battle/entities/bullets/steps.hpp"

// Straight out as far as it reaches, through everything.
void NewQYJSystem(World& world, float dt) {
    for (auto [self, at, sword] : world.each<Transform, NewQYJComponentData>()) {
        if (!sword.bMove) {
            if (starts(at, sword, dt, sword.createPos = owner(sword).pos)) at.scale = 1;
            continue;
        }
        fly(at, sword, dt);
        if (distance(at.pos, sword.createPos) > sword.scale)
            world.later().destroy(self);
        else if (!ends(world, self, sword, dt))
            hitEntered(world, self, sword, {NewQingYunJian});
    }
}
