// Figures that need more than one emoji: heroes with their sign, animals with a body, bosses with their regalia. They
// look to the right: a fight mirrors them when they walk to the left.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {

struct Part {
    const char* what;  // an emoji, or a function below by name; its colour is the tint
    Put how;
};
struct Figure {
    const char* name;
    std::vector<Part> parts;  // the farthest first
    int height = fine;
};

constexpr Put face{.y = -0.34f, .size = 0.66f};  // a head on a body
constexpr float contour = 0.05f;
Tone darker(Tone color) { return mix(color, bark, 0.45f); }

// A gown with wide sleeves, a belt and a golden hem.
Art robe(Tone cloth, int height) {
    Tone gold = "ffd27a";
    Shape gown = both(line({0, 0.36f}, {0, 0.66f}, 0.2f, 0.4f), moved(box(0.5f, 0.3f, 0.08f), 0, 0.48f));
    Art arms = Art(height)
                   .paint(pair(disc(0.15f, 0.09f), 0.2f, 0.85f), "4a3028")
                   .paint(pair(disc(0.09f), 0.55f, 0.53f), "f2bd4a")
                   .paint(either(line({-0.14f, 0.34f}, {-0.44f, 0.5f}, 0.09f, 0.14f),
                                 line({0.14f, 0.34f}, {0.44f, 0.5f}, 0.09f, 0.14f)),
                          shaded(cloth, darker(cloth), 0.25f, 0.75f))
                   .rim(contour);
    return arms.over(Art(height)
                         .paint(gown, shaded(cloth, darker(cloth), 0.25f, 0.85f))
                         .paint(both(gown, moved(box(0.6f, 0.035f, 0), 0, 0.72f)), gold)
                         .paint(both(gown, moved(box(0.6f, 0.05f, 0), 0, 0.54f)), darker(darker(cloth)))
                         .paint(both(gown, either(line({-0.2f, 0.2f}, {0.04f, 0.48f}, 0.03f),
                                                  line({0.2f, 0.2f}, {0, 0.42f}, 0.03f))),
                                gold)
                         .paint(moved(disc(0.06f), 0, 0.54f), gold)
                         .rim(contour));
}

// An animal that sits upright.
Art belly(Tone fur, int height) {
    Tone pale = mix(fur, white, 0.55f);
    return Art(height)
        .paint(pair(disc(0.11f, 0.17f), 0.33f, 0.42f, -25), shaded(fur, darker(fur), 0.2f, 0.8f))
        .paint(moved(disc(0.37f, 0.4f), 0, 0.48f), shaded(fur, darker(fur), 0.2f, 1.1f))
        .paint(moved(disc(0.22f, 0.28f), 0.03f, 0.5f), pale)
        .rim(contour)
        .over(Art(height).paint(pair(disc(0.17f, 0.1f), 0.24f, 0.82f), shaded(pale, fur, 0.75f, 1)).rim(contour));
}

Art tailed(Tone fur, int height) {
    return Art(height)
        .paint(line({-0.2f, 0.66f}, {-0.66f, 0.4f}, 0.08f, 0.17f), shaded(fur, darker(fur), 0.2f, 0.8f))
        .paint(moved(disc(0.12f), -0.7f, 0.37f), mix(fur, white, 0.55f))
        .rim(contour)
        .over(belly(fur, height));
}

// Spirits that live in things have eyes, which look to the right.
Art eyes(const Put& how, int height) {
    Art art(height);
    for (float side : {-1.0f, 1.0f}) {
        float x = how.x + side * 0.5f * how.size;
        art.paint(moved(disc(0.42f * how.size, 0.5f * how.size), x, how.y), "fffbe8")
            .paint(moved(disc(0.2f * how.size, 0.26f * how.size), x + 0.12f * how.size, how.y + 0.06f), "241018")
            .paint(moved(disc(0.07f * how.size), x + 0.2f * how.size, how.y - 0.04f * how.size), white);
    }
    return art.rim(0.035f);
}

// There is no emoji for it.
Art staff(int height) {
    return Art(height)
        .paint(line({-0.8f, 0.8f}, {0.8f, -0.8f}, 0.08f), shaded("ff7a4a", "a81d1a"))
        .paint(line({-0.86f, 0.86f}, {-0.6f, 0.6f}, 0.11f), shaded("fff3a8", "d98418"))
        .paint(line({0.86f, -0.86f}, {0.6f, -0.6f}, 0.11f), shaded("fff3a8", "d98418"))
        .rim(contour);
}

