// The lucky wheel and the flip cards: what is drawn.
#include "net/lotteries.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "server/game/answers.hpp"
#include "server/game/daily.hpp"
#include "server/game/give.hpp"
#include "server/game/players.hpp"
#include "server/game/tasks.hpp"

using namespace ActiveProc;

namespace {
// Every prize with the chance that the rules panel tells.
const sm_activity_lottery_tree& spin() {
    const auto& prizes = config().activity_lottery_tree;
    constexpr int fine = 1000000;
    double sum = 0;
    for (auto& prize : prizes) sum += prize.per;
    double left = sum * roll(fine) / fine;
    for (auto& prize : prizes)
        if ((left -= prize.per) < 0) return prize;
    return *prizes.begin();
}

Gift_ret exchange(Player& who, const std::vector<Ins_ExchangeItem>& offers, int id) {
    auto offer = std::ranges::find(offers, id, &Ins_ExchangeItem::id);
    if (offer == offers.end()) throw Refused{ErrCode::err_illegal};
    if (offer->type == Enum_ItemExchange::SellOut) throw Refused{ErrCode::user_shop_LimitNum};
    pay(who, offer->costItem);
    Gift_ret reply;
    give(who, reply, {offer->reward});
    return reply;
}

void wheelAnswers(Answers& answer) {
    using namespace LotteryTree_PrizeItem;
    answer(Lottery_Tree, [](Player& who, int draws) {
        Info_PrivateState& state = who.privateState;
        if (draws != 1 && draws != 10) throw Refused{ErrCode::paras_err};
        if (lotteryNum_can(who) < draws) throw Refused{ErrCode::user_shop_LimitNum};
        if (draws == 1 && isFree(who))
            state.lotteryNum_free++;
        else
            pay(who, cost(draws));
        state.lotteryNum += draws;
        Lottery_Tree_ret reply;
        for (int i = 0; i < draws; i++) {
            const sm_activity_lottery_tree& prize = spin();
            reply.indexReward.push_back(prize.id);
            give(who, reply, ParsItemContentStr(prize.reward));
        }
        give(who, reply, {{.count = draws, .typeId = int(EnumItemType::RenShenGuo)}});
        broadcast(who, reply, EnumSysMessageType::GetGem_GreaterOrangeQual_Active, "幸运转盘");
        return reply;
    });
    answer(Lottery_cashExchange, [](Player& who, int draws) {
        int missing = missingTickets(draws, who);
        payCash(who, cashFor(missing));
        Gift_ret reply;
        give(who, reply, {{.count = missing, .typeId = cost(draws).typeId}});
        return reply;
    });
    answer(LotteryNumBox_RewardReceived, [](Player& who, int draws) {
        auto boxes = boxList(who);
        auto box = std::ranges::find(boxes, draws, &LotteryNumRewardBox::numId);
        if (box == boxes.end() || !box->isCanReceived) throw Refused{ErrCode::err_illegal};
        if (box->isHasReceived) throw Refused{ErrCode::active_hasgetted};
        Gift_ret reply;
        give(who, reply, box->reward);
        return reply;
    });
    answer(LotteryExchangeItem, [](Player& who, int id) { return exchange(who, GetExchangeItem(who), id); });
}

void cardAnswers(Answers& answer) {
    using namespace filpCardLottery;
    answer(FlipCardLottery_DrawReward, [](Player& who) {
        Info_PrivateState& state = who.privateState;
        if (!dailyCanFlipCardNum(who)) throw Refused{ErrCode::user_shop_LimitNum};
        std::vector<int> closed;
        for (int card = 1; card <= cards; card++)
            if (!who.GetReward(card)) closed.push_back(card);
        if (closed.empty()) throw Refused{ErrCode::err_illegal};  // the lines are to be paid first
        pay(who, {.count = 1, .typeId = int(EnumItemType::LotteryItem_FlipCard)});
        auto before = GetGrandRward(who);
        FlipCardLottery_Ret reply;
        reply.cardId = closed[roll(int(closed.size()))];
        const ItemVo& prize = accountOf(who).flipCards.at(reply.cardId - 1);
        reply.cardReward = join(reply.cardId, '-', prize.typeId, '-', prize.count);
        state.flipCard_RewardRecord.push_back(reply.cardReward);
        state.flipCardNum_all++, state.flipCardNum_daily++;
        auto after = GetGrandRward(who);
        for (int line = 0; line < int(after.size()); line++)
            if (after[line].isUnlock && !before[line].isUnlock) reply.curUnlockLine.push_back(line);
        give(who, reply, {prize, {.count = 1, .typeId = int(EnumItemType::LingSheGuo)}});
        happened(who, E_TaskCmd::FlipCard);
        return reply;
    });
    answer(FlipCardLottery_BuyTickets, [](Player& who, int tickets) {
        if (tickets < 1 || tickets > mostTickets) throw Refused{ErrCode::paras_err};
        payCash(who, tickets * config().glc2.FlipCardLottery_Yuanbao_BuyOneTickets);
        Gift_ret reply;
        give(who, reply, {{.count = tickets, .typeId = int(EnumItemType::LotteryItem_FlipCard)}});
        return reply;
    });
    answer(FlipCardLottery_DrawGrandReward, [](Player& who) {
        if (!isRefersh(who)) throw Refused{ErrCode::err_illegal};
        Day7_DrawReward_ret reply;
        for (auto& line : GetGrandRward(who))
            if (line.isUnlock) give(who, reply, {line.reward});
        dealCards(who);
        return reply;
    });
    answer(FlipCardLottery_DrawAccumulateReward, [](Player& who) {
        auto box = GetAccumulateBox(who);
        if (!box || !box->isCanReceived) throw Refused{ErrCode::err_illegal};
        who.privateState.flipCardLottery_AccumulateReward.push_back(box->numId);
        Day7_DrawReward_ret reply;
        give(who, reply, box->reward);
        return reply;
    });
    answer(FlipCardLottery_Exchange, [](Player& who, int id) { return exchange(who, GetExchangeItem(who), id); });
}
}  // namespace

// Every turn hides the same prizes, each below another card.
void dealCards(Player& who) {
    Info_PrivateState& state = who.privateState;
    Items& hidden = accountOf(who).flipCards = ParsItemContentStr(config().glc2.FlipCardLottery_CardRewards);
    for (int i = int(hidden.size()); i > 1; i--) std::swap(hidden[i - 1], hidden[roll(i)]);
    state.flipCard_RewardRecord.clear();
    state.flipCard_randGrandReward.clear();
    state.flipCardNum_turnNum++;
    int prizes = int(filpCardLottery::grandPrizes(state.flipCardNum_turnNum).size());
    for (size_t line = 0; line < config().activity_flipCardLottery_lineIds.size(); line++)
        state.flipCard_randGrandReward.push_back(roll(std::max(1, prizes)));
}

void lotteryAnswers(Answers& answer) {
    wheelAnswers(answer);
    cardAnswers(answer);
}
