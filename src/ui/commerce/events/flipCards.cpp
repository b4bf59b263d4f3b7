/*
 * Runs a card lottery in a window with three tabs: the board, its tasks and a shop for its points.
 * The window attaches one panel to each tab, and the panels fill themselves in changed() from the
 * shared player state. On the board a tap leads through flip() to the server, then to the prize,
 * then to payOut(). Without a ticket, flip() opens the ticket panel instead, where the slider
 * holds the count that buy() sends.
 */
#include "config/store/store.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/serverClock.hpp"
#include "kit/kit.hpp"
#include "net/lotteries.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"
#include "ui/commerce/events/lotteries.hpp"
#include "ui/commerce/events/taskList.hpp"

using namespace ActiveProc::filpCardLottery;

namespace {
int cashFor(int tickets) { return tickets * config().glc2.FlipCardLottery_Yuanbao_BuyOneTickets; }
ItemVo ticketItem(int count) { return {.count = count, .typeId = int(EnumItemType::LotteryItem_FlipCard)}; }

// The board: 25 cards, with a prize at the end of each line.
struct UI_XiyoufanfanlePanel : Behaviour {
    Obj BuyTicketPanel;

    void created() override {
        BuyTicketPanel = ui["BuyTicketPanel"].order(201);  // so that it covers the tabs below too
        onTap(ui["LotterButton"], [this] { flip(); });
        // Both buttons and the slider go through choose(), which keeps the count in range and the
        // number, price and item in step with it.
        onEveryTap(BuyTicketPanel["AddButton"], [this] { choose(tickets() + 1); });
        onEveryTap(BuyTicketPanel["DecButton"], [this] { choose(tickets() - 1); });
        onChange(BuyTicketPanel["Slider"], [this] { choose(tickets()); });
        onTap(BuyTicketPanel["BuyButton"], [this] { buy(); });
    }
    void shown() override { payOut(); }  // the player may have left the game before prizes were paid

    void changed() override {
        ui["Ticket/Num"].text(lotteryTicketNum());
        ItemVo forTicket{.count = cashFor(1), .typeId = int(EnumItemType::Cash)};
        // With no ticket left, the button shows the cash price of one ticket instead.
        showCost(ui["LotterButton/Cost"], lotteryTicketNum() ? ticketItem(1) : forTicket);
        ui["ExchangeItem/Num"].text(lotteryActiveItemNum());
        ui["Rule"].text("五张连线解锁大奖，满", config().glc2.FlipCardLottery_ResetNum, "份一起领");
        ui["Cishu"].text("今日剩余", dailyCanFlipCardNum(), "次");
        countTo(ui["CishuTimer"], chinaMidnight(serverNow(), 1),
                [](int64_t left) { return join("次数刷新时间", hoursOf(left)); });
        // Cards are numbered from 1, but the slots of the line prizes from 0.
        for (int card = 1; card <= cards; card++) SetCardData(card);
        int line = 0;
        for (auto& grand : GetGrandRward()) {
            Obj slot = ui["Rewards"][join(line++)];
            itemCell(*this, slot["ItemPrefab"], grand.reward);
            slot["Lock"].show(!grand.isUnlock);
        }
        SetBoxData();
    }
    // Reads the prize from the player state and not from a reply, so flip() can call it only once
    // that state holds the new card. A card without a prize hides its cell.
    void SetCardData(int card) {
        auto prize = me.GetReward(card);
        Obj cell = ui["Blocks"][join(card)]["ItemPrefab"].show(bool(prize));
        if (prize) itemCell(*this, cell, *prize);
    }
    void SetBoxData() {
        auto box = nextBox();
        ui["Box"].show(bool(box));
        // No box is left to show, and the lines below need one.
        if (!box) return;
        for (const ItemVo& item : box->reward) itemCell(*this, ui["Box/ItemPrefab"], item);
        ui["Box/Num/NumText"].text(me.privateState.flipCardNum_all, '/', box->numId);
        ui["Box/Slider"].amount(box->progress);
    }

