// Symbols of what has no body: luck, life, pain, wind.
#include <array>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
Art goldenStar() {
    // A star with one point up reaches 0.88 above its centre but only 0.88 * cos 36° = 0.71 below
    // it. The shift by 0.06 evens that out to -0.82 and 0.77.
    return Art(fine)
        .paint(moved(star(5, 0.88f, 0.44f), 0, 0.06f), shaded("fff4a8", "ffae2a", -0.8f, 0.7f))
        .paint(moved(star(5, 0.46f, 0.22f), 0, 0.04f), "fffbe0a0");
}
Art shiningStar() {
    return Art(fine)
        .paint(star(12, 0.86f, 0.56f), shaded("ffc84a", "f08a1a"))
        .paint(star(5, 0.6f, 0.3f), shaded("fff4a8", "ffae2a", -0.8f, 0.7f))
        .paint(star(5, 0.3f, 0.15f), "fffbe0a0");
}

Art heart(Material color) {
    // The lobes reach 0.03 past the middle, 0.4 - 0.43, so they overlap and leave no slit. The
    // polygon fills the space below them, and its two lowest corners make the tip blunt.
    Shape whole = either(pair(disc(0.43f, 0.42f), 0.4f, -0.24f),
                         polygon({-0.79f, -0.06f, 0, -0.4f, 0.79f, -0.06f, 0.06f, 0.8f, -0.06f, 0.8f}));
    return Art(fine)
        .paint(whole, shaded(color, -0.7f, 0.8f))
        .paint(moved(disc(0.17f, 0.1f), -0.46f, -0.36f, -36), "ffffffb0");
}

Art rising() {
    Art art(fine);
    // Every corner hangs on y, and so does the shading, so both arrows look alike. The lower one
    // spans -0.18 to 0.78, the upper one -0.82 to 0.14. They overlap in height, but the notch of
    // the upper one leaves room for the lower one's point.
    for (float y : {0.28f, -0.36f})
        art.paint(
            polygon({0, y - 0.46f, 0.74f, y + 0.2f, 0.74f, y + 0.5f, 0, y - 0.1f, -0.74f, y + 0.5f, -0.74f, y + 0.2f}),
            shaded("d0ff8a", "4aa82a", y - 0.4f, y + 0.5f));
    return art;
}

Art swirl(Tone light, Tone dark) {  // the clouds on old robes
    // Three curves make one arm. Each starts at the point and with the width where the last one
    // ended, 0.1 and then 0.12, so a change at a joint must be made on both sides. The second arm
    // is the first turned by half a circle.
    Shape arm = either(curve({0.1f, 0}, {0.1f, -0.3f}, {-0.2f, -0.3f}, 0.07f, 0.1f),
                       curve({-0.2f, -0.3f}, {-0.6f, -0.26f}, {-0.56f, 0.2f}, 0.1f, 0.12f),
                       curve({-0.56f, 0.2f}, {-0.5f, 0.7f}, {0.1f, 0.74f}, 0.12f, 0.02f));
    return Art(fine).paint(either(arm, moved(arm, 0, 0, 180)), shaded(light, dark));
}

Art coldWind() {  // two gusts, and the snow that they carry
    // A gust is two curves that meet at top, both 0.13 wide there. It is thin at its start and at
    // its curled end.
    auto gust = [](Point from, Point rise, Point top, Point over, Point end) {
        return either(curve(from, rise, top, 0.03f, 0.13f), curve(top, over, end, 0.13f, 0.04f));
    };
    Art art(fine);
    art.paint(either(gust({-0.84f, -0.02f}, {0.3f, 0.08f}, {0.42f, -0.3f}, {0.44f, -0.74f}, {0.06f, -0.6f}),
                     gust({-0.7f, 0.34f}, {0.6f, 0.1f}, {0.7f, 0.44f}, {0.66f, 0.84f}, {0.3f, 0.7f})),
              shaded("f4feff", "3a9af0", -0.7f, 0.8f));
    // The inner radius is 0.4 of the outer, so flakes of any size keep their shape: 0.34 gives
    // 0.136. The shading moves along with each flake.
    for (auto [x, y, size] : {std::array{-0.44f, -0.46f, 0.34f}, {-0.22f, 0.62f, 0.24f}})
        art.layer(art.empty().paint(moved(star(6, size, 0.4f * size), x, y, 12),
                                    shaded("ffffff", "a8dcff", y - size, y + size)),
                  0.035f);
    return art;
}

