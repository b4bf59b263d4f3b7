#pragma once
#include <unordered_map>

#include "engine/core/files.hpp"
#include "net/mailProxy.hpp"
#include "net/ranks.hpp"

// The player's part in a round of the world boss.
struct WorldBossPart {
    RECORD(WorldBossPart);
    FIELD(int, round);
    FIELD(int64_t, damage);  // of the player's best fight
};

// A player's record, with what only the server knows.
struct Account : Player {
    using Texts = std::vector<std::string>;
    RECORD(Account, Player);
    FIELD(std::vector<MailVo>, mails);
    FIELD(Texts, usedCodes);             // gift codes
    FIELD(Texts, orders);                // delivered ones
    FIELD(std::vector<int>, guides);     // those queued so far: each is shown once
    FIELD(std::vector<int>, mainTasks);  // those claimed so far
    FIELD(int64_t, heardTs);             // the last sign of life
    FIELD(int64_t, doubtedTs);  // the first login after a week's gap, which may be a wrong date; 0 once that is clear
    FIELD(bool, isSetBack);     // today came after a later date: one of the two was wrong
    FIELD(Items, flipCards);    // the prizes below the cards in this turn
    FIELD(FightProxy::rankReward_ret::Holders, firstInGates);  // who earned an honour first, by its key
    FIELD(FightProxy::rankReward_ret::Holders, firstInPower);
    FIELD(WorldBossPart, worldBoss);
    FIELD(int, staminaStep, 60);  // from one step of the stamina pass to the next, when the claims were saved

    Rewarded got;  // the rewards of the current command
};

// The players of this server, one file each. If `load` or `save` can't read or write it, they throw SaveFault, and the
// progress in the file stays as it was.
class Players {
public:
    explicit Players(std::string folder);  // throws if another server uses the folder, or it can't be written

    Account load(const std::string& uid);  // a copy of the record; an unknown uid gives a new one
    void save(const Account&);
    void remove(const std::string& uid);
    // Another player for a duel, if there is one.
    std::optional<Player> opponentOf(const Player&) const;

private:
    std::string file(const std::string& uid) const;
    std::string folder;
    FileLock lock;
    std::unordered_map<std::string, Account> known;
};

// Gives an empty record what a new player owns.
void startAsNewPlayer(Account&, const std::string& nickName);
