// Plays whole evenings without a window, as a player who claims and spends all that he can, and prints the progress:
//
//     build/release/evening [--seed 1] [--players 5] [--days 1] [--minutes 90] [--at-once 5]
//                           [--person] [--chance] [--still] [--modes] [--keep FILE]
//
// The player reacts within a quarter of a second; with --person he sees and steers as a person does. He plans his
// skills (--chance: takes random ones). With --still he first tries each gate three times without taking a step.
// --modes also measures challenges, tower and world boss. --keep packs a player's save into a file. The real client
// plays against the real server, on a calendar of its own; each player has a process of his own.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <ranges>

#include "battle/controller/gateManager.hpp"
#include "battle/tables.hpp"
#include "content/tables/gates.hpp"
#include "content/tables/monsters.hpp"
#include "engine/core/compress.hpp"
#include "foundation/dates.hpp"
#include "foundation/functions.hpp"
#include "foundation/random.hpp"
#include "foundation/serverClock.hpp"
#include "net/activeProc.hpp"
#include "net/ranks.hpp"
#include "net/shopProxy.hpp"
#include "net/skillBook.hpp"
#include "net/storeProxy.hpp"
#include "net/taskProc.hpp"
#include "net/towerSkills.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "net/worldBoss.hpp"
#include "tests/battle/autoFight.hpp"
#include "tests/calendar.hpp"
#include "tests/net/online.hpp"
#include "tests/spending.hpp"

