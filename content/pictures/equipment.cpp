// The six pieces of each set, in the set's colours and with its sign, and what they are made of and after.
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
struct Set {
    int number;
    Material cloth, trim, metal;
    Shape (*sign)();
    Tone signColor;
    Art (*pieces[6])(const Set&);  // weapon, head, hand, body, neck, feet
};

Shape leafSign() {
    return either(curve({0, 0.8f}, {-0.1f, 0}, {0, -0.9f}, 0.22f, 0.02f),
                  pair(curve({0.06f, 0.7f}, {0.6f, 0.5f}, {0.86f, -0.3f}, 0.2f, 0.02f)));
}
Shape flameSign() {
    return either(moved(disc(0.5f), 0, 0.36f), curve({-0.04f, 0.2f}, {0.4f, -0.3f}, {-0.1f, -1}, 0.42f, 0.02f));
}
Shape boltSign() { return polygon({0.3f, -1, -0.6f, 0.16f, -0.06f, 0.16f, -0.3f, 1, 0.6f, -0.24f, 0.06f, -0.24f}); }
Shape snowSign() { return around(line({0, 0}, {0, -0.9f}, 0.13f), 6); }

void sign(Art& art, const Set& set, float x, float y, float size) {
    art.paint(moved(set.sign(), x, y, 0, size), set.signColor);
}

// Weapons are drawn upright, and lean to the right.
Shape leaning(Shape upright) { return moved(std::move(upright), 0, 0, 45); }
Art onShaft(const Set& set, float length, const Shape& blade) {
    return Art(fine)
        .paint(leaning(line({0, -0.5f}, {0, length}, 0.065f)), shaded(wood))
        .paint(leaning(polygon({-0.09f, -0.52f, 0.09f, -0.52f, 0.22f, -0.12f, 0.08f, -0.2f, 0, -0.06f, -0.08f, -0.2f,
                                -0.22f, -0.12f})),
               shaded(set.cloth, -0.6f, 0.2f))
        .paint(leaning(blade), shaded(white, set.metal.light, -0.9f, 0))
        .paint(leaning(both(blade, moved(box(1, 2, 0), 1, 0))), set.metal.dark)
        .paint(leaning(moved(box(0.12f, 0.06f, 0.03f), 0, -0.5f)), shaded(set.trim, -0.5f, -0.2f));
}
Art shortSpear(const Set& set) {
    return onShaft(set, 0.6f, polygon({0, -1.14f, 0.19f, -0.7f, 0.1f, -0.5f, -0.1f, -0.5f, -0.19f, -0.7f}));
}
Art longSpear(const Set& set) {
    return onShaft(set, 1.12f,
                   polygon({0,     -1.14f, 0.15f, -0.84f, 0.12f, -0.76f, 0.26f,  -0.62f, 0.1f,   -0.6f,  0.08f,
                            -0.5f, -0.08f, -0.5f, -0.1f,  -0.6f, -0.26f, -0.62f, -0.12f, -0.76f, -0.15f, -0.84f}));
}
Art halberd(const Set& set) {
    Shape moon = moved(without(disc(0.36f), moved(disc(0.34f), -0.17f, 0)), 0.14f, -0.44f);
    return onShaft(set, 1.12f,
                   either(polygon({0, -1.14f, 0.14f, -0.78f, 0.08f, -0.5f, -0.08f, -0.5f, -0.14f, -0.78f}), moon,
                          line({0, -0.46f}, {0.42f, -0.46f}, 0.035f)));
}
Art straightSword(const Set& set) {
    Shape blade = polygon({0, -1.16f, 0.13f, -0.98f, 0.13f, 0.46f, -0.13f, 0.46f, -0.13f, -0.98f});
    Art art(fine);
    art.paint(leaning(curve({0, 1}, {-0.28f, 0.9f}, {-0.24f, 0.62f}, 0.05f, 0.08f)), shaded(set.cloth))
        .paint(leaning(line({0, 0.5f}, {0, 0.98f}, 0.075f)), shaded(set.cloth, 0.2f, 0.9f))
        .paint(leaning(blade), shaded(white, set.metal.light))
        .paint(leaning(both(blade, moved(box(1, 2, 0), 1, 0))), set.metal.dark)
        .paint(leaning(moved(box(0.3f, 0.08f, 0.06f), 0, 0.48f)), shaded(set.trim, 0.1f, 0.6f));
    return art;
}

