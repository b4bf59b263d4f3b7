#pragma once
// Routines: coroutines that wait for clocks and answers.
//
//     Routine UI_MailWindow::take(int id) {
//         Busy busy(ui["Panel/GetButton"]);
//         showRewards((co_await MailProxy::DrawAMail(id)).reward);   // a refusal ends the routine here
//         co_await wait(0.3f);
//         ui["Panel/Done"].show();
//     }
//
// A routine is a member function of a Behaviour, its owner, and never outlives it. One that waits for a clock ends when
// its owner is hidden; one that waits for an answer goes on. Its locals are freed however it ends, so that nothing they
// locked stays locked. Any other coroutine gives an Answer, with or without an owner.
#include <coroutine>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/scene/timer.hpp"
#include "engine/scene/weak.hpp"

struct Behaviour;
class Task;

// Why there is no answer. Code and words are missing when nobody is left who could give one.
struct Refusal {
    int code = 0;
    std::string why;
};

// The state of an answer, shared by the routines that wait for it and the code that gives it.
struct Pending {
    enum { open, arrived, refused } state = open;
    Refusal refusal;
    std::vector<Task*> waiting;
    ~Pending() { settle(refused, {}); }
    void settle(decltype(state), Refusal);  // wakes all that wait. Only the first call counts
};

// What the scene knows of a coroutine, whose promise derives from this.
class Task {
public:
    explicit Task(Behaviour* owner);
    ~Task();
    Task(const Task&) = delete;

    void end();  // frees its locals; a running one ends when it next waits
    bool waitsForClock() const { return timer.pending(); }
    void sleep(std::coroutine_handle<>, float seconds, Clock);
    void sleep(std::coroutine_handle<>, std::shared_ptr<Pending>, bool takesRefusal);
    void answered(const Pending&);

    std::suspend_never initial_suspend() const { return {}; }
    std::suspend_never final_suspend() const noexcept { return {}; }
    void unhandled_exception();

    Weak<Task> self = Weak<Task>::to(*this);

protected:
    Refusal refusal;  // that ended it

private:
    void wake();
    Behaviour* owner;
    std::coroutine_handle<> frame;  // while it waits
    Timer timer;
    Pending* pending = nullptr;
    bool takesRefusal = false, stopped = false;
};

// A coroutine is owned by the behaviour whose member it is.
template <class T>
inline constexpr bool isOwner = std::is_convertible_v<T*, Behaviour*>;
inline Behaviour* ownerAmong() { return nullptr; }
template <class First, class... Others>
Behaviour* ownerAmong(First& first, Others&...) {
    if constexpr (isOwner<First>)
        return &first;
    else
        return nullptr;
}

struct Pause {
    float seconds;
    Clock clock;
    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> frame) {
        frame.promise().sleep(frame, seconds, clock);
    }
    void await_resume() const {}
};
inline Pause wait(float seconds, Clock clock = Clock::real) { return {seconds, clock}; }
inline Pause nextFrame() { return {0, Clock::real}; }  // also while the game speed is 0

// What outcome() gives: the answer, or the reason why there is none.
template <class Value>
struct Outcome {
    std::optional<Value> value;
    Refusal refusal;
    explicit operator bool() const { return bool(value); }
    Value& operator*() { return *value; }
    Value* operator->() { return &*value; }
};

// An answer that arrives later. Its copies share one state: one side waits for it, the other gives it.
//     Answer<bool> ask()  { answer = {}; return answer; }     // what was waiting for an earlier one ends
//     void yesTapped()    { answer.arrive(true); }            // the waiting routine goes on at once
template <class T = void>
class Answer {
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    struct Arrival : Pending {
        std::optional<Value> value;
    };
    template <bool takesRefusal>
    struct Wait {
        std::shared_ptr<Arrival> held;
        Arrival* arrival = held.get();
        bool await_ready() const { return arrival->state != Pending::open && (takesRefusal || arrival->value); }
        // A waiting coroutine doesn't own the answer: it ends when nobody is left who could give one.
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> frame) {
            frame.promise().sleep(frame, std::move(held), takesRefusal);
        }
        auto await_resume() const {
            if constexpr (takesRefusal) {
                if (arrival->state == Pending::arrived) return Outcome<Value>{arrival->value, {}};
                return Outcome<Value>{{}, arrival->refusal};
            } else if constexpr (!std::is_void_v<T>) {
                return *arrival->value;
            }
        }
    };

