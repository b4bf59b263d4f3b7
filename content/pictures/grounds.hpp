#pragma once
// What the painters of the fights' floors share. Lengths are those of the world, where a unit has 75 pixels.
#include <algorithm>

#include "content/pictures/art.hpp"

inline constexpr int unit = 75;
inline constexpr Color black{0, 0, 0};

inline float chance(int x, int y, int which) {  // from 0 to 1, always the same
    uint32_t n = uint32_t(x * 7919 + y * 104729 + which * 1299709);
    n = (n ^ 61) ^ (n >> 16);
    n *= 9;
    n = (n ^ (n >> 4)) * 0x27d4eb2d;
    return (n ^ (n >> 15)) / 4294967296.0f;
}
inline float eased(float from, float to, float v) {
    v = std::clamp((v - from) / (to - from), 0.0f, 1.0f);
    return v * v * (3 - 2 * v);
}

struct Scattered {
    const char* emoji;
    int count;
    float size;
    float seen = 0.65f;  // opacity
    float line = 0;      // above 0: in rows on both sides, at this distance from the middle
};
enum class Floor : uint8_t { open, path, arena, banks };
struct Cover {
    // Open fields and strips: the colours of flowers, and of puddles or of what lies in cracks.
    Tone bloom = "000000", pool = "000000", ember = transparent;
    // All but open fields: `half` is the distance from the middle to the border, `stone` the colour of flagstones or
    // banks.
    Floor floor = Floor::open;
    Tone stone = "000000";
    float half = 0;
    const char* afloat = nullptr;  // on each puddle
};
struct Ground {
    int id;
    float wide, high;  // arenas and paths are wider than their floor, as far as players can see
    Tone dark, base, light;
    Cover cover;
    std::vector<Scattered> things;
};
inline Point placeOf(const Ground& g, int x, int y) {  // of a pixel, from the middle of the floor
    return {(float(x) + 0.5f) / unit - g.wide / 2, (float(y) + 0.5f) / unit - g.high / 2};
}

// The sum of several layers of hills. They are soft, so every fourth pixel is computed and the rest interpolated.
class Hills {
public:
    struct Layer {
        int finer;
        float part;
    };
    Hills(const Ground&, int which, std::initializer_list<Layer>);
    float operator()(int x, int y) const;

private:
    static constexpr int step = 4;
    int w, h;
    std::vector<float> heights;
};
inline Hills fineHills(const Ground& g) { return {g, 11, {{2, 0.5f}, {5, 0.35f}, {10, 0.15f}}}; }

void pave(Bitmap& ground, const Ground&);  // a path or an arena