namespace {
AutoFight plan{.reaction = 0.25f, .plans = true};

void pass(int seconds) {
    for (; seconds > 0; seconds -= 60) {
        ahead += std::min(seconds, 60);
        done(ActiveProc::GetOnlineInfo());
    }
}

// What one player's process reports, in memory that all share.
struct Report {
    struct Gate {
        int tries, won, seconds, level, choices, supers;
        int still, wonStill;
    } gates[nestCrowd];  // no gate has a higher number
    struct Week {
        int fights, lost;                  // in the story and its challenges
        int climbs, climbed;               // into the tower, and their seconds
        int challenges, layers, bossRank;  // newly won challenges and layers of the tower, the rank in the end
    } weeks[53];
    int minutes;  // of play
};
Report* report = nullptr;
Report::Week* week = nullptr;
bool standsStill = false;
const char* keptSave = nullptr;
int64_t bedtime = 0;
bool isAwake() { return deviceNow() < bedtime; }

std::optional<AutoFight::End> enter(FightGate_StartInfo start) {
    if (!done(FightProxy::StartFight(start))) return {};
    if (start.model == E_FightModel::Tower) FightProxy::GetTowerGateSkillInfo();
    plan.settle = [](bool won) { done(GateManager::GetFightSettle(won)); };
    AutoFight::End end = plan.fight();
    pass(end.seconds + 4 * end.choices + 60);  // reading the cards, and the minute between two fights
    if (start.model == E_FightModel::MainPlot || start.model == E_FightModel::MainChallenge)
        week->fights++, week->lost += end.result != "win";
    return end;
}
bool fight(int gateId) {
    Report::Gate& tally = report->gates[gateId % 1000];
    plan.still = standsStill && tally.still < 3;
    auto end = enter({.gateId = gateId, .model = E_FightModel::MainPlot});
    if (!end) return false;
    if (plan.still) {
        tally.still++, tally.wonStill += end->result == "win";
        return true;
    }
    tally.tries++;
    tally.won += end->result == "win";
    tally.seconds += end->seconds, tally.level += end->level;
    tally.choices += end->choices, tally.supers += end->supers > 0;
    return true;
}

// The easiest first, until one is lost, and three at most.
void challenges() {
    int tries = 3;
    for (int level = 1; level <= 3; level++)
        for (auto& gate : FightProxy::GetGateVo()) {
            if (gate.tzCanGetReward(level) || !gate.isPass() || (level > 1 && !gate.tzCanGetReward(level - 1)))
                continue;
            if (!isAwake() || tries-- == 0) return;
            enter({gate.gateId, 0, E_FightModel::MainChallenge, uint8_t(level)});
            if (!gate.tzCanGetReward(level)) return;
            week->challenges++;
            done(FightProxy::GetMainTZReward(gate.gateId, level));
        }
}

// He locks what has grown into its super form, with its partners, and draws the rest. After a quick fall he draws all.
void drawOtherSkills(bool all) {
    auto lock = [all](const SkillItemVo& skill, bool isWorthy) {
        if (skill.typeId && skill.isLock != (isWorthy && !all))
            done(FightProxy::ChangeTowerGateSkillLock(skill.typeId));
    };
    // The hero's own skill is always locked, but not its partner. Locking another one locks its partners, too.
    for (auto& skill : FightProxy::GetTowerGateSkillInfo().zhudongSkillList | std::views::drop(1))
        lock(skill, skill.isTupo());
    auto chosen = FightProxy::GetTowerGateSkillInfo();
    for (auto& skill : chosen.beidongSkillList) lock(skill, chosen.isPartner(skill));
    done(FightProxy::TowerRefreshSkills(true));
}

// The other modes of an evening.
void otherModes() {
    using enum E_FunUnlockType;
    auto open = [](E_FunUnlockType what) { return UserProxy::isUnlock_FunType(what); };
    if (open(E_FunUnlockType::WorldBoss) && WorldBoss::isCanFighting()) {
        enter({WorldBoss::round()->gateId, 0, E_FightModel::WorldBoss});
        auto most = resultOf(FightProxy::WorldBoss_GetSelfRank());
        week->bossRank = most ? most->selfRank.rank : 0;
        for (auto& prize : WorldBoss::damageReward(most ? most->selfRank.score : 0))
            if (prize.type == Enum_RewardReceiveType::Finish) done(FightProxy::WorldBoss_ClaimRewards(prize.damageNum));
    }
    for (int i = 0; i < 3 && open(SweepBotton); i++) done(FightProxy::FightSweep());
    if (open(Challange)) challenges();
    int tower = config().globalsettings.TowerGateId;
    while (isAwake() && open(YaoWuChongXian) && me.gates.TowerGate.TodayChanNum > 0) {
        int layer = me.gates.TowerGate.CurLayer;
        auto end = enter({tower, layer, E_FightModel::Tower});
        if (!end) break;
        week->climbs++, week->climbed += end->seconds;
        // A player who got no further tries other skills.
        week->layers += me.gates.TowerGate.CurLayer - layer;
        if (me.gates.TowerGate.CurLayer == layer) drawOtherSkills(end->seconds < 30);
    }
}

// The last gate that he has won whose boss leaves a piece for the position with the weakest equipment.
int worthFightingAgain() {
    auto worn = me.store.GetEquipeds();
    auto quality = [&](int position) {
        const Ins_Equip* piece = worn.find(E_EquipPositionNew(position));
        return piece ? piece->qual : 0;
    };
    auto worth = [&](const FightProxy::GateInfoVo& gate) {
        return std::tuple(gate.isPass(), -quality(1 + leftByBoss(gate.gateMo().gateNum)), gate.gateId);
    };
    return std::ranges::max(FightProxy::GetGateVo(), {}, worth).gateId;
}

// All that grows over a month.
std::string possessions() {
    int heroes = 0, stars = 0, won = 0, equipment = 0, pets = 0;
    for (auto& [id, hero] : me.heros.Dic)
        if (hero.isUnlock == 1) heroes++, stars += hero.Mo().starLv;
    for (auto& [id, gate] : me.gates.GateList) won += gate.tz_state;
    for (auto& [place, piece] : me.store.GetEquipeds()) equipment += piece.qual;
    for (auto& [uid, pet] : me.store.pet) pets = std::max(pets, pet.qual);
    return join(heroes, " heroes with ", stars, " stars, equipment ", equipment, ", pet ", pets, ", nodes ",
                me.gates.evolveMaxId_left, '+', me.gates.evolveMaxId_right, ", skills ",
                UI_SkillBooks::UnlockedSkills().size(), ", tower ", me.gates.TowerGate.CurLayer, ", challenges ", won,
                ", world boss ", me.privateState.worldBoss_received.size());
}
int placeByPower() {
    auto board = resultOf(FightProxy::GetRankInfo(FightProxy::Board::fightPower));
    return board ? board->selfRank.rank : 0;
}
std::string mainTask() {
    auto task = TaskProc::GetTaskInfo();
    return task ? join(task->Mo().name, ' ', task->cur, '/', task->max()) : "none";
}
std::string unspent() {
    std::string all;
    for (const ItemVo& item : me.store.GetItems_Store()) all += join(", ", item.name(), ' ', item.count);
    return all;
}

// How hard the other modes are after the story: challenges and world boss with the player's own strength, the tower
// also with multiples of it.
void measureModes() {
    plan.settle = {};
    auto fought = [](FightGate_StartInfo start) {
        FightProxy::current = start;
        return plan.fight();
    };
    std::printf("story and challenges won:");
    for (int level = 0; level <= 3; level++) {
        int won = 0, all = 0;
        for (auto& gate : FightProxy::GetGateVo())
            for (int i = 0; i < 3; i++, all++)
                won += fought({gate.gateId, 0, level ? E_FightModel::MainChallenge : E_FightModel::MainPlot,
                               uint8_t(level)})
                           .result == "win";
        std::printf(" %d/%d", won, all);
    }
    std::fflush(stdout);
    std::printf("\nworld boss, damage for each point of power:");
    for (int nest = 0; nest < nests; nest++)
        std::printf(" %.0f",
                    double(fought({worldBossGate + nest, 0, E_FightModel::WorldBoss}).damage) / me.FightPower());
    std::fflush(stdout);
    std::printf("\ntower, layer with a strength of");
    for (int times : {1, 2, 4}) {
        plan.power = 100 * times;
        int layer = 1;
        for (int from = 0; from < layer;) {  // a fight has twenty layers at most
            from = me.gates.TowerGate.CurLayer = layer;
            FightProxy::GetTowerGateSkillInfo();
            layer = std::max(layer, fought({config().globalsettings.TowerGateId, from, E_FightModel::Tower}).wave);
        }
        std::printf(" %d: %d", times, layer);
        std::fflush(stdout);
    }
    std::printf("\n");
    plan.power = 100;
}

int nextGate() {
    for (auto& gate : FightProxy::GetGateVo())
        if (!gate.isPass()) return gate.gateId;
    return 0;
}

// Until two fights in a row are lost.
void playStory() {
    int lost = 0;
    for (int gate = nextGate(); gate && lost < 2 && isAwake() && fight(gate); gate = nextGate()) {
        lost = gate == nextGate() ? lost + 1 : 0;
        spendAll();
    }
}

void playDay(bool first, int minutes) {
    bedtime = deviceNow() + minutes * 60;
    if (first) {
        done(UserProxy::SetAnimation(1));
        fight(config().globalsettings.FirstGateId);
    }
    spendAll();
    playStory();
    otherModes();
    spendAll();
    playStory();
    for (; isAwake(); spendAll())
        if (!fight(worthFightingAgain()) && !done(ShopProxy::BuyTili(ShopProxy::TiliFor::advert))) break;
}

void play(int player, int days, int minutes, bool modes) {
    Measured online;
    seedAll(uint32_t(player));
    SharedStaticTool::build();
    for (int day = 1; day <= days; day++) {
        week = &report->weeks[(day - 1) / 7];
        if (day > 1) ahead += chinaMidnight(deviceNow(), 1) - deviceNow() + 20 * 3600;
        if (!done(UserProxy::UserLogin(join("evening-", player), 1, "点灯人"))) std::exit(1);
        int64_t from = deviceNow();
        playDay(day == 1, minutes);
        report->minutes += int(deviceNow() - from) / 60;
        std::printf(
            "player %d day %d: %d min, next gate %d, level %d, power %d (place %d), main task: %s, gold %d, cash %d, "
            "stamina %d; %s\n",
            player, day, report->minutes, nextGate() % 1000, me.baseInfo.level, me.FightPower(), placeByPower(),
            mainTask().c_str(), me.baseInfo.gold, me.baseInfo.cash, me.CurTili(), possessions().c_str());
        std::fflush(stdout);
    }
    std::printf("player %d has left: gold %d, cash %d%s\n", player, me.baseInfo.gold, me.baseInfo.cash,
                unspent().c_str());
    if (modes) measureModes();
    if (!keptSave) return;
    // Otherwise the save would know nothing of exploring.
    done(StoreProxy::DispatchPet(1, std::vector{me.store.petUid_fight_position}));
    writeFile(keptSave, gzipped(readFile(GetUserDataPath() + "players/" + md5(me.uid) + ".json").value()));
}

// Averages over all players.
void print(std::span<const Report> players, int weeks) {
    auto sum = [&](auto value) {
        float all = 0;
        for (const Report& one : players) all += float(value(one));
        return all;
    };
    auto average = [&](auto value) { return sum(value) / float(players.size()); };
    std::printf("%.0f min\n", average([](auto& one) { return one.minutes; }));
    for (int gate = 0; gate < nestCrowd; gate++) {
        auto all = [&](int Report::Gate::*what) { return sum([&](auto& one) { return one.gates[gate].*what; }); };
        using Gate = Report::Gate;
        float tries = all(&Gate::tries), n = std::max(1.0f, tries);
        if (!tries && !all(&Gate::still)) continue;
        std::printf("gate %d: %.1f tries, %.0f %% won, %.0f s, level %.1f, %.1f choices, break-through in %.0f %%",
                    gate, tries / float(players.size()), 100 * all(&Gate::won) / n, all(&Gate::seconds) / n,
                    all(&Gate::level) / n, all(&Gate::choices) / n, 100 * all(&Gate::supers) / n);
        if (standsStill) std::printf("; still: %.0f of %.0f won", all(&Gate::wonStill), all(&Gate::still));
        std::printf("\n");
    }
    for (int i = 0; i < weeks; i++) {
        auto each = [&](int Report::Week::*what) { return average([&](auto& one) { return one.weeks[i].*what; }); };
        using Week = Report::Week;
        std::printf(
            "week %d: %.1f of %.1f fights lost, %.1f challenges won, %.1f layers in climbs of %.0f s, "
            "world boss: rank %.0f\n",
            i + 1, each(&Week::lost), each(&Week::fights), each(&Week::challenges), each(&Week::layers),
            each(&Week::climbed) / std::max(0.1f, each(&Week::climbs)), each(&Week::bossRank));
    }
}
}  // namespace

