// Small things of every day: lamps, money, tools, food.
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
// The sign of this world. It is brightest in its middle.
Art lantern() {
    Shape body = moved(disc(0.66f, 0.56f), 0, 0);
    auto glow = [](Point p) {
        float out = std::hypot(p.x / 0.66f, p.y / 0.6f);
        return out < 0.55f ? mix(Tone("fff0a0"), Tone("ff9a2a"), out / 0.55f)
                           : mix(Tone("ff9a2a"), Tone("c4201a"), std::min(1.0f, (out - 0.55f) / 0.45f));
    };
    Art art(fine);
    art.paint(moved(ring(disc(0.1f), 0.05f), 0, -0.78f), shaded("ffd060", "a8601a", -0.9f, -0.7f))
        .paint(line({0, 0.64f}, {0, 0.84f}, 0.06f, 0.09f), shaded("ff8a4a", "e04a20", 0.64f, 0.9f))
        .paint(body, Paint(glow));
    for (float wide : {0.2f, 0.45f}) art.paint(both(body, ring(disc(wide, 0.6f), 0.025f)), "8a1c1890");
    return art.paint(moved(box(0.32f, 0.08f, 0.03f), 0, -0.57f), shaded("fff0a0", "e09a1a", -0.65f, -0.5f))
        .paint(moved(box(0.26f, 0.07f, 0.03f), 0, 0.57f), shaded("e0902a", "a8601a", 0.5f, 0.65f));
}
}  // namespace

void smallThings(Pictures& all) { all.emplace_back("🏮", lantern); }
