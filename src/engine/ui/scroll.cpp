#include "engine/ui/scroll.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/contains.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"

namespace {
constexpr float friction = 2.2f;                   // a second: how fast a gliding list slows down
constexpr float spring = 180, damping = 27;        // at the ends: critically damped
constexpr float wheelStep = 150, stillBelow = 10;  // units; units a second
constexpr float forgetting = 0.014f;               // seconds: by then half of the finger's way no longer counts

// A list that moves, or is held.
struct Glide {
    Weak<Node> list;
    bool held = false;
    Point speed, dragged;  // dragged: since the last frame
    Point way;             // of the finger, in the time `since`; older frames fade
    float since = 0;
    bool aims = false;  // it moves to `aim` instead of gliding freely
    Point aim;
    float pace = 0;
};
std::vector<Glide> gliding;

struct View {
    Control *window, *content;
    explicit View(Node& list) {
        Node* inside = list.find("Viewport/Content");
        window = inside ? &inside->parent->control : nullptr;
        content = inside ? &inside->control : nullptr;
    }
    float range(int axis) const { return std::max(0.f, content->size[axis] - window->size[axis]); }
    float at(int axis) const { return -content->moved[axis]; }
    void move(int axis, float to) const { content->moved[axis] = -to; }
};

Glide* find(const Node& list) {  // null: it rests
    return itemWith(gliding, list.self, &Glide::list);
}
Glide& glideOf(const Node& list) {
    Glide* glide = find(list);
    return glide ? *glide : gliding.emplace_back(Glide{list.self});
}

void stop(Node& list) {
    std::erase_if(gliding, [&](const Glide& glide) { return glide.list == list.self; });
}

// A finger that rests before it is lifted throws nothing. It is lifted somewhere within a frame, so what that one
// brings may raise the speed, but not lower it.
void follow(Glide& glide, float seconds) {
    if (!glide.held && glide.dragged == Point()) return;
    float kept = std::exp2(-seconds / forgetting);
    glide.since = glide.since * kept + seconds;
    for (int axis : {0, 1}) {
        glide.way[axis] = glide.way[axis] * kept + std::exchange(glide.dragged[axis], 0.f);
        float speed = glide.way[axis] / glide.since;
        if (glide.held || std::abs(speed) > std::abs(glide.speed[axis])) glide.speed[axis] = speed;
    }
}

// Moves it on by one frame. False: it has come to rest.
bool step(Glide& glide, const View& view, float dt) {
    if (glide.held) return true;
    bool moves = false;
    for (int axis : {0, 1}) {
        float &speed = glide.speed[axis], at = view.at(axis), range = view.range(axis),
              end = std::clamp(at, 0.f, range);
        if (glide.aims) {
            float to = std::clamp(glide.aim[axis], 0.f, range);
            at += (to - at) * (1 - std::exp(-dt * glide.pace));
            if (std::abs(to - at) < 0.5f) at = to;
            moves |= at != to;
        } else if (at != end) {
            speed += ((end - at) * spring - speed * damping) * dt;
            at += speed * dt;
            if (std::abs(end - at) < 0.5f && std::abs(speed) < stillBelow) at = end, speed = 0;
            moves |= at != end;
        } else {
            at += speed * dt;
            speed *= std::exp(-dt * friction);
            if (std::abs(speed) < stillBelow || range == 0) speed = 0;
            moves |= speed != 0;
        }
        view.move(axis, at);
    }
    return moves;
}
}  // namespace

Point scrolled(Obj list) {
    layoutNow();
    if (!list) return {};
    View view(*list.node());
    auto part = [&](int axis) {
        return view.range(axis) > 0 ? std::clamp(view.at(axis) / view.range(axis), 0.f, 1.f) : 0;
    };
    return view.content ? Point{part(0), part(1)} : Point();
}

void scrollTo(Obj list, Point part) {
    layoutNow();
    if (!list) return;
    View view(*list.node());
    if (!view.content) return;
    stop(*list.node());
    view.move(0, view.range(0) * std::clamp(part.x, 0.f, 1.f));
    view.move(1, view.range(1) * std::clamp(part.y, 0.f, 1.f));
}

void scrollTo(Obj list, Obj row, float seconds) {
    layoutNow();
    if (!list || !row) return;
    View view(*list.node());
    if (!view.content) return;
    // Measured within the list, which may be popping up and still be smaller.
    Point to = within(*list["Viewport"].node(), row.place()) - view.window->size * 0.5f - view.content->moved;
    if (seconds <= 0) {  // also while a finger holds the list
        stop(*list.node());
        view.content->moved = to * -1;
        return keepInRange(*list.node());
    }
    Glide& glide = glideOf(*list.node());
    glide.aims = true, glide.aim = to;
    glide.pace = 5 / seconds;
}

bool isList(const Node& node) { return node.control.style->acts == Acts::scroll; }

bool canScroll(Node& list, int axis) {
    View view(list);
    return view.content && view.range(axis) > 0;
}

bool catchScroll(Node& list) {
    Glide* glide = find(list);
    if (!glide) return false;
    bool fast = std::max(std::abs(glide->speed.x), std::abs(glide->speed.y)) > 100;
    *glide = {list.self, true};
    return fast;
}

void dragScroll(Node& list, Drag drag) {
    if (drag.phase == Drag::end) return releaseScroll(list);
    View view(list);
    Glide& glide = glideOf(list);
    glide.held = true;
    glide.aims = false;
    Point before = view.content->moved;
    for (int axis : {0, 1}) {
        float range = view.range(axis), at = view.at(axis), way = -drag.by[axis];
        if (range == 0) continue;
        float beyond = std::max(-at, at - range);
        if (beyond > 0 && (at < 0) == (way < 0))  // the further out, the harder it pulls
            way *= 0.5f * std::max(0.f, 1 - 2 * beyond / std::max(1.f, view.window->size[axis]));
        view.move(axis, at + way);
        glide.dragged[axis] += way;
    }
    if (!(view.content->moved == before)) list.control.tell(&Touch::changed);
}

void releaseScroll(Node& list) {
    if (Glide* glide = find(list)) glide->held = false;
}

void turnWheel(Node& list, Point by) {
    View view(list);
    Glide& glide = glideOf(list);
    Point turned{by.x, -by.y};
    if (!canScroll(list, 1) && !by.x) turned = {-by.y, 0};  // a wheel also turns what runs across
    for (int axis : {0, 1}) {
        if (!glide.aims) glide.aim[axis] = view.at(axis);
        glide.aim[axis] = std::clamp(glide.aim[axis] + turned[axis] * wheelStep, 0.f, view.range(axis));
    }
    glide.aims = true;
    glide.pace = 14;
}

void keepInRange(Node& list) {
    View view(list);
    if (!view.content || find(list)) return;
    for (int axis : {0, 1}) view.move(axis, std::clamp(view.at(axis), 0.f, view.range(axis)));
}

void moveScrolls(float seconds) {
    if (seconds <= 0) return;
    std::vector<Obj> moved;
    std::erase_if(gliding, [&](Glide& glide) {
        Node* list = glide.list.get();
        if (!list) return true;
        View view(*list);
        if (!view.content) return true;
        Point before = view.content->moved;
        follow(glide, seconds);
        float left = std::min(seconds, 0.1f);  // the spring needs small steps
        bool moves = true;
        for (; left > 0 && moves; left -= 1 / 60.f) moves = step(glide, view, std::min(left, 1 / 60.f));
        if (!(view.content->moved == before)) moved.push_back(*list);
        return !moves;
    });
    for (Obj list : moved)
        if (list) list.node()->control.tell(&Touch::changed);
}
