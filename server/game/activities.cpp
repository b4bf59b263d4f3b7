#include <algorithm>

#include "config/store/store.hpp"
#include "foundation/sequences.hpp"
#include "foundation/serverClock.hpp"
#include "net/seasonPass.hpp"
#include "server/game/answers.hpp"
#include "server/game/daily.hpp"
#include "server/game/give.hpp"
#include "server/game/mails.hpp"
#include "server/game/players.hpp"
#include "server/game/tasks.hpp"

using namespace ActiveProc;

namespace {
Gift_ret signIn(Player& who, int day, const std::vector<int>& days, const std::vector<int>& drawn,
                std::string_view reward) {
    if (!contains(days, day)) throw Refused{ErrCode::err_illegal};
    if (contains(drawn, day)) throw Refused{ErrCode::active_hasgetted};
    Gift_ret reply;
    give(who, reply, ParsItemContentStr(reward));
    return reply;
}

template <class Reply>
Reply buy(Player& who, const std::vector<rewardVo>& packs, int id) {
    auto pack = std::ranges::find(packs, id, &rewardVo::typeId);
    if (pack == packs.end()) throw Refused{ErrCode::user_shop_activeExpire};
    if (!pack->isLeft()) throw Refused{ErrCode::user_shop_LimitNum};
    payCash(who, pack->costNum);
    happened(who, E_TaskCmd::ShopBuy);
    Reply reply;
    give(who, reply, pack->reward);
    return reply;
}
}  // namespace

void activityAnswers(Answers& answer) {
    answer(Day7_DrawReward, [](Player& who, int day) {
        const Info_PrivateState& state = who.privateState;
        return signIn(who, day, state.LoginDays, state.day7_drawed, config().activity_day7[day].reward);
    });
    answer(Day7_DrawReward_NewPlayer, [](Player& who, int day) {
        const Info_PrivateState& state = who.privateState;
        return signIn(who, day, state.day7_drawed_newPlayer_LoginDays, state.day7_drawed_newPlayer,
                      config().activity_day7sign_newplayer[day].reward);
    });
    answer(Day7_AccumulateDrawReward, [](Player& who, int day) {
        Info_PrivateState& state = who.privateState;
        auto boxes = accumulateList(who);
        auto box = std::ranges::find(boxes, day, &active_accumulate::day);
        if (box == boxes.end() || !box->isCanReceived(who)) throw Refused{ErrCode::err_illegal};
        if (box->isReceived(who)) throw Refused{ErrCode::active_hasgetted};
        Day7_DrawReward_ret reply;
        give(who, reply, box->price());
        state.day7_accumulateDrawed.push_back(day);
        if (std::ranges::all_of(boxes, [&](auto& each) { return each.isReceived(who); }))
            state.day7_accumulate_loopNum++;
        return reply;
    });

    answer(LimitTsBuy_Drawreward, [](Player& who, int id) {
        auto reply = buy<Day7_DrawReward_ret>(who, LimitTsBuy(who), id);
        who.privateState.limitTsBuy_RewardRecord.push_back(id);
        return reply;
    });
    answer(YanBaoBuyItemActive_DrawReward,
           [](Player& who, int id) { return buy<Gift_ret>(who, YanBaoBuyItemActive(who), id); });

    // Whatever the player hasn't had of the step, and may.
    answer(BattlePass_DrawReward, [](Player& who, int id) {
        const sm_activity_battlepass* row = config().activity_battlepass.find(id);
        if (!row) throw Refused{ErrCode::err_illegal};
        const ZhangLing_UI& pass = passOf(E_SubFunUnlockType(row->type));
        auto state = pass.stateOf(*row, who);
        if (state == Enum_RewardReceiveType::Draw) throw Refused{ErrCode::active_hasgetted};
        if (state != Enum_RewardReceiveType::Finish) throw Refused{ErrCode::err_illegal};
        Day7_DrawReward_ret reply;
        auto& claimed = who.privateState.battlePassRewardReceived;
        for (int tier = 1; tier <= 1 + pass.isHasBuy(who); tier++) {
            std::string key = join(row->type, '-', tier, '-', row->typeId);
            if (std::ranges::count(claimed, key)) continue;
            claimed.push_back(key);
            give(who, reply, ParsItemContentStr(tier == 1 ? row->rewards_1 : row->rewards_2));
        }
        return reply;
    });

    answer(DrawPackageByCode, [](Player& who, int, const std::string& code) {
        const sm_token_publicgift* gift = config().token_publicgift.find(code);
        if (!gift) throw Refused{ErrCode::user_contigiftno_msg};
        if (gift->expirets < deviceNow()) throw Refused{ErrCode::user_contigiftfalse_msg};
        auto& used = accountOf(who).usedCodes;
        if (std::ranges::count(used, code)) throw Refused{ErrCode::active_hasgetted};
        used.push_back(code);
        sendMail(who, "礼包码奖励", "感谢一路同行，这是你兑换的礼物。", gift->reward.str());
        return DrawPackageByCode_ret{};
    });

    answer(GetOnlineInfo, [](Player& who) { countOnline(who); });
    answer(Draw_onlinegift, [](Player& who, int id) {
        Info_PrivateState& state = who.privateState;
        const sm_activity_onlinegift* row = config().activity_onlinegift.find(id);
        if (!row) throw Refused{ErrCode::err_illegal};
        if (contains(state.onlineGiftIDs, id)) throw Refused{ErrCode::active_hasgetted};
        countOnline(who);
        constexpr int rounding = 2;  // seconds: the client counts on by itself
        if (state.onlineGiftts + rounding < row->onlineSec) throw Refused{ErrCode::err_illegal};
        state.onlineGiftIDs.push_back(id);
        happened(who, E_TaskCmd::OnlineGift);
        Onlinegift_DrawReward_ret reply;
        give(who, reply, ParsItemContentStr(row->rewardstr));
        return reply;
    });
}
