#pragma once
// Short-lived looks: sparks, blasts, marks. Only marks are read back, by monsters that leap onto the same place.
#include <string_view>

#include "battle/fight.hpp"
#include "engine/draw/sheet.hpp"

// Counts down the seconds after which an entity ends. In the last tenth of one it fades. True when it has ended.
bool runsOut(World&, Entity, float& left, float dt);

struct EffectDeletData {  // ends any entity
    float liveTime = 0;
};
struct FollowComponentData {  // follows an entity, and stays in place when that is gone
    Entity followed;
    float liveTime = 0;  // from when it starts
    float scale = 1, delayTime = 0;
    bool bMove = false;
};
struct FloatEffectEvent {};  // ends with its animation

// A mark on the ground that announces an attack. Whoever will strike there keeps it from step to step, so it stays
// until the blow, and goes with him.
struct MarkData {
    bool isKept = false;
};
void keepMark(World&, Entity);
// Announces the attack to whoever else may leap there, too, or dodges it.
struct WarningData {
    float liveTime = 0;
    int warningType = 0;  // 0 stays as placed, 1 turns its upper end to the hero, 2 stays on him
    Entity mark;
};
// Shows a mark, and announces it for these seconds.
Entity announce(World&, std::string_view look, const Transform&, float seconds, int warningType = 0);

std::string_view buffEffect(E_BuffDisplayType);  // the template that shows a debuff

// Attaches a sign at the place that its template says. Signs fit a small monster; larger ones need a larger `size`.
Entity attach(World&, Entity to, std::string_view look, float size = 1);
void turnInto(World&, Entity sign, std::string_view look, float size = 1);  // while it stays on its carrier
inline float signSize(const Sheet& carrier) { return carrier.size / 0.9f; }
