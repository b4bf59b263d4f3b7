#pragma once
// Hands the player's fingers and keys to the controls. A tap goes to the topmost control that is bound to something;
// only solid ones (panels and veils) keep it from what lies below.
#include <string_view>

#include "engine/core/vec.hpp"
#include "engine/scene/obj.hpp"

struct Input;

bool handle(const Input&);            // false: nobody wanted it
inline void (*heardTap)() = nullptr;  // the sound of every tap on a control
void moveControls(float seconds);     // once a frame, of real time: lists that glide, buttons that spring back

// As the player would, at a free spot of the control: false when there is none.
bool tap(std::string_view path);
bool tap(Obj);

// Where an on-screen stick points, or the keys while nobody holds it: of length 1 or 0, y up as on the battle ground.
Vec3 steering(Obj stick);
