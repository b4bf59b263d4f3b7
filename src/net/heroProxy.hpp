#pragma once
#include "net/command.hpp"

namespace HeroProxy {

inline constexpr Command<Ret_null(int hero)> SwithHero{
    CmdCode::hero_switch, "", [](Player& me, auto&, int hero) { me.heros.CurrentHeroId = hero; },
    E_FightPowerChangeReason::Hero_switch};

inline constexpr Command<Ret_null(int hero)> UnlockHero{CmdCode::hero_unlock, "heros store"};

struct Hero_ret {
    RECORD(Hero_ret);
    FIELD(int, newHeroId);  // each star level has an id of its own
};
inline constexpr Command<Hero_ret(int hero)> StrengthenStar{CmdCode::hero_strengthenStar, "heros store task", nullptr,
                                                            E_FightPowerChangeReason::Hero_strengthenStar};

// A pop-up has announced a hero that a role card unlocked.
inline constexpr Command<Ret_null(int hero)> ResetUnlockHero{
    CmdCode::hero_resetUnlockHero, "",
    [](Player& me, auto&, int hero) { std::erase(me.heros.roleCardUnlockHeroList, hero); }};

}  // namespace HeroProxy
