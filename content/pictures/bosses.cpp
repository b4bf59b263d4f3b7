// Bosses whose shape says what they do. Their heads are those of beasts.cpp and heads.cpp.
#include <algorithm>
#include <cmath>

#include "content/pictures/people.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
// Draws six big pictures piece by piece and lists them by name. Each drawing function opens an Art
// of this size, builds parts on blank ones made with empty() and lays them on from back to front,
// so the order of calls is the order of depth and moving a call changes what hides what. Here x
// runs to the right and y downwards, with 0 in the middle. The two wolves share a head and their
// paints, and lamplight() serves both a belly and a gown. bosses() at the end hands over the
// functions themselves, not finished pictures.
constexpr int tall = 2 * fine;  // they fill a third of a screen

Paint lamplight(Point middle, float wide, float high) {
    return glowing("fff8c0", "ffa830", "c4201a", middle, wide, high);
}

Art lampEater() {  // what it swallowed shines out of its mouth and belly
    // The skin is moved into the capture, so the paint owns what it needs and can be used again
    // for the arms. As the warmth depends on the point alone, body and arms agree wherever they
    // meet.
    Paint hide = [skin = shaded("b48ae8", "38186c", 0, 0.9f)](Point p) {  // warm where the light is near
        // Full warmth up to 0.3 from the light at (0, 0.5), none from 0.65 on: a distance of 0.475
        // gives 0.5.
        float warm = std::clamp((0.65f - std::hypot(p.x, p.y - 0.5f)) / 0.35f, 0.0f, 1.0f);
        // The same number sets the hue of the glow and how much of it covers the skin, so it
        // begins as a faint red and ends as full orange.
        return mix(skin(p), mix(Tone("e0486a"), Tone("ffa848"), warm), warm);
    };
    Art art(tall);
    art.paint(either(moved(disc(0.46f, 0.43f), 0, 0.39f), moved(disc(0.6f, 0.3f), 0, 0.3f)), hide);

    Shape belly = moved(disc(0.4f, 0.36f), 0, 0.46f);
    // The lantern is finished on its own Art and then laid on as one piece. The light sits at
    // 0.54, a little below the belly's middle at 0.46.
    Art lantern = art.empty().paint(belly, lamplight({0, 0.54f}, 0.42f, 0.34f));
    // Ribs of a paper lantern. The rings are 0.42 high and the belly only 0.36, so their tops and
    // bottoms are cut away and just the curved sides remain. paint() changes the lantern itself,
    // which is why its result can be dropped here.
    for (float wide : {0.13f, 0.29f})
        lantern.paint(both(belly, ring(moved(disc(wide, 0.42f), 0, 0.46f), 0.03f)), "8a1c1899");
    art.layer(lantern.paint(both(belly, moved(box(0.22f, 0.05f, 0.02f), 0, 0.79f)), shaded(gold, 0.74f, 0.84f)));

    art.layer(art.empty().paint(
        either(pair(line({0.5f, 0.2f}, {0.63f, 0.62f}, 0.27f, 0.17f)), pair(disc(0.24f, 0.13f), 0.66f, 0.66f)), hide));
    // Three claws for each hand, spread evenly around its middle at 0.66 and narrowing to a point.
    for (float x : {0.49f, 0.66f, 0.83f})
        art.layer(art.empty().paint(pair(curve({x, 0.7f}, {x + 0.03f, 0.8f}, {x, 0.9f}, 0.065f, 0)),
                                    shaded("ffffff", "e8c890", 0.66f, 0.9f)),
                  0.035f);

    // Three strands a side that narrow to nothing. Their roots lie near the middle, where the
    // head, laid on last, covers them.
    Shape mane = pair(either(curve({0.2f, -0.3f}, {0.7f, -0.36f}, {0.76f, -0.86f}, 0.24f, 0),
                             curve({0.2f, -0.1f}, {0.82f, -0.06f}, {0.92f, -0.5f}, 0.2f, 0),
                             curve({0.2f, 0.06f}, {0.74f, 0.14f}, {0.92f, -0.16f}, 0.17f, 0)));
    // Coloured by the distance from (0, -0.2): violet up to 0.46, ember red at 0.66, yellow from
    // 0.9. Both branches give the same red at 0.66, so no edge shows there; change that tone or
    // that distance in both.
    art.layer(art.empty().paint(mane, [](Point p) {
        float out = std::hypot(p.x, p.y + 0.2f);
        return out < 0.66f ? mix(Tone("4a2c80"), Tone("e8481c"), std::clamp((out - 0.46f) / 0.2f, 0.0f, 1.0f))
                           : mix(Tone("e8481c"), Tone("ffe070"), std::min(1.0f, (out - 0.66f) / 0.24f));
    }));
    return art.layer(art.empty().emoji("LampEaterHead", {.y = -0.23f, .size = 0.78f}));
}

