#pragma once
// What lies on the ground of a fight. Both tables are by eDroppedItemType.
#include "engine/core/record.hpp"

struct sm_battleItem {
    RECORD(sm_battleItem);
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(Text, icon);
    FIELD(Text, desc);
    FIELD(int, extends);        // its worth: gold, experience, percent of hit points
    FIELD(Text, extends_desc);  // unused
};

struct sm_battleBox {
    RECORD(sm_battleBox);
    FIELD(int, typeId);
    FIELD(Text, name);  // unused
    FIELD(Text, icon);  // unused
    FIELD(Text, desc);  // unused
    // 101 wood box and 301 blueprint bag: item:percent,…; 102 gold box: count:percent,…|item:percent,…;
    // 103 skill box: skills:percent:goldMin:goldMax,…
    FIELD(Text, extends);
    FIELD(Text, extends_desc);  // unused
};

// Rolls "7:30,8:70": each id has its percent of the draws, and what is left gives 0.
int rollDropstr(std::string_view);

struct SkillBoxBoomResult {
    int skillNum = 0, gold = 0;
};
std::vector<int> GetGoldBoxBoomItems(const sm_battleBox&);  // as many as the first part rolls, out of the second
SkillBoxBoomResult GetSkillBoxBoomIds(const sm_battleBox&);
