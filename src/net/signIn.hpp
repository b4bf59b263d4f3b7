#pragma once
// Prizes for days of signing in: for seven that begin again after the last one, for seven within a new player's first
// ten days, and boxes for all days together.
#include "net/command.hpp"

namespace ActiveProc {

struct SignInDay {
    int day = 0;
    Items item;
    bool isHasReceived = false, isCanReceive = false;
    bool isCurLogin = false;  // the latest day on which the player signed in

    bool isWaiting() const { return isCanReceive && !isHasReceived; }
};
std::vector<SignInDay> signInDays(const Player& = mine());
inline constexpr Command<Rewarded(int day)> Day7_DrawReward{
    CmdCode::active_day7_drawreward, gifts,
    [](Player& me, auto&, int day) { me.privateState.day7_drawed.push_back(day); }};

std::vector<SignInDay> newPlayerSignInDays(const Player& = mine());
int64_t newPlayerSignInEnds(const Player& = mine());  // 0 before it has begun
inline constexpr Command<Rewarded(int day)> Day7_DrawReward_NewPlayer{
    CmdCode::active_day7_drawreward_newPlayer, gifts,
    [](Player& me, auto&, int day) { me.privateState.day7_drawed_newPlayer.push_back(day); }};

// One of the five boxes for days signed in, in the current loop.
struct active_accumulate {
    int day = 0;         // days signed in that open it
    int id = 0;          // its row in the table
    float progress = 0;  // on the way from the previous box; above 1 beyond this one

    Items price() const;
    bool isCanReceived(const Player& = mine()) const;
    bool isReceived(const Player& = mine()) const;
    bool isWaiting(const Player& who = mine()) const { return isCanReceived(who) && !isReceived(who); }
};
std::vector<active_accumulate> accumulateList(const Player& = mine());
inline constexpr Command<Rewarded(int days)> Day7_AccumulateDrawReward{CmdCode::active_day7_accumulateDrawreward,
                                                                       gifts | "privateState"};

}  // namespace ActiveProc
