#include "engine/ui/place.hpp"

#include <cmath>

#include "engine/core/vec.hpp"
#include "engine/scene/node.hpp"

Point within(const Control& c, Point at) {
    at = {at.x - c.at[0] - c.moved.x, at.y - c.at[1] - c.moved.y};
    if (c.scale == 1 && c.turn == 0) return at;
    Point middle{c.size[0] / 2, c.size[1] / 2}, way{at.x - middle.x, at.y - middle.y};
    float cosine = std::cos(c.turn * radiansPerDegree), sine = std::sin(c.turn * radiansPerDegree);
    return {middle.x + (way.x * cosine + way.y * sine) / c.scale, middle.y + (way.y * cosine - way.x * sine) / c.scale};
}

Point onCanvas(const Node& node, Point at) {
    for (const Node* it = &node; it; it = it->parent) {
        const Control& c = it->control;
        Point middle{c.size[0] / 2, c.size[1] / 2}, way{at.x - middle.x, at.y - middle.y};
        float cosine = std::cos(c.turn * radiansPerDegree) * c.scale,
              sine = std::sin(c.turn * radiansPerDegree) * c.scale;
        at = {c.at[0] + c.moved.x + middle.x + way.x * cosine - way.y * sine,
              c.at[1] + c.moved.y + middle.y + way.x * sine + way.y * cosine};
    }
    return at;
}

Point withinParent(const Node& node, Point at) { return node.parent ? within(*node.parent, at) : at; }
Point within(const Node& node, Point at) { return within(node.control, withinParent(node, at)); }
