#include <algorithm>
#include <cstdlib>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "net/shopProxy.hpp"
#include "net/signIn.hpp"
#include "net/unlocks.hpp"
#include "player/heroView.hpp"
#include "server/game/kit.hpp"
#include "server/presence.hpp"

using namespace ActiveProc;

namespace {
constexpr int64_t day = 86400;

// Mails rewards that were earned but not claimed in time. Empty ones had only points, which are counted already.
void mailUnclaimed(Account& who, std::string_view of, std::vector<std::string> rewards) {
    std::erase(rewards, "");
    Items sums = ParsItemContentStr_zip(Implode(rewards, ";"));
    if (!sums.empty())
        sendMail(who, join(of, "奖励补发"), join(of, "已经到期。这是你还没有领取的奖励，请查收。"), rewardText(sums));
}

// Marks the gifts of all these days as claimed, and returns those that weren't.
template <class Table>
std::vector<std::string> claimAll(const std::vector<int>& days, std::vector<int>& claimed, const Table& gifts) {
    std::vector<std::string> left;
    for (int day : days)
        if (!contains(claimed, day)) claimed.push_back(day), left.push_back(gifts[day].reward.str());
    return left;
}

// Mails what the player had earned by the end of his last day, `last`, where that begins anew now or is over.
void closeLastDay(Account& who, int64_t last, bool newWeek) {
    int64_t now = deviceNow(), lastBegan = chinaMidnight(last, 0);
    auto hasEnded = [=](int64_t end) { return lastBegan < end && end <= now; };
    Info_PrivateState& state = who.privateState;
    std::vector<std::string> gifts;
    for (const sm_activity_onlinegift& row : config().activity_onlinegift)
        if (state.onlineGiftts >= row.onlineSec && !contains(state.onlineGiftIDs, row.typeId))
            gifts.push_back(row.rewardstr.str());
    mailUnclaimed(who, config().subfun_unlock[int(E_SubFunUnlockType::OnlineInfos)].name, gifts);

    const int64_t carnivalEnds = chinaMidnight(who.task.day7_startTs, 8);  // seven days, and one more to claim
    const struct {
        E_SubFunUnlockType tab;
        Enum_TaskType tasks;
        bool isOver;
    } kinds[] = {
        {E_SubFunUnlockType::DailyTask, Enum_TaskType::DailyTask, true},
        {E_SubFunUnlockType::FlipCardLottery_task, Enum_TaskType::FlipCardLotteryTask, true},
        {E_SubFunUnlockType::WeekTask, Enum_TaskType::WeekTask, newWeek},
        {E_SubFunUnlockType::Day7_Happy, Enum_TaskType::Day7_Sign, hasEnded(carnivalEnds)},
    };
    for (auto& kind : kinds) {
        const sm_subfun_unlock& tab = config().subfun_unlock[int(kind.tab)];
        if (kind.isOver && UserProxy::isReached(E_FunUnlockType(tab.funTypeId), who))
            mailUnclaimed(who, tab.name, claimTasks(who, kind.tasks));
    }
    if (hasEnded(newPlayerSignInEnds(who)))
        mailUnclaimed(who, "新人七日签到",
                      claimAll(state.day7_drawed_newPlayer_LoginDays, state.day7_drawed_newPlayer,
                               config().activity_day7sign_newplayer));
}

// The sign-in has seven days. After the last one it starts again with the first.
void countLoginDay(Account& who) {
    auto &days = who.privateState.LoginDays, &claimed = who.privateState.day7_drawed;
    if (days.size() >= 7) {
        mailUnclaimed(who, "七日签到", claimAll(days, claimed, config().activity_day7));
        days.clear(), claimed.clear();
    }
    days.push_back(int(days.size()) + 1);
}

// Shards of a hero who has all stars serve nothing, nor do awakening stones once all of their nodes are lit, nor what
// pets need as long as there are none.
bool isUseless(const Account& who, const ItemVo& item) {
    if (EnumItemType::QiLingStone == item.ItemType())
        return std::ranges::none_of(config().evolve,
                                    [&](auto& node) { return node.specificEvolveId > who.gates.evolveMaxId_right; });
    if (EnumItemType::PetEgg == item.ItemType() || EnumItemType::LingZhi == item.ItemType())
        return !UserProxy::isReached(E_FunUnlockType::Pet, who);
    return std::ranges::any_of(who.heros.Dic, [&](auto& entry) {
        Vo_Hero hero(entry.value, who);
        return firstOf(hero.Mo().heroDebris_need).typeId == item.typeId && !hero.heroDebris_UpStarNeed();
    });
}
// Fills the list up to `count` goods, all different.
template <class Table>
void offer(const Account& who, std::vector<int>& goods, const Table& table, size_t count) {
    while (goods.size() < count) {
        auto* row = pick(
            table, [&](auto& row) { return !contains(goods, row.typeId) && !isUseless(who, firstOf(row.reward)); });
        if (!row) break;
        goods.push_back(row->typeId);
    }
}
void renewShops(Account& who) {
    Info_PrivateState& state = who.privateState;
    state.dailyShopRandItems.clear();
    for (const sm_shop_daily& row : config().shop_daily)
        if (row.type == 1) state.dailyShopRandItems.push_back(row.typeId);  // the free slot comes first
    offer(who, state.dailyShopRandItems, config().shop_daily, 6);
    state.limitTsBuy_RandIds.clear();
    offer(who, state.limitTsBuy_RandIds, config().activity_promopackinfo, 6);
}

// Two of the passes restart every thirty days.
void renewPasses(Account& who, bool isDateSure) {
    Info_PrivateState& state = who.privateState;
    for (auto& pass : passes) {
        int64_t ends = pass.ts(who);
        if (!pass.begun || deviceNow() < ends || (ends && !isDateSure)) continue;
        std::vector<std::string> left;
        for (auto& step : pass.rewards())
            for (auto& reward : claimStep(who, step)) left.push_back(reward);
        mailUnclaimed(who, config().subfun_unlock[int(pass.type)].name, left);
        // While the date was unsure, it could be bought after its end. That counts for the new thirty days.
        bool isNew = pass.isHasBuy(who) && state.*pass.bought >= ends;
        state.*pass.begun = deviceNow();
        state.*pass.bought = isNew ? deviceNow() : 0;
        state.*pass.points = 0;
        std::erase_if(state.battlePassRewardReceived,
                      [&](auto& claim) { return claim.starts_with(join(int(pass.type), '-')); });
    }
}

// The stamina pass counts what was spent, and a claim names its step by the stamina that it needs. When an update
// changes that amount, both are converted.
void convertStaminaPass(Account& who) {
    constexpr auto pass = int(E_SubFunUnlockType::Tili_BattleBass);
    int now = config().activity_battlepass_type[pass].front().typeId;
    int before = std::max(1, std::exchange(who.staminaStep, now));
    int& spent = who.privateState.battlePass_tili;
    spent = int(int64_t(spent) * now / before);
    for (std::string& claim : who.privateState.battlePassRewardReceived)
        if (auto parts = split(claim, '-'); parts.size() == 3 && number<int>(parts[0]) == pass) {
            int step = number<int>(parts[2]) / before * now;
            claim = claimOf({.type = pass, .typeId = step}, number<int>(parts[1]));
            spent = std::max(spent, step);  // an earlier version converted only the claims
        }
}

void renewCards(Account& who, bool isDateSure) {
    Info_PrivateState& state = who.privateState;
    // The first of the thirty daily rewards comes the day after the purchase.
    auto runs = [](int64_t bought) { return bought && deviceNow() < chinaMidnight(bought, 31); };
    // On a day that may be wrong, a card that has ended is kept below 0: it can be bought again, and isn't lost.
    for (int64_t* bought : {&state.monthCardShop_ts, &state.honourCardShop_ts}) {
        *bought = std::abs(*bought);
        if (!runs(*bought)) *bought = isDateSure ? 0 : -*bought;
    }
    if (runs(state.monthCardShop_ts))
        sendMail(who, "月卡每日奖励", "感谢你一路点灯。这是今天的月卡奖励，请查收。",
                 config().shop_monthcard[1].daily_reward.str());
}
}  // namespace

