// Heads of beasts, from the front. Those that the font has, too, have the name of its emoji.
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
const Tone ivory = "fff4dc", pink = "f4a0a0";

// Both sides are derived from one tone, so a beast changes colour through a single value. The
// gradient runs through the picture and not through the shape: an ear and a face painted with the
// same range shade on into one another.
Paint fur(Tone color, float from = -0.7f, float to = 0.8f) {
    return shaded(mix(color, white, 0.22f), mix(color, bark, 0.28f), from, to, -20);
}
Tone pale(Tone color, float part = 0.55f) { return mix(color, white, part); }
// Paints on the picture it is given and hands the same one back, so calls can be chained or nested
// inside layer(). The size scales the eye and its highlight, but neither the height nor the
// distance between the eyes.
Art& eyes(Art& art, float y = 0.1f, float apart = 0.27f, float size = 1) {
    // The highlights are placed one by one, because pair() would mirror them and the light has to
    // come from one side. With 0.27 apart and size 1 they lie at 0.3 and -0.24, both 0.03 to the
    // right of their eye.
    return art.paint(pair(disc(0.09f * size, 0.13f * size), apart, y), ink)
        .paint(moved(disc(0.035f * size), apart + 0.03f * size, y - 0.05f * size), white)
        .paint(moved(disc(0.035f * size), 0.03f * size - apart, y - 0.05f * size), white);
}
// The arches meet at the height y in the middle and end 0.02 lower at the sides. Callers paint the
// nose afterwards, a little above y, so that it sits on the join.
Art& smile(Art& art, float y, float wide, Tone color = ink) {  // two arches below the nose
    return art.paint(pair(curve({0, y}, {wide * 0.4f, y + 0.14f}, {wide, y + 0.02f}, 0.022f)), color);
}

// Of beasts that charge: yellow eyes below brows that meet.
Art& glare(Art& art) {
    // The order matters: pupils go on the yellow, and the brows come last to cut off its upper
    // edge. They fall from 0.01 outside to 0.14 near the middle, which makes the anger. All places
    // are fixed, so a head that uses this needs its forehead here.
    return art.paint(pair(disc(0.1f, 0.09f), 0.19f, 0.17f), "ffd860")
        .paint(pair(disc(0.045f, 0.07f), 0.17f, 0.19f), ink)
        .paint(pair(line({0.05f, 0.14f}, {0.32f, 0.01f}, 0.06f, 0.04f)), "3a1812");
}

// One head for foxes and wolves. The cheek is how far the lower face reaches to the side, and the
// tufts are joined to the skull, so they share its fur and its contour. Wild ones get yellow eyes
// and brows.
Art foxlike(Tone coat, Tone dark, float cheek, const Shape& tufts, bool wild) {
    // The ears are painted before the face is laid on, which hides their roots. Their gradient
    // begins with the dark tone, so the tips are dark and the coat's own colour is reached at
    // -0.2.
    Shape ear = polygon({0.16f, -0.26f, 0.6f, -0.86f, 0.76f, 0.06f}),
          inner = polygon({0.36f, -0.24f, 0.58f, -0.6f, 0.64f, -0.06f});
    Shape skull =
        either(moved(disc(0.6f, 0.46f), 0, 0.02f),
               polygon({-cheek, 0.22f, -0.5f, -0.14f, 0.5f, -0.14f, cheek, 0.22f, 0.1f, 0.76f, -0.1f, 0.76f}), tufts);
    Art art(large);
    art.paint(pair(ear), shaded(dark, coat, -0.7f, -0.2f)).paint(pair(inner), pale(coat, 0.35f));
    Art face = art.empty().paint(skull, fur(coat));
    // The pale mask is drawn larger than the head, out to cheek + 0.02 and down to 0.8, and both()
    // trims it to the skull. Its upper edge leaves a wedge of coat that narrows towards the nose.
    face.paint(
            both(skull,
                 pair(polygon(
                     {{cheek + 0.02f, 0.2f}, {0.5f, 0.24f}, {0.24f, 0.3f}, {0.07f, 0.56f}, {0, 0.8f}, {0.3f, 0.8f}}))),
            shaded("fffaf0", "e8dcd0", 0.2f, 0.8f))
        .paint(moved(disc(0.12f, 0.085f), 0, 0.7f), ink)
        .paint(moved(disc(0.035f, 0.02f), 0.03f, 0.67f), "ffffffa0");
    // The yellow must come before eyes(), whose ink would otherwise vanish beneath it. It is 0.14
    // wide against 0.09 for the eye at the same 0.27, so a rim of 0.05 stays visible at the sides.
    // The brows follow after the eyes to cover their tops.
    if (wild) face.paint(pair(disc(0.14f, 0.15f), 0.27f, 0.1f), "ffd860");
    eyes(face, 0.12f);
    if (wild) face.paint(pair(line({0.1f, 0.04f}, {0.44f, -0.14f}, 0.07f, 0.05f)), dark);
    return art.layer(face);
}
// The small disc stands for no tufts: it lies wholly inside the skull, so joining it changes
// nothing.
Art fox(bool wild) { return foxlike("f4843c", "5a2a20", 0.84f, disc(0.1f), wild); }
Art wolf() {  // with ragged cheeks
    // These reach out to 0.86, beyond the cheek of 0.7 given below; with a wider cheek the rags
    // would sink into the face.
    Shape tufts =
        pair(polygon({0.4f, -0.1f, 0.86f, 0.1f, 0.7f, 0.2f, 0.82f, 0.38f, 0.56f, 0.38f, 0.56f, 0.56f, 0.2f, 0.5f}));
    return foxlike("52607e", "242c40", 0.7f, tufts, true);
}

