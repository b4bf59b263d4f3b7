// Money, gems, and all that they are kept in, opened with or exchanged for.
#include <algorithm>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// Round as the sky, with a square hole as the earth.
Art coin() {
    // The sign is a small cross above the hole, between the inner frame, which ends at 0.32, and
    // the outer ring, which begins at 0.72. It is drawn once and repeated four times around the
    // middle.
    Shape hole = box(0.2f, 0.2f, 0.03f), sign = line({-0.09f, -0.54f}, {0.09f, -0.54f}, 0.03f);
    // Each golden or bronze part leaves the hole out, so one sees through it. Another layer over
    // the middle would have to do the same.
    return Art(fine)
        .paint(without(disc(0.85f), hole), shaded(bronze))
        .paint(ring(disc(0.85f), 0.13f), shaded(gold))
        .paint(without(box(0.32f, 0.32f, 0.05f), hole), shaded(gold, -0.3f, 0.4f))
        .paint(around(either(sign, line({0, -0.64f}, {0, -0.44f}, 0.03f)), 4), "9a5a18");
}

Art coins() {
    Art art(fine);
    // The upper coin is last, and lies on the two others. They are fetched by the name under which
    // treasures() lists coin(), so they change along with it.
    for (auto [x, y] : {std::pair{-0.36f, 0.3f}, {0.36f, 0.3f}, {0.0f, -0.26f}})
        art.layer(art.empty().emoji("🪙", {.x = x, .y = y, .size = 0.56f}));
    return art;
}

// A shoe with a dome in its middle.
Art ingot(Material metal) {
    // An oval, from which a wider one is taken that lies higher. What is left is a boat with
    // raised ends, which in the middle reaches from y 0.02 to 0.72.
    Shape hull = without(moved(disc(0.87f, 0.84f), 0, -0.12f), moved(disc(1.1f, 0.6f), 0, -0.58f));
    // The dome is first, as the hull hides its lower part. The pale lip is a ring of the same wide
    // oval, moved down by its own thickness of 0.12, so it lies just inside the upper edge of the
    // hull, from 0.02 to 0.14 in the middle.
    return Art(fine)
        .paint(moved(disc(0.45f, 0.42f), 0, -0.12f), shaded(metal, -0.6f, 0.3f))
        .paint(moved(disc(0.14f, 0.08f), -0.16f, -0.34f, -30), "ffffffc0")
        .paint(hull, shaded(metal, -0.3f, 0.76f))
        .paint(both(hull, ring(moved(disc(1.1f, 0.6f), 0, -0.46f), 0.12f)), mix(metal.light, white, 0.6f))
        .paint(moved(disc(0.26f, 0.06f), -0.2f, 0.48f, 8), "ffffff70");
}

// Ingots on one another, each row on the gaps of the one below it.
Art heap(int rows, float size) {
    Art art(fine);
    // Row 0 is the lowest and has as many ingots as there are rows; each further row has one less
    // and is centred, which shifts it by half a step. For heap(2, 0.54) there are two at x -0.39
    // and 0.39, y 0.45, and one at x 0, y 0.02. The 0.72 is how far an ingot reaches below its
    // middle, so the heap stands at 0.84 whatever its size. With no rows the picture stays empty.
    for (int row = 0; row < rows; row++)
        for (int i = 0; i < rows - row; i++)
            art.layer(art.empty().emoji("Ingot", {.x = (float(i) - float(rows - row - 1) / 2) * size * 1.45f,
                                                  .y = 0.84f - size * (0.72f + 0.8f * float(row)),
                                                  .size = size}),
                      0.03f);
    return art;
}