void countOnline(Account& who) { who.privateState.onlineGiftts += countPresence(who.heardTs); }

// If the device's date was ahead for a while, waits that began then would last until that date. This ends them. Events
// and passes begin anew only on the second day: if it is today's date that is wrong, they would be over afterwards.
static void endWrongWaits(Account& who) {
    int64_t now = deviceNow(), today = chinaMidnight(now, 0);
    Info_PrivateState& state = who.privateState;
    for (int64_t* begun : {&who.baseInfo.firstLogin, &who.task.day7_startTs, &state.day7_drawed_newPlayer_startTs,
                           &state.battlePass_activePoint_refersh_ts, &state.battlePass_tili_refersh_ts})
        if (*begun > now && !who.isSetBack) *begun = today;
    if (who.gates.fightSweepTs > now + sweepPause) who.gates.fightSweepTs = 0;
    auto ended = [now](auto& taken) {
        if (taken > now) taken = 0;
    };
    for (auto taken : ShopProxy::goldTakenTs) ended(state.*taken);
    ended(state.dailyShop_GuangGaoTs), ended(state.guanggaoGetTili_ts), ended(state.lastRenameTs);
    for (auto last : ShopProxy::boxFreeTs) state.*last = std::min(state.*last, today);
    for (auto& [_, nest] : who.store.breedEggLocation)
        if (nest.eggId) nest.endTs = std::min(nest.endTs, now + config().pet_egg[nest.eggId].breedTs);
    for (auto& [_, area] : who.store.exploreArea)
        if (int64_t ahead = area.startTs - now; ahead > 0) area.startTs -= ahead, area.endTs -= ahead;
}

