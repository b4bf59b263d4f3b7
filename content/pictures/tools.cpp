// What people work, fight, write and make music with.
#include <array>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// Nothing of old China that draws iron is known by its looks.
Art magnet() {
    // The lower half of a ring, and two straight legs on it. The ring reaches from radius 0.36 to
    // 0.7 and the legs from x 0.36 to 0.7, so they meet without a step; the half ring begins at y
    // 0.14 and the legs end at 0.18, so no gap opens between them.
    Shape bow = either(both(moved(ring(disc(0.7f), 0.34f), 0, 0.14f), moved(box(1, 1, 0), 0, 1.14f)),
                       pair(moved(box(0.17f, 0.34f, 0), 0.53f, -0.16f)));
    Shape bolts = pair(moved(bolt(), 0.54f, -0.7f, 14, 0.17f));
    // The steel poles are cut out of the bow itself. Their strip lies from y -0.5 to -0.22, and
    // the legs begin at -0.5, so whoever makes the legs longer must move the strip, too.
    return Art(fine)
        .paint(bolts, "7adcff")
        .paint(bow, shaded("ff6a4a", "b01c1c", -0.3f, 0.9f))
        .paint(both(bow, moved(box(1, 0.14f, 0), 0, -0.36f)), shaded(steel, -0.5f, -0.2f))
        .paint(curve({-0.57f, 0.1f}, {-0.56f, 0.5f}, {-0.26f, 0.64f}, 0.045f, 0.02f), "ffffffa0");
}

Art bomb() {
    // The fuse comes first, for the ball has to hide its lower end: the top of the ball is at 0.2
    // - 0.62 = -0.42, the fuse ends at -0.4. The two bands reach 0.6 from the middle, just less
    // than the radius of 0.62, so they stay on the ball without being cut.
    return Art(fine)
        .paint(curve({0, -0.4f}, {0.1f, -0.72f}, {0.44f, -0.62f}, 0.045f), "c89050")
        .paint(moved(disc(0.62f), -0.06f, 0.2f), shaded(iron, -0.4f, 0.8f))
        .paint(moved(box(0.2f, 0.1f, 0.03f), -0.04f, -0.42f), "3c3a4a")
        .paint(either(moved(box(0.6f, 0.04f, 0), -0.06f, 0.2f), moved(box(0.04f, 0.6f, 0), -0.06f, 0.2f)), "b8783a")
        .paint(moved(box(0.19f, 0.19f, 0.02f), -0.06f, 0.2f, 45), shaded(lacquer, 0, 0.4f))
        .paint(moved(box(0.08f, 0.08f, 0.01f), -0.06f, 0.2f, 45), "ffd060")
        .paint(moved(disc(0.08f, 0.15f), -0.42f, -0.06f, 40), "ffffff70")
        .paint(moved(star(8, 0.26f, 0.12f), 0.58f, -0.58f), shaded("fff4a0", "ff8a2a", -0.8f, -0.3f));
}

Art crackers() {
    Art art(fine);
    art.paint(curve({0.1f, -0.5f}, {0.2f, -0.7f}, {0.12f, -0.85f}, 0.04f), "c89050");
    // From the lowest row up, so that an upper pair overlaps the one below it. Row 4 is at y 0.5
    // and row 0 at -0.5, while x goes from -0.06 to 0.06: the string hangs aslant.
    for (int row = 4; row >= 0; row--)
        for (float side : {-1.0f, 1.0f}) {
            // The string's own shift is in x, and what depends on the side is multiplied by it, so
            // both crackers of a row mirror each other around x, not around the middle of the
            // picture.
            float y = -0.5f + 0.25f * float(row), x = 0.06f - 0.03f * float(row);
            Shape body = line({x + side * 0.08f, y}, {x + side * 0.42f, y + 0.13f}, 0.115f);
            // A layer of its own for each cracker gives it a border against its neighbours;
            // painted straight into the picture, the reds would run together. The golden cap is a
            // turned box cut to the body, so it keeps the round end.
            art.layer(
                art.empty()
                    .paint(body, side < 0 ? shaded("f04a34", "a01c18", y - 0.1f, y + 0.3f)
                                          : shaded("ff7a60", "c83024", y - 0.1f, y + 0.3f))
                    .paint(both(body, moved(box(0.05f, 0.3f, 0), x + side * 0.42f, y + 0.13f, side * 20)), "ffd060"),
                0.03f);
        }
    // The spark is last, as it lies on the lower end of the lowest crackers.
    return art.paint(moved(star(8, 0.24f, 0.11f), -0.04f, 0.66f), shaded("fff8b0", "ff9a2a", 0.4f, 0.9f));
}

