// What heroes and monsters throw, shoot and conjure up. Bullets point to the right.
#include <algorithm>
#include <cmath>

#include "content/pictures/fight.hpp"
#include "engine/core/vec.hpp"

using namespace lights;

namespace {
// A crystal with a light and a dark side.
Art crystal(Art art, const std::vector<Point>& corners) {
    Tone light = "f2feff", dark = "4aa8ee";
    Shape whole = polygon(corners);
    art.paint(whole, shaded(light, dark));
    art.paint(both(whole, box(9, 1, 0.01f)), shaded(light, dark, -0.4f, 0.6f));
    art.paint(both(moved(whole, 0, 0, 0, 0.98f), moved(box(9, 1), 0, 1)), dark.faded(0.45f));
    return art.rim(0.07f, "17406e");
}

// A bolt from one end to the other, both on the middle line, so that bolts can be joined.
Shape zigzag(float length, float width, int bends, float thick) {
    std::vector<Point> upper, lower;
    for (int i = 0; i <= bends; i++) {
        float x = -length + 2 * length * i / bends,
              y = i == 0 || i == bends ? 0 : (i % 2 ? -width : width) * (i % 3 ? 1 : 0.5f);
        float half = i == 0 || i == bends ? thick * 0.4f : thick;
        upper.push_back({x + half * 0.5f, y - half});
        lower.insert(lower.begin(), {x - half * 0.5f, y + half});
    }
    upper.insert(upper.end(), lower.begin(), lower.end());
    return polygon(upper);
}

Art fireLance() {
    return Art(148, 2.6f)
        .emoji("🔥", {.x = 0.9f, .size = 1.05f, .turn = -90})
        .rim(0.06f, "5a1a08")
        .paint(line({-2.3f, 0}, {1.1f, 0}, 0.1f), shaded(materials::lacquer, -0.1f, 0.1f))
        .paint(polygon({0.9f, -0.34f, 2.3f, 0, 0.9f, 0.34f, 1.15f, 0}), shaded("fffbe0", "ffb030", -0.3f, 0.3f))
        .paint(moved(box(0.09f, 0.2f, 0.05f), 0.95f, 0), shaded(materials::gold, -0.2f, 0.2f))
        .rim(0.05f, "5a1a08")
        .light(line({-0.6f, 0}, {1.3f, 0}, 0.2f), 0.5f, fire);
}

Art icicle() {
    return crystal(Art(148, 2.2f), {{-1.9f, 0}, {-1.4f, -0.34f}, {0.4f, -0.3f}, {2, 0}, {0.4f, 0.3f}, {-1.4f, 0.34f}})
        .light(line({-1.3f, 0}, {1, 0}, 0.2f), 0.6f, ice.faded(0.7f));
}

Art iceShard() { return crystal(Art(), {{-0.7f, 0}, {0, -0.3f}, {0.85f, 0}, {0, 0.3f}}); }

Art flyingSword() {
    return Art(148, 1.5f).emoji("🗡️", {.turn = 45}).rim(0.05f).light(line({-0.5f, 0}, {1, 0}, 0.1f), 0.5f, ice);
}

Art staff() {
    return Art(148, 4.2f)
        .paint(box(3.9f, 0.17f, 0.08f), shaded("ff7a4a", "a81d1a", -0.17f, 0.17f))
        .paint(without(box(4, 0.23f, 0.08f), box(3, 1, 0)), shaded("fff3a8", "d98418", -0.2f, 0.2f))
        .rim(0.08f)
        .light(box(3.8f, 0.17f), 0.5f, gold);
}

Art staffUpright() {
    return Art(444, 0.3f)
        .paint(box(0.1f, 0.9f, 0.05f), shaded("ff7a4a", "a81d1a", -0.1f, 0.1f, 90))
        .paint(without(box(0.13f, 0.95f, 0.05f), box(1, 0.6f, 0)), shaded("fff3a8", "d98418", -0.13f, 0.13f, 90))
        .rim(0.03f)
        .light(box(0.1f, 0.9f), 0.15f, gold);
}

// The fading trail behind the ends of a whirling staff.
Art sweep() {
    return Art(296).paint(disc(0.98f), [](Point p) {
        float behind = std::fmod(std::atan2(p.y, p.x) / 3.1415927f + 2, 1.0f), out = std::hypot(p.x, p.y);
        float rim = std::clamp((out - 0.72f) * 4, 0.0f, 1.0f) * std::clamp((0.98f - out) * 12, 0.0f, 1.0f);
        return Tone("ffc83a").faded(behind * behind * rim);
    });
}

Art magicBolt() {
    return Art(148, 2)
        .paint(moved(star(5, 0.62f, 0.3f), 0.9f, 0, 18), shaded("fff8c8", "ffb8f4", -0.5f, 0.5f))
        .rim(0.06f, "4a1a7a")
        .light(line({-1.5f, 0}, {0.6f, 0}, 0.02f, 0.3f), 0.35f, violet);
}

Art crescent(Tone dark, Tone edge, Tone glow) {
    return Art()
        .paint(without(disc(0.75f), moved(disc(0.75f), -0.4f, 0)), shaded("ffffff", dark))
        .rim(0.05f, edge)
        .light(without(disc(0.7f), moved(disc(0.8f), -0.4f, 0)), 0.22f, glow);
}

Art goldRing() {
    return Art()
        .paint(ring(disc(0.75f), 0.15f), shaded("fff6b8", "d9851a", -0.8f, 0.8f))
        .rim(0.06f)
        .light(ring(disc(0.75f), 0.2f), 0.2f, gold);
}

// A nail of bronze with a red tassel.
Art drill() {
    Shape nail = polygon({-0.9f, -0.3f, 1.6f, 0, -0.9f, 0.3f});
    Shape thread = line({-0.7f, -0.5f}, {-0.5f, 0.5f}, 0.05f);
    for (float x : {-0.2f, 0.2f, 0.6f, 1.0f}) thread = either(thread, line({x - 0.1f, -0.5f}, {x + 0.1f, 0.5f}, 0.05f));
    return Art(148, 1.7f)
        .paint(either(curve({-1, 0}, {-1.3f, -0.3f}, {-1.6f, -0.2f}, 0.1f, 0.05f),
                      curve({-1, 0}, {-1.3f, 0.2f}, {-1.6f, 0.34f}, 0.1f, 0.05f)),
               "e8402c")
        .paint(nail, shaded(materials::bronze, -0.3f, 0.3f))
        .paint(both(nail, thread), "8a4a14b0")
        .paint(moved(box(0.13f, 0.5f, 0.1f), -0.95f, 0), shaded(materials::gold, -0.5f, 0.5f))
        .rim(0.07f)
        .light(line({-1, 0}, {1.2f, 0}, 0.3f, 0.05f), 0.3f, gold);
}

Art lotusBlade() {
    return Art(148, 2.4f)
        .paint(polygon({{-0.9f, -0.2f}, {1.5f, -0.24f}, {2.2f, 0}, {1.5f, 0.24f}, {-0.9f, 0.2f}}),
               shaded("ffe0e8", "e82a5a", -0.25f, 0.25f))
        .paint(moved(star(8, 0.62f, 0.34f), -1.1f, 0), shaded("ff9ac0", "d01a4a"))
        .paint(moved(disc(0.2f), -1.1f, 0), "fff0a0")
        .rim(0.06f, "5a0a24")
        .light(line({-1, 0}, {1.8f, 0}, 0.2f), 0.5f, "ff4a7a");
}

Art seal() {
    return Art()
        .paint(box(0.62f, 0.62f, 0.1f), shaded("c8ffd8", "2a9a6a", -0.7f, 0.7f))
        .paint(ring(box(0.44f, 0.44f, 0.04f), 0.09f), "fff6c0")
        .paint(either(box(0.07f, 0.34f, 0), box(0.34f, 0.07f, 0)), "fff6c0")
        .rim(0.06f, "0f4a34")
        .light(box(0.6f, 0.6f), 0.34f, "5affa8");
}

Art dragonWave() {
    return Art(148, 1.6f)
        .paint(without(moved(disc(1, 0.9f), 0.4f, 0), moved(disc(1.25f, 0.78f), -0.2f, 0)), shaded("fffff0", "5ae08a"))
        .rim(0.05f, "0f5a3a")
        .light(without(moved(disc(1, 0.9f), 0.4f, 0), moved(disc(1.25f, 0.7f), -0.2f, 0)), 0.35f, "5affa0");
}

Art sword(Tone light, Tone dark, Tone edge, Tone glow) {
    return Art(148, 2.6f)
        .paint(polygon({{-0.9f, -0.24f}, {1.7f, -0.2f}, {2.4f, 0}, {1.7f, 0.2f}, {-0.9f, 0.24f}}),
               shaded(light, dark, -0.25f, 0.25f))
        .paint(moved(box(0.1f, 0.55f, 0.08f), -1, 0), shaded("fff0a0", "d9851a", -0.5f, 0.5f))
        .paint(moved(box(0.5f, 0.13f, 0.1f), -1.6f, 0), "3a5a9a")
        .rim(0.07f, edge)
        .light(line({-1.6f, 0}, {1.8f, 0}, 0.15f), 0.55f, glow);
}

Art fireWheel() {
    Art wheel;
    for (int i = 0; i < 6; i++) {
        Point at = directionAt(i * 60.0f);
        wheel.emoji("🔥", {.x = at.x * 0.62f, .y = at.y * 0.62f, .size = 0.42f, .turn = i * 60.0f + 150});
    }
    return wheel.paint(ring(disc(0.6f), 0.18f), shaded("fff0a0", "e07a1a")).rim(0.05f).light(disc(0.6f), 0.38f, fire);
}

// It looks at whom it has chosen.
Shape eyes() { return pair(disc(0.07f, 0.11f), 0.16f, 0); }

Art foxFire() {
    return Art(222)
        .emoji("🔥", {.size = 0.86f, .hue = 185})
        .rim(0.05f, "17406e")
        .paint(moved(eyes(), 0, 0.36f), "0a2040")
        .light(moved(disc(0.35f), 0, 0.2f), 0.5f, "4ab8ff");
}

Art lotusBolt() { return Art().emoji("🪷", {.size = 0.9f}).rim(0.05f).light(disc(0.5f), 0.4f, "ff9ad0"); }

Art lightning() {
    Shape bolt = either(
        moved(zigzag(0.97f, 0.13f, 7, 0.016f), 0, 0, 90), line({-0.04f, -0.5f}, {-0.2f, -0.33f}, 0.012f, 0.002f),
        line({-0.1f, 0.05f}, {0.2f, 0.22f}, 0.012f, 0.002f), line({0.12f, 0.42f}, {0.22f, 0.62f}, 0.012f, 0.002f));
    return Art(444, 0.3f).paint(bolt, "ffffff").light(bolt, 0.1f, violet.faded(0.7f));
}

Art chainLightning() {
    Shape bolt = zigzag(5, 0.4f, 5, 0.12f);
    return Art(74, 5).paint(bolt, "f4fcff").light(bolt, 0.5f, "5ab0ff");
}

Art fireBeam() {
    return Art(74, 4)
        .paint(box(4, 0.22f, 0.2f), shaded("fffbe0", "ffc03a", -0.2f, 0.2f))
        .light(box(4, 0.25f, 0.2f), 0.7f, "ff6a1d");
}

Art rocket() {
    return Art(148, 2.4f)
        .paint(polygon({{-1, -0.24f}, {-2.3f, 0}, {-1, 0.24f}}), shaded("ffb02a", "ffe45a"))
        .paint(box(1, 0.3f, 0.08f), shaded("ff6a4a", "b81d2a", -0.3f, 0.3f))
        .paint(either(moved(box(0.1f, 0.3f, 0), -0.6f, 0), moved(box(0.1f, 0.3f, 0), 0.5f, 0)),
               shaded("fff3a8", "e09a1a", -0.3f, 0.3f))
        .paint(polygon({{0.95f, -0.4f}, {1.8f, 0}, {0.95f, 0.4f}}), shaded("fff3a8", "e09a1a", -0.4f, 0.4f))
        .rim(0.07f)
        .light(line({-1.9f, 0}, {-1, 0}, 0.2f), 0.5f, fire);
}

Art firecracker() {
    return Art(148, 1.8f)
        .paint(box(0.95f, 0.42f, 0.1f), shaded("ff6a4a", "b81d2a", -0.4f, 0.4f))
        .paint(either(moved(box(0.08f, 0.42f, 0), -0.72f, 0), moved(box(0.08f, 0.42f, 0), 0.72f, 0)),
               shaded("fff3a8", "e09a1a", -0.4f, 0.4f))
        .paint(line({-0.95f, 0}, {-1.4f, -0.25f}, 0.05f), "8a5a2a")
        .rim(0.08f)
        .light(moved(disc(0.04f), -1.42f, -0.27f), 0.35f, fire);
}

Art melon() { return Art().emoji("🍉", {.size = 0.9f}).rim().light(moved(disc(0.03f), 0.25f, -0.78f), 0.3f, fire); }

// Sparks of three colours that fly apart.
Art firework(std::array<Tone, 3> colors) {
    Art made(370);
    made.paint(disc(0.95f), colors[0].faded(0.14f));
    for (int i = 0; i < 24; i++) {
        Tone color = colors[size_t(i) % 3];
        float from = i % 2 ? 0.2f : 0.34f, to = i % 3 ? 0.9f : 0.72f;
        Point at = directionAt(float(i) * 15);
        made.paint(line({at.x * from, at.y * from}, {at.x * to, at.y * to}, 0.008f, 0.022f), color)
            .paint(moved(disc(0.05f), at.x * to, at.y * to), mix(color, white, 0.5f))
            .light(moved(disc(0.03f), at.x * to, at.y * to), 0.12f, color);
    }
    return made.light(disc(0.12f), 0.5f, colors[1]);
}

// Flames that lick outwards along a circle, over glowing ground.
Art fireAura() {
    Art made(444);
    made.paint(disc(0.8f), fire.faded(0.16f)).paint(ring(disc(0.8f), 0.05f), fire.faded(0.7f));
    for (int i = 0; i < 16; i++) {
        float turn = 22.5f * float(i), size = i % 2 ? 0.2f : 0.27f;
        Point at = directionAt(turn);
        made.emoji("🔥", {.x = at.x * 0.84f, .y = at.y * 0.84f, .size = size, .turn = turn + 90});
    }
    return made.light(ring(disc(0.84f), 0.06f), 0.16f, fire);
}

Art shockWave() {
    return Art(444)
        .paint(disc(0.95f), "ffd75e30")
        .paint(ring(disc(0.95f), 0.09f), shaded("fffbe0", "ffb02a"))
        .paint(ring(disc(0.74f), 0.05f), "ffe45ab0")
        .paint(ring(disc(0.55f), 0.03f), "ffe45a80")
        .light(ring(disc(0.9f), 0.05f), 0.16f, gold);
}

Art frostStar() {
    return Art(222)
        .paint(star(5, 0.72f, 0.36f), shaded("f2feff", "4aa8ee"))
        .paint(star(5, 0.4f, 0.2f), "ffffffc0")
        .rim(0.07f, "17406e")
        .light(disc(0.4f), 0.5f, ice);
}

// Only the monsters' bullets have a red border: gems on the ground are blue, green and violet, too.
Art hot(Art core) { return core.rim(0.04f, "30060c").rim(0.07f, "ff4a2a"); }

Art hotOrb(Tone light, Tone dark) {
    return Art(148, 2)
        .paint(polygon({{-1.9f, 0}, {0, -0.44f}, {0, 0.44f}}),
               [](Point p) { return Tone("ff4a1c").faded(0.8f + p.x * 0.42f); })
        .light(disc(0.4f), 0.5f, "ff3a1c")
        .over(hot(Art().paint(disc(0.36f), shaded(light, dark, -0.2f, 0.36f))));
}

Art hotThing(const char* emoji) { return hot(Art().emoji(emoji, {.size = 0.7f})).light(disc(0.6f), 0.4f, "ff3a1c"); }

// Two arms of sand that wind inwards.
Art sandWhirl() {
    return Art(296).paint(disc(0.96f), [](Point p) {
        float out = std::hypot(p.x, p.y), arm = 0.5f + 0.5f * std::sin(2 * std::atan2(p.y, p.x) + 13 * std::sqrt(out));
        float edge = std::min(3 * (0.96f - out), 1.0f);
        return mix(Tone("7a3c1c"), Tone("ffd890"), arm).faded((0.45f + 0.5f * arm) * edge);
    });
}

// The super forms of skills are slimmer, and light rather than solid, since many of them surround the hero.
Art lance(Tone light, Tone dark, Tone glow) {
    return Art(148, 3.4f)
        .paint(polygon({{-3, 0}, {-0.6f, -0.13f}, {1.6f, -0.24f}, {3.2f, 0}, {1.6f, 0.24f}, {-0.6f, 0.13f}}),
               shaded(light, dark, -0.2f, 0.3f))
        .paint(polygon({{0.9f, 0}, {0.3f, -0.55f}, {1.5f, -0.14f}, {1.5f, 0.14f}, {0.3f, 0.55f}}),
               shaded(light, dark, -0.5f, 0.5f))
        .light(line({-2.4f, 0}, {2.6f, 0}, 0.1f), 0.5f, glow);
}

Art sunRing() {
    Shape thin = ring(disc(0.8f), 0.07f);
    return Art(222).paint(thin, "ffe070").light(thin, 0.16f, gold);
}

Art jadeWave() {
    Shape wave = without(disc(0.9f), moved(disc(0.98f, 0.92f), -0.2f, 0));
    return Art(222, 1.2f).paint(wave, shaded("ffffff", "8affb8")).light(wave, 0.2f, "5affa0");
}

// A funnel of rings, wider towards the top. One sees through the back of each.
Art whirlwind(Tone wind, int rings) {
    Art art(296);
    float apart = 1.6f / float(rings);
    for (int i = 0; i < rings; i++) {
        float up = (float(i) + 0.5f) / float(rings), wide = 0.13f + 0.7f * up * up, y = 0.84f - 1.6f * up;
        Shape band = ring(disc(wide, apart * (0.6f + 0.4f * up)), 0.7f * apart);
        Color tone = mix(wind, white, i % 2 ? 0.6f : 0.2f);
        art.paint(moved(band, 0.08f * std::sin(9 * up), y),
                  [=](Point p) { return tone.faded(std::clamp(0.7f + (p.y - y) / apart, 0.3f, 1.0f)); });
    }
    for (int i = 0; i < 14; i++) {
        Point at = directionAt(float(i) * 137.5f);
        art.paint(moved(disc(0.02f), at.x * 0.85f, at.y * 0.8f), mix(wind, white, 0.4f));
    }
    return art;
}

// Nothing but light, so that even half transparent they are brighter than the ground. The core adds to the glow.
Art ofLight(Art art, const Shape& shape, Tone core, Tone glow, float reach) {
    return art.light(shape, reach, glow).light(shape, 0.05f, core);
}

Art sunSword() {
    Shape blade = polygon({{-0.8f, -0.16f}, {1.1f, -0.13f}, {1.65f, 0}, {1.1f, 0.13f}, {-0.8f, 0.16f}});
    Shape guard =
        either(line({-0.85f, 0}, {-0.65f, -0.5f}, 0.11f, 0.05f), line({-0.85f, 0}, {-0.65f, 0.5f}, 0.11f, 0.05f));
    Shape hilt = either(line({-0.9f, 0}, {-1.5f, 0}, 0.07f), moved(disc(0.13f), -1.55f, 0));
    return ofLight(Art(148, 2), either(blade, guard, hilt), "fff0c0", fire, 0.3f);
}

Art moonArc() { return ofLight(Art(222), without(disc(0.85f), moved(disc(0.88f), -0.24f, 0)), "102050", gold, 0.15f); }

Art sunWheel() {
    Shape wheel = ring(disc(0.72f), 0.05f);
    for (int i = 0; i < 8; i++) {
        Point from = directionAt(float(i) * 45), to = directionAt(float(i) * 45 + 22);
        wheel = either(wheel, line({from.x * 0.7f, from.y * 0.7f}, {to.x * 0.92f, to.y * 0.92f}, 0.07f, 0));
    }
    return ofLight(Art(222), wheel, "b06a28", "d05a08", 0.16f);
}

Art staff6() {
    Shape staff = either(box(3.9f, 0.06f, 0.06f), without(box(4, 0.16f, 0.08f), box(3.2f, 1, 0)));
    return ofLight(Art(148, 4.2f), staff, "fff8d0", gold, 0.5f);
}

Art chainLightning6() {
    return ofLight(Art(74, 5), either(zigzag(5, 0.4f, 5, 0.06f), zigzag(5, -0.3f, 6, 0.03f)), "ffffff", "b070ff", 0.4f);
}

Art frostStar6() {
    Shape snow = around(line({}, {0, -0.85f}, 0.035f, 0.01f), 6);
    for (int i = 0; i < 12; i++)
        snow = either(snow, moved(line({0, -0.4f}, {i % 2 ? 0.2f : -0.2f, -0.65f}, 0.03f), 0, 0, float(i / 2) * 60));
    return ofLight(Art(222), snow, "ffffff", ice, 0.2f);
}

Art rocket6() { return ofLight(Art(148, 2.4f), line({-2, 0}, {1.6f, 0}, 0.02f, 0.2f), "fff8d8", fire, 0.4f); }

// Open petals in two rows.
Art fireAura6() {
    auto petal = [](float out, float size) {
        return moved(both(moved(disc(0.2f), -0.1f, 0), moved(disc(0.2f), 0.1f, 0)), 0, -out, 0, size);
    };
    Shape inner = around(petal(0.74f, 0.8f), 16), outer = moved(around(petal(0.82f, 0.9f), 16), 0, 0, 11.25f);
    return Art(592)
        .paint(outer, "1f6ad8b0")
        .paint(ring(outer, 0.016f), "6ac0ff")
        .paint(inner, "4ab0f0b0")
        .paint(ring(inner, 0.016f), "d8f6ff")
        .light(ring(disc(0.78f), 0.05f), 0.14f, "1a58d0a0");
}

Art firecracker6() {
    return Art(148, 2.6f)
        .paint(box(0.62f, 0.26f, 0.05f), shaded(materials::lacquer, -0.26f, 0.26f))
        .paint(pair(box(0.08f, 0.26f, 0), 0.5f), shaded(materials::gold, -0.3f, 0.3f))
        .rim(0.06f, "5a1408")
        .over(Art(148, 2.6f).paint(polygon({-0.68f, -0.2f, -2.5f, 0, -0.68f, 0.2f}),
                                   [](Point p) { return Tone("fff0a0").faded(1.2f + p.x * 0.46f); }))
        .light(line({-1.8f, 0}, {0.6f, 0}, 0.02f, 0.2f), 0.4f, "ff5a1a");
}

// A wisp and its fading tail. Each covers the one behind it: light alone would add up to a white ring.
Art foxFire6() {
    Shape wisp = either(moved(disc(0.29f), 0, 0.4f), line({0, 0.35f}, {0.12f, -0.1f}, 0.27f, 0.14f),
                        line({0.12f, -0.1f}, {0, -0.55f}, 0.14f, 0));
    return Art()
        .paint(wisp, shaded("2a6af010", "3aa8ff", -0.5f, 0.3f))
        .paint(moved(disc(0.2f), 0, 0.42f), "c8f0ff")
        .paint(moved(eyes(), 0, 0.42f, 0, 0.7f), "0a2040")
        .light(moved(disc(0.2f), 0, 0.4f), 0.36f, "1a5cd0");
}

Art melon6() {
    Shape stripes = either(ring(disc(0.32f, 0.5f), 0.06f), line({0, -0.5f}, {0, 0.5f}, 0.03f));
    return Art()
        .paint(disc(0.48f), shaded("f4ffc0", "7ad84a", -0.5f, 0.5f))
        .paint(both(disc(0.48f), stripes), "2f8a2a")
        .light(disc(0.48f), 0.45f, "ff8a5a");
}
}  // namespace

