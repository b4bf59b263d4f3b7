// Stories, events, boxes and goals of waves.
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/entities/world/mechanisms.hpp"
#include "battle/entities/world/pickups.hpp"
#include "tests/battle/controller.hpp"

namespace {
// Drives the waves by hand: WaveManager works on the director reached here as waves, and what it
// shows the player lands in the members of Screen. The seconds passed to CheckWaves are the clock,
// so a test can jump ahead.
struct Waves : Controller {
    struct Screen : BattleScreen {
        std::vector<int> stories, warnings;
        std::string said;
        int seconds = 0, layer = 0;
        float bar = 0;
        // closed runs before ShowPlot returns, as if the player had shut the story at once.
        void ShowPlot(int, int stage, Call closed) override { stories.push_back(stage), closed(); }
        void warn(int what) override { warnings.push_back(what); }
        void speak(const std::string&, const std::string&, const std::string& words) override { said += words; }
        void climbed(int to) override { layer = to; }
        void UpdateTimeText(int shown) override { seconds = shown; }
        void UpdateTimeProgress(float part) override { bar = part; }
    } screen;
    WaveDirector& waves = gate.waves;

    Waves() { battleScreen = &screen; }
    // Puts the director in the middle of a wave without StartFight or a condition text. The row
    // stands in li too, because a wave leaves li when it ends, not when it begins.
    void is(E_WaveConditionType condition, int value) {
        waves.curWave = {.Mo = {.waveId = 1}, .WaveConditionType = condition, .ConditionValue = value};
        waves.li = {waves.curWave.Mo}, waves.startFight = true;
    }
    // Requests wait in a queue until playBack brings them into the world. take leaves none behind,
    // so each call gives what came since the last one.
    template <class Request>
    static auto taken() {
        fight.world->playBack();
        return fight.world->requests<Request>().take();
    }
};
}  // namespace

TEST_F(Waves, TellTheirStoriesOnceAndFollowOneAnotherByTheirNumbers) {
    // The row numbered 2 stands first yet is fought last, and the two numbered 1 keep their order,
    // 5:50 before 2:5. plots holds an early, a middle and a last story, with 0 for none.
    waves.li = {sm_waves{.waveId = 2, .bossId = moth, .condition = "3:1101001", .plots = {"0,0,13"}},
                sm_waves{.waveId = 1, .bossId = moth, .condition = "5:50", .warning = 2, .plots = {"11,12,0"}},
                sm_waves{.waveId = 1, .condition = "2:5", .warning = 1, .boom = 1, .plots = {"0,0,0"}}};
    waves.li_plots.clear();
    // fireTs holds a wave's number here, not a time. The lines are shuffled: abcd at the end shows
    // that they are said by order, and once although two waves are numbered 1.
    for (auto [order, wave, words] : {std::tuple{3, 1, "c"}, {4, 2, "d"}, {2, 1, "b"}, {1, 1, "a"}}) {
        sm_plots& line = waves.li_plots.emplace_back();
        line.order = order, line.fireTs = wave, line.dialogue = words;
    }
    WaveManager::StartFight();
    const MonsterData& victim = spawn(moth, {5, 5, 0});
    ASSERT_TRUE(SSR::Value());
    EXPECT_EQ(SSR::Value()->waveId, 1) << "one can go on from there";
    WaveManager::CheckWaves(1);
    EXPECT_EQ(screen.stories, std::vector{11});
    // Below the mark of 5:50 the middle story comes and the bar is filled again, but the wave goes
    // on until a check finds 0.
    side.BossHp = 1;
    WaveManager::CheckWaves(2);
    EXPECT_EQ(screen.stories, (std::vector{11, 12})) << "his second form comes";
    EXPECT_EQ(side.bossPercent(), 100) << "with a full bar";
    EXPECT_FALSE(victim.isDie);
    side.BossHp = 0;
    WaveManager::CheckWaves(3);
    ASSERT_EQ(waves.li.size(), 2u) << "the other one of the same number is still to come";
    EXPECT_EQ(waves.curWave.ConditionValue, 5);
    EXPECT_TRUE(victim.isDie) << "the bomb";
    EXPECT_FALSE(gate.InBoss);
    // 2:5 lasts five seconds from its start at 3: at 7 it still runs, at 8 it is over.
    WaveManager::CheckWaves(7);
    EXPECT_EQ(waves.li.size(), 2u);
    WaveManager::CheckWaves(8);
    ASSERT_EQ(waves.li.size(), 1u);
    EXPECT_TRUE(gate.InBoss && side.bossPercent() == 100);
    // One fall of the named monster meets 3:1101001. Check 9 shows the last story and saves 3, one
    // past the last wave; the win waits for check 10, which also clears what was saved.
    WaveManager::OnKillMonster(moth, 1);
    WaveManager::CheckWaves(9);
    EXPECT_EQ(screen.stories, (std::vector{11, 12, 13}));
    EXPECT_EQ(SSR::Value()->waveId, 3) << "who leaves during the last words needn't fight him again";
    EXPECT_EQ(screen.said, "abcd");
    EXPECT_FALSE(gate.ending);
    WaveManager::CheckWaves(10);
    EXPECT_TRUE(gate.ending && gate.ending->win);
    EXPECT_FALSE(SSR::Value());
    EXPECT_EQ(screen.warnings, (std::vector{2, 1}));
    EXPECT_EQ(screen.stories.size(), 3u);
}

