#pragma once
#include "content/tables/items.hpp"

// The kinds of monsters. The number is the template's, in battle.txt.
enum Foe {
    Moth = 1101,
    Rat = 1102,
    Toad = 1103,
    Wolf = 1107,
    Bat = 1108,
    Snake = 1109,
    Spider = 1110,
    Ghost = 1111,
    Skull = 1112,
    Scorpion = 1113,
    Fox = 1114,
    Snowman = 1115,
    Umbrella = 1116,
    Deer = 1121,
    Ox = 1122,
    Mist = 1123,
    Cracker = 1124,
    Pot = 1125,
    Shadow = 1126,

    Turtle = 2101,
    Boar = 2102,
    Ape = 2106,
    Tree = 2107,

    WillowWitch = 3103,
    MoonToad = 3105,
    WolfKing = 3106,
    Parasols = 3107,
    SpiderQueen = 3108,
    BellSpirit = 3109,
    SandGeneral = 3110,
    FrostElk = 3111,
    LampEater = 3112,
    LampEaterTrue = 3113
};

// A monster's id: its kind at a strength. The main gates have those from 0 on, the world boss's nests 19 and 20, and the
// tower the rest.
constexpr int strengths = 118, nestCrowd = 19, nestBoss = 20, towerFirst = 21;
constexpr int foe(Foe kind, int strength) { return kind * 1000 + strength; }

// Each boss of a main gate drops another kind of equipment: its place among the positions, from 0.
constexpr int leftByBoss(int gate) { return gate % positions; }
