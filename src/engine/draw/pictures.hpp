#pragma once
// The pictures that `pack` made. An emoji that it didn't meet is drawn when it is first asked for.
#include <string>

#include "engine/core/rect.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/bitmap.hpp"

Bitmap loadPicture(Picture);
void savePictures(const std::string& path, const std::vector<std::pair<std::string, Bitmap>>&);
