#pragma once
// Hands the player's fingers and keys to the controls. A tap goes to the topmost control that is bound to something, or
// to the nearest small one beside it; a finger that moves on drags what follows it.
#include <string_view>

#include "engine/scene/obj.hpp"

struct Input;

bool handle(const Input&);         // false: nothing has used the key or the text
inline bool isAway = false;        // since the window was left, until the player taps or presses a key
void moveControls(float seconds);  // once a frame, of real time: lists that glide, buttons that spring back

// Taps a free spot of the control: tests and the game without a display play like this. False: there is none.
bool tap(std::string_view path);
bool tap(Obj);