Art drum() {
    // The studs follow the front edge of the drum's top, about 0.1 below it. At x 0.36 that edge
    // is at y 0.15 and the stud at 0.27; at x 0.73 they are at 0.02 and 0.1. If the top changes
    // its size or height, these points have to be set anew.
    Shape studs = pair(disc(0.045f), 0.12f, 0.3f);
    for (auto [x, y] : {std::pair{0.36f, 0.27f}, {0.57f, 0.2f}, {0.73f, 0.1f}})
        studs = either(studs, pair(disc(0.045f), x, y));
    // Painted from the bottom up: the belly, its upper band, the wooden hoop, then the skin, which
    // is smaller than the hoop and leaves a brown edge. The sticks are a layer, so that a border
    // parts them from the pale skin.
    return Art(fine)
        .paint(either(moved(disc(0.8f, 0.26f), 0, 0.56f), moved(box(0.8f, 0.36f, 0), 0, 0.2f)),
               shaded("f0523a", "8a1c18", -0.2f, 0.8f))
        .paint(moved(box(0.82f, 0.34f, 0), 0, 0.12f), shaded("f0523a", "a8261c", -0.2f, 0.5f))
        .paint(moved(disc(0.84f, 0.32f), 0, -0.14f), shaded(wood, -0.5f, 0.2f))
        .paint(moved(disc(0.66f, 0.23f), 0, -0.16f), shaded("fffaf0", "e8d8b8", -0.4f, 0.1f))
        .paint(studs, "ffd060")
        .layer(Art(fine)
                   .paint(pair(line({0.14f, -0.2f}, {0.6f, -0.72f}, 0.05f)), shaded(wood, -0.8f, 0))
                   .paint(pair(disc(0.13f), 0.12f, -0.18f), shaded(lacquer, -0.3f, 0)),
               0.04f);
}

Art horn() {  // of an ox
    // One stroke that swells from 0.06 at the tip to 0.26 at the mouth. The golden hoop covers its
    // blunt end, and the dark opening is a smaller disc, shifted by 0.03 to the right, so that the
    // hoop looks thicker on the near side.
    return Art(fine)
        .paint(curve({-0.72f, -0.5f}, {-0.6f, 0.56f}, {0.3f, 0.24f}, 0.06f, 0.26f),
               shaded("f0dcb0", "9a6a3a", -0.5f, 0.6f))
        .paint(moved(disc(0.2f, 0.36f), 0.42f, 0.2f, 20), shaded(gold, -0.2f, 0.6f))
        .paint(moved(disc(0.12f, 0.25f), 0.45f, 0.19f, 20), "5a2a18")
        .paint(either(curve({0.66f, -0.2f}, {0.76f, 0}, {0.74f, 0.24f}, 0.035f),
                      line({0.56f, -0.42f}, {0.7f, -0.6f}, 0.045f)),
               "ffd060")
        .paint(curve({-0.56f, -0.04f}, {-0.5f, 0.2f}, {-0.3f, 0.3f}, 0.045f), "d03a28");
}