Art bowl() {
    // The lower part of an oval, cut off at y -0.06. The golden rim, from -0.12 to 0.04, covers
    // the cut.
    Shape body = both(moved(disc(0.78f, 0.8f), 0, -0.06f), moved(box(1, 0.5f, 0), 0, 0.44f));
    // The heap is behind the bowl: its foot comes down to 0.84 * 0.92 - 0.52 = 0.25, well below
    // the rim, so that the treasure seems to lie inside. A smaller or higher heap could float
    // above it.
    return Art(fine)
        .picture(heap(3, 0.4f), {.y = -0.52f, .size = 0.92f})
        .paint(moved(box(0.34f, 0.12f, 0.05f), 0, 0.74f), shaded(gold, 0.6f, 0.9f))
        .paint(body, shaded("5ac0b0", "1e6a6a", -0.1f, 0.8f))
        .paint(moved(box(0.84f, 0.08f, 0.07f), 0, -0.04f), shaded(gold, -0.12f, 0.06f));
}

Art barrow(const Art& load) {
    Shape tray = polygon({-0.84f, 0.02f, 0.6f, 0.02f, 0.44f, 0.44f, -0.62f, 0.44f});
    // The load comes first, and its foot vanishes behind the tray. A heap that stands at 0.84 ends
    // at 0.84 * 0.8 - 0.34 = 0.33 here, between the tray's edges at 0.02 and 0.44; other loads
    // should end there, too.
    return Art(fine)
        .picture(load, {.x = -0.12f, .y = -0.34f, .size = 0.8f})
        .paint(either(line({0.3f, 0.16f}, {0.82f, -0.1f}, 0.06f), line({0.4f, 0.4f}, {0.5f, 0.8f}, 0.06f)),
               shaded(wood))
        .paint(tray, shaded(wood, 0, 0.5f))
        .paint(line({-0.78f, 0.06f}, {0.56f, 0.06f}, 0.05f), wood.light)
        .layer(Art(fine)
                   .paint(moved(disc(0.27f), -0.36f, 0.56f), shaded(wood, 0.3f, 0.9f))
                   .paint(moved(around(line({0, 0}, {0, -0.18f}, 0.025f), 8), -0.36f, 0.56f), gold.light)
                   .paint(moved(disc(0.07f), -0.36f, 0.56f), shaded(gold, 0.5f, 0.64f)),
               0.04f);
}

// The sign is the name of a picture, by default the coin; the purse for ingots passes another one.
// Ruffle and bag are separate shapes with their own shading, and the golden cord at y -0.36 hides
// where they meet.
Art purse(Material cloth, std::string_view sign = "🪙") {
    return Art(fine)
        .paint(polygon({-0.46f, -0.8f, -0.2f, -0.66f, 0, -0.84f, 0.2f, -0.66f, 0.46f, -0.8f, 0.24f, -0.34f, -0.24f,
                        -0.34f}),
               shaded(cloth, -0.9f, -0.2f))
        .paint(
            either(moved(disc(0.72f, 0.55f), 0, 0.3f), polygon({-0.2f, -0.4f, 0.2f, -0.4f, 0.56f, 0.1f, -0.56f, 0.1f})),
            shaded(cloth, -0.5f, 1))
        .paint(either(line({-0.26f, -0.36f}, {0.26f, -0.36f}, 0.08f),
                      curve({0.26f, -0.36f}, {0.62f, -0.34f}, {0.52f, 0}, 0.06f)),
               shaded(gold, -0.46f, 0))
        .emoji(sign, {.x = -0.02f, .y = 0.32f, .size = 0.46f});
}

