#pragma once
#include "engine/core/record.hpp"

// Profile and currencies. "Tili" is stamina.
struct Info_UserBase {
    RECORD(Info_UserBase);
    FIELD(int64_t, firstLogin);  // when the player began
    FIELD(std::string, name);
    FIELD(std::string, headImg);
    FIELD(int, imgBorderId);  // unused
    FIELD(std::string, img);  // unused
    FIELD(int, level);
    FIELD(int, xp);  // within the level
    FIELD(int, maxXp);
    FIELD(int, tili);  // stamina at the time tili_ts; see Player::CurTili for the present value
    FIELD(int64_t, tili_ts);
    FIELD(int, gold);
    FIELD(int, cash);                    // premium currency
    FIELD(int, charge_amt);              // real money paid in all
    FIELD(int, accumulateYuanBao);       // premium currency bought in all
    FIELD(int, animation);               // 1: the opening film was watched
    FIELD(int, fRechargePriceReceived);  // unused
    FIELD(int, guide);                   // unused
    FIELD(int, guide_type);              // the guide that the server confirmed last
    FIELD(int, guide_type_forceSave);
};
