// Downloads from the content server, and loading the design data.
#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "foundation/constants.hpp"
#include "net/downloadCache.hpp"
#include "net/gameCfg.hpp"
#include "server/localServer.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"

namespace fs = std::filesystem;
using namespace std::string_literals;

namespace {
// A content server that can misbehave.
struct Remote {
    std::string body, tag;
    int status = 200;
    std::string asked;  // the entity tag of the client's last request
    HeardLog log;
    int requests = 0;
    httplib::Server server;
    std::string url;  // of any file
    // Declared after `server`, so it is joined before the server is destroyed. The destructor has
    // called stop() by then; otherwise the join would not end.
    std::jthread thread;
    OwnFolder folder;

    Remote() {
        server.Get("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            requests++;
            asked = request.get_header_value("If-None-Match");
            // A weak tag is matched by its strong part: W/"b" ends with "b". A client that keeps
            // nothing asks with "0", which ends none of the tags used here, so it gets the body.
            bool known = !tag.empty() && tag.ends_with(asked);
            response.status = known ? 304 : status;
            if (!known) response.set_content(body, "text/plain");
            if (!tag.empty()) response.set_header("ETag", tag);
        });
        url = join("http://127.0.0.1:", server.bind_to_any_port("127.0.0.1"), "/");
        FSConfig::Ins().ContentServer_URL = url;
        thread = std::jthread([this] { server.listen_after_bind(); });
    }
    ~Remote() { server.stop(); }
    // Counts a missing folder as 0, because with an error code the iterator becomes the end
    // instead of throwing.
    int kept() const {
        std::error_code none;
        return int(std::distance(fs::directory_iterator(folder.path + "HttpDownloadCache", none), {}));
    }
};

// The monster's name is the mark by which a test sees which file was loaded.
std::string packed(const char* monster) {
    GameConfigData all;
    all.monster.add(1)->name = monster;
    all.gate.add(1);
    all.globalsettings.FirstGateId = 1;
    return gzipped(pack(all));
}

Answer<> note(Answer<> answer, std::shared_ptr<std::optional<std::string>> why) {
    auto outcome = co_await answer.outcome();
    *why = outcome ? "" : outcome.refusal.why;
}
// Loads the design data. Returns the message for the player if that fails.
std::string refusalOfLoad() {
    // No value means still loading, an empty text success, and any other text the refusal. The
    // loop runs arrived work until `note` has filled it in.
    auto why = std::make_shared<std::optional<std::string>>();
    note(GameCfg::Init(), why);
    while (!*why) awaitArrival(), runArrived();
    return **why;
}
bool load() { return refusalOfLoad().empty(); }
}  // namespace

TEST(DownloadCache, AsksOnlyForWhatChanged) {
    Remote remote;
    remote.body = "one", remote.tag = "\"a-1\"";
    EXPECT_EQ(DownLoadWithCache(remote.url), "one");
    EXPECT_EQ(remote.asked, "\"0\"");
    // The index maps the URL to its tag, quotes included, hence the escapes.
    EXPECT_EQ(readFile(remote.folder.path + "HttpDownloadCacheData.db"), "{\"" + remote.url + "\":\"\\\"a-1\\\"\"}");

    // The reply is now a 304 without the body, so "one" has to come from the disk.
    EXPECT_EQ(DownLoadWithCache(remote.url), "one");
    EXPECT_EQ(remote.asked, "\"a-1\"");

    remote.body = "two", remote.tag = "W/\"b\"";
    EXPECT_EQ(DownLoadWithCache(remote.url), "two");
    EXPECT_EQ(DownLoadWithCache(remote.url), "two");
    EXPECT_EQ(remote.asked, "\"b\"");
    EXPECT_EQ(remote.kept(), 1) << "the older copy is gone";

    remote.body = "three", remote.tag = "";
    EXPECT_EQ(DownLoadWithCache(remote.url), "three") << "a file without a tag is used, but not kept";
    // The server confirms "b" and doesn't send its body "three". Getting "two" shows that the
    // untagged download left the kept copy alone.
    remote.tag = "\"b\"";
    EXPECT_EQ(DownLoadWithCache(remote.url), "two");
    // This URL has no copy yet, so it asks with "0" and gets the body. The next line shows that
    // the equal tag didn't overwrite the first file's copy.
    EXPECT_EQ(DownLoadWithCache(remote.url + "other"), "three") << "another file with the same tag";
    EXPECT_EQ(DownLoadWithCache(remote.url), "two");

    // The tag is emptied too, or the server would answer 304 instead of 500.
    remote.status = 500, remote.tag = "";
    EXPECT_EQ(DownLoadWithCache(remote.url), "");
    EXPECT_EQ(DownLoadWithCache("http://127.0.0.1:1/"), "");
}

