#include "engine/ui/paint.hpp"

#include <algorithm>
#include <cmath>

#include "engine/scene/clock.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/layers.hpp"

namespace {
constexpr float overhang = 200;  // how far plaques, badges and shadows may stand out of a control: what is further
                                 // outside of a scroll view than that isn't even visited

// Real time for what moves slowly: it goes on in some 30 steps a second. So on a page at rest every other frame is
// equal to the one before it, and equal ones aren't drawn. Frames are never quite even, so a step may come a little
// early.
constexpr double calmStep = 1.7 / 60;
double calmTime = 0;

constexpr float pressDepth = 16;  // a flat control shrinks by this under the finger; one with a lip sinks into it

bool overlap(const Rect& a, const Rect& b) {
    return a.x < b.right() && b.x < a.right() && a.y < b.bottom() && b.y < a.bottom();
}

// What can't be used is quiet: the ground shines through it, while its contour and its words stay clear.
Color greyed(Color c) {
    uint8_t light = uint8_t((c.r * 3 + c.g * 6 + c.b) / 10);
    return Color{light, light, light, c.a}.faded(0.4f);
}

Box greyed(Box box) {
    for (Color* color : {&box.fill.top, &box.fill.bottom, &box.rimFill.top, &box.rimFill.bottom, &box.lipFill.top,
                         &box.lipFill.bottom, &box.glowColor})
        *color = greyed(*color);
    box.gloss = 0;
    return box;
}

// Dark letters without an outline stand on a light ground. Colours that the game sets there, such as a bright green
// number, are darkened until they can be read.
Color readable(Color chosen, const Letters& around) {
    auto light = [](Color c) { return (0.21f * c.r * c.r + 0.72f * c.g * c.g + 0.07f * c.b * c.b) / (255 * 255); };
    constexpr float most = 0.13f;
    if (around.outline.a || light(around.color.top) > 0.25f || light(chosen) <= most) return chosen;
    return mix({0, 0, 0, chosen.a}, chosen, std::sqrt(most / light(chosen)));
}

// The rectangle that remains when a bar or a picture shows only a part.
Rect shown(Rect r, Side from, float amount) {
    amount = std::clamp(amount, 0.f, 1.f);
    switch (from) {
        case Side::left:
            return {r.x, r.y, r.w * amount, r.h};
        case Side::right:
            return {r.x + r.w * (1 - amount), r.y, r.w * amount, r.h};
        case Side::top:
            return {r.x, r.y, r.w, r.h * amount};
        case Side::bottom:
            return {r.x, r.y + r.h * (1 - amount), r.w, r.h * amount};
    }
    return r;
}

class Painter {
public:
    explicit Painter(Batch& batch) : batch(batch) {}

    // Its parents move, scale, turn and fade it as usual, but don't cut it.
    void layer(Node& node) {
        std::vector<Node*> above;
        for (Node* parent = node.parent; parent; parent = parent->parent) above.push_back(parent);
        Point origin;
        int placed = 0;
        for (auto parent = above.rbegin(); parent != above.rend(); ++parent) {
            const Control& c = (*parent)->control;
            Rect rect = place(c, origin);
            placed += transform(c, rect);
            origin = rect.corner();
        }
        paint(node, origin, nullptr, false, false);
        while (placed--) batch.endPlace();
    }

private:
    static Rect place(const Control& c, Point origin) {
        Point corner = origin + c.at + c.moved;
        return {corner.x, corner.y, c.size.x, c.size.y};
    }
    bool transform(const Control& c, const Rect& rect) {
        float alpha = c.alpha * c.style->alpha, scale = c.scale;
        if (c.pressed && !c.style->box.lip) scale *= 1 - c.pressed * pressDepth / std::max({60.f, rect.w, rect.h});
        float turn = c.turn, time = float(calmTime);
        if (c.style->moves == Moves::rocks) turn += 4 * std::sin(time * 1.3f + c.at.x);
        if (c.style->moves == Moves::turns) turn += time * 6;
        if (alpha >= 1 && scale == 1 && turn == 0) return false;
        batch.place(rect.middle(), scale, turn, alpha);
        return true;
    }

