// Red dots of the lobby, compared with what the server would really give.
#include "config/store/store.hpp"
#include "content/tables/economy/economy.hpp"
#include "foundation/functions.hpp"
#include "net/fightProxy.hpp"
#include "net/mailProxy.hpp"
#include "net/payProxy.hpp"
#include "net/redDots.hpp"
#include "net/seasonPass.hpp"
#include "net/shopProxy.hpp"
#include "net/signIn.hpp"
#include "net/taskProc.hpp"
#include "server/game/players.hpp"
#include "tests/flow/lobby.hpp"

namespace {
using enum E_FunUnlockType;

// Signs in and wins the first seven stages, then holds each red dot against the server's answer.
// `daysPass` makes new gifts due, `claimAll` takes what it can and checks that no gift came
// without a dot, and the tests look at the dots that remain.
struct RedDots : Lobby {
    void SetUp() override {
        signIn();
        for (int gate = 11001; gate <= 11007; gate++)
            ASSERT_TRUE(
                resultOf(FightProxy::settleFight({.won = true, .gateId = gate, .seconds = 200, .killed = 6000})));
    }
    void buy(int product) { ASSERT_TRUE(resultOf(PayProxy::PayDeliverGoods(pay(product)))); }
    // The player comes back after `days`.
    void daysPass(int days) {
        // The server must be gone before its saved players are changed. The clock stays as it is
        // and the dates of the account move back instead: 2 days are 172800 seconds. Mails age
        // too, so they can expire. The inner block lets go of the players before the new server
        // starts.
        server.reset();
        {
            Players players(GetUserDataPath() + "players/");
            Account who = players.load(me.uid);
            who.privateState.nextDayLogin -= days * 86400;
            who.task.day7_startTs -= days * 86400;
            who.privateState.day7_drawed_newPlayer_startTs -= days * 86400;
            for (MailVo& mail : who.mails) mail.insertts -= days * 86400;
            players.save(who);
        }
        restartServer();
        signIn();
    }

    // Tries to claim everything that is free, and returns whether the server gave anything.
    bool claimAll() {
        bool any = false;
        auto claim = [&](E_FunUnlockType button, auto answer) {
            // The dot is read before the answer is waited for, since a reply changes the state it
            // depends on.
            bool lit = UserProxy::isHasRedTip_Fun(button);
            auto got = resultOf(answer);
            // Checks one direction only. A lit dot with a refusal is fine here, because one button
            // stands for many gifts and another of them may be the one waiting.
            EXPECT_TRUE(lit || !got) << nameOf(button);
            any |= bool(got);
            return bool(got);
        };
        // Goes through a copy, as a claim may change the list of days in `me`.
        for (int day : std::vector(me.privateState.LoginDays)) claim(ActiveTask, ActiveProc::Day7_DrawReward(day));
        for (int day = 1; day <= 7; day++) claim(ActiveTask, ActiveProc::Day7_DrawReward_NewPlayer(day));
        for (auto& box : ActiveProc::accumulateList())
            claim(ActiveTask, ActiveProc::Day7_AccumulateDrawReward(box.day));
        claim(FirstRecharge, PayProxy::m_GetFirstPayGift());
        for (auto& step : config().accumulaterecharge) claim(Experience, PayProxy::m_accumulateRecharge(step.yuanbao));
        for (auto& pack : ActiveProc::mallPacks())
            if (!pack.costNum) claim(YuanBaoBuyItemInfos, ActiveProc::YanBaoBuyItemActive_DrawReward(pack.typeId));
        for (auto& gift : ActiveProc::GetOnlineGift_UIVOs())
            claim(OnlineInfos, ActiveProc::Draw_onlinegift(gift.typeId));
        using enum EnumShopGift;
        // Buys until the server refuses, which is why `claim` returns its own result and not
        // `any`.
        while (claim(Shop, ShopProxy::BuyGift(Daily_Shop, 10001, 0))) {}
        while (claim(Shop, ShopProxy::BuyGift(Gold_Shop, 1, 0))) {}
        for (int box = 1; box <= 4; box++) claim(Shop, ShopProxy::BuyGift(GemBox_Shop, box, 0));
        auto mailbox = resultOf(MailProxy::QueryMyMails());
        for (auto& mail : mailbox->mailQueue) claim(Mail, MailProxy::DrawAMail(mail.mailId));
        for (auto type : {Enum_ActiveType::happy_Day7, Enum_ActiveType::DailyTask, Enum_ActiveType::weekTask}) {
            auto button = type == Enum_ActiveType::happy_Day7 ? Happy_7Day : ActiveTask;
            // The cast goes by number, so both enums must keep the same values for these types.
            claim(button, TaskProc::TaskPrizesAllreceived(Enum_TaskType(int(type))));
            for (auto& box : TaskProc::boxList(type))
                claim(button, TaskProc::ReceiveActivePointBoxReward(type, box.mo->pointId));
        }
        for (auto& step : config().activity_battlepass) claim(Experience, ActiveProc::BattlePass_DrawReward(step.id));
        return any;
    }
};
}  // namespace

