// What grows, what one eats, and what lies on the ground.
#include <algorithm>
#include <array>
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
constexpr Material greens = materials::leaf;

Art mapleLeaf() {
    // Some points lie 0.1 beyond the middle line, so this half and its mirror image overlap and no
    // gap shows between them.
    Shape half = polygon({0,    -0.84f, 0.16f, -0.46f, 0.4f,  -0.6f, 0.36f, -0.22f, 0.8f,  -0.3f,
                          0.6f, 0.02f,  0.76f, 0.2f,   0.24f, 0.4f,  0.1f,  0.36f,  -0.1f, 0.4f});
    Art art(fine);
    // The stalk comes first, so that the blade covers its upper end; the veins go on top of both.
    art.paint(curve({0, 0.3f}, {0, 0.6f}, {0.14f, 0.82f}, 0.045f), "a83a20")
        .paint(pair(half), shaded("ff9a4a", "d0381c", -0.8f, 0.5f));
    return art.paint(either(line({0, -0.6f}, {0, 0.4f}, 0.022f), pair(line({0, 0.3f}, {0.52f, -0.16f}, 0.018f))),
                     "a02a14a0");
}

// Takes the material as a parameter, because the brown and the green leaf differ in nothing else.
// The veins are mixed from its dark tone, so they suit either.
Art fallen(Material green) {
    Shape blade = lens(0.9f, 0.5f);
    Art art(fine);
    art.paint(blade, shaded(green))
        .paint(either(line({0, -0.6f}, {0, 0.84f}, 0.03f, 0.045f), pair(line({0, 0.2f}, {0.24f, -0.06f}, 0.02f))),
               mix(green.dark, bark, 0.3f));
    // The leaf is painted upright and turned as a finished picture, which turns its shading and
    // veins along with it.
    return Art(fine).picture(art, {.turn = 40});
}

Art sprout() {
    // From back to front: the mound, whose top is at 0.62 - 0.2 = 0.42, then the stalk, which
    // starts lower, at 0.56, and so stands in the soil rather than on its edge, then the leaves.
    return Art(fine)
        .paint(moved(disc(0.6f, 0.2f), 0, 0.62f), shaded("a87848", "5e3a20", 0.4f, 0.84f))
        .paint(line({0, 0.56f}, {0, -0.14f}, 0.06f), shaded(greens))
        .paint(pair(curve({0.02f, -0.06f}, {0.3f, -0.7f}, {0.7f, -0.46f}, 0.05f, 0.2f)), shaded(greens, -0.7f, 0.2f));
}

// Reeds with their brown heads.
Art reeds() {
    Art art(fine);
    // For each reed the x of its foot, the x of its tip and the y of its tip; y grows downwards.
    // The head's ends are multiples of the tip's x, so it leans as far as its stalk does: at 0.56
    // it runs from 0.48 to 0.73, at 0.1 just from 0.09 to 0.13.
    for (auto [foot, top, high] : {std::array{-0.1f, -0.5f, -0.4f}, {0.0f, 0.1f, -0.66f}, {0.1f, 0.56f, -0.3f}})
        art.paint(curve({foot, 0.84f}, {foot, 0}, {top, high}, 0.035f), shaded("b8c060", "5a7a34", -0.6f, 0.8f))
            .paint(curve({top * 0.86f, high + 0.14f}, {top, high}, {top * 1.3f, high - 0.12f}, 0.09f, 0.04f),
                   shaded("f0c878", "b07a34", high - 0.2f, high + 0.2f));
    // All three points of a blade are multiples of `side`, hence the blades start close together
    // at the ground and spread as they rise. They are painted last and cover the feet of the
    // reeds.
    for (float side : {-0.7f, -0.34f, 0.3f, 0.74f})
        art.paint(curve({side * 0.2f, 0.84f}, {side * 0.4f, 0.3f}, {side, 0.14f}, 0.06f, 0.01f),
                  shaded("a8c860", "4a7a34", 0, 0.8f));
    return art;
}

// Poplars of the desert stand for a thousand years after their death.
Art deadTree() {
    // Trunk and branches are joined into one shape before they are painted. One gradient then runs
    // over all of them, and no seam shows where a branch leaves the trunk.
    return Art(fine).paint(either(curve({0.04f, 0.7f}, {-0.2f, 0.2f}, {0.06f, -0.34f}, 0.15f, 0.07f),
                                  curve({0.04f, -0.3f}, {0.06f, -0.6f}, {0.3f, -0.8f}, 0.07f, 0.02f),
                                  either(curve({-0.06f, 0.2f}, {-0.4f, 0}, {-0.56f, -0.5f}, 0.08f, 0.02f),
                                         curve({0, 0}, {0.4f, -0.04f}, {0.6f, -0.4f}, 0.07f, 0.02f),
                                         line({-0.42f, -0.16f}, {-0.76f, -0.26f}, 0.035f, 0.015f),
                                         line({0.04f, -0.4f}, {-0.22f, -0.76f}, 0.045f, 0.015f))),
                           shaded("d8b088", "7a4e34", -0.8f, 0.9f));
}

