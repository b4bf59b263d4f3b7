// A bag of 3,000 pieces, each with its quality frames, gem slots and texts: some 60,000 controls.
#include <benchmark/benchmark.h>

#include "engine/draw/batch.hpp"
#include "engine/draw/page.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/template.hpp"

namespace {
struct Bag {
    // `cell` ends up as the last piece made, number 2999, which is the one that bag_frame changes.
    Obj window = makeRoot("Bag"), cell;
    Bag() {
        build("bag", "scroll List float cols=6 gap=10 pad=10,10\n  ItemCell Piece proto", window);
        for (int i = 0; i < 3000; i++) {
            cell = window.add("List/Viewport/Piece");
            cell["Border"].dress("q5");
            cell["IconImage"].pic("🗡️");
            cell["Num"].text("X", i);
        }
        // Laid out here already, so that the loops of bag_frame and bag_paint don't pay for the
        // first layout.
        layoutNow();
    }
    ~Bag() {
        window.destroy();
        freeDestroyed();
    }
};

void bag_open(benchmark::State& state) {
    // The temporary dies within the same pass, so the time covers building, layout and
    // destruction.
    for (auto _ : state) Bag();
}
BENCHMARK(bag_open)->Unit(benchmark::kMillisecond);

// A frame in which nothing, one text, or one piece more changes.
void bag_frame(benchmark::State& state) {
    Bag bag;
    int n = 0;
    for (auto _ : state) {
        // The number grows with each pass, so the text is never the same as in the frame before.
        if (state.range(0) == 1) bag.cell["Num"].text("X", n++);
        // Alternates: the first pass passes 0 and hides the piece, the next passes 1 and shows it.
        if (state.range(0) == 2) bag.cell.show(n++ % 2);
        layoutNow();
    }
}
BENCHMARK(bag_frame)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

void bag_paint(benchmark::State& state) {
    Bag bag;
    // The callback ignores the bitmaps that it gets, so no graphics device is needed.
    Page page([](const Spot&, const Bitmap&) {});
    Batch batch(page);
    for (auto _ : state) {
        batch.begin({0, 0, 1080, 1920}, 1);
        paint(batch);
    }
}
BENCHMARK(bag_paint)->Unit(benchmark::kMicrosecond);
}  // namespace
