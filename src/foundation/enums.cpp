#include "foundation/enums.hpp"

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"

EF_BulletHitType parseAsBulletHitType(std::string_view bullet_hitType) {
    auto types = named<EF_BulletHitType>(cut(bullet_hitType, ','));
    if (!types) return EF_BulletHitType::Dispear;
    while (bullet_hitType.data()) {
        std::string_view name = cut(bullet_hitType, ',');
        if (auto type = named<EF_BulletHitType>(name))
            types = *types | *type;
        else
            logWarning("no bullet hit type: ", name);
    }
    return *types;
}

std::string_view GetName(E_AttrType type) {
    switch (type) {
        case E_AttrType::Level_MaxLimit:
            return "等级上限";
        case E_AttrType::Hp:
            return "生命";
        case E_AttrType::Attck:
            return "攻击";
        default:
            return "未知";
    }
}

std::string_view GetName(E_EquipPositionNew position) {
    switch (position) {
        case E_EquipPositionNew::Weapon:
            return "武器";
        case E_EquipPositionNew::Helmet:
            return " 头盔";
        case E_EquipPositionNew::Glove:
            return "手套";
        case E_EquipPositionNew::Breastplate:
            return "胸甲";
        case E_EquipPositionNew::Necklace:
            return "项链";
        case E_EquipPositionNew::Shoes:
            return "鞋子";
        default:
            return "未知";
    }
}

std::string_view GetName(E_EquipPosition position) {
    switch (position) {
        case E_EquipPosition::Hat:
            return " 头盔";
        case E_EquipPosition::Robe:
            return "铠甲";
        case E_EquipPosition::Boots:
            return "靴子";
        case E_EquipPosition::Weapon:
            return "武器";
        case E_EquipPosition::Ring:
            return "戒指";
        case E_EquipPosition::Necklace:
            return "腰带";
        default:
            return "未知";
    }
}
