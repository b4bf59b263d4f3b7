#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"
#include "foundation/enums.hpp"

namespace {
constexpr int qualities = 7;

// What gems roll. Gems whose effects share a key count as one bonus. New ones go last: players' gems know them by number.
struct Bonus {
    Text key, words, action;
    float each;  // a quality
    Text fits;   // positions. Each needs at least five bonuses: a piece has up to five slots and takes each bonus once
    Text below = "";  // the share of hit points below which it acts
};
constexpr Bonus bonuses[] = {
    // The game replaces X by the number. Where that would show a fraction, # is replaced here.
    {"atk", "攻击+X", "addAtk", 4, "1,3,5"},
    {"hp", "生命+X", "addHp", 40, "2,4,6"},
    {"damage", "伤害+X%", "mulDamage", 0.01f, "1,3,5"},
    {"boss", "对大型怪物和首领的伤害+X%", "mulSpecialAndBossDamage", 0.02f, "1,3,5"},
    {"crit", "重击率+X%", "addBigHitRate", 0.01f, "1,3,5"},
    {"cool", "技能冷却-X%", "mulCoolTime", -0.01f, "1,3,5"},
    {"life", "生命上限+X%", "mulHp", 0.01f, "2,4,6"},
    {"food", "鸡腿的恢复效果+X%", "mulEatFood", 0.05f, "2,4,6"},
    {"pick", "拾取距离+X步", "addHeroCollectRadius", 0.25f, "6"},  // rounded up: a hero's reach is a whole number
    {"guard", "受到的伤害-#%", "mulDecDamage", 0.01f, "2,4,6"},
    {"fury", "生命低于一半时，伤害+#%", "mulAtkWhenHpLittleThanX", 0.02f, "1,3,5", "0.5"},
    {"spring", "在战斗中每升一级，恢复#%的生命", "recoverHPOnLevelUP", 0.01f, "2,4,6"},
};
}  // namespace

void gems(GameConfigData& all) {
    int number = 0;
    for (const Bonus& bonus : bonuses) {
        number++;
        for (int quality = 1; quality <= qualities; quality++) {
            float amount = bonus.each * float(quality);
            std::string words = bonus.words.str();
            if (size_t at = words.find('#'); at != words.npos) words.replace(at, 1, join(int(std::round(amount * 100))));
            if (bonus.key == "pick") amount = std::ceil(amount);
            sm_predicate does{.id = 300000 + number * 100 + quality, .desc = keep(words), .attachTarget = "gem", .actionType = bonus.action,
                              .actionParam1 = decimal(amount), .uniqueKey = bonus.key, .qual = quality, .positions = bonus.fits};
            if (!bonus.below.empty()) does.actionParam2 = std::exchange(does.actionParam1, bonus.below);
            effect(all, does);
        }
    }
    for (int position = 1; position <= positions; position++)
        for (int quality = 1; quality <= qualities; quality++) {
            int id = gem(position, quality);
            add(all.gem, id,
                {.id = id, .typeId = id, .position = position, .qual = quality,
                 .synthesis = quality == 1 ? "" : text(position, '_', quality - 1, "_3")});
            add(all.item, id,
                {.typeId = id, .name = text(positionNames[position - 1], "宝石"), .icon = text("Gem_", quality, "_Icon"),
                 .desc = text("镶嵌在史诗品质以上的", positionNames[position - 1], "上"),
                 .itemType = int(EnumItemType::Gem), .pileNum = 1, .quality = quality});
        }
    for (int quality = 4; quality <= 16; quality++)
        add(all.gem_slotposition, quality,
            {.id = quality, .qual = quality, .initNum_slot = quality < 7 ? 1 : quality < 11 ? 2 : 3, .buyNum_slot = 2,
             .cost = text(cash, ",100;", cash, ",300")});
}
