#pragma once
// Hands the player's fingers and keys to the controls. A tap goes to the topmost control that is bound to something,
// or to the nearest small one beside it; only solid ones (panels and veils) keep it from what lies below.
#include <functional>
#include <optional>
#include <string_view>

#include "engine/core/vec.hpp"
#include "engine/scene/obj.hpp"

struct Input;

bool handle(const Input&);                    // false: nothing has used it
inline bool isAway = false;                   // since the window was left, until the player taps or presses a key
inline void (*heardTap)() = nullptr;          // the sound of every tap on a control
inline std::function<void(Obj)> answeredTap;  // after a control has answered one, even if that destroyed it
void moveControls(float seconds);             // once a frame, of real time: lists that glide, buttons that spring back

// The panel of a control: itself or the nearest one around it that its template hides at first, else the window.
Obj panelAround(Obj);
void closeAround(Obj);  // closes that, if the template says so

// A free spot of the control where a tap reaches it. None: it is covered, inert, hidden, out of sight, or takes no
// taps.
std::optional<Point> spotOf(Obj);
std::optional<Point> bringIntoReach(Obj);  // after scrolling it to the middle of its lists
// Taps there like a player. False: there is no such spot.
bool tap(std::string_view path);
bool tap(Obj);

// Where an on-screen stick points, or the keys while nobody holds it: of length 1 or 0, y up as on the battle ground.
Vec3 steering(Obj stick);
