/*
 * Paints single pieces that are laid over figures: gear, tools, a mouth, paws, a blaze. Each piece
 * is placed within its picture where the figure has its head, hand or back, so most of the picture
 * stays empty. partOf looks a name up in a table and calls its painter with the wanted height.
 * skin gives a paint for fur or hide, and spiritEyes adds eyes to a picture that the caller
 * already has.
 */
#include "content/pictures/parts.hpp"

using namespace materials;

namespace {
Art helmet(int height) {  // of a general with a broad head
    // The box reaches down to -0.94 + 1 = 0.06 and cuts off the disc below it. What remains, from
    // -0.2 to 0.06, is the dome, and the gradients follow these numbers.
    Shape dome = both(moved(disc(0.37f, 0.3f), 0, 0.1f), moved(box(1, 1, 0), 0, -0.94f));
    Art art(height);
    art.paint(pair(polygon({0.28f, -0.08f, 0.48f, -0.24f, 0.45f, -0.08f, 0.53f, 0, 0.35f, 0.05f})),
              shaded(gold, -0.2f, 0.06f));
    return art.layer(art.empty()
                         .paint(dome, shaded(gold, -0.2f, 0.08f))
                         .paint(moved(disc(0.06f, 0.07f), 0, -0.06f), shaded(lacquer, -0.12f, 0.02f)));
}
Art collar(int height) {
    return Art(height).paint(curve({-0.34f, 0.14f}, {0, 0.46f}, {0.34f, 0.14f}, 0.05f), shaded(lacquer, 0.1f, 0.4f));
}
Art pearl(int height) {  // without its stand
    // The ball of 🔮 in regalia.cpp has the radius 0.62 and its middle at -0.12. The cut has the
    // same middle and is a little smaller, so it keeps the ball and drops the stand; both have to
    // be changed together.
    return Art(height).picture(Art(height).emoji("🔮").cut(moved(disc(0.61f), 0, -0.12f)),
                               {.x = -0.6f, .y = -0.12f, .size = 0.36f});
}
Art maw(int height) {  // wide enough for the moon
    // The tongue is cut to the mouth. Its middle lies on the mouth's lower edge, 0.13 + 0.33 =
    // 0.46, so just its upper part is seen.
    Shape mouth = moved(disc(0.54f, 0.33f), 0, 0.13f);
    return Art(height)
        .paint(mouth, shaded("4a0c1c", "a82438", -0.2f, 0.46f))
        .paint(both(mouth, moved(disc(0.4f, 0.2f), 0, 0.46f)), "f0707c");
}

// --- what people and beasts carry ---
Art staff(int height) {
    Art art(height);
    art.paint(line({-0.7f, 0.7f}, {0.7f, -0.7f}, 0.075f), shaded(lacquer));
    // Golden caps, one at the lower left and one at the upper right. Their gradient moves along
    // with `end`: it runs from -0.9 to -0.5 for the upper cap and from 0.7 to 1.1 for the lower.
    for (float end : {-0.8f, 0.8f}) {
        art.paint(line({end, -end}, {end * 0.74f, -end * 0.74f}, 0.1f), shaded(gold, -0.1f - end, 0.3f - end));
        // A groove goes 0.06 both ways along (1, 1), which is square to the staff's direction (1,
        // -1).
        for (float at : {0.78f, 0.88f})  // grooves
            art.paint(line({end * at - 0.06f, -end * at - 0.06f}, {end * at + 0.06f, -end * at + 0.06f}, 0.014f),
                      "a8641c");
    }
    return art;
}
Art sword(int height) {  // worn at the back, its point upwards
    // One side of the blade is darkened by a polygon that is cut to it, and the guard is painted
    // last, across the blade's foot.
    Shape blade = polygon({0.3f, 0.36f, 0.68f, -0.46f, 0.82f, -0.62f, 0.82f, -0.4f, 0.46f, 0.42f});
    return Art(height)
        .paint(blade, shaded(steel, -0.7f, 0.5f))
        .paint(both(blade, polygon({0.38f, 0.42f, 0.82f, -0.62f, 1, 0})), "8098b890")
        .paint(line({0.24f, 0.34f}, {0.52f, 0.47f}, 0.05f), shaded(gold, 0.3f, 0.5f));
}
Art bow(int height) {
    // String and wood share these ends. A curve doesn't reach its middle point, but goes half the
    // way there from the line between its ends: from 0.52 towards 1.18 that is 0.85, and there the
    // grip sits.
    Point top{0.52f, -0.06f}, bottom{0.52f, 0.84f};
    return Art(height)
        .paint(line(top, bottom, 0.018f), "fff8e8")
        .paint(curve(top, {1.18f, 0.39f}, bottom, 0.055f), shaded("f0b070", "8a4c24", -0.1f, 0.9f))
        .paint(line({0.85f, 0.31f}, {0.85f, 0.47f}, 0.06f), "c02a20");
}

Art mortar(int height) {  // of jade, in which the moon's rabbit pounds its medicine
    // The pestle is painted first, so the bowl's layer hides its lower end and it seems to stand
    // inside.
    Paint jadeGreen = shaded("e8fff0", "3aa878", 0, 0.9f);
    Shape bowl = polygon(
        {0.3f, 0.42f, 0.82f, 0.42f, 0.74f, 0.7f, 0.64f, 0.76f, 0.7f, 0.86f, 0.42f, 0.86f, 0.48f, 0.76f, 0.38f, 0.7f});
    return Art(height)
        .paint(either(line({0.54f, 0.5f}, {0.68f, 0}, 0.045f), line({0.67f, 0.04f}, {0.7f, -0.06f}, 0.09f)),
               shaded(wood, -0.1f, 0.5f))
        .layer(Art(height).paint(bowl, jadeGreen).paint(both(bowl, moved(box(1, 0.03f, 0), 0, 0.5f)), "ffd060"));
}

Art pineTwig(int height) {  // in a crane's beak
    Shape needle = line({0, 0}, {0, -0.2f}, 0.03f, 0.012f), fan = needle;
    // One upright needle, and three pairs at 28, 56 and 84 degrees to both sides, make a fan of
    // seven.
    for (float turn : {28.0f, 56.0f, 84.0f}) fan = either(fan, pair(moved(needle, 0, 0, turn)));
    Art art(height);
    art.paint(curve({0.48f, -0.32f}, {0.56f, -0.44f}, {0.6f, -0.62f}, 0.032f), shaded(wood, -0.7f, -0.3f));
    for (auto [x, y, turn] : {std::tuple{0.62f, -0.5f, 84.0f}, {0.62f, -0.64f, 8}})
        art.layer(art.empty().paint(moved(fan, x, y, turn), shaded("9adc80", "2a6a44", y - 0.2f, y + 0.2f)), 0.03f);
    return art;
}

Art paws(int height) {  // over the eyes
    Art art(height);
    // The inner edges of the paws are at 0.23 - 0.22 = 0.01 from the middle, so they all but
    // touch.
    for (float side : {-1.0f, 1.0f})
        art.layer(art.empty().paint(either(line({side * 0.7f, 0.8f}, {side * 0.3f, 0.36f}, 0.13f),
                                           moved(disc(0.22f, 0.19f), side * 0.23f, 0.26f)),
                                    shaded("f4b088", "c87a50", 0, 0.9f)));
    return art;
}
Art blaze(int height) {  // of spirits, wide enough to be seen behind a head
    Shape tongues = either(curve({0, 0.3f}, {0.24f, -0.4f}, {-0.04f, -0.88f}, 0.42f, 0),
                           curve({-0.2f, 0.44f}, {-0.6f, 0.1f}, {-0.4f, -0.62f}, 0.34f, 0),
                           curve({0.2f, 0.44f}, {0.66f, 0.1f}, {0.5f, -0.56f}, 0.34f, 0),
                           curve({-0.3f, 0.54f}, {-0.76f, 0.36f}, {-0.78f, -0.1f}, 0.26f, 0),
                           curve({0.3f, 0.54f}, {0.74f, 0.4f}, {0.82f, -0.06f}, 0.26f, 0));
    Art art(height);
    // The same tongues three times, the smaller over the larger. The shift keeps the point at y =
    // 0.36 in place while they shrink, so they stay nested: at 0.62 the tip goes from -0.88 to
    // -0.41.
    for (auto [size, tone] : {std::pair<float, Tone>{1, "148a6a"}, {0.82f, "3ad88a"}, {0.62f, "d8ffb0"}})
        art.paint(moved(tongues, 0, 0.36f * (1 - size), 0, size), tone);
    return art;
}

// The names by which partOf finds its painters. A new piece needs a row here, with a name that no
// other row has, as the first match wins.
constexpr struct {
    std::string_view what;
    Art (*paint)(int height);
} parts[] = {{"maw", maw},       {"collar", collar},     {"helmet", helmet}, {"pearl", pearl},
             {"mortar", mortar}, {"staff", staff},       {"sword", sword},   {"bow", bow},
             {"paws", paws},     {"pineTwig", pineTwig}, {"blaze", blaze}};
}  // namespace

// Light and dark are both derived from the one colour, so that an animal needs no second tone; the
// gradient is slightly tilted.
Paint skin(Tone color, float from, float to) {
    return shaded(mix(color, white, 0.25f), mix(color, bark, 0.35f), from, to, -15);
}
// The eyes are collected on an empty picture and laid on as one layer. Their middles are `size`
// apart and each white is 0.84 of it wide, so a gap of 0.16 stays between them. Pupil and glint
// are shifted to the right, which gives the direction of the look.
Art& spiritEyes(Art& art, float x, float y, float size) {
    Art eyes = art.empty();
    for (float side : {-0.5f, 0.5f}) {
        float at = x + side * size;
        eyes.paint(moved(disc(0.42f * size, 0.5f * size), at, y), "fffbe8")
            .paint(moved(disc(0.2f * size, 0.27f * size), at + 0.12f * size, y + 0.06f * size), ink)
            .paint(moved(disc(0.075f * size), at + 0.2f * size, y - 0.05f * size), white);
    }
    return art.layer(eyes, 0.03f);
}

std::optional<Art> partOf(std::string_view what, int height) {
    for (auto& [name, paint] : parts)
        if (what == name) return paint(height);
    return {};
}
