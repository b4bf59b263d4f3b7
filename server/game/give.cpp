/*
 * Changes what a player owns and notes the gains in who.got for the reply. Rewards pass through
 * give(), which sorts them into single records, currencies, experience or stacks, and prices pass
 * through pay(). Giving can lead back into give(): a card for a hero already owned turns into
 * shards, and experience can bring level rewards. The messages for broadcast() are picked from
 * who.got, so it has to be called after the giving. They are kept in memory for all players
 * together.
 */
#include <algorithm>
#include <limits>
#include <random>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/listTexts.hpp"
#include "foundation/serverClock.hpp"
#include "player/equipment.hpp"
#include "server/game/kit.hpp"

// Needs at least 1, because the distribution isn't defined for an empty range. The generator is
// seeded once, at the first call.
int roll(int below) {
    static std::mt19937 random{std::random_device{}()};
    return std::uniform_int_distribution(0, below - 1)(random);
}

namespace {
// The new uid is one above the highest in the table: 6 after 1, 2 and 5, and 1 in an empty table.
// The table's key and the uid text have to stay the same number, since pieces are looked up by it.
template <class Piece>
Piece& make(Ordered<int, Piece>& table, int typeId) {
    int uid = 0;
    for (auto& [known, _] : table) uid = std::max(uid, known);
    Piece& made = table[++uid];
    made.uid = std::to_string(uid);
    made.count = 1;
    made.typeId = typeId;
    return made;
}

void giveEquip(Account& who, int typeId) {
    Ins_Equip& piece = make(who.store.equip, typeId);
    piece.level = 1;
    piece.qual = std::max(1, config().item[typeId].quality);
    // Follows the quality, which decides the slots.
    piece.gemSetSlot = slotsAt(piece.qual, {});
    who.got.reward_equip.push_back(piece.uid);
}

void giveGem(Account& who, int typeId) {
    Ins_Gem& gem = make(who.store.gemStore, typeId);
    gem.isNew = 1;
    std::vector<int> pool = gem.predicateIds();
    // An empty pool must not reach roll(). The gem then keeps its default.
    if (!pool.empty()) gem.predicateId = pool[roll(int(pool.size()))];
    who.got.reward_Gem.push_back(gem.uid);
}

// A role card unlocks its hero. A player who has that hero already gets the shards that would have unlocked it.
void giveCard(Account& who, int card) {
    auto* hero = itemWith(config().hero, card, &sm_hero::roleCard);
    if (!hero) return;
    // Compares typeID and not id, because a hero with more stars has another id but the same
    // typeID. A hero that is listed but still locked doesn't count as owned.
    for (auto& [_, owned] : who.heros.Dic)
        if (owned.isUnlock && owned.Mo().typeID == hero->typeID) return give(who, {firstOf(hero->heroDebris_need)});
    Ins_Hero& won = who.heros.Dic[hero->id];
    won.Id = hero->id;
    won.isUnlock = won.isNewHeadImgTip = 1;
    who.heros.roleCardUnlockHeroList.push_back(hero->id);
    who.got.reward.push_back(ItemVo{.count = 1, .typeId = card}.ToString());
}

// On top of what time has restored by now. If that weren't counted first, the next sign-in would cut the sum to a full
// bar.
void gainTili(Account& who, int count) {
    // If CurTili() is 15 with 10 stored, a gift of 20 first stores 15 and then grows it by 20.
    setTili(who, who.CurTili());
    grow(who.baseInfo.tili, count);
}

// Given one by one, since each is a record of its own. All others are only counted.
constexpr struct Piece {
    EnumItemType type;
    void (*give)(Account&, int typeId);
} pieces[] = {
    {EnumItemType::Equip, giveEquip},
    {EnumItemType::Gem, giveGem},
    {EnumItemType::RoleCard, giveCard},
    {EnumItemType::Pet,
     [](Account& who, int typeId) {
         givePet(who, typeId);
         who.got.reward.push_back(ItemVo{.count = 1, .typeId = typeId}.ToString());
     }},
};
// Null for a type that isn't in the table, which tells give() to count the item instead.
const Piece* pieceOf(const ItemVo& item) { return itemWith(pieces, EnumItemType(item.ItemType()), &Piece::type); }
}  // namespace

// Doesn't touch who.got. The entry in the table above adds the reward, so a direct caller has to
// report the pet himself.
int givePet(Account& who, int typeId) {
    Ins_Pet& pet = make(who.store.pet, typeId);
    pet.level = 1;
    pet.qual = std::max(1, config().item[typeId].quality);
    return number<int>(pet.uid);
}

// The sum runs over the whole list, so splitting a number into several entries doesn't help. It
// has 64 bits because a few large counts would overflow an int. Exactly 10000 pieces pass.
void limitPieces(const Items& items) {
    constexpr int most = 10000;
    int64_t sum = 0;
    for (const ItemVo& item : items)
        if (item.count > 0 && pieceOf(item)) sum += item.count;
    if (sum > most) throw Refused{ErrCode::paras_err};
}

