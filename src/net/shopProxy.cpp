/*
 * Works out what the shop's shelves offer at this moment: what is free, what an advert opens, what
 * has to wait and what must be paid. The small shelf types hold little more than a `typeId`; `Mo`
 * fetches the design row, and the other methods compare it with the player's record and the clock.
 * `buyType` sums this up for a button, and `isHasRedTip_Shops` builds on the same answers, so
 * shelf and red dot agree.
 */
#include "net/shopProxy.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "net/unlocks.hpp"

namespace {
// Lists of received goods hold one entry for each time, so duplicates are what is counted here.
template <class List>
int times(const List& list, int id) {
    return int(std::ranges::count(list, id));
}
constexpr int freeSlot = 10001;  // of today's goods
}  // namespace

namespace ShopProxy {

const sm_shop_gategift& ShopUIData_GateGift::Mo() const { return config().shop_gategift[typeId]; }
// Gates are compared by `gateNum`, not by id. A pack that was received disappears from the list.
std::vector<ShopUIData_GateGift> ShopUIData_GateGiftList(const Player& player) {
    int passed = player.gates.maxPassGateNumId();
    std::vector<ShopUIData_GateGift> open, locked;
    for (const sm_shop_gategift& row : config().shop_gategift)
        if (config().gate[row.typeId].gateNum > passed)
            locked.push_back({row.typeId, false});
        else if (!contains(player.privateState.gateGiftReceived, row.typeId))
            open.push_back({row.typeId});
    // With gates passed up to 5 and packs for 3 (received), 8 and 10, only the one for 8 is
    // listed, locked.
    if (open.empty() && !locked.empty()) open.push_back(locked.front());
    return open;
}

const sm_shop_daily& ShopUIData_Daily::Mo() const { return config().shop_daily[typeId]; }
ItemVo ShopUIData_Daily::prize() const { return firstOf(Mo().reward); }
bool ShopUIData_Daily::isCanBuy(const Player& player) const {
    const Info_PrivateState& state = player.privateState;
    bool taken = contains(state.dailyShopReceived, typeId);
    // Goods of type 1 can be had several times: the free take counts as one, each advert as one
    // more. With `freeNum` 1 and `num` 3, the free take and two adverts make 3 < 4, so one is
    // left. Other goods go once.
    return Mo().type == 1 ? taken + state.dailyShop_GuangGaoNum < Mo().freeNum + Mo().num : !taken;
}
E_ShopBuyType ShopUIData_Daily::buyType(const Player& player) const {
    const Info_PrivateState& state = player.privateState;
    if (!contains(state.dailyShopReceived, typeId)) return E_ShopBuyType::MianFei;
    if (state.dailyShop_GuangGaoNum >= Mo().num) return E_ShopBuyType::NotSale;
    // The first advert can follow the free take at once; only from the second on does the player
    // have to wait.
    bool waits = state.dailyShop_GuangGaoNum && serverNow() < downTs(player);
    return waits ? E_ShopBuyType::DownTs : E_ShopBuyType::GuangGao;
}
// Unlike the gold pack's `downTs`, this returns the time even when it has passed, so callers
// compare it with the clock.
int64_t ShopUIData_Daily::downTs(const Player& player) const {
    return player.privateState.dailyShop_GuangGaoTs + Mo().downTs;
}
std::vector<ShopUIData_Daily> shopUIData_DailyList(const Player& player) {
    std::vector<ShopUIData_Daily> all;
    for (int id : player.privateState.dailyShopRandItems) all.push_back({id});
    return all;
}
int64_t GetDailyShopDownTs() { return chinaMidnight(serverNow(), 1); }

const sm_shop_gold& ShopUIData_Gold::Mo() const { return config().shop_gold[typeId]; }
int64_t ShopUIData_Gold::downTs(const Player& player) const {
    // Keeps the index within the three fields of `goldTakenTs`.
    if (typeId < 1 || typeId > 3) return 0;
    int64_t end = player.privateState.*goldTakenTs[typeId - 1] + Mo().downTs;
    return serverNow() < end ? end : 0;
}
E_ShopBuyType ShopUIData_Gold::buyType(const Player& player) const {
    const Info_PrivateState& state = player.privateState;
    if (times(state.goldShopReceived, typeId) < Mo().freeNum) return E_ShopBuyType::MianFei;
    int watched = state.goldShop_GuangGaoNum;
    // Must come before the wait: taking the free pack may have started the cool-down, but the
    // first advert of pack 1 ignores it.
    if (typeId == 1 && !watched) return E_ShopBuyType::GuangGao;
    if (downTs(player)) return E_ShopBuyType::DownTs;
    // Only pack 1 has adverts. Once `guanggaoNum` of them were watched, it costs as much as packs
    // 2 and 3 do after their free takes.
    return typeId == 1 && watched < Mo().guanggaoNum ? E_ShopBuyType::GuangGao : E_ShopBuyType::CostBuy;
}
std::vector<ShopUIData_Gold> goldList() {
    std::vector<ShopUIData_Gold> all;
    for (const sm_shop_gold& row : config().shop_gold) all.push_back({row.typeId});
    return all;
}

const sm_shop_box& ShopUIData_GemBox::Mo() const { return config().shop_box[typeId]; }
int64_t ShopUIData_GemBox::lastFreeReceiveTs(const Player& player) const {
    const sm_shop_box& row = Mo();
    if (row.type < 1 || row.type > 4) return 0;
    int64_t last = player.privateState.*boxFreeTs[row.type - 1];
    // `freeDownTs` counts days. With 2, exactly 172800 seconds after the last draw still wait, and
    // one more second opens it. The wide type keeps the product from overflowing.
    return serverNow() - last > row.freeDownTs * int64_t(86400) ? 0 : last;
}
int ShopUIData_GemBox::yaoshiNum_self(const Player& player) const {
    return player.store.items.get(firstOf(Mo().cost_one_yaoshi).typeId);
}
int ShopUIData_GemBox::bichuNum(const Player& player) const {
    const sm_shop_box& row = Mo();
    if (row.type < 1 || row.type > 4) return 0;
    std::vector<int> sure = row.bichu1.all();
    // Without a positive interval there is no guaranteed prize, and the remainder below would
    // divide by zero.
    if (sure.empty() || sure[0] < 1) return 0;
    // With a guarantee every 10 draws, 23 draws leave 10 - 3 = 7, and 20 draws leave the full 10.
    // The result is never 0 here.
    return sure[0] - player.privateState.*boxDraws[row.type - 1] % sure[0];
}
std::string_view ShopUIData_GemBox::GetGemQualName(int qual) const {
    const sm_globalsettings& settings = config().globalsettings;
    // Types 1 and 2 use the names for gems, the others those for equipment. Qualities count from
    // 1; one outside the list falls through to the empty name.
    for (auto [_, name] : Mo().type < 3 ? settings.GemQualName : settings.equipQualName)
        if (--qual == 0) return name;
    return {};
}
std::vector<shopItemVo> percentList(std::string_view percent) {
    std::vector<shopItemVo> all;
    for (std::string_view share : split(percent, ';')) {
        auto parts = split(share, ',');
        // A share is "quality,chance" or "quality,rarity,chance": "2,40" gives rarity 1, "2,3,40"
        // rarity 3. The chance is last in both.
        int rarity = parts.size() > 2 ? number<int>(parts[1]) : 1;
        all.push_back({number<int>(parts.front()), rarity, number<float>(parts.back())});
    }
    return all;
}
static std::vector<ShopUIData_GemBox> boxes(int from, int to) {
    std::vector<ShopUIData_GemBox> all;
    for (const sm_shop_box& row : config().shop_box)
        if (row.type >= from && row.type <= to) all.push_back({row.typeId});
    return all;
}
std::vector<ShopUIData_GemBox> ShopBoxList() { return boxes(1, 2); }
std::vector<ShopUIData_GemBox> EquipShopBoxList() { return boxes(3, 4); }

// Draws are recorded as shelf * 1000 + id: shelf 2, id 5 is 2005. Three such entries with a limit
// of 5 leave 2. Ids have to stay below 1000, or they would run into the next shelf's numbers.
int canBuyNum(EnumShopGift shelf, int typeId, int limitNum, const Player& player) {
    auto drawn = std::ranges::count(player.privateState.dailyShopReceived, drawOf(shelf, typeId));
    return std::max(0, limitNum - int(drawn));
}
std::vector<const sm_shop_junbei*> ShopUIData_JunBeiList() {
    std::vector<const sm_shop_junbei*> all;
    // The second of `startTs` belongs to the sale, that of `endTs` no longer does.
    for (const sm_shop_junbei& row : config().shop_junbei)
        if (number<int64_t>(row.startTs) <= deviceNow() && deviceNow() < number<int64_t>(row.endTs))
            all.push_back(&row);
    return all;
}
bool hasItems(std::string_view price, int times, const Player& player) {
    return std::ranges::all_of(ParsItemContentStr(price), [&](const ItemVo& item) {
        // Multiplied in 64 bits, since a large count times many purchases may exceed an int. An
        // empty list of items counts as affordable.
        return player.store.items.get(item.typeId) >= int64_t(item.count) * times;
    });
}

bool isDouble(int cashPack, const Player& player) { return !contains(player.privateState.cashShopReceived, cashPack); }
bool isHasBuy(int monthCard, const Player& player) {
    const Info_PrivateState& state = player.privateState;
    return monthCard == 1 ? state.monthCardShop_ts > 0 : monthCard == 2 && state.honourCardShop_ts > 0;
}

Answer<ImitateBuyRet> ImitateBuy(HttpHelperLit::Fields what) {
    Answer<std::string> posted = HttpHelperLit::Post(FSConfig::Ins().ImitatePayUrl(), std::move(what));
    // The same answer is awaited twice: here for its outcome, so that a refusal is logged, and
    // below for the text from which the result is read.
    if (auto reply = co_await posted.outcome(); !reply) LogHelper::LogError(reply.refusal.why);
    co_return fromJson<ImitateBuyRet>(co_await posted);
}

bool costsNoMoney(E_ShopBuyType type) { return type == E_ShopBuyType::MianFei || type == E_ShopBuyType::GuangGao; }
bool isGiftLeft(const Player& player) { return ShopUIData_Daily{freeSlot}.buyType(player) == E_ShopBuyType::MianFei; }
// An advert that can be watched lights the dot just like something free. While its wait runs,
// `buyType` gives DownTs and the dot stays off; goods that cost something don't count.
bool isHasRedTip_Shops() {
    return UserProxy::isUnlock_FunType(E_FunUnlockType::Shop) &&
           (costsNoMoney(ShopUIData_Daily{freeSlot}.buyType()) ||
            std::ranges::any_of(config().shop_box,
                                [](auto& row) { return !ShopUIData_GemBox{row.typeId}.lastFreeReceiveTs(); }) ||
            std::ranges::any_of(goldList(), [&](auto& pack) { return costsNoMoney(pack.buyType()); }));
}

}  // namespace ShopProxy
