// Downloading newer versions of packed files.
#include "flow/resources.hpp"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "engine/core/files.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/scenes.hpp"
#include "foundation/settings.hpp"
#include "kit/windows.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"

// Two rounds: the server first lacks ui/New.ui and answers 404 for it, then has both files. A file
// that arrived in the first round stays, and only the missing one is fetched later.
TEST(RenewedFiles, AreFetchedUntilAllAreThereAndWinOverThePackedOnes) {
    OwnFolder folder;
    HeardLog log{Level::warning};
    // The server's thread reads this while the test writes it, hence atomic.
    std::atomic<bool> hasAll = false;
    httplib::Server server;
    server.Get("/bkfo/Res/UpdateAndroid/(.+)", [&](const httplib::Request& request, httplib::Response& response) {
        if (request.matches[1] == "NameList.txt" || hasAll)
            response.set_content("renewed", "text/plain");
        else
            response.status = 404;
    });
    // The port must be bound before the thread starts, since the address needs its number.
    FSConfig::Ins().ContentServer_URL = join("http://127.0.0.1:", server.bind_to_any_port("127.0.0.1"), "/");
    std::jthread thread([&] { server.listen_after_bind(); });

    // Mixed line ends and an empty line must still give just two names.
    writeFile(renewedFile("ResDownloadList"), "NameList.txt\r\n\nui/New.ui\n");
    for (bool second : {false, true}) {
        hasAll = second;
        renewFiles();
        EXPECT_TRUE(isOpen("UI_DownloadDialog")) << second;
        for (int i = 0; i < 5000 && isOpen("UI_DownloadDialog"); i++) {
            Frame().run(1 / 60.f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_FALSE(isOpen("UI_DownloadDialog"));
        EXPECT_EQ(readFile(packedFile("NameList.txt")), "renewed");
        EXPECT_EQ(fileExists(packedFile("ui/New.ui")), second);
    }
    renewFiles();
    EXPECT_FALSE(isOpen("UI_DownloadDialog")) << "nothing is left to fetch";
    EXPECT_EQ(log.read(), "ui/New.ui下载失败！\n");
    endScenes();
    // Without this the thread would go on listening, and its destructor would wait forever.
    server.stop();
}
