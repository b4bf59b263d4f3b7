/*
 * Gathers the price, the amounts and what is left today of stamina for sale from the settings and
 * the player's counters, and decides whether the next advert must wait.
 */
#include "player/stamina.hpp"

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"

BuyTiliVo buyTili(const Player& player) {
    constexpr int coolDown = 300;
    const sm_globalsettings& settings = config().globalsettings;
    const Info_PrivateState& state = player.privateState;
    std::string_view price = settings.BuyTiliCost;
    BuyTiliVo is;
    // "20,5" gives cost 20 and amount 5. Each cut moves `price` on, so these two lines can't be
    // swapped.
    is.tili_buy_cost = number<int>(cut(price, ','));
    is.tili_buy = number<int>(cut(price, ','));
    is.tili_guanggao = number<int>(settings.GuanggaoGetTili);
    is.tili_guanggao_RemainNum =
        std::max(0, number<int>(settings.GuanggaoGetTili_DailyMaxNum) - state.guanggaoGetTiliNum);
    is.tili_buy_RemainNum = std::max(0, number<int>(settings.BuyTili_DailyMaxNum) - state.buyTiliNum);
    is.guangGao_downTs = state.guanggaoGetTili_ts + coolDown;
    // After an advert at 1000 the wait lasts through 1299 and is over at 1300.
    bool waits = state.guanggaoGetTili_ts && serverNow() < is.guangGao_downTs;
    is.buyType = waits ? E_ShopBuyType::DownTs : E_ShopBuyType::GuangGao;
    return is;
}
