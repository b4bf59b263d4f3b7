/*
 * Decides which skills a side may choose from, and changes its lists when one is chosen.
 * Candidates are the next levels of owned skills and the first levels of new types; offers and
 * refreshes draw from them by weight. A skill box draws only from next levels and learns its
 * prizes at once. Both ways end in SelectOneSkill, which keeps the owned lists in order and
 * publishes the change. The hero and the computer's side share this code, and their number of past
 * offers influences what comes next.
 */
#include "battle/controller/offer.hpp"

#include <algorithm>

#include "battle/controller/effects.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/random.hpp"
#include "net/skillBook.hpp"

namespace {
using enum E_SkillType;
// Holds for active and for passive skills separately.
constexpr size_t mostOwned = 6;

using Ids = std::vector<int>;
const sm_skills& rowOf(int skillId) { return config().skills[skillId]; }
E_SkillType kindOf(const sm_skills& row) { return E_SkillType(row.skillType); }
int levels(int typeId) { return int(GetSkillListByTypeId(typeId).size()); }
// The type must have at least one row, or front() has nothing to return.
int entry(int typeId) { return GetSkillListByTypeId(typeId).front()->skillId; }

// A random one by the rows' weights; 0 when no row has a weight.
int weighted(const Ids& ids) {
    int total = 0;
    for (int id : ids) total += rowOf(id).rarety;
    // The roll lies between 1 and the total, and each row owns a stretch as long as its weight.
    // With weights 10, 30 and 60, a roll of 35 is beyond 10 but within 40 and picks the second. A
    // roll of 0 matches nobody.
    int roll = total > 0 ? generalRandom.below(total) + 1 : 0, sum = 0;
    for (int id : ids)
        if (roll > sum && roll <= (sum += rowOf(id).rarety)) return id;
    return 0;
}

// Default skills are offered even if the skill book hides them.
bool unlocked(const Player& player, const sm_skills& row) {
    return ruleOf(row).kind == SkillRule::byDefault || UI_SkillBooks::SkillInfo{row.skillId}.isUnlocked(player);
}

bool isSuper(int skillId) { return rowOf(skillId).starLv == rowOf(skillId).supperLv; }

// An active skill breaks through into its super form only beside a partner.
bool mayGrow(const GateBattlingInfo& side, const sm_skills& row) {
    // The last level has no next one. The test for a partner applies only when the next level is
    // the super form.
    return row.next && (!isSuper(row.next) || GateBattlingSkill::GetComposeSkillId(side, row.next));
}

Ids candidates(const GateBattlingInfo& side) {
    // `actives` starts with all permitted types. Each owned one is struck out as it is met, and
    // erase returning 0 means that the type isn't permitted, so the skill gets no next level. What
    // remains are types that he doesn't have, which are offered below while there is room.
    Ids pool, actives = GateBattlingSkill::GetSkill(side, Auto);
    for (int id : side.skill_zhudong) {
        const sm_skills& row = rowOf(id);
        if (std::erase(actives, row.typeId) && mayGrow(side, row)) pool.push_back(row.next);
    }
    // SkillRandomNum counts the offers already made, so it is 4 when the fifth is put together.
    if (side.SkillRandomNum >= 4) {  // passive ones from the fifth offer on
        Ids passives = GateBattlingSkill::GetSkill(side, Passive);
        for (int id : side.skill_beidong) {
            const sm_skills& row = rowOf(id);
            if (std::erase(passives, row.typeId) && mayGrow(side, row)) pool.push_back(row.next);
        }
        if (side.skill_beidong.size() < mostOwned)
            for (int type : passives) pool.push_back(entry(type));
    }
    if (side.skill_zhudong.size() < mostOwned)
        for (int type : actives) pool.push_back(entry(type));
    return pool;
}
}  // namespace

std::vector<int> GateBattlingSkill::GetSkill(const GateBattlingInfo& side, E_SkillType kind) {
    Ids types;
    for (const sm_skills& row : config().skills) {
        if (kindOf(row) != kind || contains(types, row.typeId)) continue;
        if (row.typeId == JinBi && !paysGold()) continue;
        // An active skill that is already owned stays in the list even when its type is locked
        // again, so that it can go on growing. One permitted row is enough for the whole type,
        // which is listed once.
        bool owned = contains(side.skill_zhudong, row.skillId);
        if (owned || (!contains(side.player->privateState.skillReLocked, row.typeId) && unlocked(*side.player, row)))
            types.push_back(row.typeId);
    }
    return types;
}

