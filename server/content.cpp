#include <httplib.h>

#include "engine/core/files.hpp"
#include "engine/core/md5.hpp"
#include "server/localServer.hpp"

namespace {
// Files are read anew for every request: packing the content again is enough to play it.
httplib::Server::Handler file(std::string name, const char* type = "application/octet-stream") {
    return [=](const httplib::Request& request, httplib::Response& response) {
        auto bytes = readFile(GetStreamingPath() + name);
        if (!bytes) {
            response.status = 404;
            return;
        }
        std::string tag = '"' + md5(*bytes) + '"';
        response.set_header("ETag", tag);
        if (request.get_header_value("If-None-Match") == tag)
            response.status = 304;
        else
            response.set_content(std::move(*bytes), type);
    };
}
}  // namespace

void serveContent(httplib::Server& server) {
    server.Get("/qvtm2024/[^/]+/cfg/[^/]+/Client.msgp", file("Client.msgp"));  // by channel and version
    server.Get("/qvtm2024/senswords.txt", file("senswords.txt"));
    server.Get("/qvtm2024/corvid/Privacy.html", file("Privacy.html", "text/html"));
}
