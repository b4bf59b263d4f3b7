// Heads of people, with four moods each. They are seen from the front and look to the right, where the lantern is.
#include <algorithm>
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/people.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
const Tone lamp = "ffb070";

// A shape is positive outside, so this one has no inside: painting it leaves nothing, and `both`
// with it is empty too. A person without `front` thus has no hair on the skull.
constexpr auto nowhere = [](Point) { return 9.0f; };

// `worn` has no default and `head` calls it without a check, so each person needs one. The entries
// name their fields, and C++ wants those in the order of this declaration.
struct Person {
    std::string_view name;
    Tone skin, hair;
    Shape behind = nowhere;  // hair that lies behind the head
    Shape front = nowhere;   // and before it, as far as the skull reaches
    Shape beard = nowhere;
    void (*worn)(Art&);
    bool lashes = false, grim = false;
};

// Skin, hair, ears and beard all take their shading from here, so that the same light falls on the
// whole head.
Paint lit(Tone color) { return shaded(mix(color, white, 0.08f), mix(color, lamp, 0.25f), -0.7f, 0.8f, -30); }
// All above a line from the left to the right.
Shape above(std::initializer_list<float> line) {
    // The numbers are pairs of x and y, from left to right, so their count must be even: the loop
    // takes two at a time. The corners at -1.2 close the area above the head. For {-0.9, -0.2,
    // 0.9, -0.2} this gives a trapezoid with its lower side at -0.2.
    std::vector<Point> corners{{-1.2f, -1.2f}};
    for (auto at = line.begin(); at != line.end(); at += 2) corners.push_back({at[0], at[1]});
    corners.push_back({1.2f, -1.2f});
    return polygon(corners);
}

// The sign of `x` tells which eye it is. This works as long as the eyes lie on both sides of 0;
// `features` puts them at -0.2 and 0.3.
void eye(Art& art, float x, Mood mood, bool lashes) {
    constexpr float y = 0.24f, thick = 0.036f;
    if (mood == Mood::hurt) {
        // Both tips point to the nose: for the left eye `side` is 1, so the lines meet on its
        // right.
        float side = x < 0 ? 1.0f : -1.0f;  // > and <
        art.paint(either(line({x - side * 0.1f, y - 0.09f}, {x + side * 0.09f, y}, thick),
                         line({x + side * 0.09f, y}, {x - side * 0.1f, y + 0.09f}, thick)),
                  ink);
    } else if (mood == Mood::proud) {
        // The middle point is above the ends, so the closed eye arches upwards as in a laugh; for
        // blinking it is below them, and the lid hangs down.
        art.paint(curve({x - 0.12f, y + 0.05f}, {x, y - 0.14f}, {x + 0.12f, y + 0.05f}, thick), ink);
    } else if (mood == Mood::blinking) {
        art.paint(curve({x - 0.11f, y + 0.01f}, {x, y + 0.13f}, {x + 0.11f, y + 0.01f}, thick), ink);
    } else {
        // The highlights are shifted the same way in both eyes, not mirrored, because they reflect
        // one light. They come after the iris, which would hide them.
        art.paint(moved(disc(0.085f, 0.12f), x, y), shaded("4a2c34", ink, y - 0.02f, y - 0.1f))
            .paint(moved(disc(0.034f), x + 0.025f, y - 0.045f), white)
            .paint(moved(disc(0.016f), x - 0.03f, y + 0.05f), "ffffffa0");
    }
    // Lashes belong to the open eye only; in the other moods the eye is just a line. `out` points
    // away from the nose.
    if (lashes && mood == Mood::calm) {
        float out = x < 0 ? -1.0f : 1.0f;
        art.paint(curve({x - out * 0.07f, y - 0.1f}, {x + out * 0.05f, y - 0.15f}, {x + out * 0.13f, y - 0.08f}, 0.022f,
                        0.012f),
                  ink);
    }
}

