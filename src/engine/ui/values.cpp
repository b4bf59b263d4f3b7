/*
 * Keeps the values of toggles, sliders and choices in range, shows them through child controls
 * found by name, and turns touches into values. `setValue` stores and shows; touches go through
 * `change`, which also tells the handler. A choice opens and folds by switching its Options child
 * on and off, and `openChoice` remembers which one is open.
 */
#include "engine/ui/values.hpp"

#include <algorithm>
#include <cmath>

#include "engine/scene/node.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/place.hpp"

namespace {
constexpr int aboveAll = 10000;
// Becomes null by itself if the choice is destroyed while open.
Weak<Node> openChoice;

void change(Node& node, float value) {
    float before = node.control.value;
    setValue(node, value);
    // Compares after `setValue`: a value that was clamped or rounded back to the old one isn't
    // reported.
    if (node.control.value != before) node.control.tell(&Touch::changed);
}
}  // namespace

// A toggle shows its child "On" or "Off"; a slider fills "Fill" and moves what `slides`; a choice writes the chosen one
// of its "Options" into "Label".
void setValue(Node& node, float value) {
    Control& c = node.control;
    const Style& style = *c.style;
    Obj ui = node, options = ui.find("Options");
    if (style.acts == Acts::slider) {
        if (style.step > 0) value = style.least + std::round((value - style.least) / style.step) * style.step;
        // Comes after the rounding, which can pass the end: from 0 to 10 in steps of 4, 10 becomes
        // 12 and then 10 again. `least` may be above `most`, while clamp needs its bounds in
        // order.
        c.value = std::clamp(value, std::min(style.least, style.most), std::max(style.least, style.most));
        ui.find("Fill").amount(valuePart(c));
    } else if (style.acts == Acts::choice) {
        c.value = float(std::clamp(int(value), 0, std::max(0, options.count() - 1)));
        ui.find("Label").text(options.child(int(c.value)).words());
    } else {
        c.value = value != 0;
        ui.find("On").show(c.value != 0);
        ui.find("Off").show(c.value == 0);
    }
    changed(node);
}

float valuePart(const Control& c) {
    float way = c.style->most - c.style->least;
    return way ? (c.value - c.style->least) / way : 0;
}

void tapValue(Node& node, Point) {
    if (node.control.style->acts == Acts::toggle) return change(node, node.control.value == 0);
    Node* options = node.find("Options");
    if (!options) return;
    openChoice = node.self;
    setActive(*options, true);
    setOrder(*options, aboveAll);
}

void slideValue(Node& node, Drag drag) {
    const Style& style = *node.control.style;
    float knob = 0;
    for (auto& child : node.children)
        if (child->control.style->slides) knob = child->control.size.x;
    // The middle of the knob follows the finger. With width 200, knob 40 and the finger at 100,
    // (100 - 20) / 160 gives 0.5.
    float part = (within(node, drag.at).x - knob / 2) / std::max(1.f, node.control.size.x - knob);
    change(node, style.least + (style.most - style.least) * std::clamp(part, 0.f, 1.f));
}

bool isOffered(const Node& node) {
    return openChoice.get() && node.parent && node.parent == openChoice.get()->find("Options");
}

bool closeChoice(const Node* tapped) {
    Node* node = openChoice.get();
    // Forgotten first, and the list folded, before `change` runs the handler, which may open a
    // choice again.
    openChoice = {};
    Node* options = node ? node->find("Options") : nullptr;
    if (!options) return false;
    setOrder(*options, std::nullopt);
    setActive(*options, false);
    for (size_t i = 0; i < options->children.size(); i++)
        if (options->children[i].get() == tapped) return change(*node, float(i)), false;
    return node == tapped;
}

bool foldChoice() {
    bool seen = openChoice.get() && visible(*openChoice.get());
    closeChoice(nullptr);
    return seen;
}
