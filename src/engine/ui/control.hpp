#pragma once
// What a scene object carries when it is a control of a window: what it shows, and where layout has put it.
// After a change of words, picture, wanted size, children or visibility call changed(node) of layout.hpp.
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/ui/words.hpp"

// What a control does under the finger, bound by the game. A control without any lets taps through.
struct Touch {
    std::function<void()> tapped;
    std::function<void(bool down)> held;  // the finger went down on it, and was lifted or went away
};

struct Control {
    const Style* style = &plainStyle;
    std::string words;
    Picture picture;
    std::optional<Color> color;                          // of the words in place of the style's; multiplies a picture
    float alpha = 1;                                     // with all that it holds
    float amount = 1;                                    // the part of a bar or picture that is shown
    float wanted[2] = {Style::natural, Style::natural};  // a size that the game has set; before the style's
    Point moved;                                         // by the game, from where layout puts it
    float scale = 1, turn = 0;                           // around its middle; degrees, clockwise
    bool grey = false;
    bool inert = false;  // keeps its place, swallows taps and does nothing

    // Layout's. `at` is the upper left corner within the parent.
    float at[2] = {}, size[2] = {}, natural[2] = {};
    bool stale[2] = {true, true};

    std::unique_ptr<Lines> lines;
    std::unique_ptr<Touch> touch;
};
