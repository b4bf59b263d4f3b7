/*
 * Applies the results of inventory commands to the player's data and answers a few questions about
 * the bag. The commands in the header call these functions with the player, in most cases the
 * reply, and their own arguments. Ids that aren't found are ignored when wearing, refining or
 * dispatching. An empty pet position holds 0.
 */
#include "net/storeProxy.hpp"

#include <algorithm>

#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "net/unlocks.hpp"
#include "player/equipment.hpp"

bool StoreProxy::isHasRedTip_equip() {
    return UserProxy::isUnlock_FunType(E_FunUnlockType::Equip) && isCanCompose(me.store);
}
Items StoreProxy::GetItems_Item() {
    Items all = me.store.GetItems_Store();
    // Filters the local list, so the store itself keeps its other items.
    std::erase_if(all, [](const ItemVo& item) {
        return EnumItemType::YaoShi != item.ItemType() && EnumItemType::Tuzhi != item.ItemType();
    });
    return all;
}

void StoreProxy::wear(Player& me, int uid) {
    const Ins_Equip* piece = me.store.equip.find(uid);
    if (!piece) return;
    auto& worn = me.store.equipLocation;
    // Replaces the piece worn at the same position; the old one stays in store.equip.
    worn[piece->posId()] = uid;
    // After the shop's guide the first piece that is put on starts the next one.
    constexpr int guided = int(E_GuideTypeState::Shop_Guide), step = int(E_GuideTypeState::GateFight_Guide);
    std::vector<int>& steps = me.privateState.funUnlockRecord_3;
    // The size is checked after the piece is put on, so 1 means that it is the only one. Taking it
    // off and wearing it again would pass that test too, so contains keeps the step from being
    // added twice.
    if (worn.size() == 1 && me.baseInfo.guide_type == guided && !contains(steps, step))
        steps.insert(steps.begin(), step);
}

// The reply holds the number of stones left, not the number spent. At 0 the whole entry is removed
// instead of staying with a zero count.
void StoreProxy::refined(Player& me, xilian_ret& reply, int gemUid) {
    if (Ins_Gem* gem = me.store.gemStore.find(gemUid)) gem->predicateId = reply.predicateId;
    if (!reply.xilianStone)
        me.store.items.erase(reply.xilianStoneId);
    else if (int* stones = me.store.items.find(reply.xilianStoneId))
        *stones = reply.xilianStone;
}

// The pet that fought before isn't moved to the side. A pet that supports from one place can't move to the other.
void StoreProxy::deploy(Player& me, Ret_null&, PetRole role, int uid, int place) {
    Info_Store& store = me.store;
    auto& sides = store.petUids_supportFight_position;
    auto* side = itemThat(sides, [uid](auto& each) { return each.value == uid; });
    // With pet 7 at side place 1, choosing it to fight empties place 1 and ignores the place
    // argument. Asking for it to support from place 2 changes nothing.
    if (role == PetRole::fights) {
        store.petUid_fight_position = uid;
        if (side) side->value = 0;
    } else if (!side || side->key == place) {
        sides[place] = uid;
        // A pet has one role at a time, so one that starts to support stops fighting.
        if (store.petUid_fight_position == uid) store.petUid_fight_position = 0;
    }
}
void StoreProxy::rest(Player& me, Ret_null&, int uid) {
    Info_Store& store = me.store;
    if (store.petUid_fight_position == uid) store.petUid_fight_position = 0;
    for (int place : {1, 2})
        if (int* side = store.petUids_supportFight_position.find(place); side && *side == uid) {
            *side = 0;
            break;
        }
}
void StoreProxy::showInLobby(Player& me, Ret_null&, int uid) {
    std::vector<int>& shown = me.store.mainShowPetList;
    // Works as a switch: if nothing was erased, the pet wasn't shown and is added at the end.
    if (!std::erase(shown, uid)) shown.push_back(uid);
}
void StoreProxy::dispatched(Player& me, Dispatch_ret& reply, int areaId) {
    if (Ins_ExploreArea* area = me.store.exploreArea.find(areaId)) area->explorePetList = reply.explorePetList;
}