Art rat() {
    Tone coat = "a8b4c4";
    Art art(large);
    art.paint(pair(disc(0.33f), 0.5f, -0.48f), fur(coat, -0.9f, 0))
        .paint(pair(disc(0.21f), 0.5f, -0.46f), shaded(pink, "d87a80", -0.7f, -0.2f));
    Art face =
        art.empty().paint(either(moved(disc(0.56f, 0.5f), 0, 0.12f), moved(disc(0.34f, 0.36f), 0, 0.44f)), fur(coat));
    // The muzzle comes first, then the teeth as one white box, which a thin line in the tone of
    // the coat splits in two.
    face.paint(moved(disc(0.28f, 0.22f), 0, 0.52f), pale(coat, 0.7f))
        .paint(moved(box(0.09f, 0.09f, 0.02f), 0, 0.7f), white)
        .paint(line({0, 0.63f}, {0, 0.78f}, 0.01f), "a8b4c4");
    // The whiskers fan out from a height of 0.5: the one that starts at 0.44 ends at 0.38, the one
    // at 0.56 ends at 0.62.
    for (float y : {0.44f, 0.56f}) face.paint(pair(line({0.24f, y}, {0.6f, y + (y - 0.5f)}, 0.016f)), ink);
    return art.layer(
        eyes(face, 0.14f).paint(moved(disc(0.11f, 0.085f), 0, 0.38f), shaded("ff9aa0", "d85a70", 0.3f, 0.46f)));
}

Art boar() {
    Art art(large);
    // Head and ears are one shape on the bottom picture, so no contour runs between them. The
    // glare is painted straight onto it, before the tusks and the snout are laid on top.
    art.paint(either(moved(disc(0.44f, 0.42f), 0, 0.24f), pair(polygon({0.16f, 0, 0.56f, -0.22f, 0.44f, 0.22f}))),
              fur("8a5e4c", -0.3f, 0.8f));
    // The tusks need their own layer below the snout: they start at 0.2, 0.6, which is inside the
    // snout's ellipse, and so seem to grow from behind it.
    return glare(art)
        .layer(art.empty().paint(pair(curve({0.2f, 0.6f}, {0.6f, 0.66f}, {0.56f, 0.16f}, 0.09f, 0.01f)),
                                 shaded("ffffff", "e0d0b0", 0.2f, 0.7f)),
               0.04f)
        .layer(art.empty()
                   .paint(moved(disc(0.27f, 0.2f), 0, 0.5f), shaded("f4b0a4", "b86a64", 0.3f, 0.7f))
                   .paint(pair(disc(0.05f, 0.08f), 0.1f, 0.5f), "5a2428"),
               0.04f);
}