TEST(DownloadCache, SurvivesABrokenIndexAndTagsThatAreNoNames) {
    Remote remote;
    remote.body = "words";
    // Tags that look like paths. The second download must send each one back unchanged, whatever
    // name its copy has on disk.
    for (std::string tag : {"\"../../Local.conf\"", "\"..\"", "\"/etc/x\"", "\"a b\""}) {
        remote.tag = tag;
        EXPECT_EQ(DownLoadWithCache(remote.url), "words");
        EXPECT_EQ(DownLoadWithCache(remote.url), "words");
        EXPECT_EQ(remote.asked, tag);
        EXPECT_EQ(remote.kept(), 1) << tag;
    }
    // Just the index and the folder of copies: no tag made a file beside them.
    EXPECT_EQ(std::distance(fs::directory_iterator(remote.folder.path), {}), 2);

    writeFile(remote.folder.path + "HttpDownloadCacheData.db", "[1");
    EXPECT_EQ(DownLoadWithCache(remote.url), "words");
    EXPECT_EQ(remote.asked, "\"0\"");
    // The index is whole again and knows the tag, but the copy is gone. Asking with that tag would
    // bring a 304 and no content, so "0" is sent.
    fs::remove_all(remote.folder.path + "HttpDownloadCache");
    EXPECT_EQ(DownLoadWithCache(remote.url), "words");
    EXPECT_EQ(remote.asked, "\"0\"");
}

TEST(GameCfg, KeepsTheOldStoreUntilAGoodFileCame) {
    Remote remote;
    remote.body = packed("狼"), remote.tag = "\"1\"";
    EXPECT_TRUE(load());
    EXPECT_EQ(config().monster[1].name, "狼");
    EXPECT_TRUE(load());

    std::string good = packed("狐");
    // Each row is a damaged file and the words the log must contain. The last one needs the `s`
    // suffix: a plain literal would end at its first zero byte.
    struct {
        std::string body, says;
    } broken[] = {
        {good.substr(0, good.size() - 20), "broken"},  // cut
        {gzipped("\x81\xa7monster\x05"), "monster"},   // mangled
        {gzipped("\xc0"), "tables of a game"},
        {gzipped(std::string(33 << 20, '\0')), "too large"},  // looks endless
        {gzipped("\x81\xa5waves\x81\x01\xdd\x00\x10\x00\x00"s + std::string(1 << 20, '\xc0')), "too many rows"},
    };
    for (auto& [body, says] : broken) {
        // The lengths 6, 7, 16, 9 and 13 give tags other than "1", so the server sends the broken
        // body instead of confirming the good copy.
        remote.body = body, remote.tag = join('"', says.size(), '"');
        remote.requests = 0, remote.log.read();
        EXPECT_EQ(refusalOfLoad(), "游戏数据无法读取，请更新游戏后再试。");
        std::string log = remote.log.read();
        EXPECT_NE(log.find(says), std::string::npos) << log;
        EXPECT_EQ(config().monster[1].name, "狼");
        // The server sends no body for "1", so this works only if the broken download replaced
        // neither the good copy nor its tag.
        remote.tag = "\"1\"";
        EXPECT_TRUE(load()) << "from the copy that was good";
        EXPECT_EQ(remote.asked, "\"1\"");
    }
    remote.status = 404, remote.tag = "";
    // A file that doesn't come has its own message, about the network; an unreadable one asks for
    // an update of the game.
    EXPECT_EQ(refusalOfLoad(), "游戏数据加载失败，请检查网络后重试。");

    // The kept copy is damaged, although the server still confirms its tag.
    remote.status = 200, remote.body = good, remote.tag = "\"9\"";
    // The server answers "1" with a 304, so the new name can only arrive if the client, finding
    // its copy unreadable, asks without that tag.
    remote.tag = "\"1\"";
    for (auto& copy : fs::directory_iterator(remote.folder.path + "HttpDownloadCache"))
        writeFile(copy.path().string(), "rust");
    EXPECT_TRUE(load());
    EXPECT_EQ(config().monster[1].name, "狐");
}

