#include "net/mailProxy.hpp"

Items MailProxy::DrawAllMailRetVo::GetReward() const {
    Rewarded got;
    got.reward = {reward};
    got.reward_equip = {reward_equip};
    got.reward_Gem = {reward_Gem};
    return got.items();
}

void MailProxy::drawn(Player& me, DrawAllMailRetVo& reply) {
    if (!reply.hero.Dic.empty()) me.heros = reply.hero;
    me.privateState.redTip_Mail = reply.redTip;
}