void features(Art& art, const Person& who, Mood mood) {
    // Eyes, brows and mouth are all placed from here, a little to the right, which makes the head
    // look that way.
    constexpr float middle = 0.05f;
    Tone brow = mix(who.hair, ink, 0.5f), lip = "a83c34";
    // The height of the brows above the eyes: low when hurt, raised when proud.
    float high = mood == Mood::hurt ? 0.15f : mood == Mood::proud ? 0.23f : 0.19f;
    for (float x : {middle - 0.25f, middle + 0.25f}) {
        eye(art, x, mood, who.lashes);
        // `inner` leads from the eye towards the nose, and a positive `lean` lowers that end of
        // the brow. Hurt, it lies at 0.24 - 0.15 + 0.08 = 0.17 and the outer end at 0.09, a frown;
        // calm, they are at 0.03 and 0.05. Someone `grim` frowns in each mood.
        float inner = x < 0 ? 0.12f : -0.12f,
              lean = mood == Mood::hurt || who.grim ? 0.08f : -0.02f;  // hurt: drawn together
        art.paint(curve({x + inner, 0.24f - high + lean}, {x, 0.24f - high - 0.1f}, {x - inner, 0.24f - high},
                        who.lashes ? 0.026f : 0.036f, 0.02f),
                  brow);
    }
    if (mood == Mood::proud) {
        // The box starts at 0.69 - 0.2 = 0.49, the middle of the disc, so only the lower half is
        // left: an open mouth with a straight upper edge. Tongue and teeth are cut to it.
        Shape mouth = both(moved(disc(0.18f, 0.17f), middle, 0.49f), moved(box(1, 0.2f, 0), 0, 0.69f));
        art.paint(mouth, "8a2424")
            .paint(both(mouth, moved(disc(0.12f, 0.09f), middle, 0.68f)), "e8705c")
            .paint(both(mouth, moved(box(0.13f, 0.035f, 0.02f), middle, 0.515f)), "fffaf0");
    } else if (mood == Mood::hurt) {
        art.paint(curve({middle - 0.12f, 0.62f}, {middle, 0.47f}, {middle + 0.12f, 0.62f}, 0.032f), lip);
    } else {
        art.paint(curve({middle - 0.1f, 0.54f}, {middle + 0.01f, 0.64f}, {middle + 0.11f, 0.53f}, 0.03f), lip);
    }
}

Art head(const Person& who, Mood mood, int height) {
    Tone deep = mix(who.skin, bark, 0.35f);
    // The cap is wider than the skull, so hair stands out a little beyond the head. `front` only
    // has to say where hair grows; the cut with cap and skull gives the outline, and so a `front`
    // may reach far beyond it.
    Shape cap = moved(disc(0.69f, 0.62f), 0, 0.06f),
          skull = either(moved(disc(0.6f, 0.54f), 0, 0.14f), moved(disc(0.48f, 0.4f), 0, 0.4f),
                         moved(disc(0.6f, 0.56f), 0, 0.06f)),
          hair = both(either(cap, skull), who.front);
    Art face(height);
    // Ears come first, so that the skull covers their inner halves. The hair's shadow is the hair
    // itself, moved down by 0.05 and cut to the skull; once the hair is painted, only a narrow
    // strip of it shows. The beard is not cut to the skull and may hang below the chin.
    face.paint(pair(disc(0.13f, 0.15f), 0.62f, 0.28f), lit(deep))
        .paint(skull, lit(who.skin))
        .paint(both(skull, moved(hair, 0, 0.05f)), deep.faded(0.4f))  // the shadow of the hair
        .paint(pair(disc(0.1f, 0.06f), 0.37f, 0.46f), "ff6a4a4c")
        .paint(who.beard, lit(who.hair));
    // The gleam is a ring within the hair that is strongest near the top, a little to the left. At
    // (-0.1, -0.4) its strength is 1.5 * 0.3 = 0.45, at (0.4, -0.4) only 0.15, and at a height of
    // -0.1 nothing is left.
    face.paint(hair, lit(who.hair))
        .paint(both(hair, moved(ring(disc(0.52f, 0.44f), 0.07f), -0.02f, 0.08f)), [&](Point p) {
            return mix(who.hair, white, 0.5f).faded(1.5f * (-p.y - 0.1f - 0.4f * std::abs(p.x + 0.1f)));
        });
    // After the hair, so that brows and eyes stay visible under a long fringe.
    features(face, who, mood);
    Art art(height);
    // The face was painted on a picture of its own, so it can now be laid as a whole over the hair
    // behind it.
    art.paint(who.behind, lit(mix(who.hair, bark, 0.25f))).layer(face);
    who.worn(art);
    return art;
}

