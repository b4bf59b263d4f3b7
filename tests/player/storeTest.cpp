/*
 * Checks how a player's items, gems, equipment, gates, tasks and hero cards follow from the design
 * tables. A test fills a Tables, load() hands its packed form to the config code, and the player's
 * records are then written directly and queried. The tests on Bag get a new set of tables and an
 * empty store each, and those that add rows of their own call load() again before they query.
 * Lists are compared as text through show(), so that one expected string fixes content, order and
 * number at once.
 */
#include <gtest/gtest.h>

#include "engine/core/recordOps.hpp"
#include "foundation/enums.hpp"
#include "player/gates.hpp"
#include "player/gemSet.hpp"
#include "player/heros.hpp"
#include "player/store.hpp"
#include "player/task.hpp"
#include "tests/player/tables.hpp"

namespace {
// An item with a uid is shown as "#52=2001,1 ", one without as "2001,4 ". The space after the last
// item belongs to the text, so expected strings end with it too.
std::string show(const Items& items) {
    std::string all;
    for (auto& item : items) all += (item.uid.empty() ? "" : "#" + item.uid + "=") + item.ToString() + " ";
    return all;
}
std::string show(const std::vector<Ins_Equip>& pieces) {
    std::string all;
    for (auto& piece : pieces) all += (piece.uid.empty() ? "x" + join(piece.typeId) : piece.uid) + " ";
    return all;
}

// The constructor loads its tables before each test, so rows and pieces of one test don't reach
// the next.
struct Bag : testing::Test {
    Tables t;
    Info_Store store;

    Bag() {
        t.globalsettings.GemQualName = "1:普通;2:精良;3:稀有";
        // Only some qualities have a name here. Those between borrow the nearest lower one and
        // count the distance: 6 is 紫 with "+2", 15 is 红 with "+4".
        t.globalsettings.equipQualName = "1:白;4:紫;7:橙;11:红;16:彩";
        t.globalsettings.XILianGemlNeedXILianStone = "5:301,2;6:301,4";
        t.add(t.equip_position, 1, sm_equip_position{.name = "武器"});
        t.add(t.item, 1001, sm_item{.typeId = 1001, .name = "石头", .desc = "硬", .quality = 2});
        t.add(t.item, 2001, sm_item{.typeId = 2001, .name = "宝石", .itemType = int(EnumItemType::Gem)});
        t.add(t.gem, 2001, sm_gem{.typeId = 2001, .position = 1, .qual = 2});
        // Stand-ins for pieces: quality 4 of positions 1 and 2.
        for (int id : {900401, 900402})
            t.add(t.item, id,
                  sm_item{.typeId = id, .itemType = int(EnumItemType::ComposeMaterial_Equip), .quality = 4});
        // 11 and 12 share position 1, while 11 and 21 share suit 1. This lets the tests tell "same
        // kind", "same position" and "same suit" apart. The item 31 gets its equipment row only in
        // the test that needs it.
        for (int id : {11, 12, 21, 31}) t.add(t.item, id, sm_item{.typeId = id, .itemType = int(EnumItemType::Equip)});
        t.add(t.equip, 11, sm_equip{.typeId = 11, .rarity = 1, .position = 1, .suitId = 1});
        t.add(t.equip, 12, sm_equip{.typeId = 12, .rarity = 2, .position = 1, .suitId = 2});
        t.add(t.equip, 21, sm_equip{.typeId = 21, .rarity = 1, .position = 2, .suitId = 1});
        t.add(t.equip_suit, 1, sm_equip_suit{.typeId = 1, .num = 2});
        t.add(t.equip_suit, 2, sm_equip_suit{.typeId = 2, .num = 2});
        // A condition reads as who counts, of which quality, and how many besides the piece
        // itself. "1,4,2" asks for two others of the same typeId at quality 4, "2,4,3" for three
        // others of the same position at quality 4. "2,15,9" is more than any test owns.
        for (int qual = 1; qual <= 16; qual++)
            t.add(t.equip_compose, qual,
                  sm_equip_compose{.qual = qual,
                                   .compose_condition = qual == 4                 ? "1,4,2"
                                                        : qual == 5 || qual == 16 ? "2,4,3"
                                                                                  : "2,15,9"});
        t.load();
    }
    // Keeps the map key and the piece's uid equal, which lookups by uid rely on. A second call
    // with the same uid overwrites these four fields and leaves the rest, such as gemSetSlot, as
    // they were.
    Ins_Equip& own(int uid, int typeId, int qual, int level = 1) {
        Ins_Equip& piece = store.equip[uid];
        piece.uid = std::to_string(uid), piece.typeId = typeId, piece.qual = qual, piece.level = level;
        return piece;
    }
};
}  // namespace

