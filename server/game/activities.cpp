/*
 * Answers the claims of the activities: sign-in days, packs, the battle pass, gift codes and
 * online gifts. The pattern is the same throughout: find the row, refuse with an error code that
 * tells the client why, then record the claim or hand out the goods. Refusals are thrown, which
 * ends the command at that point. Most goods go straight to the player, those of a gift code by
 * mail.
 */
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "net/signIn.hpp"
#include "net/unlocks.hpp"
#include "server/game/kit.hpp"

using namespace ActiveProc;

namespace {
// The first list holds the days that may be claimed, the second those already claimed. It leaves
// both as they are.
void claimDay(Account& who, int day, const std::vector<int>& days, const std::vector<int>& claimed,
              std::string_view reward) {
    if (!contains(days, day)) throw Refused{ErrCode::tower_rewardNo};
    if (contains(claimed, day)) throw Refused{ErrCode::active_hasgetted};
    give(who, ParsItemContentStr(reward));
}

void buy(Account& who, const std::vector<rewardVo>& packs, int id) {
    // The packs are those on offer to this player now, so an id that isn't among them counts as
    // expired.
    const rewardVo& pack = needed(itemWith(packs, id, &rewardVo::typeId), ErrCode::user_shop_activeExpire);
    // Tested before the payment, so a pack that is sold out costs nothing.
    if (!pack.isLeft()) throw Refused{ErrCode::user_shop_LimitNum};
    pay(who, {.count = pack.costNum, .typeId = pack.costType});
    happened(who, E_TaskCmd::ShopBuy);
    give(who, pack.reward);
}
}  // namespace

// Records the claims of a step and returns their reward texts; giving them is left to the caller.
// An empty list means that the step isn't ready to claim or that nothing is left.
std::vector<std::string> claimStep(Account& who, const sm_activity_battlepass& step) {
    const ZhangLing_UI& pass = passOf(E_SubFunUnlockType(step.type));
    std::vector<std::string> rewards;
    if (pass.stateOf(step, who) != Enum_RewardReceiveType::Finish) return rewards;
    auto& claimed = who.privateState.battlePassRewardReceived;
    // The bought pass adds 1 to the limit, so tier 2 is reached only with it. If tier 1 was
    // claimed before the purchase, the loop skips it and returns tier 2 alone.
    for (int tier = 1; tier <= 1 + pass.isHasBuy(who); tier++) {
        std::string claim = claimOf(step, tier);
        if (contains(claimed, claim)) continue;
        claimed.push_back(claim);
        rewards.push_back((tier == 1 ? step.rewards_1 : step.rewards_2).str());
    }
    return rewards;
}

void activityAnswers(Answers& answer) {
    answer(Day7_DrawReward, [](Account& who, int day) {
        const Info_PrivateState& state = who.privateState;
        claimDay(who, day, state.LoginDays, state.day7_drawed, config().activity_day7[day].reward);
    });
    answer(Day7_DrawReward_NewPlayer, [](Account& who, int day) {
        if (!UserProxy::isUnlock_SubFun(E_SubFunUnlockType::Day7_Sign_NewPlayer, who))
            throw Refused{ErrCode::active_day7_expired};
        const Info_PrivateState& state = who.privateState;
        claimDay(who, day, state.day7_drawed_newPlayer_LoginDays, state.day7_drawed_newPlayer,
                 config().activity_day7sign_newplayer[day].reward);
    });
    answer(Day7_AccumulateDrawReward, [](Account& who, int day) {
        Info_PrivateState& state = who.privateState;
        auto boxes = accumulateList(who);
        auto& box = needed(itemWith(boxes, day, &active_accumulate::day));
        if (!box.isCanReceived(who)) throw Refused{ErrCode::err_illegal};
        if (box.isReceived(who)) throw Refused{ErrCode::active_hasgetted};
        give(who, box.price());
        // Recorded before the test below, so that the last box counts as received and completes
        // the round.
        state.day7_accumulateDrawed.push_back(day);
        if (std::ranges::all_of(boxes, [&](auto& each) { return each.isReceived(who); }))
            state.day7_accumulate_loopNum++;
    });

    answer(LimitTsBuy_Drawreward, [](Account& who, int id) {
        buy(who, limitedPacks(who), id);
        // A refused purchase throws in the line above, so only completed ones are recorded.
        who.privateState.limitTsBuy_RewardRecord.push_back(id);
    });
    answer(YanBaoBuyItemActive_DrawReward, [](Account& who, int id) { buy(who, mallPacks(who), id); });

    answer(BattlePass_DrawReward, [](Account& who, int id) {
        const sm_activity_battlepass& row = needed(config().activity_battlepass.find(id));
        // Tells the two reasons for an empty list apart: already claimed, or not reached yet.
        bool had = passOf(E_SubFunUnlockType(row.type)).stateOf(row, who) == Enum_RewardReceiveType::Draw;
        auto rewards = claimStep(who, row);
        if (rewards.empty()) throw Refused{had ? ErrCode::active_hasgetted : ErrCode::err_illegal};
        for (auto& reward : rewards) give(who, ParsItemContentStr(reward));
    });

    answer(DrawPackageByCode, [](Account& who, int, const std::string& code) {
        // std::toupper is undefined for negative values, which a plain char may have, hence the
        // unsigned parameter.
        auto upper = [](unsigned char letter) { return std::toupper(letter); };
        auto isMeant = [&](auto& row) {
            // Spaces around the typed code and its case don't matter: " spring7 " matches a row
            // "SPRING7".
            return std::ranges::equal(std::string_view(row.tokenCode), trim(code), {}, upper, upper);
        };
        auto& gift = needed(itemThat(config().token_publicgift, isMeant), ErrCode::user_contigiftno_msg);
        if (gift.expirets < deviceNow()) throw Refused{ErrCode::user_contigiftfalse_msg};
        auto& used = who.usedCodes;
        if (contains(used, gift.tokenCode)) throw Refused{ErrCode::active_hasgetted};
        // Keeps the table's spelling and not the typed one, so the same code in other letters is
        // still found as used.
        used.push_back(gift.tokenCode.str());
        sendMail(who, "礼包码奖励", "感谢一路同行，这是你兑换的礼物。", gift.reward.str());
    });

    answer(GetOnlineInfo, [](Account& who) { countOnline(who); });
    answer(Draw_onlinegift, [](Account& who, int id) {
        Info_PrivateState& state = who.privateState;
        const sm_activity_onlinegift& row = needed(config().activity_onlinegift.find(id));
        if (contains(state.onlineGiftIDs, id)) throw Refused{ErrCode::active_hasgetted};
        // Brings the online time up to now; otherwise the comparison below would use the time of
        // the last count.
        countOnline(who);
        constexpr int rounding = 2;  // seconds: the client's own count may be ahead
        // With 300 seconds required, 298 counted are enough and 297 are refused.
        if (state.onlineGiftts + rounding < row.onlineSec) throw Refused{ErrCode::err_illegal};
        state.onlineGiftIDs.push_back(id);
        happened(who, E_TaskCmd::OnlineGift);
        give(who, ParsItemContentStr(row.rewardstr));
    });
}
