#include "content/pictures/lamps.hpp"

#include <algorithm>
#include <array>
#include <cmath>

#include "content/pictures/parts.hpp"

using namespace materials;

namespace {
constexpr float contour = 0.035f;
constexpr Material footing{"d0d4d8", "7a7c86"};

// In front of what is there. Without its fire it lies in dusk.
Art& hang(Art& art, bool burns, std::string_view what, Put how) {
    if (!burns) how.tint = Tone(what == "🍁" ? "c08c88" : "80686c");
    return art.layer(art.empty().emoji(what, how), contour);
}
Art& flare(Art& art, bool burns, float y, float size) {
    return burns ? art.layer(art.empty().emoji("🔥", {.y = y, .size = size}), contour) : art;
}

// At the ferry, over a jetty. It never went out.
Art onJetty(bool) {
    Art art(fine);
    art.paint(either(line({-0.34f, 0.66f}, {-0.34f, -0.78f}, 0.06f), line({-0.4f, -0.72f}, {0.06f, -0.72f}, 0.05f),
                     line({-0.34f, -0.4f}, {-0.08f, -0.7f}, 0.035f)),
              shaded(newWood, -0.8f, 0.7f));
    Art jetty = art.empty().paint(pair(moved(box(0.05f, 0.12f, 0.02f), 0.56f, 0.78f)), shaded(wood, 0.6f, 0.9f));
    jetty.layer(jetty.empty().paint(moved(box(0.72f, 0.06f, 0.03f), 0, 0.68f), shaded(newWood, 0.6f, 0.8f)), contour);
    return hang(art.layer(jetty, contour), true, "🏮", {.y = -0.28f, .size = 0.5f});
}

// Two lanterns below a small roof of grey tiles.
Art atVillage(bool burns) {
    Art art(fine);
    art.paint(moved(box(0.2f, 0.07f, 0.03f), 0, 0.78f), shaded(footing, 0.7f, 0.86f));
    art.layer(
        art.empty().paint(either(moved(box(0.075f, 0.62f, 0.02f), 0, 0.12f), line({0, -0.12f}, {0.3f, -0.46f}, 0.04f),
                                 line({0, -0.12f}, {-0.3f, -0.46f}, 0.04f), moved(box(0.64f, 0.05f, 0.02f), 0, -0.47f)),
                          shaded(lacquer, -0.5f, 0.8f)),
        contour);
    Art tiles = art.empty();
    roof(tiles, 0, -0.52f, 0.8f, 0.34f, greyTiles);
    art.layer(tiles, contour);
    for (float x : {-0.48f, 0.48f}) hang(art, burns, "🏮", {.x = x, .y = -0.1f, .size = 0.38f});
    return art;
}

// Frogs light it, on a leaf that carries them.
Art lotus(bool burns) {
    Art art(fine);
    Shape leaf = moved(disc(0.84f, 0.2f), 0, 0.62f);
    art.paint(leaf, shaded("5ab878", "1f6a4c", 0.42f, 0.84f)).paint(ring(leaf, 0.03f), "8ad89060");
    for (float x : {-0.7f, -0.4f, 0.4f, 0.7f})
        art.paint(both(leaf, line({0, 0.6f}, {x, 0.62f + 0.2f * (0.8f - std::abs(x))}, 0.012f)), "1f5a4480");
    flare(art, burns, -0.24f, 0.46f);
    if (burns) return art.layer(art.empty().emoji("🪷", {.y = 0.24f, .size = 0.66f}), contour);
    Shape petal = moved(lens(0.54f, 0.36f), 0, -0.38f);  // it has closed
    for (float turn : {25.0f, 12.0f})
        art.layer(art.empty().paint(pair(moved(petal, 0, 0.62f, turn)), shaded(blossom, -0.2f, 0.7f)), contour);
    return art.layer(art.empty().paint(moved(petal, 0, 0.64f), shaded("fff0f4", "f890b4", -0.2f, 0.7f)), contour);
}

// A basket of embers on three legs keeps the wolves away.
Art fireBasket(bool burns) {
    Art art(fine);
    art.paint(either(line({0, 0.1f}, {0, 0.8f}, 0.05f), line({-0.16f, 0.1f}, {-0.42f, 0.8f}, 0.055f),
                     line({0.16f, 0.1f}, {0.42f, 0.8f}, 0.055f)),
              shaded(wood, 0, 0.9f));
    flare(art, burns, -0.42f, 0.5f);
    Shape basket = polygon({-0.5f, -0.2f, 0.5f, -0.2f, 0.28f, 0.2f, -0.28f, 0.2f});
    Art iron = art.empty().paint(
        basket, burns ? shaded("ffd060", "ff7a1a", -0.2f, 0.2f) : shaded("2c2430", "14101c", -0.2f, 0.2f));
    for (float x : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f})
        iron.paint(both(basket, line({0.47f * x, -0.2f}, {0.26f * x, 0.2f}, 0.035f)),
                   shaded(materials::iron, -0.3f, 0.3f));
    iron.paint(moved(box(0.54f, 0.05f, 0.03f), 0, -0.2f), shaded("a09cb0", "4a4656", -0.26f, -0.14f))
        .paint(moved(box(0.31f, 0.05f, 0.03f), 0, 0.19f), shaded(materials::iron, 0.1f, 0.26f));
    return art.layer(iron, contour);
}

