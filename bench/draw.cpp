#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/draw/screen.hpp"
#include "engine/draw/view.hpp"

// One frame of a crowd, its pixels included. Without a display: SDL_VIDEODRIVER=offscreen.
static void sprites(benchmark::State& state) {
    static std::unique_ptr<Screen> screen = [] {
        try {
            return std::make_unique<Screen>("sprites", 1080, 1920);
        } catch (const std::exception&) { return std::unique_ptr<Screen>(); }
    }();
    if (!screen) return state.SkipWithError("there is no display");

    const char* foes[] = {"🐺", "🐗", "🕷️", "🦂", "🐍", "🦇"};
    std::vector<Sheet> crowd;
    for (int i = 0; i < state.range(0); i++)
        crowd.push_back({.picture = pictureOf(foes[i % 6]),
                         .motion = Motion::walker,
                         .frame = float(i % 8),
                         .speed = 8,
                         .size = 0.9f});
    std::vector<Sprite> sprites;
    for (auto _ : state) {
        Batch& batch = screen->begin();
        Camera camera;
        sprites.clear();
        for (size_t i = 0; i < crowd.size(); i++) {
            play(crowd[i], 1 / 60.f);
            float along = float(i) / crowd.size(), across = std::fmod(i * 0.618034f, 1.0f);
            sprites.push_back({&crowd[i], {across * 11 - 5.5f, along * 20 - 10, 0}});
        }
        drawSprites(batch, camera, sprites);
        screen->show();
    }
}
BENCHMARK(sprites)->Arg(500)->Arg(3000)->Unit(benchmark::kMillisecond)->UseRealTime();
