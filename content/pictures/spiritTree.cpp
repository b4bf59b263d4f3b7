// The tree of spirits is a plum tree before a blue night, as high as the screen. Its trunk carries the way of nodes
// that the player lights, and twigs lead to the rare ones.
#include <algorithm>
#include <cmath>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
struct Crown {
    float x, y, size;
};
// A cloud of blossoms: one shape in three tones, the lighter the nearer to the moon.
void paintCrown(Art& art, Crown at) {
    Shape cloud = either(pair(disc(0.44f), 0.64f, 0.16f), pair(disc(0.5f), 0.3f, -0.2f), disc(0.56f));
    struct {
        float x, y, size;
        Tone color;
    } layers[] = {{0, 0, 1, "33285c"}, {-0.06f, -0.12f, 0.8f, "43326e"}, {-0.12f, -0.24f, 0.5f, "543e80"}};
    for (auto [x, y, size, color] : layers)
        art.paint(moved(cloud, at.x + x * at.size, at.y + y * at.size, 0, size * at.size), color);
    std::vector<Point> blossoms;
    for (int i = 1; i <= 8; i++) {  // a sunflower's spiral
        Point out = directionAt(float(i) * 137.5f) * std::sqrt(float(i) / 9);
        blossoms.push_back({at.x + out.x * 0.9f * at.size, at.y + (out.y * 0.5f - 0.04f) * at.size});
    }
    art.paint(scattered(around(moved(disc(0.0065f), 0, -0.008f), 5), blossoms), "b078b0")
        .paint(scattered(disc(0.004f), blossoms), "f0c8b0");
}

Art tree() {
    constexpr float wide = 0.5625f;
    Art art(960, wide);
    art.paint(box(wide, 1, 0), shaded("16204a", "34488a", -0.8f, -0.1f))
        .paint(moved(box(wide, 0.55f, 0), 0, 0.45f), shaded("34488a", "141c44", -0.1f, 0.72f));
    for (Crown far : {Crown{-0.24f, -0.74f, 0.3f}, {0.22f, -0.78f, 0.3f}}) paintCrown(art, far);
    art.paint(either(curve({0, 0.36f}, {-0.1f, 0.06f}, {-0.42f, 0}, 0.06f, 0.02f),
                     curve({0, 0.1f}, {0.14f, -0.16f}, {0.44f, -0.2f}, 0.055f, 0.018f),
                     curve({0, -0.2f}, {-0.12f, -0.42f}, {-0.4f, -0.48f}, 0.05f, 0.015f),
                     curve({0, -0.3f}, {0.12f, -0.5f}, {0.4f, -0.56f}, 0.05f, 0.015f)),
              "2c2548");
    // The trunk is upright to the upper edge, since the nodes scroll by.
    art.paint(
        [](Point p) {
            float root = std::max(0.0f, p.y - 0.36f), half = 0.06f + 0.005f * std::sin(13 * p.y) + 0.9f * root * root;
            return std::abs(p.x - 0.008f * std::sin(7 * p.y)) - half;
        },
        shaded("4a3a60", "262042", -0.07f, 0.08f, -90));
    for (Crown near :
         {Crown{-0.44f, -0.06f, 0.22f}, {0.46f, -0.26f, 0.22f}, {-0.44f, -0.5f, 0.26f}, {0.44f, -0.58f, 0.26f}})
        paintCrown(art, near);
    return art.paint([](Point p) { return 0.72f + 0.03f * std::sin(7 * p.x + 1) - p.y; }, "0c1030");
}

// From the trunk to a rare node.
Art twig() {
    Art art(170, 3);
    art.paint(either(curve({-2.9f, 0.5f}, {-0.6f, 0.6f}, {2.9f, -0.3f}, 0.34f, 0.16f),
                     curve({-0.9f, 0.4f}, {0, 0}, {0.2f, -0.7f}, 0.12f, 0.04f)),
              shaded("7a5484", "44305a", -0.6f, 0.8f));
    std::vector<Point> blossoms{{0.2f, -0.66f}, {-0.24f, -0.36f}, {0.66f, -0.4f}};
    return art.paint(scattered(disc(0.26f), blossoms), "d890c0").paint(scattered(disc(0.09f), blossoms), "fff0b0");
}
}  // namespace

void spiritTreePictures(Pictures& all) {
    all.emplace_back("SpiritTree", tree);
    all.emplace_back("SpiritTwig", twig);
}
