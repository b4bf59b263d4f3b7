#pragma once
// Text fields: at most one of them is written in.
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/rect.hpp"

enum class Key : unsigned char;
struct Control;
struct Node;

inline constexpr float caretWidth = 4;

void edit(Node&);  // the writing goes on at its end
void endEditing();
bool isTyping();                      // while the keyboard writes it doesn't steer
std::optional<Rect> caretOnCanvas();  // none while nobody writes
bool type(std::string_view words);
bool type(Key);  // false: it does nothing in a text

std::string shownWords(const Control&);     // those of a password are dots
std::optional<Point> caretOf(const Node&);  // its middle, from the upper left corner of the words; none: it isn't there
// Where the words begin, from the upper left corner of the field: what is longer moves along with the caret.
Point wordsIn(const Node& field);
