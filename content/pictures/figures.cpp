// Who has more to show than one emoji: heroes with their sign, bosses with their regalia. Twice as fine as the rest,
// since they are shown large.
#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
constexpr int fine = 296;

struct Part {
    const char* emoji;
    Put how;
};
struct Figure {
    const char* name;
    std::vector<Part> parts;  // the farthest first
};

// clang-format off
const Figure figures[] = {
    {"Hero_1", {{"🧑", {.size = 0.95f}}, {"🏮", {.x = 0.62f, .y = 0.5f, .size = 0.5f}}}},
    {"Hero_2", {{"🧝‍♀️", {.size = 0.95f}}, {"❄️", {.x = 0.62f, .y = 0.55f, .size = 0.42f}}}},
    {"Hero_3", {{"👷‍♂️", {.size = 0.95f}}, {"🔨", {.x = 0.5f, .y = 0.48f, .size = 0.5f}}}},
    {"Hero_4", {{"🧒", {.size = 0.95f}}, {"⚡", {.x = 0.62f, .y = 0.45f, .size = 0.55f}}}},
    {"Hero_5", {{"🗡️", {.x = 0.42f, .y = 0.1f, .size = 0.7f, .turn = 180}}, {"🥷", {.size = 0.95f}}}},
    {"Hero_6", {{"🧙‍♂️", {.size = 0.95f}}, {"🔥", {.x = 0.6f, .y = 0.5f, .size = 0.42f}}}},

    // Pets look to the right, as they are drawn in a fight.
    {"Pet_1", {{"🐇", {.size = 0.92f, .mirrored = true, .tint = "fffaf0"}}, {"🌙", {.x = -0.55f, .y = -0.55f, .size = 0.4f}}}},
    {"Pet_2", {{"🐈‍⬛", {.size = 0.95f, .mirrored = true}}, {"🔔", {.x = 0.3f, .y = 0.2f, .size = 0.26f}}}},
    {"Pet_3", {{"🐘", {.size = 0.95f, .mirrored = true, .colourful = 0.3f, .tint = "fff4e6"}}, {"🪷", {.x = -0.1f, .y = -0.62f, .size = 0.36f}}}},
    {"Pet_4", {{"🦢", {.size = 0.95f, .mirrored = true}}, {"🌿", {.x = 0.62f, .y = -0.3f, .size = 0.36f}}}},
    {"Pet_5", {{"🐼", {.size = 0.92f}}, {"🎋", {.x = 0.6f, .y = 0.3f, .size = 0.55f}}}},
    {"Pet_6", {{"🦁", {.size = 0.95f}}, {"👑", {.y = -0.66f, .size = 0.36f}}}},
    {"Pet_7", {{"🐉", {.size = 0.98f, .mirrored = true}}, {"🔮", {.x = 0.62f, .y = 0.45f, .size = 0.36f}}}},
    {"Pet_8", {{"🔥", {.x = -0.55f, .y = -0.1f, .size = 0.55f, .turn = -40, .hue = 185}},
               {"🔥", {.x = 0.55f, .y = -0.1f, .size = 0.55f, .turn = 40, .hue = 185}},
               {"🔥", {.y = -0.45f, .size = 0.6f, .hue = 185}},
               {"🦊", {.y = 0.15f, .size = 0.8f}}}},
    {"Pet_9", {{"🦚", {.size = 0.98f, .mirrored = true}}}},

    {"boss_3103", {{"🌿", {.x = -0.52f, .size = 0.6f, .turn = -60}},  // the witch of the willows
                   {"🌿", {.x = 0.52f, .size = 0.6f, .turn = 60, .mirrored = true}},
                   {"🧙‍♀️", {.size = 0.9f, .tint = "aaffbe"}}}},
    {"boss_3105", {{"🐸", {.size = 0.95f, .tint = "c8dcff"}},  // the toad that swallows the moon
                   {"🌕", {.y = 0.52f, .size = 0.5f}}}},
    {"boss_3106", {{"🌕", {.y = -0.1f, .size = 0.9f, .colourful = 0.4f}},  // the wolf king
                   {"🐺", {.y = 0.1f, .size = 0.88f, .tint = "bed2ff"}},
                   {"👑", {.y = -0.6f, .size = 0.4f}}}},
    {"boss_3107", {{"☂️", {.y = -0.16f, .size = 0.9f, .hue = 100}},  // the lady of a hundred lanterns
                   {"👸", {.y = 0.3f, .size = 0.66f}},
                   {"🏮", {.x = -0.66f, .y = 0.34f, .size = 0.42f}},
                   {"🏮", {.x = 0.66f, .y = 0.34f, .size = 0.42f}}}},
    {"boss_3108", {{"🕸️", {.size = 0.98f}},  // the mother of spiders
                   {"🕷️", {.y = 0.08f, .size = 0.9f, .tint = "ffaaff"}},
                   {"👑", {.y = -0.5f, .size = 0.4f}}}},
    {"boss_3109", {{"🔔", {.size = 0.98f, .hue = 110, .colourful = 0.7f}},  // the spirit of the sunken bell
                   {"👁️", {.x = -0.24f, .y = -0.02f, .size = 0.36f}},
                   {"👁️", {.x = 0.24f, .y = -0.02f, .size = 0.36f}}}},
    {"boss_3110", {{"🦂", {.size = 0.98f, .hue = -25, .colourful = 1.3f}},  // the general of the red sands
                   {"🪖", {.x = 0.05f, .y = 0.28f, .size = 0.45f, .hue = -40}}}},
    {"boss_3111", {{"🦌", {.size = 0.98f, .hue = 180, .colourful = 0.6f, .tint = "dcf0ff"}},  // the frost elk
                   {"❄️", {.x = 0.6f, .y = -0.6f, .size = 0.34f}},
                   {"❄️", {.x = -0.66f, .y = 0.1f, .size = 0.28f}}}},
    {"boss_3112", {{"🐲", {.size = 0.98f, .hue = 150, .colourful = 0.8f, .tint = "c8b4e6"}},  // the eater of lanterns
                   {"🏮", {.x = 0.45f, .y = 0.56f, .size = 0.42f}}}},
    {"boss_3113", {{"🔥", {.x = -0.45f, .y = -0.2f, .size = 0.75f, .hue = 250}},  // and its true form
                   {"🔥", {.x = 0.45f, .y = -0.2f, .size = 0.75f, .hue = 250}},
                   {"🐉", {.size = 0.98f, .hue = -130, .colourful = 1.3f}}}},
};
// clang-format on
}  // namespace

void figurePictures(Pictures& all) {
    for (const Figure& figure : figures) {
        Art art(fine);
        // Each part has its own contour, so that they stand out from one another.
        for (const Part& part : figure.parts) art.over(Art(fine).emoji(part.emoji, part.how).rim(0.05f));
        all.emplace_back(figure.name, art);
    }
    // There is no emoji of a staff.
    Art staff = Art(fine)
                    .paint(line({-0.8f, 0.8f}, {0.8f, -0.8f}, 0.08f), shaded("ff7a4a", "a81d1a"))
                    .paint(line({-0.86f, 0.86f}, {-0.6f, 0.6f}, 0.11f), shaded("fff3a8", "d98418"))
                    .paint(line({0.86f, -0.86f}, {0.6f, -0.6f}, 0.11f), shaded("fff3a8", "d98418"))
                    .rim(0.05f);
    all.emplace_back("GoldenStaff", staff);
    all.emplace_back("Hero_7", staff.over(Art(fine).emoji("🐵", {.y = 0.04f, .size = 0.8f}).rim(0.05f)));
}
