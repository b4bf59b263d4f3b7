#pragma once
// The object behind an Obj, for the engine's own parts: one struct for empty objects and for controls.
// The game uses Obj and never sees this.
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/weak.hpp"
#include "engine/ui/control.hpp"

struct Behaviour;

struct Node {
    explicit Node(std::string name = {});
    ~Node();
    Node(const Node&) = delete;

    Weak<Node> self = Weak<Node>::to(*this);
    std::string name;  // none: it is only layout, and paths skip it
    Node* parent = nullptr;
    std::vector<std::unique_ptr<Node>> children;
    std::vector<std::unique_ptr<Behaviour>> behaviours;
    bool active = true;    // its own flag. In the scene it is changed by setActive, so that all hooks run
    bool lasting = false;  // a root that survives scene loads
    int tweensStopped = 0, posesBegun = 0;  // a running tween or pose ends when its number has changed
    Control control;

    Node& add(std::string name);  // a new last child
    Node* find(std::string_view path);
    std::unique_ptr<Node> copy() const;  // with all below it, without behaviours and handlers
    std::unique_ptr<Node> takeOut();     // removes it from its parent
};

Node& top();  // its children are the roots of the scene
bool visible(const Node&);
bool liesIn(const Node*, const Node& outer);  // or is that itself
void setActive(Node&, bool);
void moveInto(Node& parent, Node&);  // as the last child
void destroy(Node&);
void freeDestroyed();  // after the frame, when none of their code is running
void updateBehaviours();
void fillBehaviours();     // all that show old data
bool isBusy(const Node&);  // a control in or around it is busy
