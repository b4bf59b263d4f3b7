// What people keep at home and in their shops. Many of these stand on the lobby's buttons.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
Art abacus() {
    Art art(fine);
    art.paint(box(0.86f, 0.68f, 0.08f), shaded("c06a3a", "6a3018"))
        .paint(box(0.72f, 0.54f, 0.02f), shaded("f0d8a8", "d0a870"))
        .paint(moved(box(0.72f, 0.04f, 0), 0, -0.18f), "8a4422");
    for (float x : {-0.54f, -0.18f, 0.18f, 0.54f}) {
        art.paint(line({x, -0.54f}, {x, 0.54f}, 0.02f), "8a5a34");
        for (float y : {-0.38f, x < 0 ? -0.02f : 0.06f, x < 0 ? 0.19f : 0.26f, 0.46f})
            art.paint(moved(disc(0.155f, 0.095f), x, y), shaded("ff6a4a", "b82a1c", y - 0.1f, y + 0.1f));
    }
    return art;
}

Art shield() {
    return Art(fine)
        .paint(disc(0.85f), shaded(bronze))
        .paint(disc(0.64f), shaded("e8402c", "8a1c18", -0.6f, 0.7f))
        .paint(ring(disc(0.44f), 0.05f), "ffd060")
        .paint(disc(0.22f), shaded(gold, -0.2f, 0.24f))
        .paint(around(moved(disc(0.06f), 0, -0.745f), 8), "fff4c0");
}

// Leaning to the right; the second of two is its mirror image.
Art sword() {
    Shape blade = polygon({-0.34f, 0.2f, 0.56f, -0.72f, 0.84f, -0.84f, 0.72f, -0.56f, -0.2f, 0.34f});
    return Art(fine)
        .paint(line({-0.4f, 0.4f}, {-0.74f, 0.74f}, 0.08f), shaded("a04a2c", "5a2418", 0.4f, 0.8f))
        .paint(blade, shaded("ffffff", "c8d8e8"))
        .paint(both(blade, polygon({-0.27f, 0.27f, 0.84f, -0.84f, 0.9f, 0.4f})), "8aa0bc")
        .paint(line({-0.5f, 0.1f}, {-0.1f, 0.5f}, 0.07f), shaded(gold, 0, 0.6f))
        .paint(moved(disc(0.1f), -0.76f, 0.76f), shaded(gold, 0.6f, 0.9f));
}
Art crossedSwords() {
    Art right = sword(), left = Art(fine).picture(right, {.mirrored = true});
    return left.layer(right);
}

// Good luck without end: one red cord.
Art knot() {
    Shape whole = moved(box(0.4f, 0.4f, 0.06f), 0, -0.16f, 45),
          loops = moved(around(either(moved(ring(disc(0.15f), 0.09f), 0.16f, -0.5f),
                                      moved(ring(disc(0.15f), 0.09f), -0.16f, -0.5f)),
                               4),
                        0, -0.16f, 45);
    Art art(fine);
    art.paint(line({0, -0.86f}, {0, -0.6f}, 0.04f), "ffd060")
        .paint(loops, shaded(lacquer, -0.8f, 0.5f))
        .paint(whole, shaded(lacquer, -0.7f, 0.4f));
    for (float at : {-0.2f, 0.0f, 0.2f})
        art.paint(moved(either(line({at, -0.36f}, {at, 0.36f}, 0.022f), line({-0.36f, at}, {0.36f, at}, 0.022f)), 0,
                        -0.16f, 45),
                  "8a1c18");
    for (float x : {-0.14f, 0.0f, 0.14f})
        art.paint(line({x * 0.5f, 0.56f}, {x, 0.84f}, 0.05f), shaded(lacquer, 0.5f, 0.9f));
    return art.paint(moved(disc(0.1f), 0, 0.48f), shaded(gold, 0.38f, 0.58f));
}

