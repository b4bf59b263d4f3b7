// The super forms of skills. They are slim, or one sees through them, since many of them surround the hero.
#include "content/pictures/fight.hpp"

using namespace lights;

namespace {
// What flies so fast that it burns: a head before three tongues that fade.
Art streaking(const Art& head, Tone edge, Tone core) {
    // All three tongues start at x 1.7, beneath the head, and thin to nothing behind it. The
    // middle one is the longest and ends at -3.2, within the half width of 3.4.
    Shape upper = curve({1.7f, -0.1f}, {0.3f, -0.56f}, {-2, -0.5f}, 0.2f, 0),
          lower = curve({1.7f, 0.1f}, {0.3f, 0.56f}, {-2, 0.5f}, 0.2f, 0),
          tongues = either(curve({1.7f, 0}, {0, 0}, {-3.2f, 0}, 0.32f, 0), upper, lower);
    // The strength depends on x alone: full at about 0.54, half at -1.25, none at about -3.04. At
    // the ends of the tongues it leaves the range 0 to 1. The inner function must copy the tone,
    // because it outlives the call that makes it.
    auto fading = [](Tone tone) { return [=](Point p) { return tone.faded(0.85f + 0.28f * p.x); }; };
    // Callers build the head on an art of this same size and width, so that its coordinates fit.
    // The core is the same tongues at 0.62 of their size, moved 0.6 forward: its tip is at -3.2 *
    // 0.62 + 0.6 = -1.38, well within the edge colour. The head comes last, or the fire would
    // cover it.
    return Art(148, 3.4f)
        .paint(tongues, Paint(fading(edge)))
        .paint(moved(tongues, 0.6f, 0, 0, 0.62f), Paint(fading(core)))
        .light(line({-1, 0}, {2.4f, 0}, 0.1f), 0.5f, edge)
        .over(head);
}

Art sunLance() {
    // The blade begins at x 1 and the tongues at 1.7, so the fire comes out from under it.
    Shape blade = polygon({1, 0, 1.5f, -0.4f, 3.2f, 0, 1.5f, 0.4f});
    // The lower half is painted again in darker tones. One shading ends at y 0 where the other
    // begins, which makes a sharp ridge along the blade. The rim comes after both and encloses
    // them as one.
    return streaking(Art(148, 3.4f)
                         .paint(blade, shaded("ffffff", "fff0b0", -0.4f, 0))
                         .paint(lowerHalf(blade), shaded("ffd050", "f0901a", 0, 0.4f))
                         .rim(0.06f, "7a2408"),
                     "ffb02a", "fff0a0");
}

Art frostLance() {
    // The side blades mirror each other in y. They are written out because pair() mirrors left and
    // right.
    Shape whole = either(polygon({0.2f, 0, 1.4f, -0.3f, 3.2f, 0, 1.4f, 0.3f}),
                         polygon({0, -0.62f, 0.9f, -0.5f, 1.9f, -0.1f, 0.9f, -0.2f}),
                         polygon({0, 0.62f, 0.9f, 0.5f, 1.9f, 0.1f, 0.9f, 0.2f}));
    return streaking(Art(148, 3.4f)
                         .paint(whole, shaded("ffffff", "d0f4ff", -0.6f, 0))
                         .paint(lowerHalf(whole), shaded("8ad4fa", "2a80d0", 0, 0.6f))
                         .rim(0.06f, "17406e"),
                     "3aa0f0", "c8f4ff");
}

Art starBolt() {
    // The large star leads, and its points reach at most x 2.4 + 0.66 = 3.06. The small ones trail
    // among the tongues, each with another turn so that they don't look like copies.
    Shape stars = either(moved(star(5, 0.66f, 0.32f), 2.4f, 0, 18), moved(star(5, 0.26f, 0.12f), 0.9f, -0.5f, 40),
                         moved(star(5, 0.22f, 0.1f), 0.1f, 0.5f, 10));
    return streaking(Art(148, 3.4f).paint(stars, shaded("fffbe0", "ffc84a", -0.6f, 0.6f)).rim(0.06f, "4a1a7a"),
                     "9a4af0", "f0c8ff");
}

Art sunRing() {  // with flames that lean back as it rolls
    // The flames are rooted at a radius of about 0.75 and are painted first, so the ring at 0.78
    // covers their roots. The tips lie at about 0.9 and are shifted sideways, which makes them
    // lean.
    return Art(222)
        .paint(turned(curve({-0.08f, -0.75f}, {0.08f, -0.84f}, {0.26f, -0.86f}, 0.055f, 0), 8), "ffa02a")
        .paint(ring(disc(0.78f), 0.085f), shaded("fffbd0", "ffd050", -0.7f, 0.7f))
        .rim(0.025f, "b8601a")
        .light(ring(disc(0.76f), 0.05f), 0.14f, gold);
}

Art jadeWave() {  // with a white crest
    // A slightly larger disc, shifted left, cuts each crescent out of the same disc. At y 0 the
    // wave runs from 0.56 to 0.84 and the crest from 0.73 to 0.84. A greater shift makes a thicker
    // crescent.
    Shape wave = without(disc(0.84f), moved(disc(0.86f), -0.3f, 0)),
          crest = without(disc(0.84f), moved(disc(0.86f), -0.13f, 0));
    return Art(222, 1.2f)
        .paint(wave, shaded("6af0b0", "1ea06a", -0.8f, 0.8f))
        .paint(crest, "f0fff8")
        .rim(0.03f, "0f5a3a")
        .light(wave, 0.15f, "5affa0");
}

Art sunSword() {
    Shape blade = polygon({-0.8f, -0.17f, 1.1f, -0.15f, 1.75f, 0, 1.1f, 0.15f, -0.8f, 0.17f});
    Shape guard = either(curve({-0.78f, 0}, {-0.62f, -0.34f}, {-0.92f, -0.5f}, 0.12f, 0.03f),
                         curve({-0.78f, 0}, {-0.62f, 0.34f}, {-0.92f, 0.5f}, 0.12f, 0.03f));
    // The grip is first, so that the guard covers its joint with the blade and the knob its other
    // end. The knob reaches x -1.78 and the blade's point 1.75, both within the half width of 2.
    return Art(148, 2)
        .paint(line({-0.8f, 0}, {-1.6f, 0}, 0.08f), shaded(materials::lacquer, -0.08f, 0.08f))
        .paint(blade, shaded("ffffff", "fff4c0", -0.17f, 0))
        .paint(lowerHalf(blade), shaded("ffd860", "f09a1a", 0, 0.17f))
        .paint(either(guard, moved(disc(0.13f), -1.65f, 0)), shaded("fff6c0", "f0a020", -0.6f, 0.6f))
        .rim(0.05f, "7a3408")
        .light(line({-1, 0}, {1.3f, 0}, 0.12f), 0.4f, fire);
}

// The full moon, as a crescent and a fine line.
Art moonArc() {
    Shape edge = without(disc(0.84f), moved(disc(0.86f), -0.22f, 0));
    // The crescent gets its rim on an art of its own. If it were painted straight onto the ring,
    // the rim would run around the fine line as well.
    return Art(222)
        .paint(ring(disc(0.83f), 0.025f), "ffe890")
        .over(Art(222).paint(edge, shaded("ffffff", "ffd050", -0.8f, 0.8f)).rim(0.03f, "8a4a12"))
        .light(edge, 0.15f, gold);
}

// A sun on each of seven spokes. One sees through it.
Art sunWheel() {
    // The roots are at y -0.5, where the suns sit, and are hidden by them later. The number of
    // flames has to stay equal to that of the spokes and suns, seven, or they would no longer line
    // up.
    auto flames = [](Point bend, Point tip, float width) { return turned(curve({0, -0.5f}, bend, tip, width, 0), 7); };
    Shape wheel = either(ring(disc(0.5f), 0.08f), disc(0.13f), around(line({}, {0, -0.5f}, 0.03f), 7));
    // Flames and wheel are rimmed apart, so the wheel keeps an outline where it crosses the
    // flames.
    return Art(222)
        .paint(flames({0.22f, -0.86f}, {0.6f, -0.66f}, 0.17f), shaded("ffd860", "ffb02a"))
        .paint(flames({0.2f, -0.76f}, {0.48f, -0.62f}, 0.08f), "fff0a0")
        .rim(0.025f, "c07818")
        .over(Art(222)
                  .paint(either(wheel, around(moved(disc(0.11f), 0, -0.5f), 7)), shaded("ffffff", "fff4c0"))
                  .rim(0.025f, "c07818"))
        .light(ring(disc(0.62f), 0.1f), 0.28f, gold);
}

Art staff6() {
    // The band starts as a box without size, only to have something to join to. It lies in the
    // middle of the stripe for i = 0 and so adds nothing visible.
    Shape staff = box(3.9f, 0.19f, 0.08f), band = box(0, 0, 0);
    // Nine slanting stripes, from x -2 to 2 in steps of 0.5. They reach a little beyond the staff,
    // 0.2 against 0.19, and are cut to it when painted.
    for (int i = -4; i <= 4; i++) {
        float x = 0.5f * float(i);
        band = either(band, line({x - 0.16f, -0.2f}, {x + 0.16f, 0.2f}, 0.07f));
    }
    // Taking the middle out of a longer, thicker box leaves the two end caps, from 2.7 to 4 on
    // either side. The rings at 2.7 go on afterwards and hide the seam.
    return Art(148, 4.2f)
        .paint(staff, shaded("fffbd8", "f0a020", -0.19f, 0.19f))
        .paint(both(staff, band), shaded(materials::lacquer, -0.2f, 0.2f))
        .paint(without(box(4, 0.28f, 0.1f), box(2.7f, 1, 0)), shaded("fff8c8", "f09a1a", -0.28f, 0.28f))
        .paint(either(pair(box(0.1f, 0.32f, 0.05f), 2.7f), pair(box(0.08f, 0.28f, 0.03f), 3.6f)),
               shaded(materials::lacquer, -0.3f, 0.3f))
        .rim(0.07f, "6a2408")
        .light(box(3.8f, 0.2f), 0.6f, "ffb030");
}

// A flower of ice, cut like a gem, too.
Art frostStar6() {
    // One call gives one half of every ray, and side, -1 or 1, tells which. Both halves have their
    // straight edge on the ray's axis, so a light and a dark call together look like cut facets.
    // The shorter rays are turned by 30 degrees, half the step of 60, and so stand between the
    // long ones.
    auto rays = [](float side) {
        Shape twig = polygon({side * 0.02f, -0.46f, side * 0.3f, -0.72f, side * 0.06f, -0.62f});
        return either(turned(either(polygon({0, 0, side * 0.13f, -0.4f, 0, -0.88f}), twig), 6),
                      turned(moved(polygon({0, 0, side * 0.14f, -0.3f, 0, -0.48f}), 0, 0, 30), 6));
    };
    return Art(222)
        .paint(rays(-1), shaded("ffffff", "c8f0ff", -0.8f, 0.8f))
        .paint(rays(1), shaded("8ad8ff", "2a80e0", -0.8f, 0.8f))
        .paint(star(6, 0.24f, 0.1f), white)
        .rim(0.05f, "17406e")
        .light(disc(0.5f), 0.45f, ice);
}

Art firecracker6() {
    // The flame is laid over after the rim and so has no dark edge. It starts at x -0.68, the
    // body's end at -0.62 plus the rim's 0.06. Its strength falls from 0.89 there to 0.05 at the
    // tip.
    return Art(148, 2.6f)
        .paint(box(0.62f, 0.24f, 0.05f), shaded(materials::gold, -0.24f, 0.24f))
        .paint(box(0.16f, 0.24f, 0), shaded(materials::lacquer, -0.24f, 0.24f))
        .rim(0.06f, "6a3408")
        .over(Art(148, 2.6f).paint(polygon({-0.68f, -0.2f, -2.5f, 0, -0.68f, 0.2f}),
                                   [](Point p) { return Tone("fff0a0").faded(1.2f + p.x * 0.46f); }))
        .light(line({-1.8f, 0}, {0.6f, 0}, 0.02f, 0.2f), 0.4f, "ffb02a");
}

// A fox with a burning tail, nose first. Its edge isn't dark: they come as a close ring around the hero's head.
Art foxFire6() {
    // The parts of the head are drawn around their own origin and then all moved down by 0.42. A
    // new part needs the same wrapper, or it lands up in the tail.
    auto head = [](Shape part) { return moved(std::move(part), 0, 0.42f); };
    Shape skull = either(disc(0.35f, 0.26f), polygon({-0.33f, 0.06f, 0.33f, 0.06f, 0.06f, 0.38f, -0.06f, 0.38f}));
    // The flame comes first, so that the head covers its root. The white cheeks are cut to the
    // skull, since their discs reach beyond its edge.
    return Art(222)
        .emoji("🔥", {.y = -0.2f, .size = 0.4f, .hue = 185})
        .over(Art(222)
                  .paint(head(pair(polygon({0.06f, -0.12f, 0.34f, -0.5f, 0.36f, 0.06f}))), "2464d0")
                  .paint(head(skull), "6abcff")
                  .paint(head(both(skull, pair(disc(0.19f), 0.25f, 0.24f))), "ffffff")
                  .paint(head(either(pair(disc(0.06f, 0.1f), 0.15f, 0), moved(disc(0.075f), 0, 0.4f))), "0a2040")
                  .rim(0.05f, "1c5cc8"))
        .light(moved(disc(0.3f), 0, 0.3f), 0.45f, "4ab8ff");
}

Art melon6() {  // of gold
    // The stripes are ellipses 0.52 high in a melon of 0.5, so they run off at its ends, where the
    // cut with the melon trims them.
    Shape whole = disc(0.54f, 0.5f), stripes = either(ring(disc(0.38f, 0.52f), 0.08f), disc(0.08f, 0.52f));
    return Art()
        .paint(line({0.02f, -0.46f}, {0.14f, -0.66f}, 0.05f), "c87a1a")
        .paint(whole, shaded("fff6b0", "f0981a", -0.5f, 0.5f))
        .paint(both(whole, stripes), shaded("8ad04a", "2a8a34", -0.5f, 0.5f))
        .paint(moved(disc(0.12f, 0.06f), -0.24f, -0.28f, -30), "ffffffc0")
        .rim(0.06f, "6a2408")
        .light(whole, 0.36f, "ffc83a");
}
}  // namespace

void superForms(Pictures& all) {
    all.emplace_back("SunLance", sunLance);
    all.emplace_back("FrostLance", frostLance);
    all.emplace_back("StarBolt", starBolt);
    all.emplace_back("SunRing", sunRing);
    all.emplace_back("JadeWave", jadeWave);
    all.emplace_back("SunSword", sunSword);
    all.emplace_back("MoonArc", moonArc);
    // The whole finished wheel is made thin here, as one picture. Thinning its parts instead would
    // let the flames show through the wheel. The fox below is treated alike.
    all.emplace_back("SunWheel", [] { return thin(sunWheel(), 0.8f, 0.8f); });
    all.emplace_back("Staff6", staff6);
    all.emplace_back("FrostStar6", frostStar6);
    all.emplace_back("Firecracker6", firecracker6);
    all.emplace_back("FoxFire6", [] { return thin(foxFire6(), 0.8f, 0.8f); });
    all.emplace_back("Melon6", melon6);
}
