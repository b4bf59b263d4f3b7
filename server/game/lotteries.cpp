// The lucky wheel and the flip cards: what is drawn.
#include "net/lotteries.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "server/game/kit.hpp"

using namespace ActiveProc;

namespace {
// Draws a prize, with the chances that the rules panel shows.
const sm_activity_lottery_tree& spin() {
    const auto& prizes = config().activity_lottery_tree;
    constexpr int fine = 1000000;
    double sum = 0;
    for (auto& prize : prizes) sum += prize.per;
    // A point from 0 up to the sum, from which the chances are then subtracted in turn. With
    // chances 10, 30 and 60, a roll of 250000 gives 25: less 10 is 15, less 30 is below 0, so the
    // second prize wins. The chances needn't add up to 100.
    double left = sum * roll(fine) / fine;
    for (auto& prize : prizes)
        if ((left -= prize.per) < 0) return prize;
    // For when rounding keeps the rest from falling below 0, or all chances are 0. The table needs
    // at least one row.
    return *prizes.begin();
}

// Serves the wheel and the cards alike, each with its own list of offers for this player. An id
// that isn't in the list is refused.
void exchange(Account& who, const std::vector<Ins_ExchangeItem>& offers, int id) {
    auto& offer = needed(itemWith(offers, id, &Ins_ExchangeItem::id));
    if (offer.type == Enum_ItemExchange::SellOut) throw Refused{ErrCode::user_shop_LimitNum};
    pay(who, offer.costItem);
    give(who, {offer.reward});
}

void wheelAnswers(Answers& answer) {
    using namespace LotteryTree_PrizeItem;
    answer(lottery_Tree, [](Account& who, int draws) {
        Info_PrivateState& state = who.privateState;
        // The number sets the price and the length of the loop below, so nothing else may pass.
        if (draws != 1 && draws != 10) throw Refused{ErrCode::paras_err};
        if (lotteryNum_can(who) < draws) throw Refused{ErrCode::user_shop_LimitNum};
        // Only a single draw can be free. Ten at once are paid in full.
        if (draws == 1 && isFree(who))
            state.lotteryNum_free++;
        else
            pay(who, cost(draws));
        state.lotteryNum += draws;
        happened(who, E_TaskCmd::Lottery, draws);
        Lottery_Tree_ret reply;
        for (int i = 0; i < draws; i++) {
            const sm_activity_lottery_tree& prize = spin();
            reply.indexReward.push_back(prize.id);
            give(who, ParsItemContentStr(prize.reward));
        }
        // Once set, the mark stays, whatever later draws bring.
        for (auto& gem : who.got.reward_Gem)
            if (who.store.gemStore.find(number<int>(gem))->qual() >= 4) state.lottery_qualGem_4 = 1;
        // An extra for each draw, ten for ten. The reply's indexReward doesn't list it, since it
        // holds only the ids of drawn prizes.
        give(who, {{.count = draws, .typeId = int(EnumItemType::RenShenGuo)}});
        // Comes after all the giving, because it looks for the gems in who.got.
        broadcast(who, EnumSysMessageType::GetGem_GreaterOrangeQual_Active);
        return reply;
    });
    answer(Lottery_cashExchange, [](Account& who, int draws) {
        int missing = missingTickets(draws, who);
        payCash(who, cashFor(missing));
        // The ticket's type is taken from the price of the draws, so both stay the same. If none
        // is missing, give() skips the count of 0.
        give(who, {{.count = missing, .typeId = cost(draws).typeId}});
    });
    answer(LotteryNumBox_RewardReceived, [](Account& who, int draws) {
        auto boxes = boxList(who);
        auto& box = needed(itemWith(boxes, draws, &LotteryNumRewardBox::numId));
        if (!box.isCanReceived) throw Refused{ErrCode::err_illegal};
        if (box.isHasReceived) throw Refused{ErrCode::active_hasgetted};
        give(who, box.reward);
    });
    answer(LotteryExchangeItem, [](Account& who, int id) { exchange(who, GetExchangeItem(who), id); });
}

void cardAnswers(Answers& answer) {
    using namespace filpCardLottery;
    answer(FlipCardLottery_DrawReward, [](Account& who) {
        Info_PrivateState& state = who.privateState;
        if (!dailyCanFlipCardNum(who)) throw Refused{ErrCode::user_shop_LimitNum};
        std::vector<int> closed;
        for (int card = 1; card <= cards; card++)
            if (!who.GetReward(card)) closed.push_back(card);
        if (closed.empty()) throw Refused{ErrCode::err_illegal};  // the player has to claim the complete lines first
        pay(who, {.count = 1, .typeId = int(EnumItemType::LotteryItem_FlipCard)});
        // Taken before the card is recorded, to be compared with the state afterwards. Only the
        // difference shows which lines this very card completed.
        auto before = GetGrandRward(who);
        FlipCardLottery_Ret reply;
        reply.cardId = closed[roll(int(closed.size()))];
        // Cards are numbered from 1, the list of prizes from 0.
        const ItemVo& prize = who.flipCards.at(reply.cardId - 1);
        // Card 7 hiding five of item 1001 is written as "7-1001-5".
        reply.cardReward = join(reply.cardId, '-', prize.typeId, '-', prize.count);
        state.flipCard_RewardRecord.push_back(reply.cardReward);
        state.flipCardNum_all++, state.flipCardNum_daily++;
        auto after = GetGrandRward(who);
        for (int line = 0; line < int(after.size()); line++)
            if (after[line].isUnlock && !before[line].isUnlock) reply.curUnlockLine.push_back(line);
        // The prize is a reference into the dealt cards, which must therefore stay as they are
        // until it is given.
        give(who, {prize, {.count = 1, .typeId = int(EnumItemType::LingSheGuo)}});
        happened(who, E_TaskCmd::FlipCard);
        return reply;
    });
    answer(FlipCardLottery_BuyTickets, [](Account& who, int tickets) {
        // Checked before the number enters the price, which would be zero or negative below 1.
        if (tickets < 1 || tickets > mostTickets) throw Refused{ErrCode::paras_err};
        payCash(who, tickets * config().glc2.FlipCardLottery_Yuanbao_BuyOneTickets);
        give(who, {{.count = tickets, .typeId = int(EnumItemType::LotteryItem_FlipCard)}});
    });
    answer(FlipCardLottery_DrawGrandReward, [](Account& who) {
        if (!isRefersh(who)) throw Refused{ErrCode::err_illegal};
        for (auto& line : GetGrandRward(who))
            if (line.isUnlock) give(who, {line.reward});
        // Comes last, since it clears the turn's record and draws new prizes for the lines.
        dealCards(who);
    });
    answer(FlipCardLottery_DrawAccumulateReward, [](Account& who) {
        auto box = nextBox(who);
        if (!box || !box->isCanReceived) throw Refused{ErrCode::err_illegal};
        // Notes the box as taken, by its number.
        who.privateState.flipCardLottery_AccumulateReward.push_back(box->numId);
        give(who, box->reward);
    });
    answer(FlipCardLottery_Exchange, [](Account& who, int id) { exchange(who, GetExchangeItem(who), id); });
}
}  // namespace

