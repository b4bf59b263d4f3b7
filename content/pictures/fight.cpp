// Flashes, marks, weather, and things on the ground of a fight.
#include "content/pictures/fight.hpp"

#include <algorithm>
#include <cmath>

using namespace lights;

namespace {
Shape rays(int count, float inner, float outer, float width) {
    return around(line({0, -inner}, {0, -outer}, width, 0.01f), count);
}

Art spark(int height) {
    return Art(height).paint(star(4, 0.8f, 0.16f), "fffdf0").light(star(4, 0.7f, 0.14f), 0.35f, gold);
}

// On a button behind which something waits.
Art news() {
    return Art(96).paint(star(4, 0.8f, 0.36f), shaded({"fffbe0", "ffb32a"})).paint(disc(0.16f), "ffffff").rim(0.16f);
}

// Of a note that tells about a thing: it points there, covers the note's border, and opens into its paper.
Art tail(Tone paper, Tone border) {
    Shape wedge = polygon({0, -1, 3, 2, -3, 2});
    return Art(144, 1.5f)
        .paint(both(wedge, moved(box(2, 2, 0), 0, -1.34f)), bark)
        .paint(moved(wedge, 0, 0.3f), border)
        .paint(moved(wedge, 0, 0.77f), paper);
}

Art slash() {
    return Art(148, 1.6f)
        .paint(without(disc(1.4f, 0.8f), moved(disc(1.5f, 0.8f), -0.12f, 0.24f)), "fffffff0")
        .light(without(disc(1.35f, 0.75f), moved(disc(1.5f, 0.8f), -0.12f, 0.24f)), 0.2f, ice);
}

// Between the posts of the fence around a boss, upright at its sides.
Art chain(bool upright) {
    Shape links = moved(ring(disc(0.3f, 0.14f), 0.07f), 0, 0, upright ? 90 : 0);
    for (float at : {-1.0f, -0.5f, 0.5f, 1.0f})
        links =
            either(links, moved(ring(disc(0.3f, 0.14f), 0.07f), upright ? 0 : at, upright ? at : 0, upright ? 90 : 0));
    return Art().paint(links, "e8d0ff").rim(0.06f, "3a2468").light(links, 0.3f, violet.faded(0.3f));
}

Art fencePost() {
    return Art(222)
        .paint(moved(box(0.13f, 0.5f, 0.04f), 0, 0.4f), shaded("8a80a8", "3c3454", -0.1f, 0.9f))
        .paint(moved(box(0.2f, 0.07f, 0.03f), 0, -0.08f), "a89cc8")
        .paint(moved(box(0.2f, 0.07f, 0.03f), 0, 0.86f), "4a4064")
        .emoji("🔥", {.y = -0.48f, .size = 0.4f, .hue = 250})
        .rim(0.04f)
        .light(moved(disc(0.2f), 0, -0.45f), 0.45f, violet);
}

Art chargeFill() { return Art(148).paint(disc(0.96f), "ffd07070").paint(ring(disc(0.96f), 0.05f), "fff0b0c0"); }

// Worn by heroes and monsters. Only its rim and a highlight are seen: veils of many would be fog.
Art shield() {
    return Art(296)
        .paint(ring(disc(0.94f), 0.05f), shaded("f4ffff", "6ac4ff"))
        .paint(curve({-0.74f, -0.26f}, {-0.62f, -0.66f}, {-0.22f, -0.76f}, 0.06f, 0.02f), white);
}

// Grows around the feet of a frozen monster, whose middle is that of the picture; a glint lies on its head.
Art frozen() {
    Shape spikes = pair(either(polygon({0.46f, 0.76f, 0.6f, 0.36f, 0.72f, 0.24f, 0.77f, 0.4f, 0.68f, 0.76f}),
                               polygon({0.28f, 0.7f, 0.38f, 0.46f, 0.45f, 0.4f, 0.52f, 0.72f})));
    Shape sides = pair(either(polygon({0.61f, 0.74f, 0.7f, 0.4f, 0.72f, 0.24f, 0.77f, 0.4f, 0.68f, 0.74f}),
                              polygon({0.42f, 0.7f, 0.44f, 0.5f, 0.45f, 0.4f, 0.52f, 0.72f})));
    Shape floe = polygon({-0.62f, 0.6f, 0.62f, 0.6f, 0.7f, 0.74f, 0.36f, 0.81f, -0.36f, 0.81f, -0.7f, 0.74f});
    return Art(fine)
        .paint(either(spikes, floe), shaded("f4feff", "8accf8", 0.24f, 0.82f))
        .paint(sides, "6ab4f0")
        .rim(0.035f, "2a6ab4")
        .paint(moved(star(4, 0.17f, 0.03f), -0.36f, -0.4f), "ffffff");
}

Art slowed() {
    Art art;
    for (float y : {-0.45f, 0.2f})
        art.paint(either(line({-0.5f, y}, {0, y + 0.4f}, 0.14f), line({0.5f, y}, {0, y + 0.4f}, 0.14f)),
                  shaded("e0f6ff", "4aa0f0", y, y + 0.5f));
    return art.rim(0.08f, "17406e");
}

Art rain() { return Art(222, 0.2f).paint(line({0.08f, -0.9f}, {-0.08f, 0.9f}, 0.008f, 0.018f), "d0e8ff90"); }
Art snow() { return Art(64).light(disc(0.2f), 0.7f, "ffffffd0").paint(disc(0.3f), "ffffffd0"); }
Art fallingLeaf(const char* emoji) { return Art().emoji(emoji, {.size = 0.9f}).rim(0.05f); }

Art petal() {
    Shape leaf = lens(0.8f, 0.4f);
    return Art().paint(moved(leaf, 0, 0, 30), shaded(materials::blossom, -0.7f, 0.7f)).rim(0.04f, "a03a60");
}

Art shadow() {
    return Art(64, 2.8f).paint(disc(2.7f, 0.95f), [](Point p) {
        return Tone("060c0a").faded(0.5f * std::min(2.2f * (1 - std::hypot(p.x / 2.7f, p.y / 0.95f)), 1.0f));
    });
}

Art hitLight() { return Art().light(rays(8, 0.1f, 0.9f, 0.05f), 0.12f, "ffffff").light(disc(0.15f), 0.6f, "ffffffa0"); }

Art softLight() { return Art().light(disc(0.05f), 0.92f, "ffc878"); }

Art magicRing() {
    return Art(296)
        .light(ring(disc(0.92f), 0.02f), 0.05f, "ffd080a0")
        .light(ring(disc(0.78f), 0.01f), 0.03f, "ffd08070")
        .light(rays(24, 0.81f, 0.88f, 0.008f), 0.02f, "ffd08070")
        .light(disc(0.1f), 0.85f, "ffc07050");
}

// Spreads from a boss that falls, with rays behind it. It is enlarged up to six times: no edge is sharp.
Art victoryRing() {
    Bitmap light = Art(large).paint(disc(1), [](Point p) {
        float way = std::atan2(p.y, p.x), out = std::hypot(p.x, p.y);
        float band = std::exp(-std::pow((out - 0.88f) / 0.055f, 2.0f)), wake = out < 0.88f ? std::pow(out, 6.0f) : 0;
        float ray = std::pow(0.5f + 0.5f * std::sin(way * 11 + std::sin(way * 3)), 5.0f) * (1 - out);
        return mix(Tone("ffb020"), Tone("fff0a0"), band * band * 0.7f).faded(std::max(band, wake) + ray);
    });
    for (Color& c : light.pixels) c.a /= 2;  // half of it is added to the ground, or it would look like dust
    return Art(light);
}

// Behind rewards. Windows give it its colour.
Art turningRays() {
    return Art(592).paint(disc(1), [](Point p) {
        float way = std::atan2(p.y, p.x), out = 1 - std::hypot(p.x, p.y),
              ray = 0.5f + 0.5f * std::sin(way * 9 + 0.7f * std::sin(way * 2));
        float light = std::max(0.0f, out) * (0.2f + 0.7f * ray * ray) + 0.5f * std::max(0.0f, out - 0.7f);
        return Tone("ffffff").faded(light);
    });
}

// Out of an open box: narrow where it comes from, and gone where it ends. Windows give it its colour.
Art risingLight() {
    return Art(592).paint(box(1, 1, 0), [](Point p) {
        float high = (1 - p.y) / 2, side = p.x / (0.2f + 0.8f * high),
              ray = 0.5f + 0.5f * std::sin(8 * side + 0.9f * std::sin(5 * side));
        float light = std::min(20 * high, 1 - high) * std::max(0.0f, 1 - side * side) * (0.5f + 0.6f * ray);
        return Tone("ffffff").faded(light);
    });
}

// Decorations are no brighter than the ground, so that nobody takes them for something to pick up.
Art decoration(const Bitmap& thing) {
    return Art().picture(thing, {.size = 0.94f, .colourful = 0.6f, .tint = "b8c0bc"}).rim(0.04f, "2a2a30");
}

// Young shoots, still rolled up, between leaves.
Art fern() {
    Art art(296);
    Shape leaf = moved(lens(0.7f, 0.56f), 0, -0.44f);
    auto grown = [&](const Shape& part, float lean, float size) {
        art.layer(art.empty().paint(moved(part, 0, 0.86f, lean, size), shaded(materials::leaf, -0.8f, 0.8f)), 0.035f);
    };
    for (float lean : {-68.0f, 66.0f}) grown(leaf, lean, 0.9f);
    // The stem runs into the roll from the right.
    Shape shoot =
        either(curve({}, {0.3f, -0.6f}, {0.24f, -1.2f}, 0.075f, 0.065f), moved(ring(disc(0.29f), 0.12f), 0.01f, -1.2f),
               curve({-0.01f, -1.22f}, {0.16f, -1.16f}, {0.06f, -0.98f}, 0.07f, 0.05f));
    for (auto [lean, size] : {std::pair{-34.0f, 0.74f}, {24, 0.84f}, {-8, 1.06f}}) grown(shoot, lean, size);
    for (float lean : {-40.0f, 38.0f}) grown(leaf, lean, 0.5f);
    return art;
}

// Its light has gone out, as the story tells.
Art lampPost() {
    return Art(222)
        .paint(either(line({-0.3f, 0.9f}, {-0.3f, -0.85f}, 0.045f), line({-0.3f, -0.82f}, {0.25f, -0.82f}, 0.035f)),
               "8a7264")
        .emoji("🏮", {.x = 0.22f, .y = -0.42f, .size = 0.42f, .colourful = 0.3f})
        .rim(0.03f, "2a2a30");
}

Art experience(Tone light, Tone dark, float size) {
    float w = 0.52f * size, h = 0.8f * size;
    return Art()
        .paint(polygon({{0, -h}, {w, 0}, {0, h}, {-w, 0}}), shaded(light, dark, -h, h))
        .paint(polygon({{0, -h}, {-w, 0}, {0, h * 0.15f}}), "ffffff70")
        .paint(polygon({{0, h}, {w, 0}, {0, h * 0.15f}}), dark.faded(0.5f))
        .rim(0.07f, mix(dark, bark, 0.7f))
        .light(disc(w), 0.45f, light);
}

// Valuable pickups shine like gold and are visible from far away.
Art treasure(Art thing) { return thing.rim().light(disc(0.55f), 0.42f, gold); }
Art treasure(const char* emoji) { return treasure(Art().emoji(emoji, {.size = 0.8f})); }
Art gear() { return treasure(Art().emoji("🛡️", {.size = 0.8f}).layer(Art().emoji("🗡️", {.size = 0.8f}))); }

void flashes(Pictures& all) {
    all.emplace_back("Spark", [] { return spark(148); });
    all.emplace_back("Glint", [] { return spark(64); });
    all.emplace_back("News", news);
    all.emplace_back("Slash", slash);
}

// Light covers what lies below, a little less than it shines. If it were only added, fire over fire would be white.
Bitmap covering(Bitmap picture) {
    for (Color& c : picture.pixels) c.a = std::max(c.a, uint8_t(std::max({c.r, c.g, c.b}) * 4 / 5));
    return picture;
}
}  // namespace

