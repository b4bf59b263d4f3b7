/*
 * Runs a wheel lottery with twelve slots, boxes for the number of draws, a list of chances and a
 * point shop. changed() fills the prices, slots and boxes from the player state. draw() checks the
 * limit, buys missing tickets if the player agrees and asks the server for the prizes. Only then
 * does spinTo() turn the wheel, so the result is known before it moves, and the rewards are shown
 * after it stops.
 */
#include <cmath>
#include <numbers>

#include "config/store/store.hpp"
#include "engine/scene/ease.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/functions.hpp"
#include "foundation/random.hpp"
#include "foundation/textColors.hpp"
#include "kit/kit.hpp"
#include "net/lotteries.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"
#include "ui/commerce/events/lotteries.hpp"
#include "ui/commerce/events/pointBoxes.hpp"
#include "ui/commerce/shop/shop.hpp"

using namespace ActiveProc::LotteryTree_PrizeItem;
using namespace WindowsTextColorConst;

namespace {
// Every prize with its chance.
struct UI_LuckTurntableRulePanel : Behaviour {
    void shown() override {
        ui.fill("ScrollView/Viewport/Prefab", reward(), [this](Obj row, const sm_activity_lottery_tree* prize) {
            ItemVo item = firstOf(prize->reward);
            itemCell(*this, row["ItemPrefab"], item);
            // The chance is stored as a fraction, so 0.05 is shown as 5%.
            row["Name"].text(item.name(), " x", item.count);
            row["Probability"].text(float(prize->per * 100), '%');
        });
    }
};
}  // namespace

struct UI_LuckTurntableWindow : Window<UI_LuckTurntableWindow> {
    static constexpr int itemCount = 12;
    static constexpr float itemAangle = 360.f / itemCount, radius = 318;  // degrees; units

    void created() override {
        Obj pan = ui["Panel/BG/pan"];
        for (int slot = 0; slot < itemCount; slot++) {
            // Slots lie on a circle, 30 degrees apart. Slot 0 is at (0, -318), which is the top,
            // and slot 3 at 90 degrees is at (318, 0). Each is turned by its own angle, so it
            // stands upright once spinTo() has brought it to the top.
            float angle = float(slot) * itemAangle, radians = angle * std::numbers::pi_v<float> / 180;
            pan[join(slot)].move({radius * std::sin(radians), -radius * std::cos(radians)}).turn(angle);
        }
        attach<UI_LuckTurntableRulePanel>("LuckTurntableRulePanel");
        attach<LotteryShop>("ExchangePanel", GetExchangeItem, ActiveProc::LotteryExchangeItem);
        onTap(ui["Panel/btn_Start1"], [this] { draw(1); });
        onTap(ui["Panel/btn_Start10"], [this] { draw(10); });
        onTap(ui["Panel/btn_Buy"], [this] { ui["ExchangePanel"].show(); });
        onTap(ui["Panel/btn_GaiLv"], [this] { ui["LuckTurntableRulePanel"].show(); });
    }

