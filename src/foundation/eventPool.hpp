#pragma once
// Events by number, and who hears them. One thread owns the pool; only Fire, EventCount and Clear serve any.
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

    int EventHandlerCount() const { return handlers.Count(); }  // events that somebody hears
    int Count(int id) const { return handlers[id].Count(); }
    bool Check(int id, EventHandler) const;

    // Both also while the event is being delivered. Who leaves before his turn doesn't hear it any more; who comes
    // does, unless the last one is hearing it already.
    void Subscribe(int id, EventHandler);
    void Unsubscribe(int id, EventHandler);
    void UnsubscribeAll(void* target);
    void SetDefaultHandler(EventHandler handler) { defaultHandler = handler; }  // hears what nobody else does

    void Fire(int id, std::shared_ptr<const void> event);  // delivered by the next Update
    void FireNow(int id, const void* event);
    void Update();  // delivers what handlers fire meanwhile, too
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
