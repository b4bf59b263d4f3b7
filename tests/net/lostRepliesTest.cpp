// A player with everything that is needed sends every command once, while the first reply to each gets lost.
#include <gtest/gtest.h>

#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "content/tables/economy/economy.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "net/evolve.hpp"
#include "net/heroProxy.hpp"
#include "net/lotteries.hpp"
#include "net/mailProxy.hpp"
#include "net/payProxy.hpp"
#include "net/seasonPass.hpp"
#include "net/shopProxy.hpp"
#include "net/signIn.hpp"
#include "net/skillBook.hpp"
#include "net/storeProxy.hpp"
#include "net/systemProxy.hpp"
#include "net/taskProc.hpp"
#include "net/towerSkills.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "net/worldBoss.hpp"
#include "player/gemSet.hpp"
#include "server/game/kit.hpp"
#include "server/game/orders.hpp"
#include "server/saves.hpp"
#include "tests/folder.hpp"
#include "tests/net/cutReplies.hpp"
#include "tests/net/online.hpp"

namespace {
// Builds the account that both tests below start from. The new player's defaults come first and
// are then overwritten field by field, so a later call that starts the player or the day anew
// would undo what is set here. Each value answers a condition of a command that the first test
// sends.
Account wealthy() {
    Account who;
    who.uid = "dev-1";
    startAsNewPlayer(who, "阿灯");
    addNests(who);
    newDay(who);
    who.baseInfo.level = 10;
    give(who, {{.count = 100000, .typeId = gold},
               {.count = 10000, .typeId = cash},
               {.count = 100, .typeId = stamina},
               {.count = 100, .typeId = blueprint(1)},
               {.count = 100, .typeId = refineStone},
               {.count = 100, .typeId = shard(2)},
               {.count = 100, .typeId = lingzhi},
               {.count = 100, .typeId = wheelPoint},
               {.count = 100, .typeId = cardPoint},
               {.count = 100, .typeId = cardTicket},
               {.count = 2, .typeId = egg(3)},
               {.count = 8, .typeId = equipment(1, 1, 4, 1)},
               {.count = 4, .typeId = gem(1, 1)},
               {.count = 1, .typeId = gem(1, 5)},
               {.count = 8, .typeId = pet(7)}});
    // Finished tasks can be claimed at once, which ActiveTaskRewardSettle and
    // TaskPrizesAllreceived rely on.
    for (auto& [_, task] : who.task.activeTaskInfo) task.state = Ins_TaskStep_Active::finished;
    for (int gate = 11001; gate <= 11005; gate++)
        who.gates.GateList[gate] = {.GateId = gate, .MaxSeconds = 3600, .pass = 1, .fightNum = 1};
    // The exploration began an hour ago and lasts 7200 seconds, so it is halfway: an hour can be
    // collected by Pet_ReceiveReward, and an hour is left.
    int64_t hourAgo = deviceNow() - 3600;
    who.store.exploreArea[1] = {
        .areaId = 1, .startTs = hourAgo, .endTs = hourAgo + 7200, .output_ts = 3600, .explorePetList = {8}};
    // The egg's time ran out an hour ago, so Pet_ReceiveBreedPet can empty nest 1 before
    // Pet_BreedEgg fills it again.
    who.store.breedEggLocation[1].eggId = egg(3), who.store.breedEggLocation[1].endTs = hourAgo;
    // The counters match the arguments sent below: 2 for Day7_AccumulateDrawReward and 10 for
    // LotteryNumBox_RewardReceived. The 36000 seconds are ten hours online.
    Info_PrivateState& state = who.privateState;
    state.onlineGiftts = 36000;
    state.day7_accumulate = 2;
    state.lotteryNum = 10;
    state.flipCardNum_all = 10;
    // The loop stops one short of the number of cards, with records such as "1-1-1" and "2-1-1". A
    // single card is left for FlipCardLottery_DrawReward, after which the grand reward is asked
    // for.
    for (int card = 1; card < ActiveProc::filpCardLottery::cards; card++)
        state.flipCard_RewardRecord.push_back(join(card, "-1-1"));
    return who;
}

// Collects the word after each "CmdCode::" in the sources, so a command that is added there but
// not sent by the test is noticed without a list kept by hand. The set drops repeats.
std::set<std::string> namesInSources() {  // each row names its command once
    std::set<std::string> names;
    for (auto& file : std::filesystem::recursive_directory_iterator(projectFolder() + "src")) {
        std::string text = readFile(file.path().string()).value_or("");
        // When the key isn't found, find returns npos. The min turns that into the length of the
        // text, which gives an empty view and ends the loop, where substr(npos) would throw.
        for (std::string_view key = "CmdCode::", rest = text;
             (rest = rest.substr(std::min(rest.find(key), rest.size()))) != "";) {
            // Without this step the next search would find the same key at position 0 again and
            // never end.
            rest.remove_prefix(key.size());
            // The name ends at the first of these characters, so
            // "CmdCode::store_pet_receiveReward)" yields "store_pet_receiveReward".
            names.insert(std::string(rest.substr(0, rest.find_first_of(",}; )("))));
        }
    }
    return names;
}
}  // namespace

