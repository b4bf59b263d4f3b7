/*
 * Decides which buttons of the lobby and which tabs behind them show a red dot. `isHasRedTip_Fun`
 * checks the lock and then lets `isRed` choose the rule; a function without a rule of its own is
 * red if one of its tabs is, which `isHasRedTip_SubFun` tells. Answers are worked out anew on each
 * call from the player's record and the other modules. The only state kept here is `sealsSeen`.
 */
#include "net/redDots.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/functions.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "net/evolve.hpp"
#include "net/fightProxy.hpp"
#include "net/lotteries.hpp"
#include "net/payProxy.hpp"
#include "net/ranks.hpp"
#include "net/seasonPass.hpp"
#include "net/shopProxy.hpp"
#include "net/signIn.hpp"
#include "net/skillBook.hpp"
#include "net/storeProxy.hpp"
#include "net/taskProc.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "net/worldBoss.hpp"
#include "player/equipment.hpp"
#include "player/heroView.hpp"
#include "player/pets.hpp"

static bool sealsSeen = false;  // whether the player has looked at the seals since the game started
// A click silences this dot until the game is restarted, even if further skills could be sealed in
// the meantime, because nothing sets `sealsSeen` back.
bool UserProxy::isQilingRedTip_Fashushu_FengYin() {
    return !sealsSeen && UI_SkillBooks::SkillRelockedNumber() < UI_SkillBooks::SkillRelockerMaxCount();
}
void UserProxy::OnQiling_Fashushu_FengYinBtn_Clicked() { sealsSeen = true; }

// Shared by the task tabs and `isExistRed_Main`, so that both judge the seven happy days alike.
static bool waits(Enum_ActiveType tasks) {
    return TaskProc::isExistUnawardedBox(tasks) || TaskProc::isExistFinishTask(tasks);
}
using Box = ActiveProc::LotteryNumRewardBox;
static bool sells(const std::vector<ActiveProc::Ins_ExchangeItem>& offers) {
    return contains(offers, Enum_ItemExchange::CanExchange, &ActiveProc::Ins_ExchangeItem::type);
}

bool UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType type) {
    const sm_subfun_unlock* row = config().subfun_unlock.find(int(type));
    // The row has to be tested first, since the next check reads it: a type without a row is never
    // red. Both the tab and the function it belongs to must be unlocked, so callers needn't check
    // either.
    if (!row || !isUnlock_FunType(E_FunUnlockType(row->funTypeId)) || !isUnlock_SubFun(type)) return false;
    switch (type) {
        case E_SubFunUnlockType::Day7_Sign:
            return std::ranges::any_of(ActiveProc::signInDays(), &ActiveProc::SignInDay::isWaiting) ||
                   std::ranges::any_of(ActiveProc::accumulateList(), [](auto& box) { return box.isWaiting(); });
        case E_SubFunUnlockType::Day7_Sign_NewPlayer:
            return std::ranges::any_of(ActiveProc::newPlayerSignInDays(), &ActiveProc::SignInDay::isWaiting);
        case E_SubFunUnlockType::Day7_Happy:
            return waits(Enum_ActiveType::happy_Day7);
        case E_SubFunUnlockType::AccumulateRecharge:
            return PayProxy::isHasRedTip_AccumulateRecharge();
        case E_SubFunUnlockType::FirstRecharge:
            return PayProxy::firstRecharge() == Enum_RewardReceiveType::Finish;
        // `passOf` doesn't check that it found something, so only types listed in `passes` may get
        // here.
        case E_SubFunUnlockType::ActivePoint_BattlePass:
        case E_SubFunUnlockType::Tili_BattleBass:
        case E_SubFunUnlockType::Gate_BattleBass:
            return ActiveProc::passOf(type).is_redTip();
        case E_SubFunUnlockType::DailyTask:
            return waits(Enum_ActiveType::DailyTask);
        case E_SubFunUnlockType::WeekTask:
            return waits(Enum_ActiveType::weekTask);
        case E_SubFunUnlockType::Lottory_Accumulate:
            return std::ranges::any_of(ActiveProc::LotteryTree_PrizeItem::boxList(), &Box::isWaiting);
        case E_SubFunUnlockType::Lottory_Exchange:
            return sells(ActiveProc::LotteryTree_PrizeItem::GetExchangeItem());
        case E_SubFunUnlockType::FlipCardLottery: {
            using namespace ActiveProc::filpCardLottery;
            auto box = nextBox();
            // A flip needs both a ticket and a flip left for the day: five tickets with no flips
            // left light nothing, unless the next box is waiting. There may be no next box, hence
            // the null test.
            return (box && box->isWaiting()) || (lotteryTicketNum() > 0 && dailyCanFlipCardNum() > 0);
        }
        case E_SubFunUnlockType::FlipCardLottery_task: {
            // Only the first task is looked at, so a finished one further back counts only if the
            // sorting moves it to the front.
            auto tasks = me.task.ActiveTask_Sorted(int(Enum_TaskType::FlipCardLotteryTask), 0);
            return !tasks.empty() && tasks.front().isFinish();
        }
        case E_SubFunUnlockType::FlipCardLottery_exchange:
            return sells(ActiveProc::filpCardLottery::GetExchangeItem());
        default:
            return false;
    }
}