Art willowWitch() {  // an old woman who has taken root
    Art art(tall);
    // Puts one shape with one paint on a layer of its own. It holds art by reference, so it works
    // on the picture being built.
    auto part = [&](const Shape& shape, const Paint& paint) { art.layer(art.empty().paint(shape, paint)); };
    Shape curtain = moved(disc(0.6f, 0.4f), 0, -0.3f);
    // Each strand climbs from near the crown, bends high up and falls to its end: for the first,
    // the bend is at (0.86, -0.78) and the end at (0.78, 0.38). The first point names its type so
    // that the others can be bare braces.
    for (Point end : {Point{0.78f, 0.38f}, {0.58f, 0.6f}, {0.4f, 0.44f}})
        curtain = either(curtain, pair(curve({0.1f, -0.54f}, {end.x + 0.08f, -0.78f}, end, 0.2f, 0.015f)));
    part(curtain, shaded("6aa84c", "23563c", -0.6f, 0.5f));

    Paint rind = shaded("a87a54", "4a2c20", 0.1f, 0.9f);
    // The roots start inside the trunk, at 0.4 and 0.5, while it reaches down to 0.6, so the union
    // has no gaps.
    Shape trunk = either(polygon({-0.3f, 0.1f, 0.3f, 0.1f, 0.26f, 0.6f, -0.26f, 0.6f}),
                         pair(curve({0.12f, 0.4f}, {0.2f, 0.76f}, {0.68f, 0.82f}, 0.16f, 0.04f)),
                         pair(curve({0.04f, 0.5f}, {0.08f, 0.7f}, {0.24f, 0.84f}, 0.14f, 0.04f)));
    art.layer(art.empty()
                  .paint(trunk, rind)
                  .paint(pair(curve({0.12f, 0.4f}, {0.1f, 0.6f}, {0.24f, 0.78f}, 0.02f)), "4a2c20"));
    // The crook starts at the very point and width at which the straight staff ends. The staff
    // comes before the arm, so that the fingers close over it.
    part(either(line({0.74f, 0.84f}, {0.68f, -0.04f}, 0.055f),
                curve({0.68f, -0.04f}, {0.64f, -0.28f}, {0.82f, -0.24f}, 0.055f)),
         shaded("f0c080", "9a6034", -0.3f, 0.9f));
    part(either(line({0.26f, 0.28f}, {0.62f, 0.36f}, 0.11f, 0.09f), line({0.62f, 0.34f}, {0.78f, 0.26f}, 0.05f, 0.03f),
                line({0.62f, 0.36f}, {0.82f, 0.38f}, 0.05f, 0.03f), line({0.62f, 0.38f}, {0.76f, 0.48f}, 0.05f, 0.03f)),
         rind);

    // Mirrors first and shifts afterwards: a mark at 0.17 lands at 0.20 and -0.14. Shifting first
    // would only widen the pair and leave the face looking straight ahead.
    auto turned = [](const Shape& side) { return moved(pair(side), 0.03f, 0); };  // as she looks to the right
    // The box ends at y = 0.26 and the disc begins at 0.13, so what remains is the disc's upper
    // cap: an arched mouth with a flat lower edge.
    Shape mouth = both(moved(disc(0.14f, 0.16f), 0.03f, 0.29f), moved(box(1, 1, 0), 0, -0.74f));
    // The sockets lie at -0.14 and 0.20, the yellow eyes at -0.12 and 0.22. Those 0.02 to the
    // right give the gaze its direction.
    art.layer(
        art.empty()
            .paint(either(moved(disc(0.42f, 0.36f), 0, -0.18f), moved(disc(0.32f, 0.3f), 0, 0.06f)),
                   shaded("fffbe0", "e0e4b8", -0.5f, 0.4f))
            .paint(turned(moved(disc(0.1f), 0.17f, -0.08f)), "3a2a20")
            .paint(either(moved(disc(0.042f, 0.055f), -0.12f, -0.07f), moved(disc(0.042f, 0.055f), 0.22f, -0.07f)),
                   "ffd860")
            .paint(turned(curve({0.05f, -0.25f}, {0.18f, -0.26f}, {0.3f, -0.1f}, 0.04f, 0.02f)), "5a6a44")
            .paint(turned(curve({0.17f, 0.08f}, {0.23f, 0.14f}, {0.19f, 0.22f}, 0.012f)), "8a9468")
            .paint(curve({0.03f, -0.08f}, {0.05f, 0}, {0.06f, 0.05f}, 0.025f, 0.055f), "b0b888")
            .paint(mouth, "5a1020"));

    // Laid on after the face, so that these strands fall over its sides, while the curtain stays
    // behind everything.
    Paint hair = shaded("e4f0b0", "5aa044", -0.75f, 0.3f);
    part(moved(disc(0.2f, 0.16f), 0, -0.68f), hair);
    part(pair(either(curve({0.06f, -0.5f}, {0.46f, -0.6f}, {0.45f, 0.36f}, 0.13f, 0.01f),
                     curve({0.06f, -0.52f}, {0.58f, -0.62f}, {0.63f, 0.16f}, 0.13f, 0.01f))),
         hair);
    return art;
}

