#include "config/character/equip.hpp"

#include <algorithm>

#include "config/store/store.hpp"

int GetMaxLevel(int rarity, int qual, int posId) {
    return int(std::ranges::count_if(config().equip_levelupgrade, [&](const sm_equip_levelupgrade& row) {
        return row.rarity == rarity && row.qual == qual && row.posId == posId;
    }));
}
