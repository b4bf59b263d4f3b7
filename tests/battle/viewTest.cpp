// What a screen shows of each ground, and that monsters come from where it shows nothing.
#include "battle/places.hpp"
#include "engine/ui/layout.hpp"
#include "tests/battle/rules.hpp"

namespace {
struct Views : Rules {
    ~Views() { canvas = {1080, 1920}; }
    static void lay(int mapRes) {
        fight.world->requests<EcsMapInfo>().push({.mapRes = mapRes});
        step(2);
        fight.self().view.size = 8;  // as in a fight, which has one ground only
        step();
    }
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
                standAt(GetSceenInPos(place, 0));
                const Camera& view = fight.self().view;
                Vec3 hero = fight.self().pos;
                EXPECT_TRUE(view.InScreen(hero + Vec3{0.6f, 1, 0}) && view.InScreen(hero - Vec3{0.6f, 1, 0}))
                    << ground << " at " << hero.x << ' ' << hero.y;
                EXPECT_GT(view.toCanvas(hero + Vec3{0, 1, 0}).y, 400) << ground << ": he stands behind the bars on top";
                for (int i = 0; i < 50; i++) {
                    Vec3 monster = GetSeenOutPos(hero, 3);
                    EXPECT_FALSE(view.InScreen(monster)) << ground << " at " << monster.x << ' ' << monster.y;
                    EXPECT_FALSE(isLeftBehind(monster)) << ground << " at " << monster.x << ' ' << monster.y;
                }
            }
        }
}

TEST_F(Views, OfAPathAreAsWideAsIt) {
    for (float high : {1920, 2400}) {
        canvas.y = high;
        lay(2001);
        EXPECT_NEAR(fight.self().view.wide(), fight.map.width / 2, 0.01f);
    }
}

TEST_F(Views, AreNotMovedByAShake) {
    lay(1001);
    float left = fight.self().view.left();
    fight.shakeCameraInfo = {0.15f, 0.3f, 0.3f};
    step();
    EXPECT_EQ(fight.self().view.left(), left);
    EXPECT_TRUE(fight.shakeCameraInfo.by);
    step(1, 0);
    EXPECT_FALSE(fight.shakeCameraInfo.by) << "while the game stands still";
}
