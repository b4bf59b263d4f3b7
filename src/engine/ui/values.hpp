#pragma once
// Controls with a value: a toggle (0 or 1), a slider, a choice (counted from 0).
#include "engine/core/rect.hpp"

struct Control;
struct Drag;
struct Node;

void setValue(Node&, float);      // keeps it in its range and shows it; calls no handler
float valuePart(const Control&);  // the slider's place, 0 to 1

// What the player does
void tapValue(Node&, Point at);  // switches a toggle, opens a choice
void slideValue(Node&, Drag);
bool isOffered(const Node&);           // the open choice has this option
bool closeChoice(const Node* tapped);  // the open one, and takes the tapped option. True: the choice itself was tapped
bool foldChoice();                     // without choosing. False: none can be seen
