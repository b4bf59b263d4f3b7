#include "net/storeProxy.hpp"

#include <algorithm>

void StoreProxy::wear(Player& me, int uid) {
    const Ins_Equip* piece = me.store.equip.find(uid);
    if (!piece) return;
    auto& worn = me.store.equipLocation;
    worn[piece->posId()] = uid;
    // The first piece, put on under guidance, opens the next step.
    constexpr int guided = 3, step = 5;
    std::vector<int>& steps = me.privateState.funUnlockRecord_3;
    if (worn.size() == 1 && me.baseInfo.guide_type == guided && !std::ranges::count(steps, step))
        steps.insert(steps.begin(), step);
}

void StoreProxy::refined(Player& me, xilian_ret& reply, int gemUid) {
    if (Ins_Gem* gem = me.store.gemStore.find(gemUid)) gem->predicateId = reply.predicateId;
    if (!reply.xilianStone)
        me.store.items.erase(reply.xilianStoneId);
    else if (int* stones = me.store.items.find(reply.xilianStoneId))
        *stones = reply.xilianStone;
}
