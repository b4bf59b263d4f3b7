#pragma once
// Gives every control its place and size. Subtrees in which nothing changed are skipped.
#include "engine/core/rect.hpp"

struct Node;

inline Point canvas{1080, 1920};  // the room for all windows: as high as the screen allows

void layoutNow();          // everything visible. Call it too before reading a place or size that may have changed
Point naturalSize(Node&);  // of its content, whatever size the control has
void changed(Node&);       // call it after changing words, picture, children or visibility, which layout depends on
