/*
 * Works out what the wheel and the flip cards show from the config tables and the player's saved
 * state. Both lotteries share one routine for exchange offers and one for boxes, and differ in the
 * table and the claim list that they pass in. Lottery_Tree alone sends a command: it waits for the
 * server's prize ids and turns them into wheel slots and items.
 */
#include "net/lotteries.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "net/taskProc.hpp"

namespace ActiveProc {

namespace {
using Claims = std::vector<int>;

// Each exchange adds its row's id to `taken` once more, so counting the id gives the number used:
// an exchangeNum of 5 with the id there twice leaves 3. Being sold out outranks a lack of the cost
// item.
template <class Table>
std::vector<Ins_ExchangeItem> offersOf(const Table& table, const Claims& taken, const Player& player) {
    std::vector<Ins_ExchangeItem> offers;
    for (const sm_activity_lotteryitem_exchange& row : table) {
        ItemVo cost = firstOf(row.cost);
        int left = std::max(0, row.exchangeNum - int(std::ranges::count(taken, row.id)));
        auto type = !left                                              ? Enum_ItemExchange::SellOut
                    : player.store.items.get(cost.typeId) < cost.count ? Enum_ItemExchange::NotExchange
                                                                       : Enum_ItemExchange::CanExchange;
        offers.push_back({row.id, cost, firstOf(row.reward), left, type});
    }
    return offers;
}

// A row's id is itself the number of draws that earns its box, and `before` carries it to the next
// row, so the rows must ascend. With rows 10 and 30 and 20 draws, the first box is earned and the
// second measures its progress from 10 to 30.
template <class Table>
std::vector<LotteryNumRewardBox> boxesOf(const Table& table, int draws, const Claims& opened) {
    std::vector<LotteryNumRewardBox> boxes;
    int before = 0;
    for (const sm_activity_lotterynum_accumulate& row : table) {
        boxes.push_back({row.id, TaskProc::wayBetween(before, row.id, draws), ParsItemContentStr(row.reward),
                         draws >= row.id, contains(opened, row.id)});
        before = row.id;
    }
    return boxes;
}

// The first item of this type decides; the counts of further ones are not added.
int ownedOf(EnumItemType type, const Player& player) {
    for (auto [item, count] : player.store.items)
        if (type == config().item[item].itemType) return count;
    return 0;
}
}  // namespace

// --- The wheel ---

namespace LotteryTree_PrizeItem {
std::vector<const sm_activity_lottery_tree*> reward() {
    std::vector<const sm_activity_lottery_tree*> prizes;
    for (const sm_activity_lottery_tree& row : config().activity_lottery_tree)
        if (row.position == 0) prizes.push_back(&row);
    return prizes;
}
int slotOf(int prize) {
    auto prizes = reward();
    auto* slot = itemWith(prizes, prize, &sm_activity_lottery_tree::id);
    // itemWith points into `prizes`, so the distance from the first element is the index, which is
    // the slot.
    return slot ? int(slot - &prizes[0]) : 0;
}

// Not cut off at 0, so callers test for more than 0.
int lotteryNum_can(const Player& player) {
    return config().globalsettings.activity_lottery_allNum - player.privateState.lotteryNum;
}
bool isFree(const Player& player) {
    return lotteryNum_can(player) > 0 && player.privateState.lotteryNum_free < config().glc2.activity_lottery_FreeNum;
}
ItemVo cost(int draws) {
    const sm_globalsettings& settings = config().globalsettings;
    return firstOf(draws == 10 ? settings.activity_lottery_tree_ten_cost : settings.activity_lottery_tree_one_cost);
}
int tickets(const Player& player) { return player.store.items.get(cost(1).typeId); }
// With a cost of 10 and 7 tickets owned, 3 are missing; a surplus gives 0.
int missingTickets(int draws, const Player& player) { return std::max(0, cost(draws).count - tickets(player)); }
int cashFor(int tickets) { return tickets * config().globalsettings.activity_lottery_oneCost_cash; }

std::vector<LotteryNumRewardBox> boxList(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    return boxesOf(config().activity_lotterynum_accumulate, state.lotteryNum, state.lotteryNumRewardReceived);
}
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& player) {
    return offersOf(config().activity_lotteryitem_exchange, player.privateState.lotteryExchange, player);
}
bool LotteryTreeMainUI_RedTip() {
    bool draws = isFree() || (lotteryNum_can() > 0 && tickets() > 0);
    return draws || std::ranges::any_of(boxList(), &LotteryNumRewardBox::isWaiting);
}
}  // namespace LotteryTree_PrizeItem

