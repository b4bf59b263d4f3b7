#include "battle/controller/snapshot.hpp"

#include <algorithm>
#include <cstring>

#include "battle/controller/gateManager.hpp"
#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/preferences.hpp"
#include "foundation/constants.hpp"

namespace {
// Whose fight it is stands beside the file, whose bytes are fixed.
Preference<std::string> savedFor{"SSR_uid"};

int64_t dataVersion() { return number<int64_t>(config().ver); }
}  // namespace

SSR SSR::of(const GateBattlingInfo& side) {
    SSR made;
    made.cfgVer = dataVersion();
    made.ClientVer = ::ClientVer();
    made.hp = side.hp;
    made.exp = side.ExpNum;
    made.gold = side.GoldNum;
    made.level = uint8_t(side.CurrLevel);
    made.gateId = side.GateId;
    made.waveId = int16_t(gate.waves.curWave.Mo.waveId);
    made.model = uint8_t(FightProxy::PickCurGateId().model);
    made.difficult = FightProxy::PickCurGateId().difficaultIndex;
    made.seconds = int16_t(gate.clock.TotalSeconds);
    made.killNum = side.killedMonsterNum;
    auto copy = [](const std::vector<int>& from, auto& to) {
        std::copy_n(from.begin(), std::min(from.size(), to.size()), to.begin());
    };
    copy(side.skill_zhudong, made.skillZhudong);
    copy(side.skill_beidong, made.skillBeidong);
    made.SkillRandomNum = uint8_t(side.SkillRandomNum);
    made.reliveNum = uint8_t(side.reliveNum);
    return made;
}

void SSR::Save() const {
    savedFor = me.uid;
    writeFile(Const::StatusStorageRecordFileName(), {reinterpret_cast<const char*>(this), sizeof *this});
}
void SSR::Clear() { deleteFile(Const::StatusStorageRecordFileName()); }

std::optional<SSR> SSR::Value() {
    auto bytes = readFile(Const::StatusStorageRecordFileName());
    if (!bytes) return {};
    SSR saved;
    if (bytes->size() >= sizeof saved) std::memcpy(&saved, bytes->data(), sizeof saved);
    Version now = ::ClientVer();
    bool valid = bytes->size() >= sizeof saved && saved.header == SSR{}.header && saved.cfgVer == dataVersion() &&
                 std::memcmp(&saved.ClientVer, &now, sizeof now) == 0 && std::string(savedFor) == me.uid;
    if (valid) return saved;
    Clear();
    return {};
}
