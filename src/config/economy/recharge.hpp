#pragma once
// Rewards for real-money top-ups, and gift codes.
#include "foundation/listTexts.hpp"

struct sm_accumulaterecharge {
    RECORD(sm_accumulaterecharge);
    FIELD(int, id);       // unused
    FIELD(int, yuanbao);  // premium currency bought in all that earns it
    FIELD(Pairs, reward);
};

struct sm_firstrecharge_reward {  // by day
    RECORD(sm_firstrecharge_reward);
    FIELD(int, id);  // unused
    FIELD(int, day);
    FIELD(Pairs, reward);  // two items
};

// Only the server reads them: it checks the codes that players type. The first table is unused.
struct sm_token_gift {
    RECORD(sm_token_gift);
    FIELD(int, id);
    FIELD(int, typeId);
    FIELD(int, plat);
    FIELD(int, startTs);
    FIELD(int, expirets);
    FIELD(Pairs, reward);
    FIELD(Text, desc);
};

struct sm_token_publicgift {  // by code
    RECORD(sm_token_publicgift);
    FIELD(int, id);
    FIELD(Text, tokenCode);
    FIELD(int, plat);  // unused
    FIELD(Pairs, reward);
    FIELD(int, startTs);  // unused
    FIELD(int, expirets);
    FIELD(Text, desc);  // unused
};
