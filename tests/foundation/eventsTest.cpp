/*
 * Checks the containers, the event pool, the event manager and the singletons that outlive scenes.
 * Handlers and subscribers write what they hear into one shared string, whose order shows who was
 * reached and when. A shared hook lets a test act from inside a running delivery, and refusals are
 * compared by their text. String and hook outlive a test, so each test that relies on them sets
 * them first.
 */
#include <gtest/gtest.h>

#include "engine/scene/frame.hpp"
#include "engine/scene/scenes.hpp"
#include "foundation/eventManager.hpp"
#include "tests/log.hpp"

namespace {
std::string heard;
struct Hearer : Subscriber {
    explicit Hearer(char name) : name(name) {}
    // A change from 100 to 90 heard by a is written as "a-10 ".
    void power(const FightPowerChangedEvent& event) { heard += name + std::to_string(event.ChangedValue()) + " "; }
    char name;
};
void everywhere(const FightPowerChangedEvent&) { heard += "free "; }

EventPoolMode multi = EventPoolMode::AllowNoHandler | EventPoolMode::AllowMultiHandler;
std::function<void(char)> during;  // runs inside the handlers
// One object for each letter, so that the same handler can be named again to take it off or to be
// refused as a duplicate. All have a null owner, which is why unsubscribeAll(nullptr) removes them
// together.
template <char name>
const EventHandler on{nullptr, [](void*, const void*) {
                          heard += name;
                          if (during) during(name);
                      }};

// An empty result means that nothing was refused. Exceptions of other types pass through and fail
// the test.
template <class Work>
std::string misuse(Work work) {
    try {
        work();
    } catch (const FrameworkException& fault) { return fault.what(); }
    return "";
}
}  // namespace

TEST(Containers, KeepTheValuesOfAKeyTogetherAndUseNodesAgain) {
    FrameworkMultiDictionary<int, std::string> words;
    auto of = [&](int key) {
        std::string all;
        for (auto range = words[key]; range.IsValid(); range.First++) all += *range.First;
        return all;
    };
    // The b comes between the values of key 1, which must still be read together and in the order
    // of adding.
    for (auto [key, word] : {std::pair(1, "a"), {2, "b"}, {1, "c"}, {1, "d"}}) words.Add(key, word);
    EXPECT_EQ(of(1) + of(2) + of(3), "acdb");
    // Takes the first and the last value of key 1 and the only one of key 2, so the ends of a
    // range must move and an emptied key must vanish.
    EXPECT_TRUE(words.Remove(1, "a") && words.Remove(1, "d") && words.Remove(2, "b"));
    EXPECT_FALSE(words.Remove(1, "b") || words.Remove(2, "b") || words[2].IsValid());
    EXPECT_EQ(of(1) + std::to_string(words.Count()), "c1");
    EXPECT_TRUE(words.RemoveAll(1));
    EXPECT_FALSE(words.RemoveAll(1));

    FrameworkLinkedList<std::string> list;
    EXPECT_EQ(misuse([&] { list.RemoveFirst(); }), "First is invalid.");
    EXPECT_EQ(misuse([&] { list.RemoveLast(); }), "Last is invalid.");
    auto first = list.AddFirst("b");
    list.AddAfter(first, "c");
    list.AddFirst("a");
    list.RemoveLast();
    list.RemoveFirst();
    // Of a, b, c only b is left, and the two removed nodes are kept for use again. The next
    // AddLast takes one of them, leaving 1.
    EXPECT_TRUE(list.Count() == 1 && list.CachedNodeCount() == 2 && *list.begin() == "b");
    list.AddLast("b");
    EXPECT_EQ(list.CachedNodeCount(), 1);
    // Takes off only one of the two equal values. Its node makes 2 cached, and Clear adds the last
    // one for 3.
    EXPECT_TRUE(list.Remove("b"));
    EXPECT_EQ(list.Count(), 1);
    list.Clear();
    EXPECT_EQ(list.CachedNodeCount(), 3);
    list.ClearCachedNodes();
    EXPECT_EQ(list.CachedNodeCount(), 0);
}

