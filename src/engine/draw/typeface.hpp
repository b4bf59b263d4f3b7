#pragma once
// The font files behind the faces. Only the drawing of glyphs and pictures needs them.
#include <SDL2/SDL_ttf.h>

#include "engine/draw/font.hpp"

enum class FontFile : uint8_t { title, body, emoji };

// One open font a file, null when it is missing (logged once). Its size is whatever was set last.
TTF_Font* openFont(FontFile);
const char* fontPath(FontFile);
FontFile fileOf(Face, char32_t);  // where the character is found: what the title face lacks is taken from the other
