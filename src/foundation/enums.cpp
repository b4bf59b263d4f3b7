/*
 * Turns a table's text into bullet flags, and the numbers of kinds into names for players.
 */
#include "foundation/enums.hpp"

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"

EF_BulletHitType parseAsBulletHitType(std::string_view bullet_hitType) {
    auto types = named<EF_BulletHitType>(cut(bullet_hitType, ','));
    // An unknown first name decides alone: the names after it aren't read.
    if (!types) return EF_BulletHitType::Dispear;
    // Tests for a null view, not an empty one, so it relies on cut leaving null after the last
    // name. "PassThrough,Repulse" gives 4 | 8 = 12.
    while (bullet_hitType.data()) {
        std::string_view name = cut(bullet_hitType, ',');
        if (auto type = named<EF_BulletHitType>(name))
            types = *types | *type;
        else
            logWarning("no bullet hit type: ", name);
    }
    return *types;
}

namespace {
// The names of a kind whose numbers begin at 1.
std::string_view nameAt(int number, std::initializer_list<std::string_view> names) {
    // Number 1 is at index 0; 0 and numbers past the end get the fallback.
    return number >= 1 && number <= int(names.size()) ? names.begin()[number - 1] : "未知";
}
}  // namespace

std::string_view GetName(E_AttrType type) { return nameAt(int(type), {"等级上限", "生命", "攻击"}); }
std::string_view GetName(E_EquipPositionNew position) {
    return nameAt(int(position), {"武器", " 头盔", "手套", "胸甲", "项链", "鞋子"});
}
std::string_view GetName(E_EquipPosition position) {
    return nameAt(int(position), {" 头盔", "铠甲", "靴子", "武器", "戒指", "腰带"});
}
