// Equipment, gems and heroes with the local server, over the real transport.
#include <gtest/gtest.h>

#include "content/tables/items.hpp"
#include "engine/core/contains.hpp"
#include "foundation/eventManager.hpp"
#include "net/heroProxy.hpp"
#include "net/storeProxy.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "player/heroView.hpp"
#include "tests/net/cutReplies.hpp"
#include "tests/net/online.hpp"

using namespace StoreProxy;

namespace {
// Since the fixture cuts off first replies, the commands in these tests also show that a
// repetition costs and gives nothing more.
struct Equipment : SignedIn {
    // Returns 0 if the player has no such piece, so the result can be tested like a bool. With
    // several, the last one in the map's order wins.
    int piece(int typeId) {  // the latest one
        int uid = 0;
        for (auto& [each, owned] : me.store.equip)
            if (owned.typeId == typeId) uid = each;
        return uid;
    }
    // The piece must exist, as the result of the search isn't checked. Tests call this anew after
    // a command instead of holding on to the reference.
    const Ins_Equip& at(int uid) { return *me.store.equip.find(uid); }
};
// Set 1, position 1 (the weapon), quality 4.
constexpr int sword = equipment(1, 1, 4, 1);

int gained = 0;  // fight power, from the events that windows get
// Adds up the changes, so it doesn't matter whether one action is told in one event or several.
void hearPower(const FightPowerChangedEvent& change) { gained += change.ChangedValue(); }
}  // namespace

TEST_F(Equipment, LevelsAreWhatTheyCostAndComeBack) {
    find({{.count = 1, .typeId = sword}, {.count = 9, .typeId = blueprint(1)}, {.count = 5000, .typeId = gold}});
    // Taken after the pickups and before anything is spent or worn, because the test later
    // compares with exactly these values.
    int uid = piece(sword), coins = me.baseInfo.gold, power = me.FightPower();
    EventManager::Instance().Subscribe<&hearPower>();
    gained = 0;
    ASSERT_TRUE(resultOf(Equiped(uid)));
    // Listeners are served from update(), which no game loop calls here.
    for (int frame = 0; frame < 2; frame++) EventManager::Instance().update(0);
    EXPECT_GT(gained, 0);
    EXPECT_EQ(me.FightPower(), power + gained);
    ASSERT_TRUE(resultOf(EquipLevelUpgrade(uid)));
    EXPECT_EQ(at(uid).level, 2);
    EXPECT_EQ(me.store.items.get(blueprint(1)), 8);
    // Raises the level until the supplies no longer suffice, which is why the next single upgrade
    // is refused for lack of items.
    ASSERT_TRUE(resultOf(EquipLevelUpgrade_MaxLevel(uid)));
    EXPECT_GT(at(uid).level, 4);
    EXPECT_FALSE(Equip_levelUpGradeVo(at(uid)).isCanLevelUp());
    EXPECT_EQ(refusalOf(EquipLevelUpgrade(uid)), ErrCode::notenough_item);

    // Goes back to level 1 in one step and returns everything: the 9 blueprints and all the gold.
    // A piece at level 1 has nothing to return and is refused.
    ASSERT_TRUE(resultOf(Equip_DownGradingLevel(uid)));
    EXPECT_EQ(at(uid).level, 1);
    EXPECT_EQ(me.store.items.get(blueprint(1)), 9);
    EXPECT_EQ(me.baseInfo.gold, coins);
    EXPECT_EQ(refusalOf(Equip_DownGradingLevel(uid)), ErrCode::err_illegal);
    ASSERT_TRUE(resultOf(RemoveEquiped(uid)));
    EXPECT_FALSE(me.store.Equip_isEquipped(uid));
}

