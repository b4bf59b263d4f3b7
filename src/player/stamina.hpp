#pragma once
#include "foundation/enums.hpp"
#include "player/player.hpp"

// Stamina for sale, and for adverts (GuangGao). Times are the server's.
struct BuyTiliVo {
    int tili_guanggao = 0;  // for one advert
    int tili_buy = 0;       // for one purchase
    int tili_buy_cost = 0;
    int tili_guanggao_RemainNum = 0;  // today
    int tili_buy_RemainNum = 0;
    E_ShopBuyType buyType{};  // of adverts: GuangGao or DownTs
    int64_t guangGao_downTs = 0;
};
BuyTiliVo buyTili(const Player& = mine());
