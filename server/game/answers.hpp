#pragma once
// What the local game server does for a command. Its row is the client's own: parameters, reply and small effects are
// written once.
//
//     answer(FightProxy::selectGate, [](Player& who, int gateId) {
//         if (!who.gates.GateList.has(gateId)) throw Refused{ErrCode::gate_GateNoUnlock};
//     });
//
// The work gets a copy of the player's record, which replaces the old one only when nothing was refused. It may return
// the reply; what it leaves out of the New members is taken from the record. Then the row's own effect follows, as on
// the client.
#include <nlohmann/json_fwd.hpp>
#include <unordered_map>

#include "net/command.hpp"
#include "net/errCode.hpp"

class Orders;
class Players;

struct Refused {
    ErrCode err;
};

// Queues what became open in between: functions, guides and skills that the lobby tells the player about.
void noteUnlocks(const Player& before, Player& after);

class Answers {
public:
    // Changes the player, who was as `before`, and gives the reply's `result` as JSON. Throws Refused.
    std::string operator()(int command, const Player& before, Player& who, const nlohmann::json& paras) const;
    bool know(int command) const { return all.count(command); }

    template <class Reply, class... P, class Work>
    void operator()(const Command<Reply(P...)>& row, Work work) {
        all[int(row.number)] = [row, work](const Player& before, Player& who, const nlohmann::json& paras) {
            std::tuple<P...> parameters = parametersOf<P...>(paras, std::index_sequence_for<P...>{});
            Reply reply = std::apply(
                [&](const P&... each) {
                    if constexpr (std::is_void_v<decltype(work(who, each...))>) {
                        work(who, each...);
                        return Reply{};
                    } else {
                        return work(who, each...);
                    }
                },
                parameters);
            if (row.then) std::apply([&](const P&... each) { row.then(who, reply, each...); }, parameters);
            noteUnlocks(before, who);
            return resultText(membersOf<Reply>, &reply, who);
        };
    }
    template <class Reply, class... P>
    void operator()(const Command<Reply(P...)>& row) {  // nothing beyond the row's own effect
        (*this)(row, [](Player&, const P&...) {});
    }

private:
    template <class... P, size_t... index>
    static std::tuple<P...> parametersOf(const nlohmann::json& paras, std::index_sequence<index...>) {
        std::tuple<P...> parameters;
        (readParameter(paras, index, typeOf<P>, &std::get<index>(parameters)), ...);
        return parameters;
    }
    static void readParameter(const nlohmann::json& paras, size_t index, const Type&, void* into);
    static std::string resultText(const Members&, const void* reply, const Player& who);

    std::unordered_map<int, std::function<std::string(const Player&, Player&, const nlohmann::json&)>> all;
};

// By feature. Each fills in its own.
void accountAnswers(Answers& answer, Orders&);
void fightAnswers(Answers& answer, Players&);
void evolveAnswers(Answers& answer);
void equipmentAnswers(Answers& answer);
void heroAnswers(Answers& answer);
void petAnswers(Answers& answer);
void petAreaAnswers(Answers& answer);
void paymentAnswers(Answers& answer, Orders&);
void mailAnswers(Answers& answer);
void shopAnswers(Answers& answer);
void taskAnswers(Answers& answer);
void activityAnswers(Answers& answer);
void lotteryAnswers(Answers& answer);
void rankAnswers(Answers& answer);

Rewarded deliverMissed(Player&, Orders&);  // what he has paid for and not been given. A mail names it
