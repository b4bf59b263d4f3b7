/*
 * Plays one round of the game's economy for the signed-in player, by sending requests through the
 * proxies wherever the shared record `me` and the config tables say something can be had. Data
 * runs in a circle: prizes and shop boxes fill the store, and the steps for equipment, gems, pets,
 * heroes and the tree read that store and spend from it. Most loops go on as long as `done`
 * answers true, so a refused request also ends them. The order of the steps matters, because later
 * ones use what earlier ones have brought or laid bare. Prizes are claimed at both ends of the
 * round.
 */
#include "tests/spending.hpp"

#include <algorithm>
#include <ranges>

#include "foundation/functions.hpp"
#include "net/evolve.hpp"
#include "net/heroProxy.hpp"
#include "net/lotteries.hpp"
#include "net/mailProxy.hpp"
#include "net/ranks.hpp"
#include "net/redDots.hpp"
#include "net/seasonPass.hpp"
#include "net/signIn.hpp"
#include "net/storeProxy.hpp"
#include "net/taskProc.hpp"
#include "net/unlocks.hpp"
#include "player/equipment.hpp"
#include "player/gemSet.hpp"
#include "player/heroView.hpp"
#include "player/pets.hpp"
#include "tests/net/online.hpp"

namespace {
using namespace StoreProxy;
using enum EnumShopGift;
using enum E_FunUnlockType;

bool isOpen(E_FunUnlockType what) { return UserProxy::isUnlock_FunType(what); }

// --- What waits for him ---

void claimTasks() {
    // GetTaskInfo is asked again after each settlement, so the loop walks down the chain of tasks
    // until one isn't finished or none is left. The break is needed: after a refusal the same
    // finished task would come back without end.
    for (auto task = TaskProc::GetTaskInfo(); task && task->isFinish(); task = TaskProc::GetTaskInfo())
        if (!done(TaskProc::ActiveTaskRewardSettle(task->uid))) break;
    for (auto type : {Enum_ActiveType::happy_Day7, Enum_ActiveType::DailyTask, Enum_ActiveType::weekTask}) {
        // The cast carries the number of the activity over to the task type, so the two enums must
        // agree for these three kinds.
        if (TaskProc::isExistFinishTask(type)) done(TaskProc::TaskPrizesAllreceived(Enum_TaskType(type)));
        if (TaskProc::isExistUnawardedBox(type))
            for (auto& box : TaskProc::boxList(type))
                if (box.isWaiting()) done(TaskProc::ReceiveActivePointBoxReward(type, box.mo->pointId));
    }
    // These tasks belong to the card lottery and are not among the kinds above, so their red dot
    // is what tells that one is finished.
    if (UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::FlipCardLottery_task))
        done(TaskProc::TaskPrizesAllreceived(Enum_TaskType::FlipCardLotteryTask));
}

// Runs twice in spendAll: first so that the prizes can be spent in the same round, and at the end
// for what the spending itself has completed. What the second run brings stays in the store.
void claim() {
    for (auto& box : FightProxy::openGateBoxes())
        if (box.isWaiting()) done(FightProxy::PassGateTsPrizeReceive(box.gateId, box.index));
    claimTasks();
    for (auto& day : ActiveProc::signInDays())
        if (day.isWaiting()) done(ActiveProc::Day7_DrawReward(day.day));
    for (auto& day : ActiveProc::newPlayerSignInDays())
        if (day.isWaiting()) done(ActiveProc::Day7_DrawReward_NewPlayer(day.day));
    for (auto& box : ActiveProc::accumulateList())
        if (box.isWaiting()) done(ActiveProc::Day7_AccumulateDrawReward(box.day));
    for (auto& gift : ActiveProc::GetOnlineGift_UIVOs())
        if (gift.CanDraw() && !gift.HasDrawed()) done(ActiveProc::Draw_onlinegift(gift.typeId));
    for (const sm_activity_battlepass& step : config().activity_battlepass)
        if (ActiveProc::passOf(E_SubFunUnlockType(step.type)).stateOf(step) == Enum_RewardReceiveType::Finish)
            done(ActiveProc::BattlePass_DrawReward(step.id));
    // The red dot doesn't say which of the two boards has a reward, so both are asked.
    if (FightProxy::isHasRedTip_Rank())
        for (auto board : {FightProxy::Board::gates, FightProxy::Board::fightPower})
            done(FightProxy::ReceiveRankReward(board));
    if (me.privateState.redTip_Mail) done(MailProxy::DrawAllMails());
}

