#pragma once
// Joins strings and numbers: join("剩余:", hours, "小时"). A float gets the fewest digits that read back exactly.
#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>

template <class... Parts>
std::string join(const Parts&... parts) {
    std::string all;
    auto add = [&]<class T>(const T& part) {
        if constexpr (std::is_same_v<T, char>) {
            all += part;
        } else if constexpr (std::is_arithmetic_v<T>) {
            static_assert(!std::is_same_v<T, bool>, "say in words what it means");
            char digits[32];
            all.append(digits, std::to_chars(digits, std::end(digits), part).ptr);
        } else {
            all += std::string_view(part);
        }
    };
    (add(parts), ...);
    return all;
}
