// What heroes and pets throw, shoot and conjure up. Bullets point to the right.
#include <algorithm>
#include <cmath>

#include "content/pictures/fight.hpp"

using namespace lights;

namespace {
// An awl of ice with a light and a dark side.
Art awl(Art art, float length, float wide) {
    // The point is at length, the widest place a little behind the middle, and the blunt end half
    // as wide. A length of 2 puts them at 2, -0.4 and -1.8.
    Shape whole = polygon({length, 0, -0.2f * length, wide, -0.9f * length, 0.5f * wide, -0.9f * length, -0.5f * wide,
                           -0.2f * length, -wide});
    // The lower half is painted over the whole, which makes the ridge between light and dark. The
    // rim comes after both, so it runs around the outside and not along the ridge.
    return art.paint(whole, shaded("ffffff", "b8ecff", -0.3f, 0))
        .paint(lowerHalf(whole), shaded("7ac8f8", "2a80d0", 0, 0.3f))
        .rim(0.07f, "17406e");
}

// A bolt from one end to the other, both on the middle line, so that bolts can be joined.
Shape zigzag(float length, float width, int bends, float thick) {
    // The two edges of the bolt, gathered separately and joined at the end.
    std::vector<Point> upper, lower;
    for (int i = 0; i <= bends; i++) {
        // Swings up and down, with each third bend only half as far, which breaks the regular
        // beat. A length of 5, a width of 0.4 and 5 bends give heights of 0, -0.4, 0.4, -0.2, 0.4
        // and 0. A negative width mirrors the bolt. bends has to be at least 1, as it is a
        // divisor.
        float x = -length + 2 * length * i / bends,
              y = i == 0 || i == bends ? 0 : (i % 2 ? -width : width) * (i % 3 ? 1 : 0.5f);
        // Thinner at both ends, so that joined bolts don't form a knot.
        float half = i == 0 || i == bends ? thick * 0.4f : thick;
        upper.push_back({x + half * 0.5f, y - half});
        // Put in at the front, so the lower edge runs backwards. Added after the upper one, it
        // closes the outline without crossing it.
        lower.insert(lower.begin(), {x - half * 0.5f, y + half});
    }
    upper.insert(upper.end(), lower.begin(), lower.end());
    return polygon(upper);
}

// Two rims: the first outlines the flame, the second is drawn once shaft, blade and collar are on
// it, so these stand out from the fire behind them.
Art fireLance() {
    return Art(148, 2.6f)
        .emoji("🔥", {.x = 0.9f, .size = 1.05f, .turn = -90, .hue = 12})
        .rim(0.06f, "5a1a08")
        .paint(line({-2.3f, 0}, {1.1f, 0}, 0.1f), shaded(materials::gold, -0.1f, 0.1f))
        .paint(polygon({0.9f, -0.34f, 2.3f, 0, 0.9f, 0.34f, 1.15f, 0}), shaded("fffbe0", "ffb030", -0.3f, 0.3f))
        .paint(moved(box(0.09f, 0.2f, 0.05f), 0.95f, 0), shaded(materials::gold, -0.2f, 0.2f))
        .rim(0.05f, "5a1a08")
        .light(line({-0.6f, 0}, {1.3f, 0}, 0.2f), 0.5f, fire);
}

// The Art reaches to 2.2 and the point to 2, which leaves room for the rim.
Art icicle() { return awl(Art(148, 2.2f), 2, 0.34f).light(line({-1.3f, 0}, {1, 0}, 0.2f), 0.6f, ice.faded(0.7f)); }
Art iceShard() { return awl(Art(), 0.85f, 0.22f); }

Art flyingSword() {
    // The turn brings the slanting emoji onto the middle line, along which the light is laid.
    return Art(148, 1.5f).emoji("🗡️", {.turn = 45}).rim(0.05f).light(line({-0.5f, 0}, {1, 0}, 0.1f), 0.5f, ice);
}

Art staff() {
    // Taking the middle 2.5 out of a slightly thicker bar leaves the two golden end caps, from 2.5
    // to 4 on each side. The bands at 2.1 are separate.
    return Art(148, 4.2f)
        .paint(box(3.9f, 0.17f, 0.08f), shaded("ff7a4a", "a81d1a", -0.17f, 0.17f))
        .paint(either(without(box(4, 0.23f, 0.08f), box(2.5f, 1, 0)), pair(box(0.12f, 0.23f, 0.06f), 2.1f)),
               shaded("fff3a8", "e8981c", -0.2f, 0.2f))
        .rim(0.08f)
        .light(box(3.8f, 0.17f), 0.5f, gold);
}

Art staffUpright() {
    // Drawn anew for a narrow, upright picture. The shading is turned by 90 degrees, so that it
    // runs across the staff as it does on the lying one.
    Shape hoop = box(0.13f, 0.03f, 0.02f);
    return Art(444, 0.3f)
        .paint(box(0.1f, 0.9f, 0.05f), shaded("ff7a4a", "a81d1a", -0.1f, 0.1f, 90))
        .paint(either(without(box(0.13f, 0.95f, 0.05f), box(1, 0.6f, 0)), moved(hoop, 0, -0.5f), moved(hoop, 0, 0.5f)),
               shaded("fff3a8", "e8981c", -0.13f, 0.13f, 90))
        .rim(0.03f)
        .light(box(0.1f, 0.9f), 0.15f, gold);
}

// The fading trail behind the ends of a whirling staff. It is fullest at the staff itself, which turns ahead of it.
Art sweep() {
    // The paint alone shapes the trail; the disc merely bounds it.
    return Art(296).paint(disc(0.98f), [](Point p) {
        // How far a point lies behind the staff, from 0 to 1 over half a turn, so that both ends
        // get a trail. It is near 1 just short of 22 degrees, drops to 0 there, and at 112 degrees
        // is 0.5. The 2 keeps the sum positive, since fmod would otherwise give negative values.
        float behind = std::fmod(std::atan2(p.y, p.x) / 3.1415927f + 2 - 22.0f / 180, 1.0f), out = std::hypot(p.x, p.y);
        // Keeps the trail near the ends of the staff: it grows from 0.72 outwards and dies away
        // again up to 0.98. At 0.9 the factors are 0.72 and 0.96, about 0.69 together.
        float rim = std::clamp((out - 0.72f) * 4, 0.0f, 1.0f) * std::clamp((0.98f - out) * 12, 0.0f, 1.0f);
        // Squared, so the trail thins out quickly: halfway round, only a quarter is left.
        return Tone("ffc83a").faded(behind * behind * rim);
    });
}

// The light widens from the tail to the star, which gives the bolt its direction.
Art magicBolt() {
    return Art(148, 2)
        .paint(moved(star(5, 0.62f, 0.3f), 0.9f, 0, 18), shaded("fff8c8", "ffb8f4", -0.5f, 0.5f))
        .rim(0.06f, "4a1a7a")
        .light(line({-1.5f, 0}, {0.6f, 0}, 0.02f, 0.3f), 0.35f, violet);
}

Art crescent(Tone dark, Tone edge, Tone glow) {
    return Art()
        .paint(without(disc(0.75f), moved(disc(0.75f), -0.4f, 0)), shaded("ffffff", dark))
        .rim(0.05f, edge)
        .light(without(disc(0.7f), moved(disc(0.8f), -0.4f, 0)), 0.22f, glow);
}

Art goldRing() {
    return Art()
        .paint(ring(disc(0.75f), 0.15f), shaded("fff6b8", "d9851a", -0.8f, 0.8f))
        .rim(0.06f)
        .light(ring(disc(0.75f), 0.2f), 0.2f, gold);
}

// A nail of bronze with a red tassel.
Art drill() {
    // The slanted strokes all reach well past the nail. They are cut to it when painted, so the
    // thread gets shorter towards the point by itself.
    Shape nail = polygon({-0.9f, -0.3f, 1.6f, 0, -0.9f, 0.3f});
    Shape thread = line({-0.7f, -0.5f}, {-0.5f, 0.5f}, 0.05f);
    for (float x : {-0.2f, 0.2f, 0.6f, 1.0f}) thread = either(thread, line({x - 0.1f, -0.5f}, {x + 0.1f, 0.5f}, 0.05f));
    return Art(148, 1.8f)
        .paint(either(curve({-1, 0}, {-1.3f, -0.3f}, {-1.6f, -0.2f}, 0.1f, 0.05f),
                      curve({-1, 0}, {-1.3f, 0.2f}, {-1.6f, 0.34f}, 0.1f, 0.05f)),
               "e8402c")
        .paint(nail, shaded(materials::bronze, -0.3f, 0.3f))
        .paint(both(nail, thread), "8a4a14b0")
        .paint(moved(box(0.13f, 0.5f, 0.1f), -0.95f, 0), shaded(materials::gold, -0.5f, 0.5f))
        .rim(0.07f)
        .light(line({-1, 0}, {1.2f, 0}, 0.3f, 0.05f), 0.3f, gold);
}

// A slim blade that grows out of an open lotus.
Art lotusBlade() {
    // Eight petals, since each of the two angles is mirrored both ways: 20 gives 20, -20, 160 and
    // -160. The size scales a petal but not its distance of 0.3 from the middle, so the small pale
    // petals lie in the hearts of the large ones.
    auto petals = [](float size) {
        Shape petal = lens(0.42f, 0.27f), all = disc(0.05f);
        for (float turn : {20.0f, 55.0f})
            for (float side : {turn, -turn, 180 - turn, turn - 180}) {
                Point at = directionAt(side - 90);
                all = either(all, moved(petal, 0.3f * at.x, 0.3f * at.y, side, size));
            }
        return moved(all, -1.1f, 0);
    };
    // The blade and the handle are painted before the petals, which cover the place where the two
    // meet.
    return Art(148, 2.4f)
        .paint(polygon({-1, -0.13f, 1.6f, -0.13f, 2.2f, 0, 1.6f, 0.13f, -1, 0.13f}),
               shaded("ffffff", "ffc0d4", -0.13f, 0.13f))
        .paint(either(line({-2, 0}, {-1.2f, 0}, 0.08f), moved(disc(0.14f), -2.05f, 0)),
               shaded(materials::gold, -0.14f, 0.14f))
        .paint(petals(1), "e82a6a")
        .paint(petals(0.6f), "ff8ab8")
        .rim(0.06f, "5a0a24")
        .light(line({-1, 0}, {1.8f, 0}, 0.1f), 0.25f, "ff4a7a");
}

// With the folded script of old seals.
Art seal() {
    // The path of the right half. It begins and ends on the middle line, so that the mirrored half
    // joins it at the top and the bottom.
    constexpr std::array<Point, 8> folds{{{0, -0.36f},
                                          {0.38f, -0.36f},
                                          {0.38f, -0.12f},
                                          {0.16f, -0.12f},
                                          {0.16f, 0.12f},
                                          {0.38f, 0.12f},
                                          {0.38f, 0.36f},
                                          {0, 0.36f}}};
    Shape script = line({0, -0.36f}, {0, 0.36f}, 0.045f);
    // Starts at 1, because each stroke runs from the previous fold to this one.
    for (size_t i = 1; i < folds.size(); i++) script = either(script, pair(line(folds[i - 1], folds[i], 0.045f)));
    return Art()
        .paint(box(0.62f, 0.62f, 0.1f), shaded("c8ffd8", "2a9a6a", -0.7f, 0.7f))
        .paint(box(0.52f, 0.52f, 0.05f), "1f7a5a")
        .paint(script, "fff6c0")
        .rim(0.06f, "0f4a34")
        .light(box(0.6f, 0.6f), 0.34f, "5affa8");
}

Art dragonWave() {
    // The disc taken away is wider but lower than the wave and lies further left. A crest 0.32
    // thick remains in front, from 0.94 to 1.26.
    Shape wave = without(moved(disc(0.9f, 0.76f), 0.36f, 0), moved(disc(1.12f, 0.66f), -0.18f, 0));
    return Art(148, 1.6f).paint(wave, shaded("fffff0", "5ae08a")).rim(0.05f, "0f5a3a").light(wave, 0.2f, "5affa0");
}

Art sword(Material blade, Tone edge, Tone glow) {
    Shape whole = polygon({-0.9f, -0.24f, 1.7f, -0.2f, 2.4f, 0, 1.7f, 0.2f, -0.9f, 0.24f});
    // The upper half runs from white to the blade's light tone, and the lower half is painted over
    // it in the blade's own shading, so the middle line reads as a ridge. The guard follows, to
    // cover the end of the handle.
    return Art(148, 2.6f)
        .paint(line({-2.1f, 0}, {-1, 0}, 0.1f), shaded(materials::river, -0.1f, 0.1f))
        .paint(whole, shaded(white, blade.light, -0.24f, 0))
        .paint(lowerHalf(whole), shaded(blade, 0, 0.24f))
        .paint(either(moved(box(0.1f, 0.5f, 0.08f), -1, 0), moved(disc(0.17f), -2.15f, 0)),
               shaded(materials::gold, -0.5f, 0.5f))
        .rim(0.07f, edge)
        .light(line({-1.6f, 0}, {1.8f, 0}, 0.15f), 0.55f, glow);
}

// Spokes, and flames that fly off the rim.
Art fireWheel() {
    // Seven tongues that start at 0.4 from the middle. The wheel is laid over them afterwards and
    // hides their roots. The yellow ones share that start but are shorter and slimmer, so they sit
    // inside the orange ones.
    auto flames = [](Point bend, Point tip, float width) { return turned(curve({0, -0.4f}, bend, tip, width, 0), 7); };
    // Rim, hub and six spokes are one shape, so the shading runs over the wheel as a whole.
    Shape wheel = either(ring(disc(0.48f), 0.13f), disc(0.14f), around(line({}, {0, -0.42f}, 0.055f), 6));
    return Art(fine)
        .paint(flames({0.27f, -0.84f}, {0.67f, -0.57f}, 0.24f), shaded("ffa62a", "e8681a"))
        .paint(flames({0.23f, -0.7f}, {0.57f, -0.48f}, 0.13f), "ffe070")
        .layer(Art(fine).paint(disc(0.44f), "6a1810").paint(wheel, shaded("fff4b0", "f0a01a", -0.6f, 0.6f)), 0.045f)
        .rim(0.05f)
        .light(disc(0.6f), 0.38f, gold);
}

// It looks at whom it has chosen.
Shape eyes() { return pair(disc(0.07f, 0.11f), 0.16f, 0); }

Art foxFire() {
    // The eyes are painted after the rim and so get no outline of their own. They are moved down
    // into the broad part of the flame.
    return Art(222)
        .emoji("🔥", {.size = 0.86f, .hue = 185})
        .rim(0.05f, "17406e")
        .paint(moved(eyes(), 0, 0.36f), "0a2040")
        .light(moved(disc(0.35f), 0, 0.2f), 0.5f, "4ab8ff");
}

Art lotusBolt() { return Art().emoji("🪷", {.size = 0.9f}).rim(0.05f).light(disc(0.5f), 0.4f, "ff9ad0"); }

// Thinner and thinner to the point that strikes, with a short fork.
Art lightning() {
    // The main bolt goes down its right edge to the tip at (0, 0.97) and back up the left. The
    // fork has its upper corner at (0, 0), inside the bolt, so the two grow together.
    Shape bolt =
        either(polygon({0.16f, -0.97f, 0.12f, -0.7f, 0.01f,  -0.4f, 0.12f, -0.44f, 0.01f,  0.12f,  0.08f, 0.09f,
                        0,     0.97f,  0.02f, 0.17f, -0.05f, 0.2f,  0.05f, -0.36f, -0.07f, -0.32f, 0.08f, -0.72f}),
               polygon({0, 0, -0.05f, 0.2f, -0.16f, 0.42f}));
    return Art(444, 0.34f).paint(bolt, white).rim(0.012f, "7a40e0").light(bolt, 0.05f, "6a30d0");
}

Art chainLightning() {
    // Reaches from edge to edge of an Art 5 wide, with both ends on the middle line.
    Shape bolt = zigzag(5, 0.4f, 5, 0.12f);
    return Art(74, 5).paint(bolt, "f4fcff").light(bolt, 0.5f, "5ab0ff");
}

Art chainLightning6() {
    // Both bolts share their ends, but one has five bends and the other six with the opposite
    // sign, so they cross on the way and don't run side by side.
    Shape bolts = either(zigzag(5, 0.4f, 5, 0.06f), zigzag(5, -0.3f, 6, 0.03f));
    // The wide violet light comes first and the narrow white one over it, as a bright core.
    return Art(74, 5).light(bolts, 0.4f, "b070ff").light(bolts, 0.05f, "ffffff");  // nothing but light
}

constexpr Material redPaper{"ff6a4a", "b81d2a"}, brass{"fff3a8", "e09a1a"};

// Body and trim are separate materials, so the second rocket can swap them and wear red paper as
// trim. The tail flame and the nose reach a little under and over the body, so there are no gaps.
Art rocket(Material body, Material trim, Tone flame) {
    return Art(148, 2.6f)
        .paint(polygon({{-1, -0.24f}, {-2.3f, 0}, {-1, 0.24f}}), shaded(flame, "ffe45a"))
        .paint(box(1, 0.3f, 0.08f), shaded(body, -0.3f, 0.3f))
        .paint(either(moved(box(0.1f, 0.3f, 0), -0.6f, 0), moved(box(0.1f, 0.3f, 0), 0.5f, 0)),
               shaded(trim, -0.3f, 0.3f))
        .paint(polygon({{0.95f, -0.4f}, {1.8f, 0}, {0.95f, 0.4f}}), shaded(trim, -0.4f, 0.4f))
        .rim(0.07f)
        .light(line({-1.9f, 0}, {-1, 0}, 0.2f), 0.5f, fire);
}

Art firecracker() {
    // The spark sits where the fuse ends, at (-1.35, -0.2). It is painted after the rim, so that
    // it has no dark edge, and is used once more as the shape of the light.
    Shape whole = box(0.95f, 0.34f, 0.1f), spark = moved(star(8, 0.4f, 0.14f), -1.35f, -0.2f);
    return Art(148, 2.2f)
        .paint(whole, shaded("ffe45a", "e08c10", -0.34f, 0.34f))
        .paint(both(whole, pair(box(0.18f, 0.34f, 0), 0.77f)), shaded(redPaper, -0.34f, 0.34f))
        .paint(line({-0.95f, 0}, {-1.35f, -0.2f}, 0.05f), "8a5a2a")
        .rim(0.08f)
        .paint(spark, "fffbe0")
        .light(spark, 0.42f, fire);
}

Art melon() { return Art().emoji("🍉", {.size = 0.9f}).rim().light(moved(disc(0.03f), 0.25f, -0.78f), 0.3f, fire); }

// Sparks of three colours that fly apart.
Art firework(std::array<Tone, 3> colors) {
    Art made(370);
    made.paint(disc(0.95f), colors[0].faded(0.14f));
    // Twenty-four rays, 15 degrees apart, make a full circle.
    for (int i = 0; i < 24; i++) {
        Tone color = colors[size_t(i) % 3];
        // The far end depends on the same remainder as the colour: rays of the first colour stop
        // at 0.72 and the others reach 0.9, which gives an inner ring of one colour. The near end
        // alternates, so the rays don't start on a circle.
        float from = i % 2 ? 0.2f : 0.34f, to = i % 3 ? 0.9f : 0.72f;
        Point at = directionAt(float(i) * 15);
        made.paint(line({at.x * from, at.y * from}, {at.x * to, at.y * to}, 0.008f, 0.022f), color)
            .paint(moved(disc(0.05f), at.x * to, at.y * to), mix(color, white, 0.5f))
            .light(moved(disc(0.03f), at.x * to, at.y * to), 0.12f, color);
    }
    return made.light(disc(0.12f), 0.5f, colors[1]);
}

// Flames that lick outwards along a circle, over glowing ground.
Art fireAura(const Bitmap& flame, Tone ground, Tone glow) {
    Art made(444);
    made.paint(disc(0.78f), ground.faded(0.16f)).paint(ring(disc(0.78f), 0.05f), ground.faded(0.7f));
    // Sixteen flames at 22.5 degrees close the circle, large and small in turn. Each is turned
    // along with its place on the ring; the added 90 makes it point away from the middle.
    for (int i = 0; i < 16; i++) {
        float turn = 22.5f * float(i), size = i % 2 ? 0.18f : 0.23f;
        Point at = directionAt(turn);
        made.picture(flame, {.x = at.x * 0.78f, .y = at.y * 0.78f, .size = size, .turn = turn + 90});
    }
    return made.light(ring(disc(0.78f), 0.06f), 0.16f, glow);
}

Art greenFlame() {
    // The same tongues three times, scaled and then moved down. The tips drop from -1 to -0.52 and
    // -0.04 while the feet stay near the bottom, so the brighter flames nest inside the darker.
    Shape tongues = either(curve({0, 0.45f}, {0.46f, -0.1f}, {-0.1f, -1}, 0.44f, 0),
                           curve({-0.2f, 0.5f}, {-0.66f, 0.1f}, {-0.5f, -0.6f}, 0.3f, 0),
                           curve({0.2f, 0.5f}, {0.68f, 0.2f}, {0.56f, -0.36f}, 0.28f, 0));
    return Art()
        .paint(tongues, "1f9a4a")
        .paint(moved(tongues, 0, 0.2f, 0, 0.72f), "8ad83a")
        .paint(moved(tongues, 0, 0.4f, 0, 0.44f), "fff680");
}

// Its wake is faint: ten at once would else be a fog.
Art shockWave() {
    return Art(444)
        .paint(disc(0.95f), wake(gold, 0.4f, 5))
        .paint(ring(disc(0.95f), 0.09f), shaded("fffbe0", "ffb02a"))
        .light(ring(disc(0.9f), 0.05f), 0.1f, gold);
}

// Cut like a gem.
Art frostStar() {
    return Art(222)
        .paint(star(5, 0.76f, 0.36f), shaded("ffffff", "a8e0ff", -0.7f, 0.7f))
        .paint(turned(polygon({0, 0, 0, -0.76f, 0.212f, -0.291f}), 5), shaded("6ac0f4", "2a80d0", -0.7f, 0.7f))
        .rim(0.07f, "17406e")
        .light(disc(0.4f), 0.5f, ice);
}
}  // namespace

