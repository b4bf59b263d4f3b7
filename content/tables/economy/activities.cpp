// The activity hub: sign-in, online gifts, passes, limited packs, top-up rewards, gift codes.
#include "content/tables/economy/economy.hpp"
#include "foundation/functions.hpp"

namespace {
void signIn(GameConfigData& all) {
    // The loop below reads both lists at day - 1. Each therefore needs seven entries in the order
    // of the days; a shorter one would be read past its end.
    const Text week[] = {give({{gold, 1000}}),  give({{stamina, 30}}),     give({{gemKey, 2}}), give({{blueprint(1), 20}}),
                         give({{equipKey, 2}}), give({{refineStone, 10}}), give({{cash, 100}, {brightGemKey, 1}})};
    const Text welcome[] = {give({{cash, 50}}),           give({{brightEquipKey, 1}}), give({{shard(2), 10}}), give({{gem(1, 4), 1}}),
                            give({{awakeningStone, 10}}), give({{shard(2), 10}}),      give({{shard(4), 10}})};
    for (int day = 1; day <= 7; day++) {
        add(all.activity_day7, day, {.day = day, .reward = week[day - 1]});
        add(all.activity_day7sign_newplayer, day,
            {.day = day, .reward = welcome[day - 1]});
    }
    // The day count is the key as well as the measure of the prize. Below 10 days gold and cash
    // grow in proportion, so 8 days bring 4000 gold and 80 cash; from 10 on it is 100 cash plus
    // one for each day, with a key, so 60 days bring 160.
    for (int days : {2, 4, 6, 8, 10, 20, 30, 40, 50, 60}) {
        Text reward = days < 10 ? give({{gold, 500 * days}, {cash, 10 * days}}) : give({{cash, 100 + days}, {brightGemKey, 1}});
        add(all.active_day7_accumulate, days, {.typeId = days, .reward = reward});
    }

    int gift = 0;
    // Gifts are numbered from 1 in this order, and the minutes are stored as seconds: the fifth
    // gift has 80 * 60 = 4800.
    for (auto [minutes, item] : {std::pair{5, Stack{gold, 500}}, {15, {stamina, 15}}, {30, {gemKey, 1}},
                                 {60, {blueprint(3), 15}}, {80, {cash, 50}}}) {
        gift++;
        add(all.activity_onlinegift, gift,
            {.typeId = gift, .onlineSec = minutes * 60, .rewardstr = give({item})});
    }
}

// Three passes: for activity points, for spent stamina, and for passed gates.
void passes(GameConfigData& all) {
    using enum E_SubFunUnlockType;
    // One counter runs through all three passes, so their rows share one table without clashing: 1
    // to 30, 31 to 60, and the gates from 61. A step added to an earlier pass moves the ids of all
    // later ones.
    int id = 0;
    auto step = [&](E_SubFunUnlockType pass, int need, Text name, int n) {
        id++;
        // The step number n shapes the prizes, while need is just stored. Every fifth step gives
        // keys, shards and stones instead of gold, cash and blueprints; step 4 gives 700 gold on
        // the first track and 28 cash with ten blueprints on the second. The remainder by
        // positions keeps the blueprint between 1 and positions.
        sm_activity_battlepass row{.id = id, .type = int(pass), .typeId = need, .name = name,
                                   .rewards_1 = n % 5 ? give({{gold, 300 + 100 * n}}) : give({{gemKey, 1}}),
                                   .rewards_2 = n % 5 ? give({{cash, 20 + 2 * n}, {blueprint(1 + n % positions), 10}})
                                                      : give({{brightGemKey, 1}, {shard(5), 5}, {awakeningStone, 3}})};
        // The same row goes into the table by id and into the list of its pass, so a change to one
        // has to reach the other.
        add(all.activity_battlepass, id, row);
        addTo(all.activity_battlepass_type, int(pass), {row});
    };
    for (int n = 1; n <= 30; n++) step(ActivePoint_BattlePass, 100 * n, text(100 * n), n);
    for (int n = 1; n <= 30; n++) step(Tili_BattleBass, 60 * n, text(60 * n), n);
    int n = 0;
    // This pass is as long as the list of main gates. The gates have to be in their table by now,
    // or it stays without steps.
    for (const sm_gate* gate : mainGates(all)) step(Gate_BattleBass, gate->gateId, gate->gateName, ++n);
}

void limitedPacks(GameConfigData& all) {
    struct Pack {
        int times, price;
        Stack item;
    };
    int n = 0;
    // The first pack costs nothing, but its cost is still written as cash with a count of 0, not
    // as an empty text.
    for (auto [times, price, item] : {Pack{1, 0, {gold, 1000}}, {3, 30, {stamina, 30}}, {5, 60, {blueprint(1), 30}},
                                      {5, 60, {blueprint(2), 30}}, {2, 170, {brightEquipKey, 1}}, {1, 980, {heroCard(4), 1}}}) {
        n++;
        add(all.activity_cashmall, n,
            {.typeId = n, .reward = give({item}), .limitNum = times,
             .cost = give({{cash, price}})});
    }
    n = 0;
    for (auto [times, price, item] : {Pack{2, 100, {brightGemKey, 1}}, {2, 160, {brightEquipKey, 1}},
                                      {1, 200, {armamentOrder, 1}}, {3, 60, {refineStone, 15}}, {3, 45, {awakeningStone, 15}},
                                      {1, 240, {shard(5), 10}}, {1, 240, {shard(6), 10}}, {2, 120, {gem(1, 4), 1}}}) {
        n++;
        // The place in the list decides the type: the first three rows are type 1, the others type
        // 2. A row put in at the front pushes the third one into the other group.
        sm_activity_promopackinfo row{.typeId = n, .type = n <= 3 ? 1 : 2, .reward = give({item}), .limitNum = times,
                                      .cost = give({{cash, price}})};
        add(all.activity_promopackinfo, n, row);
        addTo(all.activity_promopackinfo_type, row.type, {row});
    }
}

void topUps(GameConfigData& all) {
    int n = 0;
    // The amount is the key, but the prize grows with its place: 60 is first and brings 3000 gold,
    // one key and 5 shards, 9980 is seventh and brings 21000 gold, 7 keys and 35 shards. A new
    // amount in the middle raises the prizes of all that follow.
    for (int amount : {60, 300, 680, 1280, 3280, 6480, 9980}) {
        n++;
        add(all.accumulaterecharge, amount,
            {.yuanbao = amount,
             .reward = give({{gold, 3000 * n}, {brightGemKey, n}, {shard(4), 5 * n}})});
    }
    // Read at day - 1 for days 1 to 3, so the loop's limit and this list have to change together.
    const Text days[] = {give({{heroCard(2), 1}, {gold, 5000}}), give({{brightEquipKey, 2}, {stamina, 60}}),
                         give({{brightGemKey, 3}, {cash, 200}})};
    for (int day = 1; day <= 3; day++)
        add(all.firstrecharge_reward, day, {.day = day, .reward = days[day - 1]});

    for (auto [code, reward] : {std::pair<Text, Text>{"DIANDENG", give({{cash, 100}, {gold, 2000}})},
                                {"GUIDENGDU", give({{gemKey, 3}, {stamina, 60}})}})
        add(all.token_publicgift, code,
            {.tokenCode = code, .reward = reward, .expirets = 2147483647});
}
}  // namespace

// The four write to separate tables, so their order is free. The gates have to be there before,
// because passes reads them.
void activities(GameConfigData& all) {
    signIn(all);
    passes(all);
    limitedPacks(all);
    topUps(all);
}