TEST_F(Equipment, APieceIsBetterByWhatItCanBecome) {
    // A player built by hand, so this test can set qualities and levels directly without asking
    // the server.
    Player player;
    // Type ids stop at quality 4; a higher quality is held in `qual` alone. Using a uid again
    // overwrites the piece, as the rows below do with 9.
    auto own = [&](int uid, int set, int position, int qual, int level) -> Ins_Equip& {
        Ins_Equip& piece = player.store.equip[uid];
        piece.uid = join(uid), piece.typeId = equipment(set, position, std::min(qual, 4), 1);
        piece.qual = qual, piece.level = level;
        return piece;
    };
    // Wears a whole set 1 of quality 4 at level 25. The candidates have level 1, so they can only
    // win by what they could become.
    for (int position = 1; position <= 6; position++) {
        own(position, 1, position, 4, 25);
        player.store.equipLocation[E_EquipPositionNew(position)] = position;
    }
    struct {
        int set, position, qual;
        // What is expected while all six pieces of set 1 are worn, and after the shoes are taken
        // off. A piece of set 2 with quality 5 wins only in the second case, when it no longer
        // breaks up a whole set.
        bool inWholeSet, inMixedOne;
    } rows[] = {
        {1, 1, 5, true, true},     // of the set that is worn
        {2, 1, 5, false, true},    // of another one
        {2, 2, 16, false, true},   // with hit points
        {2, 1, 4, false, false},   // as good as the worn one
        {2, 1, 1, false, false},   // never reaches its level
        {2, 6, 16, false, false},  // its place is empty then
    };
    // The whole set has to come first, since the shoes are erased for good.
    for (bool whole : {true, false}) {
        if (!whole) player.store.equipLocation.erase(E_EquipPositionNew::Shoes);
        for (auto [set, position, qual, inWholeSet, inMixedOne] : rows)
            EXPECT_EQ(betterThanWorn(own(9, set, position, qual, 1), player) > 0, whole ? inWholeSet : inMixedOne)
                << set << ' ' << position << ' ' << qual;
    }
}

TEST_F(Equipment, ComposingUsesUpOthersAndAResetGivesThemBack) {
    find({{.count = 3, .typeId = equipment(1, 1, 3, 1)}, {.count = 9, .typeId = equipment(2, 2, 1, 1)}});
    auto made = resultOf(Equip_OnekeyCompose());
    ASSERT_TRUE(made);
    EXPECT_EQ(made->composeEquip.size(), 2u);  // one of quality 4, and nine of quality 1 became one of quality 3
    // All 12 pieces found are used up: three of quality 3 became the sword, and nine became three
    // of quality 2 and then one of quality 3.
    EXPECT_EQ(me.store.equip.size(), 2u);
    ASSERT_TRUE(piece(sword) && piece(equipment(2, 2, 3, 1)));
    EXPECT_FALSE(isCanCompose_Onekey(me.store));

    find({{.count = 1, .typeId = sword}, {.count = 2, .typeId = material(1, 4)}});
    int uid = number<int>(me.store.Equip_Red_CanCompose(E_EquipPositionNew::None)[0].uid);
    // A piece can't be its own ingredient. The next two calls offer nothing at all, and a material
    // that doesn't fit.
    EXPECT_EQ(refusalOf(Equip_Compose(uid, join(uid), "")), ErrCode::user_store_NoEquip);
    EXPECT_EQ(refusalOf(Equip_Compose(uid, "", "")), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Equip_Compose(uid, "", join(material(1, 7)))), ErrCode::err_illegal);
    ASSERT_TRUE(resultOf(Equip_Compose(uid, "", join(material(1, 4)))));
    EXPECT_EQ(at(uid).qual, 5);
    // The type stays that of quality 4 although `qual` is now 5.
    EXPECT_EQ(at(uid).typeId, sword);
    find({{.count = 1000, .typeId = cash}});
    ASSERT_TRUE(resultOf(Gem_BuySlot(uid)));
    size_t slots = at(uid).gemSetSlot.size();
    int second = 0;
    for (auto& [each, owned] : me.store.equip)
        if (each != uid && owned.typeId == sword) second = each;
    find({{.count = 9, .typeId = blueprint(1)}, {.count = 5000, .typeId = gold}});
    // Taken before the second sword gets a slot and a level, so that using it up must bring both
    // amounts back to exactly this.
    int coins = me.baseInfo.gold, ingots = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(Gem_BuySlot(second)));
    EXPECT_LT(me.baseInfo.cash, ingots);
    ASSERT_TRUE(resultOf(EquipLevelUpgrade(second)));
    // The second sword is worn when it is used up, so its place must pass to the improved one.
    ASSERT_TRUE(resultOf(Equiped(second)));
    ASSERT_TRUE(resultOf(Equip_Compose(uid, join(second), "")));
    EXPECT_EQ(me.store.items.get(blueprint(1)), 9) << "what the level of the used one had cost";
    EXPECT_EQ(me.baseInfo.gold, coins);
    EXPECT_EQ(me.baseInfo.cash, ingots) << "and its slot";
    EXPECT_EQ(at(uid).qual, 6);
    EXPECT_FALSE(me.store.equip.has(second));
    EXPECT_TRUE(me.store.Equip_isEquipped(uid)) << "in place of the used one";
    EXPECT_GE(at(uid).gemSetSlot.size(), slots) << "a bought slot stays";

    // Undoes both steps at once, from 6 down to 4.
    ASSERT_TRUE(resultOf(Equip_DownGradingQual(uid)));
    EXPECT_EQ(at(uid).qual, 4);
    // Two were picked up and are back; the third comes in place of the sword that was used up.
    EXPECT_EQ(me.store.items.get(material(1, 4)), 3);
}

