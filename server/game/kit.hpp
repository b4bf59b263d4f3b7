#pragma once
// What answers are written with.
#include "config/economy/task.hpp"
#include "net/systemProxy.hpp"
#include "server/game/answers.hpp"

struct sm_activity_battlepass;

// --- Giving ---

// Puts things where they belong in the player's record: currencies, experience with its levels, pieces with an uid of
// their own, stacks. What he got is noted, and the reply tells it.
void give(Account&, const Items&);
void grow(int& sum, int more);      // stops at the largest number: beyond it wealth would turn into a debt
int givePet(Account&, int typeId);  // its uid
void gainXp(Account&, int xp);
int xpToNext(int level);

// Tells all players of the gems from quality 5 on that he got just now. The last ones are kept.
void broadcast(const Account&, EnumSysMessageType, const std::string& gate = "");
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

// The reward text may be empty.
void sendMail(Account&, std::string title, std::string content, std::string reward);

// What he has earned of a pass's step and not had yet, as reward texts. It counts as claimed from now on.
std::vector<std::string> claimStep(Account&, const sm_activity_battlepass& step);

// --- Taking: each refuses for want of it ---

void payCash(Account&, int amount);
void payGold(Account&, int amount);
void payTili(Account&, int amount);  // stamina
void keepTili(Account&, int tili);   // what he has now; the next point goes on coming back
void pay(Account&, const ItemVo&, int times = 1);
void payItems(Account&, std::string_view price, int times = 1);

// --- Progress ---

// Adds to all tasks that count this. `gate`: tasks that ask for a certain gate count only that one.
void happened(Account&, E_TaskCmd, int times = 1, int gate = 0);
void renewTasks(Account&, bool newWeek);  // of a new day. Whoever has none yet gets all

void continueGates(Account&);  // an update may have brought more to who was through
void continueTasks(Account&);
void noteGuides(Account&);  // for a new player, those whose moment has come

// Looks who has earned an honour first, and ends a round of the world boss that is over. At login and after a won gate;
// the boards do it by themselves.
void renewRanks(Account&);

void dealCards(Account&);        // the flip cards of another turn
void openBreedPlaces(Account&);  // where his eggs will hatch

// --- Time ---

void newDay(Account&);       // whatever begins anew at midnight in China, once a day
void countOnline(Account&);  // the time since he was heard last

constexpr int sweepPause = 30;  // seconds from one sweep for an advert to the next
// At each sign-in: stamina that came back fills him up and no further, and no wait is longer than it can be.
void bookTime(Account&);
