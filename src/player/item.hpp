#pragma once
#include "engine/core/record.hpp"

struct sm_item;

// A stack of items, or one entry of a reward. Replies, loot, shops, activities and mails all use lists of these, and
// every item cell shows one.
struct ItemVo {
    RECORD(ItemVo);
    FIELD(std::string, uid);  // of an owned gem, piece of equipment or pet: its key in the store, in digits
    FIELD(int, count);
    FIELD(int, typeId);
    FIELD(std::string, desc);  // replaces the item's description

    const sm_item& itemMo() const;
    int ItemType() const;  // EnumItemType
    int qual() const;
    std::string name() const;
    std::string_view description() const;
    std::string ToString() const;  // "typeId,count", as a reward text has it
};
using Items = std::vector<ItemVo>;

// Reward texts, in which design data and server write items: "typeId,count;typeId,count". A text with any fault throws
// BadData, because half a reward would be wrong.
Items ParsItemContentStr(std::string_view content);      // every entry, in the order of the text
Items ParsItemContentStr_zip(std::string_view content);  // one for each item, with the counts summed
std::string rewardText(const Items&);                    // the reverse
void grow(int& sum, int more);                           // stops at the largest int instead of overflowing
ItemVo firstOf(std::string_view content);                // for prices, which have one entry or none

int GetComposeMaterial(int position, int qual);  // the stand-in item for a piece of equipment, 0 none
