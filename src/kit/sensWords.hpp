#pragma once
// Words that are forbidden in players' names.
#include <map>
#include <string>
#include <vector>

// Finds listed words even when blanks or signs stand between their letters. Positions count characters.
class IllegalWordDetection {
public:
    explicit IllegalWordDetection(std::string_view list);                    // separated by commas
    std::map<int, int> DetectIllegalWords(std::string_view text) const;      // where each begins, and its length there
    std::string Filter(std::string_view text, std::string_view mask) const;  // the mask's first character over them

private:
    std::vector<std::u32string> words;  // sorted, so that those with the same beginning stand together
};

namespace SensWordFilter {
void Init();                               // fetches the list
bool HasSenswords(std::string_view text);  // until it is there, no word is forbidden
std::string Filter(std::string_view text, std::string_view mask);
}  // namespace SensWordFilter
