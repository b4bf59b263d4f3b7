// Whirlwinds of sand and air.
#include <algorithm>
#include <cmath>
#include <optional>

#include "content/pictures/fight.hpp"
#include "engine/core/angle.hpp"

namespace {
// A funnel around which a band winds up, a quarter turn further in each of four pictures. One sees monsters through it,
// unless it is solid, for a card.
Art funnel(Material of, int quarter, bool solid = false) {
    Tone wind = of.light, edge = of.dark;
    constexpr float mouth = -0.72f, foot = 0.86f, flat = 0.2f;  // flat: how much of each round one sees from above
    auto wide = [](float up) { return 0.1f + 0.7f * up * up; };
    auto middle = [](float up) { return 0.06f * std::sin(8 * up); };
    // The band where the funnel's near or far side shows; clear beside it.
    auto winding = [=](Point p, bool near) -> std::optional<float> {
        float above = 1, below = 0;
        for (int i = 0; i < 12; i++) {
            float up = (above + below) / 2, aside = (p.x - middle(up)) / wide(up);
            float hangs = flat * wide(up) * std::sqrt(std::max(0.0f, 1 - aside * aside));
            (foot + (mouth - foot) * up + (near ? hangs : -hangs) > p.y ? below : above) = up;
        }
        float aside = (p.x - middle(above)) / wide(above);
        if (above < 0.001f || above > 0.999f || std::abs(aside) >= 1) return {};
        float way = std::asin(aside) / fullTurn;
        return std::fmod(5 * std::sqrt(above) + (near ? way : 0.5f - way) + 2 - 0.25f * float(quarter), 1.0f);
    };
    auto band = [=](bool near, Paint of) {
        return [=](Point p) -> Color {
            auto part = winding(p, near);
            return part && *part < 0.5f ? of(p) : transparent;
        };
    };
    auto body = [=](Point p) -> Color {
        return winding(p, true) ? mix(wind, edge, 0.6f).faded(solid ? 1 : 0.2f) : transparent;
    };
    Paint lit = [=](Point p) { return mix(mix(wind, white, 0.75f), wind, std::clamp(p.x + 0.5f, 0.0f, 1.0f)); };
    Shape round = moved(disc(0.815f, flat * 0.8f + 0.015f), middle(1), mouth), all = box(1, 1, 0);
    // Twice as large, for smooth edges.
    auto smooth = [&](const Paint& paint) { return Art(solid ? fine : 222).picture(Art(2 * fine).paint(all, paint)); };
    Art made = smooth(band(false, [=](Point) { return mix(wind, edge, 0.3f).faded(solid ? 1 : 0.7f); }));
    made.paint(round, mix(wind, edge, 0.5f).faded(solid ? 1 : 0.25f)).over(smooth(body));
    Art front =
        smooth(band(true, lit)).paint(ring(round, 0.045f), lit).rim(solid ? 0.03f : 0.025f, mix(wind, edge, 0.8f));
    made.over(solid ? front : Art(thin(front, 0.75f, 0.75f)));
    return solid ? made.rim() : made;
}
}  // namespace

void funnels(Pictures& all) {
    constexpr Material sand{"e8b860", "5a3414"}, hotSand{"ffb42a", "6a1c0c"}, air{"5ab8ff", "1c3c70"};
    for (auto [name, wind] : {std::pair{"SandStorm", sand}, {"SandStorm6", hotSand}, {"Whirlwind", air}})
        for (int i = 0; i < 4; i++)
            all.emplace_back(i ? name + std::to_string(i) : name, [=, wind = wind] { return funnel(wind, i); });
    all.emplace_back("SandStormIcon", [=] { return funnel(sand, 0, true); });
    all.emplace_back("WhirlwindIcon", [=] { return funnel(air, 0, true); });
}
