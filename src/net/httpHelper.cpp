#include "net/httpHelper.hpp"

#include <algorithm>
#include <thread>
#include <utility>

#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "engine/link/noConnection.hpp"
#include "engine/scene/behaviour.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "net/cmdCode.hpp"
#include "net/errCode.hpp"

namespace {
constexpr size_t largestRequest = 1 << 20;

// The status's name in one word, as players have seen it: "NotFound: …".
std::string statusName(int status) {
    static constexpr struct {
        int status;
        const char* name;
    } names[] = {
        {201, "Created"},
        {202, "Accepted"},
        {204, "NoContent"},
        {206, "PartialContent"},
        {301, "Moved"},
        {302, "Found"},
        {303, "SeeOther"},
        {304, "NotModified"},
        {307, "TemporaryRedirect"},
        {400, "BadRequest"},
        {401, "Unauthorized"},
        {403, "Forbidden"},
        {404, "NotFound"},
        {405, "MethodNotAllowed"},
        {406, "NotAcceptable"},
        {408, "RequestTimeout"},
        {409, "Conflict"},
        {410, "Gone"},
        {411, "LengthRequired"},
        {413, "RequestEntityTooLarge"},
        {414, "RequestUriTooLong"},
        {415, "UnsupportedMediaType"},
        {429, "TooManyRequests"},
        {431, "RequestHeaderFieldsTooLarge"},
        {500, "InternalServerError"},
        {501, "NotImplemented"},
        {502, "BadGateway"},
        {503, "ServiceUnavailable"},
        {504, "GatewayTimeout"},
        {505, "HttpVersionNotSupported"},
    };
    for (auto& known : names)
        if (known.status == status) return known.name;
    return std::to_string(status);
}
}  // namespace

static bool logged() { return LogHelper::EnableLog && Config_Debug::ShowNetWorkMsg; }

std::string hideToken(std::string json) {
    constexpr std::string_view key = "\"TK\"";
    for (size_t at = 0; (at = json.find(key, at)) != json.npos;) {
        at = json.find_first_not_of(" \t\r\n:", at + key.size());
        if (at == json.npos || json[at] != '"') continue;
        for (at++; at < json.size() && json[at] != '"'; at++) {
            if (json[at] == '\\' && at + 1 < json.size()) json[at++] = '*';
            json[at] = '*';
        }
    }
    return json;
}
static std::string shortened(const std::string& text) {
    return text.size() > 1024 ? text.substr(0, 150) + "..." + text.substr(text.size() - 30) : text;
}

// The command went out, and nothing came back. What is too large once is so again.
static bool unheard(const HttpReply& reply) {
    return !reply.status && !reply.failure.starts_with(noConnection) && reply.failure != tooLarge;
}

// A command whose reply was lost may have done its work. So the same bytes go out again, at once and then with growing
// pauses, and the server, which knows them by token and number, gives the same reply for no second work.
static HttpReply postUntilAnswered(HttpClient& client, const std::string& url, const std::string& body) {
    using namespace std::chrono;
    const HttpClient::Limits limits = client.limits;
    const auto end = steady_clock::now() + milliseconds(limits.milliseconds * 4 / 3);  // 20 s
    HttpReply reply = client.post(url, body);
    for (auto pause = 0ms; unheard(reply); pause = 2 * pause + 100ms) {
        auto next = steady_clock::now() + pause;
        while (steady_clock::now() < next && !backgroundEnds()) std::this_thread::sleep_for(10ms);
        auto left = duration_cast<milliseconds>(end - steady_clock::now()).count();
        if (left <= 0 || backgroundEnds()) break;
        client.limits.milliseconds = int(std::min<int64_t>(left, limits.milliseconds));
        HttpReply again = client.post(url, body);
        if (again.status || !again.failure.starts_with(noConnection)) reply = std::move(again);
    }
    client.limits = limits;
    return reply;
}

// Perhaps done, never answered. Before another command leaves, it is asked once more.
static std::shared_ptr<NetPacket> unclear;

// Player, command and parameters; what follows differs each time.
static std::string_view workOf(const NetPacket& packet) {
    return std::string_view(packet.text).substr(0, packet.text.rfind(",\"ts\":"));
}