// Red lacquer with a golden bow.
Art gift() {
    // The loops are at the back, so the lid covers their lower parts, and the knot on top covers
    // the place where they meet.
    Shape loop = ring(disc(0.26f, 0.17f), 0.11f);
    // The ribbon is painted twice, on the box and on the lid, as the lid would hide the first
    // piece. Both have a half width of 0.13 and so look like one; the lid's piece is lighter, as
    // it lies further up.
    return Art(fine)
        .paint(pair(loop, 0.24f, -0.58f, -24), shaded(gold, -0.8f, -0.3f))
        .paint(moved(box(0.68f, 0.5f, 0.06f), 0, 0.34f), shaded("f0523a", "8a1c18", -0.1f, 0.8f))
        .paint(pair(polygon({0.66f, 0.82f, 0.4f, 0.82f, 0.66f, 0.56f})), shaded(gold, 0.5f, 0.9f))
        .paint(moved(box(0.13f, 0.5f, 0), 0, 0.34f), shaded(gold, -0.2f, 1))
        .paint(moved(box(0.8f, 0.2f, 0.07f), 0, -0.22f), shaded(lacquer, -0.42f, 0.1f))
        .paint(moved(box(0.13f, 0.2f, 0), 0, -0.22f), shaded("fff6c0", "f0b840", -0.42f, 0))
        .paint(moved(disc(0.13f), 0, -0.48f), shaded(gold, -0.6f, -0.3f));
}

Art crate() {  // seen from slightly above
    // The top narrows from 0.84 in front to 0.62 at the back. Its two joints narrow in the same
    // measure, from x 0.27 to 0.204, or the boards would seem to bend.
    return Art(fine)
        .paint(polygon({-0.62f, -0.74f, 0.62f, -0.74f, 0.84f, -0.3f, -0.84f, -0.3f}),
               shaded("ffd898", "e0a460", -0.74f, -0.3f))
        .paint(pair(line({0.204f, -0.71f}, {0.27f, -0.3f}, 0.02f)), "a06a34")
        .paint(moved(box(0.84f, 0.54f, 0.04f), 0, 0.26f), shaded("d89858", "94602e", -0.3f, 0.8f))
        .paint(moved(box(0.64f, 0.36f, 0.03f), 0, 0.26f), shaded("a87038", "7a4a24", -0.1f, 0.6f))
        .paint(either(line({-0.6f, 0.14f}, {0.6f, 0.14f}, 0.02f), line({-0.6f, 0.38f}, {0.6f, 0.38f}, 0.02f)), "5a3416")
        .paint(moved(box(0.28f, 0.28f, 0.02f), 0, 0.26f, 45), shaded(lacquer, -0.1f, 0.6f))
        .paint(moved(box(0.11f, 0.11f, 0.01f), 0, 0.26f, 45), shaded(gold, 0.1f, 0.4f));
}

// The dark plate in its middle has room for a sign of what is inside.
Art chest(Material box_) {
    // The lid is the upper half of an oval, down to y 0.02, and the trunk begins at -0.02, so they
    // overlap a little. Both together are the outline to which the straps are cut.
    Shape lid = both(moved(disc(0.84f, 0.76f), 0, 0.02f), moved(box(1, 0.42f, 0), 0, -0.4f)),
          trunk = moved(box(0.8f, 0.4f, 0.06f), 0, 0.38f), whole = either(lid, trunk);
    Art art(fine);
    // One material colours the whole chest: the joints and the plate are its dark tone mixed with
    // bark, so a new kind of chest needs no further colours.
    art.paint(trunk, shaded(box_, -0.4f, 0.8f)).paint(lid, shaded(box_, -0.8f, 0.3f));
    for (float y : {0.32f, 0.54f}) art.paint(line({-0.76f, y}, {0.76f, y}, 0.014f), mix(box_.dark, bark, 0.5f));
    // The straps come after the joints between the boards, and the golden band after the straps,
    // to hide the seam of lid and trunk. The plate has its middle at y 0.08 and a radius of 0.26;
    // signs that are put on it use these two numbers.
    return art.paint(both(whole, pair(box(0.08f, 1, 0), 0.5f)), shaded(gold))
        .paint(moved(box(0.84f, 0.07f, 0.04f), 0, 0), shaded(gold, -0.1f, 0.1f))
        .paint(moved(disc(0.34f), 0, 0.08f), shaded(gold, -0.3f, 0.4f))
        .paint(moved(disc(0.26f), 0, 0.08f), mix(box_.dark, bark, 0.6f));
}

