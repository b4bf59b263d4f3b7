#pragma once
#include <functional>
#include <memory>
#include <string>

namespace httplib {
class Server;
}

// The local stand-in for every remote party, for play and tests. It listens on this machine only.
class LocalServer {
public:
    explicit LocalServer(int port = 0);  // 0 takes a free one
    ~LocalServer();
    const std::string& url() const { return address; }  // "http://127.0.0.1:41234/"
    void handToClient() const;                          // this program's client uses this server from now on

private:
    struct Serving;
    std::unique_ptr<Serving> serving;
    std::string address;
};

// Shows a text message that would go to a phone. The server's threads call it.
inline std::function<void(const std::string& phone, const std::string& words)> textMessage;

void serveGame(httplib::Server&);
void serveAccounts(httplib::Server&);
void serveContent(httplib::Server&);  // design data and word list, from the program's own files
