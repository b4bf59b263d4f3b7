/*
 * Finds the control a finger means, and tells whether a tap can still get to a given one. topmost
 * searches the layers from the front, with a predicate such as takesTaps to say which controls
 * count. freeSpot turns this around: it tries points of a control until topmost gives that same
 * control back. spotOf brings the layout up to date before that, and bringIntoReach first scrolls
 * the lists around the control.
 */
#include "engine/ui/reach.hpp"

#include <algorithm>

#include "engine/draw/screen.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/scroll.hpp"
#include "engine/ui/stick.hpp"
#include "engine/ui/values.hpp"

namespace {
// How far beside a control a finger may lie that means it.
float marginOf(const Control& c) { return std::max(0.f, (easySize - std::min(c.size.x, c.size.y)) / 2); }

struct Search {
    bool (*takes)(const Node&);
    Node* found = nullptr;
    float beside = easySize;  // how far the finger lies beside it
};

// Topmost first. True: the search is over, since the finger lies on a control or on what lets no touch through.
bool seek(Node& node, Point at, Search& search) {
    const Control& c = node.control;
    bool isSeen = node.active && c.scale != 0 && c.alpha * c.style->alpha > 0;
    if (!isSeen) return false;
    // isSeen has ruled out scale 0 by now, which within divides by.
    at = within(c, at);
    Rect rect{0, 0, c.size.x, c.size.y};
    bool isOn = rect.has(at);
    // Nothing inside a clipping control can be hit from outside it, not even by its margin.
    if (c.style->clips && !isOn) return false;
    for (size_t i = node.children.size(); i-- > 0;)
        if (Node& child = *node.children[i]; !child.control.order && seek(child, at, search)) return true;
    Point away{std::max({0.f, -at.x, at.x - rect.w}), std::max({0.f, -at.y, at.y - rect.h})};
    float beside = isOn ? -1 : lengthOf(away);  // below a finger counts more than at its edge
    // A 200 by 40 control reaches (120 - 40) / 2 = 40 units out. At equal distance the one found
    // first stays; a direct hit counts -1 and so replaces a near miss.
    if (beside <= marginOf(c) && beside < search.beside && search.takes(node))
        search.found = &node, search.beside = beside;
    // A solid or closing control ends the search even if it takes nothing itself; a near miss
    // found before it then stands.
    return isOn && (search.found == &node || c.style->solid || c.style->closes);
}

bool answersTaps(Node* node) { return node && visible(*node) && !isInert(node); }
}  // namespace

Habit habitOf(const Node& node) {
    switch (node.control.style->acts) {
        case Acts::nothing:
            break;
        case Acts::scroll:
            return {.dragged = dragScroll};
        case Acts::toggle:
        case Acts::choice:
            return {.tapped = tapValue};
        case Acts::slider:
            return {.dragged = slideValue, .atOnce = true};
        case Acts::field:
            return {.tapped = edit};
        case Acts::stick:
            return {.dragged = dragStick, .atOnce = true};
    }
    return {};
}

bool takesTaps(const Node& node) {
    const Control& c = node.control;
    return c.isHeard(&Touch::tapped) || c.isHeard(&Touch::held) || c.style->closes || habitOf(node).tapped ||
           isOffered(node);
}
bool takesDrags(const Node& node) { return node.control.isHeard(&Touch::dragged) || habitOf(node).dragged; }

Node* topmost(Point at, bool (*takes)(const Node&)) {
    Search search{takes};
    auto all = layers();
    for (auto layer = all.rbegin(); layer != all.rend(); ++layer)
        if (seek(*layer->node, withinParent(*layer->node, at), search)) break;
    return search.found;
}

Node* above(Node* node, bool (*is)(const Node&)) {
    while (node && !is(*node)) node = node->parent;
    return node;
}

bool isInert(const Node* node) {
    while (node && !node->control.isInert()) node = node->parent;
    return node;
}

bool isOn(Node& node, Point at) {
    Rect rect{0, 0, node.control.size.x, node.control.size.y};
    return spotOf(node) && rect.grown(marginOf(node.control) + slop).has(within(node, at));
}

std::optional<Point> freeSpot(Node& node) {
    // The middle comes first, then spots nearer the edges: a 200 by 100 control is tried at (100,
    // 50), then at (50, 50).
    constexpr float parts[] = {0.5f, 0.25f, 0.75f, 0.1f, 0.9f, 0.02f, 0.98f};
    const Control& c = node.control;
    for (float y : parts)
        for (float x : parts) {
            Point at = onCanvas(node, {c.size.x * x, c.size.y * y});
            if (Rect{0, 0, canvas.x, canvas.y}.has(at) && topmost(at, takesTaps) == &node) return at;
        }
    return {};
}

std::optional<Point> spotOf(Obj control) {
    layoutNow();
    return answersTaps(control.node()) ? freeSpot(*control.node()) : std::nullopt;
}
std::optional<Point> bringIntoReach(Obj control) {
    if (!answersTaps(control.node())) return {};
    // From the innermost list outwards, each leaps at once (0 seconds), so the outer ones are
    // measured with the inner ones already moved.
    for (Node* list = control.node(); (list = above(list->parent, isList));) scrollTo(*list, control, 0);
    return spotOf(control);
}
