// What people and beasts carry, and what powers are known by: flame, bolt, snow.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// Other pictures turn and colour it: its middle and height are those of the font's.
Art flame() {
    // Shrinks the flame towards its foot: the lower end is at 0.46 * size + 0.86 - 0.47 * size,
    // about 0.86 for every size. The tips come to -0.81, -0.31 and 0.19 for the sizes 1, 0.7 and
    // 0.4, and the gradients below start near there.
    auto tongues = [](float size) {
        Shape all = either(disc(0.5f, 0.46f), curve({-0.1f, 0.1f}, {0.34f, -0.5f}, {0.02f, -1.2f}, 0.42f, 0.01f),
                           curve({-0.28f, 0.1f}, {-0.54f, -0.2f}, {-0.42f, -0.6f}, 0.2f, 0.01f),
                           curve({0.3f, 0.1f}, {0.56f, -0.1f}, {0.5f, -0.46f}, 0.18f, 0.01f));
        return moved(all, 0, 0.86f - 0.47f * size, 0, size);
    };
    // From the largest to the smallest, as each covers the middle of the one before.
    return Art(fine)
        .paint(tongues(1), shaded("ff7a2a", "e0301c", -0.7f, 0.8f))
        .paint(tongues(0.7f), shaded("ffb52a", "ff961d", -0.3f, 0.8f))
        .paint(tongues(0.4f), shaded("ffe87a", "fff8d0", 0.2f, 0.8f));
}

Art bolt() {
    // The bright face shares the bolt's upper left edge and is cut to the bolt, so it can't spill
    // over the outline.
    Shape all = polygon({0.36f, -0.86f, -0.54f, 0.12f, -0.1f, 0.12f, -0.38f, 0.86f, 0.56f, -0.2f, 0.12f, -0.2f});
    return Art(fine)
        .paint(all, shaded("fffbd8", "ff9a1d", -0.8f, 0.8f))
        .paint(both(all, polygon({0.36f, -0.86f, -0.54f, 0.12f, -0.3f, 0.12f, 0.3f, -0.7f})), "ffffffa0");
}

Art snowflake() {
    Shape arm = line({0, 0}, {0, -0.78f}, 0.07f);
    // Twigs on both sides of the arm. Each goes as far outwards as upwards, `reach` both ways, and
    // so leaves the arm at 45 degrees.
    for (auto [at, reach] : {std::pair{-0.34f, 0.2f}, {-0.54f, 0.24f}})
        arm = either(arm, pair(line({0, at}, {reach, at - reach}, 0.055f)));
    Art art(fine);
    // The shape is turned, not its paint, so one gradient from above to below lies over the whole
    // flake. The stars then cover the place where the six arms meet.
    for (int i = 0; i < 6; i++) art.paint(moved(arm, 0, 0, float(i) * 60), shaded("ffffff", "6ac0f4", -0.8f, 0.8f));
    return art.paint(star(6, 0.26f, 0.15f), "4aa0e8").paint(star(6, 0.14f, 0.08f), "e8fbff");
}

Art hammer() {
    // The parts are described as if the hammer stood upright, and then turned around the picture's
    // middle, not their own. That keeps them together; a part that isn't wrapped in this would
    // stay upright.
    auto leaning = [](Shape shape) { return moved(std::move(shape), 0, 0, -42); };
    Art art(fine);
    // The handle ends at -0.32, inside the head, which reaches down to -0.21 and is laid over it.
    // The golden bands are 0.03 higher than the head on either side and stand out from it.
    art.paint(leaning(moved(box(0.08f, 0.62f, 0.06f), 0, 0.3f)), shaded(wood, -0.2f, 0.9f));
    return art.layer(
        art.empty()
            .paint(leaning(moved(box(0.5f, 0.25f, 0.05f), 0, -0.46f)), shaded("c8d0dc", "4e5868", -0.8f, 0, -42))
            .paint(leaning(either(moved(box(0.09f, 0.28f, 0.03f), -0.42f, -0.46f),
                                  moved(box(0.09f, 0.28f, 0.03f), 0.42f, -0.46f))),
                   shaded(gold, -0.8f, 0)));
}

