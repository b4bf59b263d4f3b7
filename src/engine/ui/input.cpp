#include "engine/ui/input.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/draw/screen.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/scroll.hpp"
#include "engine/ui/stick.hpp"
#include "engine/ui/taps.hpp"
#include "engine/ui/values.hpp"

namespace {
constexpr float pressTime = 0.07f, springTime = 0.16f;
constexpr double pairTime = 0.35;  // between the two taps of a quick pair, at most; longer than the longest frame, in
                                   // which nobody sees what the first one does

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
    Node* first = topmost(at, [](const Node& node) { return takesTaps(node) || takesDrags(node); });
    bool follows = dragged && habitOf(*dragged).atOnce;
    // There's no time to tell a tap from a drag then, so the topmost of both gets the finger.
    if (follows) (first == dragged ? tapped : dragged) = nullptr;
    if (isInert(tapped) || (tapped && !isMeant(*tapped, at))) tapped = nullptr;
    if (isInert(dragged)) dragged = nullptr;
    if (!tapped || tapped->control.style->acts != Acts::field) endEditing();
    finger = {.start = at, .last = at, .isDown = true};
    if (dragged) {
        finger.dragged = dragged->self;
        // Stopping a list isn't meant for its rows, nor for what it covers.
        if (catchScroll(*dragged) && liesIn(first, *dragged)) return;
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

// A thumb comes back while the other hand still chooses a skill: once the pop-up has closed, it lies on the stick.
void findStick(Finger& finger) {
    for (auto& held : {finger.tapped, finger.dragged})
        if (held && visible(*held.get())) return;
    Node* below = topmost(finger.start, takesDrags);
    if (!below || below->control.style->acts != Acts::stick || isInert(below)) return;
    lift(finger);
    letGo(finger, finger.last);
    finger.dragged = below->self;
    finger.isDragging = false;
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
    findStick(finger);
    leaveTap(finger, at);
    Point by = at - std::exchange(finger.last, at);
    if (Node* dragged = finger.dragged.get(); finger.isDragging && dragged) drag(*dragged, {Drag::move, at, by});
}

void release(Finger finger, Point at) {
    letGo(finger, at);
    if (Node* tapped = finger.tapped.get()) hold(*tapped, false);
    Node* tapped = finger.tapped.get();  // its handler may have closed the window
    if (tapped && !isOn(*tapped, at)) return;
    bool folded = closeChoice(tapped);
    if (!tapped) return;
    lastTap = {tapped->self, at, frameTime.at(Clock::real)};
    answer(*tapped, at, folded);
}
}  // namespace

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
            holdKey(input.key, true);
            return input.key == Key::back && goBack();
        case Input::keyUp:
            holdKey(input.key, false);
            break;
        case Input::asleep:  // nobody reports the fingers that are lifted meanwhile
            for (auto& each : fingers) {
                lift(each);
                letGo(each, each.last);
                each = {.last = each.last};
            }
            liftKeys();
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

bool tap(Obj control) {
    auto at = spotOf(control);
    if (!at) at = bringIntoReach(control);
    if (!at) return false;
    handle({.kind = Input::press, .at = *at});
    handle({.kind = Input::release, .at = *at});
    return true;
}
bool tap(std::string_view path) { return tap(findRoot(path)); }