// A card whose hero the player already has becomes shards of that hero.
static ItemVo worthOf(const ItemVo& prize) {
    bool isCard = EnumItemType::RoleCard == prize.ItemType();
    for (const sm_hero& hero : config().hero)
        if (isCard && hero.roleCard == prize.typeId && !me.heros.GetRoleCardUnlockHero(prize))
            return firstOf(hero.heroDebris_need);
    return prize;
}
Answer<std::vector<RewardItem>> Lottery_Tree(int num) {
    // Read before the request, because the reply brings a new privateState in which the flag may
    // already reflect these draws.
    bool hadGem = me.privateState.lottery_qualGem_4;
    Lottery_Tree_ret reply = co_await lottery_Tree(num);
    std::vector<RewardItem> prizes;
    auto gem = reply.reward_Gem.begin();
    for (int id : reply.indexReward) {
        ItemVo item = worthOf(firstOf(config().activity_lottery_tree[id].reward));
        RewardItem& prize = prizes.emplace_back(RewardItem{LotteryTree_PrizeItem::slotOf(id), item});
        if (EnumItemType::Gem != item.ItemType()) continue;
        // reward_Gem is matched by order, so its iterator moves on only at a gem prize: for gem,
        // item, gem the first and third prizes take entries 0 and 1. If the entries run out or the
        // gem is not in the store, the item stays empty.
        const Ins_Gem* won = gem == reply.reward_Gem.end() ? nullptr : me.store.gemStore.find(number<int>(*gem++));
        prize.item = won ? ItemVo{.uid = won->uid, .count = 1, .typeId = won->typeId} : ItemVo();
        // The exchange runs only for a gem of quality 4 or more and sets hadGem, so of two such
        // gems in one batch just the first is marked.
        prize.isFirstGet = won && won->qual() >= 4 && !std::exchange(hadGem, true);
    }
    co_return prizes;
}

// --- The flip cards ---

namespace filpCardLottery {
static bool isOpen(const Player& player, int line) {
    const sm_activity_flipCardLottery_lineIds* row = config().activity_flipCardLottery_lineIds.find(line);
    return row && std::ranges::all_of(row->cardIds.all(), [&](int card) { return bool(player.GetReward(card)); });
}
Items grandPrizes(int turn) {
    for (const sm_activity_flipcardlottery_grandreward& row : config().activity_flipcardlottery_grandreward)
        if (row.flipCount_start <= turn && turn <= row.flipCount_end) return ParsItemContentStr(row.reward);
    return {};
}
std::vector<grandRward> GetGrandRward(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    Items prizes = grandPrizes(state.flipCardNum_turnNum);
    std::vector<grandRward> lines;
    for (int pick : state.flipCard_randGrandReward) {
        // A pick is an index into the turn's prizes. The cast turns a negative one into a huge
        // number, so the one test also catches it and gives an empty prize.
        ItemVo prize = size_t(pick) < prizes.size() ? prizes[pick] : ItemVo();
        // The size before the push is this line's number, counted from 0.
        lines.push_back({prize, isOpen(player, int(lines.size()))});
    }
    return lines;
}
bool isRefersh(const Player& player) {
    return std::ranges::count_if(GetGrandRward(player), &grandRward::isUnlock) >=
           config().glc2.FlipCardLottery_ResetNum;
}

int dailyCanFlipCardNum(const Player& player) {
    return std::max(0, config().glc2.FlipCardLotteryNum_Daily - player.privateState.flipCardNum_daily);
}
int lotteryTicketNum(const Player& player) { return ownedOf(EnumItemType::LotteryItem_FlipCard, player); }
int lotteryActiveItemNum(const Player& player) { return ownedOf(EnumItemType::LingSheGuo, player); }

// The box may still be unearned: its isCanReceived tells. Empty once all are claimed.
std::optional<LotteryNumRewardBox> nextBox(const Player& player) {
    const Info_PrivateState& state = player.privateState;
    for (auto& box : boxesOf(config().activity_flipcardlottery_accumulate, state.flipCardNum_all,
                             state.flipCardLottery_AccumulateReward))
        if (!box.isHasReceived) return box;
    return {};
}
std::vector<Ins_ExchangeItem> GetExchangeItem(const Player& player) {
    return offersOf(config().activity_flipcardlottery_exchange, player.privateState.flipCardLottery_exchange, player);
}
}  // namespace filpCardLottery

}  // namespace ActiveProc
