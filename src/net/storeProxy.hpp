#pragma once
// The player's inventory: equipment, gems and pets.
#include "net/command.hpp"

namespace StoreProxy {

struct Store_ret {
    RECORD(Store_ret);
    FIELD(New<Info_Store>, store);
};
struct StoreGold_ret : Store_ret {
    RECORD(StoreGold_ret, Store_ret);
    FIELD(New<int>, gold);
};
struct StoreCash_ret : Store_ret {
    RECORD(StoreCash_ret, Store_ret);
    FIELD(New<int>, cash);
};
struct StoreTask_ret : Store_ret {
    RECORD(StoreTask_ret, Store_ret);
    FIELD(New<Info_Task>, task);
};
struct StoreGoldTask_ret : StoreGold_ret {
    RECORD(StoreGoldTask_ret, StoreGold_ret);
    FIELD(New<Info_Task>, task);
};

// --- Equipment ---

void wear(Player&, int uid);
inline constexpr Command<Ret_null(int uid)> Equiped{
    CmdCode::store_equiped, [](Player& me, auto&, int uid) { wear(me, uid); }, E_FightPowerChangeReason::Equip_equiped};
inline constexpr Command<Ret_null(int uid)> RemoveEquiped{CmdCode::store_remove_equip,
                                                          [](Player& me, auto&, int uid) {
                                                              if (const Ins_Equip* piece = me.store.equip.find(uid))
                                                                  me.store.equipLocation.erase(piece->posId());
                                                          },
                                                          E_FightPowerChangeReason::Equip_remove_equip};

inline constexpr Command<StoreGoldTask_ret(int uid)> EquipLevelUpgrade{CmdCode::store_equipUpgrade, nullptr,
                                                                       E_FightPowerChangeReason::Equip_Upgrade};
inline constexpr Command<StoreGoldTask_ret(int uid)> EquipLevelUpgrade_MaxLevel{
    // as far as he can pay
    CmdCode::store_equipUpgrade_MaxLv, nullptr, E_FightPowerChangeReason::Equip_Upgrade};

// Lists of ids joined by ",": other pieces, and items that stand in for pieces, one id for each unit.
inline constexpr Command<StoreGoldTask_ret(int uid, std::string equipUids, std::string materialTypeIds)> Equip_Compose{
    CmdCode::store_equip_compose, nullptr, E_FightPowerChangeReason::Equip_compose};
struct OnekeyCompose_ret : StoreGoldTask_ret {
    RECORD(OnekeyCompose_ret, StoreGoldTask_ret);
    FIELD(std::vector<int>, composeEquip);  // uids of what was made
};
inline constexpr Command<OnekeyCompose_ret()> Equip_OnekeyCompose{CmdCode::store_equip_OnekeyCompose, nullptr,
                                                                  E_FightPowerChangeReason::Equip_compose};

inline constexpr Command<StoreGold_ret(int uid)> Equip_DownGradingLevel{
    CmdCode::store_equip_downGradingLevel, nullptr, E_FightPowerChangeReason::Equip_downGradingLevel};
inline constexpr Command<StoreGold_ret(int uid)> Equip_DownGradingQual{CmdCode::store_equip_downGradingQual, nullptr,
                                                                       E_FightPowerChangeReason::Equip_downGradingQual};

// --- Gems ---

inline constexpr Command<StoreCash_ret(int equipUid)> Gem_BuySlot{CmdCode::store_equip_gemSlotBuy};
inline constexpr Command<StoreTask_ret(int equipUid, int gemUid, int type, int slotId)> Equip_GemSet{
    CmdCode::store_gemSet, nullptr, E_FightPowerChangeReason::Gem_Set};  // type: a GemSetType
inline constexpr Command<Store_ret(int gemUid)> Equip_RemoveGem{CmdCode::store_gemRemove, nullptr,
                                                                E_FightPowerChangeReason::Gem_Remove};
inline constexpr Command<Store_ret(int gemUid)> gemLockState{CmdCode::store_gemLockState};
inline constexpr Command<Ret_null(int gemUid)> NewGemTip{
    // he has seen it
    CmdCode::store_equip_removeNewGemTip, [](Player& me, auto&, int uid) {
        if (Ins_Gem* gem = me.store.gemStore.find(uid)) gem->isNew = 0;
    }};

struct GemCompose_ret : StoreTask_ret {
    RECORD(GemCompose_ret, StoreTask_ret);
    FIELD(std::vector<int>, composeGemIds);  // uids of what was made
};
inline constexpr Command<GemCompose_ret(std::string ComposeGemParas)> gemCompose{CmdCode::store_gemCompose, nullptr,
                                                                                 E_FightPowerChangeReason::Gem_Compose};

struct xilian_ret {
    RECORD(xilian_ret);
    FIELD(int, xilianStone);  // left
    FIELD(int, xilianStoneId);
    FIELD(int, predicateId);
};
void refined(Player&, xilian_ret&, int gemUid);
inline constexpr Command<xilian_ret(int gemUid)> GemXiLian{CmdCode::store_gemXiLian, refined,
                                                           E_FightPowerChangeReason::Gem_XiLian};

// --- Pets ---

inline constexpr Command<Ret_null(int uid)> Pet_RemoveNewTip{CmdCode::store_pet_removeNewTip,
                                                             [](Player& me, auto&, int uid) {
                                                                 if (Ins_Pet* pet = me.store.pet.find(uid))
                                                                     pet->isNew = 0;
                                                             }};
enum class PetRole : int { fights = 1, supports = 2 };
void deploy(Player&, Ret_null&, PetRole, int uid, int place);
inline constexpr Command<Ret_null(PetRole, int uid, int place)> Pet_ChangeFightPosition{
    // place: 1 or 2 of those who support
    CmdCode::store_pet_changeFightPosition, deploy};
void rest(Player&, Ret_null&, int uid);
inline constexpr Command<Ret_null(int uid)> Pet_RemoveFightPosition{CmdCode::store_pet_removeFightPosition, rest};

inline constexpr Command<Store_ret(int uid)> Pet_LevelUpgrade{CmdCode::store_pet_levelUpgrade};
struct PetCompose_ret : StoreTask_ret {
    RECORD(PetCompose_ret, StoreTask_ret);
    FIELD(std::vector<int>, composeEquip);  // uids of what was made
};
inline constexpr Command<PetCompose_ret()> Pet_OnekeyCompose{CmdCode::store_pet_OnekeyCompose};

inline constexpr Command<StoreTask_ret(int uid, std::string petUids, std::string materialTypeIds)> Pet_Compose{
    CmdCode::store_pet_compose};
inline constexpr Command<Store_ret(int uid)> Pet_DownGradingLevel{CmdCode::store_pet_downGradingLevel};
inline constexpr Command<Store_ret(int uid)> Pet_DownGradingQual{CmdCode::store_pet_downGradingQual};
void showInLobby(Player&, Ret_null&, int uid);
inline constexpr Command<Ret_null(int uid)> Pet_SelectShowPet{CmdCode::store_pet_selectShowPet, showInLobby};

struct FastBreedEgg_ret : StoreCash_ret {
    RECORD(FastBreedEgg_ret, StoreCash_ret);
    FIELD(int, newPetUid);  // 0 none
};
inline constexpr Command<Store_ret(int place, int eggId)> Pet_BreedEgg{CmdCode::store_pet_breedEgg};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_FastBreedEgg{CmdCode::store_pet_fastBreedEgg};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_ReceiveBreedPet{CmdCode::store_pet_receiveBreedPet};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_UnlockBreedLocation{CmdCode::store_pet_unlockBreedLocation};

// --- Pets that explore ---

inline constexpr Command<StoreGold_ret(int areaId)> Pet_AreaLevelUpgrade{CmdCode::store_pet_areaLevelUpgrade};
struct Dispatch_ret : Store_ret {
    RECORD(Dispatch_ret, Store_ret);
    FIELD(std::vector<int>, explorePetList);
};
inline constexpr Command<Dispatch_ret(int areaId, New<std::vector<int>> explorePetList)> DispatchPet{
    CmdCode::store_pet_dispatchPet};
void dispatched(Player&, Dispatch_ret&, int areaId);
// Undoes what was chosen and not sent.
inline constexpr Command<Dispatch_ret(int areaId)> ResetDispatchPet{CmdCode::store_pet_dispatchPet, dispatched};
inline constexpr Command<Store_ret(int areaId)> Pet_RemoveDispatchPet{CmdCode::store_pet_removeDispatchPet};
struct Pet_ReceiveReward_Ret : Rewarded {
    RECORD(Pet_ReceiveReward_Ret, Rewarded);
    FIELD(New<int>, gold);
    FIELD(New<int>, cash);
    FIELD(New<Info_Store>, store);
};
inline constexpr Command<Pet_ReceiveReward_Ret(int areaId)> Pet_ReceiveReward{CmdCode::store_pet_receiveReward};

}  // namespace StoreProxy