Art bell() {
    // The outline is needed twice more, to cut the bands to it.
    Shape all = either(polygon({-0.38f, -0.4f, 0.38f, -0.4f, 0.48f, 0.3f, 0.74f, 0.62f, -0.74f, 0.62f, -0.48f, 0.3f}),
                       moved(disc(0.38f, 0.3f), 0, -0.4f));
    Art art(fine);
    // Loop and clapper come before the body. The clapper reaches from 0.53 to 0.83 and the bell
    // ends at 0.62, so just its lower part looks out.
    art.paint(moved(ring(disc(0.13f), 0.06f), 0, -0.72f), "c07820")
        .paint(moved(disc(0.15f), 0, 0.68f), shaded("ffe08a", "a86418", 0.5f, 0.9f));
    Art body = art.empty()
                   .paint(all, shaded("ffe890", "d08a24", -0.7f, 0.7f, -12))
                   .paint(moved(disc(0.07f, 0.24f), -0.2f, -0.24f, 8), "ffffffa0");
    for (float y : {-0.26f, 0.36f}) body.paint(both(all, moved(box(1, 0.045f, 0), 0, y)), "a8681c");
    return art.layer(body);
}

Art lotus() {
    Art art(fine);
    art.paint(pair(disc(0.44f, 0.12f), 0.36f, 0.56f), shaded("7ac46a", "3a8a4e", 0.4f, 0.7f));
    // Pairs of petals from the outside to the inside, each with its angle and size. The order
    // makes the steeper and larger ones cover the flatter, and the front petal below covers them
    // all.
    for (auto [turn, high] : {std::pair{72.0f, 0.66f}, {46, 0.84f}, {22, 0.98f}}) {
        // The petal is shifted first, so that the origin lies near its lower tip. Size and turn
        // then work around that point, and all petals spread from one place at y = 0.56.
        Shape petal = moved(moved(lens(0.6f, 0.36f), 0, -0.46f), 0, 0, 0, high);
        art.layer(art.empty().paint(pair(moved(petal, 0, 0.56f, turn)), shaded(blossom, -0.5f, 0.6f)), 0.035f);
    }
    Shape front = moved(moved(lens(0.6f, 0.34f), 0, -0.46f), 0, 0.6f);
    return art.layer(art.empty().paint(front, shaded("fff0f4", "f890b4", -0.4f, 0.6f)), 0.035f);
}

Art pearl() {
    Art art(fine);
    // The stand goes first, because the ball rests in front of its upper edge.
    art.paint(polygon({-0.36f, 0.46f, 0.36f, 0.46f, 0.56f, 0.8f, -0.56f, 0.8f}), shaded(wood, 0.4f, 0.8f));
    // parts.cpp cuts this ball out by its middle and radius; moving it here alone would cut off a
    // piece of it there.
    Art ball = art.empty().paint(moved(disc(0.62f), 0, -0.12f), shaded("e8d0ff", "5a38c0", -0.7f, 0.5f, -20));
    ball.paint(both(moved(disc(0.62f), 0, -0.12f), curve({-0.5f, 0.1f}, {0, 0.46f}, {0.5f, 0}, 0.05f, 0.02f)),
               "e090ffb0");
    return art.layer(ball.paint(moved(disc(0.12f, 0.2f), -0.3f, -0.38f, 35), "ffffffc0")
                         .paint(moved(star(4, 0.26f, 0.05f), 0.16f, -0.1f), white));
}