Art rock() {
    // The bright and the dark face are cut to this outline with `both`, so their own polygons may
    // reach beyond it, as the bright one does with -0.7 above the rock's top at -0.6. Whoever
    // changes the outline needn't touch the faces as long as they still reach over it.
    Shape whole = polygon({-0.84f, 0.5f, -0.7f, -0.1f, -0.3f, -0.52f, 0.24f, -0.6f, 0.7f, -0.16f, 0.86f, 0.5f, 0.5f,
                           0.62f, -0.6f, 0.62f});
    return Art(fine)
        .paint(whole, shaded("c0c4cc", "6a6e7c", -0.6f, 0.7f))
        .paint(both(whole, polygon({-0.3f, -0.7f, 0.24f, -0.7f, 0.06f, -0.2f, -0.4f, 0.04f, -0.9f, 0.1f})), "dce0e8")
        .paint(both(whole, polygon({0.3f, -0.1f, 0.9f, -0.3f, 0.9f, 0.7f, 0.44f, 0.7f})), "565a6a");
}

Art logOfWood() {
    // The order matters: bark, its furrows, then the sawn end, which hides the rounded left end of
    // the trunk, and at last the ring on it.
    return Art(fine)
        .paint(line({-0.5f, 0.2f}, {0.5f, -0.1f}, 0.33f), shaded("a87850", "5a3620", -0.4f, 0.5f))
        .paint(either(line({-0.1f, 0}, {0.3f, -0.12f}, 0.02f), line({0, 0.24f}, {0.5f, 0.1f}, 0.02f)), "4a2c18")
        .paint(moved(disc(0.26f, 0.34f), -0.54f, 0.2f), shaded("f0cc98", "c89a60", -0.1f, 0.5f))
        .paint(moved(ring(disc(0.15f, 0.2f), 0.035f), -0.54f, 0.2f), "a87040");
}

Art bone() {
    // Two knobs whose middles are 0.13 from the axis but whose radius is 0.17, so they overlap and
    // look like one end of a bone. The shaft reaches from -0.6 to 0.6, right to the middles of
    // both ends.
    Shape end = pair(disc(0.17f), 0.13f, 0);
    return Art(fine).picture(Art(fine).paint(either(moved(end, 0, -0.6f), moved(end, 0, 0.6f), box(0.13f, 0.6f, 0)),
                                             shaded("ffffff", "c8c0b0")),
                             {.turn = 45});
}

// A stone with a name, below a small roof.
Art gravestone() {
    // Built from the ground up: the slab ends at 0.6 and the base begins at 0.57, so they overlap,
    // and the roof then hides the slab's upper edge.
    return Art(fine)
        .paint(moved(box(0.7f, 0.13f, 0.03f), 0, 0.7f), shaded("8a8c98", "4e505c", 0.5f, 0.84f))
        .paint(moved(box(0.44f, 0.6f, 0.04f), 0, 0), shaded("b0b4c0", "6a6e7c", -0.6f, 0.6f))
        .paint(polygon({-0.72f, -0.42f, -0.3f, -0.84f, 0.3f, -0.84f, 0.72f, -0.42f}),
               shaded("7a8090", "4a4e5c", -0.84f, -0.4f))
        .paint(either(line({0, -0.24f}, {0, 0.42f}, 0.035f), line({-0.16f, -0.1f}, {0.16f, -0.1f}, 0.035f),
                      line({-0.16f, 0.16f}, {0.16f, 0.16f}, 0.035f)),
               "3c3e4a");
}

// The mushroom of long life, which pets love.
Art lingzhi() {
    // The whole cap is painted in a pale tone first. The red disc on it is smaller, 0.6 by 0.28 in
    // place of 0.74 by 0.4, and what it leaves uncovered is the pale rim.
    Shape cap = either(moved(disc(0.74f, 0.4f), 0, -0.24f), pair(disc(0.24f, 0.2f), 0.58f, -0.06f));
    return Art(fine)
        .paint(curve({0.06f, 0}, {0.16f, 0.5f}, {-0.16f, 0.74f}, 0.13f, 0.17f), shaded("b0603a", "5e2a1c", 0, 0.8f))
        .paint(cap, "fff0d0")
        .paint(moved(disc(0.6f, 0.28f), 0, -0.28f), shaded("e07a48", "a03a24", -0.6f, 0.1f))
        .paint(moved(ring(disc(0.4f, 0.17f), 0.05f), 0, -0.3f), "ffc080")
        .paint(moved(disc(0.16f, 0.07f), 0, -0.32f), "ffc080");
}

