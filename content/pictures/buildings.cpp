// Buildings, trees and hills. They stand in landscapes, on buttons and in fights.
#include <array>
#include <cmath>

#include "content/pictures/parts.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

// Paints buildings, trees and mountains from plain shapes, back to front, and lists the functions
// by name in buildings(). roof() is the shared piece: x and y are the middle of its lower edge,
// wide is half its span and high its rise, and callers set it a little below the top of a wall or
// post to leave no gap. A flag for lit lamps runs through pagoda(), house() and boat(): the list
// asks for the lit form, save for the ruin, and unlit() draws the same three dark. The names in
// unlit() therefore have to match those in the list.
void roof(Art& art, float x, float y, float wide, float high, Material tiles) {
    // The right half from the eaves up to the ridge. The tip of the eaves rises by a fixed 0.08,
    // whatever the width.
    std::vector<Point> half = {{0.72f * wide, 0}, {wide, -0.08f}, {0.55f * wide, -high / 2}, {0.36f * wide, -high}},
                       whole = half;
    // Adds the mirrored points backwards, so the outline goes down the left side and doesn't cross
    // itself. The test comes before the decrement: i runs 3, 2, 1, 0 and the unsigned index never
    // wraps inside the loop.
    for (size_t i = half.size(); i-- > 0;) whole.push_back({-half[i].x, half[i].y});
    art.paint(moved(polygon(whole), x, y), shaded(tiles, y - high, y))
        .paint(moved(either(line({0, 0}, {0.72f * wide, 0}, 0.022f), line({0.72f * wide, 0}, {wide, -0.08f}, 0.022f)),
                     x, y),
               "ffd060")
        .paint(
            moved(either(line({0, 0}, {-0.72f * wide, 0}, 0.022f), line({-0.72f * wide, 0}, {-wide, -0.08f}, 0.022f)),
                  x, y),
            "ffd060");
}

