// The lucky wheel and the flip cards.
#include "content/tables/economy/economy.hpp"

namespace {
// Both exchanges, for wheel points and for card points, are written with this: how often, for
// what, and what one gets.
struct Offer {
    int times;
    Stack price, item;
};

void wheel(GameConfigData& all) {
    struct Prize {
        double percent;
        Stack item;
    };
    // The percents add up to exactly 100, so whoever raises one has to lower another. The order
    // counts, too, since the loop numbers the prizes from 1 as they stand here.
    constexpr Prize prizes[] = {  // clockwise
        {0.5, {heroCard(4), 1}}, {18, {gold, 500}},  {12, {blueprint(1), 10}}, {2, {gem(1, 5), 1}},
        {15, {stamina, 10}}, {6, {refineStone, 5}},  {1.5, {cash, 300}},    {16, {gold, 1000}},
        {12, {blueprint(2), 10}}, {5, {shard(4), 5}},   {8, {awakeningStone, 5}}, {4, {brightGemKey, 1}},
    };
    all.glc2.activity_lottery_FreeNum = 1;
    int n = 0;
    for (auto [percent, item] : prizes) {
        n++;
        // The table wants a fraction, not a percent: 18 becomes 0.18, and 0.5 becomes 0.005.
        add(all.activity_lottery_tree, n,
            {.id = n, .per = percent / 100, .reward = give({item})});
    }
    n = 0;
    // The number of draws is the key and n, its place, sets the prize: 100 draws come fourth and
    // bring 200 cash and 4 keys.
    for (int draws : {10, 30, 60, 100, 150}) {
        n++;
        add(all.activity_lotterynum_accumulate, draws,
            {.id = draws, .reward = give({{cash, 50 * n}, {brightGemKey, n}})});
    }
    n = 0;
    // The ids come from the place in this list, so an offer put in between renumbers those after
    // it.
    for (auto [times, price, item] : {Offer{1, {wheelPoint, 60}, {heroCard(5), 1}},
                                      {5, {wheelPoint, 30}, {shard(5), 10}},
                                      {10, {wheelPoint, 12}, {gem(1, 4), 1}},
                                      {10, {wheelPoint, 12}, {gem(2, 4), 1}},
                                      {20, {wheelPoint, 5}, {awakeningStone, 10}},
                                      {999, {wheelPoint, 2}, {gold, 2000}}}) {
        n++;
        add(all.activity_lotteryitem_exchange, n,
            {.id = n, .exchangeNum = times, .cost = give({price}),
             .reward = give({item})});
    }
}

void cards(GameConfigData& all) {
    // The grid has side * side = 25 cards. The list of prizes at the end of this function has to
    // have as many entries.
    constexpr int side = 5;
    int line = 0;
    // Takes a rule that turns a step from 0 to 4 into a card counted from 0, and writes the five
    // cards counted from 1. Lines themselves count from 0: rows are 0 to 4, columns 5 to 9, and
    // the diagonals 10 and 11.
    auto cardsOf = [&](auto card) {
        std::string ids;
        for (int i = 0; i < side; i++) append(ids, ',', card(i) + 1);
        add(all.activity_flipCardLottery_lineIds, line,
            {.lineId = line, .cardIds = keep(ids)});
        line++;
    };
    // Row 1 gives the cards 6,7,8,9,10; column 1 below gives 2,7,12,17,22.
    for (int row = 0; row < side; row++) cardsOf([=](int i) { return row * side + i; });
    for (int column = 0; column < side; column++) cardsOf([=](int i) { return i * side + column; });
    // From the top left corner each step goes one row down and one card right: 1,7,13,19,25.
    cardsOf([](int i) { return i * (side + 1); });
    // From the top right corner each step goes one card less than a whole row: 5,9,13,17,21. With
    // i in place of i + 1 it would begin at card 1.
    cardsOf([](int i) { return (i + 1) * (side - 1); });

    struct Turns {
        int from, to;
        std::initializer_list<Stack> prizes;
    };
    // With both ends counted, the ranges follow each other without gap or overlap. If one end
    // moves, the start of the next has to move along.
    const Turns turns[] = {
        {0, 3, {{cash, 100}, {brightGemKey, 2}, {shard(6), 10}, {gem(1, 4), 1}, {gem(2, 4), 1}}},
        {4, 10, {{cash, 150}, {brightEquipKey, 2}, {shard(6), 15}, {gem(3, 4), 2}, {gem(4, 4), 2}}},
        {11, 1000000, {{cash, 200}, {armamentOrder, 2}, {shard(6), 20}, {gem(5, 5), 1}, {gem(6, 5), 1}}},
    };
    int n = 0;
    for (auto& [from, to, prizes] : turns) {
        n++;
        add(all.activity_flipcardlottery_grandreward, n,
            {.typeId = n, .reward = give(prizes), .flipCount_start = from,
             .flipCount_end = to});
    }
    n = 0;
    for (int flips : {10, 25, 50, 80, 120, 180, 250}) {
        n++;
        sm_activity_flipcardlottery_accumulate row;
        row.id = flips, row.reward = give({{cash, 40 * n}});
        add(all.activity_flipcardlottery_accumulate, flips, row);
    }
    n = 0;
    // The fifth offer is paid with refine stones, unlike the others, which cost card points.
    for (auto [times, price, item] : {Offer{1, {cardPoint, 90}, {heroCard(6), 1}},
                                      {5, {cardPoint, 30}, {shard(6), 10}},
                                      {5, {cardPoint, 20}, {brightEquipKey, 1}},
                                      {10, {cardPoint, 15}, {gem(4, 4), 1}},
                                      {999, {refineStone, 40}, {awakeningStone, 10}},
                                      {999, {cardPoint, 2}, {gold, 2000}}}) {
        sm_activity_flipcardlottery_exchange row;
        // n is raised here, before add takes it as the key, so key and id agree.
        row.id = ++n, row.exchangeNum = times, row.cost = give({price}), row.reward = give({item});
        add(all.activity_flipcardlottery_exchange, n, row);
    }

    std::string below;  // the 25 prizes under the cards
    // The counts add up to 25. Each prize is written out as often as its count, so six cards have
    // their own entry of 300 gold rather than one entry of 1800. The loop counts down a copy,
    // which leaves the list alone.
    for (auto [times, item] : std::initializer_list<std::pair<int, Stack>>{
             {6, {gold, 300}}, {4, {gold, 800}}, {3, {blueprint(1), 5}}, {3, {blueprint(4), 5}}, {2, {refineStone, 2}},
             {2, {awakeningStone, 2}}, {2, {stamina, 5}}, {1, {gemKey, 1}}, {1, {shard(6), 3}}, {1, {cash, 60}}})
        while (times--) append(below, ';', give({item}));
    all.glc2.FlipCardLottery_CardRewards = keep(below);
    all.glc2.FlipCardLottery_ResetNum = 6;
    all.glc2.FlipCardLotteryNum_Daily = 25;
    all.glc2.FlipCardLottery_Yuanbao_BuyOneTickets = 30;
}
}  // namespace

// Both write to glc2, but to different fields, so neither depends on the other.
void lotteries(GameConfigData& all) {
    wheel(all);
    cards(all);
}