TEST_F(RedDots, AreLitExactlyWhileSomethingWaits) {
    // The days add up, so the rounds take place 1, 3 and 12 days after the start.
    for (int days : {1, 2, 9}) {
        daysPass(days);
        buy(days == 1 ? 8009 : 8006);
        // Ends with a round in which the server gave nothing. A dot still lit after that would
        // promise something that can't be had, which is the direction `claimAll` leaves open.
        while (claimAll()) {}  // what was claimed may finish a task
        for (auto button :
             {ActiveTask, Happy_7Day, Experience, FirstRecharge, YuanBaoBuyItemInfos, OnlineInfos, Shop, Mail})
            EXPECT_FALSE(UserProxy::isHasRedTip_Fun(button)) << nameOf(button) << " after " << days;
        resultOf(MailProxy::SendTestingItems("1", "100"));  // taken next time, or expired by then
    }
}

// The lobby finds out by itself what a reply has changed.
TEST_F(RedDots, AppearByThemselves) {
    openWindow("UI_BaseMainWindow");
    exchangeAll();
    pass(0.3f);
    EXPECT_FALSE(shows("UI_BaseMainWindow/ZaiXian/Tips"));
    // Written straight into `me` while the window stays open, so the dot can only appear if the
    // window looks again after the news.
    me.privateState.onlineGiftts = 86400;
    news();  // as after every reply
    pass(0.3f);
    EXPECT_TRUE(shows("UI_BaseMainWindow/ZaiXian/Tips"));

    constexpr auto exchange = E_SubFunUnlockType::FlipCardLottery_exchange;
    // One stone below the price of an exchange, so the single stone added next must light the dot.
    own(refineStone, 39);
    EXPECT_FALSE(UserProxy::isHasRedTip_SubFun(exchange));
    own(refineStone, 1);
    EXPECT_TRUE(UserProxy::isHasRedTip_SubFun(exchange));

    constexpr auto cards = E_SubFunUnlockType::FlipCardLottery;
    own(cardTicket, 1);
    EXPECT_TRUE(UserProxy::isHasRedTip_SubFun(cards));
    // The ticket is still there; the daily limit alone puts out the dot.
    me.privateState.flipCardNum_daily = config().glc2.FlipCardLotteryNum_Daily;
    EXPECT_FALSE(UserProxy::isHasRedTip_SubFun(cards)) << "no more are turned today";

    EXPECT_TRUE(UserProxy::isHasRedTip_Fun(YaoWuChongXian));
    // One past the last layer: a tower of 30 waves would give 31.
    me.gates.TowerGate.CurLayer = int(config().waves[config().globalsettings.TowerGateId].size()) + 1;
    EXPECT_FALSE(UserProxy::isHasRedTip_Fun(YaoWuChongXian)) << "nothing is left to climb";
}
