// What monsters strike and throw with, where they strike, and the fire of stone lions. Bullets point to the right.
#include <cmath>

#include "content/pictures/fight.hpp"

namespace {
// Only what hurts the hero has a red border: gems on the ground are blue, green and violet, too. Its dark edge keeps it
// from sinking into red sand.
constexpr Tone edge = "30060c", red = "ff4a2a", pale = "ffd8c0";
Art hotThing(const char* emoji) {
    return Art().emoji(emoji, {.size = 0.74f}).rim(0.04f, edge).rim(0.11f, "ff2a14").rim(0.07f, edge);
}

// A red flame that is white inside. Its tail tells who shot.
Art hotShot(const Shape& tail, Tone inside, const Shape& core) {
    Shape flame = either(disc(0.45f), tail);
    return Art(148, 2)
        .paint(flame, "ff2a14")
        .paint(moved(flame, 0, 0, 0, 0.64f), inside)
        .paint(core, white)
        .rim(0.09f, edge);
}
Art venom() { return hotShot(curve({}, {-0.7f, 0}, {-1.7f, 0}, 0.42f, 0), "ffd8b8", disc(0.22f)); }
Art ember() {
    Shape tongues = either(curve({}, {-0.7f, 0}, {-1.6f, 0.1f}, 0.36f, 0),
                           curve({0, -0.1f}, {-0.5f, -0.4f}, {-1.2f, -0.4f}, 0.3f, 0),
                           curve({0, 0.1f}, {-0.4f, 0.4f}, {-1, 0.5f}, 0.3f, 0));
    return hotShot(tongues, "ffa05a", disc(0.22f));
}
Art moonDrop() {
    return hotShot(curve({}, {-0.6f, 0.1f}, {-1, -0.4f}, 0.42f, 0), "4aa8ff",
                   without(disc(0.31f), moved(disc(0.23f), -0.15f, -0.06f)));
}

// Spikes that shoot out of the ground, the farthest one first.
struct Spike {
    float x, lean, high;
};
Art spikes(const std::vector<Spike>& all, float ground, Material of) {
    Art art(296);
    for (auto [x, lean, high] : all) {
        float half = 0.07f + 0.09f * high, y = ground + 0.1f * std::abs(x) - 0.08f * high;
        auto side = [=](float left, float right) {
            return moved(
                polygon({left, 0, 0.7f * left, -0.45f * high, 0, -high, 0.7f * right, -0.45f * high, right, 0}), x, y,
                lean);
        };
        float foot = Turn(-lean)({x, y}).y;
        art.over(art.empty()
                     .paint(side(-half, half), shaded(of, foot - high, foot, lean))
                     .paint(side(0, half), of.dark.faded(0.6f))
                     .paint(moved(disc(1.25f * half, 0.5f * half), x, y), mix(of.dark, bark, 0.35f))
                     .rim(0.035f, edge));
    }
    return art.rim(0.035f, red);
}

// Behind the hero, so that his face stays free, and small ones at his feet.
Art spikesBehind(Material of, float part) {
    std::vector<Spike> all{
        {-0.06f, -6, 1.28f}, {0.2f, 21, 1.18f}, {-0.22f, -28, 1.1f}, {0.36f, 42, 0.76f}, {-0.34f, -48, 0.68f}};
    for (Spike& spike : all) spike.high *= part;
    return spikes(all, 0.52f, of);
}
Art spikesBefore(Material of) {
    return spikes({{-0.46f, -24, 0.4f}, {0.54f, 30, 0.24f}, {-0.08f, -5, 0.22f}}, 0.76f, of);
}

// Claws its way out of a crack in the ground, which lies behind it; clods in front of it, but none below its wrist.
Art nightHand(float size, float lower) {
    constexpr struct {
        Point root, knuckle, tip, nail;
        float half;
    } fingers[] = {{{0.26f, 0.24f}, {0.74f, -0.02f}, {0.62f, -0.3f}, {0.38f, -0.36f}, 0.1f},
                   {{0.2f, 0.1f}, {0.54f, -0.46f}, {0.3f, -0.66f}, {0.04f, -0.6f}, 0.115f},
                   {{0.02f, 0.1f}, {0.08f, -0.6f}, {-0.18f, -0.74f}, {-0.42f, -0.62f}, 0.12f},
                   {{-0.14f, 0.1f}, {-0.38f, -0.42f}, {-0.64f, -0.44f}, {-0.82f, -0.26f}, 0.115f},
                   {{-0.06f, 0.44f}, {-0.54f, 0.4f}, {-0.76f, 0.2f}, {-0.74f, -0.04f}, 0.12f}};
    const Paint skin = shaded("a878f0", "2a1248", -0.7f, 0.7f);
    Art hand(296);
    for (auto [root, knuckle, tip, nail, half] : fingers)
        hand.over(
            hand.empty()
                .paint(either(line(root, knuckle, 0.9f * half, half), line(knuckle, tip, half, 0.7f * half)), skin)
                .paint(curve(tip, tip + (tip - knuckle) * 0.4f, nail, 0.7f * half, 0),
                       shaded("ffffff", "d8b8ff", -0.8f, 0.2f))
                .rim(0.03f, "1c0a30"));
    hand.paint(either(moved(disc(0.3f, 0.28f), 0.06f, 0.26f), line({0.04f, 0.4f}, {0.04f, 0.9f}, 0.2f, 0.17f)), skin);

    Shape crack = polygon({-0.66f, 0.66f, -0.34f, 0.62f, -0.24f, 0.54f,  0.1f,  0.58f,  0.34f, 0.52f,  0.66f,
                           0.64f,  0.4f,  0.7f,   0.24f, 0.8f,   -0.02f, 0.74f, -0.26f, 0.82f, -0.34f, 0.72f}),
          above = moved(box(1, 1, 0), 0, -0.4f),
          clod = polygon({-0.11f, 0.04f, -0.04f, -0.1f, 0.1f, -0.05f, 0.09f, 0.08f, -0.03f, 0.11f}),
          clods = either(scattered(clod, {{-0.44f, 0.7f}, {0.46f, 0.66f}}),
                         scattered(moved(clod, 0, 0, 40, 0.7f), {{0.78f, 0.36f}, {-0.76f, 0.46f}, {0.7f, 0.62f}}));
    return Art(296)
        .paint(crack, "0e0418")
        .over(hand.empty().picture(hand, {.y = lower, .size = size}).rim(0.03f, red).cut(either(above, crack)))
        .over(hand.empty().paint(clods, shaded("b08c64", "5a3c2a", 0.3f, 0.9f)).rim(0.03f, edge));
}

// Has a ring as far as it hurts, with a pale line for who sees no red. It glows inwards, as light that lies on the
// ground.
Art onGround(const Art& floor) {
    return Art(296)
        .paint(disc(0.96f), wake("ff2a14", 0.6f, 6))
        .over(floor)
        .paint(ring(disc(0.96f), 0.03f), "ff2a14")
        .paint(ring(disc(0.96f), 0.012f), pale);
}

constexpr Material ice{"f2feff", "4aa8ee"};
Art iceFloor(const Art& spikes) {  // a cracked sheet, through which one sees the ground
    Shape sheet = polygon({-0.1f, -0.84f, 0.34f,  -0.7f, 0.56f,  -0.62f, 0.7f,  -0.24f, 0.86f, 0.06f,
                           0.66f, 0.36f,  0.56f,  0.66f, 0.12f,  0.74f,  -0.2f, 0.86f,  -0.5f, 0.64f,
                           -0.8f, 0.4f,   -0.74f, 0,     -0.84f, -0.3f,  -0.5f, -0.56f});
    Shape cracks = either(line({0, 0.3f}, {-0.6f, 0.1f}, 0.012f), line({-0.34f, 0.18f}, {-0.52f, -0.3f}, 0.01f),
                          line({0, 0.3f}, {0.56f, 0.1f}, 0.012f), line({0.3f, 0.2f}, {0.36f, -0.36f}, 0.01f),
                          line({0, 0.3f}, {0.2f, 0.7f}, 0.012f), line({0, 0.3f}, {-0.36f, 0.6f}, 0.012f));
    return onGround(Art(296).paint(sheet, "8ac8ecb0").paint(ring(sheet, 0.03f), "e8faffc0").paint(cracks, "f4feffc0"))
        .picture(spikes, {.size = 0.96f});
}

Art web() { return onGround(Art(296).emoji("🕸️").rim(0.025f, edge)); }

// Three arms of sand wind into a pit, and end within the ring.
Art sandWhirl() {
    Shape arms = [](Point p) {
        float out = std::hypot(p.x, p.y), way = std::atan2(p.y, p.x) / radiansPerDegree + 204 * std::log(out + 0.1f);
        float aside = std::abs(std::remainder(way, 120.0f)) - 36 * (1 - 1.45f * out * out);
        return 0.2f * out * aside * radiansPerDegree;  // they lie aslant: the nearest edge is close
    };
    return onGround(Art(296).paint(arms, shaded("fff0c8", "e8a458")).rim(0.035f, "5a1c10"));
}

// Where a blow will fall: what is red is struck first, what is dark comes later. There is a pale line on its edge, for
// who sees no red.
Art marked(Art ground, const Shape& whole, float rim) {
    return ground.paint(ring(whole, rim), red).paint(ring(whole, 0.012f), pale);
}
Art groundOfMark() { return Art(296).paint(disc(0.96f), "8a0a1440"); }

// A piece of the outline that overlapping marks share; its outer side is above. What is clear makes its edges soft.
Art rimOfMark() { return Art(32).paint(box(9, 0.5f, 0), red).paint(moved(box(9, 0.1f, 0), 0, -0.4f), pale); }

// Grows within the rim, so that one sees each disc where marks cross.
Art fillOfMark() { return Art(296).paint(disc(0.88f), "c0181fe8").paint(ring(disc(0.91f), 0.03f), "40000af0"); }

// Points upwards, the direction of the dash that it warns of.
Art lane() {
    Shape way = box(0.28f, 0.98f, 0.05f), arrows = box(0, 0);
    for (int i = -2; i <= 2; i++) {
        float y = float(i) * 0.36f;
        arrows = either(arrows, polygon({{-0.14f, y + 0.07f},
                                         {0, y - 0.1f},
                                         {0.14f, y + 0.07f},
                                         {0.14f, y + 0.14f},
                                         {0, y - 0.03f},
                                         {-0.14f, y + 0.14f}}));
    }
    return marked(Art(592, 0.3f).paint(way, "d8161e60").paint(arrows, "ff4a2ac0"), way, 0.02f);
}

// Burns monsters for the hero, and is golden as his own. Thin at a lion's mouth, with tongues where it ends.
Art lionFire(bool turned) {
    auto flame = [](float size) {
        Shape tongues =
            either(line({-2.9f, 0}, {1.1f, 0}, 0.08f, 0.42f), curve({0.9f, -0.1f}, {1.9f, 0}, {2.9f, -0.25f}, 0.34f, 0),
                   curve({0.7f, 0.2f}, {1.7f, 0.25f}, {2.3f, 0.72f}, 0.3f, 0),
                   curve({0.6f, -0.2f}, {1.4f, -0.35f}, {1.8f, -0.84f}, 0.26f, 0),
                   curve({-0.8f, 0.1f}, {0, 0.3f}, {0.6f, 0.78f}, 0.2f, 0),
                   curve({-1.4f, -0.1f}, {-0.6f, -0.2f}, {-0.2f, -0.62f}, 0.16f, 0));
        return moved(tongues, -2.9f * (1 - size), 0, 0, size);
    };
    Art fire(148, 4);
    fire.paint(flame(1), "ffb02a").paint(flame(0.8f), "ffe07a").paint(flame(0.56f), "fffbe0").rim(0.06f, "b06a10");
    return turned ? fire.empty().picture(fire, {.turn = 180, .mirrored = true}) : fire;
}
}  // namespace

