/*
 * Merges the active roots and the visible controls lifted by setOrder into one list, sorted back
 * to front.
 */
#include "engine/ui/layers.hpp"

#include <algorithm>

#include "engine/scene/node.hpp"

namespace {
std::vector<Weak<Node>> lifted;  // controls with an order, in the order in which they got it
}

std::vector<Layer> layers() {
    std::vector<Layer> all;
    auto add = [&](Node& node, int order) {
        // Lands after its equals, so in front of them: a new 0 among 0, 5 comes second.
        all.insert(std::ranges::upper_bound(all, order, {}, &Layer::order), Layer{&node, order});
    };
    for (auto& root : top().children)
        if (root->active) add(*root, root->control.order.value_or(0));
    std::erase_if(lifted, [](auto& handle) { return !handle.get() || !handle.get()->control.order; });
    // A root was already added above.
    for (auto& handle : lifted)
        if (Node& node = *handle.get(); visible(node) && node.parent != &top()) add(node, *node.control.order);
    return all;
}

void setOrder(Node& node, std::optional<int> order) {
    node.control.order = order;
    // Setting an order again moves the control in front of lifted equals.
    std::erase(lifted, node.self);
    if (order) lifted.push_back(node.self);
}