    Routine flip() {
        Busy busy(ui["LotterButton"]);
        // The daily limit is tested before the tickets, so a player without flips left isn't led
        // to buy a ticket.
        if (!dailyCanFlipCardNum()) co_return toast("已达到最高抽奖次数!");
        if (!lotteryTicketNum()) {
            BuyTicketPanel.show();
            // Sets the number, price and item for one ticket. This flip ends here, and the player
            // taps again after buying.
            choose(1);
            co_return;
        }
        auto reply = co_await ActiveProc::FlipCardLottery_DrawReward();
        busy.keepColours();  // nobody waits any longer
        // Fills the cell before the card turns, so the prize is already there when the animation
        // plays, or at once if it is skipped.
        SetCardData(reply.cardId);
        if (!ui["SkipAni"].value()) co_await play(ui["Blocks"][join(reply.cardId)], "turning");
        co_await showRewards(reply.items());
        // Comes last because this flip may have filled a box or completed a line.
        co_await payOut();
    }
    // Pays boxes for the total of cards, then complete lines; after those the server deals new cards.
    Answer<> payOut() {
        Busy busy(ui);
        // Asks for the next box after each claim, since several can be due at once. The loop ends
        // when no box is left or the next one can't be received yet, so it relies on nextBox()
        // moving on after a claim.
        for (auto box = nextBox(); box && box->isCanReceived; box = nextBox()) {
            auto reply = co_await ActiveProc::FlipCardLottery_DrawAccumulateReward();
            toast("自动领取累计宝箱成功!");
            co_await showRewards(reply.items());
        }
        if (isRefersh()) {
            auto reply = co_await ActiveProc::FlipCardLottery_DrawGrandReward();
            co_await showRewards(reply.items());
        }
    }

    // The slider is the one place where the count is kept. The cast drops a fraction, so 3.7
    // counts as 3.
    int tickets() const { return int(BuyTicketPanel["Slider"].value()); }
    // Brings the count into 1 to mostTickets, so a tap on DecButton at 1 leaves it at 1. Writing
    // it back also moves a slider that stood between two numbers to the whole one.
    void choose(int count) {
        count = std::clamp(count, 1, mostTickets);
        BuyTicketPanel["Slider"].value(float(count));
        BuyTicketPanel["Num"].text(count);
        int price = cashFor(count);
        colorPrice(BuyTicketPanel["BuyButton/Num"].text(price), me.baseInfo.cash >= price);
        itemCell(*this, BuyTicketPanel["ItemPrefab"], ticketItem(count), [] {});
    }
    Routine buy() {
        Busy busy(BuyTicketPanel["BuyButton"]);
        // The count is read before the wait, so moving the slider meanwhile doesn't change the
        // order.
        auto reply = co_await ActiveProc::FlipCardLottery_BuyTickets(tickets());
        BuyTicketPanel.hide();
        showRewards(reply.items());
    }
};

// The 0 stands where the seven-day page passes a day, as these tasks have none.
struct UI_XiyoufanfanleTaskPanel : TaskList {
    void changed() override {
        ui["Ticket/Num"].text(lotteryTicketNum());
        ui.fill("ScrollView/Viewport/Prefab", me.task.ActiveTask_Sorted(int(Enum_TaskType::FlipCardLotteryTask), 0),
                [this](Obj row, auto& task) {
                    showTask(row, task);
                    itemSlots(*this, row, "Item", task.reward());
                });
    }
};
}  // namespace

struct UI_XiyoufanfanleWindow : Window<UI_XiyoufanfanleWindow> {
    Tabs tabs;

    void created() override {
        attach<UI_XiyoufanfanlePanel>("Panel/LotteryPanel");
        attach<UI_XiyoufanfanleTaskPanel>("Panel/TaskPanel");
        // The shop is shared with the other lottery, and these two functions supply this one's
        // offers and exchange call.
        attach<LotteryShop>("Panel/RewardPanel", GetExchangeItem, ActiveProc::FlipCardLottery_Exchange);
        bindTabs(*this, tabs,
                 {{"Panel/TabPanel/LotterButton", "Panel/LotteryPanel"},
                  {"Panel/TabPanel/TaskButton", "Panel/TaskPanel"},
                  {"Panel/TabPanel/RewardButton", "Panel/RewardPanel"}});
    }
    // Starts with the board each time, whichever tab was open before.
    void shown() override { tabs.choose(0); }
    void changed() override {
        int64_t end = UserProxy::endOf(E_SubFunUnlockType::FlipCardLottery);
        // An end of 0 hides the timer.
        ui["Panel/Timer"].show(end).text("活动结束时间:", daysOf(secondsUntil(end)));
        using enum E_SubFunUnlockType;
        for (auto [button, type] :
             {std::pair("LotterButton", FlipCardLottery), std::pair("TaskButton", FlipCardLottery_task),
              std::pair("RewardButton", FlipCardLottery_exchange)})
            ui["Panel/TabPanel"][button]["Tips"].show(UserProxy::isHasRedTip_SubFun(type));
    }
};
