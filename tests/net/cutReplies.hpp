#pragma once
// Roads to the game server on which replies get lost.
#include <gtest/gtest.h>
#include <httplib.h>

#include <map>
#include <set>
#include <thread>

#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/link/http.hpp"
#include "foundation/settings.hpp"
#include "net/cmdCode.hpp"
#include "net/fightProxy.hpp"
#include "net/userProxy.hpp"
#include "tests/net/online.hpp"

// A proxy between client and game server. `answer` gets each command after the server has executed it, one at a time.
struct Road {
    using Answer = std::function<void(const std::string& request, const std::string& reply, httplib::Response&)>;
    std::mutex lock;
    httplib::Server road;
    std::jthread thread;

    explicit Road(Answer answer) {
        road.set_keep_alive_max_count(1);
        road.set_tcp_nodelay(true);
        road.Post("/.*", [=, this, server = FSConfig::Ins().Server_URL](auto& request, httplib::Response& response) {
            if (request.path != "/") {  // a purchase, which has no number
                std::vector<std::pair<std::string, std::string>> form(request.params.begin(), request.params.end());
                return response.set_content(HttpClient().postForm(server + request.path.substr(1), form).body, "");
            }
            std::string reply = HttpClient().post(server, request.body).body;
            std::lock_guard hold(lock);
            answer(request.body, reply, response);
        });
        FSConfig::Ins().Server_URL = join("http://127.0.0.1:", road.bind_to_any_port("127.0.0.1"), "/");
        thread = std::jthread([this] { road.listen_after_bind(); });
        while (!road.is_running()) std::this_thread::yield();
    }
    ~Road() { road.stop(); }

    static void cutOff(httplib::Response& response) {
        response.set_content_provider(100, "", [](size_t, size_t, auto&) { return false; });
    }
};

// Cuts off the first reply to each command. So the client sends every command twice, and the second time must change
// nothing.
struct CutReplies {
    struct Sent {
        RECORD(Sent);
        FIELD(std::string, uid);
        FIELD(CmdCode, cmd);
    };
    struct Heard {
        RECORD(Heard);
        FIELD(int, err);
    };
    std::map<std::string, std::string> known;  // by request: the player's file after it was executed
    std::set<CmdCode> done;
    Road road{[this](const std::string& request, const std::string& reply, httplib::Response& response) {
        auto sent = fromJson<Sent>(inflated(request));
        std::string file = readFile(join(GetUserDataPath(), "players/", md5(sent.uid), ".json")).value_or("");
        if (known.emplace(request, file).second) return Road::cutOff(response);
        EXPECT_TRUE(mayRepeat(sent.cmd) || file == known[request]) << nameOf(sent.cmd) << " was done twice";
        if (!fromJson<Heard>(inflated(reply)).err) done.insert(sent.cmd);
        response.set_content(reply, "");
    }};
};

// A player who is signed in, and gets every reply only the second time.
struct SignedIn : testing::Test, Online {
    CutReplies road;
    void SetUp() override { ASSERT_TRUE(resultOf(UserProxy::UserLogin("dev-1", 1, "阿灯"))); }
    void find(const Items& pickups) {
        ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11001, .seconds = 1, .pickups = pickups})));
    }
};
