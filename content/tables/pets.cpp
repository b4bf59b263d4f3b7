// Pets: nine kinds in three camps. Each camp has its own skill.
#include "battle/kinds.hpp"
#include "content/tables/items.hpp"
#include "foundation/enums.hpp"

namespace {
// A breed's number is its place in the table plus one. pets() and eggs() count it along while they
// loop and areas() runs up to the table's size, so a new row reaches their tables without other
// changes.
struct Breed {
    Text name, desc;
    // Cast to int and lowered by one, it picks the row of campSkills.
    E_PetType camp;
    // Has to stay within 1 to 3: eggs() reads chances[rarity - 1], and levels() and petSkills()
    // write rows for these three only.
    int rarity;
};
constexpr Breed breeds[] = {  // new ones go last: players' pets know them by number
    {"玉兔", "从月亮上跳下来的，药臼也带在身边。", E_PetType::Dao, 1},
    {"玄猫", "夜里最黑的那一块，就是它。", E_PetType::Yao, 1},
    {"白象", "走得慢，怕踩着蚂蚁。", E_PetType::Fo, 1},
    {"仙鹤", "衔着一根松枝，替人守着长明灯。", E_PetType::Dao, 2},
    {"食铁兽", "只吃竹子。村里丢的铁锅，和它没关系。", E_PetType::Yao, 2},
    {"金狮", "打个哈欠，满山的妖怪都醒了。", E_PetType::Fo, 2},
    {"青龙", "还小，只肯盘在提灯的人身边。", E_PetType::Dao, 3},
    {"九尾狐", "每一条尾巴上，都点着一盏狐火。", E_PetType::Yao, 3},
    {"孔雀", "一开屏，灯蛾都扑错了方向。", E_PetType::Fo, 3},
};
constexpr int qualities = 10;
// The places in this list, 0 to 3, are the tiers that the rest of the code counts in. The arrays
// of Skill have one entry for each.
constexpr int tiers[] = {1, 4, 7, 10};  // the qualities at which its skill gets better
// Integer remainder groups the qualities in threes: 4, 5 and 6 all give 4, and 10 gives 10. The
// results are the same numbers as in tiers.
constexpr int firstOfTier(int quality) { return quality - (quality - 1) % 3; }

struct Skill {
    int type;
    Text name, icon;
    Text casts, bullets;  // with their number between them
    // Both are indexed by tier. The rate is a share, so 0.8 is shown to the player as 80%.
    float rate[4], size[4];
    int num[4];
    float cool, speed, seconds, interval;
};
// The order has to follow the values of E_PetType, because pets() looks a skill up by camp - 1 and
// nothing checks the match.
constexpr Skill campSkills[] = {  // by camp
    {TanSheLianHua, "弹射莲华", "🪷", "掷出", "朵莲花，在敌人之间弹来弹去",
     {0.8f, 0.9f, 1, 1.2f}, {1, 1, 1.1f, 1.3f}, {1, 2, 2, 3}, 1.6f, 6, 4, 0.25f},
    {BingCi, "冰刺", "IceAwls", "射出", "根冰刺，贯穿沿途所有敌人",
     {0.6f, 0.7f, 0.8f, 1}, {1, 1, 1.1f, 1.2f}, {1, 2, 3, 5}, 2.5f, 10, 1.2f, 0.12f},
    {XuanFeng, "旋风", "WhirlwindIcon", "放出", "道旋风，卷过沿途所有敌人",
     {0.5f, 0.6f, 0.7f, 0.9f}, {1, 1.15f, 1.3f, 1.6f}, {1, 1, 2, 3}, 1.8f, 3.5f, 3, 0.4f},
};
// Tiers count from 0 but the ids end in 1 to 4. petSkills() writes the rows and pets() refers to
// them through these same two functions, so a change here keeps both sides in step. For example,
// rarity 2 at tier 0 has the aid 2000201.
constexpr int skillOf(const Skill& skill, int tier) { return skill.type * 100 + tier + 1; }
constexpr int aidOf(int rarity, int tier) { return 2000000 + rarity * 100 + tier + 1; }

Text wordsOf(const Skill& skill, int tier) {
    // Rounded, not cut off: a float share times 100 can land just below the whole number, and
    // int() alone would then show one percent too few.
    return text(skill.casts, skill.num[tier], skill.bullets, "，伤害", int(std::round(skill.rate[tier] * 100)), "%");
}

// Pairs of quality,id: from each quality of `tiers` on, the pet has the skill with that id.
template <class Id>
Text byTier(Id id, int from = 0) {
    std::string words;
    // With aidOf and rarity 1 the pairs are 1,2000101 then 4,2000102 then 7,2000103 then
    // 10,2000104. A later `from` leaves out the first pairs.
    for (int tier = from; tier < 4; tier++) append(words, ';', tiers[tier], ',', id(tier));
    return keep(words);
}

// Fighting skills and aids go into the same table, so the ids of skillOf() must not run into the
// range of aidOf().
void petSkills(GameConfigData& all) {
    for (int tier = 0; tier < 4; tier++) {
        for (const Skill& skill : campSkills)
            add(all.pet_skills, skillOf(skill, tier),
                {.skillId = skillOf(skill, tier), .typeId = skill.type, .name = skill.name, .icon = skill.icon,
                 .desc = wordsOf(skill, tier), .atkRate = skill.rate[tier], .bullet_num = skill.num[tier],
                 .bullet_size = skill.size[tier], .prime_bullet_speed = 1, .bullet_speed = skill.speed,
                 .bullet_ejectInterval = skill.interval, .bullet_sustainTime = skill.seconds,
                 .bullet_hitType = "PassThrough", .coolTime = skill.cool});
        for (int rarity = 1; rarity <= 3; rarity++) {
            // Each step of rarity is worth as much as a tier: rarity 1 begins at 5%, rarity 2 at
            // 10%, and rarity 3 ends at 30% in the last tier.
            float share = 0.05f * float(rarity + tier);
            add(all.pet_skills, aidOf(rarity, tier),
                {.skillId = aidOf(rarity, tier), .typeId = 20001, .name = "助威", .icon = "🥁",
                 .desc = text("出战灵宠的伤害提高", int(std::round(share * 100)), "%"), .atkRate = share});
        }
    }
}

void levels(GameConfigData& all) {
    for (int rarity = 1; rarity <= 3; rarity++)
        for (int quality = 1; quality <= qualities; quality++) {
            // Rarity sets the base and quality adds to it: rarity 3 at quality 10 has 30 + 108 =
            // 138 attack and 300 + 1080 = 1380 hp.
            add(all.pet_attr, text(rarity, '-', quality),
                {.rarity = rarity, .qual = quality, .attack = 10 * rarity + 12 * (quality - 1), .inherit_attack = 100,
                 .addNum_attack = 2 + rarity, .hp = 100 * rarity + 120 * (quality - 1), .inherit_hp = 100,
                 .addNum_hp = 20 + 10 * rarity});
            // The highest level grows with quality, from 15 at quality 1 to 60 at quality 10. The
            // gains per level repeat the addNum_ values of the row above. The cost rises with
            // level and rarity: 4 lingzhi at level 1 of rarity 1.
            for (int level = 1; level <= 10 + 5 * quality; level++)
                add(all.pet_levelupgrade, text(rarity, '-', quality, '-', level),
                    {.level = level, .rarity = rarity, .qual = quality,
                     .costItem = text(lingzhi, ',', (1 + level) * (1 + rarity)), .attckNum = 2 + rarity,
                     .hpNum = 20 + 10 * rarity});
        }
    // Condition (1: the same kind), quality and number of the pets that it uses up: always the first quality of a colour, so that sixteen make a seventh.
    for (int quality = 1; quality < qualities; quality++)
        add(all.pet_compose, quality,
            {.qual = quality, .compose_condition = text("1,", firstOfTier(quality), ',', quality < 7 ? 1 : 2)});
}

// Where pets explore: up to output_num hours, each with its reward.
void areas(GameConfigData& all) {
    // Read by area - 1, so the list must be as long as the loop over the areas.
    constexpr Text names[] = {"竹海深处", "古寺后山", "霜枫林"};
    for (int area = 1; area <= 3; area++)
        for (int level = 1; level <= 5; level++) {
            sm_pet_area row;
            row.areaId = area, row.level = level, row.name = names[area - 1];
            row.output_num = 8 + 2 * level, row.output_time = 3600;
            // Area 1 at level 1 gives 150 gold and 1 lingzhi, area 3 at level 5 gives 550 and 5.
            // The halves of the level are cut off, so the number of pets below goes 1, 2, 2, 3, 3.
            row.reward_fixed = text(gold, ',', 100 * area + 50 * level, ';', lingzhi, ',', area + level / 2);
            row.dispatchPetNum = 1 + level / 2;
            // The factor level - 1 makes the first level of an area cost no gold. The player level
            // needed is the same in all three areas.
            row.unlockArea_userLv = 3 * level, row.unlockArea_gold = 2000 * area * (level - 1);
            add(all.pet_area_level, text(area, '-', level), row);
            // The finished row is stored twice, by area and level and in the group of its area, so
            // every field has to be set before these two calls.
            addTo(all.pet_area, area, row);
        }
    for (int kind = 1; kind <= int(std::size(breeds)); kind++)
        for (int quality = 1; quality <= qualities; quality++)  // percent of the area's reward
            add(all.pet_exploreoutput, text(pet(kind), '-', quality),
                {.typeId = pet(kind), .qual = quality, .exploreOutput = text(90 + 10 * quality)});
}

// Each egg gets a row for hatching and one as an item, both under the id egg(n).
void eggs(GameConfigData& all) {
    struct Egg {
        Text name, icon, desc;
        int minutes, price;
        // The number is written for each kind of that rarity, not shared out among them. With
        // three breeds of each rarity, those of the first egg add up to 300, not 100.
        int chances[3];  // by rarity
    };
    constexpr Egg eggs[] = {{"山野灵卵", "🥚", "在灵宠窝里孵上半小时", 30, 15, {80, 18, 2}},
                            {"月华灵卵", "🪺", "在灵宠窝里孵上一小时", 60, 60, {30, 60, 10}},
                            {"山海灵卵", "🐣", "在灵宠窝里孵上四小时", 240, 160, {0, 50, 50}}};
    int n = 0;
    for (const Egg& row : eggs) {
        n++;
        std::string pets;
        for (int kind = 1; const Breed& pet : breeds) {
            int chance = row.chances[pet.rarity - 1];
            // A chance of 0 leaves the kind out of the list, so the third egg names only kinds 4
            // to 9. The :: is needed because the loop variable hides the function pet().
            if (chance) append(pets, ';', ::pet(kind), ',', chance);
            // Counted by hand, so a `continue` placed above this line would give the later breeds
            // a wrong number.
            kind++;
        }
        add(all.pet_egg, egg(n),
            {.typeId = egg(n), .breedTs = row.minutes * 60, .fastBreed_cost = text(row.price), .reward = keep(pets),
             .desc = row.desc, .icon = row.icon});
        add(all.item, egg(n),
            {.typeId = egg(n), .name = row.name, .icon = row.icon, .desc = row.desc,
             .itemType = int(EnumItemType::PetEgg), .pileNum = 9999, .quality = 2 + n});
    }
}
}  // namespace

