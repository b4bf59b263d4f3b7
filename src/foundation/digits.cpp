#include "foundation/digits.hpp"

#include <algorithm>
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
    return int(i % power(length - start) / power(length - start - len));
}
