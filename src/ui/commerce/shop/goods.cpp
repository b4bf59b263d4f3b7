// Goods with fixed content: today's goods, gold, and the packs of the chapters.
#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "kit/kit.hpp"
#include "ui/commerce/shop/missingItem.hpp"
#include "ui/commerce/shop/shelves.hpp"

namespace {
void rewards(const Items& items) { showRewards(items); }
// Knows just two cases: all that isn't free is called an advert. Callers must deal with a running
// countdown and with a price in cash first.
const char* wordsOf(E_ShopBuyType type) { return type == E_ShopBuyType::MianFei ? "免费" : "广告免费"; }

// Goods that cost neither gold nor cash get neither icon.
void showCurrency(Obj price, const sm_shop_daily& good) {
    price["Gold"].show(EnumShopCost::Gold == EnumShopCost(good.costType));
    price["Cash"].show(EnumShopCost::Cash == EnumShopCost(good.costType));
}
// The count is the price less what the player owns: at 500 with 320 gold it is 180, with 800 gold
// it is -300. Any currency but gold is reckoned as cash, so free goods must be sorted out before.
ItemVo missingFor(const sm_shop_daily& good) {  // of its currency; none or less: the player can pay
    bool gold = EnumShopCost::Gold == EnumShopCost(good.costType);
    return {.count = good.costNum - (gold ? me.baseInfo.gold : me.baseInfo.cash),
            .typeId = int(gold ? EnumItemType::Gold : EnumItemType::Cash)};
}
}  // namespace

// --- Today's ---

void UI_ShopMeirishangdian::changed() {
    // The panel that asks belongs to the window and not to this shelf, so the window must exist by
    // now. OpenBuyEquipPanel() relies on this being set.
    buyitemPanel = UI_ShopWindow::pInit->ui["Panel/BuyItemPanel"];
    auto goods = ShopProxy::shopUIData_DailyList();
    // The layout has the slots Item0 to Item5, and the loop below reads six goods without another
    // check.
    if (goods.size() != 6) return logError("每日报错");
    for (int i = 0; i < 6; i++) {
        auto good = goods[i];
        const sm_shop_daily& row = good.Mo();
        Obj slot = ui[join("Item", i)];
        ItemVo prize = good.prize();
        slot["NameText"].text(prize.name());
        itemCell(*this, slot["ItemPrefab"], prize);
        slot["zhekou"].show(row.discount);
        slot["zhekou/Text"].text(row.discount, "折");
        showCurrency(slot["Price"], row);
        bool left = good.isCanBuy();
        slot["duigou"].show(!left);
        slot["Price"].show(left);
        // Has to come before showFree(), which shows the tips again if the goods cost no money
        // right now.
        slot["Tips"].hide();
        // The handler keeps its own copies of slot and goods, since both end with this turn of the
        // loop.
        onTap(slot["ClickImage"], [=, this] { tapped(slot, good); });
        if (EnumShopCost::Free == EnumShopCost(row.costType))
            showFree(slot, good);
        else
            slot["Price/Num"].text('X', row.costNum).color(missingFor(row).count > 0 ? "lacking" : "#B79056");
    }
    refresh();
}

// Used by changed() for free goods and by refresh() for the countdown. The slot shows a word if
// the goods can be had now, or else the time that is left.
void UI_ShopMeirishangdian::showFree(Obj slot, ShopProxy::ShopUIData_Daily good) {
    E_ShopBuyType type = good.buyType();
    slot["Tips"].show(ShopProxy::costsNoMoney(type));
    if (type != E_ShopBuyType::DownTs) return void(slot["Price/Num"].text(wordsOf(type)));
    int64_t left = secondsUntil(good.downTs());
    // The minutes aren't split into hours: 125 seconds give 2 and 5, 3700 seconds give 61 and 40.
    slot["Price/Num"].text("<size=30>剩余:", two(int(left / 60)), "分", two(int(left % 60)), "秒</size>");
}
void UI_ShopMeirishangdian::refresh() {
    int64_t left = secondsUntil(ShopProxy::GetDailyShopDownTs());
    ui["TimerText"].text("剩余:", hoursOf(left), two(int(left % 60)), "秒");
    // Only the first slot is drawn again, as the free goods are expected to come first. The list
    // is fetched anew and may be empty here.
    if (auto goods = ShopProxy::shopUIData_DailyList(); !goods.empty()) showFree(ui["Item0"], goods[0]);
}