// Ginseng of a thousand years looks like a child.
Art ginseng() {
    // Body, arms and legs are one shape, so the gradient runs through them without a break. The
    // body's top is at 0.06 - 0.42 = -0.36 and the stem starts at -0.3; the root has to be painted
    // after the stem to cover its end.
    Shape root = either(moved(disc(0.34f, 0.42f), 0, 0.06f),
                        pair(curve({0.2f, -0.04f}, {0.56f, 0}, {0.66f, 0.36f}, 0.12f, 0.02f)),
                        pair(curve({0.12f, 0.3f}, {0.3f, 0.6f}, {0.22f, 0.84f}, 0.17f, 0.02f)));
    return Art(fine)
        .paint(line({0, -0.3f}, {0, -0.6f}, 0.045f), greens.dark)
        .paint(pair(curve({0, -0.4f}, {0.3f, -0.7f}, {0.6f, -0.44f}, 0.06f, 0.13f)), shaded(greens, -0.7f, -0.2f))
        .paint(either(moved(disc(0.13f), 0, -0.7f), pair(disc(0.1f), 0.17f, -0.62f)), "e8402c")
        .paint(root, shaded("fff0c8", "d8a058", -0.3f, 0.8f))
        .paint(pair(moved(disc(0.045f, 0.065f), 0.12f, 0)), ink)
        .paint(curve({-0.08f, 0.14f}, {0, 0.22f}, {0.08f, 0.14f}, 0.025f), "a83c34");
}

// A snake guards the tree that it grows on, and its stalk looks like one.
Art snakeFruit() {
    // The snake consists of three curves. Each starts where the one before ends and with the same
    // width there, 0.09, so no step shows at the joints. Its eye is painted after it.
    return Art(fine)
        .paint(moved(disc(0.66f, 0.62f), 0, 0.2f), shaded("d8a0ff", "5a2a9a", -0.4f, 0.8f))
        .paint(moved(disc(0.1f, 0.18f), -0.4f, 0, 20), "ffffffa0")
        .paint(either(curve({-0.5f, 0.44f}, {0.3f, 0.6f}, {0.4f, 0.1f}, 0.07f, 0.09f),
                      curve({0.4f, 0.1f}, {0.4f, -0.36f}, {0, -0.36f}, 0.09f),
                      curve({0, -0.36f}, {-0.3f, -0.4f}, {-0.12f, -0.7f}, 0.09f, 0.12f)),
               shaded("a8e068", "3a8034", -0.8f, 0.5f))
        .paint(moved(disc(0.045f), -0.06f, -0.7f), ink);
}

Art chickenLeg() {
    // The bone comes first and the meat covers its lower end. The two knobs mirror each other
    // across the diagonal on which the leg lies.
    return Art(fine)
        .paint(either(line({0.2f, -0.2f}, {0.6f, -0.6f}, 0.1f), moved(disc(0.14f), 0.74f, -0.58f),
                      moved(disc(0.14f), 0.58f, -0.74f)),
               shaded("ffffff", "e0d4c4", -0.8f, 0))
        .paint(
            either(moved(disc(0.56f, 0.48f), -0.28f, 0.28f, -45), line({-0.1f, 0.1f}, {0.34f, -0.34f}, 0.34f, 0.13f)),
            shaded("e8a058", "984a1c", -0.4f, 0.8f))
        .paint(moved(disc(0.22f, 0.08f), -0.44f, 0.06f, -45), "ffdca0b0");
}

