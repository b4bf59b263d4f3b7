/*
 * Prices a pet's next level, plans which pets a quality rise uses up, prices the early hatching of
 * eggs, and joins several of these answers into one red dot. The functions read the record and the
 * design tables and change neither. levelCost feeds canLevelUp and levelsPaid, while nextCompose
 * takes its needs from composeNeed and spares what isDeployed reports.
 */
#include "player/pets.hpp"

#include <algorithm>
#include <ranges>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/serverClock.hpp"

int maxLevel(const Ins_Pet& pet) { return GetMaxLevel(pet.Mo().rarity, pet.qual); }

ItemVo levelCost(const Ins_Pet& pet) {
    return firstOf(config().pet_levelupgrade(pet.Mo().rarity, pet.qual, pet.level).costItem);
}
bool canLevelUp(const Ins_Pet& pet, const Player& player) {
    if (pet.level >= maxLevel(pet)) return false;
    ItemVo cost = levelCost(pet);
    return player.store.items.get(cost.typeId) >= cost.count;
}
Items levelsPaid(const Ins_Pet& pet) {
    Ins_Pet before = pet;
    ItemVo sum;
    // Walks a copy up from level 1, so level 4 sums the costs of levels 1, 2 and 3. One typeId
    // stands for the whole sum, so the steps must all cost the same item.
    for (before.level = 1; before.level < pet.level; before.level++) {
        ItemVo cost = levelCost(before);
        sum.typeId = cost.typeId, sum.count += cost.count;
    }
    return sum.count ? Items{sum} : Items{};
}

bool isDeployed(const Info_Store& store, int uid) {
    return store.petUid_fight_position == uid || store.petUids_supportFight_position.get(1) == uid ||
           store.petUids_supportFight_position.get(2) == uid;
}

PetsNeeded composeNeed(int quality) {
    const sm_pet_compose* row = config().pet_compose.find(quality);
    std::vector<int> condition = row ? Ints(row->compose_condition).all() : std::vector<int>{};
    // Only a row of exactly three numbers counts: {7, 3, 2} asks for two pets of quality 3.
    // Otherwise count stays 0, and nextCompose skips the pet.
    return condition.size() == 3 ? PetsNeeded{condition[1], condition[2]} : PetsNeeded{};
}

PetCompose nextCompose(const Info_Store& store) {
    // Among equal pets a deployed one comes first, since it can't be used up, then the one with the highest level.
    std::vector<Ins_Pet> pets = store.GetIns_Pets(E_PetType::All);
    std::ranges::stable_sort(pets, std::greater{}, [&](const Ins_Pet& pet) {
        return std::pair(pet.qual, isDeployed(store, number<int>(pet.uid)));
    });
    for (const Ins_Pet& pet : pets) {
        auto [quality, count] = composeNeed(pet.qual);
        if (!count) continue;
        PetCompose plan{number<int>(pet.uid), {}};
        for (auto& [uid, other] : store.pet)
            if (other.typeId == pet.typeId && other.qual == quality && uid != plan.uid && !isDeployed(store, uid))
                plan.used.push_back(uid);
        if (int(plan.used.size()) < count) continue;
        // The lowest levels come first, so cutting the list spends the least raised pets: of
        // levels 9, 1 and 4, a count of 2 takes 1 and 4. find can't miss, since the uids come from
        // store.pet.
        std::ranges::stable_sort(plan.used, {}, [&](int uid) { return store.pet.find(uid)->level; });
        plan.used.resize(size_t(count));
        return plan;
    }
    return {};
}

int buySlotCost(const Ins_BreedEggSlot& slot) { return config().glc2.Pet_BreedLocationUnlockInfo.get(slot.uid); }
bool isCompleteBreed(const Ins_BreedEggSlot& slot) { return slot.eggId >= 1 && serverNow() >= slot.endTs; }
int GetFastBreedCash(const Ins_BreedEggSlot& slot) {
    int64_t left = slot.endTs - serverNow();
    if (!slot.eggId || left <= 0) return 0;
    const sm_pet_egg& egg = config().pet_egg[slot.eggId];
    constexpr int block = 600;
    int blocks = egg.breedTs / block;
    // With breedTs 3600 and a cost of 60, there are 6 blocks at 10 each, so 1500 seconds left cost
    // 20. An egg of under 600 seconds has no block, and the check avoids dividing by zero.
    return blocks ? int(left / block) * (number<int>(egg.fastBreed_cost) / blocks) : 0;
}

int bestEgg(const Info_Store& store) {
    int best = 0;
    // Nothing is compared: the last owned row wins, so the result rests on the order of the table.
    for (const sm_pet_egg& egg : config().pet_egg)
        if (store.items.get(egg.typeId) > 0) best = egg.typeId;
    return best;
}
bool isHasRedTip_pet(const Player& player) {
    auto fighter = player.store.GetPet_Fight();
    if (fighter ? canLevelUp(*fighter, player) : !player.store.pet.empty()) return true;
    bool hasEgg = bestEgg(player.store);
    return std::ranges::any_of(player.store.breedEggLocation, [&](auto& place) {
        const Ins_BreedEggSlot& slot = place.value;
        return slot.unlock && (slot.eggId ? isCompleteBreed(slot) : hasEgg);
    });
}