    void changed() override {
        Obj panel = ui["Panel"];
        panel["btn_Start1/tip"].text(isFree() ? "本次免费" : "抽奖一次");
        panel["btn_Start1/Cost"].show(!isFree());
        for (auto [button, draws] : {std::pair("btn_Start1", 1), {"btn_Start10", 10}}) {
            // Cash is shown as soon as tickets are missing, and then just for those. If 6 are
            // missing for ten draws, the cost is cashFor(6); if none are, it is the tickets for
            // the draws.
            int missing = missingTickets(draws);
            ItemVo forThem{.count = cashFor(missing), .typeId = int(EnumItemType::Cash)};
            showCost(panel[button]["Cost"], missing ? forThem : cost(draws));
        }
        // The dot needs a draw left today and a free draw or a ticket. Cash alone doesn't light
        // it.
        panel["btn_Start1/Tips"].show(lotteryNum_can() > 0 && (isFree() || tickets() > 0));
        panel["btn_Buy/Tips"].show(UserProxy::isHasRedTip_SubFun(E_SubFunUnlockType::Lottory_Exchange));
        panel["txt_HasCount"].text('x', tickets());
        auto draws = [](int count) { return GetColorText(mQuality_Green, join(count, "次")); };
        panel["txt_Tps"].text("最大抽奖次数：", draws(config().globalsettings.activity_lottery_allNum), "，还剩余：",
                              draws(lotteryNum_can()));
        // The order of reward() decides which slot a prize gets. spinTo() goes by the index in the
        // server's reply, so the two must agree.
        int slot = 0;
        for (auto* prize : reward()) {
            Obj shown = panel["BG/pan"][join(slot++)];
            ItemVo item = firstOf(prize->reward);
            shown["Icon"].pic(item.itemMo().icon);
            shown["count"].text('x', item.count);
            quality(shown["Border"], frameOf(item));
        }
        int64_t end = UserProxy::endOf(E_SubFunUnlockType::Lottory);
        panel["txt_Time"].show(end).text("活动结束时间:", dateOf(end));
        fillBoxes();
    }
    // Turns the boxes for draws into the PointBox form that showBoxes() draws, then adds what is
    // special to this window: the count and icon of the first item, and a grey lid until the box
    // is reached. Position i in the list belongs to the object Box0, Box1 and so on.
    void fillBoxes() {
        ui["Panel/Top/Huoyuedu/Num"].text(me.privateState.lotteryNum);
        std::vector<PointBox> boxes;
        for (auto& box : boxList())
            boxes.push_back({join(box.numId, "次"), box.progress, box.isCanReceived, box.isHasReceived, box.reward,
                             [top = ui["Panel/Top"], draws = box.numId] {
                                 receive(top, ActiveProc::LotteryNumBox_RewardReceived(draws));
                             }});
        showBoxes(*this, ui["Panel/Top"], boxes);
        for (int i = 0; i < int(boxes.size()); i++) {
            Obj box = ui[join("Panel/Top/Box", i)];
            if (!boxes[i].holds.empty()) {
                const ItemVo& item = boxes[i].holds.front();
                box["count"].show()["Num"].text('x', item.count);
                box["count/Icon"].pic(item.itemMo().icon);
            }
            box["Close"].grey(!boxes[i].reached);
        }
    }
    Routine draw(int draws) {
        // Tested before the purchase, so no cash is spent on draws that the limit forbids. The
        // cast to void lets the message be shown in the same statement that ends the routine.
        if (lotteryNum_can() < draws) co_return void(showFor(2.5f, "已达到最高抽奖次数!"));
        Busy busy(ui["Panel"]);
        // Only a single draw can be free; ten draws need their tickets even while a free one
        // waits.
        bool free = draws == 1 && isFree();
        if (int missing = free ? 0 : missingTickets(draws)) {
            // With a price of 500 and 380 cash, 120 is lacking and the shop is offered. At 0 or
            // below, the cash is enough.
            int price = cashFor(missing), lacking = price - me.baseInfo.cash;
            if (lacking > 0) {
                std::string question = join("元宝还差", GetColorText(mColorRed, lacking), ",是否前往商店购买!");
                bool go = co_await ask(question);
                if (go) {
                    close();
                    goToShop(E_ShopIndex::yuanbao);
                }
                // Ends the draw whether or not the player goes to the shop; it has to be started
                // again after a purchase there.
                co_return;
            }
            std::string question =
                join("是否消耗<color=#00ff00>", price, "</color>元宝兑换<color=#00ff00>", missing, "</color>张奖券!");
            bool yes = co_await ask(question);
            if (!yes) co_return;
            // Waits for the purchase, because the draw below needs these tickets.
            co_await ActiveProc::Lottery_cashExchange(draws);
            showFor(2.5f, "购买成功!");
        }
        auto prizes = co_await ActiveProc::Lottery_Tree(draws);
        busy.keepColours();  // nobody waits any longer
        // Ten draws also spin once, to the first prize; the others appear in the reward list. The
        // test is needed because front() on an empty list is undefined.
        if (!prizes.empty()) co_await spinTo(prizes.front().index);
        Items won;
        for (auto& prize : prizes) won.push_back(prize.item);
        showRewards(won);
    }
    // Turns the wheel until the slot is at the top, below the pointer.
    Answer<> spinTo(int slot) {
        Obj pan = ui["Panel/BG/pan"], shine = ui["Panel/xinchun_effect"];
        bool skips = ui["Panel/SkipToggle"].value() > 0;
        int turns = skips ? 0 : 3 + generalRandom.below(3);
        // The end is some full turns minus the slot's angle: with 4 turns, slot 3 gives 1440 - 90
        // = 1350. The start drops full turns left by an earlier spin, so 1350 becomes 270;
        // otherwise the next spin would have less way to go.
        float from = std::fmod(pan.turn(), 360.f), to = float(turns) * 360 - itemAangle * float(slot);
        shine.show();
        float seconds = skips ? 0.5f : 2.5f;
        // A fast wheel is blurred, or its slots would flicker: copies cover it, which lie an eighth of a slot apart.
        Obj blur = ui["Panel/BG/blur"];
        // Each copy is 48.75 degrees past the one before, which is one slot and five eighths.
        // Within a slot the eight copies thus fall on the eighths 0, 5, 2, 7, 4, 1, 6 and 3, each
        // once, while neighbours in the row lie on different prizes. The alpha falls from 1 to
        // 1/8.
        for (int i = 0; i < 8; i++) pan.copy(blur).turn(itemAangle * 13 / 8 * float(i)).alpha(1 / float(i + 1));
        auto slotAt = [](float turn) { return std::round(turn / itemAangle); };
        Answer<> turned = tween(pan, seconds, [=](float part) {
            float turn = between(from, to, outQuart(part));
            // Plays a sound when the nearest slot changes, as between 14 and 16 degrees. It
            // compares with the wheel's last position, so it must come before pan.turn(turn).
            if (slotAt(turn) != slotAt(pan.turn())) UIAudioManager::PlayUISound("ChouJiangXuanZhuan");
            pan.turn(turn);
            blur.turn(turn / 20).alpha(1 - stretch(part, 0.3f, 0.45f));
        });
        co_await turned;
        shine.hide();
        // Removes the copies, or those of the next spin would pile up on them.
        blur.clear();
    }
};
