#pragma once
// The shop: what its shelves offer the player at this moment, and how it is bought. Goods that need no rule of their
// own are plain rows of the design tables. "GuangGao" are adverts, "yaoshi" keys, and "bichu" is the guaranteed prize
// after a number of draws.
#include "net/command.hpp"
#include "net/httpHelperLit.hpp"

struct sm_shop_box;
struct sm_shop_daily;
struct sm_shop_gategift;
struct sm_shop_gold;
struct sm_shop_junbei;

namespace ShopProxy {

// `count` is 1 or 10 draws, 1 for gold and packs, or 0 for today's goods and for what is free or earned with an advert.
inline constexpr Command<Rewarded(EnumShopGift shelf, int typeId, int count)> BuyGift{CmdCode::shop_BuyGift,
                                                                                      gifts | "privateState"};

struct BuyTili_ret {
    RECORD(BuyTili_ret);
    FIELD(int, tili);  // bought
    Items items() const { return {{.count = tili, .typeId = int(EnumItemType::Tili)}}; }
};
enum class TiliFor : int { cash, advert };
inline constexpr Command<BuyTili_ret(TiliFor)> BuyTili{CmdCode::shop_BuyTili, "baseInfo privateState task"};  // stamina

// Packs for passed gates. If none is left, the next one is listed, still locked.
struct ShopUIData_GateGift {
    int typeId = 0;
    bool isCanBuy = true;

    const sm_shop_gategift& Mo() const;
};
std::vector<ShopUIData_GateGift> ShopUIData_GateGiftList(const Player& = mine());
inline constexpr Command<Ret_null(int gateId)> shop_GateGift_ShowGateId{
    CmdCode::shop_GateGift_ShowGateId, "",
    [](Player& me, auto&, int gateId) { me.privateState.shop_gateGift_showGateId = gateId; }};

bool costsNoMoney(E_ShopBuyType);  // it is free, or for an advert

// One of today's goods.
struct ShopUIData_Daily {
    int typeId = 0;

    const sm_shop_daily& Mo() const;
    ItemVo prize() const;
    bool isCanBuy(const Player& = mine()) const;
    E_ShopBuyType buyType(const Player& = mine()) const;  // of the free slot
    int64_t downTs(const Player& = mine()) const;         // when its next advert can be watched
};
std::vector<ShopUIData_Daily> shopUIData_DailyList(const Player& = mine());
int64_t GetDailyShopDownTs();             // when the goods change
bool isGiftLeft(const Player& = mine());  // the free one among them, before it costs adverts

struct ShopUIData_Gold {
    int typeId = 0;  // 1 to 3

    const sm_shop_gold& Mo() const;
    E_ShopBuyType buyType(const Player& = mine()) const;
    int64_t downTs(const Player& = mine()) const;  // when it can be taken again, 0 now
};
std::vector<ShopUIData_Gold> goldList();
// The fields of the player's record that hold when each was taken last.
inline constexpr int64_t Info_PrivateState::*goldTakenTs[] = {&Info_PrivateState::goldShop_CoolDownTs_1,
                                                              &Info_PrivateState::goldShop_CoolDownTs_2,
                                                              &Info_PrivateState::goldShop_CoolDownTs_3};

// The chance of a quality, and of a rarity where there are several.
struct shopItemVo {
    int qual = 1, rarity = 1;
    float per = 0;
};
std::vector<shopItemVo> percentList(std::string_view percent);  // of any box or draw

// A box of gems (type 1 and 2) or equipment (3 and 4).
struct ShopUIData_GemBox {
    int typeId = 0;

    const sm_shop_box& Mo() const;
    int64_t lastFreeReceiveTs(const Player& = mine()) const;  // 0: the free draw is open
    int yaoshiNum_self(const Player& = mine()) const;
    int bichuNum(const Player& = mine()) const;  // draws until the guaranteed prize
    std::string_view GetGemQualName(int qual) const;
};
std::vector<ShopUIData_GemBox> ShopBoxList();
std::vector<ShopUIData_GemBox> EquipShopBoxList();
// The fields of the player's record that hold the last free draw and the number of draws, by type. What counts for the
// next free draw is the midnight before the last, since the player waits for whole days.
inline constexpr int64_t Info_PrivateState::*boxFreeTs[] = {
    &Info_PrivateState::lastFreeGetTs_ShopBoxCommon, &Info_PrivateState::lastFreeGetTs_ShopBoxBright,
    &Info_PrivateState::lastFreeGetTs_ShopBoxCommon_equip, &Info_PrivateState::lastFreeGetTs_ShopBoxBright_equip};
inline constexpr int Info_PrivateState::*boxDraws[] = {
    &Info_PrivateState::buyNum_ShopBoxCommon, &Info_PrivateState::buyNum_ShopBoxBright,
    &Info_PrivateState::buyNum_ShopBoxCommon_equip, &Info_PrivateState::buyNum_ShopBoxBright_equip};

std::vector<const sm_shop_junbei*> ShopUIData_JunBeiList();  // on sale now

// How many draws of armament or supplies are left today, of the row's limitNum. The player's record keeps each draw in
// the same list as the goods of the day.
constexpr int drawOf(EnumShopGift shelf, int typeId) { return int(shelf) * 1000 + typeId; }
int canBuyNum(EnumShopGift shelf, int typeId, int limitNum, const Player& = mine());

// Whether the player owns the items of a price, that many times.
bool hasItems(std::string_view price, int times = 1, const Player& = mine());

bool isDouble(int cashPack, const Player& = mine());  // a pack that is bought for the first time
bool isHasBuy(int monthCard, const Player& = mine());

bool isHasRedTip_Shops();

struct ImitateBuyRet {
    RECORD(ImitateBuyRet);
    FIELD(int, err);
    FIELD(std::string, cpOrderId);  // the order, paid already
    FIELD(std::string, platformCode);
    FIELD(std::string, platformInfo);
};
Answer<ImitateBuyRet> ImitateBuy(HttpHelperLit::Fields);  // a simulated purchase

}  // namespace ShopProxy
