/*
 * Decides from the config tables and the player's record which functions and tabs are open, and
 * collects the news about them for pop-ups. isReached tests the conditions of a function,
 * isUnlock_SubFun whether a single tab is open now, and GetSubFunUnlockInfo combines the two. A
 * function that consists of tabs is open while at least one of them is. News waits in lists in the
 * private state until told() takes it out.
 */
#include "net/unlocks.hpp"

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/sorted.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "net/signIn.hpp"
#include "net/taskProc.hpp"

namespace {
using enum sm_fun_unlock::Condition;
using enum sm_subfun_unlock::Open;

bool met(const Player& player, int condition, std::string_view parameters) {
    // cut() takes the first number off the text and leaves the rest for challengeBeyond. With
    // "12,2", gate 12 must have a tz_state of 3 or more.
    int value = number<int>(cut(parameters, ','));
    const Ins_GateInfo* gate = player.gates.GateList.find(value);
    switch (condition) {
        case gateFought:
            return gate && gate->fightNum > 0;
        case gatePassed:
            return gate && gate->pass > 0;
        case ownsEquipment:
            return !player.store.equip.empty();
        case playerLevel:
            return player.baseInfo.level >= value;
        case challengeBeyond:
            return gate && gate->tz_state > number<int>(parameters);
    }
    // An unlisted condition counts as not met, which leaves the decision to the function's other
    // condition.
    return false;
}

bool passIsLeft(const Player& player) {  // whether the gate pass can still be bought or has unclaimed prizes
    const ActiveProc::ZhangLing_UI& pass = ActiveProc::passOf(E_SubFunUnlockType::Gate_BattleBass);
    // Before the purchase any step is enough to make this true; after it, only a step whose prize
    // isn't drawn yet. A pass without steps gives false in both cases.
    return std::ranges::any_of(pass.rewards(), [&](auto& step) {
        return !pass.isHasBuy(player) || pass.stateOf(step, player) != Enum_RewardReceiveType::Draw;
    });
}

bool newPlayerSignIn(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    int64_t now = serverNow();
    // The start belongs to the period, the end doesn't. Seven drawn prizes close the sign-in
    // before its time is over.
    return state.day7_drawed_newPlayer_startTs <= now && now < ActiveProc::newPlayerSignInEnds(player) &&
           state.day7_drawed_newPlayer.size() < 7;
}
}  // namespace

bool UserProxy::isReached(E_FunUnlockType type, const Player& player) {
    constexpr std::string_view tutorial = "11000";  // always counts as fought: the lobby comes after it
    const sm_fun_unlock* row = config().fun_unlock.find(int(type));
    if (!row) return false;
    // One of these is enough. An id in funUnlockRecord_2 opens the function even if neither
    // condition holds, but a function without a row stays closed.
    return (row->unlockType1 == gateFought && row->unlockParas1 == tutorial) ||
           met(player, row->unlockType1, row->unlockParas1) || met(player, row->unlockType2, row->unlockParas2) ||
           contains(player.privateState.funUnlockRecord_2, int(type));
}

bool UserProxy::isUnlock_FunType(E_FunUnlockType type, const Player& player) {
    switch (type) {
        case E_FunUnlockType::ActiveTask:
        case E_FunUnlockType::Happy_7Day:
        case E_FunUnlockType::FirstRecharge:
        case E_FunUnlockType::Experience:
        case E_FunUnlockType::Lottery:
        case E_FunUnlockType::OnlineInfos:
        case E_FunUnlockType::FlipCardLottery:  // these consist of tabs only
            // The list is empty if the function itself isn't reached, so this covers its own
            // conditions as well.
            return !GetSubFunUnlockInfo(type, player).empty();
        default:
            return isReached(type, player);
    }
}

int UserProxy::gateBefore(E_FunUnlockType type) {
    const sm_fun_unlock* row = config().fun_unlock.find(int(type));
    // Takes the first parameter for a gate id without a look at the condition, so it suits only
    // functions whose first condition names a gate. An unknown function gives 0.
    return row ? config().gate[number<int>(row->unlockParas1)].gateNum : 0;
}

