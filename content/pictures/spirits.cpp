// Ghosts, and spirits that live in things.
#include "content/pictures/parts.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
Art ghost() {
    // The head is a disc around y -0.26 and y grows downwards, so the tail runs to the lower left
    // while it thins from 0.48 to 0.03. Joining all parts into one shape first lets a single
    // shading run over head, tail and arms without seams.
    Shape body =
        either(moved(disc(0.5f, 0.5f), 0, -0.26f), curve({0, -0.1f}, {0.1f, 0.5f}, {-0.5f, 0.72f}, 0.48f, 0.03f),
               pair(line({0.3f, 0}, {0.66f, -0.04f}, 0.15f, 0.1f)));
    Art art(fine);
    art.paint(body, shaded("ffffff", "8ab0e0", -0.7f, 0.8f)).paint(moved(disc(0.13f, 0.1f), 0.04f, 0.14f), "5a3a6a");
    spiritEyes(art, 0.04f, -0.16f, 0.34f);
    // The paper charm gets its own empty art, so that it can be laid over the finished face as one
    // layer. Box sizes are halves: around y -0.52 it spans -0.74 to -0.3 and so ends above the
    // eyes at -0.16.
    Art paper =
        art.empty().paint(moved(box(0.12f, 0.22f, 0.01f), 0.04f, -0.52f), shaded("ffe070", "f0b030", -0.8f, -0.3f));
    // The strokes are centred on x 0.04 like the paper: the crossbars run from -0.02 to 0.1.
    // Whoever shifts the paper must shift all three lines too.
    return art.layer(
        paper.paint(either(line({0.04f, -0.66f}, {0.04f, -0.4f}, 0.018f), line({-0.02f, -0.6f}, {0.1f, -0.6f}, 0.016f),
                           line({-0.02f, -0.48f}, {0.1f, -0.48f}, 0.016f)),
                    "d8281c"),
        0.035f);
}

// The text is the name that spirits() gives to ghost(), so a rename there has to be carried over
// to here.
Art nightShade() {
    Art art = Art(fine).emoji("Ghost", {.tint = "5a4488"}).rim(0.045f, "b48cff");
    // The brows go on after the eyes and so lie over them. Their inner ends are lower, -0.2
    // against -0.42 outside, which gives the angry look.
    return spiritEyes(art, 0.04f, -0.16f, 0.38f).paint(pair(line({0.1f, -0.2f}, {0.44f, -0.42f}, 0.08f)), "2a1648");
}

Art mist() {  // a cloud that has seen something
    Shape body = curve({0, -0.1f}, {0.24f, 0.56f}, {-0.36f, 0.8f}, 0.42f, 0.02f);
    // Each pass joins one more puff to the shape made so far. Only the first entry names its type;
    // the braces after it are converted to the same tuple.
    for (auto [x, y, r] :
         {std::tuple{-0.4f, -0.2f, 0.28f}, {0.42f, -0.16f, 0.3f}, {0.0f, -0.36f, 0.38f}, {0.3f, 0.18f, 0.22f}})
        body = either(body, moved(disc(r), x, y));
    // The two wisps on top end at x -0.44 and 0.48, so they aren't mirror images and are written
    // out instead of using pair().
    body = either(body, curve({-0.2f, -0.6f}, {-0.5f, -0.66f}, {-0.44f, -0.84f}, 0.1f, 0.02f),
                  curve({0.2f, -0.6f}, {0.5f, -0.66f}, {0.48f, -0.84f}, 0.1f, 0.02f));
    Art art(fine);
    // Paint comes only after every puff is joined, so the shading runs once over the whole cloud
    // and no puff shows its own border.
    art.paint(body, shaded("d0c8ff", "5a4aa8", -0.7f, 0.8f));
    for (auto [from, by, to] : {std::tuple{Point{-0.5f, 0}, Point{-0.3f, 0.14f}, Point{-0.14f, 0.02f}},
                                {{0.2f, 0.32f}, {0.4f, 0.3f}, {0.42f, 0.16f}}})
        art.paint(curve(from, by, to, 0.025f), "ffffff80");
    // The middle lies higher than both ends, 0.02 against 0.14, so the mouth turns down.
    art.paint(curve({-0.14f, 0.14f}, {0.04f, 0.02f}, {0.2f, 0.14f}, 0.035f), ink);
    return spiritEyes(art, 0.02f, -0.2f, 0.36f);
}

