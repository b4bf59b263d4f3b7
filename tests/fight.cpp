// Plays a whole fight without a window, and says in one line how it went:
//
//     build/release/fight --gate 11000 --seed 7 [--workers 8] [--still] [--times]
//
// The hero steers away from the crowd and towards what lies on the ground; skills are chosen by the seed.
#include <chrono>
#include <cstdio>
#include <cstring>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/core/random.hpp"
#include "engine/scene/frame.hpp"
#include "server/game/players.hpp"

namespace {
struct Result : BattleScreen {
    int over = 0;  // 1 won, 2 lost
    void GameOver(bool win) override { over = win ? 1 : 2; }
};

// Away from monsters, the nearer the stronger, and towards the nearest pickup.
Vec3 steer(World& world) {
    Vec3 hero = fight.self().pos, away, wanted;
    float nearest = 7;
    for (auto [self, monster] : world.each<MonsterData>()) {
        Vec3 from = hero - monster.pos;
        float distance = length(from);
        if (distance < 4.5f && monster.monsterType != WoodBoxMonster)
            away += normalized(from) * (1 / (0.2f + distance * distance));
    }
    for (auto [self, at, item] : world.each<Transform, DroppedItemData>())
        if (float distance = length(at.pos - hero); distance < nearest)
            nearest = distance, wanted = normalized(at.pos - hero);
    Vec3 circle = directionOf(float(world.time()) * 20);
    Vec3 way = away * 2 + wanted * 0.6f + circle * 0.25f;
    way.z = 0;
    return normalized(way);
}
}  // namespace

int main(int count, char** words) {
    int gateId = 11000, seed = 1, workers = 1;
    bool still = false, times = false;
    for (int i = 1; i < count; i++) {
        auto is = [&](const char* name) { return std::strcmp(words[i], name) == 0; };
        auto next = [&] { return i + 1 < count ? std::atoi(words[++i]) : 0; };
        if (is("--gate"))
            gateId = next();
        else if (is("--seed"))
            seed = next();
        else if (is("--workers"))
            workers = next();
        else if (is("--still"))
            still = true;
        else if (is("--times"))
            times = true;
        else
            return std::fprintf(stderr, "fight [--gate N] [--seed N] [--workers N] [--still] [--times]\n"), 2;
    }
    useFolders(GetStreamingPath(), "fight-data/");
    seedAll(uint32_t(seed));
    setWorkers(workers);
    auto packed = readFile(GetStreamingPath() + "Client.msgp");
    if (!packed) return std::fprintf(stderr, "no design data: build the target \"data\" first\n"), 1;
    GameConfigData::InitMsgp(gunzipped(*packed));
    SharedStaticTool::build();
    me.uid = "fight";
    beginAnew(me, "");
    SSR::Clear();

    auto started = std::chrono::steady_clock::now();
    Result screen;
    battleScreen = &screen;
    FightProxy::current = {gateId, 0, E_FightModel(gateId < 10 ? gateId : std::to_string(gateId)[0] - '0'), 0};
    startBattle();
    fight.world->measured = times;
    Frame frame{.world = [](float dt) { updateBattle(dt, 1 / 60.0f); }};
    GateManager::StartFight();
    uint64_t state = 0;
    int steps = 0, second = 0;
    for (; !screen.over && steps < 60 * 60 * 40; steps++) {
        fight.joystickInput = still ? Vec3{} : steer(*fight.world);
        frame.run(1 / 60.0f);
        if (int now = int(fight.world->time()); now != second) {
            second = now;
            state = (state ^ fight.world->hash()) * 0x9E3779B97F4A7C15u;
        }
    }
    double real = std::chrono::duration<double>(std::chrono::steady_clock::now() - started).count();
    std::printf("%s gate=%d seed=%d seconds=%d kills=%d level=%d gold=%d steps=%d state=%016llx real=%.1f\n",
                screen.over == 1 ? "win"
                : screen.over    ? "loss"
                                 : "endless",
                gateId, seed, int(fight.world->time()) - 1000, gate.self.killedMonsterNum, gate.self.CurrLevel,
                gate.self.GoldNum, steps, (unsigned long long)state, real);
    if (times)
        for (auto& cost : fight.world->costs()) std::printf("%8.3f ms  %s\n", cost.seconds * 1000 / steps, cost.name);
    endBattle();
    return screen.over ? 0 : 1;
}
