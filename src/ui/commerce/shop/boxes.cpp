// Boxes with random content.
#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "foundation/dates.hpp"
#include "kit/kit.hpp"
#include "ui/commerce/shop/missingItem.hpp"
#include "ui/commerce/shop/shelves.hpp"

// The chest that was bought opens.
static auto opening(Obj box) {
    // Returns the handler that buy calls with the drawn items. It holds the box object and reads
    // the pictures when the reply comes.
    return [box](const Items& drawn) { reveal(drawn, box["Chest"].picture(), box["Sign"].picture()); };
}

// --- Gems and equipment ---

std::vector<ShopProxy::ShopUIData_GemBox> UI_ShopBox::boxes() const {
    // Anything but GemBox_Shop is read as equipment, so a third kind of shelf would need its own
    // case here.
    return shelf == EnumShopGift::GemBox_Shop ? ShopProxy::ShopBoxList() : ShopProxy::EquipShopBoxList();
}

void UI_ShopBox::changed() {
    auto all = boxes();
    // The loop below fills Box0 and Box1, so a list of another length is logged and nothing is
    // drawn.
    if (all.size() != 2) return logError(shelf == EnumShopGift::GemBox_Shop ? "baoshi箱报错" : "zhuangebi箱报错");
    for (int i = 0; i < 2; i++) {
        auto box = all[i];
        const sm_shop_box& row = box.Mo();
        Obj shown = ui[join("Box", i)];
        int keys = box.yaoshiNum_self();
        ItemVo key = firstOf(row.cost_one_yaoshi);
        shown["NameText"].text(row.name);
        shown["CishuText"].text(box.bichuNum());
        shown["keyImage/Key"].pic(key.itemMo().icon);
        shown["keyImage/Text"].text(keys);
        struct {
            const char* button;
            int count, price;
        } ways[] = {{"BuyOneButton", 1, row.cost_one}, {"BuyTenButton", 10, row.cost_ten}};
        // Keys go before cash when there are enough for this count. A key cost of 2 with 35 keys
        // owned reads 35/20 on the ten button; without enough keys the label is X and the cash
        // price.
        for (auto [name, count, price] : ways) {
            Obj button = shown[name];
            bool withKeys = ShopProxy::hasItems(row.cost_one_yaoshi, count);
            button["Key"].show(withKeys).pic(key.itemMo().icon);
            button["Image"].show(!withKeys);
            button["NumText"].text(withKeys ? join(keys, '/', key.count * count) : join('X', price));
            colorPrice(button["NumText"], withKeys || me.baseInfo.cash >= price);
            onTap(button, [=, this, count = count, price = price] {
                // withKeys is as it was when the button was drawn, while cash is read at the tap.
                if (!withKeys && me.baseInfo.cash < price) return toast("元宝不足");
                buy(button, {shelf, box.typeId, count}, opening(shown));
            });
        }
        onTap(shown["FreeButton"], [=, this] {
            // The free draw goes out with a count of 0 and an advert name, ClickAD_BaoXiang_1 for
            // the first box, which makes ShopShelf::buy wait for the advert first.
            buy(shown["FreeButton"], {shelf, box.typeId, 0, join("ClickAD_BaoXiang_", i + 1), join(box.typeId)},
                opening(shown));
        });
        onTap(shown["Tips"], [chances = row.percentDesc] {
            // The chances panel belongs to the shop window and not to this shelf, so it is reached
            // through the window.
            UI_ShopWindow::pInit->ui["Panel/GailvPanel"].show()["Content"].text(chances);
        });
    }
    refresh();
}

// Fetches the list itself and stops at its length, so it does not rely on the size check in
// changed().
void UI_ShopBox::refresh() {
    auto all = boxes();
    for (size_t i = 0; i < std::min<size_t>(2, all.size()); i++) {
        Obj shown = ui[join("Box", i)];
        int64_t last = all[i].lastFreeReceiveTs();
        shown["FreeButton"].show(!last);
        shown["FreeText"].show(last);
        if (!last) continue;
        // freeDownTs counts days: 2 gives 172800 seconds. The int64_t factor keeps the product
        // from overflowing 32 bits.
        int64_t free = last + all[i].Mo().freeDownTs * int64_t(86400);
        shown["FreeText"].text("免费倒计时:", longClockOf(secondsUntil(free)));
    }
}

// --- Armament ---

template <class Row>
static void showLeft(Obj words, EnumShopGift shelf, const Row& row) {
    words.text("今日剩余次数:", ShopProxy::canBuyNum(shelf, row.typeId, row.limitNum), '/', row.limitNum);
}

void UI_ShopSjunbei::changed() {
    auto onSale = ShopProxy::ShopUIData_JunBeiList();
    if (onSale.empty()) return logError("S军备报错");
    const sm_shop_junbei& row = *onSale.front();
    ui["DescText"].text(row.desc);
    showLeft(ui["TodayNumText"], EnumShopGift::SJunBeiBox_Shop, row);
    struct {
        const char* button;
        int count, price;
    } ways[] = {{"BuyOneButton", 1, row.cost_one}, {"BuytTenButton", 10, row.cost_ten}};
    for (auto [name, count, price] : ways) {
        Obj button = ui[name];
        bool withItem = ShopProxy::hasItems(row.cost_item, count);
        // Zero or less means the draw can be paid. A price of 300 with 120 cash is 180 short, with
        // 500 cash it gives -200, and with enough items it is 0.
        int missing = withItem ? 0 : price - me.baseInfo.cash;
        button["Key"].show(withItem).pic(firstOf(row.cost_item).itemMo().icon);
        button["Image"].show(!withItem);
        for (const ItemVo& cost : ParsItemContentStr(row.cost_item))
            button["NumText"].text('X', withItem ? cost.count * count : price);
        colorPrice(button["NumText"], missing <= 0);
        onTap(button, [=, this, id = row.typeId, count = count] {
            if (missing > 0)
                showMissing({.count = missing, .typeId = int(EnumItemType::Cash)});
            else
                buy(button, {EnumShopGift::SJunBeiBox_Shop, id, count}, opening(ui));
        });
    }
}

// --- Supplies ---

void UI_ShopBujixiang::changed() {
    if (config().shop_supply.size() != 2) return logError("补给箱报错");
    int i = 0;
    for (const sm_shop_supply& row : config().shop_supply) {
        Obj shown = ui[join("Box", i++)], button = shown["BuyButton"];
        shown["NameText"].text(row.name);
        showLeft(shown["ShengyuText"], EnumShopGift::BujiBox_Shop, row);
        ItemVo price = firstOf(row.cost);
        int owned = me.store.items.get(price.typeId);
        button["Key"].pic(price.itemMo().icon);
        colorPrice(button["NumText"], owned >= price.count);
        button["NumText"].text(price.count, "<color=#e9c58c>/", owned, "</color>");
        // row is captured by reference into the config table, so the table must stay in place as
        // long as the button can be tapped.
        onTap(button, [=, this, &row] {
            // Asked again at the tap, because the keys may have been spent since the text was
            // drawn.
            if (!ShopProxy::hasItems(row.cost)) return toast("宝箱钥匙不足");
            buy(button, {EnumShopGift::BujiBox_Shop, row.typeId, 1}, opening(shown));
        });
    }
}