void bookTime(Account& who) {
    setTili(who, std::max(who.baseInfo.tili, std::min(who.CurTili(), who.GetTili_RecoverrMax())));
    endWrongWaits(who);
}

// Sets back what is counted by the day, and counts the day itself.
static void countDay(Account& who) {
    Info_PrivateState& state = who.privateState;
    state.guanggaoGetTiliNum = state.buyTiliNum = state.dailyShop_GuangGaoNum = state.goldShop_GuangGaoNum = 0;
    state.lotteryNum_free = state.flipCardNum_daily = 0;
    state.onlineGiftts = 0;
    for (auto* taken : {&state.dailyShopReceived, &state.goldShopReceived, &state.onlineGiftIDs,
                        &state.limitTsBuy_RewardRecord, &state.YuanbaoBuy_RewardRecord})
        taken->clear();
    who.gates.fightSweepNum = 0;
    who.gates.TowerGate.CurLayer = std::max(1, who.gates.TowerGate.CurLayer);
    who.gates.TowerGate.TodayChanNum = config().globalsettings.tower_daily_chanceNum;
    who.gates.TowerGate.RefreshSkillTimes = 0;

    countLoginDay(who);
    if (auto& days = state.day7_drawed_newPlayer_LoginDays; days.size() < 7 && deviceNow() < newPlayerSignInEnds(who))
        days.push_back(int(days.size()) + 1);
    state.day7_accumulate++;
    int& rechargeDays = state.firstRecharge_receiveTag;  // the days after the first top-up have gifts too
    if (rechargeDays && rechargeDays < int(config().firstrecharge_reward.size())) rechargeDays++;
}

void newDay(Account& who) {
    Info_PrivateState& state = who.privateState;
    convertStaminaPass(who);
    if (who.flipCards.empty()) dealCards(who);
    int64_t now = deviceNow(), last = state.nextDayLogin - 1;
    if (now <= last && last < now + day) return;  // if it is further ahead, it was saved under a wrong date
    // After a gap of a week, the player was away or the date is wrong today. So purchases expire only when a second day
    // confirms the date.
    bool isNew = !state.nextDayLogin;
    bool isDateSure = isNew || now - last < 7 * day || (who.doubtedTs && who.doubtedTs < now);
    who.doubtedTs = isDateSure ? 0 : now;
    if (std::exchange(who.isSetBack, now <= last))
        for (MailVo& mail : who.mails)  // those of that day would have expired if it was long past
            if (mail.insertts <= last && last < mail.insertts + day) mail.insertts = now;
    state.nextDayLogin = chinaMidnight(now, 1);

    bool newWeek = chinaMonday(last, 0) != chinaMonday(now, 0);
    closeLastDay(who, last, newWeek);  // before the passes end: the points of tasks count for them
    countDay(who);
    renewShops(who);
    renewPasses(who, isDateSure);
    renewTasks(who, newWeek);
    happened(who, E_TaskCmd::Login);
    renewCards(who, isDateSure);
}