// With one leg to hop on.
Art umbrella(Tone cloth, int height) {
    Shape roof = without(moved(disc(0.82f, 0.92f), 0, 0.14f), moved(box(2, 1, 0), 0, 1.14f));
    for (float x : {-0.55f, 0.0f, 0.55f}) roof = without(roof, moved(disc(0.275f, 0.14f), x, 0.16f));
    Art art = Art(height)
                  .paint(line({0, 0}, {0, 0.78f}, 0.09f), shaded("e8b070", "a8683a", 0.1f, 0.8f))
                  .paint(moved(disc(0.2f, 0.09f), 0.07f, 0.84f), "8a4a2a")
                  .paint(moved(disc(0.15f, 0.24f), 0.02f, 0.26f), "e85a6a")
                  .rim(contour);
    Art top = Art(height).paint(roof, shaded(mix(cloth, white, 0.25f), darker(cloth), -0.8f, 0.2f));
    for (float x : {-0.3f, 0.3f}) top.paint(both(roof, ring(disc(std::abs(x), 0.95f), 0.05f)), darker(cloth));
    return art.over(top.paint(line({0, -0.74f}, {0, -0.92f}, 0.05f), "ffd27a").rim(contour));
}

// Without its lid: the inside is dark.
Art urn(Tone clay, int height) {
    Shape pot = either(moved(disc(0.62f, 0.58f), 0, 0.16f), moved(box(0.34f, 0.3f, 0.08f), 0, 0.52f));
    return Art(height)
        .paint(pair(ring(disc(0.22f), 0.1f), 0.62f, -0.08f), clay)
        .paint(moved(box(0.4f, 0.2f, 0.05f), 0, -0.42f), shaded(clay, darker(clay), -0.6f, -0.2f))
        .paint(pot, shaded(clay, darker(clay), -0.4f, 0.8f))
        .paint(both(pot, moved(box(1, 0.045f, 0), 0, 0.5f)), "ffd27a")
        .paint(moved(disc(0.48f, 0.1f), 0, -0.62f), shaded(mix(clay, white, 0.3f), clay, -0.7f, -0.5f))
        .paint(moved(disc(0.36f, 0.06f), 0, -0.62f), "1a1020")
        .rim(contour);
}

// Coiled, with a raised head and its tongue out.
Art snake(Tone skin, int height) {
    Shape body = line({-0.85f, 0.5f}, {-0.5f, 0.74f}, 0.03f, 0.13f);
    for (auto [from, to] : {std::pair{Point{-0.5f, 0.74f}, Point{0.3f, 0.7f}},
                            {{0.3f, 0.7f}, {0.42f, 0.42f}},
                            {{0.42f, 0.42f}, {-0.12f, 0.3f}},
                            {{-0.12f, 0.3f}, {-0.16f, -0.1f}},
                            {{-0.16f, -0.1f}, {0.12f, -0.4f}}})
        body = either(body, line(from, to, 0.15f));
    body = either(body, moved(disc(0.34f, 0.24f), 0.26f, -0.46f, 10));
    Art art(height);
    art.paint(either(line({0.5f, -0.36f}, {0.8f, -0.3f}, 0.03f), line({0.8f, -0.3f}, {0.92f, -0.38f}, 0.025f)),
              "e8384a")
        .paint(body, shaded(mix(skin, white, 0.2f), darker(skin), -0.6f, 1));
    for (auto [x, y] : {std::pair{-0.4f, 0.72f}, {0.05f, 0.7f}, {0.4f, 0.5f}, {0.1f, 0.34f}, {-0.15f, 0.1f}})
        art.paint(moved(disc(0.07f), x, y), darker(skin));
    return art.paint(moved(disc(0.09f), 0.3f, -0.52f), "fffbe8")
        .paint(moved(disc(0.045f), 0.33f, -0.51f), "241018")
        .rim(contour);
}

