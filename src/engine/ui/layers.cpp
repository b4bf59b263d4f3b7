#include "engine/ui/layers.hpp"

#include <algorithm>

#include "engine/scene/node.hpp"

namespace {
std::vector<Weak<Node>> lifted;  // controls with an order, in the order in which they got it
}

std::vector<Layer> layers() {
    std::vector<Layer> all;
    for (auto& root : top().children)
        if (root->active) all.push_back({root.get(), root->control.order.value_or(0)});
    std::erase_if(lifted, [](auto& handle) { return !handle.get() || !handle.get()->control.order; });
    for (auto& handle : lifted)
        if (Node& node = *handle.get(); visible(node) && node.parent != &top())
            all.push_back({&node, *node.control.order});
    std::ranges::stable_sort(all, {}, &Layer::order);
    return all;
}

void setOrder(Node& node, std::optional<int> order) {
    node.control.order = order;
    std::erase(lifted, node.self);
    if (order) lifted.push_back(node.self);
}
