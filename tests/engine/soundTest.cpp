#include <SDL_mixer.h>
#include <SDL_timer.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/audio/sound.hpp"
#include "engine/core/log.hpp"

struct Sound : testing::Test {
    std::string log;
    Sound() {
        redirectLog([this](Level, std::string_view line) { log.append(line).append("\n"); });
    }
    ~Sound() {
        closeSound();
        redirectLog({});
    }

    static double place() { return Mix_GetMusicPosition(nullptr); }  // in what is heard, in seconds
    template <class Test>
    static bool comes(Test test) {
        for (int frame = 0; frame < 1000; frame++, SDL_Delay(5)) {
            updateMusic();
            if (test()) return true;
        }
        return false;
    }
};

TEST_F(Sound, WithoutADeviceIsOneLogLine) {
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    openSound();
    playSound("Hit");
    playMusic(Track::scene, "Lobby");
    updateMusic();
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1) << log;
}

TEST_F(Sound, TheScenesMusicWaitsForTheWindows) {
    setenv("SDL_AUDIODRIVER", "disk", 1);  // which plays as fast as it can
    setenv("SDL_DISKAUDIOFILE", "/dev/null", 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    openSound();
    log.clear();
    playMusic(Track::scene, "Lobby");
    ASSERT_TRUE(comes([] { return place() > 10; }));
    playMusic(Track::window, "ChouJiangBeiJing");
    ASSERT_TRUE(comes([] { return Mix_FadingMusic() == MIX_FADING_OUT; }));
    double left = place();
    ASSERT_TRUE(comes([=] { return place() < left; })) << "the window's begins";
    playMusic(Track::window, "");
    ASSERT_TRUE(comes([=] { return place() >= left; })) << "the scene's goes on";

    playMusic(Track::scene, "Nothing");
    ASSERT_TRUE(comes([] { return !Mix_PlayingMusic(); }));
    for (int i = 0; i < 3; i++) updateMusic(), playSound("Nothing");
    EXPECT_EQ(log, "music missing: Nothing\nsound missing: Nothing\n");
}
