#pragma once
#include <map>

#include "foundation/listTexts.hpp"

struct sm_gem {
    RECORD(sm_gem);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(int, position);  // of the equipment that it fits
    FIELD(int, qual);
    FIELD(UnderscoreInts, synthesis);  // position_quality_count of the gems that make one, empty: can't be made
    FIELD(int, isfixed_predicateId);   // unused
    FIELD(int, predicateId);           // unused: each gem has its own
};

struct sm_gem_slotposition {  // by the quality of the equipment
    RECORD(sm_gem_slotposition);
    FIELD(int, id);  // unused
    FIELD(int, qual);
    FIELD(int, initNum_slot);  // open from the start
    FIELD(int, buyNum_slot);   // for sale after those
    FIELD(Pairs, cost);        // item,count;… one price a slot
};

std::map<int, const sm_gem*> GetGemConfInfo(int posId);  // what can be composed for a position, by quality
