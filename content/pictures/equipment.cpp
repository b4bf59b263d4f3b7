// The six pieces of each set, in the set's colours and with its sign, and what they are made of and after.
#include <algorithm>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// One row of the table sets. equipment() calls the functions in pieces with the set itself, so a
// function such as coat() or glove() can serve several sets and differ only in colours and sign.
struct Set {
    int number;
    Material cloth, trim, metal;
    // Drawn around the origin and about 1 high each way; sign() brings it to its size and place.
    Shape (*sign)();
    Tone signColor;
    // The order is that of the positions 1 to 6 in the pictures' names, so moving a function here
    // gives its picture another name.
    Art (*pieces[6])(const Set&);  // weapon, head, hand, body, neck, feet
};

Shape leafSign() {
    return either(curve({0, 0.8f}, {-0.1f, 0}, {0, -0.9f}, 0.22f, 0.02f),
                  pair(curve({0.06f, 0.7f}, {0.6f, 0.5f}, {0.86f, -0.3f}, 0.2f, 0.02f)));
}
Shape flameSign() {
    return either(moved(disc(0.5f), 0, 0.36f), curve({-0.04f, 0.2f}, {0.4f, -0.3f}, {-0.1f, -1}, 0.42f, 0.02f));
}
Shape snowSign() { return around(line({0, 0}, {0, -0.9f}, 0.13f), 6); }

// Call it after the part that carries the sign, or that part will cover it. With size 0.28 a leaf
// that reaches up to -0.9 rises 0.252 above y.
void sign(Art& art, const Set& set, float x, float y, float size) {
    art.paint(moved(set.sign(), x, y, 0, size), set.signColor);
}

// They keep clear of the mark in the upper right corner of their cell.
Art weapon(const Art& drawn, float size, float aside) {
    // Equal steps to the left and downwards lead straight away from that corner: an aside of 0.28
    // puts the drawing at -0.28, 0.28.
    return Art(fine).picture(drawn, {.x = -aside, .y = aside, .size = size});
}
// The blade is given upright, with its tip near y -1.16 and its foot near -0.5, where the shaft
// begins; leaning() then tilts all parts alike.
Art onShaft(const Set& set, const Shape& blade) {
    // The blade is halved before it is tilted, so that the edge between light and dark runs along
    // it. The fitting at -0.5 comes last and hides where blade, tassel and shaft meet. The whole
    // reaches from about -1.16 to only 0.6, so its middle lies towards the tip and it needs a
    // larger shift than the sword.
    return weapon(Art(large)
                      .paint(leaning(line({0, -0.5f}, {0, 0.6f}, 0.065f)), shaded(wood))
                      .paint(leaning(polygon({-0.09f, -0.52f, 0.09f, -0.52f, 0.22f, -0.12f, 0.08f, -0.2f, 0, -0.06f,
                                              -0.08f, -0.2f, -0.22f, -0.12f})),
                             shaded(set.cloth, -0.6f, 0.2f))
                      .paint(leaning(blade), shaded(white, set.metal.light, -0.9f, 0))
                      .paint(leaning(rightHalf(blade)), set.metal.dark)
                      .paint(leaning(moved(box(0.12f, 0.06f, 0.03f), 0, -0.5f)), shaded(set.trim, -0.5f, -0.2f)),
                  1.125f, 0.28f);
}
Art shortSpear(const Set& set) {
    return onShaft(set, polygon({0, -1.14f, 0.19f, -0.7f, 0.1f, -0.5f, -0.1f, -0.5f, -0.19f, -0.7f}));
}
// Shared by the barbed spear and the halberd, which add their own parts at its foot.
const Shape slimBlade = polygon({0, -1.16f, 0.17f, -0.78f, 0.1f, -0.46f, -0.1f, -0.46f, -0.17f, -0.78f});
Art barbedSpear(const Set& set) {
    return onShaft(set, either(slimBlade, pair(curve({0.02f, -0.46f}, {0.34f, -0.5f}, {0.38f, -0.82f}, 0.09f, 0.01f))));
}
// Taking the smaller disc away, 0.21 to the left, leaves a crescent that is 0.24 thick at its
// widest. Moved into place it spans x 0.30 to 0.54 there; the box cuts off what lies left of 0.07,
// and the bar to 0.46 joins it to the shaft.
Art halberd(const Set& set) {
    Shape moon =
        both(moved(without(disc(0.43f), moved(disc(0.4f), -0.21f, 0)), 0.11f, -0.46f), moved(box(1, 2, 0), 1.07f, 0));
    return onShaft(set, either(slimBlade, moon, line({0, -0.46f}, {0.46f, -0.46f}, 0.045f)));
}
Art straightSword(const Set& set) {
    Shape blade = polygon({0, -1.16f, 0.18f, -0.92f, 0.15f, 0.42f, -0.15f, 0.42f, -0.18f, -0.92f}),
          guard = pair(curve({0.38f, 0.3f}, {0.28f, 0.5f}, {0, 0.46f}, 0.08f, 0.1f));
    // The guard comes last, over the foot of the blade and the top of the grip. From tip to pommel
    // the sword takes up about -1.16 to 1.15, so it is made smaller than the spears but hardly has
    // to be shifted.
    return weapon(Art(large)
                      .paint(leaning(line({0, 0.5f}, {0, 0.96f}, 0.09f)), shaded(set.cloth, 0.2f, 0.9f))
                      .paint(leaning(moved(disc(0.13f), 0, 1.02f)), shaded(set.trim, 0.5f, 0.8f))
                      .paint(leaning(blade), shaded(white, set.metal.light))
                      .paint(leaning(rightHalf(blade)), set.metal.dark)
                      .paint(leaning(guard), shaded(set.trim, 0.1f, 0.6f)),
                  0.9f, 0.08f);
}

