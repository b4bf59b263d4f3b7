/*
 * Runs work on threads that are kept for reuse, and gathers calls for the main thread.
 * background() queues the work; once that has run or failed, `then` goes to `arrived`, which
 * runArrived() empties. One mutex guards both queues and the idle count, and is free while work or
 * calls run.
 */
#include "engine/core/worker.hpp"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <stdexcept>
#include <system_error>
#include <thread>
#include <utility>
#include <vector>

#include "engine/core/log.hpp"

namespace {
struct Background {
    std::mutex lock;
    std::condition_variable wake, arrival;
    std::vector<std::function<void()>> arrived;
    std::deque<std::function<void()>> works;
    // A thread that has nothing to do waits for the next work: starting one can take longer than a server's reply.
    std::vector<std::jthread> threads;
    size_t idle = 0;
    std::atomic<bool> ends = false;

    void serve() {
        std::unique_lock hold(lock);
        while (true) {
            idle++;
            wake.wait(hold, [this] { return ends || !works.empty(); });
            idle--;
            // Also at the end the queued works are done first: a thread leaves only when none is
            // left.
            if (works.empty()) return;
            auto work = std::move(works.front());
            works.pop_front();
            hold.unlock();
            work();
            // Freed before locking again: a destructor in it may call onMainThread(), which needs
            // this lock.
            work = nullptr;
            hold.lock();
        }
    }
    void start(std::function<void()> work) {
        std::unique_lock hold(lock);
        try {
            // A woken thread counts as idle until it holds the lock. With one idle and one work
            // queued, another work needs a new thread.
            if (idle <= works.size()) threads.emplace_back([this] { serve(); });
        } catch (const std::system_error& fault) {  // a busy one takes the work, if there is one
            logWarning("no thread can begin: ", fault.what());
            // Without threads nobody would take it from the queue, so the caller runs it,
            // unlocked.
            if (threads.empty()) return hold.unlock(), work();
        }
        works.push_back(std::move(work));
        wake.notify_one();
    }
    void end() {
        {
            std::scoped_lock hold(lock);
            ends = true;
        }
        wake.notify_all();
        // Joins the threads, which need the lock to finish, so it must be free here.
        threads.clear();
        std::exchange(arrived, {}).clear();
        ends = false;
    }
    ~Background() { end(); }
} all;
}  // namespace

void onMainThread(std::function<void()> call) {
    std::scoped_lock hold(all.lock);
    all.arrived.push_back(std::move(call));
    all.arrival.notify_one();
}

void awaitArrival() {
    std::unique_lock hold(all.lock);
    if (!all.arrival.wait_for(hold, std::chrono::minutes(1), [] { return !all.arrived.empty(); }))
        throw std::runtime_error("nothing has arrived for a minute");
}

void runArrived() {
    std::unique_lock hold(all.lock);
    // Calls may add further ones; those wait for the next runArrived().
    auto calls = std::exchange(all.arrived, {});
    hold.unlock();
    for (auto& call : calls) guarded("arrived", call);
}

void background(std::function<void()> work, std::function<void()> then) {
    all.start([work = std::move(work), then = std::move(then)]() mutable {
        guarded("background", work);
        work = nullptr;  // what it holds is freed before the main thread goes on with it
        // Moved out entirely, so that its captures are destroyed on the main thread and not here.
        onMainThread(std::exchange(then, nullptr));
    });
}

void endBackground() { all.end(); }
bool backgroundEnds() { return all.ends; }
