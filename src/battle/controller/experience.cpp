// Experience, levels and gold.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"
#include "config/store/store.hpp"
#include "engine/core/random.hpp"
#include "engine/core/text.hpp"

using enum E_PredicateActionType;

static void levelledUp(GateBattlingInfo& side) {
    for (PredicateIns& live : side.PredicateInss) {
        auto action = PredicateActionType(live.Mo());
        if (action == recoverHPOnLevelUP)
            report(*fight.world, {.type = EventHp, .val = int(P1(live) * side.hpMax()), .playerID = side.PlayerId()});
        if (action == extraBulletNum && generalRandom.below(100) < int(P2(live))) {
            auto numbers = Ints(live.Mo().actionParam3).all();
            numbers.resize(2);
            live.effectedTimes = std::min(live.effectedTimes + numbers[0], numbers[1]);
        }
    }
}

// Adds the experience and gives the levels that it brought. A missing row is the cap.
template <class LevelUp>
static int gainExp(GateBattlingInfo& side, int num, LevelUp levelUp) {
    const sm_gate_levelexp* row = config().gate_levelexp.find(side.CurrLevel);
    if (!row || row->level >= 99) return 0;
    float bonus = side.fullBuff().mulGainExp * float(num) + side.restOfExp;
    num += int(bonus);
    side.restOfExp = bonus - std::trunc(bonus);
    int gained = 0;
    side.ExpNum += num;
    while (row && row->level < 99 && side.ExpNum >= row->requiredExp) {
        side.CurrLevel++;
        gained++;
        levelUp();
        row = config().gate_levelexp.find(side.CurrLevel);
    }
    return gained;
}

void GateManager::AddExp(int num) {
    GateBattlingInfo& side = gate.self;
    if (!fight.isFightStarted || side.GateId == TowerGateId()) {
        gate.isDealingEXp = false;
        return;
    }
    int levels = gainExp(side, num, [&] {
        levelledUp(side);
        if (side.CurrLevel % 5 == 0) publishPet(side);
    });
    publish(side);
    if (!levels) {
        gate.isDealingEXp = false;
        return battleScreen->IncreasesExp();
    }
    TimeManager::Pause(false);
    auto left = std::make_shared<int>(levels);
    for (int i = 0; i < levels; i++)
        battleScreen->UpGradeExp(side.CurrLevel, [left] {
            if (--*left > 0) return;
            TimeManager::Resume(false);
            gate.isDealingEXp = false;
        });
}

void GateManager::AddExpAi(int num) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    gainExp(side, num, [&] {
        levelledUp(side);
        auto offer = GateBattlingSkill::GetFightSelectSkill(side);
        if (!offer.empty()) GateBattlingSkill::SelectOneSkill(side, offer.front());
    });
    publish(side);
}

int GateManager::AddGold(int num) {
    if (!mode(E_FightModel::MainPlot)) return 0;  // no other fight pays any
    float bonus = gate.self.fullBuff().mulGainGold * float(num);
    int gain = int(std::nearbyint(float(num) + bonus));
    gate.self.GoldNum += gain;
    return gain;
}

float GateManager::curExpPercent() {
    const GateBattlingInfo& side = gate.self;
    const sm_gate_levelexp* row = config().gate_levelexp.find(side.CurrLevel);
    if (!fight.isFightStarted || !row || !row->needExp) return 0;
    const sm_gate_levelexp* last = config().gate_levelexp.find(side.CurrLevel - 1);
    return std::max(0.0f, float(side.ExpNum - (last ? last->requiredExp : 0)) / float(row->needExp));
}

static std::vector<PredicateIns*> freeRefreshes() {
    std::vector<PredicateIns*> left;
    for (PredicateIns& live : gate.self.PredicateInss)
        if (PredicateActionType(live.Mo()) == extraSkillRefresh && float(live.effectedTimes) < P1(live))
            left.push_back(&live);
    return left;
}

GateManager::SkillRefersh GateManager::skillRefershType() {
    const sm_globalsettings& limits = config().globalsettings;
    if (!freeRefreshes().empty() || gate.self.skillRefreshNum < limits.skillRefreshNum_Limit) return SkillRefersh::free;
    return gate.self.skillRefreshNum_Guanggao < limits.skillRefreshNum_Limit_Guanggao ? SkillRefersh::advert
                                                                                      : SkillRefersh::none;
}

std::vector<int> GateManager::GetFightSelectSkill_Refersh() {
    auto extra = freeRefreshes();
    SkillRefersh kind = skillRefershType();
    for (PredicateIns* live : extra) live->effectedTimes++;
    if (extra.empty() && kind == SkillRefersh::free) gate.self.skillRefreshNum++;
    if (extra.empty() && kind == SkillRefersh::advert) gate.self.skillRefreshNum_Guanggao++;
    return GateBattlingSkill::GetFightSelectSkill(gate.self);
}

GateManager::GoldBoxVo GateManager::GetFightGoldBoxOpen() {
    GoldBoxVo box;
    std::string_view prizes = config().battleBox[102].extends, counts = cut(prizes, '|');
    auto pick = [](std::string_view text) {
        int roll = GUtlsRandom.below(100), sum = 0;
        for (auto [value, weight] : Chances(Text(text)))
            if ((sum += weight) >= roll) return value;
        return 0;
    };
    auto worth = [](const sm_battleItem& item) {
        return GoldBujiVo{item.typeId, gate.self.GateMo().goldBujiBox * item.extends};
    };
    for (auto [id, weight] : Chances(Text(prizes)))
        if (const sm_battleItem* item = config().battleItem.find(id)) box.boxList.push_back(worth(*item));
    for (int left = std::max(pick(counts), 1); left > 0 && !box.boxList.empty(); left--) {
        const sm_battleItem* item = config().battleItem.find(pick(prizes));
        if (!item) continue;
        box.prizeList.push_back(worth(*item));
        int& gold = box.prizeList.back().goldNum;
        gold = AddGold(gold);
    }
    return box;
}
