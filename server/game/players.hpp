#pragma once
#include <mutex>
#include <unordered_map>

#include "player/player.hpp"

// The players of this server, each in a file of his own, so that the progress lasts between evenings.
class Players {
public:
    explicit Players(std::string folder);

    // Whoever asks first begins anew. The reference holds until he is removed.
    Player& find(const std::string& uid);
    void save(const Player&) const;
    void remove(const std::string& uid);
    // Another one than him, picked for a duel; none while he is alone.
    const Player* opponentOf(const Player&);

private:
    std::string file(const std::string& uid) const;
    std::string folder;
    std::unordered_map<std::string, Player> known;
};

// What a new player owns.
void beginAnew(Player&, const std::string& nickName);