TEST_F(Bag, RewardTextsAreReadWholeOrNotAtAll) {
    struct {
        const char *text, *each, *summed;
    } rows[] = {
        {"", "", ""},
        {"  ", "", ""},
        {"1001,5;1001,3;2003,1", "1001,5 1001,3 2003,1 ", "1001,8 2003,1 "},
        {"2003,2;1001,1;2003,1", "2003,2 1001,1 2003,1 ", "2003,3 1001,1 "},
        {" 1001 , +5 ,7", "1001,5 ", "1001,5 "},
    };
    // Both readers accept blanks, a plus sign and a surplus third number. The zip variant adds up
    // equal ids at the place where the id came first: 2003,2 and 2003,1 become 2003,3 ahead of
    // 1001.
    for (auto [text, each, summed] : rows) {
        EXPECT_EQ(show(ParsItemContentStr(text)), each);
        EXPECT_EQ(show(ParsItemContentStr_zip(text)), summed);
    }
    // One bad entry spoils the whole text, even after good ones. A closing semicolon counts as an
    // empty entry, and 99999999999 doesn't fit into 32 bits.
    for (auto bad : {"1001,5;", "1001", ";", "1001,x", "1001,5;;2003,1", "1001,99999999999"}) {
        EXPECT_THROW(ParsItemContentStr(bad), BadData) << bad;
        EXPECT_THROW(ParsItemContentStr_zip(bad), BadData) << bad;
    }
    EXPECT_EQ(GetComposeMaterial(2, 4), 900402);
    EXPECT_EQ(GetComposeMaterial(4, 2), 0);
    EXPECT_EQ(show({*xiLianStone(6)}), "301,4 ");
    EXPECT_FALSE(xiLianStone(4));
}

TEST_F(Bag, ItemsAreNamed) {
    ItemVo stone{.typeId = 1001}, gem{.typeId = 2001};
    EXPECT_EQ(stone.name(), "石头");
    EXPECT_EQ(stone.description(), "硬");
    // The name is put together from the position's name, the quality's name in GemQualName and the
    // item's own name.
    EXPECT_EQ(gem.name(), "武器•精良宝石");
    // The item's row sets no quality, so the 2 can only come from the gem's row.
    EXPECT_EQ(gem.qual(), 2);
    struct {
        int qual;
        const char *step, *name;
    } rows[] = {{3, "", ""},      {4, "", "紫"},    {6, "+2", "紫"}, {7, "", "橙"},
                {10, "+3", "橙"}, {15, "+4", "红"}, {16, "", "彩"}};
    for (auto [qual, step, name] : rows) {
        Ins_Equip& piece = own(1, 11, qual);
        EXPECT_EQ(piece.qualAdd_num(), step) << qual;
        EXPECT_EQ(piece.qualName(), name) << qual;
    }
}