// Nine lanterns on a tree of bronze.
Art lanternTree(bool burns) {
    constexpr std::pair<float, float> boughs[] = {{0.3f, -0.62f}, {0.52f, -0.22f}, {0.7f, 0.2f}};
    Art art(fine);
    art.paint(moved(box(0.26f, 0.06f, 0.03f), 0, 0.79f), shaded(footing, 0.7f, 0.86f));
    Shape tree = line({0, 0.74f}, {0, -0.7f}, 0.055f, 0.035f);
    for (auto [x, y] : boughs)
        tree = either(tree, pair(curve({0, y + 0.2f}, {x * 0.8f, y + 0.2f}, {x, y - 0.06f}, 0.035f)));
    art.layer(art.empty().paint(tree, shaded(bronze, -0.8f, 0.8f)), contour);
    for (auto [x, y] : boughs)
        for (float side : {-1.0f, 0.0f, 1.0f})
            hang(art, burns, "🏮", {.x = side * x, .y = side == 0 ? y - 0.06f : y + 0.08f, .size = 0.2f});
    return art;
}

// Spun around a light, and hung from a bent cane.
Art cocoon(bool burns) {
    Art art(fine);
    Point foot{0.56f, 0.84f}, bend{0.66f, -1.1f}, tip{-0.1f, -0.7f};
    art.paint(curve(foot, bend, tip, 0.075f, 0.045f), shaded("a8e068", "3a8034", -0.8f, 0.8f));
    for (float at : {0.12f, 0.28f, 0.44f, 0.62f}) {
        Point joint = onCurve(foot, bend, tip, at);
        art.paint(moved(disc(0.09f, 0.026f), joint.x, joint.y, at > 0.5f ? -50.0f : 0), "2c6a2c");
    }
    art.paint(line(tip, {-0.1f, -0.4f}, 0.02f), "f0f0e0");
    Shape body = moved(disc(0.4f, 0.52f), -0.1f, 0.08f);
    Art silk = art.empty().paint(body, burns ? glowing("fffbd0", "ffd060", "d07a2a", {-0.1f, 0.08f}, 0.44f, 0.56f)
                                             : shaded("d0d4dc", "6c7484", -0.4f, 0.6f));
    for (float y : {-0.3f, -0.12f, 0.06f, 0.24f, 0.42f})
        silk.paint(both(body, curve({-0.56f, y - 0.06f}, {-0.1f, y + 0.12f}, {0.36f, y - 0.06f}, 0.016f)),
                   burns ? "ffffffc0" : "f0f4ff90");
    return art.layer(silk, contour);
}

// Monks row out to the rock on which it stands.
Art stoneLantern(bool burns) {
    Art art(fine);
    art.paint(moved(disc(0.84f, 0.17f), 0, 0.68f), shaded("5a8478", "24443e", 0.5f, 0.86f))
        .paint(moved(disc(0.5f, 0.06f), -0.1f, 0.6f), "a0c8b450");
    art.layer(art.empty().paint(either(polygon({-0.3f, 0.66f, -0.16f, 0.5f, 0.16f, 0.5f, 0.3f, 0.66f}),
                                       moved(box(0.13f, 0.2f, 0), 0, 0.4f)),
                                shaded(footing, 0.2f, 0.7f)),
              contour)
        .layer(art.empty().paint(moved(box(0.44f, 0.06f, 0.03f), 0, 0.24f), shaded(footing, 0.18f, 0.34f)), contour);
    Art room = art.empty().paint(moved(box(0.36f, 0.3f, 0.02f), 0, -0.1f), shaded(footing, -0.4f, 0.3f));
    Shape window = moved(box(0.25f, 0.23f, 0.03f), 0, -0.1f);
    room.paint(window, burns ? glowing("fff4b0", "ffc050", "f08a2a", {0, -0.06f}, 0.3f, 0.3f)
                             : Paint([](Point) { return Tone("1a1c28"); }));
    if (burns) room.emoji("🔥", {.y = -0.08f, .size = 0.2f});
    art.layer(room, contour);
    Art top = art.empty().paint(moved(disc(0.09f), 0, -0.8f), shaded(footing, -0.9f, -0.7f));
    roof(top, 0, -0.34f, 0.72f, 0.4f, greenTiles);
    return art.layer(top, contour);
}