int main(int count, char** words) {
    int seed = 1, players = 5, days = 1, minutes = 90, atOnce = 5;
    bool modes = false;
    Ordered<std::string_view, int*> numbers{
        {"--seed", &seed}, {"--players", &players}, {"--days", &days}, {"--minutes", &minutes}, {"--at-once", &atOnce}};
    for (int i = 1; i < count; i++) {
        std::string_view word = words[i];
        if (word == "--person")
            plan.person = true, plan.reaction = 0.3f;
        else if (word == "--chance")
            plan.plans = false;
        else if (word == "--still")
            standsStill = true;
        else if (word == "--modes")
            modes = true;
        else if (word == "--keep" && i + 1 < count)
            keptSave = words[++i];
        else if (int** setting = numbers.find(word); setting && i + 1 < count)
            **setting = number<int>(words[++i]);
        else
            return std::fprintf(stderr,
                                "evening [--seed N] [--players N] [--days N] [--minutes N] [--at-once N] "
                                "[--person] [--chance] [--still] [--modes] [--keep FILE]\n"),
                   2;
    }
    void* shared =
        mmap(nullptr, size_t(players) * sizeof(Report), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    std::span reports(static_cast<Report*>(shared), size_t(players));
    int failed = 0;
    auto awaitOne = [&] {
        int status = 0;
        bool ended = wait(&status) > 0;
        failed |= status;
        return ended;
    };
    for (int i = 0; i < players; i++) {
        if (i >= atOnce) awaitOne();
        if (fork()) continue;
        report = &reports[size_t(i)];
        play(seed + i, days, minutes, modes);
        std::fflush(stdout);
        _exit(0);
    }
    while (awaitOne()) {}
    print(reports, (days + 6) / 7);
    return failed != 0;
}
