#pragma once
// The gems in a piece of equipment, which has slots for them from quality 4 on.
#include "player/store.hpp"

struct GemSlotVo {
    int slotId = 0;  // from 1
    std::optional<Ins_Gem> ins_gem;
    bool isUnlock = false;
    ItemVo buySlot_Cost;    // for slots that aren't open from the start
    bool isRedTip = false;  // open and empty, and the bag has a gem for it

    bool isEmpty() const { return isUnlock && !ins_gem; }
};
std::vector<GemSlotVo> GetGemSlotVos(const Ins_Equip&, const Info_Store&);  // empty when it has no slots
bool isFull_GemSlot(const Ins_Equip&, const Info_Store&);                   // all slots hold a gem, also those for sale

// Where a loose gem would go. Gems whose effects share a key are the same bonus. A piece gets each only once, unless
// the player puts a weaker one in the place of another bonus.
enum class GemSetType { fills = 1, replaces = 2, asks = 3, refused = 4 };  // asks: the player chooses a gem to replace
struct GemPlace {
    GemSetType type{};
    int slotId = 0;  // of the gem with the same bonus, if any
};
GemPlace placeFor(const Ins_Gem&, const Ins_Equip&, const Info_Store&);

std::vector<std::string> GetGemPredicate(const Ins_Equip&, const Info_Store&);  // its gems' effects, summed

// All gems that can be composed for the piece's position now. Each quality may use what the one before it made.
struct GemComposeInfo {
    std::vector<gemVo> used;  // highest quality first
    int made = 0;             // what is left of them in the end
    // For the server, by quality and joined by ";": the uids used, "-", the kinds made. Each number follows a comma.
    std::string ComposeGemParas;
};
GemComposeInfo gemComposeInfo(const Ins_Equip&, const Info_Store&);

bool RedTip_GemSet(const Ins_Equip&, const Info_Store&);
