#pragma once
// All pictures of the game, by name. Things are painted without a contour, since others are composed of them; one that
// has the name of an emoji stands for it everywhere: in templates, tables, texts and other pictures.
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "engine/draw/bitmap.hpp"

// Only what is asked for gets painted.
using Pictures = std::vector<std::pair<std::string, std::function<Bitmap()>>>;

Pictures allPictures(const std::set<std::string>& emoji);  // with contours
Bitmap bare(std::string_view name);                        // a thing without its contour, or the font's emoji

// Families of things.
void heads(Pictures&);
void beastHeads(Pictures&);
void animals(Pictures&);
void spirits(Pictures&);
void bosses(Pictures&);
void figures(Pictures&);
void regalia(Pictures&);
void treasures(Pictures&);
void household(Pictures&);
void buildings(Pictures&);
void equipment(Pictures&);
void nature(Pictures&);
void tools(Pictures&);
void symbols(Pictures&);

// What is composed of them, or of light, and brings its own contours.
void fightPictures(Pictures&);
void groundPictures(Pictures&);
void itemPictures(Pictures&);
void scenePictures(Pictures&);
void spiritTreePictures(Pictures&);
