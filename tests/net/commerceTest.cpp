// Shop, tasks, gifts and mails: the client's rules together with the local server.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <thread>

#include "config/store/msgpack.hpp"
#include "content/tables/economy/economy.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/fightProxy.hpp"
#include "net/lotteries.hpp"
#include "net/mailProxy.hpp"
#include "net/payProxy.hpp"
#include "net/redDots.hpp"
#include "net/seasonPass.hpp"
#include "net/sections.hpp"
#include "net/shopProxy.hpp"
#include "net/signIn.hpp"
#include "net/systemProxy.hpp"
#include "net/taskProc.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "player/stamina.hpp"
#include "server/game/kit.hpp"
#include "server/game/orders.hpp"
#include "tests/calendar.hpp"
#include "tests/net/cutReplies.hpp"
#include "tests/net/online.hpp"

namespace {
// Gives the tests a signed-in player and short ways to enrich him. Everything goes through the
// requests the game uses, so the server's state and the client's stay in step. A failed assertion
// in these helpers ends the helper, not the test.
struct Commerce : SignedIn {
    void mail(int item, int count) {
        ASSERT_TRUE(resultOf(MailProxy::SendTestingItems(std::to_string(item), std::to_string(count))));
    }
    // Gives the player items by mail.
    void own(int item, int count) {
        // DrawAllMails() claims whatever waits, so an open welcome mail is emptied along with this
        // one.
        mail(item, count);
        ASSERT_TRUE(resultOf(MailProxy::DrawAllMails()));
    }
    void buy(int product) {
        // An order is delivered once. The second request with the same number must be refused, or
        // one payment would bring its goods twice.
        int64_t id = pay(product);
        ASSERT_TRUE(resultOf(PayProxy::PayDeliverGoods(id)));
        EXPECT_EQ(refusalOf(PayProxy::PayDeliverGoods(id)), ErrCode::pay_order_drawed);
    }
    static ErrCode refused(EnumShopGift shelf, int id, int count) {
        return refusalOf(ShopProxy::BuyGift(shelf, id, count));
    }
};
}  // namespace

TEST_F(Commerce, MailsBringTheirItemsOnce) {
    mail(gem(2, 5), 1);
    mail(refineStone, 7);
    auto mails = resultOf(MailProxy::QueryMyMails())->mailQueue;
    ASSERT_EQ(mails.size(), 3u) << "and the welcome";
    // The newest mail comes first: this is the one with the refine stones, sent last. Reading it
    // doesn't put out the dot, because its gift is still there.
    int first = mails[0].mailId;
    ASSERT_TRUE(resultOf(MailProxy::ReadMail(first)));
    EXPECT_EQ(me.privateState.redTip_Mail, 1);
    auto got = resultOf(MailProxy::DrawAMail(first));
    ASSERT_TRUE(got);
    EXPECT_EQ(got->GetReward().at(0).ToString(), join(refineStone, ",7"));
    EXPECT_EQ(me.store.items.get(refineStone), 7);
    EXPECT_EQ(refusalOf(MailProxy::DrawAMail(first)), ErrCode::email_appendix_drawed);
    EXPECT_EQ(refusalOf(MailProxy::DrawAMail(99)), ErrCode::email_not_found);

    // The gem and the welcome are still open. Claiming the rest again later gives 0 instead of a
    // refusal.
    EXPECT_EQ(resultOf(MailProxy::QueryMyMailsNotHandledNum())->num, 2);
    EXPECT_EQ(resultOf(MailProxy::DrawAllMails())->GetReward().size(), 3u);
    EXPECT_EQ(me.store.gemStore.size(), 1u);
    EXPECT_EQ(me.privateState.redTip_Mail, 0);
    EXPECT_EQ(resultOf(MailProxy::DrawAllMails())->num, 0);
    mail(refineStone, 1);
    // Read but not claimed, so Delmails() must keep this mail while it removes the three whose
    // gifts were taken.
    ASSERT_TRUE(resultOf(MailProxy::ReadMail(first + 1)));
    EXPECT_EQ(resultOf(MailProxy::Delmails())->num, 3);
    EXPECT_EQ(resultOf(MailProxy::QueryMyMails())->mailQueue.size(), 1u) << "its gift wasn't taken";
    // Mails are added after some were deleted. A number derived from the length of the list could
    // now come up twice, so one left and four new must show five different numbers.
    for (int i = 0; i < 4; i++) mail(refineStone, 1);
    std::set<int> numbers;
    auto left = resultOf(MailProxy::QueryMyMails());
    for (const MailVo& each : left->mailQueue) numbers.insert(each.mailId);
    EXPECT_EQ(numbers.size(), 5u) << "each has its own";

    EXPECT_EQ(refusalOf(MailProxy::SendTestingItems(join(gem(2, 5)), "2000000000")), ErrCode::paras_err);
    // Gems are stored one by one and not as a count, so large numbers of them would swell the
    // save. The check covers gifts by mail and what a fight claims to have picked up, here 12000
    // pieces of two kinds.
    const Items many{{.count = 6000, .typeId = gem(1, 5)}, {.count = 6000, .typeId = gem(2, 5)}};
    EXPECT_EQ(refusalOf(FightProxy::settleFight({.gateId = 11001, .pickups = many})), ErrCode::paras_err)
        << "each piece is a record";
}

TEST_F(Commerce, AGiftOutlastsAWrongDate) {
    Account who;
    sendMail(who, "", "", "1,5");
    sendMail(who, "", "", "");
    // Both mails are now eight days old and no longer listed. The one without a gift is deleted,
    // the other stays in the save and shows again once the date puts it six days back.
    for (MailVo& mail : who.mails) mail.insertts -= 8 * 86400;
    Answers answer;
    mailAnswers(answer);
    auto mails = [&] {
        // The first account is the state before the request, the second is changed by it. Calling
        // the server's part directly leaves out the client and the sign-in.
        std::string reply =
            answer.execute(int(CmdCode::cmd_mail_getmaillist), Account(who), who, nlohmann::json::array());
        return fromJson<MailProxy::GetMailListRetVo>(reply).mailQueue.size();
    };
    EXPECT_EQ(mails(), 0u);
    ASSERT_EQ(who.mails.size(), 1u);
    who.mails[0].insertts += 2 * 86400;
    EXPECT_EQ(mails(), 1u);
}

TEST_F(Commerce, WealthStopsAtTheLargestNumber) {
    constexpr int most = std::numeric_limits<int>::max();
    // The second gift would overflow an int: the largest number plus itself. The sum must stop at
    // the limit instead of turning negative, in the purse as well as in the store, and a fight's
    // gold must stop there, too.
    for (int item : {gold, cash, refineStone}) own(item, most), own(item, most);
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.gateId = 11001, .gold = 5, .seconds = 1})));
    EXPECT_EQ(me.baseInfo.gold, most);
    EXPECT_EQ(me.baseInfo.cash, most);
    EXPECT_EQ(me.store.items.get(refineStone), most);
}

TEST_F(Commerce, ASecondCardOfAHeroIsWorthItsShards) {
    // The first card unlocks hero 401 and brings no shards. The second finds him unlocked and
    // turns into as many shards as his table row asks for.
    own(heroCard(4), 1);
    EXPECT_EQ(me.heros.Dic.find(401)->isUnlock, 1);
    EXPECT_EQ(me.store.items.get(shard(4)), 0);
    own(heroCard(4), 1);
    EXPECT_EQ(me.store.items.get(shard(4)), firstOf(config().hero[401].heroDebris_need).count);
}

TEST_F(Commerce, TheShopRefusesWhatItDoesntOffer) {
    using enum EnumShopGift;
    // Plenty of cash, so that none of the refusals below comes from an empty purse. Comparing it
    // at the end shows that they cost nothing.
    own(cash, 100000);
    int before = me.baseInfo.cash;
    EXPECT_EQ(refused(Daily_Shop, 1, 0), ErrCode::user_shop_activeExpire);
    EXPECT_EQ(refused(GateGift_Shop, 11001, 1), ErrCode::gate_GateNoUnlock);
    EXPECT_EQ(refused(Cash_Shop, 1, 1), ErrCode::err_illegal) << "that costs real money";
    // Boxes are opened singly or by ten, so five is refused although box 1 exists. Box 99 doesn't
    // exist at all.
    EXPECT_EQ(refused(GemBox_Shop, 1, 5), ErrCode::err_illegal);
    EXPECT_EQ(refused(GemBox_Shop, 99, 1), ErrCode::err_illegal);
    EXPECT_EQ(refused(BujiBox_Shop, 1, 1), ErrCode::notenough_item);
    EXPECT_EQ(me.baseInfo.cash, before);
}

