// Walks the design tables as the game gets them: what is added later is covered on arrival.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "battle/kinds.hpp"
#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/files.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/functions.hpp"
#include "foundation/predicates.hpp"
#include "foundation/taskCmd.hpp"
#include "tests/folder.hpp"

namespace {
// Helpers for walking the tables. They report with EXPECT, so one run lists many faults, and by is
// the id of the row that is put into the message.
class Content : public testing::Test {
protected:
    // The tables are loaded once for the whole suite. That works because the tests read them
    // through a const reference and leave them as they are.
    static void SetUpTestSuite() { loadDesignTables(); }
    const GameConfigData& all = config();

    // Every item of a list can be read.
    template <class Item, char separator, char between>
    void whole(const ListText<Item, separator, between>& list) {
        // all() skips what it can't read while split counts every piece, so a bad item shows as a
        // difference: 1,x,3 has two readable items but three pieces. The empty text is counted as
        // 0 without split.
        EXPECT_EQ(list.all().size(), list.empty() ? 0 : split(list, separator).size()) << list;
    }
    void whole(const Groups& lists) {
        for (std::string_view list : lists) whole(Ints(Text(list)));
    }
    // False when the type is none of these lists.
    template <class... Lists>
    bool isWhole(const Type& type, const Text& words) {
        // Types are told apart by the address of their description. The first match ends the
        // search, and the comma turns the void result of whole into true: a list with a bad item
        // is still of a known type, and whole has already reported the item.
        return ((&type == &typeOf<Lists> && (whole(Lists(words)), true)) || ...);
    }
    // Those of all tables. What fails is reported with its column.
    template <class Visit>
    void eachText(Visit visit) {
        // Columns are reached by their offsets within the row, so a column added to a table is
        // visited without a change here.
        auto row = [&](const Type& type, const void* at) {
            for (const Field& column : *type.members) {
                if (column.type->kind != Kind::text) continue;
                auto& words = *reinterpret_cast<const Text*>(static_cast<const char*>(at) + column.offset);
                // The trace lasts until the end of this turn of the loop, so a visitor's checks
                // get the column's name only while visit is running.
                SCOPED_TRACE(join(type.members->name, '.', column.name, ": ", words));
                visit(column, words);
            }
        };
        for (const Field& table : gameConfig) {
            const void* at = reinterpret_cast<const char*>(&all) + table.offset;
            // Some members of the configuration are a single row, not a table. They are read like
            // a row, and then the next line passes over them.
            if (table.type->kind == Kind::record) row(*table.type, at);
            if (table.type->kind != Kind::table) continue;
            eachElement(*table.type, at, [&](auto, const void* element) {
                const Type& type = *table.type->element;
                // Elements that aren't rows are groups of rows under one key, so the walk goes one
                // level deeper. Without this their texts would go unchecked.
                if (type.kind == Kind::record) return row(type, element);
                eachElement(type, element, [&](auto, const void* inner) { row(*type.element, inner); });
            });
        }
    }
    // A row names others, by their ids. 0 names none.
    template <class Table>
    void named(const Table& table, int id, int by) {
        EXPECT_TRUE(!id || table.find(id)) << by << " names " << id;
    }
    template <class Table>
    void namedAll(const Table& table, const Ints& ids, int by) {
        // An unreadable item is missing from the loop below, so it has to be reported before the
        // ids are looked up.
        whole(ids);
        for (int id : ids) named(table, id, by);
    }
    // For pairs it is the second number that names a row; the first is ignored.
    template <class Table>
    void namedAll(const Table& table, const Pairs& second, int by) {
        whole(second);
        for (auto [_, id] : second) named(table, id, by);
    }
    // least is the smallest count allowed: 1 for rewards, so that nobody is given nothing, and 0
    // where a price may be free.
    void items(std::string_view reward, int by, int least = 1) {
        Pairs list{Text(reward)};
        whole(list);
        for (auto [item, count] : list) {
            named(all.item, item, by);
            EXPECT_GE(count, least) << by;
        }
    }
    // Without its row a function stays hidden for ever, and nothing else tells why.
    template <class Enum, class Table>
    void everyOne(const Table& table) {
        // Goes on until a number has no name. The enum must therefore run from 1 without gaps, or
        // the functions after a gap would not be looked at.
        for (int id = 1; !nameOf(Enum(id)).empty(); id++)
            EXPECT_TRUE(table.find(id)) << nameOf(Enum(id)) << " has no row in content/tables/system.cpp";
    }
    template <class Enum>
    void known(std::string_view name, int by) {
        // The leading colons reach the global function, which the member of the same name would
        // hide.
        EXPECT_TRUE(::named<Enum>(name)) << by << ": " << name;
    }
};
}  // namespace

