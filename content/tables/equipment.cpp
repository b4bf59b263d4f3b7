/*
 * Builds the tables for equipment: sets, pieces, their effects, the values and prices of each
 * level, and what composing asks for. The constant sets are the source for kinds(), which stores
 * each predicate and writes its id into the rows that use it. levels() and composing() work from
 * formulas instead, and share only the ranges of quality and position with the sets. composing()
 * also looks up the main gates in the same GameConfigData, so those must be there before
 * equipment() runs.
 */
#include <cmath>

#include "content/tables/economy/economy.hpp"
#include "content/tables/effects.hpp"
#include "content/tables/monsters.hpp"
#include "foundation/enums.hpp"

namespace {
constexpr int topQuality = 16;

// A piece has the effects up to its own quality.
struct Effect {
    int quality;
    // Written without id and attachTarget, as are the other predicates of a set; effectOf() fills
    // in both.
    sm_predicate does;
};
// The sets below are filled in by the order of these fields, not by name. Swapping two of the same
// type, such as pieces and tales, would still compile and mix up the texts.
struct Set {
    Text name, icon;
    int rarity;  // 2 is S
    Text pieces[positions];
    Text tales[positions];  // what is told of each piece
    sm_predicate whole;  // for wearing a full set
    Effect effects[3];
    sm_predicate ways[positions];  // one for each piece from quality 3 on: a way to play, not only a number
};

// Where a text states its numbers, they must be changed together with the parameters: 1% for every
// 100 monsters up to 15% is "100", "0.01", "0.15". A parameter may also be an id: "12" after a
// hurt is the buff that gives 20% speed for three seconds.
const Set sets[] = {  // new ones go last: players' pieces know them by number
    {"旅人", "🎒", 1, {"旅人短枪", "旅人斗笠", "旅人手套", "旅人布衣", "旅人木坠", "旅人草鞋"},
     {"赶路时当拐杖，赶狼时当枪。", "漏雨的那边，朝后戴。", "五个指头，补过六回。",
      "口袋很多，没有一个装过钱。", "刻的是兰草，磨久了像韭菜。", "一双能走三座山，第四座光脚。"},
     {.desc = "经验和金币的拾取距离增加50%", .actionType = "addHeroCollectRadius", .actionParam1 = "1"},
     {{4, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.04"}},
      {7, {.desc = "技能冷却缩短X%", .actionType = "mulCoolTime", .actionParam1 = "-0.03"}},
      {11, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.08"}}},
     {{.desc = "每击败100个怪物，伤害提高1%，最多15%", .actionType = "addDamageOnKillNumber", .actionParam1 = "100", .actionParam2 = "0.01",
       .actionParam3 = "0.15"},
      {.desc = "在战斗中每升一级，恢复3%的生命", .actionType = "recoverHPOnLevelUP", .actionParam1 = "0.03"},
      {.desc = "生命低于40%时，技能冷却缩短15%", .actionType = "mulCoolDownWhenHpLittleThanX", .actionParam1 = "0.4", .actionParam2 = "-0.15"},
      {.desc = "每击败150个怪物，受到的伤害减少1%，最多10%", .actionType = "addDecDamageOnKillNumber", .actionParam1 = "150",
       .actionParam2 = "0.01", .actionParam3 = "0.1"},
      {.desc = "每吃一只鸡腿，生命恢复的效果提高5%，最多25%", .actionType = "mulRecoverHpAfterEatMeat", .actionParam1 = "0.05", .actionParam2 = "0.25"},
      {.desc = "受伤后三秒内，移动速度提高20%", .actionType = "addBuffAfterHurt", .actionParam1 = "12"}}},
    {"守灯人", "🏮", 1, {"守灯人长枪", "守灯人毡帽", "守灯人护腕", "守灯人棉甲", "守灯人铜铃", "守灯人木屐"},
     {"平时只拿它把灯挂高些。", "帽檐燎了个洞，他说透气。", "浸了几十年灯油，洗不掉了。",
      "还有一件更厚的，他带上山了。", "从前摇一声，渡口就有人应。", "鞋底磨偏了，他总往灯那边走。"},
     {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.1"},
     {{4, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.04"}},
      {7, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.06"}},
      {11, {.desc = "对大型怪物和首领的伤害提高X%", .actionType = "mulSpecialAndBossDamage", .actionParam1 = "0.1"}}},
     {{.desc = "在战斗中每升三级，伤害提高2%，最多12%", .actionType = "mulDamageByLevel", .actionParam1 = "3", .actionParam2 = "0.02",
       .actionParam3 = "0.12"},
      {.desc = "受到致命伤时，两秒内不会倒下，每场一次", .actionType = "extraInvincibleOnDeath", .actionParam1 = "2"},
      {.desc = "生命低于40%时，技能范围扩大15%", .actionType = "mulAtkRangeWhenHpLittleThanX", .actionParam1 = "0.4", .actionParam2 = "0.15"},
      {.desc = "护盾破碎后，两秒内不受伤害", .actionType = "setPlayerSheildProtectTime", .actionParam1 = "2"},
      {.desc = "每击败150个怪物，得到一层护盾", .actionType = "addSheildOnKillNumber", .actionParam1 = "150", .actionParam2 = "1"},
      {.desc = "生命低于40%时，技能持续时间延长20%", .actionType = "mulBulletSustainWhenHpLittleThanX", .actionParam1 = "0.4",
       .actionParam2 = "0.2"}}},
    {"奔雷", "⚡", 2, {"奔雷戟", "奔雷冠", "奔雷手甲", "奔雷战铠", "奔雷珠", "奔雷靴"},
     {"雷公借出去的，忘了借给谁。", "摘下来半天，头发还竖着。", "别戴着它拍人肩膀。",
      "雨天穿它，离树远一点。", "贴着耳朵听，里面在下雨。", "人到了，脚步声还在路上。"},
     {.desc = "技能冷却缩短X%", .actionType = "mulCoolTime", .actionParam1 = "-0.12"},
     {{4, {.desc = "重击率提高X%", .actionType = "addBigHitRate", .actionParam1 = "0.03"}},
      {7, {.desc = "重击伤害提高X%", .actionType = "addBigHitVal", .actionParam1 = "0.2"}},
      {11, {.desc = "伤害提高X%", .actionType = "mulDamage", .actionParam1 = "0.12"}}},
     {{.desc = "2%的攻击化为圣击，造成十倍伤害", .actionType = "addSantHitRate", .actionParam1 = "0.02"},
      {.desc = "每场战斗开始时，多选一个技能", .actionType = "extraSkillSelect", .actionParam1 = "1"},
      {.desc = "每击败100个怪物，技能冷却缩短1%，最多12%", .actionType = "addSkillCooldownOnKillNumber", .actionParam1 = "100",
       .actionParam2 = "-0.01", .actionParam3 = "-0.12"},
      {.desc = "受伤后获得惊雷，直到战斗结束", .actionType = "releaseSkillAfterHurt", .actionParam1 = "6009001"},
      {.desc = "在战斗中每升一级，技能伤害提高1%，最多15%", .actionType = "extraAtkByLvl", .actionParam1 = "0", .actionParam2 = "1",
       .actionParam3 = "15"},
      {.desc = "每击败80个怪物，三秒内移动速度提高20%", .actionType = "addHeroBuffOnKillNumber", .actionParam1 = "80", .actionParam2 = "12"}}},
    {"霜天", "❄️", 2, {"霜天剑", "霜天盔", "霜天手套", "霜天甲", "霜天佩", "霜天履"},
     {"一出鞘，满桌的茶都凉了。", "专治头脑发热。", "捧过雪，雪没有化。",
      "外面结着霜，里面是暖的。", "封着一片没落地的雪。", "走过的路，第二天能滑冰。"},
     {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.25"},
     {{4, {.desc = "生命上限提高X%", .actionType = "mulHp", .actionParam1 = "0.06"}},
      {7, {.desc = "持续恢复的效果提高X%", .actionType = "mulHpRecover", .actionParam1 = "0.2"}},
      {11, {.desc = "对大型怪物和首领的伤害提高X%", .actionType = "mulSpecialAndBossDamage", .actionParam1 = "0.15"}}},
     {{.desc = "生命低于50%时，伤害提高25%", .actionType = "mulAtkWhenHpLittleThanX", .actionParam1 = "0.5", .actionParam2 = "0.25"},
      {.desc = "恢复生命后获得玄冰锥，直到战斗结束", .actionType = "releaseSkillAfterRecoverHP", .actionParam1 = "6012001"},
      {.desc = "吃下鸡腿后获得霜星坠，直到战斗结束", .actionType = "releaseSkillAfterEatMeat", .actionParam1 = "6017001"},
      {.desc = "受到致命伤时，三秒内不会倒下，每场一次", .actionType = "extraInvincibleOnDeath", .actionParam1 = "3"},
      {.desc = "在战斗中每升一级，恢复4%的生命", .actionType = "recoverHPOnLevelUP", .actionParam1 = "0.04"},
      {.desc = "受伤后五秒内，伤害提高20%", .actionType = "addBuffAfterHurt", .actionParam1 = "13"}}},
};

// Takes the predicate by value, because the sets are constant and the id and target are set on the
// copy.
int effectOf(GameConfigData& all, int id, sm_predicate does) {
    does.id = id;
    does.attachTarget = "hero,equip";
    return effect(all, does);
}

// A set's number is its place in the list, counted from 1. It goes into the ids of its predicates
// and pieces and into the icon names.
void kinds(GameConfigData& all) {
    int number = 0;
    for (const Set& set : sets) {
        number++;
        add(all.equip_suit, number,
            {.id = number, .typeId = number, .name = text(set.name, "套装"), .num = positions,
             .effect = text(effectOf(all, 210000 + number * 100, set.whole)), .desc = text("集齐六件", set.name, "装备"),
             .icon = set.icon});
        // Built once for each set, before the positions, since all its pieces share these effects.
        // The first set gets the pairs 4,210104 and 7,210107 and 11,210111; its own id 210100 is
        // the effect of the full set. Two effects of one set therefore can't have the same
        // quality.
        std::string effects;
        for (auto& [quality, does] : set.effects)
            append(effects, ';', quality, ',', effectOf(all, 210000 + number * 100 + quality, does));
        for (int position = 1; position <= positions; position++) {
            // The ways have a range of their own: 211101 for the first piece of set 1, 211406 for
            // the sixth of set 4. The two ranges stay apart up to ten sets; the quality 4 effect
            // of an eleventh would be 211104, which is the way of set 1's fourth piece.
            int way = effectOf(all, 211000 + number * 100 + position, set.ways[position - 1]);
            Text list = text("3,", way, ';', effects);
            for (int quality = 1; quality <= 4; quality++) {
                // One id serves both tables, so a piece is found under the same number as
                // equipment and as an item.
                int id = equipment(number, position, quality, set.rarity);
                Text name = set.pieces[position - 1], icon = text("Equip_", number * 10 + position);
                add(all.equip, id,
                    {.id = id, .typeId = id, .name = name, .qual = quality, .rarity = set.rarity, .position = position,
                     .icon = icon, .qual_predicateId = list, .suitId = number});
                add(all.item, id,
                    {.typeId = id, .name = name, .icon = icon, .desc = set.tales[position - 1],
                     .itemType = int(EnumItemType::Equip), .pileNum = 1, .quality = quality});
            }
        }
    }
}

// Writes a row for each level that a rarity, quality and position can reach. The keys are these
// numbers joined by dashes, so 2-4-1-5 is level 5 of an S piece of quality 4 in position 1.
void levels(GameConfigData& all) {
    for (int rarity = 1; rarity <= 2; rarity++)
        for (int quality = 1; quality <= topQuality; quality++)
            for (int position = 1; position <= positions; position++) {
                // Each quality is worth a quarter more than the one below, and rarity 2 counts
                // like one quality more: an S piece of quality 4 starts from 9 * 1.25^4, about
                // 21.97.
                float base = 9 * std::pow(1.25f, float(quality - 1)) * (rarity == 2 ? 1.25f : 1);
                // The highest level is 10, 15 and 20 for the first three qualities, then 25 for
                // quality 4 and three more for each further one, up to 61 for quality 16.
                int top = quality < 4 ? 5 + 5 * quality : 13 + 3 * quality;
                for (int level = 1; level <= top; level++) {
                    // Grows by a quarter of the base with each level, not of the level before. At
                    // level 5 the 21.97 has doubled to 43.9, which gives 43 attack, or 439 health,
                    // as that is multiplied by ten before it is cut to a whole number.
                    float amount = base * (1 + 0.25f * float(level - 1));
                    // Positions 1, 3 and 5 give attack, and 2, 4 and 6 give health.
                    bool attack = position % 2;
                    // A reset pays back what these rows say, so a price must not depend on the quality, which may have risen since.
                    add(all.equip_levelupgrade, text(rarity, '-', quality, '-', position, '-', level),
                        {.level = level, .rarity = rarity, .qual = quality, .posId = position,
                         .needGold = 40 * level + 4 * level * level, .needItemNum = 1 + level / 5,
                         .attckNum = attack ? int(amount) : 0, .hpNum = attack ? 0 : int(amount * 10)});
                }
                // Stands outside the loop over levels, because power depends on quality and rarity
                // alone: 0.005 for the plainest piece, 0.16 for quality 16 of rarity 2.
                add(all.equip_power, text(rarity, '-', quality, '-', position),
                    {.rarity = rarity, .position = position, .qual = quality, .power = 0.005f * float(quality * rarity)});
            }
}

// Of the gates whose bosses leave equipment for a position, the last leaves the best.
const sm_gate& gateThatLeaves(const GameConfigData& all, int position) {
    const sm_gate* best = nullptr;
    // leftByBoss() counts positions from 0, the tables from 1. A later match replaces an earlier
    // one, so the result depends on the order of the gates.
    for (const sm_gate* gate : mainGates(all))
        if (leftByBoss(gate->gateNum) == position - 1) best = gate;
    // Needs at least one match: for each position some main gate must leave equipment.
    return *best;
}

void composing(GameConfigData& all) {
    // Stops below the top quality, as each row tells how to get from its quality to the next.
    for (int quality = 1; quality < topQuality; quality++) {
        // Up to quality 3 two more of the same kind; then pieces of the same position, of the first quality of the band.
        int band = quality < 7 ? 4 : quality < 11 ? 7 : 11;
        // Quality 2 asks for "1,2,2". In the band from 4, qualities 4 and 5 ask for "2,4,1" and 6
        // for "2,4,2"; from 7 on, 7 and 8 need one piece, 9 and 10 need two.
        Text condition = quality < 4 ? text("1,", quality, ",2") : text("2,", band, ',', quality < band + 2 ? 1 : 2);
        add(all.equip_compose, quality, {.id = quality, .qual = quality, .compose_condition = condition});
    }
    for (int position = 1; position <= positions; position++) {
        Text name = positionNames[position - 1];
        const sm_gate& gate = gateThatLeaves(all, position);
        // The id is the position of the piece, while the field named position takes the number of
        // the gate to fight for it. The icons 41 to 46 are those of the fourth set's pieces.
        add(all.equip_position, position,
            {.id = position, .name = name, .position = gate.gateNum, .desc = text("去第", gate.gateNum, "关攒", name), .icon = text("Equip_", 40 + position),
             .costTuzhiId = blueprint(position)});
        add(all.item, blueprint(position),
            {.typeId = blueprint(position), .name = text(name, "图纸"), .icon = text("Blueprint_", position), .desc = text("用来提升", name, "的等级"),
             .itemType = int(EnumItemType::Tuzhi), .pileNum = 9999, .quality = 2});
        // These are the first qualities of the three bands above, the only ones a condition asks
        // for from quality 4 on. If a band moves, its material must move with it.
        for (int quality : {4, 7, 11})
            add(all.item, material(position, quality),
                {.typeId = material(position, quality), .name = text(name, "坯料"), .icon = text("Material_", position),
                 .desc = text("合成时可以代替同品质的", name),
                 .itemType = int(EnumItemType::ComposeMaterial_Equip), .pileNum = 9999, .quality = quality});
    }
}
}  // namespace

// None of the three reads what another writes.
void equipment(GameConfigData& all) {
    kinds(all);
    levels(all);
    composing(all);
}
