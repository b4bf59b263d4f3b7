#pragma once
// Where entities are, and what of them can be touched.
#include <cstdint>

#include "engine/core/vec.hpp"
#include "engine/world/entity.hpp"

struct Transform {
    Vec3 pos;
    float scale = 1;  // 0: hidden, and touches nothing
    float turn = 0;   // degrees about z, counter-clockwise
};

// On a child: its place on the parent. The world writes the child's Transform from it in every step. Systems may change
// the place directly; to change the parent, add this component again.
struct Attached {
    Entity parent;
    Vec3 pos;
    float scale = 1;
    float turn = 0;
};

// Layers are bits: two bodies can touch when each one's mask has a layer of the other.
struct Collider {
    float radius = 0.5f;                  // of a circle, at scale 1
    float halfWidth = 0, halfHeight = 0;  // of a box that turns with its entity, when set; solid ones are walls
    Vec3 offset;
    uint32_t layers = 1;
    uint32_t mask = ~0u;    // 0 touches nothing; when it is set again, all contacts begin again
    float mass = 1;         // solid bodies push each other apart by it; 0: a wall, never moved
    bool solid = true;      // otherwise a trigger
    bool listens = false;   // World::contacts() knows what it touches
    bool hearsAll = false;  // it also feels other listeners, as an altar feels the hero
};

// Only on the few things that are thrown or dragged.
struct Thrown {
    Vec3 velocity;
    float damping = 0;  // share of the velocity that is lost in a second
    float spin = 0;     // degrees a second
    float gravity = 0;  // factor of 9.81 units a second squared, downwards
};

struct Contact {
    Entity other;
    bool entered;  // began in this step
};
