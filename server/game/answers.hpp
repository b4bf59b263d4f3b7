#pragma once
// How the local game server answers a command. It shares the command's row with the client, so parameters, reply and
// small effects are written only once.
//
//     answer(FightProxy::selectGate, [](Account& who, int gateId) {
//         if (!who.gates.GateList.has(gateId)) throw Refused{ErrCode::gate_GateNoUnlock};
//     });
//
// The function changes a copy of the player's record, which replaces the old one only if nothing was refused. It
// returns the reply's own members; sections of the record and rewards are added for it. Then the row's effect runs, as
// on the client. kit.hpp has helpers for these functions.
#include <nlohmann/json_fwd.hpp>
#include <unordered_map>

#include "net/command.hpp"
#include "server/game/players.hpp"

class Orders;

struct Refused {
    ErrCode err;
};
// What a search found, or the refusal because there is none: needed(who.store.pet.find(uid), ErrCode::…).
template <class T>
T& needed(T* found, ErrCode otherwise = ErrCode::err_illegal) {
    if (!found) throw Refused{otherwise};
    return *found;
}

// Queues the functions, skills and guides that were unlocked in between, for the lobby to announce.
void noteUnlocks(const Account& before, Account& after);

class Answers {
public:
    // Executes a command on `who`, a copy of `before`, and returns the reply's `result` as JSON. Throws Refused.
    std::string execute(int command, const Account& before, Account& who, const nlohmann::json& paras) const;

    template <class Reply, class... P, class Work>
    void operator()(const Command<Reply(P...)>& row, Work work) {
        all[int(row.number)] = [row, work](const Account& before, Account& who, const nlohmann::json& paras) {
            std::tuple<P...> parameters = parametersOf<P...>(paras, std::index_sequence_for<P...>{});
            constexpr bool repliesItself = !std::is_void_v<std::invoke_result_t<const Work&, Account&, const P&...>>;
            Reply reply;
            who.got = {};
            std::apply(
                [&](const P&... each) {
                    if constexpr (repliesItself)
                        reply = work(who, each...);
                    else
                        work(who, each...);
                },
                parameters);
            if constexpr (std::is_base_of_v<Rewarded, Reply>) static_cast<Rewarded&>(reply) = who.got;
            if (row.then) std::apply([&](const P&... each) { row.then(who, reply, each...); }, parameters);
            noteUnlocks(before, who);
            if constexpr (std::is_same_v<Player, Reply> && !repliesItself) reply = who;
            return resultText(membersOf<Reply>, &reply, row.brings, before, who);
        };
    }
    template <class Reply, class... P>
    void operator()(const Command<Reply(P...)>& row) {  // nothing beyond the row's own effect
        (*this)(row, [](Account&, const P&...) {});
    }

private:
    template <class... P, size_t... index>
    static std::tuple<P...> parametersOf(const nlohmann::json& paras, std::index_sequence<index...>) {
        std::tuple<P...> parameters;
        (readParameter(paras, index, typeOf<P>, &std::get<index>(parameters)), ...);
        return parameters;
    }
    static void readParameter(const nlohmann::json& paras, size_t index, const Type&, void* into);
    static std::string resultText(const Members&, const void* reply, Brings, const Account& before, const Account& who);

    std::unordered_map<int, std::function<std::string(const Account&, Account&, const nlohmann::json&)>> all;
};

// One for each feature: it adds the answers to that feature's commands.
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

void deliverMissed(Account&, Orders&);  // delivers what was paid for but never arrived, and lists it in a mail