Art iceGolem() {  // a peak with snow on it, that walks on its fists
    // The second polygon is everything above a jagged line, closed by the corners at y -1. What it
    // shares with the peak becomes the snow: at x 0 the line is at -0.44, and the nearby summit is
    // at -0.86.
    Shape peak = polygon({-0.46f, 0.1f,  -0.42f, -0.5f, -0.26f, -0.66f, -0.1f, -0.52f, 0.06f, -0.86f, 0.24f,
                          -0.5f,  0.36f, -0.6f,  0.46f, -0.3f,  0.48f,  0.1f,  0.3f,   0.62f, -0.3f,  0.62f}),
          above = polygon(
              {-1, -0.2f, -0.32f, -0.4f, -0.2f, -0.3f, 0, -0.44f, 0.16f, -0.3f, 0.3f, -0.4f, 1, -0.24f, 1, -1, -1, -1});
    Paint ice = shaded("5aa8f8", "1c3c8c", -0.4f, 0.8f);
    Art art(fine);
    // The layers go from back to front: feet, peak, upper arms, fists. The feet span y 0.56 to 0.8
    // and the peak ends at 0.62, so it hides their tops. The fists reach down to 0.78, nearly as
    // low as the feet.
    art.paint(pair(box(0.13f, 0.12f, 0), 0.17f, 0.68f), "1c3c8c")
        .layer(art.empty().paint(peak, ice).paint(both(peak, above), shaded("ffffff", "c8e8ff", -0.8f, -0.3f)))
        .layer(
            art.empty().paint(pair(polygon({0.42f, -0.16f, 0.64f, -0.24f, 0.8f, 0, 0.76f, 0.34f, 0.52f, 0.34f})), ice))
        .layer(art.empty().paint(
            pair(polygon({0.5f, 0.3f, 0.74f, 0.24f, 0.86f, 0.46f, 0.82f, 0.76f, 0.5f, 0.78f, 0.42f, 0.54f})),
            shaded("8accff", "2a62b8", 0.2f, 0.8f)));
    art.paint(curve({-0.12f, 0.24f}, {0.03f, 0.16f}, {0.18f, 0.24f}, 0.035f), "0c2460");
    return spiritEyes(art, 0.02f, -0.06f, 0.36f);
}

Art witheredTree() {
    Shape wood = either(polygon({-0.3f, -0.1f, 0.3f, -0.1f, 0.34f, 0.6f, 0.56f, 0.86f, 0.14f, 0.74f, 0, 0.86f, -0.14f,
                                 0.74f, -0.56f, 0.86f, -0.34f, 0.6f}),
                        moved(disc(0.36f, 0.34f), 0, -0.06f));
    // Each side twig starts close to a main branch, so that the union has no gap. If a branch is
    // bent differently, its twig has to follow.
    Shape branches = either(curve({-0.16f, -0.2f}, {-0.3f, -0.6f}, {-0.7f, -0.66f}, 0.13f, 0.03f),
                            line({-0.44f, -0.54f}, {-0.5f, -0.84f}, 0.06f, 0.02f),
                            curve({0.16f, -0.2f}, {0.24f, -0.66f}, {0.6f, -0.82f}, 0.13f, 0.03f),
                            curve({0.3f, -0.54f}, {0.6f, -0.5f}, {0.8f, -0.36f}, 0.07f, 0.02f));
    Art art(fine);
    art.paint(either(wood, branches), skin("8a6248"));
    // The leaves sit near the four tips of the branches. The first entry fixes the tuple's type,
    // which is why its turn is written 20.0f, while the whole numbers after it are converted. The
    // shading is tied to each leaf's y: at -0.54 it runs from -0.64 to -0.44.
    for (auto [x, y, turn] :
         {std::tuple{-0.74f, -0.54f, 20.0f}, {0.72f, -0.72f, -30}, {0.8f, -0.22f, 40}, {-0.4f, -0.82f, 70}})
        art.layer(
            art.empty().paint(moved(disc(0.13f, 0.07f), x, y, turn), shaded("e8a83a", "a85a1c", y - 0.1f, y + 0.1f)),
            0.03f);
    art.paint(moved(disc(0.19f, 0.14f), 0.02f, 0.36f), "3a2018");
    // The factor 1.1 lets the lines in the bark spread downwards as the trunk does: from 0.24 to
    // 0.264.
    for (float x : {-0.22f, 0.24f}) art.paint(curve({x, 0.36f}, {x * 1.1f, 0.5f}, {x * 1.1f, 0.66f}, 0.016f), "5a3a2a");
    art.paint(either(line({-0.3f, -0.26f}, {-0.06f, -0.16f}, 0.045f), line({0.34f, -0.26f}, {0.1f, -0.16f}, 0.045f)),
              "4a2e20");
    return spiritEyes(art, 0.02f, 0.02f, 0.3f);
}

