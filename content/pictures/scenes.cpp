// Every gate is an evening landscape: sky and moon, hills in the mist, water or a path, and things that the place is
// known for. One of them is its great lamp; until that burns, the whole place is dark. Its card shows the middle of it.
// The background of a whole window also shows the sky above, and the ground down to the viewer's feet.
#include <algorithm>
#include <cmath>

#include "content/pictures/lamps.hpp"
#include "content/pictures/parts.hpp"
#include "content/pictures/pictures.hpp"
#include "engine/core/contains.hpp"

namespace {
// Paints landscapes from a table of places and registers them, with a few hand-made pictures
// beside them, as named functions. For a Scene, draw fills a View from back to front, so that
// later layers cover earlier ones; the View turns world units into those of the picture. drawCard
// and drawView decide how much of the height is seen, and drawView adds grass in front. A dark
// picture is the same Scene passed through dark first, whose isLit flag then changes how lamps,
// lanterns and things are painted. The scattered details come from chance, so a picture comes out
// alike whenever it is drawn.
constexpr Color black{0, 0, 0};

// Placed by its centre in world units, with how.size as half its height there. The order in the
// scene's list matters, since a later thing is painted over an earlier one.
struct Thing {
    // An emoji or the name of another picture. paintThing compares it by its text: Fog and Lamp
    // have painters of their own, and a few others get an extra light, a post or no shadow.
    const char* emoji;
    Put how;
    float dusk = 0.4f;  // how much of its colour the evening takes
    float sunk = 1;     // the height in its own picture from which on it is under water
};
struct Moon {
    // World units, with y growing downwards, so a moon above the horizon has a negative y. The
    // size is the radius.
    float x, y, size;
    Tone color = "fff4d0";
    float shadow = 0;  // offset of the dark disc that makes it a crescent; 0: full moon
};
// The world is 3 wide and has its horizon near y 0.
struct Scene {
    // Part of the names of the pictures, and also what varies the land: its remainders shift the
    // waves of the hills and the bends of the path, so a new number gives a new outline.
    int gate;
    // The sky runs from the first colour down to the glow at the horizon. The hills go from far to
    // near, and near also colours grass, posts and contours.
    Tone sky, glow, far, near;
    Moon moon;
    float shore;                // below it is water; 0: a path through the grass
    std::vector<Thing> things;  // the farthest first
    bool isLit = true;
};
constexpr int ferry = 11000, summit = 11009;
// The lobby leaves this place free of buttons, and of the hero.
const Thing greatLamp{"Lamp", {.x = 0.64f, .y = 0.8f, .size = 0.5f}};

// Everything below a wavy line.
Shape hills(float height, float steep, float shift) {
    // Captures by value, because the returned shape outlives the arguments of this call.
    return [=](Point p) {
        // Shapes are negative inside, so this is negative below the line. On a slope the vertical
        // gap is larger than the real distance to the line; the factor 0.8 makes up for that. The
        // steepest ridge here has steep 0.1 and a slope of at most 0.43, which would need about
        // 0.92.
        return (height + steep * (std::sin(p.x * 2.3f + shift) + 0.4f * std::sin(p.x * 5.1f + shift * 3)) - p.y) * 0.8f;
    };
}

float chance(int which, float of) {
    float far = std::sin(float(which) * 12.9898f + of * 78.233f) * 43758.547f;
    return far - std::floor(far);
}

// A picture of the landscape between two heights.
class View {
public:
    // World heights of the upper and lower edge, top being the smaller number. The width is fixed
    // at 3, so these two alone set the proportions of the picture.
    const float top, bottom;
    Art art;
    View(int height, float top, float bottom)
        : top(top), bottom(bottom), art(height, 3 / (bottom - top)), unit(float(height) / (bottom - top)) {}

