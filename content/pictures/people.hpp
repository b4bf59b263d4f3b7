#pragma once
#include "content/pictures/art.hpp"

enum class Mood : uint8_t { calm, blinking, hurt, proud };

Art head(std::string_view who, Mood, int height);
Tone skinOf(std::string_view who);
void dress(Art&, std::string_view who);  // from the shoulders down, where a head of 0.68 leaves room
