// The honour boards and the rounds of the world boss.
#include "content/tables/economy/economy.hpp"

namespace {
void boards(GameConfigData& all) {
    // One title for each power in the loop below; a ninth power without a ninth title would read
    // past the end.
    constexpr Text titles[] = {"初燃", "微光", "明灯", "长明", "烈火", "燎原", "曜日", "不灭"};
    int n = 0;
    for (int power : {1000, 2000, 4000, 8000, 15000, 30000, 60000, 100000}) {
        add(all.rank_fightpowerreward, power,
            {.fightPower = power, .name = text(titles[n], "·战斗力", power),
             .reward = give({{cash, 30 + 20 * n}})});
        n++;
    }
    n = 0;
    // Here n is raised before the prize, unlike above: the first gate brings 30 cash, the second
    // 40.
    for (const sm_gate* gate : mainGates(all)) {
        n++;
        add(all.rank_passgatereward, gate->gateId,
            {.passGateId = gate->gateId, .name = text("首通", gate->gateName),
             .reward = give({{cash, 20 + 10 * n}})});
    }
}

void worldBoss(GameConfigData& all) {
    // A round a week until 2100, from Monday to Sunday night in China; nests and two sets of milestones take turns.
    constexpr int64_t firstMonday = 1736092800, week = 7 * 86400;  // 6 January 2025
    // The end is kept as text, so it has to be parsed before it can be compared with the start of
    // a round.
    const int64_t end = std::stoll(std::string(forever));
    int round = 0;
    for (int64_t start = firstMonday; start < end; start += week) {
        round++;
        // The remainder walks through the nests: round 1 is at worldBossGate + 1, and every round
        // divisible by nests is at worldBossGate itself.
        int gate = worldBossGate + round % nests;
        // Each nest needs its waves filled in before this, as front() of an empty list is
        // undefined. A round ends one second before the next begins. Odd rounds take the
        // milestones of order 2, even ones those of order 1.
        add(all.worldboss_turnnum, round,
            {.turnId = round, .startTs = text(start), .endTs = text(start + week - 1),
             .gateId = gate, .bossId = all.waves[gate].front().bossId, .orderId = 1 + round % 2});
    }
    for (int order : {1, 2}) {
        std::vector<sm_worldboss_demagereward>& rows = *all.worldboss_demagereward.add(order);
        int n = 0;
        for (int damage : {20000, 60000, 150000, 350000, 700000, 1200000, 2000000, 2800000, 4000000, 6000000, 9000000,
                           14000000}) {
            n++;
            // The two sets differ in the stone alone. The twelfth milestone brings 36 stones and
            // 6000 gold in either.
            int stone = order == 1 ? awakeningStone : refineStone;
            rows.push_back({.demageValId = damage, .reward = give({{stone, 3 * n}, {gold, 500 * n}}),
                            .orderId = order});
        }
    }
    int row = 0;
    // The ranges have to join up. The orders fall from 3 to 2 to 1 over the first three rows and
    // stay at 1 after that.
    for (auto [from, to, amount] : {std::tuple{1, 1, 500}, {2, 3, 300}, {4, 10, 200}, {11, 50, 100}, {51, 200, 50},
                                    {201, 999999, 20}}) {
        row++;
        add(all.worldboss_rankreward, row,
            {.id = row, .rank_start = from, .rank_end = to,
             .reward = give({{cash, amount}, {armamentOrder, row < 4 ? 4 - row : 1}})});
    }
}
}  // namespace

void ranks(GameConfigData& all) {
    boards(all);
    worldBoss(all);
}