Shape turned(const Shape& shape, int count) {
    Shape all = shape;
    for (int i = 1; i < count; i++) all = either(all, moved(shape, 0, 0, 360 * float(i) / float(count)));
    return all;
}

Paint wake(Tone tone, float full, float steep) {
    return [=](Point p) { return tone.faded(full * std::pow(std::hypot(p.x, p.y), steep)); };
}

Bitmap thin(Bitmap picture, float covers, float shines) {
    auto part = [](uint8_t of, float much) { return uint8_t(float(of) * much + 0.5f); };
    for (Color& c : picture.pixels) c = {part(c.r, shines), part(c.g, shines), part(c.b, shines), part(c.a, covers)};
    return picture;
}

void fightPictures(Pictures& all) {
    Pictures shining;
    bullets(shining);
    superForms(shining);
    funnels(shining);
    threats(shining);
    flashes(shining);
    for (auto& [name, paint] : shining) all.emplace_back(name, [=] { return covering(paint()); });

    all.emplace_back("ChainH", [] { return chain(false); });
    all.emplace_back("ChainV", [] { return chain(true); });
    all.emplace_back("FencePost", fencePost);
    all.emplace_back("ChargeFill", chargeFill);
    all.emplace_back("Shield", shield);
    all.emplace_back("Frozen", frozen);
    all.emplace_back("Slowed", slowed);
    all.emplace_back("Rain", rain);
    all.emplace_back("Snow", snow);
    all.emplace_back("FallingLeaf", [] { return fallingLeaf("🍂"); });
    all.emplace_back("FallingMaple", [] { return fallingLeaf("🍁"); });
    all.emplace_back("Petal", petal);
    all.emplace_back("Shadow", shadow);
    all.emplace_back("HitLight", hitLight);
    all.emplace_back("Light", softLight);
    all.emplace_back("MagicRing", magicRing);
    hits(all);
    all.emplace_back("Rays", turningRays);
    all.emplace_back("Rise", risingLight);
    all.emplace_back("VictoryRing", victoryRing);
    all.emplace_back("TailUp", [] { return tail("fff3d9", "ffe08a"); });
    all.emplace_back("TailDown", [] { return Art(144, 1.5f).picture(tail("efd9ae", "b86f25"), {.turn = 180}); });
    all.emplace_back("Fern", [] { return decoration(fern()); });
    all.emplace_back("Reeds", [] { return decoration(bare("🌾")); });
    all.emplace_back("Rock", [] { return decoration(bare("🪨")); });
    all.emplace_back("Pine", [] { return decoration(bare("🌲")); });
    all.emplace_back("Log", [] { return decoration(bare("🪵")); });
    all.emplace_back("Bone", [] { return decoration(bare("🦴")); });
    all.emplace_back("Gravestone", [] { return decoration(bare("🪦")); });
    all.emplace_back("Volcano", [] { return decoration(bare("🌋")); });
    all.emplace_back("LampPost", lampPost);
    all.emplace_back("Exp1", [] { return experience("a8f0ff", "1d8ae0", 0.8f); });
    all.emplace_back("Exp2", [] { return experience("d0ff9a", "2f9a2a", 0.9f); });
    all.emplace_back("Exp3", [] { return experience("f0c0ff", "8a2ad0", 1); });
    all.emplace_back("Exp4", [] { return experience("fff0a0", "f0801a", 1.1f); });
    all.emplace_back("Magnet", [] { return treasure("🧲"); });
    all.emplace_back("Bomb", [] { return treasure("💣"); });
    all.emplace_back("ChickenLeg", [] { return treasure("🍗"); });
    all.emplace_back("Blueprint", [] { return treasure("📜"); });
    all.emplace_back("GoldBag", [] { return treasure("💰"); });
    all.emplace_back("Gear", gear);
}