namespace {
constexpr Material plaster{"fff4e0", "d8c0a0"};
// Shared by pagoda and house, so their windows light up and go dark alike.
constexpr Tone litWindow = "ffd070", darkWindow = "2a2a38";

Art pagoda(bool lit) {
    Art art(fine);
    art.paint(line({0, -0.86f}, {0, -0.6f}, 0.025f, 0.045f), shaded(gold, -0.86f, -0.6f))
        .paint(moved(disc(0.055f), 0, -0.74f), "ffd060")
        .paint(moved(box(0.72f, 0.06f, 0.02f), 0, 0.8f), shaded(stone, 0.7f, 0.9f));
    for (int storey = 0; storey < 5; storey++) {  // all walls, and then all roofs from below
        // Storeys grow downwards: the top one has its middle at -0.36 and is 0.2 to each side, the
        // lowest is at 0.72 with 0.5.
        float y = -0.36f + 0.27f * float(storey), wide = 0.2f + 0.075f * float(storey);
        art.paint(moved(box(wide, 0.12f, 0), 0, y), shaded("e05038", "8a2a20", y - 0.1f, y + 0.1f));
        // Windows are placed and sized in parts of the wall's width, so they keep their spacing on
        // each storey.
        for (float x : {-0.58f, 0.0f, 0.58f})
            art.paint(moved(box(0.13f * wide + 0.01f, 0.06f, 0.01f), x * wide, y + 0.01f),
                      lit ? litWindow : darkWindow);
    }
    // Each roof hides the top of its own wall and the foot of the wall above. The lowest has its
    // edge at 0.64, over a wall that begins at 0.6, and rises to 0.47, while the next wall ends at
    // 0.57. Painting roofs along with the walls would let later walls cover them.
    for (int storey = 4; storey >= 0; storey--)
        roof(art, 0, -0.44f + 0.27f * float(storey), 0.4f + 0.085f * float(storey), 0.17f, greenTiles);
    return art;
}

Art gateway() {
    Art art(fine);
    // The posts run 0.02 up behind their roofs: the inner ones end at -0.54 under an edge at
    // -0.52, the outer ones at -0.14 under -0.12. Move a roof and its posts together.
    art.paint(pair(moved(box(0.11f, 0.09f, 0.02f), 0.68f, 0.76f)), shaded(stone, 0.66f, 0.84f))
        .paint(pair(moved(box(0.12f, 0.1f, 0.02f), 0.27f, 0.76f)), shaded(stone, 0.66f, 0.84f))
        .paint(pair(either(moved(box(0.065f, 0.42f, 0), 0.68f, 0.28f), moved(box(0.075f, 0.62f, 0), 0.27f, 0.08f))),
               shaded(lacquer, -0.5f, 0.9f))
        .paint(pair(moved(box(0.25f, 0.07f, 0), 0.5f, -0.02f)), shaded("4a90c8", "24487e", -0.1f, 0.06f))
        .paint(moved(box(0.3f, 0.08f, 0), 0, -0.14f), shaded("4a90c8", "24487e", -0.22f, -0.06f))
        .paint(moved(box(0.24f, 0.12f, 0.02f), 0, -0.36f), shaded(gold, -0.5f, -0.2f))
        .paint(moved(box(0.18f, 0.07f, 0.01f), 0, -0.36f), "5a1a14");
    // The side roofs come first, so that the middle one lies over them where they meet.
    for (float x : {-0.56f, 0.56f}) roof(art, x, -0.12f, 0.32f, 0.2f, greenTiles);
    roof(art, 0, -0.52f, 0.46f, 0.28f, greenTiles);
    return art;
}

// The flags are separate: lived picks walls, door, red strips and whether the roof has a hole,
// while lit changes nothing but the windows.
Art house(bool lived, bool lit) {
    Art art(fine);
    Tone window = lit ? litWindow : darkWindow;
    art.paint(moved(box(0.62f, 0.42f, 0), 0, 0.42f),
              lived ? shaded(plaster, 0, 0.8f) : shaded("9a948c", "5c564e", 0, 0.8f))
        .paint(moved(box(0.68f, 0.05f, 0.01f), 0, 0.8f), shaded(stone, 0.7f, 0.9f))
        .paint(moved(box(0.17f, 0.3f, 0), 0, 0.46f), lived ? "8a4426" : "2c262c")
        .paint(pair(moved(box(0.13f, 0.12f, 0), 0.43f, 0.34f)), window)
        .paint(pair(either(moved(box(0.13f, 0.014f, 0), 0.43f, 0.34f), moved(box(0.014f, 0.12f, 0), 0.43f, 0.34f))),
               "6a3c20");
    if (lived) art.paint(pair(moved(box(0.045f, 0.26f, 0), 0.22f, 0.44f)), "e03a28");
    roof(art, 0, 0.12f, 0.86f, 0.76f, greyTiles);
    // The lines between the tiles fan out with the roof: the outermost starts at 0.29 near the
    // ridge and ends at 0.6 near the eaves.
    for (float x : {-0.44f, -0.22f, 0.0f, 0.22f, 0.44f})
        art.paint(line({x * 0.66f, -0.6f}, {x * 1.36f, 0.06f}, 0.018f), "2c3644b0");
    art.paint(line({-0.34f, -0.64f}, {0.34f, -0.64f}, 0.05f), shaded("a8b4c0", "4a5664", -0.7f, -0.58f));
    // The hole is painted last, so it breaks through the tile lines too.
    if (!lived)
        art.paint(polygon({0.1f, -0.36f, 0.24f, -0.26f, 0.36f, -0.4f, 0.46f, -0.14f, 0.3f, -0.02f, 0.2f, -0.12f, 0.06f,
                           -0.08f}),
                  "1c1a24");
    return art;
}

// A sampan with an awning, and the lantern that brings it home.
Art boat(bool lit) {
    // What is left of one disc after a wider one is taken from its top is a crescent, in the
    // middle from 0.48 down to 0.78. The hull is painted after the awning and hides its lower end.
    Shape hull = without(moved(disc(0.92f, 0.52f), 0, 0.26f), moved(disc(1.02f, 0.56f), 0, -0.08f)),
          awning = both(moved(disc(0.56f, 0.54f), 0.14f, 0.4f), moved(box(0.46f, 0.5f, 0), 0.14f, 0.05f));
    Art art(fine);
    art.paint(either(line({-0.66f, 0.46f}, {-0.66f, -0.8f}, 0.045f), line({-0.66f, -0.8f}, {-0.34f, -0.8f}, 0.045f)),
              shaded(wood))
        .paint(awning, shaded("6a6c7c", "2a2a36", -0.14f, 0.5f));
    // The slats are tall boxes cut to the awning, so they follow its curve. The added 0.14 is the
    // awning's own middle.
    for (float x : {-0.42f, -0.14f, 0.14f, 0.42f})
        art.paint(both(awning, moved(box(0.035f, 1, 0), 0.14f + x, 0)), shaded("e0c080", "a87838", -0.14f, 0.5f));
    art.paint(hull, shaded(wood, 0.2f, 0.8f))
        .paint(both(hull, ring(moved(disc(1.02f, 0.56f), 0, -0.04f), 0.06f)), "f0c880");
    // Hangs below the end of the pole's arm at (-0.34, -0.8). Both states of the lamp use this one
    // place, so lighting it doesn't make it jump.
    Put lantern{.x = -0.34f, .y = -0.46f, .size = 0.36f};
    return art.layer(Art(fine).emoji(lit ? "🏮" : "LanternOut", lantern), 0.035f);
}

Art willow() {
    Art art(fine);
    art.paint(either(curve({0.06f, -0.3f}, {-0.1f, 0.3f}, {0.08f, 0.73f}, 0.08f, 0.13f),
                     line({0, 0}, {0.3f, -0.36f}, 0.05f)),
              shaded("8a6040", "4a2e20", -0.3f, 0.84f))
        .paint(moved(disc(0.66f, 0.3f), 0, -0.52f), shaded("b8e468", "5a9a3e", -0.84f, -0.2f));
    // The sine of the index makes the lengths look random yet come out the same each time: the
    // first three end at 0.22, 0.36 and 0.02. The thirteen branches run from -0.78 to 0.78.
    for (int i = 0; i < 13; i++) {  // hanging branches of uneven length
        float x = -0.78f + 0.13f * float(i), end = 0.22f + 0.2f * std::sin(float(i) * 2.4f);
        art.paint(curve({x * 0.7f, -0.56f}, {x * 1.05f, -0.4f}, {x, end}, 0.065f, 0.015f),
                  i % 2 ? shaded("a4d85c", "4a8a3a", -0.6f, 0.4f) : shaded("7ac050", "34703a", -0.6f, 0.4f));
    }
    return art;
}

Art plum() {
    Shape crown = disc(0.36f, 0.32f);
    // One disc serves as the stamp for five, and the result replaces it.
    crown = either(moved(crown, -0.46f, -0.14f), moved(crown, 0.46f, -0.14f), moved(crown, -0.24f, -0.48f),
                   moved(crown, 0.24f, -0.48f), moved(crown, 0, -0.16f));
    Art art(fine);
    art.paint(either(curve({0, 0.1f}, {-0.1f, 0.44f}, {0.04f, 0.72f}, 0.09f, 0.14f),
                     line({0, 0.3f}, {-0.34f, -0.04f}, 0.07f), line({0, 0.34f}, {0.36f, 0}, 0.06f)),
              shaded("7a4a3a", "3c2420", 0, 0.84f))
        .paint(crown, shaded("ffd0e0", "f080ac", -0.8f, 0.2f));
    // Each blossom turns 137.5 degrees further than the last, so none line up. The square root
    // keeps them evenly dense: number 11 of 22 is at 0.71 of the way out, not at half, where the
    // middle would look crowded. The two factors then flatten the circle to the crown's shape.
    for (int i = 0; i < 22; i++) {  // a sunflower's spiral
        float out = std::sqrt(float(i) / 22);
        Point at = directionAt(float(i) * 137.5f);
        art.paint(moved(disc(0.042f), at.x * out * 0.68f, -0.28f + at.y * out * 0.42f), i % 3 ? "fff4f8" : "ff6a9a");
    }
    return art;
}

// As painters love it: bent by the wind, its needles in flat clouds.
Art pine() {
    Art art(fine);
    art.paint(either(curve({0.14f, 0.74f}, {-0.36f, 0.3f}, {0.06f, -0.5f}, 0.11f, 0.05f),
                     curve({-0.06f, 0.24f}, {0.2f, 0.1f}, {0.46f, 0.1f}, 0.055f, 0.03f),
                     curve({-0.1f, 0}, {-0.3f, -0.04f}, {-0.46f, -0.1f}, 0.05f, 0.03f)),
              shaded("a07050", "4a2e20", -0.5f, 0.8f));
    // Place and size of each cloud, from the lowest to the highest, so that upper ones overlap
    // those below. The first entry names its type and the others follow it.
    for (auto [x, y, size] :
         {std::array{0.46f, 0.06f, 0.36f}, {-0.46f, -0.14f, 0.36f}, {0.36f, -0.34f, 0.4f}, {-0.04f, -0.62f, 0.44f}}) {
        // Drawn at full size around 0 and scaled when placed: a size of 0.36 makes the cloud reach
        // 0.36 to each side. The pale streak on top is shifted by the same size and stays in step.
        Shape needles =
            either(disc(1, 0.34f), moved(disc(0.5f, 0.3f), -0.36f, -0.16f), moved(disc(0.5f, 0.34f), 0.24f, -0.22f));
        art.layer(art.empty()
                      .paint(moved(needles, x, y, 0, size), shaded("7cbc88", "1f4c40", y - 0.2f, y + 0.16f))
                      .paint(moved(disc(0.5f, 0.1f), x, y - 0.4f * size, 0, size), "b0e0a080"),
                  0.03f);
    }
    return art;
}

Art mountains() {
    // One jagged sheet of snow serves both mountains, cut to each of them. The far one gets bluish
    // snow. The shadow on the near one goes on last, so that it darkens snow and rock alike.
    Shape far = polygon({-0.86f, 0.82f, -0.42f, -0.3f, -0.3f, -0.36f, 0.2f, 0.82f}),
          near = polygon({-0.5f, 0.82f, 0.1f, -0.66f, 0.22f, -0.74f, 0.34f, -0.62f, 0.86f, 0.82f}),
          snow = polygon({-0.9f, -0.9f, 0.9f,  -0.9f,  0.9f, 0.3f,   0.56f, 0.06f, 0.44f, 0.3f,  0.26f,
                          0.02f, 0.1f,  0.36f, -0.08f, 0.1f, -0.26f, 0.34f, -0.4f, 0.14f, -0.7f, 0.4f});
    return Art(fine)
        .paint(far, shaded("8ea6c0", "5c748c", -0.4f, 0.8f))
        .paint(both(far, snow), shaded("e8f2fc", "b4cae0", -0.4f, 0.4f))
        .paint(near, shaded("7a94b0", "3e566e", -0.7f, 0.8f))
        .paint(both(near, snow), "ffffff")
        .paint(both(near, polygon({0.22f, -0.8f, 0.9f, -0.8f, 0.9f, 0.82f, 0.5f, 0.82f, 0.26f, 0.2f, 0.34f, -0.2f})),
               "2c486c48");
}

Art volcano() {
    Shape hill = polygon({-0.86f, 0.82f, -0.7f, 0.56f, -0.52f, 0.42f, -0.46f, 0.14f, -0.34f, 0,    -0.32f,
                          -0.24f, -0.2f, -0.3f, -0.1f, -0.2f,  0.06f, -0.26f, 0.16f, -0.18f, 0.3f, -0.28f,
                          0.36f,  0.02f, 0.5f,  0.16f, 0.54f,  0.42f, 0.72f,  0.56f, 0.86f,  0.82f});
    Shape shade =
              polygon({0.3f, -0.28f, 0.9f, -0.28f, 0.9f, 0.82f, 0.34f, 0.82f, 0.42f, 0.5f, 0.26f, 0.26f, 0.3f, 0.04f}),
          gully = polygon({-0.34f, 0, -0.26f, 0.26f, -0.36f, 0.46f, -0.24f, 0.82f, -0.44f, 0.82f, -0.5f, 0.42f});
    Shape lava = either(curve({0, -0.24f}, {0.2f, 0.16f}, {0.08f, 0.64f}, 0.09f, 0.025f),
                        curve({-0.16f, -0.26f}, {-0.22f, 0.04f}, {-0.12f, 0.3f}, 0.06f, 0.02f),
                        curve({0.12f, 0.2f}, {0.24f, 0.3f}, {0.22f, 0.46f}, 0.035f, 0.015f));
    // The fire stands behind the hill, so only the flames above the crater show. Shadows are
    // painted before the lava, which would lose its glow under them.
    return Art(fine)
        .emoji("🔥", {.y = -0.4f, .size = 0.46f})
        .paint(hill, shaded("8a7486", "30283a", -0.3f, 0.8f))
        .paint(both(hill, either(shade, gully)), "1c142870")
        .paint(both(hill, lava), shaded("ffe070", "f0502a", -0.2f, 0.6f));
}

// What woke on the mountain's top looks down at the lanterns.
Art dragonMountain() {
    // The beast is put together on its own Art, so that it can be shrunk as one and set before the
    // flames. The tail lies behind the mountain, the head and paws in front. The mountain is
    // fetched by the name under which buildings() lists volcano().
    Art beast(large);
    beast.paint(curve({0.4f, 0.5f}, {0.96f, 0.46f}, {0.76f, -0.06f}, 0.15f, 0.06f), shaded("a070d0", "5a3490", 0, 0.6f))
        .layer(beast.empty().paint(curve({0.74f, 0.02f}, {0.72f, -0.16f}, {0.84f, -0.36f}, 0.115f, 0),
                                   shaded(gold, -0.4f, 0.1f)))
        .layer(beast.empty().emoji("🌋", {.y = 0.1f, .size = 0.9f}))
        .layer(beast.empty().emoji("VioletDragonHead", {.y = -0.34f, .size = 0.56f}))
        .layer(beast.empty().paint(pair(disc(0.15f, 0.12f), 0.42f, 0.16f), shaded("a070d0", "6a3ca8", 0.04f, 0.28f)));
    // Three claws on each paw, set around the paw's middle at 0.42.
    for (float x : {-0.09f, 0.0f, 0.09f})
        beast.layer(beast.empty().paint(pair(line({0.42f + x, 0.2f}, {0.42f + x, 0.33f}, 0.038f, 0.01f)), cream),
                    0.02f);
    return Art(large)
        .emoji("🔥", {.x = -0.42f, .y = -0.2f, .size = 0.54f, .turn = -16})
        .layer(Art(large).emoji("🔥", {.x = 0.42f, .y = -0.2f, .size = 0.54f, .turn = 16}))
        .layer(Art(large).emoji("🔥", {.y = -0.34f, .size = 0.64f}))
        .layer(Art(large).picture(beast, {.y = 0.1f, .size = 0.86f}));
}

Art cloud() {
    Shape puffs = either(moved(disc(0.34f), -0.36f, 0.06f), moved(disc(0.42f), 0.06f, -0.12f),
                         moved(disc(0.3f), 0.46f, 0.1f), moved(box(0.76f, 0.2f, 0.2f), 0, 0.24f));
    // The second coat is the same cloud moved up and to the left and cut to the first. It leaves
    // the lower right edge uncovered, which reads as shadow.
    return Art(fine)
        .paint(puffs, shaded("ffffff", "a8b4d8", -0.5f, 0.5f))
        .paint(both(moved(puffs, -0.1f, -0.12f), puffs), shaded("ffffffb0", "ffffff20", -0.5f, 0.4f));
}

// It keeps off sun and rain over a whole counter.
Art awning() {
    // Twelve stripes, each twice half wide, fill the width exactly: the first has its middle at
    // -9.17 and begins at -10, the last ends at 10. Another number of stripes has to be changed
    // here and in the loop.
    constexpr float wide = 10, half = wide / 12;
    Art art(108, wide);
    for (int stripe = 0; stripe < 12; stripe++) {
        float x = -wide + half * float(2 * stripe + 1);
        Material cloth = stripe % 2 ? Material{"fffaf0", "e8d0a0"} : lacquer;
        // The box starts above the picture's top edge, and the disc below it makes the rounded
        // lappet. The golden ring is cut at y = 0.26, so that only its lower half remains as a
        // hem.
        art.paint(either(moved(box(half, 0.7f, 0), x, -0.4f), moved(disc(half, 0.56f), x, 0.26f)),
                  shaded(cloth, -1, 0.9f))
            .paint(both(moved(ring(disc(half, 0.56f), 0.1f), x, 0.26f), moved(box(wide, 0.5f, 0), 0, 0.76f)), "ffd060");
    }
    return art.paint(box(wide, 1, 0), shaded("3a100870", "3a100800", -1, -0.5f));
}
}  // namespace

