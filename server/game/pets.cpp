// Pets: deployed, raised, composed, hatched.
#include "player/pets.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "net/storeProxy.hpp"
#include "server/game/answers.hpp"
#include "server/game/give.hpp"

namespace {
Ins_Pet& petOf(Player& who, int uid) {
    Ins_Pet* pet = who.store.pet.find(uid);
    if (!pet) throw Refused{ErrCode::user_store_NoItem};
    return *pet;
}
Ins_BreedEggSlot& placeOf(Player& who, int place, bool isOpen = true) {
    Ins_BreedEggSlot* slot = who.store.breedEggLocation.find(place);
    if (!slot || bool(slot->unlock) != isOpen) throw Refused{ErrCode::err_illegal};
    return *slot;
}

// The next pet may get its uid, and must not be where this one was.
void remove(Player& who, int uid) {
    who.store.pet.erase(uid);
    std::erase(who.store.mainShowPetList, uid);
    for (auto& [_, area] : who.store.exploreArea) std::erase(area.explorePetList, uid);
}

// Raises a pet's quality by using up others. What their levels had cost is paid back.
void compose(Player& who, int uid, const std::vector<int>& used) {
    const Ins_Pet target = petOf(who, uid);
    auto [quality, count] = composeNeed(target.qual);
    if (used.empty() || int(used.size()) != count) throw Refused{ErrCode::notenough_item};
    Rewarded refund;
    for (int other : used) {
        const Ins_Pet pet = petOf(who, other);  // named twice, it is gone by then
        if (other == uid || pet.typeId != target.typeId || pet.qual != quality || isDeployed(who.store, other))
            throw Refused{ErrCode::err_illegal};
        remove(who, other);
        give(who, refund, levelsPaid(pet));
    }
    petOf(who, uid).qual++;
}

std::vector<int> composeAll(Player& who) {
    std::vector<int> made;
    for (PetCompose next; (next = nextCompose(who.store)).uid;) {
        compose(who, next.uid, next.used);
        if (!std::ranges::count(made, next.uid)) made.push_back(next.uid);
    }
    std::erase_if(made, [&](int uid) { return !who.store.pet.has(uid); });
    return made;
}

void resetLevel(Player& who, Ins_Pet& pet) {
    if (pet.level == 1) throw Refused{ErrCode::err_illegal};
    Rewarded refund;
    give(who, refund, levelsPaid(pet));
    pet.level = 1;
}
// Back to the first quality of its colour. Those that it has eaten since come back; they all had that quality.
void resetQuality(Player& who, int uid) {
    Ins_Pet pet = petOf(who, uid);
    int first = firstOfColour(pet.qual), eaten = 0;
    if (first == pet.qual) throw Refused{ErrCode::err_illegal};
    for (int quality = first; quality < pet.qual; quality++) eaten += composeNeed(quality).count;
    if (pet.level > 1) resetLevel(who, pet);
    pet.qual = first;
    who.store.pet[uid] = pet;
    for (; eaten > 0; eaten--) petOf(who, givePet(who, pet.typeId)).qual = first;
}

// The egg's rewards are pets, each with its share of the chance.
int hatch(Player& who, Ins_BreedEggSlot& slot) {
    Items chances = ParsItemContentStr(config().pet_egg[slot.eggId].reward);
    int sum = 0;
    for (const ItemVo& pet : chances) sum += pet.count;
    if (sum < 1) throw Refused{ErrCode::err_illegal};
    int drawn = roll(sum);
    slot.eggId = slot.endTs = 0;
    for (const ItemVo& pet : chances)
        if ((drawn -= pet.count) < 0) return givePet(who, pet.typeId);
    return 0;
}
}  // namespace

void openBreedPlaces(Player& who) {
    for (auto [place, price] : config().glc2.Pet_BreedLocationUnlockInfo)
        if (!who.store.breedEggLocation.has(place))
            who.store.breedEggLocation[place] = {.uid = place, .unlock = price == 0};
}

void petAnswers(Answers& answer) {
    using namespace StoreProxy;
    answer(Pet_RemoveNewTip);
    answer(Pet_ChangeFightPosition, [](Player& who, PetRole role, int uid, int place) {
        petOf(who, uid);
        if (role != PetRole::fights && (role != PetRole::supports || place < 1 || place > 2))
            throw Refused{ErrCode::paras_err};
    });
    answer(Pet_RemoveFightPosition, [](Player& who, int uid) { petOf(who, uid); });
    answer(Pet_LevelUpgrade, [](Player& who, int uid) {
        Ins_Pet& pet = petOf(who, uid);
        if (pet.level >= maxLevel(pet)) throw Refused{ErrCode::err_illegal};
        pay(who, levelCost(pet));
        pet.level++;
        return Store_ret{};
    });
    answer(Pet_OnekeyCompose, [](Player& who) {
        PetCompose_ret reply;
        reply.composeEquip = composeAll(who);
        return reply;
    });

    answer(Pet_Compose, [](Player& who, int uid, const std::string& pets, const std::string& materials) {
        if (!materials.empty()) throw Refused{ErrCode::err_illegal};  // nothing stands in for a pet
        compose(who, uid, Ints(Text(std::string_view(pets))).all());
        return StoreTask_ret{};
    });
    answer(Pet_DownGradingLevel, [](Player& who, int uid) {
        resetLevel(who, petOf(who, uid));
        return Store_ret{};
    });
    answer(Pet_DownGradingQual, [](Player& who, int uid) {
        resetQuality(who, uid);
        return Store_ret{};
    });
    answer(Pet_SelectShowPet, [](Player& who, int uid) { petOf(who, uid); });

    answer(Pet_BreedEgg, [](Player& who, int place, int eggId) {
        Ins_BreedEggSlot& slot = placeOf(who, place);
        const sm_pet_egg* egg = config().pet_egg.find(eggId);
        if (!egg || slot.eggId) throw Refused{ErrCode::err_illegal};
        pay(who, {.count = 1, .typeId = eggId});
        slot.eggId = eggId;
        slot.endTs = int(deviceNow()) + egg->breedTs;
        return Store_ret{};
    });
    answer(Pet_FastBreedEgg, [](Player& who, int place) {
        Ins_BreedEggSlot& slot = placeOf(who, place);
        payCash(who, GetFastBreedCash(slot));
        FastBreedEgg_ret reply;
        reply.newPetUid = hatch(who, slot);
        return reply;
    });
    answer(Pet_ReceiveBreedPet, [](Player& who, int place) {
        Ins_BreedEggSlot& slot = placeOf(who, place);
        if (!isCompleteBreed(slot)) throw Refused{ErrCode::err_illegal};
        FastBreedEgg_ret reply;
        reply.newPetUid = hatch(who, slot);
        return reply;
    });
    answer(Pet_UnlockBreedLocation, [](Player& who, int place) {
        Ins_BreedEggSlot& slot = placeOf(who, place, false);
        payCash(who, buySlotCost(slot));
        slot.unlock = 1;
        return FastBreedEgg_ret{};
    });
}
