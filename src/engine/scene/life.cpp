// The life of scene objects: which hooks run when something is shown, hidden, moved or destroyed.
#include <algorithm>
#include <utility>

#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "engine/scene/behaviour.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"

namespace {
std::vector<Behaviour*> living;  // in the order in which they were attached
std::vector<std::unique_ptr<Node>> destroyed;
uint64_t latestNews = 1;
std::vector<const Node*> creating;  // nodes with a `created` hook that is running

bool isBeingCreated(const Node* node) {
    while (node && !contains(creating, node)) node = node->parent;
    return node;
}

void collect(const Node& node, std::vector<Behaviour*>& all) {
    for (auto& behaviour : node.behaviours) all.push_back(behaviour.get());
    for (auto& child : node.children) collect(*child, all);
}
// Parents before children. Their memory is valid until after the frame, whatever the hooks destroy.
std::vector<Behaviour*> within(const Node& node) {
    std::vector<Behaviour*> all;
    collect(node, all);
    return all;
}

void endHandles(Node& node) {
    node.self.end();
    for (auto& child : node.children) endHandles(*child);
}
}  // namespace

struct Life {
    template <class... Arguments>
    static void run(Behaviour& who, void (Behaviour::*hook)(Arguments...), Arguments... arguments) {
        guarded(who.ui ? who.ui.name() : "a destroyed object", [&] { (who.*hook)(arguments...); });
    }
    static void create(Behaviour& who) {
        if (std::exchange(who.isCreated, true)) return;
        creating.push_back(who.ui.node());
        run(who, &Behaviour::created);
        creating.pop_back();
        if (Node* node = who.ui.node()) follow(*node);  // with all that it has attached
    }
    // Runs the hooks of all that became visible or hidden. Each hook may change others, so all are checked in turn.
    static void follow(const Node& changed) {
        for (Behaviour* who : within(changed)) {
            bool early = isBeingCreated(who->ui.node());  // too early to be shown, never to be hidden
            if (!early && who->ui.visible()) create(*who);
            bool seen = who->ui.visible();
            if (seen == who->isShown || (seen && early)) continue;
            who->isShown = seen;
            who->filled = 0;
            if (seen) {
                who->shownIn = frameTime.frame;
                run(*who, &Behaviour::shown);
            } else {
                endRoutines(*who, [](Task& task) { return task.waitsForClock(); });
                run(*who, &Behaviour::hidden);
            }
        }
    }
    template <class Choose>
    static void endRoutines(Behaviour& who, Choose&& choose) {
        for (Task* task : std::vector(who.routines))  // the end of one may end others
            if (contains(who.routines, task) && choose(*task)) task->end();
    }
    static void leave(Behaviour& who) {
        if (std::exchange(who.isGone, true)) return;
        if (who.isCreated) run(who, &Behaviour::destroyed);
        who.gone();
        endRoutines(who, [](Task&) { return true; });
    }
    static Behaviour& add(Node* to, std::unique_ptr<Behaviour> made, Create when) {
        Behaviour& who = *made;
        living.push_back(&who);
        if (!to) {  // its window is gone: the caller may go on with it until the frame ends
            Node& lost = *destroyed.emplace_back(std::make_unique<Node>());
            lost.behaviours.push_back(std::move(made));
            who.ui = lost;
            lost.self.end();
            who.isGone = true;
            return who;
        }
        who.ui = *to;
        to->behaviours.push_back(std::move(made));
        who.attached();
        if (when == Create::now) create(who);
        follow(*to);
        return who;
    }
    static void update(Behaviour& who) {
        if (!who.isShown || who.shownIn == frameTime.frame) return;
        if (!std::exchange(who.isStarted, true)) run(who, &Behaviour::started);
        if (who.isShown) run(who, &Behaviour::update, frameTime.dt(Clock::game));
        if (who.isShown && ++who.frames % 11 == 0) run(who, &Behaviour::refresh);
    }
    static void fill(Behaviour& who) {
        if (who.isShown && who.filled != latestNews && !isBusy(*who.ui.node())) {
            who.isOpening = !std::exchange(who.filled, latestNews);
            run(who, &Behaviour::changed);
        }
        if (who.isShown && who.shownIn == frameTime.frame) run(who, &Behaviour::update, 0.0f);
    }
    static bool isGone(Behaviour* who) { return who->isGone; }
};

Behaviour& attach(Obj to, std::unique_ptr<Behaviour> who, Create when) {
    return Life::add(to.node(), std::move(who), when);
}

void updateBehaviours() {
    for (size_t i = 0; i < living.size(); i++) Life::update(*living[i]);  // hooks may add others
}

void fillBehaviours() {
    for (size_t i = 0; i < living.size(); i++) Life::fill(*living[i]);
}
void news() { latestNews++; }

Behaviour* behaviourOf(Obj object, int index) {
    Node* node = object.node();
    return node && index < int(node->behaviours.size()) ? node->behaviours[index].get() : nullptr;
}

void setActive(Node& node, bool active) {
    if (node.active == active) return;
    node.active = active;
    if (!node.parent) return;
    changed(node);
    if (visible(*node.parent)) Life::follow(node);
}

void moveInto(Node& parent, Node& node) {
    if (!node.parent) return;
    for (Node* above = &parent; above; above = above->parent)
        if (above == &node) return logError(node.name, " can't be moved into itself");
    changed(node);
    auto me = node.takeOut();
    parent.children.push_back(std::move(me));
    node.parent = &parent;
    changed(node);
    Life::follow(node);
}

void destroy(Node& node) {
    if (!node.parent) return;  // one of its own hooks has destroyed it already
    changed(node);
    destroyed.push_back(node.takeOut());
    Life::follow(node);
    endHandles(node);  // from now on nothing can be added to it
    for (Behaviour* who : within(node)) Life::leave(*who);
}

void freeDestroyed() {
    while (!destroyed.empty()) {  // what is freed may destroy others
        std::erase_if(living, Life::isGone);
        auto now = std::exchange(destroyed, {});
    }
}
