#pragma once
// Events by number, and their handlers. One thread owns the pool; others may only call Fire, EventCount and Clear.
#include <deque>
#include <memory>
#include <mutex>

#include "engine/core/enum.hpp"
#include "foundation/containers.hpp"

// Two are equal when they call the same function of the same target.
struct EventHandler {
    void* target = nullptr;
    void (*call)(void* target, const void* event) = nullptr;
    bool operator==(const EventHandler&) const = default;
};

FLAGS(EventPoolMode, uint8_t, Default = 0, AllowNoHandler = 1, AllowMultiHandler = 2, AllowDuplicateHandler = 4)

// Misuse throws a FrameworkException and changes nothing.
class EventPool {
public:
    explicit EventPool(EventPoolMode mode) : mode(mode) {}

    int EventHandlerCount() const { return handlers.Count(); }  // events with a handler
    int Count(int id) const { return handlers[id].Count(); }
    bool Check(int id, EventHandler) const;

    // Both work during a delivery too. A handler that is removed before its turn doesn't get the event any more. One
    // that is added still gets it, unless the last handler is already running.
    void Subscribe(int id, EventHandler);
    void Unsubscribe(int id, EventHandler);
    void unsubscribeAll(void* target);
    void SetDefaultHandler(EventHandler handler) { defaultHandler = handler; }  // gets events without a handler

    void Fire(int id, std::shared_ptr<const void> event);  // delivered by the next Update
    void FireNow(int id, const void* event);
    void Update();  // also delivers what the handlers fire meanwhile
    int EventCount() const;
    void Clear();  // drops what was not delivered
    void Shutdown();

private:
    using Handlers = FrameworkMultiDictionary<int, EventHandler>;
    struct Delivery {
        Handlers::Range left;
        Delivery* outer;
    };
    struct Event {
        int id;
        std::shared_ptr<const void> event;
    };
    EventPoolMode mode;
    Handlers handlers;
    EventHandler defaultHandler;
    Delivery* running = nullptr;
    mutable std::mutex lock;
    std::deque<Event> events;
};
