#pragma once
// A proxy between client and game server that cuts off the first reply to each command, after the server has executed
// it. So the client sends every command twice, and the second time must change nothing.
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
    std::mutex lock;
    httplib::Server road;
    std::jthread thread;

    CutReplies() {
        road.set_keep_alive_max_count(1);
        road.set_tcp_nodelay(true);
        road.Post("/.*", [this, server = FSConfig::Ins().Server_URL](auto& request, httplib::Response& response) {
            if (request.path != "/") {  // a purchase, which has no number
                std::vector<std::pair<std::string, std::string>> form(request.params.begin(), request.params.end());
                return response.set_content(HttpClient().postForm(server + request.path.substr(1), form).body, "");
            }
            std::string reply = HttpClient().post(server, request.body).body;
            std::lock_guard hold(lock);
            auto sent = fromJson<Sent>(inflated(request.body));
            std::string file = readFile(join(GetUserDataPath(), "players/", md5(sent.uid), ".json")).value_or("");
            if (known.emplace(request.body, file).second)
                return response.set_content_provider(100, "", [](size_t, size_t, auto&) { return false; });
            EXPECT_TRUE(signsIn(sent.cmd) || file == known[request.body]) << nameOf(sent.cmd) << " was done twice";
            if (!fromJson<Heard>(inflated(reply)).err) done.insert(sent.cmd);
            response.set_content(reply, "");
        });
        FSConfig::Ins().Server_URL = join("http://127.0.0.1:", road.bind_to_any_port("127.0.0.1"), "/");
        thread = std::jthread([this] { road.listen_after_bind(); });
        while (!road.is_running()) std::this_thread::yield();
    }
    ~CutReplies() { road.stop(); }
};