TEST_F(Commerce, AFreeGoodComesAgainForAnAdvertThenRests) {
    using enum EnumShopGift;
    own(cash, 1000);
    // The goods look at the player whenever they are asked, so the same daily[0] goes from free to
    // advert to sold out without a new list.
    auto daily = ShopProxy::shopUIData_DailyList();
    ASSERT_EQ(daily.size(), 6u);
    EXPECT_EQ(daily[0].buyType(), E_ShopBuyType::MianFei);
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(Daily_Shop, daily[0].typeId, 0)));
    EXPECT_EQ(daily[0].buyType(), E_ShopBuyType::GuangGao);
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(Daily_Shop, daily[0].typeId, 0)));
    EXPECT_EQ(daily[0].buyType(), E_ShopBuyType::NotSale);
    EXPECT_EQ(refused(Daily_Shop, daily[0].typeId, 0), ErrCode::user_shop_LimitNum);

    using Gold = ShopProxy::ShopUIData_Gold;
    EXPECT_EQ(Gold{1}.buyType(), E_ShopBuyType::MianFei);
    EXPECT_EQ(Gold{2}.buyType(), E_ShopBuyType::CostBuy);
    int owned = me.baseInfo.gold;
    // The first of these is free and the second is for an advert, both with the count 0. After
    // that the pack has to rest.
    for (int i = 0; i < 2; i++) ASSERT_TRUE(resultOf(ShopProxy::BuyGift(Gold_Shop, 1, 0)));
    EXPECT_EQ(refused(Gold_Shop, 1, 0), ErrCode::user_shop_DownTsLimit);
    Player rested = me;
    // Moving the stored time back by the pack's waiting time acts as if that time had passed. It
    // is done on a copy, so the real player still has to wait.
    rested.privateState.goldShop_CoolDownTs_1 -= Gold{1}.Mo().downTs;
    EXPECT_EQ(Gold{1}.buyType(rested), E_ShopBuyType::CostBuy);
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(Gold_Shop, 2, 1)));
    // Pack 1 was received twice and pack 2 once, so the gold must have grown by 2 * coins(1) +
    // coins(2).
    auto coins = [](int pack) { return ParsItemContentStr(config().shop_gold[pack].reward).at(0).count; };
    EXPECT_EQ(me.baseInfo.gold, owned + 2 * coins(1) + coins(2));
    EXPECT_EQ(refused(Gold_Shop, 2, 1), ErrCode::user_shop_DownTsLimit);
}

TEST_F(Commerce, ABoxIsFreeOnceThenWantsItsKeyThenCash) {
    using enum EnumShopGift;
    own(cash, 100000);
    ShopProxy::ShopUIData_GemBox box{1};
    EXPECT_EQ(box.lastFreeReceiveTs(), 0);
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(GemBox_Shop, 1, 0)));
    EXPECT_GT(box.lastFreeReceiveTs(), 0);
    EXPECT_EQ(refused(GemBox_Shop, 1, 0), ErrCode::user_shop_DownTsLimit);
    // With a key in hand the box takes the key and leaves the cash alone. The free opening before
    // and this one both count towards the guarantee, hence the 2 taken off below.
    own(gemKey, 1);
    int before = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(ShopProxy::BuyGift(GemBox_Shop, 1, 1)));
    EXPECT_EQ(box.yaoshiNum_self(), 0);
    EXPECT_EQ(me.baseInfo.cash, before);
    EXPECT_EQ(box.bichuNum(), box.Mo().bichu1.all().at(0) - 2);
    auto openTen = [](EnumShopGift shelf, const ShopProxy::ShopUIData_GemBox& box, EnumItemType kind) {
        // Both are read before the purchase, because ten draws move the guarantee on and take the
        // cash.
        int sure = box.bichuNum(), owned = me.baseInfo.cash;
        auto things = resultOf(ShopProxy::BuyGift(shelf, box.typeId, 10))->items();
        ASSERT_EQ(std::ranges::count(things, int(kind), &ItemVo::ItemType), 10) << box.Mo().name;
        // sure counts the draws up to the guaranteed one. With 8 left it is the eighth of the ten,
        // things[7]. If more than ten are left, this purchase promises nothing.
        if (sure <= 10) EXPECT_GE(things[sure - 1].qual(), box.Mo().bichu1.all().at(1)) << "the guaranteed one";
        EXPECT_EQ(me.baseInfo.cash, owned - box.Mo().cost_ten);
    };
    for (int i = 0; i < 5; i++) openTen(GemBox_Shop, box, EnumItemType::Gem);
    for (auto& each : ShopProxy::EquipShopBoxList()) openTen(EquipBox_Shop, each, EnumItemType::Equip);
    Player tomorrow = me;
    // The free openings are kept as times of the last one. Set back by a day in a copy of the
    // player, they must no longer count as used.
    for (auto freeTs : ShopProxy::boxFreeTs) tomorrow.privateState.*freeTs -= 86400;
    EXPECT_EQ(box.lastFreeReceiveTs(tomorrow), 0) << "free again";
}

TEST_F(Commerce, ArmamentsAndStaminaAreSoldSoOftenADay) {
    using enum EnumShopGift;
    own(cash, 100000);
    EXPECT_EQ(resultOf(ShopProxy::BuyGift(SJunBeiBox_Shop, 1, 10))->items().size(), 10u);
    // Buys until today's limit is used up. The refusal after it is then due to the limit and not
    // to a lack of cash.
    while (ShopProxy::canBuyNum(SJunBeiBox_Shop, 1, config().shop_junbei[1].limitNum))
        ASSERT_TRUE(resultOf(ShopProxy::BuyGift(SJunBeiBox_Shop, 1, 10)));
    EXPECT_EQ(refused(SJunBeiBox_Shop, 1, 1), ErrCode::user_shop_LimitNum) << "for today";

    // The number of purchases left is read once before the loop. Each must add exactly the stamina
    // that its reply names, and one more than allowed is refused.
    for (int left = buyTili(me).tili_buy_RemainNum; left > 0; left--) {
        int tili = me.CurTili();
        auto stamina = resultOf(ShopProxy::BuyTili(ShopProxy::TiliFor::cash));
        ASSERT_TRUE(stamina);
        EXPECT_EQ(me.CurTili(), tili + stamina->items().at(0).count);
    }
    EXPECT_EQ(refusalOf(ShopProxy::BuyTili(ShopProxy::TiliFor::cash)), ErrCode::user_shop_buyTiliNumLimit);
}

TEST_F(Commerce, AMainTaskPaysOnceAndLeadsToTheNext) {
    auto main = TaskProc::GetTaskInfo();
    ASSERT_TRUE(main);
    // Nothing has been killed or won yet, so the task can't be claimed. After the won fight it is
    // finished, and once paid it is gone: a second claim no longer finds it.
    EXPECT_EQ(refusalOf(TaskProc::ActiveTaskRewardSettle(main->uid)), ErrCode::task_CanotPriceReviced);
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 200, .killed = 5000})));
    EXPECT_TRUE(TaskProc::GetTaskInfo()->isFinish());
    ASSERT_TRUE(resultOf(TaskProc::ActiveTaskRewardSettle(main->uid)));
    EXPECT_GT(TaskProc::GetTaskInfo()->uid, main->uid);
    EXPECT_EQ(refusalOf(TaskProc::ActiveTaskRewardSettle(main->uid)), ErrCode::task_NoExist);
}

TEST_F(Commerce, DailyTasksBringPointsThatOpenBoxes) {
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 200, .killed = 5000})));
    EXPECT_TRUE(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::DailyTask));
    const int passPoints = me.privateState.battlePass_taskPoint;
    auto got = resultOf(TaskProc::TaskPrizesAllreceived(Enum_TaskType::DailyTask));
    ASSERT_TRUE(got);
    // The expected points come from the table: of the daily tasks, those for signing in and for
    // killing monsters are finished now. The points of the season pass are compared as a growth,
    // since some may have been there before.
    int points = 0;
    for (const sm_activeTask& task : config().activeTask)
        if (task.type == int(Enum_TaskType::DailyTask) &&
            (task.cmd == int(E_TaskCmd::Login) || task.cmd == int(E_TaskCmd::KillMonster)))
            points += firstOf(task.activePoint).count;
    EXPECT_EQ(me.task.dailyTaskPoint, points) << "signed in, and drove away enough monsters";
    EXPECT_EQ(me.privateState.battlePass_taskPoint, passPoints + points) << "they count for the season pass, too";
    auto boxes = TaskProc::boxList(Enum_ActiveType::DailyTask);
    int first = boxes[0].mo->pointId, second = boxes[1].mo->pointId;
    // The first box measures from zero, a later one from the box before it. With boxes at 20 and
    // 60, 30 points would give 30 / 20 = 1.5 and (30 - 20) / (60 - 20) = 0.25. The value isn't
    // capped at 1.
    EXPECT_FLOAT_EQ(boxes[0].progress, float(points) / float(first));
    EXPECT_FLOAT_EQ(boxes[1].progress, float(points - first) / float(second - first));
    ASSERT_TRUE(resultOf(TaskProc::ReceiveActivePointBoxReward(Enum_ActiveType::DailyTask, first)));
    EXPECT_TRUE(boxes[0].isHasReceived());
    EXPECT_EQ(refusalOf(TaskProc::ReceiveActivePointBoxReward(Enum_ActiveType::DailyTask, first)),
              ErrCode::task_PriceRepeatReviced);
    EXPECT_EQ(refusalOf(TaskProc::ReceiveActivePointBoxReward(Enum_ActiveType::DailyTask, boxes.back().mo->pointId)),
              ErrCode::task_CanotPriceReviced);
}

