// Plays a whole fight without a window, and says in one line how it went:
//
//     build/release/fight --gate 11000 --seed 7 [--power 150] [--still] [--pictures 20]
//                        [--skills 6009006,7003005] [--against 6001001] [--pet 102001] [--challenge 2] [--high 2400]
//
// --against gives skills to a duel's opponent; --high is the screen's height where it is 1080 wide. With --pictures it
// also writes a picture every so many seconds: fight-20.png, fight-40.png and so on.
//
//     build/release/fight --horde --skills 6009001,6009006 [--gate 11006]
//
// lets each skill loose on a horde: pictures of its first hit, and of 0.3, 0.7, 2 and 4 seconds later.
//
//     build/release/fight --horde --lay skill11017,PlayerRevive [--gate 11006]
//
// lays rows of battle.txt at the hero's feet, a monster's blow as large as the largest that it strikes: pictures after
// 0.05, 0.2 and 0.45 seconds.
//
//     build/release/fight --horde --casts 226 [--gate 11006]
//
// lets whom a skill of monsters belongs to cast it: eight pictures, three in a second.
//
//     build/release/fight --figures player1,monster_1107
//
// shows how up to five of battle.txt move: figures.png. Below its eight steps each one stands, looks to the left,
// leaps, falls, and lies.
#include <chrono>
#include <cstdio>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/draw/drawWorld.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/roles.hpp"
#include "battle/fight.hpp"
#include "battle/templates.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/screen.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/listTexts.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/folder.hpp"

namespace {
void takePicture(const std::string& name) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    static Screen screen("fight", 1080, int(canvas.y));
    drawBattle(screen.begin());
    screen.save(name + ".png");
}

// The horde stands still, and has been there for a while.
World& standAmong(int monsters, float spacing, int where) {
    horde(monsters, spacing, where);
    fight.isFightStarted = true;
    for (auto [self, look] : fight.world->each<Sheet>()) look.age = 1;
    for (auto [self, monster] : fight.world->each<MonsterData>()) monster.moveSpeed = 0;
    return *fight.world;
}

// After so many steps each.
void takePictures(const std::string& name, std::initializer_list<int> moments) {
    int number = 0, steps = 0;
    for (int moment : moments) {
        for (; steps < moment; steps++) fight.world->step(1 / 60.0f);
        takePicture(join(name, '-', number++));
    }
}

void letLoose(int skill, int where) {
    World& world = standAmong(150, 0.8f, where);
    gate.self.skill_zhudong = {skill};
    publishAll(gate.self);
    for (int waited = 0; !fight.skillHurt && waited < 60 * 60; waited++) world.step(1 / 60.0f);
    if (fight.skillHurt)
        takePictures(join("skill-", skill), {0, 18, 42, 120, 240});
    else
        std::fprintf(stderr, "Skill %d hurts nobody within a minute.\n", skill);
    endBattle();
}

void lay(std::string_view name, int where) {
    World& world = standAmong(60, 1.2f, where);
    fight.self().isInvincible = false;
    Vec3 at = fight.self().pos;
    constexpr std::string_view blow = "skill";
    if (name.starts_with(blow)) {
        Zone zone{.look = number<int>(name.substr(blow.size())), .at = at, .damage = 1, .hits = 1};
        for (const sm_monster_Skill& row : config().monster_Skill)
            if (row.bullet_res == zone.look) {
                zone.scale = std::max({zone.scale, row.bullet_size, row.bullet_explodeRange});
                zone.hurtDelayTime = row.damageDelay;
            }
        createZone(world, zone);
    } else {
        world.later().copy(templates[name], Transform{.pos = at});
    }
    takePictures(std::string(name), {3, 12, 27});
    endBattle();
}

void letCast(int skill, int where) {
    World& world = standAmong(60, 1.2f, where);
    auto casts = [=](const sm_monster& row) { return contains(Ints(row.skill).all(), skill); };
    auto row = std::ranges::find_if(config().monster, casts);
    if (row == config().monster.end()) return void(std::fprintf(stderr, "No monster casts %d.\n", skill));
    Entity monster = spawnMonster(world, {.id = row->id, .at = {0, 3, 0}});
    world.playBack();
    world.find<MonsterData>(monster)->skillIds = {skill};
    auto begun = [&] {
        const MonsterBehaviorData* acting = world.find<MonsterBehaviorData>(monster);
        return acting && acting->curCD > 0;
    };
    for (int waited = 0; !begun() && waited < 60 * 10; waited++) world.step(1 / 60.0f);
    takePictures(join("cast-", skill), {3, 20, 40, 60, 80, 100, 120, 140});
    endBattle();
}

