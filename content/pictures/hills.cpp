// Soft hills, for the floors of the fights.
#include <cmath>

#include "content/pictures/grounds.hpp"

namespace {
// Value noise: soft hills from 0 to 1 that repeat after the given number of cells.
float hills(float x, float y, int cellsX, int cellsY, int which) {
    int left = int(std::floor(x)), top = int(std::floor(y));
    auto at = [&](int dx, int dy) {
        return chance((left + dx + cellsX) % cellsX, (top + dy + cellsY) % cellsY, which);
    };
    float a = eased(0, 1, x - left), b = eased(0, 1, y - top);
    return (at(0, 0) * (1 - a) + at(1, 0) * a) * (1 - b) + (at(0, 1) * (1 - a) + at(1, 1) * a) * b;
}
}  // namespace

Hills::Hills(const Ground& g, int which, std::initializer_list<Layer> layers)
    : w(int(g.wide * unit) / step), h(int(g.high * unit) / step), heights(size_t(w) * h) {
    int cellsX = std::max(2, int(g.wide / 2.5f)), cellsY = std::max(2, int(g.high / 2.5f));
    for (int i = 0; i < w * h; i++) {
        float across = float(i % w) / w * cellsX, down = float(i / w) / h * cellsY;
        // Distorted, otherwise the borders would follow the cells.
        float bentX = across + hills(across, down, cellsX, cellsY, g.id) * 0.6f,
              bentY = down + hills(across, down, cellsX, cellsY, g.id + 1) * 0.6f;
        for (auto [finer, part] : layers)
            heights[i] +=
                part * hills(bentX * finer, bentY * finer, cellsX * finer, cellsY * finer, g.id + which + finer);
    }
}
float Hills::operator()(int x, int y) const {
    float a = float(x % step) / step, b = float(y % step) / step;
    auto at = [&](int dx, int dy) { return heights[size_t((y / step + dy) % h) * w + (x / step + dx) % w]; };
    return (at(0, 0) * (1 - a) + at(1, 0) * a) * (1 - b) + (at(0, 1) * (1 - a) + at(1, 1) * a) * b;
}
