#include "net/httpHelper.hpp"

#include <algorithm>
#include <thread>
#include <utility>

#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "engine/scene/behaviour.hpp"
#include "foundation/constants.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "net/command.hpp"

namespace {
constexpr size_t largestRequest = 1 << 20;

// The name of a status in one word, for messages such as "NotFound: …".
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

// As a log may show it, with stars in place of the session token.
static std::string hideToken(std::string json) {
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

namespace {
// How a try ended. `lost`: sent, but no reply came that can be read.
enum class Try { answered, lost, unsent };

// Player, command and parameters. The time and the number that follow differ in each request.
std::string_view workOf(std::string_view request) { return request.substr(0, request.rfind(",\"ts\":")); }

Try ask(HttpClient& client, const std::string& url, const std::string& body, NetPacket& packet) {
    RespVo& reply = packet.reply() = {};
    auto fail = [&](Try end, const std::string& why) {
        logInfo("command ", packet.cmd, ": ", why);
        reply.err = int(ErrCode::exchange_failed);
        reply.errmsg = "网络失败! 请检查网络环境!";
        return end;
    };
    if (packet.text.size() > largestRequest) return fail(Try::unsent, "传入的数据过大(不接受超过1M的数据)!");
    HttpReply http = client.post(url, body);
    if (http.end == HttpReply::unsent) return fail(Try::unsent, http.failure);
    if (http.end == HttpReply::lost) return fail(Try::lost, http.failure);
    // Another try would bring the same large reply.
    if (http.end == HttpReply::tooLarge) return fail(Try::answered, "too large");
    if (http.status != 200) {
        std::string words = statusName(http.status) + ": " + http.reason;
        fail(Try::lost, words);
        reply.err = int(ErrCode::http_status);
        reply.errmsg = words;
        return Try::lost;
    }
    try {
        std::string text = inflated(http.body);
        if (logged()) {
            using namespace std::chrono;
            auto passed = duration_cast<milliseconds>(steady_clock::now() - packet.queued).count();
            LogHelper::Log("[RECV:](", passed, "ms ", hideToken(text));
        }
        if (trim(text) == "null") throw BadData("it holds nothing");
        packet.read(text);
        packet.fromServer = true;
        packet.heard = std::move(text);
    } catch (const std::exception& fault) {
        // A refusal counts even when the rest of the reply can't be read.
        if (!reply.err) return fail(Try::lost, fault.what());
    }
    return Try::answered;
}

// Runs in the background. Afterwards the packet always has a reply, from the server or made here.
//
// The server may have executed a command although no reply came. So the same bytes are sent again, at once and then
// with growing pauses. That is idempotent: the server knows them by token and number, and only repeats its first reply.
void exchange(HttpClient& client, const std::string& url, NetPacket& packet) {
    using namespace std::chrono;
    if (logged()) LogHelper::Log("[SEND:]", shortened(hideToken(packet.text)));
    const HttpClient::Limits limits = client.limits;
    const auto end = steady_clock::now() + milliseconds(limits.milliseconds * 4 / 3);  // 20 s
    const std::string body = deflated(packet.text);
    for (auto pause = 0ms;; pause = std::min(2 * pause + 100ms, 2000ms)) {
        Try now = ask(client, url, body, packet);
        if (now != Try::unsent) packet.isUnclear = now == Try::lost;  // else an earlier try may have arrived
        if (now == Try::answered || (now == Try::unsent && pause == 0ms)) break;
        auto next = steady_clock::now() + pause;
        while (steady_clock::now() < next && !backgroundEnds()) std::this_thread::sleep_for(10ms);
        auto left = duration_cast<milliseconds>(end - steady_clock::now()).count();
        if (left <= 0 || backgroundEnds()) break;
        client.limits.milliseconds = int(std::min<int64_t>(left, limits.milliseconds));
    }
    client.limits = limits;
    if (!packet.fromServer) logError("command ", packet.cmd, ": ", packet.reply().errmsg);
}

// Whether the server answers at all. Which zones there are can be asked at any time, and changes nothing.
bool answers(const std::string& url, const std::string& question) try {
    HttpReply http = HttpClient({.milliseconds = 2000}).post(url, deflated(question));
    return http.status == 200 && !inflated(http.body).empty();
} catch (const std::exception&) { return false; }

// An unclear command goes before the next one. If it gets no reply again, it stays unclear: unless the server answers
// other questions, and still not this command. Then the command is given up.
void clearUp(HttpClient& client, const std::string& url, const std::string& question, NetPacket& late) {
    exchange(client, url, late);
    if (!late.isUnclear || !answers(url, question)) return;
    ask(client, url, deflated(late.text), late);
    late.isUnclear = false;
}
}  // namespace

HttpHelper& httpHelper() {
    static HttpHelper one;
    return one;
}

HttpHelper::HttpHelper() : client({.milliseconds = Const::NetDefaultTimeOut}) {}

void HttpHelper::SendMsg(std::unique_ptr<NetPacket> packet) {
    waiting.push_back(std::move(packet));
    sendNext();
}

void HttpHelper::sendNext() {
    if (sending || waiting.empty()) return;
    sending = true;
    std::shared_ptr<NetPacket> packet = std::move(waiting.front()), late;
    waiting.pop_front();
    packet->text = packet->request();  // only now, since an earlier reply may have brought another token
    auto command = CmdCode(packet->cmd);
    // A sign-in makes the token worthless with which the unclear command was sent, so that one goes before it, too.
    if (!mayRepeat(command) || command == CmdCode::user_loginuserinfo) late = std::exchange(unclear, {});
    if (late && workOf(late->text) == workOf(packet->text)) {
        // The caller repeats the unclear command. As the same bytes it can't be executed twice.
        packet->text = std::exchange(late, {})->text;
        packet->isUnclear = true;
    }
    std::string question;
    if (late) question = commandDetail::requestText({me.uid, me.zoneid}, CmdCode::user_getzonelist, "[false]");
    background(
        [=, this, url = FSConfig::Ins().Server_URL] {
            if (late) clearUp(client, url, question, *late);
            if (late && late->isUnclear)
                packet->reply() = late->reply();  // it isn't sent, and fails as well
            else
                exchange(client, url, *packet);
        },
        [=, this] {
            if (late && late->isUnclear) unclear = late;
            if (packet->isUnclear && !mayRepeat(command)) unclear = packet;
            // A late refusal isn't shown: the player has gone on.
            if (late && late->fromServer && !late->reply().err)
                guarded("late reply", [&] { handle(*askedAgain(late)); });
            guarded("reply", [&] { handle(*packet); });
            sending = false;
            sendNext();
        });
}

// While the late reply was on its way, the caller may have repeated that command. Then the reply is for the repetition,
// which isn't sent: it would be executed as a second one.
std::shared_ptr<NetPacket> HttpHelper::askedAgain(std::shared_ptr<NetPacket> late) {
    auto again = std::ranges::find_if(waiting, [&](auto& packet) {
        return packet->cmd == late->cmd && workOf(packet->request()) == workOf(late->text);
    });
    if (again == waiting.end()) return late;
    std::shared_ptr<NetPacket> packet = std::move(*again);
    waiting.erase(again);
    packet->read(late->heard);
    packet->fromServer = true;
    return packet;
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