// The base Online is constructed before the member road and destroyed after it, so the local
// server exists for as long as the road that leads to it.
struct LostReplies : testing::Test, Online {
    CutReplies road;
};

// Sends the commands in an order in which each finds what it needs, then compares the finished
// ones with the names in the sources. A command that was refused is missing just like one that was
// never sent.
TEST_F(LostReplies, EachCommandIsAnsweredAndDoneOnce) {
    Account who = wealthy();
    // The task for a command gets the uid 100000 plus the command's number, so the number can be
    // read back from the uid at the end. Only rows without parameters are taken.
    constexpr int counters = 100000;  // a task for all that one can count
    for (const sm_activeTask& row : config().activeTask)
        if (row.paras.empty())
            who.task.activeTaskInfo[counters + row.cmd] = {
                .uid = counters + row.cmd, .typeId = row.id, .state = Ins_TaskStep_Active::going};
    // The save has to be there before the first contact with the server, under the md5 of the uid,
    // so that the login finds this player and doesn't create a new one.
    writeSave(folder.path + "players/" + md5(who.uid) + ".json", who);
    resultOf(UserProxy::GetZoneList(who.uid, true));
    ASSERT_TRUE(resultOf(UserProxy::UserLogin(who.uid, 1, "")));

    {
        using namespace UserProxy;
        // These calls aren't awaited one by one. The next resultOf or exchangeAll runs everything
        // that is open until httpHelper() is no longer busy.
        SetAnimation(1), ReplaceHeadImg(me.baseInfo.headImg), RemoveNewHeadImgTip(), ReadAnnouncement(1);
        CompleteNewbieGuide(5, true), ResetGuideInfo(5), SetUserNickName("点灯人"), ResetUnlockInfo(Told::level, 0);
        SystemProxy::Heartbeat(), SystemProxy::Request(0);
    }
    {
        using namespace MailProxy;
        // This reply is awaited because the commands of the next line need the id of the mail.
        int first = resultOf(SendTestingItems("1", "1"))->mailQueue.at(0).mailId;
        QueryMyMails(), ReadMail(first), DrawAMail(first), DrawAllMails(), Delmails(), QueryMyMailsNotHandledNum();
    }
    {
        using namespace FightProxy;
        startFight(towerGate, 1), startFight(11001, 0), settle(true, 11001, 1, 1, "1,1", 1, 1, 1, 1, 1, 0);
        ReliveCost(0), selectGate(11002);
        PassGateTsPrizeReceive(11001, 1), FightSweep(), GateTowerChallengeRewards(2, 1, 0);
        PassMainTZ(11001, 1, 1, 0), GetMainTZReward(11001, 1), ResetChallange_RedMask(), PvPmatchOnePlayer();
        EvolveUnlock(Evolve::gold, GetEvolveUIs()[0].typeId), BuySkillLockerCount(1), SkillLock(6009);
        auto tower = GetTowerGateSkillInfo();
        // Lets the commands above finish before a skill of the tower is locked and the skills are
        // refreshed.
        exchangeAll();
        ChangeTowerGateSkillLock(tower.beidongSkillList[3].typeId), TowerRefreshSkills(true);
        // The keys of the first honours are arguments of the claims below, so both lists have to
        // arrive first.
        int gate = honours(Board::gates, *resultOf(GetMainGateRankRewardInfo()))[0].key;
        int power = honours(Board::fightPower, *resultOf(GetFightPowerRankRewardInfo()))[0].key;
        GetRankInfo(Board::gates), GetUidEquipInfo(me.uid), ReceiveRankReward_MainGate(gate);
        ReceiveRankReward_FightPower(power), ReceiveRankReward(Board::gates);
        // A damage of 2 to the 40th, about 1.1 million million, is meant for the first damage
        // prize claimed below. The cast comes before the shift because an int is too narrow for
        // it.
        WorldBoss_settle(int64_t(1) << 40), WorldBoss_GetSelfRank(), WorldBoss_RankInfo(), WorldBoss_GetRankDamageVal();
        WorldBoss_ClaimRewards(WorldBoss::damageReward(0).at(0).damageNum);
    }
    {
        using namespace StoreProxy;
        // This variable hides the function of the same name, which is why the composing below
        // writes ::gem.
        int gem = 5, slot = int(GemSetType::fills);
        // Each step prepares the next: what is undone here, such as a level, a worn piece or a set
        // gem, was done just before. The pets below follow the same pattern.
        Equiped(1), EquipLevelUpgrade(1), EquipLevelUpgrade_MaxLevel(1), Equip_DownGradingLevel(1), RemoveEquiped(1);
        Gem_BuySlot(1), Equip_GemSet(1, gem, slot, 0), Equip_RemoveGem(gem), GemXiLian(gem), gemLockState(gem);
        NewGemTip(gem), gemCompose(join("1,2,3-", ::gem(1, 2)));
        Equip_Compose(1, "2", ""), Equip_DownGradingQual(1), Equip_OnekeyCompose(), ComsumeTili(1);
        Pet_ReceiveReward(1), DispatchPet(1, {{8}}), Pet_RemoveDispatchPet(1), Pet_AreaLevelUpgrade(1);
        Pet_RemoveNewTip(1), Pet_ChangeFightPosition(PetRole::fights, 1, 0), Pet_RemoveFightPosition(1);
        Pet_SelectShowPet(1), Pet_LevelUpgrade(1), Pet_DownGradingLevel(1), Pet_Compose(1, "2", "");
        Pet_DownGradingQual(1), Pet_OnekeyCompose();
        Pet_ReceiveBreedPet(1), Pet_BreedEgg(1, egg(3)), Pet_FastBreedEgg(1), Pet_UnlockBreedLocation(2);
        HeroProxy::UnlockHero(201), HeroProxy::SwithHero(201), HeroProxy::StrengthenStar(201);
        HeroProxy::ResetUnlockHero(201);
    }
    {
        using namespace PayProxy;
        // pay() returns only when the order is closed, so its number exists before the delivery is
        // asked for.
        PayDeliverGoods(pay(8001)), PayCheckOrder(), m_GetFirstPayGift(), ResetFirstRechargeUI_OpenTip();
        exchangeAll();
        m_accumulateRecharge(config().accumulaterecharge.begin()->yuanbao);
        using namespace ShopProxy;
        BuyGift(EnumShopGift::GemBox_Shop, 1, 0), BuyTili(TiliFor::cash), shop_GateGift_ShowGateId(11001);
    }
    {
        using namespace TaskProc;
        LookGuangGao(), ActiveTaskRewardSettle(GetTaskInfo()->uid), TaskPrizesAllreceived(Enum_TaskType::DailyTask);
        ReceiveActivePointBoxReward(Enum_ActiveType::DailyTask, 20);
        using namespace ActiveProc;
        Day7_DrawReward(1), Day7_DrawReward_NewPlayer(1), Day7_AccumulateDrawReward(2),
            DrawPackageByCode(0, "DIANDENG");
        LimitTsBuy_Drawreward(limitedPacks()[0].typeId), YanBaoBuyItemActive_DrawReward(mallPacks()[0].typeId);
        GetOnlineInfo(), Draw_onlinegift(1);
        BattlePass_DrawReward(passOf(E_SubFunUnlockType::Gate_BattleBass).rewards()[0].id);
        Lottery_Tree(1), Lottery_cashExchange(10), LotteryNumBox_RewardReceived(10), LotteryExchangeItem(1);
        FlipCardLottery_BuyTickets(1), FlipCardLottery_DrawReward(), FlipCardLottery_DrawGrandReward();
        FlipCardLottery_DrawAccumulateReward(), FlipCardLottery_Exchange(5);
    }
    exchangeAll();
    // Each counting task must have moved at least once, which shows that the commands sent above
    // also count for tasks. The login's task is left out.
    for (auto& [uid, task] : me.task.activeTaskInfo)
        if (uid > counters && uid != counters + int(E_TaskCmd::Login))
            EXPECT_GT(task.cur, 0) << nameOf(E_TaskCmd(uid - counters));
    // Deleting the player comes last, since the commands before it need his record.
    UserProxy::DelUserUid();
    exchangeAll();

    std::string missing;
    for (auto& name : namesInSources())
        if (!road.done.contains(named<CmdCode>(name).value())) missing += name + ' ';
    EXPECT_EQ(missing, "") << "was refused, or isn't sent above";
}

