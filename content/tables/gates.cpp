// The gates with their waves: a tutorial, nine main ones, the tower, the world boss and the duel.
#include "content/tables/gates.hpp"

#include "battle/kinds.hpp"
#include "content/tables/effects.hpp"
#include "content/tables/items.hpp"
#include "content/tables/monsters.hpp"

namespace {
enum Weather { Clear, Leaves, Blossoms, Rain, Snow };

struct Gate {
    Text name, desc;
    int map;  // the thousands are its shape: eMapType
    Text decorations = "";
    Weather weather = Clear;
    Foe common, quick, tough, special, runner;
    Foe ring;  // closes in around the hero
    Foe big, boss;
    int stage;  // seconds of each stage before the boss; the first is five shorter
    eJiGuanType mechanism = JiGuanNone;  // on the ground, from the middle of the fight on
    float crowd = 1;  // how many monsters: fewer where there is less room to run
};

const Gate mainGates[] = {
    {.name = "归灯渡", .desc = "渡口的灯快灭了。先学会在黑夜里站稳脚跟。",
     .map = 1001, .decorations = "100101,10;100102,8",
     .common = Moth, .quick = Bat, .tough = Rat, .special = Rat, .runner = Deer,
     .ring = Moth, .big = Turtle, .boss = WillowWitch, .stage = 30},
    {.name = "雾柳村", .desc = "柳条垂进雾里，家家门窗紧闭，只有姥姥还在唱歌。",
     .map = 1002, .decorations = "100101,10;100102,8;100111,4", .weather = Leaves,
     .common = Moth, .quick = Bat, .tough = Rat, .special = Toad, .runner = Deer,
     .ring = Moth, .big = Turtle, .boss = WillowWitch, .stage = 25, .mechanism = PenHuo},
    {.name = "听蛙塘", .desc = "月亮掉进了池塘，蛙声越来越近。",
     .map = 1003, .decorations = "100102,12;100112,5", .weather = Rain,
     .common = Rat, .quick = Moth, .tough = Toad, .special = Snake, .runner = Deer,
     .ring = Toad, .big = Turtle, .boss = MoonToad, .stage = 27, .mechanism = JiTan},
    {.name = "老狼坡", .desc = "坡上的草会动。不，那是狼的脊背。",
     .map = 1004, .decorations = "100101,12;100111,6", .weather = Leaves,
     .common = Rat, .quick = Wolf, .tough = Wolf, .special = Snake, .runner = Deer,
     .ring = Wolf, .big = Boar, .boss = WolfKing, .stage = 30, .mechanism = JinKuang},
    {.name = "百灯古道", .desc = "无人撑的伞，沿着古道一把把立了起来。",
     .map = 2001, .weather = Blossoms,
     .common = Umbrella, .quick = Bat, .tough = Ghost, .special = Mist, .runner = Ox,
     .ring = Mist, .big = Boar, .boss = Parasols, .stage = 34, .mechanism = PenHuo, .crowd = 0.5f},
    {.name = "千丝竹海", .desc = "竹叶不响，丝线在响。",
     .map = 1005, .decorations = "100101,14;100102,6", .weather = Leaves,
     .common = Spider, .quick = Bat, .tough = Snake, .special = Cracker, .runner = Ox,
     .ring = Cracker, .big = Ape, .boss = SpiderQueen, .stage = 32, .mechanism = JiTan},
    {.name = "沉钟寺", .desc = "钟沉在潭底，每到子时还会自己敲响。",
     .map = 3001,
     .common = Ghost, .quick = Bat, .tough = Skull, .special = Mist, .runner = Deer,
     .ring = Ghost, .big = Ape, .boss = BellSpirit, .stage = 26, .mechanism = PenHuo, .crowd = 0.25f},
    {.name = "赤砂河", .desc = "河里流的是砂，砂里藏着尾针。",
     .map = 4001,
     .common = Spider, .quick = Scorpion, .tough = Skull, .special = Pot, .runner = Ox,
     .ring = Scorpion, .big = Boar, .boss = SandGeneral, .stage = 36, .mechanism = JinKuang, .crowd = 0.5f},
    {.name = "霜枫岭", .desc = "枫叶冻成了灯笼，却没有一盏是亮的。",
     .map = 1006, .decorations = "100601,8;100602,8;100611,4;100603,4;100604,5;100605,4", .weather = Snow,
     .common = Ghost, .quick = Fox, .tough = Snowman, .special = Scorpion, .runner = Ox,
     .ring = Snowman, .big = Tree, .boss = FrostElk, .stage = 34, .mechanism = JiTan},
    {.name = "熄灯山", .desc = "灯是从这里开始灭的。山顶那东西，还没有吃饱。",
     .map = 1007, .decorations = "100701,8;100702,8;100705,4;100703,5;100704,4;100706,2", .weather = Snow,
     .common = Spider, .quick = Fox, .tough = Skull, .special = Cracker, .runner = Ox,
     .ring = Spider, .big = Tree, .boss = LampEater, .stage = 38, .mechanism = PenHuo},
};
static_assert(std::size(mainGates) <= nestCrowd, "a gate's number is its monsters' strength");

// Monsters of one strength, in shares of one hundred.
struct Share {
    Foe kind;
    int percent;
};
Text mix(int strength, std::initializer_list<Share> shares) {
    Ordered<int, int> percents;  // a kind may be named twice
    for (auto& share : shares) percents[foe(share.kind, strength)] += share.percent;
    std::string words;
    for (auto [id, percent] : percents) append(words, ',', id, ':', percent);
    return keep(words);
}

using enum E_WaveConditionType;
Text until(E_WaveConditionType end, int value) { return text(int(end), ':', value); }

class Waves {
public:
    Waves(GameConfigData& all, int gate, float crowd) : gate(gate), crowd(crowd), list(*all.waves.add(gate)) {}

