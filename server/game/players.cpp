#include "server/game/players.hpp"

#include <algorithm>
#include <filesystem>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"

Players::Players(std::string folder) : folder(std::move(folder)) {}

// The uid comes from outside and must not become a path: the hash of it is the name.
std::string Players::file(const std::string& uid) const { return folder + md5(uid) + ".json"; }

Account& Players::find(const std::string& uid) {
    auto [at, fresh] = known.try_emplace(uid);
    Account& player = at->second;
    if (!fresh) return player;
    if (auto text = readFile(file(uid))) {
        // A broken file is kept for whoever can mend it; the player begins anew.
        if (!guarded(file(uid), [&] { readJson(*text, typeOf<Account>, &player); })) {
            player = {};
            writeFile(file(uid) + ".broken", *text);
        }
    }
    player.uid = uid;
    return player;
}

void Players::save(const Account& player) const {
    Account kept = player;
    kept.TK = "";  // who holds the file must not be able to play for him
    writeFile(file(player.uid), toJson(kept));
}

void Players::remove(const std::string& uid) {
    known.erase(uid);
    deleteFile(file(uid));
}

const Player* Players::opponentOf(const Player& who) {
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator(folder, none)) {
        auto text = entry.path().extension() == ".json" ? readFile(entry.path().string()) : std::nullopt;
        Player other;
        if (text && guarded(entry.path().string(), [&] { readJson(*text, typeOf<Player>, &other); }) &&
            other.uid != who.uid && other.baseInfo.level)
            return &find(other.uid);
    }
    return nullptr;
}