TEST_F(Bag, GemsStackByKindAndEffect) {
    t.add(t.predicate, 1,
          sm_predicate{.id = 1, .desc = "攻击+X", .actionType = "addAtk", .actionParam1 = "5", .uniqueKey = "a"});
    t.add(t.predicate, 2, sm_predicate{.id = 2, .actionType = "addHp", .uniqueKey = "b"});
    t.load();
    // 51, 53 and 54 get effect 1 and 52 gets effect 2. As 54 is then set into piece 1, two loose
    // gems of effect 1 remain to form a stack.
    for (int uid : {51, 52, 53, 54}) {
        Ins_Gem& gem = store.gemStore[uid];
        gem.uid = std::to_string(uid), gem.typeId = 2001, gem.predicateId = uid == 52 ? 2 : 1;
    }
    store.items[2001] = 4;
    own(1, 11, 4).gemSetSlot[1] = 54;

    std::vector<gemVo> loose = store.GetIns_Gems(E_EquipPositionNew::Weapon);
    ASSERT_EQ(loose.size(), 2u);
    EXPECT_EQ(loose[0].num, 2);
    EXPECT_EQ(loose[0].gem[1].uid, "53");
    EXPECT_EQ(loose[1].gem[0].uid, "52");
    EXPECT_TRUE(store.GetIns_Gems(E_EquipPositionNew::Shoes).empty());
    EXPECT_TRUE(store.isGemSetd(store.gemStore[54]) && !store.isGemSetd(store.gemStore[51]));

    // Unlike GetIns_Gems(), this lists the gem that is set as well, and each gem on its own: one
    // stack of 4 and four single gems.
    Items bag = store.GetStoreItems_All();
    EXPECT_EQ(show(bag), "2001,4 2001,1 2001,1 2001,1 2001,1 ") << "stacks first, gems of one effect together";
    EXPECT_EQ(bag[3].desc, "攻击+5");
    // The text lists uids of gems. The unknown 99 and the unreadable x are passed over, and the
    // repeated 52 counts twice.
    EXPECT_EQ(show(store.ParsItemContentStr_gem_zip("52,99,x,52")), "#52=2001,1 #52=2001,1 ");
    EXPECT_TRUE(store.ParsItemContentStr_gem_zip("").empty());
}

TEST_F(Bag, GemsOfOneBonusTellTheirSum) {
    t.add(t.gem_slotposition, 4, sm_gem_slotposition{.initNum_slot = 4});
    struct {
        int id;
        Text words, key;
    } rows[] = {{1, "攻击+X", "atk"}, {2, "受到的伤害-6%", "guard"}, {3, "受到的伤害-7%", "guard"}};
    for (auto& [id, words, key] : rows)
        t.add(t.predicate, id,
              sm_predicate{.id = id, .desc = words, .actionType = "addAtk", .actionParam1 = "5", .uniqueKey = key});
    t.load();
    Ins_Equip& piece = own(1, 11, 4);
    for (int effect : {1, 2, 3, 1}) {
        // The size is read before gemStore[uid] inserts, so the uids run from 1 to 4.
        int uid = int(store.gemStore.size()) + 1;
        store.gemStore[uid].predicateId = effect;
        piece.gemSetSlot[uid] = uid;
    }
    // The two gems of effect 1 fill the X with 5 + 5 = 10. The guard effects share a key too, but
    // their texts hold fixed numbers and no X, so both lines stay.
    EXPECT_EQ(GetGemPredicate(piece, store), (std::vector<std::string>{"攻击+10", "受到的伤害-6%", "受到的伤害-7%"}));
}