Art mirror() {  // of polished bronze
    // The handle begins at a distance of 0.67 from the middle of the disc, whose radius is 0.68,
    // so its end vanishes beneath the bronze that is painted next. The two gleams are cut to the
    // glass and can't run over its frame.
    return Art(fine)
        .paint(curve({0.34f, 0.4f}, {0.7f, 0.5f}, {0.7f, 0.8f}, 0.1f, 0.06f), shaded(lacquer, 0.3f, 0.9f))
        .paint(moved(disc(0.68f), -0.1f, -0.1f), shaded(bronze, -0.8f, 0.6f))
        .paint(moved(disc(0.5f), -0.1f, -0.1f), shaded("e8f8ff", "7ab0d8", -0.6f, 0.4f))
        .paint(both(moved(disc(0.5f), -0.1f, -0.1f),
                    either(line({-0.6f, 0.1f}, {0.1f, -0.6f}, 0.06f), line({-0.36f, 0.24f}, {0.3f, -0.42f}, 0.03f))),
               "ffffffb0");
}

Art book() {  // sewn with thread
    Art art(fine);
    // The pages are as large as the cover but lie 0.12 further right and 0.08 lower, so just a
    // strip of them is seen at those two edges.
    art.paint(moved(box(0.56f, 0.76f, 0.03f), 0.08f, 0.06f), shaded(paper))
        .paint(moved(box(0.56f, 0.76f, 0.03f), -0.04f, -0.02f), shaded(river));
    art.paint(line({0.36f, -0.76f}, {0.36f, 0.72f}, 0.018f), "e8f4ff");
    // Stitches from the long thread at x 0.36 to the edge of the cover, which is at -0.04 + 0.56 =
    // 0.52.
    for (float y : {-0.5f, -0.18f, 0.14f, 0.46f}) art.paint(line({0.36f, y}, {0.52f, y}, 0.018f), "e8f4ff");
    art.paint(moved(box(0.13f, 0.32f, 0.01f), -0.36f, -0.36f), "fffaf0")
        .paint(line({-0.36f, -0.56f}, {-0.36f, -0.18f}, 0.03f), ink);
    // The book is drawn upright and turned as a whole, which keeps the numbers above simple.
    return Art(fine).picture(art, {.turn = 8});
}

Art accounts() {  // with a golden label
    // What book() returns is already turned by 8 degrees, and this label is painted on top of it
    // without being turned along. So its angle is 53: 45 for standing on a corner, and 8 to match
    // the cover.
    return book().paint(moved(box(0.24f, 0.24f, 0.02f), 0.02f, 0.26f, 53), shaded(gold, 0, 0.5f));
}

Art slips() {  // of bamboo, on which people wrote before there was paper; the last ones are still rolled up
    Material bamboo{"ffecb8", "c89850"};
    Art art(fine);
    for (int i = 0; i < 4; i++) {
        // The slips are 0.28 wide and 0.32 apart, which leaves gaps of 0.04. The last one ends at
        // x 0.42, under the roll that begins at 0.4.
        float x = -0.68f + 0.32f * float(i);
        art.paint(moved(box(0.14f, 0.7f, 0.03f), x, 0), shaded(bamboo));
        // Writing of two lengths in turn: it ends at 0.26 on even slips and at 0.04 on odd ones.
        art.paint(line({x, -0.28f}, {x, i % 2 ? 0.04f : 0.26f}, 0.04f), "5a3a20");
    }
    // The cords come after the slips, to hold them together, and before the roll, which hides
    // their right ends at x 0.6. The roll has cords at the same heights, -0.48 and 0.48, so that
    // they seem to run on around it.
    art.paint(either(moved(box(0.7f, 0.045f, 0), -0.1f, -0.48f), moved(box(0.7f, 0.045f, 0), -0.1f, 0.48f)), "d03a28");
    Shape roll = moved(box(0.22f, 0.8f, 0.1f), 0.62f, 0);
    // The shading is turned by -90 degrees, so its range is measured along x: 0.4 to 0.84 is the
    // width of the roll, and light falls on its left side.
    return art.layer(
        art.empty()
            .paint(roll, shaded("e8bc70", "8a5a2c", 0.4f, 0.84f, -90))
            .paint(both(roll, either(moved(box(1, 0.06f, 0), 0, -0.48f), moved(box(1, 0.06f, 0), 0, 0.48f))),
                   "d03a28"));
}

