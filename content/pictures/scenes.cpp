// A view of every gate in the evening: sky, ranges of hills in the mist, and what the place is known for.
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
struct Thing {
    const char* emoji;
    Put how;
};
struct Scene {
    int gate;
    Tone sky, glow, far, near;
    std::vector<Thing> things;  // the farthest first
};

// Everything below a wavy line.
Shape hills(float height, float steep, float shift) {
    return [=](Point p) {
        return (height + steep * (std::sin(p.x * 2.3f + shift) + 0.4f * std::sin(p.x * 5.1f + shift * 3)) - p.y) * 0.8f;
    };
}

// clang-format off
const Scene scenes[] = {
    {11000, "16244a", "e8a35a", "24415a", "1c3a3a", {{"🌕", {.x = 0.8f, .y = -0.55f, .size = 0.36f}}, {"🛶", {.x = 0.45f, .y = 0.42f, .size = 0.68f}}, {"🏮", {.x = -0.75f, .y = 0.1f, .size = 0.42f}}}},
    {11001, "2a3d4c", "9ec4b4", "47675f", "2c4a44", {{"🏠", {.x = 0.65f, .y = 0.15f, .size = 0.51f}}, {"🏚️", {.x = 0.05f, .y = 0.2f, .size = 0.42f}}, {"🌳", {.x = -0.75f, .y = 0.1f, .size = 0.85f}}}},
    {11002, "14304e", "7ab8d8", "1f5560", "17454a", {{"🌕", {.x = 0.1f, .y = 0.35f, .size = 0.47f}}, {"🪷", {.x = 0.8f, .y = 0.5f, .size = 0.42f}}, {"🐸", {.x = -0.7f, .y = 0.35f, .size = 0.55f}}}},
    {11003, "2b2548", "f0b85a", "5a5a34", "44482a", {{"🌕", {.x = -0.5f, .y = -0.3f, .size = 0.59f}}, {"🐺", {.x = 0.55f, .y = 0.25f, .size = 0.64f}}, {"🌾", {.x = -0.95f, .y = 0.55f, .size = 0.42f}}}},
    {11004, "1c2240", "ff9a5a", "3a3550", "2e2c44", {{"⛩️", {.y = 0.05f, .size = 0.85f}}, {"🏮", {.x = -0.85f, .y = 0.15f, .size = 0.45f}}, {"🏮", {.x = 0.85f, .y = 0.15f, .size = 0.45f}}, {"☂️", {.x = 0.45f, .y = 0.5f, .size = 0.45f}}}},
    {11005, "173a30", "b8d87a", "24553a", "1a402c", {{"🎋", {.x = -0.85f, .size = 0.85f}}, {"🎋", {.x = 0.8f, .y = 0.05f, .size = 0.81f, .mirrored = true}}, {"🕸️", {.y = -0.05f, .size = 0.59f}}, {"🕷️", {.y = 0.15f, .size = 0.4f}}}},
    {11006, "1a2c3c", "7ae0c8", "34484a", "26383a", {{"🏯", {.x = -0.3f, .size = 0.81f}}, {"🔔", {.x = 0.65f, .y = 0.35f, .size = 0.51f, .hue = 110, .colourful = 0.7f}}}},
    {11007, "5a2a30", "ffb070", "9a5034", "7a3a2a", {{"🌵", {.x = -0.85f, .y = 0.25f, .size = 0.51f}}, {"🦴", {.x = 0.1f, .y = 0.6f, .size = 0.35f}}, {"🦂", {.x = 0.6f, .y = 0.3f, .size = 0.59f}}}},
    {11008, "3c5478", "ffd0b0", "8aa0b4", "b4c6d2", {{"🏔️", {.x = 0.3f, .y = -0.15f, .size = 0.85f}}, {"🍁", {.x = -0.4f, .y = -0.3f, .size = 0.3f}}, {"🌲", {.x = -0.85f, .y = 0.2f, .size = 0.64f}}, {"🦌", {.x = 0.1f, .y = 0.4f, .size = 0.47f}}}},
    {11009, "140f22", "c85a8a", "2e2440", "1e182c", {{"🌋", {.x = 0.1f, .y = -0.05f, .size = 0.89f}}, {"🐲", {.x = -0.7f, .y = 0.3f, .size = 0.55f, .hue = 150}}, {"🕯️", {.x = 0.85f, .y = 0.4f, .size = 0.42f}}}},
    {940011999, "1a1838", "b48ae8", "3a3560", "2a2648", {{"🌕", {.x = 0.7f, .y = -0.5f, .size = 0.4f}}, {"🏯", {.y = -0.05f, .size = 0.95f, .hue = 60, .tint = "d8c8ff"}}, {"☁️", {.x = -0.75f, .y = 0.35f, .size = 0.6f, .tint = "c8b8f0"}}, {"☁️", {.x = 0.8f, .y = 0.42f, .size = 0.55f, .mirrored = true, .tint = "c8b8f0"}}}},
};
// clang-format on