Art drawn(const Part& part, int height) {
    std::string_view what = part.what;
    if (what == "robe") return robe(part.how.tint, height);
    if (what == "belly") return belly(part.how.tint, height);
    if (what == "tailed") return tailed(part.how.tint, height);
    if (what == "eyes") return eyes(part.how, height);
    if (what == "staff") return staff(height);
    if (what == "umbrella") return umbrella(part.how.tint, height);
    if (what == "snake") return snake(part.how.tint, height);
    if (what == "urn") return urn(part.how.tint, height);
    return Art(height).emoji(what, part.how).rim(contour);
}

// clang-format off
const Figure figures[] = {
    {"Hero_1_Big", {{"robe", {.tint = "d8492f"}}, {"🧑", face}, {"🏮", {.x = 0.62f, .y = 0.5f, .size = 0.42f}}}},
    {"Hero_2_Big", {{"🧝‍♀️", face}, {"robe", {.tint = "8a78d8"}}, {"❄️", {.x = 0.64f, .y = 0.5f, .size = 0.36f}}}},
    {"Hero_3_Big", {{"👷‍♂️", face}, {"robe", {.tint = "d89a48"}}, {"🔨", {.x = 0.6f, .y = 0.45f, .size = 0.42f}}}},
    {"Hero_4_Big", {{"robe", {.tint = "4a86dc"}}, {"🧒", face}, {"⚡", {.x = 0.64f, .y = 0.45f, .size = 0.44f}}}},
    {"Hero_5_Big", {{"🗡️", {.x = 0.5f, .y = 0.3f, .size = 0.5f, .turn = 180}}, {"🥷", face}, {"robe", {.tint = "6a7082"}}}},
    {"Hero_6_Big", {{"🧙‍♂️", face}, {"robe", {.tint = "3a62c0"}}, {"🔥", {.x = 0.64f, .y = 0.45f, .size = 0.38f}}}},
    {"Hero_7_Big", {{"staff", {.size = 0.9f}}, {"robe", {.tint = "e0a838"}}, {"🐵", {.y = -0.3f, .size = 0.62f}}}},

    // People of the stories.
    {"Ferrywoman_Big", {{"robe", {.tint = "5a6a8a"}}, {"👵", face}, {"🪔", {.x = 0.62f, .y = 0.5f, .size = 0.36f}}}},
    {"Child_Big", {{"robe", {.tint = "8fae4a"}}, {"👦", face}, {"🪁", {.x = 0.66f, .y = 0.4f, .size = 0.4f}}}},
    {"Hunter_Big", {{"🏹", {.x = 0.56f, .y = 0.3f, .size = 0.6f}}, {"robe", {.tint = "7a5a3a"}}, {"🧔", face}}},
    {"Monk_Big", {{"robe", {.tint = "c8893a"}}, {"🧓", face}, {"📿", {.x = 0.6f, .y = 0.5f, .size = 0.34f}}}},

    // Pets look to the right, as they are drawn in a fight.
    {"Pet_1", {{"🐇", {.size = 0.92f, .mirrored = true, .tint = "fffaf0"}}, {"🌙", {.x = -0.55f, .y = -0.55f, .size = 0.4f}}}},
    {"Pet_2", {{"🐈‍⬛", {.size = 0.95f, .mirrored = true}}, {"🔔", {.x = 0.3f, .y = 0.2f, .size = 0.26f}}}},
    {"Pet_3", {{"🐘", {.size = 0.95f, .mirrored = true, .colourful = 0.3f, .tint = "fff4e6"}}, {"🪷", {.x = -0.1f, .y = -0.62f, .size = 0.36f}}}},
    {"Pet_4", {{"🦢", {.size = 0.95f, .mirrored = true}}, {"🌿", {.x = 0.62f, .y = -0.3f, .size = 0.36f}}}},
    {"Pet_5", {{"belly", {.tint = "5a5a62"}}, {"🐼", face}, {"🎋", {.x = 0.62f, .y = 0.45f, .size = 0.48f}}}},
    {"Pet_6", {{"tailed", {.tint = "e0a050"}}, {"🦁", {.y = -0.26f, .size = 0.68f}}, {"👑", {.y = -0.7f, .size = 0.28f}}}},
    {"Pet_7", {{"🐉", {.size = 0.98f, .mirrored = true}}, {"🔮", {.x = 0.62f, .y = 0.45f, .size = 0.36f}}}},
    {"Pet_8", {{"🔥", {.x = -0.55f, .y = -0.1f, .size = 0.55f, .turn = -40, .hue = 185}},
               {"🔥", {.x = 0.55f, .y = -0.1f, .size = 0.55f, .turn = 40, .hue = 185}},
               {"🔥", {.y = -0.45f, .size = 0.6f, .hue = 185}},
               {"tailed", {.tint = "f07a30"}},
               {"🦊", {.y = -0.26f, .size = 0.66f}}}},
    {"Pet_9", {{"🦚", {.size = 0.98f, .mirrored = true}}}},

    {"boss_3103", {{"🌿", {.x = -0.52f, .size = 0.6f, .turn = -60}},  // the witch of the willows
                   {"🌿", {.x = 0.52f, .size = 0.6f, .turn = 60, .mirrored = true}},
                   {"🧙‍♀️", {.y = -0.34f, .size = 0.66f, .tint = "aaffbe"}},
                   {"robe", {.tint = "4f8a5a"}}}},
    {"boss_3105", {{"belly", {.tint = "8fb02c"}},  // the toad that swallows the moon
                   {"🐸", {.y = -0.34f, .size = 0.7f, .tint = "c8dcff"}},
                   {"🌕", {.y = 0.42f, .size = 0.42f}}}},
    {"boss_3106", {{"🌕", {.y = -0.1f, .size = 0.9f, .colourful = 0.4f}},  // the wolf king
                   {"tailed", {.tint = "8a98b8"}},
                   {"🐺", {.y = -0.24f, .size = 0.68f, .tint = "bed2ff"}},
                   {"👑", {.y = -0.7f, .size = 0.3f}}}},
    {"boss_3107", {{"☂️", {.y = -0.16f, .size = 0.9f, .hue = 100}},  // the lady of a hundred lanterns
                   {"robe", {.tint = "b04a6c"}},
                   {"👸", {.y = -0.16f, .size = 0.52f}},
                   {"🏮", {.x = -0.66f, .y = 0.34f, .size = 0.42f}},
                   {"🏮", {.x = 0.66f, .y = 0.34f, .size = 0.42f}}}},
    {"boss_3108", {{"🕸️", {.size = 0.98f}},  // the mother of spiders
                   {"🕷️", {.y = 0.08f, .size = 0.9f, .tint = "ffaaff"}},
                   {"👑", {.y = -0.5f, .size = 0.4f}}}},
    {"boss_3109", {{"🔔", {.size = 0.98f, .hue = 110, .colourful = 0.7f}},  // the spirit of the sunken bell
                   {"👁️", {.x = -0.24f, .y = -0.02f, .size = 0.36f}},
                   {"👁️", {.x = 0.24f, .y = -0.02f, .size = 0.36f}}}},
    {"boss_3110", {{"🚩", {.x = -0.5f, .y = -0.42f, .size = 0.48f, .turn = -14, .mirrored = true}},  // the general of the red sands
                   {"🚩", {.x = 0.5f, .y = -0.42f, .size = 0.48f, .turn = 14}},
                   {"🦂", {.y = 0.08f, .size = 0.88f, .hue = -8, .colourful = 1.3f, .tint = "e08078"}},
                   {"eyes", {.y = 0.2f, .size = 0.26f}}}},
    {"boss_3111", {{"🦌", {.size = 0.98f, .mirrored = true, .hue = 180, .colourful = 0.6f, .tint = "dcf0ff"}},  // the frost elk
                   {"❄️", {.x = -0.6f, .y = -0.6f, .size = 0.34f}},
                   {"❄️", {.x = 0.66f, .y = 0.1f, .size = 0.28f}}}},
    {"boss_3112", {{"🐲", {.size = 0.98f, .mirrored = true, .hue = 150, .colourful = 0.8f, .tint = "c8b4e6"}},  // the eater of lanterns
                   {"🏮", {.x = -0.45f, .y = 0.56f, .size = 0.42f}}}},
    {"boss_3113", {{"🔥", {.x = -0.45f, .y = -0.2f, .size = 0.75f, .hue = 250}},  // and its true form
                   {"🔥", {.x = 0.45f, .y = -0.2f, .size = 0.75f, .hue = 250}},
                   {"🐉", {.size = 0.98f, .mirrored = true, .hue = -130, .colourful = 1.3f}}}},

    {"Umbrella", {{"umbrella", {.tint = "8a5ad8"}}, {"eyes", {.y = -0.2f, .size = 0.3f}}}, emojiSize},
    {"Urn", {{"urn", {.tint = "c87a4a"}}, {"eyes", {.y = 0.06f, .size = 0.36f}}}, emojiSize},
    {"Skull", {{"🔥", {.y = -0.12f, .size = 0.95f, .hue = 150}}, {"💀", {.y = 0.2f, .size = 0.66f, .tint = "d8f0ff"}}}, emojiSize},
    {"Lantern", {{"🏮", {.size = 0.95f}}, {"eyes", {.y = -0.02f, .size = 0.28f}}}, emojiSize},
    {"Cracker", {{"🧨", {.size = 0.95f}}, {"eyes", {.x = -0.04f, .y = 0.14f, .size = 0.3f}}}, emojiSize},
    {"Tree", {{"🌳", {.size = 0.98f}}, {"eyes", {.y = -0.24f, .size = 0.36f}}}, emojiSize},
    {"Bat", {{"🦇", {.size = 0.98f}}, {"eyes", {.y = -0.08f, .size = 0.24f}}}, emojiSize},
    {"Spider", {{"🕷️", {.size = 0.98f}}, {"eyes", {.y = 0.04f, .size = 0.26f}}}, emojiSize},
    {"Butterfly", {{"🦋", {.size = 0.98f}}, {"eyes", {.x = 0.06f, .y = -0.16f, .size = 0.3f}}}, emojiSize},
    {"Ghost", {{"👻", {.size = 0.98f}}, {"eyes", {.x = -0.05f, .y = -0.36f, .size = 0.44f}}}, emojiSize},
    {"Scorpion", {{"🦂", {.size = 0.98f}}, {"eyes", {.y = 0.12f, .size = 0.28f}}}, emojiSize},
    {"Snowman", {{"⛄", {.size = 0.98f}}, {"eyes", {.y = -0.22f, .size = 0.28f}}}, emojiSize},
    {"Genie", {{"🧞", {.size = 0.98f, .mirrored = true}}, {"eyes", {.x = 0.45f, .y = -0.46f, .size = 0.24f}}}, emojiSize},
    {"Rat", {{"🐀", {.mirrored = true}}}, emojiSize},
    {"Snake", {{"snake", {.tint = "9ac83a"}}}, emojiSize},
    {"Deer", {{"🦌", {.mirrored = true}}}, emojiSize},
    {"Ox", {{"🐂", {.mirrored = true}}}, emojiSize},
    {"Turtle", {{"🐢", {.mirrored = true}}}, emojiSize},
    {"Gorilla", {{"🦍", {.mirrored = true}}}, emojiSize},
    {"Boar", {{"tailed", {.tint = "8a6258"}}, {"🐗", {.x = 0.06f, .y = -0.26f, .size = 0.74f, .mirrored = true}}}, emojiSize},
    {"Toad", {{"belly", {.tint = "a8c82a"}}, {"🐸", {.y = -0.28f, .size = 0.7f}}}, emojiSize},
    {"Wolf", {{"tailed", {.tint = "a8a8ac"}}, {"🐺", {.y = -0.28f, .size = 0.7f}}}, emojiSize},
    {"Fox", {{"tailed", {.tint = "f07a30"}}, {"🦊", {.y = -0.28f, .size = 0.7f}}}, emojiSize},
};
// clang-format on
}  // namespace

void figurePictures(Pictures& all) {
    for (const Figure& figure : figures) {
        all.emplace_back(figure.name, [&figure] {
            Art art(figure.height);
            // Each part has its own contour, so that they stand out from one another.
            for (const Part& part : figure.parts) art.over(drawn(part, figure.height));
            return art;
        });
        // Portraits and item cells show only the head.
        std::string_view name = figure.name;
        size_t big = name.find("_Big");
        if (big == name.npos) continue;
        std::string who(name.substr(0, big));
        for (const Part& part : figure.parts) {
            if (part.how.y >= 0) continue;
            all.emplace_back(who, [=] { return Art().emoji(part.what, {.size = 0.92f}).rim(0.06f); });
            if (who.starts_with("Hero_")) all.emplace_back(who + "_Shard", [=] { return marked("🧩", part.what); });
        }
    }
    all.emplace_back("GoldenStaff", [=] { return staff(fine); });
}