TEST_F(Equipment, GemsAreSetReplacedComposedAndRefined) {
    find({{.count = 1, .typeId = sword},
          {.count = 7, .typeId = gem(1, 1)},
          {.count = 1, .typeId = gem(1, 2)},
          {.count = 1, .typeId = gem(2, 1)},
          {.count = 1, .typeId = gem(1, 5)},
          {.count = 3, .typeId = refineStone},
          {.count = 100, .typeId = cash}});
    int uid = piece(sword);
    std::vector<int> loose;
    for (const gemVo& stack : me.store.GetIns_Gems(E_EquipPositionNew::Weapon))
        for (const Ins_Gem& gem : stack.gem) loose.push_back(number<int>(gem.uid));
    // Seven of quality 1, one of quality 2 and one of quality 5 fit the weapon. The gem for
    // position 2 isn't among them and serves as the wrong one.
    ASSERT_EQ(loose.size(), 9u);
    int best = loose[0], wrong = number<int>(me.store.GetIns_Gems(E_EquipPositionNew::Helmet)[0].gem[0].uid);

    EXPECT_TRUE(GetGemSlotVos(at(uid), me.store)[0].isRedTip);
    EXPECT_EQ(refusalOf(Equip_GemSet(uid, wrong, 1, 0)), ErrCode::user_store_GemCanotSet);
    ASSERT_TRUE(resultOf(Equip_GemSet(uid, best, 1, 0)));
    EXPECT_TRUE(me.store.isGemSetd(*me.store.gemStore.find(best)));
    EXPECT_EQ(GetGemPredicate(at(uid), me.store).size(), 1u);
    // A copy, so raising its quality to 6 leaves the stored gem as it is.
    Ins_Gem better = *me.store.gemStore.find(best);
    better.typeId = gem(1, 6);
    EXPECT_EQ(placeFor(better, at(uid), me.store).type, GemSetType::replaces);
    // Index 1 is the slot still to be bought; its price must be read before the purchase.
    int cashBefore = me.baseInfo.cash, price = GetGemSlotVos(at(uid), me.store)[1].buySlot_Cost.count;
    ASSERT_TRUE(resultOf(Gem_BuySlot(uid)));
    EXPECT_EQ(me.baseInfo.cash, cashBefore - price);
    EXPECT_TRUE(GetGemSlotVos(at(uid), me.store)[1].isUnlock);

    // Six of the first quality make two of the second, which make one of the third with the one that is there.
    int locked = 0;
    // Sets aside one of the seven gems of quality 1, which leaves the six that the plan needs.
    for (auto& [each, owned] : me.store.gemStore)
        if (!locked && owned.typeId == gem(1, 1)) locked = each;
    for (int each : {best, locked}) ASSERT_TRUE(resultOf(gemLockState(each)));
    auto plan = gemComposeInfo(at(uid), me.store);
    EXPECT_EQ(std::ranges::count(plan.ComposeGemParas, ';'), 1) << plan.ComposeGemParas;
    EXPECT_EQ(plan.made, 1) << "the player is told what is left, not the steps";
    // One gem is too few to compose, and so is none in the next call.
    EXPECT_EQ(refusalOf(gemCompose(join(",", best, "-,", gem(1, 6)))), ErrCode::user_store_GemCanotCompose);
    EXPECT_EQ(refusalOf(gemCompose(join("-,", gem(1, 6)))), ErrCode::user_store_GemCanotCompose);
    auto made = resultOf(gemCompose(plan.ComposeGemParas));
    ASSERT_TRUE(made);
    // The two gems of quality 2 made on the way aren't reported, as they are used up in the same
    // command.
    ASSERT_EQ(made->composeGemIds.size(), 1u);
    EXPECT_EQ(me.store.gemStore.find(made->composeGemIds[0])->typeId, gem(1, 3));
    // Three weapon gems remain, the locked one, the new one and the one in the sword, but the list
    // has two stacks.
    EXPECT_EQ(me.store.GetIns_Gems(E_EquipPositionNew::Weapon).size(), 2u);
    EXPECT_TRUE(me.store.gemStore.has(locked));

    int before = me.store.gemStore.find(best)->predicateId, stones = xiLianStone(5)->count;
    // Adds exactly the price to the 3 stones from the start, so 3 must be left afterwards.
    find({{.count = stones, .typeId = refineStone}});
    ASSERT_TRUE(resultOf(GemXiLian(best)));
    const Ins_Gem& refined = *me.store.gemStore.find(best);
    EXPECT_NE(refined.predicateId, before);
    EXPECT_FALSE(contains(refined.predicateIds(), refined.predicateId)) << "it always changes something";
    EXPECT_EQ(me.store.items.get(refineStone), 3);
    ASSERT_TRUE(resultOf(Equip_RemoveGem(best)));
    EXPECT_FALSE(me.store.isGemSetd(*me.store.gemStore.find(best)));
}

