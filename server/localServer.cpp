#include "server/localServer.hpp"

#include <httplib.h>

#include <thread>

#include "engine/core/join.hpp"
#include "foundation/settings.hpp"
#include "server/random.hpp"

struct LocalServer::Serving {
    httplib::Server server;
    std::jthread thread;
    ~Serving() { server.stop(); }
};

// Web pages reach this port, too. What they send names their `Origin`, and must be refused before its body is read: the
// HTTP library can take hours over a form. Of a file it would send as many copies as a request names ranges.
static httplib::Server::HandlerWithResponse refuseStrangers(const std::string& under) {
    return [under](const httplib::Request& request, httplib::Response& response) {
        using enum httplib::Server::HandlerResponse;
        bool isKnown = request.method == "GET" || request.path.starts_with(under);  // anybody may read public files
        if (isKnown && !request.has_header("Origin") && request.ranges.empty()) return Unhandled;
        response.status = 403;
        return Handled;
    };
}

LocalServer::LocalServer(int port) : serving(std::make_unique<Serving>()) {
    httplib::Server& server = serving->server;
    server.set_tcp_nodelay(true);        // or every reply waits for the client's delayed acknowledgement
    server.set_keep_alive_max_count(1);  // kept connections would hold up the server's end for seconds
    server.set_read_timeout(1);          // and silent ones its answers
    server.new_task_queue = [] { return new httplib::ThreadPool(32); };
    server.set_socket_options([](socket_t socket) {  // unlike the usual ones, they let no second server share the port
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    FSConfig::Ins();  // is read now, before several threads ask for it at once
    if (!port) word = drawn(32, "0123456789abcdef") + '/';
    server.set_pre_routing_handler(refuseStrangers('/' + word));
    serveContent(server);
    serveGame(server, '/' + word);
    serveAccounts(server, '/' + word);
    const char* here = "127.0.0.1";
    if (!port)
        port = server.bind_to_any_port(here);
    else if (!server.bind_to_port(here, port))
        throw std::runtime_error(join("port ", port, " is taken"));
    address = join("http://", here, ':', port, '/');
    serving->thread = std::jthread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // `stop()` does nothing before it runs
}
LocalServer::~LocalServer() = default;

void LocalServer::handToClient() const {
    FSConfig::Ins().ContentServer_URL = address;
    FSConfig::Ins().SDKServer_URL = FSConfig::Ins().PayRecords_URL = address + word;
    FSConfig::Ins().Server_URL = address + word + "qvtm2024server/Gameserver/App/";
}
