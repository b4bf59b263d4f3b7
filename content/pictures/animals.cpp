// Whole animals, and the eggs of pets.
#include <cmath>

#include "content/pictures/parts.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// The low wings go straight onto the picture and the high wings on a layer of their own, so that a
// contour parts the two where they overlap. Both high wings share that one layer, and pair mirrors
// everything about x = 0, so only the right side is given.
Art moth() {
    Shape low = moved(disc(0.25f, 0.36f), 0.38f, 0.44f, -28),
          corners = polygon({0.08f, -0.1f, 0.26f, -0.36f, 0.6f, -0.58f, 0.78f, -0.54f, 0.74f, -0.3f, 0.58f, -0.02f,
                             0.34f, 0.12f, 0.08f, 0.12f}),
          high = [=](Point p) { return corners(p) - 0.07f; };  // rounded
    Art art(fine);
    art.paint(pair(curve({0.04f, -0.3f}, {0.06f, -0.7f}, {0.3f, -0.8f}, 0.028f, 0.045f)), "a8683a");
    art.paint(pair(low), skin("e8763a"))
        .paint(pair(disc(0.11f), 0.42f, 0.54f), "ffe0a0")
        .paint(pair(disc(0.06f), 0.42f, 0.54f), "7a4aa8");
    art.layer(art.empty()
                  .paint(pair(high), shaded("ffd08a", "d8602c", -0.6f, 0.2f))
                  .paint(pair(both(high, ring(high, 0.05f))), "8a3a1c70")
                  .paint(pair(disc(0.16f), 0.56f, -0.32f), "fff0c8")
                  .paint(pair(disc(0.09f), 0.57f, -0.32f), "7a4aa8"));
    Art body = art.empty().paint(moved(disc(0.14f, 0.4f), 0, 0.14f), shaded("fff0c8", "b8804a", -0.3f, 0.5f));
    for (float y : {0.18f, 0.3f, 0.42f}) body.paint(line({-0.1f, y}, {0.1f, y}, 0.016f), "8a5a34");
    return spiritEyes(art.layer(body), 0, -0.16f, 0.32f);
}

// Painted from back to front: wings, body, head. The head must come after the body, as their discs
// overlap between y = 0.1 and y = 0.24.
Art bat() {
    Shape wing = polygon({0.1f, 0.02f, 0.34f, -0.2f, 0.46f, -0.2f, 0.84f, -0.52f, 0.86f, 0.34f,
                          0.7f, 0.14f, 0.56f, 0.42f, 0.4f,  0.2f,  0.24f, 0.46f,  0.06f, 0.36f});
    Art art(fine);
    art.paint(pair(wing), shaded("a07ad8", "4a2c78", -0.5f, 0.46f));
    // The two lines fan out from the wing's upper corner to its lower tips and are cut to the
    // wing, or their round ends would stick out. Only the first pair in the list names its type,
    // which the bare braces after it take over.
    for (auto [x, y] : {std::pair{0.86f, 0.32f}, {0.56f, 0.4f}})
        art.paint(pair(both(wing, line({0.46f, -0.18f}, {x, y}, 0.02f))), "2e1a50");
    art.layer(art.empty().paint(moved(disc(0.2f, 0.24f), 0, 0.34f), skin("9a70d4", 0, 0.7f)));
    // Ears and face are one shape, so one gradient runs over both and no seam shows where they
    // meet.
    Art head = art.empty()
                   .paint(either(pair(polygon({0.04f, -0.3f, 0.28f, -0.76f, 0.34f, -0.1f})),
                                 moved(disc(0.35f, 0.3f), 0, -0.06f)),
                          skin("a880e0", -0.8f, 0.5f))
                   .paint(pair(polygon({0.17f, -0.34f, 0.26f, -0.58f, 0.29f, -0.26f})), "f0a0c0");
    // The mouth is painted after the teeth and hides their upper edge: its ends lie at y = 0.1 and
    // its middle at 0.12, where the teeth begin.
    head.paint(pair(polygon({0.05f, 0.12f, 0.16f, 0.1f, 0.11f, 0.25f})), white)
        .paint(curve({-0.18f, 0.1f}, {0, 0.14f}, {0.18f, 0.1f}, 0.022f), ink);
    return spiritEyes(art.layer(head), 0, -0.1f, 0.3f);
}

