/*
 * Finds controls that answer a tap although something else is painted over them.
 * RandomPlayer::act() picks a point and builds a Cover for it before the tap can change the
 * windows, then sends press and release. Meanwhile the answeredTap hook, set by the constructor,
 * asks that Cover about the control that answered and notes both names if it was hidden. The Cover
 * and the notes are static, so there should be one player at a time, and unseen() empties the
 * notes as it returns them.
 */
#pragma once
// A player who taps at random, and sometimes uses the back key. SEEDS=100 plays with a hundred of them.

#include "engine/core/contains.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/place.hpp"
#include "engine/ui/taps.hpp"
#include "foundation/random.hpp"
#include "tests/flow/lobby.hpp"

// What covers a point of the canvas, and all that is painted over it.
class Cover {
public:
    explicit Cover(Point at) : at(at) {
        for (Layer layer : layers()) paint(*layer.node);
        // A tap on a picture may rightly be answered by the control that holds it, so the parents
        // don't count as hidden.
        for (Node* node = covers.node(); node; node = node->parent) seen.emplace_back(*node);
    }
    bool hides(Obj control) const {
        if (!control.node() || !covers.node() || contains(seen, control)) return false;
        bool isMark = covers.node()->control.picture && covers.size().x < control.size().x;
        if (isMark) return false;
        return isOn(*covers.node(), control.place());  // otherwise the tap was just outside its edge
    }
    Obj covers;

private:
    static bool isOn(const Node& node, Point at) {
        return Rect{0, 0, node.control.size.x, node.control.size.y}.has(within(node, at));
    }
    void paint(Node& node, float above = 1) {
        const Control& c = node.control;
        // Multiplies down the tree: two layers of 0.95 give 0.9025, which still covers, and a
        // third doesn't.
        float alpha = above * c.alpha * c.style->alpha;
        if (!node.active || alpha <= 0 || c.scale == 0) return;
        const Fill& fill = c.style->box.fill;
        // Leaves, rain and turning rays hide nothing.
        bool isPicture = c.picture && !c.style->falling && c.style->moves != Moves::turns;
        bool isOpaque = alpha > 0.9f && (isPicture || (fill.top.a > 200 && fill.bottom.a > 200));
        // Whatever was painted before now lies below this node, so the list starts anew with it.
        if (isOpaque && isOn(node, at)) covers = node, seen.clear();
        seen.emplace_back(node);
        if (c.style->clips && !isOn(node, at)) return;
        for (auto& child : node.children)
            if (!child->control.order) paint(*child, alpha);
    }
    Point at;
    std::vector<Obj> seen;
};

class RandomPlayer {
public:
    explicit RandomPlayer(int seed) {
        random.seed(uint32_t(seed));
        answeredTap = [](Obj control) {
            if (last && last->hides(control)) pressed += join(nameOf(control), " below ", nameOf(last->covers), "; ");
        };
    }
    ~RandomPlayer() { answeredTap = {}; }
    RandomPlayer(const RandomPlayer&) = delete;

    void act() {
        // One turn in eight, when below(8) gives 0, is the back key.
        if (!random.below(8)) return void(handle({.kind = Input::keyDown, .key = Key::back}));
        Point at{float(random.below(int(canvas.x))), float(random.below(int(canvas.y)))};
        last = std::make_unique<Cover>(at);
        handle({.kind = Input::press, .at = at});
        handle({.kind = Input::release, .at = at});
        last.reset();
    }
    static std::string unseen() { return std::exchange(pressed, {}); }  // what was pressed below something else

    static int seeds() {
        const char* count = getenv("SEEDS");
        return count ? std::atoi(count) : 1;
    }

private:
    static std::string nameOf(Obj control) {
        std::string path;
        for (; control; control = control.parent()) path = join(control.name(), path.empty() ? "" : "/", path);
        return path;
    }
    Random random;
    inline static std::unique_ptr<Cover> last;
    inline static std::string pressed;
};
