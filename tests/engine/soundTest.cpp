#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/audio/sound.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "tests/folder.hpp"

struct Sound : testing::Test {
    OwnFolder folder;
    std::string packed = folder.path, log;
    Sound() {
        useFolders(packed, packed);
        redirectLog([this](Level, std::string_view line) { log.append(line).append("\n"); });
        std::string silence(
            "RIFF\x24\x10\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\0\x7d\0\0\0\xfa\0\0\x02\0\x10\0data\0\x10\0\0", 44);
        for (auto name : {"Lobby", "Fight"})
            writeFile(join(packed, "sounds/", name, ".wav"), silence + std::string(4096, '\0'));
    }
    ~Sound() {
        closeSound();
        redirectLog({});
    }
};

TEST_F(Sound, WithoutADeviceIsOneLogLine) {
    setenv("SDL_AUDIODRIVER", "none of these", 1);
    openSound();
    playSound("Hit");
    playMusic(Track::scene, "Lobby");
    stopMusic(Track::scene);
    EXPECT_FALSE(isPlaying(Track::scene));
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1) << log;
}

TEST_F(Sound, TracksPlayBesideEachOther) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    openSound();
    playMusic(Track::scene, "Lobby");
    playMusic(Track::window, "Fight");
    EXPECT_TRUE(isPlaying(Track::scene) && isPlaying(Track::window));
    playMusic(Track::scene, "Fight");
    stopMusic(Track::window);
    EXPECT_TRUE(isPlaying(Track::scene));
    EXPECT_FALSE(isPlaying(Track::window));
    playSound("Nothing");
    playSound("Nothing");
    EXPECT_EQ(log, "sound missing: Nothing\n");
}