Art toad(Tone skin, bool smiles) {
    Art art(large);
    art.paint(pair(disc(0.29f), 0.44f, -0.34f), fur(skin)).paint(moved(disc(0.82f, 0.54f), 0, 0.2f), fur(skin));
    // The head's ellipse is repeated here to keep the pale part within the head, so both must be
    // changed together. The second disc sets the upper edge of the belly, at 0.62 - 0.4 = 0.22 in
    // the middle.
    Shape belly = both(moved(disc(0.82f, 0.54f), 0, 0.2f), moved(disc(0.8f, 0.4f), 0, 0.62f));
    art.paint(belly, pale(mix(skin, Tone("ffffa0"), 0.4f), 0.5f))
        .paint(pair(disc(0.2f), 0.44f, -0.36f), shaded("fff8a0", "f0c030", -0.56f, -0.16f))
        .paint(pair(disc(0.14f, 0.085f), 0.44f, -0.35f), ink);
    // The pupils lie at -0.44 and 0.44; both highlights are 0.05 to the right of them, as in
    // eyes().
    for (float x : {-0.39f, 0.49f}) art.paint(moved(disc(0.035f), x, -0.39f), white);
    // The first entry names the type, and the bare braces after it are read as the same tuple.
    // Each wart is mirrored, so three entries make six.
    for (auto [x, y, r] : {std::tuple{0.58f, 0.04f, 0.05f}, {0.42f, 0.1f, 0.03f}, {0.66f, 0.14f, 0.03f}})
        art.paint(pair(disc(r), x, y), mix(skin, bark, 0.35f).faded(0.6f));
    if (smiles) art.paint(curve({-0.62f, 0.2f}, {0, 0.52f}, {0.62f, 0.2f}, 0.032f), ink);
    return art.paint(pair(disc(0.03f, 0.02f), 0.07f, 0.06f), ink);
}

Art ox() {  // lowered to charge
    Art art(large);
    // The horns go on before the face, which covers their thick roots. They taper from 0.13 to
    // 0.01 and turn upwards from the sides of the lowered head.
    art.paint(pair(curve({0.2f, -0.04f}, {0.86f, 0.1f}, {0.76f, -0.52f}, 0.13f, 0.01f)),
              shaded("fff4d0", "b8925a", -0.5f, 0.1f));
    Art face = art.empty().paint(either(moved(disc(0.36f, 0.3f), 0, 0.12f), moved(box(0.25f, 0.3f, 0.14f), 0, 0.34f)),
                                 fur("8a4a3c", -0.2f, 0.8f));
    // A separate picture, so that layer() can draw a contour between muzzle and face. Painted onto
    // the face it would have none. The nose ring follows as a third layer, across the lower edge
    // of the muzzle.
    Art muzzle = art.empty()
                     .paint(moved(disc(0.3f, 0.19f), 0, 0.56f), shaded("f4d0b8", "c08a78", 0.3f, 0.8f))
                     .paint(pair(disc(0.06f, 0.045f), 0.13f, 0.5f, 20), "6a3434");
    // glare() changes the face before it is laid down, as the argument is worked out first.
    return art.layer(glare(face))
        .layer(muzzle, 0.035f)
        .layer(art.empty().paint(moved(ring(disc(0.1f), 0.04f), 0, 0.66f), "ffd060"), 0.03f);
}

// The side branches start close to the main one, so that the union has no gaps. As a single shape
// the antlers take one paint and one gradient.
Shape horns() {
    return pair(either(curve({0.14f, -0.28f}, {0.5f, -0.4f}, {0.42f, -0.86f}, 0.06f, 0.03f),
                       curve({0.36f, -0.46f}, {0.66f, -0.5f}, {0.7f, -0.76f}, 0.045f, 0.025f),
                       line({0.3f, -0.4f}, {0.18f, -0.7f}, 0.04f, 0.025f)));
}
// Like horns(), this gives deer() something to put behind the head. All four spikes start broad
// and end at 0.012, so they look like ice and not like branches.
Shape icicles() {
    return pair(either(curve({0.12f, -0.24f}, {0.56f, -0.3f}, {0.84f, -0.84f}, 0.1f, 0.012f),
                       line({0.36f, -0.36f}, {0.42f, -0.85f}, 0.1f, 0.012f),
                       line({0.2f, -0.3f}, {0.1f, -0.7f}, 0.08f, 0.012f),
                       line({0.56f, -0.44f}, {0.85f, -0.42f}, 0.07f, 0.012f)));
}
// A diamond of four on the forehead: pair() supplies the two in the middle row.
Shape spots() {
    return either(moved(disc(0.035f), 0, -0.3f), pair(disc(0.035f), 0.12f, -0.22f), moved(disc(0.035f), 0, -0.16f));
}
// Antlers, their material and the mark are handed in, so another kind of deer needs no new head.
// The mark isn't trimmed to the face: it has to fit on the forehead, whose top is at -0.44.
Art deer(Tone coat, const Shape& antlers, Material of, const Shape& mark) {
    Art art(large);
    art.paint(antlers, shaded(of, -0.8f, -0.3f));
    // The ears are laid over the antlers with a contour, and the face then covers the roots of
    // both.
    art.layer(art.empty()
                  .paint(pair(disc(0.28f, 0.13f), 0.58f, -0.1f, -18), fur(coat))
                  .paint(pair(disc(0.17f, 0.06f), 0.6f, -0.1f, -18), pale(coat)));
    Art face =
        art.empty().paint(either(moved(disc(0.44f, 0.42f), 0, -0.02f), moved(disc(0.28f, 0.4f), 0, 0.4f)), fur(coat));
    face.paint(mark, pale(coat, 0.8f))
        .paint(moved(disc(0.22f, 0.18f), 0, 0.6f), shaded("ffffff", "e8d8d0", 0.4f, 0.8f))
        .paint(moved(disc(0.12f, 0.08f), 0, 0.54f), ink);
    return art.layer(eyes(face, 0.06f, 0.25f));
}

