#include "server/game/daily.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/serverClock.hpp"
#include "server/game/give.hpp"
#include "server/game/mails.hpp"
#include "server/game/players.hpp"
#include "server/game/tasks.hpp"

namespace {
constexpr int64_t day = 86400, china = 8 * 3600;
int64_t weekOf(int64_t ts) { return ((ts + china) / day + 3) / 7; }  // from Monday on: 1970 began on a Thursday

// The days of a sign-in, from the first again when all were had.
void signIn(std::vector<int>& days, std::vector<int>& drawn) {
    if (days.size() >= 7) days.clear(), drawn.clear();
    days.push_back(int(days.size()) + 1);
}

void renewShop(std::vector<int>& goods) {
    goods.clear();
    for (const sm_shop_daily& row : config().shop_daily)
        if (row.type == 1) goods.push_back(row.typeId);  // the free slot comes first
    while (goods.size() < 6) {
        auto* row = pick(config().shop_daily, [&](auto& row) { return !std::ranges::count(goods, row.typeId); });
        if (!row) break;
        goods.push_back(row->typeId);
    }
}

void cards(Player& who) {
    Info_PrivateState& state = who.privateState;
    for (int* bought : {&state.monthCardShop_ts, &state.honourCardShop_ts})
        if (*bought && deviceNow() >= *bought + 30 * day) *bought = 0;
    if (state.monthCardShop_ts)
        sendMail(who, "月卡每日奖励", "感谢你一路点灯。这是今天的月卡奖励，请查收。",
                 config().shop_monthcard[1].daily_reward.str());
}
}  // namespace

void countOnline(Player& who) {
    int64_t now = deviceNow(), passed = now - std::exchange(accountOf(who).heardTs, now);
    if (passed <= 60) who.privateState.onlineGiftts += passed;  // else he was away
}

void newDay(Player& who) {
    Info_PrivateState& state = who.privateState;
    int64_t now = deviceNow(), last = state.nextDayLogin - 1;
    if (now <= last) return;
    state.nextDayLogin = (now + china) / day * day + day - china;
    state.guanggaoGetTiliNum = state.buyTiliNum = state.dailyShop_GuangGaoNum = state.goldShop_GuangGaoNum = 0;
    state.lotteryNum_free = state.flipCardNum_daily = 0;
    state.onlineGiftts = 0;
    for (auto* taken : {&state.dailyShopReceived, &state.goldShopReceived, &state.onlineGiftIDs}) taken->clear();
    signIn(state.LoginDays, state.day7_drawed);
    if (auto& days = state.day7_drawed_newPlayer_LoginDays; days.size() < 7) days.push_back(int(days.size()) + 1);
    state.day7_accumulate++;
    who.gates.fightSweepNum = 0;
    who.gates.TowerGate.TodayChanNum = config().globalsettings.tower_daily_chanceNum;
    who.gates.TowerGate.RefreshSkillTimes = 0;

    renewShop(state.dailyShopRandItems);
    renewTasks(who, weekOf(last) != weekOf(now));
    happened(who, E_TaskCmd::Login);
    cards(who);
}
