#pragma once
// The on-screen stick that steers the hero, and the keys that do the same.
#include "engine/core/vec.hpp"
#include "engine/scene/obj.hpp"

enum class Key : unsigned char;
struct Drag;

// Where it points, or the keys while nobody holds it: of length 1 or 0, y up as on the battle ground.
Vec3 steering(Obj stick);

// For the engine's own parts
void dragStick(Node&, Drag);
void holdKey(Key, bool down);
void liftKeys();
