/*
 * Takes a battle through the waves of its gate. Init collects the waves and story lines to come,
 * StartFight begins the first wave, and CheckWaves then drops boxes, tests the current wave's
 * condition, fires events and speaks lines. A finished wave is erased from the list in gate.waves,
 * and the next one begins or the fight is won. Kills reach the current wave through countKills,
 * and monsters, events and boxes go to the world as requests. A snapshot is saved at each wave's
 * beginning, so what has already come must not come twice after a resume.
 */
#include "battle/controller/waves.hpp"

#include <algorithm>
#include <limits>

#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/hurt.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/random.hpp"
#include "foundation/sequences.hpp"

namespace {
// A gate without waves of its own borrows those of gate 1.
const std::vector<sm_waves>& wavesOf(int gateId) {
    const auto* own = config().waves.find(gateId);
    return own ? *own : config().waves[1];
}

// It shows what the boss has left of his hit points, so these come first.
void showBossBar() {
    GateManager::InitBossHpMax(gate.waves.curWave.Mo.bossId);
    battleScreen->EnterBoss();
}

void enterBoss() {
    if (gate.waves.curWave.stopsClock()) TimeManager::Pause();
    showBossBar();
}

// Turns a table row into a running wave that begins at secs. The condition is a type name, a colon
// and up to two numbers. An unknown name becomes None, and such a wave never finishes by its
// condition.
WaveState stateOf(const sm_waves& row, int secs) {
    WaveState wave;
    wave.Mo = row;
    wave.startTs = secs;
    std::string_view values = row.condition, type = cut(values, ':');
    if (values.data()) {
        wave.WaveConditionType = named<E_WaveConditionType>(type).value_or(E_WaveConditionType::None);
        auto numbers = Ints(Text(values)).all();
        // Padded with zeros, so that both can be read: a single number 30 gives ConditionValue 30
        // and ConditionValue2 0.
        numbers.resize(2);
        wave.ConditionValue = numbers[0], wave.ConditionValue2 = numbers[1];
    }
    auto stages = Ints(row.plots).all();
    stages.resize(3);
    wave.startStage = stages[0], wave.middleStage = stages[1], wave.endStage = stages[2];
    return wave;
}

// Its monsters by their shares of 100, in random order, for spawning one by one.
void fillPool(const Fixed16Int2s& monsters) {
    auto& pool = fight.waveInfo.MonsterPool;
    std::vector<int> ids;
    for (auto [id, share] : monsters)
        if (id > 0) ids.insert(ids.end(), std::max(share, 0), id);
    // Before shuffling, so that the gaps are mixed in, too: shares of 60 and 30 in a pool of 100
    // leave ten zeros among the ids. If the shares exceed the pool, the monsters listed last lose
    // theirs.
    ids.resize(pool.size());
    ids = shuffled(ids);
    std::copy(ids.begin(), ids.end(), pool.begin());
}

// Expects curWave to be set already, as IsFinalWave reads it. With isNew false the monsters are
// sent again, but not the mechanism, which a resumed fight gets back from its snapshot.
void sendWave(const WaveState& state, bool isNew) {
    const sm_waves& row = state.Mo;
    WaveComponent wave;
    wave.monsterIds = Fixed16Int2s::Parse(row.monsterIds);
    fillPool(wave.monsterIds);
    fight.climbsOn = mode(E_FightModel::Tower) && !WaveManager::IsFinalWave();
    wave.BianshenHpPer = state.ConditionValue;
    // Rounded down after the bonus: 5 monsters with a bonus of 0.25 make 6.25, thus 6.
    wave.minnum = int((1 + fight.gateBuff_Monster.MulMonsterNum_min) * float(row.minnum));
    wave.maxnum = int((1 + fight.gateBuff_Monster.MulMonsterNum_max) * float(row.maxnum));
    wave.frequency = row.frequency;
    wave.bossId = row.bossId;
    wave.bossId2 = row.bossId2;
    wave.cameraControl = row.cameraControl;
    wave.bornOffset = row.bornOffset;
    wave.mechanism = isNew ? row.mechanism : 0;
    wave.isBianshen = row.isBianshen;
    fight.world->requests<WaveComponent>().push(wave);
}

// Of two waves with the same number, the first in the table.
auto firstOf(std::vector<sm_waves>& rows) {
    // The rows needn't be sorted, but there must be at least one: the callers use the result
    // without comparing it to the end.
    return std::min_element(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.waveId < b.waveId; });
}