TEST_F(Equipment, HeroesAreWonRaisedAndSent) {
    int own = me.heros.CurrentHeroId, other = 201;
    EXPECT_EQ(refusalOf(HeroProxy::SwithHero(other)), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(HeroProxy::UnlockHero(other)), ErrCode::notenough_item);
    find({{.count = 45, .typeId = shard(2)}});
    ASSERT_TRUE(resultOf(HeroProxy::UnlockHero(other)));
    auto raised = resultOf(HeroProxy::StrengthenStar(other));
    ASSERT_TRUE(raised);
    // A hero with another star has another id: the new entry replaces the old one, so later calls
    // must use `newHeroId`.
    EXPECT_EQ(Vo_Hero(*me.heros.Dic.find(raised->newHeroId)).starLv(), 2);
    EXPECT_FALSE(me.heros.Dic.has(other));
    // Unlocking and the first star together cost 40 of the 45 shards.
    EXPECT_EQ(me.store.items.get(shard(2)), 5);
    ASSERT_TRUE(resultOf(HeroProxy::SwithHero(raised->newHeroId)));
    // The raised hero was just chosen, so CurHero() gives the price of its next star.
    find({{.count = me.CurHero().heroDebris_UpStarNeed(), .typeId = shard(2)}});
    raised = resultOf(HeroProxy::StrengthenStar(raised->newHeroId));
    ASSERT_TRUE(raised);
    EXPECT_EQ(me.heros.CurrentHeroId, raised->newHeroId) << "still the chosen one";
    EXPECT_EQ(heroSort(me)[0].Id, raised->newHeroId);
    EXPECT_EQ(heroSort(me)[1].Id, own);

    size_t all = me.heros.Dic.size();
    // Signs in a second time, as the same player, while the heroes are already in memory.
    SetUp();
    EXPECT_EQ(me.heros.Dic.size(), all) << "a hero with more stars isn't added a second time";
}
