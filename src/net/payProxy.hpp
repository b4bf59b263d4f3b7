#pragma once
// What real money buys: the channel takes it, the game server hands out the goods.
#include "net/command.hpp"

namespace PayProxy {

struct DeliverRet {
    using Texts = std::vector<std::string>;
    RECORD(DeliverRet);
    FIELD(New<Info_UserBase>, baseInfo);
    FIELD(New<Info_Store>, store);
    FIELD(New<Info_Task>, task);
    FIELD(New<Info_PrivateState>, privateState);
    FIELD(New<Info_Heros>, heros);
    FIELD(Texts, ret);        // rewards
    FIELD(std::string, mod);  // what was bought: "cash", "monthcard", "battlePass_gate"…

    Items items() const;
};
inline constexpr Command<DeliverRet(int64_t cpOrderId)> PayDeliverGoods{CmdCode::mpay_DeliverGoods};

}  // namespace PayProxy