// Its lid leans back, and what is inside shines.
Art openChest(Material box_) {
    // The lining has the same middle as the lid and is smaller by 0.13 both ways, which leaves an
    // even golden edge around it.
    Shape lid = both(moved(disc(0.82f, 0.76f), 0, -0.06f), moved(box(1, 0.5f, 0), 0, -0.4f)),
          lining = both(moved(disc(0.69f, 0.63f), 0, -0.06f), moved(box(1, 0.5f, 0), 0, -0.4f)),
          trunk = moved(box(0.8f, 0.36f, 0.06f), 0, 0.42f);
    Art art(fine);
    // From the back to the front. The glow is cut to the lining and reaches up to y -0.14; the
    // trunk, which begins at 0.06, covers its lower part, so the light seems to come from inside.
    art.paint(lid, shaded(gold, -0.8f, 0))
        .paint(lining, shaded(mix(box_.dark, bark, 0.6f), "ffd060", -0.65f, 0))
        .paint(both(lining, moved(disc(0.66f, 0.22f), 0, 0.08f)), shaded("fff0a0", "fffdf0", -0.14f, 0.04f))
        .paint(trunk, shaded(box_, -0.4f, 0.8f));
    for (float y : {0.36f, 0.57f}) art.paint(line({-0.76f, y}, {0.76f, y}, 0.014f), mix(box_.dark, bark, 0.5f));
    // Here the straps are cut to the trunk alone, since the lid shows its inside.
    return art.paint(both(trunk, pair(box(0.08f, 1, 0), 0.5f)), shaded(gold))
        .paint(moved(box(0.84f, 0.07f, 0.04f), 0, 0.1f), shaded(gold, 0, 0.2f))
        .paint(moved(box(0.12f, 0.14f, 0.04f), 0, 0.2f), shaded(gold, 0, 0.4f));
}

// Its bow is a coin, with a red tassel.
Art key(Material metal) {
    // The shaft lies on the diagonal, and the teeth leave it at a right angle: 0.18 to the right
    // and 0.18 up.
    Shape shaft = line({-0.2f, -0.2f}, {0.72f, 0.72f}, 0.08f),
          teeth = either(line({0.4f, 0.4f}, {0.58f, 0.22f}, 0.07f), line({0.62f, 0.62f}, {0.8f, 0.44f}, 0.07f));
    // The tassel and the shaft begin beneath the bow and are painted before it. The rounded end of
    // the shaft reaches to about -0.26, and the hole ends at -0.3, so nothing shows in the hole.
    return Art(fine)
        .paint(curve({-0.62f, -0.3f}, {-0.7f, 0.3f}, {-0.44f, 0.74f}, 0.06f, 0.1f), shaded(lacquer, -0.2f, 0.8f))
        .paint(either(shaft, teeth), shaded(metal, -0.4f, 0.9f))
        .paint(without(moved(disc(0.42f), -0.42f, -0.42f), moved(box(0.12f, 0.12f, 0.02f), -0.42f, -0.42f)),
               shaded(metal, -0.9f, 0.1f))
        .paint(moved(ring(disc(0.42f), 0.08f), -0.42f, -0.42f), mix(metal.light, white, 0.4f));
}

Art lock(bool open) {
    // A ring runs along the whole outline of the halved oval, also along its flat cut. The legs
    // stand at x 0.27 to 0.42, just where the arch ends.
    Shape shackle = either(ring(both(moved(disc(0.42f, 0.48f), 0, -0.28f), moved(box(1, 0.5f, 0), 0, -0.5f)), 0.15f),
                           pair(line({0.345f, -0.1f}, {0.345f, 0.1f}, 0.075f)));
    // Takes away the bar that the ring has left across the bottom, between the legs.
    shackle = without(shackle, moved(box(0.26f, 0.3f, 0), 0, 0));
    if (open) shackle = without(shackle, moved(box(0.4f, 0.3f, 0), -0.4f, 0.1f));  // its left end hangs free
    // The shackle comes before the body, which begins at y 0 and hides its ends. When open, it is
    // lifted and turned by 14 degrees: its right leg still ends behind the body, its shortened
    // left one above it.
    return Art(fine)
        .paint(open ? moved(shackle, 0.14f, -0.06f, 14) : shackle, shaded("c8d4e0", "6a7684", -0.8f, 0.1f))
        .paint(moved(box(0.84f, 0.4f, 0.07f), 0, 0.4f), shaded(gold, 0, 0.9f))
        .paint(pair(moved(box(0.08f, 0.4f, 0), 0.6f, 0.4f)), "fff8d0")
        .paint(moved(box(0.36f, 0.26f, 0.04f), 0, 0.4f), shaded("d89a28", "a8661a", 0.1f, 0.7f))
        .paint(either(moved(disc(0.09f), 0, 0.33f), line({0, 0.36f}, {0, 0.54f}, 0.04f)), ink);
}

