#pragma once
#include "net/command.hpp"

namespace HeroProxy {

// The player was told about a hero that a role card unlocked.
inline constexpr Command<Ret_null(int hero)> ResetUnlockHero{
    CmdCode::hero_resetUnlockHero,
    [](Player& me, auto&, int hero) { std::erase(me.heros.roleCardUnlockHeroList, hero); }};

}  // namespace HeroProxy
