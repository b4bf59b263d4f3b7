#pragma once
// Text fields. The player edits at most one at a time.
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/rect.hpp"

enum class Key : unsigned char;
struct Control;
struct Node;

inline constexpr float caretWidth = 4;

void edit(Node&);            // with the caret at its end
void edit(Node&, Point at);  // at the sign that lies there on the canvas
void endEditing();
bool isTyping();                      // then letter keys don't steer the hero
std::optional<Rect> caretOnCanvas();  // none while no field is edited
bool type(std::string_view words);
bool type(Key);  // false: it does nothing in a text

std::string shownWords(const Control&);     // those of a password are dots
std::optional<Point> caretOf(const Node&);  // its middle, from the upper left corner of the words; none: not here
// Where the words begin, from the upper left corner of the field. Longer words move with the caret.
Point wordsIn(const Node& field);
