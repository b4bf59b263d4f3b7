#pragma once
// The pictures that `pack` made. An emoji that it didn't meet is drawn when it is first asked for.
#include <string>

#include "engine/core/rect.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/bitmap.hpp"

Bitmap loadPicture(Picture);
Bitmap unpackPicture(std::string_view name);  // on any thread; empty when it isn't among them
void savePictures(const std::string& path, const std::vector<std::pair<std::string, Bitmap>>&);