Art frostStag() {  // stands and bars the way
    Paint fur = shaded("9accf4", "284c80", -0.1f, 0.8f), horn = shaded("4a6088", "1c2a48", 0.7f, 0.9f);
    Art art(tall);
    // Draws one leg and mirrors it. The toes meet at the top and part at the ground by 0.3 times
    // the width: a foot at 0.2 with a width of 0.1 leaves a cleft from 0.185 to 0.215.
    auto legs = [&](Point top, Point foot, float wide) {  // two, on cloven hooves
        auto toe = [&](float side) {
            return polygon({foot.x, foot.y - 0.06f, foot.x + side * wide, foot.y - 0.06f, foot.x + side * 1.3f * wide,
                            foot.y + 0.08f, foot.x + side * 0.15f * wide, foot.y + 0.08f});
        };
        return art.empty()
            .paint(pair(line(top, {foot.x, foot.y - 0.05f}, 1.3f * wide, wide)), fur)
            .paint(pair(either(toe(-1), toe(1))), horn);
    };
    // The hind legs come before the body and the front legs after it. Hind feet end higher up, at
    // 0.7 against 0.8, which makes them look farther away.
    art.over(legs({0.37f, 0.3f}, {0.46f, 0.7f}, 0.08f))
        .layer(art.empty().paint(moved(disc(0.54f, 0.32f), 0, 0.3f), fur))
        .layer(legs({0.16f, 0.3f}, {0.2f, 0.8f}, 0.1f));
    // Half a ruff, mirrored. It reaches across the middle to -0.2, so the halves overlap and leave
    // no seam, and both share the long tip at x = 0.
    Shape icicles = pair(polygon(
        {-0.2f, -0.1f, 0.4f, -0.1f, 0.7f, 0.3f, 0.46f, 0.26f, 0.42f, 0.56f, 0.2f, 0.42f, 0, 0.74f, -0.2f, 0.42f}));
    // The brows are drawn on the head before it is placed, so they shrink and move with it.
    Art head =
        art.empty().emoji("FrostDeerHead").paint(pair(line({0.12f, -0.04f}, {0.4f, -0.16f}, 0.055f, 0.04f)), "1c3864");
    return art.layer(art.empty().paint(icicles, shaded("ffffff", "a4cdf4", 0, 0.6f)))
        .layer(art.empty().picture(head, {.y = -0.15f, .size = 0.84f}));
}

