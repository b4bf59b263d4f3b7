#pragma once
// Background work, each on a thread of its own, so that a slow one delays no other. The result arrives on the main
// thread at the start of a frame:
//
//     Answer<Words> parsed;
//     inBackground([file] { return parse(file); }, [parsed](Words words) { parsed.arrive(std::move(words)); });
//     Words words = co_await parsed;
//
// What the second function captures must outlive the work. `this` of a window doesn't: it may be closed first.
// When the work throws, that is logged, and the second function is destroyed on the main thread without being called:
// an Answer that it holds is refused then.
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

void onMainThread(std::function<void()>);  // from any thread
void runArrived();                         // once a frame
void awaitArrival();    // blocks until there is something to run, for tests without frames. Throws after a minute
void endBackground();   // at the end of the program: waits for all threads and drops their results
bool backgroundEnds();  // long work asks this now and then, and stops if so

void background(std::function<void()> work, std::function<void()> then);

template <class Work, class Then>
void inBackground(Work work, Then then) {
    using Result = std::invoke_result_t<Work&>;
    struct Job {
        Work work;
        Then then;
        std::optional<Result> result;
    };
    auto job = std::make_shared<Job>(std::move(work), std::move(then));
    background([job] { job->result.emplace(job->work()); },
               [job] {
                   if (job->result) job->then(std::move(*job->result));
               });
}