TEST_F(Commerce, WhatIsCountedByTheDayBeginsAnew) {
    auto box = TaskProc::boxList(Enum_ActiveType::DailyTask)[0];
    Account later{me};
    Info_PrivateState& state = later.privateState;
    later.task.activePointReceived = {box.key()};
    later.task.dailyTaskPoint = later.task.weekTaskPoint = 50;
    // Counters that a new day sets to zero. All are filled with 9 first, so one that newDay()
    // leaves out is found, and the message tells its index in this list.
    int* const counted[] = {&later.gates.fightSweepNum,   &later.gates.TowerGate.RefreshSkillTimes,
                            &state.lotteryNum_free,       &state.flipCardNum_daily,
                            &state.guanggaoGetTiliNum,    &state.buyTiliNum,
                            &state.dailyShop_GuangGaoNum, &state.goldShop_GuangGaoNum};
    std::vector<int>* const taken[] = {&state.limitTsBuy_RewardRecord, &state.YuanbaoBuy_RewardRecord,
                                       &state.dailyShopReceived, &state.goldShopReceived, &state.onlineGiftIDs};
    for (int* count : counted) *count = 9;
    for (auto* list : taken) *list = {1};
    // This one runs the other way: it holds the chances that are left, so a new day fills it up
    // instead of clearing it.
    later.gates.TowerGate.TodayChanNum = 0;
    state.onlineGiftts = 36000;
    // The next day began a second ago, so newDay() has something to do. One day later the week's
    // points must still be there.
    state.nextDayLogin = deviceNow() - 1;
    newDay(later);
    for (int* const& count : counted) EXPECT_EQ(*count, 0) << &count - counted;
    for (auto* list : taken) EXPECT_TRUE(list->empty());
    EXPECT_EQ(later.gates.TowerGate.TodayChanNum, config().globalsettings.tower_daily_chanceNum);
    EXPECT_EQ(state.onlineGiftts, 0);
    EXPECT_EQ(later.task.dailyTaskPoint, 0);
    EXPECT_EQ(later.task.weekTaskPoint, 50);
    EXPECT_FALSE(box.isHasReceived(later));
    EXPECT_EQ(state.LoginDays, (std::vector{1, 2}));
    EXPECT_EQ(state.day7_drawed_newPlayer_LoginDays, (std::vector{1, 2}));
    EXPECT_EQ(state.day7_accumulate, 2);
    EXPECT_EQ(later.task.activeTaskInfo.find(TaskProc::GetTaskInfo()->uid)->state, Ins_TaskStep_Active::going);
    // All seven days were signed in but not claimed, and a week has gone by since. The week's
    // points vanish, the seven days begin again at 1, and the unclaimed prizes come by mail.
    state.LoginDays = {1, 2, 3, 4, 5, 6, 7};
    state.nextDayLogin = deviceNow() - 7 * 86400;
    later.mails.clear();
    newDay(later);
    EXPECT_EQ(later.task.weekTaskPoint, 0);
    EXPECT_EQ(state.LoginDays, std::vector{1}) << "the seven days start again";
    EXPECT_EQ(later.mails.at(0).title, "七日签到奖励补发");
}

TEST_F(Commerce, WhatIsDoneForGoodCountsForLaterTasks) {
    Account veteran;
    veteran.gates.GateList[11001] = {.GateId = 11001, .pass = 1};
    renewTasks(veteran, true);
    EXPECT_TRUE(TaskProc::GetTaskInfo(veteran)->isFinish()) << "the gate was won before the task began";
    const int daily = config().globalsettings.tower_daily_chanceNum;
    for (const sm_activeTask& climb : config().activeTask) {
        if (climb.cmd != int(E_TaskCmd::Tower)) continue;
        ASSERT_LE(climb.num, daily) << climb.id << " can't be done in one evening";
        veteran.task.activeTaskInfo = {
            {climb.id, {.uid = climb.id, .typeId = climb.id, .state = Ins_TaskStep_Active::going}}};
        // A high layer by itself doesn't finish the task, since new climbs are asked for and
        // today's chances are untouched. Above the last layer no climb is possible, and the task
        // would be stuck for good if it didn't count as finished.
        veteran.gates.TowerGate = {.CurLayer = 61, .TodayChanNum = daily};
        continueTasks(veteran);
        EXPECT_EQ(TaskProc::GetTaskInfo(veteran)->cur, 0) << "it asks for new climbs";
        veteran.gates.TowerGate.CurLayer = MaxTowerLayer() + 1;
        continueTasks(veteran);
        EXPECT_TRUE(TaskProc::GetTaskInfo(veteran)->isFinish()) << "no layer is climbed twice";
    }
    for (auto command : {E_TaskCmd::GemSet, E_TaskCmd::HeroStar, E_TaskCmd::Evolve}) {
        Account late = veteran;
        auto* task = itemWith(config().activeTask, int(command), &sm_activeTask::cmd);
        late.task.activeTaskInfo = {
            {task->id, {.uid = task->id, .typeId = task->id, .state = Ins_TaskStep_Active::going}}};
        // Just short of each goal: the gem lies in the store but in no slot, one hero is unlocked,
        // and no node was added. The lines after the check supply what is missing, and then all
        // three tasks must be finished.
        late.store.gemStore[7].uid = "7";
        late.heros.Dic[101] = {.Id = 101, .isUnlock = 1};
        continueTasks(late);
        EXPECT_FALSE(TaskProc::GetTaskInfo(late)->isFinish()) << task->name;
        late.store.equip[1].gemSetSlot[1] = 7;
        late.heros.Dic[102] = {.Id = 102, .isUnlock = 1};
        late.gates.evolveMaxId_left = 14, late.gates.evolveMaxId_right = 1;
        continueTasks(late);
        EXPECT_TRUE(TaskProc::GetTaskInfo(late)->isFinish()) << task->name;
    }
}

// He may leave the game during a climb, and sign in again before it is settled.
TEST_F(Commerce, EachClimbCountsOnceAlsoThoseBeforeTheTaskBegan) {
    Players others(folder.path + "others/");
    Answers answer;
    fightAnswers(answer, others);
    Account climber{me};
    auto* task = itemWith(config().activeTask, int(E_TaskCmd::Tower), &sm_activeTask::cmd);
    // One climb with a sign-in between its start and its settling. Tasks are brought up to date
    // after both halves, so a climb that counted at the start and again at the end would show as
    // two. While another task is shown it returns 0.
    auto climb = [&] {
        answer.execute(int(FightProxy::startFight.number), Account(climber), climber, {towerGate, 1});
        continueTasks(climber);
        answer.execute(int(FightProxy::GateTowerChallengeRewards.number), Account(climber), climber, {1, 0, 0});
        continueTasks(climber);
        auto now = TaskProc::GetTaskInfo(climber);
        return now->uid == task->id ? now->cur : 0;
    };
    EXPECT_EQ(climb(), 0) << "another task was shown";
    climber.task.activeTaskInfo = {
        {task->id, {.uid = task->id, .typeId = task->id, .state = Ins_TaskStep_Active::going}}};
    // The climb made before the task began counts as well as this one. With the chances full
    // again, as on a new day, the next must make it 3 instead of starting over.
    EXPECT_EQ(climb(), 2);
    climber.gates.TowerGate.TodayChanNum = config().globalsettings.tower_daily_chanceNum;
    EXPECT_EQ(climb(), 3) << "the next day goes on from there";
}

// An update may add tasks behind the one whose prize was the last.
TEST_F(Commerce, AfterEachClaimedMainTaskTheNextOneBegins) {
    const sm_activeTask* last = nullptr;
    std::vector<int> claimed;  // before the last one
    for (const sm_activeTask& row : config().activeTask) {
        if (row.type != int(Enum_TaskType::MainTask)) continue;
        // Walks over neighbouring main tasks: last takes the present row, and before gets the one
        // ahead of it. The first main task has no predecessor and is skipped.
        if (auto before = std::exchange(last, &row)) {
            Account veteran;
            // Filled in before the predecessor is added to the list. That one is known through
            // activeTaskInfo alone, as the claimed task after which nothing followed.
            veteran.mainTasks = claimed;
            claimed.push_back(before->id);
            veteran.task.activeTaskInfo = {
                {before->id, {.uid = before->id, .typeId = before->id, .state = Ins_TaskStep_Active::claimed}}};
            // The two gates have 3 and 2 challenges done. A challenge task must find these 5,
            // limited to what it asks for.
            veteran.gates.GateList = {{11001, {.GateId = 11001, .tz_state = 3}},
                                      {11002, {.GateId = 11002, .tz_state = 2}}};
            // One level short of the goal, with a single point of experience missing. The task
            // must not be finished yet, and gainXp() must finish it without another sign-in.
            veteran.baseInfo.level = row.num - 1, veteran.baseInfo.maxXp = 1;
            // Two sign-ins in a row must lead to the same task as one. The second may not skip it.
            for (int signIns = 2; signIns > 0; signIns--) continueTasks(veteran);
            auto task = TaskProc::GetTaskInfo(veteran);
            ASSERT_TRUE(task && task->uid == row.id) << row.name;
            if (row.cmd == int(E_TaskCmd::Challenge)) EXPECT_EQ(task->cur, std::min(row.num, 5));
            if (row.cmd != int(E_TaskCmd::PlayerLevel)) continue;
            EXPECT_EQ(task->cur, row.num - 1);
            gainXp(veteran, 1);
            EXPECT_TRUE(TaskProc::GetTaskInfo(veteran)->isFinish()) << row.name;
        }
    }
}