// Decides by the currency what a tap leads to: free goods are bought at once, the others first
// pass the check of the purse and then the question.
void UI_ShopMeirishangdian::tapped(Obj slot, ShopProxy::ShopUIData_Daily good) {
    if (!good.isCanBuy()) return toast("该商品已购完");
    const sm_shop_daily& row = good.Mo();
    Purchase what{EnumShopGift::Daily_Shop, good.typeId};
    switch (EnumShopCost(row.costType)) {
        case EnumShopCost::Free:
            // While the countdown runs, a tap does nothing.
            if (!ShopProxy::costsNoMoney(good.buyType())) return;
            if (good.buyType() == E_ShopBuyType::GuangGao) what.advert = "ClickAD_YuanBao";
            buy(slot["ClickImage"], what, rewards);
            break;
        case EnumShopCost::Gold:
        case EnumShopCost::Cash:
            // The purse is checked at the tap, not when the slot was drawn, so money spent or won
            // since then counts.
            if (ItemVo missing = missingFor(row); missing.count > 0)
                showMissing(missing);
            else
                OpenBuyEquipPanel(good);
            break;
        default:
            logError("costtype错误");
    }
}

// Asks before anything is paid.
void UI_ShopMeirishangdian::OpenBuyEquipPanel(ShopProxy::ShopUIData_Daily good) {
    // One panel serves all the goods, so its texts and its handler are set again each time it
    // opens.
    const sm_shop_daily& row = good.Mo();
    ItemVo prize = good.prize();
    Obj panel = buyitemPanel.show()["BuyItemPanel"], button = panel["BuyButton"];
    itemCell(*this, panel["ItemPrefab"], prize);
    panel["TitleImage/TitleText"].text(prize.name());
    panel["Num"].text('X', prize.count);
    showCurrency(button, row);
    button["Price"].text('X', row.costNum);
    onTap(button, [=, this] {
        // The panel stays open until the reply is there and closes before the rewards appear. This
        // function captures nothing and therefore reaches the panel through the window.
        buy(button, {EnumShopGift::Daily_Shop, good.typeId}, [](const Items& items) {
            UI_ShopWindow::pInit->ui["Panel/BuyItemPanel"].hide();
            showRewards(items);
        });
    });
}

// --- Gold ---

void UI_ShopTongqian::changed() {
    auto packs = ShopProxy::goldList();
    // Box0 to Box2 are filled below without another check of the size.
    if (packs.size() != 3) return logError("金币商城报错");
    for (int i = 0; i < 3; i++) {
        auto pack = packs[i];
        Obj box = ui[join("Box", i)];
        box["Title"].text(pack.Mo().desc);
        box["Num"].text('X', firstOf(pack.Mo().reward).count);
        onTap(box["BuyButton"], [=, this] {
            // How the pack is paid for is asked at the tap, because a countdown may have ended
            // since the box was drawn.
            E_ShopBuyType type = pack.buyType();
            // The comparison serves as the count: 1 if the pack is paid for with cash, 0 if it is
            // free or costs an advert.
            Purchase what{EnumShopGift::Gold_Shop, pack.typeId, type == E_ShopBuyType::CostBuy};
            if (type == E_ShopBuyType::GuangGao) what.advert = "ClickAD_JinBi";
            buy(box["BuyButton"], what, rewards);
        });
    }
    refresh();
}
// Draws all that changes with time or with the purse, while changed() sets what is fixed and binds
// the taps. The bound of the loop keeps a shorter list from being read past its end.
void UI_ShopTongqian::refresh() {
    auto packs = ShopProxy::goldList();
    for (size_t i = 0; i < std::min<size_t>(3, packs.size()); i++) {
        Obj box = ui[join("Box", i)], price = box["BuyButton/Price"];
        E_ShopBuyType type = packs[i].buyType();
        box["Tips"].show(ShopProxy::costsNoMoney(type));
        // During the countdown the button is grey and takes no taps, so the handler needn't test
        // for it.
        box["BuyButton"].grey(type == E_ShopBuyType::DownTs).inert(type == E_ShopBuyType::DownTs);
        bool forCash = type == E_ShopBuyType::CostBuy;
        price["Cash"].show(forCash);
        // Only a price in cash can be too high; words and countdowns keep the normal colour.
        colorPrice(price["Num"], !forCash || me.baseInfo.cash >= packs[i].Mo().price);
        if (type == E_ShopBuyType::DownTs) {
            std::string left = clockOf(secondsUntil(packs[i].downTs()));
            // The hours are dropped when they are zero: 00:04:31 becomes 04:31.
            price["Num"].text("<size=32>", left.starts_with("00:") ? left.substr(3) : left, "</size>");
        } else if (forCash) {
            price["Num"].text(packs[i].Mo().price);
        } else {
            price["Num"].text(wordsOf(type));
        }
    }
}

