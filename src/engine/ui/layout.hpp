#pragma once
// Gives every control its place and size. Subtrees in which nothing changed are skipped.
#include "engine/core/rect.hpp"

struct Node;

inline Point canvas{1080, 1920};  // the place for all windows: always as wide, as high as the screen allows

void layoutNow();     // all that can be seen; also before a place or size is read that depends on a change just made
Point naturalSize(Node&);  // of its content, whatever size it was given
void changed(Node&);  // its words, picture, children or visibility: what depends on its size must be laid out anew