TEST_F(Content, WhatSkillsAndEffectsNameIsThere) {
    std::set<int> types;
    // Types are gathered in a pass of their own, because composeSkill may name a type whose rows
    // come later.
    for (const sm_skills& row : all.skills) types.insert(row.typeId);
    for (const sm_skills& row : all.skills) {
        // The last three digits are left for the level: 6011003 / 1000 is 6011. An id outside this
        // pattern would belong to another type by its number than by its row.
        EXPECT_EQ(row.skillId / 1000, row.typeId);
        named(all.skills, row.next, row.skillId);
        namedAll(all.skills, row.extraSkillId, row.skillId);
        namedAll(all.predicate, row.predicates, row.skillId);
        for (int type : row.composeSkill) EXPECT_TRUE(types.contains(type)) << row.skillId;
        for (auto [buff, percent] : row.buffId) named(all.buff, buff, row.skillId);
        if (!row.bullet_hitType.empty()) known<EF_BulletHitType>(row.bullet_hitType, row.skillId);
    }
    for (int id : {8001001, 8002001}) EXPECT_EQ(all.skills[id].skillType, int(E_SkillType::Immediate));

    // A type can have a known name and still do nothing. When code for one of these is written,
    // its name has to leave this list before a row may use it.
    auto unread = split(
        "andHp,addHpRecover,addModerate,mulModerate,mulBulletSize,mulExpGainByLevel,mulAtkRangeByLevel,"
        "mulCoolTimeByLevel,mulBulletSpeedByLevel,releaseSkillOnKillNumber,mulDamageOnMonster,"
        "gateBuff_MulPlayerGainExpGold,gateBuff_MonsterNoRepulse,gateBuff_DoubleBoss,gateBuff_Darkness",
        ',');
    for (const sm_predicate& row : all.predicate) {
        known<E_PredicateActionType>(row.actionType, row.id);
        EXPECT_FALSE(contains(unread, row.actionType)) << row.id << ": no code does " << row.actionType;
        whole(Ints(row.positions));
    }
    for (const sm_buff& row : all.buff) {
        known<E_BuffTagetType>(row.attachTarget, row.id);
        known<E_BuffEffectType>(row.actionType, row.id);
        if (!row.displayType.empty()) known<E_BuffDisplayType>(row.displayType, row.id);
        // For this type the first parameter is the id of a predicate and not an amount, so it is
        // cut to a whole number and looked up.
        if (row.actionType == "variable") named(all.predicate, int(row.actionParam1), row.id);
    }
}