void showTime(int secs) {
    const WaveState& wave = gate.waves.curWave;
    if (mode(E_FightModel::PvP)) return battleScreen->UpdateTimeText(secs);
    if (!mode(E_FightModel::Tower) && !mode(E_FightModel::WorldBoss)) return;
    bool countsDown = wave.WaveConditionType == E_WaveConditionType::CountSeconds ||
                      wave.WaveConditionType == E_WaveConditionType::KillBossIdInTime;
    // A countdown of 30 seconds that began at second 100 shows 20 at second 110, and its bar
    // stands at 20/30. A wave that counts kills shows the seconds passed, while its bar follows
    // the kills.
    int shown = countsDown ? wave.left(secs) : secs - wave.startTs;
    battleScreen->UpdateTimeText(shown);
    int done = wave.WaveConditionType == E_WaveConditionType::KillMonsterNumber ? wave.curKilledMonsterNums : shown;
    battleScreen->UpdateTimeProgress(wave.ConditionValue ? float(done) / float(wave.ConditionValue) : 0);
}

// Begins the wave with the lowest number. Its row stays in director.li until endWave erases it,
// while curWave holds a copy, so that the row can go without harm to the running state.
void NewWave(int secs) {
    WaveDirector& director = gate.waves;
    const WaveState& wave = director.curWave = stateOf(*firstOf(director.li), secs);
    const sm_waves& row = wave.Mo;
    if (mode(E_FightModel::Tower)) battleScreen->ChallengeLevel(row.waveId);
    showTime(secs);
    LogHelper::Log("第 ", row.waveId, " 波次来袭: ", row.minnum, ", ", row.frequency);
    if (row.boom > 0) {
        LogHelper::Log("释放清屏炸弹!");
        explodeBomb(*fight.world);  // now: what its victims carried is saved, too
    }
    // Must come before begun is set below. The snapshot then still names the earlier wave, so a
    // fight resumed from it takes this one as new and gets its events and mechanism. Saved after
    // that, they would be missing.
    SSR::Save(gate.self);  // an interrupted fight goes on from here
    // What came with the wave has been saved with a fight that was interrupted later in it.
    bool isNew = std::exchange(director.begun, row.waveId) != row.waveId;
    sendWave(wave, isNew);
    auto events = Ints(row.events).all();
    for (const sm_wave_event& event : config().wave_event)
        if (isNew && contains(events, event.eventId)) director.li_events.push_back({event, 0, event.repeat});
    if (wave.hasBossBar()) enterBoss();
    if (row.warning) battleScreen->warn(row.warning);
}

// Drops boxes once for each new period. With 90 seconds a period, second 95 is in period 1, and
// the next boxes come at second 180. If several periods pass between two checks, only one drop
// follows.
void dropWoodBoxes(int secs) {
    WaveDirector& director = gate.waves;
    int period = director.woodBoxInterSecond ? secs / director.woodBoxInterSecond : 0;
    if (mode(E_FightModel::Tower) || period <= director.woodBoxCounter) return;
    director.woodBoxCounter = period;
    for (int left = lootRandom.below(director.woodBoxNumPerSecond) + 1; left > 0; left--) {
        int drop = rollDropstr(config().battleBox[woodBox].extends);
        if (isGold(drop) && !paysGold()) drop = ExpGem3;
        LogHelper::Log("刷新小木箱 ", drop);
        fight.world->requests<WoodBoxWave>().push({drop});
    }
}

