#pragma once
// Skills that the hero takes in a fight. A skill's id is its type × 1000 + its level.
// Each family of active skills has a file of its own, with the same name as its emitters and bullets.
#include "content/tables/effects.hpp"

inline constexpr int levels = 5;
inline constexpr int super = levels + 1;  // after its last level an active skill breaks through into its super form

// What changes from level to level, the super form last.
struct Growth {
    float rate[super];                     // damage, as a share of the hero's attack
    int num[super];                        // bullets of one cast
    int hits[super] = {1, 1, 1, 1, 1, 1};  // how often one bullet hits, or hops
    float size[super];
    float cool[super];                     // seconds
};

// All levels of a skill: `first` has what they share, `superForm` the name and debuffs of the last.
// `unlock_acc_id_new` says when the player gets it: "1:3" gate 3 passed, "2:5" a hero of kind 5 owned, "3:4" four fights
// lost, "5:26" level 26. Without it he has the skill from the beginning.
void active(GameConfigData& all, sm_skills first, const sm_skills& superForm, const Growth&, Text (*describe)(const sm_skills&));

// A skill that another one brings along for one kind of hero, for each star level. Players can't choose it.
void added(GameConfigData& all, sm_skills first);

// Stands before what a hit does by chance: 可能 is "perhaps".
inline Text perhaps(const sm_skills& skill) {
    for (auto [buff, chance] : skill.buffId) return chance < 100 ? "可能" : "";
    return "";
}
inline int percent(float share) { return int(share * 100 + 0.5f); }
