/*
 * Deals the tower's six active and six passive skills and keeps them matched to the current hero.
 * GetTowerGateSkillInfo changes the player's record in place, for a first draw or another hero,
 * and then sends it. Lock changes and new draws are prepared on a copy instead, and reach the
 * record through storeSlots when their command is applied. Passive skills come before active ones,
 * because they decide whether an active skill gets its super form.
 */
#include "net/towerSkills.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/sequences.hpp"
#include "net/skillBook.hpp"
#include "player/heroView.hpp"

using namespace FightProxy;

namespace {
constexpr int slots = 6, firstChoice = 1, otherHero = 3;

// An empty slot holds 0 and gets type 0, without a search in the table.
int typeId(int skill) { return skill ? config().skills[skill].typeId : 0; }
int ownType(const Player& player) { return typeId(player.CurHero().Mo().skillId); }

// All types of a kind, without those that nobody can use.
std::vector<int> GetSkill_ChallengeState(E_SkillType kind, const std::vector<int>& without) {
    std::vector<int> types;
    // A type has one row per level, so the last check keeps it from entering the list several
    // times.
    for (const sm_skills& row : config().skills)
        if (kind == row.skillType && ruleOf(row).kind != SkillRule::unusable && !contains(without, row.typeId) &&
            !contains(types, row.typeId))
            types.push_back(row.typeId);
    return types;
}

// Passive skills have their highest level. Active ones have the level below their super form, or that form itself if
// one of the passive skills combines with them.
int fitting(int type, const TowerSlots& passives) {
    auto levels = GetSkillListByTypeId(type);
    if (levels.empty()) return 0;
    const sm_skills& top = *levels.back();
    // Passive skills leave here, so the passives argument matters for active ones only. The size
    // check keeps the index below from going under 0.
    if (E_SkillType::Auto != top.skillType || levels.size() < 2) return top.skillId;
    std::vector<int> partners = levels.front()->composeSkill.all();
    bool combines = std::ranges::any_of(passives, [&](auto& slot) { return contains(partners, typeId(slot.value)); });
    // With five levels, an active skill gets levels[4] if a partner is among the passives,
    // otherwise levels[3].
    return combines ? top.skillId : levels[levels.size() - 2]->skillId;
}

// 0 when there is no type left.
int GetNewSkillId_ChallengeState(E_SkillType kind, const std::vector<int>& taken, const TowerSlots& passives) {
    std::vector<int> types = GetSkill_ChallengeState(kind, taken);
    return types.empty() ? 0 : fitting(RandomItem(types), passives);
}

// Fills all slots that aren't locked, each with a type that no other slot has.
void draw(E_SkillType kind, TowerSlots& skills, const TowerSlots& locks, const TowerSlots& passives) {
    // Locked types are collected from all slots before anything is drawn. Otherwise slot 1 could
    // draw the type that is locked in slot 4.
    std::vector<int> taken;
    for (int slot = 0; slot < slots; slot++)
        if (locks.get(slot)) taken.push_back(typeId(skills.get(slot)));
    for (int slot = 0; slot < slots; slot++) {
        if (locks.get(slot)) {
            // A lock keeps the type, not the level: if the passives have changed, a locked active
            // skill may gain or lose its super form here.
            skills[slot] = fitting(typeId(skills.get(slot)), passives);
            continue;
        }
        skills[slot] = GetNewSkillId_ChallengeState(kind, taken, passives);
        taken.push_back(typeId(skills[slot]));
    }
}
void draw(Ins_TowerGateInfo& tower) {
    // The passives must be complete before the second call, which reads them to choose the level
    // of each active skill.
    draw(E_SkillType::Passive, tower.skill_beidong, tower.skill_beidong_lockState, tower.skill_beidong);
    draw(E_SkillType::Auto, tower.skill_zhudong, tower.skill_zhudong_lockState, tower.skill_beidong);
}

template <class Row, class... First>
auto send(const Row& row, const Ins_TowerGateInfo& tower, First... first) {
    // All four maps have the same type, so the compiler won't notice a swap. Their order must
    // match the parameters of the three commands.
    return row(first..., tower.skill_zhudong, tower.skill_beidong, tower.skill_zhudong_lockState,
               tower.skill_beidong_lockState);
}

std::vector<SkillItemVo> shown(const TowerSlots& skills, const TowerSlots& locks) {
    std::vector<SkillItemVo> all;
    for (int slot = 0; slot < slots; slot++) all.push_back({.typeId = skills.get(slot), .isLock = locks.get(slot) > 0});
    return all;
}
ChallengeStateSkillInfo shown(const Ins_TowerGateInfo& tower) {
    // RefreshSkillTimes also counts paid draws and can pass the daily number: with 3 free draws
    // and 5 made, this gives 0, not -2.
    return {shown(tower.skill_zhudong, tower.skill_zhudong_lockState),
            shown(tower.skill_beidong, tower.skill_beidong_lockState),
            std::max(0, config().globalsettings.tower_daily_refreshChanceNum - tower.RefreshSkillTimes),
            towerRefreshPrice()};
}
}  // namespace

bool ChallengeStateSkillInfo::isPartner(const SkillItemVo& skill) const {
    return std::ranges::any_of(zhudongSkillList, [&](const SkillItemVo& active) {
        // Despite its name, typeId holds a skill id here, as shown() fills it. The test for 0
        // skips empty slots before their row is needed.
        return active.typeId && active.isTupo() && contains(active.mo().composeSkill.all(), skill.mo().typeId);
    });
}

