/*
 * Checks the packing of byte strings and the HTTP client, the latter against small servers that
 * run in this process. An exchange has to end either as a reply with its status, even a 404, or as
 * status 0 with a failure text. The last test puts its own name lookup before the system's, to see
 * that the end of background work isn't held up by it.
 */
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <netdb.h>

#include <atomic>
#include <thread>

#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/http.hpp"

TEST(Compress, TakesOnlyWholeStreamsOfItsKind) {
    std::string words;
    for (int i = 0; i < 5000; i++) words += std::to_string(i * i);
    EXPECT_EQ(inflated(deflated(words)), words);
    EXPECT_EQ(gunzipped(gzipped(words)), words);
    EXPECT_EQ(inflated(deflated("")), "");
    // One byte more than needed is fine here and one byte less throws below, so the second
    // argument is a limit, not the exact size.
    EXPECT_EQ(inflated(deflated(words), words.size() + 1), words);

    std::string packed = deflated(words);
    EXPECT_THROW(inflated(packed, words.size() - 1), BadData);
    EXPECT_THROW(inflated(packed.substr(0, packed.size() - 9)), BadData);
    EXPECT_THROW(inflated(""), BadData);
    EXPECT_THROW(inflated("<html>"), BadData);
    EXPECT_THROW(gunzipped(packed), BadData);
}

TEST(Http, ExchangesEndAsOneReplyOrOneFailure) {
    setenv("http_proxy", "http://127.0.0.1:1", 1);  // isn't asked for servers of this machine
    httplib::Server server;
    std::string heard;
    server.Post("/echo", [&](const httplib::Request& request, httplib::Response& response) {
        for (auto& [name, value] : request.headers) heard += name + " ";
        response.set_content(request.body, "text/plain");
        response.set_header("ETag", "\"7\"");
    });
    server.Get("/slow", [](auto&, auto&) { std::this_thread::sleep_for(std::chrono::milliseconds(300)); });
    server.Get("/big", [](auto&, auto& response) { response.set_content(std::string(2000, 'x'), "text/plain"); });
    // The port is bound before the thread starts, so a request that comes early waits in the queue
    // instead of being refused.
    int port = server.bind_to_any_port("127.0.0.1");
    std::jthread serving([&] { server.listen_after_bind(); });
    std::string at = "http://127.0.0.1:" + std::to_string(port);

    // Each limit is hit once below: 150 ms are too short for the 300 ms of /slow, and 1000 bytes
    // too few for the 2000 of /big.
    HttpClient client({.milliseconds = 20000, .bytes = 1000}), hasty({.milliseconds = 150, .bytes = 1000});
    // The length is given because a plain literal would end at its zero byte.
    HttpReply echo = client.post(at + "/echo", std::string_view("a\0b", 3));
    EXPECT_EQ(echo.status, 200);
    EXPECT_EQ(echo.reason, "OK");
    EXPECT_EQ(echo.etag, "\"7\"");
    EXPECT_EQ(echo.body, std::string("a\0b", 3));
    EXPECT_EQ(heard.find("Content-Type"), heard.npos) << heard;

    server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_param_value("名 1") + request.get_param_value("b"), "text/plain");
    });
    // Space, &, =, + and % all have a meaning in a form, so a missing escape would split or change
    // these values.
    EXPECT_EQ(client.postForm(at + "/form", {{"名 1", "a&b=c"}, {"b", "+%"}}).body, "a&b=c+%");

    HttpReply missing = client.get(at + "/missing");
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.reason, "Not Found");
    for (std::string way : {"/slow", "/big"}) {
        HttpReply none = (way == "/slow" ? hasty : client).get(at + way);
        EXPECT_EQ(none.status, 0) << way;
        EXPECT_FALSE(none.failure.empty()) << way;
    }
    EXPECT_EQ(client.post(at + "/echo", "again").body, "again");
    // Makes listen_after_bind return; without it the jthread would wait forever in its destructor.
    server.stop();

    httplib::Server deaf;  // takes no connection, so its queue fills up, and then nothing can be sent
    std::string door = "http://127.0.0.1:" + std::to_string(deaf.bind_to_any_port("127.0.0.1"));
    // An attempt that connects but gets no reply isn't unsent, since the server may have acted on
    // it. The loop goes on until connecting itself fails.
    int sent = 0;
    while (sent < 20 && HttpClient({.milliseconds = 50}).post(door, "buy").end != HttpReply::unsent) sent++;
    EXPECT_LT(sent, 20) << "who couldn't even connect has bought nothing";
}

// Stands before the system's function: the name server is silent about one name.
static std::atomic<bool> asked = false;
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    if (name == std::string_view("silent.test")) {
        asked = true;
        asked.notify_all();
        // Twice the four seconds that the test below allows, so an end that waited for this lookup
        // would be noticed.
        std::this_thread::sleep_for(std::chrono::seconds(8));
        return EAI_AGAIN;
    }
    // RTLD_NEXT skips this definition and finds the system's, which serves all other names.
    static const auto usual = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return usual(name, service, wanted, found);
}
TEST(Http, TheGamesEndWaitsForNoSilentNameServer) {
    using namespace std::chrono;
    // The test above leaves http_proxy set; through a proxy this name wouldn't be looked up here.
    setenv("no_proxy", "silent.test", 1);
    asked = false;
    inBackground([] { return HttpClient().get("http://silent.test/"); }, [](HttpReply) {});
    // Time is measured only once the lookup is under way.
    asked.wait(false);
    auto begun = steady_clock::now();
    endBackground();
    EXPECT_LT(duration<double>(steady_clock::now() - begun).count(), 4);
}