// --- what they wear ---
void redRibbon(Art& art) {
    // Both tails start where the knot ends, at (0.16, -0.52), and widen outwards. `either` makes
    // one shape of the three strokes, so the shading runs through without seams.
    art.layer(art.empty().paint(
        either(line({-0.16f, -0.5f}, {0.16f, -0.52f}, 0.07f), line({0.16f, -0.52f}, {0.42f, -0.64f}, 0.05f, 0.08f),
               line({0.16f, -0.52f}, {0.38f, -0.4f}, 0.05f, 0.07f)),
        shaded(lacquer, -0.7f, -0.35f)));
}
void snowFlower(Art& art) {
    Art flower = art.empty();
    // The petals stand 72 degrees apart, the first one straight up because of the -90. The blue
    // middle is painted last and covers their inner ends.
    for (int i = 0; i < 5; i++) {
        Point at = directionAt(float(i) * 72 - 90);
        flower.paint(moved(disc(0.1f), 0.36f + at.x * 0.12f, -0.34f + at.y * 0.12f),
                     shaded("ffffff", "c8e4ff", -0.5f, -0.1f));
    }
    art.layer(flower.paint(moved(disc(0.065f), 0.36f, -0.34f), "5aa8f0"));
}
void headcloth(Art& art) {
    // The disc is slightly larger than the cap in `head`, so the cloth goes around the whole
    // skull; `above` gives it the lower edge across the forehead.
    Shape cloth = both(moved(disc(0.72f, 0.66f), 0, 0.06f),
                       above({-0.9f, -0.08f, -0.4f, -0.2f, 0, -0.23f, 0.4f, -0.2f, 0.9f, -0.08f}));
    Shape knot = either(line({-0.66f, -0.16f}, {-0.84f, -0.26f}, 0.06f, 0.08f),
                        line({-0.66f, -0.14f}, {-0.8f, 0.04f}, 0.06f, 0.08f));
    // The knot is laid down first, so the cloth hides the ends where it is tied.
    art.layer(art.empty().paint(knot, shaded(lacquer, -0.3f, 0.1f)))
        .layer(art.empty()
                   .paint(cloth, shaded(lacquer, -0.6f, -0.05f))
                   .paint(both(cloth, curve({-0.8f, -0.18f}, {0, -0.42f}, {0.8f, -0.18f}, 0.035f)), "ffd88a"));
}
void blueClips(Art& art) {
    art.layer(art.empty().paint(pair(line({0.3f, -0.38f}, {0.44f, -0.48f}, 0.05f)),
                                shaded("8ae0ff", "3aa0f0", -0.5f, -0.35f)),
              0.03f);
}
void redCord(Art& art) {
    art.layer(art.empty().paint(line({-0.2f, -0.53f}, {0.06f, -0.58f}, 0.075f), shaded(lacquer, -0.65f, -0.5f)));
}
void moustache(Art& art) {
    // `pair` mirrors at 0, so the finished moustache is then moved by 0.05 to sit in the middle of
    // the face. A translucent copy a bit lower serves as its shadow.
    Shape hair = moved(pair(curve({0, 0.47f}, {0.21f, 0.4f}, {0.37f, 0.6f}, 0.08f, 0.02f)), 0.05f, 0);
    art.paint(moved(hair, 0, 0.03f), "8a7a7060").paint(hair, shaded("ffffff", "f0e4d8", 0.4f, 0.6f));
}
void pipe(Art& art) {
    // First the moustache, so that the stem of the pipe lies over it. The bowl follows the stem
    // and hides its end, and the glow comes last, at the bowl's rim.
    moustache(art);
    art.layer(art.empty().paint(moved(box(0.12f, 0.06f, 0.03f), 0, -0.52f), shaded("6a9af0", "2a4ab0", -0.6f, -0.45f)))
        .layer(art.empty()
                   .paint(line({0.2f, 0.57f}, {0.62f, 0.66f}, 0.03f), shaded("a86a3a", "6a3a1c", 0.5f, 0.7f))
                   .paint(moved(box(0.1f, 0.12f, 0.04f), 0.7f, 0.6f), shaded("a8643a", "5a2c18", 0.5f, 0.72f))
                   .paint(moved(disc(0.1f, 0.04f), 0.7f, 0.49f), shaded("ffd060", "ff8a1d", 0.45f, 0.53f)),
               0.035f);
}
void keepersRibbon(Art& art) {  // as his pupil wears it
    moustache(art);
    redRibbon(art);
}
void monkeyBand(Art& art) {
    // The two small dots are nostrils, left and right of the middle of the face. The band is cut
    // to a disc just larger than the cap, so its ends stop at the outline of the head.
    art.paint(either(moved(disc(0.022f, 0.016f), 0.01f, 0.4f), moved(disc(0.022f, 0.016f), 0.1f, 0.4f)), "6a3020")
        .layer(art.empty().paint(both(moved(disc(0.71f, 0.64f), 0, 0.06f),
                                      curve({-0.8f, -0.08f}, {0, -0.42f}, {0.8f, -0.08f}, 0.075f)),
                                 shaded(gold, -0.35f, -0.05f)),
               0.035f);
}