// Tasks were added in the midst of the row, and some that stood there ask for something else now.
TEST_F(Commerce, ASaveInTheMidstOfTheMainTasksLosesNothing) {
    using enum Ins_TaskStep_Active::State;
    // A saved step holds two numbers for the task, its progress and its state. Progress above the
    // present goal is cut to it and finishes the task: 17 of 3 becomes 3, 71000 of 30000 becomes
    // 30000. A claimed task gives way to the next, which isn't always the next number, as 4021
    // leads to 45001.
    struct {
        Ins_TaskStep_Active saved;
        int number, cur;  // after the next sign-in
        bool isFinished;
    } rows[] = {
        {{4018, 4018, 7, going}, 4018, 7, false},         {{4018, 4018, 9, claimed}, 4019, 0, false},
        {{4019, 4019, 17, going}, 4019, 3, true},         {{4019, 4019, 30, finished}, 4019, 3, true},
        {{4020, 4020, 28014, going}, 4020, 28014, false}, {{4020, 4020, 71000, going}, 4020, 30000, true},
        {{4023, 4023, 20, finished}, 4023, 3, true},      {{4022, 4022, 50, claimed}, 4023, 0, false},
        {{4030, 4030, 20, claimed}, 4031, 0, false},      {{4021, 4021, 40, claimed}, 45001, 0, false},
        {{4012, 4012, 1, finished}, 4012, 3, true},       {{4031, 4031, 2, going}, 4031, 2, false},
    };
    for (auto& [saved, number, cur, isFinished] : rows) {
        Account veteran;
        // With full chances no climb has been made today, so a tower task keeps the progress from
        // the save.
        veteran.gates.TowerGate.TodayChanNum = config().globalsettings.tower_daily_chanceNum;
        veteran.task.activeTaskInfo = {{saved.uid, saved}};
        continueTasks(veteran);
        auto task = TaskProc::GetTaskInfo(veteran);
        ASSERT_TRUE(task) << saved.uid;
        EXPECT_EQ(std::tuple(task->uid, task->cur, task->isFinish()), std::tuple(number, cur, isFinished));
    }
}

// Older saves know only their present one, and the first tasks came in the order of their numbers then.
TEST_F(Commerce, WhereverASaveStandsEachMainTaskIsPaidOnce) {
    Answers answer;
    taskAnswers(answer);
    std::vector<int> all;
    for (const sm_activeTask& row : config().activeTask)
        if (row.type == int(Enum_TaskType::MainTask)) all.push_back(row.id);
    std::ranges::sort(all);
    for (int stands = 4001; stands <= 4018; stands++) {
        Account veteran;
        veteran.task.activeTaskInfo = {
            {stands, {.uid = stands, .typeId = stands, .state = Ins_TaskStep_Active::going}}};
        std::vector<int> paid;
        // A save that stands at this task has been paid for those with smaller numbers, so they
        // count as paid from the start.
        for (int earlier = 4001; earlier < stands; earlier++) paid.push_back(earlier);
        // continueTasks() runs before the first look and after each payment, since it puts the
        // next task in place. The loop ends when no main task is left, and the assertion stops it
        // if tasks keep coming round.
        for (continueTasks(veteran); auto task = TaskProc::GetTaskInfo(veteran); continueTasks(veteran)) {
            ASSERT_LT(paid.size(), all.size()) << stands;
            veteran.task.activeTaskInfo[task->uid].state = Ins_TaskStep_Active::finished;
            answer.execute(int(TaskProc::ActiveTaskRewardSettle.number), Account(veteran), veteran, {task->uid});
            paid.push_back(task->uid);
        }
        // The order of payment may differ from save to save. Once sorted, a task paid twice or
        // left out makes the lists unequal.
        std::ranges::sort(paid);
        EXPECT_EQ(paid, all) << stands;
    }
}

TEST_F(Commerce, AVeteranKeepsExperienceAndGetsNewGates) {
    Account veteran{me};
    veteran.gates.GateList = {{11001, {.GateId = 11001, .pass = 1}}};
    veteran.baseInfo.level = 1, veteran.baseInfo.maxXp = xpToNext(1);
    // Seven points more than the level needs: the player must reach level 2 with 7 points, not
    // lose the rest.
    gainXp(veteran, xpToNext(1) + 7);
    EXPECT_EQ(join(veteran.baseInfo.level, ' ', veteran.baseInfo.xp), "2 7") << "the rest counts for the next level";
    Orders none(folder.path + "none.json");
    Answers answer;
    accountAnswers(answer, none);
    // Signing in is what brings the list of gates up to date. The save knows gate 11001 as passed,
    // so 11002 must be there afterwards.
    answer.execute(int(CmdCode::user_loginuserinfo), Account(veteran), veteran, {""});
    EXPECT_TRUE(veteran.gates.GateList.has(11002)) << "an update has added it";
}

// Who claims everything before midnight and who leaves it there end up with the same.
TEST_F(Commerce, WhatMidnightTakesComesByMail) {
    using enum Enum_TaskType;
    Answers answer;
    taskAnswers(answer), activityAnswers(answer), mailAnswers(answer);
    auto does = [&](Account& who, auto& row, const nlohmann::json& paras) {
        answer.execute(int(row.number), Account(who), who, paras);
    };
    // Instead of moving the clock, this moves the player's dates back. The next day and the
    // beginnings of both seven-day events shift together, so the account has been away for that
    // many days.
    auto comesAgainAfter = [&](Account& who, int days) {
        for (int64_t* date :
             {&who.privateState.nextDayLogin, &who.task.day7_startTs, &who.privateState.day7_drawed_newPlayer_startTs})
            *date -= days * 86400;
        newDay(who);
    };
    auto finishTasks = [](Account& who, auto fits) {
        for (auto& [_, task] : who.task.activeTaskInfo)
            if (fits(task.Mo().type)) task.state = Ins_TaskStep_Active::finished;
    };
    Account earned{me};
    for (const sm_gate& gate : config().gate) earned.gates.GateList[gate.gateId] = {.GateId = gate.gateId, .pass = 1};
    finishTasks(earned, [](int type) { return type != int(MainTask); });
    // Of the three days signed in, the second is claimed already. Days 1 and 3 remain, and the
    // mail must not pay day 2 again. The online time is just enough for the second gift, and so
    // for the first.
    earned.privateState.day7_drawed_newPlayer_LoginDays = {1, 2, 3};
    earned.privateState.day7_drawed_newPlayer = {2};
    earned.privateState.onlineGiftts = config().activity_onlinegift[2].onlineSec;

    const bool isMonday = chinaMonday(deviceNow(), 0) == chinaMidnight(deviceNow(), 0);
    for (int days : {1, 8, 10, 30}) {
        Account claims = earned, leaves = earned;
        // A week's start six days earlier lets this account claim the tasks of later days, too. It
        // is put back below, before the days pass, so that both accounts return with the same
        // dates.
        claims.task.day7_startTs -= 6 * 86400;  // all days of the carnival have begun
        for (Enum_TaskType type : {DailyTask, FlipCardLotteryTask, WeekTask, Day7_Sign}) {
            // Skips what hasn't ended by then: the week's tasks unless a Monday lies between, and
            // the carnival before its eighth day. Claiming them here would give this account
            // prizes that the other can still claim himself and gets no mail for.
            if ((type == WeekTask && days < 7 && !isMonday) || (type == Day7_Sign && days < 8)) continue;
            does(claims, TaskProc::TaskPrizesAllreceived, {int(type)});
            for (auto& box : TaskProc::boxList(Enum_ActiveType(type), claims))
                if (box.isCanReceived(claims))
                    does(claims, TaskProc::ReceiveActivePointBoxReward, {int(type), box.mo->pointId});
        }
        claims.task.day7_startTs = earned.task.day7_startTs;
        for (int day : {1, 3})
            if (days >= 10) does(claims, ActiveProc::Day7_DrawReward_NewPlayer, {day});
        for (int gift : {1, 2}) does(claims, ActiveProc::Draw_onlinegift, {gift});
        // Both sign in after the same absence and empty their mails. One got his prizes by
        // claiming, the other by mail, and from here on their wealth must be equal.
        for (Account* who : {&claims, &leaves}) {
            comesAgainAfter(*who, days);
            does(*who, MailProxy::DrawAllMails, nlohmann::json::array());
        }
        auto wealth = [](const Account& who) {
            std::map<std::string, int64_t> all;
            for (auto& [item, count] : who.store.items) all[join(item)] = count;
            all["gold"] = who.baseInfo.gold, all["cash"] = who.baseInfo.cash, all["stamina"] = who.baseInfo.tili;
            all["pets"] = int(who.store.pet.size()), all["heroes"] = int(who.heros.roleCardUnlockHeroList.size());
            all["pass"] = who.privateState.battlePass_taskPoint;
            return all;
        };
        std::string came;
        for (const MailVo& mail : leaves.mails) came += join("\n  ", mail.title, ' ', mail.appendix);
        EXPECT_EQ(wealth(leaves), wealth(claims)) << "after " << days << " days, with these mails:" << came;
        // Guards against an empty comparison: two accounts that both got nothing would be equal as
        // well.
        EXPECT_NE(wealth(leaves), wealth(earned));

        leaves.mails.clear();
        // Finishing carnival tasks after the carnival is over must not bring a prize, so the
        // single mail next day is the one for the daily tasks.
        if (days >= 8) finishTasks(leaves, [](int type) { return type == int(Day7_Sign); });
        comesAgainAfter(leaves, 1);
        ASSERT_EQ(leaves.mails.size(), 1u) << "nothing comes twice, or for what was done after the end";
        EXPECT_EQ(leaves.mails[0].title, "每日任务奖励补发") << "for signing in";
    }

    GameConfigData tables = config();
    // Without prizes of their own the tasks give points alone. The mail must come nevertheless,
    // because these points open boxes. The changed tables replace the shared ones, while earned
    // keeps its finished tasks.
    for (const sm_activeTask& row : config().activeTask) tables.activeTask.find(row.id)->prizes = "";  // only points
    GameConfigData::InitMsgp(pack(tables));
    comesAgainAfter(earned, 1);
    // On a Monday the week's mail lies before it.
    EXPECT_EQ(earned.mails.at(isMonday).title, "每日任务奖励补发") << "with the boxes that they open";
}

