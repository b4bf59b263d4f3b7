/*
 * Gives drawing tests a batch whose page counts its bitmaps in uploads instead of sending them to
 * a screen.
 */
#pragma once
// A batch without a screen: tests see where it draws.
#include <gtest/gtest.h>

#include "engine/draw/batch.hpp"
#include "engine/draw/page.hpp"

struct Drawing : testing::Test {
    int uploads = 0;
    Page page{[this](const Spot&, const Bitmap&) { uploads++; }};
    Batch batch{page};
    // At scale 0.5 the 540 by 960 pixels show 1080 by 1920 units, so tests place things in units
    // and covered() answers in pixels.
    Drawing() { batch.begin({0, 0, 540, 960}, 0.5f); }

    Rect covered() const {
        // Starts inside out, so the first vertex sets both corners; with no vertices the size
        // comes out negative.
        Point from{1e9f, 1e9f}, to{-1e9f, -1e9f};
        for (auto& v : batch.vertices()) {
            from = {std::min(from.x, v.at.x), std::min(from.y, v.at.y)};
            to = {std::max(to.x, v.at.x), std::max(to.y, v.at.y)};
        }
        return {from.x, from.y, to.x - from.x, to.y - from.y};
    }
};
