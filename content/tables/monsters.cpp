#include "content/tables/monsters.hpp"

#include <cmath>

#include "battle/kinds.hpp"
#include "battle/monsterSkills.hpp"
#include "content/tables/items.hpp"

namespace {
struct Traits {
    float pushed = 1;  // knock-back factor
    Text skills = "";
    float range = 0;  // distance at which it uses them
    int shields = 0;
    int share = 0;  // its attack in percent of the hero's hit points
};
struct Kind {  // at strength 0
    Foe foe;
    Text name;
    MonsterType type;
    float scale, speed;
    int hp, attack;
    Text drops;  // item:percent,…
    Traits traits = {};
};

// Experience gems: 7 is worth one point, 8 three, 9 ten, 10 fifty. 1 to 3 are coins, 13 a chicken leg, 103 a skill box,
// 301 a blueprint. Only bosses leave some: the hero stands there when the fight is won, and large ones fall far away.
constexpr Text large = "9:100,13:100,103:50";
constexpr Text chief = "10:100,301:100,301:100,301:100,301:100,301:100,301:100,2:100",
               richChief = "10:100,301:100,301:100,301:100,301:100,301:100,301:100,3:100";
constexpr Kind kinds[] = {
    {Moth, "灯蛾", SmallMonster, 0.8f, 1.7f, 45, 9, "7:100"},
    {Rat, "夜鼠", SmallMonster, 0.9f, 1.4f, 70, 10, "7:100"},
    {Toad, "蛙卒", SmallMonster, 1, 1.1f, 130, 10, "13:1,1:6,7:100", {.skills = "115", .range = 4}},
    {Wolf, "饿狼", SmallMonster, 1.1f, 1.9f, 90, 10, "1:6,7:100"},
    {Bat, "幽蝠", SmallMonster, 0.8f, 2.2f, 50, 6, "7:100", {.skills = "115", .range = 4}},
    {Snake, "青蛇", SmallMonster, 1, 1.3f, 90, 8, "8:60,7:100", {.skills = "101", .range = 4.5f}},
    {Spider, "竹蛛", SmallMonster, 0.9f, 1.8f, 65, 8, "7:100"},
    {Ghost, "游魂", SmallMonster, 1, 1.5f, 75, 9, "1:8,7:100", {.pushed = 0.5f}},
    {Skull, "枯骨", SmallMonster, 1, 1.3f, 80, 10, "1:8,7:100", {.shields = 1}},
    {Scorpion, "沙蝎", SmallMonster, 1, 1.4f, 80, 7, "13:1,8:60,7:100", {.skills = "102", .range = 4.5f}},
    {Fox, "雪狐", SmallMonster, 1, 2.1f, 75, 9, "1:8,7:100", {.skills = "115", .range = 4}},
    {Snowman, "冰傀", SmallMonster, 1.15f, 1, 160, 13, "8:60,7:100", {.pushed = 0.4f, .shields = 1}},
    {Umbrella, "纸伞怪", SmallMonster, 1, 1.6f, 70, 8, "1:8,7:100"},
    {Deer, "惊鹿", Runner, 1.2f, 5, 120, 16, "8:100", {.pushed = 0.3f}},
    {Ox, "火牛", Runner, 1.4f, 4.5f, 240, 18, "9:60,8:100", {.pushed = 0}},
    {Mist, "雾妖", CastAndVanish, 1.1f, 2, 110, 9, "13:1,8:100", {.skills = "103", .range = 5}},
    {Cracker, "爆竹精", SelfExploding, 0.9f, 2, 70, 14, "13:1,8:60,7:100", {.skills = "9001", .range = 1.3f}},
    {Pot, "火油罐", SelfExploding, 1.1f, 1.5f, 140, 18, "13:1,8:100", {.pushed = 0.6f, .skills = "9001", .range = 1.5f}},
    {Shadow, "夜影", CastAndVanish, 1, 0, 9999, 0, "", {.pushed = 0, .skills = "121", .range = 30, .share = 8}},

    {Turtle, "石龟", BigMonster, 1.1f, 0.9f, 1500, 20, large, {.pushed = 0.1f, .skills = "117", .range = 4.5f, .shields = 2}},
    {Boar, "铁鬃野猪", BigMonster, 1.1f, 1.3f, 1200, 22, large, {.pushed = 0.2f, .skills = "111,117", .range = 4}},
    {Ape, "山魈", BigMonster, 1.15f, 1.3f, 1300, 22, large, {.pushed = 0.2f, .skills = "112,119", .range = 4.5f}},
    {Tree, "枯树精", BigMonster, 1.2f, 0.8f, 1800, 45, large, {.pushed = 0, .skills = "114", .range = 4.5f}},

    {WillowWitch, "雾柳姥姥", Boss, 1, 1, 1400, 25, chief, {.pushed = 0, .skills = "221,201", .range = 4.5f}},
    {MoonToad, "吞月蛙", Boss, 1.1f, 1.3f, 1400, 25, chief, {.pushed = 0, .skills = "203,212", .range = 4}},
    {WolfKing, "啸月狼王", Boss, 1.1f, 1.7f, 1600, 16, richChief, {.pushed = 0, .skills = "205,204", .range = 4.5f}},
    {Parasols, "百灯娘子", Boss, 1, 1.2f, 1100, 15, chief, {.pushed = 0, .skills = "222,206", .range = 4.5f}},
    {SpiderQueen, "千丝蛛母", Boss, 1.2f, 1.2f, 1600, 26, chief, {.pushed = 0, .skills = "224,225,207", .range = 4.5f}},
    {BellSpirit, "沉钟之灵", Boss, 1.2f, 0.9f, 1250, 13, richChief, {.pushed = 0, .skills = "226,202,208", .range = 4.5f}},
    {SandGeneral, "赤砂蝎将", Boss, 1.2f, 1.4f, 1650, 14, chief, {.pushed = 0, .skills = "204,228,211", .range = 4.5f}},
    {FrostElk, "霜角鹿君", Boss, 1.2f, 1.5f, 1750, 13, chief, {.pushed = 0, .skills = "213,229", .range = 4.5f}},
    {LampEater, "吞灯兽", Boss, 1.2f, 1.2f, 1300, 13, "10:100", {.pushed = 0, .skills = "201,222,203", .range = 4.5f}},
    {LampEaterTrue, "吞灯兽（真身）", Boss, 1.4f, 1.5f, 1400, 15, richChief, {.pushed = 0, .skills = "205,206,226,229", .range = 4.5f}},
};

// What monster skills look like: templates.
enum Look {
    Blast = 10001, Frost = 10002, Venom = 11002, Ember = 11003, Leaf = 11004, Bubble = 11005, Stone = 11006, Bolt = 11011,
    Web = 11012, Spikes = 11013, Toll = 11014, Lantern = 11015, Whirl = 11016, Thorns = 11017, Grasp = 11018
};

// Bullets aimed at the hero: `num` side by side, `waves` times, turned by `turn` degrees each time. A speed of 1 is as fast
// as a new hero walks.
struct Volley {
    int id;
    Look look;
    int num = 1;
    float angle = 0;  // degrees between two bullets
    float speed, seconds = 5, size = 1;
    int waves = 1, turn = 0;
    float interval = 0.5f, rest = 2;
    float rate = 1;
    bool follows = false;
    bool rebounds = false;  // off the edges of the screen, and spins
    bool breaks = false;    // on what circles the hero
};
constexpr Volley volleys[] = {
    {.id = 101, .look = Venom, .speed = 1.7f, .seconds = 4, .size = 0.6f, .interval = 0.4f, .rest = 2.4f, .rate = 2, .breaks = true},  // a spit
    {.id = 102, .look = Venom, .num = 3, .angle = 18, .speed = 1.7f, .seconds = 4, .size = 0.6f, .interval = 0.4f, .rest = 3, .breaks = true},  // three spits
    {.id = 103, .look = Ember, .num = 5, .angle = 25, .speed = 1.3f, .size = 0.8f, .rest = 3, .rate = 2, .breaks = true},  // slow orbs
    {.id = 201, .look = Ember, .num = 5, .angle = 15, .speed = 1.8f, .size = 1.1f, .waves = 3, .interval = 0.7f},  // fans
    {.id = 202, .look = Ember, .num = 13, .angle = 27.7f, .speed = 1.4f, .size = 1.1f, .waves = 3, .turn = 14, .interval = 0.9f},  // rings, each through the gaps of the one before
    {.id = 206, .look = Frost, .num = 3, .angle = 120, .speed = 1.5f, .waves = 16, .turn = 17, .interval = 0.2f},  // a spiral of three arms
    {.id = 207, .look = Venom, .num = 7, .angle = 12, .speed = 1.6f, .size = 0.8f, .waves = 4, .turn = 90},  // fans to all four sides
    {.id = 209, .look = Bubble, .num = 11, .angle = 32.7f, .speed = 1.4f, .seconds = 4, .interval = 0, .rest = 0},  // the splash where a leap lands
    {.id = 210, .look = Stone, .num = 3, .angle = 90, .speed = 1.1f, .seconds = 3, .size = 0.7f, .waves = 4, .turn = 45, .interval = 0.15f, .rest = 0, .rate = 0.8f},  // along a charge
    {.id = 211, .look = Stone, .num = 3, .angle = 40, .speed = 1.3f, .size = 0.9f, .waves = 2, .turn = 20, .interval = 0.6f, .rebounds = true},  // come back from the edges
    {.id = 212, .look = Bubble, .speed = 0.75f, .seconds = 6, .size = 1.4f, .waves = 6, .interval = 0.6f, .follows = true, .breaks = true},  // bubbles that drift after the hero
    {.id = 214, .look = Frost, .speed = 0, .seconds = 6, .size = 1.3f, .waves = 8, .interval = 0.1f, .rest = 0, .rate = 0.6f},  // lies where a dash has gone
    {.id = 223, .look = Ember, .num = 5, .angle = 72, .speed = 1.2f, .seconds = 3, .size = 0.6f, .interval = 0, .rest = 0, .rate = 0.8f},  // out of a lantern that lands
};

// Dashes of `length`, and leaps onto the hero with a mark of that radius. Both set off `then`.
struct Move {
    int id;
    bool leap = false;
    float length, speed = 0;
    int times = 1;
    float interval = 0.5f, rest = 2.5f;
    int then = 0;
};
constexpr Move moves[] = {
    {.id = 111, .length = 5, .speed = 7, .interval = 0.3f, .rest = 3},
    {.id = 112, .leap = true, .length = 2, .interval = 0.3f, .rest = 3.5f, .then = 113},
    {.id = 115, .leap = true, .length = 1.1f, .then = 116},
    {.id = 203, .leap = true, .length = 1.6f, .times = 2, .interval = 0.6f, .then = 209},
    {.id = 204, .length = 9, .speed = 8, .rest = 2, .then = 210},
    {.id = 205, .length = 6.5f, .speed = 8, .times = 3, .interval = 0.4f, .then = 118},
    {.id = 213, .length = 6.5f, .speed = 8, .times = 3, .interval = 0.4f, .then = 214},
    {.id = 225, .leap = true, .length = 2.4f, .rest = 2, .then = 227},
};

// Strikes a second after their circle of radius `reach` has appeared: one after another around the hero, or always on him.
struct Strikes {
    int id;
    Look look;
    bool follows = true;
    int num = 1;
    float reach, interval = 0, seconds = 0.5f, rest = 2.5f;
    float rate = 1.3f;
    bool around = false;  // once, around the monster itself, which stands still
    float delay = 0;      // seconds in which it is seen but doesn't hurt yet
};
constexpr Strikes strikes[] = {
    {.id = 114, .look = Thorns, .num = 3, .reach = 1.3f, .interval = 0.45f, .rest = 3, .rate = 0.9f},
    {.id = 117, .look = Thorns, .num = 2, .reach = 1.3f, .interval = 0.7f, .rate = 1.5f},
    {.id = 121, .look = Grasp, .reach = 1, .rate = 1},
    {.id = 208, .look = Bolt, .num = 6, .reach = 1.5f, .interval = 0.45f},
    {.id = 224, .look = Web, .follows = false, .num = 6, .reach = 1.3f, .interval = 0.2f, .seconds = 4, .rest = 1.5f, .rate = 0.8f},  // stay for a while
    {.id = 226, .look = Toll, .follows = false, .reach = 4.2f, .seconds = 0.4f, .rest = 1.5f, .rate = 1.5f, .around = true},
    {.id = 228, .look = Whirl, .follows = false, .num = 5, .reach = 1.5f, .interval = 0.3f, .seconds = 2.5f, .rest = 2, .rate = 1},
    {.id = 118, .look = Thorns, .reach = 1, .rest = 0, .rate = 0.5f},  // where the hero is while a boss dashes
    {.id = 229, .look = Spikes, .num = 8, .reach = 1.2f, .interval = 0.2f, .seconds = 0.8f, .rate = 1.2f, .delay = 0.3f},
};

// Thrown `num` wide, each at its angle; they rest as long as they flew, and set off `then`.
struct Throw {
    int id;
    Look look;
    int num = 1;
    float angle = 0, speed = 3, seconds = 1, size = 1, interval = 0.1f, rest = 2.5f;
    int then;
};
constexpr Throw throws[] = {
    {.id = 119, .look = Lantern, .speed = 3.2f, .size = 0.7f, .rest = 3, .then = 120},
    {.id = 221, .look = Leaf, .num = 8, .angle = 45, .speed = 3.6f, .interval = 0.12f, .rest = 2, .then = 230},
    {.id = 222, .look = Lantern, .num = 6, .angle = 60, .seconds = 1.2f, .then = 223},
};

// Blasts that a landing sets off.
struct Burst {
    int id;
    Look look;
    float reach, rate;
    bool isCracker = false;  // at once hurts a hero who is near
};
constexpr Burst bursts[] = {{120, Blast, 1.3f, 0.5f, true}, {113, Blast, 2, 1.5f}, {116, Blast, 1.1f, 2}, {227, Blast, 2.4f, 1.5f}, {230, Thorns, 1.3f, 1.2f}};

void skills(GameConfigData& all) {
    for (auto& v : volleys)
        add(all.monster_Skill, v.id,
            {.skillId = v.id, .skillType = MonsterSkillType::Fan, .atkRate = v.rate, .bullet_res = v.look, .bullet_num = v.num,
             .bullet_size = v.size, .bullet_speed = v.speed, .bullet_rotationSpeed = v.rebounds ? 6.f : 0.f,
             .bullet_ejectAngle = v.angle, .bullet_sustainTime = v.seconds,
             .bullet_hitType = v.rebounds ? "Dispear,ReboundOnEdge" : "Dispear", .bullet_destructible = v.breaks,
             .bullet_damageTimes = 1, .bullet_canTrack = v.follows, .bullet_RotateToDirection = 1, .waves = v.waves,
             .waveAngle = v.turn, .waveInterval = v.interval, .coolTime = v.rest});
    // A dash stands still for its first half second. Its mark is 9 long at size 1, and an eighth longer than the way: who
    // runs is large.
    for (auto& m : moves)
        add(all.monster_Skill, m.id,
            {.skillId = m.id, .warning_size = m.leap ? m.length : m.length / 8, .warning_show = 1,
             .skillType = m.leap ? MonsterSkillType::Leap : MonsterSkillType::Dash, .atkRate = 1,
             .bullet_size = m.length + m.speed / 2, .bullet_speed = m.speed, .bullet_canTrack = m.leap, .waves = m.times,
             .waveInterval = m.interval, .coolTime = m.rest, .subSkill = m.then});
    for (auto& s : strikes)
        add(all.monster_Skill, s.id,
            {.skillId = s.id, .warning_size = s.reach,
             .skillType = s.around ? MonsterSkillType::Blast : MonsterSkillType::Lightning, .atkRate = s.rate,
             .bullet_res = s.look, .bullet_num = s.num, .bullet_size = s.reach, .bullet_ejectInterval = s.interval,
             .bullet_sustainTime = s.seconds, .bullet_damageTimes = 1 + int(s.seconds), .bullet_canTrack = s.follows,
             .waves = 1, .waveInterval = 0.5f, .coolTime = s.rest, .damageDelay = s.delay});
    for (auto& t : throws)
        add(all.monster_Skill, t.id,
            {.skillId = t.id, .skillType = MonsterSkillType::DelayBullets, .atkRate = 1, .bullet_res = t.look,
             .bullet_num = t.num, .bullet_size = t.size, .bullet_speed = t.speed, .bullet_ejectInterval = t.interval,
             .bullet_ejectAngle = t.angle, .bullet_sustainTime = t.seconds, .waves = 1, .waveInterval = 0.5f,
             .coolTime = t.rest, .subSkill = t.then});
    for (auto& b : bursts)
        add(all.monster_Skill, b.id,
            {.skillId = b.id, .warning_size = b.reach, .warning_show = 1,
             .skillType = b.isCracker ? MonsterSkillType::Burst : MonsterSkillType::Blast, .atkRate = b.rate,
             .bullet_res = b.look, .bullet_explodeRange = b.reach, .bullet_damageTimes = 1});
    // What a self-exploding monster leaves. Its template is named after the skill's id.
    add(all.monster_Skill, 9001,
        {.skillId = 9001, .atkRate = 1, .bullet_res = 9001, .bullet_explodeRange = 1.8f, .bullet_damageTimes = 1});
}

struct Might {
    float hp, attack;  // factors
};
struct GateMight {
    Might all, boss = {1, 1};  // a boss has both
};
// How much harder the story's gates are than that, measured with persons who plan their skills or take them by chance, and
// spend what they win. The last four wait until a hero has grown for some evenings. Hit points slow everybody down;
// attack punishes those who don't dodge. A boss needs the time to show each of his skills.
constexpr GateMight harder[] = {{{1, 1}},
                                {{1, 1.1f}, {1.6f, 0.65f}},
                                {{0.9f, 1.35f}, {2, 0.8f}},
                                {{0.9f, 1.2f}, {2, 1}},
                                {{3, 4.1f}},
                                {{1.1f, 1.7f}, {1.4f, 0.85f}},
                                {{6, 7}},
                                {{6.5f, 10.5f}},
                                {{3.2f, 6.5f}, {2, 1}},
                                {{6, 10}}};

// Its row. Strengths beyond the last one, such as the tower's, share that.
int gateOf(int strength) { return std::min(strength, int(std::size(harder)) - 1); }

Might mightOf(MonsterType type, int strength) {
    // A player who spends what a gate gives grows about as much until the next.
    auto grown = [](int gates) { return std::pow(1.13f, float(gates)); };
    if (strength == nestCrowd) return {grown(5), grown(5)};
    if (strength == nestBoss) return {grown(9), grown(9)};
    // High up in the tower one hit must not kill.
    if (strength >= towerFirst)
        return {grown(strength), grown(strength) * std::pow(0.94f, float(strength - towerFirst))};
    auto [all, boss] = harder[gateOf(strength)];
    if (type != Boss) boss = {1, 1};
    return {grown(strength) * all.hp * boss.hp, grown(strength) * all.attack * boss.attack};
}

// What a monster drops at a strength. Large ones and bosses add a piece of equipment. Large ones drop the same kind in
// neighbouring gates, so that three pieces become a better one.
Text loot(const Kind& kind, int strength) {
    if (kind.type != BigMonster && kind.type != Boss) return kind.drops;
    int gate = gateOf(strength), band = gate / 3, position = kind.type == Boss ? leftByBoss(gate) : band;
    int quality = gate < 4 ? 1 : kind.type == Boss ? 3 : 2;
    return text(kind.drops, ',', equipment(1 + band / 2, 1 + position, quality, 1), ":100");
}
}  // namespace

