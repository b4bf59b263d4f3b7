/*
 * Checks which colliders a world reports as touching and how a step pushes solid bodies apart.
 * Each test builds its own World, queues entities through later(), calls step() and only then
 * reads contacts() or positions, since both are results of the last step. The earlier tests use
 * bodies that aren't solid, so positions stay as set and only the reports matter. The later ones
 * use solid bodies, many of which walk towards a point through press(), and measure where they
 * come to rest.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/world/world.hpp"

namespace {
Collider ball(float radius, bool listens = false) { return {.radius = radius, .solid = false, .listens = listens}; }
// Two boxes both listen, and a listener feels another listener only with `hearsAll`, so the rows
// that pair boxes depend on it.
Collider box(float halfWidth, float halfHeight) {
    return {.halfWidth = halfWidth, .halfHeight = halfHeight, .solid = false, .listens = true, .hearsAll = true};
}
// An empty tag: press() moves only the bodies that carry it, so hubs, posts and walls move only if
// the step itself moves them.
struct Walker {};

// Everybody walks to a place, and the world takes a step.
void press(World& world, Vec3 to, float dt = 0.016f) {
    // Walks at 2 units per second, so 0.032 in a default step. Walking comes before the step, so
    // positions read afterwards already include the pushing apart.
    for (auto [self, at] : world.each<Transform, Walker>()) at.pos += normalized(to - at.pos) * (2 * dt);
    world.step(dt);
}
}  // namespace

TEST(Contacts, TellWhoEntersAndWhoStays) {
    World world;
    Entity lance = world.later().make(Transform{}, ball(0.5f, true));
    Entity monster = world.later().make(Transform{.pos = {2, 0, 0}}, ball(0.5f));
    // Each call takes one step, so the expectations below form one history and can't be reordered.
    auto heard = [&](float dt = 0.01f) {
        world.step(dt);
        std::string all;
        for (const Contact& contact : world.contacts(lance)) all += contact.entered ? "enter " : "stay ";
        return all;
    };
    EXPECT_EQ(heard(), "");
    // The radii add up to 1: at a distance of 2 the balls are apart, at 0.9 they overlap.
    world.find<Transform>(monster)->pos.x = 0.9f;
    EXPECT_EQ(heard(), "enter ");
    EXPECT_EQ(heard(), "stay ");
    EXPECT_EQ(heard(0), "") << "there are no contacts while the game stands still";
    EXPECT_EQ(heard(), "stay ") << "but this one didn't end";
    // Unlike the step of length 0, this ends the contact, so restoring the mask gives "enter" and
    // not "stay".
    world.find<Collider>(lance)->mask = 0;
    EXPECT_EQ(heard(), "");
    world.find<Collider>(lance)->mask = 1;
    EXPECT_EQ(heard(), "enter ");
    world.find<Transform>(lance)->scale = 0;
    EXPECT_EQ(heard(), "") << "what is hidden touches nothing";
    world.find<Transform>(lance)->scale = 1;
    world.find<Transform>(lance)->pos.z = -100;
    EXPECT_EQ(heard(), "") << "nor what is parked";
    world.find<Transform>(lance)->pos.z = 0;
    // 1e30 is finite, so a check for NAN and infinity alone doesn't cover it.
    for (float lost : {NAN, INFINITY, 1e30f}) {
        world.find<Transform>(monster)->pos.x = lost;
        EXPECT_EQ(heard(), "") << lost;
    }
    world.find<Transform>(monster)->pos.x = 0.9f;
    EXPECT_EQ(heard(), "enter ");
    world.later().remove<Collider>(monster);
    EXPECT_EQ(heard(), "");
}

TEST(Contacts, ReachOnlyTheRightListeners) {
    World world;
    Collider altar = ball(1, true);
    altar.hearsAll = true;
    Entity shrine = world.later().make(Transform{}, altar);
    Entity hero = world.later().make(Transform{}, ball(1, true));
    Entity monster = world.later().make(Transform{}, ball(1));
    // All four bodies lie on one spot, so only flags and layers decide who hears whom. This one
    // must be missing from the shrine's list although the shrine hears all.
    Entity ghost = world.later().make(Transform{}, Collider{.layers = 2, .mask = 2, .solid = false});
    world.step(0.01f);
    auto heard = [&](Entity listener) {
        std::vector<Entity> all;
        for (const Contact& contact : world.contacts(listener)) all.push_back(contact.other);
        return all;
    };
    EXPECT_EQ(heard(shrine), (std::vector{hero, monster})) << "the older first";
    EXPECT_EQ(heard(hero), std::vector{monster}) << "a listener doesn't feel others without `hearsAll`";
    EXPECT_TRUE(heard(monster).empty() && heard(ghost).empty());
}

TEST(Contacts, FollowTurnedBoxes) {
    // The first shape stands at the origin, and turns are in degrees. In the corner row the ball's
    // centre is 0.28 from the corner, more than its radius of 0.25, though the shapes overlap on
    // both axes. A square turned by 45 reaches 1.41 sideways, so 1 + 1.41 exceeds 2.3 and it
    // touches.
    struct {
        Collider shape;
        float turn;
        Vec3 other;
        Collider otherShape;
        float otherTurn;
        bool want;
    } rows[] = {
        {box(3, 0.2f), 0, {2.9f, 0, 0}, ball(0.2f), 0, true},
        {box(3, 0.2f), 90, {2.9f, 0, 0}, ball(0.2f), 0, false},
        {box(3, 0.2f), 90, {0, -3.1f, 0}, ball(0.2f), 0, true},
        {box(1, 1), 0, {1.2f, 1.2f, 0}, ball(0.25f), 0, false},  // past the corner
        {box(3, 0.2f), 0, {0, 3, 0}, box(3, 0.2f), 0, false},
        {box(3, 0.2f), 0, {0, 3, 0}, box(3, 0.2f), 90, true},
        {box(1, 1), 0, {2.3f, 0, 0}, box(1, 1), 0, false},
        {box(1, 1), 0, {2.3f, 0, 0}, box(1, 1), 45, true},
        {box(1, 1), 45, {1.6f, 1.6f, 0}, box(1, 1), 45, false},  // only the axes of the turned box separate them
    };
    for (auto& row : rows) {
        World world;
        Entity self = world.later().make(Transform{.turn = row.turn}, row.shape);
        world.later().make(Transform{.pos = row.other, .turn = row.otherTurn}, row.otherShape);
        world.step(0.01f);
        // There is just one other body, so the count is 0 or 1 and compares directly with `want`.
        EXPECT_EQ(world.contacts(self).size(), size_t(row.want)) << (&row - rows);
    }
}

// Compares with a test of every pair: bodies of all sizes, in a crowd and far away from it.
TEST(Contacts, MissNobody) {
    // The fixed seed repeats the same random sequence in each run.
    std::mt19937 random(7);
    auto between = [&](float from, float to) { return std::uniform_real_distribution(from, to)(random); };
    World world;
    std::vector<std::pair<Vec3, float>> all;
    for (int i = 0; i < 600; i++) {
        // Gives 12 large bodies, 108 middling ones and 480 small ones.
        float radius = i % 50 == 0 ? between(2, 9) : i % 5 == 0 ? between(0.5f, 2) : 0.3f;
        Vec3 at{between(-30, 30), between(-40, 40), 0};
        if (i % 4 == 0) at = at * 0.1f + Vec3{64 * 50, -64 * 3, 0};  // shares the cells of the others
        Collider shape = ball(radius, true);
        shape.hearsAll = true;
        all.push_back({at, radius});
        world.later().make(Transform{.pos = at}, shape);
    }
    world.step(0.01f);
    size_t touching = 0;
    for (auto [self, at, shape] : world.each<Transform, Collider>()) {
        // Entities are numbered from 1 in the order they were made, so body i of `all` has `born`
        // i + 1 and slot 0 stays unused.
        std::vector<bool> heard(all.size() + 1);
        for (const Contact& contact : world.contacts(self)) heard[contact.other.born] = true;
        for (size_t i = 0; i < all.size(); i++) {
            float gap = distance(at.pos, all[i].first) - shape.radius - all[i].second;
            // Skips the body itself and pairs so close to touching that rounding could decide the
            // answer.
            if (self.born == i + 1 || std::abs(gap) < 0.03f) continue;
            EXPECT_EQ(heard[i + 1], gap < 0) << self.born << " and " << i + 1;
            touching += gap < 0;
        }
    }
    // Keeps the test from passing with hardly any overlaps. Each pair counts twice, once from
    // either side.
    EXPECT_GT(touching, 2000u);
}

TEST(Contacts, PushByMassAndLeaveWallsWhereTheyAre) {
    World world;
    Entity hero = world.later().make(Transform{}, Collider{.mass = 1000, .listens = true});
    // A mass of 0 makes a body immovable, hence the strict comparison below, while the heavy hero
    // may drift a little.
    Entity post = world.later().make(Transform{.pos = {1.2f, 0, 0}}, Collider{.mass = 0});
    Entity monster = world.later().make(Transform{.pos = {0, 0.6f, 0}}, Collider{}, Walker{});
    for (int i = 0; i < 60; i++) press(world, {});
    EXPECT_NEAR(world.find<Transform>(hero)->pos.y, 0, 0.05);
    EXPECT_FLOAT_EQ(world.find<Transform>(post)->pos.x, 1.2f);
    EXPECT_NEAR(world.find<Transform>(monster)->pos.y, 1, 0.05);
    ASSERT_EQ(world.contacts(hero).size(), 1u) << "a body that is pushed away still touches";
    EXPECT_FALSE(world.contacts(hero)[0].entered);
}

TEST(Contacts, PartThoseOnTheSameSpot) {
    // Neither gap gives a usable direction to push along: dividing by a length computed from the
    // squares would divide by 0.
    for (float gap : {0.0f, 1e-30f}) {  // the square of the latter is 0
        World world;
        Entity one = world.later().make(Transform{}, Collider{});
        Entity other = world.later().make(Transform{.pos = {gap, 0, 0}}, Collider{});
        for (int i = 0; i < 60; i++) world.step(0.016f);
        EXPECT_GT(distance(world.find<Transform>(one)->pos, world.find<Transform>(other)->pos), 0.9f) << gap;
    }
}

TEST(Contacts, KeepEverybodyOutOfTurnedWalls) {
    World world;
    Collider wall{.halfWidth = 5, .halfHeight = 0.5f};
    world.later().make(Transform{.turn = 45}, wall);
    Entity outside = world.later().make(Transform{.pos = {-3, 3, 0}}, Collider{}, Walker{});
    Entity inside = world.later().make(Transform{.pos = {2.1f, 2, 0}}, Collider{});
    // Walks up to 9.6 units, enough to cover the 8.5 to the target if the wall didn't stop it.
    for (int i = 0; i < 300; i++) press(world, {3, -3, 0});
    // Turns the wall's tilt back, so y is the distance from its centre line: 4.24 for `outside` at
    // the start, about -0.07 for `inside`. Either side will do for the latter, hence the abs()
    // below.
    auto across = [&](Entity e) { return rotated(world.find<Transform>(e)->pos, -45).y; };
    EXPECT_NEAR(across(outside), 1, 0.05) << "it walks against the wall";
    EXPECT_NEAR(std::abs(across(inside)), 1, 0.2) << "it was thrown out";
}

TEST(Contacts, LetACrowdComeToRest) {
    World world;
    world.later().make(Transform{}, Collider{.mass = 1000});
    for (int i = 0; i < 200; i++) {  // five on each spot
        Vec3 at = directionOf(float(i / 5 * 137)) * (2 + float(i) * 0.02f);
        world.later().make(Transform{.pos = at}, Collider{.radius = 0.4f}, Walker{});
    }
    for (int i = 0; i < 600; i++) press(world, {});
    std::vector<Vec3> before;
    // Nothing is made or removed before the second loop, so both visit the walkers in the same
    // order and the indices match.
    for (auto [self, at] : world.each<Transform, Walker>()) before.push_back(at.pos);
    press(world, {});
    size_t i = 0;
    for (auto [self, at] : world.each<Transform, Walker>()) {
        // A free walker would move 0.032 in this step, so the crowd has to cancel most of it.
        // Radii add up to 0.8, and the next check lets neighbours sink into each other by up to
        // half of that.
        EXPECT_LT(distance(at.pos, before[i++]), 0.01f);
        for (auto [other, there] : world.each<Transform, Walker>())
            if (self != other) EXPECT_GT(distance(at.pos, there.pos), 0.4f);
    }
}

// Blasts would reach fewer of a wider one.
TEST(Contacts, ACrowdIsAsDenseWithStepsOfAnyLength) {
    // Returns the mean distance from the centre after 10 seconds of game time, whatever the number
    // of steps: about 600 at the usual rate, about 2000 at 200 per second.
    auto width = [](float dt) {
        World world;
        world.later().make(Transform{}, Collider{.mass = 1000});
        for (int i = 0; i < 300; i++)
            world.later().make(Transform{.pos = directionOf(float(i) * 137.5f) * (2 + float(i) * 0.03f)},
                               Collider{.radius = 0.4f}, Walker{});
        for (float time = 0; time < 10; time += dt) press(world, {}, dt);
        float sum = 0;
        for (auto [self, at] : world.each<Transform, Walker>()) sum += length(at.pos);
        return sum / 300;
    };
    float usual = width(1 / 60.0f);
    for (float rate : {55.0f, 110.0f, 200.0f}) EXPECT_NEAR(width(1 / rate), usual, 0.02f * usual) << rate;
}