// --- the wolf king, seen from the side ---
const Tone wolfCoat = "7484ac";
// Mixed from wolfCoat, as are the paws and the far legs of the running wolf, so a new coat colour
// carries over to them. The chest has tones of its own.
const Paint wolfFur = shaded(mix(wolfCoat, white, 0.22f), mix(wolfCoat, bark, 0.4f), -0.6f, 0.9f, -20);
const Paint wolfPaw = shaded("c4cce4", wolfCoat, 0.7f, 0.95f);
const Paint wolfChest = shaded("ffffff", "b4bcd8", -0.3f, 0.5f);

// The caller draws the eye in the head's own coordinates, and the head takes its blank Art from it
// so that both fit together. The throat comes first, then the lower jaw and the skull over it, so
// the dark red shows only between the jaws. Crown and ear go on last.
Art wolfHead(const Art& eye) {  // looks to the right
    Art art = eye.empty();
    return art.paint(polygon({0, 0, 0.66f, 0, 0.5f, 0.46f, 0, 0.3f}), "4a0c1c")
        .layer(art.empty().paint(line({-0.16f, 0.24f}, {0.46f, 0.46f}, 0.2f, 0.08f), wolfFur))
        .layer(art.empty()
                   .paint(either(moved(disc(0.46f, 0.4f), -0.26f, 0.02f),
                                 line({-0.1f, -0.06f}, {0.7f, -0.06f}, 0.28f, 0.12f)),
                          wolfFur)
                   .paint(moved(disc(0.13f, 0.11f), 0.78f, -0.14f), ink)
                   .over(eye))
        .layer(art.empty().emoji("👑", {.x = -0.2f, .y = -0.5f, .size = 0.38f, .turn = -6}))
        .layer(art.empty().paint(polygon({-0.3f, -0.24f, -1, -0.4f, -0.56f, 0.12f}),
                                 shaded("3c4668", wolfCoat, -0.4f, 0.1f)));
}

Art howlingWolf() {
    Art art(tall);
    // The paw sits 0.07 ahead of the foot, because the wolf faces right.
    auto leg = [&](Point top, Point foot, float wide, float paws, float high) {
        return art.empty()
            .paint(line(top, foot, wide), wolfFur)
            .paint(moved(disc(paws, high), foot.x + 0.07f, foot.y + 0.02f), wolfPaw);
    };
    art.emoji("🌕", {.x = -0.36f, .y = -0.16f, .size = 0.56f, .colourful = 0.5f});
    Shape tail = curve({-0.3f, 0.76f}, {-0.9f, 0.9f}, {-0.76f, 0.4f}, 0.12f, 0.14f);
    // The pale tip is cut to the tail's own shape, so it can't spill over the edge. Then come the
    // far foreleg, the trunk together with the near one, the hind paw, the haunch over that paw,
    // and the chest fur.
    art.layer(art.empty().paint(tail, wolfFur).paint(both(tail, moved(disc(0.17f), -0.76f, 0.37f)), "e4e8f8"))
        .layer(leg({0.14f, 0.3f}, {0.14f, 0.78f}, 0.12f, 0.17f, 0.08f))
        .layer(art.empty()
                   .paint(line({-0.14f, 0.46f}, {0.1f, 0}, 0.35f, 0.3f), wolfFur)
                   .over(leg({0.34f, 0.2f}, {0.38f, 0.78f}, 0.13f, 0.18f, 0.09f)))
        .layer(art.empty().paint(moved(disc(0.24f, 0.09f), -0.06f, 0.8f), wolfPaw))
        .layer(art.empty().paint(moved(disc(0.32f, 0.29f), -0.22f, 0.56f), wolfFur))
        .layer(
            art.empty().paint(polygon({-0.22f, -0.2f, -0.34f, 0.16f, -0.14f, 0.1f,  -0.1f, 0.34f, 0.08f, 0.2f, 0.2f,
                                       0.48f,  0.34f, 0.22f,  0.54f, 0.3f,   0.48f, 0.06f, 0.62f, 0,     0.4f, -0.3f}),
                              wolfChest));
    Art shut = art.empty().paint(curve({0, -0.12f}, {0.1f, 0.02f}, {0.24f, -0.08f}, 0.04f), ink);
    // The head is drawn level and tipped back as a whole, so that crown, ear and shut eye follow
    // the muzzle upwards.
    return art.layer(art.empty().picture(wolfHead(shut), {.x = 0.16f, .y = -0.32f, .size = 0.66f, .turn = -50}));
}

