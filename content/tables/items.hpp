#pragma once
#include "content/tables/tables.hpp"

// Item ids that several tables name.
constexpr int gold = 1, cash = 2, stamina = 3, refineStone = 301, awakeningStone = 401;
constexpr int blueprint(int position) { return 1000 + position; }  // the price of equipment levels
constexpr int material(int position, int quality) { return 9010000 + quality * 100 + position; }
constexpr int shard(int heroType) { return 501000 + heroType; }
constexpr int heroCard(int heroType) { return 502000 + heroType; }
constexpr int gem(int position, int quality) { return 201000 + position * 100 + quality; }
constexpr int lingzhi = 6;  // what pets grow by
constexpr int pet(int kind) { return 102000 + kind; }
constexpr int egg(int kind) { return 105000 + kind; }
// Up to quality 4 each quality of a kind is an item of its own. Composing finds the next one by these digits.
constexpr int equipment(int set, int position, int quality, int rarity) {
    return (set * 10 + position) * 100000 + quality * 1000 + rarity;
}

constexpr int positions = 6;  // weapon, helmet, gloves, breastplate, necklace, shoes
constexpr Text positionNames[] = {"武器", "头盔", "手套", "胸甲", "项链", "鞋子"};
