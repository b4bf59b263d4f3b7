#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/draw/screen.hpp"
#include "engine/draw/view.hpp"
#include "engine/world/world.hpp"

// One frame of a crowd, its pixels included. Without a display: SDL_VIDEODRIVER=offscreen.
static void sprites(benchmark::State& state) {
    static std::unique_ptr<Screen> screen = [] {
        try {
            return std::make_unique<Screen>("sprites", 1080, 1920);
        } catch (const std::exception&) { return std::unique_ptr<Screen>(); }
    }();
    if (!screen) return state.SkipWithError("there is no display");

    const char* foes[] = {"🐺", "🐗", "🕷️", "🦂", "🐍", "🦇"};
    World world;
    for (int i = 0; i < state.range(0); i++) {
        float along = float(i) / state.range(0), across = std::fmod(i * 0.618034f, 1.0f);
        world.later().make(Transform{{across * 11 - 5.5f, along * 20 - 10, 0}}, Sheet{.picture = pictureOf(foes[i % 6]),
                                                                                      .motion = Motion::walker,
                                                                                      .frame = float(i % 8),
                                                                                      .speed = 8,
                                                                                      .size = 0.9f,
                                                                                      .shadow = 0.8f});
    }
    world.playBack();
    for (auto _ : state) {
        SheetSystem(world, 1 / 60.f);
        drawWorld(screen->begin(), Camera{}, world);
        screen->show();
    }
}
BENCHMARK(sprites)->Arg(500)->Arg(3000)->Unit(benchmark::kMillisecond)->UseRealTime();