// A round plate on a cord, for whom others look up to.
Art plaque(Material metal, Tone cord) {
    // Loop and tails of the cord are one shape, and the disc covers their inner ends. The middle
    // is left free for a number or a sign, which the callers add.
    return Art(fine)
        .paint(either(moved(ring(disc(0.16f), 0.08f), 0, -0.7f),
                      polygon({-0.1f, 0.5f, 0.1f, 0.5f, 0.32f, 0.86f, 0, 0.74f, -0.32f, 0.86f})),
               shaded(cord, mix(cord, bark, 0.3f), -0.8f, 0.9f))
        .paint(moved(disc(0.66f), 0, -0.02f), shaded(mix(metal.light, white, 0.5f), metal.light, -0.6f, 0.6f))
        .paint(moved(disc(0.53f), 0, -0.02f), shaded(metal, -0.6f, 0.6f));
}
Art placed(int place, Material metal, Tone cord) {  // with its number, in strokes of a brush
    Art art = plaque(metal, cord);
    // As many strokes as the place, centred at y -0.02 and 0.27 apart: for the third place they
    // are at -0.29, -0.02 and 0.25. The lowest one is longer, 0.33 to each side instead of 0.24;
    // for the first place that is the only one.
    for (int i = 0; i < place; i++) {
        float y = -0.02f + 0.27f * (float(i) - float(place - 1) / 2), wide = i == place - 1 ? 0.33f : 0.24f;
        art.paint(line({-wide, y + 0.02f}, {wide, y - 0.02f}, 0.065f, 0.085f), ink);
    }
    return art;
}

// What an office hands out to whom it trusts with arms.
Art order() {
    // A rounded board with a bulge on top, where the cord goes through. The hole is a dot of ink,
    // not an opening.
    Shape plate = either(moved(box(0.6f, 0.52f, 0.12f), 0, 0.12f), moved(disc(0.44f, 0.3f), 0, -0.38f));
    return Art(fine)
        .paint(either(moved(ring(disc(0.17f), 0.08f), 0, -0.7f), pair(line({0.12f, 0.6f}, {0.14f, 0.8f}, 0.06f))),
               "ff9a5a")
        .paint(plate, shaded(gold, -0.7f, 0.7f))
        .paint(moved(box(0.48f, 0.4f, 0.07f), 0, 0.13f), shaded(lacquer, -0.3f, 0.6f))
        .paint(moved(disc(0.08f), 0, -0.46f), ink)
        .layer(Art(fine).emoji("⚔️", {.y = 0.14f, .size = 0.4f}));
}

