/*
 * Cuts a loop into ranges and shares them between the calling thread and a crew of sleeping ones.
 * One mutex guards the counters from which each thread draws its next part. There is a single set
 * of them, so loops must not overlap or nest.
 */
#include "engine/world/parallel.hpp"

#include <algorithm>
#include <condition_variable>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace {
bool running = false;

// Threads that sleep between loops. Parts are large enough to be handed out under a lock.
class Crew {
public:
    explicit Crew(int size) {
        while (size-- > 0) threads.emplace_back([this] { live(); });
    }
    ~Crew() {
        std::unique_lock hold(lock);
        // Set under the lock, or a thread that has just tested `ended` and is about to sleep would
        // miss the wake-up and join() would hang.
        ended = true;
        hold.unlock();
        begins.notify_all();
        for (std::thread& thread : threads) thread.join();
    }
    void run(size_t count, const std::function<void(size_t)>& part) {
        std::unique_lock hold(lock);
        work = &part, next = 0, parts = unfinished = count;
        begins.notify_all();
        help(hold);
        // Parts may still run elsewhere when none is left to draw, and they use `part` through a
        // pointer, so it must outlive them.
        ends.wait(hold, [&] { return unfinished == 0; });
        if (fault) std::rethrow_exception(std::exchange(fault, nullptr));
    }

private:
    void live() {
        std::unique_lock hold(lock);
        while (!ended) {
            help(hold);
            begins.wait(hold, [&] { return ended || next < parts; });
        }
    }
    // Enters and leaves with the lock held, and lets go of it only while a part runs.
    void help(std::unique_lock<std::mutex>& hold) {
        while (next < parts) {
            size_t part = next++;
            hold.unlock();
            // An exception that left a worker would end the program. It is kept instead, the part
            // still counts as finished, and run() throws the last one kept after all parts are
            // done.
            std::exception_ptr thrown;
            try {
                (*work)(part);
            } catch (...) { thrown = std::current_exception(); }
            hold.lock();
            if (thrown) fault = thrown;
            if (--unfinished == 0) ends.notify_one();
        }
    }

    std::mutex lock;
    std::condition_variable begins, ends;
    const std::function<void(size_t)>* work = nullptr;
    size_t next = 0, parts = 0, unfinished = 0;
    std::exception_ptr fault;
    bool ended = false;
    std::vector<std::thread> threads;
};
std::unique_ptr<Crew> crew;
}  // namespace

// The caller counts as a worker: 4 starts 3 threads, 1 or less none.
void setWorkers(int count) { crew = count > 1 ? std::make_unique<Crew>(count - 1) : nullptr; }
bool workersRun() { return running; }

void inParallel(size_t count, size_t part, const std::function<void(size_t, size_t)>& work) {
    struct Running {
        Running() { running = true; }
        ~Running() { running = false; }
    } here;
    // Rounds up: 10 items in parts of 4 give 3 ranges, 0 to 4, 4 to 8 and 8 to 10. `part` must not
    // be 0.
    size_t parts = (count + part - 1) / part;
    auto one = [&](size_t i) { work(i * part, std::min(count, (i + 1) * part)); };
    if (crew && parts > 1) return crew->run(parts, one);
    for (size_t i = 0; i < parts; i++) one(i);
}
