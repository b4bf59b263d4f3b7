/*
 * Builds, searches, copies and takes apart the tree of nodes. Each parent owns its children, while
 * `parent` is a plain pointer back that has to be set whenever a child is put in.
 */
#include "engine/scene/node.hpp"

#include <algorithm>

#include "engine/core/text.hpp"
#include "engine/scene/behaviour.hpp"

Node::Node(std::string name) : name(std::move(name)) {}
Node::~Node() { self.end(); }

Node& Node::add(std::string called) {
    auto& child = *children.emplace_back(std::make_unique<Node>(std::move(called)));
    child.parent = this;
    return child;
}

// Needs a parent. The caller owns the result, and dropping it frees the node with all below it.
std::unique_ptr<Node> Node::takeOut() {
    auto& siblings = parent->children;
    auto at = std::ranges::find(siblings, this, [](auto& child) { return child.get(); });
    auto me = std::move(*at);
    siblings.erase(at);
    parent = nullptr;
    return me;
}

// Depth first, and the first full match wins: if one "Panel" has no "Close", "Panel/Close" goes on
// to the next "Panel". Children without a name are searched with the whole path.
Node* Node::find(std::string_view path) {
    std::string_view rest = path, first = cut(rest, '/');
    for (auto& child : children) {
        Node* found = child->name == first  ? (rest.empty() ? child.get() : child->find(rest))
                      : child->name.empty() ? child->find(path)
                                            : nullptr;
        if (found) return found;
    }
    return nullptr;
}

std::unique_ptr<Node> Node::copy() const {
    auto made = std::make_unique<Node>(name);
    made->active = active;
    made->control = control.copy();
    for (auto& child : children) {
        made->children.push_back(child->copy());
        made->children.back()->parent = made.get();
    }
    return made;
}

// Never freed, so it is still valid while statics are destroyed.
Node& top() {
    static auto& all = *new Node("top");
    return all;
}

// Climbing stops at the first inactive node or at one without a parent, so a node taken out of the
// tree is not visible.
bool visible(const Node& node) {
    const Node* at = &node;
    while (at->active && at->parent) at = at->parent;
    return at == &top();
}
bool liesIn(const Node* node, const Node& outer) {
    while (node && node != &outer) node = node->parent;
    return node;
}
