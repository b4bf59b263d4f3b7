// The account service: registration by text message, passwords, proof of the real name, the time played.
#include <httplib.h>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "net/accountService.hpp"
#include "server/account/accounts.hpp"
#include "server/localServer.hpp"
#include "server/presence.hpp"
#include "server/random.hpp"
#include "server/saves.hpp"

namespace {
using Paras = SdkRequest::Secrets;
using Result = SdkLogin::Result;  // empty, except after a login

// Thrown by an operation to end it with a message for the user. It holds only a pointer, so the
// text must be a literal that outlives the throwing function.
struct Refusal {
    const char* why;
};

class AccountServer {
public:
    std::string answer(const std::string& body) {
        // The HTTP library calls handlers from several threads. One lock over the whole request
        // keeps the codes intact, and no other request can come between reading an account and
        // saving it.
        std::lock_guard hold(lock);
        SdkAnswer refused{.err = "1"};
        try {
            auto request = fromJson<SdkRequest>(body);
            for (auto& [operation, texts, work] : operations) {
                if (request.ope != operation.ope || request.cmd != operation.cmd) continue;
                // The functions below index their parameters without checking, so a wrong count
                // has to stop here.
                if (request.paras.size() != texts) break;
                bool ofNewcomer = request.cmd == SdkOperations::registrationCode.cmd;
                if (ofNewcomer && request.uid != FSConfig::Ins().registrationToken) break;
                return join(R"({"err":"0","result":)", toJson((this->*work)(request.paras)), '}');
            }
            // An operation that isn't in the table, a wrong number of parameters and a wrong
            // registration token all get this same answer.
            refused.tag.errmsg = "请求错误！";
        } catch (const Refusal& refusal) { refused.tag.errmsg = refusal.why; } catch (const SaveFault& fault) {
            refused.tag.errmsg = fault.what();
        } catch (const std::exception& fault) {
            // The cause goes to the log, and the client gets only a general message.
            logError("account server: ", fault.what());
            refused.tag.errmsg = "服务器内部错误！";
        }
        return toJson(refused);
    }

    // "addTs=0&pid=13800000000&sign=…"
    std::string played(const std::string& body) {
        std::lock_guard hold(lock);
        RealInfo_ret answer{.ret = 1};
        constexpr std::string_view pid = "&pid=", sign = "&sign=";
        size_t from = body.find(pid), to = body.find(sign);
        // Each mark has its one & at the start, so the two can't overlap. With sign behind pid,
        // the length taken from the body below can't become negative.
        if (from == body.npos || to == body.npos || to < from) return toJson(answer);
        // The signature covers all the text before "&sign=" with the key appended. It is checked
        // before the account is looked up or changed.
        if (body.substr(to + sign.size()) != md5(body.substr(0, to) + FSConfig::Ins().keyStr)) return toJson(answer);
        auto who = accounts.find(body.substr(from + pid.size(), to - from - pid.size()));
        if (!who) return toJson(answer);

        // The exchange stores today and returns the day noted before. If they differ, the sum
        // starts again from 0, so it holds the play of one day.
        if (int today = tsDay(deviceNow()); std::exchange(who->playedDay, today) != today) who->played = 0;
        who->played += countPresence(who->reported);
        accounts.save(*who);
        answer.ret = 0;
        answer.data = {!who->birthday.empty(), isAdult(*who) ? "00" : "01", who->played};
        return toJson(answer);
    }

private:
    // A code waiting to be typed in. The end is in Unix seconds, and tries counts the checks made,
    // not just the failed ones.
    struct Code {
        std::string digits;
        int64_t until = 0;
        int tries = 0;
    };

    // Returns a copy: changes to it are lost unless the caller saves it.
    PhoneAccount accountOf(const std::string& phone) {
        auto who = accounts.find(phone);
        if (!who) throw Refusal{"账号不存在！"};
        return *who;
    }
    // Runs when the code is asked for and again at registration, because the number may have been
    // registered in between.
    void mustBeNew(const std::string& phone) {
        if (!RegexInspection::AccountInspection(phone).empty()) throw Refusal{"手机号错误，请输入正确手机号！"};
        if (accounts.find(phone)) throw Refusal{"该手机号已注册！"};
    }
    static bool isAdult(const PhoneAccount& who) {
        if (who.birthday.empty()) return false;
        std::tm today = FromUnixStamp(deviceNow());
        int date = (today.tm_year + 1900) * 10000 + (today.tm_mon + 1) * 100 + today.tm_mday;
        // Dates written as year, month, day can be subtracted to compare ages. Born 20060615: on
        // 20240614 the difference is 179999, still a minor, and on 20240615 it is 180000, an
        // adult.
        return date - number<int>(who.birthday) >= 18 * 10000;
    }