// Looks at the tab alone. Whether its function has been reached is checked in GetSubFunUnlockInfo,
// so a true result here isn't enough to show the tab.
bool UserProxy::isUnlock_SubFun(E_SubFunUnlockType type, const Player& player) {
    using enum E_SubFunUnlockType;
    const sm_subfun_unlock* row = config().subfun_unlock.find(int(type));
    if (!row) return false;
    int64_t now = serverNow();
    bool begun = number<int64_t>(row->startTs) <= now;
    switch (row->type) {
        // Only two tabs can open under this rule, each by the player's own period; any other type
        // stays closed.
        case inFirstDays:
            return type == Day7_Happy ? TaskProc::isOpenDay7_Happy(player)
                                      : type == Day7_Sign_NewPlayer && newPlayerSignIn(player);
        case whileGiftsWait:
            // Only OnlineInfos depends on the gifts and closes once all are drawn. Other tabs with
            // this rule stay open.
            return type != OnlineInfos || std::ranges::any_of(ActiveProc::GetOnlineGift_UIVOs(),
                                                              [&](auto& gift) { return !gift.HasDrawed(player); });
        case fromStart:
        case fromStart2:
            return begun;
        case untilEnd:
            return begun && now < number<int64_t>(row->endTs);
        case always:
        case always2:
            return true;
        case whilePrizesWait:
            // The first recharge stays open while fewer rewards are recorded than the table has
            // rows: with 3 rows, the third record closes it.
            return type == FirstRecharge
                       ? player.privateState.firstRechargeRewardRecord.size() < config().firstrecharge_reward.size()
                       : type == Gate_BattleBass && passIsLeft(player);
    }
    return false;
}

int64_t UserProxy::endOf(E_SubFunUnlockType type) {
    const sm_subfun_unlock& row = config().subfun_unlock[int(type)];
    // Only tabs with a fixed end have one here. Those of the first days also give 0, since their
    // period depends on the player.
    return row.type == untilEnd ? number<int64_t>(row.endTs) : 0;
}

std::vector<E_SubFunUnlockType> UserProxy::GetSubFunUnlockInfo(E_FunUnlockType type, const Player& player) {
    std::vector<E_SubFunUnlockType> open;
    if (!isReached(type, player)) return open;
    for (const sm_subfun_unlock& row : config().subfun_unlock)
        if (type == row.funTypeId && isUnlock_SubFun(E_SubFunUnlockType(row.id), player))
            open.push_back(E_SubFunUnlockType(row.id));
    return open;
}

std::vector<int> UserProxy::GetFunUnlockList() {
    return sorted(me.privateState.funUnlockRecord, [](int id) { return config().fun_unlock[id].unlockIndex; });
}
std::vector<int> UserProxy::GetSkillUnlockList() {
    std::vector<int> skills;
    // The record holds types, while the result holds skill ids; told() turns such an id back into
    // its type. Types without any skill are left out.
    for (int type : me.privateState.skillUnlockRecord)
        if (auto levels = GetSkillListByTypeId(type); !levels.empty()) skills.push_back(levels.front()->skillId);
    return skills;
}
bool UserProxy::isNewsDue() {
    return GetLevelUpgradeVo() || !me.heros.roleCardUnlockHeroList.empty() || !GetFunUnlockList().empty() ||
           !GetSkillUnlockList().empty();
}
std::optional<UserProxy::LevelUpgradeVo> UserProxy::GetLevelUpgradeVo() {
    int from = me.privateState.oldLevel, to = me.privateState.upLevel;
    // Both levels at 0 mean that there is nothing to show; told() puts them back to that.
    if (!from && !to) return {};
    std::string rewards;
    // The old level's reward isn't included: from 3 to 5, those of levels 4 and 5 are joined with
    // a semicolon. Levels without a reward add no separator.
    for (int level = from + 1; level <= to; level++) {
        std::string_view reward = config().player_level[level].reward;
        if (!reward.empty()) rewards += join(rewards.empty() ? "" : ";", reward);
    }
    return LevelUpgradeVo{from, to, ParsItemContentStr_zip(rewards)};
}

void UserProxy::told(Player& me, Ret_null&, Told what, int id) {
    Info_PrivateState& state = me.privateState;
    // This removes only the news. isReached reads another list, so the function stays open.
    if (what == Told::function) std::erase(state.funUnlockRecord, id);
    if (what == Told::skill) std::erase(state.skillUnlockRecord, config().skills[id].typeId);
    // For a level the id isn't used. Both fields must be cleared, or GetLevelUpgradeVo would still
    // report a change.
    if (what == Told::level) state.oldLevel = state.upLevel = 0;
}
