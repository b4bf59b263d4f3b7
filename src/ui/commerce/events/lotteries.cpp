/*
 * Fills the shop in which both lotteries spend their points: the balance on top, then a row for
 * each offer. The offers and the exchange call come from the constructor, so nothing here depends
 * on one lottery.
 */
#include "ui/commerce/events/lotteries.hpp"

#include "config/economy/item.hpp"
#include "kit/kit.hpp"

void LotteryShop::changed() {
    using enum Enum_ItemExchange;
    const Offers all = offers(me);
    // The balance is that of the first offer's price item, so the list needs at least one offer.
    ui["Tips/icon/txt_count"].text(me.store.items.get(all.at(0).costItem.typeId));
    ui.fill("ScrollView/Viewport/Prefab", all, [&](Obj row, const ActiveProc::Ins_ExchangeItem& offer) {
        const ItemVo& price = offer.costItem;
        itemCell(*this, row["ItemPrefab"], offer.reward);
        row["NameText"].text(offer.reward.name());
        row["IconBG/icon"].pic(price.itemMo().icon);
        row["IconBG/count"].text('x', price.count);
        row["exchangeCount"].text("剩余兑换<color=#94d598>", offer.canExchangeNum, "</color>次");
        row["Geted"].show(offer.type == SellOut);
        Obj button = row["btnExchange"].show(offer.type != SellOut);
        button.grey(offer.type == NotExchange).inert(offer.type == NotExchange);
        // Copies the function and the id, because the list of offers ends with this method while
        // the button lives on.
        onAsk(*this, button, [take = exchange, id = offer.id] { return take(id); });
    });
}