Art bambooHat(const Set& set) {
    Shape cone = polygon({0, -0.62f, 0.85f, 0.3f, -0.85f, 0.3f}), brim = moved(disc(0.85f, 0.2f), 0, 0.3f);
    Art art(fine);
    art.paint(either(cone, brim), shaded("f8dc98", "c08a38", -0.6f, 0.5f))
        .paint(without(brim, moved(disc(0.95f, 0.22f), 0, 0.2f)), "8a5a24");
    for (float x : {-0.6f, -0.36f, -0.12f, 0.12f, 0.36f, 0.6f})
        art.paint(both(either(cone, brim), line({0, -0.6f}, {x * 1.1f, 0.42f}, 0.015f)), "a06a28");
    return art.paint(moved(disc(0.1f, 0.07f), 0, -0.57f), set.trim.dark);
}
Art feltCap(const Set& set) {
    Art art(fine);
    art.paint(both(moved(disc(0.64f, 0.84f), 0, 0.26f), moved(box(1, 1, 0), 0, -0.7f)), shaded(set.cloth, -0.6f, 0.4f))
        .paint(moved(box(0.82f, 0.2f, 0.16f), 0, 0.34f), shaded(set.trim, 0.1f, 0.56f));
    sign(art, set, 0, -0.14f, 0.3f);
    return art;
}
Art crown(const Set& set) {
    Art art(fine);
    art.emoji("👑", {.size = 1.04f}).paint(moved(disc(0.18f, 0.25f), 0, -0.19f), shaded(set.cloth, -0.5f, 0.1f));
    sign(art, set, 0, -0.2f, 0.19f);
    return art;
}
Art helmet(const Set& set) {
    Art art(fine);
    art.paint(curve({0, -0.6f}, {0.24f, -0.96f}, {0.6f, -0.5f}, 0.09f, 0.03f), shaded(set.cloth, -0.9f, -0.4f))
        .paint(pair(polygon({0.3f, 0.1f, 0.68f, 0.1f, 0.74f, 0.8f, 0.4f, 0.8f})), shaded(set.cloth, 0, 0.9f))
        .paint(moved(box(0.36f, 0.24f, 0), 0, 0.34f), "2a3450")
        .paint(both(moved(disc(0.66f, 0.74f), 0, 0.16f), moved(box(1, 0.5f, 0), 0, -0.36f)),
               shaded(white, set.metal.dark, -0.7f, 0.3f))
        .paint(moved(box(0.72f, 0.11f, 0.05f), 0, 0.14f), shaded(set.cloth, 0, 0.3f))
        .paint(line({0, -0.62f}, {0, -0.74f}, 0.06f, 0.03f), white)
        .paint(moved(disc(0.2f), 0, -0.12f), set.cloth.dark);
    sign(art, set, 0, -0.12f, 0.18f);
    return art;
}

Art hand(const Set& set, Material leather, Material cuff) {
    Art art(fine);
    Shape fingers = line({-0.16f, -0.1f}, {-0.24f, -0.6f}, 0.115f);
    for (auto [x, top] : {std::pair{0.06f, -0.72f}, {0.29f, -0.66f}, {0.5f, -0.48f}})
        fingers = either(fingers, line({x * 0.8f + 0.03f, -0.1f}, {x, top}, 0.115f));
    art.paint(
        either(fingers, line({-0.14f, 0.2f}, {-0.62f, -0.14f}, 0.13f), moved(box(0.4f, 0.32f, 0.12f), 0.13f, 0.06f)),
        shaded(leather, -0.8f, 0.6f));
    for (float x : {-0.06f, 0.16f, 0.38f})
        art.paint(line({x, -0.1f}, {x * 1.08f - 0.02f, -0.44f}, 0.018f), mix(leather.dark, bark, 0.5f));
    art.paint(polygon({-0.3f, 0.34f, 0.54f, 0.34f, 0.62f, 0.84f, -0.38f, 0.84f}), shaded(cuff, 0.3f, 0.9f));
    sign(art, set, 0.12f, 0.1f, 0.24f);
    return art;
}
Art glove(const Set& set) { return hand(set, set.cloth, set.trim); }
Art gauntlet(const Set& set) { return hand(set, set.metal, set.cloth); }
Art wristGuard(const Set& set) {
    Shape whole = polygon({-0.5f, -0.74f, 0.5f, -0.74f, 0.66f, 0.74f, -0.66f, 0.74f});
    Art art(fine);
    art.paint(whole, shaded(set.cloth))
        .paint(both(whole, either(moved(box(1, 0.12f, 0), 0, -0.64f), moved(box(1, 0.12f, 0), 0, 0.64f))),
               shaded(set.trim));
    for (float y : {-0.32f, 0.0f, 0.32f}) art.paint(pair(line({0.34f, y - 0.07f}, {0.5f, y + 0.05f}, 0.035f)), ink);
    sign(art, set, 0, 0, 0.4f);
    return art;
}

