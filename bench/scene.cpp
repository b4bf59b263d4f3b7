// A lobby of 5,000 objects, 250 of them with a behaviour, in frames without changes; and the cost of changes.
#include <benchmark/benchmark.h>

#include "engine/scene/behaviour.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/ui/layout.hpp"

namespace {
// blink() never ends by itself, so every part keeps a routine waiting in idle frames.
struct Part : Behaviour {
    Routine blink() {
        for (;;) co_await wait(0.5f);
    }
    Routine once() { co_await nextFrame(); }
};

struct Lobby {
    Frame frame{.draw = layoutNow};
    Obj window = makeRoot("Lobby");
    Part* last = nullptr;
    Lobby() {
        // 50 times 5 gives 250 panels; each adds 2 nodes and 18 texts, so 250 * 20 = 5,000
        // objects.
        for (int i = 0; i < 50; i++)
            for (int j = 0; j < 5; j++) {
                Node& panel = window.node()->add("Panel").add("");
                for (int k = 0; k < 18; k++) panel.add("Text").control.words = "12";
                last = &attach<Part>(panel);
                last->blink();
            }
        // One frame runs here, outside the timing, so that the work on new objects doesn't count
        // as idle cost.
        frame.run(0.01f);
    }
    ~Lobby() { endScenes(); }
};

void lobby_idle(benchmark::State& state) {
    Lobby lobby;
    // At 0.001 s a frame, a wait of 0.5 s spans some 500 frames, so few of them wake a routine.
    for (auto _ : state) lobby.frame.run(0.001f);
}
BENCHMARK(lobby_idle)->Unit(benchmark::kMicrosecond);

void lobby_hide_and_show(benchmark::State& state) {
    Lobby lobby;
    for (auto _ : state) lobby.window.hide().show();
}
BENCHMARK(lobby_hide_and_show)->Unit(benchmark::kMicrosecond);

void lobby_routine(benchmark::State& state) {
    Lobby lobby;
    // No frame runs between start and stop, so this is the cost of a routine's start and its early
    // end.
    for (auto _ : state) lobby.last->once().stop();
}
BENCHMARK(lobby_routine)->Unit(benchmark::kMicrosecond);
}  // namespace
