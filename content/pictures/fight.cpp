// Bullets, flashes and things on the ground of a fight. Bullets point to the right.
#include <algorithm>
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"
#include "engine/core/vec.hpp"

namespace {
const Tone fire = "ff9a2a", ice = "7fdcff", gold = "ffd75e", violet = "b878ff";

// A crystal with a light and a dark side.
Art crystal(Art art, const std::vector<Point>& corners, Tone light, Tone dark, Tone edge) {
    Shape whole = polygon(corners);
    art.paint(whole, shaded(light, dark));
    art.paint(both(whole, box(9, 1, 0.01f)), shaded(light, dark, -0.4f, 0.6f));
    art.paint(both(moved(whole, 0, 0, 0, 0.98f), moved(box(9, 1), 0, 1)), dark.faded(0.45f));
    return art.rim(0.07f, edge);
}

// A bolt from one end to the other, both on the middle line, so that bolts can be joined.
std::vector<Point> zigzag(float length, float width, int bends, float thick) {
    std::vector<Point> upper, lower;
    for (int i = 0; i <= bends; i++) {
        float x = -length + 2 * length * i / bends,
              y = i == 0 || i == bends ? 0 : (i % 2 ? -width : width) * (i % 3 ? 1 : 0.5f);
        float half = i == 0 || i == bends ? thick * 0.4f : thick;
        upper.push_back({x + half * 0.5f, y - half});
        lower.insert(lower.begin(), {x - half * 0.5f, y + half});
    }
    upper.insert(upper.end(), lower.begin(), lower.end());
    return upper;
}

Shape rays(int count, float inner, float outer, float width) {
    return around(line({0, -inner}, {0, -outer}, width, 0.01f), count);
}

void bullets(Pictures& all) {
    all.emplace_back("FireLance", [=] {
        return Art(148, 2.6f)
            .emoji("🔥", {.x = 0.9f, .size = 1.05f, .turn = -90})
            .rim(0.06f, "5a1a08")
            .paint(line({-2.3f, 0}, {1.1f, 0}, 0.1f), shaded(materials::lacquer, -0.1f, 0.1f))
            .paint(polygon({0.9f, -0.34f, 2.3f, 0, 0.9f, 0.34f, 1.15f, 0}), shaded("fffbe0", "ffb030", -0.3f, 0.3f))
            .paint(moved(box(0.09f, 0.2f, 0.05f), 0.95f, 0), shaded(materials::gold, -0.2f, 0.2f))
            .rim(0.05f, "5a1a08")
            .light(line({-0.6f, 0}, {1.3f, 0}, 0.2f), 0.5f, fire);
    });
    all.emplace_back("Icicle", [=] {
        return crystal(Art(148, 2.2f),
                       {{-1.9f, 0}, {-1.4f, -0.34f}, {0.4f, -0.3f}, {2, 0}, {0.4f, 0.3f}, {-1.4f, 0.34f}}, "f2feff",
                       "4aa8ee", "17406e")
            .light(line({-1.3f, 0}, {1, 0}, 0.2f), 0.6f, ice.faded(0.7f));
    });
    all.emplace_back("IceShard", [=] {
        return crystal(Art(), {{-0.7f, 0}, {0, -0.3f}, {0.85f, 0}, {0, 0.3f}}, "f2feff", "4aa8ee", "17406e");
    });
    all.emplace_back("FlyingSword", [=] {
        return Art(148, 1.5f)
            .emoji("🗡️", {.turn = 45})
            .rim(0.05f)
            .light(line({-0.5f, 0}, {1, 0}, 0.1f), 0.5f, ice);
    });
    all.emplace_back("Staff", [=] {
        return Art(148, 4.2f)
            .paint(box(3.9f, 0.17f, 0.08f), shaded("ff7a4a", "a81d1a", -0.17f, 0.17f))
            .paint(without(box(4, 0.23f, 0.08f), box(3, 1, 0)), shaded("fff3a8", "d98418", -0.2f, 0.2f))
            .rim(0.08f)
            .light(box(3.8f, 0.17f), 0.5f, gold);
    });
    all.emplace_back("StaffUpright", [=] {
        return Art(444, 0.3f)
            .paint(box(0.1f, 0.9f, 0.05f), shaded("ff7a4a", "a81d1a", -0.1f, 0.1f, 90))
            .paint(without(box(0.13f, 0.95f, 0.05f), box(1, 0.6f, 0)), shaded("fff3a8", "d98418", -0.13f, 0.13f, 90))
            .rim(0.03f)
            .light(box(0.1f, 0.9f), 0.15f, gold);
    });
    // The fading trail behind the ends of a whirling staff.
    all.emplace_back("Sweep", [=] {
        return Art(296).paint(disc(0.98f), [](Point p) {
            float behind = std::fmod(std::atan2(p.y, p.x) / 3.1415927f + 2, 1.0f), out = std::hypot(p.x, p.y);
            float rim = std::clamp((out - 0.72f) * 4, 0.0f, 1.0f) * std::clamp((0.98f - out) * 12, 0.0f, 1.0f);
            return Tone("ffc83a").faded(behind * behind * rim);
        });
    });
    all.emplace_back("MagicBolt", [=] {
        return Art(148, 2)
            .paint(moved(star(5, 0.62f, 0.3f), 0.9f, 0, 18), shaded("fff8c8", "ffb8f4", -0.5f, 0.5f))
            .rim(0.06f, "4a1a7a")
            .light(line({-1.5f, 0}, {0.6f, 0}, 0.02f, 0.3f), 0.35f, violet);
    });
    for (auto [name, dark, edge, glow] :
         {std::tuple<const char*, Tone, Tone, Tone>{"Crescent", "8ad0ff", "27508a", ice},
          {"GoldCrescent", "ffc84a", "8a4a12", gold}})
        all.emplace_back(name, [=] {
            return Art()
                .paint(without(disc(0.75f), moved(disc(0.75f), -0.4f, 0)), shaded("ffffff", dark))
                .rim(0.05f, edge)
                .light(without(disc(0.7f), moved(disc(0.8f), -0.4f, 0)), 0.22f, glow);
        });
    all.emplace_back("GoldRing", [=] {
        return Art()
            .paint(ring(disc(0.75f), 0.15f), shaded("fff6b8", "d9851a", -0.8f, 0.8f))
            .rim(0.06f)
            .light(ring(disc(0.75f), 0.2f), 0.2f, gold);
    });
    // A nail of bronze with a red tassel.
    all.emplace_back("Drill", [=] {
        Shape nail = polygon({-0.9f, -0.3f, 1.6f, 0, -0.9f, 0.3f});
        Shape thread = line({-0.7f, -0.5f}, {-0.5f, 0.5f}, 0.05f);
        for (float x : {-0.2f, 0.2f, 0.6f, 1.0f})
            thread = either(thread, line({x - 0.1f, -0.5f}, {x + 0.1f, 0.5f}, 0.05f));
        return Art(148, 1.7f)
            .paint(either(curve({-1, 0}, {-1.3f, -0.3f}, {-1.6f, -0.2f}, 0.1f, 0.05f),
                          curve({-1, 0}, {-1.3f, 0.2f}, {-1.6f, 0.34f}, 0.1f, 0.05f)),
                   "e8402c")
            .paint(nail, shaded(materials::bronze, -0.3f, 0.3f))
            .paint(both(nail, thread), "8a4a14b0")
            .paint(moved(box(0.13f, 0.5f, 0.1f), -0.95f, 0), shaded(materials::gold, -0.5f, 0.5f))
            .rim(0.07f)
            .light(line({-1, 0}, {1.2f, 0}, 0.3f, 0.05f), 0.3f, gold);
    });
    all.emplace_back("LotusBlade", [=] {
        return Art(148, 2.4f)
            .paint(polygon({{-0.9f, -0.2f}, {1.5f, -0.24f}, {2.2f, 0}, {1.5f, 0.24f}, {-0.9f, 0.2f}}),
                   shaded("ffe0e8", "e82a5a", -0.25f, 0.25f))
            .paint(moved(star(8, 0.62f, 0.34f), -1.1f, 0), shaded("ff9ac0", "d01a4a"))
            .paint(moved(disc(0.2f), -1.1f, 0), "fff0a0")
            .rim(0.06f, "5a0a24")
            .light(line({-1, 0}, {1.8f, 0}, 0.2f), 0.5f, "ff4a7a");
    });
    all.emplace_back("Seal", [=] {
        return Art()
            .paint(box(0.62f, 0.62f, 0.1f), shaded("c8ffd8", "2a9a6a", -0.7f, 0.7f))
            .paint(ring(box(0.44f, 0.44f, 0.04f), 0.09f), "fff6c0")
            .paint(either(box(0.07f, 0.34f, 0), box(0.34f, 0.07f, 0)), "fff6c0")
            .rim(0.06f, "0f4a34")
            .light(box(0.6f, 0.6f), 0.34f, "5affa8");
    });
    all.emplace_back("DragonWave", [=] {
        return Art(148, 1.6f)
            .paint(without(moved(disc(1, 0.9f), 0.4f, 0), moved(disc(1.25f, 0.78f), -0.2f, 0)),
                   shaded("fffff0", "5ae08a"))
            .rim(0.05f, "0f5a3a")
            .light(without(moved(disc(1, 0.9f), 0.4f, 0), moved(disc(1.25f, 0.7f), -0.2f, 0)), 0.35f, "5affa0");
    });
    for (auto [name, light, dark, edge, glow] :
         {std::tuple<const char*, Tone, Tone, Tone, Tone>{"CloudSword", "f4ffff", "3aa8d8", "123a5a", ice},
          {"GoldSword", "fffbe0", "f0a02a", "6a3408", gold}})
        all.emplace_back(name, [=] {
            return Art(148, 2.6f)
                .paint(polygon({{-0.9f, -0.24f}, {1.7f, -0.2f}, {2.4f, 0}, {1.7f, 0.2f}, {-0.9f, 0.24f}}),
                       shaded(light, dark, -0.25f, 0.25f))
                .paint(moved(box(0.1f, 0.55f, 0.08f), -1, 0), shaded("fff0a0", "d9851a", -0.5f, 0.5f))
                .paint(moved(box(0.5f, 0.13f, 0.1f), -1.6f, 0), "3a5a9a")
                .rim(0.07f, edge)
                .light(line({-1.6f, 0}, {1.8f, 0}, 0.15f), 0.55f, glow);
        });
    all.emplace_back("FireWheel", [] {
        Art wheel;
        for (int i = 0; i < 6; i++) {
            Point at = directionAt(i * 60.0f);
            wheel.emoji("🔥", {.x = at.x * 0.62f, .y = at.y * 0.62f, .size = 0.42f, .turn = i * 60.0f + 150});
        }
        return wheel.paint(ring(disc(0.6f), 0.18f), shaded("fff0a0", "e07a1a"))
            .rim(0.05f)
            .light(disc(0.6f), 0.38f, fire);
    });
    // It looks at whom it has chosen.
    Shape eyes = pair(disc(0.07f, 0.11f), 0.16f, 0);
    all.emplace_back("FoxFire", [=] {
        return Art(222)
            .emoji("🔥", {.size = 0.86f, .hue = 185})
            .rim(0.05f, "17406e")
            .paint(moved(eyes, 0, 0.36f), "0a2040")
            .light(moved(disc(0.35f), 0, 0.2f), 0.5f, "4ab8ff");
    });
    all.emplace_back("LotusBolt",
                     [=] { return Art().emoji("🪷", {.size = 0.9f}).rim(0.05f).light(disc(0.5f), 0.4f, "ff9ad0"); });
    Shape bolt = moved(polygon(zigzag(0.97f, 0.13f, 7, 0.016f)), 0, 0, 90);
    for (auto [from, to] : {std::pair{Point{-0.04f, -0.5f}, Point{-0.2f, -0.33f}},
                            {{-0.1f, 0.05f}, {0.2f, 0.22f}},
                            {{0.12f, 0.42f}, {0.22f, 0.62f}}})
        bolt = either(bolt, line(from, to, 0.012f, 0.002f));
    all.emplace_back("Lightning",
                     [=] { return Art(444, 0.3f).paint(bolt, "ffffff").light(bolt, 0.1f, violet.faded(0.7f)); });
    all.emplace_back("ChainLightning", [=] {
        return Art(74, 5)
            .paint(polygon(zigzag(5, 0.4f, 5, 0.12f)), "f4fcff")
            .light(polygon(zigzag(5, 0.4f, 5, 0.12f)), 0.5f, "5ab0ff");
    });
    all.emplace_back("FireBeam", [=] {
        return Art(74, 4)
            .paint(box(4, 0.22f, 0.2f), shaded("fffbe0", "ffc03a", -0.2f, 0.2f))
            .light(box(4, 0.25f, 0.2f), 0.7f, "ff6a1d");
    });
}

// Only the monsters' bullets have a red border: gems on the ground are blue, green and violet, too.
void threats(Pictures& all) {
    auto hot = [](Art core) { return core.rim(0.04f, "30060c").rim(0.07f, "ff4a2a"); };
    for (auto [name, light, dark] : {std::tuple<const char*, Tone, Tone>{"DarkOrb", "fff0e8", "f03a20"},
                                     {"FireOrb", "fffbd0", "ff8a1d"},
                                     {"IceOrb", "ffffff", "4ab0f0"}})
        all.emplace_back(name, [=] {
            return Art(148, 2)
                .paint(polygon({{-1.9f, 0}, {0, -0.44f}, {0, 0.44f}}),
                       [](Point p) { return Tone("ff4a1c").faded(0.8f + p.x * 0.42f); })
                .light(disc(0.4f), 0.5f, "ff3a1c")
                .over(hot(Art().paint(disc(0.36f), shaded(light, dark, -0.2f, 0.36f))));
        });
    for (auto [name, emoji] : {std::pair{"HotLeaf", "🍃"},
                               {"HotStone", "🪨"},
                               {"HotLantern", "🏮"},
                               {"HotSnow", "❄️"},
                               {"HotWeb", "🕸️"},
                               {"HotThorns", "🌿"}})
        all.emplace_back(name,
                         [=] { return hot(Art().emoji(emoji, {.size = 0.7f})).light(disc(0.6f), 0.4f, "ff3a1c"); });
    // Two arms of sand that wind inwards.
    all.emplace_back("SandWhirl", [=] {
        return Art(296).paint(disc(0.96f), [](Point p) {
            float out = std::hypot(p.x, p.y),
                  arm = 0.5f + 0.5f * std::sin(2 * std::atan2(p.y, p.x) + 13 * std::sqrt(out));
            float edge = std::min(3 * (0.96f - out), 1.0f);
            return mix(Tone("7a3c1c"), Tone("ffd890"), arm).faded((0.45f + 0.5f * arm) * edge);
        });
    });
}

// Flames that lick outwards along a circle, over glowing ground.
Art fireRing(int flames, Tone light) {
    Art made(444);
    made.paint(disc(0.8f), light.faded(0.16f)).paint(ring(disc(0.8f), 0.05f), light.faded(0.7f));
    for (int i = 0; i < flames; i++) {
        float turn = 360.0f * float(i) / float(flames);
        Point at = directionAt(turn);
        float size = i % 2 ? 0.2f : 0.27f;
        made.emoji("🔥", {.x = at.x * 0.84f, .y = at.y * 0.84f, .size = size, .turn = turn + 90});
    }
    return made.light(ring(disc(0.84f), 0.06f), 0.16f, light);
}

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

// Open petals in two rows.
Art lotusFire() {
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

// The super forms of skills are slimmer, and light rather than solid, since many of them surround the hero.
void superBullets(Pictures& all) {
    Shape eyes = pair(disc(0.07f, 0.11f), 0.16f, 0);
    for (auto [name, light, dark, glow] :
         {std::tuple<const char*, Tone, Tone, Tone>{"SunLance", "fffbe0", "ffb020", fire},
          {"FrostLance", "ffffff", "6ac8ff", ice},
          {"StarBolt", "ffffff", "d890ff", violet}})
        all.emplace_back(name, [=] {
            return Art(148, 3.4f)
                .paint(polygon({{-3, 0}, {-0.6f, -0.13f}, {1.6f, -0.24f}, {3.2f, 0}, {1.6f, 0.24f}, {-0.6f, 0.13f}}),
                       shaded(light, dark, -0.2f, 0.3f))
                .paint(polygon({{0.9f, 0}, {0.3f, -0.55f}, {1.5f, -0.14f}, {1.5f, 0.14f}, {0.3f, 0.55f}}),
                       shaded(light, dark, -0.5f, 0.5f))
                .light(line({-2.4f, 0}, {2.6f, 0}, 0.1f), 0.5f, glow);
        });
    Shape thin = ring(disc(0.8f), 0.07f);
    all.emplace_back("SunRing", [=] { return Art(222).paint(thin, "ffe070").light(thin, 0.16f, gold); });
    Shape wave = without(disc(0.9f), moved(disc(0.98f, 0.92f), -0.2f, 0));
    all.emplace_back(
        "JadeWave", [=] { return Art(222, 1.2f).paint(wave, shaded("ffffff", "8affb8")).light(wave, 0.2f, "5affa0"); });

    all.emplace_back("SandStorm", [=] { return whirlwind("e8b860", 11); });
    all.emplace_back("Whirlwind", [=] { return whirlwind("8ad8ff", 9); });
    all.emplace_back("SandStorm6", [=] { return whirlwind("d8a050", 7); });

    Shape sword = polygon({{-0.8f, -0.16f}, {1.1f, -0.13f}, {1.65f, 0}, {1.1f, 0.13f}, {-0.8f, 0.16f}});
    for (float y : {-0.5f, 0.5f}) sword = either(sword, line({-0.85f, 0}, {-0.65f, y}, 0.11f, 0.05f));
    sword = either(sword, either(line({-0.9f, 0}, {-1.5f, 0}, 0.07f), moved(disc(0.13f), -1.55f, 0)));
    Shape moon = without(disc(0.85f), moved(disc(0.88f), -0.24f, 0));
    Shape staff = either(box(3.9f, 0.06f, 0.06f), without(box(4, 0.16f, 0.08f), box(3.2f, 1, 0)));
    Shape bolts = either(polygon(zigzag(5, 0.4f, 5, 0.06f)), polygon(zigzag(5, -0.3f, 6, 0.03f)));
    Shape wheel = ring(disc(0.72f), 0.05f);
    for (int i = 0; i < 8; i++) {
        Point from = directionAt(float(i) * 45), to = directionAt(float(i) * 45 + 22);
        wheel = either(wheel, line({from.x * 0.7f, from.y * 0.7f}, {to.x * 0.92f, to.y * 0.92f}, 0.07f, 0));
    }
    Shape snow = rays(6, 0, 0.85f, 0.035f);
    for (int i = 0; i < 12; i++)
        snow = either(snow, moved(line({0, -0.4f}, {i % 2 ? 0.2f : -0.2f, -0.65f}, 0.03f), 0, 0, float(i / 2) * 60));
    // Nothing but light, so that even half transparent they are brighter than the ground. The core adds to the glow.
    struct Shining {
        const char* name;
        Art art;
        Shape shape;
        Tone core, glow;
        float reach;
    };
    for (auto& [name, art, shape, core, glow, reach] :
         {Shining{"SunSword", Art(148, 2), sword, "fff0c0", fire, 0.3f},
          {"MoonArc", Art(222), moon, "102050", gold, 0.15f},
          {"SunWheel", Art(222), wheel, "b06a28", "d05a08", 0.16f},
          {"Staff6", Art(148, 4.2f), staff, "fff8d0", gold, 0.5f},
          {"ChainLightning6", Art(74, 5), bolts, "ffffff", "b070ff", 0.4f},
          {"FrostStar6", Art(222), snow, "ffffff", ice, 0.2f},
          {"Rocket6", Art(148, 2.4f), line({-2, 0}, {1.6f, 0}, 0.02f, 0.2f), "fff8d8", fire, 0.4f}})
        all.emplace_back(name, [=] { return Art(art).light(shape, reach, glow).light(shape, 0.05f, core); });
    all.emplace_back("FireAura6", lotusFire);
    all.emplace_back("Firecracker6", [=] {
        return Art(148, 2.6f)
            .paint(box(0.62f, 0.26f, 0.05f), shaded(materials::lacquer, -0.26f, 0.26f))
            .paint(pair(box(0.08f, 0.26f, 0), 0.5f), shaded(materials::gold, -0.3f, 0.3f))
            .rim(0.06f, "5a1408")
            .over(Art(148, 2.6f).paint(polygon({-0.68f, -0.2f, -2.5f, 0, -0.68f, 0.2f}),
                                       [](Point p) { return Tone("fff0a0").faded(1.2f + p.x * 0.46f); }))
            .light(line({-1.8f, 0}, {0.6f, 0}, 0.02f, 0.2f), 0.4f, "ff5a1a");
    });
    // A wisp and its fading tail. Each covers the one behind it: light alone would add up to a white ring.
    Shape wisp = either(moved(disc(0.29f), 0, 0.4f), either(line({0, 0.35f}, {0.12f, -0.1f}, 0.27f, 0.14f),
                                                            line({0.12f, -0.1f}, {0, -0.55f}, 0.14f, 0)));
    all.emplace_back("FoxFire6", [=] {
        return Art()
            .paint(wisp, shaded("2a6af010", "3aa8ff", -0.5f, 0.3f))
            .paint(moved(disc(0.2f), 0, 0.42f), "c8f0ff")
            .paint(moved(eyes, 0, 0.42f, 0, 0.7f), "0a2040")
            .light(moved(disc(0.2f), 0, 0.4f), 0.36f, "1a5cd0");
    });
    Shape stripes = either(ring(disc(0.32f, 0.5f), 0.06f), line({0, -0.5f}, {0, 0.5f}, 0.03f));
    all.emplace_back("Melon6", [=] {
        return Art()
            .paint(disc(0.48f), shaded("f4ffc0", "7ad84a", -0.5f, 0.5f))
            .paint(both(disc(0.48f), stripes), "2f8a2a")
            .light(disc(0.48f), 0.45f, "ff8a5a");
    });
}

void zones(Pictures& all) {
    all.emplace_back("Rocket", [=] {
        return Art(148, 2.4f)
            .paint(polygon({{-1, -0.24f}, {-2.3f, 0}, {-1, 0.24f}}), shaded("ffb02a", "ffe45a"))
            .paint(box(1, 0.3f, 0.08f), shaded("ff6a4a", "b81d2a", -0.3f, 0.3f))
            .paint(either(moved(box(0.1f, 0.3f, 0), -0.6f, 0), moved(box(0.1f, 0.3f, 0), 0.5f, 0)),
                   shaded("fff3a8", "e09a1a", -0.3f, 0.3f))
            .paint(polygon({{0.95f, -0.4f}, {1.8f, 0}, {0.95f, 0.4f}}), shaded("fff3a8", "e09a1a", -0.4f, 0.4f))
            .rim(0.07f)
            .light(line({-1.9f, 0}, {-1, 0}, 0.2f), 0.5f, fire);
    });
    all.emplace_back("Firecracker", [=] {
        return Art(148, 1.8f)
            .paint(box(0.95f, 0.42f, 0.1f), shaded("ff6a4a", "b81d2a", -0.4f, 0.4f))
            .paint(either(moved(box(0.08f, 0.42f, 0), -0.72f, 0), moved(box(0.08f, 0.42f, 0), 0.72f, 0)),
                   shaded("fff3a8", "e09a1a", -0.4f, 0.4f))
            .paint(line({-0.95f, 0}, {-1.4f, -0.25f}, 0.05f), "8a5a2a")
            .rim(0.08f)
            .light(moved(disc(0.04f), -1.42f, -0.27f), 0.35f, fire);
    });
    all.emplace_back("Melon", [] {
        return Art().emoji("🍉", {.size = 0.9f}).rim().light(moved(disc(0.03f), 0.25f, -0.78f), 0.3f, fire);
    });
    all.emplace_back("Firework", [=] { return firework({"ff5a8a", "ffd75e", "7fdcff"}); });
    all.emplace_back("Firework6", [=] { return firework({"ffd75e", "ff7a2a", "ffffff"}); });
    all.emplace_back("FireAura", [=] { return fireRing(16, fire); });
    all.emplace_back("ShockWave", [=] {
        return Art(444)
            .paint(disc(0.95f), "ffd75e30")
            .paint(ring(disc(0.95f), 0.09f), shaded("fffbe0", "ffb02a"))
            .paint(ring(disc(0.74f), 0.05f), "ffe45ab0")
            .paint(ring(disc(0.55f), 0.03f), "ffe45a80")
            .light(ring(disc(0.9f), 0.05f), 0.16f, gold);
    });
    all.emplace_back("FrostStar", [=] {
        return Art(222)
            .paint(star(5, 0.72f, 0.36f), shaded("f2feff", "4aa8ee"))
            .paint(star(5, 0.4f, 0.2f), "ffffffc0")
            .rim(0.07f, "17406e")
            .light(disc(0.4f), 0.5f, ice);
    });
}

// A small white core, thin rays of two lengths and some sparks; faint, since several at once add up. Only things that
// hit or can be picked up have a contour.
Art blast(Tone glow) {
    Shape thin = either(rays(7, 0.15f, 0.9f, 0.025f), moved(rays(7, 0.15f, 0.62f, 0.03f), 0, 0, 180.0f / 7));
    Art art(222);
    art.paint(disc(0.41f), [=](Point p) { return glow.faded(0.7f - 1.7f * std::hypot(p.x, p.y)); })
        .paint(thin, mix(glow, white, 0.4f))
        .paint(disc(0.12f), "fff4d0");
    for (int i = 0; i < 9; i++) {
        Point at = directionAt(float(i) * 137.5f);
        float away = 0.45f + 0.045f * float(i);
        art.paint(moved(disc(0.03f), at.x * away, at.y * away), mix(glow, white, 0.7f));
    }
    return art.light(disc(0.15f), 0.5f, glow.faded(0.5f)).light(thin, 0.05f, glow.faded(0.4f));
}

void puff(Art& art, float x, float y, float size) {
    art.paint(moved(disc(size), x, y), [=](Point p) {
        float out = std::hypot(p.x - x, p.y - y) / size;
        return Tone("e8e0d4").faded(0.6f * std::min(1.0f, 1.5f * (1 - out)));
    });
}

void bursts(Pictures& all) {
    for (auto [name, glow] : {std::pair<const char*, Tone>{"Blast", fire},
                              {"IceBlast", ice},
                              {"FoxBlast", "4ab8ff"},
                              {"MagicBlast", violet}})
        all.emplace_back(name, [=] { return blast(glow); });
    // Juice, seeds, and what is left of the rind.
    all.emplace_back("MelonBlast", [] {
        Art melon(296);
        melon.paint(disc(0.9f), [](Point p) { return Tone("ff5a6a").faded(0.75f - 0.8f * std::hypot(p.x, p.y)); })
            .paint(rays(9, 0.1f, 0.8f, 0.04f), "ff9aa0c0")
            .paint(disc(0.16f), "fff0e0");
        for (int i = 0; i < 14; i++) {
            Point at = directionAt(float(i) * 137.5f);
            float away = 0.3f + 0.045f * float(i);
            melon.paint(moved(disc(0.05f, 0.025f), at.x * away, at.y * away, float(i) * 137.5f),
                        i % 3 ? "3a1218" : "8ae05a");
        }
        return melon.light(disc(0.3f), 0.6f, "ff7a6a");
    });
    all.emplace_back("FrostNova", [=] {
        return Art(296)
            .paint(ring(disc(0.85f), 0.16f), "d8f6ff90")
            .paint(rays(14, 0.45f, 0.95f, 0.04f), "f4feffb0")
            .light(ring(disc(0.8f), 0.1f), 0.2f, ice.faded(0.7f));
    });
    // Thin puffs in a ring, so that a monster inside stays visible.
    all.emplace_back("Smoke", [] {
        Art smoke;
        for (int i = 0; i < 9; i++) {
            Point at = directionAt(float(i) * 40);
            puff(smoke, at.x * 0.6f, 0.3f + at.y * 0.34f, i % 2 ? 0.27f : 0.22f);
        }
        return smoke;
    });
    for (auto [name, height] : {std::pair{"Spark", 148}, {"Glint", 64}})
        all.emplace_back(name, [=] {
            return Art(height).paint(star(4, 0.8f, 0.16f), "fffdf0").light(star(4, 0.7f, 0.14f), 0.35f, gold);
        });
    // On a button behind which something waits.
    all.emplace_back("News", [=] {
        return Art(96)
            .paint(star(4, 0.8f, 0.36f), shaded({"fffbe0", "ffb32a"}))
            .paint(disc(0.16f), "ffffff")
            .rim(0.16f);
    });
    all.emplace_back("Mote",
                     [=] { return Art(64).light(disc(0.1f), 0.85f, "3aa8ff").light(disc(0.2f), 0.3f, "ffffff"); });
    all.emplace_back("Slash", [=] {
        return Art(148, 1.6f)
            .paint(without(disc(1.4f, 0.8f), moved(disc(1.5f, 0.8f), -0.12f, 0.24f)), "fffffff0")
            .light(without(disc(1.35f, 0.75f), moved(disc(1.5f, 0.8f), -0.12f, 0.24f)), 0.2f, ice);
    });
    all.emplace_back("Dust", [] {
        Art dust;
        for (auto [x, y, size] : {std::array{-0.44f, 0.14f, 0.34f}, {0.46f, 0.12f, 0.36f}, {0.02f, -0.06f, 0.44f}})
            puff(dust, x, y, size);
        return dust;
    });
}

// The ring around a boss.
void fence(Pictures& all) {
    for (bool upright : {true, false}) {
        float turn = upright ? 90.0f : 0;
        Shape links = ring(disc(0.22f, 0.13f), 0.06f);
        for (float x : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f}) {
            Point at{upright ? 0 : x, upright ? x : 0};
            links = either(links, moved(ring(disc(0.3f, 0.14f), 0.07f), at.x, at.y, turn));
        }
        all.emplace_back(upright ? "ChainV" : "ChainH",
                         [=] { return Art().paint(links, "f0dcff").light(links, 0.3f, violet.faded(0.8f)); });
    }
    all.emplace_back("FencePost", [=] {
        return Art(222)
            .paint(moved(box(0.13f, 0.5f, 0.04f), 0, 0.4f), shaded("8a80a8", "3c3454", -0.1f, 0.9f))
            .paint(moved(box(0.2f, 0.07f, 0.03f), 0, -0.08f), "a89cc8")
            .paint(moved(box(0.2f, 0.07f, 0.03f), 0, 0.86f), "4a4064")
            .emoji("🔥", {.y = -0.48f, .size = 0.4f, .hue = 250})
            .rim(0.04f)
            .light(moved(disc(0.2f), 0, -0.45f), 0.45f, violet);
    });
}

// What the ground announces.
void warnings(Pictures& all) {
    Tone pale = "ffd8c0";  // seen also by who sees no red
    all.emplace_back("WarningDisc", [=] {
        return Art(296)
            .paint(disc(0.96f), "ff2a1a48")
            .paint(ring(disc(0.96f), 0.05f), "ff6a4ae0")
            .paint(ring(disc(0.96f), 0.015f), pale)
            .paint(ring(disc(0.6f), 0.03f), "ff6a4a90");
    });
    all.emplace_back("WarningRing", [=] { return Art(296).paint(ring(disc(0.96f), 0.03f), "ffa080b0"); });
    // Points upwards, the direction of the dash that it warns of.
    Shape way = box(0.235f, 0.98f, 0.05f), arrows = box(0, 0);
    for (int i = -2; i <= 2; i++) {
        float y = float(i) * 0.36f;
        arrows = either(arrows, polygon({{-0.14f, y + 0.07f},
                                         {0, y - 0.1f},
                                         {0.14f, y + 0.07f},
                                         {0.14f, y + 0.14f},
                                         {0, y - 0.03f},
                                         {-0.14f, y + 0.14f}}));
    }
    all.emplace_back("WarningWay", [=] {
        return Art(592, 0.25f)
            .paint(way, "ff2a1a48")
            .paint(ring(way, 0.02f), "ff6a4ae0")
            .paint(ring(way, 0.005f), pale)
            .paint(arrows, "ff8a6aa0");
    });
    all.emplace_back("WarningFill", [=] { return Art(148).paint(disc(0.96f), "ff3a1a60"); });
    all.emplace_back("ChargeFill", [=] {
        return Art(148).paint(disc(0.96f), "ffd07070").paint(ring(disc(0.96f), 0.05f), "fff0b0c0");
    });
}

// What a hero or monster wears.
void signs(Pictures& all) {
    all.emplace_back("Shield", [=] {
        return Art(296)
            .paint(disc(0.92f), shaded("c0f4ff50", "3a9aff40"))
            .paint(ring(disc(0.94f), 0.07f), shaded("f4ffffe0", "5ab4ffa0"))
            .paint(moved(disc(0.34f, 0.13f), -0.38f, -0.58f, -35), "ffffffa0")
            .light(ring(disc(0.94f), 0.05f), 0.12f, ice);
    });
    all.emplace_back("Frozen", [=] {
        return Art()
            .paint(
                polygon({{-0.6f, -0.7f}, {0.3f, -0.85f}, {0.8f, -0.2f}, {0.7f, 0.75f}, {-0.5f, 0.85f}, {-0.85f, 0.1f}}),
                shaded("e8fbffb0", "5ab4f090"))
            .paint(line({-0.4f, -0.5f}, {0.1f, -0.6f}, 0.06f), "ffffffd0")
            .rim(0.04f, "2a6aa0a0");
    });
    all.emplace_back("Slowed", [] {
        Art slowed;
        for (float y : {-0.45f, 0.2f})
            slowed.paint(either(line({-0.5f, y}, {0, y + 0.4f}, 0.14f), line({0.5f, y}, {0, y + 0.4f}, 0.14f)),
                         shaded("e0f6ff", "4aa0f0", y, y + 0.5f));
        return slowed.rim(0.08f, "17406e");
    });
}

void lightAndWeather(Pictures& all) {
    all.emplace_back("Rain", [=] {
        return Art(222, 0.2f).paint(line({0.08f, -0.9f}, {-0.08f, 0.9f}, 0.008f, 0.018f), "d0e8ff90");
    });
    all.emplace_back("Snow", [=] { return Art(64).light(disc(0.2f), 0.7f, "ffffffd0").paint(disc(0.3f), "ffffffd0"); });
    for (auto [name, leaf] : {std::pair{"FallingLeaf", "🍂"}, {"FallingMaple", "🍁"}})
        all.emplace_back(name, [=] { return Art().emoji(leaf, {.size = 0.9f}).rim(0.05f); });
    Shape petal = both(moved(disc(0.8f), -0.4f, 0), moved(disc(0.8f), 0.4f, 0));
    all.emplace_back("Petal", [=] {
        return Art().paint(moved(petal, 0, 0, 30), shaded(materials::blossom, -0.7f, 0.7f)).rim(0.04f, "a03a60");
    });
    all.emplace_back("Shadow", [=] {
        return Art(64, 2.8f).paint(disc(2.7f, 0.95f), [](Point p) {
            return Tone("060c0a").faded(0.5f * std::min(2.2f * (1 - std::hypot(p.x / 2.7f, p.y / 0.95f)), 1.0f));
        });
    });
    all.emplace_back("HitLight", [=] {
        return Art().light(rays(8, 0.1f, 0.9f, 0.05f), 0.12f, "ffffff").light(disc(0.15f), 0.6f, "ffffffa0");
    });
    all.emplace_back("Light", [=] { return Art().light(disc(0.05f), 0.92f, "ffc878"); });
    all.emplace_back("MagicRing", [=] {
        return Art(296)
            .light(ring(disc(0.92f), 0.02f), 0.05f, "ffd080a0")
            .light(ring(disc(0.78f), 0.01f), 0.03f, "ffd08070")
            .light(rays(24, 0.81f, 0.88f, 0.008f), 0.02f, "ffd08070")
            .light(disc(0.1f), 0.85f, "ffc07050");
    });
    all.emplace_back("Rising", [=] {
        return Art(296).light(rays(16, 0.1f, 0.95f, 0.05f), 0.06f, "ffdf80b0").light(disc(0.1f), 0.6f, "fff0b0");
    });
    // Behind rewards.
    all.emplace_back("Rays", [=] {
        return Art(592).paint(disc(1), [](Point p) {
            float way = std::atan2(p.y, p.x), out = 1 - std::hypot(p.x, p.y),
                  ray = 0.5f + 0.5f * std::sin(way * 9 + 0.7f * std::sin(way * 2));
            float light = std::max(0.0f, out) * (0.2f + 0.7f * ray * ray) + 0.5f * std::max(0.0f, out - 0.7f);
            return Tone("ffe2a0").faded(light);
        });
    });
}

Art gem(Tone light, Tone dark, float size) {
    float w = 0.52f * size, h = 0.8f * size;
    return Art()
        .paint(polygon({{0, -h}, {w, 0}, {0, h}, {-w, 0}}), shaded(light, dark, -h, h))
        .paint(polygon({{0, -h}, {-w, 0}, {0, h * 0.15f}}), "ffffff70")
        .paint(polygon({{0, h}, {w, 0}, {0, h * 0.15f}}), dark.faded(0.5f))
        .rim(0.07f, mix(dark, bark, 0.7f))
        .light(disc(w), 0.45f, light);
}

// Decorations are no brighter than the ground, so that nobody takes them for something to pick up.
void looseThings(Pictures& all) {
    for (auto [name, emoji] : {std::pair{"Fern", "🌿"},
                               {"Rock", "🪨"},
                               {"Pine", "🌲"},
                               {"Log", "🪵"},
                               {"Bone", "🦴"},
                               {"Gravestone", "🪦"},
                               {"Volcano", "🌋"}})
        all.emplace_back(name, [=] {
            return Art().emoji(emoji, {.size = 0.94f, .colourful = 0.6f, .tint = "b8c0bc"}).rim(0.04f, "2a2a30");
        });
    // Its light has gone out, as the story tells.
    all.emplace_back("LampPost", [=] {
        return Art(222)
            .paint(either(line({-0.3f, 0.9f}, {-0.3f, -0.85f}, 0.045f), line({-0.3f, -0.82f}, {0.25f, -0.82f}, 0.035f)),
                   "8a7264")
            .emoji("🏮", {.x = 0.22f, .y = -0.42f, .size = 0.42f, .colourful = 0.3f})
            .rim(0.03f, "2a2a30");
    });
}

void pickups(Pictures& all) {
    all.emplace_back("Exp1", [=] { return gem("a8f0ff", "1d8ae0", 0.8f); });
    all.emplace_back("Exp2", [=] { return gem("d0ff9a", "2f9a2a", 0.9f); });
    all.emplace_back("Exp3", [=] { return gem("f0c0ff", "8a2ad0", 1); });
    all.emplace_back("Exp4", [=] { return gem("fff0a0", "f0801a", 1.1f); });
    // Valuable pickups shine like gold and are visible from far away.
    auto shining = [&](const char* name, auto compose) {
        all.emplace_back(name, [=] { return compose().rim().light(disc(0.55f), 0.42f, gold); });
    };
    for (auto [name, emoji] :
         {std::pair{"Magnet", "🧲"}, {"Bomb", "💣"}, {"ChickenLeg", "🍗"}, {"Blueprint", "📜"}, {"GoldBag", "💰"}})
        shining(name, [=] { return Art().emoji(emoji, {.size = 0.8f}); });
    shining("Gear",
            [] { return Art().emoji("🛡️", {.size = 0.8f}).layer(Art().emoji("🗡️", {.size = 0.8f})); });
}

// Light covers what lies below, a little less than it shines. If it were only added, fire over fire would be white.
Bitmap covering(Bitmap picture) {
    for (Color& c : picture.pixels) c.a = std::max(c.a, uint8_t(std::max({c.r, c.g, c.b}) * 4 / 5));
    return picture;
}
}  // namespace

void fightPictures(Pictures& all) {
    for (auto family : {bullets, superBullets, threats, zones, bursts}) {
        Pictures shining;
        family(shining);
        for (auto& [name, paint] : shining) all.emplace_back(name, [=] { return covering(paint()); });
    }
    fence(all);
    warnings(all);
    signs(all);
    lightAndWeather(all);
    looseThings(all);
    pickups(all);
}