Art coat(const Set& set) {
    Art art(fine);
    art.paint(pair(line({0.34f, -0.46f}, {0.64f, 0}, 0.2f, 0.21f)), shaded(set.cloth, -0.8f, 0.5f))
        .paint(pair(line({0.52f, 0.06f}, {0.78f, -0.1f}, 0.085f)), shaded(set.trim, -0.2f, 0.2f))
        .paint(polygon({-0.4f, -0.74f, 0.4f, -0.74f, 0.58f, 0.82f, -0.58f, 0.82f}), shaded(set.cloth, -0.9f, 1))
        .paint(moved(box(0.49f, 0.09f, 0), 0, 0.22f), set.cloth.dark)
        .paint(line({0.28f, -0.72f}, {-0.1f, 0.12f}, 0.065f), shaded(set.trim, -0.7f, 0.2f))
        .paint(line({-0.28f, -0.72f}, {0.02f, -0.14f}, 0.065f), shaded(set.trim, -0.7f, 0.2f))
        .paint(moved(disc(0.09f), -0.02f, 0.22f), shaded(set.trim, 0.1f, 0.3f));
    sign(art, set, 0.26f, 0.54f, 0.22f);
    return art;
}
Art armour(const Set& set) {
    Shape body = polygon({-0.4f, -0.74f, 0.4f, -0.74f, 0.56f, 0.82f, -0.56f, 0.82f});
    Art art(fine);
    art.paint(pair(line({0.4f, -0.4f}, {0.64f, 0.04f}, 0.19f)), shaded(set.cloth, -0.8f, 0.5f))
        .paint(pair(line({0.52f, 0.1f}, {0.78f, -0.04f}, 0.085f)), shaded(set.trim, -0.2f, 0.2f))
        .paint(body, shaded(set.cloth, -0.9f, 1));
    for (float y : {-0.5f, -0.24f, 0.36f, 0.62f}) {  // rows of scales
        Shape row = moved(box(1, 0.05f, 0), 0, y - 0.05f);
        for (float x = -0.5f; x < 0.6f; x += 0.2f) row = either(row, moved(disc(0.1f, 0.12f), x, y));
        art.paint(both(body, row), shaded(set.metal, y - 0.1f, y + 0.14f));
    }
    art.paint(moved(box(0.5f, 0.08f, 0), 0, 0.14f), set.cloth.dark)
        .paint(moved(disc(0.1f), 0, 0.14f), shaded(set.trim, 0, 0.3f))
        .paint(pair(moved(disc(0.3f, 0.2f), 0.48f, -0.6f, 24)), shaded(set.metal, -0.8f, -0.4f))
        .paint(moved(disc(0.22f), 0, -0.28f), set.cloth.dark);
    sign(art, set, 0, -0.28f, 0.2f);
    return art;
}

Art beads(const Set& set) {
    Art art(fine);
    for (int i = 0; i < 18; i++) {
        Point at = directionAt(float(i) * 20 + 90);
        art.paint(moved(disc(i % 3 ? 0.075f : 0.105f), at.x * 0.56f, -0.3f + at.y * 0.46f),
                  shaded(i % 3 ? set.cloth : set.trim, -0.9f, 0.3f));
    }
    return art;
}
Art woodenTablet(const Set& set) {
    Art art = beads(set);
    art.paint(moved(box(0.25f, 0.34f, 0.05f), 0, 0.5f), shaded("c08048", "7a4420", 0.1f, 0.9f));
    art.paint(moved(set.sign(), 0, 0.5f, 0, 0.24f), "4a2410");
    return art;
}
Art bronzeBell(const Set& set) { return beads(set).emoji("🔔", {.y = 0.48f, .size = 0.42f}); }
Art pearl(const Set& set) {
    Art art = beads(set);
    art.paint(moved(disc(0.33f), 0, 0.5f), shaded(set.cloth, 0.1f, 0.9f))
        .paint(moved(disc(0.1f, 0.06f), -0.12f, 0.32f, -30), "ffffffb0");
    sign(art, set, 0, 0.52f, 0.26f);
    return art;
}
Art jadeRing(const Set& set) {
    Art art = beads(set);
    art.paint(moved(disc(0.33f), 0, 0.5f), shaded("e0fff4", "4ab8a0", 0.1f, 0.9f))
        .paint(moved(disc(0.16f), 0, 0.5f), "1e4a50");
    sign(art, set, 0, 0.5f, 0.13f);
    return art;
}