void monsters(GameConfigData& all) {
    for (auto& kind : kinds) {
        // Single monsters of a horde are weak.
        bool single = kind.type == BigMonster || kind.type == Boss || kind.type == Runner;
        float hardy = single ? 1 : 0.33f, fierce = single ? 1 : 0.7f;
        for (int strength = 0; strength < strengths; strength++) {
            Might might = mightOf(kind.type, strength);
            int id = foe(kind.foe, strength);
            add(all.monster, id,
                {.id = id, .monsterResID = kind.foe, .name = kind.name, .scale = kind.scale, .level = strength,
                 .displayEffect = kind.foe == Ox && strength > 6 ? "LeiJia" : "",
                 .monsterType = kind.type, .attack = int(kind.attack * might.attack * fierce), .atkRange = kind.traits.range, .speed = kind.speed,
                 .hp = int(std::min(kind.hp * might.hp * hardy, 2e9f)),  // the tower sends none that reach this
                 .isVarHp = kind.type == Boss,  // so that a boss lasts as long for a hero of any level
                 .droplist = loot(kind, strength), .skill = kind.traits.skills, .repulse_distance = kind.traits.pushed,
                 .death_repulse_distance = kind.type == SmallMonster ? 1.f : 0.f, .shieldLayers = kind.traits.shields,
                 .imgBig = kind.type == Boss ? text("boss_", int(kind.foe)) : Text(), .damageByPercent = kind.traits.share});
        }
    }
    // What the two sides of a duel send at each other. Their touch costs a share of the hero's hit points.
    for (auto [id, name, damage] : {std::tuple{2131001, Text("灯灵"), 2}, {1190001, Text("墨灵"), 2}})
        add(all.monster, id,
            {.id = id, .monsterResID = id / 1000, .name = name, .scale = 1, .monsterType = SmallMonster, .speed = 1.4f,
             .hp = 1500, .isVarHp = 1, .damageByPercent = damage});
    skills(all);
}
