#pragma once
// Controls with a value: a toggle (0 or 1), a slider, a choice (counted from 0).
struct Control;
struct Node;

void setValue(Node&, float);      // keeps it in its range and shows it; fires nothing
float valuePart(const Control&);  // of a slider's way, 0 to 1

// What the player does
void tapValue(Node&);  // switches a toggle, opens a choice
void slideValue(Node&, float part);
bool isOffered(const Node&);           // by the open choice
bool closeChoice(const Node* tapped);  // the open one, with what was tapped in it. True: that was the choice itself
