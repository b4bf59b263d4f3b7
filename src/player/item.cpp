/*
 * Answers questions about an item from the config tables and converts between item lists and
 * reward texts. ParsItemContentStr does the reading for the summing variant and for firstOf, so
 * all of them share its checks.
 */
#include "player/item.hpp"

#include <algorithm>
#include <limits>
#include <ranges>

#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/sequences.hpp"

const sm_item& ItemVo::itemMo() const { return config().item[typeId]; }
int ItemVo::ItemType() const { return itemMo().itemType; }
int ItemVo::qual() const {
    const sm_item& item = itemMo();
    return EnumItemType::Gem == item.itemType ? config().gem[typeId].qual : item.quality;
}
std::string ItemVo::name() const {
    const sm_item& item = itemMo();
    if (EnumItemType::Gem != item.itemType) return item.name.str();
    const sm_gem& gem = config().gem[typeId];
    std::string_view word;
    // The name is found by its place in GemQualName, counted from 1, not by its key: quality 3
    // takes the third entry. If there is none, the word stays empty.
    int place = 0;
    for (auto [_, each] : config().globalsettings.GemQualName)
        if (++place == gem.qual) word = each;
    return join(config().equip_position[gem.position].name, "•", word, "宝石");
}
std::string_view ItemVo::description() const { return desc.empty() ? std::string_view(itemMo().desc) : desc; }
std::string ItemVo::ToString() const { return join(typeId, ',', count); }

// Adding in 64 bits keeps the sum exact until it is capped.
void grow(int& sum, int more) { sum = int(std::min<int64_t>(int64_t(sum) + more, std::numeric_limits<int>::max())); }

Items ParsItemContentStr(std::string_view content) {
    Items items;
    if (trim(content).empty()) return items;
    for (std::string_view entry : split(content, ';')) {
        auto typeId = readNumber<int>(cut(entry, ',')), count = readNumber<int>(cut(entry, ','));
        if (!typeId || !count) throw BadData(join("this is no reward text: ", content));
        items.push_back({.count = *count, .typeId = *typeId});
    }
    return items;
}

// "5,2;7,1;5,3" gives 5 of item 5 and 1 of item 7.
Items ParsItemContentStr_zip(std::string_view content) {
    Ordered<int, int> sums;
    for (const ItemVo& item : ParsItemContentStr(content)) grow(sums[item.typeId], item.count);
    Items items;
    for (auto& [typeId, count] : sums) items.push_back({.count = count, .typeId = typeId});
    return items;
}

std::string rewardText(const Items& items) { return Implode(items | std::views::transform(&ItemVo::ToString), ";"); }

// Only the text before the first ";" is parsed, so a fault behind it goes unnoticed. An empty text
// gives a default ItemVo.
ItemVo firstOf(std::string_view content) {
    Items items = ParsItemContentStr(cut(content, ';'));
    return items.empty() ? ItemVo{} : items.front();
}

// The last two digits of the typeId are the position and the two before them the quality: 30502
// matches position 2 and quality 5.
int GetComposeMaterial(int position, int qual) {
    for (const sm_item& item : config().item)
        if (EnumItemType::ComposeMaterial_Equip == item.itemType && item.typeId % 100 == position &&
            item.typeId / 100 % 100 == qual)
            return item.typeId;
    return 0;
}