Art brush() {
    // Handle, ferrule and hair lie on one line, where y is -x. Each later part overlaps the end of
    // the one before it, so the joints don't show; the hair turns from white to ink between y 0.3
    // and 0.7.
    return Art(fine)
        .paint(line({-0.2f, 0.2f}, {0.72f, -0.72f}, 0.07f), shaded("e0a860", "8a5428"))
        .paint(line({-0.3f, 0.3f}, {-0.12f, 0.12f}, 0.1f), shaded(gold, 0, 0.4f))
        .paint(line({-0.34f, 0.34f}, {-0.78f, 0.78f}, 0.17f, 0.01f), shaded("fff8ec", "1c1a24", 0.3f, 0.7f));
}

Art basket() {
    Shape body = polygon({-0.74f, -0.02f, 0.74f, -0.02f, 0.56f, 0.78f, -0.56f, 0.78f});
    Art art(fine);
    // The handle is a whole oval ring. Fruit and basket are painted over its lower half, so the
    // body must reach below the oval's lowest point at 0.72; it ends at 0.78.
    art.paint(ring(moved(disc(0.58f, 0.72f), 0, 0), 0.09f), shaded(wood, -0.7f, 0.2f))
        .paint(pair(disc(0.28f), 0.32f, -0.12f), shaded("ffb0b8", "f06a80", -0.4f, 0.1f))
        .paint(moved(disc(0.3f), 0, -0.18f), shaded("ff7a5a", "d83a2c", -0.5f, 0.1f))
        .paint(body, shaded("e0a860", "94602c", 0, 0.8f));
    // The staves lean as the basket narrows: the outer ones go from x 0.504 at the top to 0.42 at
    // the bottom. The cross strips are wider than the basket, and are cut to it.
    for (float x : {-0.42f, -0.14f, 0.14f, 0.42f}) art.paint(line({x * 1.2f, 0.1f}, {x, 0.74f}, 0.02f), "6a3f1c");
    for (float y : {0.26f, 0.5f}) art.paint(both(body, moved(box(1, 0.02f, 0), 0, y)), "6a3f1c");
    return art.paint(moved(box(0.82f, 0.09f, 0.06f), 0, 0), shaded("f0c080", "b07a3c", -0.1f, 0.1f));
}

Art shadowPlay() {  // people saw their films on it before there was electricity
    // The posts begin at 0.74 - 0.08 = 0.66, just where the screen ends. They cover the ends of
    // the lower bar but are crossed by the upper one, so the order of these last three matters.
    return Art(fine)
        .paint(box(0.66f, 0.56f, 0), shaded("fff8dc", "ffc878", -0.6f, 0.6f))
        .paint(polygon({-0.2f, -0.32f, 0.36f, 0, -0.2f, 0.32f}), "8a2420")
        .paint(moved(box(0.74f, 0.1f, 0), 0, 0.56f), shaded("8a4a28", "4e2614", 0.4f, 0.7f))
        .paint(pair(moved(box(0.08f, 0.84f, 0.05f), 0.74f, 0)), shaded(lacquer))
        .paint(moved(box(0.84f, 0.09f, 0.04f), 0, -0.58f), shaded("ff6a4a", "b82a1c", -0.7f, -0.5f));
}

