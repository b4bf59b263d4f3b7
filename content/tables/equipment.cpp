#include <cmath>

#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"

namespace {
constexpr int topQuality = 16;

// A piece has the effects up to its own quality.
struct Effect {
    int quality;
    sm_predicate does;
};
struct Set {
    Text name;
    int rarity;  // 2 is S
    Text pieces[positions];
    sm_predicate whole;  // for wearing a full set
    Effect effects[3];
};

const Set sets[] = {
    {"旅人", 1, {"旅人短枪", "旅人斗笠", "旅人手套", "旅人布衣", "旅人木坠", "旅人草鞋"},
     {.desc = "拾取范围扩大X", .actionType = "addHeroCollectRadius", .actionParam1 = "1"},
     {{4, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.04"}},
      {7, {.desc = "技能冷却缩短X%", .actionType = "mulCoolTime", .actionParam1 = "-0.03"}},
      {11, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.08"}}}},
    {"守灯人", 1, {"守灯人长枪", "守灯人毡帽", "守灯人护腕", "守灯人棉甲", "守灯人铜铃", "守灯人木屐"},
     {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.1"},
     {{4, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.04"}},
      {7, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.06"}},
      {11, {.desc = "对大型怪物和首领的伤害提高X%", .actionType = "mulSpecialAndBossDamage", .actionParam1 = "0.1"}}}},
    {"奔雷", 2, {"奔雷戟", "奔雷冠", "奔雷手甲", "奔雷战铠", "奔雷珠", "奔雷靴"},
     {.desc = "技能冷却缩短X%", .actionType = "mulCoolTime", .actionParam1 = "-0.12"},
     {{4, {.desc = "重击率提高X%", .actionType = "addBigHitRate", .actionParam1 = "0.03"}},
      {7, {.desc = "重击伤害提高X%", .actionType = "addBigHitVal", .actionParam1 = "0.2"}},
      {11, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.12"}}}},
    {"霜天", 2, {"霜天剑", "霜天盔", "霜天手套", "霜天甲", "霜天佩", "霜天履"},
     {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.25"},
     {{4, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.06"}},
      {7, {.desc = "持续回复的效果提高X%", .actionType = "mulHpRecover", .actionParam1 = "0.2"}},
      {11, {.desc = "对大型怪物和首领的伤害提高X%", .actionType = "mulSpecialAndBossDamage", .actionParam1 = "0.15"}}}},
};
constexpr Text setIcons[] = {"🎒", "🏮", "⚡", "❄️"};
constexpr Text positionIcons[] = {"🗡️", "🪖", "🧤", "🥋", "📿", "👢"};

int effectOf(GameConfigData& all, int id, sm_predicate does) {
    does.id = id;
    does.attachTarget = "hero,equip";
    return effect(all, does);
}

void kinds(GameConfigData& all) {
    int number = 0;
    for (const Set& set : sets) {
        number++;
        add(all.equip_suit, number,
            {.id = number, .typeId = number, .name = text(set.name, "套装"), .num = positions,
             .effect = text(effectOf(all, 210000 + number * 100, set.whole)), .desc = text("集齐六件", set.name, "装备"),
             .icon = setIcons[number - 1]});
        std::string effects;
        for (auto& [quality, does] : set.effects)
            effects += join(effects.empty() ? "" : ";", quality, ',', effectOf(all, 210000 + number * 100 + quality, does));
        Text list = keep(effects);
        for (int position = 1; position <= positions; position++)
            for (int quality = 1; quality <= 4; quality++) {
                int id = equipment(number, position, quality, set.rarity);
                Text name = set.pieces[position - 1], icon = text("Equip_", number * 10 + position);
                add(all.equip, id,
                    {.id = id, .typeId = id, .name = name, .qual = quality, .rarity = set.rarity, .position = position,
                     .icon = icon, .qual_predicateId = list, .suitId = number});
                add(all.item, id,
                    {.typeId = id, .name = name, .icon = icon, .desc = text(set.name, "套装的", positionNames[position - 1]),
                     .itemType = 101, .pileNum = 1, .quality = quality});
            }
    }
}

void levels(GameConfigData& all) {
    for (int rarity = 1; rarity <= 2; rarity++)
        for (int quality = 1; quality <= topQuality; quality++)
            for (int position = 1; position <= positions; position++) {
                float base = 9 * std::pow(1.25f, float(quality - 1)) * (rarity == 2 ? 1.25f : 1);
                int top = quality < 4 ? 5 + 5 * quality : 13 + 3 * quality;
                for (int level = 1; level <= top; level++) {
                    float amount = base * (1 + 0.25f * float(level - 1));
                    bool attack = position % 2;
                    // A reset returns what these rows say, so a price must not depend on the quality that a piece has by then.
                    add(all.equip_levelupgrade, text(rarity, '-', quality, '-', position, '-', level),
                        {.level = level, .rarity = rarity, .qual = quality, .posId = position,
                         .needGold = 40 * level + 4 * level * level, .needItemNum = 1 + level / 5,
                         .attckNum = attack ? int(amount) : 0, .hpNum = attack ? 0 : int(amount * 10)});
                }
                add(all.equip_power, text(rarity, '-', quality, '-', position),
                    {.rarity = rarity, .position = position, .qual = quality, .power = 0.005f * float(quality * rarity)});
            }
}

void composing(GameConfigData& all) {
    for (int quality = 1; quality < topQuality; quality++) {
        // Up to quality 3 two more of the same kind; then pieces of the same position, of the first quality of the band.
        int band = quality < 7 ? 4 : quality < 11 ? 7 : 11;
        Text condition = quality < 4 ? text("1,", quality, ",2") : text("2,", band, ',', 1 + (quality - band) / 2);
        add(all.equip_compose, quality, {.id = quality, .qual = quality, .compose_condition = condition});
    }
    for (int position = 1; position <= positions; position++) {
        Text name = positionNames[position - 1];
        add(all.equip_position, position,
            {.id = position, .name = name, .position = position, .icon = positionIcons[position - 1],
             .costTuzhiId = scroll(position)});
        add(all.item, scroll(position),
            {.typeId = scroll(position), .name = text(name, "图纸"), .icon = text("Blueprint_", position), .desc = text("用来提升", name, "的等级"),
             .itemType = 100, .pileNum = 9999, .quality = 2});
        for (int quality : {4, 7, 11})
            add(all.item, material(position, quality),
                {.typeId = material(position, quality), .name = text(name, "坯料"), .icon = "🧱",
                 .desc = text("合成时可以代替一件同品质的", name), .itemType = 901, .pileNum = 9999, .quality = quality});
    }
}
}  // namespace

void equipment(GameConfigData& all) {
    kinds(all);
    levels(all);
    composing(all);
}
