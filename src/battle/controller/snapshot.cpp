#include "battle/controller/snapshot.hpp"

#include <algorithm>
#include <cstring>

#include "battle/controller/gateManager.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/preferences.hpp"
#include "engine/core/recordOps.hpp"
#include "foundation/constants.hpp"
#include "net/paidFight.hpp"

namespace {
// The file's layout is fixed. Its player, and all that it has no room for, are kept in preferences.
struct Kept : Gathered {
    RECORD(Kept, Gathered);
    FIELD(double, time);  // of the world: buffs and protection count from it
    FIELD(Protection, protection);
};
Preference<std::string> savedFor{"SSR_uid"}, gathered{"SSR_gathered"};

int64_t dataVersion() { return number<int64_t>(config().ver); }
}  // namespace

void SSR::Save(const GateBattlingInfo& side) {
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
    savedFor = me.uid;
    gathered = toJson(Kept{side, fight.world->time(), fight.self()});
    writeFile(Const::StatusStorageRecordFileName(), {reinterpret_cast<const char*>(&made), sizeof made});
}

void SSR::restore(GateBattlingInfo& side) const {
    auto owned = [](const auto& ids) {
        std::vector<int> all;
        std::ranges::copy_if(ids, std::back_inserter(all), [](int id) { return id >= 1; });
        return all;
    };
    if (std::string text = gathered; !text.empty()) {
        Kept kept = fromJson<Kept>(text);
        static_cast<Gathered&>(side) = kept;
        static_cast<Protection&>(fight.self()) = kept.protection;
        fight.world->goOnFrom(kept.time);
    }
    side.skill_zhudong = owned(skillZhudong);
    side.skill_beidong = owned(skillBeidong);
    side.ExpNum = exp;
    side.GoldNum = gold;
    side.CurrLevel = level;
    side.reliveNum = reliveNum;
    side.killedMonsterNum = killNum;
    side.SkillRandomNum = SkillRandomNum;
    side.RecalculateSkillInfo();
    side.Initialize(hp);
}
void SSR::Clear() {
    deleteFile(Const::StatusStorageRecordFileName());
    FightProxy::ForgetPaidFight();
}

std::optional<SSR> SSR::Value() {
    auto bytes = readFile(Const::StatusStorageRecordFileName());
    if (!bytes) return {};
    SSR saved;
    if (bytes->size() >= sizeof saved) std::memcpy(&saved, bytes->data(), sizeof saved);
    Version now = ::ClientVer();
    std::string kept = gathered;
    bool valid = bytes->size() >= sizeof saved && saved.header == SSR{}.header && saved.cfgVer == dataVersion() &&
                 std::memcmp(&saved.ClientVer, &now, sizeof now) == 0 && std::string(savedFor) == me.uid &&
                 (kept.empty() || guarded("SSR_gathered", [&] { fromJson<Kept>(kept); }));
    if (valid) return saved;
    deleteFile(Const::StatusStorageRecordFileName());  // it may be another player's, so this one's paid fight stays
    return {};
}

std::optional<FightGate_StartInfo> SSR::Unfinished() {
    auto saved = Value();
    if (!saved) return FightProxy::PaidFight();
    return FightGate_StartInfo{saved->gateId, saved->waveId, E_FightModel(saved->model), saved->difficult};
}
