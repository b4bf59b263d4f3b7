/*
 * Sells packs of cash and the two monthly cards for real money. Both shelves fill their controls
 * from the config in changed() and bind a tap to ShopShelf::pay, which keeps the button busy while
 * payFor hands one order to the SDK. A config with another number of rows than the layout expects
 * is logged and nothing is drawn.
 */
#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "kit/kit.hpp"
#include "net/payProxy.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/commerce/shop/pay.hpp"
#include "ui/commerce/shop/shelves.hpp"

Answer<> payFor(int product, int yuan, std::string name, std::string desc, std::string coin) {
    CorvidGamePayData what;
    what.productid = std::to_string(product);
    what.productname = name;
    what.productdesc = desc;
    // The order always holds one piece, so the price of a piece and the amount to pay are the same
    // text.
    what.productprice = what.amount = std::to_string(yuan);
    what.productcount = "1";
    what.coinname = std::move(coin);
    what.coinrate = "10";
    what.roleid = me.uid;
    what.rolename = me.baseInfo.name;
    what.rolegrade = std::to_string(me.baseInfo.level);
    what.rolebalance = what.viplevel = what.partyid = "0";
    what.partyname = what.zonename = "无";
    what.zoneid = std::to_string(me.zoneid);
    // Player and zone, parted by a comma, travel with the order as one text.
    what.callbackinfo = join(me.uid, ',', me.zoneid);
    what.ageRange = std::to_string(me.ageRange);
    return SDKCallBack::Pay(what);
}

Routine ShopShelf::pay(Obj button, int product, int yuan, std::string name) {
    Busy busy(button);
    co_await payFor(product, yuan, name, name);
}

void UI_ShopYuanbao::changed() {
    if (config().shop_cash.size() != 6) return logError("yuanbao商城报错");
    int i = 0;
    for (const sm_shop_cash& row : config().shop_cash) {
        Obj pack = ui[join("Item", i)], button = pack["BuyButton"];
        // The slot is named before i grows and the product after it: Item0 sells cash + 1, Item5
        // sells cash + 6.
        int product = int(Product::cash) + ++i;
        if (row.price > 0) button["Num"].text(row.price, "元");
        pack["zhekou"].show(ShopProxy::isDouble(row.typeId));
        pack["NameText"].text(row.desc);
        pack["Num"].text('X', firstOf(row.reward).count);
        onTap(button, [=, this] { pay(button, product, config().shop[product].price, "元宝"); });
    }
}

void UI_ShopMonthCard::changed() {
    if (config().shop_monthcard.size() != 2) return logError("月卡商城报错");
    // The rows are taken by position, so card must be 1 or 2, and card 1 is the first row.
    const sm_shop_monthcard& row = *std::next(config().shop_monthcard.begin(), card - 1);
    bool bought = ShopProxy::isHasBuy(card);
    ui["Weishengxiao"].show(!bought);
    ui["Yishengxiao"].show(bought);
    Obj button = ui["BuyButton"].show(!bought);
    button["Text"].text(row.price, "元");
    onTap(button, [=, this, yuan = row.price] {
        card == 1 ? pay(button, int(Product::monthCard), yuan, "月卡")
                  : pay(button, int(Product::honourCard), yuan, "特权月卡");
    });
    // Only the first card has items to list; the second is complete here.
    if (card != 1) return;
    itemCell(*this, ui["BuyItem"], firstOf(row.buy_reward));
    itemSlots(*this, ui, "SongItem", ParsItemContentStr(row.daily_reward));
}