void jadePin(Art& art) {
    // The knob is painted after the pin and covers its right end. The wrinkles below are written
    // out for both sides, mirrored at 0.05 like the face: -0.36 on the left matches 0.46 on the
    // right.
    art.layer(art.empty()
                  .paint(line({-0.34f, -0.6f}, {0.36f, -0.5f}, 0.04f), shaded(jade, -0.65f, -0.45f))
                  .paint(moved(disc(0.08f), 0.4f, -0.5f), shaded(jade, -0.58f, -0.42f)),
              0.035f)
        .paint(either(curve({-0.36f, 0.4f}, {-0.3f, 0.46f}, {-0.2f, 0.44f}, 0.012f),
                      curve({0.46f, 0.4f}, {0.4f, 0.46f}, {0.3f, 0.44f}, 0.012f)),
               "8a5a4490");
}
void redTie(Art& art) {
    art.layer(art.empty().paint(line({-0.1f, -0.53f}, {0.1f, -0.53f}, 0.06f), shaded(lacquer, -0.6f, -0.45f)), 0.035f);
}
void furCap(Art& art) {
    Shape cap = both(moved(disc(0.68f, 0.7f), 0, 0.02f), above({-0.9f, -0.2f, 0.9f, -0.2f})),
          brim = both(moved(disc(0.76f, 0.66f), 0, 0.06f), without(above({-0.9f, -0.06f, 0, -0.16f, 0.9f, -0.06f}),
                                                                   above({-0.9f, -0.3f, 0, -0.4f, 0.9f, -0.3f})));
    Art fur = art.empty().paint(brim, shaded("fff0d0", "c8a880", -0.4f, -0.1f));
    // Nine short hairs, 0.15 apart, follow the bend of the brim: each starts 0.02 lower than its
    // neighbour nearer the middle. `both` cuts off what would stick out.
    for (int i = -4; i <= 4; i++) {
        float x = float(i) * 0.15f;
        fur.paint(both(brim, line({x, -0.34f + 0.02f * std::abs(float(i))},
                                  {x + 0.04f, -0.2f + 0.02f * std::abs(float(i))}, 0.014f)),
                  "a8886090");
    }
    // The cap comes before the fur, because the brim has to cover its lower edge.
    art.layer(art.empty()
                  .paint(cap, shaded("b87a4a", "6a4028", -0.65f, -0.2f))
                  .paint(both(cap, line({0, -0.8f}, {0, 0}, 0.02f)), "5a341c"))
        .layer(fur);
}
void monksMarks(Art& art) {
    // Two rows of three: the remainder gives the column and the integer division the row. The last
    // mark, 5, is at 0.05 + 0.14 = 0.19 and -0.34 + 0.12 = -0.22.
    for (int i = 0; i < 6; i++)
        art.paint(moved(disc(0.03f), 0.05f + 0.14f * float(i % 3 - 1), -0.34f + 0.12f * float(i / 3)), "a8643a");
    for (float side : {-1.0f, 1.0f})  // brows of a great age
        art.paint(curve({0.05f + side * 0.14f, 0.02f}, {0.05f + side * 0.5f, -0.04f}, {0.05f + side * 0.44f, 0.36f},
                        0.05f, 0.015f),
                  shaded("ffffff", "e0d8d0", 0, 0.4f));
}
void ladysCrown(Art& art) {
    // The curve is cut to the outline of the head, and `either` joins band and tips so that the
    // gold is shaded as one piece. The stones have to follow, as they lie on the gold.
    Shape band = both(moved(disc(0.72f, 0.64f), 0, 0.06f), curve({-0.6f, -0.2f}, {0, -0.5f}, {0.6f, -0.2f}, 0.05f));
    Shape tips = either(moved(disc(0.13f, 0.22f), 0, -0.58f), pair(disc(0.11f, 0.17f), 0.24f, -0.5f, 28));
    art.layer(art.empty()
                  .paint(either(band, tips), shaded(gold, -0.8f, -0.15f))
                  .paint(moved(disc(0.07f, 0.1f), 0, -0.58f), shaded(lacquer, -0.7f, -0.5f))
                  .paint(pair(disc(0.045f), 0.25f, -0.52f), shaded(lacquer, -0.56f, -0.46f)),
              0.04f)
        .paint(moved(disc(0.035f, 0.06f), 0.05f, -0.04f), "e0303a");
    for (float x : {-0.66f, 0.66f})  // golden tassels
        art.layer(art.empty()
                      .paint(line({x, -0.2f}, {x, 0.08f}, 0.02f), "ffd060")
                      .paint(moved(disc(0.05f), x, 0.12f), "e0303a"),
                  0.03f);
}

