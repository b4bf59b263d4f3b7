// The floor tiles of the fights, map1001 to map5001. They repeat without a seam, and their colours are muted, so that
// everything that moves on them stands out.
#include <cmath>

#include "content/pictures/grounds.hpp"
#include "content/pictures/pictures.hpp"

namespace {
// Draws each floor tile from its row in the table `grounds`. `soilOf` gives each pixel a height
// and colours it like felt, then `draw` adds banks or paving, plants and things, and what comes
// later covers what came before. Places, sizes and turns come from `chance` with fixed numbers, so
// they are the same at each drawing. What hangs over one edge is drawn at the opposite one, so
// that tiles join. Lengths are in world units until `unit` turns them into pixels, and y grows
// downwards. `groundPictures` only registers the painters; a tile is drawn when its function is
// called.
constexpr float feet = 1.3f;  // a strip's border stops the middle of the hero, but the feet are lower

// The middle of the thing goes to x and y, in pixels. The ground keeps its own alpha; only its
// colours change.
void stamp(Bitmap& ground, const Bitmap& thing, float x, float y, float seen) {
    for (int dy = 0; dy < thing.h; dy++)
        for (int dx = 0; dx < thing.w; dx++) {
            Color c = thing.at(dx, dy);
            if (!c.a) continue;
            // The remainder of a negative number is negative in C++, hence the second step: with a
            // size of 768, -3 becomes 765. It also brings a place that lies exactly on the far
            // edge back to 0.
            auto wrapped = [](int v, int size) { return (v % size + size) % size; };
            Color& below =
                ground.at(wrapped(int(x) + dx - thing.w / 2, ground.w), wrapped(int(y) + dy - thing.h / 2, ground.h));
            // `top` counts as already multiplied by its alpha, so only the share that it hides is
            // taken from `under`. With `seen` 0.8, an opaque 200 over 100 gives 100 + (200 - 100)
            // * 0.8 = 180. With alpha 128 and a stored 100 it gives 100 + (100 - 50) * 0.8 = 140.
            auto over = [&](uint8_t top, uint8_t under) { return uint8_t(under + (top - under * c.a / 255) * seen); };
            below = {over(c.r, below.r), over(c.g, below.g), over(c.b, below.b), below.a};
        }
}

// Hollows, soil and meadows with sharp borders, like layers of felt: each throws a shadow on the one below.
Color feltAt(const Ground& g, const std::vector<float>& heights, int x, int y) {
    constexpr int shadow = 9;  // pixels; the light comes from above on the left
    constexpr float meadow = 0.56f, hollow = 0.44f;
    // Must be the same size as the bitmap in `soilOf`, which fills `heights` row by row; otherwise
    // the index below picks the wrong pixels.
    int w = int(g.wide * unit), h = int(g.high * unit);
    // The second height is the one 9 pixels up and to the left. It wraps around the edges, so
    // shadows also fall across the seam.
    float own = heights[size_t(y) * w + x],
          towardsLight = heights[size_t((y + h - shadow) % h) * w + (x + w - shadow) % w];
    // Below 0.44 lies the hollow, above 0.56 the meadow, and bare soil between them. The blend is
    // only 0.008 of height wide, which keeps the borders sharp yet not jagged.
    Color soil = mix(mix(g.dark, g.base, 0.35f), g.base, eased(hollow - 0.004f, hollow + 0.004f, own));
    soil = mix(soil, mix(g.base, g.light, 0.4f), eased(meadow - 0.004f, meadow + 0.004f, own));
    // A pixel below a border is in shadow if the ground towards the light is above it. With 0.40
    // here and 0.60 there, both borders lie between, so the soil is darkened twice.
    for (float border : {hollow, meadow})
        if (own < border) soil = mix(soil, black, 0.2f * eased(border - 0.01f, border + 0.03f, towardsLight));
    // Halving the coordinates gives each block of 2 by 2 pixels the same grain. It runs from -0.5
    // to 0.5, so the blend below is at most 7 percent.
    float grain = chance(x / 2, y / 2, 31) - 0.5f;
    return mix(soil, grain > 0 ? Color(g.light) : Color(g.dark), std::abs(grain) * 0.14f);
}

// Plants and stones, in the colours of the ground.
Art tuft(const Ground& g) {
    Art art(int(0.5f * unit));
    // The middle blade is the tallest, with its tip at -0.6; the outermost tips end at 0. Odd
    // blades are light and even ones dark, and this holds for negative numbers too, since -1
    // counts as true.
    for (int blade = -3; blade <= 3; blade++)
        art.paint(line({blade * 0.09f, 0.6f}, {blade * 0.24f, -0.6f + std::abs(blade) * 0.2f}, 0.08f, 0.02f),
                  blade % 2 ? mix(g.base, g.light, 0.9f) : mix(g.base, g.dark, 0.5f));
    return art;
}
Art flowers(const Ground& g) {
    Art art(int(0.5f * unit));
    // Five petals are set around each point, then a stronger dot covers their inner ends. Both
    // colours are mixed with the ground's base to stay muted.
    for (Point p : {Point{-0.5f, 0.1f}, Point{0.1f, -0.4f}, Point{0.5f, 0.35f}})
        art.paint(moved(around(moved(disc(0.12f), 0, -0.15f), 5), p.x, p.y), mix(g.base, g.cover.bloom, 0.35f))
            .paint(moved(disc(0.08f), p.x, p.y), mix(g.base, g.cover.bloom, 0.6f));
    return art;
}
Art pebbles(const Ground& g) {
    Art art(int(0.5f * unit));
    // The dark disc comes first and a little to the lower right, away from the light, so that it
    // shows as the stone's shadow.
    for (Point p : {Point{-0.35f, 0.05f}, Point{0.3f, 0.25f}})
        art.paint(moved(disc(0.36f, 0.24f), p.x + 0.06f, p.y + 0.1f), mix(g.dark, black, 0.3f))
            .paint(moved(disc(0.32f, 0.22f), p.x, p.y),
                   shaded(mix(g.light, white, 0.2f), g.base, p.y - 0.2f, p.y + 0.25f));
    return art;
}

// Water, ice or lava, with two highlights.
Art puddle(const Ground& g, float shape) {
    Art art(int(1.1f * unit), 1.5f);
    // `shape` is 1 or -1 here: the sign swaps the larger and the smaller pool from left to right,
    // which gives two outlines from one recipe.
    Shape water = either(moved(disc(0.85f, 0.5f), -0.3f * shape, 0), moved(disc(0.62f, 0.42f), 0.55f * shape, 0.2f));
    Color deep = mix(g.cover.pool, g.dark, 0.35f);
    // The same outline, enlarged by 12 percent and painted first, leaves a dark rim. The
    // highlights are cut with `both`, so they can't reach over the shore.
    art.paint(moved(water, 0, 0, 0, 1.12f), mix(g.dark, black, 0.25f).faded(0.8f))
        .paint(water, shaded(deep, mix(g.cover.pool, g.base, 0.2f), -0.5f, 0.6f))
        .paint(both(water, line({-0.6f, -0.12f}, {-0.1f, -0.12f}, 0.035f)), mix(g.cover.pool, white, 0.55f))
        .paint(both(water, line({0.1f, 0.14f}, {0.35f, 0.14f}, 0.03f)), mix(g.cover.pool, white, 0.45f));
    if (g.cover.afloat) art.emoji(g.cover.afloat, {.x = 0.4f * shape, .size = 0.6f, .tint = mix(g.base, white, 0.6f)});
    return art;
}

// A branching crack that is lost in the rock. In its middle it is darker, or an ember glows.
Art crack(const Ground& g, float turn) {
    // Each piece ends at 0.75 of its width, and the next one starts with just that, so there is no
    // step at a bend. From 0.09, five bends leave about 0.021 at the tip.
    auto branch = [](std::initializer_list<Point> bends, float half) {
        Shape all = disc(half);
        Point from;
        for (Point to : bends) {
            all = either(all, line(from, to, half, 0.75f * half));
            from = to, half *= 0.75f;
        }
        return all;
    };
    Shape whole = either(branch({{0.4f, 0.16f}, {0.75f, -0.05f}, {1.2f, 0.12f}, {1.6f, -0.12f}, {2.3f, 0}}, 0.09f),
                         branch({{-0.35f, 0.1f}, {-0.8f, -0.16f}, {-1.25f, 0}, {-1.7f, -0.2f}, {-2.3f, -0.1f}}, 0.09f),
                         line({0.75f, -0.05f}, {1.1f, -0.5f}, 0.06f, 0), line({-0.35f, 0.1f}, {-0.7f, 0.55f}, 0.06f, 0),
                         line({-1.25f, 0}, {-1.5f, 0.4f}, 0.04f, 0));
    // `eased` gets its limits in reverse, so the result falls with the distance from the middle.
    // For 0.5 and 1.6, the colour is full up to 0.5, half at 1.05 and gone from 1.6 on.
    auto fading = [](Color color, float from, float to) {
        return [=](Point p) { return color.faded(eased(to, from, std::hypot(p.x, p.y))); };
    };
    // A shape is negative inside, so adding 0.045 makes it narrower by that much on each side.
    // Where a branch is thinner than this, nothing remains, and the glow ends before the crack
    // does.
    Shape within = [=](Point p) { return whole(p) + 0.045f; };
    return Art(int(1.4f * unit), 2.4f)
        .paint(moved(whole, 0, 0, turn), fading(mix(g.dark, black, 0.25f), 0.5f, 1.6f))
        .paint(moved(within, 0, 0, turn), fading(g.cover.ember.faded(0.8f), 0, 1.3f));
}

Bitmap soilOf(const Ground& g) {
    Bitmap ground(int(g.wide * unit), int(g.high * unit));
    // The fine hills only roughen the borders: they are centred on 0 and weighted with 0.12, so
    // that the broad ones decide where a meadow or a hollow lies.
    const Hills broad(g, 1, {{1, 0.65f}, {2, 0.25f}, {4, 0.1f}}), fine = fineHills(g);
    std::vector<float> heights;
    heights.reserve(ground.pixels.size());
    for (int y = 0; y < ground.h; y++)
        for (int x = 0; x < ground.w; x++) heights.push_back(broad(x, y) + 0.12f * (fine(x, y) - 0.5f));
    // A second pass is needed because `feltAt` looks up heights of other pixels; for the first
    // rows these wrap around to the last ones.
    for (int y = 0; y < ground.h; y++)
        for (int x = 0; x < ground.w; x++) ground.at(x, y) = feltAt(g, heights, x, y);
    return ground;
}

// Beyond a strip's borders the ground goes down in three steps, each with a shadow below its wavy edge.
void cutBanks(Bitmap& ground, const Ground& g) {
    constexpr float deep = 1.3f;
    Hills wavy(g, 21, {{3, 0.5f}});
    for (int y = 0; y < ground.h; y++)
        for (int x = 0; x < ground.w; x++) {
            // How far the pixel lies outside the strip, whose middle is `feet` below that of the
            // tile. Taking off 0.25, half of the layer's part, lets the edge sway to both sides of
            // the border.
            float beyond = std::abs(placeOf(g, x, y).y - feet) - g.cover.half + wavy(x, y) - 0.25f;
            // Each step paints over the one before where it has begun, at 0, 1.3 and 2.6. For a
            // pixel 2.4 beyond, the first two apply and the third does not, so the second step is
            // seen.
            for (int step = 0; step < 3; step++) {
                float below = beyond - deep * float(step);
                Color floor = mix(mix(g.cover.stone, black, 0.21f * float(step)), black, 0.4f * eased(0.25f, 0, below));
                ground.at(x, y) = mix(ground.at(x, y), floor, eased(0, 0.02f, below));
            }
        }
}

// What grows and lies on every open field, and between the banks of a strip.
void strewPlants(Bitmap& ground, const Ground& g) {
    // A ground with a visible ember gets cracks instead of puddles. The sign turns the crack by 16
    // or -16, or mirrors the puddle.
    auto hollow = [&](float side) { return g.cover.ember.a ? crack(g, 16 * side) : puddle(g, side); };
    const std::pair<Bitmap, int> things[] = {
        {tuft(g), 34}, {flowers(g), 9}, {pebbles(g), 8}, {hollow(1), 2}, {hollow(-1), 1}};
    bool strip = g.cover.floor == Floor::banks;
    // Plants keep 0.8 away from both banks. With `half` 6.6 and a tile 20.48 high, `high` is 11.6
    // and `top` is 5.74, so they lie between 5.74 and 17.34.
    float high = strip ? 2 * (g.cover.half - 0.8f) : g.high, top = strip ? (g.high - high) / 2 + feet : 0;
    // Starting from the id gives each map its own pattern, and counting on gives each kind of
    // plant its own places.
    int which = g.id;
    for (auto& [thing, count] : things) {
        for (int i = 0; i < count; i++)
            stamp(ground, thing, chance(i, which, 13) * ground.w, (top + chance(i, which, 14) * high) * unit, 0.8f);
        which++;
    }
}

// Things of one kind differ a little in size and turn; those in rows stand upright.
Bitmap variant(const Ground& g, const Scattered& thing, int which) {
    // The size varies from 0.8 to 1.2 times the given one and the turn from -35 to 35 degrees.
    // Every second number is mirrored.
    float size = thing.size * (0.8f + 0.4f * chance(which, 1, 9)),
          turn = thing.line != 0 ? 0 : chance(which, 2, 9) * 70 - 35;
    return Art(int(size * unit))
        .emoji(thing.emoji,
               {.turn = turn, .mirrored = which % 2 == 1, .colourful = 0.7f, .tint = mix(g.base, white, 0.45f)});
}

// In pixels: anywhere, or in turn on the left and the right of the way.
Point placeOn(const Bitmap& ground, const Ground& g, const Scattered& thing, int i, int which) {
    if (thing.line == 0) return {chance(i, which, 11) * ground.w, chance(i, which, 12) * ground.h};
    // The integer divisions count pairs, one thing on each side. Ten things make five pairs at
    // 0.1, 0.3, 0.5, 0.7 and 0.9 of the length; the half gap at both ends makes the spacing go on
    // evenly into the next tile.
    float along = (i / 2 + 0.5f) / ((thing.count + 1) / 2), side = i % 2 ? -thing.line : thing.line;
    // On a strip the rows run sideways, one below and one above. They shift with `feet` like the
    // banks do, so a `line` greater than `half` puts them on the banks.
    if (g.cover.floor == Floor::banks) return {along * ground.w, (g.high / 2 + side + feet) * unit};
    return {(g.wide / 2 + side) * unit, along * ground.h};
}

void setThings(Bitmap& ground, const Ground& g) {
    // Each variant and each place takes a number of its own. With six things of the first kind,
    // the variants use 0 to 3 and the places 4 to 9, so the next kind starts at 10. Changing a
    // count therefore moves everything after it in the list.
    int which = 0;
    for (const Scattered& thing : g.things) {
        Bitmap variants[4];
        // Four pictures serve for all things of a kind, however many there are. In rows each side
        // shows two of them, since the sides alternate as well.
        for (Bitmap& one : variants) one = variant(g, thing, which++);
        for (int i = 0; i < thing.count; i++) {
            Point at = placeOn(ground, g, thing, i, which++);
            stamp(ground, variants[i % 4], at.x, at.y, thing.seen);
        }
    }
}

// The order matters: banks and paving cover the soil, so plants and things have to come after
// them. Paths and arenas get no plants, only the things from their list.
Bitmap draw(const Ground& g) {
    Bitmap ground = soilOf(g);
    Floor floor = g.cover.floor;
    if (floor == Floor::banks) cutBanks(ground, g);
    if (floor == Floor::path || floor == Floor::arena) pave(ground, g);
    if (floor == Floor::open || floor == Floor::banks) strewPlants(ground, g);
    setThings(ground, g);
    return ground;
}

// clang-format off
const Ground grounds[] = {
    // Open fields.
    {1001, 10.24f, 10.24f, "27483f", "35604c", "4f7a58", {.bloom = "f4c84a", .pool = "4a7f9a"}},
    {1002, 10.24f, 10.24f, "3a5450", "4d6b62", "7d988a", {.bloom = "b8a0e0", .pool = "5a7f92"}, {{"🍄", 6, 0.4f}}},
    {1003, 10.24f, 10.24f, "1f4a56", "2f6158", "4c8268", {.bloom = "4aa0c8", .pool = "3a8ab0", .afloat = "🪷"}, {{"🌾", 7, 0.6f}}},
    {1004, 10.24f, 10.24f, "4c5a30", "667240", "8c9152", {.bloom = "e8703a", .pool = "5f8a8c"}},
    {1005, 10.24f, 10.24f, "22472c", "305c36", "557f48", {.bloom = "d0e05a", .pool = "3f7f78"}, {{"🎋", 5, 0.8f, 0.35f}}},
    {1006, 10.24f, 10.24f, "6d8296", "8499a8", "a9bac4", {.bloom = "d8ecff", .pool = "c4e2f4"}, {{"🍁", 20, 0.42f, 0.75f}, {"🍂", 8, 0.4f}}},
    {1007, 10.24f, 10.24f, "2f2a3c", "403a4c", "5a5060", {.bloom = "e8602a", .ember = "ff6a1a"}, {{"🦴", 5, 0.45f}, {"🔥", 5, 0.3f}}},
    {1008, 10.24f, 10.24f, "1d1f3a", "272a48", "474b78", {.bloom = "d8c8ff", .pool = "171a34"}, {{"🪨", 5, 0.4f}}},
    // Paths upwards.
    {2001, 12.5f, 13, "26383c", "31494a", "46625a", {.floor = Floor::path, .stone = "7d7a78", .half = 4.6f}, {{"🌿", 16, 0.5f}, {"🏮", 8, 0.85f, 0.95f, 5}}},
    {2002, 12.5f, 13, "22472c", "305c36", "557f48", {.floor = Floor::path, .stone = "8a8262", .half = 4.6f}, {{"🌿", 24, 0.45f}, {"🎋", 12, 1.1f, 0.9f, 5}}},
    {2003, 12.5f, 13, "6d8296", "8499a8", "a9bac4", {.floor = Floor::path, .stone = "93a0b0", .half = 4.6f}, {{"🍁", 16, 0.4f, 0.7f}, {"🌲", 12, 1.1f, 0.9f, 5}}},
    {2004, 12.5f, 13, "7a4a38", "945c42", "b07c56", {.floor = Floor::path, .stone = "a88a68", .half = 4.6f}, {{"🪨", 10, 0.4f}, {"DeadTree", 10, 0.9f, 0.9f, 5}}},
    {2005, 12.5f, 13, "2f2a3c", "403a4c", "5a5060", {.floor = Floor::path, .stone = "6a6470", .half = 4.6f}, {{"🦴", 6, 0.4f}, {"🕯️", 10, 0.8f, 0.95f, 5}}},
    // Closed arenas.
    {3001, 18, 25, "2b3a3c", "384c4a", "4a625a", {.floor = Floor::arena, .stone = "7c7870", .half = 7.7f}, {{"🍂", 20, 0.35f}}},
    {3002, 18, 25, "6a4030", "7f4e38", "9a6a48", {.floor = Floor::arena, .stone = "a07e5c", .half = 7.7f}, {{"🪨", 16, 0.35f}}},
    {3003, 18, 25, "4a6478", "5c7a90", "84a2b4", {.floor = Floor::arena, .stone = "88a4b8", .half = 7.7f}, {{"❄️", 20, 0.4f}}},
    // Strips sideways between two banks.
    {4001, 10.24f, 20.48f, "7c3f2c", "964f36", "b87450", {.bloom = "e8a060", .ember = "5a2a20", .floor = Floor::banks, .stone = "4a2a28", .half = 6.6f}, {{"🪨", 14, 0.4f}, {"🦴", 5, 0.45f}, {"DeadTree", 10, 1.2f, 0.9f, 7.4f}}},
    {4002, 10.24f, 20.48f, "35604c", "44704f", "648a5a", {.bloom = "f4c84a", .pool = "4a7f9a", .floor = Floor::banks, .stone = "1f4a66", .half = 6.6f}, {{"🌱", 30, 0.4f}, {"🌾", 14, 1, 0.9f, 7}}},
    {4003, 10.24f, 20.48f, "6d8296", "8499a8", "a9bac4", {.bloom = "d8ecff", .pool = "c4e2f4", .floor = Floor::banks, .stone = "3c5468", .half = 6.6f}, {{"🍁", 18, 0.4f}, {"🌲", 14, 1.4f, 0.9f, 7.4f}}},
    {4004, 10.24f, 20.48f, "2f2a3c", "403a4c", "5a5060", {.bloom = "e8602a", .ember = "ff6a1a", .floor = Floor::banks, .stone = "5a241c", .half = 6.6f}, {{"🪨", 20, 0.5f}, {"🔥", 12, 0.8f, 0.9f, 7.2f}}},
    {5001, 10.24f, 30.72f, "4c5a30", "667240", "8c9152", {.bloom = "e8703a", .pool = "5f8a8c", .floor = Floor::banks, .stone = "2c4030", .half = 11.3f}, {{"🌾", 24, 0.5f}, {"🪨", 14, 0.5f}, {"🌲", 14, 1.5f, 0.9f, 12.1f}}},
};
// clang-format on
}  // namespace

// The painters keep a reference to their row of the table, not a copy. That works because
// `grounds` lives as long as the program.
void groundPictures(Pictures& all) {
    for (const Ground& ground : grounds)
        all.emplace_back("map" + std::to_string(ground.id), [&ground] { return draw(ground); });
}
