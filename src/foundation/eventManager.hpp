#pragma once
// The event bus: a part of the game informs others that it doesn't know. They subscribe to the type of a struct:
//
//     EventManager::Instance().Fire(ChangeFightPowerEvent{E_FightPowerChangeReason::Gem_Set});
//     EventManager::Instance().Subscribe<&UI_TopMessageWindow::ShowPower>(this);
//     void UI_TopMessageWindow::ShowPower(const FightPowerChangedEvent& power) { … }
//
// Misuse is a warning in the game's log, and nothing happens.
#include <atomic>

#include "foundation/enums.hpp"
#include "foundation/eventPool.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/singleton.hpp"

// Objects that subscribe derive from this: their destructor unsubscribes them.
struct Subscriber {
    ~Subscriber();
};

class EventManager : public MonoSingleton<EventManager> {
public:
    template <class Event>
    void Fire(Event event) {  // delivered by the next update()
        pool.Fire(id<Event>(), std::make_shared<const Event>(std::move(event)));
    }
    template <class Event>
    void FireNow(const Event& event) {
        guard([&] { pool.FireNow(id<Event>(), &event); });
    }
    // A function, or a method of a subscriber. Subscribing it twice is misuse.
    template <auto hears>
    void Subscribe(Subscriber* who = nullptr) {
        guard([&] { pool.Subscribe(id<EventOf<hears>>(), handler<hears>(who)); });
    }
    template <auto hears>
    void Unsubscribe(Subscriber* who = nullptr) {
        guard([&] { pool.Unsubscribe(id<EventOf<hears>>(), handler<hears>(who)); });
    }
    void unsubscribeAll(Subscriber* who) { pool.unsubscribeAll(who); }
    template <auto hears>
    bool Check(Subscriber* who = nullptr) {
        bool subscribed = false;
        guard([&] { subscribed = pool.Check(id<EventOf<hears>>(), handler<hears>(who)); });
        return subscribed;
    }
    template <class Event>
    int Count() const {
        return pool.Count(id<Event>());
    }
    int EventHandlerCount() const { return pool.EventHandlerCount(); }
    int EventCount() const { return pool.EventCount(); }
    void SetDefaultHandler(EventHandler handler) { pool.SetDefaultHandler(handler); }
    void Shutdown() { pool.Shutdown(); }

    void update(float) override {
        guard([&] { pool.Update(); });
    }

private:
    template <class Event>
    static Event eventOf(void (*)(const Event&));
    template <class Who, class Event>
    static Event eventOf(void (Who::*)(const Event&));
    template <class Who, class Event>
    static Who ownerOf(void (Who::*)(const Event&));
    template <auto hears>
    using EventOf = decltype(eventOf(hears));

    template <auto hears>
    static void call(void* who, const void* data) {
        auto& event = *static_cast<const EventOf<hears>*>(data);
        if constexpr (std::is_member_pointer_v<decltype(hears)>)
            (static_cast<decltype(ownerOf(hears))*>(static_cast<Subscriber*>(who))->*hears)(event);
        else
            hears(event);
    }
    template <auto hears>
    static EventHandler handler(Subscriber* who) {
        if (std::is_member_pointer_v<decltype(hears)> && !who) return {};  // which the pool refuses
        return {who, call<hears>};
    }
    template <class Event>
    static int id() {
        static const int mine = ++ids;
        return mine;
    }
    template <class Work>
    static void guard(Work work) {
        try {
            work();
        } catch (const FrameworkException& misuse) { LogHelper::LogWarning(misuse.what()); }
    }
    inline static std::atomic<int> ids = 0;  // any thread may fire the first event of its type
    EventPool pool{EventPoolMode::AllowNoHandler | EventPoolMode::AllowMultiHandler};
};

inline Subscriber::~Subscriber() {
    if (EventManager::IsInstanceValid()) EventManager::Instance().unsubscribeAll(this);
}

// --- Events ---

struct ChangeFightPowerEvent {  // the player did something that may change fight power
    E_FightPowerChangeReason Reason{};
};
struct FightPowerChangedEvent {
    E_FightPowerChangeReason Reason{};
    int OldFightPower = 0, NewFightPower = 0;
    int ChangedValue() const { return NewFightPower - OldFightPower; }
};
struct UserLoginEvent {
    std::string UID;
};
struct SecondElapsed {  // of the battle clock
    int TotalSeconds = 0;
};
struct EcsAddHeroHp {
    int Num = 0;  // hit points, below 0 for wounds
};
struct EcsPickItemEvent {
    int ItemId = 0;  // 2: gold
    int Num = 0;
};
