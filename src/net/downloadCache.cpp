#include "net/downloadCache.hpp"

#include <filesystem>
#include <mutex>

#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/link/http.hpp"
#include "foundation/constants.hpp"

namespace {
using Index = Ordered<std::string, std::string>;  // entity tag, with its quotes, by URL

std::mutex lock;  // of the index and the kept files

std::string_view bare(std::string_view tag) {
    if (tag.starts_with("W/")) tag.remove_prefix(2);
    while (tag.starts_with('"')) tag.remove_prefix(1);
    while (tag.ends_with('"')) tag.remove_suffix(1);
    return tag;
}
// The name is a digest because two URLs may share a tag, and a tag may hold characters that no file name can.
std::string keptAs(const std::string& url, std::string_view tag) {
    return Const::HttpDownloadCachePath() + md5(join(url, ' ', bare(tag)));
}

Index readIndex() {
    auto text = readFile(Const::HttpDownloadCacheDBfile());
    if (!text) return {};
    try {
        return fromJson<Index>(*text);
    } catch (const BadData& fault) {  // without the index the kept files are useless
        logWarning("download cache dropped: ", fault.what());
        std::error_code ignored;
        std::filesystem::remove_all(Const::HttpDownloadCachePath(), ignored);
        deleteFile(Const::HttpDownloadCacheDBfile());
        return {};
    }
}

void keep(const std::string& url, const std::string& tag, std::string_view bytes) {
    std::scoped_lock guard(lock);
    Index index = readIndex();
    std::string& known = index[url];
    if (!known.empty()) deleteFile(keptAs(url, known));
    known = join('"', bare(tag), '"');
    if (writeFile(keptAs(url, known), bytes)) writeFile(Const::HttpDownloadCacheDBfile(), toJson(index));
}
}  // namespace

// Logs a failure.
static bool hasArrived(const HttpReply& reply, const std::string& url) {
    if (reply.status / 100 == 2) return true;
    logWarning("can't download ", url, ": ", reply.status ? join(reply.status, ' ', reply.reason) : reply.failure);
    return false;
}

std::string DownLoad(const std::string& url) {
    HttpReply reply = HttpClient().get(url);
    return hasArrived(reply, url) ? std::move(reply.body) : "";
}

std::string DownLoadWithCache(const std::string& url, const std::function<bool(const std::string&)>& isGood) {
    std::string tag = "0";
    std::optional<std::string> kept;
    {
        std::scoped_lock guard(lock);
        std::string known = readIndex().get(url);
        if (!known.empty()) kept = readFile(keptAs(url, known));
        if (kept) tag = bare(known);
    }
    HttpClient client;
    HttpReply reply = client.get(url, {join("If-None-Match: \"", tag, '"')});
    if (reply.status == 304 && kept) {
        if (!isGood || isGood(*kept)) return std::move(*kept);
        // The kept file is damaged. With its tag the server would answer "not modified" for ever.
        reply = client.get(url, {"If-None-Match: \"0\""});
    }
    if (!hasArrived(reply, url) || (isGood && !isGood(reply.body))) return {};
    if (!bare(reply.etag).empty()) keep(url, reply.etag, reply.body);
    return std::move(reply.body);
}
