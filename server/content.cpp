#include <httplib.h>

#include "engine/core/files.hpp"
#include "server/localServer.hpp"

namespace {
// Serves a file as it was when the server started, because the rules in memory are from then. There is no entity tag:
// on the same machine a cached copy saves nothing.
httplib::Server::Handler file(std::string name, const char* type = "application/octet-stream") {
    return [type, bytes = readFile(GetStreamingPath() + name)](const httplib::Request&, httplib::Response& response) {
        if (bytes)
            response.set_content(*bytes, type);
        else
            response.status = 404;
    };
}
}  // namespace

void serveContent(httplib::Server& server) {
    server.Get("/qvtm2024/[^/]+/cfg/[^/]+/Client.msgp", file("Client.msgp"));  // by channel and version
    server.Get("/qvtm2024/senswords.txt", file("senswords.txt"));
    server.Get("/qvtm2024/corvid/Privacy.html", file("Privacy.html", "text/html"));
}
