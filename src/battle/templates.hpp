#pragma once
// What the things of a fight are made from: looks, bodies and children by name, read from content once.
// A missing number takes the fallback of its kind. Any other missing name is logged once, and gives a look without a
// picture.
#include <string_view>

#include "engine/core/enum.hpp"
#include "engine/world/prefab.hpp"

struct Templates {
    const Prefab& operator[](std::string_view name) const;
    Vec3 placeOf(std::string_view name) const;                    // offset from the entity that carries it
    const Prefab& numbered(std::string_view kind, int id) const;  // numbered("monster_", 1101)
};
inline constexpr Templates templates;

// Reads "battle.txt" of the packaged data. Faults are logged with their line and left out.
void loadTemplates(std::string_view text);

// Layers of bodies. Heroes and pet stand on the first: monster bullets are switched on with the mask 1.
FLAGS(Layer, uint32_t, heroes = 1, monsters = 2, heroBullets = 4, monsterBullets = 8, walls = 16)