Art umbrella() {  // with one leg to hop on
    Tone silk = "28c0b0";
    // The box covers y 0.14 to 2.14 and cuts away the lower half of the disc, which leaves a dome
    // from -0.76 to 0.14.
    Shape roof = without(moved(disc(0.82f, 0.9f), 0, 0.14f), moved(box(2, 1, 0), 0, 1.14f));
    // Three bites scallop the hem. They are 0.55 apart and 0.275 to each side, so neighbours just
    // touch, and the points of the hem are at x -0.275 and 0.275.
    for (float x : {-0.55f, 0.0f, 0.55f}) roof = without(roof, moved(disc(0.275f, 0.14f), x, 0.16f));
    Art art(fine);
    art.paint(line({0, 0}, {0, 0.74f}, 0.09f), shaded("e8b070", "a8683a", 0.1f, 0.8f))
        .paint(moved(disc(0.2f, 0.08f), 0.07f, 0.78f), "8a4a2a")
        .paint(moved(disc(0.15f, 0.24f), 0.02f, 0.26f), "f0606a")
        .paint(line({0.02f, 0.2f}, {0.02f, 0.4f}, 0.012f), "b83a48");
    Art top = art.empty().paint(roof, shaded(mix(silk, white, 0.3f), mix(silk, bark, 0.4f), -0.8f, 0.2f));
    // Each upright ellipse gives a rib on the left and one on the right. Cutting it with the roof
    // ends the ribs at the scalloped hem.
    for (float x : {0.3f, 0.6f}) top.paint(both(roof, ring(disc(x, 0.92f), 0.03f)), mix(silk, bark, 0.45f));
    top.paint(both(roof, ring(roof, 0.05f)), cream).paint(line({0, -0.7f}, {0, -0.84f}, 0.05f), "ffd27a");
    return spiritEyes(art.layer(top), 0, -0.2f, 0.32f);
}

Art urn() {  // full of oil
    Tone glaze = "3a78b8";
    Shape pot = either(moved(disc(0.62f, 0.56f), 0, 0.16f), moved(box(0.34f, 0.3f, 0.08f), 0, 0.5f));
    Art art(fine);
    // Ears and neck come before the pot, whose layer hides their inner parts. The pot's round top
    // is at y -0.4, the middle of the neck.
    art.paint(pair(ring(disc(0.2f), 0.09f), 0.62f, -0.06f), glaze)
        .paint(moved(box(0.4f, 0.2f, 0.05f), 0, -0.4f), skin(glaze, -0.6f, -0.2f));
    art.layer(
        art.empty().paint(pot, skin(glaze, -0.4f, 0.8f)).paint(both(pot, moved(box(1, 0.045f, 0), 0, 0.5f)), "ffd27a"));
    // Lip, oil and glow share one centre and must be painted from large to small. The oil leaves
    // 0.11 of the lip at the sides but only 0.045 above and below, as for a round mouth seen at a
    // slant.
    art.layer(art.empty()
                  .paint(moved(disc(0.48f, 0.11f), 0, -0.58f), skin(mix(glaze, white, 0.3f), -0.7f, -0.5f))
                  .paint(moved(disc(0.37f, 0.065f), 0, -0.58f), "ff9a2a")
                  .paint(moved(disc(0.2f, 0.035f), 0, -0.58f), "fff0a0"),
              0.035f);
    return spiritEyes(art, 0, 0.04f, 0.36f);
}

Art cracker() {
    Art art(fine);
    // The fuse starts within the tube's upper end, so it has to be painted before the body's layer
    // covers it.
    art.paint(curve({0.2f, -0.5f}, {0.3f, -0.8f}, {0.52f, -0.66f}, 0.035f), "b08a5a")
        .paint(moved(star(7, 0.24f, 0.11f), 0.58f, -0.6f), shaded("fffbd0", "ffa01d", -0.8f, -0.4f));
    Shape tube = moved(box(0.36f, 0.56f, 0.08f), -0.06f, 0.16f, 14);
    Art body = art.empty().paint(tube, shaded("ff7a5a", "a81a20", -0.5f, 0.8f));
    // The inner move places a band in the upright tube, and the outer one repeats the move of the
    // tube itself, so the bands tilt with it. A change to the tube's place or turn must be made
    // here too.
    for (float y : {-0.42f, 0.42f})
        body.paint(both(tube, moved(moved(box(1, 0.08f, 0), 0, y), -0.06f, 0.16f, 14)), shaded(gold, y, y + 0.4f));
    body.paint(curve({-0.14f, 0.36f}, {0, 0.5f}, {0.14f, 0.34f}, 0.03f), "5a0f14");
    return spiritEyes(art.layer(body), 0.02f, 0.08f, 0.34f);
}