TEST_F(Commerce, TheShopOffersWhatThePlayerCanUse) {
    Account beginner{me}, veteran{me};
    veteran.privateState.funUnlockRecord_2 = {int(E_FunUnlockType::Pet)};
    veteran.heros.Dic.clear();
    // Leaves heroes with five stars alone, and the loop below finds the highest node. For this
    // player neither shards nor awakening stones have a use any more.
    for (const sm_hero& hero : config().hero)
        if (hero.starLv == 5) veteran.heros.Dic[hero.id] = {.Id = hero.id, .isUnlock = 1};
    int& lit = veteran.gates.evolveMaxId_right;
    for (const sm_evolve& node : config().evolve) lit = std::max(lit, node.specificEvolveId);
    struct Offered {
        int shards = 0, forPets = 0, stones = 0;
    };
    auto offeredTo = [](Account& who) {
        Offered all;
        // The offers are drawn anew each day, so a single day proves little. Fifty days show both
        // that a kind does turn up for one player and that it stays away for the other.
        for (int day = 0; day < 50; day++) {
            who.privateState.nextDayLogin = deviceNow() - 1;
            newDay(who);
            auto daily = ShopProxy::shopUIData_DailyList(who);
            auto limited = ActiveProc::limitedPacks(who);
            EXPECT_EQ(daily.size(), 6u);
            EXPECT_GE(limited.size(), 5u);
            auto count = [&](const ItemVo& item) {
                all.shards += EnumItemType::HeroDebri == item.ItemType();
                all.forPets += EnumItemType::PetEgg == item.ItemType() || EnumItemType::LingZhi == item.ItemType();
                all.stones += EnumItemType::QiLingStone == item.ItemType();
            };
            for (auto& good : daily) count(good.prize());
            for (auto& pack : limited) count(pack.reward.at(0));
        }
        return all;
    };
    Offered first = offeredTo(beginner), later = offeredTo(veteran);
    EXPECT_GT(first.shards, 0);
    EXPECT_EQ(later.shards, 0) << "all his heroes have all stars";
    EXPECT_EQ(first.forPets, 0) << "no pet yet";
    EXPECT_GT(later.forPets, 0);
    EXPECT_GT(first.stones, 0);
    EXPECT_EQ(later.stones, 0) << "all nodes are lit";
}

// By level 40 the first hero has all his stars, and others follow. Later all nodes for awakening stones are lit.
TEST_F(Commerce, TasksPayWhatStillServes) {
    int level = 0;  // of the last main task that asked for one
    for (const sm_activeTask& row : config().activeTask) {
        if (row.type == int(Enum_TaskType::Day7_Sign)) continue;
        bool isMain = row.type == int(Enum_TaskType::MainTask);
        // The level a player may have reached when he works on this task. For main tasks it grows
        // along the row; 100 for the others lets both limits below apply to them.
        int until = isMain ? level : 100;  // the others come again for ever
        auto isUseless = [until](const ItemVo& item) {
            return (until >= 40 && EnumItemType::HeroDebri == item.ItemType()) ||
                   (until >= 60 && EnumItemType::QiLingStone == item.ItemType());
        };
        // One useful prize is enough. A task without any prize fails here as well, because a
        // condition on all of nothing is true.
        EXPECT_FALSE(std::ranges::all_of(ParsItemContentStr(row.prizes), isUseless)) << row.id << ' ' << row.name;
        if (isMain && row.cmd == int(E_TaskCmd::PlayerLevel)) level = row.num;
    }
    // If the main tasks ended below level 60, the rule about the stones would never have been
    // tried on them.
    EXPECT_GE(level, 60);
}

TEST_F(Commerce, ASaleIsCheaperThanTheDailyShop) {
    for (const sm_activity_promopackinfo& sale : config().activity_promopackinfo)
        for (const sm_shop_daily& usual : config().shop_daily) {
            ItemVo onSale = firstOf(sale.reward), good = firstOf(usual.reward);
            if (onSale.typeId != good.typeId || EnumShopCost::Cash != EnumShopCost(usual.costType)) continue;
            // Compares the price of one piece without dividing: cost / pieces of the sale against
            // cost / pieces of the shop, multiplied crosswise. Ten for 50 against one for 6 gives
            // 50 * 1 < 6 * 10, so the sale is cheaper.
            EXPECT_LT(firstOf(sale.cost).count * good.count, usual.costNum * onSale.count) << onSale.name();
        }
}

TEST_F(Commerce, BroadcastsReadAsSentences) {
    Account lucky;
    lucky.baseInfo.name = "阿灯";
    lucky.store.gemStore[1].typeId = gem(1, 5);
    // The prize is named by its key in the gem store, which is 1 here. Without that entry a
    // broadcast would have no item to name.
    lucky.got.reward_Gem = {"1"};
    const int64_t begun = deviceNow();  // others may have broadcast in this second
    // The place goes with the first two kinds of message alone, and the sentences expected below
    // name it in those two.
    for (int type = 1; type <= 5; type++) broadcast(lucky, EnumSysMessageType(type), type <= 2 ? "雾柳村" : "");
    for (int64_t sent = deviceNow(); deviceNow() == sent;)  // what comes in the same second waits
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    auto news = resultOf(SystemProxy::Request(uint32_t(begun)));
    std::string all;
    for (auto& message : news->sysMessage) all += RegReplace(message.GetMsg(), "<[^>]*>", "") + "\n";
    std::string won = lucky.store.gemStore[1].name() + "！\n";
    // Messages of others from the same second may stand in front, so the end of the text is
    // compared. Colour tags were taken out before.
    EXPECT_TRUE(all.ends_with(join("恭喜玩家阿灯在雾柳村,获得了", won, "恭喜玩家阿灯在雾柳村,获得了", won,
                                   "恭喜玩家阿灯在活动中获得了", won, "恭喜玩家阿灯 通过璀璨宝箱获得了 ", won,
                                   "恭喜玩家阿灯 通过合成获得了 ", won)))
        << all;
}

TEST_F(Commerce, StaminaThatWasBoughtReachesTheClient) {
    Account before{me};
    before.baseInfo.cash = 1000;
    auto* good = itemThat(config().shop_daily, [](auto& row) {
        return row.reward.str().starts_with(std::to_string(int(EnumItemType::Tili)) + ",");
    });
    ASSERT_TRUE(good);
    // The day's offer is reduced to this one good, so that the purchase can't be refused for not
    // being on offer.
    before.privateState.dailyShopRandItems = {good->typeId};
    Account after = before;
    Answers answer;
    shopAnswers(answer);
    auto reply = fromJson<commandDetail::Sections>(
        answer.execute(int(CmdCode::shop_BuyGift), before, after, {int(EnumShopGift::Daily_Shop), good->typeId, 1}));
    ASSERT_GT(after.CurTili(), before.CurTili());
    Player client = before;
    // Starts from the old state and takes over just the parts that the request declares in brings.
    // If the purchase changed a part that isn't declared, the client would differ from the server
    // here.
    commandDetail::takeOver(client, ShopProxy::BuyGift.brings, reply);
    EXPECT_EQ(client, static_cast<Player&>(after));
}

TEST_F(Commerce, AWrongDateLocksNothing) {
    constexpr int month = 30 * 86400;
    const int64_t now = deviceNow();
    Account who{me};
    // Everything points a month ahead, as after a day with the date set wrongly. The stamina must
    // not be reckoned with a negative time, and the dates must come back to the present instead of
    // blocking the player for a month.
    who.privateState.nextDayLogin = chinaMidnight(now + month, 1);
    who.baseInfo.tili_ts = who.gates.fightSweepTs = now + month;
    who.baseInfo.tili = 3;
    EXPECT_EQ(who.CurTili(), 3);
    newDay(who);
    bookTime(who);
    EXPECT_EQ(who.privateState.nextDayLogin, chinaMidnight(now, 1));
    EXPECT_NEAR(who.baseInfo.tili_ts, now, 2);
    EXPECT_EQ(who.gates.fightSweepTs, 0);

    Info_PrivateState& state = who.privateState;
    state.nextDayLogin = now;
    newDay(who);  // a second day confirms the date
    for (int64_t* last : {&state.goldShop_CoolDownTs_2, &state.lastRenameTs}) *last = now + month;
    state.guanggaoGetTili_ts = state.lastFreeGetTs_ShopBoxCommon = now + month;
    // The egg and the exploration were begun under the wrong date. The egg's end must come within
    // about an hour, and the exploration keeps its length of 600 seconds, counted from now.
    who.store.breedEggLocation[1] = {.uid = 1, .eggId = egg(2), .endTs = now + month, .unlock = 1};
    who.store.exploreArea[1] = {.areaId = 1, .startTs = now + month, .endTs = now + month + 600};
    who.baseInfo.firstLogin = now + 6 * 86400;
    renewRanks(who);  // must cope with it
    who.task.day7_startTs = state.day7_drawed_newPlayer_startTs = now + 5 * 3600;
    state.battlePass_activePoint_refersh_ts = state.battlePass_tili_refersh_ts = now + 12 * month;
    bookTime(who);
    // Passes dated a year ahead must end no later than thirty days from today. Otherwise a wrong
    // date would lengthen them.
    for (auto& pass : ActiveProc::passes) EXPECT_LE(pass.ts(who), chinaMidnight(now, 30)) << pass.name;
    EXPECT_TRUE(UserProxy::isUnlock_SubFun(E_SubFunUnlockType::Day7_Sign_NewPlayer, who));
    EXPECT_EQ(TaskProc::openDays(who), 1);
    EXPECT_EQ(ShopProxy::ShopUIData_Gold{2}.downTs(who), 0);
    EXPECT_TRUE(UserProxy::renameTerms(who).CanRename());
    EXPECT_EQ(buyTili(who).buyType, E_ShopBuyType::GuangGao);
    EXPECT_LE(state.lastFreeGetTs_ShopBoxCommon, now);
    EXPECT_LE(who.store.breedEggLocation[1].endTs, now + 3602);
    EXPECT_NEAR(double(who.store.exploreArea[1].endTs), now + 600, 2);
    EXPECT_LE(who.baseInfo.firstLogin, now) << "or his rivals wait for that date";
}