bool FightProxy::fitsHero(const Ins_TowerGateInfo& kept, const Player& player) {
    // Types are compared, not ids, because the hero's own skill may be kept in its super form or
    // the one below. A record without skills fits nobody.
    return !kept.skill_zhudong.empty() && typeId(kept.skill_zhudong.get(0)) == ownType(player);
}

ItemVo FightProxy::towerRefreshPrice() {
    // Only the first entry of the cost counts; without one the price is an empty item.
    for (auto [currency, amount] : config().globalsettings.tower_refreshCost)
        return {.count = amount, .typeId = currency};
    return {};
}

void FightProxy::drawFirstTowerSkills(Player& player) {
    Ins_TowerGateInfo& tower = player.gates.TowerGate;
    tower.skill_zhudong[0] = config().skills[player.CurHero().Mo().skillId].skillId;
    // Slot 0 must be set and locked before the draw, which then only adjusts its level and keeps
    // its type out of the other slots.
    for (int slot = 0; slot < slots; slot++)
        tower.skill_zhudong_lockState[slot] = slot == 0, tower.skill_beidong_lockState[slot] = 0;
    draw(tower);
}

ChallengeStateSkillInfo FightProxy::GetTowerGateSkillInfo() {
    Ins_TowerGateInfo& tower = me.gates.TowerGate;
    if (fitsHero(tower, me)) return shown(tower);
    int own = ownType(me);
    if (tower.skill_zhudong.empty()) {
        drawFirstTowerSkills(me);
        send(keepTowerSkills, tower, firstChoice);
    } else {
        // Another hero's own skill takes slot 0. If another slot had that skill, it gets the former hero's.
        int before = tower.skill_zhudong.get(0);
        // This keeps types unique. If the slots hold A, B, C and the new hero's own type is C,
        // they become C, B, A.
        for (auto& [slot, skill] : tower.skill_zhudong)
            if (slot && typeId(skill) == own) skill = before;
        tower.skill_zhudong[0] = fitting(own, tower.skill_beidong);
        // No handler is needed for this command, since the record already holds the choice. The
        // reply isn't awaited either, so the window gets its data at once.
        send(keepTowerSkills, tower, otherHero);
    }
    return shown(tower);
}

// Locking a skill in its super form also locks the passive skills that it needs.
Answer<ChallengeStateSkillInfo> FightProxy::ChangeTowerGateSkillLock(int skillId) {
    Ins_TowerGateInfo tower = me.gates.TowerGate;
    // Returns the new state of the lock, or 0 if no slot holds the skill.
    auto toggle = [skillId](const TowerSlots& skills, TowerSlots& locks) {
        for (auto& [slot, skill] : skills)
            if (skill == skillId) return locks[slot] = !locks.get(slot);
        return 0;
    };
    const sm_skills& skill = config().skills[skillId];
    // The hero's own skill in slot 0 is never toggled, so it stays locked through each new draw.
    bool own = tower.skill_zhudong.get(0) == skillId;
    if (!own && E_SkillType::Auto != skill.skillType) toggle(tower.skill_beidong, tower.skill_beidong_lockState);
    if (!own && E_SkillType::Auto == skill.skillType) {
        int now = toggle(tower.skill_zhudong, tower.skill_zhudong_lockState);
        // The passives take over the new state instead of being toggled: one that was already
        // locked stays so when the active skill is locked.
        if (skillId == GetSkillListByTypeId(skill.typeId).back()->skillId)
            for (auto& [slot, passive] : tower.skill_beidong)
                if (contains(skill.composeSkill.all(), typeId(passive))) tower.skill_beidong_lockState[slot] = now;
    }
    co_await send(lockTowerSkills, tower);
    co_return shown(me.gates.TowerGate);
}

Answer<ChallengeStateSkillInfo> FightProxy::TowerRefreshSkills(bool isFree) {
    // Who taps again because no reply came asks for the same skills: as the same command it costs him only once.
    static Ins_TowerGateInfo before, drawn;
    // A new draw is made only if the record has changed since the last one. Until a reply changes
    // it, `drawn` goes out again as it is.
    if (before != me.gates.TowerGate) before = drawn = me.gates.TowerGate, draw(drawn);
    co_await send(refreshTowerSkills, drawn, isFree);
    co_return shown(me.gates.TowerGate);
}

void FightProxy::storeSlots(Player& me, Ret_null&, TowerSlots zhudong, TowerSlots beidong, TowerSlots zhudong_lockState,
                            TowerSlots beidong_lockState) {
    Ins_TowerGateInfo& tower = me.gates.TowerGate;
    tower.skill_zhudong = zhudong, tower.skill_zhudong_lockState = zhudong_lockState;
    tower.skill_beidong = beidong, tower.skill_beidong_lockState = beidong_lockState;
}

void FightProxy::payDraw(Player& player, bool isFree) {
    // This must run before storeSlots, while the record still holds the old choice. A draw that
    // replaces another hero's skills costs nothing and isn't counted.
    if (!fitsHero(player.gates.TowerGate, player)) return;
    player.gates.TowerGate.RefreshSkillTimes++;
    ItemVo price = towerRefreshPrice();
    if (!isFree) purseOf(player, price) -= price.count;
}