// The sign sets the size of the whole picture, as every layer starts from sign.empty(). It has to
// be drawn where the back will lie, around y = -0.36, since it is laid on without any shift.
Art spider(Tone coat, Material belly, const Art& sign) {
    Art art = sign.empty();
    // Each pair of legs is a layer, so that it gets a contour against the pair before it. A leg
    // narrows from 0.08 to 0.07 at the knee and 0.015 at the foot, and both of its lines have 0.07
    // at the knee, which keeps the joint smooth. The inner ends at (0.1, 0.1) vanish below the
    // head.
    for (auto [knee, foot] : {std::pair{Point{0.6f, -0.72f}, Point{0.84f, -0.4f}},
                              {{0.7f, -0.24f}, {0.86f, 0.14f}},
                              {{0.66f, 0.18f}, {0.8f, 0.58f}},
                              {{0.46f, 0.46f}, {0.54f, 0.84f}}})
        art.layer(art.empty().paint(
            pair(either(line({0.1f, 0.1f}, knee, 0.08f, 0.07f), line(knee, foot, 0.07f, 0.015f))), skin(coat)));
    Shape back = moved(disc(0.43f, 0.42f), 0, -0.36f);
    // The gradient spans the back exactly, from -0.36 - 0.42 = -0.78 to -0.36 + 0.42 = 0.06. Since
    // cut changes a picture in place, it works on a copy of the sign. The fangs come before the
    // head, which reaches down to y = 0.64 and so hides their roots at 0.56.
    art.layer(art.empty().paint(back, shaded(belly, -0.78f, 0.06f)).over(Art(sign).cut(back)))
        .layer(art.empty().paint(pair(curve({0.08f, 0.56f}, {0.24f, 0.7f}, {0.08f, 0.82f}, 0.08f, 0.015f)),
                                 shaded("ffffff", "d8c8b8", 0.5f, 0.8f)),
               0.035f)
        .layer(art.empty().paint(moved(disc(0.36f, 0.32f), 0, 0.32f), skin(coat)));
    return spiritEyes(art, 0, 0.32f, 0.34f);
}
Art commonSpider() {
    // The tips of the two triangles overlap, at y = -0.38 and -0.4, so no gap can open at the
    // waist.
    Shape hourglass =
        either(polygon({-0.15f, -0.6f, 0.15f, -0.6f, 0, -0.38f}), polygon({-0.15f, -0.18f, 0.15f, -0.18f, 0, -0.4f}));
    return spider("a29ab6", {"8a80a0", "3e3450"}, Art(fine).paint(hourglass, "ff5a3a"));
}
Art queenSpider() {  // carries her web
    // The web is centred on the back and, with a size of 0.68 against the back's 0.43, reaches
    // past its edge all around. The cut in spider then trims it to the back.
    return spider("b060c8", {"8a48a8", "3c1a58"}, Art(large).emoji("🕸️", {.y = -0.36f, .size = 0.68f}));
}

// Legs, tail, claws and body follow each other from back to front. The tail's first disc ends at y
// = 0.05 and the body begins at -0.04, so the body covers the joint.
Art scorpion(Tone shell) {
    Art art(fine);
    for (Point foot : {Point{0.76f, 0.36f}, {0.74f, 0.58f}, {0.6f, 0.74f}, {0.4f, 0.84f}})
        art.paint(pair(curve({0.16f, foot.y - 0.2f}, {foot.x, foot.y - 0.28f}, foot, 0.045f, 0.02f)), skin(shell));
    // The tail grows on a picture of its own, each disc a layer over the one before, which gives
    // the look of plates. The gradient goes on for one radius below each disc: the first spans
    // -0.29 to 0.05 but is shaded up to 0.22, so it gets only two thirds of the way to the dark
    // end.
    Art tail = art.empty();
    for (auto [x, y, r] :
         {std::tuple{0.0f, -0.12f, 0.17f}, {-0.02f, -0.32f, 0.155f}, {0.02f, -0.51f, 0.14f}, {0.14f, -0.66f, 0.125f}})
        tail.layer(tail.empty().paint(moved(disc(r), x, y), skin(shell, y - r, y + r * 2)), 0.03f);
    tail.layer(tail.empty().paint(either(moved(disc(0.13f), 0.34f, -0.7f),
                                         curve({0.38f, -0.76f}, {0.6f, -0.7f}, {0.56f, -0.44f}, 0.09f, 0.01f)),
                                  shaded("d83a2a", "5a1418", -0.8f, -0.4f)),
               0.035f);
    art.layer(tail);
    // The pincer is a slightly turned ellipse with a wedge taken out. The wedge starts above the
    // ellipse and ends at y = -0.2, near its middle, so the claw is open at the top and whole
    // below.
    Shape claw =
        either(curve({0.3f, 0.16f}, {0.62f, 0.2f}, {0.64f, -0.06f}, 0.07f, 0.08f),
               without(moved(disc(0.19f, 0.27f), 0.64f, -0.22f, 8), polygon({0.5f, -0.6f, 0.7f, -0.6f, 0.62f, -0.2f})));
    art.layer(art.empty().paint(pair(claw), skin(shell, -0.5f, 0.3f)));
    Art body = art.empty().paint(moved(disc(0.36f, 0.36f), 0, 0.32f), skin(shell, 0, 0.8f));
    // The curve's bend lies 0.06 below y and its ends 0.06 above, and as a curve goes only half
    // the way to its bend, its middle is at y itself. For 0.48 the ends are at 0.42, the bend at
    // 0.54 and the middle at 0.48. The lines are longer than the body is wide and are cut to it.
    for (float y : {0.48f, 0.58f})
        body.paint(both(moved(disc(0.36f, 0.36f), 0, 0.32f),
                        curve({-0.4f, y - 0.06f}, {0, y + 0.06f}, {0.4f, y - 0.06f}, 0.016f)),
                   mix(shell, bark, 0.5f));
    return spiritEyes(art.layer(body), 0, 0.2f, 0.3f);
}