// A plaque for one turn of a game, with the sign of what it opens.
Art ticket(Material plate, Tone edge, const Art& sign) {
    // Two discs at the right corners, mirrored to the left, bite a notch out of each of the four
    // corners.
    Shape whole =
        without(box(0.84f, 0.54f, 0), pair(either(moved(disc(0.2f), 0.84f, -0.54f), moved(disc(0.2f), 0.84f, 0.54f))));
    Art art(fine);
    // The line inside the edge is the same outline at 0.86 of its size, so it has the notches,
    // too. The sign comes after it, and is turned together with the plate, so callers draw it
    // upright.
    art.paint(whole, shaded(plate, -0.5f, 0.5f)).paint(ring(moved(whole, 0, 0, 0, 0.86f), 0.05f), edge).layer(sign);
    return Art(fine).picture(art, {.size = 0.94f, .turn = -14});
}
Art wheelTicket() { return ticket({"fff0a0", "f4b838"}, "c02a20", Art(fine).emoji("🎡", {.size = 0.42f})); }
Art cardTicket() {
    // One outline for both cards. The front one is a layer, whose border parts it from the one
    // behind; its three pieces are turned by the same -6 degrees around the same place, and the
    // red field is smaller by 0.06, which leaves a golden frame.
    Shape card = box(0.26f, 0.36f, 0.07f);
    return ticket(
        river, "ffd060",
        Art(fine)
            .paint(moved(card, 0.18f, 0.02f, 16), shaded(paper, -0.4f, 0.4f))
            .layer(Art(fine)
                       .paint(moved(card, -0.12f, 0, -6), shaded(gold, -0.4f, 0.4f))
                       .paint(moved(box(0.2f, 0.3f, 0.04f), -0.12f, 0, -6), shaded("c8503c", "8a2a22", -0.3f, 0.3f))
                       .emoji("🏵️", {.x = -0.12f, .size = 0.2f, .turn = -6}),
                   0.04f));
}

// Broken open: there is crystal inside.
Art refineStone() {
    // This outline is used three times: for the crystal, for its dark edge, and to cut the cracks.
    Shape opening = polygon({-0.44f, 0.3f, -0.46f, -0.08f, -0.16f, -0.36f, 0.26f, -0.42f, 0.58f, -0.16f, 0.62f, 0.2f,
                             0.32f, 0.42f, -0.14f, 0.46f});
    // The six cracks are longer than the opening is wide, so that they reach its edge on each side
    // before they are cut. They start at (0.08, 0.02), where the star hides their crossing.
    return Art(fine)
        .paint(polygon({-0.84f, 0.44f, -0.78f, -0.1f, -0.42f, -0.54f, 0.2f, -0.66f, 0.66f, -0.4f, 0.86f, 0.16f, 0.7f,
                        0.6f, -0.5f, 0.66f}),
               shaded("c0c4cc", "5a5e70", -0.6f, 0.6f))
        .paint(opening, shaded("d8fcff", "3ab0d8", -0.4f, 0.4f))
        .paint(either(ring(opening, 0.05f),
                      both(opening, moved(around(line({0, 0}, {0, -1}, 0.025f), 6), 0.08f, 0.02f, 12))),
               "1c6a90")
        .paint(moved(star(4, 0.3f, 0.09f), 0.08f, 0.02f), white);
}

