#include "engine/ui/input.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/draw/screen.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/scroll.hpp"
#include "engine/ui/values.hpp"

namespace {
constexpr float slop = 22;       // a finger that moves further is dragging
constexpr float easySize = 120;  // smaller controls also react to taps beside them
constexpr float pressTime = 0.07f, springTime = 0.16f;
constexpr double pairTime = 0.3;  // between the two taps of a quick pair, at most

struct Finger {
    Weak<Node> tapped, dragged;
    Point start, last;
    bool isDown = false, isDragging = false;
};
std::vector<Finger> fingers;
struct {
    Weak<Node> control;
    Point at;
    double time = -1;
} lastTap;
Weak<Node> hovered;
std::vector<std::pair<Weak<Node>, bool>> yielding;  // controls that give way, and whether a finger is still on them
bool keys[16];

float lengthOf(Point p) { return std::hypot(p.x, p.y); }

void roll(Node& list, Drag drag) { drag.phase == Drag::end ? releaseScroll(list) : dragScroll(list, drag.by); }

void slide(Node& slider, Drag drag) {
    float knob = 0;
    for (auto& child : slider.children)
        if (child->control.style->slides) knob = child->control.size.x;
    slideValue(slider, (within(slider, drag.at).x - knob / 2) / std::max(1.f, slider.control.size.x - knob));
}

// The stick's foot moves to the finger and follows it out of the circle, so that turning back works at once.
void steer(Node& stick, Drag drag) {
    Node *foot = stick.find("Foot"), *knob = stick.find("Foot/Knob");
    if (!knob) return;
    Control& c = foot->control;
    if (drag.phase == Drag::end) return void(c.moved = knob->control.moved = {});
    Point way = within(stick, drag.at) - c.at - c.size * 0.5f - c.moved;
    float radius = drag.phase == Drag::begin ? 0 : c.size.x / 2;
    bool isNew = drag.phase == Drag::move && knob->control.moved == Point();
    if (isNew && lengthOf(way) < slop / 2) return;  // a thumb rolls as it is set down
    if (float length = lengthOf(way); length > radius) {
        Point inside = way * (radius / length);
        c.moved = c.moved + way - inside;
        way = inside;
    }
    knob->control.moved = way;
}

void write(Node& field) { edit(field, within(field, lastTap.at)); }

// What a control does by itself under the player's finger.
struct Habit {
    void (*tapped)(Node&) = nullptr;
    void (*dragged)(Node&, Drag) = nullptr;
    bool atOnce = false;  // it follows the finger from the start, so nothing in front of it may want a tap
};
Habit habitOf(const Node& node) {
    switch (node.control.style->acts) {
        case Acts::nothing:
            break;
        case Acts::scroll:
            return {.dragged = roll};
        case Acts::toggle:
        case Acts::choice:
            return {.tapped = tapValue};
        case Acts::slider:
            return {.dragged = slide, .atOnce = true};
        case Acts::field:
            return {.tapped = write};
        case Acts::stick:
            return {.dragged = steer, .atOnce = true};
    }
    return {};
}
bool isList(const Node& node) { return node.control.style->acts == Acts::scroll; }

bool takesTaps(const Node& node) {
    const Control& c = node.control;
    return c.isHeard(&Touch::tapped) || c.isHeard(&Touch::held) || c.style->closes || habitOf(node).tapped ||
           isOffered(node);
}
bool takesDrags(const Node& node) { return node.control.isHeard(&Touch::dragged) || habitOf(node).dragged; }

// How far beside a control a finger may lie that means it.
float marginOf(const Control& c) { return std::max(0.f, (easySize - std::min(c.size.x, c.size.y)) / 2); }

struct Search {
    bool (*takes)(const Node&);
    Node* found = nullptr;
    float beside = easySize;  // how far the finger lies beside it
};

// Topmost first. True: the search is over, since the finger lies on a control or on what lets no touch through.
bool seek(Node& node, Point at, Search& search, bool isLayer = false) {
    const Control& c = node.control;
    bool isSeen = node.active && c.scale != 0 && c.alpha * c.style->alpha > 0;
    if (!isSeen || c.letThrough || (c.order && !isLayer)) return false;
    at = within(c, at);
    Rect rect{0, 0, c.size.x, c.size.y};
    bool isOn = rect.has(at);
    if (c.style->clips && !isOn) return false;
    for (size_t i = node.children.size(); i-- > 0;)
        if (seek(*node.children[i], at, search)) return true;
    Point away{std::max({0.f, -at.x, at.x - rect.w}), std::max({0.f, -at.y, at.y - rect.h})};
    float beside = isOn ? -1 : lengthOf(away);  // below a finger counts more than at its edge
    if (beside <= marginOf(c) && beside < search.beside && search.takes(node))
        search.found = &node, search.beside = beside;
    return isOn && (search.found == &node || c.style->solid || c.style->closes);
}

// The topmost control below the finger, else the nearest one beside it.
Node* topmost(Point at, bool (*takes)(const Node&)) {
    Search search{takes};
    auto all = layers();
    for (auto layer = all.rbegin(); layer != all.rend(); ++layer)
        if (seek(*layer->node, withinParent(*layer->node, at), search, true)) break;
    return search.found;
}

bool isInert(const Node* node) {
    while (node && !node->control.isInert()) node = node->parent;
    return node;
}

Node* above(Node* node, bool (*is)(const Node&)) {
    while (node && !is(*node)) node = node->parent;
    return node;
}

void yield(Node& tapped, bool down) {
    Node* node = above(&tapped, [](const Node& n) { return n.control.style->yields || n.control.style->solid; });
    if (!node || !node->control.style->yields) return;
    std::erase_if(yielding, [&](auto& entry) { return entry.first == node->self; });
    yielding.emplace_back(node->self, down);
}

void hold(Node& node, bool down) {
    yield(node, down);
    node.control.tell(&Touch::held, down);
}

void drag(Node& node, Drag how) {
    if (auto follow = habitOf(node).dragged) follow(node, how);
    node.control.tell(&Touch::dragged, how);
}

// It follows one finger at a time, the last one that moved: another hand may rest there.
void beginDrag(Finger& finger, Node& dragged, Point at) {
    for (Finger& other : fingers)
        if (other.dragged == dragged.self) other.isDragging = false, other.start = other.last;
    finger.dragged = dragged.self;
    finger.isDragging = true;
    finger.last = at;
    drag(dragged, {Drag::begin, at});
}

// The second tap of a quick pair isn't meant for what the first has opened or uncovered there, nor for the next pop-up
// in the place of the one that it has closed.
bool isMeant(const Node& tapped, Point at) {
    bool isSecond = lengthOf(at - lastTap.at) < easySize / 2 && frameTime.at(Clock::real) - lastTap.time < pairTime;
    return !isSecond || (lastTap.control == tapped.self && !tapped.control.style->closes);
}

void press(Finger& finger, Point at) {
    Node *tapped = topmost(at, takesTaps), *dragged = topmost(at, takesDrags);
    bool follows = dragged && habitOf(*dragged).atOnce;
    // There's no time to tell a tap from a drag then, so the topmost of both gets the finger.
    auto takesAny = [](const Node& node) { return takesTaps(node) || takesDrags(node); };
    if (follows) (topmost(at, takesAny) == dragged ? tapped : dragged) = nullptr;
    if (isInert(tapped) || (tapped && !isMeant(*tapped, at))) tapped = nullptr;
    if (isInert(dragged)) dragged = nullptr;
    if (!tapped || tapped->control.style->acts != Acts::field) endEditing();
    finger = {.start = at, .last = at, .isDown = true};
    if (dragged) {
        finger.dragged = dragged->self;
        if (catchScroll(*dragged)) return;  // stopping a list isn't meant for its rows
        auto isHeld = [&](const Finger& other) { return other.isDragging && other.dragged == finger.dragged; };
        if (follows && std::ranges::none_of(fingers, isHeld)) beginDrag(finger, *dragged, at);
    }
    if (tapped) {
        finger.tapped = tapped->self;
        hold(*tapped, true);
    }
}

void lift(Finger& finger) {
    if (Node* tapped = std::exchange(finger.tapped, {}).get()) hold(*tapped, false);
}

// What has followed the finger rests, or glides on.
void letGo(Finger& finger, Point at) {
    Node* dragged = std::exchange(finger.dragged, {}).get();
    if (dragged && finger.isDragging)
        drag(*dragged, {Drag::end, at, at - finger.last});
    else if (dragged)
        releaseScroll(*dragged);
}

// Which of the controls around it follows this movement: a list only along its own direction. Thumbs swipe in arcs, so
// if nothing follows the main direction, the other one counts, too.
Node* follower(Node& inner, Point way) {
    int along = std::abs(way.y) >= std::abs(way.x);
    for (int axis : {along, 1 - along}) {
        if (axis != along && std::abs(way[axis]) < slop) break;
        Node* node = &inner;
        while (node && isList(*node) && !canScroll(*node, axis) && !node->control.isHeard(&Touch::dragged))
            node = above(node->parent, takesDrags);
        if (node) return node;
    }
    return nullptr;
}

// Beyond the room of a tap, a finger drags what follows it. The way from there on counts at once.
void leaveTap(Finger& finger, Point at) {
    Point way = at - finger.start;
    float length = lengthOf(way);
    Node* dragged = finger.dragged.get();
    if (finger.isDragging || !dragged || length <= slop) return;
    Node* follows = follower(*dragged, way);
    if (!follows) return;
    if (follows != dragged) letGo(finger, at);
    lift(finger);
    beginDrag(finger, *follows, finger.start + way * (slop / length));
}

void hover(Point at) {
    Node* now = topmost(at, [](const Node& node) { return node.control.isHeard(&Touch::hovered) || takesTaps(node); });
    if (hovered.get() == now) return;
    if (Node* before = std::exchange(hovered, now ? now->self : Weak<Node>()).get())
        before->control.tell(&Touch::hovered, false);
    if (now) now->control.tell(&Touch::hovered, true);
}

void move(Finger& finger, Point at) {
    if (!finger.isDown) {
        finger.last = at;
        return hover(at);
    }
    leaveTap(finger, at);
    Point by = at - std::exchange(finger.last, at);
    if (Node* dragged = finger.dragged.get(); finger.isDragging && dragged) drag(*dragged, {Drag::move, at, by});
}

bool isOn(Node& node, Point at) {
    Rect rect{0, 0, node.control.size.x, node.control.size.y};
    return spotOf(node) && rect.grown(marginOf(node.control) + slop).has(within(node, at));
}

void answer(Node& tapped, bool folded = false) {
    if (heardTap && !tapped.control.style->silent) heardTap();
    Obj answering = tapped;
    if (auto act = habitOf(tapped).tapped; act && !folded) act(tapped);
    if (answering && tapped.control.isHeard(&Touch::tapped))
        tapped.control.tell(&Touch::tapped);
    else
        closeAround(answering);
    if (answeredTap) answeredTap(answering);
}

void release(Finger finger, Point at) {
    letGo(finger, at);
    if (Node* tapped = finger.tapped.get()) hold(*tapped, false);
    Node* tapped = finger.tapped.get();  // its handler may have closed the window
    if (tapped && !isOn(*tapped, at)) return;
    bool folded = closeChoice(tapped);
    if (!tapped) return;
    lastTap = {tapped->self, at, frameTime.at(Clock::real)};
    answer(*tapped, folded);
}

// A point on the canvas where a tap reaches the control now.
std::optional<Point> freeSpot(Node& node) {
    constexpr float parts[] = {0.5f, 0.25f, 0.75f, 0.1f, 0.9f, 0.02f, 0.98f};
    const Control& c = node.control;
    for (float y : parts)
        for (float x : parts) {
            Point at = onCanvas(node, {c.size.x * x, c.size.y * y});
            if (Rect{0, 0, canvas.x, canvas.y}.has(at) && topmost(at, takesTaps) == &node) return at;
        }
    return {};
}

Node& closedBy(Node& way) {
    Node* closed = &way;
    while (!closed->control.style->popsUp && closed->parent && closed->parent != &top()) closed = closed->parent;
    return *closed;
}

// Finds all that may take the back key, topmost first. A hidden closing button counts while its panel is visible.
void seekWays(Node& node, std::vector<Node*>& ways, bool isLayer = false) {
    const Control& c = node.control;
    if (c.order && !isLayer) return;
    for (size_t i = node.children.size(); i-- > 0;) seekWays(*node.children[i], ways);
    if (c.style->closes ? visible(closedBy(node)) : c.isHeard(&Touch::back) && visible(node)) ways.push_back(&node);
}

// Does the same as a tap on the topmost closing button: nothing while that is busy or not yet shown.
bool goBack() {
    if (foldChoice()) return true;
    std::vector<Node*> ways;
    auto all = layers();
    for (auto layer = all.rbegin(); layer != all.rend(); ++layer) seekWays(*layer->node, ways, true);
    for (Node* way : ways) {
        if (!way->control.style->closes) {
            if (!isInert(way)) way->control.tell(&Touch::back);
            return true;
        }
        auto leadsOut = [closed = &closedBy(*way)](Node* other) {
            return other->control.style->closes && &closedBy(*other) == closed && visible(*other);
        };
        auto shown = std::ranges::find_if(ways, leadsOut);
        if (shown == ways.end()) return true;
        if (!freeSpot(**shown)) continue;  // it is covered by something that can't be closed
        if (!isInert(*shown)) answer(**shown);
        return true;
    }
    return false;
}
}  // namespace

