#pragma once
// Equipment: the next level, the next quality, and what a reset pays back. For gems see gemSet.hpp.
#include "foundation/enums.hpp"
#include "player/player.hpp"

struct Vo_Equip_levelUpGrade {
    int level = 0, maxLevel = 0;
    int self_Gold = 0, need_Gold = 0;
    ItemVo self_ItemVo, need_ItemVo;  // blueprints of its position

    bool isCanLevelUp() const {
        return level < maxLevel && self_Gold >= need_Gold && self_ItemVo.count >= need_ItemVo.count;
    }
};
Vo_Equip_levelUpGrade Equip_levelUpGradeVo(const Ins_Equip&, const Player& = mine());

// How much more attack or hit points it would give than the piece worn in its place, if it had that one's level or its
// own highest: a new piece begins at level 1. 0 also if the place is empty, or if it would break a complete set.
int betterThanWorn(const Ins_Equip&, const Player& = mine());

constexpr int lastComposable = 15;  // of the qualities 1 to 16

// The piece after composing; none above `lastComposable`.
std::optional<Ins_Equip> Equip_NewCompose(const Ins_Equip&);

// A piece's slots once it has that quality. Some are free, and those that the player bought come on top of them.
Ins_Equip::Slots slotsAt(int qual, const Ins_Equip&);

struct ComposeMaterial {
    int materialType = 0;  // 1: pieces of the same kind, else: pieces for the same position, or stand-in items
    int materialQual = 0, materialNum = 0;
    bool isSameKind() const { return materialType == 1; }
};
ComposeMaterial composeMaterial(int qual);  // what a piece of this quality takes to gain the next one

// What a piece still lacks to be composed.
struct ComposeMissing {
    int num = 0;
    std::string_view source;  // where to win it; empty if there is no such gate, or the player hasn't reached it
};
ComposeMissing composeMissing(const Ins_Equip&, const Player& = mine());

// What comes next for a piece at its highest level, in words.
std::string nextRise(const Ins_Equip&, const Player& = mine());
// The same for the worn piece that lacks least, once all places have one at its highest level. Until then empty.
std::string nextRise(const Player&);

// What an upgrade changes.
struct AttrVo {
    E_AttrType type{};
    std::string val, lastVal;  // before and after
};
struct Vo_Equip_AttrChange : ComposeMaterial {
    std::string materialName, addNum;
    std::vector<AttrVo> attrs;
    std::string predicateDesc;  // the effect that comes with the new quality, often none
};
Vo_Equip_AttrChange GetVo_Equip_AttrChange(const Ins_Equip& old, const Ins_Equip& composed);

bool isCanCompose(const Info_Store&);         // some piece
bool isCanCompose_Onekey(const Info_Store&);  // some piece below quality 4

// What a reset pays back, and the piece after it.
struct Vo_Equip_DownGrading {
    bool isNotDownGrading = false;  // nothing to reset
    ItemVo gold, tuzhiItem;
    Ins_Equip equip;
    std::optional<ItemVo> composeMaterial;  // only after a reset of the quality

    Items refund() const;  // without the piece
};
Vo_Equip_DownGrading Equip_DownGrading_Vo(const Ins_Equip&, E_DownGradingType);

bool isHadRedTip_equip(int uid, const Player& = mine());  // it can gain a level, or its gems can be improved
bool isHadRedTip_equip_all(const Player& = mine());       // the same for any worn piece