Art turtle() {  // of stone, with cushions of moss
    Tone stone = "b8b4a0";
    Art art(fine);
    art.paint(polygon({-0.6f, 0.3f, -0.86f, 0.62f, -0.46f, 0.56f}), skin(stone, 0.2f, 0.9f))
        .layer(art.empty().paint(
            either(moved(box(0.18f, 0.24f, 0.08f), -0.48f, 0.6f), moved(box(0.18f, 0.24f, 0.08f), 0.26f, 0.6f)),
            skin(stone, 0.3f, 0.9f)));
    // The box reaches down to y = 0.4 and cuts the tall ellipse flat there. The rim painted
    // further down, from 0.3 to 0.5, covers that straight edge.
    Shape shell = both(moved(disc(0.68f, 0.92f), -0.16f, 0.36f), moved(box(2, 1, 0), 0, -0.6f));
    Art dome = art.empty().paint(shell, shaded("98a8a4", "3c4c54", -0.5f, 0.4f));
    for (auto [x, y, r] : {std::tuple{-0.16f, 0.1f, 0.17f}, {-0.56f, 0.18f, 0.15f}, {0.24f, 0.18f, 0.15f}}) {
        std::vector<Point> six;
        // The corners start at the right and go round in steps of 60 degrees, so the plates are
        // flat above and below. With r = 0.17 the half height is 0.17 * 0.866, about 0.147, which
        // the gradient's 0.15 on either side just holds.
        for (int i = 0; i < 6; i++) six.push_back(Point{x, y} + directionAt(float(i) * 60) * r);
        dome.paint(both(shell, polygon(six)), shaded("dcdccc", "7a8684", y - 0.15f, y + 0.15f));
    }
    art.layer(dome);
    // All clumps are painted on one picture and layered once, so one contour runs around the whole
    // moss and none between the clumps. Each has a gradient over its own height, which still tells
    // them apart.
    Art moss = art.empty();
    for (auto [x, y, r] : {std::tuple{-0.58f, -0.22f, 0.13f},
                           {0.3f, -0.2f, 0.14f},
                           {-0.36f, -0.42f, 0.19f},
                           {0.1f, -0.42f, 0.2f},
                           {-0.12f, -0.44f, 0.22f}})
        moss.paint(moved(disc(r, 0.8f * r), x, y), shaded("b0c870", "587a3c", y - r, y + r));
    art.layer(moss, 0.035f)
        .layer(art.empty().paint(moved(box(0.72f, 0.1f, 0.08f), -0.14f, 0.4f), shaded("e8e4d4", "8a8674", 0.3f, 0.5f)));
    Shape skull = moved(disc(0.31f, 0.28f), 0.54f, -0.08f);
    Art head = art.empty().paint(either(curve({0.3f, 0.4f}, {0.56f, 0.4f}, {0.56f, 0.1f}, 0.15f), skull),
                                 skin(stone, -0.4f, 0.6f));
    // The left eye is wider than the right one, 0.065 against 0.05, which makes the head look
    // turned to the side. That is why they are placed one by one and not with pair.
    head.paint(either(moved(disc(0.065f, 0.095f), 0.47f, -0.08f), moved(disc(0.05f, 0.095f), 0.7f, -0.08f)), ink)
        .paint(either(moved(disc(0.026f), 0.49f, -0.12f), moved(disc(0.026f), 0.715f, -0.12f)), white)
        .paint(both(skull, either(line({0.34f, -0.24f}, {0.54f, -0.17f}, 0.045f),
                                  line({0.75f, -0.21f}, {0.65f, -0.17f}, 0.045f))),
               "5a5648")
        .paint(curve({0.5f, 0.09f}, {0.64f, 0.05f}, {0.78f, 0.08f}, 0.02f), ink);
    return art.layer(head);
}