// Such as a device whose battery was empty, before it has asked for the time.
TEST_F(Commerce, ADateLongPastEndsNothing) {
    Account who{me};
    Info_PrivateState& state = who.privateState;
    // The dates on which things began. If a sign-in under a false date rewrote one of them, the
    // event would start again or end early once the date is right.
    auto starts = [&] {
        return std::array{who.baseInfo.firstLogin, who.task.day7_startTs, state.day7_drawed_newPlayer_startTs,
                          state.battlePass_activePoint_refersh_ts, state.battlePass_tili_refersh_ts};
    };
    const auto before = starts();
    // A day ahead, then about eleven years back, then two days ahead, each time from the present.
    // Mails written on such a day must not have expired when the date is right again, hence the
    // check against their expiry.
    for (int days : {1, -4000, 2}) {
        ahead += days * 86400;
        state.onlineGiftts = 36000;  // these gifts come by mail
        newDay(who), bookTime(who);
        EXPECT_EQ(starts(), before) << days;
        for (const MailVo& mail : who.mails) EXPECT_LT(deviceNow(), mail.ExpireTs()) << days;
        ahead -= days * 86400;
    }
}

TEST_F(Commerce, StaminaComesBackButDoesntPileUp) {
    const int64_t now = deviceNow();
    const int full = me.GetTili_RecoverrMax();
    Account who{me};
    struct {
        // Thirty days are far more than filling up takes. Time restores stamina up to the limit
        // and no further, but what lies above it, such as a gift, isn't cut off.
        int tili, want;
    } nights[] = {{3, full}, {full, full}, {full + 500, full + 500}};
    for (auto [tili, want] : nights) {
        who.baseInfo.tili = tili, who.baseInfo.tili_ts = now - 30 * 86400;
        bookTime(who);
        EXPECT_EQ(who.baseInfo.tili, want) << "stamina doesn't pile up";
    }
    int period = config().globalsettings.tili_RecoverTS;
    // Half of the time towards the next point has passed. Spending one must not restart that time,
    // or frequent players would recover more slowly.
    who.baseInfo.tili = 10, who.baseInfo.tili_ts = now - period / 2;
    payTili(who, 1);
    EXPECT_NEAR(who.baseInfo.tili_ts, now - period / 2, 2) << "the time towards the next point is kept";

    who.baseInfo.tili = 0, who.baseInfo.tili_ts = now - full * period;
    // By now time has restored everything from 0 to full. That must be booked before the gift is
    // added; added first, the 30 would count towards the limit and be lost.
    give(who, {{.count = 30, .typeId = stamina}});
    bookTime(who);
    EXPECT_EQ(who.baseInfo.tili, full + 30) << "a gift comes on top of what time had restored before it";
}

TEST_F(Commerce, PurchasesOutlastOneDayWithAWrongDate) {
    const int64_t now = deviceNow();
    Account who{me};
    Info_PrivateState& state = who.privateState;
    auto& pass = ActiveProc::passOf(E_SubFunUnlockType::Tili_BattleBass);
    for (bool again : {false, true}) {
        // Card and pass ran out five days ago. In state.*pass.bought the member pointer is read
        // from the pass first and then applied to the state, so the same lines serve any pass.
        state.monthCardShop_ts = state.*pass.bought = state.*pass.begun = now - 35 * 86400;
        // The first sign-in follows a gap of 34 days, which may be a wrong date, so nothing is
        // ended yet. The second comes a day after that doubt was noted, and now the purchases end
        // and the unclaimed prizes are mailed.
        state.nextDayLogin = again ? now - 1 : now - 34 * 86400;
        state.*pass.points = pass.rewards()[0].typeId;
        if (again) who.doubtedTs = now - 86400;
        who.mails.clear();
        newDay(who);
        EXPECT_EQ(pass.isHasBuy(who), !again);
        auto title = join(config().subfun_unlock[int(pass.type)].name, "奖励补发");
        EXPECT_EQ(std::ranges::count(who.mails, title, &MailVo::title), again) << "what wasn't claimed";
        EXPECT_EQ(state.monthCardShop_ts != 0, !again);
    }
    EXPECT_TRUE(state.battlePassRewardReceived.empty()) << "the new thirty days have all their prizes";
    EXPECT_EQ(who.doubtedTs, 0);
    Account fresh;
    startAsNewPlayer(fresh, "");
    newDay(fresh);
    EXPECT_EQ(fresh.doubtedTs, 0) << "a new player wasn't away";
}

TEST_F(Commerce, WhoComesBackAfterHisCardsEndCanBuyItAgain) {
    Account who{me};
    Info_PrivateState& state = who.privateState;
    const int64_t bought = state.monthCardShop_ts = state.honourCardShop_ts = deviceNow();
    // The days count from the test's beginning and not from the last sign-in, since the clock is
    // put back each time. A smaller number than before is thus a date that returns.
    auto signsInAfter = [&who](int days) {
        ahead += days * 86400;
        who.mails.clear();
        newDay(who);
        ahead -= days * 86400;
    };
    auto has = [&who] { return ShopProxy::isHasBuy(1, who) && ShopProxy::isHasBuy(2, who); };
    signsInAfter(5);
    EXPECT_TRUE(has());
    // Day 40, then back to 6; day 41, then back to 7. The cards are gone while the date is late
    // and return with the earlier date, because no second day after it has confirmed the end.
    for (int today : {6, 7}) {  // some set their date ahead again and again
        signsInAfter(today + 34);
        EXPECT_FALSE(ShopProxy::isHasBuy(1, who) || ShopProxy::isHasBuy(2, who)) << "the shop offers them";
        signsInAfter(today);
        EXPECT_TRUE(has()) << "that date was wrong";
    }
    EXPECT_EQ(state.monthCardShop_ts, bought);
    EXPECT_FALSE(who.mails.empty());
    // Days 40 and 41 follow one another, and that confirms the end. Going back to day 6 no longer
    // revives the card.
    for (int days : {40, 41, 6}) signsInAfter(days);
    EXPECT_EQ(state.monthCardShop_ts, 0) << "a second day has confirmed the date";
}

TEST_F(Commerce, AMonthCardPaysOnThirtyDays) {
    const int64_t now = deviceNow();
    Account who{me};
    for (auto [days, mails] : {std::pair(30, 1), {31, 0}}) {
        who.mails.clear();
        // Bought at 23:53:20. Days are counted by midnights: the card still pays thirty days
        // later, though fewer than thirty times 24 hours have passed at most times of the day, and
        // no more on the next.
        who.privateState.monthCardShop_ts = chinaMidnight(now, -days) + 86000;  // late in the evening
        who.privateState.nextDayLogin = now - 1;
        newDay(who);
        EXPECT_EQ(who.mails.size(), size_t(mails)) << days;
    }
}

// The payment app may report a payment when the player has given it up and paid once more.
TEST_F(Commerce, WhatWasPaidTwiceLastsTwiceAsLong) {
    using enum Product;
    // Both orders are delivered before a single day has passed. The second must add its thirty
    // days to the first, so everything is still there on days 31 and 59 and gone on day 62.
    for (Product product : {monthCard, honourCard, pointPass, staminaPass})
        for (int order : {1, 2}) EXPECT_TRUE(resultOf(PayProxy::PayDeliverGoods(pay(int(product))))) << order;
    Account who{me};
    for (auto [days, has] : {std::pair(29, true), {31, true}, {59, true}, {62, false}}) {
        ahead += days * 86400;
        who.privateState.nextDayLogin = deviceNow();
        newDay(who);
        for (int card : {1, 2}) EXPECT_EQ(ShopProxy::isHasBuy(card, who), has) << days;
        for (auto& pass : ActiveProc::passes)
            if (pass.begun) EXPECT_EQ(pass.isHasBuy(who), has) << days << pass.name;
        ahead -= days * 86400;
    }
}