// --- Lotteries ---

// Awakening stones are always short. Else he saves for the dearest offer, which is worth most. Of refining stones he
// keeps as many for his gems as he gives away.
template <class Take>
void exchange(std::vector<ActiveProc::Ins_ExchangeItem> (*offers)(const Player&), const Take& take) {
    // `more` is cleared as a pass begins and set again by an exchange that went through. The loop
    // therefore ends after the first pass that took nothing.
    for (bool more = true; std::exchange(more, false);) {
        std::vector<ActiveProc::Ins_ExchangeItem> left = offers(me);
        // Sold-out offers go before prices are compared. Otherwise a dear one that can't be had
        // any more would keep him saving for it, and the cheaper ones would stay untouched.
        std::erase_if(left, [](auto& offer) { return offer.type == Enum_ItemExchange::SellOut; });
        for (auto& offer : left) {
            const ItemVo& price = offer.costItem;
            // Only offers paid with the same item are compared, and only a strictly higher price
            // blocks. With prices 10, 30 and 30 both offers for 30 are wanted, and the one for 10
            // has its turn once they are sold out.
            bool isWanted =
                EnumItemType::QiLingStone == offer.reward.ItemType() || std::ranges::none_of(left, [&](auto& other) {
                    return other.costItem.typeId == price.typeId && other.costItem.count > price.count;
                });
            // For refining stones the price is needed twice: an offer for 5 is taken from 10
            // stones on, and 5 remain.
            int kept = EnumItemType::XiLianStone == price.ItemType() ? price.count : 0;
            if (isWanted && me.store.items.get(price.typeId) >= price.count + kept) more |= done(take(offer.id));
        }
    }
}

// Spins come first, since they count towards the boxes and bring what the exchange takes as
// payment. A spin needs one left for the day, and then either a free one or a ticket.
void spinWheel() {
    using namespace ActiveProc::LotteryTree_PrizeItem;
    while (lotteryNum_can() && (isFree() || tickets()) && done(ActiveProc::Lottery_Tree(1))) {}
    for (auto& box : boxList())
        if (box.isWaiting()) done(ActiveProc::LotteryNumBox_RewardReceived(box.numId));
    exchange(GetExchangeItem, ActiveProc::LotteryExchangeItem);
}

// The condition of the loop turns the card, so the body runs before the first card and once more
// after the last one. That way a prize which the last card completes is still collected.
void turnCards() {
    using namespace ActiveProc::filpCardLottery;
    do {
        if (auto box = nextBox(); box && box->isWaiting()) done(ActiveProc::FlipCardLottery_DrawAccumulateReward());
        if (isRefersh()) done(ActiveProc::FlipCardLottery_DrawGrandReward());
    } while (dailyCanFlipCardNum() && lotteryTicketNum() && done(ActiveProc::FlipCardLottery_DrawReward()));
    exchange(GetExchangeItem, ActiveProc::FlipCardLottery_Exchange);
}

// --- The shop ---

void takeGifts() {
    for (auto& good : ShopProxy::shopUIData_DailyList())
        while (good.Mo().type == 1 && ShopProxy::costsNoMoney(good.buyType()) &&
               done(ShopProxy::BuyGift(Daily_Shop, good.typeId, 0))) {}
    for (auto& gold : ShopProxy::goldList())
        while (ShopProxy::costsNoMoney(gold.buyType()) && done(ShopProxy::BuyGift(Gold_Shop, gold.typeId, 0))) {}
    if (isOpen(YuanBaoBuyItemInfos))
        for (auto& pack : ActiveProc::mallPacks())
            if (!pack.costNum && pack.isLeft()) done(ActiveProc::YanBaoBuyItemActive_DrawReward(pack.typeId));
}

