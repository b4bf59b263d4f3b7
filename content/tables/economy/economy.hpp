#pragma once
#include "content/tables/gates.hpp"
#include "content/tables/items.hpp"

// Items that only shops and activities know.
constexpr int activityPoint = 5, carnivalPoint = 7;
constexpr int gemKey = 10301, brightGemKey = 10302, equipKey = 10303, brightEquipKey = 10304;
constexpr int supplyKey = 10305, armamentOrder = 10306;
constexpr int wheelPoint = 601, wheelTicket = 801, cardPoint = 602, cardTicket = 802;

struct Stack {
    int item, count;
};
Text give(std::initializer_list<Stack>);  // "item,count;item,count"

// The lobby's main gates after the tutorial, in the order of the story.
std::vector<const sm_gate*> mainGates(const GameConfigData&);
