#pragma once
#include "engine/core/record.hpp"

struct sm_hero;
struct ItemVo;
struct Vo_Hero;

struct Ins_Hero {
    RECORD(Ins_Hero);
    FIELD(int, Id);
    FIELD(int, isUnlock);
    FIELD(int, isNewHeadImgTip);  // 1: the player hasn't seen this hero's head image yet

    const sm_hero& Mo() const;
};

struct Info_Heros {
    using Heroes = Ordered<int, Ins_Hero>;
    RECORD(Info_Heros);
    FIELD(int, CurrentHeroId);
    FIELD(Heroes, Dic);                               // locked ones included
    FIELD(std::vector<int>, roleCardUnlockHeroList);  // unlocked by a role card, not announced yet

    const Ins_Hero* CurHero() const { return Dic.find(CurrentHeroId); }
    const Ins_Hero* GetRoleCardUnlockHero(const ItemVo&) const;  // the hero that this role card has just unlocked
};