void give(Account& who, const Items& items) {
    using enum EnumItemType;
    // Comes before the first item is given, so a list that is too long changes nothing.
    limitPieces(items);
    for (const ItemVo& item : items) {
        // Without this, a negative count would take something away.
        if (item.count < 1) continue;
        if (auto* piece = pieceOf(item)) {
            for (int i = 0; i < item.count; i++) piece->give(who, item.typeId);
            continue;
        }
        who.got.reward.push_back(item.ToString());
        auto type = EnumItemType(item.ItemType());
        if (type == Gold)
            grow(who.baseInfo.gold, item.count);
        else if (type == Cash)
            grow(who.baseInfo.cash, item.count);
        else if (type == Tili)
            gainTili(who, item.count);
        else if (type == Exp)
            gainXp(who, item.count);
        else
            grow(who.store.items[item.typeId], item.count);
    }
}

void gainXp(Account& who, int xp) {
    Info_UserBase& base = who.baseInfo;
    // One gain can bring several levels. From 0 with 100 needed now and 120 next, 250 makes two
    // levels and leaves 30. At the last level of the table the experience just piles up.
    for (grow(base.xp, xp); base.xp >= base.maxXp && config().player_level.has(base.level + 1);) {
        base.xp -= base.maxXp;
        base.level++;
        happened(who, E_TaskCmd::PlayerLevel);
        // Set before the reward is given: if that contains experience, gainXp runs again inside
        // and needs the new limit.
        base.maxXp = xpToNext(base.level);
        Rewarded told = who.got;  // the reply leaves this reward out: the level-up window shows it
        give(who, ParsItemContentStr(config().player_level[base.level].reward));
        who.got = std::move(told);
    }
}
int xpToNext(int level) {
    int64_t need = config().player_level[level].xp_need;
    // A row without a positive need falls back to 100 for each level, so level 7 takes 700. A need
    // of 0 would let gainXp climb for nothing.
    return need > 0 ? int(need) : 100 * level;
}

static std::vector<SystemProxy::SystemMessageVo> broadcasts;
void broadcast(const Account& who, EnumSysMessageType type, const std::string& gate) {
    for (auto& uid : who.got.reward_Gem) {
        const Ins_Gem* gem = who.store.gemStore.find(number<int>(uid));
        if (!gem || gem->qual() < 5) continue;
        // The order matters: player, place if there is one, gem, quality. That makes three words
        // without a gate and four with one.
        SystemProxy::SystemMessageVo message{.type = int(type), .datas = {who.baseInfo.name}, .ts = deviceNow()};
        if (!gate.empty()) message.datas.push_back("在" + gate);
        std::string name = gem->name();
        constexpr std::string_view kind = "宝石";  // the client's sentence ends with this word
        // A gem called 红宝石 becomes 红. Both sizes are bytes, so exactly the two characters go.
        if (name.ends_with(kind)) name.resize(name.size() - kind.size());
        for (auto& word : {name, std::to_string(gem->qual())}) message.datas.push_back(word);
        broadcasts.push_back(message);
        if (broadcasts.size() > 50) broadcasts.erase(broadcasts.begin());
    }
}
// Those of the current second wait: the client asks next for all since that second, and would show them twice.
std::vector<SystemProxy::SystemMessageVo> broadcastsSince(int64_t since) {
    // A message of second 100 is held back from a client asking in second 100, and found when it
    // asks in 101 for all since 100.
    std::vector<SystemProxy::SystemMessageVo> fresh;
    for (auto& message : broadcasts)
        if (message.ts >= since && message.ts < deviceNow()) fresh.push_back(message);
    return fresh;
}

void payCash(Account& who, int amount) {
    if (who.baseInfo.cash < amount) throw Refused{ErrCode::notenough_cash_msg};
    who.baseInfo.cash -= amount;
}
void payGold(Account& who, int amount) {
    if (who.baseInfo.gold < amount) throw Refused{ErrCode::notenough_gold_msg};
    who.baseInfo.gold -= amount;
}
void payTili(Account& who, int amount) {
    int left = who.CurTili() - amount;
    if (left < 0) throw Refused{ErrCode::notenough_tili};
    setTili(who, left);
    happened(who, E_TaskCmd::SpendTili, amount);
}
void setTili(Account& who, int tili) {
    who.baseInfo.tili = tili;
    // Moves the start back by the seconds already waited. With 40 of them gone towards the next
    // point, it is set to 40 seconds ago. The old start is still in place while regained() is
    // asked.
    who.baseInfo.tili_ts = deviceNow() - who.regained().seconds;
}
void pay(Account& who, const ItemVo& price, int times) {
    // In 64 bits, since 3000 times 1000000 wouldn't fit an int. Such a price is refused whatever
    // it is paid with.
    int64_t amount = int64_t(price.count) * times;
    if (amount > std::numeric_limits<int>::max()) throw Refused{ErrCode::notenough_item};
    if (EnumItemType::Gold == price.ItemType()) return payGold(who, int(amount));
    if (EnumItemType::Cash == price.ItemType()) return payCash(who, int(amount));
    int left = who.store.items.get(price.typeId) - int(amount);
    if (left < 0) throw Refused{ErrCode::notenough_item};
    // A stack that is used up leaves the table instead of staying at 0.
    if (left)
        who.store.items[price.typeId] = left;
    else
        who.store.items.erase(price.typeId);
}
// If the second item is short, the first is already taken. The caller must then drop the changed
// record, as GameServer::work does.
void payItems(Account& who, std::string_view price, int times) {
    for (const ItemVo& item : ParsItemContentStr(price)) pay(who, item, times);
}
