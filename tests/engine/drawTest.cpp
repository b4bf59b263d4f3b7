#include <gtest/gtest.h>

#include <thread>

#include "engine/draw/batch.hpp"
#include "engine/draw/font.hpp"
#include "engine/draw/page.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/draw/sheet.hpp"
#include "engine/draw/view.hpp"
#include "engine/world/world.hpp"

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
    EXPECT_EQ(pictureOf("❤️"), pictureOf("❤"));
    EXPECT_FALSE(pictureOf(""));
}

struct Drawing : testing::Test {
    int uploads = 0;
    Page page{[this](const Spot&, const Bitmap&) { uploads++; }};
    Batch batch{page};
    Drawing() { batch.begin({0, 0, 540, 960}, 0.5f); }

    Rect covered() const {
        Point from{1e9f, 1e9f}, to{-1e9f, -1e9f};
        for (auto& v : batch.vertices()) {
            from = {std::min(from.x, v.at.x), std::min(from.y, v.at.y)};
            to = {std::max(to.x, v.at.x), std::max(to.y, v.at.y)};
        }
        return {from.x, from.y, to.x - from.x, to.y - from.y};
    }
};

TEST_F(Drawing, NothingLeavesTheClip) {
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
    auto hides = [&](Rect area, const Box& ground) { return drawn(area, ground) == drawn(area, ground, false); };
    EXPECT_TRUE(hides(screen, {.fill = bark}));
    EXPECT_TRUE(hides(screen.grown(300), {.fill = {white, bark}}));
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
    batch.text({0, 100}, "11111", {.outline = bark});
    EXPECT_EQ(uploads, 4);
    for (auto small : {"Snow", "Glint"})  // far larger than they were painted
        batch.image({0, 0, 600, 600}, pictureOf(small), {.step = {Motion::walker, 1}});
    EXPECT_EQ(uploads, 4 + 2 * Step::count);
}

TEST_F(Drawing, AWindowThatGrowsNeedsFewSizesOfItsCorners) {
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
    for (int i = 0; i < 5000 && uploads < Step::count; i++) {
        EXPECT_EQ(corners(0), 4);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    for (uint8_t step = 0; step < Step::count; step++) EXPECT_EQ(corners(step), 4);
    EXPECT_LE(uploads, 1 + Step::count);  // all at once
}

TEST_F(Drawing, ABossThatFallsBesideThePictureIsNoticedInIt) {
    for (RoleRow row : {RoleRow::falling, RoleRow::bossFalling}) {
        World world;
        Sheet look{.picture = pictureOf("Wolf"), .motion = Motion::walker, .row = row, .frame = 1, .size = 2.6f};
        world.later().make(Transform{.pos = {15, 0, 0}}, look);
        world.playBack();
        batch.begin({0, 0, 540, 960}, 0.5f);
        drawWorld(batch, Camera{}, world);
        EXPECT_EQ(covered().w > 50, row == RoleRow::bossFalling);
    }
}

// A volley waits unseen, at scale 0.
TEST_F(Drawing, ABlastGrowsAroundItsMiddleFromTheMomentItShows) {
    World world;
    Entity blast = world.later().make(
        Transform{.pos = {1, 2, 0}, .scale = 0},
        Sheet{.picture = pictureOf("ShockWave"), .motion = Motion::burst, .once = true, .speed = 16, .size = 4});
    world.playBack();
    SheetSystem(world, 9);
    world.find<Transform>(blast)->scale = 1;
    Camera camera{.canvas = {0, 0, 540, 960}};
    float last = 0;
    for (int i = 0; i < 7; i++) {
        batch.begin({0, 0, 540, 960}, 1);
        drawWorld(batch, camera, world);
        Rect seen = covered();
        EXPECT_NEAR(seen.middle().x, camera.toCanvas({1, 2, 0}).x, 0.1f) << i;
        EXPECT_NEAR(seen.middle().y, camera.toCanvas({1, 2, 0}).y, 0.1f) << i;
        EXPECT_GT(seen.h, last) << i;
        last = seen.h;
        SheetSystem(world, 1 / 16.0f);
    }
}

TEST_F(Drawing, ASignKeepsItsPlaceOnAFigureThatTheCameraEnlarges) {
    World world;
    Entity figure = world.later().make(Transform{});
    world.later().make(Transform{}, Sheet{.picture = pictureOf("Glint"), .size = 0.4f},
                       Attached{.parent = figure, .pos = {0, 0.5f, 0}});
    world.playBack();
    world.step(1 / 60.0f);
    Camera camera{.figures = 2};
    drawWorld(batch, camera, world);
    EXPECT_NEAR(covered().middle().y, camera.toCanvas({0, 1, 0}).y / 2, 2);  // the batch has half the canvas' pixels
}

TEST_F(Drawing, MarksThatOverlapHaveOneOutline) {
    auto pieces = [&](float apart, float size, float rim) {
        World world;
        Sheet mark{.picture = pictureOf("WarningGround"), .size = 2, .rim = 0.06f};
        world.later().make(Transform{}, mark);
        mark.rim = rim;
        world.later().make(Transform{.pos = {apart, 0, 0}, .scale = size}, mark);
        world.playBack();
        batch.begin({0, 0, 540, 960}, 0.5f);
        drawWorld(batch, Camera{}, world);
        return float(batch.vertices().size() / 4 - 2);  // without their grounds
    };
    float whole = pieces(2.5f, 1, 0.06f) / 2;
    struct {
        const char* what;
        float apart, size, rim, outlines;
    } rows[] = {{"they cross", 1, 1, 0.06f, 4 / 3.0f},
                {"in one place", 0, 1, 0.06f, 2},
                {"one is whole within the other", 0.3f, 0.5f, 0.06f, 2},
                {"a weak one doesn't hide a strong one", 1, 1, 0.03f, 5 / 3.0f}};
    EXPECT_GT(whole, 0);
    for (auto& row : rows)
        EXPECT_NEAR(pieces(row.apart, row.size, row.rim), row.outlines * whole, 0.06f * whole) << row.what;
}

TEST_F(Drawing, AFullPageStartsAnewInTheNextFrame) {
    auto write = [this](int size) { batch.text({0, 100}, "一二三四五六七八", {.size = float(size * 2)}); };
    batch.begin({0, 0, 4000, 1000}, 0.5f);
    for (int size = 380; size < 400; size++) write(size);
    EXPECT_LT(batch.vertices().size(), 20u * 8 * 4);
    batch.begin({0, 0, 4000, 1000}, 0.5f);
    write(399);
    EXPECT_EQ(batch.vertices().size(), 8u * 4);
}
