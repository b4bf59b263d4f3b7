// What flashes where something hits, lands, vanishes or comes back. Each element has a shape of its own. A contour has
// the element's own colour: only what hurts the hero has a nearly black one.
#include <algorithm>
#include <cmath>

#include "content/pictures/fight.hpp"

using namespace lights;

namespace {
// A flame that is flung apart, in flat tones: where many lie over one another, each is still a star.
Art flameBlast(Tone outer, Tone middle, Tone core) {
    Shape tongue = curve({0, -0.1f}, {0.14f, -0.5f}, {-0.06f, -0.9f}, 0.26f, 0),
          flames = either(turned(tongue, 5), moved(turned(tongue, 5), 0, 0, 36, 0.72f));
    return Art(222)
        .paint(flames, outer)
        .paint(moved(flames, 0, 0, 0, 0.74f), middle)
        .paint(moved(flames, 0, 0, 0, 0.42f), core);
}

// Splinters around a star of snow.
Art iceBlast() {
    auto splinters = [](float side) {
        return either(around(polygon({0, -0.26f, side * 0.15f, -0.64f, 0, -0.9f}), 6),
                      moved(around(polygon({0, -0.24f, side * 0.1f, -0.46f, 0, -0.6f}), 6), 0, 0, 30));
    };
    return Art(222)
        .paint(splinters(-1), "f4feff")
        .paint(splinters(1), "6ac4f8")
        .rim(0.035f, "2a7ac8")
        .paint(star(6, 0.24f, 0.1f), white);
}

Art magicBlast() {
    auto four = [](float size) { return star(4, size, 0.3f * size); };
    Shape stars = either(four(0.52f), moved(around(moved(four(0.25f), 0, -0.58f), 4), 0, 0, 45),
                         moved(around(moved(four(0.15f), 0, -0.8f), 4), 0, 0, 14));
    return Art(222)
        .paint(stars, [](Point p) { return mix(white, Tone("d49aff"), std::min(1.0f, std::hypot(p.x, p.y))); })
        .rim(0.045f, "7a3ad8");
}

// Slices of a yellow melon that fly apart, and drops of juice between them. A red one would look like a danger.
Art melonBlast() {
    auto flung = [](const Shape& slice) { return turned(moved(slice, 0, -0.36f, 14), 5); };
    auto slice = [](float size) {
        return both(moved(disc(size), 0, 0.08f), polygon({0, 0.1f, -0.52f, -0.8f, 0.52f, -0.8f}));
    };
    Shape drop = line({0, -0.3f}, {0, -0.56f}, 0.02f, 0.07f),
          seeds = either(moved(disc(0.03f, 0.05f), 0, -0.08f), pair(disc(0.03f, 0.05f), 0.1f, -0.22f));
    return Art(296)
        .paint(either(moved(turned(drop, 5), 0, 0, 36), star(5, 0.2f, 0.08f)), "ffae2a")
        .paint(flung(slice(0.54f)), "2f9a3a")
        .paint(flung(slice(0.47f)), "f0ffd0")
        .paint(flung(slice(0.43f)), "ffc43a")
        .paint(flung(seeds), "3a1a10")
        .rim(0.035f, "7a4a10");
}

// Splinters that fly apart as far as the cold reaches.
Art frostNova() {
    auto splinters = [](float side) {
        return either(around(polygon({0, -0.5f, side * 0.09f, -0.76f, 0, -0.96f}), 12),
                      moved(around(polygon({0, -0.5f, side * 0.07f, -0.66f, 0, -0.78f}), 12), 0, 0, 15));
    };
    return Art(296)
        .paint(disc(0.95f), wake(ice, 0.5f, 3))
        .paint(splinters(-1), "f4feff")
        .paint(splinters(1), "6ac4f8")
        .rim(0.025f, "2a7ac8");
}

Art smoke() {
    Shape cloud = either(moved(disc(0.28f), -0.34f, 0.16f), moved(disc(0.34f), 0.02f, -0.08f),
                         moved(disc(0.26f), 0.4f, 0.12f), moved(disc(0.26f), 0.06f, 0.28f));
    return Art(222).paint(cloud, shaded("fffaf0", "c8b090", -0.4f, 0.7f)).rim(0.03f, "a08c70");
}

// Puffs that fly apart: the ground shows between them.
Art dust() {
    Art puffs(222);
    for (auto [x, y, size] : {std::tuple{0.06f, -0.16f, 0.15f},
                              {-0.64f, 0.06f, 0.18f},
                              {0.66f, 0.1f, 0.2f},
                              {-0.28f, 0.42f, 0.22f},
                              {0.34f, 0.5f, 0.16f}}) {
        Shape puff = either(disc(size), pair(disc(0.62f * size), 0.8f * size, 0.08f * size));
        puffs.paint(moved(puff, x, y), shaded("fffaf0", "d09a68", y - size, y + size));
    }
    return puffs.rim(0.035f, "8a6248");
}

// A lotus of light opens around the hero.
Art rising() {
    Shape petal = moved(lens(0.62f, 0.46f), 0, -0.415f);
    Art lotus(fine);
    for (auto [turn, size] : {std::pair{62.0f, 1.1f}, {32.0f, 1.6f}, {0.0f, 1.75f}}) {
        Shape whole = pair(moved(petal, 0, 0.66f, turn, size));
        lotus.paint(whole, [=](Point p) {
            float inside = std::clamp(-whole(p) / 0.12f, 0.0f, 1.0f);
            return mix(Tone("fffbe0"), Tone("ffd878"), inside).faded(0.9f - 0.7f * inside);
        });
    }
    return lotus;
}

// Burns around a boss that has lost his temper.
Art rage() {
    Shape flame = moved(disc(0.62f, 0.4f), 0, 0.36f);
    for (auto [from, bend, to, width] :
         {std::tuple<Point, Point, Point, float>{{0, 0.1f}, {0.26f, -0.4f}, {-0.04f, -0.94f}, 0.34f},
          {{-0.32f, 0.2f}, {-0.3f, -0.3f}, {-0.5f, -0.66f}, 0.28f},
          {{0.34f, 0.2f}, {0.58f, -0.2f}, {0.44f, -0.64f}, 0.26f},
          {{-0.48f, 0.36f}, {-0.74f, 0.1f}, {-0.74f, -0.24f}, 0.2f},
          {{0.5f, 0.36f}, {0.86f, 0.1f}, {0.8f, -0.22f}, 0.19f}})
        flame = either(flame, curve(from, bend, to, width, 0));
    return Art(fine).paint(flame, [=](Point p) {
        float inside = -flame(p);
        return mix(Tone("fff6c0"), Tone("ffb02a"), std::clamp(inside / 0.09f, 0.0f, 1.0f))
            .faded(1 - 0.86f * std::clamp(inside / 0.26f, 0.0f, 1.0f));
    });
}
}  // namespace

