#include "battle/controller/snapshot.hpp"

#include <algorithm>
#include <cstring>

#include "battle/controller/gateManager.hpp"
#include "battle/entities/world/mechanisms.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"
#include "battle/places.hpp"
#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/preferences.hpp"
#include "engine/core/recordOps.hpp"
#include "foundation/constants.hpp"
#include "net/paidFight.hpp"

namespace {
struct OnGround {
    RECORD(OnGround);
    FIELD(int, type);  // eDroppedItemType
    FIELD(int, id);    // of the piece in an equipment bag
    FIELD(float, x);   // from the hero
    FIELD(float, y);
};
struct Mechanism {
    RECORD(Mechanism);
    FIELD(int, kind);
    FIELD(float, charge);
    FIELD(float, x);  // from the hero
    FIELD(float, y);
};
struct ToCome {
    RECORD(ToCome);
    FIELD(int, eventId);
    FIELD(int, lastTime);  // in milliseconds of the battle clock
    FIELD(int, repeat);
};

// The file's layout is fixed. Its player, and all that it has no room for, are kept in preferences.
struct Kept : Gathered {
    using Ground = std::vector<OnGround>;
    using Mechanisms = std::vector<Mechanism>;
    using Events = std::vector<ToCome>;
    RECORD(Kept, Gathered);
    FIELD(double, time);  // of the world: buffs and protection count from it
    FIELD(Protection, protection);
    FIELD(Ground, ground);
    FIELD(Mechanisms, mechanisms);
    FIELD(Events, events);
    FIELD(int, begun, -1);  // the wave with which the last of these two came
};
Preference<std::string> savedFor{"SSR_uid"}, gathered{"SSR_gathered"};

int64_t dataVersion() { return number<int64_t>(config().ver); }

Kept::Ground whatLiesThere() {
    Kept::Ground all;
    World& world = *fight.world;
    auto add = [&](Vec3 at, int type, int id) {
        Vec3 way = at - fight.self().pos;
        all.push_back({type, id, way.x, way.y});
    };
    for (const DroppedItemDataRequest& drop : world.requests<DroppedItemDataRequest>().look())
        add(drop.pos, drop.type, drop.id);
    for (auto [self, at, item] : world.each<Transform, DroppedItemData>()) add(at.pos, item.itemType, item.value);
    return all;
}

Kept::Mechanisms whatStandsThere() {
    Kept::Mechanisms all;
    World& world = *fight.world;
    auto add = [&](Vec3 at, int kind, float charge) {
        Vec3 way = at - fight.self().pos;
        all.push_back({kind, charge, way.x, way.y});
    };
    for (const JiGuanCreateRequest& wanted : world.requests<JiGuanCreateRequest>().look())
        if (wanted.at) add(*wanted.at, wanted.jiguanIndex, wanted.charge);
    for (auto [self, at, made] : world.each<Transform, JiGuanData>())
        if (made.jiguanType != PenHuo || !made.open)  // an open spout is about to burn out
            add(at.pos, made.jiguanType, made.curTime);
    return all;
}

// He begins in the middle again: what would lie beyond a wall is mirrored at it, not lined up along it.
Vec3 placeOf(const auto& kept) {
    Vec3 at{kept.x, kept.y, 0}, inside = GetSceenInPos(at, 0);
    return inside * 2 - at;
}
}  // namespace

void SSR::Save(const GateBattlingInfo& side, bool isWaveOver) {
    SSR made;
    made.cfgVer = dataVersion();
    made.ClientVer = ::ClientVer();
    made.hp = side.hp;
    made.exp = side.ExpNum;
    made.gold = side.GoldNum;
    made.level = uint8_t(side.CurrLevel);
    made.gateId = side.GateId;
    made.waveId = int16_t(gate.waves.curWave.Mo.waveId + isWaveOver);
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
    Kept kept{side, fight.world->time(), fight.self()};
    // The beginning lays its presents anew. In the tower, which has none, the clock starts anew when a fight goes on.
    if (made.seconds || mode(E_FightModel::Tower)) {
        fight.world->playBack();  // a boss's loot falls while his wave ends
        kept.ground = whatLiesThere();
        kept.mechanisms = whatStandsThere();
    }
    for (const Wave_event_Mo& event : gate.waves.li_events)
        if (event.repeat > 0) kept.events.push_back({event.mo.eventId, event.r_msFromLast, event.repeat});
    kept.begun = gate.waves.begun;
    gathered = toJson(kept);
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
        for (const OnGround& item : kept.ground)
            fight.world->requests<DroppedItemDataRequest>().push(
                {.pos = placeOf(item), .type = item.type, .id = item.id});
        for (const Mechanism& made : kept.mechanisms)
            fight.world->requests<JiGuanCreateRequest>().push({made.kind, made.charge, placeOf(made)});
        for (const ToCome& left : kept.events)
            for (const sm_wave_event& event : config().wave_event)
                if (event.eventId == left.eventId) gate.waves.li_events.push_back({event, left.lastTime, left.repeat});
        gate.waves.begun = kept.begun;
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
    auto left = Value();  // none before the first wave, nor in the lobby
    auto model = left ? E_FightModel(left->model) : fight.GameMode;
    deleteFile(Const::StatusStorageRecordFileName());
    gathered = "";                                                // with much on the ground it is large
    if (FightProxy::costs(model)) FightProxy::forgetPaidFight();  // after a duel, a gate may still be paid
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

std::optional<FightGate_StartInfo> SSR::unfinished() {
    auto saved = Value();
    if (!saved) return FightProxy::paidFight();
    return FightGate_StartInfo{saved->gateId, saved->waveId, E_FightModel(saved->model), saved->difficult};
}
