/*
 * Checks small helpers that don't build on one another: digits and bits, the days of China,
 * joining and shuffling, Base64, the switchable log, settings, the frame counter and nicknames.
 * Some keep state beyond a single test, such as the shared generators, LogHelper::EnableLog and
 * ShowFPS::showFps. The tests therefore seed before they compare, and turn both switches off when
 * they are done.
 */
#include <gtest/gtest.h>

#include "engine/core/base64.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/scenes.hpp"
#include "foundation/constants.hpp"
#include "foundation/dates.hpp"
#include "foundation/digits.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/nickname.hpp"
#include "foundation/sequences.hpp"
#include "foundation/showFps.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"

TEST(Digits, AreCutFromEitherEnd) {
    struct {
        // A negative start counts from the end, and a negative length takes the digits before the
        // start: from 12345, start 3 and length -2 give 23. A length beyond the end is cut short,
        // and a start outside the number gives 0.
        int number, start, length, cut;
    } rows[] = {{12345, 0, 1, 1}, {12345, 1, 2, 23},     {12345, -2, 2, 45},    {12345, 3, -2, 23}, {12345, 2, 9, 345},
                {9123, 0, 1, 9},  {2147483647, 0, 1, 2}, {2147483647, 9, 1, 7}, {12345, 9, 1, 0},   {12345, -30, 1, 0}};
    for (auto [number, start, length, cut] : rows) EXPECT_EQ(XSlice(number, start, length), cut) << number << start;
    int bits = 0;
    // Bit numbers wrap at 32, so 33 means bit 1. Together with bit 31 that makes a one, 29 zeros
    // and "10".
    SetBitValue(SetBitValue(bits, 33, true), 31, true);
    EXPECT_EQ(Bits(bits).to_string(), "1" + std::string(29, '0') + "10");
    EXPECT_EQ(SetBitValue(bits, 31, false), 2);
    EXPECT_TRUE(Bit(2, 33) && Bit(-1, 31) && Bit(-1, -1) && !Bit(5, 1));
}

TEST(Dates, CountTheDaysOfChina) {
    EXPECT_EQ(tsDay(0), 0);
    // China is eight hours ahead of UTC, so its next day begins at 16:00 UTC. The following case
    // lies 65 seconds before that and still belongs to the same day as 00:00 UTC.
    EXPECT_EQ(tsDay(16 * 3600), 1);
    EXPECT_EQ(tsDay(1'700'000'000 - 1'700'000'000 % 86400 + 16 * 3600 - 65),
              tsDay(1'700'000'000 - 1'700'000'000 % 86400));
}

TEST(Sequences, JoinSplitAndShuffle) {
    EXPECT_EQ(Implode(std::vector{1, 2, 3}, ","), "1,2,3");
    EXPECT_EQ(Implode(std::vector<std::string>{}, ","), "");
    EXPECT_EQ(Explode("a,,b,", ','), (std::vector<std::string_view>{"a", "b"}));
    EXPECT_EQ(Explode("", ','), std::vector<std::string_view>{""});
    EXPECT_TRUE(Explode(",", ',').empty());

    std::vector<int> numbers(100);
    for (int i = 0; i < 100; i++) numbers[i] = i;
    seedAll(5);
    auto mixed = shuffled(numbers);
    EXPECT_NE(mixed, numbers);
    // The first shuffle has moved the generator on, so the second differs. Seeding with 5 again
    // replays the first.
    EXPECT_NE(mixed, shuffled(numbers));
    seedAll(5);
    EXPECT_EQ(mixed, shuffled(numbers));
    std::sort(mixed.begin(), mixed.end());
    EXPECT_EQ(mixed, numbers);
    // The second argument limits how many are taken, and more than there are just gives them all.
    EXPECT_EQ(shuffled(numbers, 3).size(), 3u);
    EXPECT_EQ(shuffled(numbers, 300).size(), 100u);
}

TEST(Base64, GoesThereAndBack) {
    for (std::string text : {"", "a", "ab", "abc", "一段文字"})
        for (bool deflated : {false, true})
            EXPECT_EQ(Base64Util::Decode(Base64Util::Encode(text, deflated), deflated), text);
    EXPECT_EQ(Base64Util::Encode("ab", false), "YWI=");
    for (const char* bad : {"YWI", "Y!I=", "===="}) EXPECT_ANY_THROW(Base64Util::Decode(bad, true)) << bad;
}

