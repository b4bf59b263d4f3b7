/*
 * Declares the commands for equipment, gems and pets, with the reply records and the functions
 * they use. Each command ties a code to its arguments and the type of its reply. Those with an
 * empty string carry a function that makes the change in Player, such as wear or deploy; most of
 * the others give names such as store and task, and no function. Where a function needs the reply,
 * as refined and dispatched do, it copies the values from there instead of working them out.
 */
#pragma once
// The player's inventory: equipment, gems and pets.
#include "net/command.hpp"

namespace StoreProxy {

// --- Equipment ---

void wear(Player&, int uid);
// The lambda drops the reply, which wear has no use for.
inline constexpr Command<Ret_null(int uid)> Equiped{CmdCode::store_equiped, "",
                                                    [](Player& me, auto&, int uid) { wear(me, uid); },
                                                    E_FightPowerChangeReason::Equip_equiped};
inline constexpr Command<Ret_null(int uid)> RemoveEquiped{CmdCode::store_remove_equip, "",
                                                          [](Player& me, auto&, int uid) {
                                                              // The entry is erased by the piece's position and
                                                              // isn't compared with the uid, so pass the uid of
                                                              // the piece that is worn there.
                                                              if (const Ins_Equip* piece = me.store.equip.find(uid))
                                                                  me.store.equipLocation.erase(piece->posId());
                                                          },
                                                          E_FightPowerChangeReason::Equip_remove_equip};

// Has no function, so neither the new level nor its cost is worked out here.
inline constexpr Command<Ret_null(int uid)> EquipLevelUpgrade{CmdCode::store_equipUpgrade, "store gold task", nullptr,
                                                              E_FightPowerChangeReason::Equip_Upgrade};
inline constexpr Command<Ret_null(int uid)> EquipLevelUpgrade_MaxLevel{
    // as many levels as the player can pay for
    CmdCode::store_equipUpgrade_MaxLv, "store gold task", nullptr, E_FightPowerChangeReason::Equip_Upgrade};

// Lists of ids joined by ",": other pieces, and items that stand in for pieces, one id for each unit.
inline constexpr Command<Ret_null(int uid, std::string equipUids, std::string materialTypeIds)> Equip_Compose{
    CmdCode::store_equip_compose, "store gold task cash", nullptr, E_FightPowerChangeReason::Equip_compose};
struct OnekeyCompose_ret {
    RECORD(OnekeyCompose_ret);
    FIELD(std::vector<int>, composeEquip);  // uids of what was made
};
// Takes no arguments: the caller doesn't choose the pieces and learns only from composeEquip what
// was made.
inline constexpr Command<OnekeyCompose_ret()> Equip_OnekeyCompose{
    CmdCode::store_equip_OnekeyCompose, "store gold task cash", nullptr, E_FightPowerChangeReason::Equip_compose};

inline constexpr Command<Ret_null(int uid)> Equip_DownGradingLevel{
    CmdCode::store_equip_downGradingLevel, "store gold", nullptr, E_FightPowerChangeReason::Equip_downGradingLevel};
inline constexpr Command<Ret_null(int uid)> Equip_DownGradingQual{
    CmdCode::store_equip_downGradingQual, "store gold", nullptr, E_FightPowerChangeReason::Equip_downGradingQual};

bool isHasRedTip_equip();  // something can be composed

// The amount isn't subtracted here, since there is no function; tili and tili_ts are named
// together instead.
inline constexpr Command<Ret_null(int amount)> ComsumeTili{CmdCode::store_comsumeTili, "tili tili_ts task"};  // stamina

Items GetItems_Item();  // the bag's keys and blueprints

// --- Gems ---

inline constexpr Command<Ret_null(int equipUid)> Gem_BuySlot{CmdCode::store_equip_gemSlotBuy, "store cash"};
// All four arguments are ints, so the compiler won't notice if equipUid and gemUid change places.
inline constexpr Command<Ret_null(int equipUid, int gemUid, int type, int slotId)> Equip_GemSet{
    CmdCode::store_gemSet, "store task", nullptr, E_FightPowerChangeReason::Gem_Set};  // type: a GemSetType
// The gem alone is enough; neither its piece nor its slot is passed.
inline constexpr Command<Ret_null(int gemUid)> Equip_RemoveGem{CmdCode::store_gemRemove, "store", nullptr,
                                                               E_FightPowerChangeReason::Gem_Remove};
// Carries only the gem and not the wanted state, so the caller can't ask for locked or unlocked by
// name.
inline constexpr Command<Ret_null(int gemUid)> gemLockState{CmdCode::store_gemLockState, "store"};
inline constexpr Command<Ret_null(int gemUid)> NewGemTip{
    // the player has seen it
    CmdCode::store_equip_removeNewGemTip, "", [](Player& me, auto&, int uid) {
        // Clears only the mark, and does nothing if the gem is no longer in the store.
        if (Ins_Gem* gem = me.store.gemStore.find(uid)) gem->isNew = 0;
    }};

struct GemCompose_ret {
    RECORD(GemCompose_ret);
    FIELD(std::vector<int>, composeGemIds);  // uids of what was made
};
inline constexpr Command<GemCompose_ret(std::string ComposeGemParas)> gemCompose{
    CmdCode::store_gemCompose, "store task", nullptr, E_FightPowerChangeReason::Gem_Compose};

// Describes the state after refining. A reply with xilianStone 4 and xilianStoneId 30 sets the
// count of item 30 to 4, and one with xilianStone 0 removes item 30.
struct xilian_ret {
    RECORD(xilian_ret);
    FIELD(int, xilianStone);  // stones for refining (xilian) that are left
    FIELD(int, xilianStoneId);
    FIELD(int, predicateId);
};
// Player, reply, then the command's own arguments: a function needs this order to be handed to a
// command directly, as deploy, rest and showInLobby are too.
void refined(Player&, xilian_ret&, int gemUid);
inline constexpr Command<xilian_ret(int gemUid)> GemXiLian{CmdCode::store_gemXiLian, "", refined,
                                                           E_FightPowerChangeReason::Gem_XiLian};

// --- Pets ---

inline constexpr Command<Ret_null(int uid)> Pet_RemoveNewTip{CmdCode::store_pet_removeNewTip, "",
                                                             [](Player& me, auto&, int uid) {
                                                                 if (Ins_Pet* pet = me.store.pet.find(uid))
                                                                     pet->isNew = 0;
                                                             }};
// The numbers are written out because the role is an argument of a command, so renumbering would
// change what it carries.
enum class PetRole : int { fights = 1, supports = 2 };
// For a pet that fights, place has no effect. A supporting pet takes over the place from the one
// that was there, unless it already supports from the other place.
void deploy(Player&, Ret_null&, PetRole, int uid, int place);
inline constexpr Command<Ret_null(PetRole, int uid, int place)> Pet_ChangeFightPosition{
    // place: of a supporting pet, 1 or 2
    CmdCode::store_pet_changeFightPosition, "", deploy};
// Needs no place, because it looks for the pet as the fighter and at both side places. A pet that
// has no position changes nothing.
void rest(Player&, Ret_null&, int uid);
inline constexpr Command<Ret_null(int uid)> Pet_RemoveFightPosition{CmdCode::store_pet_removeFightPosition, "", rest};

inline constexpr Command<Ret_null(int uid)> Pet_LevelUpgrade{CmdCode::store_pet_levelUpgrade, "store"};
struct PetCompose_ret {
    RECORD(PetCompose_ret);
    FIELD(std::vector<int>, composeEquip);  // uids of what was made
};
inline constexpr Command<PetCompose_ret()> Pet_OnekeyCompose{CmdCode::store_pet_OnekeyCompose, "store task"};

inline constexpr Command<Ret_null(int uid, std::string petUids, std::string materialTypeIds)> Pet_Compose{
    CmdCode::store_pet_compose, "store task"};
inline constexpr Command<Ret_null(int uid)> Pet_DownGradingLevel{CmdCode::store_pet_downGradingLevel, "store"};
inline constexpr Command<Ret_null(int uid)> Pet_DownGradingQual{CmdCode::store_pet_downGradingQual, "store"};
// A second call takes the pet off the list again, so the caller needs no separate command to hide
// it.
void showInLobby(Player&, Ret_null&, int uid);
inline constexpr Command<Ret_null(int uid)> Pet_SelectShowPet{CmdCode::store_pet_selectShowPet, "", showInLobby};

// Shared by the commands that hurry an egg, collect a pet and unlock a place, so test newPetUid
// for 0 before looking the pet up.
struct FastBreedEgg_ret {
    RECORD(FastBreedEgg_ret);
    FIELD(int, newPetUid);  // 0 none
};
// Starting to breed returns no pet; its uid comes with the reply to a later command.
inline constexpr Command<Ret_null(int place, int eggId)> Pet_BreedEgg{CmdCode::store_pet_breedEgg, "store"};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_FastBreedEgg{CmdCode::store_pet_fastBreedEgg, "store cash"};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_ReceiveBreedPet{CmdCode::store_pet_receiveBreedPet,
                                                                          "store cash"};
inline constexpr Command<FastBreedEgg_ret(int place)> Pet_UnlockBreedLocation{CmdCode::store_pet_unlockBreedLocation,
                                                                              "store cash"};

// --- Pets that explore ---

inline constexpr Command<Ret_null(int areaId)> Pet_AreaLevelUpgrade{CmdCode::store_pet_areaLevelUpgrade, "store gold"};
// Holds the whole list for the area, not just the pets that were added.
struct Dispatch_ret {
    RECORD(Dispatch_ret);
    FIELD(std::vector<int>, explorePetList);
};
// Uses the same code as ResetDispatchPet, but sends the chosen list and has no function of its own
// to apply the reply.
inline constexpr Command<Dispatch_ret(int areaId, New<std::vector<int>> explorePetList)> DispatchPet{
    CmdCode::store_pet_dispatchPet, "store"};
// Overwrites the area's list with the one in the reply, which is how ResetDispatchPet drops a
// local choice. An unknown area is ignored.
void dispatched(Player&, Dispatch_ret&, int areaId);
// Undoes a choice that wasn't sent.
inline constexpr Command<Dispatch_ret(int areaId)> ResetDispatchPet{CmdCode::store_pet_dispatchPet, "store",
                                                                    dispatched};
inline constexpr Command<Ret_null(int areaId)> Pet_RemoveDispatchPet{CmdCode::store_pet_removeDispatchPet, "store"};
inline constexpr Command<Rewarded(int areaId)> Pet_ReceiveReward{CmdCode::store_pet_receiveReward, "gold cash store"};

}  // namespace StoreProxy