// Every turn hides the same prizes below the cards, in a new order.
void dealCards(Account& who) {
    Info_PrivateState& state = who.privateState;
    Items& hidden = who.flipCards = ParsItemContentStr(config().glc2.FlipCardLottery_CardRewards);
    // Swaps each place, from the last down, with a random one up to and including itself, which
    // makes all orders equally likely. With three cards, the third swaps with one of three, then
    // the second with one of two.
    for (int i = int(hidden.size()); i > 1; i--) std::swap(hidden[i - 1], hidden[roll(i)]);
    state.flipCard_RewardRecord.clear();
    state.flipCard_randGrandReward.clear();
    // Raised before the prizes are looked up, because they depend on the turn that now starts.
    state.flipCardNum_turnNum++;
    int prizes = int(filpCardLottery::grandPrizes(state.flipCardNum_turnNum).size());
    // Each line gets the index of a random grand prize. If the turn has none, the limit of 1 keeps
    // roll() in its range and the index is 0.
    for (size_t line = 0; line < config().activity_flipCardLottery_lineIds.size(); line++)
        state.flipCard_randGrandReward.push_back(roll(std::max(1, prizes)));
}

void lotteryAnswers(Answers& answer) {
    wheelAnswers(answer);
    cardAnswers(answer);
}