Art thunderCloud() {
    // The bolts are first, because the layer of the cloud has to cover their upper ends.
    return Art(fine)
        .emoji("⚡", {.x = -0.28f, .y = 0.4f, .size = 0.52f})
        .emoji("⚡", {.x = 0.3f, .y = 0.36f, .size = 0.52f})
        .layer(Art(fine).emoji("☁️", {.y = -0.28f, .size = 0.96f, .tint = "a8b0d8"}), 0.05f);
}

Art drop() {
    return Art(fine)
        .paint(either(moved(disc(0.48f), 0, 0.28f), polygon({0, -0.84f, 0.42f, 0.06f, -0.42f, 0.06f})),
               shaded("ff7a6a", "b01c24", -0.8f, 0.8f))
        .paint(moved(disc(0.09f, 0.17f), -0.22f, 0.3f, 16), "ffffffa0");
}

Art dizzy() {  // stars go round
    return Art(fine)
        .paint(ring(disc(0.62f, 0.4f), 0.06f), "ffe890")
        .paint(around(moved(star(5, 0.3f, 0.15f), 0, -0.52f), 3), shaded("fff8b0", "ffb02a", -0.8f, 0.6f));
}

Art alarm() {
    return Art(fine).paint(either(line({0, -0.62f}, {0, 0.16f}, 0.2f, 0.12f), moved(disc(0.17f), 0, 0.62f)),
                           shaded("ff8a5a", "d0241c"));
}

Art glints() {
    return Art(fine).paint(
        either(moved(star(4, 0.66f, 0.17f), -0.14f, 0.1f), moved(star(4, 0.34f, 0.1f), 0.54f, -0.46f),
               moved(star(4, 0.24f, 0.07f), 0.56f, 0.56f)),
        shaded("ffffff", "ffd75e", -0.8f, 0.8f));
}

Art jadeShard() {  // of a broken disc
    // First the hole is cut, then everything left of a jagged line, which is the break. The
    // corners at x -1 only close the polygon outside the disc.
    Shape piece = without(
        without(disc(0.84f), disc(0.24f)),
        polygon({-1, -1, -0.1f, -1, 0.1f, -0.5f, -0.14f, -0.3f, 0.06f, 0, -0.2f, 0.24f, 0.1f, 0.5f, -0.16f, 1, -1, 1}));
    Art art(fine);
    art.paint(piece, shaded(jade));
    for (float out : {0.8f, 0.52f}) art.paint(both(piece, ring(disc(out), 0.05f)), "f0fff4b0");
    // The shard is drawn around the centre of the whole disc, so that its grooves stay concentric
    // with the edge. What remains lies mostly on the right, between about -0.2 and 0.84, and is
    // moved to the middle only here.
    return Art(fine).picture(art, {.x = -0.34f, .turn = 8});
}

Art cardBack() {  // a flower of clouds
    return Art(fine)
        .paint(around(moved(disc(0.3f), 0, -0.5f), 6), shaded(gold))
        .paint(disc(0.46f), shaded(lacquer, -0.5f, 0.5f))
        .paint(around(line({0, -0.14f}, {0, -0.32f}, 0.045f), 6), "ffd060")
        .paint(disc(0.12f), "ffd060");
}

Art burst() {
    return Art(fine)
        .paint(star(9, 0.86f, 0.46f), shaded("ffb04a", "e03a1c"))
        .paint(star(9, 0.56f, 0.3f), shaded("fff8b0", "ffc03a", -0.5f, 0.5f));
}
}  // namespace

// Heart and swirl take colours, so they are wrapped in functions without arguments, as the list
// needs. One heart thus serves for two signs.
void symbols(Pictures& all) {
    all.emplace_back("⭐", goldenStar);
    all.emplace_back("🌟", shiningStar);
    all.emplace_back("❤️", [] { return heart({"ff7a6a", "c8202c"}); });
    all.emplace_back("💗", [] { return heart({"ffb0d0", "e0408a"}); });
    all.emplace_back("⏫", rising);
    all.emplace_back("🌀", [] { return swirl("c8f0ff", "4a8ae0"); });
    all.emplace_back("🌬️", coldWind);
    all.emplace_back("🌩️", thunderCloud);
    all.emplace_back("🩸", drop);
    all.emplace_back("💫", dizzy);
    all.emplace_back("❗", alarm);
    all.emplace_back("✨", glints);
    all.emplace_back("💥", burst);
    all.emplace_back("🧩", jadeShard);
    all.emplace_back("🏵️", cardBack);
}
