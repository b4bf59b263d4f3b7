/*
 * Keeps the loaded design tables behind one atomic pointer. A file is first unpacked into a
 * ConfigFile, then useConfig publishes it, so a reader gets either the old store or the new one,
 * whole. Replaced stores are kept, not freed.
 */
#include "config/store/store.hpp"

#include <atomic>
#include <chrono>
#include <cmath>

#include "config/store/msgpack.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"

namespace {
std::atomic<const GameConfigData*> current = nullptr;  // the local server reads it while the client replaces it
}

constinit const Members& gameConfig = membersOf<GameConfigData>;

bool GameConfigData::IsReady() { return current; }

const GameConfigData& config() {
    static const GameConfigData none;
    // Read once, so that the test and the use see the same store.
    const GameConfigData* tables = current;
    return tables ? *tables : none;
}

ConfigFile::ConfigFile(std::string file) : bytes(std::move(file)) {
    logInfo("MsgPack cfg deserialize 开始");
    auto start = std::chrono::steady_clock::now();
    // Unpacks from the member, since the texts keep pointing into it.
    any = unpack(bytes, data);
    std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    logInfo("MsgPack cfg deserialize 结束. 耗时: ", std::round(taken.count() * 100) / 100, "ms");
}

void useConfig(std::unique_ptr<ConfigFile> file) {
    static std::vector<std::unique_ptr<ConfigFile>> all;
    // Moving the unique_ptr below leaves the file itself in place, so this address stays valid.
    current = file->any ? &file->data : nullptr;
    all.push_back(std::move(file));
}

void GameConfigData::InitMsgp(std::string file) { useConfig(std::make_unique<ConfigFile>(std::move(file))); }

void loadDesignTables() { GameConfigData::InitMsgp(gunzipped(readFile(GetStreamingPath() + "Client.msgp").value())); }

void missedRow(const void* table, std::string_view key) {
    if (!current) return logError("配置数据尚未初始化！");
    std::string_view name = "?";
    // The table's address tells its name; one from an earlier store stays "?".
    for (auto& field : gameConfig)
        if (reinterpret_cast<const char*>(current.load()) + field.offset == table) name = field.name;
    logWarning("未找到", name, "配置【", key, "】");
}