Art pipa() {  // a lute
    Art art(fine);
    // The neck goes down to y -0.3, while the body begins at -0.5 and covers its end. The body is
    // a disc and a tapering piece in one shape, so that one shading runs over both without a seam.
    art.paint(line({0, -0.3f}, {0, -0.94f}, 0.1f, 0.08f), shaded("8a4a28", "5a2a18"))
        .paint(either(line({-0.26f, -0.72f}, {0.26f, -0.78f}, 0.045f), line({-0.26f, -0.9f}, {0.26f, -0.96f}, 0.045f)),
               shaded(gold, -1, -0.6f))
        .paint(either(moved(disc(0.56f, 0.5f), 0, 0.42f),
                      polygon({-0.12f, -0.5f, 0.12f, -0.5f, 0.52f, 0.24f, -0.52f, 0.24f})),
               shaded("e8a060", "94501f", -0.4f, 0.9f))
        .paint(pair(curve({0.2f, 0.08f}, {0.34f, 0.18f}, {0.24f, 0.32f}, 0.035f)), "5a2a14")
        .paint(moved(box(0.26f, 0.06f, 0.02f), 0, 0.62f), "5a2a14");
    // The strings spread downwards: the outer ones are at x 0.072 on the neck and at 0.156 on the
    // bridge. They end at y 0.6, on the bridge, which reaches from 0.56 to 0.68.
    for (float x : {-0.12f, -0.04f, 0.04f, 0.12f})
        art.paint(line({x * 0.6f, -0.8f}, {x * 1.3f, 0.6f}, 0.014f), "fff4dc");
    // A little smaller before it is turned, as the neck nearly touches the edge of the picture.
    return Art(fine).picture(art, {.x = -0.02f, .y = 0.02f, .size = 0.94f, .turn = 32});
}

Art candle() {
    // The flame is at the back, so the wick stays visible in it. The dish comes last and hides the
    // flat foot of the candle, which ends at y 0.7, the middle of the dish.
    return Art(fine)
        .emoji("🔥", {.y = -0.36f, .size = 0.58f})
        .paint(line({0, 0}, {0, -0.2f}, 0.035f), ink)
        .paint(moved(box(0.34f, 0.36f, 0), 0, 0.34f), shaded("ff7a5a", "b8281c", 0, 0.7f))
        .paint(either(moved(disc(0.34f, 0.1f), 0, 0.02f), line({-0.25f, 0.04f}, {-0.25f, 0.36f}, 0.08f),
                      line({0.14f, 0.04f}, {0.14f, 0.2f}, 0.08f)),
               "ffb090")
        .paint(moved(disc(0.72f, 0.15f), 0, 0.7f), shaded(bronze, 0.56f, 0.84f));
}

Art oilJar() {  // its mouth is tied up with red cloth
    // The red cloth is painted over the neck, and the golden cord over the cloth, so the jar has
    // to be first. The lower edge of the cloth is wider than where it is tied, 0.54 against 0.4.
    return Art(fine)
        .paint(either(moved(disc(0.74f, 0.54f), 0, 0.2f), moved(box(0.46f, 0.2f, 0.06f), 0, 0.64f),
                      moved(box(0.38f, 0.3f, 0), 0, -0.2f)),
               shaded("b87444", "5a2c1a", -0.4f, 0.8f))
        .paint(either(moved(disc(0.46f, 0.3f), 0, -0.56f),
                      polygon({-0.4f, -0.5f, 0.4f, -0.5f, 0.54f, -0.2f, -0.54f, -0.2f})),
               shaded(lacquer, -0.8f, -0.2f))
        .paint(line({-0.42f, -0.42f}, {0.42f, -0.42f}, 0.055f), shaded(gold, -0.5f, -0.36f))
        .paint(moved(disc(0.08f, 0.17f), -0.56f, 0.1f, 24), "ffffff80")
        .paint(moved(box(0.32f, 0.32f, 0.03f), 0, 0.26f, 45), shaded("fff4c0", "f0c060", -0.2f, 0.7f))
        .emoji("🔥", {.y = 0.24f, .size = 0.33f});
}