Art bamboo() {
    Art art(fine);
    // The darker cane stands behind, so it comes first. Each has its x, its lean in degrees and
    // its tone.
    for (auto [x, lean, tone] : {std::tuple<float, float, Tone>{0.22f, 8, "4a9a3e"}, {-0.14f, -5, "8ad050"}}) {
        Art cane = art.empty();
        // Four pieces at a distance of 0.38, each 0.36 high: the gaps of 0.02 are the joints. They
        // are stacked upright and then share one shift and one turn, so the cane stays straight
        // when it leans. The shading is turned by -90 to run across the cane and make it look
        // round.
        for (int i = 0; i < 4; i++)
            cane.paint(moved(moved(box(0.12f, 0.18f, 0.04f), 0, 0.64f - float(i) * 0.38f), x, 0, lean),
                       shaded(mix(tone, white, 0.3f), mix(tone, bark, 0.25f), x - 0.14f, x + 0.14f, -90));
        art.layer(cane);
    }
    for (auto [x, y, turn] : {std::tuple{-0.2f, -0.48f, -50.0f},
                              {-0.22f, -0.36f, -95},
                              {0.3f, -0.42f, 50},
                              {0.34f, -0.28f, 90},
                              {0.3f, -0.36f, 10},
                              {-0.2f, 0.06f, -70}}) {
        // The inner shift puts the leaf's foot at the origin, so the turn swings the leaf around
        // the place where it is fastened.
        Shape leaf = moved(moved(lens(0.32f, 0.22f), 0, -0.28f), x, y, turn, 1.05f);
        art.layer(art.empty().paint(leaf, shaded("a8e068", "3a8034", y - 0.3f, y + 0.3f)), 0.03f);
    }
    return art;
}

// Layers from back to front: the pin with its beads, the lobes, the band with its stones, the red
// jewel. The pin reaches to 0.7 on both sides and the body to about 0.58, so its ends stay
// visible.
Art crown() {  // three clouds of gold, held by a pin
    Shape lobes = either(moved(disc(0.2f, 0.36f), 0, -0.28f), pair(disc(0.2f, 0.3f), 0.32f, -0.1f, 18),
                         moved(box(0.5f, 0.2f, 0.05f), 0, 0.12f));
    Art art(fine);
    art.paint(line({-0.7f, 0.16f}, {0.7f, 0.16f}, 0.035f), "d0d8e8")
        .paint(pair(disc(0.1f), 0.74f, 0.16f), shaded("c8a0ff", "5a38c0", 0, 0.3f));
    Art body = art.empty().paint(lobes, shaded(gold, -0.6f, 0.4f));
    return art.layer(body)
        .layer(art.empty()
                   .paint(moved(box(0.58f, 0.13f, 0.04f), 0, 0.4f), shaded(gold, 0.2f, 0.6f))
                   .paint(pair(disc(0.055f), 0.36f, 0.4f), "e8442c")
                   .paint(moved(disc(0.055f), 0, 0.4f), "3aa878"),
               0.04f)
        .layer(art.empty().paint(moved(disc(0.1f, 0.17f), 0, -0.2f), shaded(lacquer, -0.4f, 0)), 0.035f);
}

// From back to front: string, tail, wings, body, and the face at the end. The wings have a layer
// of their own, so the body can cover their middle.
Art kite() {  // a swallow
    Art art(fine);
    art.paint(curve({0, 0.3f}, {0.1f, 0.7f}, {-0.4f, 0.86f}, 0.02f), cream);
    art.paint(pair(polygon({0.04f, 0.2f, 0.16f, 0.18f, 0.46f, 0.84f, 0.2f, 0.74f})), shaded(river, 0.2f, 0.8f));
    Shape wing =
        either(moved(disc(0.84f, 0.2f), 0, -0.2f),
               polygon({-0.84f, -0.2f, -0.86f, -0.46f, -0.4f, -0.3f, 0.4f, -0.3f, 0.86f, -0.46f, 0.84f, -0.2f}));
    art.layer(art.empty()
                  .paint(wing, shaded(lacquer, -0.5f, 0))
                  .paint(pair(disc(0.1f), 0.5f, -0.22f), "ffd060")
                  .paint(pair(disc(0.05f), 0.5f, -0.22f), "24487e"));
    Art body = art.empty()
                   .paint(either(moved(disc(0.2f, 0.34f), 0, 0.04f), moved(disc(0.2f, 0.18f), 0, -0.42f)),
                          shaded(river, -0.6f, 0.4f))
                   .paint(moved(disc(0.12f, 0.24f), 0, 0.1f), cream);
    return art.layer(body.paint(pair(disc(0.06f), 0.08f, -0.44f), white)
                         .paint(pair(disc(0.03f), 0.08f, -0.44f), ink)
                         .paint(polygon({-0.04f, -0.34f, 0.04f, -0.34f, 0, -0.24f}), "ffb030"));
}