Obj panelAround(Obj control) { return control ? Obj(closedBy(*control.node())) : control; }
void closeAround(Obj control) {
    if (Node* node = control.node(); node && node->control.style->closes) Obj(closedBy(*node)).hide();
}

bool handle(const Input& input) {
    layoutNow();
    if (input.finger >= int(fingers.size())) fingers.resize(input.finger + 1);
    Finger& finger = fingers[input.finger];
    if (input.kind == Input::press || input.kind == Input::keyDown) isAway = false;
    switch (input.kind) {
        case Input::press:
            press(finger, input.at);
            break;
        case Input::move:
            move(finger, input.at);
            break;
        case Input::release:
            release(std::exchange(finger, {.last = input.at}), input.at);
            break;
        case Input::wheel:
            if (Node* list = topmost(finger.last, isList)) turnWheel(*list, input.at);
            break;
        case Input::text:
            return type(input.words);
        case Input::keyDown:
            if (type(input.key)) return true;
            keys[int(input.key)] = true;
            return input.key == Key::back && goBack();
        case Input::keyUp:
            keys[int(input.key)] = false;
            break;
        case Input::asleep:  // nobody reports the fingers that are lifted meanwhile
            for (auto& each : fingers) {
                lift(each);
                letGo(each, each.last);
                each = {.last = each.last};
            }
            std::ranges::fill(keys, false);
            isAway = true;
            return false;
        default:
            return false;
    }
    return true;
}