TEST_F(Content, EveryGateCanBeFoughtToItsEnd) {
    ASSERT_TRUE(all.waves.find(1)) << "serves every gate without waves of its own";
    for (const sm_gate& row : all.gate) {
        int id = row.gateId;
        for (const Ints& challenge : {row.tz_predicates1, row.tz_predicates2, row.tz_predicates3})
            namedAll(all.predicate, challenge, id);
        for (const Text& reward : {row.reward_win, row.first_reward1, row.first_reward2, row.first_reward3,
                                   row.tz_reward1, row.tz_reward2, row.tz_reward3})
            items(reward, id);
        whole(row.mapDecorations);
        // There must be a price for each revival that a gate allows: a limit of 3 needs at least
        // three entries in Relive_cost.
        EXPECT_GE(Ints(all.globalsettings.Relive_cost).all().size(), size_t(row.reliveLimit));
    }
    for (auto& [gate, waves] : all.waves.entries()) {
        for (const sm_waves& wave : waves) {
            auto where = testing::Message() << gate << " wave " << wave.waveId;
            // What one filling gives must reach the least number, or monsters never come one by one.
            int wanted = 0, shares = 0;
            // Each product is cut to a whole number by itself, so the shares must divide minnum
            // evenly. With minnum 10, 50 and 50 give 5 + 5; 33 and 67 give only 3 + 6 = 9 and
            // fail, although they add up to a hundred.
            for (auto [monster, percent] : Chances(wave.monsterIds)) {
                named(all.monster, monster, gate);
                wanted += int(float(percent) / 100 * float(wave.minnum));
                shares += percent;
            }
            EXPECT_EQ(wanted, wave.minnum) << where;
            if (!wave.monsterIds.empty()) {  // else it is for gathering what fell
                EXPECT_EQ(shares, 100) << where;
                EXPECT_GT(wave.maxnum, wave.minnum) << where;
            }
            EXPECT_GT(wave.frequency, 0) << where;
            EXPECT_GT(wave.cameraControl, 0) << where;
            EXPECT_EQ(wave.plots.all().size(), 3u) << where;
            if (wave.warning && all.monster[wave.bossId].monsterType == Boss)
                EXPECT_EQ(wave.warning, 2) << where << " announces its boss as a horde";
            // Stories are kept under the gate and the stage joined by a dash; stage 0 stands for
            // no story and needs no row.
            for (int stage : wave.plots) EXPECT_TRUE(!stage || all.plot.find(join(gate, '-', stage))) << where;
            named(all.monster, wave.bossId, gate);
            named(all.monster, wave.bossId2, gate);
            namedAll(all.wave_event, wave.events, gate);
            items(wave.rewards, gate);

            auto condition = split(wave.condition, ':');
            // An ASSERT and not an EXPECT, because the second part is read on the next lines. A
            // failure here leaves the test, so later waves aren't looked at in that run.
            ASSERT_EQ(condition.size(), 2u) << where << " never ends";
            Ints values{Text(condition[1])};
            if (wave.isBianshen == FirstForm) EXPECT_EQ(condition[0], "5") << where << " holds his hit points for ever";
            // Where the monster stands depends on the kind: 3 has it first, 4 has it after the
            // seconds, as in 4:60,1101001. at() throws when a value is missing, which fails the
            // test rather than reading past the end.
            switch (number<int>(condition[0])) {
                case 3:
                    named(all.monster, values.all().at(0), gate);
                    break;
                case 4:
                    named(all.monster, values.all().at(1), gate);
                    break;
                case 5:  // his hit points are told only of a large one
                    // The type has to lie between BigMonster and Boss. The case then falls
                    // through, since its percentage must be above 0 just like the kills of 1 and
                    // the seconds of 2.
                    EXPECT_GE(all.monster[wave.bossId].monsterType, BigMonster) << where;
                    EXPECT_LE(all.monster[wave.bossId].monsterType, Boss) << where;
                    [[fallthrough]];
                case 1:
                case 2:
                    EXPECT_GT(values.all().at(0), 0) << where;
                    break;
                default:
                    ADD_FAILURE() << where << ": " << wave.condition;
            }
        }
    }
    for (const sm_wave_event& row : all.wave_event) namedAll(all.monster, row.monsterIds, row.eventId);
}

