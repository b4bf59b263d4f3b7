#pragma once
// What lies over what. The roots of the scene are layers by their sorting order; between equals the later child of the
// scene, so the later opened, wins. A control with an order of its own leaves its window and becomes a layer as well.
#include <optional>
#include <vector>

struct Node;

struct Layer {
    Node* node;
    int order;
};
std::vector<Layer> layers();  // those that are visible, back to front
void setOrder(Node&, std::optional<int>);