Shape parted() {  // in two arches, which meet above the nose
    // Hair down to 0.42, from which two tilted discs are cut for the face. They overlap in the
    // middle, so the face is left open as one area; hair remains at the temples and as a point
    // over the forehead.
    return without(above({-1, 0.42f, 1, 0.42f}), pair(disc(0.42f, 0.5f), 0.2f, 0.32f, -24));
}
Shape baldFront() {
    // Not hair but the area without it: forehead, crown and the corners above the temples. It is
    // taken away from both the hair and the beard, so the two leave the same skin bare.
    return either(moved(disc(0.5f, 0.64f), 0.02f, -0.06f), moved(disc(0.76f, 0.4f), 0, -0.5f),
                  pair(disc(0.24f, 0.34f), 0.76f, -0.26f, 10));
}
Shape cloudy() {
    // The box keeps only what is below 0.12 of the large disc, and the smaller discs along its rim
    // make the edge puffy. `head` doesn't cut beards, so the lowest puff reaches past the chin.
    return either(both(moved(disc(0.62f, 0.4f), 0, 0.36f), moved(box(1, 0.5f, 0), 0, 0.62f)),
                  moved(disc(0.17f), 0, 0.76f), pair(disc(0.16f), 0.25f, 0.72f), pair(disc(0.15f), 0.45f, 0.58f),
                  pair(disc(0.12f), 0.54f, 0.38f));
}
Shape tufted() {  // a beard from the temples down, which leaves the face free
    // The lower edge goes up and down between tips, the longest at 0.88 in the middle, and
    // notches. The second pair of discs below then cuts out the face, including the room for the
    // mouth.
    Shape below = polygon({-0.6f, 0.2f,  -0.48f, 0.76f, -0.36f, 0.69f, -0.26f, 0.85f, -0.13f, 0.79f, 0,
                           0.88f, 0.13f, 0.79f,  0.26f, 0.85f,  0.36f, 0.69f,  0.48f, 0.76f,  0.6f,  0.2f});
    return without(either(moved(disc(0.61f, 0.62f), 0, 0.08f), below),
                   either(moved(disc(0.55f, 0.5f), 0.02f, 0), moved(disc(0.42f, 0.4f), 0.03f, 0.28f)));
}

