#pragma once
#include <unordered_map>

#include "engine/core/files.hpp"
#include "net/ranks.hpp"
#include "player/lobby.hpp"

// His part in a round of the world boss.
struct WorldBossPart {
    RECORD(WorldBossPart);
    FIELD(int, round);
    FIELD(int64_t, damage);  // the best of his fights
};

// A player, and what the server alone knows of him. Every player that an answer gets is one.
struct Account : Player {
    using Texts = std::vector<std::string>;
    RECORD(Account, Player);
    FIELD(std::vector<MailVo>, mails);
    FIELD(Texts, usedCodes);          // of gifts
    FIELD(Texts, orders);             // that were paid and delivered
    FIELD(std::vector<int>, guides);  // that were offered: each leads him once
    FIELD(int64_t, heardTs);
    FIELD(int64_t, doubtedTs);  // when he came after a pause that a wrong date may have made; else 0
    FIELD(Items, flipCards);    // what lies below them in this turn
    FIELD(FightProxy::rankReward_ret::Holders, firstInGates);  // who earned an honour first, by its key
    FIELD(FightProxy::rankReward_ret::Holders, firstInPower);
    FIELD(WorldBossPart, worldBoss);
    FIELD(int, staminaStep, 60);  // between the steps of the stamina pass, when its claims were noted

    Rewarded got;  // by the command that is done now
};

// The players of this server, each in a file of his own, so that the progress lasts between evenings. What can't be
// read or written throws SaveFault.
class Players {
public:
    explicit Players(std::string folder);  // throws for what keeps this server from it: another one, or no rights

    Account find(const std::string& uid);  // whoever asks first begins anew
    void save(const Account&);             // before this his record stays as it was, here and in the file
    void remove(const std::string& uid);
    // Another one than him, picked for a duel; none while he is alone.
    std::optional<Player> opponentOf(const Player&) const;

private:
    std::string file(const std::string& uid) const;
    std::string folder;
    FileLock lock;
    std::unordered_map<std::string, Account> known;
};

// What a new player owns.
void beginAnew(Account&, const std::string& nickName);