TEST(EventPool, HandlersMayComeAndGoDuringADelivery) {
    EventPool* pool = nullptr;
    // A handler added during a delivery is still heard if another was to follow, but not if the
    // last one adds it, as the next handler is settled before each call. One taken off before its
    // turn is skipped.
    struct {
        const char* what;
        char who;  // whose handler does it
        std::function<void()> act;
        std::string first, second;  // who hears the event, and the next one
    } rows[] = {
        {"nothing", 0, {}, "abc", "abc"},
        {"a takes itself off", 'a', [&] { pool->Unsubscribe(1, on<'a'>); }, "abc", "bc"},
        {"a takes b off", 'a', [&] { pool->Unsubscribe(1, on<'b'>); }, "ac", "ac"},
        {"b takes a off", 'b', [&] { pool->Unsubscribe(1, on<'a'>); }, "abc", "bc"},
        {"a takes b off another event", 'a', [&] { pool->Unsubscribe(2, on<'b'>); }, "abc", "abc"},
        {"a brings d", 'a', [&] { pool->Subscribe(1, on<'d'>); }, "abcd", "abcd"},
        {"the last brings d", 'c', [&] { pool->Subscribe(1, on<'d'>); }, "abc", "abcd"},
        {"a ends it all", 'a', [&] { pool->Shutdown(); }, "a", ""},
        {"all are replaced", 'a', [&] { pool->unsubscribeAll(nullptr), pool->Subscribe(1, on<'d'>); }, "a", "d"},
        {"all leave, and others come and go in their places", 'a',
         [&] {
             // The new handlers may use the nodes just freed, and the running delivery must not
             // wander into them.
             pool->unsubscribeAll(nullptr);
             for (int id = 1; id < 9; id++) pool->Subscribe(id, on<'d'>);
             for (int id = 1; id < 9; id++) pool->Unsubscribe(id, on<'d'>);
         },
         "a", ""},
        {"the event is fired again inside itself", 'a', [&] { during = {}, pool->FireNow(1, ""); }, "aabcbc", "abc"},
    };
    for (auto& row : rows) {
        EventPool fresh(multi);
        pool = &fresh;
        fresh.Subscribe(1, on<'a'>);
        fresh.Subscribe(2, on<'b'>);
        fresh.Subscribe(1, on<'b'>);
        fresh.Subscribe(1, on<'c'>);
        heard = "";
        // Acts only in the named handler. The row that fires again empties the hook first, or it
        // would never end: a, then the inner abc, then the outer bc give "aabcbc".
        during = [&row](char who) {
            if (who == row.who) row.act();
        };
        fresh.FireNow(1, "");
        EXPECT_EQ(heard, row.first) << row.what;
        heard = "";
        during = {};
        fresh.FireNow(1, "");
        EXPECT_EQ(heard, row.second) << row.what;
    }
}

TEST(EventPool, RefusesMisuseAndGoesOn) {
    auto event = std::make_shared<int>(0);
    EventPool one(EventPoolMode::Default), many(multi);
    for (EventPool* pool : {&one, &many}) pool->Subscribe(-7, on<'a'>);
    EXPECT_EQ(misuse([&] { one.Subscribe(-7, on<'b'>); }), "Event '-7' not allow multi handler.");
    EXPECT_EQ(misuse([&] { many.Subscribe(-7, on<'a'>); }), "Event '-7' not allow duplicate handler.");
    EXPECT_EQ(misuse([&] { many.Unsubscribe(-7, on<'b'>); }), "Event '-7' not exists specified handler.");
    EXPECT_EQ(misuse([&] { many.Subscribe(1, {}); }), "Event handler is invalid.");
    EXPECT_EQ(misuse([&] { many.Fire(1, nullptr); }), "Event is invalid.");
    EXPECT_EQ(misuse([&] { one.FireNow(1, ""); }), "Event '1' not allow no handler.");
    heard = "";
    one.SetDefaultHandler(on<'d'>);
    // Event 1 has no handler of its own, so the default one hears it, and at once. The two fired
    // into the other pool wait for Update.
    one.FireNow(1, "");
    many.Fire(1, event);
    many.Fire(-7, event);
    EXPECT_EQ(many.EventCount(), 2);
    EXPECT_EQ(heard, "d");
    // Empties itself first, so that only one delivery throws. The event fired just before the
    // throw must survive it.
    during = [&](char) {
        during = {};
        many.Fire(-7, event);
        throw std::runtime_error("a handler's own fault");
    };
    EXPECT_THROW(many.Update(), std::runtime_error);
    // Event 1, which nobody hears, and the one that threw are both gone. Only the event fired from
    // inside is left for the next Update.
    EXPECT_EQ(many.EventCount(), 1);
    many.Update();
    EXPECT_EQ(heard, "daa");
    EXPECT_EQ(many.EventHandlerCount(), 1);
    many.Fire(-7, event);
    many.Shutdown();
    EXPECT_EQ(many.EventCount() + many.EventHandlerCount(), 0);
}

