#pragma once
#include <map>

#include "player/player.hpp"

// A hero with what his player's equipment, gems and evolve tree make of him. Each star level of a hero is a row and an
// id of its own. Id 0 is nobody.
struct Vo_Hero : Ins_Hero {
    const Player* player = &me;

    Vo_Hero() = default;
    Vo_Hero(const Ins_Hero& hero, const Player& of = mine()) : Ins_Hero(hero), player(&of) {}

    Battle_HeroBase stats() const;  // without the live predicates
    ECSAttrBuffInfo SelfBuff() const;
    ECSAttrBuffInfo BaseBuff() const;
    Predicates SpecialPredicates() const;
    std::string spectialPredicateDesc() const;

    int fightPower() const;  // of his card; the player's is Player::FightPower
    int starLv() const;
    std::string_view Name() const;

    int heroDebris_self() const;  // shards
    int heroDebris_UnlockNeed() const;
    int heroDebris_UpStarNeed() const;
    bool isCanUnlock() const;
    bool isCanStrengthenStar() const;

    std::string_view Specific_SkillDesc() const;
    std::string_view SpecificSkillIcon() const;
    std::string_view SpecificSkillName() const;
    std::map<int, std::string> GetHeroStarPredicateInfo() const;  // by star level
    std::map<int, std::string> GetSpecificSkillInfo() const;
};

bool isHasRedTip_heroLock_strengthen(const Player&);  // a hero can be unlocked or gain a star
std::vector<Vo_Hero> heroSort(const Player&);         // the order of the hero list