Art peach() {
    // An oval with a pointed cap, in one shape, so that the colour runs from the red tip to the
    // pale bottom without a seam. The crease starts at the tip and is cut to the fruit; the leaves
    // come last and lie in front.
    Shape fruit = either(moved(disc(0.68f, 0.6f), 0, 0.16f),
                         polygon({-0.52f, -0.24f, -0.2f, -0.56f, 0.02f, -0.86f, 0.2f, -0.56f, 0.52f, -0.24f}));
    return Art(fine)
        .paint(fruit, shaded("ff7a9a", "fff0c8", -0.8f, 0.7f))
        .paint(both(fruit, curve({0.04f, -0.8f}, {-0.24f, -0.2f}, {0.02f, 0.36f}, 0.03f, 0.015f)), "e04a78")
        .paint(moved(disc(0.09f, 0.17f), -0.42f, 0, 16), "ffffffb0")
        .paint(pair(moved(disc(0.4f, 0.14f), 0.42f, 0.68f, -14)), shaded(leaf, 0.5f, 0.84f))
        .paint(pair(line({0.16f, 0.72f}, {0.66f, 0.62f}, 0.015f)), "3a7a34");
}
// Each quality has its own colour, and one facet more than the one before.
Art gem(int quality) {
    // A light and a dark colour for each quality from 1 to 7. Another number would read beyond the
    // table, so a new quality needs a row here and a higher end in the loop of treasures().
    constexpr const char* colors[][2] = {{"ffffff", "9a948a"}, {"d4ffa0", "3f9a2a"}, {"b8ecff", "2270d0"},
                                         {"ecc4ff", "7a2ac8"}, {"fff0a0", "e8861a"}, {"ffb8a0", "c82420"},
                                         {"ffd0f4", "5a6aff"}};
    Color light = Tone(colors[quality - 1][0]), dark = Tone(colors[quality - 1][1]);
    int sides = quality + 3;
    std::vector<Point> outer, inner;
    for (int i = 0; i < sides; i++) {
        // A gem with an odd number of sides, or with four, has a corner on top; with 6, 8 or 10
        // sides it is turned by half a step and has an edge there. For six sides the first corner
        // is at -90 + 30 = -60 degrees.
        Point corner = directionAt(360.0f * i / sides - 90 + (sides % 2 || sides == 4 ? 0 : 180.0f / sides));
        outer.push_back({corner.x * 0.8f, corner.y * 0.8f});
        inner.push_back({corner.x * 0.46f, corner.y * 0.46f});
    }
    Art art(fine);
    for (int i = 0; i < sides; i++) {
        // After the last corner comes the first one again, which closes the ring of facets.
        int next = (i + 1) % sides;
        // How far down and how far right a facet lies decides how dark it is, as light comes from
        // the upper left. For quality 1, with its four sides, the shares of the dark colour are
        // 0.15 at the upper left, 0.35 at the upper right, 0.65 at the lower left and 0.85 at the
        // lower right. The height counts more than the side.
        float high = (outer[i].y + outer[next].y) / 1.6f, side = (outer[i].x + outer[next].x) / 4;
        art.paint(polygon({outer[i], outer[next], inner[next], inner[i]}),
                  mix(light, dark, std::clamp(0.5f + high / 2 + side / 2, 0.0f, 1.0f)));
    }
    // The flat middle joins the inner corners of the facets and has its own softer shading; the
    // glint lies on top.
    return art.paint(polygon(inner), shaded(mix(light, white, 0.5f), mix(light, dark, 0.5f), -0.5f, 0.5f))
        .paint(star(4, 0.26f, 0.05f), white);
}

// A gallery, and gold that shines in the rock.
Art goldMine() {
    // A box with an oval on top makes an arched opening, from y -0.16 to 0.62.
    Shape mouth = either(moved(box(0.34f, 0.28f, 0), 0, 0.34f), moved(disc(0.34f, 0.24f), 0, 0.08f));
    // The nuggets in the rock are a layer with a border, to stand out from the stone; those in the
    // dark mouth need none. The posts come later and cover the sides of the mouth, and the beam
    // covers its top and the ends of the posts.
    return Art(fine)
        .emoji("🪨")
        .layer(Art(fine).paint(scattered(disc(0.1f, 0.08f), {{-0.62f, 0.3f}, {0.64f, 0.12f}, {0.06f, -0.44f}}),
                               shaded(gold, -0.6f, 0.5f)),
               0.03f)
        .paint(mouth, "241a20")
        .paint(scattered(disc(0.15f, 0.12f), {{-0.16f, 0.5f}, {0.17f, 0.52f}, {0.01f, 0.32f}}),
               shaded(gold, 0.2f, 0.66f))
        .layer(Art(fine)
                   .paint(pair(line({0.38f, 0.6f}, {0.34f, -0.16f}, 0.075f)), shaded(newWood, -0.2f, 0.7f))
                   .paint(line({-0.5f, -0.22f}, {0.5f, -0.22f}, 0.09f), shaded(newWood, -0.34f, -0.06f)));
}
}  // namespace

