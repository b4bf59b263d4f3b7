#pragma once
// A bad road between client and game server: the first reply to each command is cut after the work was done. What a
// test asks of a command then holds for one that was sent twice.
#include <httplib.h>

#include <set>
#include <thread>

#include "engine/core/join.hpp"
#include "engine/link/http.hpp"
#include "foundation/settings.hpp"

struct CutReplies {
    std::set<std::string> known;
    std::mutex lock;
    httplib::Server road;
    std::jthread thread;

    CutReplies() {
        road.set_keep_alive_max_count(1);
        road.set_tcp_nodelay(true);
        road.Post("/.*", [this, server = FSConfig::Ins().Server_URL](auto& request, httplib::Response& response) {
            std::string reply = HttpClient().post(server + request.path.substr(1), request.body).body;
            std::lock_guard hold(lock);
            if (request.path == "/" && known.insert(request.body).second)  // payments have no number
                response.set_content_provider(100, "", [](size_t, size_t, httplib::DataSink&) { return false; });
            else
                response.set_content(reply, "application/octet-stream");
        });
        FSConfig::Ins().Server_URL = join("http://127.0.0.1:", road.bind_to_any_port("127.0.0.1"), "/");
        thread = std::jthread([this] { road.listen_after_bind(); });
        while (!road.is_running()) std::this_thread::yield();
    }
    ~CutReplies() { road.stop(); }
};