Art snake() {
    Tone green = "8ac04a";
    Art art(fine);
    auto coil = [&](Shape shape, float from, float to) { art.layer(art.empty().paint(shape, skin(green, from, to))); };
    // The body is a chain of curves: each starts where the last one ended and with nearly the same
    // width, so it looks like one piece. The neck goes on from the coil's end at (0.46, 0.36), but
    // on a later layer, which draws a contour where it crosses the coil.
    coil(either(curve({-0.84f, 0.4f}, {-0.7f, 0.72f}, {-0.3f, 0.68f}, 0.02f, 0.13f),
                curve({-0.3f, 0.68f}, {0.66f, 0.76f}, {0.46f, 0.36f}, 0.14f, 0.15f)),
         0.3f, 0.9f);
    Shape neck = either(curve({0.46f, 0.36f}, {0.2f, 0.2f}, {-0.14f, 0.34f}, 0.15f, 0.16f),
                        curve({-0.14f, 0.34f}, {-0.5f, 0.3f}, {-0.36f, -0.1f}, 0.16f, 0.16f),
                        curve({-0.36f, -0.1f}, {-0.26f, -0.36f}, {0.06f, -0.4f}, 0.16f, 0.17f));
    Art front = art.empty().paint(neck, skin(green, -0.5f, 0.7f));
    for (auto [x, y] : {std::pair{-0.38f, 0.02f}, {-0.42f, 0.24f}, {-0.16f, 0.32f}, {0.14f, 0.26f}})
        front.paint(moved(disc(0.065f), x, y), "3a7a3490");
    // The tongue starts at x = 0.46, inside the head, which ends near 0.58. It must be layered
    // before the head for its root to be hidden.
    Art tongue = art.empty().paint(
        either(line({0.46f, -0.34f}, {0.68f, -0.3f}, 0.03f), line({0.68f, -0.3f}, {0.82f, -0.38f}, 0.025f),
               line({0.68f, -0.3f}, {0.82f, -0.2f}, 0.025f)),
        "f0384a");
    Art head = art.empty()
                   .paint(moved(disc(0.38f, 0.29f), 0.2f, -0.42f, 6), skin(green, -0.8f, 0))
                   .paint(curve({0.28f, -0.26f}, {0.44f, -0.26f}, {0.54f, -0.36f}, 0.018f), "2a5a24");
    return spiritEyes(art.layer(front).layer(tongue).layer(head), 0.24f, -0.52f, 0.25f);
}