void threats(Pictures& all) {
    all.emplace_back("Venom", venom);
    all.emplace_back("Ember", ember);
    all.emplace_back("MoonDrop", moonDrop);
    all.emplace_back("HotLeaf", [] { return hotThing("🍃"); });
    all.emplace_back("HotStone", [] { return hotThing("🪨"); });
    all.emplace_back("HotLantern", [] { return hotThing("🏮"); });
    all.emplace_back("HotSnow", [] { return hotThing("❄️"); });
    all.emplace_back("HotWeb", web);
    all.emplace_back("ThornTips", [] { return spikesBehind(materials::wood, 0.36f); });
    all.emplace_back("Thorns", [] { return spikesBehind(materials::wood, 1); });
    all.emplace_back("ThornsBefore", [] { return spikesBefore(materials::wood); });
    all.emplace_back("IceTips", [] { return iceFloor(spikesBehind(ice, 0.36f)); });
    all.emplace_back("IceSpikes", [] { return iceFloor(spikesBehind(ice, 1)); });
    all.emplace_back("IceSpikesBefore", [] { return spikesBefore(ice); });
    all.emplace_back("HandRising", [] { return nightHand(0.6f, 0.28f); });
    all.emplace_back("HandRisen", [] { return nightHand(1, 0); });
    all.emplace_back("SandWhirl", sandWhirl);
    all.emplace_back("WarningDisc", [] { return marked(groundOfMark(), disc(0.96f), 0.06f); });  // a boss's arrival
    all.emplace_back("WarningGround", groundOfMark);
    all.emplace_back("WarningRim", rimOfMark);
    all.emplace_back("WarningFill", fillOfMark);
    all.emplace_back("WarningWay", lane);
    all.emplace_back("LionFire", [] { return lionFire(false); });
    all.emplace_back("LionFireTurned", [] { return lionFire(true); });
}
