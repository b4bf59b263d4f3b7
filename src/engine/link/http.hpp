#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct HttpReply {
    // Unsent: nothing can have reached the other side. Lost: nobody knows what it has done.
    enum End { answered, unsent, lost, tooLarge };
    End end = answered;
    int status = 0;      // 0 without an answer, and `failure` tells why
    std::string reason;  // the words beside the status
    std::string etag;
    std::string body;
    std::string failure;
};

// Keeps its connection open from one exchange to the next. Serves one thread at a time, and blocks it:
//     inBackground([=] { return HttpClient().get(url); },
//                  [answer](HttpReply reply) { answer.arrive(std::move(reply)); });
class HttpClient {
public:
    struct Limits {
        int milliseconds = 15000;  // for the whole exchange; 0: any
        size_t bytes = 2 << 20;    // of the reply's body
        int idleSeconds = 0;       // gives up after this time without a byte; 0: never
    };
    Limits limits;
    std::function<void(float part)> progress;  // gets the part of the body that has arrived, on the thread that waits
    explicit HttpClient(Limits);
    HttpClient() : HttpClient(Limits{}) {}
    ~HttpClient();

    // Sends the bytes once at most, whatever breaks: a repeated command could buy twice.
    HttpReply post(const std::string& url, std::string_view body) { return post(url, body, "Content-Type:"); }
    HttpReply postForm(const std::string& url, const std::vector<std::pair<std::string, std::string>>& fields);
    HttpReply get(const std::string& url, const std::vector<std::string>& headers = {});  // each "Name: value"

private:
    HttpReply post(const std::string& url, std::string_view body, const char* contentType);
    struct Link;
    std::unique_ptr<Link> link;
};
