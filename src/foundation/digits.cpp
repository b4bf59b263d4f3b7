/*
 * Cuts digits out of whole numbers and shortens large ones for display.
 */
#include "foundation/digits.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <string>

int XSlice(int i, int start, int len) {
    int length = int(std::to_string(i).size());
    if (start < 0) start += length;
    start = std::min(start, length);
    if (len < 0) {
        start += len;
        len = -len;
    }
    auto power = [](int exponent) {  // ten-digit numbers need more than 32 bits
        int64_t value = 1;
        for (exponent = std::min(exponent, 18); exponent > 0; exponent--) value *= 10;
        return value;
    };
    // The remainder drops the digits before the slice, the division those after it: 12345 with (1,
    // 2) gives 2345 / 100 = 23. Past the end, power gives 1.
    return int(i % power(length - start) / power(length - start - len));
}

std::string GetStringHurt(double hurt) {
    if (std::isnan(hurt)) return "";
    char text[32];
    int unit = 0;
    // Counts the limits reached. K starts at 10,000 but divides by 1000: 9999 stays, and 12345
    // becomes 12.3K.
    for (double from : {1e4, 1e6, 1e9, 1e12}) unit += hurt >= from;
    if (unit) hurt = std::round(hurt / std::pow(1000.0, unit) * 10) / 10;
    std::snprintf(text, sizeof text, "%.15g", hurt);
    return text + std::string(unit ? 1 : 0, " KMBT"[unit]);
}
