#pragma once
// Short-lived looks: sparks, blasts, marks. Nothing reads them back.
#include <string_view>

#include "battle/fight.hpp"

struct EffectDeletData {  // ends any entity
    float liveTime = 0;
};
struct FollowComponentData {  // goes where somebody goes, and stays where he was last seen
    Entity followed;
};

std::string_view buffEffect(E_BuffDisplayType);           // the template that shows a debuff
Entity attach(World&, Entity to, std::string_view look);  // a child that rides on it