// Whoever crossed the red sand steered by it.
Art clayTower(bool burns) {
    Material clay{"d89468", "8a4a34"};
    Art art(fine);
    flare(art, burns, -0.5f, 0.48f);
    Shape walls = polygon({-0.36f, -0.2f, 0.36f, -0.2f, 0.54f, 0.82f, -0.54f, 0.82f});
    Art tower = art.empty()
                    .paint(walls, shaded(clay, -0.2f, 0.84f))
                    .paint(both(walls, moved(box(0.4f, 2, 0), 0.66f, 0)), "5a202430");
    for (float y : {0.0f, 0.2f, 0.4f, 0.6f}) tower.paint(both(walls, moved(box(1, 0.012f, 0), 0, y)), "6a342680");
    tower.paint(either(moved(box(0.13f, 0.16f, 0), 0, 0.66f), moved(disc(0.13f), 0, 0.5f)), "34181c")
        .paint(pair(moved(box(0.04f, 0.075f, 0.02f), 0.2f, 0.12f)), "34181c");
    art.layer(tower, contour);
    return art.layer(art.empty().paint(polygon({-0.5f, -0.34f, 0.5f, -0.34f, 0.38f, -0.16f, -0.38f, -0.16f}),
                                       shaded(wood, -0.36f, -0.1f)),
                     contour);
}

// Its leaves are flames.
Art burningMaple(bool burns) {
    constexpr std::pair<float, float> leaves[] = {{0, -0.6f},       {-0.38f, -0.46f}, {0.38f, -0.46f}, {0, -0.22f},
                                                  {-0.62f, -0.12f}, {0.62f, -0.12f},  {-0.3f, 0},      {0.3f, 0}};
    Art art(fine);
    art.paint(either(curve({0.02f, 0.8f}, {-0.06f, 0.4f}, {0, -0.3f}, 0.12f, 0.05f),
                     curve({0, 0.34f}, {-0.2f, 0.1f}, {-0.54f, 0}, 0.07f, 0.03f),
                     curve({0, 0.28f}, {0.24f, 0.1f}, {0.54f, 0}, 0.07f, 0.03f)),
              shaded("8a5a4a", "3c2224", -0.4f, 0.84f));
    for (auto [x, y] : leaves) {
        hang(art, burns, "🍁", {.x = x, .y = y, .size = 0.26f, .turn = 40 * x});
        if (burns)
            art.paint(moved(disc(0.17f), x, y + 0.02f), [=](Point p) {
                float near = std::max(0.0f, 1 - std::hypot(p.x - x, p.y - y - 0.02f) / 0.17f);
                return Tone("fff0a0").faded(near);
            });
    }
    return art;
}

// What the keeper carried, on four stones.
Art keepersLantern(bool burns) {
    Art art(fine);
    hang(art, burns, "🏮", {.y = -0.16f, .size = 0.66f});
    for (auto [x, y, wide] :
         {std::array{-0.46f, 0.58f, 0.28f}, {0.46f, 0.58f, 0.28f}, {0.0f, 0.52f, 0.3f}, {0.02f, 0.68f, 0.32f}})
        art.layer(art.empty().paint(moved(disc(wide, 0.15f), x, y), shaded("b8bac4", "5c5e6c", y - 0.15f, y + 0.15f)),
                  contour);
    return art;
}

const Lamp lamps[] = {
    {11000, onJetty, {{0, -0.28f}}},
    {11001, atVillage, {{-0.48f, -0.1f}, {0.48f, -0.1f}}},
    {11002, lotus, {{0, -0.14f}}},
    {11003, fireBasket, {{0, -0.24f}}},
    {11004, lanternTree, {{0, -0.68f}, {0, -0.28f}, {0, 0.14f}}},
    {11005, cocoon, {{-0.1f, 0.08f}}},
    {11006, stoneLantern, {{0, -0.06f}}},
    {11007, clayTower, {{0, -0.38f}}},
    {11008, burningMaple, {{0, -0.22f}}},
    {11009, keepersLantern, {{0, -0.16f}}},
};
}  // namespace

const Lamp& lampOf(int gate) { return *std::ranges::find(lamps, gate, &Lamp::gate); }