TEST_F(Bag, EquipmentIsOrderedAndCountedAsSets) {
    // 1 and 4 differ in nothing but their uid, which shows that ties end in ascending uid. 2 has
    // the higher rarity but a low level, so it changes its place from order to order.
    own(1, 11, 4, 3), own(2, 12, 4, 1), own(3, 21, 5, 1), own(4, 11, 4, 3), own(5, 11, 5, 9);
    struct {
        E_EquipSelecType order;
        const char* want;
    } rows[] = {{E_EquipSelecType::Qual, "5 3 2 1 4 "},
                {E_EquipSelecType::Position, "2 5 1 4 3 "},
                {E_EquipSelecType::TaoZhuang, "3 5 1 4 2 "},
                {E_EquipSelecType::Level, "5 1 4 2 3 "}};
    for (auto [order, want] : rows) EXPECT_EQ(show(store.GetIns_Equips(order)), want) << nameOf(order);

    using enum E_EquipPositionNew;
    // The glove's uid 99 belongs to no piece. It must neither count among the equipped ones nor be
    // reported as equipped.
    store.equipLocation = {{Weapon, 1}, {Helmet, 3}, {Shoes, 2}, {Glove, 99}};
    EXPECT_EQ(store.GetEquipeds().size(), 3u);
    EXPECT_TRUE(store.Equip_isEquipped(1) && !store.Equip_isEquipped(4) && !store.Equip_isEquipped(99));
    auto complete = store.Equip_Suit_All();
    ASSERT_EQ(complete.size(), 1u) << "of the other set a piece is missing";
    EXPECT_EQ(complete[0].typeId, 1);
    EXPECT_EQ(complete[0].cur, 2);
    // The preview isn't owned. Its suit still counts what is worn: piece 2 alone, so 1.
    Ins_Equip preview;
    preview.typeId = 12;
    EXPECT_EQ(store.Equip_Suit(preview).cur, 1);
}

TEST_F(Bag, QualityEffectsReplaceThoseOfTheirKind) {
    t.add(t.equip, 31, sm_equip{.typeId = 31, .qual_predicateId = "3,101;5,102;x;7,103;1,0"});
    for (int id : {101, 102, 103})
        t.add(t.predicate, id, sm_predicate{.id = id, .actionType = id == 102 ? "addHp" : "addAtk"});
    t.add(t.pet, 41, sm_pet{.fightSkillId = "1,11;5,12;5,13"});
    t.load();
    // An effect unlocks at its quality and pushes out an earlier one of the same actionType. At 7,
    // 103 replaces 101 as both are addAtk, and 102 stays. The entry x is ignored, and "1,0" names
    // no effect, so 2 yields nothing.
    for (auto [qual, want] : {std::pair{7, "102 103 "}, {5, "101 102 "}, {2, ""}}) {
        std::string ids;
        for (auto* effect : own(1, 31, qual).UnlockedPredicates()) ids += join(effect->id, ' ');
        EXPECT_EQ(ids, want) << qual;
    }
    // The highest quality reached decides, and of two entries for it the first wins: 5 gives 12
    // and not 13. Below the first entry there is no skill, hence 0.
    for (auto [qual, want] : {std::pair{5, 12}, {4, 11}, {0, 0}}) {
        Ins_Pet pet;
        pet.typeId = 41, pet.qual = qual;
        EXPECT_EQ(pet.skillId(), want) << qual;
    }
}

TEST_F(Bag, ComposingTakesTheRightMaterial) {
    own(1, 11, 4), own(2, 11, 4), own(3, 12, 4), own(4, 11, 5), own(5, 21, 4), own(6, 21, 9);
    auto can = [&](int uid) { return store.isCanCompose(store.equip[uid]); };
    EXPECT_FALSE(can(1)) << "one other of its kind";
    EXPECT_TRUE(can(4)) << "three others of its position";
    store.equip.erase(3);
    EXPECT_FALSE(can(4));
    store.items = {{900402, 3}, {900401, 2}};
    EXPECT_TRUE(can(4)) << "stand-in items replace two of them";
    EXPECT_EQ(show(store.equips_compose(store.equip[4])), "4 x900401 x900401 1 2 ");
    EXPECT_EQ(show(store.equips_noCompose(store.equip[4])), "x900402 x900402 x900402 5 6 ");
    EXPECT_EQ(show(store.equips_compose(store.equip[1])), "1 2 ");
    EXPECT_EQ(show(store.GetIns_Equips_Compose(E_EquipPositionNew::None)), "4 6 1 2 5 ") << "those that can rise first";
    EXPECT_EQ(show(store.Equip_Red_CanCompose(E_EquipPositionNew::Helmet)), "");

    auto stacks = store.GetEquip_ComposeMaterial_All(false);
    ASSERT_EQ(stacks.size(), 2u);
    EXPECT_EQ(stacks[0].count, 3);
    EXPECT_EQ(store.GetEquip_ComposeMaterial_All(true).size(), 5u);
    EXPECT_FALSE(store.isCanCompose(stacks[0]));
    Ins_Equip& top = own(7, 11, 16);  // the highest, whatever the table says
    EXPECT_TRUE(!store.isCanCompose(top) && store.equips_compose(top).empty() && store.equips_noCompose(top).empty());
}

