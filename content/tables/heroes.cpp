/*
 * Turns a short list of heroes into the rows that the game reads. A hero's place in the list
 * becomes its type number, and the ids of its rows, effects, shards and card are computed from
 * that. For each hero the loop adds one skill that presents the special, then a row for each star,
 * then the two items. Effects gather from star to star, so a higher star keeps what the lower ones
 * gave, while attack and hit points are worked out anew from the base values each time.
 */
#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"
#include "foundation/enums.hpp"

namespace {
constexpr int stars = 5;

struct Hero {
    Text name, rarity, picture, desc;
    int shards;  // that win him
    // Without the level: the row appends it, so 6011 becomes 6011001. Effects that change a skill
    // name it by this short number too.
    int skill;   // the hero's own, which fights offer to others too
    int attack, hp;
    // The chance is a fraction, 0.05 for five percent, unlike killsAtOnce, where 1 is one percent.
    float speed, heavy;  // chance of a heavy hit
    Text special;        // the common name of the effects
    // Only what differs is written here. The id, name and target are filled in on a copy when the
    // star is reached.
    sm_predicate effects[3];  // from the first, third and fifth star on
    float killsAtOnce = 0;          // percent of hits that kill at once, except bosses
};

// New heroes go last: one put in between would shift the type, and with it the ids, of all that
// follow.
const Hero heroKinds[] = {
    {"阿灯", "A", "Hero_1", "守灯人的徒弟，只学过添灯油。好在师父的枪自己会打。", 20, 6011, 100, 1000, 1, 0.05f, "灯心不灭",
     {{.desc = "火尖枪的伤害提高10%", .actionType = "mulSkillEffect", .actionParam1 = "6011", .actionParam2 = "Damage", .actionParam3 = "0.1"},
      {.desc = "倒下时以一半生命重燃一次", .actionType = "extraReliveTime", .actionParam1 = "1", .actionParam2 = "0.5", .actionParam3 = "5"},
      {.desc = "火尖枪多掷一支", .actionType = "addSkillEffect", .actionParam1 = "6011", .actionParam2 = "Bullet_num", .actionParam3 = "1"}}},
    {"霜娘", "A", "Hero_2", "霜枫岭的采药女。手太凉，没人肯让她把脉，她就熬姜汤。", 20, 6012, 95, 1050, 1, 0.05f, "寒意入骨",
     {{.desc = "玄冰锥的冷却缩短25%", .actionType = "mulSkillEffect", .actionParam1 = "6012", .actionParam2 = "CoolTime",
       .actionParam3 = "-0.25"},
      {.desc = "玄冰锥必定拖慢敌人", .actionType = "addSkillBuff", .actionParam1 = "6012", .actionParam2 = "7:100"},
      {.desc = "玄冰锥多射一枚", .actionType = "addSkillEffect", .actionParam1 = "6012", .actionParam2 = "Bullet_num", .actionParam3 = "1"}}},
    {"石墩", "A", "Hero_3", "修了三十年桥。那年发大水，少一根桥墩，他站过去顶了一夜。", 30, 6011, 75, 1250, 0.92f, 0.03f, "岿然不动",
     {{.desc = "每击败500个怪物，恢复3%的生命", .actionType = "recoverHpOnKillNumber", .actionParam1 = "500", .actionParam2 = "0.03"},
      {.desc = "生命低于40%时，受到的伤害减少30%", .actionType = "mulDecDamageWhenHpLittleThanX", .actionParam1 = "0.4",
       .actionParam2 = "0.3"},
      {.desc = "每击败300个怪物，得到一层护盾", .actionType = "addSheildOnKillNumber", .actionParam1 = "300", .actionParam2 = "1"}}},
    {"雷小满", "S", "Hero_4", "出生在雷雨夜的孩子。雷公打盹时，他替雷公打雷。", 50, 6009, 115, 1000, 1.05f, 0.08f, "替天打雷",
     {{.desc = "惊雷的伤害提高15%", .actionType = "mulSkillEffect", .actionParam1 = "6009", .actionParam2 = "Damage", .actionParam3 = "0.15"},
      {.desc = "惊雷多召一道落雷", .actionType = "addSkillEffect", .actionParam1 = "6009", .actionParam2 = "Bullet_num", .actionParam3 = "1"},
      {.desc = "击败大型怪物或首领后，三秒内不受伤害", .actionType = "addHeroBuffOnKillBossOrSpecial", .actionParam1 = "5"}}},
    {"白鹭", "S", "Hero_5", "能在水边站一整天，只出一剑。剑归了鞘，水才结冰。", 30, 6012, 120, 1100, 1.12f, 0.12f, "踏雪无痕",
     {{.desc = "玄冰锥的冷却缩短30%", .actionType = "mulSkillEffect", .actionParam1 = "6012", .actionParam2 = "CoolTime",
       .actionParam3 = "-0.3"},
      {.desc = "生命高于70%时，移动速度提高15%", .actionType = "mulSpeedWhenHpGreatThanX", .actionParam1 = "0.7", .actionParam2 = "0.15"},
      {.desc = "生命高于70%时，伤害提高20%", .actionType = "mulAtkWhenHpGreatThanX", .actionParam1 = "0.7", .actionParam2 = "0.2"}},
     1},
    {"老烟斗", "S", "Hero_6", "烟斗里装着一小撮太阳。别问哪来的，他能讲到天亮。", 60, 6011, 125, 1200, 0.96f, 0.08f, "再装一斗",
     {{.desc = "火尖枪的伤害提高15%", .actionType = "mulSkillEffect", .actionParam1 = "6011", .actionParam2 = "Damage", .actionParam3 = "0.15"},
      {.desc = "每场战斗可多刷新两次技能", .actionType = "extraSkillRefresh", .actionParam1 = "2"},
      {.desc = "在战斗中每升一级，有三成机会让火尖枪多掷一支，最多两支", .actionType = "extraBulletNum", .actionParam1 = "6011", .actionParam2 = "30",
       .actionParam3 = "1,2"}}},
    {"侯三棒", "S", "Hero_7", "花果林的猴子。每打三棒，一棒打妖怪，两棒打果子。", 20, 5001, 120, 1150, 1.08f, 0.08f, "越吃越快",
     {{.desc = "金箍棒的范围扩大30%", .actionType = "mulSkillEffect", .actionParam1 = "5001", .actionParam2 = "BulletSize", .actionParam3 = "0.3"},
      {.desc = "每吃一只鸡腿，移动速度提高5%，最多20%", .actionType = "mulSpeedAfterEatMeat", .actionParam1 = "0.05", .actionParam2 = "0.2"},
      {.desc = "金箍棒多扫一次", .actionType = "addSkillEffect", .actionParam1 = "5001", .actionParam2 = "Bullet_num", .actionParam3 = "1"}}},
};
// The first entry leads to star 2, hence the index star - 2 below. The first star costs the hero's
// own shards instead.
constexpr int toNext[stars - 1] = {20, 40, 60, 100};  // shards that bring a hero each further star
}  // namespace

