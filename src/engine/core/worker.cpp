#include "engine/core/worker.hpp"

#include <atomic>
#include <list>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/core/log.hpp"

namespace {
struct Background {
    std::mutex lock;
    std::vector<std::function<void()>> arrived;
    std::list<std::jthread> threads;  // of the main thread
    std::atomic<bool> ends = false;

    void end() {
        ends = true;
        threads.clear();
        std::exchange(arrived, {}).clear();
        ends = false;
    }
    ~Background() { end(); }
} all;
}  // namespace

void onMainThread(std::function<void()> call) {
    std::scoped_lock guard(all.lock);
    all.arrived.push_back(std::move(call));
}

void runArrived() {
    std::unique_lock guard(all.lock);
    auto calls = std::exchange(all.arrived, {});
    guard.unlock();
    for (auto& call : calls) guarded("arrived", call);
}

void background(std::function<void()> work, std::function<void()> then) {
    auto self = all.threads.emplace(all.threads.end());
    *self = std::jthread([self, work = std::move(work), then = std::move(then)]() mutable {
        guarded("background", work);
        work = nullptr;  // what it holds is freed before the main thread goes on with it
        onMainThread([self, then = std::exchange(then, nullptr)] {
            all.threads.erase(self);
            then();
        });
    });
}

void endBackground() { all.end(); }
bool backgroundEnds() { return all.ends; }
