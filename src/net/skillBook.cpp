/*
 * Works out which skills appear in the book, which of them the player has, and how many types may
 * be sealed. ruleOf reads a skill's unlock rule, and the list, the unlock check and the condition
 * text all switch on its result, so a new kind has to be handled in each of them. Skills are
 * listed by row but sealed by type. The number of unlocked skills in turn decides whether sealing
 * is available at all.
 */
#include "net/skillBook.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "engine/core/sorted.hpp"

using enum SkillRule::Kind;

// Only the first entry of the unlock column counts. When the column is empty, the defaults of
// SkillRule stay, kind byDefault with value 1, so the skill is both listed and unlocked.
SkillRule ruleOf(const sm_skills& skill) {
    SkillRule rule;
    if (auto first = skill.unlock_acc_id_new.begin(); first != std::default_sentinel)
        std::tie(rule.kind, rule.value) = *first;
    return rule;
}

namespace {
// Callers must allow for null, as UnlockCondition does by leaving the name empty.
const sm_hero* heroOfType(int type) { return itemWith(config().hero, type, &sm_hero::typeID); }
}  // namespace

const sm_skills& UI_SkillBooks::SkillInfo::Mo() const { return config().skills[skillId]; }
// Seals are stored by typeId, so rows of the same type share one seal.
bool UI_SkillBooks::SkillInfo::Relocked() const { return contains(me.privateState.skillReLocked, Mo().typeId); }

// An unusable skill, or one with an unknown kind, matches no case and ends at the final false.
bool UI_SkillBooks::SkillInfo::isUnlocked(const Player& player) const {
    SkillRule rule = ruleOf(Mo());
    switch (rule.kind) {
        case byDefault:
            return rule.value != 0;
        case gatePassed:
            return player.gates.maxPassGateNumId() >= rule.value;
        case heroOwned:
            // Owning a hero's entry isn't enough, it must also be unlocked. The rule names a hero
            // type, so the comparison uses typeID.
            return std::ranges::any_of(player.heros.Dic, [&](auto& item) {
                return item.value.isUnlock == 1 && item.value.Mo().typeID == rule.value;
            });
        case fightsLost: {
            // Lost fights are added up over the gates: 2 lost at one and 3 at another meet a rule
            // of 5.
            int lost = 0;
            for (auto& [_, gate] : player.gates.GateList) lost += gate.fightNum_fail;
            return lost >= rule.value;
        }
        case playerLevel:
            return player.baseInfo.level >= rule.value;
    }
    return false;
}

std::string UI_SkillBooks::SkillInfo::UnlockCondition() const {
    SkillRule rule = ruleOf(Mo());
    switch (rule.kind) {
        case byDefault:
            return "默认解锁";
        case gatePassed:
            return join("通过第", rule.value, "关后解锁");
        case heroOwned: {
            const sm_hero* hero = heroOfType(rule.value);
            return join("获得", hero ? hero->name : "", "解锁");
        }
        case fightsLost:
            return join("失败", rule.value, "次后解锁");
        case unusable:
            return "不可使用的技能";
        case playerLevel:
            return join("等级达到", rule.value, "级后解锁");
    }
    return "错误: 未知解锁类型!";
}

const sm_hero* UI_SkillBooks::SkillInfo::SpecialHero() const {
    // Matches the exact skillId, not the type.
    return itemWith(config().hero, skillId, &sm_hero::skillId);
}

// The views point into the config rows, so they must not outlive the config.
std::vector<std::pair<std::string_view, std::string_view>> UI_SkillBooks::SkillInfo::CombinedSkillIcons() const {
    std::vector<std::pair<std::string_view, std::string_view>> icons;
    std::vector<int> partners = Mo().composeSkill.all();
    for (const sm_skills& row : config().skills) {
        // Erasing the partner once it is found means that later rows of the same type are skipped,
        // which gives one pair for each type.
        if (!std::erase(partners, row.typeId)) continue;
        // The super form is looked up from this skill if it is an Auto skill, otherwise from the
        // partner. The second icon is empty if there is no form.
        const sm_skills* form = SuperSkill(E_SkillType::Auto == Mo().skillType ? Mo() : row);
        icons.emplace_back(row.icon, form ? form->icon : "");
    }
    return icons;
}

std::vector<UI_SkillBooks::SkillInfo> UI_SkillBooks::skills() {
    std::vector<SkillInfo> book;
    Ordered<int, bool> listed;
    for (const sm_skills& row : config().skills) {
        SkillRule rule = ruleOf(row);
        // The kind comes from the table as a plain int, so an unknown one is logged and left out
        // of the book.
        if (rule.kind < byDefault || rule.kind > playerLevel) {
            logWarning("错误的技能解锁类型! ", row.skillId);
            continue;
        }
        // A default skill is listed only with value 1, and unusable ones never are.
        bool shown = rule.kind == byDefault ? rule.value == 1 : rule.kind != unusable;
        // The type is marked as listed only when a row is shown, so a hidden row doesn't keep a
        // later row of its type out.
        if (shown && listed.add(row.typeId)) book.push_back({row.skillId});
    }
    return sorted(std::move(book), [](const SkillInfo& skill) { return skill.Mo().unlock_order; });
}
std::vector<UI_SkillBooks::SkillInfo> UI_SkillBooks::UnlockedSkills() {
    auto all = skills();
    std::erase_if(all, [](const SkillInfo& skill) { return !skill.isUnlocked(); });
    return all;
}

bool UI_SkillBooks::SkillReLockBtnEnable() {
    return int(UnlockedSkills().size()) >= config().globalsettings.Skill_LockBtn_EnableCount;
}
// Until enough skills are unlocked the limit is 0, whatever number the player has bought.
int UI_SkillBooks::SkillRelockerMaxCount() { return SkillReLockBtnEnable() ? me.privateState.skillLockerNumber : 0; }
int UI_SkillBooks::SkillRelockedNumber() { return int(me.privateState.skillReLocked.size()); }

// Picks the smallest number above the current one, whatever the order of the table. With 2 owned
// and offers for 5, 3 and 2, it returns the offer for 3. A first value of 0 means that nothing has
// been found yet.
std::pair<int, int> UI_SkillBooks::BuySkillRelockInfo(const Player& player) {
    std::pair<int, int> next{};
    for (auto offer : config().globalsettings.Skill_LockBtn_BuyCount_Cost)
        if (offer.first > player.privateState.skillLockerNumber && (!next.first || offer.first < next.first))
            next = offer;
    return next;
}
int FightProxy::relockerPrice(int count) { return config().globalsettings.Skill_LockBtn_BuyCount_Cost.get(count); }