Art strawSandal(const Set& set) {
    Shape sole = moved(disc(0.82f, 0.36f), 0, 0.3f, -8);
    Art art(fine);
    art.paint(sole, shaded("f0d088", "a87830", 0, 0.7f));
    for (float x : {-0.56f, -0.36f, -0.16f, 0.04f, 0.24f, 0.44f, 0.62f})
        art.paint(line({x, 0.24f - x * 0.1f}, {x - 0.06f, 0.48f - x * 0.1f}, 0.018f), "8a5a24");
    return art.paint(either(curve({-0.5f, 0.26f}, {-0.3f, -0.46f}, {0.42f, 0.1f}, 0.09f),
                            curve({-0.2f, 0.5f}, {0, -0.2f}, {0.42f, 0.1f}, 0.09f)),
                     shaded(set.trim, -0.3f, 0.5f));
}
Art clog(const Set& set) {
    Art art(fine);
    art.paint(pair(moved(box(0.12f, 0.25f, 0.02f), 0.4f, 0.48f)), shaded("a86a34", "6a3c1c", 0.2f, 0.8f))
        .paint(moved(box(0.84f, 0.13f, 0.06f), 0, 0.2f), shaded("f0b878", "a8642c", 0, 0.36f))
        .paint(curve({-0.46f, 0.12f}, {0, -0.86f}, {0.46f, 0.12f}, 0.13f), shaded(set.cloth, -0.5f, 0.2f));
    sign(art, set, 0, -0.34f, 0.22f);
    return art;
}
Art shoe(const Set& set, float top) {
    Art art(fine);
    art.paint(curve({-0.64f, 0.64f}, {0.56f, 0.84f}, {0.8f, 0.28f}, 0.14f, 0.05f),
              shaded("ffffff", "d0c8b8", 0.2f, 0.8f))
        .paint(either(moved(box(0.36f, (0.66f - top) / 2, 0.04f), -0.38f, (0.66f + top) / 2),
                      curve({-0.4f, 0.44f}, {0.4f, 0.5f}, {0.76f, 0.2f}, 0.22f, 0.04f)),
               shaded(set.cloth, top, 0.8f))
        .paint(moved(box(0.44f, 0.13f, 0.05f), -0.38f, top), shaded(set.trim, top - 0.15f, top + 0.15f));
    sign(art, set, -0.34f, top / 2 + 0.28f, 0.26f);
    return art;
}
Art boot(const Set& set) { return shoe(set, -0.62f); }
Art lowBoot(const Set& set) { return shoe(set, -0.1f); }

// clang-format off
const Set sets[] = {
    {1, {"e0c088", "a8824a"}, {"7ac060", "3a7a34"}, {"e8d0a8", "b08c58"}, leafSign, "3f8a34",
        {shortSpear, bambooHat, glove, coat, woodenTablet, strawSandal}},
    {2, {"ff7058", "b82c20"}, {"ffd870", "e09a2a"}, {"f0f4f8", "9aa8b4"}, flameSign, "ffd060",
        {longSpear, feltCap, wristGuard, coat, bronzeBell, clog}},
    {3, {"9a7af0", "4a30a0"}, {"ffe48a", "d89a28"}, {"fff0b0", "c8962a"}, boltSign, "fff08a",
        {halberd, crown, gauntlet, armour, pearl, boot}},
    {4, {"7ac0ff", "2a6ab8"}, {"ffffff", "b0c8e0"}, {"e4f8ff", "88b8d8"}, snowSign, "ffffff",
        {straightSword, helmet, glove, armour, jadeRing, lowBoot}},
};
// clang-format on

Art blueprint(const Bitmap& piece) {
    return Art(fine).emoji("📜").picture(piece, {.size = 0.62f, .colourful = 0, .tint = "a88a68"});
}
Art material(const Art& piece) {
    return Art(fine)
        .paint(polygon({-0.86f, -0.06f, -0.46f, -0.46f, 0.86f, -0.46f, 0.46f, -0.06f}), "f2f6fa")
        .paint(polygon({-0.86f, -0.06f, 0.46f, -0.06f, 0.46f, 0.66f, -0.86f, 0.66f}),
               shaded("c2ccd8", "8592a4", -0.06f, 0.66f))
        .paint(polygon({0.46f, -0.06f, 0.86f, -0.46f, 0.86f, 0.26f, 0.46f, 0.66f}), "667386")
        .layer(Art(fine).picture(piece, {.x = -0.16f, .y = -0.3f, .size = 0.6f}), 0.06f);
}
}  // namespace

void equipment(Pictures& all) {
    for (const Set& set : sets)
        for (int position = 1; position <= 6; position++) {
            auto paint = [&set, position] { return set.pieces[position - 1](set); };
            all.emplace_back("Equip_" + std::to_string(set.number * 10 + position), paint);
            if (set.number > 1) continue;
            all.emplace_back("Blueprint_" + std::to_string(position), [=] { return blueprint(paint()); });
            all.emplace_back("Material_" + std::to_string(position), [=] { return material(paint()); });
        }
}
