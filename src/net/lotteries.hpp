#pragma once
// The lucky wheel and the flip cards: what they cost, hold and sell. The server draws.
#include "net/activeProc.hpp"

struct sm_activity_lottery_tree;
struct sm_activity_lotteryitem_exchange;

namespace ActiveProc {

// An offer of a lottery's exchange. Most are paid with the points that every draw brings.
struct Ins_ExchangeItem {
    int id = 0;
    ItemVo costItem, reward;
    int canExchangeNum = 0;  // exchanges left
    Enum_ItemExchange type{};
};
// A box that opens after a total number of draws.
struct LotteryNumRewardBox {
    int numId = 0;       // draws that earn it
    float progress = 0;  // on the way from the previous box; above 1 beyond this one
    Items reward;
    bool isCanReceived = false, isHasReceived = false;

    bool isWaiting() const { return isCanReceived && !isHasReceived; }
};

// --- The wheel ---

struct RewardItem {
    int index = 0;  // its slot on the wheel
    ItemVo item;
    double per = 0;           // unused
    bool isFirstGet = false;  // the player's first gem of quality 4 or more from any draw
};
struct Lottery_Tree_ret : Rewarded {
    RECORD(Lottery_Tree_ret, Rewarded);
    FIELD(std::vector<int>, indexReward);  // prizes, in the order of the draws
};
inline constexpr Command<Lottery_Tree_ret(int num)> lottery_Tree{CmdCode::active_lottery_Tree, gifts | "privateState"};
Answer<std::vector<RewardItem>> Lottery_Tree(int num);  // arrives with one prize for each draw
// Buys the tickets that are missing for `num` draws.
inline constexpr Command<Rewarded(int num)> Lottery_cashExchange{CmdCode::active_lottery_Tree_cashExchange, gifts};
inline constexpr Command<Rewarded(int numId)> LotteryNumBox_RewardReceived{
    CmdCode::active_lotteryNumBox_RewardReceived, gifts,
    [](Player& me, auto&, int numId) { me.privateState.lotteryNumRewardReceived.push_back(numId); }};
inline constexpr Command<Rewarded(int id)> LotteryExchangeItem{
    CmdCode::active_LotteryExchangeItem, gifts,
    [](Player& me, auto&, int id) { me.privateState.lotteryExchange.push_back(id); }};

namespace LotteryTree_PrizeItem {
std::vector<const sm_activity_lottery_tree*> reward();  // by slot
int slotOf(int prize);                                  // 0 for a prize without a slot
int lotteryNum_can(const Player& = mine());             // draws left
bool isFree(const Player& = mine());                    // whether the next single draw costs nothing
ItemVo cost(int draws);
int tickets(const Player& = mine());  // owned
int missingTickets(int draws, const Player& = mine());
int cashFor(int tickets);
std::vector<LotteryNumRewardBox> boxList(const Player& = mine());
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& = mine());
bool LotteryTreeMainUI_RedTip();
}  // namespace LotteryTree_PrizeItem

// --- The flip cards ---

struct FlipCardLottery_Ret : Rewarded {
    RECORD(FlipCardLottery_Ret, Rewarded);
    FIELD(int, cardId);
    FIELD(std::string, cardReward);          // "card-item-count"
    FIELD(std::vector<int>, curUnlockLine);  // lines that this card has completed
};
inline constexpr Command<FlipCardLottery_Ret()> FlipCardLottery_DrawReward{
    CmdCode::active_FlipCardLottery_DrawCardReward, gifts | "privateState"};
inline constexpr Command<Rewarded(int num)> FlipCardLottery_BuyTickets{CmdCode::active_FlipCardLottery_BuyTickets,
                                                                       gifts};
// Claims the prizes of all complete lines. Then new cards are dealt.
inline constexpr Command<Rewarded()> FlipCardLottery_DrawGrandReward{CmdCode::active_FlipCardLottery_DrawGrandReward,
                                                                     gifts | "privateState"};
inline constexpr Command<Rewarded()> FlipCardLottery_DrawAccumulateReward{
    CmdCode::active_FlipCardLottery_DrawAccumulateReward, gifts | "privateState"};
inline constexpr Command<Rewarded(int id)> FlipCardLottery_Exchange{
    CmdCode::active_FlipCardLottery_Exchange, gifts,
    [](Player& me, auto&, int id) { me.privateState.flipCardLottery_exchange.push_back(id); }};

namespace filpCardLottery {
constexpr int cards = 25;        // ids from 1
constexpr int mostTickets = 10;  // in one purchase
Items grandPrizes(int turn);     // each line in that turn has one of them
struct grandRward {
    ItemVo reward;
    bool isUnlock = false;  // all its cards are open
};
std::vector<grandRward> GetGrandRward(const Player& = mine());  // by line
bool isRefersh(const Player& = mine());                         // enough lines are complete to claim them
int dailyCanFlipCardNum(const Player& = mine());
int lotteryTicketNum(const Player& = mine());
int lotteryActiveItemNum(const Player& = mine());
std::optional<LotteryNumRewardBox> nextBox(const Player& = mine());  // the first unopened one
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& = mine());
}  // namespace filpCardLottery

}  // namespace ActiveProc
