/*
 * Carries out a tap on a control and turns the back key into a tap on a way out. What a closing
 * button closes is not stored here: climbing its parents finds it whenever it is asked for. A tap
 * runs the control's built-in habit first, then the game's handler or, without one, the closing.
 * The back key gathers candidates from the front layer to the rear and stops at the first that
 * settles it.
 */
#include "engine/ui/taps.hpp"

#include <vector>

#include "engine/core/contains.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/values.hpp"

namespace {
// Ends at the control itself if that pops up. Otherwise it climbs, at the furthest to a child of
// top() or to a root without a parent.
Node& closedBy(Node& way) {
    Node* closed = &way;
    while (!closed->control.style->popsUp && closed->parent && closed->parent != &top()) closed = closed->parent;
    return *closed;
}

void seekPanels(Node& node, const Node& window, std::vector<Obj>& panels) {
    // Two buttons for one panel add it once, and the window itself is left out.
    if (node.control.style->closes)
        if (Node& closed = closedBy(node); &closed != &window && !contains(panels, Obj(closed)))
            panels.push_back(closed);
    for (auto& child : node.children) seekPanels(*child, window, panels);
}

// Finds all that may take the back key, topmost first. A hidden closing button counts while its panel is visible.
void seekWays(Node& node, std::vector<Node*>& ways) {
    for (size_t i = node.children.size(); i-- > 0;)
        if (Node& child = *node.children[i]; !child.control.order) seekWays(child, ways);
    const Control& c = node.control;
    if (c.style->closes ? visible(closedBy(node)) : c.isHeard(&Touch::back) && visible(node)) ways.push_back(&node);
}
}  // namespace

Obj panelAround(Obj control) { return control ? Obj(closedBy(*control.node())) : control; }
void closeAround(Obj control) {
    if (Node* node = control.node(); node && node->control.style->closes) Obj(closedBy(*node)).hide();
}

std::vector<Obj> panelsOf(Obj window) {
    std::vector<Obj> panels;
    if (window) seekPanels(*window.node(), *window.node(), panels);
    return panels;
}

void answer(Node& tapped, Point at, bool folded) {
    if (heardTap && !tapped.control.style->silent) heardTap();
    // The habit may destroy the control. The Obj then tests false, so `tapped` isn't read again.
    Obj answering = tapped;
    if (auto act = habitOf(tapped).tapped; act && !folded) act(tapped, at);
    if (answering && tapped.control.isHeard(&Touch::tapped))
        tapped.control.tell(&Touch::tapped);
    else
        closeAround(answering);
    if (answeredTap) answeredTap(answering);
}

// Does the same as a tap on the topmost closing button: nothing while that is busy or not yet shown.
bool goBack() {
    if (foldChoice()) return true;
    std::vector<Node*> ways;
    auto all = layers();
    for (auto layer = all.rbegin(); layer != all.rend(); ++layer) seekWays(*layer->node, ways);
    for (Node* way : ways) {
        if (!way->control.style->closes) {
            if (!isInert(way)) way->control.tell(&Touch::back);
            return true;
        }
        // Another button may stand in for a hidden one, if it closes the same panel and can be
        // seen.
        auto leadsOut = [closed = &closedBy(*way)](Node* other) {
            return other->control.style->closes && &closedBy(*other) == closed && visible(*other);
        };
        auto* shown = itemThat(ways, leadsOut);
        if (!shown) return true;
        auto spot = freeSpot(**shown);
        if (!spot) continue;  // it is covered by something that can't be closed
        if (!isInert(*shown)) answer(**shown, *spot);
        return true;
    }
    return false;
}
