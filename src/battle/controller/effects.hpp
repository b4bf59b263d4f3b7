#pragma once
// What effects of equipment, gems, stars, the evolve tree and passive skills do in a fight. A new one is a name in
// E_PredicateActionType, numbered 200 to 399, and a row in effects.cpp; the tables of the game say who has it, and how
// strong it is. Passive skills bring only two of them (SkillItemVo::PredicateInss). Those that only change a number for
// the whole fight are rows in player/buffs.cpp.
#include <vector>

#include "foundation/enums.hpp"

struct GateBattlingInfo;
struct sm_predicate;

enum class On { Start, Refresh, Second, Level, Kill, LargeKill, Meal, Wound, Heal, Death };

// Tells the side's effects, in the order in which they are worn, that it happened. True when one of them acted.
bool setOff(GateBattlingInfo&, On, int num = 1);
void releaseAgain(GateBattlingInfo&);       // the skills that effects have set free for the whole fight
int usesLeft(const GateBattlingInfo&, On);  // how often one will still act: only for effects that are used up

// Numbers of the hero that effects change while they last. Guard is the share of damage that he doesn't take; the
// last two are seconds.
enum class HeroValue { Speed, Heal, Guard, SparedDeath, ShieldTime };
// One share for each effect, since some add up and others compound. `health` is the share of his hit points.
std::vector<float> shares(const GateBattlingInfo&, HeroValue, float health);

struct Change {
    float mul = 0, add = 0;
    Change operator+(Change other) const { return {mul + other.mul, add + other.add}; }
};
Change changeOf(const GateBattlingInfo&, int skillType, E_SkillEffectType);

bool actsOn(const sm_predicate&, int skillType);  // its first parameter lists the type, or 0 for all
