#pragma once
#include "foundation/listTexts.hpp"

struct sm_predicate;

// A stage. Rewards are "item,count;…". tz (TiaoZhan): its challenge, of three levels; Buji: supplies; qiling: evolve.
struct sm_gate {
    RECORD(sm_gate);
    FIELD(int, gateId);            // its first digit is the fight mode
    FIELD(int, mapRes);            // ground; / 1000 the kind of map
    FIELD(Pairs, mapDecorations);  // element,count;…
    FIELD(int, weather);           // 0 none
    FIELD(Text, gateEvents);       // type:args|…: first delay, period in seconds, then pairs of count and pickup
    FIELD(int, gateNum);           // place in the story
    FIELD(Text, gateName);
    FIELD(int, challengeGateId);    // unused
    FIELD(int, challengeUnlockId);  // unused
    FIELD(int, cost_tili);          // stamina
    FIELD(Text, desc);
    FIELD(Text, reward_win);
    FIELD(Text, reward_fail);  // unused
    FIELD(Text, first_ts1);    // minutes survived that earn box 1
    FIELD(Text, first_reward1);
    FIELD(Text, first_ts2);
    FIELD(Text, first_reward2);
    FIELD(Text, first_ts3);  // unused: passing earns box 3
    FIELD(Text, first_reward3);
    FIELD(int, reliveLimit);  // revives in one fight
    FIELD(int, goldBujiBox);  // gold for each point of a gold box's prize, 0 no box
    FIELD(int, isOpenMap);
    FIELD(Text, icon);
    FIELD(int, unlockGateId);
    FIELD(Text, sweep_gold);  // unused, and so on to sweepNum
    FIELD(Text, sweep_tuzhi);
    FIELD(Text, sweep_gem);
    FIELD(Text, sweep_qiling);
    FIELD(Text, gatePredicateId);
    FIELD(int, sweep_cost_tili);
    FIELD(int, sweepNum);
    FIELD(Ints, tz_predicates1);  // what changes the monsters at level 1
    FIELD(Text, tz_reward1);
    FIELD(Ints, tz_predicates2);
    FIELD(Text, tz_reward2);
    FIELD(Ints, tz_predicates3);
    FIELD(Text, tz_reward3);
    FIELD(int, preview);  // 1: the lobby announces it
};

struct sm_gate_levelexp {  // the hero's levels within a fight
    RECORD(sm_gate_levelexp);
    FIELD(int, id);
    FIELD(int, level);
    FIELD(int, needExp);      // from this level to the next
    FIELD(int, requiredExp);  // in all, from the start of the fight
};

struct sm_gate_sbox {  // a secret box on the ground
    RECORD(sm_gate_sbox);
    FIELD(int, id);
    FIELD(int, gateId);
    FIELD(float, posX);
    FIELD(float, posY);
    FIELD(Chances, sboxId);  // drop:weight,…
    FIELD(int, stype);       // unused
};

int gateType(const sm_gate&);            // the first digit of its id, an E_FightModel
const sm_gate* GetMoByGateNum(int num);  // a main gate by its place in the story
std::vector<const sm_predicate*> tzPredicates(const sm_gate&, int difficulty);  // what its challenge changes, 1 to 3
int DropId(const sm_gate_sbox&);                                                // one of its drops, by weight
std::ostream& operator<<(std::ostream&, const sm_gate&);
std::ostream& operator<<(std::ostream&, const sm_gate_sbox&);  // with a new pick