// The sign of this world. It is brightest in its middle.
Art lantern(bool burns) {
    // `burns` chooses tones and nothing else. The shapes are the same for both states, so a lit
    // and an unlit lantern match when one takes the other's place.
    Shape body = disc(0.66f, 0.56f);
    Paint paper = burns ? glowing("fff0a0", "ff9a2a", "c4201a", {}, 0.66f, 0.6f)
                        : glowing("9a9caa", "70727e", "43444e", {}, 0.66f, 0.6f);
    Tone light = burns ? "fff0a0" : "a8aab8", metal = burns ? "e09a1a" : "6a6c78", dark = burns ? "a8601a" : "4a4c56";
    Art art(fine);
    art.paint(moved(ring(disc(0.1f), 0.05f), 0, -0.78f), shaded(metal, dark, -0.9f, -0.7f))
        .paint(line({0, 0.64f}, {0, 0.8f}, 0.06f, 0.09f), burns ? "f06a34" : "5a5c68")
        .paint(body, paper);
    // The ribs are narrower ellipses that are cut to the body, which makes the paper look round.
    for (float wide : {0.2f, 0.45f})
        art.paint(both(body, ring(disc(wide, 0.6f), 0.025f)), burns ? "8a1c1890" : "2c2e3890");
    return art.paint(moved(box(0.32f, 0.08f, 0.03f), 0, -0.57f), shaded(light, metal, -0.65f, -0.5f))
        .paint(moved(box(0.26f, 0.07f, 0.03f), 0, 0.57f), shaded(metal, dark, 0.5f, 0.65f));
}

// Nothing but a thread of smoke is left of its light.
Art lanternOut() {
    // The lantern is made smaller and lower to leave room for the smoke. Its loop comes from -0.78
    // to -0.78 * 0.78 + 0.2 = -0.41, and the smoke starts close to it, at -0.44. The gradient
    // begins with a fully transparent tone, so the smoke fades towards the top.
    return Art(fine)
        .picture(lantern(false), {.y = 0.2f, .size = 0.78f})
        .paint(either(curve({0, -0.44f}, {0.24f, -0.56f}, {0.02f, -0.66f}, 0.03f, 0.045f),
                      curve({0.02f, -0.66f}, {-0.2f, -0.76f}, {0.06f, -0.88f}, 0.045f, 0.02f)),
               shaded("d0d4e000", "c8ccd8", -0.9f, -0.5f));
}
Art oilLamp() {
    Art art(fine);
    // The foot of the flame comes to 0.86 * 0.5 - 0.4 = 0.03. The rim of the bowl reaches from
    // 0.015 to 0.145 and is painted later, so the flame seems to rise from inside.
    art.picture(flame(), {.x = 0.06f, .y = -0.4f, .size = 0.5f});
    // The lower half of a disc: the box begins at 0.56 - 0.5 = 0.06, the height of the disc's
    // middle.
    Shape bowl = both(moved(disc(0.74f, 0.5f), 0, 0.06f), moved(box(1, 0.5f, 0), 0, 0.56f));
    art.layer(art.empty()
                  .paint(moved(box(0.1f, 0.16f, 0.03f), 0, 0.6f), shaded(celadon, 0.4f, 0.8f))
                  .paint(moved(box(0.38f, 0.07f, 0.05f), 0, 0.76f), shaded(celadon, 0.68f, 0.84f)));
    return art.layer(art.empty()
                         .paint(bowl, shaded("a8dcc0", "2e6a54", 0, 0.6f))
                         .paint(moved(box(0.76f, 0.065f, 0.05f), 0, 0.08f), shaded("d0f0dc", "6ab094", 0, 0.14f))
                         .paint(moved(disc(0.07f), 0, 0.32f), "ffd060"));
}

