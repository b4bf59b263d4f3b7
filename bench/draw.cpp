/*
 * Measures whole frames of a world full of sprites, from the animation step to finished pixels.
 * The world is filled once through its queue, and playBack() must run before the loop so that the
 * sprites exist. Each pass then advances the sheets, draws with a moved camera, shows the result
 * and waits for it. The window and the frame counter outlive a run and are shared by both sizes.
 */
#include <SDL_video.h>
#include <benchmark/benchmark.h>

#include <cmath>
#include <iterator>

#include "battle/draw/drawWorld.hpp"
#include "battle/draw/poses.hpp"
#include "engine/draw/screen.hpp"
#include "engine/world/world.hpp"

// One frame in a window like the game's, up to its pixels: 500 monsters, which fill it, and gems and bullets.
// Without a display: SDL_VIDEODRIVER=offscreen.
static void sprites(benchmark::State& state) {
    // A failed attempt leaves a null pointer that is kept as well, so the window isn't tried
    // again.
    static std::unique_ptr<Screen> screen = [] {
        try {
            return std::make_unique<Screen>("sprites", 540, 960);
        } catch (const std::exception&) { return std::unique_ptr<Screen>(); }
    }();
    if (!screen) return state.SkipWithError("there is no display");
    auto finish = reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"));

    const char* foes[] = {"🐺", "🐗", "Spider", "Scorpion", "Snake", "Bat"};
    const char* things[] = {"Exp1", "Exp2", "🪙", "IceShard", "Ember"};
    World world;
    for (int i = 0; i < state.range(0); i++) {
        bool foe = i < 500;
        Sheet sheet{.picture = pictureOf(foe ? foes[i % std::size(foes)] : things[i % std::size(things)])};
        sheet.motion = foe ? Motion::walker : Motion::pulse;
        sheet.size = foe ? 0.9f : 0.4f;
        sheet.shadow = foe ? 0.8f : 0;
        sheet.frame = float(i % 8), sheet.speed = 8;
        // Fractions of these multiples scatter the sprites without a random source: i = 1 lands at
        // about x 1.3, y 5.1.
        float across = std::fmod(i * 0.618034f, 1.0f), along = std::fmod(i * 0.754878f, 1.0f);
        world.later().make(Transform{{across * 11 - 5.5f, along * 20 - 10, 0}}, sheet);
    }
    world.playBack();
    static int frame = 0;
    for (auto _ : state) {
        SheetSystem(world, 1 / 60.f);
        Vec3 at{std::sin(float(frame++)), 0, 0};  // an unchanged picture isn't drawn again
        drawWorld(screen->begin(), Camera{at}, world);
        screen->show();
        // Waits until the drawing is done; otherwise the time would cover little more than handing
        // over the commands.
        finish();
    }
}
BENCHMARK(sprites)->Arg(500)->Arg(3000)->Unit(benchmark::kMillisecond)->UseRealTime();
