// The shelves of the shop.
#include "content/tables/economy/economy.hpp"
#include "foundation/enums.hpp"

namespace {
// The chances of a box: the server draws with them, and players can read them.
struct Chance {
    int quality;
    float percent;
};
// With equipment one name stands for several qualities in a row.
std::string_view nameOf(const Labels& qualities, int quality) {
    // The list has to rise by its first number, because the last entry that starts at or below the
    // quality wins. With names starting at 3 and 5, quality 4 gets the one from 3. A quality below
    // the first entry gets an empty name.
    std::string_view found;
    for (auto [from, name] : qualities)
        if (from <= quality) found = name;
    return found;
}

void boxes(GameConfigData& all) {
    struct Box {
        Text name, icon;
        int price, key;
        Text sure;  // every n-th: "n,quality"
        int freeDays;
        std::initializer_list<Chance> chances;
    };
    // The chances of each box add up to 100, and nothing here checks it. The order matters twice:
    // it gives the boxes their types, and the first two are taken for gem boxes.
    const Box rows[] = {
        {"普通宝石箱", "📦", 60, gemKey, "10,4", 1, {{1, 50}, {2, 32}, {3, 15}, {4, 3}}},
        {"璀璨宝石箱", "🎁", 180, brightGemKey, "10,5", 3, {{3, 55}, {4, 33}, {5, 10}, {6, 2}}},
        {"普通装备箱", "📦", 80, equipKey, "10,3", 1, {{1, 60}, {2, 32}, {3, 8}}},
        {"璀璨装备箱", "🎁", 280, brightEquipKey, "10,4", 3, {{3, 92}, {4, 8}}},
    };
    int type = 0;
    for (const Box& box : rows) {
        type++;
        // Both texts come from the same chances in one loop, so what is stored for drawing and
        // what players read cannot drift apart. The first box gives "1,50;2,32;3,15;4,3" in one
        // and a line for each quality in the other.
        std::string percent, words;
        for (auto [quality, chance] : box.chances) {
            append(percent, ';', quality, ',', chance);
            bool gems = type <= 2;
            // The names come from the global settings, which have to be filled before the shop, or
            // the lines would lack them.
            std::string_view name = nameOf(gems ? all.globalsettings.GemQualName : all.globalsettings.equipQualName, quality);
            append(words, '\n', name, gems ? "宝石  " : "装备  ", chance, '%');
        }
        // Ten at once cost as much as nine: 540 instead of 600 for the first box. The two strings
        // end with this turn of the loop, so the row gets them through keep.
        add(all.shop_box, type,
            {.typeId = type, .name = box.name, .type = type, .icon = box.icon, .cost_one = box.price,
             .cost_ten = box.price * 9, .cost_one_yaoshi = give({{box.key, 1}}), .bichu1 = box.sure,
             .freeDownTs = box.freeDays, .percent = keep(percent), .percentDesc = keep(words)});
    }

    // quality,rarity,percent;…: rarity 2 is S.
    add(all.shop_supply, 1,
        {.typeId = 1, .name = "补给箱", .icon = "📦", .limitNum = 10, .cost = give({{supplyKey, 1}}),
         .percent = "1,1,55;2,1,35;3,1,10"});
    add(all.shop_supply, 2,
        {.typeId = 2, .name = "豪华补给箱", .icon = "🎁", .limitNum = 5, .cost = give({{supplyKey, 3}}),
         .percent = "2,1,60;3,1,30;4,2,10"});
    // The one place for this chance: it makes the words "three in ten" for players and the
    // "3,1,70;4,2,30" of the draw. The words divide by ten in whole numbers, so 35 would still be
    // announced as three; it should stay a multiple of ten.
    constexpr int ofS = 30;  // percent
    Text chance = text(inWords(ofS / 10), "成机会开出S级装备");
    // The item is added here because its description shares the sentence about the chance with the
    // shelf below.
    add(all.item, armamentOrder,
        {.typeId = armamentOrder, .name = "军备令", .icon = "🎖️", .desc = text("在商店抽取一次军备，", chance),
         .itemType = int(EnumItemType::YaoShi), .pileNum = 9999, .quality = 5});
    add(all.shop_junbei, 1,
        {.typeId = 1, .name = "S级军备", .desc = chance, .icon = "⚔️", .limitNum = 50,
         .cost_item = give({{armamentOrder, 1}}),
         .cost_one = 300, .cost_ten = 2700, .percent = text("3,1,", 100 - ofS, ";4,2,", ofS),
         .startTs = longAgo, .endTs = forever});
}

void dailyGoods(GameConfigData& all) {
    // Counting on from 1 makes gold 2 and cash 3, so the order of these names is part of the
    // stored data.
    enum { free = 1, forGold, forCash };  // EnumShopCost
    // The free gift has 10001 and a type of its own; the goods below count on from there.
    add(all.shop_daily, 10001,
        {.typeId = 10001, .type = 1, .costType = free, .num = 1, .freeNum = 1, .reward = give({{cash, 40}})});
    struct Good {
        // The price is stored as written. The discount is stored beside it and changes nothing
        // here, so the price has to be the final one already.
        int price, currency, discount;
        Stack item;
    };
    // The numbers follow the order, 10002 to 10022, so a new good at the end leaves the others as
    // they are.
    const Good goods[] = {
        {600, forGold, 0, {blueprint(1), 10}}, {600, forGold, 0, {blueprint(2), 10}}, {600, forGold, 0, {blueprint(3), 10}},
        {600, forGold, 0, {blueprint(4), 10}}, {600, forGold, 0, {blueprint(5), 10}}, {600, forGold, 0, {blueprint(6), 10}},
        {1500, forGold, 8, {gem(1, 2), 1}}, {1500, forGold, 8, {gem(2, 2), 1}}, {2400, forGold, 0, {refineStone, 5}},
        {25, forCash, 5, {stamina, 30}}, {36, forCash, 6, {gemKey, 1}}, {48, forCash, 6, {equipKey, 1}},
        {150, forCash, 0, {gem(3, 4), 1}}, {32, forCash, 8, {awakeningStone, 10}}, {200, forCash, 0, {shard(1), 5}},
        {260, forCash, 0, {shard(4), 5}}, {90, forCash, 0, {supplyKey, 2}},
        {1800, forGold, 0, {lingzhi, 15}}, {60, forCash, 0, {egg(1), 1}}, {180, forCash, 8, {egg(2), 1}},
        {480, forCash, 8, {egg(3), 1}},
    };
    int type = 10001;
    for (auto& [price, currency, discount, item] : goods) {
        type++;
        add(all.shop_daily, type,
            {.typeId = type, .type = 2, .costType = currency, .costNum = price, .discount = discount,
             .reward = give({item})});
    }
}

void packs(GameConfigData& all) {
    int n = 0;
    for (const sm_gate* gate : mainGates(all)) {
        n++;
        // Everything grows with the place of the gate, while the key is the gate itself. The first
        // pack has 2000 gold, 25 blueprints and a price of 100; the fifth has 10000, 45 and 260,
        // and from there on the better gem. The remainder moves blueprint and gem on by one
        // position per gate and starts over after the last.
        add(all.shop_gategift, gate->gateId,
            {.typeId = gate->gateId, .name = text(gate->gateName, "礼包"),
             .reward = give({{gold, 2000 * n}, {blueprint(1 + n % positions), 20 + 5 * n},
                             {gem(1 + n % positions, n < 5 ? 3 : 4), 1}, {stamina, 30}, {refineStone, 5}}),
             .price = 60 + 40 * n, .discount = 150, .limitNum = 1,
             .desc = text("通过", gate->gateName, "后解锁")});
    }

    // Larger packs give more for the same price: 50 gold for each unit in the first, 60 in the
    // second, about 67 in the third. The free one and guanggaoNum belong to the first alone.
    for (const sm_shop_gold& row : {
             sm_shop_gold{.typeId = 1, .desc = "一袋金币", .price = 40, .reward = give({{gold, 2000}}), .freeNum = 1,
                          .guanggaoNum = 1, .downTs = 60},
             sm_shop_gold{.typeId = 2, .desc = "一箱金币", .price = 100, .reward = give({{gold, 6000}}), .downTs = 60},
             sm_shop_gold{.typeId = 3, .desc = "一车金币", .price = 300, .reward = give({{gold, 20000}}), .downTs = 60},
         })
        add(all.shop_gold, row.typeId, row);
}

// For real money. The payment service knows the products by these numbers: 8001 to 8006 are the packs of cash.
void products(GameConfigData& all) {
    struct Pack {
        Text name;
        int yuan, cash;
    };
    // There is room for just six: a seventh would become product 8007, which is the month card's
    // number. The order matters as well, since it gives the packs their numbers.
    constexpr Pack packs[] = {{"一把元宝", 6, 60},      {"一捧元宝", 30, 300},    {"一袋元宝", 68, 680},
                              {"一箱元宝", 128, 1280}, {"一车元宝", 328, 3280}, {"元宝山", 648, 6480}};
    int n = 0;
    auto product = [&](int type, Text name, int yuan) {
        add(all.shop, type, {.typeId = type, .name = name, .price = yuan, .priceType = "CNY"});
    };
    // The third name is amount because a variable called cash would hide the item of that name,
    // which give needs here.
    for (auto [name, yuan, amount] : packs) {
        n++;
        add(all.shop_cash, n, {.typeId = n, .desc = name, .price = yuan, .reward = give({{cash, amount}})});
        product(8000 + n, name, yuan);
    }
    // The price stands again at product 8007, and that of the second card at 8008. Nothing ties
    // them together, so they have to be changed in both places.
    add(all.shop_monthcard, 1,
        {.typeId = 1, .name = "资源月卡", .buy_reward = give({{cash, 300}}),
         .daily_reward = give({{cash, 60}, {gold, 2000}, {stamina, 30}}), .price = 30,
         .desc = "三十天内每天登录，奖励寄到邮箱"});
    // Both rewards are empty texts: this card brings no items, and its benefits are named only in
    // the description.
    add(all.shop_monthcard, 2,
        {.typeId = 2, .name = "特权月卡", .buy_reward = "", .daily_reward = "",
         .price = 68, .desc = "免看广告，体力上限提高"});
    product(8007, "资源月卡", 30);
    product(8008, "特权月卡", 68);
    product(8009, "关卡通行证", 68);
    product(8010, "活跃通行证", 68);
    product(8011, "体力通行证", 68);
}
}  // namespace

// The four do not read each other's rows, so their order is free. The label settings and the gates
// have to be filled before, for boxes and packs.
void shops(GameConfigData& all) {
    boxes(all);
    dailyGoods(all);
    packs(all);
    products(all);
}