Art runningWolf() {  // as the common one: one contour around trunk and near legs
    // Thigh and shin meet at the knee with the same width, 0.13, so the joint has no step.
    auto leg = [](Point hip, Point knee, Point paw) {
        return either(line(hip, knee, 0.22f, 0.13f), line(knee, paw, 0.13f, 0.1f),
                      moved(disc(0.14f, 0.1f), paw.x + 0.03f, paw.y));
    };
    Shape far = either(leg({-0.4f, 0.3f}, {-0.6f, 0.44f}, {-0.74f, 0.42f}),
                       leg({0.2f, 0.28f}, {0.5f, 0.38f}, {0.72f, 0.34f})),
          near = either(leg({-0.4f, 0.28f}, {-0.42f, 0.54f}, {-0.6f, 0.7f}),
                        leg({0.18f, 0.32f}, {0.4f, 0.54f}, {0.56f, 0.7f})),
          tail = curve({-0.5f, 0.14f}, {-0.84f, 0.08f}, {-0.72f, -0.32f}, 0.1f, 0.14f);
    Art art(tall);
    // Far legs are a layer in a flat, darker tone behind the trunk. The near legs are joined to
    // the trunk before painting, so no line parts them. Paws are tinted by discs cut to the legs.
    art.emoji("🌕", {.x = -0.26f, .y = -0.34f, .size = 0.5f, .colourful = 0.5f})
        .layer(art.empty().paint(tail, wolfFur).paint(both(tail, moved(disc(0.18f), -0.72f, -0.34f)), "e4e8f8"))
        .layer(art.empty()
                   .paint(far, mix(wolfCoat, bark, 0.45f))
                   .paint(both(far, scattered(disc(0.19f), {{-0.74f, 0.47f}, {0.78f, 0.39f}})), "a8b0cc"))
        .layer(art.empty()
                   .paint(either(line({-0.36f, 0.2f}, {0.16f, 0.12f}, 0.27f, 0.32f), near), wolfFur)
                   .paint(both(near, scattered(disc(0.19f), {{-0.6f, 0.75f}, {0.62f, 0.75f}})), "c4cce4"))
        .layer(art.empty().paint(
            polygon({-0.1f, -0.3f, -0.26f, -0.02f, -0.1f, 0,     -0.12f, 0.2f,  0.04f, 0.16f, 0.08f, 0.4f, 0.2f,
                     0.28f, 0.32f, 0.52f,  0.4f,   0.26f, 0.56f, 0.28f,  0.52f, 0.06f, 0.6f,  0,     0.4f, -0.3f}),
            wolfChest));
    // The polygon's upper edge slopes down towards the muzzle. At x = 0.1 it is at about -0.17,
    // while the disc would reach up to -0.24, so the top of the eye is sliced off at a slant.
    Shape eye = both(moved(disc(0.17f, 0.15f), 0.1f, -0.09f),
                     polygon({-0.3f, -0.32f, 0.4f, -0.06f, 0.4f, 0.4f, -0.3f, 0.4f}));  // below its brow
    // Carries a fang as well as the eye: wolfHead() lays this Art over skull and jaw, so the tooth
    // shows in front of both.
    Art glare = art.empty()
                    .paint(eye, "ffd860")
                    .paint(both(eye, moved(disc(0.06f, 0.1f), 0.13f, -0.07f)), ink)
                    .paint(line({-0.14f, -0.29f}, {0.28f, -0.12f}, 0.035f, 0.065f), ink)
                    .paint(polygon({0.46f, 0.06f, 0.6f, 0.05f, 0.54f, 0.24f}), "ffffff");
    return art.layer(art.empty().picture(wolfHead(glare), {.x = 0.27f, .y = -0.24f, .size = 0.66f, .turn = 8}));
}