TEST(Progress, GatesTasksAndCardsFollowTheTables) {
    Tables t;
    t.globalsettings.FirstGateId = 11000;
    for (auto [id, place, preview] :
         {std::tuple{11000, 0, 1}, {11001, 1, 0}, {11003, 3, 1}, {11002, 2, 1}, {11012, 2, 0}})
        t.add(t.gate, id, sm_gate{.gateId = id, .gateNum = place, .preview = preview});
    for (auto [id, day] : {std::pair{1, 3}, {2, 0}})
        t.add(t.activeTask, id,
              sm_activeTask{.id = id, .day = day, .type = id, .prizes = "7,1", .activePoint = "5,20", .gotoType = 4});
    t.add(t.item, 88, sm_item{.typeId = 88, .itemType = int(EnumItemType::RoleCard)});
    t.add(t.hero, 5, sm_hero{.id = 5, .roleCard = 88});
    t.load();

    Info_Gates gates;
    EXPECT_EQ(gates.maxPassGateId(), 0);
    EXPECT_EQ(gates.GetPreviewGateId(), 11003);
    // 11000 is on record but not passed, so IsFirstFight() holds although later gates are passed.
    // 11012 and 11002 share place 2, and 11012 wins because it was entered first.
    for (int id : {11000, 11012, 11002, 11001})
        gates.GateList[id] = {.GateId = id, .MaxSeconds = 300, .pass = id != 11000};
    EXPECT_EQ(gates.maxPassGateNumId(), 2);
    EXPECT_EQ(gates.maxPassGateId(), 11012) << "the first of two at one place";
    EXPECT_TRUE(gates.IsFirstFight());
    struct {
        int gate, seconds;
        bool want;
    } rows[] = {{11000, 300, true}, {11000, 301, false}, {11001, 1999999999, true}, {7, 0, false}};
    for (auto [gate, seconds, want] : rows) EXPECT_EQ(gates.isExistGateTs(gate, seconds), want) << gate;

    Info_Task tasks;
    for (auto [uid, type, state] : {std::tuple{1, 2, 4}, {2, 2, 2}, {3, 2, 3}, {4, 1, 2}})
        tasks.activeTaskInfo[uid] = {.uid = uid, .typeId = type, .state = state};
    // State 3 comes first, then 2, then 4. Only the task in state 2 still leads somewhere, and the
    // reward names the activity points before the prizes.
    auto daily = tasks.ActiveTask_Sorted(2, 9);
    ASSERT_EQ(daily.size(), 3u);
    EXPECT_EQ(daily[0].uid, 3);
    EXPECT_EQ(daily[1].uid, 2);
    EXPECT_EQ(daily[0].gotoType(), 0);
    EXPECT_EQ(daily[1].gotoType(), 4);
    EXPECT_EQ(show(daily[0].reward()), "5,20 7,1 ");
    // The row of type 1 belongs to day 3, so day 2 shows nothing. Type 2 has day 0 and appeared on
    // day 9.
    EXPECT_TRUE(tasks.ActiveTask_Sorted(1, 2).empty());

    Info_Heros heroes;
    // Owning the hero isn't enough: the card counts as used for unlocking only once the hero is in
    // roleCardUnlockHeroList.
    heroes.Dic[5] = {.Id = 5};
    EXPECT_FALSE(heroes.GetRoleCardUnlockHero({.typeId = 88}));
    heroes.roleCardUnlockHeroList = {5};
    EXPECT_TRUE(heroes.GetRoleCardUnlockHero({.typeId = 88}));
}
