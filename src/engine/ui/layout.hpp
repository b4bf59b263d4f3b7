#pragma once
// Gives every control its place and size. Subtrees in which nothing changed are skipped.
struct Node;

void layout(Node& root, float width, float height);
void changed(Node&);  // its words, picture, children or visibility: what depends on its size must be laid out anew
