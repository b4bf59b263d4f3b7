#pragma once
// Scene objects as the game holds them: empty ones that carry a behaviour, and the controls of windows.
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/color.hpp"
#include "engine/core/join.hpp"
#include "engine/core/rect.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/scene/weak.hpp"

struct Control;
struct Node;

// A weak handle: once its object is gone it reads as none, and calls on it do nothing. Calls that change something
// return the same object, so that they can be chained.
//
// A path is names joined by "/", and finds hidden objects too. Objects without a name are only layout, and paths skip
// them.
class Obj {
public:
    Obj() = default;
    Obj(Node&);
    explicit operator bool() const { return bool(handle); }
    bool operator==(const Obj&) const = default;
    Node* node() const { return handle.get(); }  // for the engine's own parts; null when gone

    // The tree
    Obj operator[](std::string_view path) const;  // a missing one is logged and made, so that the caller can go on
    Obj find(std::string_view path) const;        // may give none
    Obj parent() const;                           // none for a root
    int count() const;                            // children, hidden ones included
    Obj child(int index) const;
    std::string_view name() const;
    Obj rename(std::string) const;
    Obj moveInto(Obj parent) const;  // as the last child; none makes it a root
    Obj toFront() const;             // last child: drawn over its siblings
    Obj copy(Obj into = {}) const;   // with all that it shows: last in `into`, or beside the original
    void clear() const;              // destroys all children
    void destroy() const;            // out of the tree at once, freed after the frame
    Obj keep() const;                // a root that survives scene loads

    // Rows of a list. The prototype lies beside a "Content", which holds the rows.
    Obj listOf(std::string_view prototype) const;
    Obj add(std::string_view prototype) const;  // one more row, shown
    // One row for each item. Rows are reused, and keep what `each` doesn't set: their colour, marks, scrolling.
    template <class List, class Each>
    void fill(std::string_view prototype, const List& list, Each each) const {
        if (!*this) return;
        Obj rows = listOf(prototype);
        int i = 0;
        for (const auto& item : list) {
            each(i < rows.count() ? rows.child(i).show() : add(prototype), item);
            i++;
        }
        while (rows.count() > i) rows.child(rows.count() - 1).destroy();
    }

    // Visibility: active() is the object's own flag; visible() is true when its parents are active too.
    Obj show(bool shown = true) const;
    Obj hide() const { return show(false); }
    Obj only(std::string_view child) const;  // shows this child and hides its siblings; "" hides all
    bool active() const;
    bool visible() const;

    // What a control shows
    template <class... Parts>
    Obj text(const Parts&... parts) const {
        return setWords(join(parts...));
    }
    std::string_view words() const;
    Obj pic(std::string_view name) const { return pic(pictureOf(name)); }
    Obj pic(Picture) const;
    Picture picture() const;
    Obj blink(std::string_view) const;    // this picture takes its place for a moment every three seconds
    Obj frame(std::optional<int>) const;  // shows one of its template's frames; none: they take turns
    Obj color(std::string_view) const;    // the theme's, or "#rrggbb"; of its words, or multiplied with its picture
    Obj color(Color) const;
    Obj dress(std::string_view style) const;  // takes over the surface of a style of the theme: a quality's frame
    Obj alpha(float) const;                   // with all that it holds
    float alpha() const;
    Obj amount(float) const;  // the part of a bar, picture or text that is shown, 0 to 1
    float amount() const;
    Obj value(float) const;  // of a toggle (0 or 1), a slider, a choice (counted from 0)
    float value() const;
    Obj grey(bool = true) const;
    Obj inert(bool = true) const;         // keeps its place and swallows taps
    void busy(int more) const;            // inert too, until the sum of all `more` is 0
    void keepColours() const;             // while it is busy, which turns buttons grey after a moment
    bool isInert() const;                 // for either reason
    Obj order(std::optional<int>) const;  // sorting order, above or below its window's neighbours; none of its own
    int order() const;                    // 0: that of its window

    // Place, in units of a canvas 1080 wide
    Point place() const;  // the place of its middle on the canvas
    Obj moveTo(Point onCanvas) const;
    Point moved() const;  // from where layout puts it
    Obj move(Point fromLayout) const;
    Point size() const;
    Obj size(Point) const;   // negative: as the template says
    Point natural() const;   // what its content wants: the length of a text, the size of a picture
    Obj scale(float) const;  // around its middle
    float scale() const;
    Obj turn(float degrees) const;  // clockwise
    float turn() const;

private:
    template <class T>
    Obj look(T Control::*part, const std::type_identity_t<T>&) const;
    template <class T>
    Obj content(T Control::*part, const std::type_identity_t<T>&) const;
    template <class T>
    T read(T Control::*part) const;
    Obj setWords(std::string) const;
    Weak<Node> handle;
};

Obj makeRoot(std::string name);
Obj findRoot(std::string_view path);  // in the whole scene, surviving roots included: "UI_MailWindow/Panel"