// How people measure a while. The sticks burn down in the second picture.
Art incense(bool burnt) {
    Shape bowl = both(moved(disc(0.72f, 0.62f), 0, 0.18f), moved(box(1, 0.5f, 0), 0, 0.6f));
    float top = burnt ? -0.12f : -0.44f;
    Art art(fine);
    for (float x : {-0.2f, 0.0f, 0.2f}) {
        float end = top - (x == 0 ? 0.1f : 0);
        art.paint(line({x * 0.8f, 0.2f}, {x, end}, 0.045f), "a03a28")
            .paint(moved(disc(0.085f), x, end), shaded(gold, end - 0.1f, end + 0.1f));
    }
    return art
        .paint(either(curve({0.02f, top - 0.2f}, {0.2f, top - 0.28f}, {0, top - 0.36f}, 0.035f),
                      curve({0, top - 0.36f}, {-0.14f, top - 0.44f}, {0.06f, -0.86f}, 0.035f, 0.015f)),
               "c8ccd8")
        .paint(pair(line({0.36f, 0.66f}, {0.46f, 0.82f}, 0.06f)), celadon.dark)
        .paint(bowl, shaded(celadon, 0, 0.9f))
        .paint(moved(box(0.82f, 0.09f, 0.07f), 0, 0.16f), shaded("c0e8d4", "6aa890", 0.06f, 0.26f))
        .paint(moved(disc(0.13f), 0, 0.5f), shaded(gold, 0.36f, 0.64f));
}

// Mountains on a scroll between two rods.
Art painting() {
    Shape view = box(0.66f, 0.6f, 0);
    return Art(fine)
        .paint(view, shaded("ffeccc", "ffd8a0"))
        .paint(moved(disc(0.11f), 0.36f, -0.34f), "f05a3a")
        .paint(both(view, polygon({-0.9f, 0.6f, -0.3f, -0.3f, 0.3f, 0.6f})), shaded("5a9ab0", "a8d0c8", -0.3f, 0.5f))
        .paint(both(view, polygon({-0.2f, 0.7f, 0.34f, 0.02f, 0.9f, 0.7f})), shaded("3a8a6a", "90c8a0", 0, 0.6f))
        .paint(both(view, curve({-0.7f, 0.5f}, {0.1f, 0.5f}, {0.2f, 0.16f}, 0.07f, 0.02f)), "fff4d8")
        .paint(pair(moved(box(0.1f, 0.74f, 0.06f), 0.74f, 0)), shaded(wood))
        .paint(
            pair(either(moved(box(0.1f, 0.07f, 0.03f), 0.74f, -0.68f), moved(box(0.1f, 0.07f, 0.03f), 0.74f, 0.68f))),
            "8a4422");
}

// A round stone that leans towards the sun, with a needle through it.
Art sundial() {
    auto leans = [](Shape shape, float y = -0.16f) { return moved(std::move(shape), 0, y, -24); };
    Shape hours = disc(0.05f);
    for (int degrees = 0; degrees < 360; degrees += 30) {
        Point at = directionAt(float(degrees));
        hours = either(hours, line({0.52f * at.x, 0.33f * at.y}, {0.66f * at.x, 0.42f * at.y}, 0.035f));
    }
    return Art(fine)
        .paint(either(moved(box(0.3f, 0.36f, 0.03f), 0, 0.42f), moved(box(0.56f, 0.12f, 0.04f), 0, 0.74f)),
               shaded(stone, 0.2f, 0.86f))
        .paint(leans(disc(0.82f, 0.54f), 0), shaded("8a8070", "5a5044", -0.3f, 0.6f))
        .paint(leans(disc(0.82f, 0.54f)), shaded("fff4e0", "c0b090", -0.7f, 0.5f))
        .paint(leans(ring(disc(0.74f, 0.48f), 0.03f)), "a89878")
        .paint(leans(hours), "6a4a34")
        .paint(leans(polygon({0, -0.05f, 0.48f, 0.16f, 0, 0.05f})), "5a4434b0")
        .paint(line({0, -0.16f}, {-0.26f, -0.84f}, 0.075f, 0.03f), shaded(gold, -0.8f, 0));
}

Art letter() {
    Art sheet(fine);
    sheet.paint(box(0.52f, 0.82f, 0.05f), shaded(paper))
        .paint(moved(box(0.19f, 0.56f, 0.02f), -0.04f, -0.06f), shaded(lacquer, -0.6f, 0.6f))
        .paint(either(line({-0.04f, -0.42f}, {-0.04f, 0.28f}, 0.03f), line({-0.13f, -0.24f}, {0.05f, -0.3f}, 0.03f),
                      line({-0.13f, -0.02f}, {0.05f, -0.08f}, 0.03f), line({-0.13f, 0.18f}, {0.05f, 0.12f}, 0.03f)),
               ink)
        .paint(moved(box(0.1f, 0.1f, 0.02f), 0.32f, 0.6f), "d0321f");
    return Art(fine).picture(sheet, {.size = 0.98f, .turn = 10});
}