int GateBattlingSkill::GetComposeSkillId(const GateBattlingInfo& side, int skillId) {
    // A passive partner counts at any level. An active one must have reached the level before its
    // last: with 6 rows, starLv 5. The result is the owned skill's id, or 0 without a partner.
    for (int type : Ints(rowOf(skillId).composeSkill)) {
        for (int id : side.skill_beidong)
            if (rowOf(id).typeId == type) return id;
        for (int id : side.skill_zhudong)
            if (rowOf(id).typeId == type && rowOf(id).starLv >= levels(type) - 1) return id;
    }
    return 0;
}

std::vector<int> GateBattlingSkill::GetFightSelectSkill(GateBattlingInfo& side) {
    // When nothing can be learned or raised, skills with an immediate effect take the place. One
    // or two candidates are all offered, without a roll. From three on, three different ones are
    // drawn, fewer if the remaining ones have no weight.
    Ids pool = candidates(side), offer;
    if (pool.empty())
        for (int type : GetSkill(side, Immediate)) offer.push_back(entry(type));
    else if (pool.size() <= 2)
        offer = pool;
    else
        for (int i = 0; i < 3; i++) {
            int id = weighted(pool);
            if (!id) break;
            offer.push_back(id);
            pool.erase(std::find(pool.begin(), pool.end(), id));
        }
    if (!side.guide_skills.empty()) {
        int guided = side.guide_skills.front();
        side.guide_skills.pop_front();
        // The guided skill goes to the front and must not appear twice. With B guided, A, B, C
        // becomes B, A, C; with D guided it becomes D, A, B, and C drops out.
        std::erase(offer, guided);
        offer.insert(offer.begin(), guided);
        if (offer.size() > 3) offer.resize(3);
        if (kindOf(rowOf(guided)) == Auto) battleScreen->guideSkills();
    }
    // Refreshes and the computer's offers pass here too, so they also bring the passive skills
    // nearer.
    side.SkillRandomNum++;
    return offer;
}

E_SkillRefershType GateManager::skillRefershType() {
    using enum E_SkillRefershType;
    // The order matters: refreshes without an advertisement are used up first.
    for (auto kind : {NoGuanggaoRefersh, GuangGao})
        if (refreshesLeft(kind) > 0) return kind;
    return NotRefersh;
}

int GateManager::refreshesLeft(E_SkillRefershType kind) {
    const sm_globalsettings& limits = config().globalsettings;
    const GateBattlingInfo& side = gate.self;
    if (kind == E_SkillRefershType::GuangGao)
        return limits.skillRefreshNum_Limit_Guanggao - side.skillRefreshNum_Guanggao;
    // Held at 0 before the sum, so that an overdrawn limit can't eat into the uses that effects
    // grant.
    return usesLeft(side, On::Refresh) + std::max(limits.skillRefreshNum_Limit - side.skillRefreshNum, 0);
}

std::vector<int> GateManager::GetFightSelectSkill_Refersh() {
    // A refresh granted by an effect is spent before the ordinary ones and touches neither
    // counter. Otherwise exactly one counter rises, or none when nothing is left.
    if (!setOff(gate.self, On::Refresh)) {
        E_SkillRefershType kind = skillRefershType();
        gate.self.skillRefreshNum += kind == E_SkillRefershType::NoGuanggaoRefersh;
        gate.self.skillRefreshNum_Guanggao += kind == E_SkillRefershType::GuangGao;
    }
    return GateBattlingSkill::GetFightSelectSkill(gate.self);
}

