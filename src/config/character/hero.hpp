#pragma once
#include "foundation/listTexts.hpp"

// One star level of a hero kind. Rates are fractions, the mul… columns are added to a factor of 1.
struct sm_hero {
    RECORD(sm_hero);
    FIELD(int, id);
    FIELD(int, typeID);     // hero kind
    FIELD(int, heroResID);  // its template in the fight
    FIELD(Text, name);
    FIELD(int, starLv);
    FIELD(int, Maxlevel);  // unused
    FIELD(Text, rarity);   // S or A
    FIELD(Text, desc);
    FIELD(int, isDefaultUnlock);    // unused
    FIELD(Pairs, heroDebris_need);  // "item,count": shards that lead to this star level
    FIELD(int, skillId);            // the hero's own skill
    FIELD(int, specific_skillId);   // 0 none
    FIELD(Text, specific_skillDesc);
    FIELD(Text, img);     // head
    FIELD(Text, imgBig);  // full body
    FIELD(int, attack);
    FIELD(float, speed);  // factor
    FIELD(int, hp);
    FIELD(int, recover_Hp);                // unused
    FIELD(float, dec_demage);              // damage reduction
    FIELD(float, bigHit_rate);             // heavy hits
    FIELD(float, bigHit_Val);              // their damage factor
    FIELD(float, sentHit_rate);            // holy strikes
    FIELD(float, instantKillMonsterRate);  // percent
    FIELD(float, pickup_radius);
    FIELD(int, acc_id);  // unused, and so on to skillNumMax
    FIELD(int, is_hide);
    FIELD(float, size);
    FIELD(int, unlock_needGold);
    FIELD(int, skillNumMax);
    FIELD(float, mul_atk);
    FIELD(float, mul_bullet_speed);
    FIELD(float, mul_bullet_sustainTime);
    FIELD(float, mul_atk_range);
    FIELD(float, mul_cooldown);
    FIELD(int, add_bulletnum);
    FIELD(int, add_reliveTimes);
    FIELD(float, mul_gainExp);
    FIELD(float, mul_gainGold);
    FIELD(Ints, special_predicate);  // predicates
    FIELD(Text, headImg);            // unused
    FIELD(int, roleCard);            // the item that gives this hero
    FIELD(float, mulFightPower);
};

std::ostream& operator<<(std::ostream&, const sm_hero&);  // with its predicates

// The same rows, grouped by hero kind.
struct sm_heroType_typeId : sm_hero {
    RECORD(sm_heroType_typeId, sm_hero);
};

struct sm_heroattr {  // unused
    RECORD(sm_heroattr);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(Text, icon);
    FIELD(int, isPer);
};
