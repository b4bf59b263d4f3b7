#pragma once
// Commands to the game server. Each is one row, which client and local server share:
//
//     struct Hero_ret {
//         RECORD(Hero_ret);
//         FIELD(int, newHeroId);
//     };
//     inline constexpr Command<Hero_ret(int hero)> StrengthenStar{
//         CmdCode::hero_strengthenStar, "heros store task", [](Player& me, auto&, int hero) { … what else changes …
//         }};
//
//     auto reply = co_await StrengthenStar(101);            // a refusal is shown, and ends the routine
//     auto reply = co_await StrengthenStar(101).outcome();  // for a caller that handles a refusal itself
//
// Most rows are a proxy's whole operation, and windows send them. Where more is to be done, a function of the proxy
// sends the row: FightProxy::StartFight.
//
// The row names the sections of the player's record that the reply brings. They replace those of the client's copy; a
// section that the server leaves out stays as it is. The reply's own members go to the caller.
#include <tuple>

#include "engine/core/recordOps.hpp"
#include "engine/scene/routine.hpp"
#include "foundation/enums.hpp"
#include "net/cmdCode.hpp"
#include "net/errCode.hpp"
#include "net/httpHelper.hpp"
#include "player/player.hpp"

// The sender. Only the commands of the sign-in name one; the others are sent for the player who is signed in.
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

    Items items(const Player& = mine()) const;  // the player's store must hold the new pieces already
};

bool endsGame(int refusal);  // the player is told to start the game again, perhaps later

template <class T>
using New = std::optional<T>;

// All sections of the player's record that replies can bring. sections.hpp has their types.
inline constexpr std::string_view sections[] = {
    "baseInfo",
    "gold",
    "cash",
    "tili",
    "tili_ts",
    "xp",
    "maxXp",
    "level",
    "accumulateYuanBao",
    "store",
    "items",
    "heros",
    "task",
    "gates",
    "fightSweepNum",
    "fightSweepTs",
    "evolveMaxId_left",
    "evolveMaxId_right",
    "privateState",
    "redTip_Mail",
    "worldBoss_received",
    "onlineGiftts",
    "onlineGiftIDs",
    "funUnlockRecord",
    "funUnlockRecord_2",
    "funUnlockRecord_3",
    "skillUnlockRecord",
    "firstRechargeUI_OpenTip",
};

// A selection of them, such as "store gold task". An unknown name doesn't compile.
struct Brings {
    uint32_t mask = 0;
    consteval Brings(std::string_view words) {
        while (!words.empty()) {
            std::string_view word = words.substr(0, words.find(' '));
            words.remove_prefix(std::min(words.size(), word.size() + 1));
            uint32_t bit = 1, found = 0;
            for (std::string_view section : sections) {
                if (section == word) found = bit;
                bit <<= 1;
            }
            if (!found) throw "no reply brings such a section";
            mask |= found;
        }
    }
    consteval Brings(const char* words) : Brings(std::string_view(words)) {}
    friend constexpr Brings operator|(Brings a, Brings b) { return a.mask |= b.mask, a; }
};
// What gifts can contain, and the tasks that they advance.
inline constexpr Brings gifts = "gold cash tili tili_ts store heros task";
// What a player's progress unlocks. Any reply may bring it.
inline constexpr Brings unlocks = "funUnlockRecord funUnlockRecord_3 skillUnlockRecord firstRechargeUI_OpenTip";

namespace commandDetail {
struct Sections;
// Throws BadData, unless the reply may hold anything: then there is no news.
std::shared_ptr<Sections> readSections(const std::string& reply, bool mayHoldAnything);
void takeOver(Player&, Brings, Sections&);
std::string requestText(const Identity&, CmdCode, const std::string& paras);
std::string foreign(CmdCode);  // the error text for a command that names another player
void warnOfWholeReply(CmdCode);
void showRefusal(const RespVo&);
void tellFightPower(E_FightPowerChangeReason);

template <class Reply>
struct Response : RespVo {
    RECORD(Response, RespVo);
    FIELD(Reply, result);
};
template <>
struct Response<Ret_null> : RespVo {  // `result` isn't read
    RECORD(Response, RespVo);
    Ret_null result;
};
template <>
struct Response<RespVo> : RespVo {  // a caller that wants the reply as it is
    RECORD(Response, RespVo);
    RespVo result;
};
}  // namespace commandDetail

template <class Signature>
struct Command;

template <class Reply, class... P>
struct Command<Reply(P...)> {
    CmdCode number;
    Brings brings = "";
    void (*then)(Player& me, Reply&, P...) = nullptr;  // runs after the sections were taken over
    E_FightPowerChangeReason strength{};               // why the hero may have become stronger or weaker
    bool silent = false;                               // a refusal is left to the caller

    Answer<Reply> operator()(P... parameters) const { return send({}, std::move(parameters)...); }
    Answer<Reply> send(std::optional<Identity>, P... parameters) const;

private:
    struct Packet;
};

template <class Reply, class... P>
struct Command<Reply(P...)>::Packet : NetPacket {
    commandDetail::Response<Reply> response;
    std::shared_ptr<commandDetail::Sections> news;
    Command row;
    std::tuple<P...> parameters;
    Answer<Reply> answer;

    std::optional<Identity> who;  // if not set: the player who is signed in when it is sent

    Packet(const Command& row, P... parameters) : row(row), parameters(std::move(parameters)...) {}
    std::string request() const override {
        std::string paras = "[";
        std::apply(
            [&](auto&... each) { ((paras += paras.size() > 1 ? "," : "", writeJson(paras, typeOf<P>, &each)), ...); },
            parameters);
        return commandDetail::requestText(who.value_or(Identity{me.uid, me.zoneid, me.TK}), row.number, paras + "]");
    }
    RespVo& reply() override { return response; }
    void read(const std::string& text) override {
        response = {};  // an earlier try may have filled it
        readJson(text, typeOf<decltype(response)>, &response);
        news = commandDetail::readSections(text, std::is_same_v<Reply, Ret_null>);
    }
    void succeeded() override {
        Reply& result = response.result;
        if constexpr (std::is_same_v<Reply, RespVo>) result = response;
        commandDetail::takeOver(me, row.brings | unlocks, *news);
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
Answer<Reply> Command<Reply(P...)>::send(std::optional<Identity> who, P... parameters) const {
    if (who && !signsIn(number)) throw std::logic_error(commandDetail::foreign(number));
    if (std::is_same_v<Reply, RespVo>) commandDetail::warnOfWholeReply(number);
    auto packet = std::make_unique<Packet>(*this, std::move(parameters)...);
    packet->cmd = int(number);
    packet->who = std::move(who);
    auto answer = packet->answer;
    httpHelper().SendMsg(std::move(packet));
    return answer;
}
