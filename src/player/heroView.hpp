#pragma once
#include <map>

#include "player/player.hpp"

// A hero together with the player, whose equipment, gems and evolve tree change the hero's numbers. Each star level of
// a hero has its own row and id. Id 0: no hero.
struct Vo_Hero : Ins_Hero {
    const Player* player = &me;

    Vo_Hero() = default;
    Vo_Hero(const Ins_Hero& hero, const Player& of = mine()) : Ins_Hero(hero), player(&of) {}

    Battle_HeroBase stats() const;  // without the predicates that react to events
    ECSAttrBuffInfo SelfBuff() const;
    ECSAttrBuffInfo BaseBuff() const;
    Predicates SpecialPredicates() const;
    std::string spectialPredicateDesc() const;

    int fightPower() const;  // of the hero alone; the player's is Player::FightPower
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

// Whom the shards among these prizes bring nearer to being unlocked, or to his next star. Of several the nearest; empty
// if they serve nobody. Taken prizes are in his record already.
std::string shardNews(const Items& prizes, bool areTaken, const Player& = mine());