    void paint(Node& node, Point origin, const Rect* window, bool grey, bool waits) {
        Control& c = node.control;
        const Style& style = *c.style;
        if (!node.active || c.alpha * style.alpha <= 0 || c.scale == 0) return;
        Rect rect = place(c, origin);
        if (window && !overlap(rect.grown(overhang), *window)) return;
        // A control that is busy for long turns only its buttons grey.
        constexpr double shortWait = 0.5;
        waits |= c.busy && frameTime.at(Clock::real) - c.busySince > shortWait;
        grey |= c.grey || c.inert || (waits && style.yields);
        bool placed = transform(c, rect);
        float sunken = c.pressed * style.box.lip * 0.75f;
        rect.y += sunken, rect.h -= sunken;
        own(node, rect, grey, sunken);
        if (style.clips) batch.clip(rect);
        bool written = style.acts == Acts::field && !c.words.empty();
        for (auto& child : node.children)
            if (!child->control.order && (!written || child->name != "Hint"))
                paint(*child, rect.corner(), style.clips ? &rect : window, grey, waits);
        if (style.clips) batch.endClip();
        if (placed) batch.endPlace();
    }

    void own(const Node& node, Rect rect, bool grey, float sunken) {
        const Control& c = node.control;
        const Style& style = *c.style;
        Box box = c.dress ? c.dress->box : style.box;
        if (grey) box = greyed(box);
        box.lip -= sunken;
        Rect part = shown(rect, style.from, c.amount);
        if (part.w <= 0 || part.h <= 0) return;
        if (box.fill.seen() || box.edge || box.rim || box.glow || box.shadow) {
            // A bar that is shorter than its round ends is cut, or it would stand out of its trough's corners.
            float least = 2 * box.radius / (style.from < Side::top ? rect.w : rect.h);
            bool cut = c.amount < std::min(least, 1.f);
            if (cut) batch.clip(part);
            batch.box(cut ? shown(rect, style.from, least) : part, box);
            if (cut) batch.endClip();
        }
        if (c.picture)
            style.falling ? falling(c, rect) : style.runs == Point() ? picture(c, rect, grey) : running(c, rect);
        if (style.acts == Acts::field)
            written(node, rect);
        else if (c.lines)
            words(c, rect);
    }

    // The one of several pictures, or the cell of one picture, that is shown now.
    struct Frame {
        Picture picture;
        Rect part{0, 0, 1, 1};
    };
    static Frame frameOf(const Control& c) {
        const Style& style = *c.style;
        int columns = style.cells[0], rows = style.cells[1], count = style.frameCount();
        if (count == 1) return {c.blink && blinks(frameTime.at(Clock::real)) ? c.blink : c.picture};
        int time = int(std::floor(std::fmod(frameTime.at(Clock::real) * style.pace, count)));
        int i = c.frame ? std::clamp(*c.frame, 0, count - 1) : (time + count) % count;
        if (!style.frames.empty()) return {style.frames[size_t(i)]};
        float w = 1 / float(columns), h = 1 / float(rows);
        return {c.picture, {float(i % columns) * w, float(i / columns) * h, w, h}};
    }

    // As large as fits, in its own proportions.
    void picture(const Control& c, Rect rect, bool grey) {
        auto [seen, cell] = frameOf(c);
        Point natural = sizeOf(seen);
        natural = {natural.x * cell.w, natural.y * cell.h};
        float across = rect.w / natural.x, down = rect.h / natural.y;
        float scale = c.style->covers ? std::max(across, down) : std::min(across, down);
        float w = natural.x * scale, h = natural.y * scale;
        Rect whole{rect.x + (rect.w - w) / 2, rect.y + (rect.h - h) / 2, w, h};
        Image image{
            .tint = c.color.value_or(c.style->tint), .mirrored = c.style->mirrored, .grey = grey, .instead = seen};
        if (c.style->covers) {
            image.part = {(rect.x - whole.x) / w, (rect.y - whole.y) / h, rect.w / w, rect.h / h};
            whole = rect;
        }
        if (c.style->moves == Moves::breathes) {  // on its feet
            float taller = h * 0.02f * std::sin(float(calmTime) * 2.2f + c.at.x);
            whole.y -= taller, whole.h += taller;
        }
        if (c.amount < 1) {
            image.part = shown({0, 0, 1, 1}, c.style->from, c.amount);
            whole = shown(whole, c.style->from, c.amount);
        }
        Rect& part = image.part;
        part = {cell.x + part.x * cell.w, cell.y + part.y * cell.h, part.w * cell.w, part.h * cell.h};
        c.seen = batch.image(whole, c.seen ? c.seen : seen, image);
    }