Art soup() {
    // The steam starts at -0.2, just where the rim of the bowl has its highest point.
    return Art(fine)
        .paint(either(curve({-0.24f, -0.2f}, {-0.4f, -0.44f}, {-0.2f, -0.74f}, 0.05f, 0.02f),
                      curve({0.2f, -0.2f}, {0.04f, -0.44f}, {0.24f, -0.74f}, 0.05f, 0.02f)),
               "f0ecf4")
        .paint(both(moved(disc(0.8f, 0.76f), 0, 0), moved(box(1, 0.5f, 0), 0, 0.5f)),
               shaded("6ab0f0", "24487e", 0, 0.8f))
        .paint(moved(box(0.32f, 0.08f, 0.03f), 0, 0.76f), "3a6aa8")
        .paint(moved(disc(0.84f, 0.24f), 0, 0.04f), "e8f4ff")
        .paint(moved(disc(0.7f, 0.16f), 0, 0.04f), shaded("ffc860", "e08a30", -0.1f, 0.2f))
        .paint(either(moved(disc(0.1f, 0.05f), -0.24f, 0.02f), moved(disc(0.08f, 0.04f), 0.3f, 0.07f)), "5aa84a")
        .paint(moved(disc(0.12f, 0.055f), 0.06f, 0.06f), "e8583a");
}

Art melon() {
    Art art(fine);
    // The stalk is painted before the fruit, which hides its lower end.
    art.paint(curve({0, -0.6f}, {0.02f, -0.84f}, {0.26f, -0.78f}, 0.05f), "6a8a34")
        .paint(moved(disc(0.78f, 0.7f), 0, 0.1f), shaded("a8e06a", "3f9a3a", -0.6f, 0.8f));
    // Narrower ellipses of about the fruit's height look like stripes that run from pole to pole
    // on a ball. They are cut to the fruit while both still have their middle at the origin, and
    // then moved together.
    for (float wide : {0.6f, 0.28f})
        art.paint(moved(both(disc(0.78f, 0.7f), ring(disc(wide, 0.72f), 0.09f)), 0, 0.1f), "1f5a26");
    return art.paint(moved(disc(0.18f, 0.09f), -0.34f, -0.26f, -30), "ffffffa0");
}

// The shadow moves over the moon, a quarter in two steps.
Art moonPhase(int phase) {
    // Where the shadow's border lies, as a part of the moon's half width: 1, 0.5, 0, -0.5 for
    // phases 0 to 3, and the same again from 4 on.
    float edge = 1 - 0.5f * float(phase % 4);
    // A shape is a function that is below zero inside, so `both` can join a disc and one written
    // on the spot. The disc has the radius of the moon that regalia.cpp paints.
    return Art(fine).emoji("🌕").paint(both(disc(0.86f),
                                           [=](Point p) {
                                               // The border is a flattened circle. With 0.8 under
                                               // the root it reaches x = 0.89 at phase 0, beyond
                                               // the disc's 0.86, so the new moon is covered
                                               // entirely. The maximum keeps the root from negative
                                               // numbers at the upper and lower ends.
                                               float border = edge * std::sqrt(std::max(0.0f, 0.8f - p.y * p.y));
                                               // While the moon waxes the shadow lies left of the
                                               // border, while it wanes on the right. At phase 1 it
                                               // covers x < 0.45 at half height and leaves a
                                               // crescent on the right; at phase 5 it covers x >
                                               // 0.45.
                                               return 0.3f * (phase < 4 ? p.x - border : border - p.x);
                                           }),
                                      "1e2440e0");
}
}  // namespace

// Nothing is painted here: the list gets functions, and they are called when somebody wants the
// picture. Those that need an argument are wrapped in a lambda.
void nature(Pictures& all) {
    all.emplace_back("🍁", mapleLeaf);
    all.emplace_back("🍂", [] { return fallen({"f0b060", "a85a24"}); });
    all.emplace_back("🍃", [] { return fallen({"c8f088", "4a9a3a"}); });
    all.emplace_back("🌱", sprout);
    all.emplace_back("🌾", reeds);
    all.emplace_back("DeadTree", deadTree);
    all.emplace_back("🪨", rock);
    all.emplace_back("🪵", logOfWood);
    all.emplace_back("🦴", bone);
    all.emplace_back("🪦", gravestone);
    all.emplace_back("🍄", lingzhi);
    all.emplace_back("Ginseng", ginseng);
    all.emplace_back("SnakeFruit", snakeFruit);
    all.emplace_back("🍗", chickenLeg);
    all.emplace_back("🍲", soup);
    all.emplace_back("🍉", melon);
    int phase = 0;
    // `now` takes its number when the lambda is made. A reference to `phase` would no longer be
    // valid when the picture is painted.
    for (auto name : {"🌑", "🌒", "🌓", "🌔"}) all.emplace_back(name, [now = phase++] { return moonPhase(now); });
    // Phase 4 is left out, since the full moon is a picture of its own, on which the others are
    // painted.
    phase = 5;
    for (auto name : {"🌖", "🌗", "🌘"}) all.emplace_back(name, [now = phase++] { return moonPhase(now); });
}