TEST_F(Waves, NobodyCallsToTreasureThatAChallengeDoesNotHave) {
    for (auto mode : {E_FightModel::MainPlot, E_FightModel::MainChallenge}) {
        fight.GameMode = mode;
        is(E_WaveConditionType::CountSeconds, 99);  // without monsters, as after the last boss
        waves.li_plots.clear();
        waves.li_plots.emplace_back().dialogue = "here!";
        screen.said.clear();
        WaveManager::CheckWaves(1);
        EXPECT_EQ(screen.said, mode == E_FightModel::MainPlot ? "here!" : "");
        EXPECT_EQ(WaveManager::treasureLeft() > 0, mode == E_FightModel::MainPlot);
    }
}

// A storySkip above 0 makes Init leave li_plots empty and also silences a line added afterwards; 0
// and -1 do neither. The line is added after Init to try CheckWaves apart from the loading.
TEST_F(Waves, WhoSkipsTheStoriesOfWonGatesStillHearsTalksInFights) {
    constexpr int tutorial = 11000;
    for (int skips : {0, -1, 1}) {
        storySkip = skips;
        waves = {};
        WaveManager::Init(tutorial);
        EXPECT_EQ(waves.li_plots.empty(), skips > 0) << skips;
        is(E_WaveConditionType::CountSeconds, 99);
        waves.li_plots.emplace_back().dialogue = "here!";
        screen.said.clear();
        WaveManager::CheckWaves(1);
        EXPECT_EQ(screen.said.empty(), skips > 0) << skips;
    }
    storySkip = 0;
}

TEST_F(Waves, WhoComesWithABossStaysWithHim) {
    int pairs = 0;
    // gate is the key of the table here and hides the fixture's gate. Each pair is sent without
    // the rest of its wave.
    for (auto [gate, rows] : config().waves.entries())
        for (const sm_waves& row : rows) {
            if (!row.bossId2) continue;
            pairs++;
            fight.world->requests<WaveComponent>().push({.bossId = row.bossId, .bossId2 = row.bossId2});
            step(10);
            std::vector<int> alive;
            for (auto [self, monster] : fight.world->each<MonsterData>()) {
                if (!monster.isDie) alive.push_back(monster.monsterTypeID);
                // The removal is put off until the walk is over. Without it the next row would
                // count these bosses as its own.
                fight.world->later().destroy(self);
            }
            EXPECT_EQ(alive, (std::vector{row.bossId, row.bossId2})) << gate;
        }
    EXPECT_GT(pairs, 0);
}

// While a boss is fought no second passes in which the wave could be checked.
TEST_F(Waves, EndWithTheFallOfWhomTheyName) {
    constexpr int boss = 3106003, large = 2102003;
    struct {
        Text condition;
        int first, second;  // they fall one after the other
    } rows[] = {{"3:2102003", boss, large}, {"3:2102003", large, 0}, {"5:50", large, 0}};
    // In the first row the boss falls after 4 seconds, but the condition names the large one, who
    // falls after 7; the win must come within 8. In the last row one blow takes all hit points,
    // straight past the mark of 50.
    for (auto& row : rows) {
        startBattle();
        fight.isFightStarted = true;
        publish(side);
        waves.li = {
            {.waveId = 1, .bossId = row.first, .bossId2 = row.second, .condition = row.condition, .plots = "0,12,0"}};
        WaveManager::StartFight();
        for (int i = 0; i < 60 * 8 && !gate.ending; i++) {
            int falls = i == 60 * 4 ? row.first : i == 60 * 7 ? row.second : 0;
            for (auto [self, monster] : fight.world->each<MonsterData>())
                if (monster.monsterTypeID == falls) hurt(*fight.world, monster, monster.maxHP, {});
            updateBattle(1 / 60.0f);
        }
        EXPECT_TRUE(gate.ending && gate.ending->win) << row.condition << ' ' << row.first;
    }
}

