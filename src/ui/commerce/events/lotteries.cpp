#include "ui/commerce/events/lotteries.hpp"

#include "config/economy/item.hpp"
#include "kit/kit.hpp"

void LotteryShop::changed() {
    using enum Enum_ItemExchange;
    ui.fill("ScrollView/Viewport/Prefab", offers(me), [this](Obj row, const ActiveProc::Ins_ExchangeItem& offer) {
        ui["Tips/icon/txt_count"].text(me.store.items.get(offer.costItem.typeId));
        itemCell(*this, row["ItemPrefab"], offer.reward);
        row["NameText"].text(offer.reward.name());
        row["IconBG/icon"].pic(offer.costItem.itemMo().icon);
        row["IconBG/count"].text('x', offer.costItem.count);
        row["exchangeCount"].text("剩余兑换<color=#4c7d48>", offer.canExchangeNum, "</color>次");
        row["Geted"].show(offer.type == SellOut);
        Obj button = row["btnExchange"].show(offer.type != SellOut);
        button.grey(offer.type == NotExchange).inert(offer.type == NotExchange);
        onAsk(*this, button, [take = exchange, id = offer.id] { return take(id); });
    });
}