TEST(GameCfg, TellsMaintenanceAndInterfaceTexts) {
    Remote remote;
    // No tag is set in this test, so the server sends the whole file for each load that asks.
    auto put = [&](int from, int to) {
        GameConfigData all;
        all.gate.add(1);
        all.globalsettings.FirstGateId = 1;
        *all.service_schedule.add(1) = {.id = 1, .startts = from, .endts = to, .reason = "更新"};
        *all.localtexts.add("UI_MailWindow_Title") = {.tid = "UI_MailWindow_Title", .zh = "邮件"};
        // `tid` is left unset and so differs from the key. The key alone is enough for
        // CheckIsExistKey, but not for GetStr.
        all.localtexts.add("odd")->zh = "?";
        remote.body = gzipped(pack(all));
        EXPECT_TRUE(load());
    };
    put(100, 200);
    EXPECT_FALSE(GameCfg::CloseServer);
    EXPECT_EQ(GameCfg::StrCloseServerReason, "更新");
    // Read as Unix seconds this end lies in 2036, so the maintenance is still running; the one
    // before ended long ago.
    put(100, 2100000000);
    EXPECT_TRUE(GameCfg::CloseServer);

    EXPECT_EQ(GameCfg::GetStr("UI_MailWindow_Title"), "邮件");
    EXPECT_TRUE(GameCfg::CheckIsExistKey("odd"));
    EXPECT_EQ(GameCfg::GetStr("odd"), "") << "its row is of another text";
    EXPECT_EQ(GameCfg::GetStr("none"), "");

    remote.requests = 0;
    GameCfg::isRelog = true;
    EXPECT_TRUE(load());
    EXPECT_EQ(remote.requests, 0);
    // Takes the store away, so that `isRelog` alone must not prevent the download.
    GameConfigData::InitMsgp("\xc0");
    EXPECT_TRUE(load()) << "a log-out without a store loads";
    EXPECT_EQ(remote.requests, 1);
    // The flag is static and would change how later tests load.
    GameCfg::isRelog = false;
}

// Our own content, from the packed file to the rows.
TEST(LocalServer, ServesTheContentThatWasPacked) {
    OwnFolder folder;
    LocalServer server;
    FSConfig::Ins().ContentServer_URL = server.url();
    EXPECT_TRUE(load());
    EXPECT_GT(config().gate.size(), 5u);
    EXPECT_TRUE(load()) << "again";
    EXPECT_NE(DownLoadWithCache(server.url() + "qvtm2024/senswords.txt").find(","), std::string::npos);
    EXPECT_EQ(DownLoadWithCache(server.url() + "qvtm2024/../Local.conf"), "");
}

// A web page can send forms over which the HTTP library takes hours, and ask for a file a thousand times at once.
TEST(LocalServer, RefusesStrangersBeforeTheyHaveSentAll) {
    OwnFolder folder;
    LocalServer server;
    server.handToClient();
    const std::string at = server.url().substr(0, server.url().size() - 1);
    httplib::Client page(at);
    auto statusOfPost = [&](const std::string& path, httplib::Headers headers) {
        // Only 7 of the 100 announced bytes are sent, so a server that waits for the whole body
        // can't answer. The 403 has to come from the path and headers.
        headers.emplace("Content-Length", "100");  // the rest never comes
        auto reply = page.Post(path, headers, "deleted", "text/plain");
        return reply ? reply->status : 0;
    };
    const std::string known = FSConfig::Ins().Server_URL.substr(at.size());
    EXPECT_EQ(statusOfPost("/qvtm2024server/Gameserver/App/", {}), 403);
    // The path is the right one here; the Origin header, which browsers add to such requests from
    // other pages, is what gets it refused.
    EXPECT_EQ(statusOfPost(known, {{"Origin", "http://a.page"}}), 403);
    EXPECT_EQ(page.Get("/qvtm2024/senswords.txt", {{"Range", "bytes=0-,0-"}})->status, 403);
}
