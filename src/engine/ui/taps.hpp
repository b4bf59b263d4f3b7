#pragma once
// What a tap on a control does, and the back key, which stands for one on the way out.
#include <functional>
#include <vector>

#include "engine/scene/obj.hpp"

inline void (*heardTap)() = nullptr;          // the sound of a tap on a control that isn't silent
inline std::function<void(Obj)> answeredTap;  // after a control has answered one, even if that destroyed it

// The panel of a control: itself or the nearest one around it that its template hides at first, else the window.
Obj panelAround(Obj);
void closeAround(Obj);                  // closes that, if the template says so
std::vector<Obj> panelsOf(Obj window);  // those within it that a tap closes

// For the engine's own parts
void answer(Node& tapped, Point at, bool folded = false);  // folded: the tap has closed its list of options
bool goBack();                                             // false: nothing takes the back key