TEST_F(Content, MonstersKnowWhatTheyDropAndDo) {
    for (const sm_monster& row : all.monster) {
        namedAll(all.monster_Skill, Ints(row.skill), row.id);
        // A drop has its ids before the first colon, several of them joined by underscores: 7_8:50
        // names both 7 and 8. What follows the colon isn't checked here.
        for (std::string_view drop : split(row.droplist, ','))
            for (std::string_view id : split(split(drop, ':')[0], '_')) {
                if (id.empty()) continue;  // what a duel sends drops nothing
                int item = number<int>(id);
                // The id alone doesn't tell its kind, so a row in one of the three tables is
                // enough.
                EXPECT_TRUE(all.battleItem.find(item) || all.battleBox.find(item) || all.item.find(item))
                    << row.id << ": " << drop;
            }
    }
    for (const sm_monster_Skill& row : all.monster_Skill) {
        named(all.monster_Skill, row.subSkill, row.skillId);
        if (!row.bullet_hitType.empty()) known<EF_BulletHitType>(row.bullet_hitType, row.skillId);
    }
    // These kinds are asked for by fixed numbers, so they are checked even if no monster drops
    // them.
    for (int kind = 1; kind <= 13; kind++) EXPECT_TRUE(all.battleItem.find(kind)) << kind;
    for (int kind : {101, 102, 103, 301}) EXPECT_TRUE(all.battleBox.find(kind)) << kind;
}

// Composing tells where a missing piece comes from.
TEST_F(Content, EachBossLeavesWhatTheWordsSay) {
    std::map<int, int> gates;  // by position, the last one: it leaves the best piece
    for (const sm_gate& gate : all.gate) {
        // Gates without a place in the story are passed over, as are those without waves of their
        // own.
        if (gate.gateNum < 1 || !all.waves.find(gate.gateId)) continue;
        std::set<int> positions;
        for (const sm_waves& wave : *all.waves.find(gate.gateId)) {
            if (all.monster[wave.bossId].monsterType != Boss) continue;
            // Drops that aren't equipment find no row and are ignored. Several pieces may drop as
            // long as they share one position, since the set keeps each position once.
            for (std::string_view drop : split(all.monster[wave.bossId].droplist, ','))
                if (const sm_equip* piece = all.equip.find(number<int>(split(drop, ':')[0])))
                    positions.insert(piece->position);
        }
        EXPECT_EQ(positions.size(), 1u) << gate.gateName;
        // A later gate overwrites an earlier one with the same position, so the order of the gate
        // table decides which number the words must give.
        for (int position : positions) gates[position] = gate.gateNum;
    }
    for (const sm_equip_position& row : all.equip_position) {
        // The whole sentence is built again from the gate's number and the name, so moving a boss
        // to another gate means changing this text too. A position that no gate leaves gets 0 and
        // fails.
        EXPECT_EQ(row.desc, join("去第", gates[row.id], "关攒", row.name));
        EXPECT_EQ(row.position, gates[row.id]);
    }
}

TEST_F(Content, LevelsHaveNoGaps) {
    int level = 0, total = 0;
    // requiredExp is a running sum that includes the row's own needExp: needs of 10 and 20 ask for
    // 10 and then 30. Rows must stand in the order of their levels.
    for (const sm_gate_levelexp& row : all.gate_levelexp) {
        EXPECT_EQ(row.level, ++level);
        EXPECT_EQ(row.requiredExp, total += row.needExp);
    }
    EXPECT_EQ(level, 99);

    level = 0;
    for (const sm_player_level& row : all.player_level) EXPECT_EQ(row.level, ++level), items(row.reward, level);

    std::map<std::tuple<int, int, int>, int> pieces;  // rarity, quality, position
    // Each kind of piece has a counter of its own, so its levels must come as 1, 2, 3, though rows
    // of other pieces may stand between them.
    for (const sm_equip_levelupgrade& row : all.equip_levelupgrade)
        EXPECT_EQ(row.level, ++pieces[std::tuple(row.rarity, row.qual, row.posId)]);
    for (auto& [piece, levels] : pieces) {
        auto [rarity, quality, position] = piece;
        EXPECT_EQ(GetMaxLevel(rarity, quality, position), levels);
        EXPECT_TRUE(all.equip_power.find(join(rarity, '-', quality, '-', position)));
        // Composing keeps the level of a piece.
        EXPECT_GE(levels, GetMaxLevel(rarity, quality - 1, position));
    }

    std::map<int, int> heroes;
    // Every hero needs a row for each star from 1 upwards, in this order; the next line makes sure
    // that they reach 5.
    for (const sm_hero& row : all.hero) EXPECT_EQ(row.starLv, ++heroes[row.typeID]);
    for (auto& [type, stars] : heroes) EXPECT_EQ(stars, 5) << type;
}

