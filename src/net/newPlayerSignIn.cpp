/*
 * Compares the table of sign-in prizes with the player's lists of days signed in and days claimed,
 * and works out when the event ends. It only reads state.
 */
#include "net/newPlayerSignIn.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"

using namespace ActiveProc;

std::vector<Day7_SignUI_NewPlayer::Day7> Day7_SignUI_NewPlayer::priceList(const Player& player) {
    auto &signedIn = player.privateState.day7_drawed_newPlayer_LoginDays,
         &taken = player.privateState.day7_drawed_newPlayer;
    std::vector<Day7> days;
    // A claimed day keeps isCanReceive, so it takes both flags to find a waiting prize. With days
    // 1, 2 and 3 signed in, the list's size marks day 3 as the latest.
    for (const sm_activity_day7sign_newplayer& row : config().activity_day7sign_newplayer)
        days.push_back({.day = row.day,
                        .item = ParsItemContentStr(row.reward),
                        .isHasReceived = contains(taken, row.day),
                        .isCanReceive = contains(signedIn, row.day),
                        .isCurLogin = int(signedIn.size()) == row.day});
    return days;
}
bool Day7_SignUI_NewPlayer::isExistCanReceive(const Player& player) {
    return std::ranges::any_of(priceList(player), [](auto& day) { return day.isCanReceive && !day.isHasReceived; });
}
int64_t Day7_SignUI_NewPlayer::endTs(const Player& player) {
    int64_t begun = player.privateState.day7_drawed_newPlayer_startTs;
    int days = number<int>(config().subfun_unlock[int(E_SubFunUnlockType::Day7_Sign_NewPlayer)].ts);
    // The table gives the length in days: 10 would add 864000 seconds.
    return begun < 1 ? 0 : begun + days * int64_t(86400);
}
