/*
 * Plays real music and sounds through SDL_mixer into a file instead of a loudspeaker, and checks
 * what is heard, from where and how loud. The environment chooses the audio driver, so a test sets
 * it before openSound() or before the event that brings a device. Music moves on in updateMusic(),
 * which the helpers call over and over as the game's frames would. The fixture's end closes the
 * sound again for the next test.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/audio/sound.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"

struct Sound : testing::Test {
    HeardLog log;
    OwnFolder own;
    // Runs before the members go, so the sound is closed while the folder that it writes to still
    // exists.
    ~Sound() { closeSound(); }

    // The delay is the number of milliseconds that the disk driver waits for each buffer. With 1,
    // ten seconds of music pass in a fraction of that.
    void plugIn(const char* delay = "1") {
        setenv("SDL_AUDIODRIVER", "disk", 1);  // which plays as fast as it can
        setenv("SDL_DISKAUDIOFILE", (own.path + "heard").c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", delay, 1);
    }
    static double place() { return Mix_GetMusicPosition(nullptr); }  // in the current piece, in seconds
    // Where the next piece begins.
    static double start() {
        // Tries for about five seconds. A piece begins in the round that finds silence before
        // updateMusic() and music after it, and its place is read at once because it runs on
        // quickly.
        for (int frame = 0; frame < 1000; frame++, SDL_Delay(5)) {
            bool silent = !Mix_PlayingMusic();
            updateMusic();
            if (silent && Mix_PlayingMusic()) return place();
        }
        return -1;
    }
    // Calls updateMusic() until the test holds, and gives up after 1000 rounds of at least 5 ms.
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
    // These calls must bear the missing device and add nothing to the one line of openSound().
    playSound("Hit");
    playMusic(Track::scene, "Lobby");
    updateMusic();
    std::string lines = log.read();
    EXPECT_EQ(std::ranges::count(lines, '\n'), 1) << lines;
}

TEST_F(Sound, WithoutADriverLeavesTheWindowItsEvents) {
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    // SDL counts how often a subsystem was started, and its audio starts the events as well.
    // Closing the sound may give back only what it took itself.
    SDL_InitSubSystem(SDL_INIT_EVENTS);  // as the window does
    openSound();
    closeSound();
    EXPECT_TRUE(SDL_WasInit(SDL_INIT_EVENTS)) << "or the game would be deaf";
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST_F(Sound, TheScenesMusicWaitsForTheWindows) {
    plugIn();
    openSound();
    // Takes away the lines written so far, as the log is compared as a whole below.
    log.read();
    playMusic(Track::scene, "Lobby");
    ASSERT_TRUE(comes([] { return place() > 10; }));
    pauseSound(true);
    double paused = place();
    SDL_Delay(20);
    EXPECT_EQ(place(), paused) << "while the game is minimised";
    pauseSound(false);
    playMusic(Track::window, "ChouJiangBeiJing");
    ASSERT_TRUE(comes([] { return Mix_FadingMusic() == MIX_FADING_OUT; }));
    // Remembers where the scene's piece is while it fades out, to compare it with where it goes on
    // after the window's.
    double left = place();
    EXPECT_LT(start(), 1) << "the window's begins";
    playMusic(Track::window, "");
    EXPECT_GT(start(), left - 0.1) << "the scene's goes on";

    playMusic(Track::scene, "Nothing");
    ASSERT_TRUE(comes([] { return !Mix_PlayingMusic(); }));
    // Each is asked for three times but may be reported once.
    for (int i = 0; i < 3; i++) updateMusic(), playSound("Nothing");
    EXPECT_EQ(log.read(), "music missing: Nothing\nsound missing: Nothing\n");
    EXPECT_TRUE(playSound("Hit", 0.5f));
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
}

TEST_F(Sound, RestsBetweenTwoPlaysAndTakesAnotherRecordingWhenItHasSeveral) {
    plugIn();
    openSound();
    struct {
        const char* name;
        double rest;  // milliseconds
        bool varies;
    } rows[] = {{"Hit", 80, true}, {"ChouJiangXuanZhuan", 50, false}};
    for (auto& row : rows) {
        const Mix_Chunk* last = nullptr;
        uint64_t began = 0, shortest = 1000;
        for (int i = 0; i < 8; i++) {
            // Frees all channels, so the next sound takes channel 0, where Mix_GetChunk looks for
            // it.
            Mix_HaltChannel(-1);  // so that the first one plays it
            while (!playSound(row.name)) SDL_Delay(1);
            uint64_t now = SDL_GetTicks64();
            // Another chunk than the last means another recording. The first play has nothing to
            // be compared with.
            if (i) EXPECT_EQ(Mix_GetChunk(0) != last, row.varies) << row.name;
            if (i) shortest = std::min(shortest, now - began);
            began = now, last = Mix_GetChunk(0);
        }
        // The shortest of seven pauses is the least disturbed by a slow machine. For 80 it may lie
        // between 51 and 109, so a rest of 50 would fail.
        EXPECT_NEAR(double(shortest), row.rest, 29) << row.name;  // tells 50 from 80, also on a busy machine
    }
}

TEST_F(Sound, EndsAtOnceWhileMusicFades) {
    plugIn("23");  // as slowly as it is heard
    openSound();
    playMusic(Track::scene, "Lobby");
    // Waits until the piece is at its full volume, so that the next fade is the one that ends it.
    ASSERT_TRUE(comes([] { return place() > 0 && Mix_FadingMusic() == MIX_NO_FADING; }));
    playMusic(Track::scene, "");
    ASSERT_TRUE(comes([] { return Mix_FadingMusic() == MIX_FADING_OUT; }));
    uint64_t began = SDL_GetTicks64();
    closeSound();
    EXPECT_LT(SDL_GetTicks64() - began, 300) << "the fade takes 500";
}

TEST_F(Sound, ComesBackWithTheDevice) {
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    openSound();
    plugIn();
    // Asked for while there is no device, so both the piece and the volume have to be remembered
    // until one comes.
    playMusic(Track::scene, "Lobby");
    musicVolume(0);
    auto hear = [](uint32_t type, uint32_t which) {
        SDL_Event event{.adevice = {.type = type, .which = which}};
        SDL_PushEvent(&event);
    };
    hear(SDL_AUDIODEVICEADDED, 0);
    ASSERT_TRUE(comes([] { return place() > 10; })) << "one was plugged in";
    EXPECT_EQ(Mix_VolumeMusic(-1), 0) << "he has switched the music off";
    musicVolume(1);
    // For a removed device SDL gives the id of the opened one, and these ids begin at 2. For an
    // added one it gives an index, here 0.
    hear(SDL_AUDIODEVICEREMOVED, 2);
    double left = place();
    updateMusic();
    ASSERT_TRUE(Mix_PlayingMusic());
    EXPECT_NEAR(place(), left, 5) << "where it was";
}
