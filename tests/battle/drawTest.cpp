/*
 * Builds small worlds, draws them into a batch and measures what came out: the covered rectangle,
 * the number of vertices or their alpha. Entities are made through world.later() and exist after
 * playBack; SheetSystem then lets their pictures age, world.step puts attached parts in their
 * places, and drawWorld fills the batch. Where a test draws more than once, batch.begin comes
 * before each drawing, so that earlier vertices don't count. The last two tests need no batch and
 * compare poses and the side a figure faces directly.
 */
#include "battle/draw/drawWorld.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/templates.hpp"
#include "engine/core/files.hpp"
#include "engine/world/world.hpp"
#include "tests/drawing.hpp"

TEST_F(Drawing, ABossThatFallsBesideThePictureIsNoticedInIt) {
    for (RoleRow row : {RoleRow::falling, RoleRow::bossFalling}) {
        World world;
        Sheet look{.picture = pictureOf("Wolf"), .motion = Motion::walker, .row = row, .frame = 1, .size = 2.6f};
        // At x = 15 the wolf itself is out of the picture, so a wide covered area can only come
        // from what is drawn to announce a boss's fall.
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
    // Nine seconds at speed 16 would be 144 frames. If time counted while the scale is 0, this
    // sheet, which plays once, would be over before anybody saw it.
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
        // It is drawn before it ages, and last starts at 0, so the very first frame must already
        // show something.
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
    // The sign gets its place from its parent only in a step. The camera doubles the figure, so
    // the offset of 0.5 has to appear at a height of 1.
    world.step(1 / 60.0f);
    Camera camera{.figures = 2};
    drawWorld(batch, camera, world);
    EXPECT_NEAR(covered().middle().y, camera.toCanvas({0, 1, 0}).y / 2, 2);  // the batch has half the canvas' pixels
}

TEST_F(Drawing, MarksThatOverlapHaveOneOutline) {
    // Counts the quads of the outlines, four vertices each, of two marks. Only the second one's
    // distance, size and rim vary.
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
    // Marks of size 2 that are 2.5 apart don't touch, so half of their pieces make one whole
    // outline.
    float whole = pieces(2.5f, 1, 0.06f) / 2;
    struct {
        const char* what;
        // Two circles of radius 1 whose middles are 1 apart each have 120 degrees of their edge
        // inside the other. Both lose a third, which leaves 4/3 outlines. A weaker rim loses its
        // third but takes nothing from the stronger: 1 + 2/3 = 5/3. Where the edges don't cross,
        // both stay whole.
        float apart, size, rim, outlines;
    } rows[] = {{"they cross", 1, 1, 0.06f, 4 / 3.0f},
                {"in one place", 0, 1, 0.06f, 2},
                {"one is whole within the other", 0.3f, 0.5f, 0.06f, 2},
                {"a weak one doesn't hide a strong one", 1, 1, 0.03f, 5 / 3.0f}};
    EXPECT_GT(whole, 0);
    for (auto& row : rows)
        EXPECT_NEAR(pieces(row.apart, row.size, row.rim), row.outlines * whole, 0.06f * whole) << row.what;
}

TEST_F(Drawing, AMarkHasItsTrueSizeBelowFiguresThatTheCameraEnlarges) {
    // The templates must be loaded before the copies below and before depth looks into them.
    loadTemplates(readFile(GetStreamingPath() + "battle.txt").value());
    auto wide = [&](const char* name, float figures) {
        World world;
        Entity made = world.later().copy(templates[name]);
        world.playBack();
        SheetSystem(world, 0.5f);
        world.step(0);  // its parts find their places
        // If it were gone after half a second, both widths would be 0 and the comparison would
        // pass without having seen a mark.
        EXPECT_TRUE(world.alive(made));
        batch.begin({0, 0, 540, 960}, 0.5f);
        drawWorld(batch, Camera{.figures = figures}, world);
        return covered().w;
    };
    for (const char* mark : {"WarningSphereEntity", "LeapEntity", "SmallLeapEntity", "WarningCubeEntity"})
        EXPECT_FLOAT_EQ(wide(mark, 1.5f), wide(mark, 1)) << mark;
    EXPECT_GT(wide("monster_1102", 1.5f), wide("monster_1102", 1));
    // The smaller depth lies in front.
    auto depth = [](const char* name) { return templates[name].find<Sheet>()->depth; };
    EXPECT_LT(depth("danger"), depth("thrown")) << "what the hero throws would hide what will hurt him";
}

TEST_F(Drawing, OnTheGroundNewerOnesTakeThePlaceOfOlderOnesOfTheirKind) {
    struct {
        const char* what;
        // This is the older one's alpha as a share of 255. One newer wheel at a distance of 1.3
        // takes nothing from it, yet nine at 1.5 take a fifth, so small overlaps add up.
        float seen;  // of the older one
        float apart = 0, size = 1, later = 1, depth = 96;
        const char* kind = "SunWheel";
        int newer = 1;
    } rows[] = {{"covered", 0},
                {"covered for the most part", 0.4f, 0.6f},
                {"they hardly meet", 1, 1.3f},
                {"many cover the same edge", 0.8f, 1.5f, 1, 1, 96, "SunWheel", 9},
                {"the newer one grows", 0.6f, 0, 0.6f},
                {"thrown together", 1, 0, 1, 0},
                {"another kind", 1, 0, 1, 1, 96, "FireWheel"},
                {"in the air", 1, 0, 1, 1, 0.12f}};
    for (auto& row : rows) {
        World world;
        Sheet look{.picture = pictureOf("SunWheel"), .yields = true, .size = 2, .depth = row.depth};
        world.later().make(Transform{}, look);
        world.playBack();
        // Only the older one exists yet, so this is the difference in age. With 0 they count as
        // thrown together and neither yields.
        SheetSystem(world, row.later);
        look.picture = pictureOf(row.kind);
        for (int i = 0; i < row.newer; i++)
            world.later().make(Transform{.pos = {0, -row.apart, 0}, .scale = row.size}, look);
        world.playBack();
        SheetSystem(world, 1);
        batch.begin({0, 0, 540, 960}, 0.5f);
        drawWorld(batch, Camera{}, world);
        auto& drawn = batch.vertices();  // the lower ones last
        // An older one that has faded out entirely isn't drawn at all. The first vertex then
        // belongs to a newer one with full alpha, so the count has to tell the two cases apart.
        bool gone = drawn.size() == size_t(4 * row.newer);
        EXPECT_NEAR(gone ? 0 : drawn.front().color.a / 255.0f, row.seen, 0.01f) << row.what;
        EXPECT_EQ(drawn.back().color.a, 255) << row.what;
    }
}

TEST_F(Drawing, NobodyComesOrGoesWithinOneFrame) {
    World world;
    Entity monster = world.later().make(Transform{}, Sheet{.picture = pictureOf("Wolf"), .shadow = 0.7f});
    world.later().make(Transform{}, Sheet{.picture = pictureOf("Glint"), .size = 0.4f},  // a sign that he wears
                       Attached{.parent = monster, .pos = {0, 1, 0}});
    world.playBack();
    world.step(0);
    // One second is 60 frames. The loop ends at 59, while there is still something to draw.
    float left = 1, whole = 0;
    int alpha = 255;
    for (int frame = 1; frame < 60; frame++) {
        SheetSystem(world, 1 / 60.0f);
        runsOut(world, monster, left, 1 / 60.0f);
        batch.begin({0, 0, 540, 960}, 0.5f);
        drawWorld(batch, Camera{}, world);
        float high = covered().h;
        // By frame 10 it has grown to its full height, and from then on it must keep it, even
        // while it fades.
        if (frame == 10) whole = high;
        if (frame < 10) EXPECT_LT(high, 15 * frame) << frame;
        if (frame > 10) EXPECT_NEAR(high, whole, 0.1f) << frame;
        int now = batch.vertices().back().color.a;  // the sign is in front
        // The fade takes the last tenth of a second. At frame 54 six frames are left and it is
        // still whole; from 55 on it loses about 255 / 6 = 42 a frame, which stays below the 50
        // allowed.
        EXPECT_EQ(now < 255, frame > 54) << frame;
        EXPECT_LT(alpha - now, 50) << frame;
        alpha = now;
    }
    EXPECT_LT(alpha, 50);
}

// A moment is a sixtieth of a second of a boss's leap.
TEST(Poses, MeetWhereOneEndsAndTheNextBegins) {
    for (Motion motion : {Motion::walker, Motion::flyer, Motion::floater, Motion::slider, Motion::hopper}) {
        Sheet stands{.motion = motion}, leaps = stands, ice = stands;
        play(leaps, rows::leap), ice.frozen = true;
        // A tenth is the largest jump allowed between two poses that follow each other.
        auto meet = [&](const Pose& last, const Pose& next, const char* what) {
            EXPECT_NEAR(last.lift, next.lift, 0.1f) << nameOf(motion) << ' ' << what;
            EXPECT_NEAR(last.high, next.high, 0.1f) << nameOf(motion) << ' ' << what;
        };
        // The sheet is taken by value, so trying out a fall doesn't disturb the leap that goes on.
        auto falls = [](Sheet look) { return play(look, rows::falling), poseOf(look, 0); };
        Pose last = poseOf(stands, 0);
        meet(last, falls(stands), "falls");
        meet(last, poseOf(ice, 0), "freezes");
        for (int moment = 0; moment <= 90; moment++) {
            // The frame and the progress must agree: at moment 45 half of the columns are played
            // and the progress is 0.5.
            leaps.frame = float(moment * leaps.columns) / 90;
            Pose next = poseOf(leaps, float(moment) / 90);
            meet(last, next, "leaps");
            // Who is killed in mid-leap starts to fall from the height he has, not from the
            // ground.
            EXPECT_NEAR(next.lift, falls(leaps).lift, 0.001f) << "out of the air";
            last = next;
        }
        meet(last, poseOf(stands, 0), "has landed");
    }
}

TEST(Roles, KeepTheirSideWhileTheyWalkNearlyStraightUpOrDown) {
    Transform at;
    Sheet look;
    for (float way : {90, 270})
        for (float off : {-30, -5, 5, 30, 5, -5}) {
            bool before = look.mirrored;
            walk(at, look, directionOf(way + off), 0.1f);
            // The 6 only separates the fives from the thirties here; it isn't the limit that walk
            // uses.
            EXPECT_EQ(look.mirrored, std::abs(off) < 6 ? before : directionOf(way + off).x < 0) << way << ' ' << off;
        }
}
