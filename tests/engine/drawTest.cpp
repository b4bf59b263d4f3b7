#include <gtest/gtest.h>

#include "engine/draw/atlas.hpp"
#include "engine/draw/font.hpp"

TEST(Font, TextIsReadSignBySign) {
    struct {
        const char *text, *signs;
    } rows[] = {
        {"升 2", "升| |2|"},
        {"🌟突破🌟", "🌟*|突|破|🌟*|"},
        {"❤️x🧙‍♂️👍🏽", "❤️*|x|🧙‍♂️*|👍🏽*|"},
        {"1️⃣🇨🇳🇫🇷", "1️⃣*|🇨🇳*|🇫🇷*|"},
        {"★⭐", "★|⭐*|"},  // the star of text fonts stays a letter
        {"\xE5\x8D", "\xE5|\x8D|"},
        {"", ""},
    };
    for (auto [text, want] : rows) {
        std::string signs;
        for (std::string_view rest = text; !rest.empty();) {
            Sign sign = nextSign(rest);
            signs.append(sign.bytes).append(sign.emoji ? "*|" : "|");
        }
        EXPECT_EQ(signs, want);
    }
}

TEST(Font, WidthsScaleAndFallBack) {
    EXPECT_FLOAT_EQ(widthOf(Face::body, 40, "刷新"), 80);
    EXPECT_LT(widthOf(Face::title, 40, "刷新"), 70);
    EXPECT_FLOAT_EQ(widthOf(Face::title, 64, "Lv.36") / 2, widthOf(Face::title, 32, "Lv.36"));
    EXPECT_FLOAT_EQ(widthOf(Face::title, 10, "𠮷"), widthOf(Face::body, 10, "𠮷"));  // the title face lacks it
}

TEST(Pictures, NamesKeepTheirNumber) {
    Picture wolf = pictureOf("🐺");
    EXPECT_EQ(pictureOf(std::string("🐺")), wolf);
    EXPECT_NE(pictureOf("🐗"), wolf);
    EXPECT_EQ(nameOf(wolf), "🐺");
    EXPECT_FALSE(pictureOf(""));
}
