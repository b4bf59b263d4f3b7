// Bodies of animals, and their tails. Pets sit upright, as heroes stand; monsters run, squat or lean on their fists.
#include "content/pictures/parts.hpp"

using namespace materials;

namespace {
const Tone hoof = "2a1a18";

// Unlike fur() for the heads, the two amounts are chosen by the caller and the gradient isn't
// tilted. An amount of 0 leaves that side in the plain tone.
Paint coat(Tone fur, float lighter, float darker, float from, float to) {  // from above to below
    return shaded(mix(fur, white, lighter), mix(fur, bark, darker), from, to);
}

// --- pets ---
Art belly(Tone fur, int height) {
    Tone light = mix(fur, white, 0.55f), dark = mix(fur, bark, 0.45f);
    Art art(height);
    return art.paint(pair(disc(0.11f, 0.17f), 0.33f, 0.42f, -25), shaded(fur, dark, 0.2f, 0.8f))
        .layer(art.empty()
                   .paint(moved(disc(0.37f, 0.4f), 0, 0.48f), shaded(fur, dark, 0.2f, 1.1f))
                   .paint(moved(disc(0.22f, 0.28f), 0.03f, 0.5f), light))
        .layer(art.empty().paint(pair(disc(0.17f, 0.1f), 0.24f, 0.8f), shaded(light, fur, 0.7f, 1)));
}

// The tone has no name because it isn't used; it is there so that the function fits the table
// below.
Art pandaCoat(Tone, int height) {  // black limbs and shoulders
    Paint black = shaded("6a6674", "2e2a38", 0.1f, 0.9f);
    // Used twice: for the white body, and to trim the dark band of the shoulders, which ends at
    // 0.4 in the middle.
    Shape trunk = moved(disc(0.37f, 0.4f), 0, 0.48f);
    Art art(height);
    return art.paint(pair(disc(0.13f, 0.19f), 0.34f, 0.42f, -25), black)
        .layer(art.empty()
                   .paint(trunk, shaded("ffffff", "c8c0d0", 0.2f, 1.1f))
                   .paint(both(trunk, moved(disc(0.5f, 0.3f), 0, 0.1f)), black))
        .layer(art.empty().paint(pair(disc(0.17f, 0.1f), 0.24f, 0.8f), shaded("6a6674", "3a3644", 0.7f, 0.9f)));
}

// The two curves meet at -0.7, 0.43 with the same width of 0.07, so the tail bends without a step.
// It starts near the middle, where a body can cover its root.
Art catTail(Tone fur, int height) {
    return Art(height).paint(either(curve({-0.1f, 0.76f}, {-0.88f, 0.9f}, {-0.7f, 0.43f}, 0.08f, 0.07f),
                                    curve({-0.7f, 0.43f}, {-0.6f, 0.18f}, {-0.79f, 0.14f}, 0.07f, 0.06f)),
                             coat(fur, 0, 0.45f, 0, 0.9f));
}
// The tuft is laid over the end of catTail(), so if that tail is moved, these curves have to
// follow.
Art lionTail(Tone fur, int height) {
    Art art = catTail(fur, height);
    return art.layer(art.empty().paint(either(curve({-0.66f, 0.34f}, {-0.86f, 0.2f}, {-0.62f, -0.04f}, 0.14f, 0),
                                              curve({-0.66f, 0.34f}, {-0.6f, 0.16f}, {-0.46f, 0.1f}, 0.12f, 0)),
                                       shaded("ffa040", "b8481c", 0, 0.5f)));
}

// --- monsters ---
// Runs to the right. One contour goes around trunk and legs: with one around each leg a pack would be a tangle.
Art gallop(Tone fur, int height) {
    // Thigh and shin share the width 0.095 at the knee, and the paw is pushed 0.02 forwards, in
    // the direction of the run.
    auto leg = [](Point hip, Point knee, Point paw) {
        return either(line(hip, knee, 0.17f, 0.095f), line(knee, paw, 0.095f, 0.08f),
                      moved(disc(0.11f, 0.085f), paw.x + 0.02f, paw.y));
    };
    // The near legs are part of the trunk, which makes them one outline. The far ones stay
    // separate, to be painted first and darker. The near legs also have a name of their own, for
    // the belly and the paws below.
    Shape far = either(leg({-0.44f, 0.34f}, {-0.58f, 0.5f}, {-0.78f, 0.52f}),
                       leg({0.2f, 0.34f}, {0.5f, 0.46f}, {0.74f, 0.4f})),
          near = either(leg({-0.44f, 0.32f}, {-0.38f, 0.6f}, {-0.56f, 0.76f}),
                        leg({0.2f, 0.36f}, {0.42f, 0.58f}, {0.58f, 0.74f})),
          trunk = either(line({-0.42f, 0.24f}, {0.14f, 0.24f}, 0.2f, 0.27f),
                         line({0.14f, 0.2f}, {0.26f, -0.1f}, 0.2f, 0.16f), near);
    Tone paws = mix(fur, bark, 0.65f);
    // Discs around the paws pick out the ends of the legs, and both() keeps the dark tone on the
    // legs. They are mirrored, so one place serves fore and hind paws; move a paw and its disc
    // must go along. The pale belly leaves out the near legs, which would otherwise be striped by
    // it.
    return Art(height)
        .paint(far, mix(fur, bark, 0.4f))
        .paint(both(far, pair(disc(0.18f), 0.83f, 0.46f)), paws)
        .paint(trunk, coat(fur, 0.15f, 0.4f, 0, 1))
        .paint(both(without(trunk, near), moved(disc(0.4f, 0.13f), -0.12f, 0.49f)), mix(fur, white, 0.7f))
        .paint(both(near, pair(disc(0.18f), 0.62f, 0.81f)), paws);
}
// Thin at the root, 0.15 where the curves meet, and pointed at the end. The pale tip is a disc
// trimmed to the tail.
Art brush(Tone fur, int height) {  // of a fox or a wolf
    Shape tail = either(curve({-0.5f, 0.26f}, {-0.76f, 0.34f}, {-0.74f, -0.02f}, 0.07f, 0.15f),
                        curve({-0.74f, -0.02f}, {-0.74f, -0.2f}, {-0.6f, -0.34f}, 0.15f, 0.01f));
    return Art(height)
        .paint(tail, coat(fur, 0, 0.45f, -0.2f, 0.4f))
        .paint(both(tail, moved(disc(0.24f), -0.64f, -0.3f)), mix(fur, white, 0.7f));
}
// The corners run along a zigzag below, with points at 0.48 and 0.56 and notches between them; the
// upper edge is straight.
Art raggedChest(Tone fur, int height) {
    return Art(height).paint(polygon({-0.06f, 0,     -0.08f, 0.3f,  0.06f, 0.28f, 0.1f,  0.48f, 0.22f, 0.38f, 0.3f,
                                      0.56f,  0.38f, 0.36f,  0.52f, 0.4f,  0.5f,  0.22f, 0.62f, 0.16f, 0.54f, 0}),
                             shaded(fur, "dcd8e4", 0.2f, 0.6f));
}
Art scut(Tone fur, int height) {  // of a deer
    return Art(height).paint(moved(disc(0.16f, 0.11f), -0.68f, 0.12f, 40), shaded(fur, "e0d0c8", 0, 0.3f));
}

// The tail lies behind the body. The body is shifted 0.1 to the left and painted after the feet,
// so it covers part of the left foot while the right one stays free.
Art crouch(Tone fur, int height) {  // of a rat
    Art art(height);
    return art
        .paint(either(curve({-0.4f, 0.6f}, {-0.86f, 0.84f}, {-0.8f, 0.4f}, 0.07f, 0.05f),
                      curve({-0.8f, 0.4f}, {-0.74f, 0.14f}, {-0.56f, 0.12f}, 0.05f, 0.025f)),
               shaded("f8b0b0", "c87080", 0.1f, 0.9f))
        .layer(art.empty()
                   .paint(pair(disc(0.13f, 0.06f), 0.3f, 0.8f), "f0a0a0")
                   .paint(moved(disc(0.54f, 0.34f), -0.1f, 0.48f), coat(fur, 0.2f, 0.4f, 0.1f, 1)));
}

Art squat(Tone hide, int height) {  // of a frog
    // This local paint hides the function skin() that the ox and the boar call further down.
    Paint skin = coat(hide, 0.1f, 0.45f, 0.1f, 0.9f);
    // The toes sit at the middle and at both ends of the foot: for 0.5 and 0.14 at 0.36, 0.5 and
    // 0.64. pair() then adds the other foot.
    auto feet = [](float x, float wide) {  // with three toes
        return pair(either(moved(disc(wide, 0.07f), x, 0.8f),
                           scattered(disc(0.055f), {{x - wide, 0.81f}, {x, 0.83f}, {x + wide, 0.81f}})));
    };
    Art art(height);
    // Pale trunk, thighs, hind feet, and at last the forelegs, joined with their feet so that no
    // contour parts them.
    return art.paint(moved(disc(0.4f, 0.36f), 0, 0.42f), mix(hide, white, 0.5f))
        .layer(art.empty().paint(pair(disc(0.19f, 0.3f), 0.45f, 0.52f, -24), skin))
        .layer(art.empty().paint(feet(0.5f, 0.14f), skin))
        .layer(
            art.empty().paint(either(pair(line({0.26f, 0.3f}, {0.17f, 0.74f}, 0.1f, 0.07f)), feet(0.17f, 0.1f)), skin));
}

// The arms come last, as they stand before trunk and feet. The fists share their layer, so there
// is no contour at the wrist.
Art lean(Tone fur, int height) {  // of an ape, on its fists
    Paint hair = coat(fur, 0.15f, 0.5f, -0.2f, 0.9f);
    Art art(height);
    return art.paint(moved(disc(0.46f, 0.42f), 0, 0.24f), hair)
        .layer(art.empty().paint(pair(disc(0.17f, 0.12f), 0.2f, 0.74f), hair))
        .layer(art.empty()
                   .paint(pair(curve({0.4f, 0}, {0.82f, 0.1f}, {0.64f, 0.62f}, 0.2f, 0.14f)), hair)
                   .paint(pair(disc(0.2f, 0.14f), 0.64f, 0.7f), "4a3c3a"));
}

Art burningBack(Tone fur, int height) {  // of an ox that charges at us
    // Orange flames with a smaller yellow copy inside: scaled by 0.7 and raised by 0.03, its tip
    // is at about -0.63 instead of -0.86. The roots vanish behind the trunk, which is laid on
    // last.
    Shape flames = either(curve({}, {0.16f, -0.5f}, {-0.04f, -0.86f}, 0.32f, 0),
                          pair(curve({0.2f, 0}, {0.54f, -0.3f}, {0.4f, -0.7f}, 0.26f, 0)));
    Art art(height);
    return art.paint(flames, "f04a1c")
        .paint(moved(flames, 0, -0.03f, 0, 0.7f), "ffb030")
        .layer(art.empty()
                   .paint(pair(line({0.3f, 0.3f}, {0.34f, 0.7f}, 0.14f, 0.1f)), skin(fur, 0, 0.8f))
                   .paint(pair(box(0.13f, 0.08f, 0), 0.34f, 0.78f), hoof))
        .layer(art.empty().paint(moved(disc(0.54f, 0.42f), 0, 0.08f), skin(fur, -0.5f, 0.6f)));
}

Art ironBack(Tone fur, int height) {  // of a boar, beside its head
    Art art(height);
    // From the outer spikes to the inner ones, so that those in the middle overlap their
    // neighbours. The first entry sets the type to three floats, and the whole numbers after it
    // are converted.
    for (auto [x, y, turn] : {std::tuple{-0.42f, -0.02f, -52.0f},
                              {0.2f, -0.14f, 28},
                              {-0.34f, -0.14f, -30},
                              {0.04f, -0.2f, 10},
                              {-0.16f, -0.2f, -10}}) {
        // Painted upright and turned as a finished picture, so the light side stays at the tip.
        // Turning the shape alone would leave the gradient upright.
        Art spike = art.empty().paint(polygon({-0.16f, 0, 0, -0.56f, 0.16f, 0}), shaded(steel, -0.56f, 0));
        art.layer(art.empty().picture(spike, {.x = x, .y = y, .turn = turn}), 0.035f);
    }
    Shape leg = moved(box(0.13f, 0.22f, 0), 0, 0.6f);
    // Two legs are joined to the trunk and share its contour; the other two are laid down before
    // it, darker, as those of the far side. A wide box trimmed to the trunk colours its lowest
    // part as hooves.
    Shape trunk = either(scattered(leg, {{-0.54f, 0}, {0.18f, 0}}), moved(disc(0.55f, 0.4f), -0.13f, 0.16f));
    return art
        .layer(
            art.empty().paint(scattered(leg, {{-0.3f, 0}, {0.48f, 0}}), shaded(mix(fur, bark, 0.5f), hoof, 0.4f, 0.8f)))
        .layer(art.empty().paint(trunk, skin(fur, -0.4f, 0.8f)).paint(both(trunk, moved(box(2, 1, 0), 0, 1.7f)), hoof));
}

// The one place that ties a name to its painter. A new body needs the same parameters and an entry
// here, or bodyOf() won't find it.
constexpr struct {
    std::string_view what;
    Art (*paint)(Tone fur, int height);
} bodies[] = {{"belly", belly},      {"pandaCoat", pandaCoat}, {"catTail", catTail}, {"lionTail", lionTail},
              {"gallop", gallop},    {"brush", brush},         {"scut", scut},       {"raggedChest", raggedChest},
              {"crouch", crouch},    {"squat", squat},         {"lean", lean},       {"burningBack", burningBack},
              {"ironBack", ironBack}};
}  // namespace

// Names are compared exactly, and the first match is painted anew at the height asked for. An
// unknown name gives an empty result, so callers have to check before they use it.
std::optional<Art> bodyOf(std::string_view what, Tone fur, int height) {
    for (auto& [name, paint] : bodies)
        if (what == name) return paint(fur, height);
    return {};
}
