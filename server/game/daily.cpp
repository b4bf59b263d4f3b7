#include "server/game/daily.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "server/game/give.hpp"
#include "server/game/mails.hpp"
#include "server/game/players.hpp"
#include "server/game/tasks.hpp"
#include "server/presence.hpp"

namespace {
constexpr int64_t day = 86400;
int64_t weekOf(int64_t ts) { return ((ts + 8 * 3600) / day + 3) / 7; }  // from Monday on: 1970 began on a Thursday

// The days of a sign-in, from the first again when all were had.
void signIn(std::vector<int>& days, std::vector<int>& drawn) {
    if (days.size() >= 7) days.clear(), drawn.clear();
    days.push_back(int(days.size()) + 1);
}

// Fills the list up to `count` goods, all different.
template <class Table>
void offer(std::vector<int>& goods, const Table& table, size_t count) {
    while (goods.size() < count) {
        auto* row = pick(table, [&](auto& row) { return !std::ranges::count(goods, row.typeId); });
        if (!row) break;
        goods.push_back(row->typeId);
    }
}
void renewShops(Info_PrivateState& state) {
    state.dailyShopRandItems.clear();
    for (const sm_shop_daily& row : config().shop_daily)
        if (row.type == 1) state.dailyShopRandItems.push_back(row.typeId);  // the free slot comes first
    offer(state.dailyShopRandItems, config().shop_daily, 6);
    state.limitTsBuy_RandIds.clear();
    offer(state.limitTsBuy_RandIds, config().activity_promopackinfo, 6);
}

// Two of the passes begin anew every thirty days.
void renewPasses(Info_PrivateState& state) {
    for (auto& pass : ActiveProc::passes) {
        if (!pass.begun || deviceNow() < chinaMidnight(state.*pass.begun, 30)) continue;
        state.*pass.begun = int(deviceNow());
        state.*pass.points = state.*pass.bought = 0;
        std::erase_if(state.battlePassRewardReceived,
                      [&](auto& claim) { return claim.starts_with(join(int(pass.type), '-')); });
    }
}

// Claims of the stamina pass name its steps by their stamina. When that changes, what was claimed stays claimed.
void renumberClaims(Account& who) {
    constexpr auto pass = int(E_SubFunUnlockType::Tili_BattleBass);
    int now = config().activity_battlepass_type[pass].front().typeId, before = std::exchange(who.staminaStep, now);
    if (now == before) return;
    for (std::string& claim : who.privateState.battlePassRewardReceived)
        if (auto parts = split(claim, '-'); parts.size() == 3 && number<int>(parts[0]) == pass)
            claim = join(pass, '-', parts[1], '-', number<int>(parts[2]) / before * now);
}

void cards(Player& who) {
    Info_PrivateState& state = who.privateState;
    // The first of the thirty shares comes a day after the purchase.
    for (int* bought : {&state.monthCardShop_ts, &state.honourCardShop_ts})
        if (*bought && deviceNow() >= chinaMidnight(*bought, 31)) *bought = 0;
    if (state.monthCardShop_ts)
        sendMail(who, "月卡每日奖励", "感谢你一路点灯。这是今天的月卡奖励，请查收。",
                 config().shop_monthcard[1].daily_reward.str());
}
}  // namespace

void countOnline(Player& who) { who.privateState.onlineGiftts += presence(accountOf(who).heardTs); }

void bookTime(Player& who) {
    keepTili(who, std::max(who.baseInfo.tili, std::min(who.CurTili(), who.GetTili_RecoverrMax())));
    int& sweep = who.gates.fightSweepTs;
    if (sweep > deviceNow() + sweepPause) sweep = 0;
}

void newDay(Player& who) {
    Info_PrivateState& state = who.privateState;
    renumberClaims(accountOf(who));
    if (accountOf(who).flipCards.empty()) dealCards(who);
    int64_t now = deviceNow(), last = state.nextDayLogin - 1;
    if (now <= last && last < now + day) return;  // further ahead it was written under a wrong date
    state.nextDayLogin = chinaMidnight(now, 1);
    state.guanggaoGetTiliNum = state.buyTiliNum = state.dailyShop_GuangGaoNum = state.goldShop_GuangGaoNum = 0;
    state.lotteryNum_free = state.flipCardNum_daily = 0;
    state.onlineGiftts = 0;
    for (auto* taken : {&state.dailyShopReceived, &state.goldShopReceived, &state.onlineGiftIDs,
                        &state.limitTsBuy_RewardRecord, &state.YuanbaoBuy_RewardRecord})
        taken->clear();
    signIn(state.LoginDays, state.day7_drawed);
    if (auto& days = state.day7_drawed_newPlayer_LoginDays; days.size() < 7) days.push_back(int(days.size()) + 1);
    state.day7_accumulate++;
    who.gates.fightSweepNum = 0;
    who.gates.TowerGate.CurLayer = std::max(1, who.gates.TowerGate.CurLayer);
    who.gates.TowerGate.TodayChanNum = config().globalsettings.tower_daily_chanceNum;
    who.gates.TowerGate.RefreshSkillTimes = 0;

    int& rechargeDays = state.firstRecharge_receiveTag;  // the days after the first top-up have gifts too
    if (rechargeDays && rechargeDays < int(config().firstrecharge_reward.size())) rechargeDays++;
    renewShops(state);
    renewPasses(state);
    renewTasks(who, weekOf(last) != weekOf(now));
    happened(who, E_TaskCmd::Login);
    cards(who);
}
