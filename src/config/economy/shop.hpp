#pragma once
// The shelves of the shop. "Cash" (YuanBao) is the premium currency. The column names' other words: yaoshi a key item,
// bichu a guaranteed drop, JunBei armament, GuangGao an advert.
#include "foundation/listTexts.hpp"

struct sm_shop {  // real-money products
    RECORD(sm_shop);
    FIELD(int, typeId);
    FIELD(Text, name);           // unused
    FIELD(Text, desc);           // unused
    FIELD(int, price);           // yuan
    FIELD(Text, priceType);      // unused
    FIELD(int, shopItemTypeId);  // unused
    FIELD(Text, shopItemType);   // unused
};

using Shares = ListText<std::pair<int, float>, ';', ','>;

struct sm_shop_box {
    RECORD(sm_shop_box);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(int, type);      // 1 common and 2 bright gem box, 3 common and 4 bright equipment box
    FIELD(Text, desc);     // unused
    FIELD(Text, icon);     // unused
    FIELD(int, cost_one);  // cash
    FIELD(int, cost_ten);
    FIELD(Pairs, cost_one_yaoshi);  // the key that pays one instead
    FIELD(Text, cost_ten_yaoshi);   // unused
    FIELD(Ints, bichu1);            // "n,quality": every n-th holds at least that quality
    FIELD(Text, bichu2);            // unused
    FIELD(int, freeDownTs);         // days between two free ones
    FIELD(Shares, percent);         // quality,percent;…
    FIELD(Text, percentDesc);
};

struct sm_shop_cash {
    RECORD(sm_shop_cash);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);  // unused
    FIELD(Text, desc);  // the pack's title
    FIELD(int, price);  // yuan
    FIELD(Pairs, reward);
    FIELD(Text, icon);  // unused
};

struct sm_shop_daily {  // the server picks today's goods
    RECORD(sm_shop_daily);
    FIELD(int, id);        // unused
    FIELD(int, typeId);    // 10001 is the free slot
    FIELD(int, type);      // 1 free, and again for adverts; others once a day
    FIELD(int, costType);  // EnumShopCost
    FIELD(int, costNum);
    FIELD(int, discount);  // tenths of the price that remain, 0 none
    FIELD(int, num);       // claims for an advert
    FIELD(int, freeNum);
    FIELD(int, downTs);    // seconds after an advert claim
    FIELD(Pairs, reward);  // one item
    FIELD(int, per);       // unused
};

struct sm_shop_gategift {
    RECORD(sm_shop_gategift);
    FIELD(int, typeId);  // the gate that unlocks it
    FIELD(Text, name);
    FIELD(Pairs, reward);
    FIELD(int, price);
    FIELD(int, discount);  // percent
    FIELD(int, limitNum);  // unused
    FIELD(Text, icon);     // unused
    FIELD(Text, desc);
};

struct sm_shop_gold {
    RECORD(sm_shop_gold);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);  // unused
    FIELD(Text, desc);  // the title
    FIELD(int, price);  // cash
    FIELD(Pairs, reward);
    FIELD(Text, icon);  // unused
    FIELD(int, freeNum);
    FIELD(int, discount);     // unused
    FIELD(int, guanggaoNum);  // row 1: claims for an advert
    FIELD(int, downTs);       // seconds between two claims
};

struct sm_shop_junbei {
    RECORD(sm_shop_junbei);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);        // unused
    FIELD(Text, desc);        // how often it is S
    FIELD(Text, desc2);       // unused
    FIELD(Text, icon);        // unused
    FIELD(int, limitNum);     // draws a day
    FIELD(Pairs, cost_item);  // pays one draw, else cash does
    FIELD(int, cost_one);
    FIELD(int, cost_ten);
    FIELD(Text, percent);  // quality,rarity,percent;…
    FIELD(int, gold);      // unused
    FIELD(Text, bichu_1);  // unused
    FIELD(Text, bichu_2);  // unused
    FIELD(Text, startTs);  // unix seconds: the first one on sale
    FIELD(Text, endTs);    // the first one no longer on sale
};

struct sm_shop_monthcard {  // the first row is the resource card, the second the privilege card
    RECORD(sm_shop_monthcard);
    FIELD(int, typeId);
    FIELD(Text, name);         // unused
    FIELD(Pairs, buy_reward);  // may be empty, as daily_reward
    FIELD(Pairs, daily_reward);
    FIELD(int, price);  // yuan
    FIELD(Text, desc);  // unused
};

struct sm_shop_supply {
    RECORD(sm_shop_supply);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(int, type);      // unused
    FIELD(Text, desc);     // unused
    FIELD(Text, icon);     // unused
    FIELD(int, limitNum);  // a day
    FIELD(Pairs, cost);
    FIELD(Text, percent);  // quality,rarity,percent;…
    FIELD(int, gold);      // unused
    FIELD(Text, bichu);    // unused
};
