#pragma once
// All pictures of the game: every emoji in the content, and those that are composed here.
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