// Drawings that come in several colours are one function each, bound to its tones by a lambda. The
// names are the keys by which the pictures are known, so renaming one here changes it for its
// users.
void bullets(Pictures& all) {
    all.emplace_back("FireLance", fireLance);
    all.emplace_back("Icicle", icicle);
    all.emplace_back("IceShard", iceShard);
    all.emplace_back("FlyingSword", flyingSword);
    all.emplace_back("Staff", staff);
    all.emplace_back("StaffUpright", staffUpright);
    all.emplace_back("Sweep", sweep);
    all.emplace_back("MagicBolt", magicBolt);
    all.emplace_back("Crescent", [] { return crescent("8ad0ff", "27508a", ice); });
    all.emplace_back("GoldCrescent", [] { return crescent("ffc84a", "8a4a12", gold); });
    all.emplace_back("GoldRing", goldRing);
    all.emplace_back("Drill", drill);
    all.emplace_back("LotusBlade", lotusBlade);
    all.emplace_back("Seal", seal);
    all.emplace_back("DragonWave", dragonWave);
    all.emplace_back("CloudSword", [] { return sword({"a8e8ff", "3aa8d8"}, "123a5a", ice); });
    all.emplace_back("GoldSword", [] { return sword({"ffe890", "f0902a"}, "6a3408", gold); });
    all.emplace_back("FireWheel", fireWheel);
    all.emplace_back("FoxFire", foxFire);
    all.emplace_back("LotusBolt", lotusBolt);
    all.emplace_back("Lightning", lightning);
    all.emplace_back("ChainLightning", chainLightning);
    all.emplace_back("ChainLightning6", chainLightning6);
    all.emplace_back("Rocket", [] { return rocket(redPaper, brass, "ffb02a"); });
    all.emplace_back("Rocket6", [] { return rocket({"fff3a8", "f0a020"}, redPaper, "fff8d0"); });
    all.emplace_back("Firecracker", firecracker);
    all.emplace_back("Melon", melon);
    all.emplace_back("Firework", [] { return firework({"ff5a8a", "ffd75e", "7fdcff"}); });
    all.emplace_back("Firework6", [] { return firework({gold, violet, white}); });
    // bare() runs inside the lambda, so the flame is fetched when the aura is drawn and not while
    // this list is being filled.
    all.emplace_back("FireAura", [] { return fireAura(bare("🔥"), gold, gold); });
    // The green flame is a temporary that lasts until fireAura() returns, which is as long as the
    // reference to it is needed.
    all.emplace_back("FireAura6", [] { return fireAura(greenFlame(), "1f9a4a", "0a3a38"); });
    all.emplace_back("ShockWave", shockWave);
    all.emplace_back("FrostStar", frostStar);
}