// The legs begin at y = 0.4, behind the body, and the beak at x = 0.44, behind the head. Both need
// the bird to be layered after them.
Art crane() {
    Art art(large);
    for (Point foot : {Point{-0.14f, 0.82f}, {0.1f, 0.84f}})
        art.layer(art.empty().paint(
            either(line({foot.x + 0.03f, 0.4f}, foot, 0.035f), line(foot, {foot.x + 0.14f, 0.86f}, 0.03f),
                   line(foot, {foot.x - 0.1f, 0.87f}, 0.03f)),
            "7a6468"));
    Art tail = art.empty();
    for (auto [x, y] : {std::pair{-0.84f, 0.3f}, {-0.8f, 0.46f}, {-0.66f, 0.58f}})
        tail.paint(line({-0.3f, 0.14f}, {x, y}, 0.12f, 0.03f), shaded("5a5468", ink, 0, 0.6f));
    Shape neck = either(curve({0.2f, 0.1f}, {0.56f, -0.06f}, {0.3f, -0.36f}, 0.13f, 0.09f),
                        curve({0.3f, -0.36f}, {0.16f, -0.62f}, {0.38f, -0.66f}, 0.09f, 0.1f));
    Art beak = art.empty().paint(polygon({0.44f, -0.72f, 0.84f, -0.58f, 0.44f, -0.56f}),
                                 shaded("e8c070", "8a6a3a", -0.7f, -0.5f));
    Art bird = art.empty().paint(either(moved(disc(0.5f, 0.32f), -0.1f, 0.16f, -12), neck),
                                 shaded("ffffff", "c8d4e8", -0.7f, 0.6f));
    // The box is wider than the neck, so the dark band takes its sides from the neck and only its
    // upper and lower edge, y = -0.4 and -0.2, from the box.
    bird.paint(both(neck, moved(box(0.3f, 0.1f, 0), 0.3f, -0.3f)), shaded("5a5468", ink, -0.5f, -0.1f))
        .paint(moved(disc(0.13f, 0.06f), 0.36f, -0.76f, 10), "e8382a")
        .paint(moved(disc(0.032f, 0.045f), 0.42f, -0.67f), ink);
    // Each feather is layered over the one before with a thin contour, which keeps the three apart
    // although they start at the same point and share their colours.
    Art wing = art.empty();
    for (auto [x, y] : {std::pair{-0.3f, 0.46f}, {-0.48f, 0.4f}, {-0.6f, 0.27f}})
        wing.layer(wing.empty().paint(curve({0.14f, 0.06f}, {0, 0.34f}, {x, y}, 0.12f, 0.03f),
                                      shaded("ffffff", "a8bce0", 0, 0.5f)),
                   0.025f);
    return art.layer(tail).layer(beak).layer(bird).layer(wing, 0.03f);
}

Art peacock() {
    Art art(large);
    // The larger fan comes first and the smaller one covers its lower part. Eleven feathers stand
    // 18 degrees apart and ten stand 20 apart, so the inner fan has none straight up but one at 10
    // degrees on either side.
    for (auto [count, out, size] : {std::tuple{11, 0.7f, 0.15f}, {10, 0.46f, 0.13f}}) {
        Art fan = art.empty();
        for (int i = 0; i < count; i++) {
            // The feathers cover the half circle from -180 to 0 degrees, whatever their count. The
            // middle has to be found in floats: for ten feathers it is 4.5, and a whole 4 would
            // tilt the fan by 10 degrees. A count of one would divide by zero.
            Point at = directionAt(-90 + (float(i) - float(count - 1) / 2) * 180 / float(count - 1));
            float x = at.x * out, y = at.y * out + 0.2f;
            fan.paint(line({0, 0.3f}, {x, y}, 0.06f, size), shaded("3ac08a", "14705a", -0.6f, 0.4f))
                .paint(moved(disc(size * 0.8f), x, y), "ffd060")
                .paint(moved(disc(size * 0.55f), x, y), "1aa8a0")
                .paint(moved(disc(size * 0.3f), x, y), "24368a");
        }
        art.layer(fan, 0.03f);
    }
    art.layer(art.empty().paint(
        pair(either(line({0.09f, 0.6f}, {0.12f, 0.84f}, 0.03f), line({0.12f, 0.83f}, {0.26f, 0.87f}, 0.03f),
                    line({0.12f, 0.83f}, {0.08f, 0.88f}, 0.03f))),
        "e8a83a"));
    // The crest is painted before the head, whose top at y = -0.31 covers the lower ends of the
    // three lines.
    Art bird = art.empty()
                   .paint(pair(line({0.0f, -0.3f}, {0.1f, -0.46f}, 0.015f, 0.04f)), "3a8ae8")
                   .paint(line({0, -0.3f}, {0, -0.5f}, 0.015f, 0.04f), "3a8ae8");
    bird.paint(either(moved(disc(0.27f, 0.32f), 0, 0.42f), moved(disc(0.19f, 0.19f), 0, -0.12f),
                      line({0, -0.1f}, {0, 0.3f}, 0.13f, 0.2f)),
               shaded("6ab0ff", "1c3a9a", -0.3f, 0.8f));
    // The whites are mirrored at 0.09 and -0.09, but both pupils sit 0.02 further right, at 0.11
    // and -0.07, so that they look the same way. With pair they would squint.
    bird.paint(pair(disc(0.065f, 0.075f), 0.09f, -0.15f), white)
        .paint(moved(disc(0.035f, 0.05f), 0.11f, -0.14f), ink)
        .paint(moved(disc(0.035f, 0.05f), -0.07f, -0.14f), ink);
    return art.layer(bird.paint(polygon({-0.06f, -0.08f, 0.06f, -0.08f, 0, 0.06f}), "ffb030"))
        .layer(art.empty().paint(pair(disc(0.1f, 0.24f), 0.22f, 0.44f, -14), shaded("3ac0b0", "14508a", 0.2f, 0.7f)),
               0.035f);
}

