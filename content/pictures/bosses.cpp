// Bosses whose shape says what they do. Their heads are those of beasts.cpp and heads.cpp.
#include <algorithm>
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
constexpr int tall = 2 * fine;  // they fill a third of a screen

// Light that fades around a point; the tones lie at 0, half way and 1.
float outwards(Point p, Point middle, float wide, float high) {
    return std::hypot((p.x - middle.x) / wide, (p.y - middle.y) / high);
}
Paint lamplight(Point middle, float wide, float high) {
    return [=](Point p) {
        float out = outwards(p, middle, wide, high);
        return out < 0.5f ? mix(Tone("fff8c0"), Tone("ffa830"), out * 2)
                          : mix(Tone("ffa830"), Tone("c4201a"), std::min(1.0f, out * 2 - 1));
    };
}

Art lampEater() {  // what it swallowed shines out of its mouth and belly
    Paint hide = [skin = shaded("b48ae8", "38186c", 0, 0.9f)](Point p) {  // warm where the light is near
        float warm = std::clamp((0.65f - outwards(p, {0, 0.5f}, 1, 1)) / 0.35f, 0.0f, 1.0f);
        return mix(skin(p), mix(Tone("e0486a"), Tone("ffa848"), warm), warm);
    };
    Art art(tall);
    art.paint(either(moved(disc(0.46f, 0.43f), 0, 0.39f), moved(disc(0.6f, 0.3f), 0, 0.3f)), hide);

    Shape belly = moved(disc(0.4f, 0.36f), 0, 0.46f);
    Art lantern = art.empty().paint(belly, lamplight({0, 0.54f}, 0.42f, 0.34f));
    for (float wide : {0.13f, 0.29f})
        lantern.paint(both(belly, ring(moved(disc(wide, 0.42f), 0, 0.46f), 0.03f)), "8a1c1899");
    art.layer(lantern.paint(both(belly, moved(box(0.22f, 0.05f, 0.02f), 0, 0.79f)), shaded(gold, 0.74f, 0.84f)));

    art.layer(art.empty().paint(
        either(pair(line({0.5f, 0.2f}, {0.63f, 0.62f}, 0.27f, 0.17f)), pair(disc(0.24f, 0.13f), 0.66f, 0.66f)), hide));
    for (float x : {0.49f, 0.66f, 0.83f})
        art.layer(art.empty().paint(pair(curve({x, 0.7f}, {x + 0.03f, 0.8f}, {x, 0.9f}, 0.065f, 0)),
                                    shaded("ffffff", "e8c890", 0.66f, 0.9f)),
                  0.035f);

    Shape mane = pair(either(curve({0.2f, -0.3f}, {0.7f, -0.36f}, {0.76f, -0.86f}, 0.24f, 0),
                             curve({0.2f, -0.1f}, {0.82f, -0.06f}, {0.92f, -0.5f}, 0.2f, 0),
                             curve({0.2f, 0.06f}, {0.74f, 0.14f}, {0.92f, -0.16f}, 0.17f, 0)));
    art.layer(art.empty().paint(mane, [](Point p) {
        float out = outwards(p, {0, -0.2f}, 1, 1);
        return out < 0.66f ? mix(Tone("4a2c80"), Tone("e8481c"), std::clamp((out - 0.46f) / 0.2f, 0.0f, 1.0f))
                           : mix(Tone("e8481c"), Tone("ffe070"), std::min(1.0f, (out - 0.66f) / 0.24f));
    }));
    return art.layer(art.empty().emoji("LampEaterHead", {.y = -0.23f, .size = 0.78f}));
}
}  // namespace

void bosses(Pictures& all) { all.emplace_back("LampEater", lampEater); }