// clang-format off
const Person people[] = {
    {.name = "Hero_1", .skin = "f6c490", .hair = "33242c",  // 阿灯
     .behind = moved(disc(0.25f, 0.22f), 0, -0.64f),
     .front = above({-0.8f, 0.3f, -0.6f, 0.3f, -0.5f, 0.02f, -0.4f, -0.14f, -0.3f, 0.02f, -0.16f, -0.18f, 0, 0.03f,
                     0.14f, -0.16f, 0.3f, 0.04f, 0.42f, -0.12f, 0.52f, 0.05f, 0.6f, 0.3f, 0.8f, 0.3f}),
     .worn = redRibbon},
    {.name = "Hero_2", .skin = "fad8ba", .hair = "3a3c66",  // 霜娘
     .behind = either(pair(ring(disc(0.23f, 0.26f), 0.13f), 0.24f, -0.6f),
                      pair(curve({0.58f, 0}, {0.78f, 0.4f}, {0.6f, 0.78f}, 0.14f, 0.09f))),
     .front = parted(), .worn = snowFlower, .lashes = true},
    {.name = "Hero_3", .skin = "dda06c", .hair = "3a2a24", .beard = tufted(), .worn = headcloth},  // 石墩
    {.name = "Hero_4", .skin = "fad0a0", .hair = "3c2a2a",  // 雷小满
     .behind = pair(disc(0.25f), 0.5f, -0.56f),
     .front = above({-0.8f, 0.25f, -0.6f, 0.25f, -0.52f, 0, -0.3f, -0.1f, -0.12f, 0.02f, 0.02f, -0.16f,
                     0.16f, 0.02f, 0.34f, -0.1f, 0.53f, 0, 0.6f, 0.25f, 0.8f, 0.25f}),
     .worn = blueClips},
    {.name = "Hero_5", .skin = "f8d6b4", .hair = "d4dcec",  // 白鹭
     .behind = either(moved(disc(0.26f, 0.2f), -0.08f, -0.66f), curve({-0.5f, 0}, {-0.76f, 0.2f}, {-0.7f, 0.5f}, 0.1f, 0.19f),
                      curve({-0.7f, 0.5f}, {-0.72f, 0.74f}, {-0.46f, 0.86f}, 0.19f, 0.02f)),
     .front = above({-0.8f, 0.4f, -0.6f, 0.4f, -0.48f, 0.16f, -0.2f, 0.09f, 0.12f, -0.08f, 0.3f, -0.3f, 0.46f, -0.1f,
                     0.55f, 0.1f, 0.6f, 0.4f, 0.8f, 0.4f}),
     .worn = redCord, .lashes = true},
    {.name = "Hero_6", .skin = "f2c096", .hair = "e8e4de",  // 老烟斗
     .behind = moved(disc(0.2f), 0, -0.66f),
     .front = without(above({-0.8f, 0.5f, 0.8f, 0.5f}), baldFront()), .beard = without(cloudy(), baldFront()),
     .worn = pipe},
    {.name = "Hero_7", .skin = "f4b088", .hair = "b4702c",  // 侯三棒
     .behind = either(pair(disc(0.2f, 0.22f), 0.7f, 0.2f), curve({-0.1f, -0.5f}, {-0.12f, -0.7f}, {-0.3f, -0.76f}, 0.1f, 0.02f),
                      curve({0, -0.5f}, {0, -0.74f}, {0.06f, -0.86f}, 0.12f, 0.02f), curve({0.1f, -0.5f}, {0.16f, -0.68f}, {0.34f, -0.7f}, 0.1f, 0.02f)),
     .front = without(disc(9), either(pair(disc(0.29f, 0.32f), 0.23f, 0.16f), moved(disc(0.46f, 0.3f), 0.02f, 0.52f))),
     .worn = monkeyBand},

    // People of the stories, and bosses that were people once.
    {.name = "Keeper", .skin = "eab888", .hair = "c8c4cc", .behind = moved(disc(0.22f, 0.2f), 0, -0.64f), .front = parted(),
     .beard = tufted(), .worn = keepersRibbon},
    {.name = "Ferrywoman", .skin = "f0c8a4", .hair = "aca8b4", .behind = moved(disc(0.24f, 0.2f), 0, -0.62f), .front = parted(),
     .worn = jadePin, .lashes = true},
    {.name = "Child", .skin = "fad0a4", .hair = "2e2426", .behind = moved(disc(0.17f, 0.15f), 0, -0.62f),
     .front = moved(disc(0.4f, 0.26f), 0.02f, -0.36f), .worn = redTie},
    {.name = "Hunter", .skin = "d89c68", .hair = "4a3020", .beard = tufted(), .worn = furCap},
    {.name = "Monk", .skin = "e8b484", .hair = "f0ece4", .worn = monksMarks},
    {.name = "LanternLady", .skin = "fce4d4", .hair = "2a1c2c",
     .behind = either(pair(ring(disc(0.24f, 0.2f), 0.13f), 0.4f, -0.5f), pair(curve({0.56f, 0}, {0.76f, 0.4f}, {0.56f, 0.8f}, 0.16f, 0.05f))),
     .front = parted(), .worn = ladysCrown, .lashes = true, .grim = true},
};
// clang-format on
}  // namespace

// The name must be in the table, spelt the same way, because the result of the search is used at
// once. The reference stays valid, as the table is never changed or destroyed while the program
// runs.
static const Person& personOf(std::string_view name) { return *std::ranges::find(people, name, &Person::name); }
// The first parameter picks the overload: with a `Person`, the call goes to the painter above and
// not back to this function.
Art head(std::string_view who, Mood mood, int height) { return head(personOf(who), mood, height); }
// The plain colour from the table, without the shading that `lit` adds on the head.
Tone skinOf(std::string_view who) { return personOf(who).skin; }

void heads(Pictures& all) {
    // The painter refers to the entry in `people` rather than to the loop's own variable, so it
    // can still be called after the loop has ended.
    for (const Person& who : people) all.emplace_back(who.name, [&who] { return head(who, Mood::calm, fine); });
}
