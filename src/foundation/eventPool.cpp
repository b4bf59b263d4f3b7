/*
 * Hands numbered events to their handlers, at once through FireNow or later, when Update takes
 * what Fire has queued and passes it to FireNow. Each running delivery sits on the stack of its
 * FireNow call and is linked into `running`; Unsubscribe and Shutdown adjust the handlers it has
 * left, so handlers may change the pool while it calls them. The lock covers the queue alone, not
 * the handler table or the chain of deliveries.
 */
#include "foundation/eventPool.hpp"

#include <utility>
#include <vector>

#include "engine/core/join.hpp"

namespace {
void require(bool given, const char* otherwise) {
    if (!given) throw FrameworkException(otherwise);
}
[[noreturn]] void refuse(int id, const char* why) { throw FrameworkException(join("Event '", id, "' ", why)); }
}  // namespace

bool EventPool::Check(int id, EventHandler handler) const {
    require(handler.call, "Event handler is invalid.");
    return handlers.Contains(id, handler);
}

void EventPool::Subscribe(int id, EventHandler handler) {
    bool known = Check(id, handler);
    // A repeated handler meets this test first, so AllowDuplicateHandler takes effect only
    // together with AllowMultiHandler.
    if (Count(id) && !has(mode, EventPoolMode::AllowMultiHandler)) refuse(id, "not allow multi handler.");
    if (known && !has(mode, EventPoolMode::AllowDuplicateHandler)) refuse(id, "not allow duplicate handler.");
    handlers.Add(id, handler);
}

void EventPool::Unsubscribe(int id, EventHandler handler) {
    if (!Check(id, handler)) refuse(id, "not exists specified handler.");
    auto leaving = handlers[id].Find(handler);
    // A delivery that is through ends at a node which may hold another handler by now.
    for (Delivery* each = running; each; each = each->outer)
        if (each->left.IsValid() && each->left.First == leaving) each->left.First++;
    handlers.Remove(id, handler);
}

void EventPool::unsubscribeAll(void* target) {
    // Collected first, since Unsubscribe removes nodes from the table that the loop walks.
    std::vector<std::pair<int, EventHandler>> leaving;
    for (auto& [id, range] : handlers)
        for (auto node = range.First; node != range.Terminal; node++)
            if (node->target == target) leaving.push_back({id, *node});
    for (auto& [id, handler] : leaving) Unsubscribe(id, handler);
}

void EventPool::Fire(int id, std::shared_ptr<const void> event) {
    require(bool(event), "Event is invalid.");
    std::scoped_lock guard(lock);
    events.push_back({id, std::move(event)});
}

void EventPool::FireNow(int id, const void* event) {
    require(event, "Event is invalid.");
    Delivery now{handlers[id], running};
    if (!now.left.IsValid()) {
        if (defaultHandler.call) return defaultHandler.call(defaultHandler.target, event);
        if (!has(mode, EventPoolMode::AllowNoHandler)) refuse(id, "not allow no handler.");
        return;
    }
    running = &now;
    // Its destructor also runs when a handler throws; otherwise `running` would keep pointing at a
    // dead stack object.
    struct End {
        EventPool& pool;
        ~End() { pool.running = pool.running->outer; }
    } end{*this};
    while (now.left.IsValid()) {
        EventHandler handler = *now.left.First++;  // advances first, since the handler may unsubscribe itself
        handler.call(handler.target, event);
    }
}

void EventPool::Update() {
    std::unique_lock guard(lock);
    while (!events.empty()) {
        Event next = std::move(events.front());
        events.pop_front();
        // Handlers run unlocked because they may call Fire, which takes the same non-recursive
        // mutex. The event has left the queue by then, so one whose handler throws isn't delivered
        // again, and the rest wait for the next Update.
        guard.unlock();
        FireNow(next.id, next.event.get());
        guard.lock();
    }
}

int EventPool::EventCount() const {
    std::scoped_lock guard(lock);
    return int(events.size());
}

void EventPool::Clear() {
    std::scoped_lock guard(lock);
    events.clear();
}

void EventPool::Shutdown() {
    Clear();
    // Emptied before the table is cleared, so that a FireNow still in its loop doesn't go on to
    // nodes that are gone.
    for (Delivery* each = running; each; each = each->outer) each->left = {};
    handlers.Clear();
    defaultHandler = {};
}
