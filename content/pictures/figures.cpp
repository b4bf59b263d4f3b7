// Figures that are composed: people with their clothes, animals with their bodies, bosses with their regalia. They look
// to the right: a fight mirrors them when they walk to the left.
#include "content/pictures/parts.hpp"
#include "content/pictures/people.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
struct Part {
    std::string_view what;  // a thing, a row of parts.cpp, or one of bodies.cpp, whose fur is the tint
    // How much of it counts depends on where the name is found: a body takes the tint alone, a row
    // of parts.cpp takes nothing, and only what goes to emoji is placed, sized and turned by it.
    Put how;
};
struct Figure {
    std::string_view name;
    std::vector<Part> parts;  // the farthest first
};

// y grows downwards, so a negative y lifts the head above the middle. A runner's head is also
// moved to the right, the way all figures look.
constexpr Put face{.y = -0.28f, .size = 0.7f};                // a head on a body
constexpr Put ahead{.x = 0.28f, .y = -0.28f, .size = 0.64f};  // on one that runs

// Built from back to front: the stretched finger if it points, the fist, the bent fingers, the
// thumb, and the sleeve last, which hides where the fist ends. Another order would show the ends
// of the pieces.
Art hand(int height, bool points) {  // from a red sleeve
    Tone skin = "f6c490";
    // The shade follows the height in the picture, not the single piece, so finger and fist have
    // the same colour where they meet.
    Paint lit = shaded(mix(skin, white, 0.25f), mix(skin, bark, 0.2f), -0.8f, 0.5f);
    Art art(height);
    // Starts at y 0.1, inside the fist, which reaches from -0.2 to 0.48 and is laid over it next.
    if (points) art.paint(line({-0.1f, 0.1f}, {-0.1f, -0.68f}, 0.14f), lit);
    art.layer(art.empty().paint(moved(box(0.42f, 0.34f, 0.16f), 0.04f, 0.14f), lit));
    // The finger at x -0.1 is the one that points. Then x > 0 leaves it out here and three bent
    // ones remain; a fist gets all four.
    for (float x : {0.41f, 0.25f, 0.08f, -0.1f})  // bent fingers
        if (!points || x > 0) art.layer(art.empty().paint(line({x, -0.16f}, {x, 0.06f}, 0.1f), lit), 0.035f);
    art.layer(art.empty().paint(line({-0.36f, 0.02f}, {-0.02f, 0.2f}, 0.11f, 0.1f), lit), 0.035f);
    return art.layer(art.empty()
                         .paint(polygon({-0.3f, 0.5f, 0.38f, 0.5f, 0.5f, 0.86f, -0.42f, 0.86f}),
                                shaded("ff6a4a", "a82420", 0.5f, 0.9f))
                         .paint(moved(box(0.4f, 0.08f, 0.05f), 0.04f, 0.48f), shaded(gold, 0.4f, 0.56f)));
}

// Looks for the name among the bodies first, then among the parts, and takes anything else for an
// emoji or picture name. A name in both tables is therefore the body, and a misspelt one ends up
// at emoji.
Art drawn(const Part& part, int height) {
    if (auto body = bodyOf(part.what, part.how.tint, height)) return *body;
    if (auto own = partOf(part.what, height)) return *own;
    return Art(height).emoji(part.what, part.how);
}

// A person with what belongs to him. What is held lies in front, the rest behind.
struct Dressed {
    // The first is the name of the finished picture, the second the key by which dress and head
    // find clothes and face. A key that begins with Hero_ also brings the pictures of the other
    // moods.
    std::string_view name, who;
    std::vector<Part> behind, held;
};
// Things behind come first, then clothes, head, and what is held, each over the one before.
Art dressed(const Dressed& person, Mood mood, int height) {
    Art art(height);
    for (const Part& part : person.behind) art.layer(drawn(part, height));
    dress(art, person.who);
    // Only the head depends on the mood. Body and things stay in place when one picture of a hero
    // is exchanged for another.
    art.layer(art.empty().picture(head(person.who, mood, height), {.y = -0.32f, .size = 0.68f}));
    for (const Part& part : person.held) art.layer(drawn(part, height));
    return art;
}

