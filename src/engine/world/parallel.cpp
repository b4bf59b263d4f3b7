#include "engine/world/parallel.hpp"

// Only here: the parallel library costs seconds in every file that includes it.
#include <tbb/parallel_for.h>
#include <tbb/task_arena.h>

#include <algorithm>
#include <memory>

static std::unique_ptr<tbb::task_arena> workers;
static bool running = false;

void setWorkers(int count) { workers = count > 1 ? std::make_unique<tbb::task_arena>(count) : nullptr; }
bool workersRun() { return running; }

void inParallel(size_t count, size_t part, const std::function<void(size_t, size_t)>& work) {
    struct Running {
        Running() { running = true; }
        ~Running() { running = false; }
    } here;
    size_t parts = (count + part - 1) / part;
    auto one = [&](size_t i) { work(i * part, std::min(count, (i + 1) * part)); };
    if (!workers || parts < 2) {
        for (size_t i = 0; i < parts; i++) one(i);
    } else {
        workers->execute([&] { tbb::parallel_for(size_t(0), parts, one); });
    }
}
