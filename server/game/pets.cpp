// Pets: deploying, levels, composing, eggs.
#include "player/pets.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/serverClock.hpp"
#include "net/storeProxy.hpp"
#include "server/game/kit.hpp"

namespace {
Ins_Pet& petOf(Account& who, int uid) { return needed(who.store.pet.find(uid), ErrCode::user_store_NoItem); }
// Finds a nest that is in the wanted state. Unlocking asks for a closed one, so an open nest can't
// be bought again; the other requests ask for an open one.
Ins_BreedEggSlot& nestOf(Account& who, int number, bool isOpen = true) {
    Ins_BreedEggSlot* nest = who.store.breedEggLocation.find(number);
    if (!nest || bool(nest->unlock) != isOpen) throw Refused{ErrCode::err_illegal};
    return *nest;
}

// A later pet may get the same uid, so this one must leave all lists.
void remove(Account& who, int uid) {
    who.store.pet.erase(uid);
    std::erase(who.store.mainShowPetList, uid);
    for (auto& [_, area] : who.store.exploreArea) std::erase(area.explorePetList, uid);
}

// Raises a pet's quality by using up others. What their levels had cost is paid back.
void compose(Account& who, int uid, const std::vector<int>& used) {
    // A copy, because the pets removed below change the store that a reference would point into.
    // For the same reason the pet is looked up again at the end.
    const Ins_Pet target = petOf(who, uid);
    auto [quality, count] = composeNeed(target.qual);
    // An empty list is refused on its own, so a quality for which the count is 0 can't be raised
    // for free. composeAll also relies on this: each round uses up at least one pet, so its loop
    // ends.
    if (used.empty() || int(used.size()) != count) throw Refused{ErrCode::notenough_item};
    for (int other : used) {
        const Ins_Pet pet = petOf(who, other);  // a pet that is listed twice is gone by then
        // A used pet must be another one of the same type, have the wanted quality and not be
        // deployed.
        if (other == uid || pet.typeId != target.typeId || pet.qual != quality || isDeployed(who.store, other))
            throw Refused{ErrCode::err_illegal};
        remove(who, other);
        // Works from the copy, since the pet itself has just left the store.
        give(who, levelsPaid(pet));
    }
    petOf(who, uid).qual++;
}

std::vector<int> composeAll(Account& who) {
    std::vector<int> made;
    // A uid of 0 means that nothing more can be composed. Each round searches the store anew,
    // because the pet just raised may serve in the next one.
    for (PetCompose next; (next = nextCompose(who.store)).uid;) {
        compose(who, next.uid, next.used);
        if (!contains(made, next.uid)) made.push_back(next.uid);
    }
    // A pet raised early may have been used up for a later one, so it must not be reported.
    std::erase_if(made, [&](int uid) { return !who.store.pet.has(uid); });
    return made;
}

void resetLevel(Account& who, Ins_Pet& pet) {
    // A pet at level 1 has no levels to pay back. Otherwise the refund is worked out before the
    // level is lowered, because it is read from the pet.
    if (pet.level == 1) throw Refused{ErrCode::err_illegal};
    give(who, levelsPaid(pet));
    pet.level = 1;
}
// Resets a pet to the first quality of its colour. The pets that it has used up since then come back; all of them had
// that quality.
void resetQuality(Account& who, int uid) {
    Ins_Pet pet = petOf(who, uid);
    int first = firstOfColour(pet.qual), used = 0;
    if (first == pet.qual) throw Refused{ErrCode::err_illegal};
    // Adds up what each step since then had used. From quality 4 to 6 these are the steps at 4 and
    // 5; if they take 2 and 1 pets, 3 come back.
    for (int quality = first; quality < pet.qual; quality++) used += composeNeed(quality).count;
    // The test is needed because resetLevel refuses level 1, and here that must not stop the
    // reset.
    if (pet.level > 1) resetLevel(who, pet);
    pet.qual = first;
    // All changes so far were made to the copy, so it is stored before new pets join the store.
    who.store.pet[uid] = pet;
    for (; used > 0; used--) petOf(who, givePet(who, pet.typeId)).qual = first;
}

// The egg's reward text lists pets; each count is that pet's share of the chance.
int hatch(Account& who, Ins_BreedEggSlot& nest) {
    Items chances = ParsItemContentStr(config().pet_egg[nest.eggId].reward);
    int sum = 0;
    for (const ItemVo& pet : chances) sum += pet.count;
    if (sum < 1) throw Refused{ErrCode::err_illegal};
    // The shares are laid end to end and the draw falls into one of them. With shares of 70 and
    // 30, a draw of 69 goes below zero at the first pet, while 70 leaves 0 there and goes below
    // zero at the second.
    int drawn = roll(sum);
    // The nest is emptied only after the check of the sum, so a refusal keeps the egg. Callers
    // must read the end time before this, as the price for fast breeding does.
    nest.eggId = nest.endTs = 0;
    for (const ItemVo& pet : chances)
        if ((drawn -= pet.count) < 0) return givePet(who, pet.typeId);
    return 0;
}
}  // namespace