TEST(EventManager, TellsSubscribersInTheNextFrameUntilTheirEnd) {
    LogHelper::EnableLog = true;
    HeardLog log;
    heard = "";
    {
        Hearer a('a');
        auto b = std::make_unique<Hearer>('b');
        auto& bus = EventManager::Instance();
        bus.Subscribe<&Hearer::power>(&a);
        bus.Subscribe<&Hearer::power>(b.get());
        bus.Subscribe<&everywhere>();
        // The manager logs a refusal instead of throwing it, so the test goes on.
        bus.Subscribe<&Hearer::power>(&a);
        EXPECT_TRUE(log.read().ends_with("not allow duplicate handler.\n"));

        bus.Subscribe<&Hearer::power>();
        EXPECT_TRUE(log.read().ends_with("Event handler is invalid.\n"));

        bus.Fire(FightPowerChangedEvent{{}, 100, 90});
        bus.Fire(UserLoginEvent{"nobody hears this"});
        EXPECT_EQ(heard, "");
        // Three frames run, yet each subscriber hears the event once.
        for (int i = 0; i < 3; i++) Frame().run(0.01f);
        EXPECT_EQ(heard, "a-10 b-10 free ");
        // Ends without unsubscribing, and the bus must not call it any more.
        b.reset();
        bus.Unsubscribe<&everywhere>();
        bus.FireNow(FightPowerChangedEvent{{}, 1, 3});
        EXPECT_EQ(heard, "a-10 b-10 free a2 ");
        // Ends the bus while a still lives, so a's destructor runs without one and must not create
        // it again.
        endScenes();
        EXPECT_FALSE(EventManager::IsInstanceValid());
    }
    EXPECT_FALSE(EventManager::IsInstanceValid()) << "the end of a subscriber makes no new bus";
    LogHelper::EnableLog = false;
}

TEST(MonoSingleton, IsThereOnceAndSurvivesSceneLoads) {
    struct Manager : MonoSingleton<Manager> {
        // Runs while the instance is being made, so Instance() must already find it.
        void created() override { self = &Instance(); }  // must not make another
        void destroyed() override { ended++; }
        Manager* self = nullptr;
        int ended = 0;
    };
    static constexpr Scene scenes[] = {{"next", [] {}}};
    useScenes(scenes);
    Manager& first = Manager::Instance();
    EXPECT_EQ(first.self, &first);
    EXPECT_EQ(first.ui.parent().name(), "MonoSingleton");
    loadScene("next");
    for (int i = 0; i < 3; i++) Frame().run(0.01f);
    EXPECT_EQ(&Manager::Instance(), &first);
    first.ui.destroy();
    // The object is still readable here, as no frame has run since destroy. For the same reason
    // the new instance below can't have the same address.
    EXPECT_EQ(first.ended, 1);  // freed after the frame
    EXPECT_FALSE(Manager::IsInstanceValid());
    EXPECT_NE(&Manager::Instance(), &first);
    endScenes();
}