Art brick() {  // flung: chipped, with a crack
    // Turns a place on the brick into a point of the picture; length, width and height go from 0
    // to 1. Parallel edges stay parallel, as there is no perspective: the near lower corner (0, 0,
    // 0) is at (-0.44, 0.68), and the far end of its long edge (1, 0, 0) at (0.8, 0.38).
    auto at = [](float length, float width, float height) {
        return Point{-0.44f + 1.24f * length - 0.36f * width - 0.04f * height,
                     0.68f - 0.3f * length - 0.34f * width - 0.56f * height};
    };
    auto side = [&](float length, float height) { return at(length, 0, height); };
    auto top = [&](float length, float width) { return at(length, width, 1); };
    // The corner (0, 0, 1) is broken off. In its stead the three faces use the points (0.1, 0, 1),
    // (0, 0.24, 1) and (0, 0, 0.8), and the pale triangle joins the same three. Change one of them
    // everywhere, or a gap opens.
    return Art(fine)
        .paint(polygon({top(0.1f, 0), top(1, 0), top(1, 1), top(0, 1), top(0, 0.24f)}),
               shaded("d0e2ec", "a0bccc", -0.6f, 0.4f))
        .paint(polygon({side(0, 0), side(1, 0), side(1, 1), side(0.1f, 1), side(0, 0.8f)}),
               shaded("7896ac", "4e6c84", -0.2f, 0.7f))
        .paint(polygon({at(0, 0, 0), at(0, 1, 0), at(0, 1, 1), at(0, 0.24f, 1), at(0, 0, 0.8f)}), "34495c")
        .paint(polygon({side(0, 0.8f), side(0.1f, 1), top(0, 0.24f)}), "9ab6c8")
        .paint(polygon({top(0.22f, 0.24f), top(0.84f, 0.24f), top(0.84f, 0.78f), top(0.22f, 0.78f)}), "8aa8ba")
        .paint(
            either(line(side(0.62f, 1), side(0.56f, 0.72f), 0.03f), line(side(0.56f, 0.72f), side(0.66f, 0.56f), 0.03f),
                   line(side(0.66f, 0.56f), side(0.6f, 0.3f), 0.03f, 0.01f)),
            "34495c")
        .paint(scattered(disc(0.036f), {side(0.2f, 0.34f), side(0.36f, 0.66f), side(0.86f, 0.3f)}), "34495c");
}

Art iceAwls() {
    Shape awl = polygon({0, -0.82f, 0.19f, 0.11f, 0.11f, 0.59f, -0.11f, 0.59f, -0.19f, 0.11f});
    // Drawn upright once and then placed three times. The dark facet is the awl's part to the
    // right of x 0.02, since the box around 1.02 reaches 1 to the left.
    Art one = Art(fine)
                  .paint(awl, shaded("ffffff", "8ad0fa", -0.8f, 0.6f))
                  .paint(both(awl, moved(box(1, 1, 0), 1.02f, 0)), shaded("7ac8f8", "2a80d0", -0.8f, 0.6f));
    Art all(fine);
    // The largest one is last and so lies on top. Its tip is 0.82 * 1.42 = 1.16 from the middle;
    // turned by 45 degrees, that is 0.82 along each axis, and still within the picture.
    for (const Put& how : {Put{.x = -0.38f, .y = -0.22f, .size = 0.88f, .turn = 30},
                           {.x = 0.22f, .y = 0.4f, .size = 0.88f, .turn = 60},
                           {.size = 1.42f, .turn = 45}})
        all.layer(all.empty().picture(one, how), 0.045f);
    return all;
}

Art fireSpear() {
    // Drawn standing upright, and laid aslant with its handle by the same turn. Its tip at -1.18
    // would stick out of the picture if it stood upright, but there is room for it along the
    // diagonal.
    Shape blade = polygon({0, -1.18f, 0.25f, -0.66f, 0.12f, -0.26f, -0.12f, -0.26f, -0.25f, -0.66f});
    return Art(fine)
        .paint(leaning(line({0, 0.2f}, {0, 1.08f}, 0.1f)), shaded("d0483a", "6a1c1a"))
        .emoji("🔥", {.x = 0.08f, .y = -0.08f, .size = 0.84f, .turn = 45})
        .layer(Art(fine)
                   .paint(leaning(blade), shaded("ffffff", "d0dcec", -0.8f, 0))
                   .paint(leaning(rightHalf(blade)), "8aa0bc")
                   .paint(leaning(moved(box(0.2f, 0.08f, 0.04f), 0, -0.24f)), shaded(gold, -0.3f, 0)),
               0.04f);
}

