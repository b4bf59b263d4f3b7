#pragma once
// What a scene object carries when it is a control of a window: what it shows, and where layout has put it.
// After a change of words, picture, wanted size, children or visibility call changed(node) of layout.hpp.
#include <memory>
#include <optional>
#include <string>

#include "engine/ui/touch.hpp"
#include "engine/ui/words.hpp"

// Belongs to one control: a copy of the control begins without it.
template <class T>
struct Own : std::unique_ptr<T> {
    using std::unique_ptr<T>::unique_ptr;
    using std::unique_ptr<T>::operator=;
    Own() = default;
    Own(Own&&) = default;
    Own(const Own&) : std::unique_ptr<T>() {}
    Own& operator=(Own&&) = default;
};

struct Control {
    std::shared_ptr<const Style> style = plainStyle;  // shared by all copies
    std::shared_ptr<const Style> dress;               // its surface takes the place of the style's
    std::string words;
    Picture picture, blink;                        // the second takes its place while it blinks
    std::optional<Color> color;                    // of the words in place of the style's; multiplies a picture
    float alpha = 1;                               // with all that it holds
    float amount = 1;                              // the part of a bar, picture or text that is shown
    float value = 0;                               // of a toggle (1 is on), a slider, a choice (counted from 0)
    std::optional<int> frame;                      // shows only this one of its frames or cells, counted from 0
    std::optional<int> order;                      // sorting order of its own, set by setOrder of layers.hpp
    float pressed = 0;                             // how far it gives way under the finger, 0 to 1
    Point wanted{Style::natural, Style::natural};  // a size that the game has set, instead of the style's
    Point moved;                                   // by the game, from where layout puts it
    float scale = 1, turn = 0;                     // around its middle; degrees, clockwise
    bool grey = false;
    bool inert = false;  // keeps its place, swallows taps and does nothing
    int busy = 0;        // running routines, which keep it inert too
    double busySince = 0;

    // Set by layout. `at` is the upper left corner within the parent.
    Point at, size, natural;
    bool stale[2] = {true, true};
    Own<Lines> lines;

    mutable Picture seen;  // set by painting: it stays until the next one is ready

    Own<Touch> touch;

    bool isInert() const { return inert || busy; }
    template <class... What>
    bool isHeard(Handler<What...> Touch::*what) const {
        return touch && (*touch).*what;
    }
    template <class... What>
    void tell(Handler<What...> Touch::*what, std::type_identity_t<What>... with) const {
        if (isHeard(what)) ((*touch).*what).call(with...);
    }
    Control copy() const {
        Control same = *this;
        same.stale[0] = same.stale[1] = true;
        same.order.reset();
        same.pressed = 0, same.busy = 0;
        return same;
    }
};
