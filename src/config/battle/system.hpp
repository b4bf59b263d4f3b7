#pragma once
// Tables of the system itself: interface texts, server errors, maintenance, the player's level curve.
// Columns marked "unused" are loaded and written back, but nothing reads them. This holds for all tables.
#include "engine/core/record.hpp"

struct sm_localtexts {
    RECORD(sm_localtexts);
    FIELD(Text, tid);  // the row counts only when this equals its key
    FIELD(Text, zh);
    FIELD(Text, en);
    FIELD(Text, jp);
};

struct sm_errmsg {  // by the server's error number
    RECORD(sm_errmsg);
    FIELD(Text, err);  // unused
    FIELD(int, no);    // unused
    FIELD(int, type);  // 0 a floating tip, 1 a dialog that quits the app, others show nothing
    FIELD(Text, msg);  // shown when the reply brings no text of its own
};

struct sm_clientVersionHistory {  // unused
    RECORD(sm_clientVersionHistory);
    FIELD(Text, ver);
    FIELD(Text, releaseTime);
    FIELD(Text, description);
};

struct sm_service_schedule {  // maintenance: only row 1 counts
    RECORD(sm_service_schedule);
    FIELD(int, id);
    FIELD(int, startts);  // unix seconds, both ends excluded
    FIELD(int, endts);
    FIELD(Text, reason);
};

struct sm_player_level {
    RECORD(sm_player_level);
    FIELD(int, id);
    FIELD(int, level);
    FIELD(int64_t, xp_need);      // from this level to the next
    FIELD(int64_t, xp_required);  // unused
    FIELD(Text, reward);          // items given on reaching this level
};