public:
    void arrive(Value value = {}) const {
        auto held = arrival;  // a woken coroutine may destroy this answer
        if (held->state == Pending::open) held->value = std::move(value);
        held->settle(Pending::arrived, {});
    }
    void fail(Refusal refusal = {}) const {
        auto held = arrival;
        held->settle(Pending::refused, std::move(refusal));
    }
    bool open() const { return arrival->state == Pending::open; }

    Wait<false> operator co_await() const& { return {arrival}; }
    Wait<false> operator co_await() && { return {std::move(arrival)}; }
    Wait<true> outcome() const& { return {arrival}; }  // co_await answer.outcome(): for code that handles a refusal
    Wait<true> outcome() && { return {std::move(arrival)}; }

    struct Gives {  // what a coroutine returns with co_return
        std::shared_ptr<Arrival> arrival = std::make_shared<Arrival>();
        void return_value(Value value) { arrival->value = std::move(value); }
    };
    struct GivesNothing {
        std::shared_ptr<Arrival> arrival = std::make_shared<Arrival>();
        void return_void() { arrival->value.emplace(); }
    };
    struct Promise : Task, std::conditional_t<std::is_void_v<T>, GivesNothing, Gives> {
        template <class... Arguments>
        explicit Promise(Arguments&... arguments) : Task(ownerAmong(arguments...)) {}
        // The answer arrives when the coroutine's locals are gone, so that nothing is locked any more.
        ~Promise() { this->arrival->settle(this->arrival->value ? Pending::arrived : Pending::refused, refusal); }
        Answer get_return_object() { return Answer(this->arrival); }
    };

    Answer() = default;

private:
    explicit Answer(std::shared_ptr<Arrival> arrival) : arrival(std::move(arrival)) {}
    std::shared_ptr<Arrival> arrival = std::make_shared<Arrival>();
};

// co_await refused(why): the coroutine ends here, and whoever waits for its answer learns why.
inline Answer<> refused(Refusal why = {}) {
    Answer<> answer;
    answer.fail(std::move(why));
    return answer;
}

class Routine {
public:
    struct Promise : Task {
        template <class... Arguments>
        explicit Promise(Arguments&... arguments) : Task(ownerAmong(arguments...)) {}
        Routine get_return_object() { return Routine(self); }
        void return_void() {}
    };
    Routine() = default;
    void stop() const {
        if (Task* task = handle.get()) task->end();
    }
    bool running() const { return bool(handle); }

private:
    explicit Routine(Weak<Task> handle) : handle(handle) {}
    Weak<Task> handle;
};

// A coroutine can outlive its caller, so it takes only copies, and its owner. The usual dangling mistakes
// are compile errors.
template <class Argument>
inline constexpr bool canBeKept = !std::is_reference_v<Argument> && !std::is_pointer_v<Argument> &&
                                  !std::is_same_v<std::remove_cv_t<Argument>, std::string_view>;
template <class Argument>
inline constexpr bool canBePassed = canBeKept<Argument> || isOwner<std::remove_reference_t<Argument>>;

template <class Owner, class... Arguments>
struct std::coroutine_traits<Routine, Owner, Arguments...> {
    static_assert(isOwner<std::remove_reference_t<Owner>>, "a routine is a member of a Behaviour, never a lambda");
    static_assert((canBeKept<Arguments> && ...), "a routine takes copies: no references, pointers or string views");
    using promise_type = Routine::Promise;
};
template <class T, class... Arguments>
struct std::coroutine_traits<Answer<T>, Arguments...> {
    static_assert((canBePassed<Arguments> && ...),
                  "a coroutine takes copies, no references, pointers or string views, and is never a lambda");
    using promise_type = typename Answer<T>::Promise;
};

void endOwnerlessRoutines();  // at the end of the program
