#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "net/evolve.hpp"
#include "net/taskProc.hpp"
#include "player/equipment.hpp"
#include "server/game/kit.hpp"

namespace {
bool prizeWaits(const Player& who) {
    for (auto& [gate, _] : who.gates.GateList)
        if (config().gate[gate].gateNum && FightProxy::GateBoxVo{gate, 1}.isWaiting(who)) return true;
    return false;
}
int fightsAfterTutorial(const Player& who) {
    int fights = 0;
    for (auto& [gate, info] : who.gates.GateList)
        if (config().gate[gate].gateNum) fights += info.fightNum;
    return fights;
}
// The tutorial drops a piece, but the prizes of the first gate hold more of them. They come first, so that the player
// leaves these guides with all that he has found on him.
bool canWear(const Player& who) { return fightsAfterTutorial(who) && !who.store.equip.empty(); }
bool canRaiseFirstPiece(const Player& who) {  // the one that the guide points at
    const Ins_Equip* piece = who.store.equip.find(1);
    return fightsAfterTutorial(who) && piece && Equip_levelUpGradeVo(*piece, who).isCanLevelUp();
}
// The first fight brings several guides already, so the evolve tree's waits for the next one.
bool canLightFirstNode(const Player& who) {
    return fightsAfterTutorial(who) > 1 && !who.gates.evolveMaxId_left && FightProxy::isHasRedTip_Qiling(who);
}

// The first ones come first when several are due. The shop's guide isn't listed: the first evolve node starts it.
constexpr struct {
    E_GuideTypeState guide;
    bool (*ready)(const Player&);
} guides[] = {
    {E_GuideTypeState::GateFight_Guide,
     [](const Player& who) { return who.baseInfo.animation && !who.gates.maxPassGateNumId(); }},
    {E_GuideTypeState::MainTaskRewardReceived_Guide,
     [](const Player& who) {
         auto task = TaskProc::GetTaskInfo(who);
         return task && task->isFinish();
     }},
    {E_GuideTypeState::GateBoxReceived_Guide, prizeWaits},
    {E_GuideTypeState::EquipWear_Guide, canWear},
    {E_GuideTypeState::EquipLvUp_Guide, canRaiseFirstPiece},
    {E_GuideTypeState::Qingling_Guide, canLightFirstNode},
    {E_GuideTypeState::HeroChange_Guide,
     [](const Player& who) {
         return std::ranges::count_if(who.heros.Dic, [](auto& hero) { return hero.value.isUnlock == 1; }) > 1;
     }},
};
}  // namespace

void noteGuides(Account& who) {
    std::vector<int>& offered = who.guides;
    for (auto [guide, ready] : guides) {
        if (contains(offered, int(guide)) || !ready(who)) continue;
        offered.push_back(int(guide));
        who.privateState.funUnlockRecord_3.push_back(int(guide));
    }
}