Art beads() {
    Art art(fine);
    art.paint(line({0, 0.42f}, {0, 0.6f}, 0.02f), "ffd060")
        .paint(polygon({-0.08f, 0.6f, 0.08f, 0.6f, 0.14f, 0.86f, -0.14f, 0.86f}), shaded(lacquer, 0.6f, 0.9f));
    for (int i = 0; i < 14; i++) {
        // 90 degrees point downwards, so bead 0 hangs lowest, at 0.52 - 0.14 = 0.38, right above
        // the cord of the tassel. It is the large one of jade. The angle is computed in floats,
        // since 360 / 14 in whole numbers would give 25 and leave the ring open.
        Point at = directionAt(float(i) * 360 / 14 + 90);
        float size = i ? 0.125f : 0.18f;
        // Each bead gets its own layer and its own gradient around its y, so all are lit alike,
        // wherever they are on the string.
        art.layer(art.empty().paint(moved(disc(size), at.x * 0.56f, at.y * 0.52f - 0.14f),
                                    i ? shaded("d8844a", "6a2c18", at.y * 0.52f - 0.3f, at.y * 0.52f + 0.04f)
                                      : shaded(jade, 0.2f, 0.54f)),
                  0.03f);
    }
    return art;
}

Art flag() {
    // The cloth also cuts its golden border: a ring runs along both sides of an outline, and just
    // the inner part is wanted.
    Shape cloth = polygon({-0.44f, -0.74f, 0.8f, -0.3f, -0.44f, 0.14f});
    return Art(fine)
        .paint(line({-0.5f, -0.8f}, {-0.5f, 0.84f}, 0.06f), shaded(wood))
        .layer(Art(fine)
                   .paint(cloth, shaded(lacquer, -0.7f, 0.1f))
                   .paint(both(cloth, ring(cloth, 0.08f)), "ffd060")
                   .paint(moved(disc(0.13f), -0.14f, -0.3f), "ffd060"))
        .paint(moved(disc(0.09f), -0.5f, -0.8f), "ffd060");
}

Art parasol() {  // of oiled paper
    // The box takes away what is below 1.12 - 1 = 0.12, the height of the disc's middle, so the
    // upper half remains as the roof.
    Shape roof = without(moved(disc(0.86f, 0.84f), 0, 0.12f), moved(box(2, 1, 0), 0, 1.12f));
    Art art(fine);
    // The stick starts at 0, higher than the roof's edge, and the roof's layer covers that end.
    art.paint(line({0, 0}, {0, 0.82f}, 0.045f), shaded(wood, 0, 0.9f))
        .paint(moved(box(0.07f, 0.1f, 0.03f), 0, 0.74f), "c02a20");
    Art top = art.empty().paint(roof, shaded("ff8a9a", "9a2458", -0.7f, 0.2f));
    for (float x : {0.28f, 0.58f}) top.paint(both(roof, ring(moved(disc(x, 0.86f), 0, 0.12f), 0.025f)), "6a1838b0");
    // Blossoms of five petals, 72 degrees apart around the given middle. They are cut to the roof,
    // as one lies near its edge.
    for (auto [x, y] : {std::pair{-0.42f, -0.14f}, {0.12f, -0.36f}, {0.5f, -0.02f}})
        for (int i = 0; i < 5; i++)
            top.paint(both(roof, moved(disc(0.06f), x + directionAt(float(i) * 72).x * 0.075f,
                                       y + directionAt(float(i) * 72).y * 0.075f)),
                      "ffe8f0");
    return art.layer(top.paint(both(roof, moved(box(1, 0.05f, 0), 0, 0.08f)), "ffd060")
                         .paint(line({0, -0.7f}, {0, -0.82f}, 0.05f), "ffd060"));
}

Art moon() {
    Art art(fine);
    art.paint(disc(0.86f), shaded("fffbe0", "f0cc80", -0.8f, 0.9f, -20));
    // Craters as x, y and radius. The lighter tone fills just the part that a crater shares with a
    // copy of itself shifted to the lower right, so a darker edge stays at the upper left, like a
    // shadow. Both tones are partly transparent and let the moon's shading through.
    for (auto [x, y, r] : {std::tuple{-0.34f, -0.3f, 0.24f},
                           {0.32f, 0.3f, 0.28f},
                           {0.3f, -0.42f, 0.14f},
                           {-0.3f, 0.42f, 0.13f},
                           {-0.62f, 0.1f, 0.1f}})
        art.paint(moved(disc(r), x, y), "d8a85c60")
            .paint(both(moved(disc(r), x, y), moved(disc(r), x + 0.04f, y + 0.05f)), "e8bc7060");
    return art;
}