void openBoxes() {
    // Opens one box per request and looks at the keys again before the next, so it stops when they
    // run out or when the shop refuses.
    auto open = [](EnumShopGift shelf, int box, std::string_view key) {
        while (ShopProxy::hasItems(key) && done(ShopProxy::BuyGift(shelf, box, 1))) {}
    };
    for (const sm_shop_box& box : config().shop_box) {
        // Types 1 and 2 lie on the shelf for gems, those from 3 on with the equipment. The wrong
        // shelf would ask for another kind of box.
        auto shelf = box.type < 3 ? GemBox_Shop : EquipBox_Shop;
        if (!ShopProxy::ShopUIData_GemBox{box.typeId}.lastFreeReceiveTs())
            done(ShopProxy::BuyGift(shelf, box.typeId, 0));
        open(shelf, box.typeId, box.cost_one_yaoshi);
    }
    for (const sm_shop_supply& box : config().shop_supply) open(BujiBox_Shop, box.typeId, box.cost);
    for (const sm_shop_junbei* draw : ShopProxy::ShopUIData_JunBeiList())
        open(SJunBeiBox_Shop, draw->typeId, draw->cost_item);
}

// For a third of his gold at most, and nothing of which he has plenty.
void buyForGold() {
    constexpr int plenty = 100;
    for (auto& good : ShopProxy::shopUIData_DailyList()) {
        const sm_shop_daily& row = good.Mo();
        // The third is measured against the gold left at this offer. With 3001 gold an offer for
        // 1000 is bought, as 3000 is less than 3001; with the 2001 that remain a second one for
        // 1000 isn't.
        if (row.costType == int(EnumShopCost::Gold) && row.costNum * 3 < me.baseInfo.gold && good.isCanBuy() &&
            me.store.items.get(good.prize().typeId) < plenty)
            done(ShopProxy::BuyGift(Daily_Shop, good.typeId, 0));
    }
}

void buyPacks() {
    for (auto& gift : ShopProxy::ShopUIData_GateGiftList())
        if (gift.isCanBuy && gift.Mo().price <= me.baseInfo.cash)
            done(ShopProxy::BuyGift(GateGift_Shop, gift.typeId, 1));
}

// He keeps some cash for gem slots.
void buyEquipment() {
    // The number of the box serves both as key of the price table and as the id sent to the shop.
    // A box is bought only if 150 cash remain afterwards: at a price of 300 he needs 450.
    constexpr int box = 4, kept = 150;
    while (me.baseInfo.cash >= config().shop_box[box].cost_one + kept &&
           done(ShopProxy::BuyGift(EquipBox_Shop, box, 1))) {}
}

// --- Equipment ---

void wearBest() {
    // Tuples compare from left to right, so quality decides, then rarity, and the level only
    // between equals. A piece of quality 5 at level 1 beats one of quality 4 at level 40. Of equal
    // pieces the first one found stays.
    auto rating = [](const Ins_Equip& piece) { return std::tuple(piece.qual, piece.Mo().rarity, piece.level); };
    for (int position = 1; position <= 6; position++) {
        auto place = E_EquipPositionNew(position);
        const Ins_Equip* best = nullptr;
        for (auto& [uid, piece] : me.store.equip)
            if (piece.posId() == place && (!best || rating(piece) > rating(*best))) best = &piece;
        if (best && !me.store.Equip_isEquipped(number<int>(best->uid))) done(Equiped(number<int>(best->uid)));
    }
}

// What others have cost comes back.
void resetOthers() {
    // Comes after wearBest, so what is taken apart here is really spare, and before setGems and
    // raiseLevels, which use the gems and materials again.
    for (auto& [uid, piece] : Info_Store::Equips(me.store.equip)) {
        if (me.store.Equip_isEquipped(uid)) continue;
        if (piece.level > 1) done(Equip_DownGradingLevel(uid));
        for (auto [slot, gem] : piece.gemSetSlot)
            if (gem) done(Equip_RemoveGem(gem));
    }
}

