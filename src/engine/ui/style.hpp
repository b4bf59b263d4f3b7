#pragma once
// How a control takes its place and looks. Templates make styles; controls share them and never change them: what the
// game changes (words, picture, tint, size…) stands in the control itself.
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/batch.hpp"

enum class Flow : uint8_t { over, row, col, grid };

struct Style {
    static constexpr float natural = -1;  // as large as the content

    // Place, each for x and y. Lengths are units of a canvas 1080 wide.
    float size[2] = {natural, natural};
    float before[2] = {}, after[2] = {};  // room kept free around the children
    float shift[2] = {};                  // moves it from where it would lie
    float at[2] = {};    // outside the flow: 0 left or top, 0.5 middle, 1 right or bottom of the parent
    bool fills[2] = {};  // outside the flow: as large as the parent
    bool inFlow = true;
    Flow flow = Flow::over;
    float grow = 0;  // share of what the row or column has left
    float gap = 0;
    float pack = 0;  // where the children of a row or column gather, as in `at`
    int cols = 0;    // of a grid; 0: as many as fit

    bool clips = false;
    bool solid = false;  // taps don't reach what lies below
    Box box;
    Color tint;
    float alpha = 1;  // with all that it holds

    Letters letters;
    float lead = lineHeight, align = 0.5f;
    bool fit = false;    // one line, made smaller until it fits
    bool plain = false;  // shows tags as text: for names that players chose
};

inline const Style plainStyle;

// What is wrong in a line of a template.
struct Fault {
    std::string what;
};

// Names of colours, as the theme gives them.
using Palette = std::vector<std::pair<std::string_view, Color>>;

// Sets one "key=value" of a template. False: there is no such key. Throws Fault for a value that can't be read.
bool set(Style&, std::string_view key, std::string_view value, const Palette&);