Art web() {
    Art art(fine);
    // `either` needs a shape to start from; the loop's first thread falls on the same line.
    Shape threads = line({0, 0}, {0, -0.86f}, 0.022f);
    for (int i = 0; i < 8; i++) {
        threads = either(threads, moved(line({0, 0}, {0, -0.84f}, 0.022f), 0, 0, float(i) * 45));
        // Two neighbouring threads and the direction halfway between them. The cross threads are
        // drawn inwards there: at 0.76 the middle of one is about 0.63 from the centre, where a
        // straight one would be at 0.70.
        Point a = directionAt(float(i) * 45), b = directionAt(float(i) * 45 + 45),
              in = directionAt(float(i) * 45 + 22.5f);
        for (float out : {0.28f, 0.52f, 0.76f})
            threads = either(threads, curve(a * out, in * (out * 0.74f), b * out, 0.018f));
    }
    return art.paint(threads, "e8e4f0");
}

Art skull() {
    Art art(fine);
    // Skull and jaw are one shape with one gradient; the eyes, nose and gaps between the teeth are
    // painted over it.
    art.paint(either(moved(disc(0.68f, 0.6f), 0, -0.18f), moved(box(0.4f, 0.34f, 0.12f), 0, 0.48f)),
              shaded("ffffff", "b8b0c8", -0.7f, 0.8f, -15));
    art.paint(pair(disc(0.2f, 0.22f), 0.28f, -0.06f), ink).paint(polygon({0, 0.16f, 0.1f, 0.34f, -0.1f, 0.34f}), ink);
    for (float x : {-0.2f, 0.0f, 0.2f}) art.paint(line({x, 0.52f}, {x, 0.78f}, 0.025f), "5a4a66");
    return art;
}

Art sprig() {
    Art art(fine);
    art.paint(curve({-0.56f, 0.8f}, {-0.1f, 0.3f}, {0.3f, -0.5f}, 0.045f, 0.025f), "4a7a34");
    // Where each leaf is fastened on the stalk, and its turn in degrees, from the tip down. A
    // lower leaf covers a higher one where they meet.
    for (auto [x, y, turn] : {std::tuple{0.3f, -0.42f, 25.0f},
                              {0.14f, -0.16f, -50},
                              {0.18f, -0.16f, 95},
                              {-0.08f, 0.16f, -60},
                              {-0.02f, 0.16f, 95},
                              {-0.3f, 0.48f, -62},
                              {-0.24f, 0.48f, 92}}) {
        // The leaf is shifted before it is turned, so it swings around a point close to its foot
        // and stays on the stalk.
        Shape leaf = moved(moved(lens(0.34f, 0.2f), 0, -0.28f), x, y, turn, 1);
        art.layer(art.empty().paint(leaf, shaded("b0e478", "4a8a3e", y - 0.4f, y + 0.3f)), 0.03f);
    }
    return art;
}
}  // namespace

void regalia(Pictures& all) {
    // For painters without parameters a plain table is enough. A name here stands for its emoji in
    // other pictures too, so a change of size or position shows wherever the thing is used.
    constexpr std::pair<const char*, Art (*)()> rows[] = {
        {"🔥", flame}, {"⚡", bolt},         {"❄️", snowflake}, {"🔨", hammer},    {"🔔", bell},       {"🪷", lotus},
        {"🔮", pearl}, {"🎋", bamboo},       {"👑", crown},          {"🪁", kite},   {"🪔", oilLamp}, {"📿", beads},
        {"🚩", flag},  {"☂️", parasol}, {"🌕", moon},           {"🕸️", web}, {"💀", skull},      {"🌿", sprig}};
    for (auto& [name, paint] : rows) all.emplace_back(name, paint);
    // This painter has a parameter and doesn't fit the table's type, so a lambda fixes it.
    all.emplace_back("🏮", [] { return lantern(true); });
    all.emplace_back("LanternOut", lanternOut);
}
