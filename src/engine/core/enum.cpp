/*
 * Translates between the numbers and names of an enumeration by walking the source text of its
 * values anew at each lookup; no table is kept.
 */
#include "engine/core/enum.hpp"

#include "engine/core/text.hpp"

namespace {
// Walks "A = 1, B, C = 7" as the compiler numbers it, until visit(name, number) is true.
template <class Visit>
void eachValue(std::string_view values, Visit visit) {
    for (int64_t number = 0; values.data(); number++) {
        std::string_view value = cut(values, ','), name = trim(cut(value, '='));
        // "A = 1, B, C = 7" gives 1, 2, 7: a written number replaces the count, which goes on from
        // there.
        if (value.data()) number = ::number<int64_t>(value);
        if (visit(name, number)) return;
    }
}
}  // namespace

std::string_view enumDetail::nameOf(std::string_view values, int64_t wanted) {
    std::string_view found;
    eachValue(values, [&](std::string_view name, int64_t number) {
        // Of several names with the same number the first wins, since the walk ends there.
        if (number == wanted) found = name;
        return number == wanted;
    });
    return found;
}

std::optional<int64_t> enumDetail::named(std::string_view values, std::string_view text) {
    int64_t all = 0;
    for (std::string_view wanted : split(text, ',')) {
        wanted = trim(wanted);
        std::optional<int64_t> found = readNumber<int64_t>(wanted);
        if (!found)
            eachValue(values, [&](std::string_view name, int64_t number) {
                if (name == wanted) found = number;
                return name == wanted;
            });
        // One unknown part voids the whole text, even when others were found; "1, 4" gives 5.
        if (!found) return {};
        all |= *found;
    }
    return all;
}