// From quality 7 on a worn piece takes others of quality 7, so that spare ones rise for it.
bool composeOne() {
    auto worn = me.store.GetEquipeds();
    for (const Ins_Equip& piece : me.store.Equip_Red_CanCompose(E_EquipPositionNew::None)) {
        const Ins_Equip* wearing = worn.find(piece.posId());
        // `feeds` is for a spare piece under quality 7 whose position already holds a worn piece
        // of 7 or more. A spare of 6 is raised for it; at 7 it stops being a candidate and can be
        // used up.
        bool feeds = wearing && wearing->qual >= 7 && piece.qual < 7;
        if (piece.qual < 4 || !(feeds || me.store.Equip_isEquipped(number<int>(piece.uid)))) continue;
        std::string pieces, materials;
        // `left` counts down only for entries other than the piece itself, because the uid is
        // compared first. With materialNum 2, the first two others are taken and the rest are
        // passed over.
        int left = composeMaterial(piece.qual).materialNum;
        for (const Ins_Equip& each : me.store.equips_compose(piece))
            if (each.uid != piece.uid && left-- > 0)
                (each.uid.empty() ? materials : pieces) += join(',', each.uid.empty() ? join(each.typeId) : each.uid);
        // Entries are appended with a comma in front, so ",12,15" becomes "12,15". The start is 1
        // for a filled text and 0 for an empty one, as substr(1) on an empty string would throw.
        auto listed = [](const std::string& text) { return text.substr(!text.empty()); };
        // Stops at the first success, since the composition has changed the store from which
        // `worn` and the candidates were taken. compose() calls again and starts from a fresh
        // look.
        if (done(Equip_Compose(number<int>(piece.uid), listed(pieces), listed(materials)))) return true;
    }
    return false;
}
void compose() {
    done(Equip_OnekeyCompose());
    while (composeOne()) {}
}

bool buySlot(int piece) {
    // Only the first locked slot counts: it is bought if the cash suffices, and otherwise the
    // answer is false without a look at later ones. The piece must be in the store, as the result
    // of find is used unchecked.
    for (const GemSlotVo& slot : GetGemSlotVos(*me.store.equip.find(piece), me.store))
        if (!slot.isUnlock) return slot.buySlot_Cost.count <= me.baseInfo.cash && done(Gem_BuySlot(piece));
    return false;
}
// A gem whose bonus the piece has already is refined until it has another one. If all slots are full, a rare gem gets a
// new one, or it takes the place of a worse gem.
void setGem(const Ins_Gem& gem, int piece) {
    int uid = number<int>(gem.uid);
    // Both lambdas look gem and piece up anew at each call, because refining, buying a slot and
    // setting a gem change what the store holds.
    auto slots = [&] { return GetGemSlotVos(*me.store.equip.find(piece), me.store); };
    auto place = [&] { return placeFor(*me.store.gemStore.find(uid), *me.store.equip.find(piece), me.store); };
    // Refining makes sense only while a slot is empty and the gem is refused there. It stops at
    // the first bonus that fits, or when the request fails for want of stones.
    while (place().type == GemSetType::refused && gem.isOpenXilian() &&
           std::ranges::any_of(slots(), &GemSlotVo::isEmpty) && done(GemXiLian(uid))) {}
    bool isFull = place().type == GemSetType::asks && !place().slotId;  // and none has its bonus
    if (isFull && gem.qual() >= 4 && buySlot(piece)) isFull = false;
    GemPlace into = place();
    // The search starts at the gem's own quality, so only a strictly worse gem gives way. For a
    // gem of quality 4 and slots with 3, 2 and 2 the first 2 is chosen. If none is worse, slotId
    // stays 0 and nothing is set.
    if (isFull)
        for (int worst = gem.qual(); const GemSlotVo& slot : slots())
            if (slot.ins_gem && slot.ins_gem->qual() < worst) worst = slot.ins_gem->qual(), into.slotId = slot.slotId;
    if (into.type == GemSetType::fills || into.type == GemSetType::replaces || (isFull && into.slotId))
        done(Equip_GemSet(piece, uid, int(into.type), into.slotId));
}
void setGems() {
    // Gems are composed before they are set, so that the better ones take the slots. Of each stack
    // only the front gem is tried.
    for (auto& [place, worn] : me.store.GetEquipeds()) {
        if (auto plan = gemComposeInfo(worn, me.store); !plan.ComposeGemParas.empty())
            done(gemCompose(plan.ComposeGemParas));
        if (GetGemSlotVos(worn, me.store).empty()) continue;
        for (auto& stack : me.store.GetIns_Gems(place)) setGem(stack.gem.front(), number<int>(worn.uid));
    }
}

// --- Heroes, pets, and the tree ---