    void paint(const Shape& shape, const Paint& color) {
        float half = (bottom - top) / 2, middle = (top + bottom) / 2;
        // The picture's own heights run from -1 to 1, so the shape is shrunk by half the visible
        // height and moved to its middle. The colour function gets the point turned back into
        // world units, and so can use the same numbers as the shape. For a view from -0.7 to 1.3,
        // half is 1 and middle 0.3: world height 0.8 lands on 0.5.
        art.paint(moved(shape, 0, -middle / half, 0, 1 / half), [&](Point p) {
            return color({p.x * half, p.y * half + middle});
        });
    }
    void paint(const Shape& shape, Tone color) {
        paint(shape, Paint([color](Point) { return color; }));
    }
    // Fades outwards, in steps: they aren't seen, but pack much smaller than a smooth light.
    void shine(float x, float y, float reach, Tone color, float high = 0) {
        if (high == 0) high = reach;
        paint(moved(disc(reach, high), x, y), [=](Point p) {
            float near = std::max(0.0f, 1 - std::hypot((p.x - x) / reach, (p.y - y) / high));
            // The light falls with the square of the nearness, and the opacity is rounded down to
            // an even number. Halfway out, a colour with opacity 255 gets 63.75, which becomes 62.
            return Color{color.r, color.g, color.b, uint8_t(int(color.a * near * near) / 2 * 2)};
        });
    }
    void thing(const Bitmap& picture, Put how, Tone contour, float sunk = 1) {
        // Must come before how is reset below, since the place in the view is taken from it.
        float x = how.x * 2 / (bottom - top), y = (how.y * 2 - top - bottom) / (bottom - top);
        // The thing gets a picture of its own at the final resolution, so that its contour goes
        // around it alone. It fills 0.9 of that picture and leaves the rest as room for the
        // contour. At 225 pixels per unit, a size of 0.36 gives 180 pixels.
        Art thing(std::max(8, int(how.size / 0.9f * 2 * unit)));
        how.x = how.y = 0, how.size = 0.9f;
        thing.picture(picture, how);
        // Keeps what is above the water line, plus a flat ellipse on it, so that the lower edge is
        // rounded instead of a straight cut.
        if (sunk < 1) thing.cut(either(moved(box(1, 1, 0), 0, sunk - 1), moved(disc(0.9f, 0.09f), 0, sunk)));
        art.over(thing.rim(0.035f, contour), x, y);
    }

private:
    float unit;  // pixels
};

void paintSky(View& view, const Scene& scene) {
    view.paint(moved(box(2, 3, 0), 0, -1.9f), [&](Point p) {
        // Both halves meet in the plain sky colour at -0.8, where the upper weight is 0.56 - 0.56
        // = 0. Upwards it darkens until about -2.23; downwards it reaches the full glow at 0.4.
        // Changing one of the numbers alone would leave a visible edge.
        return p.y < -0.8f ? mix(scene.sky, mix(scene.sky, black, 0.55f), std::min(1.0f, -p.y * 0.7f - 0.56f))
                           : mix(scene.sky, scene.glow, std::clamp((p.y + 0.8f) / 1.2f, 0.0f, 1.0f));
    });
    for (int i = 0; i < 90; i++) {
        // From -2.3 to -0.1, so the opacity, taken from -y, stays above zero and the stars fade
        // towards the horizon. The hills painted later hide the lowest ones.
        float y = -2.3f + 2.2f * chance(i, 0.7548f);
        view.paint(moved(disc(0.005f + 0.009f * chance(i, 0.4142f)), 3 * chance(i, 0.618f) - 1.5f, y),
                   Tone("ffffff").faded(std::min(0.8f, -y)));
    }
    const Moon& moon = scene.moon;
    view.shine(moon.x, moon.y, moon.size * 6, moon.color.faded(0.35f));
    view.shine(moon.x, moon.y, moon.size * 2.4f, moon.color.faded(0.55f));
    Shape full = moved(disc(moon.size), moon.x, moon.y);
    // The crescent is the full disc minus a slightly smaller one pushed aside. A positive shadow
    // leaves the left side lit, a negative one the right: with size 0.16 and shadow 0.1, the lit
    // part is about 0.11 wide at its thickest.
    Shape lit =
        moon.shadow == 0 ? full : without(full, moved(disc(moon.size * 0.95f), moon.x + moon.shadow, moon.y - 0.03f));
    // The unlit part shows faintly. It is painted as a whole disc, and the lit part then covers
    // its share.
    if (moon.shadow != 0) view.paint(full, mix(scene.sky, moon.color, 0.18f));
    view.paint(lit, shaded(mix(moon.color, white, 0.5f), moon.color, moon.y - moon.size, moon.y + moon.size));
    // Spots at offsets and sizes measured in moon radii. They are clipped to the lit part, so none
    // shows on the dark side of a crescent.
    for (auto [x, y, size] : {std::array{-0.3f, -0.2f, 0.24f}, {0.3f, 0.25f, 0.3f}, {0.25f, -0.45f, 0.14f}})
        view.paint(both(lit, moved(disc(size * moon.size), moon.x + x * moon.size, moon.y + y * moon.size)),
                   mix(moon.color, scene.glow, 0.3f).faded(0.45f));
}

void paintWater(View& view, const Scene& scene) {
    Color deep = mix(mix(scene.sky, scene.near, 0.4f), black, 0.3f);
    view.paint(moved(box(2, 2, 0), 0, scene.shore + 2), [&](Point p) {
        // The root makes the water darken quickly just below the shore and slowly after that; it
        // is at its deepest about 1.43 further down.
        return mix(mix(scene.glow, scene.sky, 0.45f), deep, std::min(1.0f, std::sqrt((p.y - scene.shore) * 0.7f)));
    });
    for (int i = 0; i < 130; i++) {  // the moon's path, and ripples beside it
        // Multiplying the same draw by itself crowds the strokes near the shore, as distance
        // would. They reach up to 3 below it, growing longer, thicker and fainter on the way.
        float away = 3 * chance(i, 0.7548f) * chance(i, 0.7548f), y = scene.shore + 0.02f + away;
        // Two strokes of three belong to the path, which spreads from 0.2 wide at the shore to
        // 1.25 at its far end. The others are scattered over the whole width.
        bool path = i % 3 != 0;
        float x = path ? scene.moon.x + (chance(i, 0.618f) - 0.5f) * (0.2f + 0.35f * away)
                       : 3 * chance(i, 0.618f) - 1.5f,
              wide = (path ? 0.06f : 0.1f) * (1 + away) * (0.4f + chance(i, 0.4142f));
        view.paint(line({x - wide, y}, {x + wide, y}, 0.006f + 0.002f * away),
                   scene.moon.color.faded((path ? 0.7f : 0.16f) / (1 + 1.4f * away)));
    }
}

// Grass that gets larger and darker towards the viewer, with a path through it.
void paintGround(View& view, const Scene& scene) {
    Color soil = mix(scene.near, scene.glow, 0.3f);
    // The middle of the path at a given height. The path and the tufts both use it, which keeps
    // the grass beside the path in its bends.
    auto middle = [&](float y) { return 0.3f * std::sin(y * 1.7f + float(scene.gate % 5)); };
    auto darker = [](Color color, float y) { return mix(color, black, std::clamp(0.1f + y * 0.2f, 0.0f, 0.7f)); };
    view.paint(
        [&](Point p) {
            // Half the width of the path, from 0.05 at height 0.6 to about 0.48 at height 3. It
            // starts where the nearest hill of paintHills has its crest, which lies between about
            // 0.48 and 0.6.
            float half = 0.05f + 0.18f * (p.y - 0.6f);
            return std::max((std::abs(p.x - middle(p.y)) - half) * 0.8f, 0.6f - p.y);
        },
        [&](Point p) { return darker(soil, p.y).faded(std::min(1.0f, (p.y - 0.6f) * 6)); });  // out of the dusk
    for (int i = 0; i < 80; i++) {
        // Goes steadily down the picture, so nearer tufts cover farther ones. Only the sideways
        // place and part of the size are scattered.
        float y = 0.7f + 2.3f * float(i) / 80, x = 3 * chance(i, 0.618f) - 1.5f,
              size = (0.05f + 0.05f * y) * (0.6f + 0.8f * chance(i, 0.4142f));
        // Leaves the path free; the bounds follow its half width closely, so the tufts stand right
        // at its edge.
        if (std::abs(x - middle(y)) < 0.06f + 0.17f * (y - 0.6f)) continue;
        // Five blades spread from a narrow foot, the outer ones shorter: 0.7 of the size against 1
        // in the middle. The two odd blades are lighter, which sets them apart from their
        // neighbours.
        for (int blade = -2; blade <= 2; blade++)
            view.paint(line({x + float(blade) * size * 0.12f, y},
                            {x + float(blade) * size * 0.4f, y - size * (1 - 0.15f * float(std::abs(blade)))},
                            size * 0.09f, 0.002f),
                       darker(mix(scene.near, scene.glow, blade % 2 ? 0.32f : 0.1f), y));
    }
}

// The nearer the darker, with mist at its foot.
void paintHills(View& view, const Scene& scene) {
    // With water, two ridges are enough, as paintWater covers everything below the shore. Without
    // it, the fourth one is the ground that paintGround works on.
    int ridges = scene.shore ? 2 : 4;
    for (int i = 0; i < ridges; i++) {
        float near = float(i) / 3, from = -0.12f + 0.22f * float(i);
        // The first three ridges fade into the glow at their foot, less so the nearer they are.
        // The fourth has no mist: it darkens down to height 3, as the ground before the viewer.
        Color hill = mix(mix(scene.far, scene.glow, 0.35f), mix(scene.near, black, 0.3f), near),
              foot = i < 3 ? mix(hill, scene.glow, 0.4f * (1 - near)) : mix(hill, black, 0.6f);
        view.paint(hills(from, 0.1f - 0.018f * float(i), float(scene.gate % 7 + 2 * i)),
                   shaded(hill, foot, from, i < 3 ? from + 0.35f : 3.0f));
    }
}

// A lantern hangs from its post.
void paintPost(View& view, const Scene& scene, const Put& lantern) {
    // The post stands to the right of the lantern, with an arm at the top reaching back over it.
    // All lengths are in lantern sizes, so it fits lanterns near and far.
    float x = lantern.x + lantern.size * 0.95f, top = lantern.y - lantern.size * 0.9f, wide = lantern.size * 0.07f;
    view.paint(
        either(line({x, top}, {x, lantern.y + lantern.size * 1.9f}, wide), line({x, top}, {lantern.x, top}, wide)),
        mix(scene.near, black, 0.6f));
}

// A band of it, as long as its size says, that thins out towards its ends and its edges.
void paintFog(View& view, const Put& band) {
    // The box is only a limit: the middle line strays by 0.04 and the band is at most 0.14 high on
    // either side of it, so 0.2 doesn't cut it off.
    view.paint(moved(box(band.size, 0.2f, 0), band.x, band.y), [&](Point p) {
        // The size is half the length. The band is full up to half its local thickness and gone at
        // the whole of it, and its ends start to fade at about 0.71 of the way out. The place of
        // the band also shifts its wave, so that several of them don't run in step.
        float along = (p.x - band.x) / band.size, thick = 1 - along * along,
              middle = band.y + 0.04f * std::sin(4 * p.x + 9 * band.x),
              away = std::abs(p.y - middle) / (0.04f + 0.1f * thick);
        return band.tint.faded(std::clamp(2 - 2 * away, 0.0f, 1.0f) * std::clamp(2 * thick, 0.0f, 1.0f));
    });
}

// Null if the place has no great lamp, as for the last one in the table, so callers must check.
// The key is a string_view so that text is compared, not pointers.
const Thing* greatLampOf(const Scene& scene) { return itemWith(scene.things, std::string_view("Lamp"), &Thing::emoji); }
bool lampBurns(const Scene& scene) { return scene.isLit || scene.gate == ferry; }  // that one never went out

// What the great lamp lights: the ground around its foot, and stripes in the water.
void paintLight(View& view, const Scene& scene) {
    const Thing* lamp = greatLampOf(scene);
    if (!lamp) return;
    float x = lamp->how.x, y = lamp->how.y + 0.85f * lamp->how.size;
    // Unlit, there is just a weak reddish light around the foot, and no stripes in the water.
    if (!lampBurns(scene)) return view.shine(x, y, 1.1f, Tone("ff9040").faded(0.5f), 0.5f);
    view.shine(x, y, 2, Tone("ffa24a"), 1);
    for (int i = 0; scene.shore && i < 110; i++) {
        float away = 1.5f * chance(i, 0.7548f) * chance(i, 0.7548f), at = y + 0.04f + away,
              middle = x + (chance(i, 0.618f) - 0.5f) * (0.3f + 0.3f * away),
              wide = 0.04f + (0.06f + 0.06f * away) * chance(i, 0.4142f);
        view.paint(line({middle - wide, at}, {middle + wide, at}, 0.008f),
                   Tone("ffd080").faded(0.8f / (1 + 1.2f * away)));
    }
}

void paintLamp(View& view, const Scene& scene, const Put& how) {
    const Lamp& lamp = lampOf(scene.gate);
    bool burns = lampBurns(scene);
    // The fires are given relative to the lamp's centre, in lamp sizes, so the lights stay on them
    // wherever the lamp stands.
    auto shine = [&](float reach, Tone color) {
        for (Point fire : lamp.fires)
            view.shine(how.x + fire.x * how.size, how.y + fire.y * how.size, reach * how.size, color);
    };
    // Behind the lamp, since it is painted first. The strength is shared out, so a lamp with
    // several fires isn't brighter than one with a single fire: two get 0.4 each.
    if (burns) shine(1.5f, Tone("ffc860").faded(0.8f / float(lamp.fires.size())));
    if (!scene.shore)
        view.paint(moved(disc(0.75f * how.size, 0.12f * how.size), how.x, how.y + 0.84f * how.size), "00000058");
    view.thing(lamp.paint(burns), {.x = how.x, .y = how.y, .size = how.size, .tint = burns ? white : Tone("b8b0c8")},
               mix(scene.near, black, 0.6f));
    if (burns) return;
    shine(0.36f, "ff8a30");  // a spark only waits for somebody
    for (Point fire : lamp.fires)
        view.paint(moved(disc(0.05f * how.size), how.x + fire.x * how.size, how.y + fire.y * how.size), "ffe09a");
}

// With its light, or its shadow.
void paintThing(View& view, const Scene& scene, const Thing& thing) {
    std::string_view what = thing.emoji;
    // A copy, because the tint is changed further down while the scene stays as it is.
    Put how = thing.how;
    if (what == "Fog") return paintFog(view, how);
    if (what == "Lamp") return paintLamp(view, scene, how);
    if (what == "🏮") paintPost(view, scene, how);
    if (what == "DragonMountain") view.shine(how.x, how.y - 0.2f, 1, Tone("ff7030").faded(0.8f));
    // A burning lantern keeps its own colours. In the dark it takes the other branch and is tinted
    // like the rest, but gets no shadow, since it hangs.
    if (what == "🏮" && scene.isLit) {
        view.shine(how.x, how.y, how.size * 2.6f, Tone("ffa850").faded(0.6f));
    } else {
        how.tint = mix(how.tint, mix(scene.glow, scene.sky, 0.45f), thing.dusk);
        // What stands in water gets a pale ring at its water line in place of a shadow on the
        // ground.
        if (thing.sunk < 1)
            view.paint(moved(disc(how.size * 1.1f, how.size * 0.2f), how.x, how.y + how.size * thing.sunk),
                       scene.moon.color.faded(0.2f));
        else if (what != "☁️" && what != "🏮")
            view.paint(moved(disc(how.size * 0.8f, how.size * 0.12f), how.x, how.y + how.size * 0.88f), "00000058");
    }
    view.thing(scene.isLit ? bare(what) : Bitmap(unlit(what)), how, mix(scene.near, black, 0.6f), thing.sunk);
}

// Before the viewer's feet.
void paintGrass(View& view, const Scene& scene) {
    for (int i = 0; i < 70; i++) {
        // Measured from the lower edge of the view, so the blades stay rooted there whatever
        // heights are shown. Dividing by 69 puts the first and the last of the 70 on the two side
        // edges.
        float x = -1.5f + 3 * float(i) / 69, y = view.bottom - 0.14f - 0.07f * std::sin(float(i) * 1.7f);
        view.paint(line({x, view.bottom}, {x + 0.06f * std::sin(float(i) * 2.4f), y}, 0.022f, 0.004f),
                   mix(scene.near, black, 0.7f));
    }
}

// A deeper night, in the colours of the place.
Scene dark(Scene scene) {
    // Taken from the sky before the next line changes it, since the other colours are mixed with
    // it too.
    Color night = mix(scene.sky, Tone("050a1c"), 0.45f);
    scene.sky = mix(scene.sky, night, 0.45f);
    for (Tone* lit : {&scene.glow, &scene.far, &scene.near}) *lit = mix(*lit, night, 0.2f);
    scene.moon.color = mix(scene.moon.color, Tone("dce8ff"), 0.5f);
    scene.isLit = false;
    return scene;
}

// The order is what makes things hide each other: hills cover the low stars, water covers the foot
// of the hills, and the lamp's light lies on the ground but under the things. A shore of 0 stands
// for no water, so a lake can't have its shore at exactly 0.
View draw(const Scene& scene, int height, float top, float bottom) {
    View view(height, top, bottom);
    paintSky(view, scene);
    paintHills(view, scene);
    scene.shore ? paintWater(view, scene) : paintGround(view, scene);
    paintLight(view, scene);
    for (const Thing& thing : scene.things) paintThing(view, scene, thing);
    return view;
}

// clang-format off
const Scene scenes[] = {
    {ferry, "16244a", "e8a35a", "24415a", "1c3a3a", {0.62f, -0.5f, 0.17f}, 0.32f,
        {{"🌲", {.x = -1.38f, .y = -0.02f, .size = 0.34f}}, {"🏠", {.x = -1.09f, .y = 0.13f, .size = 0.19f}}, {"Lamp", {.x = -0.68f, .y = 0.3f, .size = 0.34f}},
         {"🛶", {.x = 0.98f, .y = 0.38f, .size = 0.36f, .mirrored = true}},
         {"🪷", {.x = -0.88f, .y = 0.74f, .size = 0.17f}}, {"🪷", {.x = 0.6f, .y = 0.72f, .size = 0.14f}}}},
    {11001, "2a3d4c", "9ec4b4", "47675f", "2c4a44", {-0.65f, -0.55f, 0.16f, "f4ffe8", 0.1f}, 0,
        {{"Willow", {.x = -1.15f, .y = 0.12f, .size = 0.42f}}, {"PlumTree", {.x = -0.64f, .y = 0.16f, .size = 0.25f}},
         {"🏠", {.x = -0.2f, .y = 0.22f, .size = 0.24f}}, {"🏚️", {.x = 0.21f, .y = 0.17f, .size = 0.2f}},
         {"🏮", {.x = -0.47f, .y = 0.46f, .size = 0.12f}}, {"🪵", {.x = 0.05f, .y = 0.7f, .size = 0.14f}}, greatLamp}},
    {11002, "14304e", "7ab8d8", "1f5560", "17454a", {0.05f, -0.5f, 0.2f, "e8f8ff"}, 0.28f,
        {{"🌲", {.x = -1.25f, .y = -0.04f, .size = 0.32f}}, {"🌲", {.x = 1.25f, .y = -0.02f, .size = 0.3f}}, {"🏮", {.x = 1, .y = 0.26f, .size = 0.12f}},
         {"🐸", {.x = -0.7f, .y = 0.46f, .size = 0.28f}, 0.4f, 0.5f}, {"🪷", {.x = -0.95f, .y = 0.74f, .size = 0.17f}}, {"🪷", {.x = -0.36f, .y = 0.62f, .size = 0.13f}},
         {"🪷", {.x = 0.12f, .y = 0.58f, .size = 0.1f}}, {"🪷", {.x = 0.4f, .y = 0.43f, .size = 0.08f}}, {"🪷", {.x = 1.25f, .y = 0.7f, .size = 0.14f}}, greatLamp}},
    {11003, "2b2548", "f0b85a", "5a5a34", "44482a", {-0.55f, -0.42f, 0.24f, "ffe2a0"}, 0,
        {{"Wolf", {.x = -0.37f, .y = 0.2f, .size = 0.24f}}, {"Wolf", {.x = 0.56f, .y = 0.18f, .size = 0.21f}}, {"Wolf", {.x = 0.13f, .y = 0.25f, .size = 0.34f}},
         {"🌾", {.x = -1.27f, .y = 0.32f, .size = 0.28f}}, {"🌾", {.x = -0.88f, .y = 0.42f, .size = 0.22f}}, {"🌾", {.x = -0.33f, .y = 0.46f, .size = 0.24f}},
         {"🌾", {.x = 0.06f, .y = 0.54f, .size = 0.25f}}, {"🌾", {.x = 1.2f, .y = 0.42f, .size = 0.26f}}, greatLamp}},
    {11004, "1c2240", "ff9a5a", "3a3550", "2e2c44", {0.85f, -0.55f, 0.15f, "fff0d0", -0.09f}, 0,
        {{"Gateway", {.x = 0, .y = 0.16f, .size = 0.46f}}, {"🏮", {.x = -0.62f, .y = 0.26f, .size = 0.13f}},
         {"🏮", {.x = -0.92f, .y = 0.46f, .size = 0.17f}}, {"☂️", {.x = -0.1f, .y = 0.64f, .size = 0.2f}}, greatLamp}},
    {11005, "173a30", "b8d87a", "24553a", "1a402c", {0.5f, -0.5f, 0.18f, "f4ffd0"}, 0,
        {{"🎋", {.x = -1.2f, .y = 0.1f, .size = 0.4f}}, {"🎋", {.x = 1.2f, .y = 0.12f, .size = 0.42f, .mirrored = true}}, {"🎋", {.x = -0.42f, .y = 0.04f, .size = 0.42f}}, {"🎋", {.x = 0.46f, .y = 0.04f, .size = 0.42f, .mirrored = true}}, {"🕸️", {.x = 0.02f, .y = 0.04f, .size = 0.46f}}, {"QueenSpider", {.x = 0.02f, .y = 0.24f, .size = 0.34f}, 0},
         {"🎋", {.x = -0.82f, .y = 0.3f, .size = 0.32f}}, greatLamp}},
    {11006, "1a2c3c", "7ae0c8", "34484a", "26383a", {0.75f, -0.55f, 0.16f, "d8fff4", 0.12f}, 0.42f,
        {{"🌲", {.x = -1.3f, .y = 0.12f, .size = 0.3f}}, {"Pagoda", {.x = -0.63f, .y = 0.06f, .size = 0.42f}}, {"🏮", {.x = 0.26f, .y = 0.3f, .size = 0.11f}},
         {"🔔", {.x = -0.08f, .y = 0.54f, .size = 0.28f, .turn = 12, .hue = 110, .colourful = 0.7f}, 0.4f, 0.46f}, greatLamp}},
    {11007, "5a2a30", "ffb070", "9a5034", "7a3a2a", {-0.1f, -0.36f, 0.22f, "ffe0b0"}, 0,
        {{"DeadTree", {.x = -1.13f, .y = 0.16f, .size = 0.3f}}, {"DeadTree", {.x = 1.3f, .y = 0.2f, .size = 0.26f}}, {"DeadTree", {.x = -0.77f, .y = 0.34f, .size = 0.2f}},
         {"RedScorpion", {.x = 0.02f, .y = 0.32f, .size = 0.4f}, 0}, {"🦴", {.x = 0.17f, .y = 0.82f, .size = 0.12f}}, greatLamp}},
    {11008, "3c5478", "ffd0b0", "8aa0b4", "94a8b8", {-0.8f, -0.55f, 0.17f, "fff8e8"}, 0,
        {{"🏔️", {.x = 0.74f, .y = -0.08f, .size = 0.6f}}, {"☁️", {.x = 0.3f, .y = 0.32f, .size = 0.3f}}, {"☁️", {.x = 0.98f, .y = 0.31f, .size = 0.34f, .mirrored = true}}, {"🌲", {.x = -1.2f, .y = 0.16f, .size = 0.36f}}, {"🌲", {.x = -0.85f, .y = 0.28f, .size = 0.3f}}, {"🌲", {.x = 1.28f, .y = 0.26f, .size = 0.34f}},
         {"FrostDeer", {.x = -0.15f, .y = 0.42f, .size = 0.34f}}, {"🍁", {.x = -0.4f, .y = 0.7f, .size = 0.09f}}, {"🍁", {.x = 0.2f, .y = 1.02f, .size = 0.1f, .turn = 40}}, greatLamp}},
    {summit, "140f22", "c85a8a", "2e2440", "1e182c", {-0.85f, -0.5f, 0.15f, "ffd8e0", 0.07f}, 0,
        {{"DeadTree", {.x = -1.15f, .y = 0.3f, .size = 0.26f}}, {"DragonMountain", {.x = -0.05f, .y = -0.01f, .size = 0.7f}, 0}, greatLamp}},
    {940011999, "1a1838", "b48ae8", "3a3560", "2a2648", {0.72f, -0.5f, 0.2f, "f0e4ff"}, 0,
        {{"Fog", {.x = -0.7f, .y = 0.14f, .size = 0.9f, .tint = "c8b8f0a0"}}, {"Fog", {.x = 0.8f, .y = 0.04f, .size = 0.9f, .tint = "c8b8f0a0"}}, {"Pagoda", {.x = 0, .y = 0, .size = 0.58f}},
         {"Fog", {.x = 0.62f, .y = 0.32f, .size = 1.1f, .tint = "c8b8f0a0"}}, {"Fog", {.x = -0.66f, .y = 0.42f, .size = 1.2f, .tint = "c8b8f0b0"}},
         {"Fog", {.x = 0.4f, .y = 0.54f, .size = 1.5f, .tint = "c8b8f0b0"}}}},
};
// The same place after the last fight, when it dawns.
const Scene dawn = {summit, "4a5a94", "ffc890", "a07898", "4a3c5c", {0.72f, -0.7f, 0.15f, "fff4d8", 0.07f}, 0,
    {{"🌋", {.x = -0.66f, .y = 0.02f, .size = 0.36f, .colourful = 0.3f}}, {"OldKeeper", {.x = -0.06f, .y = 0.36f, .size = 0.48f}, 0.15f},
     greatLamp, {"SleepingBeast", {.x = 0.3f, .y = 0.97f, .size = 0.36f}, 0.15f}}};
// clang-format on

// As the background of a whole screen.
Art drawView(const Scene& scene) {
    // A height of 5.3333 for a width of 3 makes an upright picture of 9 to 16, with 225 pixels per
    // world unit.
    View view = draw(scene, 1200, -2.3f, 3.0333f);
    paintGrass(view, scene);
    return view.art;
}

// The middle of it, with the whole lamp and the whole moon.
Art drawCard(Scene scene) {
    Shape frame = box(1.46f, 0.96f, 0.2f);
    // The great lamp of most places reaches down to 0.8 + 0.5 = 1.3, exactly the lower edge with
    // this top. The height is 2 either way, so world units and those of the frame are equally
    // large.
    float top = greatLampOf(scene) ? -0.7f : -1;
    // Pushes a high moon down until it is 0.12 below the upper edge. One at -0.55 with size 0.16
    // moves to -0.7 + 0.12 + 0.16 = -0.42. The scene is a copy, so the table keeps its moon.
    scene.moon.y = std::max(scene.moon.y, top + 0.12f + scene.moon.size);
    return draw(scene, 444, top, top + 2).art.cut(frame).paint(ring(frame, 0.025f), bark);
}

// Planks on which the hero stands in the lobby, lit by his lantern.
Art landing() {
    constexpr Tone planks[] = {"6c4634", "54342c"}, night = "1a1020", light = "ffb860";
    constexpr float end = -0.42f;
    Art art(675, 1.6f);
    art.paint(polygon({-1.36f, end, 1.36f, end, 2.67f, 1, -2.67f, 1}), [&](Point p) {
        // The sides of the floor would meet near height -1.9, so near grows from there like the
        // scale in perspective, and 26 / near counts the planks. It runs from about 17.6 at the
        // far end to 9 at the front, which makes the planks wider towards the viewer. Multiplying
        // by near thickens the joints likewise.
        float near = p.y + 1.9f, along = 26 / near, joint = std::abs(along - std::round(along)) * near;
        float lit = std::max(0.0f, 1 - std::hypot((p.x + 0.2f) / 1.4f, (p.y + 0.06f) / 0.75f));
        Color wood = mix(planks[int(along) % 2], night, std::clamp(0.25f + 0.55f * p.y, 0.0f, 0.8f));
        return mix(mix(wood, light, 0.75f * lit), night, joint < 0.05f ? 0.5f : 0);
    });
    // A separate layer, so that the contour goes around the beam and its posts but not around the
    // floor.
    Art beam = art.empty();
    beam.paint(line({-1.4f, end}, {1.4f, end}, 0.045f), shaded("a8703c", "5a3420", end - 0.05f, end + 0.05f));
    for (float x : {-1.36f, 1.36f})
        beam.paint(moved(box(0.085f, 0.15f, 0.03f), x, end - 0.06f), shaded("9a6238", "3c2230", end - 0.2f, end + 0.1f))
            .paint(moved(disc(0.085f, 0.03f), x, end - 0.2f), "d8a060");
    return art.over(beam.rim(0.012f));
}

// A ferry with a lantern at its stern. Templates draw the passenger behind it.
Art boat() {
    Tone wood = "b4783c", dark = "5e3418";
    // The lower part of a wide ellipse, cut off flat at 0.22. The rail painted last covers that
    // cut.
    Shape hull = both(moved(disc(1.5f, 0.72f), 0, 0.2f), moved(box(2, 0.5f, 0), 0, 0.72f));
    Art art(444, 1.65f);
    art.paint(either(line({1.2f, 0.3f}, {1.28f, -0.72f}, 0.045f), line({1.28f, -0.72f}, {0.84f, -0.62f}, 0.045f)), dark)
        .rim(0.03f)
        .over(Art(444, 1.65f).emoji("🏮", {.x = 0.84f, .y = -0.26f, .size = 0.34f}).rim(0.03f));
    // The hull is laid over the pole, which hides its foot. The planks are flatter or deeper
    // ellipses around the same centre, clipped to the hull.
    Art below = Art(444, 1.65f).paint(hull, shaded(wood, dark, 0.2f, 0.95f));
    for (float plank : {0.42f, 0.58f, 0.74f})
        below.paint(both(hull, ring(moved(disc(1.6f, plank), 0, 0.2f), 0.018f)), dark);
    below.paint(moved(box(1.56f, 0.06f, 0.05f), 0, 0.24f), shaded("e0a860", wood, 0.18f, 0.3f));
    return art.over(below.rim(0.03f));
}

// Drifts over the river. It repeats without a seam, since its waves fit its width.
Art mist() {
    constexpr float wide = 5;
    return Art(120, wide).paint(box(wide, 1), [](Point p) {
        // way runs from -pi to pi across the width, and the waves use it 1, 2 and 3 times. These
        // factors must stay whole numbers, or the left and right edges no longer match.
        float way = p.x * 3.14159f / wide, high = 0.45f * std::sin(way) + 0.25f * std::sin(3 * way + 1);
        float thick = 0.6f + 0.4f * std::cos(2 * way + 4 * p.y);
        // The middle strays by at most 0.4 * 0.7 = 0.28 and the mist ends 0.6 from it, so it is
        // gone at 0.88, before the upper and lower edges.
        return Tone("c8d4ec").faded(0.42f * thick * std::max(0.0f, 1 - std::abs(p.y - 0.4f * high) / 0.6f));
    });
}
// Over the eyes of the dragon below the mountain, in the evening's light.
Art dragonLids() {
    Art art(fine);
    for (float x : {-0.24f, 0.24f})
        art.paint(moved(disc(0.17f, 0.18f), x, 0), shaded("8a66a8", "6a4a8c", -0.2f, 0.2f))
            .paint(curve({x - 0.15f, 0.06f}, {x, 0.2f}, {x + 0.15f, 0.06f}, 0.02f), "2b1610");
    return art;
}
// A flickering lantern: four cells of an animation.
Art flicker() {
    Art cells(150, 4);
    int cell = 0;
    for (float bright : {0.75f, 1.0f, 0.85f, 0.65f}) {
        // Cells are 2 wide in a picture 8 wide, so their centres are -3, -1, 1 and 3. Another
        // number of cells needs another width and offset here.
        float x = float(2 * cell++ - 3);
        cells.light(moved(disc(0.3f), x, 0), 0.65f * bright, Tone("ffb040").faded(bright));
        cells.emoji("🏮", {.x = x, .size = 0.62f}).light(moved(disc(0.08f), x, 0.06f), 0.3f * bright, "fff0a0");
    }
    return cells;
}
}  // namespace

