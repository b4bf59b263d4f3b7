#pragma once
// What a pet can do and become, and the places where eggs hatch.
#include "player/player.hpp"

int maxLevel(const Ins_Pet&);

ItemVo levelCost(const Ins_Pet&);  // of its next level
bool canLevelUp(const Ins_Pet&, const Player& = mine());
Items levelsPaid(const Ins_Pet&);  // what its levels have cost so far

bool isDeployed(const Info_Store&, int uid);
// Composing (HeCheng): others of its kind raise a pet's quality. Deployed ones are never used up.
struct PetMeal {
    int quality = 0, count = 0;  // of those others; no count: it can't rise
};
PetMeal composeNeed(int quality);
struct PetCompose {
    int uid = 0;  // 0: nothing can be composed
    std::vector<int> used;
};
PetCompose nextCompose(const Info_Store&);

// --- Eggs ---
int buySlotCost(const Ins_BreedEggSlot&);  // cash
bool isCompleteBreed(const Ins_BreedEggSlot&);
int GetFastBreedCash(const Ins_BreedEggSlot&);  // to hatch at once: for each ten minutes that are left whole

bool isHasRedTip_pet(
    const Player& = mine());      // an egg has hatched or could lie in a free place, or the fighting pet can grow
int firstEgg(const Info_Store&);  // the best that he has, 0 none