TEST_F(Waves, LetTheirBossSpeakWhenHeIsHitNotWhenAnotherFalls) {
    waves.li = {{.waveId = 1, .bossId = moth, .condition = "3:1101001", .plots = "11,0,0"}};
    WaveManager::StartFight();
    // The order matters, since stories are counted over both turns: the fall of another must leave
    // 0, then the boss's hit points bring the first story and make it 1.
    for (auto type : {EventKillMonster, EventBossHp}) {
        fight.world->requests<EventAcceptorDataRequest>().push(
            {.type = type, .val = 1000, .id = type == EventBossHp ? moth : moth + 1, .num = 1});
        fight.world->playBack();
        applyResults(1);
        EXPECT_EQ(screen.stories.size(), type == EventBossHp);
    }
}

TEST_F(Waves, OfTheTowerEndAtTheirGoalAndShowHowNearItIs) {
    fight.GameMode = E_FightModel::Tower;
    struct {
        Text condition;
        int atFirst, seconds;  // shown when it begins, and after eight
        float bar;
    } rows[] = {{"1:10", 0, 8, 0.5f}, {"2:20", 20, 12, 0.6f}, {"4:60,1101001", 60, 52, 52 / 60.f}};
    // StartFight sets the clock back to 0 for each row. 1:10 counts kills, so its time runs up to
    // 8 and its bar is 5 of 10. The others count down: 20 - 8 = 12 of 20, and 60 - 8 = 52 of 60.
    for (auto& row : rows) {
        waves.li = {{.waveId = 1, .bossId = moth, .condition = row.condition, .plots = "0,0,0"},
                    {.waveId = 2, .bossId = moth, .condition = "4:60,1101001", .plots = "0,0,0"}};
        WaveManager::StartFight();
        EXPECT_EQ(screen.seconds, row.atFirst) << row.condition;
        WaveManager::OnKillMonster(moth + 1, 5);
        WaveManager::CheckWaves(8);
        EXPECT_EQ(screen.seconds, row.seconds) << row.condition;
        EXPECT_FLOAT_EQ(screen.bar, row.bar) << row.condition;
        EXPECT_EQ(waves.li.size(), 2u) << row.condition;
        // This ends whichever row is being tried: 5 + 6 kills pass 10, second 20 is the end of
        // 2:20, and 4 gets the monster it names.
        WaveManager::OnKillMonster(moth, 6);
        WaveManager::CheckWaves(20);
        EXPECT_EQ(waves.li.size(), 1u) << row.condition;
        EXPECT_EQ(screen.seconds, 60) << "of the next one";
    }
    // The wave left over began at 20 and has 60 seconds, so its time runs out at 80.
    WaveManager::CheckWaves(79);
    EXPECT_FALSE(gate.ending);
    WaveManager::CheckWaves(80);
    EXPECT_TRUE(gate.ending && !gate.ending->win) << "the boss's time is over";
}

TEST_F(Waves, OfTheTowerAreWonWithAWordUnlessTheNextBeginsWithABanner) {
    fight.GameMode = E_FightModel::Tower;
    waves.li = {{.waveId = 56, .condition = "2:9"},
                {.waveId = 57, .condition = "2:9"},
                {.waveId = 58, .condition = "2:9", .warning = 1}};
    WaveManager::StartFight();
    EXPECT_EQ(screen.layer, 0) << "the climb has only begun";
    // At 9 wave 56 is won and climbed gets 57. At 18 wave 57 is won too, but 58 has a warning, so
    // climbed isn't called and layer stays at 57.
    for (int seconds : {9, 18}) {
        WaveManager::CheckWaves(seconds);
        EXPECT_EQ(screen.layer, 57);
    }
}

TEST_F(Waves, OfTheTowerGoOnWhileABossFallsUnlessTheClimbEndsThere) {
    fight.GameMode = E_FightModel::Tower;
    for (bool ends : {false, true}) {
        // li holds a single wave in both turns, so it is finalWaveId that tells whether the climb
        // ends with it.
        waves.li = {{.waveId = 5, .bossId = moth, .condition = "4:60,1101001"}}, waves.finalWaveId = ends ? 5 : 6;
        WaveManager::StartFight();
        MonsterData& boss = spawn(moth, {5, 5, 0});
        boss.monsterType = Boss;
        hurt(*fight.world, boss, boss.maxHP, {});
        step(2);
        EXPECT_EQ(fight.lastBossFalls, ends) << "time would slow";
        EXPECT_EQ(fight.glance.left > 0, ends) << "the picture would leave the hero";
    }
}

