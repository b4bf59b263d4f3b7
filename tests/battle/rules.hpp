#pragma once
// The fixture of most tests of a fight.
#include <gtest/gtest.h>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/fight.hpp"
#include "battle/tables.hpp"
#include "engine/scene/clock.hpp"
#include "foundation/random.hpp"
#include "tests/asServer.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/folder.hpp"

inline constexpr int moth = 1101001;

// A fight of the tutorial gate whose waves never begin: nothing happens but what a test does.
struct Rules : testing::Test {
    OwnFolder folder;
    Rules() {
        newPlayer("rules", 5);
        frameTime = {};
        FightProxy::current = {11000, 0, E_FightModel::MainPlot, 0};
        startBattle();
        fight.isFightStarted = true;
        publish(gate.self);
        step(2);
        for (auto [self, event] : fight.world->each<EcsGateEvent>()) fight.world->later().destroy(self);
    }
    ~Rules() {
        battleScreen = &noScreen;  // a test's own is gone, also when an assertion has ended it early
        endBattle();
    }
    static void step(int count = 1, float dt = 1 / 60.0f) {
        for (; count > 0; count--) fight.world->step(dt);
    }
    static MonsterData& spawn(int id, Vec3 at, float wait = 0) {
        Entity made = spawnMonster(*fight.world, {.id = id, .at = at, .waitTime = wait});
        fight.world->playBack();
        MonsterData& monster = *fight.world->find<MonsterData>(made);
        monster.moveSpeed = 0;
        return monster;
    }
    static void strike(const MonsterData& monster, int damage) {
        fight.world->later().add(monster.monsterEntity,
                                 SkillHitData{{.damageInfo = {Common, Common, damage, damage}}, {HuoJianQiang}});
        step();
    }
};
