#pragma once
// The lucky wheel ("tree") and the flip-card lottery. The server draws; these tables tell what to show.
#include "foundation/listTexts.hpp"

struct sm_activity_lottery_tree {  // a prize of the wheel
    RECORD(sm_activity_lottery_tree);
    FIELD(int, id);
    FIELD(Text, name);     // unused
    FIELD(int, position);  // 0 has a slot on the wheel, 1 has none
    FIELD(double, per);    // chance as a fraction
    FIELD(Pairs, reward);  // one item
    FIELD(Text, etc);      // unused
};

struct sm_activity_lotterynum_accumulate {  // a box for the number of draws, rising along the table
    RECORD(sm_activity_lotterynum_accumulate);
    FIELD(int, id);     // draws that earn it
    FIELD(Text, icon);  // unused
    FIELD(Pairs, reward);
    FIELD(Text, desc);  // unused
    FIELD(Text, etc);   // unused
};

struct sm_activity_lotteryitem_exchange {
    RECORD(sm_activity_lotteryitem_exchange);
    FIELD(int, id);
    FIELD(int, exchangeNum);  // times in all
    FIELD(Pairs, cost);
    FIELD(Pairs, reward);  // one item
    FIELD(Text, desc);     // unused
};

struct sm_activity_flipcardlottery_accumulate : sm_activity_lotterynum_accumulate {  // by cards flipped in all
    RECORD(sm_activity_flipcardlottery_accumulate, sm_activity_lotterynum_accumulate);
};

struct sm_activity_flipcardlottery_exchange : sm_activity_lotteryitem_exchange {
    RECORD(sm_activity_flipcardlottery_exchange, sm_activity_lotteryitem_exchange);
};

struct sm_activity_flipcardlottery_grandreward {
    RECORD(sm_activity_flipcardlottery_grandreward);
    FIELD(int, id);               // unused
    FIELD(int, typeId);           // unused
    FIELD(Pairs, reward);         // the server picks one of these items for each line
    FIELD(int, flipCount_start);  // turns that the row is for, both included
    FIELD(int, flipCount_end);
};

struct sm_activity_flipCardLottery_lineIds {  // by line, from 0: its cards unlock that line's grand reward
    RECORD(sm_activity_flipCardLottery_lineIds);
    FIELD(int, id);        // unused
    FIELD(int, lineId);    // unused
    FIELD(Ints, cardIds);  // "1,2,…" of the 25 cards
};
