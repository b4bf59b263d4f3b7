#pragma once
// The lucky wheel and the flip cards: what they cost, hold and sell. The server draws.
#include "net/activeProc.hpp"

struct sm_activity_lottery_tree;
struct sm_activity_lotteryitem_exchange;

namespace ActiveProc {

// A good for the points that every draw brings.
struct Ins_ExchangeItem {
    int id = 0;
    ItemVo costItem, reward;
    int canExchangeNum = 0;  // how often still
    Enum_ItemExchange type{};
};
// A box for so many draws in all.
struct LotteryNumRewardBox {
    int numId = 0;       // draws that earn it
    float progress = 0;  // from the box before; above 1 once it is passed
    Items reward;
    bool isCanReceived = false, isHasReceived = false;

    bool isWaiting() const { return isCanReceived && !isHasReceived; }
};

// --- The wheel ---

struct Lottery_Tree_ret : Day7_DrawReward_ret {
    RECORD(Lottery_Tree_ret, Day7_DrawReward_ret);
    FIELD(std::vector<int>, indexReward);  // prizes, in the order of the draws
};
inline constexpr Command<Lottery_Tree_ret(int num)> Lottery_Tree{CmdCode::active_lottery_Tree};
// The tickets that so many draws lack, for cash.
inline constexpr Command<Gift_ret(int num)> Lottery_cashExchange{CmdCode::active_lottery_Tree_cashExchange};
inline constexpr Command<Gift_ret(int numId)> LotteryNumBox_RewardReceived{
    CmdCode::active_lotteryNumBox_RewardReceived,
    [](Player& me, auto&, int numId) { me.privateState.lotteryNumRewardReceived.push_back(numId); }};
inline constexpr Command<Gift_ret(int id)> LotteryExchangeItem{
    CmdCode::active_LotteryExchangeItem,
    [](Player& me, auto&, int id) { me.privateState.lotteryExchange.push_back(id); }};

namespace LotteryTree_PrizeItem {
std::vector<const sm_activity_lottery_tree*> reward();  // by slot
int slotOf(int prize);                                  // 0 for one without a slot
int lotteryNum_can(const Player& = me);                 // draws left
bool isFree(const Player& = me);                        // the next single draw
ItemVo cost(int draws);
int tickets(const Player& = me);  // owned
int missingTickets(int draws, const Player& = me);
int cashFor(int tickets);
std::vector<LotteryNumRewardBox> boxList(const Player& = me);
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& = me);
bool LotteryTreeMainUI_RedTip();
}  // namespace LotteryTree_PrizeItem

// --- The flip cards ---

struct FlipCardLottery_Ret : Day7_DrawReward_ret {
    RECORD(FlipCardLottery_Ret, Day7_DrawReward_ret);
    FIELD(int, cardId);
    FIELD(std::string, cardReward);          // "card-item-count"
    FIELD(std::vector<int>, curUnlockLine);  // lines that this card has completed
};
inline constexpr Command<FlipCardLottery_Ret()> FlipCardLottery_DrawReward{
    CmdCode::active_FlipCardLottery_DrawCardReward};
inline constexpr Command<Gift_ret(int num)> FlipCardLottery_BuyTickets{CmdCode::active_FlipCardLottery_BuyTickets};
// What the complete lines hold. New cards are dealt.
inline constexpr Command<Day7_DrawReward_ret()> FlipCardLottery_DrawGrandReward{
    CmdCode::active_FlipCardLottery_DrawGrandReward};
inline constexpr Command<Day7_DrawReward_ret()> FlipCardLottery_DrawAccumulateReward{
    CmdCode::active_FlipCardLottery_DrawAccumulateReward};
inline constexpr Command<Gift_ret(int id)> FlipCardLottery_Exchange{
    CmdCode::active_FlipCardLottery_Exchange,
    [](Player& me, auto&, int id) { me.privateState.flipCardLottery_exchange.push_back(id); }};

namespace filpCardLottery {
constexpr int cards = 25;        // ids from 1
constexpr int mostTickets = 10;  // in one purchase
Items grandPrizes(int turn);     // a line of that turn holds one of them
struct grandRward {
    ItemVo reward;
    bool isUnlock = false;  // all its cards are open
};
std::vector<grandRward> GetGrandRward(const Player& = me);  // by line
bool isRefersh(const Player& = me);                         // enough lines are complete to be paid
int dailyCanFlipCardNum(const Player& = me);
int lotteryTicketNum(const Player& = me);
int lotteryActiveItemNum(const Player& = me);
std::optional<LotteryNumRewardBox> GetAccumulateBox(const Player& = me);  // the first that wasn't opened
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& = me);
}  // namespace filpCardLottery

}  // namespace ActiveProc