void GateBattlingSkill::SelectOneSkill(GateBattlingInfo& side, int skillId) {
    const sm_skills& row = rowOf(skillId);
    // A new level takes the place of the old one, so the slot stays the same. A new skill is
    // appended only while there is room; with six owned and none to replace, the list stays
    // unchanged. The result tells whether something was replaced.
    auto replace = [skillId](Ids& owned, auto same) {
        int* found = itemThat(owned, same);
        if (found)
            *found = skillId;
        else if (owned.size() < mostOwned)
            owned.push_back(skillId);
        return found != nullptr;
    };
    if (kindOf(row) == Immediate) {
        if (row.typeId == JiTui) GateManager::heal(side, float(int(row.immediate_hp / 100 * side.hpMax())));
        if (row.typeId == JinBi) GateManager::AddGold(row.immediate_gold);
    } else if (kindOf(row) == Passive) {
        // Passive skills are replaced by type, whatever the level. Active ones, below, only when
        // the owned level leads directly to the chosen one.
        replace(side.skill_beidong, [&](int id) { return rowOf(id).typeId == row.typeId; });
    } else if (kindOf(row) == Auto) {
        bool grown = replace(side.skill_zhudong, [&](int id) { return rowOf(id).next == skillId; });
        if (grown && row.starLv >= row.supperLv) {  // the super form uses up the active skills that it is made of
            Ids parts = row.composeSkill.all();
            // The super form itself is spared, as its own type may be among its parts. Passive
            // partners stay, because only the active list is searched.
            std::erase_if(side.skill_zhudong,
                          [&](int id) { return id != skillId && contains(parts, rowOf(id).typeId); });
        }
    }
    publishSkill(side, row);
}

namespace {
// Of owned skills: what a box may bring.
Ids nextLevels(const GateBattlingInfo& side) {
    Ids next;
    for (const Ids* owned : {&side.skill_beidong, &side.skill_zhudong})
        for (int id : *owned)
            if (mayGrow(side, rowOf(id))) next.push_back(rowOf(id).next);
    return next;
}

int learn(GateBattlingInfo& side, int id) {
    GateBattlingSkill::SelectOneSkill(side, id);
    return id;
}

// Learns `count` levels at random, super forms first. A skill that was drawn may be drawn again with its next level.
Ids drawLevels(GateBattlingInfo& side, Ids rest, int count) {
    Ids supers, drawn;
    std::ranges::copy_if(rest, std::back_inserter(supers), isSuper);
    // For any number but a negative one all draws go to super forms first.
    int draws = config().globalsettings.GetSuperSkillProbability < 0 ? 0 : count;
    for (int i = 0; i < draws && !supers.empty(); i++) {
        int at = generalRandom.below(int(supers.size())), id = supers[at];
        supers.erase(supers.begin() + at);
        // Also taken out of the general list, or the second loop could draw the same super form
        // again.
        std::erase(rest, id);
        drawn.push_back(learn(side, id));
    }
    // At least one level is drawn even when count is 0. Super forms that were learned above count
    // towards the number.
    while (int(drawn.size()) < std::max(count, 1)) {
        int id = weighted(rest);
        if (!id) break;
        drawn.push_back(learn(side, id));
        auto at = std::find(rest.begin(), rest.end(), id);
        // Asked after learning, so the hero's new state decides. After level 2 was drawn, level 3
        // takes its place in the list if it is allowed; otherwise the entry goes. An empty list
        // makes weighted() return 0, which ends the loop.
        if (mayGrow(side, rowOf(id)))
            *at = rowOf(id).next;
        else
            rest.erase(at);
    }
    return drawn;
}
}  // namespace

SkillBoxVo GateBattlingSkill::GetFightSkillBoxOpen(GateBattlingInfo& side) {
    SkillBoxVo box;
    side.unopened.erase(SkillBox);
    Ids next = nextLevels(side);
    auto [count, gold] = GetSkillBoxBoomIds(config().battleBox[SkillBox]);
    // Nothing owned can grow: the box brings immediate effects instead. The list isn't shortened
    // between draws, so the same one may come several times.
    if (next.empty()) {
        for (int type : GetSkill(side, Immediate)) box.boxList.push_back(entry(type));
        for (int i = 0; i < count; i++)
            if (int id = weighted(box.boxList)) box.prizeList.push_back(learn(side, id));
    } else {
        // The list of possible prizes is fixed before learning starts. Prizes may therefore
        // include higher levels that it doesn't show.
        box.boxList = next;
        box.prizeList = drawLevels(side, next, count);
    }
    box.gold = GateManager::AddGold(gold);
    return box;
}