Art cloudSword() {
    Shape blade = polygon({0, -1.18f, 0.2f, -0.92f, 0.2f, 0.4f, -0.2f, 0.4f, -0.2f, -0.92f});
    Art art(fine);
    // The dark half of the blade is taken while the blade is still upright, and leans afterwards.
    // The other way round, it would be cut at the picture's upright axis and not along the ridge.
    art.paint(leaning(line({0, 0.4f}, {0, 0.9f}, 0.085f)), shaded("3a7ac0", "1c3a6c", 0.2f, 0.7f))
        .paint(leaning(moved(disc(0.13f), 0, 0.96f)), shaded(gold, 0.5f, 0.8f))
        .paint(leaning(blade), shaded("e8fcff", "7ad0f4", -0.8f, 0.3f))
        .paint(leaning(rightHalf(blade)), shaded("6ac0ee", "2a80c4", -0.8f, 0.3f))
        .paint(leaning(moved(box(0.38f, 0.09f, 0.07f), 0, 0.42f)), shaded(gold, 0, 0.6f));
    // The clouds are layers, and come last, so that they float in front of the sword with a border
    // around them.
    for (auto [x, y, size] : {std::array{0.42f, 0.36f, 0.44f}, {0.06f, 0.62f, 0.5f}})
        art.layer(Art(fine).emoji("☁️", {.x = x, .y = y, .size = size}), 0.04f);
    return art;
}

Art drill() {  // a thick nail with a thread
    Art nail(fine);
    nail.paint(pair(curve({0.04f, 0.58f}, {0.16f, 0.64f}, {0.14f, 0.76f}, 0.07f, 0.09f)), shaded(lacquer, 0.5f, 0.9f))
        .paint(polygon({0, -1, 0.18f, -0.32f, -0.18f, -0.32f}), shaded(steel, -0.9f, -0.2f));
    // Four turns of the thread, wider towards the head: half their length goes from 0.11 to 0.245.
    // Their left ends are lower than their right ones, which makes them look wound, and each lies
    // with a border on the one before it. The first one hides the base of the steel tip.
    for (int i = 0; i < 4; i++) {
        float y = -0.33f + 0.22f * float(i), wide = 0.11f + 0.045f * float(i);
        nail.layer(nail.empty().paint(line({-wide, y + 0.07f}, {wide, y - 0.07f}, 0.11f),
                                      shaded(bronze, y - 0.14f, y + 0.16f)),
                   0.03f);
    }
    nail.layer(nail.empty().paint(moved(box(0.42f, 0.12f, 0.08f), 0, 0.52f), shaded(gold, 0.42f, 0.66f)), 0.035f);
    return Art(fine).picture(nail, {.x = 0.02f, .y = -0.02f, .size = 1.18f, .turn = 45});
}

// Peregrines dive together.
Art flyingSwords() {
    Art all(fine);
    // The big one is last, so that it is in front of the two small ones beside it.
    for (const Put& how :
         {Put{.x = -0.41f, .y = -0.33f, .size = 0.58f}, {.x = 0.33f, .y = 0.41f, .size = 0.58f}, {.size = 1.04f}})
        all.layer(all.empty().emoji("🗡️", how), 0.045f);
    return all;
}