// --- Chapters ---

// The shop opens with the pack that was seen last, or with the next one if that was bought.
void UI_ShopZhangjielibao::shown() {
    auto gifts = ShopProxy::ShopUIData_GateGiftList();
    // The search relies on ascending ids and stops at the last pack at the latest. With the packs
    // 3, 5 and 8, a remembered 4 leads to 5 and a remembered 9 to 8. For an empty list last is -1
    // and the loop doesn't run.
    int seen = 0, last = int(gifts.size()) - 1;
    while (seen < last && gifts[seen].typeId < me.privateState.shop_gateGift_showGateId) seen++;
    if (!gifts.empty()) turnTo(seen);
}
// The gift must be a valid place in the list. Nothing is drawn here: changed() draws the pack that
// gateIndex names.
void UI_ShopZhangjielibao::turnTo(int gift) {
    gateIndex = gift;
    int id = ShopProxy::ShopUIData_GateGiftList()[gift].typeId;
    // The id is passed on only if it is a new one, so opening the shop at the same pack again
    // makes no call.
    if (me.privateState.shop_gateGift_showGateId != id) ShopProxy::shop_GateGift_ShowGateId(id);
    news();
}
void UI_ShopZhangjielibao::changed() {
    auto gifts = ShopProxy::ShopUIData_GateGiftList();
    if (gifts.empty()) return;
    // The list may have become shorter since the last drawing: with three packs left, a gateIndex
    // of 3 becomes 2. An empty list must have returned before, as the upper bound would be -1.
    gateIndex = std::clamp(gateIndex, 0, int(gifts.size()) - 1);
    auto gift = gifts[gateIndex];
    const sm_shop_gategift& row = gift.Mo();

    ui["TitleText"].text(row.name);
    ui["zhekou/NumText"].text(row.discount, '%');
    colorPrice(ui["BuyButton/NumText"].text('X', row.price), me.baseInfo.cash >= row.price);
    // Text and button exclude each other: the text shows only while the pack can't be bought.
    ui["DescText"].text(row.desc).show(!gift.isCanBuy);
    itemSlots(*this, ui, "Item", ParsItemContentStr(row.reward));
    Obj button = ui["BuyButton"].show(gift.isCanBuy);
    onTap(button, [=, this] { buy(button, {EnumShopGift::GateGift_Shop, gift.typeId, 1}, rewards); });
    struct {
        const char* arrow;
        int to;
    } ways[] = {{"Left", gateIndex - 1}, {"Right", gateIndex + 1}};
    // An arrow that would lead outside the list is hidden. At the first of three packs Left would
    // go to -1 and vanishes, while Right goes to 1.
    for (auto [arrow, to] : ways)
        onEveryTap(ui[arrow].show(to >= 0 && to < int(gifts.size())), [this, to = to] { turnTo(to); });
}
