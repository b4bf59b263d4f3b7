#pragma once
#include <bitset>
#include <cmath>
#include <cstdint>
#include <string>

// To the nearest whole number, and halves to the even one.
inline int rounded(float number) { return int(std::nearbyint(number)); }

// Bit 0 is the lowest. Only the low five bits of an index count.
constexpr bool Bit(int value, int index) { return (uint32_t(value) >> (index & 31)) & 1; }
constexpr int& SetBitValue(int& value, int index, bool bit) {
    return value = int((uint32_t(value) & ~(1u << (index & 31))) | uint32_t(bit) << (index & 31));
}
inline std::bitset<32> Bits(int value) { return uint32_t(value); }

// Cuts digits out of a number, counted from the left: of 12345, (0, 1) is 1 and (2, 9) is 345. A negative start counts
// from the end: (-2, 2) is 45. A negative length takes the digits before the start: (3, -2) is 23.
int XSlice(int i, int start, int len);

std::string GetStringHurt(double);  // 16000 is "16K", then M, B and T, with one decimal at most