TEST_F(Commerce, APassThatIsBoughtAfterItsEndLastsThirtyDays) {
    const int64_t now = deviceNow();
    auto& pass = ActiveProc::passOf(E_SubFunUnlockType::Tili_BattleBass);
    Account who{me};
    Info_PrivateState& state = who.privateState;
    // The old thirty days ended five days ago. Bought six days ago, the pass ended with them;
    // bought yesterday, it begins anew. A purchase 400 days ahead stems from a wrong date and must
    // not be lost.
    for (auto [bought, has] : {std::pair(-6, false), {-1, true}, {400, true}}) {
        state.*pass.begun = now - 35 * 86400, state.*pass.bought = now + bought * 86400;
        for (bool later : {false, true}) {
            state.nextDayLogin = now - 1;
            newDay(who);
            EXPECT_EQ(pass.isHasBuy(who), has && !later) << bought;
            // Both dates move back by 31 days, as if that much time had passed. Even the purchase
            // with the date far ahead must be over then, not last for a year.
            state.*pass.begun -= 31 * 86400, state.*pass.bought -= 31 * 86400;
        }
    }
}

TEST_F(Commerce, GiftsWaitForThoseWhoComeAgain) {
    using namespace ActiveProc;
    ASSERT_TRUE(resultOf(Day7_DrawReward(1)));
    EXPECT_EQ(refusalOf(Day7_DrawReward(1)), ErrCode::active_hasgetted);
    EXPECT_EQ(refusalOf(Day7_DrawReward(2)), ErrCode::tower_rewardNo);
    EXPECT_EQ(refusalOf(Day7_AccumulateDrawReward(2)), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(Draw_onlinegift(1)), ErrCode::err_illegal);
    Account early;
    // The last sign of life lies an hour in the future. The time since would be negative and must
    // not be counted.
    early.heardTs = deviceNow() + 3600;  // as if the clock was set back since
    countOnline(early);
    EXPECT_EQ(early.privateState.onlineGiftts, 0);
    ASSERT_TRUE(resultOf(DrawPackageByCode(0, "DIANDENG")));
    EXPECT_FALSE(resultOf(MailProxy::QueryMyMails())->mailQueue.at(0).rewardList().empty());
    EXPECT_EQ(refusalOf(DrawPackageByCode(0, "DIANDENG")), ErrCode::active_hasgetted);
    EXPECT_EQ(refusalOf(DrawPackageByCode(0, "diandeng")), ErrCode::active_hasgetted) << "the same code";
    EXPECT_EQ(refusalOf(DrawPackageByCode(0, "DIANDEN")), ErrCode::user_contigiftno_msg);
    ASSERT_TRUE(resultOf(DrawPackageByCode(0, " GuidengDu\n"))) << "as it was copied";

    struct {
        int loop, days;
        // Progress runs from the box before: on day 5, the first box has 5 / 2 = 250 %, the second
        // (5 - 2) / 2 = 150 %, the third (5 - 4) / 2 = 50 %. A box's day is ten per earlier round
        // plus its place, so round 6 begins with 52. The fifth box has a row of its own up to
        // round 6; round 7 takes row 10.
        const char* boxes;  // day, row of the table, progress in percent
    } rows[] = {
        {1, 5, "2,2,250 4,4,150 6,6,50 8,8,0 10,10,0 "},
        {2, 13, "12,2,108 14,4,50 16,6,0 18,8,0 20,20,0 "},
        {6, 0, "52,2,0 54,4,0 56,6,0 58,8,0 60,60,0 "},
        {7, 0, "62,2,0 64,4,0 66,6,0 68,8,0 70,10,0 "},
    };
    for (auto& [loop, days, want] : rows) {
        me.privateState.day7_accumulate_loopNum = loop, me.privateState.day7_accumulate = days;
        std::string boxes;
        for (auto& box : accumulateList()) boxes += join(box.day, ',', box.id, ',', int(box.progress * 100), ' ');
        EXPECT_EQ(boxes, want);
    }
    Account who;
    who.privateState.day7_accumulate = 10;
    Answers answer;
    activityAnswers(answer);
    // After the fifth box the list must move on to the next ten days, although the player has no
    // day beyond ten yet.
    for (int day : {2, 4, 6, 8, 10})
        answer.execute(int(CmdCode::active_day7_accumulateDrawreward), Account(who), who, {day});
    EXPECT_EQ(accumulateList(who)[0].day, 12) << "they go on after ten days";
}

// The device slept shortly before a gift was earned.
TEST_F(Commerce, AnOnlineGiftIsOfferedOnlyOnceTheServerGivesIt) {
    const int64_t began = ahead;
    const ActiveProc::OnlineGift_UIVO gift = ActiveProc::GetOnlineGift_UIVOs()[0];
    auto beatAfter = [](int seconds) {
        ahead += seconds;
        ASSERT_TRUE(resultOf(SystemProxy::Heartbeat()));
    };
    while (gift.remainTs() > 40) beatAfter(30);
    // An hour without a heartbeat isn't time spent in the game. The gift still lacks up to 40
    // seconds, so neither the client nor the server may count it as earned; two ordinary beats
    // then complete it.
    beatAfter(3600);
    EXPECT_FALSE(gift.CanDraw());
    EXPECT_EQ(refusalOf(ActiveProc::Draw_onlinegift(gift.typeId)), ErrCode::err_illegal);
    for (int i = 0; i < 2; i++) beatAfter(30);
    EXPECT_TRUE(gift.CanDraw());
    EXPECT_TRUE(resultOf(ActiveProc::Draw_onlinegift(gift.typeId)));
    ahead = began;
}

// An older version of the pass had a step for every 25 stamina.
TEST_F(Commerce, ClaimsOfAPassOutlastItsSteps) {
    Account who;
    startAsNewPlayer(who, "");
    Info_PrivateState& state = who.privateState;
    state.battlePass_tili_refersh_ts = state.battlePass_activePoint_refersh_ts = deviceNow();
    // Eight old steps were reached and the first two were claimed. After the conversion the same
    // must hold in the new steps: two taken, six waiting, the ninth not reached. The claim of
    // another pass stays as it was.
    state.battlePass_tili = 8 * 25;
    who.staminaStep = 25;
    state.battlePassRewardReceived = {"9-1-100", "10-1-25", "10-1-50"};
    newDay(who);
    auto& pass = ActiveProc::passOf(E_SubFunUnlockType::Tili_BattleBass);
    using enum Enum_RewardReceiveType;
    for (int step = 0; step < 9; step++)
        EXPECT_EQ(pass.stateOf(pass.rewards()[size_t(step)], who), step < 2   ? Draw
                                                                   : step < 8 ? Finish
                                                                              : NotCompleted)
            << step;
    EXPECT_EQ(state.battlePassRewardReceived[0], "9-1-100");
    // Two steps are claimed, so at least the stamina for two must have been reached. That lifts
    // the count from 50 to 120.
    state.battlePass_tili = 50;
    newDay(who);
    EXPECT_EQ(state.battlePass_tili, 120) << "a version converted the claims, not what was counted";
    who.staminaStep = 0;
    newDay(who);  // must cope with what nobody wrote
}

TEST_F(Commerce, PassesAndTopUpsPayWhatWasEarned) {
    using enum Enum_RewardReceiveType;
    using ActiveProc::BattlePass_DrawReward;
    own(cash, 500);
    for (auto& each : ActiveProc::passes) EXPECT_FALSE(each.isHasBuy()) << each.name << " begins without a purchase";
    auto& pass = ActiveProc::passOf(E_SubFunUnlockType::Gate_BattleBass);
    const sm_activity_battlepass &first = pass.rewards()[0], &second = pass.rewards()[1];
    EXPECT_EQ(refusalOf(BattlePass_DrawReward(first.id)), ErrCode::err_illegal);
    // The rewards of this pass name a gate in typeId, and passing it opens the step. The next step
    // must stay closed.
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = first.typeId, .seconds = 200})));
    EXPECT_EQ(pass.stateOf(first), Finish);
    EXPECT_EQ(pass.stateOf(second), NotCompleted);
    ASSERT_TRUE(resultOf(BattlePass_DrawReward(first.id)));
    EXPECT_EQ(refusalOf(BattlePass_DrawReward(first.id)), ErrCode::active_hasgetted);

    EXPECT_EQ(PayProxy::firstRecharge(), NotCompleted);
    EXPECT_EQ(refusalOf(PayProxy::m_GetFirstPayGift()), ErrCode::pay_firstpaygetted);
    auto shopping = itemWith(config().activeTask, int(E_TaskCmd::ShopBuy), &sm_activeTask::cmd);
    // A step has a second prize for those who bought the pass. The purchase therefore turns a
    // claimed step back into a waiting one, and after the second claim it is done for good.
    buy(int(pass.product));
    EXPECT_EQ(me.task.activeTaskInfo.find(shopping->id)->cur, 1) << "what costs money is bought, too";
    EXPECT_EQ(pass.stateOf(first), Finish) << "the second prize";
    ASSERT_TRUE(resultOf(BattlePass_DrawReward(first.id)));
    EXPECT_EQ(pass.stateOf(first), Draw);
    EXPECT_EQ(PayProxy::firstRecharge(), Finish);
    ASSERT_TRUE(resultOf(PayProxy::m_GetFirstPayGift()));
    EXPECT_EQ(PayProxy::firstRecharge(), Draw);
    Account later{me};
    // The first gift was taken today. Two more days each bring another, and on day 4 nothing waits
    // any longer, as each one was entered as claimed.
    for (int day : {2, 3, 4}) {
        later.privateState.nextDayLogin = deviceNow() - 1;
        newDay(later);
        EXPECT_EQ(PayProxy::firstRecharge(later), day < 4 ? Finish : Draw) << "its gifts come on three days";
        later.privateState.firstRechargeRewardRecord.push_back(day);
    }
    EXPECT_EQ(me.baseInfo.accumulateYuanBao, 680);
    ASSERT_TRUE(resultOf(PayProxy::m_accumulateRecharge(680)));
    EXPECT_EQ(refusalOf(PayProxy::m_accumulateRecharge(680)), ErrCode::active_hasgetted);
    EXPECT_EQ(refusalOf(PayProxy::m_accumulateRecharge(1280)), ErrCode::err_illegal);

    auto free = ActiveProc::mallPacks()[0];
    EXPECT_EQ(free.costNum, 0);
    ASSERT_TRUE(resultOf(ActiveProc::YanBaoBuyItemActive_DrawReward(free.typeId)));
    EXPECT_EQ(ActiveProc::mallPacks()[0].curBuyNum, 1);
    EXPECT_EQ(refusalOf(ActiveProc::YanBaoBuyItemActive_DrawReward(free.typeId)), ErrCode::user_shop_LimitNum);
    auto packs = ActiveProc::limitedPacks();
    ASSERT_EQ(packs.size(), 6u);
    int before = me.baseInfo.cash;
    ASSERT_TRUE(resultOf(ActiveProc::LimitTsBuy_Drawreward(packs[0].typeId)));
    EXPECT_EQ(me.baseInfo.cash, before - packs[0].costNum);
}

