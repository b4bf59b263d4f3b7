#pragma once
// All pictures of the game: every emoji that the content names, and those that are put together here.
#include <filesystem>
#include <string>
#include <vector>

#include "engine/draw/bitmap.hpp"

using Pictures = std::vector<std::pair<std::string, Bitmap>>;

Pictures allPictures(const std::filesystem::path& content);
void fightPictures(Pictures&);
void groundPictures(Pictures&);
void figurePictures(Pictures&);
void itemPictures(Pictures&);
void scenePictures(Pictures&);
