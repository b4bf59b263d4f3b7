// What a player gains outside of fights: levels, and the evolve tree.
#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"

namespace {
void levels(GameConfigData& all) {
    int64_t total = 0;
    for (int level = 1; level <= 60; level++) {
        int64_t need = 60 + 40 * level;
        total += need;
        add(all.player_level, level,
            sm_player_level{.id = level, .level = level, .xp_need = need, .xp_required = total,
                            .reward = level == 1 ? "" : text(gold, ',', 200 + 50 * level, ';', level % 5 ? stamina : cash, ",20")});
    }
}

// One node after the other for gold; beside every third one for awakening stones.
void evolveTree(GameConfigData& all) {
    struct Node {
        Text name, words, action;
        float amount;
    };
    constexpr Node nodes[] = {{"锋芒", "攻击+X", "addAtk", 5}, {"体魄", "生命+X", "addHp", 50}, {"坚韧", "每次受到的伤害-X", "addDecDamage", 1}};
    constexpr Node special[] = {{"燃灯", "伤害+X%", "mulDamage", 0.04f}, {"长明", "生命上限+X%", "mulHp", 0.04f}, {"疾风", "技能冷却-X%", "mulCoolTime", -0.02f}};
    auto grant = [&](int id, const Node& node, float amount) {
        Text words = sm_predicate::predicateDescDeal(node.words, {amount < 1 && amount > -1 ? std::abs(amount) * 100 : amount});
        return effect(all, {.id = id, .name = node.name, .desc = words, .attachTarget = "hero", .actionType = node.action,
                            .actionParam1 = decimal(amount), .desc2 = words});
    };
    for (int n = 1; n <= 45; n++) {
        sm_evolve row{.typeId = n, .predicateId = grant(400000 + n, nodes[n % 3], nodes[n % 3].amount), .needGold_unlock = 200 * n + 20 * n * n,
                      .level = 1 + n / 2};
        if (n % 3 == 0) {
            int k = row.specificEvolveId = n / 3;
            row.specificPredicateId = grant(410000 + k, special[k % 3], special[k % 3].amount);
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
