/*
 * Builds the lists of sign-in prizes from config tables and the player's saved progress. Both
 * seven-day lists go through daysOf and differ only in the table and the two saved lists they
 * pass. The boxes for all days together are worked out from a loop number instead, because their
 * day counts keep growing while their table rows repeat. Nothing here changes the player.
 */
#include "net/signIn.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "net/taskProc.hpp"

using namespace ActiveProc;

// Having signed in and having taken the prize are looked up separately. With signedIn {1, 2, 3}
// and taken {1}, day 1 is received, days 2 and 3 are waiting, and day 3 is the current one because
// the list holds three entries.
template <class Table>
static std::vector<SignInDay> daysOf(const Table& prizes, const std::vector<int>& signedIn,
                                     const std::vector<int>& taken) {
    std::vector<SignInDay> days;
    for (auto& row : prizes)
        days.push_back({.day = row.day,
                        .item = ParsItemContentStr(row.reward),
                        .isHasReceived = contains(taken, row.day),
                        .isCanReceive = contains(signedIn, row.day),
                        .isCurLogin = int(signedIn.size()) == row.day});
    return days;
}
std::vector<SignInDay> ActiveProc::signInDays(const Player& player) {
    return daysOf(config().activity_day7, player.privateState.LoginDays, player.privateState.day7_drawed);
}
std::vector<SignInDay> ActiveProc::newPlayerSignInDays(const Player& player) {
    return daysOf(config().activity_day7sign_newplayer, player.privateState.day7_drawed_newPlayer_LoginDays,
                  player.privateState.day7_drawed_newPlayer);
}
int64_t ActiveProc::newPlayerSignInEnds(const Player& player) {
    int64_t begun = player.privateState.day7_drawed_newPlayer_startTs;
    // The length in days comes from the unlock table: a value of 10 puts the end 864000 seconds
    // after the start.
    int days = number<int>(config().subfun_unlock[int(E_SubFunUnlockType::Day7_Sign_NewPlayer)].ts);
    return begun < 1 ? 0 : begun + days * int64_t(86400);
}

// The prize is found by id, while the checks below compare day, which goes on growing from loop to
// loop.
Items active_accumulate::price() const { return ParsItemContentStr(config().active_day7_accumulate[id].reward); }
bool active_accumulate::isCanReceived(const Player& player) const { return player.privateState.day7_accumulate >= day; }
bool active_accumulate::isReceived(const Player& player) const {
    return contains(player.privateState.day7_accumulateDrawed, day);
}
std::vector<active_accumulate> ActiveProc::accumulateList(const Player& player) {
    // A loop number of 0 counts as the first loop; without the max, the first box would open at
    // day -8.
    int loop = std::max(1, player.privateState.day7_accumulate_loopNum), signedIn = player.privateState.day7_accumulate;
    std::vector<active_accumulate> boxes;
    int before = 0;
    for (int days : {2, 4, 6, 8, 10}) {
        // In loop 2 the boxes open at days 12, 14, 16, 18 and 20, with ids 2, 4, 6, 8 and 20. In
        // loop 7 the last one opens at day 70 and has id 10 again.
        int day = 10 * (loop - 1) + days;
        // The last box has a different prize in each of six loops.
        boxes.push_back(
            {day, days < 10 ? days : 10 * ((loop - 1) % 6 + 1), TaskProc::wayBetween(before, day, signedIn)});
        before = day;
    }
    return boxes;
}
