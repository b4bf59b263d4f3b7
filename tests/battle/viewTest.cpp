// What the screen shows on each kind of ground, and that monsters appear outside of it.
#include "battle/entities/world/pickups.hpp"
#include "battle/places.hpp"
#include "battle/templates.hpp"
#include "engine/draw/sheet.hpp"
#include "engine/ui/layout.hpp"
#include "tests/battle/rules.hpp"

namespace {
// The canvas is global and the tests change its height, so it is put back for whatever runs next.
// The rest of the fixture ends the fight after that.
struct Views : Rules {
    ~Views() { canvas = {1080, 1920}; }
    // Several grounds are laid within one fight here. Two steps bring the new one in, and one more
    // fits the view to it from the usual size.
    static void lay(int mapRes) {
        fight.world->requests<EcsMapInfo>().push({.mapRes = mapRes});
        step(2);
        fight.self().view.size = 8;  // as in a fight, which has one ground only
        step();
    }
    // Moves the hero by his Transform; the steps let his pos and the view follow before a test
    // reads them.
    static void standAt(Vec3 place) {
        fight.world->find<Transform>(fight.self().entity)->pos = place;
        step(2);
    }
};
}  // namespace

TEST_F(Views, ShowTheHeroWholeWhereverHeCanStandAndMonstersComeFromBeyondTheirEdges) {
    for (float high : {1920, 2400})
        for (int ground : {1001, 2001, 3001, 4001, 5001}) {
            canvas.y = high;
            lay(ground);
            for (Vec3 place : {Vec3{}, {99, 99, 0}, {-99, -99, 0}, {99, -99, 0}}) {
                // A place far outside is brought back to the nearest kind of spot where the hero
                // may stand, so 99 and -99 lead to the corners or borders of the ground.
                standAt(GetSceenInPos(place, 0));
                const Camera& view = fight.self().view;
                Vec3 hero = fight.self().pos;
                EXPECT_TRUE(view.InScreen(hero + Vec3{0.95f, 1, 0}) && view.InScreen(hero - Vec3{0.95f, 1, 0}))
                    << ground << " at " << hero.x << ' ' << hero.y;
                EXPECT_GT(view.toCanvas(hero + Vec3{0, 1, 0}).y, 400) << ground << ": he stands behind the bars on top";
                // Asked many times at one place, since a single good answer would prove little
                // about a position that may differ from call to call.
                for (int i = 0; i < 50; i++) {
                    Vec3 monster = GetSeenOutPos(hero, 3);
                    EXPECT_FALSE(view.InScreen(monster)) << ground << " at " << monster.x << ' ' << monster.y;
                    EXPECT_FALSE(isLeftBehind(monster)) << ground << " at " << monster.x << ' ' << monster.y;
                    EXPECT_FALSE(view.InScreen(GetSeenOutBoxPos(hero))) << ground;
                }
                fight.world->requests<WaveEventItem>().push({.monsterIds = {{moth}}, .num = 20, .radius = 2});
                step(2);
                // inside brings a point to the edge of the view and leaves one in sight where it
                // is, so a distance above 0.2 means well out of sight. This is asked of each of
                // the pack, whose members are spread around its middle. They are removed before
                // the next place is tried.
                for (auto [self, at, monster] : fight.world->each<Transform, MonsterData>()) {
                    EXPECT_GT(distance(at.pos, view.inside(at.pos)), 0.2f) << "half of a pack on " << ground;
                    fight.world->later().destroy(self);
                }
            }
        }
}

TEST_F(Views, ShowNobodyWhoIsPulledInFromBeyondAWall) {
    lay(3001);
    standAt({});
    for (float x : {-12.0f, -5.0f}) {
        // The fixture's spawn sets the speed to 0, so only the push of 10 moves him. The one who
        // starts at -12, beyond the wall, has to end farther out, and the one at -5 has to stop
        // before -6.4.
        MonsterData& monster = spawn(moth, {x, 6, 0});
        monster.repulse_distance = 1;
        Entity self = monster.monsterEntity;
        fight.world->later().add(self, SkillHitData{{.repulse_distance = 10}});
        step(60);
        float now = fight.world->find<Transform>(self)->pos.x;
        if (x < -9)
            EXPECT_LT(now, -12);
        else
            EXPECT_GT(now, -6.4f) << "nor is he pushed out";
    }
}

TEST_F(Views, OfAPathAreAsWideAsIt) {
    for (float high : {1920, 2400}) {
        canvas.y = high;
        lay(2001);
        // wide is half of what is seen, hence half the width of the path. It must not depend on
        // the height of the canvas.
        EXPECT_NEAR(fight.self().view.wide(), fight.map.width / 2, 0.01f);
    }
}

TEST_F(Views, HaveGroundWhereverTheHeroGoes) {
    for (int ground : {1001, 2001, 4001, 5001}) {
        lay(ground);
        // The ground is recognised by this picture among whatever else is drawn.
        Picture tile = templates.numbered("Map", ground).find<Sheet>()->picture;
        for (Vec3 place : {Vec3{}, {300, 300, 0}, {-300, -300, 0}}) {
            standAt(GetSceenInPos(place, 0));
            step(70);  // it is looked after once a second
            const Camera& view = fight.self().view;
            // Two opposite corners are tried. A corner is covered if it lies within half a width
            // and half a height of the middle of a tile; 0.01 allows for rounding at the seams.
            for (Vec3 corner : {Vec3{view.left(), view.bottom(), 0}, {view.right(), view.top(), 0}}) {
                bool covered = false;
                for (auto [self, at, look] : fight.world->each<Transform, Sheet>())
                    covered |= look.picture == tile && std::abs(at.pos.x - corner.x) <= fight.map.width / 2 + 0.01f &&
                               std::abs(at.pos.y - corner.y) <= fight.map.height / 2 + 0.01f;
                EXPECT_TRUE(covered) << ground << " at " << corner.x << ' ' << corner.y;
            }
        }
        // The tiles are removed so that the next ground begins without them.
        for (auto [self, at, look] : fight.world->each<Transform, Sheet>())
            if (look.picture == tile) fight.world->later().destroy(self);
    }
}