void scenePictures(Pictures& all) {
    all.emplace_back("Boat", boat);
    all.emplace_back("Landing", landing);
    all.emplace_back("Mist", mist);
    all.emplace_back("Flicker", flicker);
    all.emplace_back("DragonLids", dragonLids);
    for (const Scene& scene : scenes) {
        // Capturing by reference is fine here because the table lives as long as the program; a
        // scene local to this function would be gone when the picture is drawn.
        all.emplace_back("Gate_" + std::to_string(scene.gate), [&scene] { return drawCard(scene); });
        std::string view = "View_" + std::to_string(scene.gate);
        // The summit has its dawn as the lit view, while its card and its dark view still come
        // from the table.
        all.emplace_back(view, [&scene] { return drawView(scene.gate == summit ? dawn : scene); });
        if (greatLampOf(scene)) all.emplace_back(view + "_Dark", [&scene] { return drawView(dark(scene)); });
    }
    // On the last gate's mountain one doesn't see it, nor twice who sits there.
    all.emplace_back("Summit", [] {
        // Relies on the summit being in the table, as the result isn't checked. The copy can be
        // emptied without touching the entry.
        Scene bare = *std::ranges::find(scenes, summit, &Scene::gate);
        // Far above the view's upper edge at -2.3, together with its light, which reaches six
        // radii.
        bare.moon.y = -9;
        bare.things.clear();
        return drawView(dark(bare));
    });
}