TEST_F(Waves, SendTheirEventsAsOftenAndAsLikelyAsTheySay) {
    struct {
        int delay, repeat, chance, least, most;  // within a hundred seconds
    } rows[] = {{10000, 3, 0, 3, 3}, {30000, 9, 100, 3, 3}, {1000, 999, 30, 15, 45}};
    // delay is in milliseconds and chance in percent, where 0 means certain. 30000 fits three
    // times into 100 seconds, whatever repeat allows. At 30 percent about 30 of 100 tries succeed;
    // 15 to 45 leaves over three standard deviations on either side.
    for (auto& row : rows) {
        is(E_WaveConditionType::CountSeconds, 999);
        waves.li_events = {
            {{.monsterIds = {"1101001"}, .num = 1, .delay = row.delay, .chance = row.chance}, 0, row.repeat}};
        int sent = 0;
        for (int second = 1; second <= 100; second++) {
            WaveManager::CheckWaves(second);
            sent += int(taken<WaveEventItem>().size());
        }
        EXPECT_TRUE(sent >= row.least && sent <= row.most) << row.delay << ": " << sent;
    }
}

TEST_F(Waves, LayOutBoxesWithWhatTheirFightPays) {
    for (auto [mode, boxes, gold] : {std::tuple{E_FightModel::MainPlot, true, true},
                                     {E_FightModel::MainChallenge, true, false},
                                     {E_FightModel::Tower, false, false}}) {
        fight.GameMode = mode;
        is(E_WaveConditionType::CountSeconds, 99999);
        // The counter starts anew in each mode, or the boxes might not fall on even seconds. 200
        // layings give gold ample chance to show up where it is paid.
        waves.woodBoxCounter = 0, waves.woodBoxInterSecond = 2;
        bool coins = false;
        for (int second = 1; second <= 400; second++) {
            WaveManager::CheckWaves(second);
            auto laid = taken<WoodBoxWave>();
            EXPECT_EQ(!laid.empty(), boxes && second % 2 == 0) << int(mode);
            EXPECT_LE(laid.size(), 3u);
            for (const WoodBoxWave& box : laid) coins |= box.dropId >= Gold1 && box.dropId <= Gold3;
        }
        EXPECT_EQ(coins, gold) << int(mode);
    }
}

TEST_F(Waves, OfferAGoldMineOnlyWhereGoldIsPaidAndSetTheView) {
    World& world = *fight.world;
    for (auto mode : {E_FightModel::MainPlot, E_FightModel::MainChallenge}) {
        fight.GameMode = mode;
        world.requests<WaveComponent>().push({.cameraControl = 9, .mechanism = JinKuang});
        step(4);
        size_t mines = 0;
        for (auto [self, mine] : world.each<JiGuanData>()) mines++, world.later().destroy(self);
        EXPECT_EQ(mines, mode == E_FightModel::MainPlot ? 1u : 0u);
    }
    // The view glides to its new size: after 8 frames it is still below 8.5, and 240 frames later
    // it has arrived.
    EXPECT_LT(fight.self().view.size, 8.5f);
    step(4 * 60);
    EXPECT_NEAR(fight.self().view.size, 9, 0.01f);
}

// Args: seconds until the first time, seconds between two, then a number and what it is.
TEST_F(Waves, OfAGateLayPickupsAroundTheHeroAgainAndAgainOrOnce) {
    World& world = *fight.world;
    step(5);  // presents of the beginning
    // The first 50 frames end before the first second does, and 240 more bring the time to about
    // 4.8 seconds. A period of 2 lays 3 gems at 1 and at 3, so 6; a period of 0 lays them once.
    for (float period : {2.0f, 0.0f}) {
        for (auto [self, item] : world.each<DroppedItemData>()) world.later().destroy(self);
        Fixed16Floats args{{1, period, 3, ExpGem2}};
        // With no radius the hero gathers nothing, so the gems stay to be counted.
        fight.self().collectRadius = 0;
        world.later().make(EcsGateEvent{args, args[1]});
        step(50);
        EXPECT_FALSE(world.any<DroppedItemData>());
        step(60 * 4);
        int gems = 0;
        for (auto [self, item] : world.each<DroppedItemData>()) gems += item.itemType == ExpGem2;
        EXPECT_EQ(gems, period > 0 ? 6 : 3);
        // An event with a period would go on laying gems in the next turn.
        for (auto [self, event] : world.each<EcsGateEvent>()) world.later().destroy(self);
    }
}