Art lanternSpirit() {
    Art art(fine);
    art.emoji("🏮").paint(curve({-0.1f, 0.28f}, {0.03f, 0.42f}, {0.16f, 0.28f}, 0.03f), "7a1810");
    return spiritEyes(art, 0.02f, 0.04f, 0.36f);
}

Art sunkenBell() {  // weeds of the pool still hang on it
    Shape bell =
        either(moved(disc(0.44f, 0.3f), 0, -0.3f),
               polygon({-0.44f, -0.3f, 0.44f, -0.3f, 0.52f, 0.26f, 0.74f, 0.66f, -0.74f, 0.66f, -0.52f, 0.26f}));
    // At x 0 both halves of the pair coincide, so this makes five petals, not six. They are 0.29
    // apart and 0.31 wide, hence overlap a little.
    for (float x : {0.0f, 0.29f, 0.58f}) bell = either(bell, pair(disc(0.155f, 0.12f), x, 0.66f));  // like a lotus
    Art art(large);
    art.paint(either(moved(ring(disc(0.2f, 0.19f), 0.09f), 0, -0.66f),
                     pair(line({0.16f, -0.72f}, {0.32f, -0.8f}, 0.06f, 0.02f))),
              shaded("ffe08a", "a87820", -0.85f, -0.5f));
    Art body = art.empty().paint(bell, shaded("a8ecc8", "2a6a5c", -0.6f, 0.8f, -10));
    for (float y : {-0.24f, 0.44f, 0.57f}) body.paint(both(bell, moved(box(2, 0.028f, 0), 0, y)), "ffd88a");
    // Two pairs give four knobs at even steps of 0.18: -0.27, -0.09, 0.09 and 0.27.
    for (float x : {0.09f, 0.27f}) body.paint(pair(disc(0.045f), x, -0.37f), "ffd88a");
    body.paint(moved(disc(0.11f, 0.08f), 0.04f, 0.33f), "12302e");
    // The result can be dropped, since the eyes are painted into art itself. They come before the
    // weeds, which hang in front of the bell.
    spiritEyes(art.layer(body), 0.02f, 0.03f, 0.4f);
    Paint green = shaded("b4e070", "3a7a3e", -0.5f, 0.5f);
    Art weeds = art.empty();
    for (auto [from, bend, to] : {std::tuple{Point{-0.14f, -0.54f}, Point{-0.56f, -0.56f}, Point{-0.62f, 0.3f}},
                                  {{0.2f, -0.54f}, {0.54f, -0.54f}, {0.56f, -0.02f}}}) {
        weeds.paint(curve(from, bend, to, 0.035f, 0.02f), green);
        for (float part : {0.35f, 0.6f, 0.85f}) {
            // The leaves find their place on the stem only if onCurve() gets the same three points
            // as curve() above. The first 0.35 of the stem stays bare.
            Point at = onCurve(from, bend, to, part);
            weeds.paint(moved(pair(disc(0.035f, 0.09f), 0.05f, 0.03f, -45), at.x, at.y), green);
        }
    }
    return art.layer(weeds, 0.03f);
}
}  // namespace

// The functions are handed over, not called, so nothing is painted here. The names needn't match
// the functions, as with "Tree" and "boss_3109", and nothing here checks for a name given twice.
void spirits(Pictures& all) {
    all.emplace_back("Ghost", ghost);
    all.emplace_back("NightShade", nightShade);
    all.emplace_back("MistSpirit", mist);
    all.emplace_back("IceGolem", iceGolem);
    all.emplace_back("Tree", witheredTree);
    all.emplace_back("Umbrella", umbrella);
    all.emplace_back("Urn", urn);
    all.emplace_back("Cracker", cracker);
    all.emplace_back("Lantern", lanternSpirit);
    all.emplace_back("boss_3109", sunkenBell);
}