// All that a traveller owns, in a dotted cloth.
Art bundle() {
    Shape body = moved(disc(0.84f, 0.54f), 0, 0.3f);
    Art art(fine);
    art.paint(pair(moved(disc(0.38f, 0.2f), 0.4f, -0.46f, -26)), shaded("6aa8e8", "2a5a9a", -0.8f, -0.1f))
        .paint(body, shaded(river, -0.3f, 0.9f));
    for (auto [x, y] :
         {std::pair{-0.52f, 0.2f}, {-0.2f, 0.44f}, {0.16f, 0.24f}, {0.5f, 0.42f}, {-0.52f, 0.54f}, {0.14f, 0.66f}})
        art.paint(moved(disc(0.065f), x, y), "c8e4ff");
    return art.paint(pair(curve({0.06f, -0.2f}, {0.3f, -0.1f}, {0.5f, -0.02f}, 0.03f, 0.01f)), "1c3a6c")
        .paint(moved(disc(0.19f, 0.16f), 0, -0.26f), shaded("7ab8f4", "2a5a9a", -0.42f, -0.1f));
}

// Three legs and two ears: the vessel that tells of rank. Something may burn in it.
Art vessel(Material metal, bool burns) {
    Shape belly = both(moved(disc(0.74f), 0, -0.08f), moved(box(1, 0.5f, 0), 0, 0.4f));
    Tone bright = mix(metal.light, white, 0.4f);
    Art art(fine);
    art.paint(pair(ring(disc(0.24f, 0.29f), 0.1f), 0.6f, -0.46f), shaded(metal, -0.8f, 0))
        .paint(
            either(pair(line({0.42f, 0.4f}, {0.54f, 0.78f}, 0.14f, 0.08f)), line({0, 0.5f}, {0, 0.78f}, 0.12f, 0.08f)),
            shaded(metal, 0, 0.9f))
        .paint(belly, shaded(metal, -0.2f, 0.7f))
        .paint(moved(disc(0.82f, 0.25f), 0, -0.2f), shaded(bright, metal.light, -0.45f, 0.05f))
        .paint(moved(disc(0.66f, 0.15f), 0, -0.22f), mix(metal.dark, bark, 0.7f));
    if (burns) art.emoji("🔥", {.y = -0.47f, .size = 0.44f});
    for (float x : {-0.4f, 0.0f, 0.4f}) art.paint(moved(box(0.09f, 0.09f, 0.01f), x, 0.24f - 0.2f * x * x, 45), bright);
    return art;
}

// News is called out to the beat of it.
Art gong() {
    return Art(fine)
        .paint(pair(line({0.24f, -0.4f}, {0.16f, -0.84f}, 0.05f)), "d83a28")
        .paint(moved(disc(0.7f), -0.1f, 0.08f), shaded(bronze, -0.7f, 0.8f))
        .paint(moved(ring(disc(0.7f), 0.1f), -0.1f, 0.08f), shaded("f0c060", "a8641a", -0.7f, 0.8f))
        .paint(moved(ring(disc(0.38f), 0.035f), -0.1f, 0.08f), "a8641a")
        .paint(moved(disc(0.19f), -0.1f, 0.08f), shaded("fff4c0", "e8a840", -0.1f, 0.3f))
        .layer(Art(fine)
                   .paint(line({0.5f, 0.3f}, {0.8f, 0.78f}, 0.06f), shaded(wood, 0.3f, 0.8f))
                   .paint(moved(disc(0.2f), 0.44f, 0.2f), shaded(lacquer, 0, 0.4f)));
}

Art wheelOfLuck() {
    Shape face = disc(0.78f);
    Art art(fine);
    art.paint(disc(0.86f), shaded(bronze));
    for (int i = 0; i < 8; i++) {
        constexpr Tone colors[] = {"fff0c0", "e8503a"};
        Point from = directionAt(float(i) * 45), to = directionAt(float(i) * 45 + 45);
        art.paint(both(face, polygon({0, 0, from.x * 2, from.y * 2, to.x * 2, to.y * 2})), colors[i % 2]);
    }
    return art.paint(disc(0.18f), shaded(lacquer, -0.2f, 0.2f))
        .paint(polygon({-0.16f, -0.86f, 0.16f, -0.86f, 0, -0.5f}), "d0281c");
}

