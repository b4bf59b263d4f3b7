#pragma once
// Text fields: at most one of them is written in.
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/rect.hpp"

enum class Key : unsigned char;
struct Control;
struct Node;

void edit(Node&);  // the writing goes on at its end
void endEditing();
bool isTyping();  // while the keyboard writes it doesn't steer
bool type(std::string_view words);
bool type(Key);  // false: it does nothing in a text

std::string shownWords(const Control&);     // those of a password are dots
std::optional<Point> caretOf(const Node&);  // its middle, from the upper left corner of the words; none while it blinks
