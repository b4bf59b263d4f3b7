// The game server: one address that takes commands as deflated JSON, one record for each player.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "server/game/kit.hpp"
#include "server/game/orders.hpp"
#include "server/localServer.hpp"
#include "server/random.hpp"
#include "server/saves.hpp"

namespace {
// What a request needs before its command is chosen. The command's own parameters aren't among
// these fields: parasOf reads them from the same text later.
struct ReqVo {
    RECORD(ReqVo);
    FIELD(std::string, uid);
    FIELD(int, cmd);
    FIELD(int, zoneid);
    FIELD(Secret, TK);
    FIELD(std::optional<int>, SN);  // the client's number for the command
};

class GameServer {
public:
    Orders orders{GetUserDataPath() + "orders.json"};

    // The groups all add their commands to one table, which work() asks by command number. Orders
    // and players are already constructed when this body runs, so they can be passed on.
    GameServer() : players(GetUserDataPath() + "players/") {
        accountAnswers(answer, orders);
        fightAnswers(answer, players);
        evolveAnswers(answer);
        equipmentAnswers(answer);
        heroAnswers(answer);
        petAnswers(answer);
        petAreaAnswers(answer);
        paymentAnswers(answer, orders);
        mailAnswers(answer);
        shopAnswers(answer);
        taskAnswers(answer);
        activityAnswers(answer);
        lotteryAnswers(answer);
        rankAnswers(answer);
    }

    // A failure of any kind derived from std::exception, or a refusal, still becomes a regular
    // reply. The result then stays "null", because it is assigned only when once() returns.
    std::string handle(const std::string& body) {
        // Commands run one at a time. Besides the members below, this covers roll() and
        // broadcast(), which keep static state without a lock of their own.
        std::lock_guard hold(lock);
        std::string result = "null", words;
        ErrCode err = ErrCode::ok;
        try {
            std::string text = inflated(body);
            result = once(fromJson<ReqVo>(text), text);
        } catch (const Refused& refused) { err = refused.err; } catch (const SaveFault& fault) {
            // Only a save fault sends its text to the client. Other faults go to the log, and the
            // client sees just the code.
            err = fault.err;
            words = fault.what();
        } catch (const std::exception& fault) {
            logError("game server: ", fault.what());
            err = ErrCode::err_innerfault;
        }
        // The result is JSON already and goes in as it is, while the words are plain text and need
        // toJson for quotes and escapes.
        return deflated(join("{\"err\":", int(err), ",\"result\":", result, ",\"ts\":", deviceNow(),
                             ",\"errmsg\":", toJson(words), ",\"DN\":1}"));
    }

private:
    // Parameters are written as text again, which would overflow the stack if they were nested without limit.
    static nlohmann::json parasOf(const std::string& text) {
        // The parser reports the outermost value at depth 0, so a value inside 20 containers
        // passes and one inside 21 stops the parsing with paras_err.
        auto shallow = [](int depth, nlohmann::json::parse_event_t, nlohmann::json&) {
            if (depth > 20) throw Refused{ErrCode::paras_err};
            return true;
        };
        return nlohmann::json::parse(text, shallow).value("paras", nlohmann::json::array());
    }

    // A client that lost a reply sends the command again. It gets the first reply, and nothing is executed twice: a
    // copy that was held up on its way and comes after a newer command is refused.
    std::string once(const ReqVo& request, const std::string& text) {
        if (request.TK.empty() || !request.SN || mayRepeat(CmdCode(request.cmd))) return work(request, text);
        auto last = done.find(request.uid);
        // Numbers are compared only under the same token. If 7 was the last one, 7 gets the stored
        // result, 6 is refused and 8 is executed. After a new sign-in the old entry no longer
        // counts.
        if (last != done.end() && last->second.TK == request.TK) {
            if (*request.SN == last->second.SN) return last->second.result;
            if (*request.SN < last->second.SN) throw Refused{ErrCode::err_illegal};
        }
        // A refusal or a failed save throws here, before anything is noted, so the same number can
        // be tried again.
        std::string result = work(request, text);
        done[request.uid] = {request.TK, *request.SN, result};
        return result;
    }

    std::string work(const ReqVo& request, const std::string& text) {
        auto command = CmdCode(request.cmd);
        bool login = command == CmdCode::user_loginuserinfo;
        constexpr size_t longestUid = 100;
        if (request.uid.empty() || request.uid.size() > longestUid) throw Refused{ErrCode::user_login_err};
        Account player = players.load(request.uid);
        // A record without a token matches no request, so its player has to sign in first. A
        // sign-in on another device replaces the token, and the earlier device's next command ends
        // here.
        if (!signsIn(command) && (player.TK.empty() || player.TK != request.TK))
            throw Refused{ErrCode::err_anotherlogin};
        // Returns before the save at the end, which could write the removed record back.
        if (command == CmdCode::user_delUserUid) {
            orders.forget(request.uid);
            players.remove(request.uid);
            return "{}";
        }

        Account changed = player;  // a refusal leaves nothing half done
        if (login) changed.zoneid = request.zoneid, changed.TK = drawn(32, "0123456789abcdef");
        if (!signsIn(command) && GameConfigData::IsReady()) newDay(changed);  // for players who play past midnight
        // The loaded record stays as it was, so that the comparison below can tell whether there
        // is anything to write.
        std::string result = answer.execute(request.cmd, player, changed, parasOf(text));
        if (changed != player) players.save(changed);
        return result;
    }

    // A command that was executed: token and number to recognise its repeat, the result to answer
    // it.
    struct Done {
        std::string TK;
        int SN;
        std::string result;
    };
    std::unordered_map<std::string, Done> done;  // the last command of each player
    std::mutex lock;
    Players players;
    Answers answer;
};
}  // namespace

void serveGame(httplib::Server& server, const std::string& under) {
    // The handlers share ownership, so the game lives on after this function returns, as long as
    // one of them does.
    auto game = std::make_shared<GameServer>();
    server.Post(under + "qvtm2024server/Gameserver/App/",
                [game](const httplib::Request& request, httplib::Response& response) {
                    response.set_content(game->handle(request.body), "application/octet-stream");
                });
    auto serve = [&](std::string path, auto work) {
        // Copies path, work and game, since the locals of serveGame are gone when a request comes
        // in.
        server.Post(under + path, [=](const httplib::Request& request, httplib::Response& response) {
            if (!guarded(path, [&] { response.set_content(work(game->orders, request), "application/json"); }))
                response.status = 400;
        });
    };
    std::string pay = "qvtm2024server/Gameserver/App/service_call/pay/official/";
    serve(pay + "imitate/pay.php", [](Orders& orders, auto& form) {
        auto field = [&](const char* name) { return form.get_param_value(name); };
        return orders.imitate(field("roleid"), field("productid"), field("productname"));
    });
    serve(pay + "imitate/paid.php", [](Orders& orders, auto& sent) { return orders.pay(sent.body); });
    // The second round serves the same payments under
    // "qvtm2024_tap/Gameserver/App/service_call/pay/official/".
    for (std::string channel : {pay, RegReplace(pay, "2024server", "2024_tap")}) {
        serve(channel + "wxpayv2/pay.php", [](Orders& orders, auto& sent) { return orders.order(sent.body, "wx"); });
        serve(channel + "alipay/pay.php", [](Orders& orders, auto& sent) { return orders.order(sent.body, "ali"); });
    }
    serve("bkfo/Gameserver/Amfphp/service_call/pay/charge_info.php",
          [](Orders& orders, auto& sent) { return orders.charged(sent.body); });
}
