#pragma once
// A client and the local server. Each test has its own players and files.
#include <stdexcept>

#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/text.hpp"
#include "engine/core/worker.hpp"
#include "net/command.hpp"
#include "net/shell.hpp"
#include "net/shopProxy.hpp"
#include "server/localServer.hpp"
#include "tests/folder.hpp"

struct Online {
    OwnFolder folder;
    std::optional<LocalServer> server{std::in_place};
    std::vector<std::string> shown;  // tips, and dialogs that end the game

    Online() {
        loadDesignTables();
        server->handToClient();
        me = {};
        shell.tip = shell.warning = [this](const std::string& text) { shown.push_back(text); };
        shell.fatalError = [this](const std::string& text) { shown.push_back("!" + text); };
    }
    ~Online() { shell = {}; }

    void restartServer() {
        server.reset();
        server.emplace();
        server->handToClient();
    }
};

// The sections in which the client's copy of the player differs from the server's record: a command's row forgot them.
inline std::string differingSections() {
    auto text = readFile(GetUserDataPath() + "players/" + md5(me.uid) + ".json");
    if (!text) return "";
    Player kept;
    if (!guarded("record", [&] { kept = fromJson<Player>(*text); })) return "";
    kept.TK = me.TK;
    kept.privateState.lastRenameTs = me.privateState.lastRenameTs;  // client and server each note their own clock
    std::string names;
    auto compare = [&](auto& self, const Members& members, const char* ours, const char* theirs, bool deeper) -> void {
        for (const Field& field : members) {
            const char *our = ours + field.offset, *their = theirs + field.offset;
            if (equalValues(*field.type, our, their)) continue;
            names += join(field.name, ' ');
            if (deeper && field.type->kind == Kind::record) self(self, *field.type->members, our, their, false);
        }
    };
    compare(compare, membersOf<Player>, reinterpret_cast<char*>(&me), reinterpret_cast<char*>(&kept), true);
    return names;
}

// As long as it lives, the client sends each command once, and waits as long as it takes.
struct OneTry {
    int usual = std::exchange(httpHelper().client.limits.milliseconds, 0);
    ~OneTry() { httpHelper().client.limits.milliseconds = usual; }
};

inline bool comparesRecords = true;
struct Measured : Online {  // for programs that measure time: leaves out the comparison of records
    Measured() { comparesRecords = false; }
};

inline void exchangeAll() {
    static Player agreed;  // a player that a test has changed by hand isn't compared
    bool untouched = comparesRecords && me == agreed;
    while (httpHelper().busy()) {
        awaitArrival();
        runArrived();
    }
    if (!comparesRecords) return;
    std::string missing = differingSections();
    if (untouched && !missing.empty()) throw std::logic_error("a reply leaves out " + missing);
    agreed = missing.empty() ? me : Player();
}

template <class T, class Value>
Answer<> keepOutcome(Answer<T> answer, std::shared_ptr<Outcome<Value>> into) {
    *into = co_await answer.outcome();
}
// Waits for an answer, and returns its value or its refusal.
template <class T>
auto resultOf(Answer<T> answer) {
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    auto outcome = std::make_shared<Outcome<Value>>();
    keepOutcome(answer, outcome);
    exchangeAll();
    return *outcome;
}

template <class T>
bool done(Answer<T> answer) {
    return bool(resultOf(answer));
}
template <class T>
ErrCode refusalOf(Answer<T> answer) {
    return ErrCode(resultOf(answer).refusal.code);
}

// Makes a purchase that is paid at once, and returns the number of its order.
inline int64_t pay(int product, const char* name = "") {
    auto order = ShopProxy::ImitateBuy({{"productid", join(product)}, {"roleid", me.uid}, {"productname", name}});
    while (order.open()) {
        awaitArrival();
        runArrived();
    }
    return number<int64_t>(resultOf(order)->cpOrderId);
}
