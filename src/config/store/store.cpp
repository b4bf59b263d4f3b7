#include "config/store/store.hpp"

#include <chrono>
#include <memory>

#include "config/store/msgpack.hpp"
#include "engine/core/log.hpp"

namespace {
struct Loaded {
    std::string file;  // the rows' texts are views into it
    GameConfigData data;
};
const GameConfigData* current = nullptr;
}  // namespace

bool GameConfigData::IsReady() { return current; }

const GameConfigData& config() {
    static const GameConfigData none;
    return current ? *current : none;
}

void GameConfigData::InitMsgp(std::string file) {
    static std::vector<std::unique_ptr<Loaded>> all;  // for the whole run
    auto start = std::chrono::steady_clock::now();
    auto loaded = std::make_unique<Loaded>(std::move(file));
    bool any = unpack(loaded->file, loaded->data);
    current = any ? &loaded->data : nullptr;
    all.push_back(std::move(loaded));
    std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    logInfo("MsgPack cfg deserialize 结束. 耗时: ", taken.count(), "ms");
}

void missedRow(const void* table, std::string_view key) {
    if (!current) return logError("配置数据尚未初始化！");
    std::string_view name = "?";
    for (auto& field : membersOf<GameConfigData>)
        if (reinterpret_cast<const char*>(current) + field.offset == table) name = field.name;
    logWarning("未找到", name, "配置【", key, "】");
}
