/*
 * Steps over whole characters with nextCode and returns a view into the caller's bytes.
 */
#include "engine/core/letters.hpp"

#include "engine/core/text.hpp"

std::string_view firstLetters(std::string_view text, int count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) nextCode(rest);
    return text.substr(0, text.size() - rest.size());
}
