#pragma once
// What lies on the ground of a fight. The keys of both tables are eDroppedItemType.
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

// Rolls "7:30,8:70": each id has its chance in percent, and the rest gives 0.
int rollDropstr(std::string_view);

struct SkillBoxBoomResult {
    int skillNum = 0, gold = 0;
};
std::vector<int> GetGoldBoxBoomItems(const sm_battleBox&);  // the first part rolls how many, the second which
SkillBoxBoomResult GetSkillBoxBoomIds(const sm_battleBox&);
