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
    {Scorpion, "沙蝎", Small, 1, 1.4f, 80, 7, "8:60,7:100", 1, "102", 4.5f},
    {Fox, "雪狐", Small, 1, 2.1f, 75, 9, "1:8,7:100"},
    {Snowman, "冰傀", Small, 1.15f, 1, 160, 13, "8:60,7:100", 0.4f, "", 0, 1},
    {Umbrella, "纸伞怪", Small, 1, 1.6f, 70, 8, "1:8,7:100"},
    {Deer, "惊鹿", Runner, 1.2f, 5, 120, 16, "8:100", 0.3f},
    {Ox, "火牛", Runner, 1.4f, 4.5f, 240, 18, "9:60,8:100", 0},
    {Mist, "雾妖", Vanishing, 1.1f, 2, 110, 9, "8:100", 1, "103", 5},
    {Cracker, "爆竹精", Exploding, 0.9f, 2, 70, 14, "8:60,7:100", 1, "9001", 1.3f},
    {Pot, "火油罐", Exploding, 1.1f, 1.5f, 140, 18, "8:100", 0.6f, "9001", 1.5f},

    {Turtle, "石龟", Big, 1.1f, 0.9f, 1500, 20, "9:100,13:15,301:20", 0.1f, "", 0, 2},
    {Boar, "铁鬃野猪", Big, 1.1f, 1.3f, 1200, 22, "9:100,13:15,301:20", 0.2f, "111", 6},
    {Ape, "山魈", Big, 1.15f, 1.3f, 1300, 22, "9:100,13:15,301:20", 0.2f, "112", 5},
    {Tree, "枯树精", Big, 1.2f, 0.8f, 1800, 24, "9:100,13:15,301:20", 0, "114", 7},

    {WillowWitch, "雾柳姥姥", Boss, 1, 1, 1400, 10, "10:100,103:100,301:100,2:100", 0, "201,202", 7},
    {MoonToad, "吞月蛙", Boss, 1.1f, 1, 1400, 15, "10:100,103:100,301:100,2:100", 0, "203,202", 7},
    {WolfKing, "啸月狼王", Boss, 1.1f, 1.7f, 1600, 16, "10:100,103:100,301:100,3:100", 0, "204,205", 8},
    {Parasols, "百灯娘子", Boss, 1, 1.2f, 1500, 15, "10:100,103:100,301:100,2:100", 0, "201,206", 8},
    {SpiderQueen, "千丝蛛母", Boss, 1.2f, 1.2f, 1600, 16, "10:100,103:100,301:100,2:100", 0, "207,204", 8},
    {BellSpirit, "沉钟之灵", Boss, 1.2f, 0.9f, 1750, 17, "10:100,103:100,301:100,3:100", 0, "208,201,206", 9},
    {SandGeneral, "赤砂蝎将", Boss, 1.2f, 1.4f, 1650, 14, "10:100,103:100,301:100,2:100", 0, "204,207", 8},
    {FrostElk, "霜角鹿君", Boss, 1.2f, 1.5f, 1750, 13, "10:100,103:100,301:100,2:100", 0, "205,208", 8},
    {LampEater, "吞灯兽", Boss, 1.2f, 1.2f, 1300, 13, "10:100", 0, "201,203,204", 9},
    {LampEaterTrue, "吞灯兽（真身）", Boss, 1.4f, 1.5f, 1400, 15, "10:100,103:100,301:100,3:100", 0, "205,207,208,206", 9},
};

// What monster skills look like: templates.
enum Look { Venom = 11002, Ember = 11003, Frost = 10002, Blast = 10001, Bolt = 11011 };

// Bullets aimed at the hero: `num` side by side, `waves` times, turned by `turn` degrees each time.
struct Volley {
    int id;
    Look look;
    int num;
    float angle, speed, seconds, size;  // degrees between two bullets
    int waves, turn;
    float interval, rest;
    float rate = 1;
};
constexpr Volley volleys[] = {
    {101, Venom, 1, 0, 4, 3, 0.6f, 1, 0, 0.4f, 2.4f},           // a spit
    {102, Venom, 3, 18, 4, 3, 0.6f, 1, 0, 0.4f, 3},             // three spits
    {103, Ember, 5, 25, 2.5f, 4, 0.8f, 1, 0, 0.5f, 3, 1.5f},    // slow orbs
    {201, Ember, 5, 15, 4.5f, 4, 0.8f, 3, 0, 0.7f, 2.5f},       // fans
    {202, Ember, 11, 32.7f, 3.5f, 4, 0.8f, 2, 16, 0.9f, 2.5f},  // rings
    {206, Frost, 3, 120, 3, 5, 0.8f, 12, 17, 0.22f, 2.5f},      // a spiral of three arms
    {207, Frost, 7, 12, 4, 4, 0.7f, 4, 90, 0.6f, 2.5f},         // fans to all four sides
    {209, Ember, 9, 40, 4, 3, 0.8f, 1, 0, 0, 0},                // where a leap lands
    {210, Ember, 3, 90, 2.5f, 3, 0.7f, 3, 45, 0.2f, 0, 0.8f},   // along a charge
};