void bullets(Pictures& all) {
    // Of heroes
    all.emplace_back("FireLance", fireLance);
    all.emplace_back("Icicle", icicle);
    all.emplace_back("IceShard", iceShard);
    all.emplace_back("FlyingSword", flyingSword);
    all.emplace_back("Staff", staff);
    all.emplace_back("StaffUpright", staffUpright);
    all.emplace_back("Sweep", sweep);
    all.emplace_back("MagicBolt", magicBolt);
    all.emplace_back("Crescent", [] { return crescent("8ad0ff", "27508a", ice); });
    all.emplace_back("GoldCrescent", [] { return crescent("ffc84a", "8a4a12", gold); });
    all.emplace_back("GoldRing", goldRing);
    all.emplace_back("Drill", drill);
    all.emplace_back("LotusBlade", lotusBlade);
    all.emplace_back("Seal", seal);
    all.emplace_back("DragonWave", dragonWave);
    all.emplace_back("CloudSword", [] { return sword("f4ffff", "3aa8d8", "123a5a", ice); });
    all.emplace_back("GoldSword", [] { return sword("fffbe0", "f0a02a", "6a3408", gold); });
    all.emplace_back("FireWheel", fireWheel);
    all.emplace_back("FoxFire", foxFire);
    all.emplace_back("LotusBolt", lotusBolt);
    all.emplace_back("Lightning", lightning);
    all.emplace_back("ChainLightning", chainLightning);
    all.emplace_back("FireBeam", fireBeam);
    all.emplace_back("Rocket", rocket);
    all.emplace_back("Firecracker", firecracker);
    all.emplace_back("Melon", melon);
    all.emplace_back("Firework", [] { return firework({"ff5a8a", "ffd75e", "7fdcff"}); });
    all.emplace_back("FireAura", fireAura);
    all.emplace_back("ShockWave", shockWave);
    all.emplace_back("FrostStar", frostStar);
    // Of monsters
    all.emplace_back("DarkOrb", [] { return hotOrb("fff0e8", "f03a20"); });
    all.emplace_back("FireOrb", [] { return hotOrb("fffbd0", "ff8a1d"); });
    all.emplace_back("IceOrb", [] { return hotOrb("ffffff", "4ab0f0"); });
    all.emplace_back("HotLeaf", [] { return hotThing("🍃"); });
    all.emplace_back("HotStone", [] { return hotThing("🪨"); });
    all.emplace_back("HotLantern", [] { return hotThing("🏮"); });
    all.emplace_back("HotSnow", [] { return hotThing("❄️"); });
    all.emplace_back("HotWeb", [] { return hotThing("🕸️"); });
    all.emplace_back("HotThorns", [] { return hotThing("🌿"); });
    all.emplace_back("SandWhirl", sandWhirl);
    // Super forms
    all.emplace_back("SunLance", [] { return lance("fffbe0", "ffb020", fire); });
    all.emplace_back("FrostLance", [] { return lance("ffffff", "6ac8ff", ice); });
    all.emplace_back("StarBolt", [] { return lance("ffffff", "d890ff", violet); });
    all.emplace_back("SunRing", sunRing);
    all.emplace_back("JadeWave", jadeWave);
    all.emplace_back("SandStorm", [] { return whirlwind("e8b860", 11); });
    all.emplace_back("Whirlwind", [] { return whirlwind("8ad8ff", 9); });
    all.emplace_back("SandStorm6", [] { return whirlwind("d8a050", 7); });
    all.emplace_back("SunSword", sunSword);
    all.emplace_back("MoonArc", moonArc);
    all.emplace_back("SunWheel", sunWheel);
    all.emplace_back("Staff6", staff6);
    all.emplace_back("ChainLightning6", chainLightning6);
    all.emplace_back("FrostStar6", frostStar6);
    all.emplace_back("Rocket6", rocket6);
    all.emplace_back("Firework6", [] { return firework({"ffd75e", "ff7a2a", "ffffff"}); });
    all.emplace_back("FireAura6", fireAura6);
    all.emplace_back("Firecracker6", firecracker6);
    all.emplace_back("FoxFire6", foxFire6);
    all.emplace_back("Melon6", melon6);
}