Art bambooHat(const Set& set) {
    Shape cone = polygon({0, -0.62f, 0.85f, 0.3f, -0.85f, 0.3f}), brim = moved(disc(0.85f, 0.2f), 0, 0.3f);
    Art art(fine);
    // What is left of the brim without the wider disc above it is a thin crescent along its lower
    // edge, 0.08 high in the middle.
    art.paint(either(cone, brim), shaded("f8dc98", "c08a38", -0.6f, 0.5f))
        .paint(without(brim, moved(disc(0.95f, 0.22f), 0, 0.2f)), "8a5a24");
    // The ribs run past the lower edge of the cone and are cut to the hat.
    for (float x : {-0.6f, -0.36f, -0.12f, 0.12f, 0.36f, 0.6f})
        art.paint(both(either(cone, brim), line({0, -0.6f}, {x * 1.1f, 0.42f}, 0.015f)), "a06a28");
    // The knob hides the point at the top where the ribs meet.
    return art.paint(moved(disc(0.1f, 0.07f), 0, -0.57f), set.trim.dark);
}
Art feltCap(const Set& set) {
    Shape brim = curve({-0.76f, 0.1f}, {0, 0.7f}, {0.76f, 0.1f}, 0.12f);
    Shape dome = either(moved(disc(0.58f, 0.66f), 0, 0.14f), polygon({0, -0.7f, 0.3f, -0.34f, -0.3f, -0.34f}));
    Art art(fine);
    // The box cuts the dome off flat at y 0.32, and the brim is layered over the cut.
    art.paint(both(dome, moved(box(1, 1, 0), 0, -0.68f)), shaded(set.cloth, -0.6f, 0.4f))
        .layer(art.empty().paint(brim, shaded(set.trim, 0, 0.6f)), 0.035f)
        .layer(art.empty().paint(moved(disc(0.11f), 0, -0.7f), shaded(set.trim, -0.8f, -0.58f)), 0.035f);
    sign(art, set, 0, -0.12f, 0.28f);
    return art;
}
Art crown(const Set& set) {
    Art art(fine);
    // The oval of cloth is painted on the crown to give the sign a plain ground.
    art.emoji("👑", {.size = 1.04f}).paint(moved(disc(0.18f, 0.25f), 0, -0.19f), shaded(set.cloth, -0.5f, 0.1f));
    sign(art, set, 0, -0.2f, 0.19f);
    return art;
}
Art helmet(const Set& set) {
    Art art(fine);
    // From back to front: plume, dark opening for the face, cheek guards, bowl. The bowl is cut
    // off at y 0.14, just where the band comes to lie over it, and the dark disc is there to carry
    // the sign.
    art.paint(curve({0, -0.6f}, {0.24f, -0.96f}, {0.6f, -0.5f}, 0.09f, 0.03f), shaded(set.cloth, -0.9f, -0.4f))
        .paint(moved(box(0.5f, 0.3f, 0), 0, 0.36f), "1c2440")
        .paint(
            pair(polygon({0.36f, 0.1f, 0.7f, 0.1f, 0.72f, 0.5f, 0.5f, 0.8f, 0.1f, 0.86f, 0.14f, 0.56f, 0.34f, 0.46f})),
            shaded(set.cloth, 0, 0.9f))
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
    // Each part gets a layer of its own, so that fingers of the same colour stay distinct where
    // they overlap.
    auto part = [&](const Shape& shape, const Paint& paint) { art.layer(art.empty().paint(shape, paint), 0.03f); };
    part(curve({-0.2f, 0.3f}, {-0.66f, 0.1f}, {-0.56f, -0.24f}, 0.17f, 0.12f), shaded(leather, -0.4f, 0.6f));
    // The outer fingers come first and the middle ones lie over them. They spread a little, as the
    // foot of each is nearer to the middle than its tip: 0.398 against 0.46 for the rightmost. The
    // palm painted next covers all the feet.
    for (Point tip : {Point{-0.24f, -0.56f}, {0.46f, -0.5f}, {0, -0.7f}, {0.24f, -0.66f}})
        part(line({0.8f * tip.x + 0.03f, 0}, tip, 0.125f), shaded(leather, -0.8f, 0.4f));
    part(moved(box(0.42f, 0.32f, 0.14f), 0.1f, 0.1f), shaded(leather, -0.3f, 0.7f));
    part(polygon({-0.32f, 0.36f, 0.5f, 0.36f, 0.68f, 0.84f, -0.5f, 0.84f}), shaded(cuff, 0.3f, 0.9f));
    part(line({-0.3f, 0.4f}, {0.5f, 0.4f}, 0.07f), shaded(set.trim, 0.3f, 0.5f));
    sign(art, set, 0.1f, 0.05f, 0.26f);
    return art;
}
// The same hand as the gauntlet's, only in other materials: here cloth with a cuff of trim, there
// metal with a cuff of cloth.
Art glove(const Set& set) { return hand(set, set.cloth, set.trim); }
Art gauntlet(const Set& set) { return hand(set, set.metal, set.cloth); }
Art wristGuard(const Set& set) {  // below a fist, or nobody would know where it is worn
    Shape whole = polygon({-0.42f, -0.1f, 0.42f, -0.1f, 0.56f, 0.84f, -0.56f, 0.84f});
    Art art(fine);
    // The arm comes first, so that the guard covers it below the fist. The two borders are wider
    // and slightly higher than needed and are cut to the guard, which makes them end flush with
    // its edges at -0.1 and 0.84.
    art.emoji("💪", {.x = -0.01f, .y = -0.3f, .size = 0.63f})
        .paint(whole, shaded(set.cloth, -0.1f, 0.9f))
        .paint(both(whole, either(moved(box(1, 0.09f, 0), 0, -0.02f), moved(box(1, 0.09f, 0), 0, 0.76f))),
               shaded(set.trim, -0.1f, 0.9f));
    sign(art, set, 0, 0.4f, 0.27f);
    return art;
}

