#pragma once
// Columns marked "unused" are loaded and written back, but nothing reads them. This holds for all tables.
#include "engine/core/record.hpp"

// Everything that can be owned or won. Two texts name items all over the tables: a reward "item,count;item,count;…"
// and a price "item,amount".
struct sm_item {
    RECORD(sm_item);
    // Of materials for composing equipment it tells the position (% 100) and the quality (/ 100 % 100).
    FIELD(int, typeId);
    FIELD(Text, name);  // gems are named after their position and quality
    FIELD(Text, icon);
    FIELD(Text, desc);
    FIELD(int, itemType);  // EnumItemType
    FIELD(int, pileNum);   // unused
    FIELD(int, quality);   // picks the frame
};

struct sm_item_2023_box {  // unused
    RECORD(sm_item_2023_box);
    FIELD(int, id);
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(int, type);
    FIELD(Text, contents);
    FIELD(Text, desc);
};