    // Fills the control with copies side by side, each as high as the control.
    void running(const Control& c, Rect rect) {
        Point natural = sizeOf(c.picture), runs = c.style->runs;
        float w = natural.x * rect.h / natural.y, h = rect.h;
        auto gone = [](float speed) {
            double way = calmTime * speed;
            return float(way - std::floor(way));
        };
        batch.clip(rect);
        for (float y = rect.y - gone(runs.y) * h; y < rect.bottom(); y += h)
            for (float x = rect.x - gone(runs.x) * w; x < rect.right(); x += w)
                batch.image({x, y, w, h}, c.picture, {.tint = c.color.value_or(c.style->tint)});
        batch.endClip();
    }

    // Each copy has its own place, size and speed; slow ones sway and turn.
    void falling(const Control& c, Rect rect) {
        const Style& style = *c.style;
        constexpr float drifting = 100;  // at most; what falls faster would falter
        bool calm = !style.waits && std::abs(style.fallSpeed) <= drifting;
        float time = float(calm ? calmTime : frameTime.at(style.waits ? Clock::game : Clock::real));
        float slow = style.fallSpeed < 600;
        Point natural = sizeOf(c.picture);
        for (int i = 0; i < style.falling; i++) {
            auto chance = [i](float by) { return std::fmod(float(i + 1) * by, 1.f); };
            float size = 0.3f + 0.4f * chance(0.7548f), w = natural.x * size, h = natural.y * size;
            float way = chance(0.5698f) * (rect.h + h) + time * style.fallSpeed * (0.7f + 0.6f * chance(0.3247f));
            way -= std::floor(way / (rect.h + h)) * (rect.h + h);  // below 0, it rises
            float sway = slow * std::sin(time * (0.6f + chance(0.4142f)) + float(i)) * 60;
            batch.image({rect.x + chance(0.618f) * rect.w + sway - w / 2, rect.y + way - h, w, h}, c.picture,
                        {.tint = style.tint, .turn = slow * (time * 40 * (chance(0.2f) - 0.5f) + float(i * 50))});
        }
    }

    void words(const Control& c, Rect rect) {
        const Style& style = *c.style;
        Point room = rect.size() - style.before - style.after, size{c.lines->width, c.lines->height};
        float small = style.fit && size.x > room.x ? std::max(0.f, room.x / size.x) : 1;
        float above = style.lines ? 0 : (room.y - size.y * small - style.box.lip) / 2;
        runs(c, rect.corner() + style.before + Point{(room.x - size.x * small) * style.align, above}, small);
    }

    void runs(const Control& c, Point from, float small) {
        std::string all = shownWords(c);
        if (c.amount < 1) {
            auto end = size_t(c.amount * float(all.size()));
            while ((all[end] & 0xC0) == 0x80) end++;  // within a sign
            all.resize(end);
        }
        Letters letters = c.style->letters;
        for (auto& run : c.lines->runs) {
            if (run.from >= all.size()) break;
            letters.size = run.size * small;
            auto color = run.color ? run.color : c.color;
            letters.color = color ? Fill(readable(*color, c.style->letters)) : c.style->letters.color;
            batch.text(from + run.left * small, std::string_view(all).substr(run.from, run.length), letters);
        }
    }

    // What the player writes, cut to its field.
    void written(const Node& field, Rect rect) {
        const Control& c = field.control;
        const Style& style = *c.style;
        Point from = rect.corner() + wordsIn(field), room = rect.size() - style.before - style.after;
        batch.clip({rect.x + style.before.x, rect.y + style.before.y, room.x, room.y});
        if (c.lines) runs(c, from, 1);
        auto caret = caretOf(field);
        if (caret && std::fmod(frameTime.at(Clock::real), 1) < 0.6) {
            Point at = from + *caret;
            batch.box({at.x, at.y - style.letters.size / 2, caretWidth, style.letters.size},
                      {.fill = style.letters.color});
        }
        batch.endClip();
    }

    Batch& batch;
};
}  // namespace

void paint(Batch& batch) {
    double now = frameTime.at(Clock::real);
    if (std::abs(now - calmTime) > calmStep) calmTime = now;
    for (auto& layer : layers()) Painter(batch).layer(*layer.node);
}