void pets(GameConfigData& all) {
    petSkills(all);
    levels(all);
    eggs(all);
    areas(all);
    int kind = 0;
    for (const Breed& row : breeds) {
        int id = pet(++kind);
        const Skill& skill = campSkills[int(row.camp) - 1];
        Text picture = text("Pet_", kind);
        // The rarest pets start at the second tier. The item below shows this quality and
        // describes the skill that goes with it.
        int quality = row.rarity == 3 ? 4 : 1;  // when it hatches
        // Used twice below: fightSkillId lists all four tiers, while qual_predicateId starts at
        // tier 1 and so has only the improvements, from quality 4 on.
        auto fights = [&](int tier) { return skillOf(skill, tier); };
        add(all.pet, id,
            {.typeId = id, .type = kind, .name = row.name, .petType = int(row.camp), .rarity = row.rarity,
             .desc = row.desc, .icon = picture, .image = picture, .qual_predicateId = byTier(fights, 1),
             .fightSkillId = byTier(fights),
             .supportSkillId = byTier([&](int tier) { return aidOf(row.rarity, tier); }),
             .addDamagePer5Level = 0.04f + 0.02f * float(row.rarity)});
        // The comparison serves as the tier: false is 0 for quality 1, true is 1 for quality 4. It
        // can't give more than 1, so a pet that starts at quality 7 or above would need another
        // way to find its tier.
        add(all.item, id,
            {.typeId = id, .name = row.name, .icon = picture, .desc = text(row.desc, "\n出战时：", wordsOf(skill, quality >= tiers[1])),
             .itemType = int(EnumItemType::Pet), .pileNum = 1, .quality = quality});
    }
    // The food that levels() charges and areas() gives as a reward.
    add(all.item, lingzhi,
        {.typeId = lingzhi, .name = "灵芝", .icon = "🍄", .desc = "灵宠最爱吃的，吃了就会长大",
         .itemType = int(EnumItemType::LingZhi), .pileNum = 9999, .quality = 3});
}