Art coat(const Set& set) {
    Art art(fine);
    // The sleeves go behind the body. Of the collar's strokes the one from the right runs on to
    // -0.1, 0.12, while the other stops on it at 0.02, -0.14, so the same side is on top as in the
    // clothes people wear.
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

// Broad shoulders, a narrow waist, and a skirt of plates.
Art armour(const Set& set) {
    // Breastplate and skirt overlap between y 0.1 and 0.14, and the belt painted later lies over
    // this seam.
    Shape breast = polygon({-0.36f, -0.76f, 0.36f, -0.76f, 0.5f, -0.4f, 0.36f, 0.14f, -0.36f, 0.14f, -0.5f, -0.4f}),
          skirt = polygon({-0.36f, 0.1f, 0.36f, 0.1f, 0.66f, 0.84f, -0.66f, 0.84f});
    Art art(fine);
    art.paint(pair(line({0.58f, -0.34f}, {0.7f, 0.1f}, 0.14f)), shaded(set.cloth, -0.5f, 0.3f))
        .paint(skirt, set.cloth.dark)
        .paint(breast, shaded(set.metal, -0.8f, 0.5f));
    // Each row is a strip with seven rounded plates hanging from it. They are 0.21 wide and 0.23
    // apart, so the dark skirt shows between them. For y 0.32 they end at 0.39, and the plates of
    // the next row begin at 0.43. The skirt cuts off what goes beyond its sides.
    for (float y : {0.32f, 0.54f, 0.76f}) {
        Shape row = moved(box(1, 0.04f, 0), 0, y - 0.07f);
        for (float x : {0.0f, 0.23f, 0.46f, 0.69f}) row = either(row, pair(disc(0.105f, 0.11f), x, y - 0.04f));
        art.paint(both(skirt, row), shaded(set.metal, y - 0.1f, y + 0.1f));
    }
    art.paint(moved(box(0.42f, 0.09f, 0.03f), 0, 0.16f), shaded(set.cloth, 0, 0.3f))
        .paint(moved(disc(0.11f), 0, 0.16f), shaded(set.trim, 0, 0.3f))
        .paint(moved(disc(0.27f), 0, -0.28f), shaded(set.cloth, -0.7f, 0.1f))
        .layer(art.empty()
                   .paint(pair(disc(0.33f, 0.23f), 0.54f, -0.56f, 26), shaded(set.metal, -0.8f, -0.3f))
                   .paint(pair(disc(0.2f, 0.12f), 0.55f, -0.55f, 26), shaded(set.cloth, -0.7f, -0.3f)),
               0.035f);
    sign(art, set, 0, -0.28f, 0.22f);
    return art;
}

Art beads(const Set& set) {
    Art art(fine);
    for (int i = 0; i < 15; i++) {
        // Fifteen steps of 24 degrees close the ring. It starts at the bottom, near y 0.02, with
        // one of the five large beads; what hangs from the string is painted over this one.
        Point at = directionAt(float(i) * 24 + 90);
        art.paint(moved(disc(i % 3 ? 0.085f : 0.12f), at.x * 0.54f, -0.36f + at.y * 0.38f),
                  shaded(i % 3 ? set.cloth : set.trim, -0.9f, 0.2f));
    }
    return art;
}
Art woodenTablet(const Set& set) {
    Art art = beads(set);
    art.paint(moved(box(0.36f, 0.44f, 0.07f), 0, 0.41f), shaded("e8b070", "9a5c2c", 0, 0.9f));
    // Not with sign(), because on wood the sign is dark brown instead of in the set's own colour.
    art.paint(moved(set.sign(), 0, 0.42f, 0, 0.33f), "4a2410");
    return art;
}
Art bronzeBell(const Set& set) { return beads(set).emoji("🔔", {.y = 0.34f, .size = 0.6f}); }
Art pearl(const Set& set) {
    Art art = beads(set);
    art.paint(moved(disc(0.46f), 0, 0.4f), shaded(set.cloth, -0.1f, 0.9f))
        .paint(moved(disc(0.13f, 0.08f), -0.2f, 0.14f, -30), "ffffffb0");
    sign(art, set, 0, 0.42f, 0.34f);
    return art;
}
Art jadeRing(const Set& set) {
    Art art = beads(set);
    // The hole is a dark disc and not a real opening, so that the sign has a ground to stand on.
    art.paint(moved(disc(0.46f), 0, 0.4f), shaded("e0fff4", "4ab8a0", -0.1f, 0.9f))
        .paint(moved(disc(0.25f), 0, 0.4f), "1e4a50");
    sign(art, set, 0, 0.4f, 0.21f);
    return art;
}

// Footwear with bare soles lies side by side, as one sees it from above.
Art sideBySide(const Art& right) {
    // The picture has to be that of a right shoe with its toes upwards; mirroring gives the left
    // one. The opposite turns set the two at a slight angle to each other.
    return Art(fine)
        .picture(right, {.x = -0.42f, .turn = -7, .mirrored = true})
        .layer(Art(fine).picture(right, {.x = 0.42f, .turn = 7}), 0.04f);
}
// Both straps start between the toes, which is left of the middle on a right foot, and end at the
// sides at y 0.16.
Shape thong(Point toes) {
    return either(curve(toes, {toes.x - 0.24f, toes.y + 0.16f}, {-0.3f, 0.16f}, 0.075f, 0.09f),
                  curve(toes, {toes.x + 0.3f, toes.y + 0.16f}, {0.3f, 0.16f}, 0.075f, 0.09f));
}
Art strawSandal(const Set& set) {
    Shape sole = either(moved(disc(0.38f, 0.46f), 0, -0.38f), moved(disc(0.32f, 0.4f), -0.02f, 0.44f),
                        moved(box(0.28f, 0.4f, 0), -0.01f, 0.04f));
    Art art(fine);
    art.paint(sole, shaded("f8dc98", "b88438", -0.8f, 0.8f));
    // Nine cords, from y -0.7 to 0.66. The next would be at 0.83, far enough from the limit that
    // the rounding of the sums doesn't matter.
    for (float y = -0.7f; y < 0.8f; y += 0.17f)
        art.paint(both(sole, line({-0.4f, y + 0.03f}, {0.4f, y - 0.03f}, 0.02f)), "8a5a24");
    return sideBySide(art.paint(thong({-0.08f, -0.5f}), shaded(set.trim, -0.6f, 0.3f)));
}
Art clog(const Set& set) {
    Shape board = box(0.36f, 0.82f, 0.2f);
    Art art(fine);
    art.paint(board, shaded("f0b878", "a8642c"));
    // On the heel, below the ends of the thong, and before sideBySide(), so that both clogs get
    // it.
    sign(art, set, 0, 0.44f, 0.26f);
    return sideBySide(art.paint(thong({-0.04f, -0.5f}), shaded(set.cloth, -0.6f, 0.3f)));
}
Art shoe(Material cloth, Material trim, float top) {  // its thick sole rises at the toe
    // Seen from the side, with the toe to the right. top is the height of the leg's upper edge;
    // the cuff and the shading move with it. It has to stay well above 0.1, where the leg meets
    // the foot.
    Shape leg = polygon({-0.66f, top, -0.04f, top, 0, 0.1f, -0.68f, 0.6f}),
          foot = polygon({-0.7f, 0.64f, -0.66f, 0.1f, 0, 0.06f, 0.3f, 0.3f, 0.78f, 0.36f, 0.6f, 0.64f}),
          edge = either(line({0, 0.08f}, {0.28f, 0.3f}, 0.07f), line({0.28f, 0.3f}, {0.8f, 0.36f}, 0.07f)),
          sole = either(line({-0.58f, 0.7f}, {0.4f, 0.7f}, 0.13f),
                        curve({0.4f, 0.7f}, {0.72f, 0.7f}, {0.8f, 0.4f}, 0.13f, 0.04f)),
          cuff = moved(box(0.4f, 0.12f, 0.05f), -0.35f, top);
    Art art(fine);
    return art.paint(either(leg, foot), shaded(cloth, top, 0.8f))
        .paint(both(foot, edge), shaded(trim, 0, 0.4f))
        .layer(art.empty().paint(sole, shaded("ffffff", "d0c8b8", 0.5f, 0.84f)), 0.035f)
        .layer(art.empty().paint(cuff, shaded(trim, top - 0.15f, top + 0.15f)), 0.035f);
}
Art boot(const Set& set) {
    Art art = shoe(set.cloth, set.trim, -0.62f);
    sign(art, set, -0.3f, -0.03f, 0.28f);
    return art;
}
Art lowBoot(const Set& set) {
    Art art = shoe(set.cloth, set.trim, -0.1f);
    // Lower than on the boot, whose sign at -0.03 would run into the cuff that is now at -0.1.
    sign(art, set, -0.3f, 0.23f, 0.28f);
    return art;
}

// clang-format off
const Set sets[] = {
    {1, {"e0c088", "a8824a"}, {"7ac060", "3a7a34"}, {"e8d0a8", "b08c58"}, leafSign, "3f8a34",
        {shortSpear, bambooHat, glove, coat, woodenTablet, strawSandal}},
    {2, {"ff7058", "b82c20"}, {"ffd870", "e09a2a"}, {"f0f4f8", "9aa8b4"}, flameSign, "ffd060",
        {barbedSpear, feltCap, wristGuard, coat, bronzeBell, clog}},
    {3, {"9a7af0", "4a30a0"}, {"ffe48a", "d89a28"}, {"fff0b0", "c8962a"}, bolt, "fff08a",
        {halberd, crown, gauntlet, armour, pearl, boot}},
    {4, {"7ac0ff", "2a6ab8"}, {"ffffff", "b0c8e0"}, {"e4f8ff", "88b8d8"}, snowSign, "ffffff",
        {straightSword, helmet, glove, armour, jadeRing, lowBoot}},
};
// clang-format on

// It leaves the wind behind.
Art lightShoe() {
    Shape wing = either(curve({0.06f, 0.3f}, {-0.3f, 0.2f}, {-0.56f, -0.4f}, 0.1f, 0.02f),
                        curve({0.06f, 0.32f}, {-0.2f, 0.3f}, {-0.5f, -0.08f}, 0.1f, 0.02f),
                        curve({0.06f, 0.34f}, {-0.1f, 0.4f}, {-0.4f, 0.2f}, 0.1f, 0.02f));
    // The shoe is made smaller and moved to the right to leave room for the streaks behind it. The
    // wing comes last, as it is fixed to the outside.
    return Art(fine)
        .paint(either(line({-0.78f, -0.06f}, {-0.4f, -0.06f}, 0.06f), line({-0.66f, 0.24f}, {-0.4f, 0.24f}, 0.06f),
                      line({-0.78f, 0.54f}, {-0.4f, 0.54f}, 0.06f)),
               "c8f0ff")
        .picture(shoe(leaf, {"fff0d0", "e0b870"}, -0.1f), {.x = 0.16f, .y = -0.08f, .size = 0.86f})
        .layer(Art(fine).paint(wing, shaded("ffffff", "c8e4f4", -0.4f, 0.4f)), 0.045f);
}

Art blueprint(const Bitmap& piece) {
    return Art(fine)
        .emoji("📜")
        .paint(box(0.56f, 0.54f, 0), shaded("fff0cc", "f0cc8c"))  // nothing is written on it
        .picture(piece, {.size = 0.62f, .colourful = 0, .tint = "a88a68"});
}

// As a piece comes out of its mould: of rough grey metal.
Bitmap cast(Bitmap piece) {
    // piece is a copy, so the caller's picture keeps its colours.
    for (Color& c : piece.pixels) {
        if (!c.a) continue;
        // The colours are stored multiplied by their alpha, so dividing by it gives the true
        // brightness from 0 to 1: half transparent white, 128 in all four channels, counts as 1
        // and not as 0.5. Empty pixels were skipped because this would divide by zero.
        float bright = (0.299f * c.r + 0.587f * c.g + 0.114f * c.b) / c.a;
        // Stretches the contrast: a brightness up to 0.2 becomes the darkest metal, from about
        // 0.87 on the lightest, and 0.5 gives 0.45 of the way.
        Color metal = mix(Tone("5a5e6e"), Tone("d4d8e0"), std::clamp(1.5f * bright - 0.3f, 0.0f, 1.0f));
        // Multiplied by alpha again, as the pixels were before: a channel of 200 at alpha 128
        // becomes 100.
        c = {uint8_t(metal.r * c.a / 255), uint8_t(metal.g * c.a / 255), uint8_t(metal.b * c.a / 255), c.a};
    }
    return piece;
}
Art material(const Bitmap& piece) {  // half out of its broken mould
    // The hollow of the mould goes behind the piece and its jagged front wall over it, which is
    // what makes the piece seem to stand inside.
    return Art(fine)
        .paint(moved(disc(0.8f, 0.3f), 0, 0.4f), "6a3a22")
        .layer(Art(fine).picture(cast(piece), {.y = -0.1f, .size = 0.86f}))
        .layer(
            Art(fine).paint(polygon({-0.84f, 0.36f, -0.5f, 0.5f,  -0.3f, 0.4f,  -0.06f, 0.54f,  0.2f,  0.42f,  0.46f,
                                     0.52f,  0.84f, 0.34f, 0.74f, 0.72f, 0.54f, 0.84f,  -0.54f, 0.84f, -0.74f, 0.72f}),
                            shaded("e0a070", "8a4c2c", 0.3f, 0.9f)));
}
}  // namespace

void equipment(Pictures& all) {
    all.emplace_back("LightShoe", lightShoe);
    for (const Set& set : sets)
        for (int position = 1; position <= 6; position++) {
            // The functions are kept in all and called after this loop has ended. The reference to
            // set stays good because sets lives as long as the program; position is copied because
            // it doesn't.
            auto paint = [&set, position] { return set.pieces[position - 1](set); };
            // Set 2 and position 3 give Equip_23.
            all.emplace_back("Equip_" + std::to_string(set.number * 10 + position), paint);
            // Blueprints and materials exist once for each position, not for each set, and show
            // the piece of the first set. Their lambdas hold a copy of paint, which is itself gone
            // after each round.
            if (set.number > 1) continue;
            all.emplace_back("Blueprint_" + std::to_string(position), [=] { return blueprint(paint()); });
            all.emplace_back("Material_" + std::to_string(position), [=] { return material(paint()); });
        }
}
