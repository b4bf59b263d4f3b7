#pragma once
// The gems of a piece of equipment. It takes them from quality 4 on.
#include "player/store.hpp"

struct GemSlotVo {
    int slotId = 0;  // from 1
    std::optional<Ins_Gem> ins_gem;
    bool isUnlock = false;
    ItemVo buySlot_Cost;    // of those that aren't open from the start
    bool isRedTip = false;  // open and empty, and a gem for it lies in the bag
};
std::vector<GemSlotVo> GetGemSlotVos(const Ins_Equip&, const Info_Store&);  // empty when it takes none
bool isFull_GemSlot(const Ins_Equip&, const Info_Store&);                   // those that are for sale included

// Where a loose gem would go. Gems whose effects share a key count as one bonus, and a piece has each bonus once.
enum class GemSetType { fills = 1, replaces = 2, asks = 3, refused = 4 };  // asks: the player chooses what it replaces
struct GemPlace {
    GemSetType type{};
    int slotId = 0;  // of the gem that it replaces
};
GemPlace placeFor(const Ins_Gem&, const Ins_Equip&, const Info_Store&);

std::vector<std::string> GetGemPredicate(const Ins_Equip&, const Info_Store&);  // what its gems give together

// All that can be composed for its position now, each quality feeding the next one.
struct GemComposeInfo {
    std::vector<gemVo> used;  // the best first
    // As the server reads it: for each quality the uids that it uses, "-", the kinds that it makes, each after a comma.
    std::string ComposeGemParas;
};
GemComposeInfo gemComposeInfo(const Ins_Equip&, const Info_Store&);

bool RedTip_GemSet(const Ins_Equip&, const Info_Store&);
