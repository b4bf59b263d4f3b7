#pragma once
// The heartbeat, and what the server tells all players.
#include "net/command.hpp"

namespace SystemProxy {

inline constexpr Command<Ret_null()> Heartbeat{CmdCode::cmd_sysemHeartbeat, "onlineGiftts onlineGiftIDs"};
inline bool heartBeatTag = true, BroadcastTag = true;  // off: neither heartbeats nor requests for news go out
void startHeartbeat();                                 // every 30 s of real time, paused fights included
void stopHeartbeat();  // at logout: a heartbeat with the old token would be refused, and the refusal ends the game

struct SystemMessageVo {
    using Words = std::vector<std::string>;
    RECORD(SystemMessageVo);
    FIELD(int, type);     // EnumSysMessageType
    FIELD(Words, datas);  // the player, for types 1 and 2 the place, the gem, and its quality
    FIELD(int64_t, ts);

    std::string GetMsg() const;  // for the banner; empty when there is nothing to tell
};
struct SystemProxyRetVo {
    RECORD(SystemProxyRetVo);
    FIELD(std::vector<SystemMessageVo>, sysMessage);
    FIELD(int, nextFetchTime);  // seconds
    FIELD(int, redTip_mail);
    FIELD(int, redTip_MainGate);
    FIELD(int, redTip_FightPower);
};
inline constexpr Command<SystemProxyRetVo(uint32_t since)> request{
    CmdCode::cmd_systemMessage, "", [](Player& me, SystemProxyRetVo& reply, uint32_t) {
        me.privateState.redTip_Mail = reply.redTip_mail;
        me.privateState.redTip_RewardMainGateRank = reply.redTip_MainGate;
        me.privateState.redTip_RewardFightPowerRank = reply.redTip_FightPower;
    }};
Answer<SystemProxyRetVo> Request(uint32_t since);

}  // namespace SystemProxy