void showFigures(std::string_view names) {
    World world;
    Vec3 at;
    auto show = [&](std::string_view name, const Row& row, float frame, bool mirrored = false) {
        Sheet look = *templates[name].find<Sheet>();
        look.row = row.number, look.once = row.once, look.frame = frame, look.mirrored = mirrored;
        look.size = 1, look.rest = 0, look.age = 1, look.paused = true;
        world.later().make(Transform{.pos = at}, look);
        at.x += 1.2f;
    };
    for (std::string_view name : split(names, ',')) {
        for (int i = 0; i < 8; i++) show(name, rows::moving, float(i));
        at = {0, at.y - 1.8f, 0};
        show(name, rows::leap, 0);
        show(name, rows::moving, 1, true);
        for (float frame : {1.5f, 4.0f, 6.5f}) show(name, rows::leap, frame);
        for (float frame : {2.0f, 4.0f, 8.0f}) show(name, rows::lying, frame);
        at = {0, at.y - 1.2f, 0};
    }
    world.playBack();
    Camera view{.at = {4.2f, at.y / 2 + 0.6f, 0}, .size = 4.8f * 1920 / 1080};
    view.canvas = {0, 0, 1080, 1920};
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Screen screen("figures", 1620, 2880);
    Batch& batch = screen.begin();
    batch.box(view.canvas, {.fill = Color{70, 90, 75}});
    drawWorld(batch, view, world);
    screen.save("figures.png");
}
}  // namespace

int main(int count, char** words) {
    AutoFight plan;
    int every = 0;  // seconds between two pictures
    int high = 1920;
    bool amongMany = false;
    std::vector<std::string_view> looks;  // rows of battle.txt to lay down
    std::vector<int> casts;               // skills of monsters
    Ordered<std::string_view, bool*> flags{{"--still", &plan.still}, {"--horde", &amongMany}};
    Ordered<std::string_view, int*> numbers{
        {"--gate", &plan.gate},   {"--seed", &plan.seed},           {"--power", &plan.power}, {"--pet", &plan.pet},
        {"--layer", &plan.layer}, {"--challenge", &plan.challenge}, {"--pictures", &every},   {"--high", &high}};
    Ordered<std::string_view, std::vector<int>*> lists{
        {"--skills", &plan.skills}, {"--against", &plan.against}, {"--casts", &casts}};
    for (int i = 1; i < count; i++) {
        std::string_view word = words[i];
        bool more = i + 1 < count;
        if (word == "--figures" && more) {
            loadTemplates(readFile(GetStreamingPath() + "battle.txt").value());
            return showFigures(words[i + 1]), 0;
        }
        if (bool** flag = flags.find(word)) {
            **flag = true;
        } else if (int** setting = numbers.find(word); setting && more) {
            **setting = number<int>(words[++i]);
        } else if (word == "--lay" && more) {
            looks = split(words[++i], ',');
        } else if (auto** list = lists.find(word); list && more) {
            **list = Ints(std::string_view(words[++i])).all();
        } else {
            std::fprintf(
                stderr,
                "fight [--gate N] [--seed N] [--power N] [--still] [--pictures N] [--skills ID,ID] "
                "[--against ID,ID] [--pet N] [--layer N] [--challenge N] [--high N] [--horde] [--lay NAME,NAME] "
                "[--casts ID,ID] [--figures NAME,NAME]\n");
            return 2;
        }
    }
    canvas.y = float(high);
    OwnFolder folder;
    loadDesignTables();
    if (!config().gate.find(plan.gate)) return std::fprintf(stderr, "There is no gate %d.\n", plan.gate), 2;
    if (amongMany) {
        for (int skill : plan.skills) letLoose(skill, plan.gate);
        for (std::string_view name : looks) lay(name, plan.gate);
        for (int skill : casts) letCast(skill, plan.gate);
        return 0;
    }
    if (every)
        plan.everyFrame = [every, last = 0]() mutable {
            int now = int(fight.world->time()) - 1000;
            if (now != last && now % every == 0) takePicture(join("fight-", now));
            last = now;
        };
    auto started = std::chrono::steady_clock::now();
    AutoFight::End end = plan.play();
    double real = std::chrono::duration<double>(std::chrono::steady_clock::now() - started).count();
    std::printf("%s gate=%d seed=%d seconds=%d kills=%d level=%d gold=%d steps=%d state=%016llx real=%.2f\n",
                end.result.c_str(), plan.gate, plan.seed, end.seconds, end.kills, end.level, end.gold, end.steps,
                (unsigned long long)end.state, real);
}