// clang-format off
const Dressed people[] = {
    {"Hero_1_Big", "Hero_1", {}, {{"🏮", {.x = 0.62f, .y = 0.46f, .size = 0.44f}}}},
    {"Hero_2_Big", "Hero_2", {}, {{"❄️", {.x = 0.59f, .y = 0.46f, .size = 0.4f}}}},
    {"Hero_3_Big", "Hero_3", {}, {{"🔨", {.x = 0.6f, .y = 0.4f, .size = 0.46f}}}},
    {"Hero_4_Big", "Hero_4", {}, {{"⚡", {.x = 0.64f, .y = 0.42f, .size = 0.46f}}}},
    {"Hero_5_Big", "Hero_5", {{"sword", {}}}, {}},
    {"Hero_6_Big", "Hero_6", {}, {{"🔥", {.x = 0.66f, .y = 0.42f, .size = 0.42f}}}},
    {"Hero_7_Big", "Hero_7", {{"staff", {}}}, {}},
    {"OldKeeper", "Keeper", {}, {}},
    {"Ferrywoman_Big", "Ferrywoman", {}, {{"🪔", {.x = 0.62f, .y = 0.46f, .size = 0.4f}}}},
    {"Child_Big", "Child", {}, {{"🪁", {.x = 0.52f, .y = 0.34f, .size = 0.46f}}}},
    {"Hunter_Big", "Hunter", {}, {{"bow", {}}}},
    {"Monk_Big", "Monk", {}, {{"📿", {.x = 0.6f, .y = 0.5f, .size = 0.38f}}}},
};

const Figure composed[] = {
    // Pets.
    {"Pet_1", {{"🌕", {.x = -0.26f, .y = -0.24f, .size = 0.74f}}, {"belly", {.tint = "e8e0f0"}}, {"RabbitHead", face}, {"mortar", {}}}},
    {"Pet_2", {{"catTail", {.tint = "6a6278"}}, {"belly", {.tint = "6a6278"}}, {"collar", {}}, {"CatHead", face}, {"🔔", {.y = 0.44f, .size = 0.26f}}}},
    {"Pet_3", {{"belly", {.tint = "f0ecf6"}}, {"ElephantHead", {.y = -0.24f, .size = 0.8f}}, {"🪷", {.x = -0.5f, .y = 0.62f, .size = 0.46f}}}},
    {"Pet_4", {{"Crane", {.x = -0.16f, .y = 0.06f, .size = 0.9f}}, {"pineTwig", {}}}},
    {"Pet_5", {{"🎋", {.x = 0.4f, .y = 0.3f, .size = 0.62f}}, {"pandaCoat", {}}, {"🐼", face}}},
    {"Pet_6", {{"lionTail", {.tint = "f0a848"}}, {"belly", {.tint = "f0a848"}}, {"🦁", {.y = -0.24f, .size = 0.78f}}, {"🔔", {.y = 0.48f, .size = 0.3f}}}},
    {"Pet_7", {{"🐉", {}}, {"pearl", {}}}},
    {"Pet_8", {{"NineTails", {.y = -0.02f, .size = 0.96f}}, {"belly", {.tint = "f4843c"}}, {"🦊", {.y = -0.16f, .size = 0.58f}}}},
    {"Pet_9", {{"Peacock", {}}}},

    // Bosses. Those that are painted as a whole are in bosses.cpp.
    {"boss_3105", {{"squat", {.tint = "7a9a4a"}}, {"MoonToadHead", {.y = -0.22f, .size = 0.9f, .tint = "c8dcff"}}, {"maw", {}}, {"🌕", {.y = 0.16f, .size = 0.34f}}}},
    {"boss_3108", {{"QueenSpider", {}}, {"👑", {.y = -0.13f, .size = 0.34f}}}},
    {"boss_3110", {{"🚩", {.x = -0.46f, .y = -0.42f, .size = 0.46f, .turn = -14, .mirrored = true}}, {"🚩", {.x = 0.46f, .y = -0.42f, .size = 0.46f, .turn = 14}}, {"RedScorpion", {.y = 0.06f, .size = 0.94f}}, {"helmet", {}}}},
    {"boss_3112", {{"VioletDragonHead", {.y = -0.08f, .size = 0.98f}}, {"🏮", {.y = 0.56f, .size = 0.42f}}}},

    // What the ground of closed halls spits fire with.
    {"🗿", {{"🦁", {.colourful = 0.12f, .tint = "c4bcb0"}}}},
    {"🙈", {{"Hero_7", {.y = 0.06f}}, {"paws", {}}}},

    // Common monsters.
    {"Skull", {{"blaze", {}}, {"💀", {.y = 0.22f, .size = 0.64f, .tint = "d8f0ff"}}}},
    {"Rat", {{"crouch", {.tint = "a8b4c4"}}, {"RatHead", {.x = 0.2f, .y = -0.04f, .size = 0.72f}}}},
    {"Deer", {{"scut", {}}, {"gallop", {.tint = "c87a48"}}, {"DeerHead", ahead}}},
    {"FrostDeer", {{"scut", {}}, {"gallop", {.tint = "6aa8d8"}}, {"FrostDeerHead", ahead}}},
    {"Ox", {{"burningBack", {.tint = "8a4a3c"}}, {"OxHead", {}}}},
    {"Ape", {{"lean", {.tint = "7a6450"}}, {"ApeHead", {.y = -0.18f, .size = 0.74f}}}},
    {"Boar", {{"ironBack", {.tint = "8a5e4c"}}, {"🐗", {.x = 0.3f, .size = 0.84f}}}},
    {"Toad", {{"squat", {.tint = "a0c43a"}}, {"🐸", face}}},
    // Each has several colours, or a pack would be one mass.
    {"Wolf", {{"brush", {.tint = "52607e"}}, {"gallop", {.tint = "c8a684"}}, {"raggedChest", {}}, {"🐺", ahead}}},
    {"Fox", {{"brush", {.tint = "f4843c"}}, {"gallop", {.tint = "c25c2c"}}, {"raggedChest", {}}, {"WildFoxHead", ahead}}},
};
// clang-format on
}  // namespace

