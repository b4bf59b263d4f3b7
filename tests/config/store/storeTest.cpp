/*
 * Sends small stores through pack and InitMsgp, then asks the global config() for rows. A loaded
 * store outlives its test, so each test that uses config() loads its own first. Reading the log
 * also empties it, so each check sees only what was written since the last one.
 */
#include "config/store/store.hpp"

#include <gtest/gtest.h>

#include "config/store/msgpack.hpp"
#include "engine/core/recordOps.hpp"
#include "tests/log.hpp"

namespace {
struct Gem {
    int id, level = 1;
};

void load(void (*fill)(GameConfigData&)) {
    GameConfigData all;
    fill(all);
    GameConfigData::InitMsgp(pack(all));
}
}  // namespace

TEST(Store, AnswersWithTheLoadedRowsAndReportsMisses) {
    HeardLog log(Level::warning);
    // A nil root gives no store to ask; a lookup then still answers with an empty row and logs one
    // line.
    GameConfigData::InitMsgp("\xc0");
    EXPECT_FALSE(GameConfigData::IsReady());
    EXPECT_EQ(config().monster[5].hp, 0);
    EXPECT_EQ(log.read(), "配置数据尚未初始化！\n");

    load([](GameConfigData& all) {
        for (int id : {30, 10, 20}) all.monster.add(id)->hp = id;
        all.equip_levelupgrade.add("1-2-3-4")->hpNum = 9;
        // The parts of a key are joined by a dash, so 101 and -1 make 101--1.
        all.plot.add("101--1")->resize(2);
    });
    EXPECT_TRUE(GameConfigData::IsReady());
    std::string order;
    for (auto& monster : config().monster) order += join(monster.hp, " ");
    EXPECT_EQ(order, "30 10 20 ");
    EXPECT_EQ(config().equip_levelupgrade(1, 2, 3, 4).hpNum, 9);
    EXPECT_EQ(config().plot(101, -1).size(), 2u);
    EXPECT_EQ(config().monster.find(5), nullptr);
    EXPECT_EQ(config().monster[0].hp, 0);
    EXPECT_EQ(log.read(), "") << "probes and key 0 are silent";

    // Key 0 is silent as a number, but four zeros form the text 0-0-0-0, which is reported like
    // the other misses.
    config().monster[5], config().waves[7], config().equip_levelupgrade(0, 0, 0, 0);
    EXPECT_EQ(log.read(), "未找到monster配置【5】\n未找到waves配置【7】\n未找到equip_levelupgrade配置【0-0-0-0】\n");
}

TEST(Store, RowsBeginAsTheirColumnsSay) { EXPECT_EQ(Table<Gem>().add(7)->level, 1); }

TEST(Store, IsReplacedWholeAndOnlyByAGoodFile) {
    load([](GameConfigData& all) { all.monster.add(1)->name = "狼", all.gem.add(1); });
    // Held across both loads: the first fails and must leave the row at its address, the second
    // swaps the store and must not free the old one.
    const sm_monster& wolf = config().monster[1];
    EXPECT_THROW(GameConfigData::InitMsgp("\x90"), BadData);
    EXPECT_EQ(&config().monster[1], &wolf);
    load([](GameConfigData& all) { all.monster.add(2)->name = "狐"; });
    EXPECT_EQ(config().monster.find(1), nullptr);
    EXPECT_TRUE(config().gem.empty());
    EXPECT_EQ(wolf.name, "狼") << "a fight or a window may still hold it";
}
