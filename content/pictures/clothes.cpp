// What people wear, from their shoulders at y 0.2 to their soles at 0.92.
#include <algorithm>

#include "content/pictures/people.hpp"

using namespace materials;

namespace {
// One row of the outfits table. dress() finds the row by who, fills in the skin and calls sewn
// with it, so that one function can dress several people in different colours. The sewing
// functions work from back to front, and whatever they layer later hides part of what is there, so
// the order of their calls is part of the picture.
struct Outfit {
    std::string_view who;
    void (*sewn)(Art&, const Outfit&);
    Tone cloth, trim = cream, skin = white;  // the skin is that of the head
};

const Tone leather = "5a3424";
// The light end has a fifth of white in it and the dark end 45 % of bark; from and to are the
// heights between which one passes into the other.
Paint cloth(Tone color, float from = 0.2f, float to = 0.9f) {
    return shaded(mix(color, white, 0.2f), mix(color, bark, 0.45f), from, to);
}
// For example skirt(0.24f, 0.2f, 0.43f, 0.72f) is 0.48 wide at y 0.2 and 0.86 wide at y 0.72.
Shape skirt(float top, float high, float hem, float low) {  // half widths at two heights
    return polygon({-top, high, top, high, hem, low, -hem, low});
}
// Far wider than the clothes, so it has to be cut to them with both(); a belt or hem then follows
// their slanting sides by itself.
Shape band(float y, float high) { return moved(box(2, high, 0), 0, y); }

Shape hanging(Shape arm) { return pair(std::move(arm)); }
Shape waving(Shape arm) {  // with the right one, which turns around its shoulder
    // The shoulder at 0.16, 0.3, where arms() starts the sleeve, goes to the origin, and the arm
    // is turned there and put back. The hand at 0.57, 0.57 thus ends up at about 0.53, -0.02.
    Shape raised = moved(moved(arm, -0.16f, -0.3f), 0.16f, 0.3f, -74);
    // The smaller of two values joins the shapes, and negating x gives the left arm, which still
    // hangs. The lambda keeps copies, since arm and raised are gone by the time it is called.
    return [=](Point p) { return std::min(raised(p), arm({-p.x, p.y})); };
}
// In here the parameter both hides the function of that name: it is hanging or waving, and goes
// over hand, sleeve and cuff alike so that they stay together.
void arms(Art& art, const Outfit& o, Tone sleeve, Tone cuff, float wide = 0.15f, Shape (*both)(Shape) = hanging) {
    // The sleeve lies over the hand and the cuff over the sleeve's end. The cuff runs by -wide and
    // 1.5 * wide, which is at right angles to the sleeve's 0.3 and 0.2 for whatever width is
    // given.
    art.layer(
        art.empty()
            .paint(both(moved(disc(0.1f), 0.57f, 0.57f)), shaded(o.skin, mix(o.skin, bark, 0.25f), 0.45f, 0.7f))
            .paint(both(line({0.16f, 0.3f}, {0.46f, 0.5f}, 0.1f, wide)), cloth(sleeve, 0.2f, 0.75f))
            .paint(both(line({0.57f, 0.43f}, {0.57f - wide, 0.43f + 1.5f * wide}, 0.04f)), cloth(cuff, 0.3f, 0.9f)));
}
// Call it before painting the coat, whose hem has to cover the tops of the trousers.
void legs(Art& art, Tone trousers, Tone shoe, bool bound = true) {
    Art part = art.empty();
    part.paint(pair(box(0.15f, 0.15f, 0.04f), 0.18f, 0.68f), cloth(trousers));
    if (bound)  // with crossed ribbons
        part.paint(pair(line({0.05f, 0.7f}, {0.31f, 0.78f}, 0.02f)), cream)
            .paint(pair(line({0.31f, 0.7f}, {0.05f, 0.78f}, 0.02f)), cream);
    art.layer(part).layer(art.empty().paint(pair(disc(0.18f, 0.09f), 0.2f, 0.84f),
                                            shaded(mix(shoe, white, 0.15f), mix(shoe, bark, 0.5f), 0.76f, 0.93f)));
}
// Who wears it has the left side over the right one: only the dead are dressed the other way round.
void collar(Art& part, Tone color) {
    // The order of the strokes decides this: the second one, from the wearer's left shoulder,
    // crosses the middle at about y 0.41 and covers the end of the first.
    part.paint(line({-0.26f, 0.12f}, {0, 0.42f}, 0.045f), mix(color, bark, 0.15f))
        .paint(line({0.26f, 0.12f}, {-0.08f, 0.5f}, 0.045f), color);
}

const Paint scarf = shaded("7abef4", "2a5a9a", 0.1f, 0.5f);
// Comes before the arms and the coat, which hide where the ends begin.
void scarfEnds(Art& art) {  // they fly
    art.layer(art.empty()
                  .paint(polygon({-0.1f, 0.16f, -0.84f, 0.02f, -0.72f, 0.16f, -0.86f, 0.3f, -0.1f, 0.34f}), scarf)
                  .paint(line({-0.2f, 0.25f}, {-0.68f, 0.17f}, 0.015f), "2a5a9a90"));
}
void keepersCoat(Art& art, Tone color) {  // short, with a scarf above and a gourd of oil at the belt
    Shape coat = skirt(0.24f, 0.2f, 0.43f, 0.72f);
    Art part = art.empty().paint(coat, cloth(color));
    // Before the belt, which then covers the lower end of the collar at y 0.5.
    collar(part, cream);
    art.layer(part.paint(both(coat, band(0.67f, 0.035f)), "ffd060").paint(both(coat, band(0.51f, 0.05f)), "5a1c1c"))
        .layer(art.empty().paint(moved(disc(0.3f, 0.09f), 0, 0.2f), scarf))
        .layer(art.empty()
                   .paint(either(moved(disc(0.1f, 0.11f), -0.2f, 0.66f), moved(disc(0.065f, 0.07f), -0.2f, 0.51f)),
                          shaded("e8a850", "8a4a1c", 0.45f, 0.75f))
                   .paint(moved(disc(0.03f), -0.2f, 0.43f), "e8442c"),
               0.035f);
}
void lampkeeper(Art& art, const Outfit& o) {
    scarfEnds(art);
    arms(art, o, o.cloth, cream);
    legs(art, "3a4a8a", leather);
    keepersCoat(art, o.cloth);
}
void restingKeeper(Art& art, const Outfit& o) {  // sits on the ground and waves
    scarfEnds(art);
    arms(art, o, o.cloth, cream, 0.15f, waving);
    keepersCoat(art, o.cloth);
    // Unlike in lampkeeper(), the legs come after the coat, because they are crossed in front of
    // it.
    art.layer(art.empty().paint(pair(line({0.04f, 0.82f}, {0.44f, 0.74f}, 0.11f, 0.13f)), cloth("3a4a8a", 0.6f, 1)))
        .layer(art.empty().paint(pair(disc(0.15f, 0.075f), 0.17f, 0.85f), cloth(leather, 0.76f, 0.94f)));
    Paint skin = shaded(mix(o.skin, white, 0.15f), mix(o.skin, bark, 0.2f), -0.4f, 0.2f);
    for (float finger : {-34.0f, -10.0f, 12.0f, 34.0f}) {
        // The fingers point up and a little outwards, from -110 to -42 degrees, and the outermost
        // is the short one. The comparison is exact because 34 comes unchanged from the list
        // above; change both together.
        Point to = directionAt(finger - 76) * (finger == 34 ? 0.23f : 0.29f);
        art.layer(art.empty().paint(line({0.66f, -0.05f}, Point{0.66f, -0.05f} + to, 0.055f), skin), 0.03f);
    }
    // The palm comes last and covers the point from which the fingers start.
    art.layer(art.empty().paint(
                  either(moved(disc(0.14f, 0.15f), 0.65f, -0.03f), line({0.64f, 0}, {0.5f, -0.14f}, 0.055f)), skin),
              0.03f);
}

void snowDress(Art& art, const Outfit& o) {
    arms(art, o, o.cloth, "f4f8ff", 0.17f);
    art.layer(art.empty().paint(pair(disc(0.15f, 0.08f), 0.17f, 0.85f), cloth("e8ecff", 0.7f, 1)));
    // The bodice ends at 0.46 and the skirt begins at 0.45 with the same width, so no gap opens at
    // the waist.
    Shape gown = either(skirt(0.22f, 0.2f, 0.27f, 0.46f), skirt(0.27f, 0.45f, 0.56f, 0.84f));
    // The pale panel in front reaches down to 0.86, past the hem at 0.84, and is cut to the gown
    // so that both end together.
    Art part = art.empty()
                   .paint(gown, cloth(o.cloth))
                   .paint(both(gown, skirt(0.05f, 0.44f, 0.19f, 0.86f)), shaded("ffffff", "c8d0f0", 0.45f, 0.85f));
    part.paint(both(gown, band(0.81f, 0.035f)), "f4f8ff").paint(both(gown, band(0.46f, 0.04f)), "8ad8ff");
    // Only the first element names its type; the bare braces after it take theirs from there.
    for (auto [x, y] : {std::pair{0.33f, 0.68f}, {0.24f, 0.56f}}) part.paint(pair(star(6, 0.07f, 0.025f), x, y), white);
    art.layer(part);
    Art fur = art.empty();
    // The tufts rise towards the shoulders, from y 0.279 at x 0.06 to 0.2055 at x 0.27.
    for (float x : {0.06f, 0.17f, 0.27f})
        fur.paint(pair(disc(0.085f), x, 0.3f - x * 0.35f), shaded("ffffff", "d0dcf4", 0.1f, 0.4f));
    art.layer(fur, 0.03f);
}

void apron(Art& art, const Outfit& o) {  // of a builder of bridges
    // With the skin as the colour of the sleeves the arms are bare, and the cuffs become
    // bracelets.
    arms(art, o, o.skin, "8a5a34", 0.16f);
    legs(art, "7a6450", leather, false);
    Shape shirt = skirt(0.28f, 0.2f, 0.45f, 0.74f),
          hide = either(skirt(0.17f, 0.3f, 0.2f, 0.46f), skirt(0.32f, 0.46f, 0.36f, 0.76f));
    art.layer(art.empty().paint(shirt, cloth(o.cloth)))
        .layer(art.empty()
                   .paint(hide, shaded("b8764a", "6a3c22", 0.3f, 0.8f))
                   .paint(both(hide, band(0.47f, 0.03f)), "4a2818")
                   .paint(pair(line({0.17f, 0.46f}, {0.17f, 0.6f}, 0.035f)), shaded(steel, 0.42f, 0.6f))
                   .paint(pair(box(0.11f, 0.08f, 0.03f), 0.17f, 0.64f), shaded("d89858", "9a5c34", 0.55f, 0.72f)),
               0.035f)
        .paint(pair(line({0.17f, 0.31f}, {0.24f, 0.2f}, 0.03f)), "6a3c22");
}

void thunderBib(Art& art, const Outfit& o) {  // a child in summer
    arms(art, o, o.skin, "ffc840", 0.13f);
    // Bare legs and feet instead of legs(). The shading runs on below them to keep the skin light:
    // at y 0.84 the feet are 40 % of the way from 0.6 to 1.2, where the usual 0.2 to 0.9 would
    // make it 91 %.
    art.layer(art.empty()
                  .paint(pair(box(0.12f, 0.12f, 0.04f), 0.18f, 0.74f), cloth(o.skin, 0.5f, 1.1f))
                  .paint(pair(disc(0.18f, 0.09f), 0.2f, 0.84f), cloth(o.skin, 0.6f, 1.2f))
                  .paint(pair(box(0.13f, 0.025f, 0.02f), 0.18f, 0.76f), "ffc840"));
    // Turned by 45 degrees the square stands on its tip and reaches about 0.34 from its centre,
    // beyond the body at top and bottom. Bib and border are therefore both cut to the body.
    Shape body = skirt(0.24f, 0.2f, 0.36f, 0.62f), bib = moved(box(0.24f, 0.24f, 0.03f), 0, 0.36f, 45);
    Art part = art.empty().paint(body, cloth(o.skin, 0.1f, 1)).paint(both(body, bib), shaded(lacquer, 0.2f, 0.6f));
    part.paint(both(body, ring(bib, 0.035f)), "ffd060")
        .paint(polygon({0.05f, 0.3f, -0.07f, 0.45f, 0, 0.45f, -0.04f, 0.58f, 0.09f, 0.41f, 0.02f, 0.41f}), "fff0a0");
    // The trousers start at 0.58 and cover the lower edge of the body at 0.62; the open waistcoat
    // comes last and leaves the bib in view.
    art.layer(part)
        .layer(art.empty().paint(skirt(0.34f, 0.58f, 0.38f, 0.72f), cloth("3a6ac0", 0.5f, 0.8f)))
        .layer(art.empty()
                   .paint(pair(polygon({0.16f, 0.16f, 0.27f, 0.18f, 0.4f, 0.62f, 0.24f, 0.62f})),
                          cloth(o.cloth, 0.1f, 0.8f))
                   .paint(pair(line({0.17f, 0.18f}, {0.25f, 0.6f}, 0.025f)), "d0ecff"),
               0.035f);
}

void featherCoat(Art& art, const Outfit& o) {
    arms(art, o, o.cloth, "3a4258", 0.16f);
    legs(art, "3c4258", "2c3040", false);
    Art tails = art.empty();
    // From the inside outwards the tips move out and up, from 0.14, 0.88 over 0.361, 0.8345 to
    // 0.582, 0.789, and the colours get darker. The coat painted afterwards hides their upper
    // ends.
    for (float at : {0.0f, 0.13f, 0.26f})  // three feathers on each side
        tails.paint(
            pair(polygon({0.02f + at * 0.6f, 0.4f, 0.3f, 0.4f, 0.3f + at, 0.66f, 0.14f + at * 1.7f, 0.88f - at * 0.35f,
                          0.06f + at, 0.62f})),
            shaded(mix(o.cloth, Tone("b8c8ec"), at * 2), mix(Tone("a0b0d8"), Tone("7084b8"), at * 2), 0.4f, 0.9f));
    art.layer(tails);
    Art part = art.empty().paint(skirt(0.22f, 0.2f, 0.3f, 0.5f), shaded(o.cloth, "b0bcdc", 0.2f, 0.5f));
    art.layer(part).layer(
        art.empty()
            .paint(moved(box(0.31f, 0.055f, 0.02f), 0, 0.48f), shaded(lacquer, 0.4f, 0.55f))
            .paint(curve({-0.06f, 0.5f}, {-0.02f, 0.64f}, {-0.12f, 0.76f}, 0.045f, 0.06f), shaded(lacquer, 0.4f, 0.8f)),
        0.035f);
    Art feathers = art.empty();
    // From the shoulder inwards, so that each feather overlaps the one outside it. The outermost
    // sits at y 0.21 and is turned by -32.4 degrees, the middle one hangs straight at 0.3.
    for (float x : {0.36f, 0.24f, 0.12f, 0.0f})
        feathers.paint(pair(disc(0.07f, 0.13f), x, 0.3f - x * 0.25f, -x * 90),
                       shaded("ffffff", "b8c4e0", 0.12f, 0.42f));
    art.layer(feathers, 0.035f);
}

void cloudGown(Art& art, const Outfit& o) {
    arms(art, o, o.cloth, "e8ecf8", 0.2f);
    art.layer(art.empty().paint(pair(disc(0.16f, 0.08f), 0.18f, 0.86f), cloth(leather, 0.75f, 1)));
    Shape gown = skirt(0.24f, 0.2f, 0.46f, 0.84f);
    Art part = art.empty().paint(gown, cloth(o.cloth)).paint(both(gown, band(0.82f, 0.04f)), "24408a");
    // Each cloud is three discs, the largest in the middle. They are cut to the gown because the
    // right one reaches x 0.44, where the gown is only about 0.40 wide on that side.
    for (auto [x, y] : {std::pair{-0.3f, 0.68f}, {0.02f, 0.72f}, {0.33f, 0.67f}})
        for (auto [dx, r] : {std::pair{-0.07f, 0.04f}, {0, 0.06f}, {0.07f, 0.04f}})
            part.paint(both(gown, moved(disc(r), x + dx, y - r * 0.4f)), "a8c8ff");
    for (float y : {0.4f, 0.52f})
        part.paint(line({-0.1f, y}, {-0.24f, y}, 0.025f), "ffd060").paint(moved(disc(0.035f), -0.1f, y), "ffe890");
    art.layer(part.paint(line({-0.08f, 0.3f}, {-0.12f, 0.84f}, 0.012f), "24408a"));
}

void monkeyArmour(Art& art, const Outfit& o) {
    // The cape is behind everything else, so it comes first.
    art.layer(art.empty().paint(polygon({-0.2f, 0.2f, 0.2f, 0.2f, 0.62f, 0.8f, 0.4f, 0.74f, 0.3f, 0.86f, -0.3f, 0.86f,
                                         -0.4f, 0.74f, -0.62f, 0.8f}),
                                cloth("e8442c")));
    arms(art, o, "c8823a", "ffc840", 0.14f);
    legs(art, "7a4a2a", "c03a24");
    Shape fur = skirt(0.29f, 0.46f, 0.44f, 0.72f), plate = skirt(0.25f, 0.2f, 0.31f, 0.5f);
    Art hide = art.empty().paint(fur, cloth("ff9a2a", 0.3f, 1.1f));
    // The stripes fan out with the fur: the last one goes from x 0.297 at the top to 0.363 at the
    // bottom.
    for (float x : {-0.3f, -0.14f, 0.02f, 0.18f, 0.33f})
        hide.paint(both(fur, curve({x * 0.9f, 0.52f}, {x + 0.04f, 0.6f}, {x * 1.1f, 0.68f}, 0.025f, 0.008f)), "5a2a14");
    Art scales = art.empty().paint(plate, shaded(gold, 0.2f, 0.6f));
    // Odd rows are shifted by half a step, 0.05, and rows are as far apart as a scale's radius, so
    // that the rings interlock. The plate cuts off what sticks out at the sides.
    for (int row = 0; row < 4; row++)
        for (int i = -3; i <= 3; i++)
            scales.paint(both(plate, ring(moved(disc(0.07f), (float(i) + (row % 2 ? 0.5f : 0)) * 0.1f,
                                                0.22f + float(row) * 0.07f),
                                          0.016f)),
                         "b06a1490");
    art.layer(hide)
        .layer(scales)
        .layer(art.empty()
                   .paint(moved(box(0.33f, 0.045f, 0.02f), 0, 0.5f), cloth("c02a20", 0.4f, 0.6f))
                   .paint(moved(disc(0.06f), 0, 0.5f), shaded(gold, 0.44f, 0.56f)),
               0.035f)
        .layer(art.empty().paint(moved(disc(0.3f, 0.1f), 0, 0.2f), cloth("ff5a3a", 0.1f, 0.4f)));
}

// --- shared by many ---
void robe(Art& art, const Outfit& o) {  // to the feet, with a belt
    arms(art, o, o.cloth, o.trim);
    // The gown ends at 0.82 and covers the upper part of the shoes, so that only the toes look
    // out.
    art.layer(art.empty().paint(pair(disc(0.16f, 0.08f), 0.18f, 0.86f), cloth(leather, 0.75f, 1)));
    Shape gown = skirt(0.24f, 0.2f, 0.44f, 0.82f);
    Art part = art.empty().paint(gown, cloth(o.cloth)).paint(both(gown, band(0.77f, 0.03f)), o.trim);
    collar(part, o.trim);
    art.layer(part.paint(both(gown, band(0.54f, 0.045f)), mix(o.cloth, bark, 0.7f))
                  .paint(line({0.08f, 0.54f}, {0.1f, 0.7f}, 0.03f), mix(o.cloth, bark, 0.6f)));
}
void dressWithSash(Art& art, const Outfit& o) {
    arms(art, o, o.cloth, o.trim, 0.19f);
    Shape gown = either(skirt(0.22f, 0.2f, 0.27f, 0.46f), skirt(0.27f, 0.45f, 0.56f, 0.86f));
    Art part = art.empty()
                   .paint(gown, cloth(o.cloth))
                   .paint(both(gown, skirt(0.05f, 0.44f, 0.17f, 0.88f)), cloth(mix(o.trim, white, 0.5f), 0.4f, 1.2f));
    collar(part, o.trim);
    art.layer(part.paint(both(gown, band(0.82f, 0.035f)), o.trim)
                  .paint(both(gown, band(0.48f, 0.05f)), mix(o.cloth, bark, 0.6f))
                  .paint(moved(disc(0.055f), 0, 0.48f), shaded(gold, 0.42f, 0.54f)));
}
void shortCoat(Art& art, const Outfit& o) {
    arms(art, o, o.cloth, o.trim);
    // Mixed from the coat's own colour, so that the trousers suit whoever wears it.
    legs(art, mix(o.cloth, Tone("6a6070"), 0.6f), leather);
    Shape coat = skirt(0.24f, 0.2f, 0.42f, 0.7f);
    Art part = art.empty().paint(coat, cloth(o.cloth)).paint(both(coat, band(0.66f, 0.03f)), o.trim);
    collar(part, o.trim);
    art.layer(part.paint(both(coat, band(0.52f, 0.04f)), mix(o.cloth, bark, 0.7f)));
}

// Only robe(), dressWithSash() and shortCoat() read the trim; the other rows leave it out.
const Outfit outfits[] = {
    {"Hero_1", lampkeeper, "e04a30"},
    {"Hero_2", snowDress, "8a70d8"},
    {"Hero_3", apron, "d8a050"},
    {"Hero_4", thunderBib, "4a8ae0"},
    {"Hero_5", featherCoat, "eef2fc"},
    {"Hero_6", cloudGown, "3a62c8"},
    {"Hero_7", monkeyArmour, "ffc840"},
    {"Keeper", restingKeeper, "7a6a8a"},
    {"Ferrywoman", robe, "5a7090", "d8e0e8"},
    {"Child", shortCoat, "8fb04a"},
    {"Hunter", shortCoat, "8a6240", "e8d0a8"},
    {"Monk", robe, "e0a03a", "a8541c"},
    {"LanternLady", dressWithSash, "c0406c", "ffd88a"},
};
}  // namespace

void dress(Art& art, std::string_view who) {
    // A copy, because the table is constant and the skin still has to be filled in. A new person
    // needs a row in outfits before being dressed here.
    Outfit outfit = *std::ranges::find(outfits, who, &Outfit::who);
    outfit.skin = skinOf(who);
    outfit.sewn(art, outfit);
}