Art ape() {  // of the mountains, as the old books paint it
    Art art(large);
    art.paint(pair(disc(0.16f, 0.18f), 0.66f, -0.02f), fur("8a6a58"));
    Art face =
        art.empty().paint(either(moved(disc(0.66f, 0.62f), 0, -0.1f), moved(disc(0.5f, 0.4f), 0, 0.3f)), fur("7a6450"));
    face.paint(either(moved(disc(0.46f, 0.34f), 0, -0.06f), moved(disc(0.36f, 0.4f), 0, 0.28f)),
               shaded("4a3c3a", "2a2024", -0.4f, 0.6f));
    face.paint(polygon({-0.44f, 0.42f, 0.44f, 0.42f, 0.26f, 0.74f, 0, 0.88f, -0.26f, 0.74f}),
               shaded("ffd060", "d8862a", 0.4f, 0.85f));
    // Kept in a variable because it is used twice, to fill the blue cheek and to trim its grooves.
    Shape cheek = moved(disc(0.15f, 0.27f), 0.21f, 0.24f, -14);
    face.paint(pair(cheek), shaded("a0d4ff", "3a6ac8", 0, 0.5f));
    // The grooves run from 0 to 0.5, and both() cuts off whatever leaves the tilted cheek. The
    // first goes from 0.14 to 0.22 across, the second from 0.22 to 0.3.
    for (float x : {0.16f, 0.24f})
        face.paint(pair(both(cheek, line({x - 0.02f, 0}, {x + 0.06f, 0.5f}, 0.013f))), "2a4a9a");
    face.paint(either(line({0, -0.16f}, {0, 0.3f}, 0.055f, 0.09f), moved(disc(0.15f, 0.1f), 0, 0.38f)),
               shaded("ff6a4a", "c82020", -0.1f, 0.5f))
        .paint(pair(disc(0.035f), 0.06f, 0.4f), "5a1018")
        .paint(curve({-0.16f, 0.6f}, {0, 0.54f}, {0.16f, 0.6f}, 0.025f), "5a2a18");
    // The yellow is wider than the small eyes painted last at size 0.7, 0.13 against 0.063, so it
    // shows around them.
    face.paint(pair(disc(0.13f, 0.12f), 0.24f, -0.1f), "ffe070")
        .paint(pair(line({0.08f, -0.2f}, {0.42f, -0.3f}, 0.05f)), "3a2a26");
    return art.layer(eyes(face, -0.08f, 0.24f, 0.7f));
}

Art panda() {
    Art art(large);
    art.paint(pair(disc(0.25f), 0.52f, -0.5f), fur("4a4650", -0.8f, 0));
    Art face = art.empty().paint(either(moved(disc(0.7f, 0.58f), 0, 0.06f), moved(disc(0.56f, 0.4f), 0, 0.34f)),
                                 shaded("ffffff", "dcd4dc", -0.4f, 0.8f, -20));
    // The dark patches lean outwards and must be there before the eyes, which sit slightly further
    // in, at 0.26 instead of 0.29.
    face.paint(pair(disc(0.18f, 0.23f), 0.29f, 0.12f, 28), shaded("5a5260", ink, -0.1f, 0.4f));
    eyes(face, 0.12f, 0.26f, 0.9f);
    return art.layer(smile(face, 0.46f, 0.11f).paint(moved(disc(0.09f, 0.065f), 0, 0.4f), ink));
}

