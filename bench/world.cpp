// The cost of the world compared with the same work on plain arrays, and the cost of a crowd's contacts.
#include <benchmark/benchmark.h>

#include "engine/world/world.hpp"

namespace {
// `rest` is never read: it brings the record to 400 bytes, so that walking over records costs
// memory traffic as large components do.
struct Record {
    int hp;
    float speed;
    char rest[392];
};
struct Animation {
    float row, frame, speed, end;
};
// In world_churn this is a component that comes and goes within a pass; in arrays_churn it is an
// entry in a list.
struct Hit {
    int damage;
};
struct Bullet {
    Vec3 way;
};
uint32_t next = 12345;
// The multiplication wraps at 32 bits, which is well defined for unsigned numbers. The state is
// shared and never reset, so each benchmark goes on where the last one stopped.
uint32_t draw() { return next = next * 1664525 + 1013904223; }
// The shift keeps the top 10 bits, so both coordinates are whole numbers from 0 to 1023.
Vec3 anywhere() { return {float(draw() >> 22), float(draw() >> 22), 0}; }

// Monsters walk to a point; 5 % get a hit that is used up in the same frame; 1 % die and are replaced.
void world_churn(benchmark::State& state) {
    World world;
    Prefab monster;
    monster.with(Record{100, 1, {}}).with(Animation{0, 0, 6, 8});
    std::vector<Entity> all(state.range(0));
    for (Entity& e : all) e = world.later().copy(monster, Transform{.pos = anywhere()});
    world.playBack();
    for (auto _ : state) {
        for (auto [self, at, record, animation] : world.each<Transform, Record, Animation>()) {
            at.pos += normalized(Vec3{500, 500, 0} - at.pos) * record.speed * 0.016f;
            animation.frame = animation.frame + 0.1f < animation.end ? animation.frame + 0.1f : 0;
        }
        // 1,000 monsters get 50 hits a pass. The draws are independent, so one monster can be
        // drawn twice.
        for (size_t i = 0; i < all.size() / 20; i++) world.later().add(all[draw() % all.size()], Hit{7});
        // The hits are only queued until now; without this the next loop wouldn't find them.
        world.playBack();
        for (auto [self, record, hit] : world.each<Record, Hit>()) {
            record.hp -= hit.damage;
            // Queued rather than done at once, because the loop is still walking over these
            // components.
            world.later().remove<Hit>(self);
        }
        for (size_t i = 0; i < all.size() / 100; i++) {
            Entity& dead = all[draw() % all.size()];
            world.later().destroy(dead);
            // The new handle replaces the dead one at once, so `all` keeps its size and later
            // draws don't pick an entity already given up.
            dead = world.later().copy(monster, Transform{.pos = anywhere()});
        }
        world.playBack();
    }
}
BENCHMARK(world_churn)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);

void arrays_churn(benchmark::State& state) {
    size_t count = state.range(0);
    std::vector<Transform> at(count);
    std::vector<Record> records(count, {100, 1, {}});
    std::vector<Animation> animations(count, {0, 0, 6, 8});
    std::vector<std::pair<uint32_t, Hit>> hits;
    for (Transform& one : at) one.pos = anywhere();
    for (auto _ : state) {
        for (size_t i = 0; i < count; i++) {
            at[i].pos += normalized(Vec3{500, 500, 0} - at[i].pos) * records[i].speed * 0.016f;
            animations[i].frame = animations[i].frame + 0.1f < animations[i].end ? animations[i].frame + 0.1f : 0;
        }
        for (size_t i = 0; i < count / 20; i++) hits.push_back({uint32_t(draw() % count), {7}});
        for (auto& [who, hit] : hits) records[who].hp -= hit.damage;
        hits.clear();
        for (size_t i = 0; i < count / 100; i++) {
            size_t dead = draw() % count;
            // The newcomer overwrites the dead one's slot, so nothing moves and the indices stay
            // valid.
            at[dead] = {.pos = anywhere()}, records[dead] = {100, 1, {}}, animations[dead] = {0, 0, 6, 8};
        }
        benchmark::DoNotOptimize(at.data());
    }
}
BENCHMARK(arrays_churn)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);

// Solid monsters press a standing hero and push each other apart, 300 bullets fly among them.
void contacts(benchmark::State& state) {
    World world;
    // The hero has neither Record nor Bullet, so press() never moves it; only the step can.
    world.later().make(Transform{}, Collider{.mass = 1000, .listens = true});
    for (int i = 0; i < state.range(0); i++)
        world.later().make(Transform{.pos = directionOf(float(i * 137 % 360)) * (1 + i * 0.02f)},
                           Collider{.radius = 0.4f}, Record{});
    // The bullets start at growing distances, from 0 to 299 * 0.04 = 11.96, just inside the limit
    // of 12 in press().
    for (int i = 0; i < 300; i++) {
        Vec3 way = directionOf(float(i * 77 % 360));
        world.later().make(Transform{.pos = way * (i * 0.04f)}, Bullet{way * 0.1f},
                           Collider{.radius = 0.3f, .solid = false, .listens = true});
    }
    world.playBack();
    auto press = [&] {
        // A monster goes 0.032 towards the centre, where the hero began.
        for (auto [self, at, record] : world.each<Transform, Record>()) at.pos += normalized(-at.pos) * (2 * 0.016f);
        // A bullet that has reached 12 starts again from the centre, so all 300 stay in the crowd.
        for (auto [self, at, bullet] : world.each<Transform, Bullet>())
            at.pos = length(at.pos) < 12 ? at.pos + bullet.way : Vec3{};
    };
    // Untimed steps let the crowd close in first: 200 * 0.032 allows 6.4 units of walking.
    for (int i = 0; i < 200; i++) press(), world.step(0.016f);
    for (auto _ : state) {
        state.PauseTiming();
        // Moving things is kept out of the timing, but it has to happen in each pass, or the crowd
        // would come to rest.
        press();
        state.ResumeTiming();
        world.step(0.016f);
    }
}
BENCHMARK(contacts)->Arg(1000)->Unit(benchmark::kMicrosecond);
}  // namespace