// Only adds names with their painters; nothing is painted until a painter is called.
void figures(Pictures& all) {
    // The painters keep references into the tables, which outlive them because they are at
    // namespace scope. Looping over copies would leave the painters with dangling references.
    for (const Figure& figure : composed)
        all.emplace_back(figure.name, [&figure] {
            // Pet_1 is painted at twice the height of Skull. The parts take their height from the
            // art, so they are as fine as the figure they belong to.
            bool shownLarge = figure.name.starts_with("Pet_") || figure.name.starts_with("boss_");
            Art art(shownLarge ? 2 * fine : fine);
            for (const Part& part : figure.parts) art.layer(drawn(part, art.height()));
            return art;
        });
    for (const Dressed& person : people) {
        // Copied into the painter, unlike the person: this variable is gone after each round of
        // the loop.
        int height = person.name == "OldKeeper" ? fine : 2 * fine;  // he is only seen in a landscape
        all.emplace_back(person.name, [&person, height] { return dressed(person, Mood::calm, height); });
        if (!person.who.starts_with("Hero_")) continue;
        // The other moods are named after the key, not the picture: Hero_1 gives Hero_1_Blink
        // beside Hero_1_Big. The copy is a string because a string_view can't be joined with +.
        std::string who(person.who);
        all.emplace_back(who + "_Blink", [&person] { return dressed(person, Mood::blinking, 2 * fine); });
        // Half as high as the other moods of the hero.
        all.emplace_back(who + "_Hurt", [&person] { return dressed(person, Mood::hurt, fine); });
        all.emplace_back(who + "_Proud", [&person] { return dressed(person, Mood::proud, 2 * fine); });
    }
    all.emplace_back("👆", [] { return hand(fine, true); });
    // Half a turn also swaps left and right, and mirroring swaps them back. The finger stays at x
    // -0.1 while its tip goes from y -0.68 to 0.68.
    all.emplace_back("👇", [] { return Art(fine).picture(hand(fine, true), {.turn = 180, .mirrored = true}); });
    // Without the pointing finger, fist and sleeve fill only y -0.2 to 0.86. Enlarged 1.5 times
    // and moved up by 0.45 they reach from -0.75 to 0.84, nearly centred.
    all.emplace_back("💪",
                     [] { return Art(fine).picture(hand(large, false), {.x = -0.03f, .y = -0.45f, .size = 1.5f}); });
}
