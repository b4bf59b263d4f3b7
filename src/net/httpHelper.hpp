#pragma once
// The connection to the game server. Commands are sent one at a time, in the order in which they were queued. Each gets
// a reply on the main thread, from the server or made here. After one made here the server's may still come.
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
    bool isUnclear = false;   // it was sent, but nobody knows whether it was executed
    bool fromServer = false;  // whether its reply came from the server
    std::string text;         // its request as JSON, once it was sent
    std::string heard;        // the server's reply as JSON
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

    HttpClient client;  // its limits may change only while no command is being sent

private:
    void sendNext();
    std::shared_ptr<NetPacket> askedAgain(std::shared_ptr<NetPacket> late);
    void handle(NetPacket&);

    std::deque<std::unique_ptr<NetPacket>> waiting;
    std::shared_ptr<NetPacket> unclear;  // perhaps executed: sent again before the next one
    bool sending = false;
    int newestDN = -1;
};
HttpHelper& httpHelper();