// Calls the server's answers directly, without client or transport, and compares what each gives
// with the design tables.
TEST_F(LostReplies, WhatIsEarnedOrBoughtIsGiven) {
    Account rich = wealthy();
    // The first two fields open the gift for a first payment, and the sum below them is meant to
    // reach the first row of the recharge prizes.
    rich.baseInfo.charge_amt = rich.privateState.firstRecharge_receiveTag = 1;
    rich.baseInfo.accumulateYuanBao = 1000000;
    Answers answer;
    taskAnswers(answer), activityAnswers(answer), shopAnswers(answer), lotteryAnswers(answer);
    Orders none(folder.path + "none.json");
    paymentAnswers(answer, none);
    const auto task = *TaskProc::GetTaskInfo(rich);
    const auto sale = ActiveProc::limitedPacks(rich)[0];
    const auto box = ActiveProc::LotteryTree_PrizeItem::boxList(rich)[0];
    const sm_accumulaterecharge& sum = *config().accumulaterecharge.begin();
    // The braces around the parameters make a JSON array, so {task.uid} becomes a list of one. The
    // row without parameters spells out array(), because empty braces would give null.
    const struct {
        CmdCode command;
        nlohmann::json paras;
        Items want;
    } rows[] = {
        {TaskProc::ActiveTaskRewardSettle.number, {task.uid}, ParsItemContentStr(task.Mo().prizes)},
        {ActiveProc::LimitTsBuy_Drawreward.number, {sale.typeId}, sale.reward},
        {ActiveProc::Day7_AccumulateDrawReward.number, {2}, ActiveProc::accumulateList(rich)[0].price()},
        {ActiveProc::LotteryNumBox_RewardReceived.number, {box.numId}, box.reward},
        {ShopProxy::BuyGift.number,
         {int(EnumShopGift::GateGift_Shop), 11001, 1},
         ParsItemContentStr(config().shop_gategift[11001].reward)},
        {PayProxy::m_GetFirstPayGift.number, nlohmann::json::array(),
         ParsItemContentStr(config().firstrecharge_reward.begin()->reward)},
        {PayProxy::m_accumulateRecharge.number, {sum.yuanbao}, ParsItemContentStr(sum.reward)},
    };
    // Adds up the counts by type, so neither order nor splitting matters: 2 and 3 of one type
    // equal a single entry of 5.
    auto counted = [](const Items& items) {
        std::map<int, int> counts;
        for (const ItemVo& item : items) counts[item.typeId] += item.count;
        return counts;
    };
    for (auto& [command, paras, want] : rows) {
        // Every row starts from a fresh copy, so no claim can use up what another one needs.
        // Clearing got leaves only what this command gives.
        Account who = rich;
        who.got = {};
        answer.execute(int(command), rich, who, paras);
        EXPECT_EQ(counted(who.got.items(who)), counted(want)) << nameOf(command);
        // Without this check, a prize missing from the tables would compare equal to a command
        // that gives nothing.
        EXPECT_FALSE(want.empty()) << nameOf(command);
    }
}
