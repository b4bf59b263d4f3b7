// The flagstones of paths and arenas, and the hewn stones around an arena.
#include <cmath>

#include "content/pictures/grounds.hpp"

namespace {
// Puts stones on the ground. The light comes from above on the left: there their edges are bright, and on the other
// side the ground lies in their shadow.
void lay(Bitmap& ground, const Bitmap& stones, float high, const Ground& g) {
    Color light = mix(g.cover.stone, white, 0.35f);
    int far = int(std::lround(high * unit));
    for (int y = 0; y < ground.h; y++)
        for (int x = 0; x < ground.w; x++) {
            Color& c = ground.at(x, y);
            Color stone = stones.at(x, y),
                  shading = stones.at((x + ground.w - far) % ground.w, (y + ground.h - far) % ground.h);
            float seen = float(stone.a) / 255, shaded = float(shading.a) / 255;
            c = mix(c, black, 0.35f * shaded * (1 - seen));
            auto over = [&](uint8_t top, uint8_t under) { return uint8_t(top + float(under) * (1 - seen)); };
            c = mix({over(stone.r, c.r), over(stone.g, c.g), over(stone.b, c.b)}, light, 0.3f * seen * (1 - shaded));
        }
}
Color stoneOf(const Ground& g, float part) { return mix(mix(g.base, black, 0.2f), g.cover.stone, part); }

constexpr float flagstone = 1.35f;  // about as large is each
constexpr float taller = 2;         // from an arena's middle it's further to its upper border than to a side

// Irregular flagstones, which are Voronoi cells.
struct Flagstone {
    int column, row;
    Point from;       // its middle, to the point that is looked at
    float joint = 9;  // from there to the middle of the nearest joint
};
Flagstone flagstoneAt(Point p, float high) {
    int rows = int(std::round(high / flagstone));  // they repeat with the tile
    Point cell{p.x / flagstone + 0.5f, p.y / high * float(rows)};
    auto square = [](Point way) { return way.x * way.x + way.y * way.y; };
    Flagstone all[9], *nearest = all;
    for (int i = 0; i < 9; i++) {
        int column = int(std::floor(cell.x)) + i % 3 - 1, row = int(std::floor(cell.y)) + i / 3 - 1,
            own = (row + 8 * rows) % rows;
        Point middle{float(column) + 0.25f + 0.5f * chance(column, own, 5),
                     float(row) + 0.25f + 0.5f * chance(column, own, 6)};
        all[i] = {column, own, (cell - middle) * flagstone};
        if (square(all[i].from) < square(nearest->from)) nearest = &all[i];
    }
    for (const Flagstone& other : all)
        if (&other != nearest)
            nearest->joint = std::min(nearest->joint, (square(other.from) - square(nearest->from)) / 2 /
                                                          std::sqrt(square(other.from - nearest->from)));
    return *nearest;
}

// With bare soil in their joints, and here and there moss. A path has whole ones, an arena's end below its border.
void layFlagstones(Bitmap& ground, const Ground& g) {
    const Hills fine = fineHills(g);
    const bool arena = g.cover.floor == Floor::arena;
    Bitmap stones(ground.w, ground.h);
    std::vector<float> moss(ground.pixels.size());
    for (int y = 0; y < ground.h; y++)
        for (int x = 0; x < ground.w; x++) {
            Point p = placeOf(g, x, y);
            if (arena && std::max(std::abs(p.x), std::abs(p.y) - taller) > g.cover.half - 0.2f) continue;
            Flagstone stone = flagstoneAt(p, g.high);
            if (!arena && flagstone * float(std::abs(stone.column)) > g.cover.half) continue;
            auto random = [&](int which) { return chance(stone.column, stone.row, which); };
            float shade = 0.5f + 0.34f * random(7);
            if (random(8) < 0.125f && stone.from.y > 0) {  // cracked, from its middle downwards
                float swing = 0.3f * std::abs(std::remainder(stone.from.y, 0.54f)),
                      aside = stone.from.x - stone.from.y * (2 * random(9) - 1) - swing;
                shade -= 0.25f * eased(0.03f, 0.01f, std::abs(aside));
            }
            ground.at(x, y) = g.base;
            stones.at(x, y) = mix(transparent, stoneOf(g, shade), eased(0.025f, 0.045f, stone.joint));
            moss[size_t(y) * ground.w + x] = 0.7f * eased(0.14f, 0, stone.joint) * eased(0.45f, 0.7f, fine(x, y));
        }
    lay(ground, stones, 0.05f, g);
    Color green = mix(g.base, g.light, 0.4f);
    for (size_t i = 0; i < moss.size(); i++) ground.pixels[i] = mix(ground.pixels[i], green, moss[i]);
}

// Of uneven length, with a square one in each corner.
void layBorder(Bitmap& ground, const Ground& g) {
    constexpr float wide = 0.6f, gap = 0.04f, jutting = 0.1f;
    Art stones(Bitmap(ground.w, ground.h));
    int which = 0;
    auto random = [&] { return chance(which++, g.id, 15); };
    for (int side = 0; side < 4; side++) {  // each is laid as the right one, from above to below, and turned
        float inner = g.cover.half - 0.5f, end = inner + taller;
        if (side % 2) std::swap(inner, end);
        auto set = [&](float left, float top, float bottom) {
            Shape stone = moved(box(wide / 2, (bottom - top - gap) / 2, 0.12f), left + wide / 2, (top + bottom) / 2);
            stones.paint(moved(stone, 0, 0, 90 * float(side), 2 / g.high), stoneOf(g, 0.9f + 0.25f * random()));
        };
        int count = int(std::round(2 * end / 1.3f));
        float top = -end;
        for (int i = 1; i <= count; i++) {
            float bottom = i < count ? end * (2 * float(i) / float(count) - 1) + 0.5f * random() - 0.25f : end;
            set(inner + jutting * random(), top, bottom);
            top = bottom;
        }
        set(inner, end, end + wide);
    }
    lay(ground, stones, 0.1f, g);
}
}  // namespace

void pave(Bitmap& ground, const Ground& g) {
    layFlagstones(ground, g);
    if (g.cover.floor == Floor::arena) layBorder(ground, g);
}