// Only ActiveTask goes through the lock check of `isHasRedTip_Fun` here; the other sources are
// asked directly.
bool UserProxy::isExistRed_Main() {
    return isExistNewHeadImg() || isExistRed_Announcement() || me.privateState.redTip_Mail ||
           isHasRedTip_Fun(E_FunUnlockType::ActiveTask) || waits(Enum_ActiveType::happy_Day7) ||
           FightProxy::isHasRedTip_Rank();
}

// Expects that the caller has checked the lock of this function, as `isHasRedTip_Fun` does.
static bool isRed(E_FunUnlockType function) {
    using namespace UserProxy;
    switch (function) {
        case E_FunUnlockType::Announcement:
            return isExistRed_Announcement();
        case E_FunUnlockType::Mail:
            return me.privateState.redTip_Mail;
        case E_FunUnlockType::Rank:
            return FightProxy::isHasRedTip_Rank();
        case E_FunUnlockType::Shop:
            return ShopProxy::isHasRedTip_Shops();
        case E_FunUnlockType::Lottery:
            return ActiveProc::LotteryTree_PrizeItem::LotteryTreeMainUI_RedTip();
        case E_FunUnlockType::YuanBaoBuyItemInfos:
            // A pack lights the dot only if it costs nothing and is still to be had; packs with a
            // price are passed over.
            return std::ranges::any_of(ActiveProc::mallPacks(),
                                       [](auto& pack) { return !pack.costNum && pack.isLeft(); });
        case E_FunUnlockType::OnlineInfos:
            return std::ranges::any_of(ActiveProc::GetOnlineGift_UIVOs(),
                                       [](auto& gift) { return gift.CanDraw() && !gift.HasDrawed(); });
        case E_FunUnlockType::Equip:
            return isHasRedTip_heroLock_strengthen(me) || StoreProxy::isHasRedTip_equip() || isHadRedTip_equip_all();
        case E_FunUnlockType::Challange:
            // Asks `isHasRedTip_Fun` rather than `isRed`, so that the tower counts only once it is
            // unlocked itself.
            return isHasRedTip_Fun(E_FunUnlockType::YaoWuChongXian) || FightProxy::isHasRedTip_Challange();
        case E_FunUnlockType::Qiling:
            return FightProxy::isHasRedTip_Qiling() || isQilingRedTip_Fashushu_FengYin();
        case E_FunUnlockType::Pet:
            return isHasRedTip_pet();
        case E_FunUnlockType::WorldBoss:
            // The damage belongs to the round that ends at `ownRoundEnds`. Without the comparison,
            // damage from a finished round would keep the dot lit.
            return serverNow() <= WorldBoss::ownRoundEnds && WorldBoss::isRedTip_DamageReward(WorldBoss::ownDamage);
        case E_FunUnlockType::YaoWuChongXian:
            // The current layer may lie beyond the last one: with 100 layers, layer 100 can still
            // be red, layer 101 can't.
            return me.gates.TowerGate_ChallengeRedTip() && me.gates.TowerGate.CurLayer <= MaxTowerLayer();
        default:  // consists of tabs, or has no news
            // Locked tabs drop out in `isHasRedTip_SubFun`, and an empty list gives false.
            return std::ranges::any_of(GetSubFunUnlockInfo(function), isHasRedTip_SubFun);
    }
}

bool UserProxy::isHasRedTip_Fun(E_FunUnlockType function) {
    if (!isUnlock_FunType(function)) return false;
    // Kept in a variable because both the log and the caller need it, and finding it may walk
    // several lists. A locked function has returned before this and isn't logged.
    bool red = isRed(function);
    LogHelper::Log("-------红点----E_FunUnlockType-----", nameOf(function), "--------", red ? "True" : "False");
    return red;
}