Art dragon() {  // sits upright in its own coil, one claw raised for its pearl
    Tone scales = "3aa87a", mane = "ff8a3a", pale = mix(scales, Tone("fff0b0"), 0.7f);
    Art art(large);
    // One gradient serves all three flames. Their end width of 0 makes them pointed, as curve only
    // replaces a negative width by the one at the start.
    Paint fire = shaded("ffd060", mane, -0.1f, 0.5f);
    art.layer(art.empty().paint(either(curve({0.7f, 0.42f}, {0.9f, 0.16f}, {0.7f, -0.06f}, 0.13f, 0),
                                       curve({0.68f, 0.42f}, {0.6f, 0.2f}, {0.48f, 0.14f}, 0.1f, 0),
                                       curve({0.72f, 0.42f}, {0.88f, 0.34f}, {0.9f, 0.2f}, 0.09f, 0)),
                                fire))
        .layer(
            art.empty().paint(curve({0.1f, 0.74f}, {0.84f, 0.86f}, {0.7f, 0.4f}, 0.17f, 0.08f), skin(scales, 0.2f, 1)));
    // The sign of `up` tells where the claws point, negative being upwards as y grows downwards.
    // For -1.3 the middle claw ends 0.169 above the hand and the outer ones 0.117. The arm is
    // painted after the claws and covers their roots.
    auto arm = [&](Point shoulder, Point hand, float up) {
        Shape claws = line(hand, {hand.x, hand.y + up * 0.13f}, 0.04f, 0.015f);
        for (float x : {-0.11f, 0.11f})
            claws = either(claws, line(hand, {hand.x + x, hand.y + up * 0.09f}, 0.04f, 0.015f));
        art.layer(art.empty()
                      .paint(claws, "ffe890")
                      .paint(line(shoulder, hand, 0.1f, 0.08f), skin(scales, hand.y - 0.3f, hand.y + 0.3f)));
    };
    // This arm is drawn before the torso, which hides its shoulder. The other one comes after the
    // coil and so lies in front of it.
    arm({-0.16f, 0.3f}, {-0.58f, 0.24f}, -1.3f);
    Shape chest = line({0.06f, 0}, {0, 0.6f}, 0.22f, 0.3f),
          front = both(chest, line({0.1f, 0}, {0.04f, 0.6f}, 0.12f, 0.19f));
    Art torso = art.empty().paint(chest, skin(scales, 0, 0.9f)).paint(front, pale);
    for (float y : {0.24f, 0.34f, 0.44f, 0.54f, 0.64f})
        torso.paint(both(front, moved(box(1, 0.012f, 0), 0, y)), mix(scales, pale, 0.35f));
    art.layer(torso);
    Shape coil = curve({-0.46f, 0.66f}, {0, 0.92f}, {0.46f, 0.66f}, 0.16f);
    Art loop = art.empty().paint(coil, skin(scales, 0.5f, 1));
    // The marks follow the bow of the coil, whose middle line sinks to 0.79 at x = 0. At x = 0.4
    // the formula gives 0.78 - 0.08 = 0.70, where the coil is at about 0.69. Change both together.
    for (float x : {-0.4f, -0.2f, 0.0f, 0.2f, 0.4f})
        loop.paint(both(coil, moved(disc(0.07f, 0.05f), x, 0.78f - x * x * 0.5f)), mix(scales, white, 0.3f));
    art.layer(loop);
    arm({0.26f, 0.26f}, {0.4f, 0.46f}, 1);
    return art.layer(art.empty().emoji("🐲", {.x = 0.1f, .y = -0.32f, .size = 0.66f}));
}

