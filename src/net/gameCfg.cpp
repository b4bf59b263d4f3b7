/*
 * Downloads and unpacks the design tables in the background, puts them to use, and reads the
 * maintenance notice and the interface texts from them. Init hands the result of fetch to a second
 * callback, which swaps the tables, refreshes the maintenance flags and then completes the answer.
 */
#include "net/gameCfg.hpp"

#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/worker.hpp"
#include "foundation/constants.hpp"
#include "foundation/serverClock.hpp"
#include "net/downloadCache.hpp"

namespace {
struct Fetched {
    std::unique_ptr<ConfigFile> file;
    bool came = false;  // the download worked, but this version may not be able to read the file
};

Fetched fetch(const std::string& url) {
    constexpr size_t most = 32 << 20;  // bytes; a tiny file could unpack to gigabytes. All tables take 3 MB
    Fetched got;
    DownLoadWithCache(url, [&](const std::string& packed) {
        got.came = true;
        return guarded("design data", [&] {
            auto file = std::make_unique<ConfigFile>(gunzipped(packed, most));
            // A file can unpack well and still lack the tables. The throw leaves got.file null
            // while came is true, which Init reports as unreadable data instead of a network
            // failure.
            if (!file->data.gate.size() || !file->data.globalsettings.FirstGateId)
                throw BadData("the tables of a game are not in it");
            got.file = std::move(file);
        });
    });
    return got;
}

void checkMaintenance() {
    const sm_service_schedule* row = config().service_schedule.find(1);
    // Without this row both values stay as they were.
    if (!row) return;
    GameCfg::StrCloseServerReason = row->reason;
    GameCfg::CloseServer = row->startts < serverNow() && serverNow() < row->endts;
}
}  // namespace

Answer<> GameCfg::Init() {
    Answer<> done;
    if (isRelog && GameConfigData::IsReady()) {
        done.arrive();
        return done;
    }
    inBackground([url = Const::ConfigMsgpFileOssUrl()] { return fetch(url); },
                 [done](Fetched got) {
                     bool loaded = bool(got.file);
                     if (loaded) useConfig(std::move(got.file));
                     // Runs after a failed load too, on the earlier tables, and before the answer
                     // completes, so whoever waits for it finds the flags up to date.
                     checkMaintenance();
                     if (loaded)
                         done.arrive();
                     else
                         done.fail({0, got.came ? "游戏数据无法读取，请更新游戏后再试。"
                                                : "游戏数据加载失败，请检查网络后重试。"});
                 });
    return done;
}

std::string_view GameCfg::GetStr(std::string_view tid) {
    // The order must match GameSeting_Language, whose value is the index: en is 1 and picks the
    // second column.
    constexpr Text sm_localtexts::*columns[] = {&sm_localtexts::zh, &sm_localtexts::en, &sm_localtexts::jp};
    const sm_localtexts* row = config().localtexts.find(tid);
    return row && row->tid == tid ? std::string_view(row->*columns[int(mySettingLanguage)]) : "";
}
bool GameCfg::CheckIsExistKey(std::string_view key) { return !key.empty() && config().localtexts.has(key); }
