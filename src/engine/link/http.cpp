/*
 * Runs blocking exchanges over one curl handle that the client keeps. `post` and `get` set what
 * their method needs, then `exchange` adds the common options, performs the transfer and turns its
 * outcome into a reply. Meanwhile curl calls back into static functions, which hand out the body,
 * gather the answer and report progress. The options are reset at the end, so each exchange has to
 * set its own again.
 */
#include "engine/link/http.hpp"

#include <curl/curl.h>

#include <cstring>

#include "engine/core/worker.hpp"

namespace {
// curl doesn't copy the list it is given, so this must live until the exchange has returned.
struct Headers {
    curl_slist* list = nullptr;
    ~Headers() { curl_slist_free_all(list); }
    void add(const char* line) { list = curl_slist_append(list, line); }
};
}  // namespace

struct HttpClient::Link {
    // Refers to the client's own member, as does `progress`: a change between two exchanges holds
    // for the next one.
    const Limits& limits;
    const std::function<void(float)>& progress;
    CURL* curl = nullptr;
    // Points into the caller's bytes, which last long enough because `post` blocks.
    std::string_view unsent;
    HttpReply reply;

    HttpReply exchange(const std::string& url, const Headers& headers);

    // Called until the body is used up: 100 bytes through a buffer of 64 go as 64, then 36; after
    // that it gives 0.
    static size_t send(char* into, size_t size, size_t count, Link* self) {
        size_t taken = std::min(size * count, self->unsent.size());
        std::memcpy(into, self->unsent.data(), taken);
        self->unsent.remove_prefix(taken);
        return taken;
    }
    static size_t receive(const char* bytes, size_t size, size_t count, Link* self) {
        size_t more = size * count;
        // Taking fewer bytes than offered makes curl fail with CURLE_WRITE_ERROR, which `exchange`
        // reports as `tooLarge`. A body of exactly the limit still passes.
        if (self->reply.body.size() + more > self->limits.bytes) return 0;  // ends the exchange
        self->reply.body.append(bytes, more);
        return more;
    }
    static size_t header(const char* bytes, size_t size, size_t count, Link* self) {
        std::string_view line(bytes, size * count);
        while (!line.empty() && std::strchr("\r\n ", line.back())) line.remove_suffix(1);
        // In the example the spaces are at 8 and 12, so the reason is "Not Found". "HTTP/2 200"
        // has no second space and leaves it empty. An exchange can bring several header blocks, so
        // a new status line drops the etag of the one before.
        if (line.starts_with("HTTP/")) {  // "HTTP/1.1 404 Not Found"
            size_t status = line.find(' '), words = line.find(' ', status + 1);
            self->reply.reason = words < line.size() ? line.substr(words + 1) : "";
            self->reply.etag.clear();
        } else if (line.size() > 5 && curl_strnequal(line.data(), "etag:", 5)) {
            // The name matches in either case, since HTTP/2 sends it in small letters. Quotes
            // around the value are kept.
            line.remove_prefix(std::min(line.find_first_not_of(' ', 5), line.size()));
            self->reply.etag = line;
        }
        return size * count;
    }
    static int ask(void* self, curl_off_t all, curl_off_t now, curl_off_t, curl_off_t) {
        auto& progress = static_cast<Link*>(self)->progress;
        // The total is 0 while the length of the body is unknown, and then nothing is reported.
        if (progress && all > 0) progress(float(now) / float(all));
        // Anything but 0 makes curl abort, so a thread in the background doesn't hold up the end.
        return backgroundEnds();
    }
};

HttpClient::HttpClient(Limits given) : limits(given), link(new Link{limits, progress}) {
    // Set up once for the whole process, by whichever client comes first. If that fails the handle
    // stays null, and `post` and `get` answer `unsent`.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_ALL);
    if (ready == CURLE_OK) link->curl = curl_easy_init();
}
HttpClient::~HttpClient() { curl_easy_cleanup(link->curl); }

HttpReply HttpClient::Link::exchange(const std::string& url, const Headers& headers) {
    reply = {};
    char why[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, why);
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // A proxy that the environment names can't reach servers of this machine.
    if (url.starts_with("http://127.0.0.1:")) curl_easy_setopt(curl, CURLOPT_PROXY, "");
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.list);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(limits.milliseconds));
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, long(limits.idleSeconds));
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);  // or the game's end would wait for a silent name server
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, header);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, ask);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    // Less than one byte a second over the idle time ends the exchange; a time of 0 turns this
    // check off.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, long(limits.idleSeconds));

    CURLcode result = curl_easy_perform(curl);
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        reply.status = int(status);
    } else {
        // Stays 0 when the name isn't found or the connection is refused, so such a request counts
        // as `unsent`. Once part of a request has gone out, the failure is `lost`.
        long sent = 0;  // bytes
        curl_easy_getinfo(curl, CURLINFO_REQUEST_SIZE, &sent);
        // Replaces the whole reply, so a half received body or an early status doesn't reach the
        // caller.
        reply = {.end = result == CURLE_WRITE_ERROR ? HttpReply::tooLarge
                        : sent                      ? HttpReply::lost
                                                    : HttpReply::unsent,
                 .failure = *why ? why : curl_easy_strerror(result)};
    }
    curl_easy_reset(curl);  // forgets the pointers, keeps the connection
    return std::move(reply);
}

HttpReply HttpClient::post(const std::string& url, std::string_view body, const char* contentType) {
    if (!link->curl) return {.end = HttpReply::unsent, .failure = "no HTTP client"};
    // curl reads the body through a function that can't rewind. With the whole body it would send it a second time when
    // a kept connection breaks before the reply.
    link->unsent = body;
    curl_easy_setopt(link->curl, CURLOPT_POST, 1L);
    curl_easy_setopt(link->curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
    curl_easy_setopt(link->curl, CURLOPT_READFUNCTION, Link::send);
    curl_easy_setopt(link->curl, CURLOPT_READDATA, link.get());
    Headers headers;
    // Without the "Expect:" line curl could hold back a large body until the server agrees to take
    // it.
    for (auto line : {contentType, "Accept:", "Expect:"}) headers.add(line);  // one without a value is left out
    return link->exchange(url, headers);
}

// Names and values are escaped one by one, so that a "&" or "=" inside them doesn't split a field:
// {"a", "x y"} and {"b", "&"} become "a=x%20y&b=%26".
HttpReply HttpClient::postForm(const std::string& url, const std::vector<std::pair<std::string, std::string>>& fields) {
    std::string body;
    auto add = [&](const std::string& text) {
        char* escaped = curl_easy_escape(link->curl, text.data(), int(text.size()));
        body += escaped;
        curl_free(escaped);
    };
    for (auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        add(name);
        body += '=';
        add(value);
    }
    return post(url, body, "Content-Type: application/x-www-form-urlencoded");
}

HttpReply HttpClient::get(const std::string& url, const std::vector<std::string>& lines) {
    if (!link->curl) return {.end = HttpReply::unsent, .failure = "no HTTP client"};
    Headers headers;
    headers.add("Accept:");
    for (auto& line : lines) headers.add(line.c_str());
    return link->exchange(url, headers);
}
