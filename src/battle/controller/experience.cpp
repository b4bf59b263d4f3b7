// Experience, levels and gold.
#include "battle/controller/gateManager.hpp"

#include <algorithm>
#include <cmath>

#include "battle/controller/effects.hpp"
#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/constants.hpp"
#include "foundation/digits.hpp"
#include "foundation/logHelper.hpp"

static const sm_gate_levelexp* levelRow(int level) {
    const sm_gate_levelexp* row = config().gate_levelexp.find(level);
    if (!row) logError("英雄升级经验数据未找到!!!");
    return row;
}

// Adds the experience and returns the number of levels that it brought. Levels end where the table ends.
template <class LevelUp>
static int gainExp(GateBattlingInfo& side, int num, bool isRecursion, LevelUp levelUp) {
    // Without a row for the current level nothing is added, and from level 99 on experience is
    // dropped, not stored.
    const sm_gate_levelexp* row = levelRow(side.CurrLevel);
    if (!row) return 0;
    if (row->level >= 99) {
        LogHelper::Log("等级已达上限: ", row->level);
        return 0;
    }
    // The bonus is cut to whole points and its fraction carried over. With mulGainExp 0.25, 3
    // points and a rest of 0.5 it is 1.25: 1 point is added now and 0.25 waits for the next gain.
    // A recursive gain gets no bonus and leaves the rest alone.
    float bonus = isRecursion ? 0 : side.fullBuff().mulGainExp * float(num) + side.restOfExp;
    num += int(bonus);
    if (!isRecursion) side.restOfExp = bonus - std::trunc(bonus);
    if (Config_Debug::ShowExpChangeInfo)
        LogHelper::Log("当前经验", side.ExpNum, ", 获得经验", num, "(含经验加成", int(bonus), "). ");
    int gained = 0;
    side.ExpNum += num;
    // ExpNum is a running total that is never reduced here, and requiredExp is compared with that
    // total. So one large gain can pass several levels, each with its own effects and levelUp
    // call. A missing row ends the loop.
    while (row && row->level < 99 && side.ExpNum >= row->requiredExp) {
        side.CurrLevel++;
        gained++;
        LogHelper::Log("升级(", side.CurrLevel, ")结算后经验值: ", row->requiredExp, ". ");
        setOff(side, On::Level);
        levelUp();
        row = levelRow(side.CurrLevel);
    }
    LogHelper::Log("不升级结算后经验值: ", side.ExpNum, ". ");
    return gained;
}

static void resumeExp() {
    gate.isDealingEXp = false;
    LogHelper::Log("恢复拾取经验处理逻辑");
}

// isDealingEXp is cleared on each path that brings no level. After a level-up it stays as it is
// until the last choice is made in chooseSkills. The tower gate gives no experience.
void GateManager::AddExp(int num, bool isRecursion) {
    GateBattlingInfo& side = gate.self;
    if (!fight.isFightStarted || side.GateId == TowerGateId()) return resumeExp();
    int levels = gainExp(side, num, isRecursion, [&] {
        if (side.CurrLevel % 5 == 0) publishPet(side);
    });
    LogHelper::Log("函数结尾经验值: ", side.ExpNum, ". ");
    publish(side);
    if (!levels) {
        battleScreen->IncreasesExp();
        return resumeExp();
    }
    chooseSkills(levels);
}

void GateManager::chooseSkills(int num) {
    // Raised by the full number before the first window opens, so that with two levels the first
    // answer leaves 1 and only the second lets experience go on. The count is also what goOn reads
    // when an interrupted fight continues.
    gate.self.choicesLeft += num;
    for (; num > 0; num--)
        battleScreen->UpGradeExp(gate.self.CurrLevel, [] {
            if (--gate.self.choicesLeft == 0) resumeExp();
        });
}

void GateManager::AddExpAi(int num, bool isRecursion) {
    GateBattlingInfo& side = gate.ai;
    if (!fight.isFightStarted || !side.player) return;
    gainExp(side, num, isRecursion, [&] {
        LogHelper::Log("ai升级: ", side.CurrLevel, ". ");
        // The computer has no window: it takes the first skill of its offer at once, and may get
        // none.
        auto offer = GateBattlingSkill::GetFightSelectSkill(side);
        if (!offer.empty()) GateBattlingSkill::SelectOneSkill(side, offer.front());
    });
    publish(side);
}

int GateManager::AddGold(int num) {
    // Zero is also the return value here, so callers that show the result show what was really
    // credited.
    if (!paysGold()) return 0;
    float bonus = gate.self.fullBuff().mulGainGold * float(num);
    int gain = rounded(float(num) + bonus);
    gate.self.GoldNum += gain;
    return gain;
}

float GateManager::curExpPercent() {
    const GateBattlingInfo& side = gate.self;
    const sm_gate_levelexp* row = config().gate_levelexp.find(side.CurrLevel);
    if (!fight.isFightStarted || !row || !row->needExp) return 0;
    // Both totals count from the start of the fight, so the end of the previous level is
    // subtracted. If that was 100, needExp is 50 and ExpNum is 120, the bar stands at 0.4. The
    // first level has no previous row and counts from 0.
    const sm_gate_levelexp* last = config().gate_levelexp.find(side.CurrLevel - 1);
    return std::max(0.0f, float(side.ExpNum - (last ? last->requiredExp : 0)) / float(row->needExp));
}

GoldBoxVo GateManager::GetFightGoldBoxOpen() {
    GoldBoxVo box;
    gate.self.unopened.erase(GoldBox);
    const sm_battleBox& row = config().battleBox[GoldBox];
    std::string_view prizes = row.extends;
    cut(prizes, '|');  // skips how many
    auto worth = [](const sm_battleItem& item) {
        return GoldBujiVo{item.typeId, item.name, item.icon, gate.self.GateMo().goldBujiBox * item.extends, item.desc};
    };
    for (auto [id, weight] : Chances(Text(prizes)))
        if (const sm_battleItem* item = config().battleItem.find(id)) box.boxList.push_back(worth(*item));
    std::vector<int> drawn = GetGoldBoxBoomItems(row);
    // When the box's own draw brings nothing, one prize is rolled from the same list that fills
    // boxList.
    if (drawn.empty()) drawn.push_back(rollDropstr(prizes));
    for (int id : drawn) {
        const sm_battleItem* item = config().battleItem.find(id);
        if (!item) continue;
        box.prizeList.push_back(worth(*item));
        // A reference into the list: the plain worth is replaced by the sum with the hero's bonus,
        // while boxList keeps showing worths without it.
        int& gold = box.prizeList.back().goldNum;
        gold = AddGold(gold);
    }
    return box;
}
