#pragma once
#include "net/command.hpp"

namespace HeroProxy {

inline constexpr Command<Ret_null(int hero)> SwithHero{
    CmdCode::hero_switch, [](Player& me, auto&, int hero) { me.heros.CurrentHeroId = hero; },
    E_FightPowerChangeReason::Hero_switch};

struct HeroUnlock_ret {
    using Ids = std::vector<int>;
    RECORD(HeroUnlock_ret);
    FIELD(New<Info_Heros>, heros);
    FIELD(New<Info_Store>, store);
    FIELD(New<Ids>, skillUnlockRecord);
    FIELD(New<Ids>, funUnlockRecord_3);
};
inline constexpr Command<HeroUnlock_ret(int hero)> UnlockHero{CmdCode::hero_unlock};

struct Hero_ret {
    RECORD(Hero_ret);
    FIELD(New<Info_Heros>, heros);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Task>, task);
    FIELD(int, newHeroId);  // each star level has an id of its own
};
inline constexpr Command<Hero_ret(int hero)> StrengthenStar{CmdCode::hero_strengthenStar, nullptr,
                                                            E_FightPowerChangeReason::Hero_strengthenStar};

// The player was told about a hero that a role card unlocked.
inline constexpr Command<Ret_null(int hero)> ResetUnlockHero{
    CmdCode::hero_resetUnlockHero,
    [](Player& me, auto&, int hero) { std::erase(me.heros.roleCardUnlockHeroList, hero); }};

}  // namespace HeroProxy