TEST_F(Content, TheLotteriesOfAFightHaveOneThreeOrFivePrizes) {
    // The prizes are drawn by chance, so one look would prove little; a thousand also meet rare
    // outcomes. ASSERT stops at the first wrong number so that it isn't reported over and over.
    for (int i = 0; i < 1000; i++)
        for (int prizes : {int(GetGoldBoxBoomItems(all.battleBox[GoldBox]).size()),
                           GetSkillBoxBoomIds(all.battleBox[SkillBox]).skillNum})
            ASSERT_TRUE(prizes == 1 || prizes == 3 || prizes == 5) << prizes;
}

TEST_F(Content, WhatPlayersOwnIsThere) {
    for (const sm_hero& row : all.hero) {
        named(all.skills, row.skillId, row.id);
        named(all.skills, row.specific_skillId, row.id);
        namedAll(all.predicate, row.special_predicate, row.id);
        items(row.heroDebris_need, row.id);
        named(all.item, row.roleCard, row.id);
    }
    for (const sm_equip& row : all.equip) {
        named(all.item, row.typeId, row.typeId);
        named(all.equip_suit, row.suitId, row.typeId);
        namedAll(all.predicate, row.qual_predicateId, row.typeId);
    }
    for (const sm_equip_suit& row : all.equip_suit) namedAll(all.predicate, Ints(row.effect), row.typeId);
    for (int position = 1; position <= 6; position++)
        named(all.item, all.equip_position[position].costTuzhiId, position);
    for (int quality = 1; quality <= 15; quality++)
        EXPECT_EQ(all.equip_compose[quality].compose_condition.all().size(), 3u);
    for (const sm_gem& row : all.gem) {
        named(all.item, row.typeId, row.typeId);
        // A gem either can't be composed, and then has no list, or names exactly three numbers.
        EXPECT_EQ(row.synthesis.all().size(), row.synthesis.empty() ? 0u : 3u) << row.typeId;
    }
    for (const sm_gem_slotposition& row : all.gem_slotposition) {
        // One price for each slot that can be bought; with fewer, the last slots would have none.
        EXPECT_EQ(row.cost.all().size(), size_t(row.buyNum_slot));
        items(row.cost, row.qual);
    }
    for (const sm_evolve& row : all.evolve) {
        named(all.predicate, row.predicateId, row.typeId);
        named(all.predicate, row.specificPredicateId, row.typeId);
        items(row.specificEvolveCost, row.typeId);
    }
}

TEST_F(Content, TheLobbyFindsEveryFunction) {
    // These enums are walked to their end, so a function added there fails here until it has a
    // row.
    everyOne<E_FunUnlockType>(all.fun_unlock);
    everyOne<E_SubFunUnlockType>(all.subfun_unlock);
    for (int fault : {303, 408, 1002, 1021, 1802}) EXPECT_TRUE(all.errmsg.find(fault)) << fault;
    named(all.gate, all.globalsettings.FirstGateId, 0);
    named(all.gate, all.globalsettings.TowerGateId, 0);
    EXPECT_TRUE(readNumber<int64_t>(all.ver));
}

// An item with a wrong separator is skipped without a word: a skill, say, does nothing.
TEST_F(Content, EveryItemOfEveryListCanBeRead) {
    eachText([&](const Field& column, const Text& words) {
        // Plain text may hold anything and is let through. A new kind of list fails until it is
        // added to these types, so none can slip by unread.
        bool known = column.type == &typeOf<Text> ||
                     isWhole<Ints, Floats, Words, UnderscoreInts, Pairs, FloatPairs, Shares, Chances, Labels, Groups>(
                         *column.type, words);
        EXPECT_TRUE(known) << "another kind of list";
    });
}

