#pragma once
// Drives the game's windows without a screen: controls are tapped by path, over the real transport.
#include <gtest/gtest.h>

#include "engine/core/worker.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/scroll.hpp"
#include "kit/kit.hpp"
#include "net/mailProxy.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "tests/log.hpp"
#include "tests/net/online.hpp"

struct Lobby : testing::Test, Online {
    HeardLog faults{Level::warning};

    Lobby() {
        if (const char* height = getenv("TALL")) canvas.y = float(std::atof(height));
        startKit();
        frameTime.now[int(Clock::real)] += 1;  // the last test's tap and this one's first are no quick pair
    }
    void TearDown() override { EXPECT_EQ(faults.read(), ""); }
    ~Lobby() override {
        exchangeAll();
        endScenes();
        endBackground();  // otherwise what the host says of a broken-off purchase reaches the next test
    }
    void signIn() { ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯"))); }
    static void hearNews() {  // otherwise pop-ups show the news and take the taps
        using UserProxy::Told;
        for (int id : UserProxy::GetFunUnlockList()) resultOf(UserProxy::ResetUnlockInfo(Told::function, id));
        for (int id : UserProxy::GetSkillUnlockList()) resultOf(UserProxy::ResetUnlockInfo(Told::skill, id));
        for (int guide : std::vector(me.privateState.funUnlockRecord_3)) resultOf(UserProxy::ResetGuideInfo(guide));
        resultOf(UserProxy::ResetUnlockInfo(Told::level, 0));
    }

    void pass(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) {
            moveControls(1 / 60.f);
            Frame().run(1 / 60.f);
        }
        layoutNow();
    }
    // Taps, and waits until the answers are there and animations have ended.
    void press(std::string_view path, float seconds = 0.6f) {
        if (!tap(path)) throw std::runtime_error(join("nothing to tap: ", path));
        exchangeAll();
        pass(seconds);
    }
    void toTheLast(Obj list) {
        scrollTo(list, {0, 1});
        pass(0.1f);
        ASSERT_GT(scrolled(list).y, 0);
    }
    void goBack() {
        pass(0.6f);
        EXPECT_TRUE(handle({.kind = Input::keyDown, .key = Key::back}));
        exchangeAll();
        pass(0.1f);
    }
    static void own(int item, int count) {
        resultOf(MailProxy::SendTestingItems(std::to_string(item), std::to_string(count)));
        ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    }
    // LOOK=folder saves pictures there, and TALL=2400 makes the screen taller.
    void look(std::string_view name) {
        const char* folder = getenv("LOOK");
        if (!folder) return;
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        static Screen screen("look", 1080, int(canvas.y));
        layoutNow();
        paint(screen.begin());
        screen.save(join(folder, '/', name, ".png"));
    }
    static std::string_view words(std::string_view path) { return findRoot(path).words(); }
    static bool shows(std::string_view path) { return findRoot(path).visible(); }
};
