// A step of the whole fight, with all systems, a horde around the hero and 300 bullets, on one core.
#include <benchmark/benchmark.h>

#include "battle/controller/entry.hpp"
#include "battle/entities/bullets/kinds.hpp"
#include "battle/entities/skills/emitters.hpp"
#include "battle/fight.hpp"
#include "battle/templates.hpp"
#include "tests/battle/autoFight.hpp"

namespace {
void lances(int count) {
    EcsSkillMo skill;
    skill.damage = 10, skill.bullet_size = 1, skill.bullet_speed = 0.01f, skill.bullet_sustainTime = 1e9f,
    skill.bullet_damageTimes = 1 << 30;
    for (int i = 0; i < count; i++) {
        HJQComponentData lance{bullet(skill, fight.self(), 0)};
        point(lance, float(i) * 77);
        lance.bMove = true;
        fight.world->later().copy(templates["HuoJianQiangEntity"], lance,
                                  Transform{.pos = directionOf(float(i) * 77) * (float(i) * 0.02f)});
    }
}

void steps(benchmark::State& state, float spacing) {
    horde(int(state.range(0)), spacing);
    lances(300);
    for (int i = 0; i < 60; i++) fight.world->step(1 / 60.0f);
    fight.world->measured = true;
    for (auto _ : state) fight.world->step(1 / 60.0f);
    auto costs = fight.world->costs();
    std::sort(costs.begin(), costs.end(), [](auto& a, auto& b) { return a.seconds > b.seconds; });
    for (size_t i = 0; i < 6; i++) state.counters[costs[i].name] = costs[i].seconds * 1e6 / double(state.iterations());
    endBattle();
}
void fight_step(benchmark::State& state) { steps(state, 0.3f); }
void fight_field(benchmark::State& state) { steps(state, 0.8f); }
BENCHMARK(fight_step)->Arg(200)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);
// Only two seconds: after that the monsters have closed in, and a larger crowd would be denser.
BENCHMARK(fight_field)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond)->Iterations(120);
}  // namespace