void hits(Pictures& all) {
    all.emplace_back("IceBlast", iceBlast);
    // Not even nine of them at once hide a monster.
    all.emplace_back("Blast",
                     [] { return thin(flameBlast("ffb02a", "ffe07a", "fffbe0").rim(0.035f, "b06a10"), 0.7f, 0.9f); });
    all.emplace_back("FoxBlast",
                     [] { return thin(flameBlast("2a80f0", "6accff", "f0fcff").rim(0.035f, "1a4aa0"), 0.5f, 0.7f); });
    all.emplace_back("HotBlast", [] {  // of monsters
        return thin(flameBlast("ff3a14", "ff9a5a", "ffffff").rim(0.04f, "30060c"), 0.9f, 1);
    });
    all.emplace_back("FrostNova", [] { return thin(frostNova(), 0.55f, 0.85f); });
    all.emplace_back("MagicBlast", [] { return thin(magicBlast(), 0.55f, 0.85f); });
    all.emplace_back("MelonBlast", [] { return thin(melonBlast(), 0.6f, 0.85f); });
    all.emplace_back("Smoke", [] { return thin(smoke(), 0.7f, 0.7f); });
    all.emplace_back("Dust", [] { return thin(dust(), 0.8f, 0.8f); });
    all.emplace_back("Rising", [] { return thin(rising(), 0.5f, 1); });
    all.emplace_back("Rage", [] { return thin(rage(), 0.6f, 1); });
}