Art cat() {
    Tone coat = "6a6278";
    Art art(large);
    art.paint(pair(polygon({0.14f, -0.3f, 0.56f, -0.86f, 0.7f, 0.02f})), fur(coat))
        .paint(pair(polygon({0.34f, -0.3f, 0.53f, -0.6f, 0.59f, -0.14f})), "d88a9a");
    Art face = art.empty().paint(moved(disc(0.68f, 0.56f), 0, 0.14f), fur(coat));
    // Slit pupils don't come out of eyes(), so the parts are painted here: iris, slit, then
    // highlights, both 0.05 to the right of the middle of their iris.
    face.paint(pair(disc(0.17f, 0.19f), 0.28f, 0.08f), shaded("fff890", "f0b020", -0.1f, 0.3f))
        .paint(pair(disc(0.055f, 0.15f), 0.3f, 0.08f), ink);
    for (float x : {-0.23f, 0.33f}) face.paint(moved(disc(0.035f), x, 0), white);
    // These fan out from 0.38, a little steeper than the rat's: 0.34 ends at about 0.29 and 0.44
    // at about 0.51. They and the smile are pale because ink would hardly show on this coat.
    for (float y : {0.34f, 0.44f}) face.paint(pair(line({0.3f, y}, {0.78f, y + 1.2f * (y - 0.38f)}, 0.014f)), "d8d0e0");
    return art.layer(smile(face, 0.42f, 0.14f, "e8e0f0").paint(moved(disc(0.07f, 0.05f), 0, 0.36f), "ff9aa8"));
}

Art rabbit() {
    // One paint for ears and face, so the shade deepens from the tips of the ears down to the chin
    // without a break.
    Paint coat = shaded("ffffff", "d4cce0", -0.6f, 0.9f, -20);
    Art art(large);
    art.paint(pair(disc(0.17f, 0.46f), 0.26f, -0.4f, 8), coat)
        .paint(pair(disc(0.08f, 0.34f), 0.26f, -0.38f, 8), shaded("ffc0c8", "f08a9a", -0.7f, 0));
    Art face = art.empty().paint(moved(disc(0.56f, 0.48f), 0, 0.34f), coat);
    face.paint(pair(disc(0.1f, 0.06f), 0.36f, 0.48f), "ff8a9070");
    // Worked out from the inside: eyes, smile and nose change the face in turn, and then the
    // finished face is laid over the ears.
    return art.layer(
        smile(eyes(face, 0.28f, 0.25f), 0.48f, 0.1f).paint(moved(disc(0.06f, 0.045f), 0, 0.43f), "f07a90"));
}

Art elephant() {
    Tone skin = "f0ecf6";
    Art art(large);
    art.paint(pair(disc(0.32f, 0.42f), 0.54f, -0.06f), fur(skin))
        .paint(pair(disc(0.2f, 0.29f), 0.57f, -0.04f), shaded("f4c0c0", "c88a94", -0.3f, 0.3f));
    Art face = art.empty().paint(moved(disc(0.44f, 0.5f), 0, -0.12f), fur(skin));
    eyes(face, 0, 0.3f);
    // From back to front: ears, face, tusks, trunk, cloth. The eyes are painted on the face
    // beforehand, 0.3 apart, to leave room for the trunk between them.
    art.layer(face).layer(
        art.empty().paint(pair(curve({0.2f, 0.28f}, {0.3f, 0.56f}, {0.44f, 0.5f}, 0.06f, 0.03f)), ivory), 0.035f);
    // Both curves share the point 0.06, 0.66 and the width 0.12 there; if they differed, the trunk
    // would show a step.
    Shape trunk = either(curve({0, 0.08f}, {-0.02f, 0.5f}, {0.06f, 0.66f}, 0.14f, 0.12f),
                         curve({0.06f, 0.66f}, {0.2f, 0.84f}, {0.36f, 0.66f}, 0.12f, 0.08f));
    Art nose = art.empty().paint(trunk, fur(skin, 0, 0.9f));
    // The folds are drawn wider than the trunk and trimmed to it. They stay in its upper, nearly
    // straight part.
    for (float y : {0.2f, 0.34f, 0.48f})
        nose.paint(both(trunk, curve({-0.2f, y}, {0, y + 0.07f}, {0.2f, y}, 0.014f)), "8a8098");
    Shape cloth = polygon({-0.3f, -0.56f, 0.3f, -0.56f, 0, -0.1f});
    return art.layer(nose, 0.04f)
        .layer(art.empty()
                   .paint(cloth, shaded(lacquer, -0.6f, -0.1f))
                   .paint(ring(cloth, 0.05f), "ffd060")
                   .paint(moved(disc(0.07f), 0, -0.42f), "ffd060"),
               0.035f);
}

