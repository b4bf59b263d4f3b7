/*
 * Carries out what the game asks of an object by looking up its node anew in each call, so a
 * handle whose node is gone gives an empty result or does nothing. Changes to the tree and to
 * visibility go on to functions that also run the hooks. Changes to a control are written straight
 * into it, either as look, which leaves the layout alone, or as content, which reports the change
 * to the layout. Busy controls are also kept in a list of their own, which holds back the
 * refilling of behaviours.
 */
#include "engine/scene/obj.hpp"

#include <algorithm>
#include <limits>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/template.hpp"
#include "engine/ui/values.hpp"

Obj::Obj(Node& node) : handle(node.self) {}

Obj makeRoot(std::string name) { return top().add(std::move(name)); }
Obj findRoot(std::string_view path) { return Obj(top()).find(path); }

// An empty path gives the object itself.
Obj Obj::find(std::string_view path) const {
    Node* found = path.empty() ? node() : *this ? node()->find(path) : nullptr;
    return found ? Obj(*found) : Obj();
}

// Gives none only if this object itself is gone. Otherwise the missing part of the path is made,
// hidden: if "Panel" exists without "Close", then "Panel/Close" adds just "Close" below it. The
// next call finds it, so the error isn't logged each time.
Obj Obj::operator[](std::string_view path) const {
    if (Obj found = find(path); found || !*this) return found;
    Node* at = node();
    std::string window;
    // Ends with the name of the root, the last node below top().
    for (Node* above = at; above && above != &top(); above = above->parent) window = above->name;
    logError(window, ": no control ", path);
    while (!path.empty()) {
        std::string_view name = cut(path, '/');
        if (Node* there = at->find(name)) {
            at = there;
        } else {
            at = &at->add(std::string(name));
            at->active = false;
        }
    }
    return *at;
}

// The node of top() is kept from the game, so a root has no parent.
Obj Obj::parent() const {
    Node* above = *this ? node()->parent : nullptr;
    return above && above != &top() ? Obj(*above) : Obj();
}
int Obj::count() const { return *this ? int(node()->children.size()) : 0; }
Obj Obj::child(int index) const { return index >= 0 && index < count() ? Obj(*node()->children[index]) : Obj(); }
std::string_view Obj::name() const { return *this ? std::string_view(node()->name) : ""; }

Obj Obj::rename(std::string name) const {
    if (*this) node()->name = std::move(name);
    return *this;
}
Obj Obj::moveInto(Obj parent) const {
    if (*this) ::moveInto(parent ? *parent.node() : top(), *node());
    return *this;
}
// Moving it into the parent that it already has puts it at the end of the children.
Obj Obj::toFront() const {
    if (*this && node()->parent) ::moveInto(*node()->parent, *node());
    return *this;
}
Obj Obj::keep() const {
    if (*this) node()->lasting = true;
    return *this;
}
// The copy is finished before it is put in, so `into` may even lie inside the original. If `into`
// is none or gone, it lands beside the original.
Obj Obj::copy(Obj into) const {
    Node* parent = into ? into.node() : *this ? node()->parent : nullptr;
    if (!*this || !parent) return {};
    Node& made = *parent->children.emplace_back(node()->copy());
    made.parent = parent;
    changed(made);
    return made;
}
// The handles are collected first, because destroying changes the list of children, and a hook may
// destroy siblings too. A handle that has gone by its turn does nothing.
void Obj::clear() const {
    std::vector<Obj> all;
    for (int i = 0; i < count(); i++) all.push_back(child(i));
    for (Obj each : all) each.destroy();
}
void Obj::destroy() const {
    if (*this) ::destroy(*node());
}

// For "List/Row" this is "List/Content".
Obj Obj::listOf(std::string_view prototype) const { return (*this)[prototype].parent()["Content"]; }
// The copy takes over the prototype's own flag, so a hidden prototype needs the show().
Obj Obj::add(std::string_view prototype) const { return (*this)[prototype].copy(listOf(prototype)).show(); }

Obj Obj::show(bool shown) const {
    if (*this) setActive(*node(), shown);
    return *this;
}
// Count and child are read anew at each step, since the hooks that show() runs may add or remove
// children.
Obj Obj::only(std::string_view name) const {
    for (int i = 0; i < count(); i++) child(i).show(child(i).name() == name);
    return *this;
}
bool Obj::active() const { return *this && node()->active; }
bool Obj::visible() const { return *this && ::visible(*node()); }

// A change of the look only doesn't touch the layout, or every step of a fade would lay out the window again.
template <class T>
Obj Obj::look(T Control::*part, const std::type_identity_t<T>& value) const {
    if (*this) node()->control.*part = value;
    return *this;
}
// An equal value returns early, so setting the same words every frame causes no new layout.
template <class T>
Obj Obj::content(T Control::*part, const std::type_identity_t<T>& value) const {
    if (!*this || node()->control.*part == value) return *this;
    node()->control.*part = value;
    node()->control.lines.reset();
    changed(*node());
    return *this;
}
// Once the object is gone, this is the empty value of the type: 0 for alpha() and scale(), not 1.
template <class T>
T Obj::read(T Control::*part) const {
    return *this ? node()->control.*part : T();
}

