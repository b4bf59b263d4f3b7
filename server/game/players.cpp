#include "server/game/players.hpp"

#include <filesystem>

#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "server/game/kit.hpp"
#include "server/saves.hpp"

// Keeps a second server out, because the two would overwrite each other's players.
static FileLock locked(const std::string& folder) try {
    return FileLock(folder + "lock");
} catch (const std::system_error& fault) {
    if (fault.code() == std::errc::operation_would_block)
        throw std::runtime_error("游戏已经在运行，请先关闭另一个窗口");
    logError(fault.what());
    throw std::runtime_error("无法写入存档文件夹，请检查权限和磁盘空间");
}

Players::Players(std::string path) : folder(std::move(path)), lock(locked(folder)) {}

// The uid comes from outside and must not become a path, so its digest names the file.
std::string Players::file(const std::string& uid) const { return folder + md5(uid) + ".json"; }

Account Players::load(const std::string& uid) {
    if (auto found = known.find(uid); found != known.end()) return found->second;
    Account player;
    Save save = readSave(file(uid), player);
    player.uid = uid;
    if (save == Save::yesterdays)
        sendMail(player, "存档已恢复", "你的存档损坏了，我们用最近一天内的备份恢复了它。很抱歉，之后的进度没能保住。",
                 "");
    return player;
}

void Players::save(const Account& player) {
    Account kept = player;
    kept.TK = "";  // the file alone must not let anybody play as this player
    if (player.baseInfo.level) writeSave(file(player.uid), kept);
    known[player.uid] = player;
}

void Players::remove(const std::string& uid) {
    deleteSave(file(uid));
    known.erase(uid);
}

std::optional<Player> Players::opponentOf(const Player& who) const {
    std::error_code none;
    std::optional<Player> drawn;
    int others = 0;
    for (auto& entry : std::filesystem::directory_iterator(folder, none)) {
        auto text = entry.path().extension() == ".json" ? readFile(entry.path().string()) : std::nullopt;
        Player other;
        if (text && guarded(entry.path().string(), [&] { readJson(*text, typeOf<Player>, &other); }) &&
            other.uid != who.uid && other.baseInfo.level && !roll(++others))
            drawn = other;  // of all others each has the same chance
    }
    return drawn;
}