void fireEvents(int secs) {
    for (Wave_event_Mo& event : gate.waves.li_events) {
        // The time of a new event's last firing is 0, so its first delay counts from the start of
        // the battle clock, not of its wave. Spent events stay in the list with repeat 0 and are
        // passed over here.
        if (event.repeat < 1 || secs * 1000 - event.r_msFromLast < event.mo.delay) continue;
        int chance = event.mo.chance;
        // Only chances from 1 to 99 are rolled; 0 and 100 both fire without a roll.
        if (chance >= 1 && chance <= 99 && waveRandom.below(101) >= chance) continue;  // rolled again next time
        WaveEventItem item{.eventType = named<En_EventType>(event.mo.eventType).value_or(En_EventType{}),
                           .monsterIds = Fixed16Ints::FromList(Ints(event.mo.monsterIds)),
                           .num = event.mo.num,
                           .duration = event.mo.duration,
                           .radius = event.mo.radius};
        fight.world->requests<WaveEventItem>().push(item);
        // The next delay counts from the actual firing, not from when it was due: with a delay of
        // 5000, an event fired at second 7 is due again at second 12.
        event.r_msFromLast = secs * 1000;
        event.repeat--;
    }
}

void speakDueLines() {
    if (storySkip > 0) return;
    if (mode(E_FightModel::MainChallenge) && gate.waves.curWave.isWon()) return;  // its boss leaves no treasure
    auto& plots = gate.waves.li_plots;
    // Despite its name, fireTs is compared with a wave number. Lines for later waves move to the
    // front and stay; the due ones gather at the end, are copied and then erased. In wave 3, lines
    // for 2 and 3 are spoken and one for 5 is kept.
    auto due = std::stable_partition(plots.begin(), plots.end(),
                                     [](const sm_plots& line) { return line.fireTs > gate.waves.curWave.Mo.waveId; });
    std::vector<sm_plots> lines(due, plots.end());
    plots.erase(due, plots.end());
    std::stable_sort(lines.begin(), lines.end(), [](auto& a, auto& b) { return a.order < b.order; });
    for (const sm_plots& line : lines) {
        std::string_view words = line.dialogue;
        size_t colon = words.find(':');
        // The speaker keeps his colon: "A:b" gives the speaker "A:" and the words "b".
        std::string speaker(colon == words.npos ? "" : words.substr(0, colon + 1)), icon = line.speakerRes.str();
        if (colon != words.npos) words.remove_prefix(colon + 1);
        if (icon.empty() || icon == "0") {
            icon = join("touxiang_", gate.self.HeroBase.HeroId);  // the hero's portrait
            speaker = gate.self.HeroBase.Mo().name.str();
        }
        battleScreen->speak(icon, speaker, std::string(words));
    }
}

void leaveBoss() {
    gate.InBoss = false;
    TimeManager::Resume();
    battleScreen->ExitBoss();
}

// False while a story is shown. The next check continues after it.
bool endWave(int secs) {
    WaveDirector& director = gate.waves;
    WaveState& wave = director.curWave;
    if (wave.WaveConditionType == E_WaveConditionType::BossHpLittleThanX && wave.middleStage > 0 &&
        gate.self.BossHp > 0) {
        LogHelper::Log("达到锁血条件, 开始播剧情.");
        // The stage is set to 0 as the story starts, so the next check passes this step and goes
        // on to the end of the wave. The same holds for the other two stories.
        battleScreen->ShowPlot(gate.self.GateId, std::exchange(wave.middleStage, 0), [] {
            LogHelper::Log("剧情播放完毕,恢复波次检测, 并播放CG");
            battleScreen->BossBianShen([] {
                showBossBar();
                LogHelper::Log("CG结束, 刷新boss血条");
            });
        });
        return false;
    }
    if (wave.endStage > 0) {
        LogHelper::Log("达成击杀条件, 开始播剧情.");
        SSR::Save(gate.self, true);  // who leaves meanwhile needn't win it again
        // The callback has to resume the clock that a boss stopped: the checks follow its seconds,
        // and without them the wave would never be closed.
        battleScreen->ShowPlot(gate.self.GateId, std::exchange(wave.endStage, 0), [] {
            leaveBoss();
            LogHelper::Log("剧情播放完毕, 恢复波次运行.");
        });
        return false;
    }
    if (wave.hasBossBar()) leaveBoss();
    // The lowest row is still the current wave's, since NewWave chose it in the same way.
    director.li.erase(firstOf(director.li));
    if (director.li.empty())
        GateManager::Win();
    else
        NewWave(secs);
    const sm_waves& next = director.curWave.Mo;
    if (mode(E_FightModel::Tower) && director.startFight && !next.warning) battleScreen->climbed(next.waveId);
    // Read only now, because winning or starting a wave may have ended the fight; CheckWaves then
    // skips its remaining steps.
    return director.startFight;
}
}  // namespace

