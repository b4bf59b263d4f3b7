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
    // 0 takes a free port. Then the game answers only below a random word in its path, since other users of this
    // machine reach the port, too: they could sign in as the guest.
    explicit LocalServer(int port = 0);
    ~LocalServer();
    const std::string& url() const { return address; }  // of public files: "http://127.0.0.1:41234/"
    void handToClient() const;                          // this program's client uses this server from now on

private:
    struct Serving;
    std::unique_ptr<Serving> serving;
    std::string address, word;
};

// Shows a text message that would go to a phone. The server's threads call it.
inline std::function<void(const std::string& phone, const std::string& words)> textMessage;

// The address of each of their services begins with `under`.
void serveGame(httplib::Server&, const std::string& under);
void serveAccounts(httplib::Server&, const std::string& under);
void serveContent(httplib::Server&);  // what clients download, from the program's own files
