#pragma once
// How a control takes its place and looks. Templates make styles; controls share them and never change them: what the
// game changes (words, picture, tint, size…) stands in the control itself.
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/batch.hpp"

enum class Flow : uint8_t { over, row, col, grid };
// What a control does by itself when the player touches it.
enum class Acts : uint8_t { nothing, scroll, toggle, slider, choice, field, stick };
enum class Side : uint8_t { left, right, top, bottom };
// How a control moves all the time. Only its picture breathes; in the other moves its children take part.
enum class Moves : uint8_t { none, breathes, rocks, turns };

struct Style {
    static constexpr float natural = -1;  // as large as the content

    // Place, each for x and y. Lengths are units of a canvas 1080 wide.
    Point size{natural, natural};
    Point before, after;  // room kept free around the children
    Point shift;          // moves it from where it would lie
    Point at;             // outside the flow: 0 left or top, 0.5 middle, 1 right or bottom of the parent
    bool fills[2] = {};   // outside the flow: as large as the parent
    bool inFlow = true;
    bool scrolls = false;  // the content of a scroll view: outside the flow, but the view wants to be as high
    Flow flow = Flow::over;
    float grow = 0;  // its share of the room that is left in the row or column
    float gap = 0;
    float pack = 0;  // where the children of a row or column gather, as in `at`
    static constexpr int fitting = 0, single = -1;
    int cols = single;  // of a grid; fitting: as many as there is room for

    bool clips = false;
    bool solid = false;   // taps don't reach what lies below
    bool yields = false;  // gives way under the finger
    bool silent = false;  // a tap isn't heard
    bool closes = false;  // a tap closes the nearest panel around it that pops up, else the window
    bool popsUp = false;  // hidden until the game shows it
    bool slides = false;  // stands where its parent, a slider, has its value
    bool across = false;  // a scroll view that runs to the side
    bool isRow = false;   // hidden beside its list, which shows copies of it

    Acts acts = Acts::nothing;
    float least = 0, most = 1, step = 0;  // values of a slider
    int limit = 0;                        // characters of a text field; 0: any number
    bool masked = false;                  // a password: signs of a keyboard, shown as dots
    bool code = false;                    // takes letters and digits only: a pasted number may have blanks
    bool lines = false;                   // Enter begins a new line
    Box box;
    Color tint;
    float alpha = 1;      // with all that it holds
    int falling = 0;      // number of copies of its picture that fall over it: leaves, rain
    float fallSpeed = 0;  // units a second
    bool waits = false;   // they stand still while the game does
    Moves moves = Moves::none;
    std::vector<Picture> frames;  // take turns in place of one picture
    int cells[2] = {1, 1};        // or one picture has them in columns and rows
    int frameCount() const { return frames.empty() ? cells[0] * cells[1] : int(frames.size()); }
    float pace = 10;         // frames a second; below 0 backwards
    Point runs;              // its picture passes by without end: speed in its widths and heights a second
    bool mirrored = false;   // its picture looks the other way
    bool covers = false;     // its picture fills it, and is cut where it is too long
    Side from = Side::left;  // the side that stays when only a part is shown

    Letters letters;
    float lead = lineHeight, align = 0.5f;
    bool fit = false;    // one line, made smaller until it fits
    bool plain = false;  // shows tags as text: for names that players chose
};

inline const auto plainStyle = std::make_shared<const Style>();

// What is wrong in a line of a template.
struct Fault {
    std::string what;
};

// Names of colours, as the theme gives them.
using Palette = std::map<std::string, Color, std::less<>>;

bool isFlag(std::string_view key);  // stands for "key=yes"

// Sets one "key=value" of a template. False: there is no such key. Throws Fault for a value that can't be read.
bool set(Style&, std::string_view key, std::string_view value, const Palette&);
