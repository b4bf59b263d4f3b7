// Small things of every day: lamps, money, tools, food.
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// The sign of this world. It is brightest in its middle.
Art lantern(bool burns) {
    Shape body = disc(0.66f, 0.56f);
    // The value out is 0 in the middle, 1 halfway and 2 at the left and right edge. The first half
    // blends core into middle, the second middle into rim. The cap at 1 holds the rim's tone for
    // points farther out.
    auto glow = [burns](Point p) {
        Tone core = burns ? "fff0a0" : "9a9caa", middle = burns ? "ff9a2a" : "70727e",
             rim = burns ? "c4201a" : "43444e";
        float out = 2 * std::hypot(p.x / 0.66f, p.y / 0.6f);
        return out < 1 ? mix(core, middle, out) : mix(middle, rim, std::min(1.0f, out - 1));
    };
    Tone light = burns ? "fff0a0" : "a8aab8", metal = burns ? "e09a1a" : "6a6c78", dark = burns ? "a8601a" : "4a4c56";
    Art art(fine);
    art.paint(moved(ring(disc(0.1f), 0.05f), 0, -0.78f), shaded(metal, dark, -0.9f, -0.7f))
        .paint(line({0, 0.64f}, {0, 0.8f}, 0.06f, 0.09f), burns ? "f06a34" : "5a5c68")
        .paint(body, Paint(glow));
    // The ribs are ellipses 0.6 high in a body of 0.56, so the cut makes them run off at top and
    // bottom. The caps painted next cover those ends.
    for (float wide : {0.2f, 0.45f})
        art.paint(both(body, ring(disc(wide, 0.6f), 0.025f)), burns ? "8a1c1890" : "2c2e3890");
    return art.paint(moved(box(0.32f, 0.08f, 0.03f), 0, -0.57f), shaded(light, metal, -0.65f, -0.5f))
        .paint(moved(box(0.26f, 0.07f, 0.03f), 0, 0.57f), shaded(metal, dark, 0.5f, 0.65f));
}

// Nothing but a thread of smoke is left of its light.
Art lanternOut() {
    // The unlit lantern is shrunk and lowered to make room for the smoke: its hoop's centre comes
    // to -0.78 * 0.78 + 0.2 = -0.41, and the smoke starts at -0.44. Both curves share a point and
    // the width 0.045 there.
    return Art(fine)
        .picture(lantern(false), {.y = 0.2f, .size = 0.78f})
        .paint(either(curve({0, -0.44f}, {0.24f, -0.56f}, {0.02f, -0.66f}, 0.03f, 0.045f),
                      curve({0.02f, -0.66f}, {-0.2f, -0.76f}, {0.06f, -0.88f}, 0.045f, 0.02f)),
               shaded("d0d4e000", "c8ccd8", -0.9f, -0.5f));
}
}  // namespace

void smallThings(Pictures& all) {
    all.emplace_back("🏮", [] { return lantern(true); });
    all.emplace_back("LanternOut", lanternOut);
}
