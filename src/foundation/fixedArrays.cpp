/*
 * Reads a comma-separated list of ids and shares into the fixed places.
 */
#include "foundation/fixedArrays.hpp"

Fixed16Int2s Fixed16Int2s::Parse(std::string_view text) {
    auto items = split(text, ',');
    Fixed16Int2s shares;
    int index = 0;
    for (std::string_view item : items) {
        auto pieces = split(item, ':');
        // The divisor counts every item: in "5:50,6" the id 6 gets 100 / 2 = 50.
        int share = pieces.size() > 1 ? number<int>(pieces[1]) : item.empty() ? 100 : 100 / int(items.size());
        shares.set(++index, {number<int>(pieces[0]), share});
    }
    return shares;
}
