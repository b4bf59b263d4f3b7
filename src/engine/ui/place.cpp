/*
 * Carries points from a control out to the canvas by walking up its parents, and back in by
 * undoing the same steps from the root down.
 */
#include "engine/ui/place.hpp"

#include "engine/scene/node.hpp"

Point within(const Control& c, Point at) {
    at = at - c.at - c.moved;
    if (c.scale == 1 && c.turn == 0) return at;
    Point middle = c.size * 0.5f;
    // With size 100 and scale 2, x 150 becomes 50 + 100 / 2 = 100.
    return middle + Turn(-c.turn)(at - middle) * (1 / c.scale);
}

Point onCanvas(const Node& node, Point at) {
    for (const Node* it = &node; it; it = it->parent) {
        const Control& c = it->control;
        Point middle = c.size * 0.5f;
        at = c.at + c.moved + middle + Turn(c.turn)(at - middle) * c.scale;
    }
    return at;
}

Point withinParent(const Node& node, Point at) { return node.parent ? within(*node.parent, at) : at; }
Point within(const Node& node, Point at) { return within(node.control, withinParent(node, at)); }
