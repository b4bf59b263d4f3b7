#include "config/character/pet.hpp"

#include <algorithm>

#include "config/store/store.hpp"

int GetMaxLevel(int rarity, int qual) {
    return int(std::ranges::count_if(config().pet_levelupgrade, [&](const sm_pet_levelupgrade& row) {
        return row.rarity == rarity && row.qual == qual;
    }));
}
