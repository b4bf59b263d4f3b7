#include "net/gameCfg.hpp"

#include "config/store/store.hpp"
#include "engine/core/compress.hpp"
#include "engine/core/log.hpp"
#include "engine/core/worker.hpp"
#include "foundation/constants.hpp"
#include "foundation/serverClock.hpp"
#include "net/downloadCache.hpp"

namespace {
std::unique_ptr<ConfigFile> fetch(const std::string& url) {
    constexpr size_t most = 32 << 20;  // a few bytes can claim to be gigabytes; all tables take 7 MB
    for (int attempt = 1; attempt <= 2; attempt++) {
        std::string packed = DownLoadWithCache(url);
        if (packed.empty()) return {};
        try {
            return std::make_unique<ConfigFile>(gunzipped(packed, most));
        } catch (const std::exception& fault) {
            logError("design data, attempt ", attempt, ": ", fault.what());
            forgetDownload(url);  // or the server would confirm the broken copy for ever
        }
    }
    return {};
}

void checkMaintenance() {
    const sm_service_schedule* row = config().service_schedule.find(1);
    if (!row) return;
    GameCfg::StrCloseServerReason = row->reason;
    GameCfg::CloseServer = row->startts < serverNow() && serverNow() < row->endts;
}
}  // namespace

Answer<bool> GameCfg::Init() {
    Answer<bool> done;
    if (isRelog && GameConfigData::IsReady()) {
        done.arrive(true);
        return done;
    }
    inBackground([url = Const::ConfigMsgpFileOssUrl()] { return fetch(url); },
                 [done](std::unique_ptr<ConfigFile> file) {
                     bool loaded = bool(file);
                     if (loaded) useConfig(std::move(file));
                     checkMaintenance();
                     done.arrive(loaded);
                 });
    return done;
}

std::string_view GameCfg::GetStr(std::string_view tid) {
    const sm_localtexts* row = config().localtexts.find(tid);
    return row && row->tid == tid ? std::string_view(row->zh) : "";
}
bool GameCfg::CheckIsExistKey(std::string_view key) { return !key.empty() && config().localtexts.has(key); }