void raiseLevels() {
    for (bool more = true; std::exchange(more, false);) {  // the lowest piece first
        // One level per piece and pass: the gold is spread over the worn pieces instead of going
        // into the first one.
        for (auto& [place, piece] : me.store.GetEquipeds())
            if (Equip_levelUpGradeVo(piece, me).isCanLevelUp()) more |= done(EquipLevelUpgrade(number<int>(piece.uid)));
        for (auto& node : FightProxy::GetEvolveUIs()) {
            if (!isOpen(Qiling)) break;
            const sm_evolve& row = node.evolveMo();
            if (node.redMark) more |= done(FightProxy::EvolveUnlock(FightProxy::Evolve::gold, row.typeId));
            if (node.redMark_specifcEvolve)
                more |= done(FightProxy::EvolveUnlock(FightProxy::Evolve::item, row.specificEvolveId));
        }
    }
}

void raiseHeroes() {
    for (auto& hero : heroSort(me)) {
        if (hero.isCanUnlock()) done(HeroProxy::UnlockHero(hero.Id));
        if (hero.isCanStrengthenStar()) done(HeroProxy::StrengthenStar(hero.Id));
    }
    // The current hero is read again at each step, so the bar rises with each switch. With 100 in
    // use and 120 and 110 to come, he changes to 120 and stays there.
    for (auto& [id, hero] : me.heros.Dic)
        if (hero.isUnlock == 1 && Vo_Hero(hero).fightPower() > me.CurHero().fightPower())
            done(HeroProxy::SwithHero(id));
}

void tendNests() {
    for (auto& [place, nest] : Info_Store::Eggs(me.store.breedEggLocation)) {
        // Asked anew for each nest, since the one before may have taken the last egg. Zero means
        // there is none, and then no cash goes into unlocking a place.
        int egg = bestEgg(me.store);
        if (!nest.unlock && egg && buySlotCost(nest) <= me.baseInfo.cash) done(Pet_UnlockBreedLocation(place));
        if (isCompleteBreed(nest)) done(Pet_ReceiveBreedPet(place));
        // Looked up after both requests, so that a place which was just unlocked or emptied gets
        // its egg in the same round.
        const Ins_BreedEggSlot& now = *me.store.breedEggLocation.find(place);
        if (now.unlock && !now.eggId && egg) done(Pet_BreedEgg(place, egg));
    }
}

// Pets that help can't be used up, so they rest while others rise.
void raisePets() {
    for (int place : {1, 2})
        if (auto helping = me.store.supportPet(place)) done(Pet_RemoveFightPosition(number<int>(helping->uid)));
    done(Pet_OnekeyCompose());
    std::vector<Ins_Pet> pets = me.store.GetIns_Pets(E_PetType::All);
    if (pets.empty()) return;
    // Quality first, then level. The list is fetched after composing, which may have used pets up,
    // and the check for an empty list must come before, as `best` is dereferenced.
    auto best = std::ranges::max_element(pets, {}, [](auto& pet) { return std::pair(pet.qual, pet.level); });
    int fighter = number<int>(best->uid);
    if (me.store.petUid_fight_position != fighter) done(Pet_ChangeFightPosition(PetRole::fights, fighter, 1));
    while (canLevelUp(*me.store.pet.find(fighter)) && done(Pet_LevelUpgrade(fighter))) {}
    // The fighter leaves the list so that he can't be chosen as a helper too. His uid was copied
    // before, because erase makes `best` invalid.
    pets.erase(best);
    std::ranges::sort(pets, std::greater{},
                      [](auto& pet) { return config().pet_skills[pet.supportSkillId()].atkRate; });
    // The two strongest support skills take places 1 and 2. With a single pet left only place 1 is
    // filled.
    for (int place = 1; const Ins_Pet& pet : pets | std::views::take(2))
        done(Pet_ChangeFightPosition(PetRole::supports, number<int>(pet.uid), place++));
}
}  // namespace

// Boxes are opened before composing, composing comes before wearing, and only then are the spare
// pieces stripped for gems and levels. Equipment boxes come last with the cash that is left, so
// their pieces wait in the store for another round.
void spendAll() {
    claim();
    if (isOpen(Lottery)) spinWheel();
    if (isOpen(FlipCardLottery)) turnCards();
    takeGifts();
    openBoxes();
    buyForGold();
    buyPacks();
    compose();
    wearBest();
    resetOthers();
    setGems();
    tendNests();
    raisePets();
    raiseHeroes();
    raiseLevels();
    buyEquipment();
    claim();
}