void heroes(GameConfigData& all) {
    int type = 0;
    for (const Hero& hero : heroKinds) {
        type++;
        // Type 1 gets 9001001, and the division by 1000 below makes 9001 of it.
        int special = 9000001 + type * 1000;
        add(all.skills, special,
            {.id = special, .skillId = special, .typeId = special / 1000, .starLv = 1, .supperLv = 99, .name = hero.special,
             .icon = hero.picture, .desc = hero.effects[1].desc, .unlock_acc_id_new = "4:0"});
        // Lives outside the star loop so that it grows: one effect at stars 1 and 2, two at 3 and
        // 4, three at 5.
        std::string effects;
        for (int star = 1; star <= stars; star++) {
            if (star % 2) {
                // Integer division maps stars 1, 3 and 5 to effects 0, 1 and 2.
                sm_predicate does = hero.effects[star / 2];
                does.id = 220000 + type * 100 + star;
                does.name = hero.special;
                does.attachTarget = "hero";
                append(effects, ',', effect(all, does));
            }
            float grown = 1 + 0.15f * float(star - 1);
            // A copy, because the lines added to it hold for this star alone. In effects they
            // would pile up, and star 5 would still show the growth of star 2.
            std::string described = effects;
            // Such an effect has the action none and only carries words, since the numbers are
            // already in the row. Each goes to the front of the list, so the one described last is
            // read first.
            auto describe = [&](int id, Text words) {  // what the hero's columns do
                described = join(effect(all, {.id = id, .name = hero.special, .desc = words, .attachTarget = "hero", .actionType = "none"}), ',', described);
            };
            // The offsets 10 and 20 keep these ids apart from the real effects: type 5 at star 3
            // uses 220503, 220513 and 220523.
            if (hero.killsAtOnce > 0) describe(220020 + type * 100 + star, text(hero.killsAtOnce, "%的攻击直接击败怪物，首领除外"));
            if (star > 1) describe(220010 + type * 100 + star, text("自身的攻击和生命提高", 15 * (star - 1), "%"));
            int id = type * 100 + star;
            // The special skill is named from star 3 on, as its description is that of the effect
            // which starts there. At star 5 the factor is 1.6, so 1000 hit points become 1600;
            // fractions are cut off. The card is tied to the first star's row only.
            sm_hero row{.id = id, .typeID = type, .heroResID = type, .name = hero.name, .starLv = star, .rarity = hero.rarity,
                        .desc = hero.desc, .heroDebris_need = text(shard(type), ',', star == 1 ? hero.shards : toNext[star - 2]),
                        .skillId = hero.skill * 1000 + 1, .specific_skillId = star < 3 ? 0 : special,
                        .specific_skillDesc = hero.effects[1].desc, .img = hero.picture, .imgBig = text(hero.picture, "_Big"),
                        .attack = int(float(hero.attack) * grown), .speed = hero.speed, .hp = int(float(hero.hp) * grown),
                        .dec_demage = float(star - 1), .bigHit_rate = hero.heavy, .bigHit_Val = 1.5f, .instantKillMonsterRate = hero.killsAtOnce, .pickup_radius = 2,
                        .special_predicate = keep(described), .headImg = hero.picture, .roleCard = star == 1 ? heroCard(type) : 0,
                        .mulFightPower = 0.02f * float(star - 1)};
            add(all.hero, id, row);
            // Groups the star rows of a hero under its type, in rising order of stars.
            addTo(all.heroType_typeId, type, {row});
        }
        add(all.item, shard(type),
            {.typeId = shard(type), .name = text(hero.name, "碎片"), .icon = text(hero.picture, "_Shard"), .desc = text("集齐后可以唤来", hero.name, "，或提升星级"),
             .itemType = int(EnumItemType::HeroDebri), .pileNum = 9999, .quality = hero.rarity == "S" ? 5 : 4});
        add(all.item, heroCard(type),
            {.typeId = heroCard(type), .name = text(hero.name, "英雄卡"), .icon = hero.picture,
             .desc = text("立刻获得", hero.name, "。已经拥有的话，换成", hero.shards, "枚碎片"),
             .itemType = int(EnumItemType::RoleCard), .pileNum = 1, .quality = hero.rarity == "S" ? 5 : 4});
    }
}
