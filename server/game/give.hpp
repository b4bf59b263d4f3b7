#pragma once
#include "net/systemProxy.hpp"

// Puts things where they belong in the player's record: currencies, experience with its levels, pieces with an uid of
// their own, stacks. What he got is noted in the reply.
void give(Player&, Rewarded& reply, const Items&);
int givePet(Player&, int typeId);  // its uid
void openBreedPlaces(Player&);     // where his eggs will hatch
void gainXp(Player&, int xp);
int xpToNext(int level);

// Tells all players of gems from quality 5 on that a reply brought. The last ones are kept.
void broadcast(const Player&, const Rewarded&, EnumSysMessageType, const std::string& place);
std::vector<SystemProxy::SystemMessageVo> broadcastsSince(int64_t);

int roll(int below);  // from 0
// One of the rows that fit, none when there is none.
template <class Table, class Fits>
auto pick(const Table& table, Fits fits) {
    std::vector<decltype(&*table.begin())> all;
    for (auto& row : table)
        if (fits(row)) all.push_back(&row);
    return all.empty() ? nullptr : all[roll(int(all.size()))];
}

// Takes a price, or refuses for want of it.
void payCash(Player&, int amount);
void payGold(Player&, int amount);
void payTili(Player&, int amount);  // stamina
void keepTili(Player&, int tili);   // what he has now; the next point goes on coming back
void pay(Player&, const ItemVo&, int times = 1);
void payItems(Player&, std::string_view price, int times = 1);