// Lamps are part of the drawing, so the three things with windows or a lantern are drawn again
// without light, and a lone lantern is swapped for its dark twin. Other names go to bare() as they
// are, the ruin among them, whose windows are dark already.
Art unlit(std::string_view thing) {
    return thing == "🏠"        ? house(true, false)
           : thing == "Pagoda" ? pagoda(false)
           : thing == "🛶"   ? boat(false)
                               : Art(bare(thing == "🏮" ? "LanternOut" : thing));
}

// Functions that take flags are wrapped in lambdas that fix them, because the list stores things
// that can be called without arguments.
void buildings(Pictures& all) {
    all.emplace_back("Pagoda", [] { return pagoda(true); });
    all.emplace_back("Gateway", gateway);
    all.emplace_back("🏠", [] { return house(true, true); });
    all.emplace_back("🏚️", [] { return house(false, false); });
    all.emplace_back("🛶", [] { return boat(true); });
    all.emplace_back("Willow", willow);
    all.emplace_back("PlumTree", plum);
    all.emplace_back("🌲", pine);
    all.emplace_back("🏔️", mountains);
    all.emplace_back("🌋", volcano);
    all.emplace_back("DragonMountain", dragonMountain);
    all.emplace_back("☁️", cloud);
    all.emplace_back("Awning", awning);
}
