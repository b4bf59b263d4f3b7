#pragma once
// The road to the game server. Commands leave one at a time, in the order in which they were queued, and each ends with
// one reply, from the server or made here, on the main thread.
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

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
    std::string text;  // the request as JSON
    std::chrono::steady_clock::time_point queued = std::chrono::steady_clock::now();

    virtual ~NetPacket() = default;
    virtual RespVo& reply() = 0;
    virtual const Type& replyType() const = 0;  // a record that begins with the reply's members
    virtual void succeeded() = 0;
    virtual void failed() = 0;
};

class HttpHelper {
public:
    HttpHelper();
    ~HttpHelper();  // what is still under way ends without a reply

    void SendMsg(std::unique_ptr<NetPacket>);
    void update();        // once a frame
    void waitForReply();  // blocks until the one that is out has come back. For runs that don't follow the real clock
    bool busy() const { return out || !waiting.empty(); }

    HttpClient client;  // its limits may change while nothing is out

private:
    void exchange(NetPacket&);
    void work(std::stop_token);

    std::deque<std::unique_ptr<NetPacket>> waiting;
    std::unique_ptr<NetPacket> out;
    int newestDN = -1;

    std::mutex lock;
    std::condition_variable_any changed;
    enum { idle, sending, back } state = idle;  // of `out`, guarded by the lock
    std::string url;
    bool fromServer = false;
    std::jthread thread;
};
HttpHelper& httpHelper();

// A request or reply as a log may show it: the session token becomes as many stars.
std::string hideToken(std::string json);