Art lion() {  // as it sits before gates
    Art art(large);
    // Eleven curls, clockwise from the top: the first lies at -90 degrees, the next at about -57.
    // Neighbours are some 0.33 apart but 0.5 across, so they overlap, and a layer of its own gives
    // each a contour. The face comes afterwards and covers the inner parts.
    for (int i = 0; i < 11; i++) {
        Point at = directionAt(float(i) * 360 / 11 - 90);
        float x = at.x * 0.58f, y = at.y * 0.58f;
        art.layer(art.empty()
                      .paint(moved(disc(0.25f), x, y), shaded("ffa040", "b8481c", -0.8f, 0.8f))
                      .paint(ring(moved(disc(0.15f), x, y), 0.04f), "ffd060")
                      .paint(moved(disc(0.05f), x, y), "ffd060"),
                  0.03f);
    }
    Tone coat = "f8b850";
    Art face =
        art.empty().paint(either(moved(disc(0.5f, 0.44f), 0, -0.02f), moved(disc(0.42f, 0.3f), 0, 0.26f)), fur(coat));
    face.paint(pair(disc(0.2f, 0.16f), 0.14f, 0.36f), "fff0d0")
        .paint(pair(curve({0.08f, -0.2f}, {0.26f, -0.36f}, {0.42f, -0.16f}, 0.05f, 0.02f)), "c02a20")
        .paint(moved(disc(0.05f, 0.08f), 0, -0.3f), "e8442c");
    return art.layer(smile(eyes(face, 0, 0.22f, 0.95f), 0.36f, 0.2f)
                         .paint(moved(disc(0.17f, 0.1f), 0, 0.24f), shaded("d8643a", "8a2c1c", 0.14f, 0.34f)),
                     0.04f);
}

Shape antlers() {
    return pair(either(curve({0.2f, -0.36f}, {0.5f, -0.5f}, {0.5f, -0.86f}, 0.07f, 0.03f),
                       curve({0.4f, -0.52f}, {0.6f, -0.56f}, {0.74f, -0.74f}, 0.05f, 0.025f)));
}
// The same head awake or asleep. Spikes, antlers, face, snout and whiskers are laid down from back
// to front, and the eyes come last because they reach down to 0.16, over the snout that begins at
// 0.11.
Art dragon(Tone skin, Tone mane, bool asleep = false) {
    Art art(large);
    Shape spikes = pair(polygon({0.3f, -0.4f, 0.7f, -0.5f, 0.62f, -0.28f, 0.86f, -0.12f, 0.68f, 0, 0.86f, 0.24f, 0.64f,
                                 0.28f, 0.72f, 0.56f, 0.3f, 0.5f}));
    art.paint(spikes, shaded(mix(mane, Tone("ffe070"), 0.4f), mix(mane, bark, 0.2f), -0.5f, 0.6f));
    art.layer(art.empty().paint(antlers(), shaded(gold, -0.85f, -0.3f)));
    Art face =
        art.empty().paint(either(moved(disc(0.52f, 0.46f), 0, -0.04f), moved(disc(0.4f, 0.36f), 0, 0.32f)), fur(skin));
    face.paint(pair(curve({0.1f, -0.2f}, {0.3f, -0.38f}, {0.5f, -0.22f}, 0.06f, 0.03f)),
               shaded("ffe890", "f0a020", -0.4f, -0.1f))
        .paint(moved(disc(0.09f, 0.13f), 0, -0.34f), shaded(gold, -0.5f, -0.2f));
    if (asleep) {
        face.paint(curve({-0.2f, 0.52f}, {0, 0.62f}, {0.2f, 0.52f}, 0.025f), ink);
    } else {
        // The open mouth belongs to the face, so that the snout laid on later hides its upper edge
        // and the roots of the teeth: these start at 0.42, while the snout reaches to about 0.49
        // in the middle.
        face.paint(moved(disc(0.32f, 0.17f), 0, 0.52f), "7a1420").paint(moved(disc(0.2f, 0.08f), 0, 0.6f), "f0705c");
        for (float x : {0.1f, 0.24f}) face.paint(pair(polygon({x - 0.05f, 0.42f, x + 0.05f, 0.42f, x, 0.58f})), white);
    }
    art.layer(face);
    Art snout = art.empty()
                    .paint(moved(disc(0.44f, 0.19f), 0, 0.3f), fur(mix(skin, white, 0.15f), 0, 0.6f))
                    .paint(pair(disc(0.07f, 0.05f), 0.16f, 0.27f), mix(skin, ink, 0.75f));
    art.layer(snout, 0.035f);
    art.layer(art.empty().paint(pair(curve({0.36f, 0.32f}, {0.7f, 0.3f}, {0.8f, 0.74f}, 0.035f, 0.02f)), "ffd060"),
              0.03f);
    // Closed lids are two hanging arches and need nothing of what follows, neither whites nor
    // pupils.
    if (asleep) return art.paint(pair(curve({0.1f, -0.02f}, {0.25f, 0.16f}, {0.4f, -0.02f}, 0.035f)), ink);
    // The whites are mirrored, the pupils are not: at 0.27 and -0.21 both are shifted by 0.03, so
    // the eyes look the same way.
    art.paint(pair(disc(0.15f, 0.16f), 0.24f, 0), "fffbe8")
        .paint(moved(disc(0.075f, 0.1f), 0.27f, 0.02f), ink)
        .paint(moved(disc(0.075f, 0.1f), -0.21f, 0.02f), ink);
    for (float x : {-0.18f, 0.3f}) art.paint(moved(disc(0.03f), x, -0.02f), white);
    return art;
}

