#pragma once
#include "engine/scene/behaviour.hpp"
#include "net/skillBook.hpp"

// What one skill does, and which skills it combines with.
struct UI_SkillInfoPanel : Behaviour {
    void Show(const UI_SkillBooks::SkillInfo&);
};

// The book of all skills (fa shu shu: tree of spells), and the way to the seals.
struct UI_FaShuShuPanel : Behaviour {
    UI_SkillInfoPanel* skillInfoPanel = nullptr;

    void created() override;
    void changed() override;
};
