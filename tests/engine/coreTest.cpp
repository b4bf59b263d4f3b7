/*
 * Checks how files are written and found, how preferences last, how background work hands back its
 * results, and md5. The worker tests follow one path: inBackground takes a function and a
 * receiver, the function runs on another thread where one can begin, and the receiver waits until
 * the main thread calls runArrived. The worker is shared by the whole program, so both of its
 * tests close it with endBackground before they return.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <thread>

#include "engine/core/md5.hpp"
#include "engine/core/preferences.hpp"
#include "engine/core/worker.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"
#include "tests/noThreads.hpp"

TEST(Files, AreReplacedWholeOrNotAtAll) {
    OwnFolder own;
    // Neither folder in the path exists yet, so writing has to make them. The length is given
    // because the zero byte would otherwise end the string after one byte.
    std::string path = own.path + "deep/er/file", bytes("a\0b", 3);
    EXPECT_FALSE(readFile(path));
    EXPECT_TRUE(writeFile(path, "first") && writeFile(path, bytes));
    EXPECT_EQ(readFile(path), bytes);
    EXPECT_TRUE(writeFile(own.path + "empty", ""));
    EXPECT_EQ(readFile(own.path + "empty"), "");

    HeardLog log;
    // New contents go to a neighbour named .new first. A folder that isn't empty blocks that name,
    // so the write fails before it touches the old file.
    std::filesystem::create_directories(path + ".new/in the way");
    EXPECT_FALSE(writeFile(path, "half"));
    EXPECT_EQ(readFile(path), bytes);
    // Here the neighbour can be written but can't take the place of a folder, so it has to be
    // removed again.
    std::filesystem::create_directories(own.path + "taken/by");
    EXPECT_FALSE(writeFile(own.path + "taken", "a folder stands there"));
    EXPECT_TRUE(log.read().starts_with("can't write "));
    EXPECT_FALSE(fileExists(own.path + "taken") || fileExists(own.path + "taken.new"));
    EXPECT_FALSE(readFile(own.path + "taken"));

    std::string pipe = own.path + "pipe", arrived(5, ' ');
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // The reading end is opened first and without waiting: opening a pipe for writing blocks until
    // a reader is there.
    int reader = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    EXPECT_TRUE(writeFile(pipe, "bytes"));
    EXPECT_EQ(read(reader, arrived.data(), arrived.size()), 5) << "a file took the pipe's name";
    EXPECT_EQ(arrived, "bytes");
    close(reader);

    // The second call finds nothing to delete and must do no harm.
    deleteFile(path);
    deleteFile(path);
    EXPECT_FALSE(fileExists(path));
}

TEST(Files, OnlyAnAbsoluteFolderForDataCounts) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // a new program each: it chooses its folder once
    constexpr int same = 7;
    std::string home = GetDataPath() + "home", usual = home + "/.local/share/game/";
    // An absolute folder is taken, while an empty and a relative one fall back to the usual place
    // below HOME. The variables are set in the child process only, which answers by its exit code:
    // 7 for the expected folder, 1 for another.
    for (auto [set, chosen] : {std::pair(home + "/own", home + "/own/game/"), {"", usual}, {"anywhere", usual}})
        EXPECT_EXIT(
            {
                setenv("HOME", home.c_str(), 1);
                setenv("XDG_DATA_HOME", set.c_str(), 1);
                std::_Exit(GetUserDataPath() == chosen ? same : 1);
            },
            testing::ExitedWithCode(same), "")
            << set;
    std::filesystem::remove_all(home);
}

TEST(Files, ThatWereFetchedGiveWayToThoseOfANewerProgram) {
    OwnFolder own;
    useFolders(own.path + "packed/", own.path);
    std::string packed = GetStreamingPath() + "list", fetched = renewedFile("list");
    for (const std::string& file : {packed, fetched}) writeFile(file, "");
    auto installed = std::filesystem::last_write_time(packed);
    // The times are set by hand because both files were written at nearly the same moment. One
    // minute after the packed file the fetched one wins, one minute before it loses.
    for (int minutes : {1, -1}) {
        std::filesystem::last_write_time(fetched, installed + std::chrono::minutes(minutes));
        EXPECT_EQ(packedFile("list"), minutes > 0 ? fetched : packed);
    }
}

TEST(Preferences, SurviveARestartAndABrokenFile) {
    OwnFolder own;
    Preference<float> volume{"volume", 0.5f};
    Preference<bool> mute{"mute"};
    Preference<std::string> zone{"zone", "none"};
    EXPECT_EQ(volume, 0.5f);
    EXPECT_EQ(std::string(zone), "none");
    volume = 0.3f;
    mute = true;
    zone = "一区 \"1\"";
    // Nothing was saved explicitly: each assignment must already have reached the file.
    std::string written = *readFile(own.path + "preferences.json");

    // A new folder stands for a restart: the same objects must now answer from the file found
    // there, not from what they held before.
    OwnFolder restarted;
    writeFile(restarted.path + "preferences.json", written);
    EXPECT_EQ(volume, 0.3f);
    EXPECT_TRUE(mute);
    EXPECT_EQ(std::string(zone), "一区 \"1\"");

    OwnFolder broken;
    // The first 20 bytes are no complete JSON, so the default has to come back instead of an
    // exception.
    writeFile(broken.path + "preferences.json", written.substr(0, 20));
    HeardLog log;
    EXPECT_EQ(volume, 0.5f);
}

TEST(Worker, ResultsArriveOnTheMainThread) {
    HeardLog log;  // written by a worker, and read only when it is done
    std::thread::id worker;
    // The second receiver holds a copy, so the count falls back to 1 only when that receiver has
    // been destroyed, though it never ran.
    auto held = std::make_shared<int>(0);
    inBackground([] { return std::this_thread::get_id(); }, [&](std::thread::id id) { worker = id; });
    inBackground([]() -> int { throw std::runtime_error("broken"); }, [held](int) { ADD_FAILURE(); });
    // Waits for both outcomes, the first result and the end of the second receiver, for 2000
    // rounds of at least a millisecond. Receivers run only within runArrived, so worker needs no
    // lock.
    for (int i = 0; i < 2000 && (worker == std::thread::id() || held.use_count() > 1); i++) {
        runArrived();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_NE(worker, std::thread::id());
    EXPECT_NE(worker, std::this_thread::get_id());
    EXPECT_EQ(log.read(), "background: broken\n");
    EXPECT_EQ(held.use_count(), 1) << "the function that waits for the result is destroyed";

    onMainThread([] { throw std::runtime_error("it would end the game"); });
    // What is queued while runArrived runs waits for the next call. The one below comes after
    // endBackground, which must have dropped it.
    onMainThread([] { onMainThread([] { ADD_FAILURE() << "in this frame already"; }); });
    runArrived();
    // The work lasts until endBackground is called, so its result is sure to be too late and its
    // receiver must not run.
    inBackground(
        [] {
            while (!backgroundEnds()) std::this_thread::yield();
            return 1;
        },
        [](int) { ADD_FAILURE() << "after the end"; });
    endBackground();
    runArrived();
}

TEST(Worker, DoesAllWhereNoThreadCanBegin) {
    HeardLog log;
    int done = 0;
    auto add = [&done](int more) { done += more; };
    {
        NoThreads none;
        // With no thread at all, the work must be done without one, or its result would never
        // come.
        inBackground([] { return 1; }, add);
        runArrived();
        EXPECT_EQ(done, 1) << "no thread is there yet";
    }
    std::atomic<bool> goesOn = false;
    // The thread that begins here stays blocked until goesOn changes; the comma makes 10 the
    // result.
    inBackground([&] { return goesOn.wait(false), 10; }, add);
    {
        NoThreads none;
        // No second thread can begin, but one exists, so the work is queued behind it and not done
        // on the spot.
        inBackground([] { return 100; }, add);
        runArrived();
        EXPECT_EQ(done, 1) << "the busy one takes it later";
    }
    // The value must change before the notice, since wait goes back to sleep if it still sees
    // false. Then 1 + 10 + 100 make 111.
    goesOn = true;
    goesOn.notify_all();
    while (done < 111) awaitArrival(), runArrived();
    endBackground();
}

TEST(Md5, IsWrittenInLowerCase) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
}
