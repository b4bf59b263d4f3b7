#pragma once
// Commands to the game server. Each is one row, which client and local server share:
//
//     struct Ret_StartFight {
//         RECORD(Ret_StartFight);
//         FIELD(New<int>, tili);      // replaces the player's, wherever his record has it
//         FIELD(New<int>, tili_ts);
//     };
//     inline constexpr Command<Ret_StartFight(int gateId, int waveId)> startFight{
//         CmdCode::fight_startFight, [](Player& me, auto&, int gateId, int) { … what happens besides … }};
//
//     auto reply = co_await startFight(gate, 0);            // a refusal is shown, and ends who waits
//     auto reply = co_await startFight(gate, 0).outcome();  // for who must act on a refusal
//
// Most rows are a proxy's whole operation. Where more is to be done, the row's name begins in lower case, and a
// function with a capital does the rest: windows call FightProxy::StartFight.
//
// Replies bring whole sections of the player's record. A member of theirs that is New takes the place of the player's
// member of the same name; when the server leaves it out, nothing changes. Other members are for who waits.
#include <tuple>

#include "engine/core/recordOps.hpp"
#include "engine/scene/routine.hpp"
#include "foundation/enums.hpp"
#include "net/cmdCode.hpp"
#include "net/errCode.hpp"
#include "net/httpHelper.hpp"
#include "player/player.hpp"

template <class T>
using New = std::optional<T>;

// Who sends. All but the first two commands go out for the player who is signed in.
struct Identity {
    std::string uid;
    int zoneid = 0;
    std::string TK;
};

struct Ret_null {  // a reply without data
    RECORD(Ret_null);
};

// A reply with a reward: reward texts, and the uids of new equipment and gems.
struct Rewarded {
    using Texts = std::vector<std::string>;
    RECORD(Rewarded);
    FIELD(Texts, reward);
    FIELD(Texts, reward_equip);
    FIELD(Texts, reward_Gem);

    Items items(const Player& = me) const;  // of the player whose store holds the new pieces by now
};

namespace commandDetail {
// Where a reply's New member goes, in bytes from the player's beginning; -1 when he has no such member.
constexpr long placeInPlayer(const Field& news) {
    for (const Field& section : membersOf<Player>) {
        if (section.name == news.name && section.type == news.type->element) return section.offset;
        if (section.type->kind != Kind::record) continue;
        for (const Field& member : *section.type->members)
            if (member.name == news.name && member.type == news.type->element) return section.offset + member.offset;
    }
    return -1;
}
template <class Reply>
constexpr bool allHavePlaces() {
    for (const Field& field : membersOf<Reply>)
        if (field.type->kind == Kind::optional && placeInPlayer(field) < 0) return false;
    return true;
}
void takeOver(Player&, const Members&, void* reply);
std::string requestText(const Identity&, CmdCode, const std::string& paras);
void showRefusal(const RespVo&);
void tellFightPower(E_FightPowerChangeReason);

template <class Reply>
struct Response : RespVo {
    RECORD(Response, RespVo);
    FIELD(Reply, result);
};
template <>
struct Response<Ret_null> : RespVo {  // whatever `result` holds
    RECORD(Response, RespVo);
    Ret_null result;
};
}  // namespace commandDetail

template <class Signature>
struct Command;

template <class Reply, class... P>
struct Command<Reply(P...)> {
    CmdCode number;
    void (*then)(Player& me, Reply&, P...) = nullptr;  // after the reply's sections were taken over
    E_FightPowerChangeReason strength{};               // why the hero may have become stronger or weaker
    bool silent = false;                               // whoever waits tells the player of a refusal himself

    Answer<Reply> operator()(P... parameters) const {
        return send({me.uid, me.zoneid, me.TK}, std::move(parameters)...);
    }
    Answer<Reply> send(const Identity&, P... parameters) const;

private:
    struct Packet;
};

template <class Reply, class... P>
struct Command<Reply(P...)>::Packet : NetPacket {
    commandDetail::Response<Reply> response;
    Command row;
    std::tuple<P...> parameters;
    Answer<Reply> answer;

    Packet(const Command& row, P... parameters) : row(row), parameters(std::move(parameters)...) {}
    RespVo& reply() override { return response; }
    const Type& replyType() const override { return typeOf<decltype(response)>; }
    void succeeded() override {
        Reply& result = response.result;
        commandDetail::takeOver(me, membersOf<Reply>, &result);
        if (row.then) std::apply([&](auto&... each) { row.then(me, result, each...); }, parameters);
        answer.arrive(std::move(result));
        if (row.strength != E_FightPowerChangeReason::None) commandDetail::tellFightPower(row.strength);
    }
    void failed() override {
        if (!row.silent) commandDetail::showRefusal(response);
        answer.fail({response.err, response.errmsg});
    }
};

template <class Reply, class... P>
Answer<Reply> Command<Reply(P...)>::send(const Identity& who, P... parameters) const {
    static_assert(commandDetail::allHavePlaces<Reply>(),
                  "a New member of the reply has no namesake in the player's record");
    std::string paras = "[";
    ((paras += paras.size() > 1 ? "," : "", writeJson(paras, typeOf<P>, &parameters)), ...);
    auto packet = std::make_unique<Packet>(*this, std::move(parameters)...);
    packet->cmd = int(number);
    packet->text = commandDetail::requestText(who, number, paras + "]");
    auto answer = packet->answer;
    httpHelper().SendMsg(std::move(packet));
    return answer;
}
