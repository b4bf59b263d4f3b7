#pragma once
#include <string_view>

// The name of a type as it is written, with its namespace or enclosing type.
template <class T>
constexpr std::string_view typeName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "… [with T = UI_MailWindow; …]" or "… [T = UI_MailWindow]"
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.find_first_of(";]"));
}
