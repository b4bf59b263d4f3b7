/*
 * Checks the way from text and picture names to vertices: how text splits into signs, how names
 * become numbers, and what a batch draws and asks of its page. Most tests compare positions or
 * count vertices, where one picture is 4, and count uploads to see what the page had to make. Each
 * begin starts a new frame with no vertices, while the page keeps its pictures from frame to
 * frame. A patient page has pictures made in the background, so those tests draw again and again
 * until they arrive.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/draw/font.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/draw/sheet.hpp"
#include "tests/drawing.hpp"
#include "tests/noThreads.hpp"

TEST(Font, TextIsReadSignBySign) {
    // In signs a bar ends each sign and a star before it marks an emoji. Joined emoji count as one
    // sign, four flag letters as two flags, and each byte of a broken sequence as a sign of its
    // own.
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
        // nextSign takes its sign off the front of rest; the loop ends only because each call
        // shortens it.
        for (std::string_view rest = text; !rest.empty();) {
            Sign sign = nextSign(rest);
            signs.append(sign.bytes).append(sign.emoji ? "*|" : "|");
        }
        EXPECT_EQ(signs, want);
    }
}

TEST(Font, WidthsScaleAndFallBack) {
    // Each of the two signs is as wide as the size in the body face, 2 * 40; the title face is
    // narrower.
    EXPECT_FLOAT_EQ(widthOf(Face::body, 40, "刷新"), 80);
    EXPECT_LT(widthOf(Face::title, 40, "刷新"), 70);
    EXPECT_FLOAT_EQ(widthOf(Face::title, 64, "Lv.36") / 2, widthOf(Face::title, 32, "Lv.36"));
    EXPECT_FLOAT_EQ(widthOf(Face::title, 10, "𠮷"), widthOf(Face::body, 10, "𠮷"));  // the title face lacks it
}

TEST(Pictures, NamesKeepTheirNumber) {
    Picture wolf = pictureOf("🐺");
    // The temporary string has another address, so names must be found by their contents.
    EXPECT_EQ(pictureOf(std::string("🐺")), wolf);
    EXPECT_NE(pictureOf("🐗"), wolf);
    EXPECT_EQ(nameOf(wolf), "🐺");
    // The first heart carries a variation selector and the second doesn't; both must give one
    // number.
    EXPECT_EQ(pictureOf("❤️"), pictureOf("❤"));
    EXPECT_FALSE(pictureOf(""));
}

TEST_F(Drawing, NothingLeavesTheClip) {
    // The two clips share 300 to 500 across and 100 to 200 down, which at half scale is the
    // rectangle expected below. The box fills it, and the turned picture lies across its lower
    // left corner.
    batch.clip({100, 100, 400, 300});
    batch.clip({300, 0, 900, 200});
    batch.box({0, 0, 1000, 1000}, {.fill = white, .radius = 30, .shadow = 40, .edge = 5});
    batch.place({300, 200}, 1, 45);
    batch.image({250, 150, 100, 100}, pictureOf("🐺"));
    batch.endPlace();
    EXPECT_EQ(covered(), (Rect{150, 50, 100, 50}));
    batch.endClip();
    batch.endClip();
    batch.image({1040, 1900, 100, 100}, pictureOf("🐺"));
    EXPECT_EQ(covered().right(), 540);  // the canvas is the outermost clip
}

TEST_F(Drawing, PlacesNestAndEnd) {
    batch.place({200, 200}, 2);
    // The scales multiply to 1, so only the quarter turn about (200, 200) remains: the box covers
    // 150 to 200 across and 200 to 300 down, in pixels from 75 and 50 high. Half of 255 rounds to
    // 128.
    batch.place({200, 200}, 0.5f, 90, 0.5f);
    batch.box({200, 200, 100, 50}, {.fill = white});
    Rect turned = covered();
    EXPECT_NEAR(turned.x, 75, 0.01f);
    EXPECT_NEAR(turned.h, 50, 0.01f);
    EXPECT_EQ(batch.vertices()[0].color.a, 128);
    batch.endPlace();
    batch.endPlace();
    batch.begin({0, 0, 540, 960}, 0.5f);
    batch.box({200, 200, 100, 50}, {.fill = white});
    EXPECT_EQ(covered(), (Rect{100, 100, 50, 25}));
}

TEST_F(Drawing, NothingIsDrawnBelowAPagesGround) {
    const Rect screen{0, 0, 1080, 1920};
    auto drawn = [&](Rect area, const Box& ground, bool below = true) {
        batch.begin({0, 0, 540, 960}, 0.5f);
        if (below) batch.image({100, 100, 148, 148}, pictureOf("🐺"));
        batch.box(area, ground);
        return batch.vertices().size();
    };
    // If the ground hides the picture, the frame has as many vertices as one where the picture was
    // never drawn.
    auto hides = [&](Rect area, const Box& ground) { return drawn(area, ground) == drawn(area, ground, false); };
    EXPECT_TRUE(hides(screen, {.fill = bark}));
    EXPECT_TRUE(hides(screen.grown(300), {.fill = {white, bark}}));
    // One end of the gradient is slightly clear, which is enough to let the picture through.
    // Below, round corners, a missing fill and a gap of 2 units, one pixel, do the same.
    EXPECT_FALSE(hides(screen, {.fill = {bark, bark.faded(0.99f)}}));
    EXPECT_FALSE(hides(screen, {.fill = bark, .radius = 40}));
    EXPECT_FALSE(hides(screen, {.edge = 5}));
    EXPECT_FALSE(hides({0, 2, 1080, 1918}, {.fill = bark}));

    struct {
        const char* what;
        float scale, turn, alpha;
        bool clipped = false;
    } rows[] = {{"shrunk", 0.99f, 0, 1}, {"turned", 1, 45, 1}, {"faded", 1, 0, 0.99f}, {"cut", 1, 0, 1, true}};
    for (auto [what, scale, turn, alpha, clipped] : rows) {
        batch.begin({0, 0, 540, 960}, 0.5f);
        batch.image({100, 100, 148, 148}, pictureOf("🐺"));
        // A copy, as drawing on may move the vertices. It must still be the lowest one after the
        // box, which by scale, turn, alpha or clip no longer covers the whole screen.
        const Vertex lowest = batch.vertices()[0];
        if (clipped) batch.clip({0, 0, 1080, 1900});
        batch.place(screen.middle(), scale, turn, alpha);
        batch.box(screen, {.fill = bark});
        EXPECT_EQ(batch.vertices()[0], lowest) << what;
    }
}

TEST_F(Drawing, PicturesGoToThePageOnceForEachSize) {
    for (int i = 0; i < 10; i++) batch.image({0, 0, 148, 148}, pictureOf("🐺"));
    EXPECT_EQ(uploads, 1);
    batch.image({0, 0, 40, 40}, pictureOf("🐺"));
    // The page holds two sizes of the wolf by now. Five equal signs with an outline add only two
    // bitmaps.
    batch.text({0, 100}, "11111", {.outline = bark});
    EXPECT_EQ(uploads, 4);
    for (auto small : {"Snow", "Glint"})  // far larger than they were painted
        batch.image({0, 0, 600, 600}, pictureOf(small), {.step = {Motion::walker, 1}});
    // Asking for one step of a figure brings up all of its steps.
    EXPECT_EQ(uploads, 4 + 2 * Step::count);
}

TEST_F(Drawing, AWindowThatGrowsNeedsFewSizesOfItsCorners) {
    // About 30 scales but fewer than 15 uploads: near scales must share their corner bitmaps, or
    // each frame of the growing window would make new ones.
    for (float scale = 0.5f; scale < 1.1f; scale += 0.02f) {
        batch.place({540, 960}, scale);
        batch.box({100, 500, 880, 700}, {.fill = white, .radius = 40, .shadow = 30, .edge = 5});
        batch.endPlace();
    }
    EXPECT_LT(uploads, 15);
}

TEST_F(Drawing, AFigureIsSeenWholeUntilAllItsStepsAreMade) {
    page.patient = true;
    auto corners = [this](uint8_t step) {
        batch.begin({0, 0, 540, 960}, 0.5f);
        batch.image({100, 100, 148, 148}, pictureOf("Wolf"), {.step = {Motion::walker, step}});
        return batch.vertices().size();
    };
    // The figure must be one whole picture in each frame, also while its steps are still being
    // made. The bound of 5000 rounds keeps a failure from hanging.
    for (int i = 0; i < 5000 && uploads < Step::count; i++) {
        EXPECT_EQ(corners(0), 4);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    for (uint8_t step = 0; step < Step::count; step++) EXPECT_EQ(corners(step), 4);
    // One upload more than there are steps is allowed, for what is shown in the meantime.
    EXPECT_LE(uploads, 1 + Step::count);  // all at once
}

TEST_F(Drawing, AFrameLacksTheLargePicturesThatWouldBeSeen) {
    page.patient = true;
    constexpr Rect view{0, 0, 1080, 1920};
    // Tells whether a frame with this picture is incomplete. A picture that has been made stays on
    // the page, so each case that needs a missing one takes another hero.
    auto lacks = [this, view](const char* picture, Rect area, float alpha = 1, bool covered = false) {
        batch.begin({0, 0, 540, 960}, 0.5f);
        batch.place(view.middle(), 1, 0, alpha);
        batch.image(area, pictureOf(picture));
        batch.endPlace();
        if (covered) batch.box(view, {.fill = bark});
        return !batch.isComplete();
    };
    EXPECT_FALSE(lacks("Hero_1_Big", {1100, 0, 600, 600})) << "outside";
    // 0.003 of 255 is less than one step of alpha, so nobody would miss the picture.
    EXPECT_FALSE(lacks("Hero_2_Big", view, 0.003f)) << "nearly clear";
    EXPECT_FALSE(lacks("Hero_3_Big", view, 1, true)) << "below a page";
    // The area is as large as for the heroes: what counts is the picture's own size, not the size
    // it is drawn at.
    EXPECT_FALSE(lacks("Wolf", view)) << "small";
    EXPECT_TRUE(lacks("Hero_4_Big", view));
    for (int i = 0; i < 5000 && lacks("Hero_4_Big", view); i++)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_FALSE(lacks("Hero_4_Big", view));
}

TEST_F(Drawing, PicturesAreThereWhereNoThreadCanBegin) {
    page.patient = true;
    NoThreads none;
    for (const char* picture : {"Hero_5_Big", "Wolf"})
        EXPECT_TRUE(page.picture(pictureOf(picture), {}, 900).w) << picture;
    EXPECT_TRUE(page.picture(pictureOf("Wolf"), {}, 148, {Motion::walker, 3}).w);
}

TEST_F(Drawing, AFullPageStartsAnewInTheNextFrame) {
    auto write = [this](int size) { batch.text({0, 100}, "一二三四五六七八", {.size = float(size * 2)}); };
    // Wide enough for eight signs of up to 399 pixels, about 3192, so none is lost to the clip and
    // missing vertices mean a full page.
    batch.begin({0, 0, 4000, 1000}, 0.5f);
    for (int size = 380; size < 400; size++) write(size);
    // Twenty sizes of eight signs would make 640 vertices; the page runs out of room before that,
    // and signs without a place are left out.
    EXPECT_LT(batch.vertices().size(), 20u * 8 * 4);
    EXPECT_FALSE(batch.isComplete());
    // The new frame begins with an empty page, so the last size now fits with all of its eight
    // signs.
    batch.begin({0, 0, 4000, 1000}, 0.5f);
    write(399);
    EXPECT_TRUE(batch.isComplete());
    EXPECT_EQ(batch.vertices().size(), 8u * 4);
}
