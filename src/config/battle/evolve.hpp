#pragma once
#include "foundation/listTexts.hpp"

// A node of the evolve tree that is bought with gold, and beside it, on some rows, one that is bought with an item.
struct sm_evolve {
    RECORD(sm_evolve);
    FIELD(int, typeId);
    FIELD(int, predicateId);
    FIELD(int, needGold_unlock);
    FIELD(Text, icon);             // unused
    FIELD(int, level);             // player level that both nodes need
    FIELD(int, specificEvolveId);  // the node beside it, 0 none
    FIELD(int, specificPredicateId);
    FIELD(Pairs, specificEvolveCost);  // item,count
    FIELD(Text, specificIcon);         // unused
};
