/*
 * Wraps a value in rich-text tags: an opening tag from the constants, the value as join() writes
 * it, and the matching end tag. The constants are whole opening tags, so a bare colour code won't
 * do as an argument.
 */
#pragma once
// Colours and sizes of words within a text:
//     join("元宝还差", GetColorText(mColorRed, missing))
#include "engine/core/join.hpp"

namespace WindowsTextColorConst {
constexpr std::string_view ColorEnd = "</color>", SizeEnd = "</size>", mFontSize24 = "<size=24>",
                           mFontSize36 = "<size=36>", mColorRed = "<color=#ff0000>", mColorGa = "<color=#563e2a>",
                           mColorWhite = "<color=#FFFFFF>", mColorBlack = "<color=#000000>",
                           mColorLightBlue = "<color=#4294C6FF>", mColor_gray = "<color=#ababab>",
                           mQuality_purple = "<color=#da32e8>", mQuality_Blue = "<color=#02dcff>",
                           mQuality_Green = "<color=#17fd65>", mQuality_White = "<color=#ffffff>",
                           mQuality_yellow = "<color=#ecb443>", mQuality_red = "<color=#d95e51>",
                           mQuality_Orange = "<color=#e68a5a>";

std::string GetColorText(std::string_view color, const auto& text) { return join(color, text, ColorEnd); }
std::string GetSizeText(std::string_view size, const auto& text) { return join(size, text, SizeEnd); }
// The size pair lies inside the colour pair, so the end tags come in the reverse order of the
// opening ones: colour, size, text, size end, colour end.
std::string GetSizeColorText(std::string_view color, std::string_view size, const auto& text) {
    return GetColorText(color, GetSizeText(size, text));
}
}  // namespace WindowsTextColorConst