TEST_F(Content, EveryPriceAndRewardIsAListOfItems) {
    auto priceOrReward = [](std::string_view column) {
        // Only the beginning of a name is compared, so reward_win counts as a reward. A name such
        // as first_reward1 doesn't match; those of gates are checked together with the gates.
        for (auto word : {"reward", "prizes", "cost", "activePoint", "daily_reward", "buy_reward"})
            if (column.starts_with(word)) return true;
        return false;
    };
    int texts = 0;
    eachText([&](const Field& column, const Text& words) {
        if (!priceOrReward(column.name)) return;
        // No id is at hand, so 0 is passed; the trace set by eachText names the column instead.
        items(words, 0, column.name.starts_with("cost") ? 0 : 1);  // something may be free
        texts++;
    });
    // Guards the match by name: if columns were renamed, the visitor would find nothing and the
    // test would pass without checking.
    EXPECT_GT(texts, 500);
}

TEST_F(Content, ShelvesAndActivitiesHaveTheRowsThatTheirWindowsPlace) {
    auto boxes = [&](int from, int to) {
        // type is a range here: one shelf takes boxes of types 1 and 2, the other those of 3 and
        // 4.
        return std::ranges::count_if(all.shop_box, [=](auto& row) { return row.type >= from && row.type <= to; });
    };
    EXPECT_EQ(boxes(1, 2), 2);
    EXPECT_EQ(boxes(3, 4), 2);
    EXPECT_EQ(all.shop_supply.size(), 2u);
    EXPECT_EQ(all.shop_gold.size(), 3u);
    EXPECT_EQ(all.shop_cash.size(), 6u);
    EXPECT_EQ(all.shop_monthcard.size(), 2u);
    EXPECT_GE(all.shop_junbei.size(), 1u);
    EXPECT_TRUE(all.shop_daily.find(10001));
    EXPECT_GE(all.shop_daily.size(), 6u);
    for (int pass : {8009, 8010, 8011}) EXPECT_GT(all.shop[pass].price, 0);
    // What a button says is what the order costs.
    for (const sm_shop_cash& pack : all.shop_cash) EXPECT_EQ(pack.price, all.shop[8000 + pack.typeId].price);
    // Orders are found by an offset from typeId: packs count from 8000 and cards from 8006. With
    // six packs numbered from 1, the first card is 8007, so a seventh pack would take a card's
    // place.
    for (const sm_shop_monthcard& card : all.shop_monthcard) EXPECT_EQ(card.price, all.shop[8006 + card.typeId].price);

    double chance = 0;
    // Position 0 marks the prizes on the wheel. There must be 12 of them, while the chances below
    // are added up over all rows, with a small tolerance for rounding.
    auto onWheel = [](auto& row) { return row.position == 0; };
    EXPECT_EQ(std::ranges::count_if(all.activity_lottery_tree, onWheel), 12);
    for (const sm_activity_lottery_tree& row : all.activity_lottery_tree) chance += row.per;
    EXPECT_NEAR(chance, 1, 1e-9);
    for (int line = 0; line < 12; line++) {
        auto cards = all.activity_flipCardLottery_lineIds[line].cardIds.all();
        EXPECT_EQ(cards.size(), 5u) << line;
        for (int card : cards) EXPECT_TRUE(card >= 1 && card <= 25) << card;
    }
    namedAll(all.skills, all.glc2.guide_skillids, 0);
    // The guide points at a card that the first level-up has.
    EXPECT_EQ(all.guide["1-1"].guidParameter, all.skills[*all.glc2.guide_skillids.begin()].name);
    for (int days : {2, 4, 6, 8, 10, 20, 30, 40, 50, 60}) EXPECT_TRUE(all.active_day7_accumulate.find(days)) << days;
    for (const sm_firstrecharge_reward& row : all.firstrecharge_reward) EXPECT_EQ(row.reward.all().size(), 2u);
    EXPECT_EQ(sm_activepointreward::GetTypePointList(Enum_ActiveType::happy_Day7).size(), 8u);
    EXPECT_EQ(sm_activepointreward::GetTypePointList(Enum_ActiveType::DailyTask).size(), 5u);
    EXPECT_EQ(sm_activepointreward::GetTypePointList(Enum_ActiveType::weekTask).size(), 5u);
    // The key in one table and the type in the other say the same thing twice; they must agree, or
    // a step would count for another pass.
    for (auto& [pass, steps] : all.activity_battlepass_type.entries())
        for (auto& step : steps) EXPECT_EQ(all.activity_battlepass[step.id].type, pass);
    for (const sm_worldboss_turnnum& round : all.worldboss_turnnum) {
        named(all.gate, round.gateId, round.turnId);
        EXPECT_TRUE(all.monster.find(round.bossId));
        EXPECT_TRUE(all.worldboss_demagereward.find(round.orderId));
    }
}

