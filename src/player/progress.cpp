// Gates, heroes and tasks: what follows from the player's record and the design tables together.
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/sorted.hpp"
#include "engine/core/text.hpp"
#include "foundation/enums.hpp"
#include "player/player.hpp"

const sm_gate& Ins_GateInfo::Mo() const { return config().gate[GateId]; }

int MaxTowerLayer() {
    int highest = 0;
    for (const sm_waves& row : config().waves[config().globalsettings.TowerGateId])
        highest = std::max(highest, row.waveId);
    return highest;
}

// Goes by gateNum, not by id. It returns a config row or the empty one, so both callers can read a
// field without a null check. The empty row is static because the reference outlives the call.
static const sm_gate& lastPassed(const Info_Gates& gates) {
    static const sm_gate none;
    const sm_gate* best = &none;
    for (auto& [_, gate] : gates.GateList)
        if (gate.pass >= 1 && gate.Mo().gateNum > best->gateNum) best = &gate.Mo();
    return *best;
}
int Info_Gates::maxPassGateNumId() const { return lastPassed(*this).gateNum; }
int Info_Gates::maxPassGateId() const { return lastPassed(*this).gateId; }

bool Info_Gates::IsFirstFight() const {
    // An empty GateList counts as a first fight too, since all_of holds when there are no
    // elements.
    return std::ranges::all_of(GateList, [](auto& gate) { return gate.value.fightNum < 1; });
}
int Info_Gates::GetPreviewGateId() const {
    int passed = maxPassGateNumId();
    // Takes the first match in table order, which is the nearest gate only while the table is
    // ordered by gateNum.
    for (const sm_gate& gate : config().gate)
        if (gate.preview == 1 && gate.gateNum > passed) return gate.gateId;
    return 0;
}
int Player::GetPreviewGateIndex() const { return config().gate[gates.GetPreviewGateId()].gateNum; }
Items Player::GetPreviewGateRewards() const {
    return ParsItemContentStr(config().gate[gates.GetPreviewGateId()].first_reward3);
}
std::optional<ItemVo> Player::GetReward(int flipCard) const {
    // `open` is a view of its own, so cutting it leaves the record intact. "3-1001-5" loses "3",
    // then "1001", and the rest, "5", is the count. The cuts must therefore keep this order.
    for (std::string_view open : privateState.flipCard_RewardRecord) {
        if (number<int>(cut(open, '-')) != flipCard) continue;
        int item = number<int>(cut(open, '-'));
        return ItemVo{.count = number<int>(open), .typeId = item};
    }
    return {};
}
bool Player::isAreaUnlocked(int area) const {
    for (auto [id, gateId] : config().glc2.Pet_ExploreArea_UnlockInfo)
        if (const Ins_GateInfo* gate = gates.GateList.find(gateId); id == area && gate && gate->pass) return true;
    return false;
}
bool Info_Gates::isReceivedGateTs(int gateId, int box) const {
    const Ins_GateInfo* gate = GateList.find(gateId);
    return gate && contains(gate->FirstReward, box);
}
bool Info_Gates::isExistGateTs(int gateId, int seconds) const {
    const Ins_GateInfo* gate = GateList.find(gateId);
    // A passed gate meets every time asked for. Otherwise MaxSeconds must reach it: 90 meets 60
    // and 90 but not 120.
    return gate && gate->GateId == gateId && (gate->pass == 1 || gate->MaxSeconds >= seconds);
}

const sm_hero& Ins_Hero::Mo() const { return config().hero[Id]; }

const Ins_Hero* Info_Heros::GetRoleCardUnlockHero(const ItemVo& item) const {
    if (EnumItemType::RoleCard != item.ItemType()) return nullptr;
    // The search ends at the first hero with this card. If that hero isn't in
    // roleCardUnlockHeroList, the result is null and later rows aren't tried.
    for (const sm_hero& hero : config().hero)
        if (hero.roleCard == item.typeId)
            return contains(roleCardUnlockHeroList, hero.id) ? Dic.find(hero.id) : nullptr;
    return nullptr;
}

const sm_activeTask& Ins_TaskStep_Active::Mo() const { return config().activeTask[typeId]; }
int Ins_TaskStep_Active::gotoType() const { return state == going ? Mo().gotoType : 0; }
int Ins_TaskStep_Active::max() const { return Mo().num; }
Items Ins_TaskStep_Active::reward() const {
    // The items of activePoint come first and the prizes after them, so positions in the result
    // depend on both texts.
    Items all = ParsItemContentStr(Mo().activePoint);
    std::ranges::move(ParsItemContentStr(Mo().prizes), std::back_inserter(all));
    return all;
}

std::vector<Ins_TaskStep_Active> Info_Task::ActiveTask_Sorted(int type, int day) const {
    std::vector<Ins_TaskStep_Active> chosen;
    for (auto& [_, task] : activeTaskInfo) {
        const sm_activeTask& row = task.Mo();
        // `day` counts only for happy_Day7; with other types its value is ignored.
        if (row.type == type && (Enum_ActiveType::happy_Day7 != type || row.day == day)) chosen.push_back(task);
    }
    // Finished tasks share the key 0 whatever their state holds, and the others are ordered by
    // their state.
    return sorted(std::move(chosen), [](const Ins_TaskStep_Active& task) { return task.isFinish() ? 0 : task.state; });
}