// Its maw is full of light, its eyes are sad.
Art lampEater() {
    Tone skin = "9a6ad0";
    // The distance from the middle of the maw, measured in ellipses: 0 at the middle, 1 on the
    // rim. The same middle and size are given to glowing() below, and must stay equal for the
    // shine to fit the light.
    auto light = [](Point p) { return std::hypot(p.x / 0.42f, (p.y - 0.58f) / 0.38f); };
    // Wraps a paint in the shine of the maw. It is full where the distance is at most far - 0.7
    // and gone at far: with 1.45, a point on the rim gets 0.45 / 0.7, about 0.64, and so a little
    // over half of the warm tone. At most 0.85 is mixed in, so some hide stays visible.
    auto lit = [light](const Paint& hide, float far) {  // from below
        // Captures by value, since the paint is called after this function has returned and the
        // one it wraps may be a temporary.
        return [=](Point p) {
            float warm = std::clamp((far - light(p)) / 0.7f, 0.0f, 1.0f);
            return mix(hide(p), mix(Tone("e0486a"), Tone("ffa848"), warm), 0.85f * warm);
        };
    };
    Art art(large);
    art.layer(art.empty().paint(moved(antlers(), 0, -0.04f), shaded(gold, -0.85f, -0.3f)));
    Shape maw = either(moved(disc(0.41f, 0.32f), 0, 0.54f), moved(disc(0.32f, 0.3f), 0, 0.42f));
    Art face = art.empty().paint(either(moved(disc(0.52f, 0.46f), 0, -0.12f), moved(disc(0.52f, 0.54f), 0, 0.4f)),
                                 lit(fur(skin), 1.45f));
    // The teeth lie on the light and below the snout, which is laid on later and hides the roots
    // of the upper ones.
    face.paint(moved(disc(0.08f, 0.12f), 0, -0.42f), shaded(gold, -0.55f, -0.3f))
        .paint(maw, glowing("fffbe0", "ffb030", "c4201a", {0, 0.58f}, 0.42f, 0.38f))
        .paint(pair(either(polygon({0.15f, 0.24f, 0.36f, 0.26f, 0.29f, 0.6f}),
                           polygon({0.1f, 0.87f, 0.28f, 0.81f, 0.2f, 0.64f}))),
               white)
        .paint(pair(disc(0.23f, 0.22f), 0.25f, -0.06f), "4a2474");
    // A shorter reach than the 1.45 of the face, so the snout catches less of the glow.
    Paint snout = lit(fur(mix(skin, white, 0.15f), 0, 0.5f), 1.3f);
    art.layer(face).layer(art.empty()
                              .paint(moved(disc(0.4f, 0.16f), 0, 0.17f), snout)
                              .paint(pair(disc(0.07f, 0.05f), 0.16f, 0.15f), mix(skin, ink, 0.75f)),
                          0.035f);
    // What the lids leave free of the eyes. The upper edge falls from -0.27 near the middle to
    // -0.02 outside and cuts off the outer corners, which makes the look sad. The brows slope the
    // same way, against those of glare().
    Shape lid = pair(polygon({0.1f, -0.27f, 0.6f, -0.02f, 0.6f, 0.3f, -0.1f, 0.3f, -0.1f, -0.27f}));
    art.paint(both(pair(disc(0.16f), 0.25f, -0.06f), lid), shaded("fffbe8", "ffe080", -0.2f, 0.1f))
        .paint(either(moved(disc(0.048f, 0.075f), -0.23f, -0.06f), moved(disc(0.048f, 0.075f), 0.27f, -0.06f)), ink)
        .paint(pair(curve({0.15f, -0.35f}, {0.38f, -0.38f}, {0.54f, -0.1f}, 0.07f, 0.03f)),
               shaded("ffe890", "f0a020", -0.42f, -0.1f));
    return art.layer(
        art.empty().paint(pair(curve({0.34f, 0.18f}, {0.72f, 0.14f}, {0.82f, 0.62f}, 0.035f, 0.02f)), "ffd060"), 0.03f);
}

