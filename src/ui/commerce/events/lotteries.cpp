#include "ui/commerce/events/lotteries.hpp"

#include "config/economy/item.hpp"
#include "kit/kit.hpp"

void LotteryShop::changed() {
    using enum Enum_ItemExchange;
    const Offers all = offers(me);
    const int points = all.at(0).costItem.typeId;
    ui["Tips/icon/txt_count"].text(me.store.items.get(points));
    ui.fill("ScrollView/Viewport/Prefab", all, [&](Obj row, const ActiveProc::Ins_ExchangeItem& offer) {
        const ItemVo& price = offer.costItem;
        itemCell(*this, row["ItemPrefab"], offer.reward);
        row["NameText"].text(offer.reward.name());
        row["IconBG/icon"].pic(price.itemMo().icon);
        const int owned = me.store.items.get(price.typeId);
        row["IconBG/count"].text(price.typeId == points ? "x" : join(owned, '/'), price.count);
        if (offer.canExchangeNum > 999)
            row["exchangeCount"].text("不限次数");
        else
            row["exchangeCount"].text("剩余兑换<color=#4c7d48>", offer.canExchangeNum, "</color>次");
        row["Geted"].show(offer.type == SellOut);
        Obj button = row["btnExchange"].show(offer.type != SellOut);
        button.grey(offer.type == NotExchange).inert(offer.type == NotExchange);
        onAsk(*this, button, [take = exchange, id = offer.id] { return take(id); });
    });
}
