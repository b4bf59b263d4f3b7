#pragma once
// Equipment. Positions are E_EquipPositionNew, 1 to 6: odd ones give attack, even ones hit points.
// A piece that the player owns has its own quality and level; its kind tells the rest.
#include "foundation/listTexts.hpp"

struct sm_equip {
    RECORD(sm_equip);
    FIELD(int, id);  // unused
    // Up to quality 3 a kind has one quality, and its id ends in 0, quality, 0, 0, rarity.
    FIELD(int, typeId);
    FIELD(int, type);  // unused
    FIELD(Text, name);
    FIELD(int, qual);
    FIELD(int, rarity);  // 2 is S
    FIELD(int, position);
    FIELD(Text, desc);  // unused
    FIELD(Text, icon);
    FIELD(Pairs, qual_predicateId);  // quality,predicate;…: a piece has those up to its quality
    FIELD(Text, etc);                // unused
    FIELD(int, suitId);
};

struct sm_equip_position {
    RECORD(sm_equip_position);
    FIELD(int, id);
    FIELD(Text, name);
    FIELD(int, position);  // in the story: of the gate whose boss leaves the best such pieces
    FIELD(Text, desc);     // sends the player there
    FIELD(Text, icon);
    FIELD(int, costTuzhiId);  // the blueprint that its levels cost
    FIELD(int, upgradeType);  // unused
};

struct sm_equip_levelupgrade {  // by rarity-qual-posId-level, levels from 1 without gaps
    RECORD(sm_equip_levelupgrade);
    FIELD(int, level);
    FIELD(int, rarity);
    FIELD(int, qual);
    FIELD(int, posId);
    FIELD(int, needGold);     // to the next level
    FIELD(int, needItemNum);  // blueprints
    FIELD(int, attckNum);
    FIELD(int, hpNum);
};

struct sm_equip_power {  // by rarity-qual-position
    RECORD(sm_equip_power);
    FIELD(int, id);  // unused
    FIELD(int, rarity);
    FIELD(int, position);
    FIELD(int, qual);
    FIELD(float, power);  // share that a piece adds to fight power
};

struct sm_equip_compose {  // by the quality of the piece that is to rise
    RECORD(sm_equip_compose);
    FIELD(int, id);  // unused
    FIELD(int, qual);
    // type,quality,count of the material. Type 1: the same kind, others: the same position.
    FIELD(Ints, compose_condition);
};

struct sm_equip_suit {
    RECORD(sm_equip_suit);
    FIELD(int, id);  // unused
    FIELD(int, typeId);
    FIELD(Text, name);
    FIELD(int, num);      // pieces that complete it
    FIELD(Text, effect);  // predicate
    FIELD(Text, desc);
    FIELD(Text, icon);
};

int GetMaxLevel(int rarity, int qual, int posId);
