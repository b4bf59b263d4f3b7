#pragma once
// Cells that show items. Every template has them as `ItemCell`, a piece of the theme.
#include "engine/scene/behaviour.hpp"
#include "foundation/listTexts.hpp"
#include "player/player.hpp"

// A tap opens the item's details, or does what is given. A piece of equipment or a pet that the player owns shows as it
// is, any other as a new one.
void itemCell(Behaviour&, Obj cell, const ItemVo&, Call tapped = {});
void itemCell(Behaviour&, Obj cell, const Ins_Equip&, Call tapped = {}, const Player& owner = mine());
void itemCell(Behaviour&, Obj cell, const Ins_Pet&, Call tapped = {});

// One cell for each item, in the list beside the prototype.
void itemCells(Behaviour&, std::string_view prototype, const Items&);
// In cells that the template numbers: "Item0", "Item1". It has as many as the longest list needs; those left over are
// hidden.
void itemSlots(Behaviour&, Obj holder, std::string_view name, const Items&, int first = 0);
// Like Obj::fill, for lists that may be long: one screenful at once, then a few rows in each frame.
void fillLong(Obj list, std::string_view prototype, int count, std::function<void(Obj row, int index)> each);
void fitList(Obj scroll, float most);  // as high as its rows, but not above `most`

// Frames: 1 white, 2 green, 3 blue, 4 purple, 5 gold, 6 red, 7 rainbow.
int equipFrame(int quality);  // a piece's quality goes up to 16
int frameOf(const ItemVo&);
void quality(Obj border, int frame);
// Heroes' cards, pets, and from purple on equipment, gems and the billets for composing. Shards, stones and ingots have
// such colours too, but come all the time.
bool isRare(const ItemVo&);
const ItemVo* rarest(const Items&);  // the first of the best colour; null: none is rare
std::string lightOf(const ItemVo&);  // the theme's colour of the light that falls on it, and the style of its glow
// What a piece or a pet gets with its quality, a row for each. `how` tells what opens the padlocks while there are
// some.
void qualityEffects(Obj list, std::string_view prototype, Obj how, const Pairs& effects, int qual,
                    std::string (*words)(int id));

Ins_Equip equipOf(const ItemVo&);  // what the player owns, else a new piece
Ins_Pet petOf(const ItemVo&);