    void sendCode(const std::string& phone) {
        constexpr int seconds = 600;
        // Replaces an earlier code for the number, which ends at once, and starts its tries from
        // 0.
        Code& code = codes[phone] = {drawn(6, "0123456789"), deviceNow() + seconds};
        // Without a sender the code is still stored, but no message goes out.
        if (textMessage) textMessage(phone, join("【岚川异录】验证码：", code.digits, "，10分钟内有效。"));
    }
    void useCode(const std::string& phone, const std::string& digits) {
        auto sent = codes.find(phone);
        constexpr int mostTries = 5;  // or a program could try all codes
        // The order matters: an unknown or expired code isn't counted. The fifth check still
        // compares the digits, as 5 > 5 is false; the sixth is refused even with the right ones.
        if (sent == codes.end() || sent->second.until < deviceNow() || ++sent->second.tries > mostTries)
            throw Refusal{"验证码已失效，请重新获取！"};
        if (sent->second.digits != digits) throw Refusal{"验证码错误！"};
        // A code works once. After a wrong entry it stays, so the user can correct a slip.
        codes.erase(sent);
    }

    Result registrationCode(const Paras& paras) {
        mustBeNew(paras[0]);
        sendCode(paras[0]);
        return {};
    }
    Result recoveryCode(const Paras& paras) {
        sendCode(accountOf(paras[0]).phone);
        return {};
    }
    // The parameters are the phone number, the digest of the password and the code. Recovery takes
    // them in the same order.
    Result registration(const Paras& paras) {
        mustBeNew(paras[0]);
        useCode(paras[0], paras[2]);
        return setNew(newAccount(paras[0]), paras[1]);
    }
    Result recovery(const Paras& paras) {
        PhoneAccount who = accountOf(paras[0]);
        useCode(who.phone, paras[2]);
        return setNew(who, paras[1]);
    }
    Result change(const Paras& paras) {
        PhoneAccount who = accountOf(paras[0]);
        // The old password arrives as typed while the new one is already a digest, so only the old
        // one goes through MD5 before the comparison.
        if (!isPassword(who, md5(paras[2]))) throw Refusal{"旧密码错误！"};
        return setNew(who, paras[1]);
    }
    // Registration, recovery and change all end here. The account is a copy, so nothing is changed
    // for good until the save succeeds.
    Result setNew(PhoneAccount who, const std::string& digest) {
        setPassword(who, digest);
        accounts.save(who);
        return {};
    }
    Result login(const Paras& paras) {
        auto who = accounts.find(paras[0]);
        // The same message for both: it doesn't tell which one is wrong.
        if (!who || !isPassword(*who, paras[1])) throw Refusal{"账号或密码错误！"};
        return {who->uid, !who->birthday.empty()};
    }
    Result verify(const Paras& paras) {
        PhoneAccount who = accountOf(paras[0]);
        if (!who.birthday.empty()) throw Refusal{"该账号已实名认证！"};
        if (!RegexInspection::NameInspection(paras[1]).empty() || !IDCardValidation::CheckIDCard(paras[2]))
            throw Refusal{"姓名与身份证号不符！"};
        // A birthday that isn't empty is the mark of a proved name: it blocks a second proof, and
        // login and the play report read it.
        who.birthday = IDCardValidation::birthday(paras[2]);
        accounts.save(who);
        return {};
    }

    struct Operation {
        SdkOperation name;
        size_t paras;
        Result (AccountServer::*work)(const Paras&);
    };
    // A function that reads another parameter needs its count raised here too, since this is the
    // only check of the index.
    static constexpr Operation operations[] = {
        {SdkOperations::registrationCode, 2, &AccountServer::registrationCode},
        {SdkOperations::recoveryCode, 2, &AccountServer::recoveryCode},
        {SdkOperations::registration, 3, &AccountServer::registration},
        {SdkOperations::recovery, 3, &AccountServer::recovery},
        {SdkOperations::change, 3, &AccountServer::change},
        {SdkOperations::login, 3, &AccountServer::login},
        {SdkOperations::verify, 3, &AccountServer::verify},
    };

    std::mutex lock;
    PhoneAccounts accounts{GetUserDataPath() + "accounts/"};
    // Held in memory only, so a restart ends the codes that are still open.
    std::unordered_map<std::string, Code> codes;  // by phone number
};
}  // namespace

void serveAccounts(httplib::Server& server, const std::string& under) {
    // Both handlers hold a copy of this pointer, which keeps the one service, with its lock and
    // codes, alive after this function returns.
    auto accounts = std::make_shared<AccountServer>();
    auto serve = [&](const char* path, std::string (AccountServer::*work)(const std::string&)) {
        server.Post(under + path, [=](const httplib::Request& request, httplib::Response& response) {
            response.set_content((accounts.get()->*work)(request.body), "application/json");
        });
    };
    serve("sdk/WebServer/Amfphp/index.php", &AccountServer::answer);
    serve("sdk/WebServer/Amfphp/service_call/InquireApi/ReportGTS.php", &AccountServer::played);
}
