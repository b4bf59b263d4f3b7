// How a player grows outside of fights: levels, and the evolve tree.
#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"

namespace {
void levels(GameConfigData& all) {
    int64_t total = 0;
    for (int level = 1; level <= 100; level++) {
        int64_t need = 60 + 30 * level + level * level / 2;  // the last one comes after three months of evenings
        total += need;
        add(all.player_level, level,
            {.id = level, .level = level, .xp_need = need, .xp_required = total,
             .reward = level == 1 ? "" : text(gold, ',', 200 + 50 * level, ';', level % 5 ? cash : stamina, level % 5 ? ",10" : ",30")});
    }
}

// One node after the other for gold, and beside every third a special one for awakening stones. It takes more than a month.
void evolveTree(GameConfigData& all) {
    struct Node {
        Text name, action;
        float amount;
        Text before, after = "";
    };
    constexpr Node plain[] = {{"锋芒", "addAtk", 5, "攻击+"}, {"体魄", "addHp", 50, "生命+"}, {"坚韧", "addDecDamage", 1, "每次受到的伤害-"}};
    constexpr Node special[] = {{"燃灯", "mulDamage", 0.04f, "伤害+", "%"}, {"长明", "mulHp", 0.04f, "生命上限+", "%"},
                                {"疾风", "mulCoolTime", -0.02f, "技能冷却-", "%"}};
    auto grant = [&](int id, const Node& node) {
        float shown = std::abs(node.amount);
        Text words = text(node.before, int(shown < 1 ? std::round(shown * 100) : shown), node.after);
        return effect(all, {.id = id, .name = node.name, .desc = words, .attachTarget = "hero", .actionType = node.action,
                            .actionParam1 = decimal(node.amount), .desc2 = "点亮后，每场战斗都有效"});
    };
    for (int n = 1; n <= 90; n++) {
        int price = 200 * n + 20 * n * n;
        Node node = plain[n % 3];
        if (n >= 14) {  // from here on what a node gives grows with its price
            if (n % 3 == 2) node = plain[1];  // so much armour would end the hits of small monsters
            node.amount = std::floor(node.amount * float(price) / 6000);
        }
        sm_evolve row{.typeId = n, .predicateId = grant(400000 + n, node), .needGold_unlock = price, .level = 1 + n / 2};
        if (n % 3 == 0) {
            int k = row.specificEvolveId = n / 3;
            row.specificPredicateId = grant(410000 + k, special[k % 3]);
            row.specificEvolveCost = text(awakeningStone, ',', 5 * k);
        }
        add(all.evolve, n, row);
    }
}
}  // namespace

void growth(GameConfigData& all) {
    levels(all);
    evolveTree(all);
}
