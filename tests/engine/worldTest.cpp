#include "engine/world/world.hpp"

#include <gtest/gtest.h>

#include <set>

namespace {
struct Life {
    int hp = 0;
    Entity self;
};
struct Blue {};
struct Ask {
    int what;
};

Collider ball(float radius, bool listens = false) { return {.radius = radius, .solid = false, .listens = listens}; }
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

    world.later().destroy(a);
    world.later().destroy(a);
    world.later().add(a, Life{3, {}});
    world.later().remove<Blue>(a);
    world.later().add(Entity{}, Life{});
    world.playBack();
    EXPECT_EQ(world.count(), 0u);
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
    EXPECT_EQ(world.countOf<Life>(), 2u);
    Entity child;
    world.eachChild(made, [&](Entity e) { child = e; });
    Transform at = *world.find<Transform>(child);
    EXPECT_NEAR(at.pos.x, 10, 1e-4);
    EXPECT_NEAR(at.pos.y, 2, 1e-4) << "a child follows its parent's turn and size";
    EXPECT_FLOAT_EQ(at.scale, 1);
    world.later().destroy(made);
    world.playBack();
    EXPECT_EQ(world.count(), 0u);
}

TEST(World, MatchesMarksAndSkipsTheDisabled) {
    World world;
    world.later().make(Life{1, {}}, Blue{});
    world.later().make(Life{2, {}});
    Entity off = world.later().make(Life{4, {}}, Blue{}, Disabled{});
    world.playBack();
    auto sum = [&](auto all) {
        int hp = 0;
        for (auto [self, life] : all) hp += life.hp;
        return hp;
    };
    EXPECT_EQ(sum(world.each<Life>()), 3);
    EXPECT_EQ(sum((world.each<Life, Blue>())), 1);
    world.later().remove<Disabled>(off);
    world.playBack();
    EXPECT_EQ(sum((world.each<Life, Blue>())), 5);
}

TEST(World, ServesRequestsOfTheMainThreadInThisStepAndOfASystemInTheNext) {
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
    world.step(0);
    EXPECT_EQ(served, (std::vector{1, 2})) << "requests are served while the game stands still, too";
}

TEST(World, TellsWhoEntersAndWhoStays) {
    World world;
    Entity lance = world.later().make(Transform{}, ball(0.5f, true));
    Entity monster = world.later().make(Transform{.pos = {2, 0, 0}}, ball(0.5f));
    auto heard = [&](float dt = 0.01f) {
        world.step(dt);
        std::string all;
        for (const Contact& contact : world.contacts(lance)) all += contact.entered ? "enter " : "stay ";
        return all;
    };
    EXPECT_EQ(heard(), "");
    world.find<Transform>(monster)->pos.x = 0.9f;
    EXPECT_EQ(heard(), "enter ");
    EXPECT_EQ(heard(), "stay ");
    EXPECT_EQ(heard(0), "") << "nothing is told while the game stands still";
    EXPECT_EQ(heard(), "stay ") << "but the touch is remembered";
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
    world.later().remove<Collider>(monster);
    EXPECT_EQ(heard(), "");
}

TEST(World, FeelsTurnedBoxesAndBodiesOfEverySizeAndPlace) {
    struct {
        Collider shape;
        float turn;
        Vec3 other;
        float radius;
        bool want;
    } rows[] = {
        {{.halfWidth = 3, .halfHeight = 0.2f, .solid = false, .listens = true}, 0, {2.9f, 0, 0}, 0.2f, true},
        {{.halfWidth = 3, .halfHeight = 0.2f, .solid = false, .listens = true}, 90, {2.9f, 0, 0}, 0.2f, false},
        {{.halfWidth = 3, .halfHeight = 0.2f, .solid = false, .listens = true}, 90, {0, -3.1f, 0}, 0.2f, true},
        {ball(6, true), 0, {5, 3, 0}, 0.3f, true},
        {ball(6, true), 0, {5, 4, 0}, 0.3f, false},
        {ball(0.3f, true), 0, {3.5f, 0, 0}, 3.3f, true},
        {ball(0.3f, true), 0, {128, 0, 0}, 0.3f, false},  // shares a cell from afar
    };
    for (auto& row : rows)
        for (float far : {0.0f, -317.0f, 5003.0f}) {
            World world;
            Entity self = world.later().make(Transform{.pos = {far, far, 0}, .turn = row.turn}, row.shape);
            world.later().make(Transform{.pos = Vec3{far, far, 0} + row.other}, ball(row.radius));
            world.step(0.01f);
            EXPECT_EQ(world.contacts(self).size(), size_t(row.want)) << (&row - rows) << " at " << far;
        }
}

TEST(World, PushesSolidBodiesApartByMassAndNeverMovesWalls) {
    World world;
    Entity hero = world.later().make(Transform{}, Collider{.mass = 1000, .listens = true});
    Entity wall = world.later().make(Transform{.pos = {1.2f, 0, 0}}, Collider{.mass = 0});
    Entity monster = world.later().make(Transform{.pos = {0, 0.6f, 0}}, Collider{});
    for (int i = 0; i < 60; i++) world.step(0.016f);
    EXPECT_NEAR(world.find<Transform>(hero)->pos.x, 0, 0.01);
    EXPECT_FLOAT_EQ(world.find<Transform>(wall)->pos.x, 1.2f);
    EXPECT_NEAR(world.find<Transform>(monster)->pos.y, 1, 0.01);
    ASSERT_EQ(world.contacts(hero).size(), 1u) << "who was pushed away still touches";
    EXPECT_FALSE(world.contacts(hero)[0].entered);
}

TEST(World, EndsTheSameWithOneWorkerAndWithEight) {
    auto run = [](int workers) {
        setWorkers(workers);
        World world;
        for (int i = 0; i < 2000; i++)
            world.later().make(Transform{.pos = {float(i % 50) * 0.7f, float(i / 50) * 0.7f, 0}},
                               Collider{.radius = 0.4f}, Life{i, {}});
        for (int step = 0; step < 30; step++) {
            auto far = [](Entity, Transform& at, Life& life) -> std::optional<int> {
                at.pos += normalized(Vec3{17, 14, 0} - at.pos) * 0.03f;
                if (life.hp % 7 == 0 && length(at.pos) > 20) return life.hp;
                return {};
            };
            for (auto [self, hp] : world.parallelEach<Transform, Life>(far)) {
                world.later().destroy(self);
                world.later().make(Transform{.pos = {float(hp % 13), 0, 0}}, Collider{}, Life{hp, {}});
            }
            world.step(0.016f);
        }
        setWorkers(1);
        return world.hash();
    };
    uint64_t one = run(1);
    EXPECT_EQ(run(8), one);
    EXPECT_EQ(run(3), one);
}
