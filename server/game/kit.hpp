#pragma once
// Helpers for the answers to commands. Those called petOf, gateOf, mailOf and so on throw Refused if the player has
// none.
#include "foundation/taskCmd.hpp"
#include "net/systemProxy.hpp"
#include "server/game/answers.hpp"

struct sm_activity_battlepass;

// --- Giving ---

// Adds items to the player's record: to a currency, to the experience, as a piece with its own uid, or to a stack. The
// reply lists them as rewards.
void give(Account&, const Items&);
// Throws Refused if there are too many pieces of equipment and the like. Each becomes a record, so a forged number
// could fill the memory.
void limitPieces(const Items&);
int givePet(Account&, int typeId);  // its uid
void gainXp(Account&, int xp);
int xpToNext(int level);

// Announces the gems of quality 5 or more that this command gave to all players. The latest messages are kept.
void broadcast(const Account&, EnumSysMessageType, const std::string& gate = "");
std::vector<SystemProxy::SystemMessageVo> broadcastsSince(int64_t);

int roll(int below);  // a random number from 0 to below - 1
// A random row among those that fit, or null.
template <class Table, class Fits, class Roll = int (&)(int)>
auto pick(const Table& table, Fits fits, Roll&& roll = ::roll) {
    std::vector<decltype(&*table.begin())> all;
    for (auto& row : table)
        if (fits(row)) all.push_back(&row);
    return all.empty() ? nullptr : all[roll(int(all.size()))];
}

// The reward text may be empty.
void sendMail(Account&, std::string title, std::string content, std::string reward);

// These claim what the player has earned and return it as reward texts, empty when there is nothing to claim.
std::vector<std::string> claimStep(Account&, const sm_activity_battlepass& step);
std::vector<std::string> claimTasks(Account&, Enum_TaskType);  // with the boxes that their points open

// --- Paying: throws Refused if the player can't ---

void payCash(Account&, int amount);
void payGold(Account&, int amount);
void payTili(Account&, int amount);  // stamina, which tasks count
void setTili(Account&, int tili);    // sets what the player has now. Time towards the next point isn't lost
void pay(Account&, const ItemVo&, int times = 1);
void payItems(Account&, std::string_view price, int times = 1);

// --- Progress ---

// Adds to all tasks that count this. `gate`: tasks that ask for a certain gate count only that one.
void happened(Account&, E_TaskCmd, int times = 1, int gate = 0);
void renewTasks(Account&, bool newWeek);  // starts the day's tasks, and for a new player all tasks

void continueGates(Account&);  // opens what an update has added, for a player who had finished everything
void continueTasks(Account&);
void noteGuides(Account&);  // queues the guides that are due

// Finds out who has earned each honour first, and ends a round of the world boss that is over. Call it at login and
// after a won gate; the commands of the boards do it too.
void renewRanks(Account&);

void dealCards(Account&);  // starts the next turn of flip cards
void addNests(Account&);   // for eggs

// --- Time ---

void newDay(Account&);       // the daily reset, at midnight in China
void countOnline(Account&);  // adds the time since the player's last sign of life

constexpr int sweepPause = 30;  // seconds from one sweep for an advert to the next
// At each sign-in: adds the stamina that time restored, up to its limit, and shortens waits that a wrong date
// prolonged.
void bookTime(Account&);
