// Every active skill of the tables hurts monsters.
#include <gtest/gtest.h>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "tests/battle/autoFight.hpp"

TEST(ActiveSkills, HurtAHordeWithinTenSecondsAtEveryLevel) {
    loadDesignTables();
    for (const sm_skills& row : config().skills) {
        if (row.skillType != 1 || !row.rarety) continue;  // without a weight it is another skill's extra
        horde(100, 0.8f);
        fight.isFightStarted = true;
        gate.self.skill_zhudong = {row.skillId};
        publishAll(gate.self);
        for (int step = 0; step < 600 && !fight.skillHurt; step++) fight.world->step(1 / 60.0f);
        EXPECT_GT(fight.skillHurt, 0) << row.name << " " << row.skillId;
        endBattle();
    }
}
