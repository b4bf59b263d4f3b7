/*
 * Checks how a World makes, copies, attaches, moves and destroys entities, and how it runs a table
 * of systems. Commands given through later() wait until playBack() or step() carries them out, so
 * a test queues commands, plays them, and looks at the result afterwards. Both step() and
 * playBack() apply the queue; step() also places children, moves what was thrown and runs the
 * systems. The small types below serve as component, mark and request.
 */
#include "engine/world/world.hpp"

#include <gtest/gtest.h>

#include "tests/log.hpp"

namespace {
struct Life {
    int hp = 0;
    Entity self;
};
// An empty type is a mark: it narrows what each() finds but adds nothing to the tuple, so
// each<Life, Blue>() still unpacks into two names.
struct Blue {};
struct Ask {
    int what;
};
}  // namespace

TEST(World, MakesRealHandlesAtOnceAndForgivesCommandsOnTheDead) {
    World world;
    Entity a = world.later().make(Life{1, {}}, Blue{});
    world.later().add(a, Life{2, a});  // replaces, and knows itself before it exists
    EXPECT_EQ(world.find<Life>(a), nullptr);
    world.playBack();
    ASSERT_TRUE(world.find<Life>(a));
    EXPECT_EQ(world.find<Life>(a)->hp, 2);
    EXPECT_EQ(world.find<Life>(a)->self, a);

    // Commands play in order, so those after the first destroy meet a dead entity, and the last
    // one a handle that was never made. None of them may bring anything to life.
    world.later().destroy(a);
    world.later().destroy(a);
    world.later().add(a, Life{3, {}});
    world.later().remove<Blue>(a);
    world.later().add(Entity{}, Life{});
    world.playBack();
    EXPECT_EQ(world.count(), 0u);
    // The new entity gets the old one's place, so a handle must carry more than its place to tell
    // the two apart.
    Entity b = world.later().make(Life{4, {}});
    world.playBack();
    EXPECT_EQ(b.place, a.place) << "places are used again";
    EXPECT_EQ(world.find<Life>(a), nullptr) << "but an old handle never finds the newcomer";
}

TEST(World, CopiesTemplatesWithTheirChildrenAndTakesThemAlong) {
    Prefab shield, monster;
    shield.with(Life{7, {}});
    monster.with(Life{5, {}}).with(Blue{}).with(Transform{}).child(shield, {.pos = {1, 0, 0}, .scale = 0.5f});
    World world;
    Entity made = world.later().copy(monster, Transform{.pos = {10, 0, 0}, .scale = 2, .turn = 90});
    world.step(0.01f);
    EXPECT_EQ(world.count(), 2u);
    Entity child;
    world.eachChild(made, [&](Entity e) { child = e; });
    Transform at = *world.find<Transform>(child);
    // The child's offset (1, 0, 0) doubles to (2, 0, 0), turns by 90 degrees to (0, 2, 0) and
    // lands at (10, 2, 0). Its scale is 2 * 0.5 = 1.
    EXPECT_NEAR(at.pos.x, 10, 1e-4);
    EXPECT_NEAR(at.pos.y, 2, 1e-4) << "a child follows its parent's turn and size";
    EXPECT_FLOAT_EQ(at.scale, 1);
    world.later().destroy(made);
    world.playBack();
    EXPECT_EQ(world.count(), 0u);
}

TEST(World, MatchesMarks) {
    World world;
    world.later().make(Life{1, {}}, Blue{});
    Entity plain = world.later().make(Life{2, {}});
    world.playBack();
    auto sum = [&](auto all) {
        int hp = 0;
        for (auto [self, life] : all) hp += life.hp;
        return hp;
    };
    EXPECT_EQ(sum(world.each<Life>()), 3);
    // The inner parentheses keep the macro from splitting its argument at the comma between the
    // template arguments.
    EXPECT_EQ(sum((world.each<Life, Blue>())), 1);
    world.later().add(plain, Blue{});
    world.playBack();
    EXPECT_EQ(sum((world.each<Life, Blue>())), 3);

    // Removing marks inside the loop is fine because the commands wait until the loop is over.
    for (auto [self, life] : world.each<Life>()) world.later().remove<Blue>(self);
    world.playBack();
    EXPECT_FALSE((needs<Life, Blue>(world)));
    EXPECT_TRUE(needs<Life>(world));
}

TEST(World, LetsChildrenGoAndTakesNewOnes) {
    World world;
    Entity hero = world.later().make(Transform{.pos = {5, 0, 0}});
    Entity sword = world.later().make(Transform{}, Attached{.parent = hero, .pos = {1, 0, 0}});
    Entity gem = world.later().make(Transform{}, Attached{.parent = sword, .pos = {0, 1, 0}});
    Entity late = world.later().make(Transform{}, Attached{.parent = gem});
    world.step(0.01f);
    // The offsets add up along the chain within one step: 5 + 1 for the sword, then 1 upwards for
    // the gem.
    EXPECT_EQ(world.find<Transform>(gem)->pos, (Vec3{6, 1, 0}));

    // The order matters: the sword lets go before its parent is destroyed, while late joins the
    // hero after that and dies with it.
    world.later().remove<Attached>(sword);
    world.later().destroy(hero);
    world.later().add(late, Attached{.parent = hero});
    world.step(0.01f);
    EXPECT_FALSE(world.alive(late)) << "its new parent was dying";
    EXPECT_EQ(world.count(), 2u) << "the sword fell before the hero did, and kept its gem";
    world.later().destroy(sword);
    world.playBack();
    EXPECT_EQ(world.count(), 0u);
}

