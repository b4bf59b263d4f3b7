/*
 * Turns predicate rows into enums, display numbers and text for players. The action name decides
 * which of the three text parameters count and how they are scaled; predicateAddNum makes up to
 * three numbers of them, and predicateDescDeal puts these in place of X, Y and Z in the
 * description. A 0 among them means that the place isn't used. Parsing of action names goes
 * through one cache for each thread.
 */
#include "config/battle/predicate.hpp"

#include <cmath>
#include <sstream>

#include "config/store/store.hpp"
#include "engine/core/text.hpp"
#include "foundation/listTexts.hpp"
#include "foundation/predicates.hpp"

std::vector<const sm_predicate*> predicates(const Ints& ids) {
    std::vector<const sm_predicate*> all;
    // Ids of 0 or less are never looked up, and a row whose own id is 0 is left out, so the result
    // can be shorter than ids.
    for (int id : ids)
        if (const sm_predicate* row = id > 0 ? &config().predicate[id] : nullptr; row && row->id) all.push_back(row);
    return all;
}

// A fight asks for hundreds at once and a full bag for thousands, so each name is parsed once.
static std::optional<E_PredicateActionType> actionOf(const sm_predicate& predicate) {
    // Failures are kept as well: an empty optional marks an unknown name, for which
    // predicateAddNum shows the first parameter, while the name none shows nothing. A cache for
    // each thread needs no lock.
    static thread_local Ordered<std::string, std::optional<E_PredicateActionType>> known;
    if (auto* action = known.find(predicate.actionType)) return *action;
    return known[predicate.actionType] = named<E_PredicateActionType>(predicate.actionType);
}
E_PredicateActionType PredicateActionType(const sm_predicate& predicate) {
    return actionOf(predicate).value_or(E_PredicateActionType::none);
}

EF_PredicateAttachedTarget AttachedTarget(const sm_predicate& predicate) {
    auto all = EF_PredicateAttachedTarget::none;
    for (auto target : CommaEnum<EF_PredicateAttachedTarget>(predicate.attachTarget)) all = all | target;
    return all;
}

// Multiplied in double precision and truncated, so that 0.29 is 28 %: players know these numbers.
static float percent(std::string_view fraction) { return float(std::trunc(number<double>(fraction) * 100)); }

std::array<float, 3> predicateAddNum(const sm_predicate& predicate) {
    using enum E_PredicateActionType;
    std::string_view first = predicate.actionParam1, second = predicate.actionParam2, third = predicate.actionParam3;
    auto action = actionOf(predicate);
    if (!action) return {number<float>(first)};
    switch (*action) {
        case mulDamage:
        case mulSpecialAndBossDamage:
        case addBigHitRate:
        case addBigHitVal:
        case addInstantKillMonsterRate:
        case mulHp:
        case mulCoolTime:
        case mulHpRecover:
        case mulBulletSpeed:
        case mulEatFood:
            // The sign is dropped, so a share of -0.1 is shown as 10.
            return {std::abs(percent(first))};
        case mulSkillEffect:
            return {std::abs(percent(third))};
        case mulDamageByLevel:
            return {float(number<int>(first)), percent(second), percent(third)};
        case addBigHitRateAndVal:
            // Not truncated, unlike percent: 0.29 comes to just under 29 as a double and rounds to
            // 29 as a float.
            return {float(number<double>(first) * 100), float(number<double>(second) * 100)};
        case extraBulletNum: {
            float more = float(number<int>(cut(third, ',')));
            // The cut above took the first part off third, so "2,3" gives 2 and then 3; with "1"
            // as second the result is {1, 2, 3}.
            return {float(number<int>(second)), more, float(number<int>(cut(third, ',')))};
        }
        case addSkillBuff:
            // Returns in its first pass, so the chance of the first buff alone is shown.
            for (auto [buff, chance] : Chances(predicate.actionParam2)) return {float(chance)};
            return {};
        case addSkillEffect:
            return {float(number<int>(third))};
        case none:
            return {};
        default:
            return {number<float>(first)};
    }
}

std::string predicateDescDeal(std::string_view desc, const std::array<float, 3>& numbers) {
    std::string text(desc);
    for (size_t i = 0; i < numbers.size(); i++) {
        // An unused number leaves its letter standing in the text.
        if (numbers[i] == 0) continue;
        std::string shown = numbers[i] >= 9999 ? "无限" : join(numbers[i]);
        // Stepping on by shown.size() passes over what was just put in, so the search doesn't read
        // it again.
        for (size_t at = 0; (at = text.find("XYZ"[i], at)) != text.npos; at += shown.size()) text.replace(at, 1, shown);
    }
    return text;
}

std::string getPredicateDesc(const sm_predicate& predicate) {
    return predicateDescDeal(predicate.desc, predicateAddNum(predicate));
}

std::ostream& operator<<(std::ostream& out, const sm_predicate& row) {
    std::string targets;
    for (auto target : CommaEnum<EF_PredicateAttachedTarget>(row.attachTarget))
        targets += join(targets.empty() ? "" : ", ", nameOf(target));
    return printRecord(
        out, membersOf<sm_predicate>, &row,
        join(", PredicateActionType = ", nameOf(PredicateActionType(row)), ", AttachedTarget = ", targets));
}
std::string printed(const std::vector<const sm_predicate*>& all) {
    std::ostringstream out;
    // The exchange gives an empty string before the first row and a comma before each later one.
    for (const char* between = ""; auto* each : all) out << std::exchange(between, ", ") << *each;
    return join('[', out.str(), ']');
}
