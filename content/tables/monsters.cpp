#include "content/tables/monsters.hpp"

#include <cmath>

#include "content/tables/tables.hpp"

namespace {
enum Type { Small = 1, Big, Boss, Runner, Vanishing, Exploding };

// Stats at strength 0.
struct Kind {
    Foe foe;
    Text name;
    Type type;
    float scale, speed;
    int hp, attack;
    Text drops;            // item:percent,…
    float pushed = 1;      // knock-back factor
    Text skills = "";
    float range = 0;       // distance at which it uses them
    int shields = 0;
};

// Experience gems: 7 is worth one point, 8 three, 9 ten, 10 fifty. 1 to 3 are coins, 13 a chicken leg, 103 a skill box.
constexpr Kind kinds[] = {
    {Moth, "灯蛾", Small, 0.8f, 1.7f, 45, 6, "7:100"},
    {Rat, "夜鼠", Small, 0.9f, 1.4f, 70, 8, "7:100"},
    {Toad, "蛙卒", Small, 1, 1.1f, 130, 10, "1:6,7:100"},
    {Wolf, "饿狼", Small, 1.1f, 1.9f, 90, 10, "1:6,7:100"},
    {Bat, "幽蝠", Small, 0.8f, 2.2f, 50, 7, "7:100"},
    {Snake, "青蛇", Small, 1, 1.3f, 90, 8, "8:60,7:100", 1, "101", 4.5f},
    {Spider, "竹蛛", Small, 0.9f, 1.8f, 65, 8, "7:100"},
    {Ghost, "游魂", Small, 1, 1.5f, 75, 9, "1:8,7:100", 0.5f},
    {Skull, "枯骨", Small, 1, 1.3f, 80, 10, "1:8,7:100", 1, "", 0, 1},
    {Scorpion, "沙蝎", Small, 1, 1.4f, 80, 9, "8:60,7:100", 1, "102", 4.5f},
    {Fox, "雪狐", Small, 1, 2.1f, 75, 9, "1:8,7:100"},
    {Snowman, "冰傀", Small, 1.15f, 1, 160, 13, "8:60,7:100", 0.4f, "", 0, 1},
    {Umbrella, "纸伞怪", Small, 1, 1.6f, 70, 8, "1:8,7:100"},
    {Deer, "惊鹿", Runner, 1.2f, 5, 120, 16, "8:100", 0.3f},
    {Ox, "火牛", Runner, 1.4f, 4.5f, 240, 22, "9:60,8:100", 0},
    {Mist, "雾妖", Vanishing, 1.1f, 2, 110, 9, "8:100", 1, "103", 5},
    {Cracker, "爆竹精", Exploding, 0.9f, 2, 70, 18, "8:60,7:100", 1, "9001", 1.3f},
    {Pot, "火油罐", Exploding, 1.1f, 1.5f, 140, 26, "8:100", 0.6f, "9001", 1.5f},

    {Turtle, "石龟", Big, 1.1f, 0.9f, 1500, 20, "9:100,13:15,301:20", 0.1f, "", 0, 2},
    {Boar, "铁鬃野猪", Big, 1.1f, 1.3f, 1200, 22, "9:100,13:15,301:20", 0.2f, "111", 6},
    {Ape, "山魈", Big, 1.15f, 1.3f, 1300, 22, "9:100,13:15,301:20", 0.2f, "112", 5},
    {Tree, "枯树精", Big, 1.2f, 0.8f, 1800, 24, "9:100,13:15,301:20", 0, "114", 7},

    {WillowWitch, "雾柳姥姥", Boss, 1, 1, 900, 22, "10:100,103:100,301:100,2:100", 0, "201,202", 7},
    {MoonToad, "吞月蛙", Boss, 1.1f, 1, 900, 24, "10:100,103:100,301:100,2:100", 0, "203,202", 7},
    {WolfKing, "啸月狼王", Boss, 1.1f, 1.7f, 1000, 26, "10:100,103:100,301:100,3:100", 0, "204,205", 8},
    {Parasols, "百灯娘子", Boss, 1, 1.2f, 950, 24, "10:100,103:100,301:100,2:100", 0, "201,206", 8},
    {SpiderQueen, "千丝蛛母", Boss, 1.2f, 1.2f, 1000, 26, "10:100,103:100,301:100,2:100", 0, "207,204", 8},
    {BellSpirit, "沉钟之灵", Boss, 1.2f, 0.9f, 1100, 28, "10:100,103:100,301:100,3:100", 0, "208,201,206", 9},
    {SandGeneral, "赤砂蝎将", Boss, 1.2f, 1.4f, 1050, 28, "10:100,103:100,301:100,2:100", 0, "204,207", 8},
    {FrostElk, "霜角鹿君", Boss, 1.2f, 1.5f, 1100, 28, "10:100,103:100,301:100,2:100", 0, "205,208", 8},
    {LampEater, "吞灯兽", Boss, 1.2f, 1.2f, 1100, 28, "10:100", 0, "201,203,204", 9},
    {LampEaterTrue, "吞灯兽（真身）", Boss, 1.4f, 1.5f, 1300, 32, "10:100,103:100,301:100,3:100", 0, "205,207,208,206", 9},
};

void skills(GameConfigData& all) {
    for (const sm_monster_Skill& skill : {
             // A spit; three spits; the mist's slow orbs.
             sm_monster_Skill{.skillId = 101, .skillType = 1, .atkRate = 1, .bullet_res = 11011, .bullet_num = 1, .bullet_size = 0.6f,
                              .bullet_speed = 4, .bullet_sustainTime = 3, .bullet_hitType = "Dispear", .bullet_destructible = 1,
                              .bullet_damageTimes = 1, .bullet_RotateToDirection = 1, .waves = 1, .waveInterval = 0.4f, .coolTime = 2.4f},
             sm_monster_Skill{.skillId = 102, .skillType = 1, .atkRate = 1, .bullet_res = 11011, .bullet_num = 3, .bullet_size = 0.6f,
                              .bullet_speed = 4, .bullet_ejectAngle = 18, .bullet_sustainTime = 3, .bullet_hitType = "Dispear",
                              .bullet_destructible = 1, .bullet_damageTimes = 1, .bullet_RotateToDirection = 1, .waves = 1,
                              .waveInterval = 0.4f, .coolTime = 3},
             sm_monster_Skill{.skillId = 103, .skillType = 1, .atkRate = 1.5f, .bullet_res = 11012, .bullet_num = 5, .bullet_size = 0.8f,
                              .bullet_speed = 2.5f, .bullet_ejectAngle = 25, .bullet_sustainTime = 4, .bullet_hitType = "Dispear",
                              .bullet_destructible = 1, .bullet_damageTimes = 1, .waves = 1, .waveInterval = 0.5f, .coolTime = 3},
             // What a self-exploding monster leaves. Its template goes by this skill's id.
             sm_monster_Skill{.skillId = 9001, .atkRate = 1, .bullet_res = 9001, .bullet_explodeRange = 1.8f, .bullet_damageTimes = 1},

             // Big monsters: a charge, a leap with its blast, lightning.
             sm_monster_Skill{.skillId = 111, .warning_size = 1, .warning_show = 1, .skillType = 2, .atkRate = 1, .bullet_size = 9,
                              .bullet_speed = 8, .waves = 1, .waveInterval = 0.3f, .coolTime = 3},
             sm_monster_Skill{.skillId = 112, .warning_size = 2, .warning_show = 1, .skillType = 3, .atkRate = 1, .bullet_canTrack = 1,
                              .waves = 1, .waveInterval = 0.3f, .coolTime = 3.5f, .subSkill = 113},
             sm_monster_Skill{.skillId = 113, .skillType = 7, .atkRate = 1.5f, .bullet_res = 11015, .bullet_explodeRange = 2,
                              .bullet_damageTimes = 1},
             sm_monster_Skill{.skillId = 114, .warning_size = 1.4f, .skillType = 8, .atkRate = 1.2f, .bullet_res = 11014, .bullet_num = 3,
                              .bullet_size = 1.4f, .bullet_ejectInterval = 0.4f, .bullet_sustainTime = 0.5f, .bullet_damageTimes = 1,
                              .waves = 1, .waveInterval = 0.5f, .coolTime = 4},

             // Bosses: a fan, a ring, a leap with a ring, a long charge, three charges in a row, a slow spiral,
             // fans from all sides, a storm that follows the hero.
             sm_monster_Skill{.skillId = 201, .skillType = 1, .atkRate = 1, .bullet_res = 11012, .bullet_num = 5, .bullet_size = 0.8f,
                              .bullet_speed = 4.5f, .bullet_ejectAngle = 15, .bullet_sustainTime = 4, .bullet_hitType = "Dispear",
                              .bullet_damageTimes = 1, .waves = 3, .waveInterval = 0.7f, .coolTime = 2.5f},
             sm_monster_Skill{.skillId = 202, .skillType = 1, .atkRate = 1, .bullet_res = 11012, .bullet_num = 11, .bullet_size = 0.8f,
                              .bullet_speed = 3.5f, .bullet_ejectAngle = 32.7f, .bullet_sustainTime = 4, .bullet_hitType = "Dispear",
                              .bullet_damageTimes = 1, .waves = 2, .waveAngle = 16, .waveInterval = 0.9f, .coolTime = 2.5f},
             sm_monster_Skill{.skillId = 203, .warning_size = 3, .warning_show = 1, .skillType = 3, .atkRate = 1, .bullet_canTrack = 1,
                              .waves = 1, .waveInterval = 0.5f, .coolTime = 2.5f, .subSkill = 209},
             sm_monster_Skill{.skillId = 204, .warning_size = 1.5f, .warning_show = 1, .skillType = 2, .atkRate = 1, .bullet_size = 14,
                              .bullet_speed = 10, .waves = 1, .waveInterval = 0.5f, .coolTime = 2, .subSkill = 210},
             sm_monster_Skill{.skillId = 205, .warning_size = 1.5f, .warning_show = 1, .skillType = 2, .atkRate = 1, .bullet_size = 11,
                              .bullet_speed = 10, .waves = 3, .waveInterval = 0.4f, .coolTime = 2.5f},
             sm_monster_Skill{.skillId = 206, .skillType = 1, .atkRate = 1, .bullet_res = 11013, .bullet_num = 3, .bullet_size = 0.8f,
                              .bullet_speed = 3, .bullet_ejectAngle = 120, .bullet_sustainTime = 5, .bullet_hitType = "Dispear",
                              .bullet_damageTimes = 1, .waves = 12, .waveAngle = 17, .waveInterval = 0.22f, .coolTime = 2.5f},
             sm_monster_Skill{.skillId = 207, .skillType = 1, .atkRate = 1, .bullet_res = 11013, .bullet_num = 7, .bullet_size = 0.7f,
                              .bullet_speed = 4, .bullet_ejectInterval = 0.05f, .bullet_ejectAngle = 12, .bullet_sustainTime = 4,
                              .bullet_hitType = "Dispear", .bullet_damageTimes = 1, .waves = 4, .waveAngle = 90, .waveInterval = 0.6f,
                              .coolTime = 2.5f},
             sm_monster_Skill{.skillId = 208, .warning_size = 1.6f, .skillType = 8, .atkRate = 1.3f, .bullet_res = 11014, .bullet_num = 6,
                              .bullet_size = 1.6f, .bullet_ejectInterval = 0.45f, .bullet_sustainTime = 0.5f, .bullet_damageTimes = 1,
                              .bullet_canTrack = 1, .waves = 1, .waveInterval = 0.5f, .coolTime = 3},
             // Set off by a leap's landing and along a charge.
             sm_monster_Skill{.skillId = 209, .skillType = 1, .atkRate = 1, .bullet_res = 11012, .bullet_num = 9, .bullet_size = 0.8f,
                              .bullet_speed = 4, .bullet_ejectAngle = 40, .bullet_sustainTime = 3, .bullet_hitType = "Dispear",
                              .bullet_damageTimes = 1, .waves = 1},
             sm_monster_Skill{.skillId = 210, .skillType = 1, .atkRate = 0.8f, .bullet_res = 11012, .bullet_num = 3, .bullet_size = 0.7f,
                              .bullet_speed = 2.5f, .bullet_ejectAngle = 90, .bullet_sustainTime = 3, .bullet_hitType = "Dispear",
                              .bullet_damageTimes = 1, .waves = 3, .waveAngle = 45, .waveInterval = 0.2f},
         })
        add(all.monster_Skill, skill.skillId, skill);
}
}  // namespace

void monsters(GameConfigData& all) {
    for (auto& kind : kinds)
        for (int strength = 0; strength < strengths; strength++) {
            float hp = std::pow(1.2f, float(strength)), attack = std::pow(1.2f, float(strength));
            int id = foe(kind.foe, strength);
            add(all.monster, id,
                sm_monster{.id = id, .monsterResID = kind.foe, .name = kind.name, .scale = kind.scale, .level = strength,
                           .monsterType = kind.type, .attack = int(kind.attack * attack), .atkRange = kind.range, .speed = kind.speed,
                           .hp = int(kind.hp * hp),
                           .isVarHp = kind.type == Boss,  // so that a boss lasts as long for a hero of any level
                           .droplist = kind.drops, .skill = kind.skills, .repulse_distance = kind.pushed,
                           .death_repulse_distance = kind.type == Small ? 1.f : 0.f, .shieldLayers = kind.shields,
                           .imgBig = kind.type == Boss ? text("boss_", int(kind.foe)) : Text()});
        }
    skills(all);
}