TEST_F(Commerce, TheWheelKeepsItsChances) {
    using namespace ActiveProc;
    using namespace LotteryTree_PrizeItem;
    GameConfigData tables = config();
    // Allows enough draws for their frequencies to mean something. A kill task is turned into one
    // for draws, so that the counting can be seen. The changed tables replace the shared ones
    // before the first draw.
    tables.globalsettings.activity_lottery_allNum = 500;
    const int task = itemWith(config().activeTask, int(E_TaskCmd::KillMonster), &sm_activeTask::cmd)->id;
    tables.activeTask.find(task)->cmd = int(E_TaskCmd::Lottery);
    GameConfigData::InitMsgp(pack(tables));
    EXPECT_TRUE(isFree());
    ASSERT_TRUE(resultOf(Lottery_Tree(1)));
    EXPECT_EQ(me.task.activeTaskInfo.find(task)->cur, 1) << "a task may count draws";
    EXPECT_FALSE(isFree());
    EXPECT_EQ(refusalOf(Lottery_Tree(1)), ErrCode::notenough_item);
    EXPECT_EQ(refusalOf(Lottery_Tree(2)), ErrCode::paras_err);
    EXPECT_EQ(refusalOf(LotteryNumBox_RewardReceived(10)), ErrCode::err_illegal);

    // Only the missing tickets are sold.
    own(wheelTicket, 4);
    own(cash, 1000);
    int before = me.baseInfo.cash;
    // Ten are wanted and four are there, so six are paid for. The exchange fills up to ten instead
    // of adding ten.
    int price = 6 * config().globalsettings.activity_lottery_oneCost_cash;
    EXPECT_EQ(cashFor(missingTickets(10)), price);
    ASSERT_TRUE(resultOf(Lottery_cashExchange(10)));
    EXPECT_EQ(me.baseInfo.cash, before - price);
    EXPECT_EQ(tickets(), 10);

    // Draws are made by tens, so the rest that is allowed gets rounded down: 499 would give 490.
    // The tickets for them are added to the ten from the exchange.
    const int draws = lotteryNum_can() / 10 * 10;
    own(wheelTicket, draws);
    std::map<int, int> drawn;
    while (lotteryNum_can() >= 10) {
        auto ten = resultOf(lottery_Tree(10));
        ASSERT_TRUE(ten);
        EXPECT_EQ(ten->reward.size() + ten->reward_equip.size() + ten->reward_Gem.size(), 11u) << "and the points";
        for (int prize : ten->indexReward) drawn[prize]++;
    }
    EXPECT_LT(lotteryNum_can(), 10);
    EXPECT_EQ(refusalOf(Lottery_Tree(10)), ErrCode::user_shop_LimitNum);
    double sum = 0;
    for (auto* prize : reward()) {
        double expected = draws * prize->per;
        // Chance needs some room: five times the square root of the expected number, plus 2 for
        // rare prizes. With 49 expected, anything from 12 to 86 passes, so a right wheel hardly
        // ever fails.
        EXPECT_NEAR(drawn[prize->id], expected, 5 * std::sqrt(expected) + 2) << prize->id;
        sum += prize->per;
    }
    EXPECT_NEAR(sum, 1, 1e-9);

    Player tomorrow = me;
    tomorrow.privateState.lotteryNum_free = 0;
    EXPECT_TRUE(isFree(tomorrow));
    // Using up the draws that are left must also take away the free one, or the button would offer
    // what the server refuses.
    tomorrow.privateState.lotteryNum += lotteryNum_can();
    EXPECT_FALSE(isFree(tomorrow)) << "no draw is left";

    ASSERT_TRUE(resultOf(LotteryNumBox_RewardReceived(10)));
    EXPECT_EQ(refusalOf(LotteryNumBox_RewardReceived(10)), ErrCode::active_hasgetted);
    EXPECT_EQ(me.store.items.get(wheelPoint), 1 + draws) << "one for each draw";
    ASSERT_TRUE(resultOf(LotteryExchangeItem(1)));
    EXPECT_EQ(GetExchangeItem()[0].type, Enum_ItemExchange::SellOut);
    EXPECT_EQ(refusalOf(LotteryExchangeItem(1)), ErrCode::user_shop_LimitNum);
    EXPECT_EQ(me.store.items.get(wheelPoint), 1 + draws - GetExchangeItem()[0].costItem.count);
}

TEST_F(Commerce, CardsPayForWholeLines) {
    using namespace ActiveProc;
    using namespace filpCardLottery;
    EXPECT_EQ(refusalOf(FlipCardLottery_DrawReward()), ErrCode::notenough_item);
    own(cash, 1000);
    // One purchase takes 1 to 10 tickets at most: 11 is refused, and a negative number, too, as it
    // would bring in cash.
    EXPECT_EQ(refusalOf(FlipCardLottery_BuyTickets(11)), ErrCode::paras_err);
    EXPECT_EQ(refusalOf(FlipCardLottery_BuyTickets(-1)), ErrCode::paras_err);
    ASSERT_TRUE(resultOf(FlipCardLottery_BuyTickets(10)));
    own(cardTicket, 20);
    EXPECT_EQ(lotteryTicketNum(), 30);
    EXPECT_EQ(refusalOf(FlipCardLottery_DrawGrandReward()), ErrCode::err_illegal);

    std::set<int> open;
    size_t lines = 0;
    while (dailyCanFlipCardNum()) {
        auto flip = resultOf(FlipCardLottery_DrawReward());
        ASSERT_TRUE(flip);
        EXPECT_TRUE(open.insert(flip->cardId).second) << "each card once";
        EXPECT_EQ(flip->reward.size() + flip->reward_equip.size() + flip->reward_Gem.size(), 2u) << "and its point";
        EXPECT_TRUE(me.GetReward(flip->cardId));
        lines += flip->curUnlockLine.size();
        // A line may be reported once all its cards lie open, and the card just flipped is already
        // in the set. The twelve at the end show that none was reported twice or forgotten.
        for (int line : flip->curUnlockLine)
            for (int card : config().activity_flipCardLottery_lineIds[line].cardIds) EXPECT_TRUE(open.contains(card));
    }
    EXPECT_EQ(lines, 12u);
    // Prizes can repeat under the cards, so they are compared as multisets, which ignore the order
    // but keep how often each occurs.
    std::multiset<std::string> below, expected;
    for (int card = 1; card <= cards; card++) below.insert(me.GetReward(card)->ToString());
    for (auto& prize : ParsItemContentStr(config().glc2.FlipCardLottery_CardRewards)) expected.insert(prize.ToString());
    EXPECT_EQ(below, expected) << "shuffled, never changed";
    EXPECT_EQ(refusalOf(FlipCardLottery_DrawReward()), ErrCode::user_shop_LimitNum);

    ASSERT_TRUE(isRefersh());
    EXPECT_EQ(resultOf(FlipCardLottery_DrawGrandReward())->reward.empty(), false);
    EXPECT_FALSE(isRefersh());
    // The grand prize starts a new turn with all cards face down, and the prize under a card is
    // known only once it is flipped.
    EXPECT_FALSE(me.GetReward(1));
    EXPECT_EQ(me.privateState.flipCardNum_turnNum, 2);

    // The boxes for the number of flips go on over the turns and are opened in order. The next
    // needs 50, more than one turn has given, so it is refused.
    for (int box : {10, 25}) {
        EXPECT_EQ(nextBox()->numId, box);
        ASSERT_TRUE(resultOf(FlipCardLottery_DrawAccumulateReward()));
    }
    EXPECT_EQ(nextBox()->numId, 50);
    EXPECT_EQ(refusalOf(FlipCardLottery_DrawAccumulateReward()), ErrCode::err_illegal);
    EXPECT_EQ(refusalOf(FlipCardLottery_Exchange(1)), ErrCode::notenough_item);
    ASSERT_TRUE(resultOf(FlipCardLottery_Exchange(3)));
    EXPECT_EQ(lotteryActiveItemNum(), 5);
}