Art goldenStaff() {
    // Taking the middle out of a long box leaves both golden ends at once, from 0.56 to 1.08. They
    // are wider and longer than the shaft, and so cover its ends.
    Shape ends = without(box(0.17f, 1.08f, 0.07f), box(1, 0.56f, 0)), hoops = pair(box(0.17f, 0.05f, 0.03f));
    // The shading of the shaft is turned by -45 degrees, to run across it: its range of -0.12 to
    // 0.12 is just the shaft's thickness.
    return Art(fine)
        .paint(leaning(box(0.12f, 1.04f, 0.05f)), shaded(lacquer, -0.12f, 0.12f, -45))
        .paint(leaning(either(ends, moved(hoops, 0, -0.4f), moved(hoops, 0, 0.4f))), shaded(gold, -0.8f, 0.8f));
}

Art starStaff() {  // a crook that has caught a star
    // Three strokes in one shape. Where two of them meet, they have the same point and the same
    // thickness, 0.1 and then 0.08, so the crook has no knots.
    return Art(fine)
        .paint(either(line({-0.76f, 0.8f}, {-0.26f, 0.2f}, 0.11f, 0.1f),
                      curve({-0.26f, 0.2f}, {-0.6f, -0.72f}, {0.1f, -0.76f}, 0.1f, 0.08f),
                      curve({0.1f, -0.76f}, {0.4f, -0.78f}, {0.56f, -0.62f}, 0.08f, 0.05f)),
               shaded("d89858", "6a3820"))
        .paint(line({-0.38f, 0.34f}, {-0.28f, 0.22f}, 0.14f), shaded(gold, 0.1f, 0.5f))
        .layer(
            Art(fine).paint(moved(star(5, 0.58f, 0.29f), 0.26f, -0.12f, 12), shaded("fff8b8", "ffb83a", -0.7f, 0.4f)));
}

Art fireworks() {  // one burst, which rains down
    Shape burst = disc(0.2f);
    // Five trails, mirrored to make ten. The middle point of each is lifted by 0.36, so that they
    // rise before they fall: for the end (0.82, 0.56) it is (0.57, 0.03). They get thicker
    // outwards, from 0.03 to 0.1.
    for (Point end : {Point{0.82f, 0.56f}, {0.84f, -0.1f}, {0.58f, -0.6f}, {0.2f, -0.82f}, {0.42f, 0.82f}})
        burst = either(burst, pair(curve({0, -0.1f}, {0.7f * end.x, 0.7f * end.y - 0.36f}, end, 0.03f, 0.1f)));
    // The same burst three times, from large to small, so that the colours change along the
    // trails: white inside, then gold, red at the ends. In another order the largest would cover
    // the others.
    return Art(fine)
        .paint(moved(burst, 0, 0, 0, 0.92f), "ff4a6a")
        .paint(moved(burst, 0, 0, 0, 0.66f), "ffb83a")
        .paint(moved(burst, 0, 0, 0, 0.38f), "fff6c0");
}
}  // namespace

// Adds names with the functions that draw them. Other pictures refer to these by name, so a
// changed name has to be changed there, too.
void tools(Pictures& all) {
    all.emplace_back("🧲", magnet);
    all.emplace_back("💣", bomb);
    all.emplace_back("🧨", crackers);
    all.emplace_back("🥁", drum);
    all.emplace_back("📯", horn);
    all.emplace_back("🔍", mirror);
    all.emplace_back("📖", book);
    all.emplace_back("🧾", accounts);
    all.emplace_back("📋", slips);
    all.emplace_back("✏️", brush);
    all.emplace_back("🧺", basket);
    all.emplace_back("🎬", shadowPlay);
    all.emplace_back("🎵", pipa);
    all.emplace_back("🕯️", candle);
    all.emplace_back("🛢️", oilJar);
    all.emplace_back("🧱", brick);
    all.emplace_back("🔱", fireSpear);
    all.emplace_back("CloudSwordIcon", cloudSword);
    all.emplace_back("DrillIcon", drill);
    all.emplace_back("IceAwls", iceAwls);
    all.emplace_back("FlyingSwords", flyingSwords);
    all.emplace_back("GoldenStaff", goldenStaff);
    all.emplace_back("🪄", starStaff);
    all.emplace_back("🎆", fireworks);
}