// Charges of `length`, of which half a second's way is lost to the windup; leaps onto the hero. Both set off `then`.
struct Move {
    int id;
    bool leap;
    float length, speed, warning;
    int times;
    float interval, rest;
    int then = 0;
};
constexpr Move moves[] = {
    {111, false, 9, 8, 1, 1, 0.3f, 3},
    {112, true, 0, 0, 2, 1, 0.3f, 3.5f, 113},
    {203, true, 0, 0, 3, 1, 0.5f, 2.5f, 209},
    {204, false, 14, 10, 1.5f, 1, 0.5f, 2, 210},
    {205, false, 11, 10, 1.5f, 3, 0.4f, 2.5f},
};

void skills(GameConfigData& all) {
    for (auto& v : volleys)
        add(all.monster_Skill, v.id,
            sm_monster_Skill{.skillId = v.id, .skillType = 1, .atkRate = v.rate, .bullet_res = v.look, .bullet_num = v.num,
                             .bullet_size = v.size, .bullet_speed = v.speed, .bullet_ejectAngle = v.angle,
                             .bullet_sustainTime = v.seconds, .bullet_hitType = "Dispear", .bullet_destructible = v.id < 200,
                             .bullet_damageTimes = 1, .bullet_RotateToDirection = 1, .waves = v.waves, .waveAngle = v.turn,
                             .waveInterval = v.interval, .coolTime = v.rest});
    for (auto& m : moves)
        add(all.monster_Skill, m.id,
            sm_monster_Skill{.skillId = m.id, .warning_size = m.warning, .warning_show = 1, .skillType = m.leap ? 3 : 2, .atkRate = 1,
                             .bullet_size = m.length, .bullet_speed = m.speed, .bullet_canTrack = m.leap, .waves = m.times,
                             .waveInterval = m.interval, .coolTime = m.rest, .subSkill = m.then});
    // Lightning beside the hero; lightning that follows him.
    for (int id : {114, 208}) {
        bool follows = id == 208;
        add(all.monster_Skill, id,
            sm_monster_Skill{.skillId = id, .warning_size = 1.5f, .skillType = 8, .atkRate = 1.3f, .bullet_res = Bolt,
                             .bullet_num = follows ? 6 : 3, .bullet_size = 1.5f, .bullet_ejectInterval = 0.45f,
                             .bullet_sustainTime = 0.5f, .bullet_damageTimes = 1, .bullet_canTrack = follows, .waves = 1,
                             .waveInterval = 0.5f, .coolTime = 3});
    }
    // Where a big monster's leap lands.
    add(all.monster_Skill, 113,
        sm_monster_Skill{.skillId = 113, .skillType = 7, .atkRate = 1.5f, .bullet_res = Blast, .bullet_explodeRange = 2,
                         .bullet_damageTimes = 1});
    // What a self-exploding monster leaves. Its template goes by the skill's id.
    add(all.monster_Skill, 9001,
        sm_monster_Skill{.skillId = 9001, .atkRate = 1, .bullet_res = 9001, .bullet_explodeRange = 1.8f, .bullet_damageTimes = 1});
}
}  // namespace

void monsters(GameConfigData& all) {
    for (auto& kind : kinds) {
        // Those that come in hordes are weak one by one.
        bool single = kind.type == Big || kind.type == Boss || kind.type == Runner;
        float hardy = single ? 1 : 0.33f, fierce = single ? 1 : 0.32f;
        for (int strength = 0; strength < strengths; strength++) {
            // A hero who spends what a gate gives him grows about as much until the next.
            float grown = std::pow(1.13f, float(strength));
            int id = foe(kind.foe, strength);
            add(all.monster, id,
                sm_monster{.id = id, .monsterResID = kind.foe, .name = kind.name, .scale = kind.scale, .level = strength,
                           .monsterType = kind.type, .attack = int(kind.attack * grown * fierce), .atkRange = kind.range, .speed = kind.speed,
                           .hp = int(kind.hp * grown * hardy),
                           .isVarHp = kind.type == Boss,  // so that a boss lasts as long for a hero of any level
                           .droplist = kind.drops, .skill = kind.skills, .repulse_distance = kind.pushed,
                           .death_repulse_distance = kind.type == Small ? 1.f : 0.f, .shieldLayers = kind.shields,
                           .imgBig = kind.type == Boss ? text("boss_", int(kind.foe)) : Text()});
        }
    }
    skills(all);
}
