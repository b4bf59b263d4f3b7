// The gates: a tutorial and nine main ones, with their waves, and what stands beside them.
#include "content/tables/effects.hpp"
#include "content/tables/monsters.hpp"

namespace {
constexpr int tutorial = 11000;  // main gates follow it: 11001, 11002, …

struct Gate {
    Text name, desc;
    int map;  // / 1000 is its kind: 1 open field, 2 a path upwards, 3 closed arena, 4 a path sideways
    Text decorations;
    int weather;  // 1 leaves, 2 blossoms, 3 rain, 4 snow
    Foe common, quick, tough, special;
    Foe big, boss;
};

constexpr Gate gates_[] = {
    {"归灯渡", "渡口的灯灭了。先学会在黑夜里站稳脚跟。", 1001, "100101,10;100102,8", 0, Moth, Moth, Rat, Rat, Turtle, WillowWitch},
    {"雾柳村", "柳条垂进雾里，家家门窗紧闭，只有姥姥还在唱歌。", 1002, "100101,10;100102,8;100111,4", 1, Moth, Bat, Rat, Toad, Turtle, WillowWitch},
    {"听蛙塘", "月亮掉进了池塘，蛙声越来越近。", 1003, "100102,12;100112,5", 3, Rat, Moth, Toad, Snake, Turtle, MoonToad},
    {"老狼坡", "坡上的草会动。不，那是狼的脊背。", 1004, "100101,12;100111,6", 1, Rat, Wolf, Wolf, Deer, Boar, WolfKing},
    {"百灯古道", "无人撑的伞，沿着古道一把把立了起来。", 2001, "", 3, Umbrella, Bat, Ghost, Mist, Boar, Parasols},
    {"千丝竹海", "竹叶不响，丝线在响。", 1005, "100101,14;100102,6", 1, Spider, Bat, Snake, Cracker, Ape, SpiderQueen},
    {"沉钟寺", "钟沉在潭底，每到子时还会自己敲响。", 3001, "", 0, Ghost, Bat, Skull, Mist, Ape, BellSpirit},
    {"赤砂河", "河里流的是砂，砂里藏着尾针。", 4001, "", 0, Scorpion, Spider, Skull, Pot, Boar, SandGeneral},
    {"霜枫岭", "枫叶冻成了灯笼，却没有一盏是亮的。", 1006, "100601,8;100602,8;100611,4", 4, Fox, Wolf, Snowman, Ox, Tree, FrostElk},
    {"熄灯山", "所有熄灭的灯，都在它的肚子里。", 1007, "100701,8;100702,8;100705,4", 4, Skull, Fox, Snowman, Cracker, Tree, LampEater},
};
constexpr int count = std::size(gates_);

// Shares of one hundred, of monsters at the gate's strength.
struct Share {
    Foe kind;
    int percent;
};
Text mix(int strength, std::initializer_list<Share> shares) {
    std::string words;
    for (auto& share : shares)
        words += (words.empty() ? "" : ",") + std::to_string(foe(share.kind, strength)) + ":" + std::to_string(share.percent);
    return keep(words);
}

// A horde that grows from wave to wave, a big monster in the third and fifth, and the boss at the end.
void waves(GameConfigData& all, int gate, int strength, const Gate& g) {
    auto& list = *all.waves.add(gate);
    sm_waves common{.gateId = gate, .cameraControl = 8, .bornOffset = 1.5f, .plots = "0,0,0"};
    auto wave = [&](Text monsters, int min, int max, int frequency, Text condition) -> sm_waves& {
        sm_waves row = common;
        row.waveId = int(list.size()) + 1;
        row.monsterIds = monsters;
        row.minnum = min, row.maxnum = max, row.frequency = frequency;
        row.condition = condition;
        return list.emplace_back(row);
    };
    int n = strength;
    wave(mix(n, {{g.common, 100}}), 10, 24, 700, "2:25");
    wave(mix(n, {{g.common, 70}, {g.quick, 30}}), 14, 32, 600, "2:30").events = text(gate * 10 + 1);
    wave(mix(n, {{g.common, 50}, {g.quick, 20}, {g.tough, 30}}), 18, 40, 550, "2:30").bossId = foe(g.big, n);
    wave(mix(n, {{g.common, 40}, {g.tough, 40}, {g.special, 20}}), 22, 48, 500, "2:30").events = text(gate * 10 + 2);
    auto& rush = wave(mix(n, {{g.common, 40}, {g.quick, 30}, {g.tough, 20}, {g.special, 10}}), 30, 60, 400, "2:30");
    rush.warning = 1;
    rush.bossId = foe(g.big, n);
    int boss = foe(g.boss, n);
    auto& last = wave(mix(n, {{g.common, 100}}), 10, 20, 1000, text("3:", boss));
    last.bossId = boss;
    last.warning = 2;

    add(all.wave_event, gate * 10 + 1,  // a pack from one side
        sm_wave_event{.eventId = gate * 10 + 1, .eventType = "WaveComing", .monsterIds = text(foe(g.quick, n)), .num = 8, .delay = 30000,
                      .repeat = 3, .duration = 10000, .radius = 2});
    add(all.wave_event, gate * 10 + 2,  // a ring that closes in
        sm_wave_event{.eventId = gate * 10 + 2, .eventType = "FlowerWall", .monsterIds = text(foe(g.common, n)), .num = 24, .delay = 45000,
                      .repeat = 2, .duration = 10000, .radius = 6.5f});
}
}  // namespace

void gates(GameConfigData& all) {
    for (int n = 0; n < count; n++) {
        const Gate& g = gates_[n];
        int id = tutorial + n;
        add(all.gate, id,
            sm_gate{.gateId = id, .mapRes = g.map, .mapDecorations = g.decorations, .weather = g.weather, .gateNum = n, .gateName = g.name,
                    .cost_tili = n ? 5 : 0, .desc = g.desc, .reliveLimit = 2, .goldBujiBox = 20 + 10 * n, .isOpenMap = g.map / 1000 == 1});
        waves(all, id, n, g);
    }
}
// The price of the hero's levels within a fight.
void fightLevels(GameConfigData& all) {
    int total = 0;
    for (int level = 1; level <= 99; level++) {
        int need = 8 + 6 * level + level * level / 2;
        total += need;
        add(all.gate_levelexp, level, sm_gate_levelexp{.id = level, .level = level, .needExp = need, .requiredExp = total});
    }
}
