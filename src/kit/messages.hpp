#pragma once
// Short words for the player, from any scene.
#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"

// Pages with a title, one after another. Each stays until it is tapped or its seconds have passed; 0 is no limit.
void showPage(std::string title, std::string words, float seconds = 0);

void toast(std::string words);  // rises and fades, one after another
void warn(std::string words);   // the same for what the server refuses
// A picture flies over everything from one place of the canvas to another.
void fly(Picture, Point from, Point to, float seconds);
// A box that goes away by itself.
Answer<> showFor(float seconds, std::string words);