TEST(LogHelper, IsSilentUntilSwitchedOn) {
    HeardLog log;
    LogHelper::LogError("unheard");
    EXPECT_EQ(log.read(), "");
    LogHelper::EnableLog = true;
    LogHelper::Log("abc ", 7);
    LogHelper::LogWarning("abc");
    // The switch is static: left on, it would let later tests write to the log.
    LogHelper::EnableLog = false;
    std::string lines = log.read();
    EXPECT_TRUE(
        testing::internal::RE::FullMatch(lines,
                                         "\\[[0-9][0-9][0-9][0-9][0-9]\\] abc 7\n\\[[0-9][0-9]:[0-9][0-9]:[0-9][0-9] "
                                         "[0-9][0-9][0-9][0-9][0-9]\\] abc\n"))
        << lines;
}

TEST(Settings, OfTheDeviceComeOverThePackedOnes) {
    OwnFolder device;
    useFolders(device.path + "packed/", device.path);
    writeFile(GetStreamingPath() + "settings.json",
              R"({"Server_URL": "https://game/", "ContentServer_URL": "https://content/"})");
    auto read = [&](const char* ofDevice) {
        writeFile(device.path + "settings.json", ofDevice);
        FSConfig::reload();
        return join(FSConfig::Ins().Server_URL, " ", FSConfig::Ins().ContentServer_URL);
    };
    HeardLog log;
    EXPECT_EQ(read("{}"), "https://game/ https://content/");
    EXPECT_EQ(read(R"({"Server_URL": "http://here/", "other": 1})"), "http://here/ https://content/");
    EXPECT_EQ(log.read(), "");
    // The file breaks off after a readable Server_URL. It is dropped as a whole, so both addresses
    // are the packed ones again, and the log says something about it.
    EXPECT_EQ(read(R"({"Server_URL": "http://here/", "ContentServer_URL": )"), "https://game/ https://content/");
    EXPECT_NE(log.read(), "");
    EXPECT_EQ(Const::ConfigMsgpFileOssUrl(), "https://content/qvtm2024/dev/cfg/1.0.0/Client.msgp");
    FSConfig::reload();
}

TEST(ShowFPS, MeasuresOnlyWhileItIsOn) {
    attach<ShowFPS>(makeRoot("ShowFPS"));
    endScenes();  // the average begins anew in each scene
    Obj corner = makeRoot("ShowFPS");
    attach<ShowFPS>(corner);
    Frame frame;
    auto run = [&](int frames, float seconds) {
        for (int i = 0; i < frames; i++) frame.run(seconds);
        return corner["Shown"].active() ? join(corner["Shown/Now"].words(), " ", corner["Shown/Average"].words()) : "";
    };
    EXPECT_EQ(run(100, 0.02f), "");
    ShowFPS::showFps = true;
    // Ten frames of 0.02 s make 0.2 s, too short for a first measurement, so the starting values
    // still stand. After 0.6 s both show 1 / 0.02 = 50.
    EXPECT_EQ(run(10, 0.02f), "FPS: 0 AVG: 60");
    EXPECT_EQ(run(20, 0.02f), "FPS: 50 AVG: 50");
    endScenes();
    corner = makeRoot("ShowFPS");
    attach<ShowFPS>(corner);
    EXPECT_EQ(run(27, 0.02f), "FPS: 50 AVG: 50") << "what passed before the scene doesn't count";
    ShowFPS::showFps = false;
    run(1, 0.02f);
    endScenes();
}

TEST(Names, AreWhatOthersSee) {
    const char* family = "👨‍👩‍👧‍👦";
    struct {
        std::string typed, want;
    } rows[] = {
        {"点灯人", "点灯人"}, {"　点　灯\u00A0人 ", "点 灯 人"}, {"　\u2003 \u200B\uFEFF\u3164", ""},
        {"\u200D\uFE0F", ""}, {"点\u200B灯\u202E人", "点灯人"},  {join(family, "❤️"), join(family, "❤️")}};
    // Spaces at the ends go and a run of them inside becomes one. Invisible characters vanish,
    // except where they hold an emoji together, as in the family.
    for (auto& [typed, want] : rows) EXPECT_EQ(tidyName(typed), want) << typed;
}
