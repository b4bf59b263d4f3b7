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
// With the tutorial. Lost ones count twice: who loses learns sooner how to get stronger.
int fightsOf(const Player& who) {
    int fights = 0;
    for (auto& [_, gate] : who.gates.GateList) fights += gate.fightNum + gate.fightNum_fail;
    return fights;
}
bool hasRaisedOne(const Player& who) {
    return std::ranges::any_of(who.store.equip, [](auto& piece) { return piece.value.level > 1; });
}

// Between two fights there is time for one lesson, and none for what the player has found out by himself. The first
// ones come first when several are due. The shop's guide isn't listed: the first evolve node starts it.
constexpr int firstPiece = 1;  // the guides point at it
constexpr struct {
    E_GuideTypeState guide;
    int fights;  // that come first
    bool (*ready)(const Player&);
} guides[] = {
    {E_GuideTypeState::EquipWear_Guide, 1,
     [](const Player& who) { return who.store.equip.has(firstPiece) && who.store.equipLocation.empty(); }},
    {E_GuideTypeState::GateFight_Guide, 1, [](const Player& who) { return !who.gates.maxPassGateNumId(); }},
    {E_GuideTypeState::GateBoxReceived_Guide, 2, prizeWaits},
    {E_GuideTypeState::EquipLvUp_Guide, 4,
     [](const Player& who) {
         const Ins_Equip* piece = who.store.equip.find(firstPiece);
         return piece && Equip_levelUpGradeVo(*piece, who).isCanLevelUp() && !hasRaisedOne(who);
     }},
    {E_GuideTypeState::Qingling_Guide, 5,
     [](const Player& who) { return !who.gates.evolveMaxId_left && FightProxy::isHasRedTip_Qiling(who); }},
    {E_GuideTypeState::MainTaskRewardReceived_Guide, 6,
     [](const Player& who) {
         auto task = TaskProc::GetTaskInfo(who);
         auto first = itemWith(config().activeTask, int(Enum_TaskType::MainTask), &sm_activeTask::type);
         return task && task->isFinish() && task->typeId == first->id;
     }},
    {E_GuideTypeState::HeroChange_Guide, 0,
     [](const Player& who) {
         return std::ranges::count_if(who.heros.Dic, [](auto& hero) { return hero.value.isUnlock == 1; }) > 1;
     }},
};
}  // namespace

void noteGuides(Account& who) {
    std::vector<int>& offered = who.guides;
    for (auto [guide, fights, ready] : guides) {
        if (contains(offered, int(guide)) || fightsOf(who) < fights || !ready(who)) continue;
        offered.push_back(int(guide));
        who.privateState.funUnlockRecord_3.push_back(int(guide));
    }
}
