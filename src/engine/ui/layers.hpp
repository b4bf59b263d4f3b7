#pragma once
// What is drawn over what. The roots of the scene are layers, sorted by their order; of two equal ones the later opened
// lies in front. A control with an order of its own leaves its window and becomes a layer as well.
#include <optional>
#include <vector>

struct Node;

struct Layer {
    Node* node;
    int order;
};
std::vector<Layer> layers();  // those that are visible, back to front
void setOrder(Node&, std::optional<int>);
