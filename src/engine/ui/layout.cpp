// Four sweeps: how much room everything wants across (upwards), what it gets (downwards), then the same for heights,
// since the height of a text follows from its width. Both directions share their code: axis 0 is x, 1 is y.
#include "engine/ui/layout.hpp"

#include <algorithm>
#include <numeric>

#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/scroll.hpp"
#include "engine/ui/values.hpp"
#include "engine/ui/words.hpp"

namespace {
// The visible children that take part in the flow.
template <class Do>
void eachInFlow(Node& node, Do&& visit) {
    for (auto& child : node.children)
        if (child->active && child->control.style->inFlow) visit(*child);
}

bool runsAlong(const Control& c, int axis) { return c.style->flow == (axis ? Flow::col : Flow::row); }

// The size that the game or the template has set, or that a picture takes from its other side.
float fixedSize(const Control& c, int axis) {
    if (c.wanted[axis] >= 0) return c.wanted[axis];
    if (c.style->size[axis] >= 0) return c.style->size[axis];
    float other = std::max(c.wanted[!axis], c.style->size[!axis]);
    if (!c.picture || other < 0) return Style::natural;
    Point picture = sizeOf(c.picture);
    return other * picture[axis] / picture[!axis];
}

float padding(const Control& c, int axis) { return c.style->before[axis] + c.style->after[axis]; }

int columns(Node& grid) {
    const Control& c = grid.control;
    if (c.style->cols > 0) return c.style->cols;
    float widest = 1, room = c.size[0] - padding(c, 0);
    eachInFlow(grid, [&](Node& child) { widest = std::max(widest, child.control.natural[0]); });
    return std::max(1, int((room + c.style->gap) / (widest + c.style->gap)));
}

float wordsSize(Control& c, int axis) {
    if (c.words.empty()) return 0;
    if (!c.lines) c.lines = std::make_unique<Lines>(breakWords(shownWords(c), *c.style));
    bool isField = c.style->acts == Acts::field;  // which doesn't grow with what is written
    if (axis == 0) return isField ? 0 : c.lines->natural;
    float room = c.size.x - padding(c, 0);
    bool fits = c.style->fit || (isField && !c.style->lines) || c.lines->natural <= room + 0.5f;
    if (float wanted = fits ? endless : room; wanted != c.lines->room)
        *c.lines = breakWords(shownWords(c), *c.style, wanted);
    return isField ? 0 : c.lines->height;
}

using Sizes = std::vector<float>;  // of the children in the flow

// One after the other, with gaps between them.
float total(const Sizes& sizes, float gap) {
    return std::accumulate(sizes.begin(), sizes.end(), gap * float(sizes.empty() ? 0 : sizes.size() - 1));
}

// Each row of a grid is as high as its highest child.
Sizes rowHeights(const Sizes& heights, int columns) {
    Sizes rows((heights.size() + columns - 1) / columns);
    for (size_t i = 0; i < heights.size(); i++) rows[i / columns] = std::max(rows[i / columns], heights[i]);
    return rows;
}

// As large as all that it holds, if its children have the sizes that `sizeOfChild` gives.
float contentSize(Node& node, int axis, float (*sizeOfChild)(Node&, int axis)) {
    Control& c = node.control;
    Sizes sizes;
    sizes.reserve(node.children.size());
    for (auto& child : node.children) {
        if (!child->active) continue;
        float size = sizeOfChild(*child, axis);
        if (child->control.style->inFlow || (axis == 1 && child->control.style->scrolls)) sizes.push_back(size);
    }
    float gap = c.style->gap, content = sizes.empty() ? 0 : std::ranges::max(sizes);
    if (runsAlong(c, axis))
        content = total(sizes, gap);
    else if (c.style->flow == Flow::grid)
        content = total(axis ? rowHeights(sizes, columns(node)) : Sizes(std::max(1, c.style->cols), content), gap);
    content = std::max(content, wordsSize(c, axis));
    if (c.picture) content = std::max(content, sizeOf(c.picture)[axis]);
    return content + padding(c, axis);
}

float measure(Node& node, int axis) {
    Control& c = node.control;
    if (!c.stale[axis]) return c.natural[axis];
    float content = contentSize(node, axis, measure), fixed = fixedSize(c, axis);
    return c.natural[axis] = fixed >= 0 ? fixed : content;
}

Sizes naturalSizes(Node& node, int axis) {
    Sizes sizes;
    sizes.reserve(node.children.size());
    eachInFlow(node, [&](Node& child) { sizes.push_back(child.control.natural[axis]); });
    return sizes;
}

// The size that remains when the lists in it have no room at all, since they can be scrolled.
float sizeWithoutLists(Node& node, int axis) {
    if (float fixed = fixedSize(node.control, axis); fixed >= 0) return fixed;
    return node.control.style->acts == Acts::scroll ? 0 : contentSize(node, axis, sizeWithoutLists);
}

bool arrange(Node& node, int axis, float size);

bool put(Node& child, int axis, float at, float size) {
    Control& c = child.control;
    c.at[axis] = at + c.style->shift[axis];
    return arrange(child, axis, size);
}

// Within [from, from + room]: fixed sizes are centred, everything else fills.
bool putAcross(Node& child, int axis, float from, float room) {
    float fixed = fixedSize(child.control, axis), size = fixed >= 0 ? fixed : room;
    return put(child, axis, from + (room - size) / 2, size);
}

// Takes the missing room from lists, or from all without a fixed size where there are none.
void shrink(Node& node, int axis, float missing, Sizes& sizes) {
    Sizes spare;
    if (axis == 1)
        eachInFlow(node, [&](Node& child) { spare.push_back(child.control.natural[1] - sizeWithoutLists(child, 1)); });
    if (total(spare, 0) <= 0) {
        spare.clear();
        eachInFlow(node, [&](Node& child) {
            spare.push_back(fixedSize(child.control, axis) < 0 ? child.control.natural[axis] : 0);
        });
    }
    float part = std::min(1.f, missing / std::max(1.f, total(spare, 0)));
    for (size_t i = 0; i < sizes.size(); i++) sizes[i] -= part * spare[i];
}

// Shares the free room among those that grow. They become equal (by their weight), except where one needs more for its
// content. False: none grows.
bool grow(Node& node, int axis, float room, Sizes& sizes) {
    float share = endless;
    for (float before = 0; share != before;) {
        before = share;
        float pool = room, weight = 0;
        eachInFlow(node, [&](Node& child) {
            const Control& c = child.control;
            if (c.style->grow > 0 && c.natural[axis] <= share * c.style->grow)
                pool += c.natural[axis], weight += c.style->grow;
        });
        if (weight == 0) return false;
        share = pool / weight;
    }
    auto size = sizes.begin();
    eachInFlow(node, [&](Node& child) { *size = std::max(*size, share * child.control.style->grow), ++size; });
    return true;
}

// One after the other.
bool putAlong(Node& node, int axis, float from, float room) {
    const Style& style = *node.control.style;
    Sizes sizes = naturalSizes(node, axis);
    float left = room - total(sizes, style.gap);
    if (left < 0) shrink(node, axis, -left, sizes);
    if (left > 0 && !grow(node, axis, left, sizes)) from += left * style.pack;
    bool changed = false;
    auto size = sizes.begin();
    eachInFlow(node, [&](Node& child) {
        changed |= put(child, axis, from, *size);
        from += *size++ + style.gap;
    });
    return changed;
}

bool putInGrid(Node& node, int axis, float from, float room) {
    int count = columns(node), i = 0;
    float gap = node.control.style->gap;
    bool changed = false;
    if (axis == 0) {
        float width = (room - gap * (count - 1)) / count;
        int all = 0;
        eachInFlow(node, [&](Node&) { all++; });
        eachInFlow(node, [&](Node& child) {
            int missing = std::max(0, count - (all - i / count * count));  // in its row, if that is the last one
            float column = float(i++ % count) + float(missing) * node.control.style->pack;
            changed |= putAcross(child, 0, from + column * (width + gap), width);
        });
        return changed;
    }
    Sizes heights = rowHeights(naturalSizes(node, 1), count);
    eachInFlow(node, [&](Node& child) {
        if (i && i % count == 0) from += heights[i / count - 1] + gap;
        changed |= putAcross(child, 1, from, heights[i++ / count]);
    });
    return changed;
}

// Gives the control its size and its children their places. True: heights below may have changed with the widths.
bool arrange(Node& node, int axis, float size) {
    Control& c = node.control;
    if (!c.stale[axis] && c.size[axis] == size) return false;
    bool changed = c.size[axis] != size;
    c.size[axis] = size;
    c.stale[axis] = false;
    const Style& style = *c.style;
    float from = style.before[axis], room = size - padding(c, axis);
    if (runsAlong(c, axis))
        changed |= putAlong(node, axis, from, room);
    else if (style.flow == Flow::grid)
        changed |= putInGrid(node, axis, from, room);
    else
        eachInFlow(node, [&](Node& child) { changed |= putAcross(child, axis, from, room); });
    for (auto& child : node.children) {
        const Control& other = child->control;
        if (!child->active || other.style->inFlow) continue;
        float fixed = fixedSize(other, axis);
        float own = fixed >= 0 ? fixed : other.style->fills[axis] ? size : other.natural[axis];
        if (other.style->scrolls) own = std::max(own, size);  // so that a short list may gather in the middle
        float part = other.style->slides && axis == 0 ? valuePart(c) : other.style->at[axis];
        changed |= put(*child, axis, (size - own) * part, own);
    }
    if (axis == 0 && changed) c.stale[1] = true;
    if (axis == 1 && style.acts == Acts::scroll) keepInRange(node);
    return changed;
}
}  // namespace

void layoutNow() {
    for (auto& root : top().children)
        for (int axis : {0, 1})
            if (root->active) measure(*root, axis), arrange(*root, axis, canvas[axis]);
}

Point naturalSize(Node& node) {
    layoutNow();
    return {contentSize(node, 0, measure), contentSize(node, 1, measure)};
}

void changed(Node& node) {
    node.control.stale[0] = node.control.stale[1] = true;
    // Above a marked one all are marked, or it is hidden and marked again when it is shown.
    for (Node* above = node.parent; above && !(above->control.stale[0] && above->control.stale[1]);
         above = above->parent)
        above->control.stale[0] = above->control.stale[1] = true;
}
