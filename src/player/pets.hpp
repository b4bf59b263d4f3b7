#pragma once
// Pets: levels, qualities, and the nests where eggs hatch.
#include "player/player.hpp"

int maxLevel(const Ins_Pet&);

ItemVo levelCost(const Ins_Pet&);  // of its next level
bool canLevelUp(const Ins_Pet&, const Player& = mine());
Items levelsPaid(const Ins_Pet&);  // what its levels have cost so far, for a refund

bool isDeployed(const Info_Store&, int uid);
// Composing (HeCheng) raises a pet's quality by using up others of its kind, but never deployed ones.
struct PetsNeeded {
    int quality = 0, count = 0;  // of the pets that are used up; count 0: the quality can't rise
};
PetsNeeded composeNeed(int quality);
struct PetCompose {
    int uid = 0;  // 0: nothing can be composed
    std::vector<int> used;
};
PetCompose nextCompose(const Info_Store&);

// --- Eggs ---
int buySlotCost(const Ins_BreedEggSlot&);  // cash
bool isCompleteBreed(const Ins_BreedEggSlot&);
int GetFastBreedCash(const Ins_BreedEggSlot&);  // to hatch at once: a price for every full ten minutes left

// An egg has hatched or could go into a free nest, the fighting pet can gain a level, or none of the pets fights.
bool isHasRedTip_pet(const Player& = mine());
int bestEgg(const Info_Store&);  // the best egg in the bag, 0 none