Art sleepingBeast() {  // the eater of lanterns, curled up below a quilted coat
    Art art(fine);
    Paint violet = shaded("9a78c8", "4e3478", 0, 0.9f);
    Shape tail = curve({0.76f, 0.5f}, {0.6f, 0.96f}, {-0.02f, 0.78f}, 0.16f, 0.08f);
    art.paint(moved(disc(0.62f, 0.46f), 0.16f, 0.4f), violet)
        .layer(art.empty()
                   .paint(tail, violet)
                   .paint(both(tail, moved(disc(0.14f), -0.06f, 0.77f)), shaded(gold, 0.66f, 0.88f)));
    // The ellipse taken away peaks at y = 0.52, so the hem is an arch that leaves the body and the
    // tail visible below.
    Shape coat = without(moved(disc(0.7f, 0.56f), 0.2f, 0.4f), moved(disc(0.9f, 0.5f), 0.1f, 1.02f));
    Art quilt = art.empty().paint(coat, shaded("f07a50", "a8342c", -0.1f, 0.7f));
    // The seams cross at 40 degrees either way. They start from x = -1 to x = 1.4, far beyond the
    // coat, because each moves about 0.84 sideways for every 1 of height and the coat's corners
    // would otherwise stay empty.
    for (int i = -6; i <= 6; i++)
        for (float turn : {-40.0f, 40.0f})
            quilt.paint(both(coat, moved(box(0.012f, 2, 0), 0.2f + 0.2f * float(i), 0.2f, turn)), "8a2424a0");
    art.layer(quilt)
        .layer(art.empty()
                   .paint(line({0.24f, 0.12f}, {0.36f, 0.56f}, 0.12f), shaded("f48a5c", "b03c30", 0, 0.7f))
                   .paint(line({0.22f, 0.64f}, {0.48f, 0.56f}, 0.08f), cream))
        .layer(art.empty().paint(line({-0.16f, 0.04f}, {0.12f, -0.12f}, 0.08f), cream));
    return art.layer(art.empty().emoji("SleepingDragonHead", {.x = -0.42f, .y = 0.42f, .size = 0.54f}));
}

Art nineTails() {  // their tips burn blue
    Art art(large);
    // The order goes from the outermost tails inwards, left and right in turn, so the middle one,
    // 4, ends on top.
    for (int i : {0, 8, 1, 7, 2, 6, 3, 5, 4}) {
        // The tails stand 27 degrees apart, up to 4 * 27 = 108 from straight up, so the outermost
        // hang a little below level. The tips turn 9 degrees further outwards, and the middle
        // tail, which has no outer side, turns to the right.
        float side = float(i - 4);
        Point to = directionAt(-90 + side * 27), curled = directionAt(-90 + side * 27 + (i < 4 ? -9.0f : 9.0f));
        Point middle{0, 0.1f}, bend{to.x * 0.4f + side * 0.05f, to.y * 0.2f + 0.4f};
        Point wide = middle + to * 0.58f, end = middle + curled * 0.95f;
        // The two curves meet at `wide`, where both are 0.15 thick. The second runs out to nothing
        // at the tip.
        Shape tail =
            either(curve({0, 0.6f}, bend, wide, 0.06f, 0.15f), curve(wide, middle + to * 0.82f, end, 0.15f, 0));
        art.layer(art.empty()
                      .paint(tail, shaded("ffa45a", "c8501c", -0.6f, 0.8f))
                      .paint(both(tail, moved(disc(0.32f), end.x, end.y)),
                             [=](Point p) {
                                 // This is 0 at the tip and 1 at the edge of the disc. Pixels on
                                 // that edge can lie slightly outside it, hence the limit of 1 in
                                 // the mix.
                                 float out = std::hypot(p.x - end.x, p.y - end.y) / 0.32f;
                                 return mix(Tone("4aa8ff"), Tone("e8fbff"), std::min(1.0f, out));
                             }),
                  0.03f);
    }
    return art;
}