    // Fills up to `alive` monsters at once, then adds one by one, up to twice as many, both rounded to
    // multiples of 10. So must the shares be: otherwise the wave falls short, and monsters never come one by one.
    sm_waves& add(Text monsters, int alive, int frequency, Text condition) {
        int least = alive ? std::max(1, int(std::round(float(alive) / 10 * crowd))) * 10 : 0;
        return list.emplace_back(sm_waves{.gateId = gate, .waveId = int(list.size()) + 1, .monsterIds = monsters, .minnum = least,
                                          .maxnum = least * 2, .frequency = frequency, .condition = condition, .cameraControl = 8,
                                          .bornOffset = 1.5f, .plots = "0,0,0"});
    }

private:
    int gate;
    float crowd;
    std::vector<sm_waves>& list;
};

// A horde that grows and closes in, then the boss, and some quiet seconds to pick up what it drops.
void mainWaves(GameConfigData& all, int gate, int n, const Gate& g) {
    int pack = gate * 10 + 1, ring = gate * 10 + 2, stampede = gate * 10 + 3, shadow = gate * 10 + 4;
    Waves waves(all, gate, g.crowd);
    Text stage = until(CountSeconds, g.stage);
    bool isOpen = g.map / 1000 == 1;
    waves.add(mix(n, {{g.common, 100}}), 40, 500, until(CountSeconds, g.stage - 5));
    waves.add(mix(n, {{g.common, 70}, {g.quick, 30}}), 80, 450, stage).events = n ? text(pack, ',', shadow) : text(pack);
    if (n > 0) {
        auto& middle = waves.add(mix(n, {{g.common, 50}, {g.quick, 20}, {g.tough, 30}}), 80, 400, stage);
        middle.bossId = foe(g.big, n);
        middle.mechanism = g.mechanism;
        // A crowd would hide the ring: for six seconds nobody else comes, and in the last two it closes in.
        float view = isOpen ? 9 : 8;
        auto quiet = [&](Text condition) -> sm_waves& {
            auto& wave = waves.add("0:100", 0, 1000, condition);  // no monster
            wave.maxnum = 1;
            wave.cameraControl = view;
            return wave;
        };
        quiet(until(CountSeconds, 4));
        quiet(until(CountSeconds, 2)).events = text(ring);
        auto& crowd = waves.add(mix(n, {{g.common, 40}, {g.tough, 40}, {g.special, 20}}), 120, 400, stage);
        crowd.events = text(stampede);
        crowd.cameraControl = view;
    }
    auto& rush = waves.add(mix(n, {{g.common, 40}, {g.quick, 30}, {g.tough, 20}, {g.special, 10}}), 160, 350, stage);
    rush.bossId = foe(g.big, n);
    rush.warning = 1;

    auto& end = waves.add(mix(n, {{g.common, 100}}), 40, 1000, until(KillMonsterId, foe(g.boss, n)));
    end.bossId = foe(g.boss, n);
    end.warning = 2;
    if (g.boss == WolfKing || g.boss == FrostElk) end.bossId2 = foe(g.big, n);
    if (g.boss == WolfKing) end.events = text(ring);  // his pack
    if (g.boss == SpiderQueen) end.plots = text(meeting, ",0,", farewell);
    if (g.boss == LampEater) {  // at a third of its strength it shows its true form
        end.condition = until(BossHpLittleThanX, 33);
        end.isBianshen = FirstForm;
        end.plots = text("0,", transformation, ",0");
        auto& truth = waves.add(mix(n, {{g.quick, 100}}), 40, 1000, until(KillMonsterId, foe(LampEaterTrue, n)));
        truth.bossId = foe(LampEaterTrue, n);
        truth.isBianshen = SecondForm;
    }
    waves.add("", 0, 1000, until(CountSeconds, 6)).boom = 1;

    auto event = [&](int id, Text type, Foe kind, int num, int delay, int repeat, float radius) {
        ::add(all.wave_event, id,
              {.eventId = id, .eventType = type, .monsterIds = text(foe(kind, n)), .num = num,
               .delay = delay, .repeat = repeat, .duration = 8000, .radius = radius});
    };
    auto share = [&](int num) { return std::max(1, int(float(num) * g.crowd)); };
    event(pack, "WaveComing", g.quick, share(8), 28000, 3, 2);  // from one side, never in the quiet seconds
    event(ring, "FlowerWall", g.ring, isOpen ? 24 : 12, 45000, 2, isOpen ? 6.5f : 5);  // around the hero, again in the rush, and as the wolf king's pack
    event(stampede, "WaveComing", g.runner, share(5), 50000, 2, 2);
    event(shadow, "FlowerWall", Shadow, 1, 9000, (g.stage * 4 + 6) / 9, 3);  // strikes who stands still, until the boss comes
}

// What makes a gate harder when the player fights it again as a challenge.
constexpr int Fast = 501, Strong = 502, Shielded = 503, Huge = 504, Many = 505, Fierce = 506, Sturdy = 507;
void challenges(GameConfigData& all) {
    for (const sm_predicate& does : {
             sm_predicate{.id = Fast, .name = "疾行", .desc = "怪物移动速度提高20%", .actionType = "gateBuff_MulMonsterSpeed", .actionParam1 = "0.2"},
             sm_predicate{.id = Strong, .name = "强壮", .desc = "怪物攻击提高100%，生命提高200%", .actionType = "gateBuff_MulMonsterHpAtk",
                          .actionParam1 = "1", .actionParam2 = "2"},
             sm_predicate{.id = Shielded, .name = "护体", .desc = "怪物多一层护盾", .actionType = "gateBuff_addMonsterShields", .actionParam1 = "1"},
             sm_predicate{.id = Huge, .name = "巨大", .desc = "怪物体型增大约三成", .actionType = "gateBuff_MulMonsterSize", .actionParam1 = "0.3"},
             sm_predicate{.id = Many, .name = "成群", .desc = "怪物数量翻倍", .actionType = "gateBuff_MulMonsterNum", .actionParam1 = "1",
                          .actionParam2 = "1"},
             sm_predicate{.id = Fierce, .name = "狂暴", .desc = "怪物攻击提高300%，生命提高800%", .actionType = "gateBuff_MulMonsterHpAtk",
                          .actionParam1 = "3", .actionParam2 = "8"},
             sm_predicate{.id = Sturdy, .name = "结实", .desc = "怪物生命提高40%", .actionType = "gateBuff_MulMonsterHpAtk",
                          .actionParam1 = "0", .actionParam2 = "0.4"},
         }) {
        sm_predicate row = does;
        row.attachTarget = "gate";
        effect(all, row);
    }
}

// The fifth gate gives the first pet, each later one an egg, and all of them the mushrooms that pets grow by.
constexpr int firstPets = 5;
Text petsOf(int n) {
    if (n < firstPets) return "";
    return n == firstPets ? text(';', pet(1), ",1;", egg(1), ",1") : text(';', egg(n < 8 ? 1 : 2), ",1");
}
Text forPets(int n, int count) { return n < firstPets ? "" : text(';', lingzhi, ',', count); }

// A beginner may leave what the first boss drops. So he has a helmet to wear, and the first chest holds its blueprints.
Text firstHelmetOf(int n) { return n ? "" : text(';', equipment(1, 2, 1, 1), ",1"); }

// Halfway a card of the first hero: players own him, so it counts as a star. At the end a card of a new one.
Text heroOf(int n) { return n == 5 ? text(';', heroCard(1), ",1") : n == 9 ? text(';', heroCard(7), ",1") : ""; }

void mainGate(GameConfigData& all, int n, const Gate& g) {
    constexpr int twists[] = {Fast, Many, Huge, Shielded};  // neighbours are combined; Many and Shielded aren't: such a horde would be a wall
    int id = tutorial + n, twist = twists[n % 4], other = twists[(n + 1) % 4];
    auto coins = [&](int share) { return text(gold, ',', share * (250 + 250 * n)); };
    add(all.gate, id,
        {.gateId = id, .mapRes = g.map, .mapDecorations = g.decorations, .weather = g.weather,
         .gateEvents = "1:20,40,6,7",  // a few experience gems around the hero, every forty seconds
         .gateNum = n, .gateName = g.name, .cost_tili = n > 4 ? 10 : n ? 5 : 0, .desc = text(g.desc, "\n首领留下：", positionNames[leftByBoss(n)]),
         .reward_win = text(coins(1), forPets(n, n), firstHelmetOf(n)), .first_ts1 = "1",
         .first_reward1 = text(coins(1), ';', equipment(1, 1 + (n + 3) % 6, 1 + n / 4, 1), ",1;", blueprint(1 + n % 6), ",8;",
                               blueprint(1 + (n + 3) % 6), ",8"),
         .first_ts2 = "2",
         .first_reward2 = text(coins(1), ';', refineStone, ",2;", awakeningStone, ",3;", shard(1 + n % 7), ",5", forPets(n, 10)),
         .first_reward3 = text(coins(2), ';', cash, ",50;", equipment(1 + n / 5, 1 + n % 6, n == 3 ? 4 : 1 + n / 4, 1), ",1;",
                               gem(1 + n % 6, n < 8 ? 1 + n / 3 : 5), ",1", petsOf(n), heroOf(n)),
         .reliveLimit = 2, .goldBujiBox = 60 + 30 * n, .isOpenMap = g.map / 1000 == 1, .icon = text("Gate_", id),
         .unlockGateId = n > 1 ? id - 1 : 0, .tz_predicates1 = text(twist, ',', Sturdy), .tz_reward1 = text(coins(1), ';', cash, ",20"),
         .tz_predicates2 = text(twist, ',', Strong), .tz_reward2 = text(coins(1), ';', awakeningStone, ",5"),
         .tz_predicates3 = text(twist, ',', other, ',', Fierce), .tz_reward3 = text(coins(6), ';', shard(4 + n % 4), ",10"),
         .preview = n % 3 == 0 && n > 0});
    mainWaves(all, id, n, g);
    // Away from the start lies a magnet, a bomb or a chicken leg, or rarely a skill box.
    if (n > 0 && g.map / 1000 == 1)
        all.gate_sbox.add(id)->push_back(
            {.id = id * 10 + 1, .gateId = id, .posX = n % 2 ? -12.f : 12.f, .posY = 14, .sboxId = "11:3,12:3,13:3,103:1"});
}

// 300 layers without experience. Of every five layers, the third ends after a time, the fifth when its boss falls
// within a minute, the others after enough kills. A player who has just unlocked the tower climbs ten to thirty
// of them, passes the hundredth after two or three weeks, and after two months there is still a next one.
void tower(GameConfigData& all) {
    add(all.gate, towerGate,
        {.gateId = towerGate, .mapRes = 1008, .mapDecorations = "100102,8;100111,4", .gateName = "妖雾塔", .desc = "雾里立着一座塔，越往上，灯越少。",
         .reliveLimit = 1, .isOpenMap = 1, .icon = "Pagoda"});
    // How much weaker each boss is than his layer: he must fall within a minute, and some are tougher than others. The
    // last five take turns from then on.
    constexpr int weaker[] = {3, 4, 4, 5, 6, 6, 9, 10, 9, 11, 10, 15, 16, 15, 17, 13, 15};
    // Higher up each boss waits behind his own people: not those of later gates, who send foxes and snowmen, the hardest
    // crowd. They are stronger or weaker than their layer, since some are easy prey: one would run through their layers,
    // then stand before the next ones for weeks.
    constexpr struct {
        int gate, stronger;
    } hosts[] = {{3, 8}, {4, -4}, {5, -4}, {6, -5}, {7, 8}};
    constexpr int mixed = 40, steep = 60;  // up to these layers the people of two gates mingle, and the crowd grows
    Waves waves(all, towerGate, 1);
    int billets = 0;
    for (int layer = 1; layer <= 300; layer++) {
        int floor = (layer - 1) / 5, low = std::min(layer, steep);
        bool isMixed = layer <= mixed;
        auto [hostGate, stronger] = hosts[(floor + 1) % 5];
        const Gate& host = mainGates[isMixed ? 1 + (floor + 1) % 8 : hostGate];
        const Gate& look = isMixed ? mainGates[1 + ((layer - 1) / 2 + 4) % 9] : host;
        // A hero grows fast in his first days and slowly later, and the layers do the same.
        int slow = std::min(layer, mixed), strength = 27 + slow * (150 - slow) / 105 + (low - slow) / 2 + (layer - low) / 8;
        int quick = isMixed ? 30 : 10;  // they leap, and who begins among many of them has no chance
        int crowd = isMixed ? strength : strength + stronger;
        auto& wave = waves.add(mix(crowd, {{look.common, 70 - quick}, {look.quick, quick}, {look.tough, 20}, {look.special, 10}}),
                               40 + low / 2, 400, until(KillMonsterNumber, 300 + 5 * low));
        if (layer % 5 == 3) {
            wave.condition = until(CountSeconds, 20);
            wave.warning = 1;
        }
        if (layer % 5 == 0) {
            int turn = floor < int(std::size(weaker)) ? floor : 12 + (floor - 12) % 5;
            wave.bossId = foe(host.boss, strength - weaker[turn]);
            wave.condition = text(until(KillBossIdInTime, 60), ',', wave.bossId);
            wave.warning = 2;
        }
        // Now and then a billet, which replaces a piece of equipment in composing. The places take turns.
        bool paysBillet = layer % (layer <= steep ? 10 : 15) == 0;
        Text billet = paysBillet ? text(';', material(1 + ++billets % positions, layer < 40 ? 4 : 7), ",1") : "";
        wave.rewards = text(gold, ',', 200 + 20 * layer, layer % 5 ? "" : text(';', refineStone, ",1;", cash, ",10"), billet);
    }
}

// Two minutes against a boss that never dies: the damage counts. Each week has another nest.
void worldBosses(GameConfigData& all) {
    struct Nest {
        Text name, desc;
        int map;
        Foe boss, crowd;
    };
    const Nest nest[nests] = {{"吞灯巢穴", "它睡着了。趁现在。", 3002, LampEater, Ghost},
                              {"沉月深潭", "潭底的月亮，翻了个身。", 3003, MoonToad, Snake},
                              {"千丝古洞", "洞里没有风，丝却在动。", 3001, SpiderQueen, Spider},
                              {"啸月荒原", "草比人高。它比草高。", 5001, WolfKing, Wolf}};
    int id = worldBossGate;
    for (auto& [name, desc, map, boss, crowd] : nest) {
        add(all.gate, id, {.gateId = id, .mapRes = map, .gateEvents = "1:2,8,6,9", .gateName = name, .desc = desc, .icon = "🐲"});
        auto& wave = Waves(all, id, 0.5f).add(mix(nestCrowd, {{crowd, 100}}), 80, 1000, until(CountSeconds, 120));
        wave.bossId = foe(boss, nestBoss);
        wave.warning = 2;
        wave.events = text(id);
        add(all.wave_event, id,
            {.eventId = id, .eventType = "WaveComing", .monsterIds = text(foe(crowd, nestCrowd)), .num = 10, .delay = 15000,
             .repeat = 7, .duration = 10000, .radius = 2});
        id++;
    }
}
}  // namespace

void gates(GameConfigData& all) {
    int n = 0;
    for (const Gate& gate : mainGates) mainGate(all, n++, gate);
    challenges(all);
    tower(all);

    worldBosses(all);
    // The duel sends its own monsters.
    add(all.gate, duelGate, {.gateId = duelGate, .mapRes = 3001, .gateName = "灯下切磋", .desc = "两盏灯，留一盏。", .icon = "⚔️"});
    // Every gate without waves of its own is fought with these.
    mainWaves(all, 1, 0, mainGates[0]);
}

// Experience for the hero's levels within a fight. The last has no way up.
void fightLevels(GameConfigData& all) {
    int total = 0;
    for (int level = 1; level <= 99; level++) {
        int need = 3 * level + level * level / 2;
        total += need;
        add(all.gate_levelexp, level, {.id = level, .level = level, .needExp = need, .requiredExp = total});
    }
}