void moveControls(float seconds) {
    moveScrolls(seconds);
    std::erase_if(yielding, [&](auto& entry) {
        auto& [handle, down] = entry;
        if (!handle.get()) return true;
        float& pressed = handle.get()->control.pressed;
        pressed = std::clamp(pressed + (down ? seconds / pressTime : -seconds / springTime), 0.f, 1.f);
        return !down && pressed == 0;
    });
}

static bool answersTaps(Node* node) { return node && visible(*node) && !isInert(node); }

std::optional<Point> spotOf(Obj control) {
    layoutNow();
    return answersTaps(control.node()) ? freeSpot(*control.node()) : std::nullopt;
}
std::optional<Point> bringIntoReach(Obj control) {
    if (!answersTaps(control.node())) return {};
    for (Node* list = control.node(); (list = above(list->parent, isList));) scrollTo(*list, control, 0);
    return spotOf(control);
}
bool tap(Obj control) {
    auto at = spotOf(control);
    if (!at) at = bringIntoReach(control);
    if (!at) return false;
    handle({.kind = Input::press, .at = *at});
    handle({.kind = Input::release, .at = *at});
    return true;
}
bool tap(std::string_view path) { return tap(findRoot(path)); }

Vec3 steering(Obj stick) {
    Obj knob = stick.find("Foot/Knob");
    Vec3 way{knob.moved().x, -knob.moved().y};
    if (!way && !isTyping())
        way = {float(keys[int(Key::right)] - keys[int(Key::left)]), float(keys[int(Key::up)] - keys[int(Key::down)])};
    return normalized(way);
}