Art draw(const Scene& scene) {
    constexpr float wide = 1.5f;
    constexpr Color black{0, 0, 0};
    constexpr int height = 296;
    Shape frame = box(wide - 0.04f, 0.96f, 0.2f);
    Art art(height, wide);
    art.paint(frame, shaded(scene.sky, scene.glow, -0.9f, 0.7f));
    for (int i = 1; i < 34; i++) {
        float x = std::fmod(i * i * 0.1732f, 1.0f) * 2.8f - 1.4f, y = std::fmod(i * 0.7548f, 1.0f) * 0.95f - 0.9f;
        art.paint(moved(disc(0.01f + 0.006f * (i % 3)), x, y), "ffffff90");
    }
    constexpr int ridges = 4;
    for (int i = 0; i < ridges; i++) {  // the nearer the darker, with mist at its foot
        float near = i / (ridges - 1.0f), top = -0.12f + 0.24f * i;
        Color hill = mix(mix(scene.far, scene.glow, 0.35f), mix(scene.near, black, 0.35f), near);
        art.paint(hills(top, 0.1f - 0.015f * i, float(scene.gate % 7 + 2 * i)),
                  shaded(hill, mix(hill, scene.glow, 0.35f * (1 - near)), top, top + 0.35f));
    }
    for (const Thing& thing : scene.things) {
        std::string_view what = thing.emoji;
        Put how = thing.how;
        bool shines = what == "🌕" || what == "🏮" || what == "🕯️";
        float foot = how.y + how.size * 0.9f;
        if (shines)
            art.paint(moved(disc(how.size * 1.7f), how.x, how.y), [=](Point p) {
                float away = std::hypot(p.x - how.x, p.y - how.y) / (how.size * 1.7f);
                return Tone(what == "🌕" ? "fff0c8" : "ffa850").faded(0.5f * (1 - away) * (1 - away));
            });
        else
            how.tint = mix(how.tint, mix(scene.glow, scene.sky, 0.4f), 0.3f);
        if (!shines && foot > 0.3f) art.paint(moved(disc(how.size * 0.75f, 0.06f), how.x, foot), "00000060");
        art.over(Art(height, wide).emoji(what, how).rim(0.02f, mix(scene.near, black, 0.6f)));
    }
    for (int i = 0; i < 60; i++) {  // grass before the viewer's feet
        float x = -wide + 2 * wide * i / 59, lean = 0.06f * std::sin(i * 2.4f);
        art.paint(line({x, 1}, {x + lean, 0.84f - 0.07f * std::sin(i * 1.7f)}, 0.022f, 0.004f),
                  mix(scene.near, black, 0.65f));
    }
    return art.cut(frame).paint(ring(frame, 0.05f), bark);
}
}  // namespace

void scenePictures(Pictures& all) {
    for (const Scene& scene : scenes) all.emplace_back("Gate_" + std::to_string(scene.gate), draw(scene));
}
