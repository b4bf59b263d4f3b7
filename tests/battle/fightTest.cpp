// Whole fights with the game's own content.
#include <gtest/gtest.h>

#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "foundation/logHelper.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/folder.hpp"
#include "tests/log.hpp"

namespace {
struct Fights : testing::Test {
    OwnFolder folder;
    HeardLog errors{Level::error};
    Fights() {
        loadDesignTables();
        LogHelper::EnableLog = true;
    }
    ~Fights() {
        LogHelper::EnableLog = false;
        EXPECT_EQ(errors.read(), "");
    }
};
}  // namespace

TEST_F(Fights, EndInTheSameWayWithTheSameSeed) {
    auto once = AutoFight{.seed = 7, .pet = 102001}.play(), again = AutoFight{.seed = 7, .pet = 102001}.play(),
         other = AutoFight{.seed = 8}.play();
    EXPECT_EQ(once.state, again.state);
    EXPECT_EQ(once.kills, again.kills);
    EXPECT_NE(once.state, other.state);
}

// With a little more strength than a new player has, or chance would decide some.
TEST_F(Fights, OfTheTutorialAreWonByMovingAndLostByStandingStill) {
    for (int seed : {1, 2}) {
        EXPECT_EQ((AutoFight{.seed = seed, .power = 130}.play().result), "win");
        EXPECT_EQ((AutoFight{.seed = seed, .power = 130, .still = true}.play().result), "loss");
    }
}

// From the first gate on a shadow strikes who doesn't move, in shares of his hit points.
// Chance lets one of ten win even so.
TEST_F(Fights, AreLostByStandingStillHoweverStrongTheHeroIs) {
    for (bool still : {false, true}) {
        int won = 0;
        for (int seed = 1; seed <= 5; seed++)
            won += AutoFight{.gate = 11001, .seed = seed, .power = 600, .still = still}.play().result == "win";
        EXPECT_EQ(won > 2, !still) << won;
    }
}

TEST_F(Fights, OnEveryKindOfGroundEnd) {
    for (int gate : {11001, 11004, 11006, 11007, 11009}) {
        AutoFight::End end = AutoFight{.gate = gate, .seed = gate, .power = 600}.play();
        EXPECT_NE(end.result, "endless") << gate;
        EXPECT_GT(end.kills, 10) << gate;
    }
}

// His bar is made for the level before, he himself for the new one. Without a common length its third is never reached.
TEST_F(Fights, OfTheLastGateGoOnWhenALevelComesWithTheBoss) {
    for (int seed : {1, 2, 3}) {
        int level = 0, levels = 0;  // the hero's when the boss's wave began, and what came in that frame
        bool changed = false;
        auto levelComesWithHim = [&] {
            const WaveDirector& waves = gate.waves;
            changed |= waves.curWave.Mo.isBianshen == SecondForm;
            if (waves.curWave.Mo.isBianshen == FirstForm && !levels) levels = gate.self.CurrLevel - level;
            level = gate.self.CurrLevel;
            bool next = waves.li.size() > 1 && waves.li[1].isBianshen == FirstForm && gate.clock.fTime > 0.96f &&
                        WaveManager::HasFinishWave(gate.clock.TotalSeconds + 1);
            if (!next) return;
            fight.world->requests<EventAcceptorDataRequest>().push({.type = EventExp, .val = 500});
            fight.world->playBack();
            gate.nextReport = 0;
        };
        AutoFight{.gate = 11009, .seed = seed, .power = 4000, .everyFrame = levelComesWithHim}.play();
        EXPECT_GT(levels, 0) << seed;
        EXPECT_TRUE(changed) << seed;
    }
}