Obj Obj::setWords(std::string words) const { return content(&Control::words, std::move(words)); }
std::string_view Obj::words() const { return *this ? std::string_view(node()->control.words) : ""; }
Obj Obj::pic(Picture picture) const { return content(&Control::picture, picture); }
Picture Obj::picture() const { return read(&Control::picture); }
Obj Obj::blink(std::string_view name) const { return look(&Control::blink, pictureOf(name)); }
Obj Obj::color(Color color) const { return look(&Control::color, color); }
// An unknown name is logged and leaves the colour as it was.
Obj Obj::color(std::string_view name) const {
    auto color = themeColor(name);
    if (!color) logError(this->name(), ": no color ", name);
    return color ? this->color(*color) : *this;
}
Obj Obj::dress(std::string_view style) const { return look(&Control::dress, themeStyle(style)); }
Obj Obj::alpha(float part) const { return look(&Control::alpha, part); }
float Obj::alpha() const { return read(&Control::alpha); }
Obj Obj::amount(float part) const { return look(&Control::amount, std::clamp(part, 0.f, 1.f)); }
float Obj::amount() const { return read(&Control::amount); }
Obj Obj::value(float value) const {
    if (*this) setValue(*node(), value);
    return *this;
}
float Obj::value() const { return read(&Control::value); }
Obj Obj::frame(std::optional<int> held) const { return look(&Control::frame, held); }
Obj Obj::grey(bool on) const { return look(&Control::grey, on); }
Obj Obj::inert(bool on) const { return look(&Control::inert, on); }

static std::vector<Weak<Node>> busyNodes;
// Several tasks can hold one control: two calls with 1 and two with -1 give the sums 1, 2, 1, 0,
// and only the last frees it. Every call with 1 needs its -1.
void Obj::busy(int more) const {
    if (!*this) return;
    // Takes out this node as well as those that are gone, so that it is in the list at most once,
    // and not at all when the sum is 0.
    std::erase_if(busyNodes, [&](auto& each) { return !each.get() || each == handle; });
    Control& c = node()->control;
    // Only the first task sets the time; a later one doesn't start the wait again.
    if (!c.busy) c.busySince = frameTime.at(Clock::real);
    if (c.busy += more) busyNodes.push_back(handle);
}
// Must come after busy(), which overwrites the time when the sum was 0. The infinite start lies
// later than any time of the clock.
void Obj::keepColours() const {
    if (*this) node()->control.busySince = std::numeric_limits<double>::infinity();
}
// Looks both ways: a busy button holds back the window around it, and a busy window the behaviours
// inside it.
bool isBusy(const Node& node) {
    return std::ranges::any_of(
        busyNodes, [&](auto& each) { return each.get() && (liesIn(each.get(), node) || liesIn(&node, *each.get())); });
}
bool Obj::isInert() const { return *this && node()->control.isInert(); }
Obj Obj::order(std::optional<int> order) const {
    if (*this) setOrder(*node(), order);
    return *this;
}
// An order of its own that is 0 reads the same as none.
int Obj::order() const { return *this ? node()->control.order.value_or(0) : 0; }

Point Obj::place() const {
    Point middle = size() * 0.5f;
    return *this ? onCanvas(*node(), middle) : Point();
}
// Turns the place into an offset from the layout. If it is (300, 200) within the parent, and the
// control lies at (100, 50) with a size of 80 by 40, the offset is (160, 130). size() comes first
// because it brings the layout up to date, and with it `at`.
Obj Obj::moveTo(Point place) const {
    Point middle = size() * 0.5f;
    return *this ? move(withinParent(*node(), place) - node()->control.at - middle) : *this;
}
Point Obj::moved() const { return read(&Control::moved); }
Obj Obj::move(Point fromLayout) const { return look(&Control::moved, fromLayout); }
Point Obj::size() const {
    if (!*this) return {};
    layoutNow();  // what was changed just now counts too
    return node()->control.size;
}
// Sets the wanted size only; size() without arguments gives what the layout made of it.
Obj Obj::size(Point size) const {
    if (!*this || node()->control.wanted == size) return *this;
    node()->control.wanted = size;
    changed(*node());
    return *this;
}
Point Obj::natural() const { return *this ? naturalSize(*node()) : Point(); }
Obj Obj::scale(float by) const { return look(&Control::scale, by); }
float Obj::scale() const { return read(&Control::scale); }
Obj Obj::turn(float degrees) const { return look(&Control::turn, degrees); }
float Obj::turn() const { return read(&Control::turn); }