TEST(World, ServesRequestsOfTheMainThreadInThisStepAndOfASystemInTheNext) {
    // Static, because the systems' lambdas capture nothing; cleared, in case the test runs again
    // in the same process.
    static std::vector<int> served;
    served.clear();
    const System systems[] = {{"Owner",
                               [](World& world, float) {
                                   for (Ask ask : world.requests<Ask>().take()) served.push_back(ask.what);
                               }},
                              {"Asker", [](World& world, float) { world.requests<Ask>().push({2}); }}};
    World world(systems);
    world.requests<Ask>().push({1});
    world.step(0.01f);
    EXPECT_EQ(served, (std::vector{1}));
    // Owner runs before Asker, so the 2 pushed in the first step had to wait for this one.
    world.step(0);
    EXPECT_EQ(served, (std::vector{1, 2})) << "requests are served while the game stands still, too";
}

TEST(World, RunsItsTableInOrderWhateverOneSystemDoes) {
    static std::string ran;
    static float step;
    ran.clear();
    const System systems[] = {
        {"Faulty", [](World&, float) { throw std::runtime_error("broken"); }},
        {"Choosy", [](World&, float) { ran += "run "; }, needs<Life>},
        {"Last",
         [](World& world, float dt) {
             ran += dt > 0 ? "last " : "still ", step = dt;
             world.later().make(Life{});
         }},
    };
    HeardLog log;
    for (int fight = 0; fight < 2; fight++) {
        World world(systems);
        EXPECT_EQ(world.time(), 1000);
        world.advance(1 / 60.0f);
        world.advance(0);
        world.advance(1 / 20.0f);
        // No float near 1000 comes this close, as they lie about 0.00006 apart, so the clock needs
        // a finer type.
        EXPECT_NEAR(world.time(), 1000 + 1 / 60.0 + 1 / 20.0, 1e-6);
        EXPECT_FLOAT_EQ(step, 1 / 60.0f);
        // The first step has no Life yet, so Choosy is skipped. The step of zero gives "run
        // still", and 1/20 s is cut into three steps of 1/60 s. The exchange empties the string
        // for the second fight, whose new world must start without Life again.
        EXPECT_EQ(std::exchange(ran, ""), "last run still run last run last run last ");
    }
    EXPECT_TRUE(log.read().starts_with("Faulty: broken\n"));
}

TEST(World, MovesWhatWasThrown) {
    World world;
    Entity brick = world.later().make(Transform{}, Thrown{.velocity = {3, 10, 0}, .spin = 90, .gravity = 2});
    Entity dragged = world.later().make(Transform{}, Thrown{.velocity = {10, 0, 0}, .damping = 5});
    for (int i = 0; i < 100; i++) world.step(0.01f);
    // A copy, so that the last check can compare it with the position after a step of zero.
    Transform at = *world.find<Transform>(brick);
    EXPECT_NEAR(at.pos.x, 3, 1e-3);
    // Gravity counts in multiples of 9.81: after one second the fall is 2 * 9.81 / 2. The
    // tolerance leaves room for the error of moving in steps.
    EXPECT_NEAR(at.pos.y, 10 - 9.81f, 0.15);
    EXPECT_NEAR(at.turn, 90, 0.01);
    // The limit is 10 / 5 = 2. Taking 5 % off the speed before each move of 0.01 s gives about 0.1
    // * 0.95 / 0.05 = 1.9.
    EXPECT_NEAR(world.find<Transform>(dragged)->pos.x, 1.9f, 0.05) << "speed over damping is as far as it gets";
    world.step(0);
    EXPECT_EQ(world.find<Transform>(brick)->pos, at.pos);
}

TEST(World, EndsTheSameEachTime) {
    // Neighbours stand 0.7 apart with radii of at least 0.4, so they overlap from the start, and
    // the pull towards the middle keeps them crowded.
    auto run = [] {
        World world;
        for (int i = 0; i < 2000; i++)
            world.later().make(Transform{.pos = {float(i % 50) * 0.7f, float(i / 50) * 0.7f, 0}},
                               Collider{.radius = i % 40 ? 0.4f : 1.2f}, Life{i, {}});
        for (int step = 0; step < 30; step++) {
            for (auto [self, at, life] : world.each<Transform, Life>()) {
                at.pos += normalized(Vec3{17, 14, 0} - at.pos) * 0.03f;
                // Those whose hp is a multiple of 7 and who are more than 20 from the origin are
                // replaced near it with the same Life, which keeps the count but uses places
                // again. Life 49 starts at x = 34.3 and comes back at 49 % 13 = 10.
                if (life.hp % 7 || length(at.pos) <= 20) continue;
                world.later().destroy(self);
                world.later().make(Transform{.pos = {float(life.hp % 13), 0, 0}}, Collider{}, life);
            }
            world.step(0.016f);
        }
        return world.hash();
    };
    // Both runs share a process, so anything left over from the first could show up as a different
    // hash in the second.
    EXPECT_EQ(run(), run());
}