void addNests(Account& who) {
    for (auto [number, price] : config().glc2.Pet_BreedLocationUnlockInfo)
        if (!who.store.breedEggLocation.has(number))
            who.store.breedEggLocation[number] = {.uid = number, .unlock = price == 0};
}

void petAnswers(Answers& answer) {
    using namespace StoreProxy;
    answer(Pet_RemoveNewTip);
    answer(Pet_ChangeFightPosition, [](Account& who, PetRole role, int uid, int position) {
        petOf(who, uid);
        // Any position is accepted for a fighting pet, but only 1 or 2 for a supporting one.
        if (role != PetRole::fights && (role != PetRole::supports || position < 1 || position > 2))
            throw Refused{ErrCode::paras_err};
    });
    answer(Pet_RemoveFightPosition, [](Account& who, int uid) { petOf(who, uid); });
    answer(Pet_LevelUpgrade, [](Account& who, int uid) {
        Ins_Pet& pet = petOf(who, uid);
        if (pet.level >= maxLevel(pet)) throw Refused{ErrCode::err_illegal};
        // The cost depends on the pet before the step, so it is paid before the level rises.
        pay(who, levelCost(pet));
        pet.level++;
    });
    answer(Pet_OnekeyCompose, [](Account& who) { return PetCompose_ret{composeAll(who)}; });

    answer(Pet_Compose, [](Account& who, int uid, const std::string& pets, const std::string& materials) {
        if (!materials.empty()) throw Refused{ErrCode::err_illegal};  // nothing stands in for a pet
        compose(who, uid, Ints(Text(std::string_view(pets))).all());
    });
    answer(Pet_DownGradingLevel, [](Account& who, int uid) { resetLevel(who, petOf(who, uid)); });
    answer(Pet_DownGradingQual, [](Account& who, int uid) { resetQuality(who, uid); });
    answer(Pet_SelectShowPet, [](Account& who, int uid) { petOf(who, uid); });

    answer(Pet_BreedEgg, [](Account& who, int number, int eggId) {
        Ins_BreedEggSlot& nest = nestOf(who, number);
        const sm_pet_egg* egg = config().pet_egg.find(eggId);
        // An egg id of 0 marks an empty nest. A nest in use is refused before the egg is paid for.
        if (!egg || nest.eggId) throw Refused{ErrCode::err_illegal};
        pay(who, {.count = 1, .typeId = eggId});
        nest.eggId = eggId;
        nest.endTs = deviceNow() + egg->breedTs;
    });
    answer(Pet_FastBreedEgg, [](Account& who, int number) {
        Ins_BreedEggSlot& nest = nestOf(who, number);
        // Must come before hatch, which clears the egg and the end time that the price is worked
        // out from.
        payCash(who, GetFastBreedCash(nest));
        return FastBreedEgg_ret{hatch(who, nest)};
    });
    answer(Pet_ReceiveBreedPet, [](Account& who, int number) {
        Ins_BreedEggSlot& nest = nestOf(who, number);
        if (!isCompleteBreed(nest)) throw Refused{ErrCode::err_illegal};
        return FastBreedEgg_ret{hatch(who, nest)};
    });
    answer(Pet_UnlockBreedLocation, [](Account& who, int number) {
        Ins_BreedEggSlot& nest = nestOf(who, number, false);
        payCash(who, buySlotCost(nest));
        nest.unlock = 1;
        return FastBreedEgg_ret{};
    });
}