Art cards() {
    Art back(fine), front(fine);
    Shape card = box(0.46f, 0.64f, 0.08f);
    back.paint(card, shaded("f0523a", "a8241c"))
        .paint(ring(box(0.37f, 0.55f, 0.04f), 0.03f), "ffd060")
        .paint(moved(box(0.16f, 0.16f, 0), 0, 0, 45), "ffd060");
    front.paint(card, shaded(paper)).paint(ring(box(0.37f, 0.55f, 0.04f), 0.03f), "e0a040").emoji("🏮", {.size = 0.5f});
    return Art(fine)
        .picture(back, {.x = -0.34f, .y = -0.06f, .turn = -14})
        .layer(Art(fine).picture(front, {.x = 0.3f, .y = 0.06f, .turn = 12}));
}

Art waterWheel() {
    return Art(fine)
        .paint(either(ring(disc(0.64f), 0.17f), around(moved(box(0.13f, 0.13f, 0.03f), 0, -0.72f), 8)), shaded(wood))
        .paint(around(line({0, 0}, {0, -0.5f}, 0.055f), 8), shaded(newWood, -0.6f, 0.6f))
        .paint(ring(disc(0.64f), 0.03f), "f0c080")
        .paint(disc(0.23f), shaded(gold, -0.24f, 0.24f))
        .paint(box(0.08f, 0.08f, 0.01f), "6a3c18");
}

Art broom() {
    Shape straw = polygon({-0.1f, 0.02f, 0.1f, 0.2f, 0.02f, 0.84f, -0.3f, 0.8f, -0.58f, 0.6f, -0.82f, 0.22f});
    Art art(fine);
    art.paint(line({0, 0.06f}, {0.78f, -0.78f}, 0.06f), shaded(leaf)).paint(straw, shaded("ffdc80", "c88a34", 0, 0.9f));
    for (Point end : {Point{-0.64f, 0.36f}, {-0.42f, 0.6f}, {-0.14f, 0.74f}})
        art.paint(line({-0.04f, 0.16f}, end, 0.02f), "9a6020");
    return art.paint(line({-0.2f, -0.02f}, {0.14f, 0.28f}, 0.075f), shaded(lacquer, -0.1f, 0.3f));
}

Art scroll() {
    Art art(fine);
    art.paint(box(0.56f, 0.68f, 0.02f), shaded("fff0cc", "f0cc8c"));
    for (float y : {-0.36f, -0.14f, 0.08f, 0.3f})
        art.paint(line({-0.36f, y}, {y > 0.2f ? 0.1f : 0.36f, y}, 0.035f), "b08850");
    for (float y : {-0.68f, 0.68f})
        art.paint(moved(box(0.82f, 0.09f, 0.06f), 0, y), shaded(wood, y - 0.1f, y + 0.1f))
            .paint(moved(box(0.62f, 0.14f, 0.12f), 0, y), shaded("fff4d8", "dcb070", y - 0.14f, y + 0.14f));
    return art.paint(moved(box(0.1f, 0.1f, 0.02f), 0.32f, 0.38f), "d0321f");
}

// The seal of what is done.
Art done() {
    return Art(fine)
        .paint(box(0.82f, 0.82f, 0.16f), shaded("8ae0a0", "2a9a5a"))
        .paint(ring(box(0.7f, 0.7f, 0.1f), 0.04f), "d8ffe0")
        .paint(either(line({-0.42f, 0.02f}, {-0.12f, 0.34f}, 0.12f), line({-0.12f, 0.34f}, {0.44f, -0.32f}, 0.12f)),
               "ffffff");
}
}  // namespace

void household(Pictures& all) {
    all.emplace_back("🧮", abacus);
    all.emplace_back("🛡️", shield);
    all.emplace_back("🗡️", sword);
    all.emplace_back("⚔️", crossedSwords);
    all.emplace_back("🪢", knot);
    all.emplace_back("⏳", [] { return incense(false); });
    all.emplace_back("⌛", [] { return incense(true); });
    all.emplace_back("🗺️", painting);
    all.emplace_back("⏰", sundial);
    all.emplace_back("✉️", letter);
    all.emplace_back("🎒", bundle);
    all.emplace_back("🏆", [] { return vessel(gold, false); });
    all.emplace_back("Altar", [] { return vessel(celadon, true); });
    all.emplace_back("📢", gong);
    all.emplace_back("🎡", wheelOfLuck);
    all.emplace_back("🃏", cards);
    all.emplace_back("⚙️", waterWheel);
    all.emplace_back("🧹", broom);
    all.emplace_back("📜", scroll);
    all.emplace_back("✅", done);
}
