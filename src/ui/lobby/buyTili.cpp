/*
 * Sells stamina in two ways, for cash or for a watched advert, each with its own remaining count.
 * Both taps ask buyTili() for the offer at that moment and refuse with a toast before anything is
 * sent. buy() then makes the request and announces the won stamina, while changed() draws both
 * offers.
 */
#include "config/store/store.hpp"
#include "engine/link/host.hpp"
#include "foundation/eventManager.hpp"
#include "kit/kit.hpp"
#include "net/shopProxy.hpp"
#include "player/stamina.hpp"
#include "sdk/sdkCallBack.hpp"

// Stamina (tili), for cash or for watching an advert.
struct UI_BuyTiliWindow : Window<UI_BuyTiliWindow> {
    void created() override {
        onTap(ui["Panel/Buy/Button"], [this] {
            auto offer = buyTili();
            if (offer.tili_buy_RemainNum < 1) return toast("购买次数用完");
            if (me.baseInfo.cash < offer.tili_buy_cost) return toast("元宝不足");
            buy(ShopProxy::TiliFor::cash);
        });
        onTap(ui["Panel/Free/Button"], [this] {
            if (buyTili().tili_guanggao_RemainNum < 1) return toast("购买次数用完");
            buy(ShopProxy::TiliFor::advert);
        });
    }
    void changed() override {
        ui["Panel/DescText"].text(config().item[int(EnumItemType::Tili)].desc);
        auto offer = buyTili();
        Obj forCash = ui["Panel/Buy"], forAdvert = ui["Panel/Free"];
        forCash["LeftText"].text("剩余", offer.tili_buy_RemainNum, "次");
        forCash["AmountText"].text('X', offer.tili_buy);
        colorPrice(forCash["Button/CostText"].text(offer.tili_buy_cost), me.baseInfo.cash >= offer.tili_buy_cost);
        forAdvert["LeftText"].text("剩余", offer.tili_guanggao_RemainNum, "次");
        forAdvert["AmountText"].text('X', offer.tili_guanggao);
        // The advert's button and its countdown take turns: one is shown exactly when the other is
        // hidden.
        bool ready = offer.buyType == E_ShopBuyType::GuangGao;
        forAdvert["Button"].show(ready);
        countTo(forAdvert["TimeText"].show(!ready), offer.guangGao_downTs,
                [](int64_t left) { return join("剩余:", shortClockOf(left)); });
    }
    Routine buy(ShopProxy::TiliFor price) {
        Busy busy(ui["Panel"]);
        if (price == ShopProxy::TiliFor::advert) {
            // The purchase is requested only after the wait for the advert has returned.
            co_await SDKCallBack::GuangGao();
            host::call("onEvent", {"ClickAD", "ClickAD_Tili", "1"});
        }
        co_await ShopProxy::BuyTili(price);
        toast("购买成功");
        Obj offer = ui["Panel"][price == ShopProxy::TiliFor::advert ? "Free" : "Buy"];
        // The event carries the place of the picture in the offer that was used, so the icon
        // starts its flight there.
        EventManager::Instance().FireNow(ItemsWon{{{{.typeId = int(EnumItemType::Tili)}, offer["Picture"].place()}}});
    }
};
