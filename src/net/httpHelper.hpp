#pragma once
// The road to the game server. Commands leave one at a time, in the order in which they were queued, and each ends with
// one reply, from the server or made here, on the main thread.
#include <chrono>
#include <deque>
#include <memory>

#include "engine/core/record.hpp"
#include "engine/link/http.hpp"

struct RespVo {
    RECORD(RespVo);
    FIELD(int, err);  // 0, or an ErrCode
    FIELD(int64_t, ts);
    FIELD(std::string, errmsg);
    FIELD(int, DN);  // version of the player's data
};

// One command on its way.
struct NetPacket {
    int cmd = 0;
    bool fromServer = false;  // its reply, once it has one
    std::string text;         // its request as JSON, once it has left
    std::chrono::steady_clock::time_point queued = std::chrono::steady_clock::now();

    virtual ~NetPacket() = default;
    virtual std::string request() const = 0;
    virtual RespVo& reply() = 0;
    virtual void read(const std::string& text) = 0;  // into the reply. Throws BadData
    virtual void succeeded() = 0;
    virtual void failed() = 0;
};

class HttpHelper {
public:
    HttpHelper();
    void SendMsg(std::unique_ptr<NetPacket>);
    bool busy() const { return sending || !waiting.empty(); }

    HttpClient client;  // its limits may change while nothing is out

private:
    void sendNext();
    void handle(NetPacket&);

    std::deque<std::unique_ptr<NetPacket>> waiting;
    std::shared_ptr<NetPacket> unclear;  // perhaps done, never answered. Before another leaves, it is asked once more
    bool sending = false;
    int newestDN = -1;
};
HttpHelper& httpHelper();

// A request or reply as a log may show it: the session token becomes as many stars.
std::string hideToken(std::string json);