Art lanternLady() {  // lanterns hang from her parasol, and her gown is one
    Art art(tall);
    art.paint(line({0, -0.84f}, {0, -0.7f}, 0.05f), "ffd060");
    // Keeps the part of the disc above y = -0.34, a dome that starts at -0.8. The ribs and the
    // golden hem are cut to the same shape.
    Shape roof = both(moved(disc(0.86f, 0.46f), 0, -0.34f), moved(box(2, 1, 0), 0, -1.34f));
    Art parasol = art.empty().paint(roof, shaded("ff8a9a", "9a2458", -0.8f, -0.34f));
    for (float wide : {0.28f, 0.58f})
        parasol.paint(both(roof, ring(moved(disc(wide, 0.46f), 0, -0.34f), 0.025f)), "6a18388f");
    art.layer(parasol.paint(both(roof, moved(box(2, 0.05f, 0), 0, -0.39f)), "ffd060"));

    Art lady(tall);
    dress(lady, "LanternLady");
    // Keeps what lies within 0.3 of the middle and above y = 0.66. The lower cut runs through the
    // middle of the paper gown, which hides it, so this has to happen before the gown is laid on.
    lady.cut(moved(box(0.3f, 1, 0), 0, -0.34f));  // without its arms: hers meet before her
    Shape paper = moved(disc(0.48f, 0.29f), 0, 0.66f);
    Art gown = lady.empty().paint(paper, lamplight({0, 0.66f}, 0.5f, 0.32f));
    for (float wide : {0.15f, 0.33f})
        gown.paint(both(paper, ring(moved(disc(wide, 0.29f), 0, 0.66f), 0.03f)), "8a1c1899");
    // Sleeves go over the gown and the hands over the sleeves' ends. The head is last.
    lady.layer(gown)
        .layer(lady.empty().paint(moved(box(0.2f, 0.045f, 0.02f), 0, 0.94f), shaded(gold, 0.9f, 0.98f)))
        .layer(lady.empty().paint(pair(line({0.36f, 0.3f}, {0.2f, 0.5f}, 0.1f, 0.13f)),
                                  shaded("e0608c", "a03058", 0.2f, 0.6f)))
        .layer(lady.empty().paint(moved(disc(0.12f, 0.08f), 0, 0.52f), "fce4d4"))
        .layer(lady.empty().picture(head("LanternLady", Mood::calm, tall), {.y = -0.32f, .size = 0.68f}));
    art.layer(art.empty().picture(lady, {.y = 0.12f, .size = 0.8f}));
    // From the lowest up, so that where two lanterns overlap the upper one is in front.
    for (float y : {0.6f, 0.26f, -0.08f})
        for (float x : {-0.67f, 0.67f}) art.layer(art.empty().emoji("🏮", {.x = x, .y = y, .size = 0.28f}));
    return art;
}
}  // namespace

// The drawing functions are private to this file, so this list is the way to reach them. It
// appends without looking for a name that is already there.
void bosses(Pictures& all) {
    all.emplace_back("boss_3103", willowWitch);
    all.emplace_back("boss_3106", howlingWolf);
    all.emplace_back("RunningWolfKing", runningWolf);
    all.emplace_back("boss_3107", lanternLady);
    all.emplace_back("boss_3111", frostStag);
    all.emplace_back("boss_3113", lampEater);
}