void treasures(Pictures& all) {
    all.emplace_back("🪙", coin);
    all.emplace_back("Coins", coins);
    // Ingots in heaps, on chests and in purses are fetched by this name, not by calling ingot(),
    // so it must stay as it is there.
    all.emplace_back("Ingot", [] { return ingot(gold); });
    all.emplace_back("SilverIngot", [] { return ingot({"ffffff", "8a98b0"}); });
    all.emplace_back("Ingots", [] { return heap(2, 0.54f); });
    all.emplace_back("IngotHill", [] { return heap(4, 0.29f); });
    all.emplace_back("TreasureBowl", bowl);
    all.emplace_back("IngotBarrow", [] { return barrow(heap(2, 0.5f)); });
    all.emplace_back("CoinBarrow", [] { return barrow(coins()); });
    all.emplace_back("💰", [] { return purse(lacquer); });
    all.emplace_back("👛", [] { return purse(river); });
    all.emplace_back("👝", [] { return purse({"5ab04a", "24602e"}); });
    all.emplace_back("IngotPurse", [] { return purse(violet, "Ingot"); });
    all.emplace_back("GoldMine", goldMine);
    all.emplace_back("🎁", gift);
    all.emplace_back("📦", crate);
    // Two pictures for each material, closed and open. The first entry spells out its types, and
    // the others take them from it.
    for (auto [name, material] : {std::pair{"WoodChest", Material{"d09060", "7a4420"}},
                                  {"RedChest", lacquer},
                                  {"BlueChest", {"6ab0f0", "24487e"}},
                                  {"GoldChest", {"ffe07a", "c87a1a"}},
                                  {"JadeChest", {"7ae0b0", "1e7a54"}},
                                  {"VioletChest", violet}}) {
        // Name and material are copied into the function, since it outlives the loop in which they
        // exist; a reference would be left hanging.
        all.emplace_back(name, [=] { return chest(material); });
        // One of the two has to be a std::string, as two plain character pointers can't be added.
        all.emplace_back(std::string("Open") + name, [=] { return openChest(material); });
    }
    // The sign fills the dark plate: 0.08 and 0.26 are the plate's height and radius in chest().
    all.emplace_back("Chest", [] { return chest(violet).emoji("⭐", {.y = 0.08f, .size = 0.26f}); });  // of skills
    all.emplace_back("IngotChest", [] { return chest(lacquer).emoji("Ingot", {.y = 0.08f, .size = 0.26f}); });
    all.emplace_back("CoinChest", [] {
        return chest({"5ab04a", "24602e"}).emoji("🪙", {.y = 0.08f, .size = 0.26f});
    });
    all.emplace_back("🔑", [] { return key(bronze); });
    all.emplace_back("🗝️", [] { return key({"ffffff", "8a9cc0"}); });
    all.emplace_back("🔐", [] { return key({"c8ffe0", "2a9a6a"}); });
    all.emplace_back("🔒", [] { return lock(false); });
    all.emplace_back("🔓", [] { return lock(true); });
    all.emplace_back("🎖️", order);
    all.emplace_back("🏅", [] { return plaque(jade, "ffd060").emoji("🔥", {.y = -0.04f, .size = 0.46f}); });
    all.emplace_back("🥇", [] { return placed(1, gold, "f0402c"); });
    all.emplace_back("🥈", [] { return placed(2, {"f4f8ff", "9aaac0"}, "3a8ae0"); });
    all.emplace_back("🥉", [] { return placed(3, {"f4a878", "b05a30"}, "5ab04a"); });
    all.emplace_back("🎫", wheelTicket);
    all.emplace_back("🎟️", cardTicket);
    all.emplace_back("RefineStone", refineStone);
    all.emplace_back("🍑", peach);
    // The names go from Gem_1_Icon to Gem_7_Icon. The quality is copied into each function, so
    // that each draws its own gem and not that of the last turn.
    for (int quality = 1; quality <= 7; quality++)
        all.emplace_back("Gem_" + std::to_string(quality) + "_Icon", [=] { return gem(quality); });
}