enum class End { answered, unheard, unsent };

// Beside the main thread. Whatever happens, the packet has its reply afterwards.
static End exchange(HttpClient& client, const std::string& url, NetPacket& packet) {
    RespVo& reply = packet.reply();
    End end = End::answered;
    auto fail = [&](int err, std::string words) {
        reply.err = err;
        reply.errmsg = std::move(words);
        return end;
    };
    reply.err = 0;
    if (logged()) LogHelper::Log("[SEND:]", shortened(hideToken(packet.text)));
    std::string text;
    try {
        if (packet.text.size() > largestRequest) throw BadData("传入的数据过大(不接受超过1M的数据)!");
        HttpReply http = postUntilAnswered(client, url, deflated(packet.text));
        if (http.failure.starts_with(noConnection))
            end = End::unsent;
        else if (unheard(http))
            end = End::unheard;
        if (http.status != 200 && http.status)
            return fail(int(ErrCode::http_status), statusName(http.status) + ": " + http.reason);
        if (!http.status) throw BadData(http.failure);
        if (!http.body.empty()) text = inflated(http.body);
    } catch (const std::exception& fault) {
        logError("command ", packet.cmd, ": ", fault.what());
        return fail(int(ErrCode::exchange_failed), "网络失败! 请检查网络环境!");
    }
    if (logged()) {
        using namespace std::chrono;
        auto passed = duration_cast<milliseconds>(steady_clock::now() - packet.queued).count();
        LogHelper::Log("[RECV:](", passed, "ms ", hideToken(text));
    }
    try {
        if (text.empty()) throw BadData("empty reply");
        readJson(text, packet.replyType(), &reply);
        packet.fromServer = true;
    } catch (const std::exception& fault) {
        logError("command ", packet.cmd, ": ", fault.what());
        // A refusal counts even when what stands beside it can't be read.
        if (!reply.err) fail(int(ErrCode::err_innerfault), "服务器内部错误!");
    }
    return end;
}

HttpHelper& httpHelper() {
    static HttpHelper one;
    return one;
}

void HttpHelper::SendMsg(std::unique_ptr<NetPacket> packet) {
    waiting.push_back(std::move(packet));
    sendNext();
}

void HttpHelper::sendNext() {
    if (sending || waiting.empty()) return;
    sending = true;
    std::shared_ptr<NetPacket> packet = std::move(waiting.front());
    waiting.pop_front();
    bool signsIn = packet->cmd == int(CmdCode::user_getzonelist) || packet->cmd == int(CmdCode::user_loginuserinfo);
    if (signsIn) unclear = {};  // the whole record comes, with that work or without it
    if (unclear && workOf(*unclear) == workOf(*packet)) packet->text = std::exchange(unclear, {})->text;
    struct Out {
        std::shared_ptr<NetPacket> earlier;
        End earlierEnd = End::answered, end = End::answered;
    };
    auto out = std::make_shared<Out>(unclear);
    background(
        [=, this, url = FSConfig::Ins().Server_URL] {
            if (out->earlier) out->earlierEnd = exchange(client, url, *out->earlier);
            if (out->earlierEnd == End::answered) {
                out->end = exchange(client, url, *packet);
            } else {
                packet->reply().err = out->earlier->reply().err;
                packet->reply().errmsg = out->earlier->reply().errmsg;
            }
        },
        [=, this] {
            if (out->earlierEnd == End::answered) unclear = out->end == End::unheard && !signsIn ? packet : nullptr;
            // A late refusal is told to nobody.
            if (out->earlier && out->earlier->fromServer && !out->earlier->reply().err)
                guarded("late reply", [&] { handle(*out->earlier); });
            guarded("reply", [&] { handle(*packet); });
            sending = false;
            sendNext();
        });
}

void HttpHelper::handle(NetPacket& packet) {
    const RespVo& reply = packet.reply();
    if (packet.fromServer) serverTSDiff = reply.ts - deviceNow();
    if (reply.err) return packet.failed();
    if (reply.DN < newestDN)
        LogHelper::LogWarning("DN版本低, 丢弃数据.");
    else
        newestDN = reply.DN;
    packet.succeeded();
    news();
}
