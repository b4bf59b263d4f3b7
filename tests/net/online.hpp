#pragma once
// A client and the local server on one machine, each test with players and files of its own.
#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/worker.hpp"
#include "net/command.hpp"
#include "net/shell.hpp"
#include "server/localServer.hpp"
#include "tests/folder.hpp"

struct Online {
    OwnFolder folder;
    std::optional<LocalServer> server{std::in_place};
    std::vector<std::string> shown;  // tips, and dialogs that end the game

    Online() {
        auto packed = readFile(GetStreamingPath() + "Client.msgp");
        GameConfigData::InitMsgp(gunzipped(packed.value()));
        server->handToClient();
        me = {};
        shell.tip = [this](const std::string& text) { shown.push_back(text); };
        shell.lastWords = [this](const std::string& text) { shown.push_back("!" + text); };
    }
    ~Online() { shell = {}; }

    void restartServer() {
        server.reset();
        server.emplace();
        server->handToClient();
    }
};

inline void exchangeAll() {
    while (httpHelper().busy()) {
        awaitArrival();
        runArrived();
    }
}

template <class T, class Value>
Answer<> keepOutcome(Answer<T> answer, std::shared_ptr<Outcome<Value>> into) {
    *into = co_await answer.outcome();
}
// What comes of it, with its refusal.
template <class T>
auto resultOf(Answer<T> answer) {
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    auto outcome = std::make_shared<Outcome<Value>>();
    keepOutcome(answer, outcome);
    exchangeAll();
    return *outcome;
}

template <class T>
ErrCode refusalOf(Answer<T> answer) {
    return ErrCode(resultOf(answer).refusal.code);
}