bool WaveState::hasBossBar() const {
    return stopsClock() || WaveConditionType == E_WaveConditionType::KillBossIdInTime;
}

bool WaveState::stopsClock() const {
    return WaveConditionType == E_WaveConditionType::BossHpLittleThanX ||
           (WaveConditionType == E_WaveConditionType::KillMonsterId && (Mo.bossId > 0 || Mo.bossId2 > 0));
}

// The wave number rules out the empty state before the first wave, which has no monsters either.
bool WaveState::isForLoot() const { return Mo.waveId && Mo.monsterIds.empty(); }  // no monsters come

// Only a last boss's fall ends a wave in this way.
bool WaveState::isWon() const {
    bool fell = WaveConditionType == E_WaveConditionType::KillMonsterId && curKilldSpecifiedMonsterCount > 0;
    return fell || isForLoot();
}

// Kills must exceed the value: with 50, one is left after 50 kills and none after 51. Seconds end
// exactly: 30 from second 100 are over at 130.
int WaveState::left(int secs) const {
    bool kills = WaveConditionType == E_WaveConditionType::KillMonsterNumber;
    return kills ? ConditionValue + 1 - curKilledMonsterNums : ConditionValue - (secs - startTs);
}

// Appends to the lists, so it counts on a fresh director, and has to run before StartFight.
void WaveManager::Init(int gateId) {
    WaveDirector& director = gate.waves;
    const sm_globalsettings& settings = config().globalsettings;
    auto boxes =
        (config().gate[gateId].isOpenMap < 1 ? settings.ClosedMapSmallBoxFreq : settings.OpenMapSmallBoxFreq).all();
    if (boxes.size() >= 2)
        director.woodBoxInterSecond = boxes[0], director.woodBoxNumPerSecond = boxes[1];
    else
        logError("全局配置表中小木箱刷新设定字段格式错误!");

    bool tower = gateId == GateManager::TowerGateId();
    int from = tower ? gate.self.player->gates.TowerGate.CurLayer : 0;
    for (const sm_waves& row : wavesOf(gateId))
        if (row.waveId >= from && !(tower && director.li.size() >= 20)) director.li.push_back(row);
    // Only after the tower's limit of 20 rows. From layer 41 these may be 41 to 60; resumed at 45,
    // the fight still ends at 60. Cutting first would let the end move on with each resume.
    if (gate.saved) from = std::max(from, int(gate.saved->waveId));
    std::erase_if(director.li, [from](const sm_waves& row) { return row.waveId < from; });
    for (const sm_waves& row : director.li) director.finalWaveId = std::max(director.finalWaveId, row.waveId);
    if (storySkip <= 0)
        for (const sm_plots& line : config().plots)
            if (line.gateId == gateId && line.stage > 2 && line.fireTs >= from) director.li_plots.push_back(line);
}

void WaveManager::StartFight() {
    WaveDirector& director = gate.waves;
    director.startFight = true;
    // A resumed fight has had its earlier boxes already.
    if (director.woodBoxInterSecond) director.woodBoxCounter = gate.clock.TotalSeconds / director.woodBoxInterSecond;
    // NewWave needs a row to begin with.
    if (director.li.empty()) return GateManager::Win();  // the last one was won before
    NewWave(gate.clock.TotalSeconds);
}

// A step may end the fight. Those after it are skipped then.
void WaveManager::CheckWaves(int secs) {
    WaveDirector& director = gate.waves;
    if (!director.startFight) return;
    dropWoodBoxes(secs);
    showTime(secs);
    if (mode(E_FightModel::PvP)) return;
    // A reference, so after endWave has begun another wave, the time limit below is tested on the
    // new one.
    WaveState& wave = director.curWave;
    if (wave.startStage > 0) {
        LogHelper::LogWarning("波次开始剧情.");
        return battleScreen->ShowPlot(gate.self.GateId, std::exchange(wave.startStage, 0),
                                      [] { LogHelper::Log("波次开始剧情播放完毕, 恢复波次运行."); });
    }
    // Comes before the time limit, so a boss who falls in the last second still counts as beaten.
    if (HasFinishWave(secs) && !endWave(secs)) return;
    if (wave.WaveConditionType == E_WaveConditionType::KillBossIdInTime && wave.left(secs) <= 0)
        return GateManager::Fail(false);
    fireEvents(secs);
    speakDueLines();
}