// Each shows what hatches from it: hills, the moon, the sea.
Shape eggshell() {
    // A circle makes the lower end and a taller ellipse, cut off below y = 0.24, the upper one.
    // Both are 0.56 wide to each side at that height, so the outline has no kink. The egg spans
    // -0.74 to 0.8.
    return either(moved(disc(0.56f, 0.56f), 0, 0.24f),
                  both(moved(disc(0.56f, 0.98f), 0, 0.24f), moved(box(1, 1, 0), 0, -0.76f)));
}
Shape glint() { return moved(disc(0.09f, 0.15f), -0.28f, -0.22f, 25); }
Art hillEgg() {
    Art art(fine);
    art.paint(eggshell(), skin("e8c890"));
    // The types are written out because a tuple left to find them itself would hold a plain const
    // char* instead of a Tone.
    for (auto [x, high, tone] : {std::tuple<float, float, Tone>{-0.24f, 0.02f, "7aa86a"}, {0.3f, 0.1f, "5a8a5a"}})
        art.paint(both(eggshell(), polygon({x - 0.6f, 0.9f, x, high, x + 0.6f, 0.9f})), tone);
    return art.paint(moved(disc(0.1f), 0.14f, -0.26f), "e8542c").paint(glint(), "ffffffa0");
}
Art moonEgg() {
    Art art(fine);
    art.paint(eggshell(), shaded("d8d0ff", "5a4ab0", -0.7f, 0.8f, -15))
        .paint(without(moved(disc(0.28f), 0.04f, 0.12f), moved(disc(0.25f), 0.16f, 0.04f)), "fff4c0");
    for (auto [x, y] : {std::pair{0.26f, -0.2f}, {-0.26f, 0.46f}, {0.34f, 0.42f}})
        art.paint(moved(star(4, 0.09f, 0.03f), x, y), "fff8d8");
    return art.paint(glint(), "ffffffa0");
}
Art seaEgg() {
    Art art(fine);
    art.paint(eggshell(), shaded("ffe890", "e8962a", -0.7f, 0.3f, -15));
    // Rows are painted from top to bottom, so each covers the lower part of the one above and
    // leaves arcs like waves. Every second row is shifted by half a step, 0.15.
    for (int row = 0; row < 3; row++)
        for (int i = -3; i <= 3; i++) {
            Point at{(float(i) + (row % 2 ? 0.5f : 0)) * 0.3f, 0.34f + float(row) * 0.18f};
            for (auto [size, tone] :
                 {std::pair<float, Tone>{0.17f, "f4fcff"}, {0.135f, "3a9ad8"}, {0.08f, "f4fcff"}, {0.05f, "24609a"}})
                art.paint(both(eggshell(), moved(disc(size), at.x, at.y)), tone);
        }
    return art.paint(glint(), "ffffffc0");
}
// The upper half of its shell leans on the lower one.
Art hatched(const Art& egg) {
    // A zigzag along the top and the picture's outer edges below. The corners at x = -1 and 1 lie
    // outside the egg, so the crack always runs right through it.
    Shape lower = polygon({-1,   1,     -1,    0.2f,  -0.56f, 0.02f, -0.36f, 0.2f, -0.16f, 0.04f, 0.04f,
                           0.2f, 0.24f, 0.04f, 0.42f, 0.18f,  0.56f, 0.02f,  1,    0.2f,   1,     1});
    // Both halves start as copies of the whole egg, as cut changes a picture in place. The same
    // outline cuts both, once turned inside out, so the edges of the crack match.
    Art above = egg, below = egg;
    above.cut(without(box(1, 1, 0), lower));
    below.cut(lower);
    Art art(egg.height());
    art.picture(above, {.x = 0.24f, .y = 0.16f, .size = 0.9f, .turn = 46});
    // The bright inside reaches from y = -0.04 to 0.36. It lies over the leaning half and under
    // the lower one, so it shows only above the crack.
    art.layer(art.empty().paint(moved(disc(0.5f, 0.2f), 0, 0.16f), shaded("ffd060", "fffdf0", 0, 0.3f)));
    return art.layer(below);
}
}  // namespace

// Stores functions, not pictures: nothing is drawn until an entry is called. The lambdas fix the
// colour for those animals that share one function.
void animals(Pictures& all) {
    all.emplace_back("Moth", moth);
    all.emplace_back("Bat", bat);
    all.emplace_back("Spider", commonSpider);
    all.emplace_back("Scorpion", [] { return scorpion("f0cc84"); });
    all.emplace_back("QueenSpider", queenSpider);
    all.emplace_back("RedScorpion", [] { return scorpion("e0402a"); });
    all.emplace_back("Turtle", turtle);
    all.emplace_back("Snake", snake);
    all.emplace_back("Crane", crane);
    all.emplace_back("Peacock", peacock);
    all.emplace_back("🐉", dragon);
    all.emplace_back("SleepingBeast", sleepingBeast);
    all.emplace_back("NineTails", nineTails);
    for (auto [name, egg] : {std::pair{"🥚", &hillEgg}, {"🪺", &moonEgg}, {"🐣", &seaEgg}}) {
        all.emplace_back(name, egg);
        // The lambda keeps its own copy of the function pointer, as the loop variable is gone when
        // it runs. It then draws the whole egg anew before breaking it.
        all.emplace_back(std::string("Open") + name, [egg = egg] { return hatched(egg()); });
    }
}
