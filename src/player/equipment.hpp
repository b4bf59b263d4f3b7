#pragma once
// What can be made of a piece of equipment: its next level, its next quality, what it gives back. Gems: gemSet.hpp.
#include "foundation/enums.hpp"
#include "player/lobby.hpp"

struct Vo_Equip_levelUpGrade {
    int level = 0, maxLevel = 0;
    int self_Gold = 0, need_Gold = 0;
    ItemVo self_ItemVo, need_ItemVo;  // scrolls of its position

    bool isCanLevelUp() const {
        return level < maxLevel && self_Gold >= need_Gold && self_ItemVo.count >= need_ItemVo.count;
    }
};
Vo_Equip_levelUpGrade Equip_levelUpGradeVo(const Ins_Equip&, const Player& = mine());

// The piece that composing makes of it; none above quality 15.
std::optional<Ins_Equip> Equip_NewCompose(const Ins_Equip&);

struct Vo_Equip_AttrChange {
    int materialType = 0;  // 1: pieces of the same kind, others: of the same position, or what stands in for them
    int materialQual = 0, materialNum = 0;
    std::string materialName, addNum;
    std::vector<AttrVo> attrs;
    std::string predicateDesc;  // the effect that comes with the new quality, often none
};
Vo_Equip_AttrChange GetVo_Equip_AttrChange(const Ins_Equip& old, const Ins_Equip& composed);

bool isCanCompose(const Info_Store&);         // some piece
bool isCanCompose_Onekey(const Info_Store&);  // some piece below quality 4

// What a reset gives back, and what is left of the piece.
struct Vo_Equip_DownGrading {
    bool isNotDownGrading = false;  // there is nothing to reset
    ItemVo gold, tuzhiItem;
    Ins_Equip equip;
    std::optional<ItemVo> composeMaterial;  // of a quality reset

    Items refund() const;  // without the piece
};
Vo_Equip_DownGrading Equip_DownGrading_Vo(const Ins_Equip&, E_DownGradingType);

bool isHadRedTip_equip(int uid, const Player& = mine());  // it can rise a level, or its gems can be made better
bool isHadRedTip_equip_all(const Player& = mine());       // something that he wears