bool WaveManager::HasFinishWave(int secs) {
    const WaveState& wave = gate.waves.curWave;
    switch (wave.WaveConditionType) {
        case E_WaveConditionType::KillMonsterNumber:
        case E_WaveConditionType::CountSeconds:
            return wave.left(secs) <= 0;
        case E_WaveConditionType::KillMonsterId:
        case E_WaveConditionType::KillBossIdInTime:
            return wave.curKilldSpecifiedMonsterCount > 0;
        case E_WaveConditionType::BossHpLittleThanX:
            return gate.self.bossPercent() <= wave.ConditionValue;
        default:
            return false;
    }
}

void WaveManager::OnKillMonster(int id, int num) {
    WaveState& wave = gate.waves.curWave;
    wave.curKilledMonsterNums += num;
    // With a time limit the first number holds the seconds and the second the monster's id;
    // without one the id comes first.
    bool wanted = (wave.WaveConditionType == E_WaveConditionType::KillBossIdInTime && id == wave.ConditionValue2) ||
                  (wave.WaveConditionType == E_WaveConditionType::KillMonsterId && id == wave.ConditionValue);
    if (wanted) wave.curKilldSpecifiedMonsterCount += num;
}

void WaveManager::countKills() {
    fight.world->playBack();             // the last step's reports, too
    if (!gate.waves.startFight) return;  // it is over, and no wave wants them
    for (const auto& result : fight.world->requests<EventAcceptorDataRequest>().look())
        if (result.type == EventKillMonster) OnKillMonster(result.id, result.num);
}

// Clearing startFight makes CheckWaves and countKills do nothing from here on, and with the
// snapshot gone the fight can't be resumed.
void WaveManager::DropFight() {
    gate.waves.startFight = false;
    gate.waves.li.clear();
    SSR::Clear();
}

int WaveManager::secondsUntilBoss() {
    const WaveState& now = gate.waves.curWave;
    // Starts at minus the seconds already spent in this wave; the loop adds the full length of
    // each wave before the boss. Ten seconds into a wave of 30 with the boss next, that is -10 +
    // 30 = 20.
    int seconds = now.startTs - gate.clock.TotalSeconds;
    for (const sm_waves& row : wavesOf(gate.self.GateId)) {
        if (row.waveId < now.Mo.waveId) continue;
        WaveState wave = stateOf(row, 0);
        if (wave.hasBossBar()) return seconds;
        seconds += wave.ConditionValue;
    }
    return 0;
}

float WaveManager::secondsForLoot() {
    const WaveState& wave = gate.waves.curWave;
    if (!wave.isForLoot()) return std::numeric_limits<float>::max();
    return float(wave.left(gate.clock.TotalSeconds)) - gate.clock.fTime;
}
float WaveManager::treasureLeft() {
    const WaveState& wave = gate.waves.curWave;
    // The loot test also keeps out the endless value that secondsForLoot returns for other waves.
    // With 5 of 20 seconds left the result is 0.25.
    if (!gate.waves.startFight || !mode(E_FightModel::MainPlot) || !wave.isForLoot()) return 0;
    return secondsForLoot() / float(wave.ConditionValue);
}

bool WaveManager::IsFinalWave() { return gate.waves.curWave.Mo.waveId == gate.waves.finalWaveId; }

Ordered<int, int> WaveManager::MonsterSummary(int gateId) {
    Ordered<int, int> most;
    // Keeps the largest number, not the sum: shares of 40 and 60 in two waves give 60.
    auto ask = [&most](int id, int count) { most[id] = std::max(most.get(id), count); };
    std::vector<int> events;
    for (const sm_waves& row : wavesOf(gateId)) {
        for (auto [id, share] : Fixed16Int2s::Parse(row.monsterIds)) ask(id, share);
        if (row.bossId > 0) ask(row.bossId, 1);
        std::ranges::copy(Ints(row.events).all(), std::back_inserter(events));
    }
    for (const sm_wave_event& event : config().wave_event)
        if (contains(events, event.eventId))
            for (int id : event.monsterIds) ask(id, event.num);
    return most;
}