Art demonMask() {  // as dancers wear it to drive others out
    Art art(large);
    art.paint(pair(curve({0.26f, -0.4f}, {0.74f, -0.42f}, {0.66f, -0.86f}, 0.13f, 0.02f)),
              shaded("fff0a0", "d8902a", -0.85f, -0.3f))
        .paint(pair(disc(0.14f, 0.22f), 0.66f, 0), fur("2a9a84"));
    Art face = art.empty().paint(either(moved(disc(0.62f, 0.56f), 0, -0.04f), moved(disc(0.48f, 0.42f), 0, 0.36f)),
                                 fur("2fa88e"));
    // Everything from the mouth to the nose is painted on one face, so no contours divide it. The
    // nose comes last and lies over the middle.
    face.paint(moved(disc(0.3f, 0.2f), 0, 0.54f), "5a0f18")
        .paint(pair(curve({0.06f, -0.14f}, {0.28f, -0.44f}, {0.56f, -0.26f}, 0.07f, 0.04f)),
               shaded("ffe070", "f0a020", -0.4f, -0.1f))
        .paint(moved(disc(0.09f), 0, -0.38f), "e8442c");
    for (float x : {-0.1f, 0.1f}) face.paint(moved(box(0.08f, 0.05f, 0.02f), x, 0.4f), white);
    face.paint(pair(polygon({0.2f, 0.36f, 0.32f, 0.36f, 0.28f, 0.62f})), "fffaf0")
        .paint(pair(disc(0.18f, 0.17f), 0.27f, 0), "fffbe8")
        .paint(pair(ring(disc(0.21f, 0.2f), 0.035f), 0.27f, 0), "e8442c");
    face.paint(moved(disc(0.075f), 0.29f, 0.01f), ink)
        .paint(moved(disc(0.075f), -0.25f, 0.01f), ink)
        .paint(moved(disc(0.15f, 0.12f), 0, 0.22f), shaded("ff6a4a", "b82420", 0.1f, 0.34f));
    return art.layer(face);
}
}  // namespace

// Adds names with the functions that paint them; none of them runs here. Functions without
// parameters are handed over as they are. Those with parameters need a lambda, even dragon() with
// its default, because a default doesn't carry over when a function is passed as a value.
void beastHeads(Pictures& all) {
    all.emplace_back("🦊", [] { return fox(false); });
    all.emplace_back("WildFoxHead", [] { return fox(true); });
    all.emplace_back("🐺", wolf);
    all.emplace_back("👹", demonMask);
    all.emplace_back("RatHead", rat);
    all.emplace_back("🐗", boar);
    all.emplace_back("🐸", [] { return toad("a0c43a", true); });
    all.emplace_back("MoonToadHead", [] { return toad("a0c43a", false); });
    all.emplace_back("OxHead", ox);
    all.emplace_back("DeerHead", [] { return deer("c87a48", horns(), {"e4c290", "d8a860"}, spots()); });
    // The star is made around the middle of the picture, so it has to be moved up to the forehead.
    // There it reaches from -0.39 to about -0.05, within the face.
    all.emplace_back("FrostDeerHead", [] {
        return deer("6aa8d8", icicles(), {"ffffff", "5ab4f4"}, moved(star(6, 0.17f, 0.05f), 0, -0.22f));
    });
    all.emplace_back("ApeHead", ape);
    all.emplace_back("🐼", panda);
    all.emplace_back("CatHead", cat);
    all.emplace_back("RabbitHead", rabbit);
    all.emplace_back("ElephantHead", elephant);
    all.emplace_back("🦁", lion);
    all.emplace_back("🐲", [] { return dragon("3aa87a", "ff8a3a"); });
    all.emplace_back("VioletDragonHead", [] { return dragon("9a6ad0", "4a2c80"); });
    all.emplace_back("SleepingDragonHead", [] { return dragon("9a6ad0", "4a2c80", true); });
    all.emplace_back("LampEaterHead", lampEater);
}