// Who wears the best equipment there is can't raise its level any more.
TEST_F(Content, TheBoxesOfTasksOpenWithoutLevelsOfEquipment) {
    for (auto [tasks, boxes] : {std::pair(Enum_TaskType::DailyTask, Enum_ActiveType::DailyTask),
                                std::pair(Enum_TaskType::WeekTask, Enum_ActiveType::weekTask)}) {
        // Compares what the tasks can give in total with the points that the dearest box asks for.
        // Tasks that raise equipment are left out of the sum, so the others alone must be enough.
        int points = 0, last = 0;
        for (const sm_activeTask& task : all.activeTask)
            if (task.type == int(tasks) && task.cmd != int(E_TaskCmd::EquipUpgrade))
                for (auto [_, count] : task.activePoint) points += count;
        for (const sm_activepointreward& box : all.activepointreward)
            if (box.type == int(boxes)) last = std::max(last, box.pointId);
        EXPECT_GE(points, last) << nameOf(tasks);
    }
}

// Players own things of the version that was published last, or stand at its rows. A row may change, its key must stay:
// published.msgp is the packed file of that version, and is replaced with each one.
TEST_F(Content, KeepsWhatPlayersOwnOfThePublishedVersion) {
    // value() throws when the file can't be read, so a missing file fails the test and isn't taken
    // for an empty version.
    const ConfigFile published(gunzipped(readFile(projectFolder() + "tests/config/published.msgp").value()));
    // Each name is struck off when its table is met. Whatever is left at the end is a table that
    // was renamed or removed, or a name misspelt here.
    std::set<std::string_view> owned{
        "item",   "equip", "equip_levelupgrade", "equip_position", "gem",        "hero",           "gate",
        "evolve", "pet",   "pet_levelupgrade",   "player_level",   "activeTask", "pet_area_level", "predicate",
        "shop"};
    for (const Field& field : gameConfig) {
        if (!owned.erase(field.name)) continue;
        // Both versions are held in the same structure, so one offset finds the table in either of
        // them.
        auto table = [&](const GameConfigData& of) { return reinterpret_cast<const char*>(&of) + field.offset; };
        // A table that came out empty would have no keys to look for, and the loop below would
        // pass without a check.
        EXPECT_GT(field.type->count(table(published.data)), 0u) << field.name;
        // The walk goes over the published rows and looks for each key in today's tables. Rows
        // that are new today aren't visited and may be added freely.
        eachElement(*field.type, table(published.data), [&](const void* key, const void*) {
            std::string name;
            printValue(name, *field.type->key, key);
            EXPECT_TRUE(field.type->find(const_cast<char*>(table(all)), key)) << field.name << ' ' << name;
        });
    }
    // The message is built only on failure, when there is a first element to name.
    EXPECT_TRUE(owned.empty()) << *owned.begin();
    // For predicates the key isn't enough: a gem that is owned keeps pointing at the id, so
    // uniqueKey must stay the same too.
    for (const sm_predicate& effect : published.data.predicate)
        EXPECT_EQ(all.predicate[effect.id].uniqueKey, effect.uniqueKey) << "gems have another bonus: " << effect.id;
}
