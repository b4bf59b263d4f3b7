/*
 * Invents the other players on the boards. `around` keeps 200 of them until another hour since the
 * first login has begun; `rival` turns index and days into one progress number, from which level,
 * stars, gates and gear follow. Chance comes from generators seeded by the index, so a rival can
 * be built again without being saved. `worldBossDamage` reads the index back out of the uid.
 */
#include "server/game/rivals.hpp"

#include <algorithm>
#include <cmath>

#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "foundation/nickname.hpp"
#include "foundation/random.hpp"
#include "foundation/serverClock.hpp"
#include "server/game/kit.hpp"

namespace {
constexpr std::string_view prefix = "rival-";

// The same index and subject give the same draws. Subject 2 is the person, 100 and up are the boss
// rounds.
Random luckOf(int index, int subject) {
    Random luck;
    luck.seed(uint32_t(index * 2654435761u + subject * 40503u + 1));
    return luck;
}

auto rollWith(Random& luck) {
    return [&luck](int below) { return luck.below(below); };
}

// How far a rival has come, up to 1.2, for which there are just enough stars. The paces are spread so that who plays
// 40 minutes a day is about the twelfth in his first two weeks, and the eighth from then on.
float progress(int index, double days) {
    // Index 0 has pace 2.5, index 199 about 0.07: on day 0 that makes 0.39 and 0.19. Index 0
    // reaches the cap after about 39 days.
    float pace = 15 / float(index + 6);
    return std::min(1.2f, 0.26f * std::log(2 + pace * float(days + 1)));
}

void dress(Player& who, float far, Random& luck) {
    for (int position = 1; position <= 6; position++) {
        // Progress 0.39 gives 4.3 to 5.8 here, so quality 5 or 6. The table is searched up to
        // quality 4 only; the piece keeps the higher number.
        int quality = 1 + int(far * 11 + luck.between(0, 1.5f));
        auto fits = [&](const sm_equip& row) {
            return row.position == position && row.qual == std::min(quality, 4) && (row.rarity == 1 || far > 0.3f);
        };
        const sm_equip* kind = pick(config().equip, fits, rollWith(luck));
        if (!kind) continue;
        Ins_Equip& piece = who.store.equip[position];
        piece.uid = std::to_string(position), piece.typeId = kind->typeId, piece.count = 1;
        piece.qual = quality, piece.level = 1 + int(far * 36 * luck.between(0.6f, 1));
        who.store.equipLocation[E_EquipPositionNew(position)] = position;
    }
}

Player rival(int index, double days) {
    Player who;
    float far = progress(index, days);
    // Name, hero and gear draw from this one in turn, so an extra draw in between would shift the
    // later ones.
    Random luck = luckOf(index, 2);
    who.uid = join(prefix, index);
    static const NameList names(readFile(GetStreamingPath() + "NameList.txt").value_or("提灯,夜,客"));
    who.baseInfo.name = names.GetRandomName(luck);
    who.baseInfo.level = 1 + int(far * 45);

    int stars = 1 + int(far * 4);
    auto fits = [stars](const sm_hero& row) { return row.starLv == stars; };
    if (const sm_hero* hero = pick(config().hero, fits, rollWith(luck))) {
        who.heros.CurrentHeroId = hero->id;
        who.heros.Dic[hero->id] = {.Id = hero->id, .isUnlock = 1};
        who.baseInfo.headImg = hero->img;
    }
    std::vector<int> gates;
    for (const sm_gate& gate : config().gate)
        if (gate.gateNum && E_FightModel::MainPlot == gateType(gate)) gates.push_back(gate.gateId);
    // The share is at most 1, so the list can only shrink. Progress 0.39 wins the first 59% of it.
    gates.resize(size_t(std::min(1.0f, far * 1.5f) * float(gates.size())));
    for (int gate : gates) who.gates.GateList[gate] = {.GateId = gate, .pass = 1};
    dress(who, far, luck);
    return who;
}
}  // namespace

const std::vector<Player>& rivals::around(const Player& who) {
    constexpr int count = 200;
    static int64_t hour = -1;
    static std::vector<Player> all;
    // Not below 0: the first login may have had a date in the future.
    int64_t now = std::max<int64_t>(0, deviceNow() - who.baseInfo.firstLogin) / 3600;
    // The hour is key enough, since `rival` takes nothing else from the player. The initial -1
    // makes the first call fill the list.
    if (std::exchange(hour, now) != now) {
        all.clear();
        for (int index = 0; index < count; index++) all.push_back(rival(index, double(now) / 24));
    }
    return all;
}

double rivals::worldBossDamage(const Player& rival, int round, double passed) {
    int index = number<int>(std::string_view(rival.uid).substr(prefix.size()));
    Random luck = luckOf(index, 100 + round);
    constexpr float damagePerPower[] = {250, 250, 270, 260};  // when played well, in each of the boss's arenas
    double power = rival.FightPower(), comes = luck.fraction();
    double grown = std::max(1.0, std::sqrt(power / 10000));  // strong heroes do more for each point
    double usual = damagePerPower[round % std::size(damagePerPower)] * power * grown;
    double best = usual * luck.between(0.35f, 0.9f);
    // Power 40000 in round 0 gives 250 * 40000 * 2 = 20 million. With a drawn share of 0.5 and
    // half the round over, the result is 10 million * 0.85 = 8.5 million.
    return passed < comes ? 0 : std::floor(best * (0.7 + 0.3 * passed));
}