TEST_F(Views, OfAnArenaEndWithIt) {
    canvas.y = 1920;
    lay(3001);
    for (float side : {-99, 99}) {
        standAt(GetSceenInPos({side, side, 0}, 0));
        const Camera& view = fight.self().view;
        // The arena is 18 wide and 25 high around 0, so its edges are at 9 and 12.5, and the view
        // may touch them but not pass them.
        EXPECT_TRUE(view.left() >= -9 && view.right() <= 9) << view.left();
        EXPECT_TRUE(view.bottom() >= -12.5f && view.top() <= 12.5f) << view.bottom();
        fight.world->requests<DroppedItemDataRequest>().push({.pos = {side, side, 0}, .type = ExpGem1});
        step(2);
    }
    // A gem asked for at 99 must have been laid inside: then bringing its place within the ground
    // changes nothing.
    for (auto [self, at, gem] : fight.world->each<Transform, DroppedItemData>())
        EXPECT_EQ(GetSceenInPos(at.pos, at.pos.z), at.pos) << "it can be reached";
}

// The chains hold the hero, the boss keeps a step away from them. A path has its own sides.
TEST_F(Views, ABossIsFoughtWithinHisFence) {
    struct {
        int ground, reach;
        float wide, high;  // where the chains hang, 0 for nowhere
    } rows[] = {{1001, 7, 7.5f, 7.5f}, {2001, 10, 0, 10.5f}, {4001, 10, 10.5f, 0}, {5001, 20, 7.5f, 0}};
    for (auto& row : rows) {
        lay(row.ground);
        fight.world->requests<BossFenceRequest>().push({{}, 1, row.reach});
        step(2);
        // Asked for 99, the boss gets one less than the chains, such as 7.5 - 1 = 6.5 on the first
        // ground. In a direction without chains 99 comes back unchanged.
        Vec3 boss = insideFence({99, 99, 0});
        EXPECT_EQ(boss.x, row.wide ? row.wide - 1 : 99) << row.ground;
        EXPECT_EQ(boss.y, row.high ? row.high - 1 : 99) << row.ground;
        for (Vec3 way : {Vec3{1, 0, 0}, {0, 1, 0}}) {
            standAt({});
            fight.joystickInput = way;
            // Ten seconds of walking from the middle, long enough to reach the chains and be held
            // there. Each direction is tried alone, so the length of his pos is the way he went.
            step(600);
            fight.joystickInput = {};
            float chains = way.x ? row.wide : row.high;
            if (chains) EXPECT_NEAR(length(fight.self().pos), chains, 1.5f) << row.ground;
        }
        fight.world->requests<BossFenceDeleteData>().push({});
        step(2);
        EXPECT_EQ(insideFence({99, 99, 0}).x, 99) << "it fell";
    }
}

TEST_F(Views, AreNotMovedByAShake) {
    lay(1001);
    float left = fight.self().view.left();
    // The shake goes into fight.aside, apart from the view, so places reckoned from the view's
    // edges don't jump with it.
    fight.shakeCameraInfo = {0.15f, 0.3f, 0.3f};
    step();
    EXPECT_EQ(fight.self().view.left(), left);
    EXPECT_TRUE(fight.aside);
    step(1, 0);
    EXPECT_FALSE(fight.aside) << "while the game stands still";

    // Half way through the glance the picture is drawn towards the boss at y 9. The shake from the
    // falling monster must leave that offset in place instead of replacing it.
    fight.glance = {{0, 9, 0}, Glance::seconds / 2};
    strike(spawn(2102001, {2, 0, 0}), 1 << 30);
    EXPECT_EQ(fight.shakeCameraInfo.shakeDuration, 0.3f) << "a large monster fell";
    EXPECT_GT(fight.aside.y, 2) << "the picture still shows the boss";
}

TEST_F(Views, OfABossAtABorderEndWithTheGround) {
    constexpr float endless = 1e6f;
    struct {
        int ground;
        float wide, high;  // as it is painted
    } rows[] = {{2001, 12.5f, endless}, {3001, 18, 25}, {4001, endless, 20.48f}, {5001, endless, 30.72f}};
    for (auto& row : rows) {
        lay(row.ground);
        for (float side : {-1.0f, 1.0f}) {
            Vec3 corner = GetSceenInPos({99 * side, 99 * side, 0}, 0);
            standAt(corner * 0.8f);
            // The hero stands at 0.8 of the way to the corner while the glance, half over, pulls
            // the picture towards the corner itself, where it could most easily pass the border.
            fight.glance = {corner, Glance::seconds / 2};
            step();
            Camera seen = fight.drawn(0);
            // wide and size are half extents, so the middle plus one of them is the outermost
            // point seen. On the arena this may be 9 sideways and 12.5 upwards; an endless side
            // sets no real limit.
            EXPECT_LE(std::abs(seen.at.x) + seen.wide(), row.wide / 2) << row.ground;
            EXPECT_LE(std::abs(seen.at.y) + seen.size, row.high / 2) << row.ground;
        }
    }
}
