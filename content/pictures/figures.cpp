// Figures that are composed: people with their clothes, animals that sit upright, bosses with their regalia. They look
// to the right: a fight mirrors them when they walk to the left.
#include "content/pictures/people.hpp"
#include "content/pictures/pictures.hpp"

using namespace materials;

namespace {
struct Part {
    std::string_view what;  // a thing, or a function below by name; its colour is the tint
    Put how;
};
struct Figure {
    std::string_view name;
    std::vector<Part> parts;  // the farthest first
};

constexpr Put face{.y = -0.28f, .size = 0.7f};  // a head on a body

// An animal that sits upright, as heroes stand.
Art belly(Tone fur, int height) {
    Tone light = mix(fur, white, 0.55f), dark = mix(fur, bark, 0.45f);
    Art art(height);
    return art.paint(pair(disc(0.11f, 0.17f), 0.33f, 0.42f, -25), shaded(fur, dark, 0.2f, 0.8f))
        .layer(art.empty()
                   .paint(moved(disc(0.37f, 0.4f), 0, 0.48f), shaded(fur, dark, 0.2f, 1.1f))
                   .paint(moved(disc(0.22f, 0.28f), 0.03f, 0.5f), light))
        .layer(art.empty().paint(pair(disc(0.17f, 0.1f), 0.24f, 0.8f), shaded(light, fur, 0.7f, 1)));
}

Art brush(Tone fur, int height) {  // of a fox or a wolf
    Shape tail = either(curve({-0.14f, 0.74f}, {-0.7f, 0.86f}, {-0.66f, 0.44f}, 0.08f, 0.18f),
                        curve({-0.66f, 0.44f}, {-0.66f, 0.24f}, {-0.5f, 0.1f}, 0.18f, 0.01f));
    return Art(height)
        .paint(tail, shaded(fur, mix(fur, bark, 0.45f), 0.2f, 0.9f))
        .paint(both(tail, moved(disc(0.26f), -0.52f, 0.14f)), mix(fur, white, 0.7f));
}
Art thinTail(Tone fur, int height) {  // of a cat
    return Art(height).paint(either(curve({-0.1f, 0.76f}, {-0.84f, 0.86f}, {-0.68f, 0.42f}, 0.08f, 0.07f),
                                    curve({-0.68f, 0.42f}, {-0.58f, 0.16f}, {-0.78f, 0.12f}, 0.07f, 0.06f)),
                             shaded(fur, mix(fur, bark, 0.45f), 0, 0.9f));
}
Art tuftedTail(Tone fur, int height) {  // of a lion
    Art art = thinTail(fur, height);
    return art.layer(art.empty().paint(either(curve({-0.66f, 0.34f}, {-0.86f, 0.2f}, {-0.62f, -0.04f}, 0.14f, 0),
                                              curve({-0.66f, 0.34f}, {-0.6f, 0.16f}, {-0.46f, 0.1f}, 0.12f, 0)),
                                       shaded("ffa040", "b8481c", 0, 0.5f)));
}
Art bareTail(int height) {  // of a rat
    return Art(height).paint(either(curve({-0.1f, 0.76f}, {-0.9f, 0.92f}, {-0.7f, 0.44f}, 0.08f, 0.055f),
                                    curve({-0.7f, 0.44f}, {-0.6f, 0.2f}, {-0.8f, 0.16f}, 0.055f, 0.03f)),
                             shaded("f8b0b0", "c87080", 0.1f, 0.9f));
}
Art whiteTail(int height) {  // of a deer
    return Art(height).paint(moved(disc(0.2f, 0.15f), -0.46f, 0.52f, 35), shaded("ffffff", "e0d0c8", 0.4f, 0.7f));
}
Art helmet(int height) {  // of a general with a broad head
    Shape dome = both(moved(disc(0.39f, 0.4f), 0, 0.36f), moved(box(1, 1, 0), 0, -0.86f));
    Art art(height);
    art.paint(pair(polygon({0.3f, 0.02f, 0.5f, -0.14f, 0.46f, 0.04f, 0.54f, 0.12f, 0.36f, 0.16f})),
              shaded(gold, -0.1f, 0.16f));
    return art.layer(art.empty()
                         .paint(dome, shaded(gold, -0.04f, 0.16f))
                         .paint(moved(disc(0.06f, 0.07f), 0, 0.05f), shaded(lacquer, 0, 0.12f)));
}
Art collar(int height) {
    return Art(height).paint(curve({-0.34f, 0.14f}, {0, 0.46f}, {0.34f, 0.14f}, 0.05f), shaded(lacquer, 0.1f, 0.4f));
}
Art pearl(int height) {  // without its stand
    return Art(height).picture(Art(height).emoji("🔮").cut(moved(disc(0.61f), 0, -0.12f)),
                               {.x = -0.6f, .y = -0.12f, .size = 0.36f});
}
Art ruff(int height) {
    return Art(height).paint(
        either(pair(disc(0.14f), 0.4f, 0.26f), pair(disc(0.14f), 0.3f, 0.42f), pair(disc(0.14f), 0.14f, 0.52f)),
        shaded("ffffff", "b8d0f0", 0.1f, 0.66f));
}
Art maw(int height) {  // wide enough for the moon
    Shape mouth = moved(disc(0.54f, 0.33f), 0, 0.13f);
    return Art(height)
        .paint(mouth, shaded("4a0c1c", "a82438", -0.2f, 0.46f))
        .paint(both(mouth, moved(disc(0.4f, 0.2f), 0, 0.46f)), "f0707c");
}

// What has no emoji, or none of this world.
Art staff(int height) {
    Art art(height);
    art.paint(line({-0.7f, 0.7f}, {0.7f, -0.7f}, 0.075f), shaded(lacquer));
    for (float end : {-0.8f, 0.8f}) {
        art.paint(line({end, -end}, {end * 0.74f, -end * 0.74f}, 0.1f), shaded(gold, -0.1f - end, 0.3f - end));
        for (float at : {0.78f, 0.88f})  // grooves
            art.paint(line({end * at - 0.06f, -end * at - 0.06f}, {end * at + 0.06f, -end * at + 0.06f}, 0.014f),
                      "a8641c");
    }
    return art;
}
Art sword(int height) {  // worn at the back, its point upwards
    Shape blade = polygon({0.3f, 0.36f, 0.68f, -0.46f, 0.82f, -0.62f, 0.82f, -0.4f, 0.46f, 0.42f});
    return Art(height)
        .paint(blade, shaded(steel, -0.7f, 0.5f))
        .paint(both(blade, polygon({0.38f, 0.42f, 0.82f, -0.62f, 1, 0})), "8098b890")
        .paint(line({0.24f, 0.34f}, {0.52f, 0.47f}, 0.05f), shaded(gold, 0.3f, 0.5f));
}
Art bow(int height) {
    return Art(height)
        .paint(line({0.2f, -0.1f}, {0.84f, 0.62f}, 0.012f), "f4ecd8")
        .paint(curve({0.2f, -0.1f}, {0.9f, -0.22f}, {0.84f, 0.62f}, 0.05f), shaded("e0a060", "7a4420", -0.2f, 0.6f))
        .paint(line({0.62f, 0.02f}, {0.72f, 0.16f}, 0.06f), "c02a20");
}

Art mortar(int height) {  // of jade, in which the moon's rabbit pounds its medicine
    Paint jadeGreen = shaded("e8fff0", "3aa878", 0, 0.9f);
    Shape bowl = polygon(
        {0.3f, 0.42f, 0.82f, 0.42f, 0.74f, 0.7f, 0.64f, 0.76f, 0.7f, 0.86f, 0.42f, 0.86f, 0.48f, 0.76f, 0.38f, 0.7f});
    return Art(height)
        .paint(either(line({0.54f, 0.5f}, {0.68f, 0}, 0.045f), line({0.67f, 0.04f}, {0.7f, -0.06f}, 0.09f)),
               shaded(wood, -0.1f, 0.5f))
        .layer(Art(height).paint(bowl, jadeGreen).paint(both(bowl, moved(box(1, 0.03f, 0), 0, 0.5f)), "ffd060"));
}

Art paws(int height) {  // over the eyes
    Art art(height);
    for (float side : {-1.0f, 1.0f})
        art.layer(art.empty().paint(either(line({side * 0.7f, 0.8f}, {side * 0.3f, 0.36f}, 0.13f),
                                           moved(disc(0.22f, 0.19f), side * 0.23f, 0.26f)),
                                    shaded("f4b088", "c87a50", 0, 0.9f)));
    return art;
}
Art blaze(int height) {  // of spirits, wide enough to be seen behind a head
    Shape tongues = either(curve({0, 0.3f}, {0.24f, -0.4f}, {-0.04f, -0.88f}, 0.42f, 0),
                           curve({-0.2f, 0.44f}, {-0.6f, 0.1f}, {-0.4f, -0.62f}, 0.34f, 0),
                           curve({0.2f, 0.44f}, {0.66f, 0.1f}, {0.5f, -0.56f}, 0.34f, 0),
                           curve({-0.3f, 0.54f}, {-0.76f, 0.36f}, {-0.78f, -0.1f}, 0.26f, 0),
                           curve({0.3f, 0.54f}, {0.74f, 0.4f}, {0.82f, -0.06f}, 0.26f, 0));
    Art art(height);
    for (auto [size, tone] : {std::pair<float, Tone>{1, "148a6a"}, {0.82f, "3ad88a"}, {0.62f, "d8ffb0"}})
        art.paint(moved(tongues, 0, 0.36f * (1 - size), 0, size), tone);
    return art;
}
Art hand(int height, bool points) {  // from a red sleeve
    Tone skin = "f6c490";
    Paint lit = shaded(mix(skin, white, 0.25f), mix(skin, bark, 0.2f), -0.8f, 0.5f);
    Art art(height);
    if (points) art.paint(line({-0.1f, 0.1f}, {-0.1f, -0.68f}, 0.14f), lit);
    art.layer(art.empty().paint(moved(box(0.42f, 0.34f, 0.16f), 0.04f, 0.14f), lit));
    for (float x : {0.41f, 0.25f, 0.08f, -0.1f})  // bent fingers
        if (!points || x > 0) art.layer(art.empty().paint(line({x, -0.16f}, {x, 0.06f}, 0.1f), lit), 0.035f);
    art.layer(art.empty().paint(line({-0.36f, 0.02f}, {-0.02f, 0.2f}, 0.11f, 0.1f), lit), 0.035f);
    return art.layer(art.empty()
                         .paint(polygon({-0.3f, 0.5f, 0.38f, 0.5f, 0.5f, 0.86f, -0.42f, 0.86f}),
                                shaded("ff6a4a", "a82420", 0.5f, 0.9f))
                         .paint(moved(box(0.4f, 0.08f, 0.05f), 0.04f, 0.48f), shaded(gold, 0.4f, 0.56f)));
}

Art drawn(const Part& part, int height) {
    constexpr struct {
        std::string_view what;
        Art (*paint)(int height);
    } own[] = {{"staff", staff}, {"sword", sword},   {"bow", bow},           {"mortar", mortar},
               {"paws", paws},   {"blaze", blaze},   {"bareTail", bareTail}, {"whiteTail", whiteTail},
               {"ruff", ruff},   {"collar", collar}, {"helmet", helmet},     {"pearl", pearl},
               {"maw", maw}};
    for (auto& [what, paint] : own)
        if (part.what == what) return paint(height);
    if (part.what == "belly") return belly(part.how.tint, height);
    if (part.what == "brush") return brush(part.how.tint, height);
    if (part.what == "thinTail") return thinTail(part.how.tint, height);
    if (part.what == "tuftedTail") return tuftedTail(part.how.tint, height);
    return Art(height).emoji(part.what, part.how);
}

// A person with what belongs to him. What is held lies in front, the rest behind.
struct Dressed {
    std::string_view name, who;
    std::vector<Part> behind, held;
};
Art dressed(const Dressed& person, Mood mood, int height) {
    Art art(height);
    for (const Part& part : person.behind) art.layer(drawn(part, height));
    dress(art, person.who);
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
    {"Child_Big", "Child", {}, {{"🪁", {.x = 0.56f, .y = 0.34f, .size = 0.46f}}}},
    {"Hunter_Big", "Hunter", {{"bow", {}}}, {}},
    {"Monk_Big", "Monk", {}, {{"📿", {.x = 0.6f, .y = 0.5f, .size = 0.38f}}}},
};

const Figure composed[] = {
    // Pets.
    {"Pet_1", {{"🌕", {.x = -0.26f, .y = -0.24f, .size = 0.74f}}, {"belly", {.tint = "e8e0f0"}}, {"RabbitHead", face}, {"mortar", {}}}},
    {"Pet_2", {{"thinTail", {.tint = "6a6278"}}, {"belly", {.tint = "6a6278"}}, {"collar", {}}, {"CatHead", face}, {"🔔", {.y = 0.44f, .size = 0.26f}}}},
    {"Pet_3", {{"belly", {.tint = "d0c8d8"}}, {"ElephantHead", {.y = -0.24f, .size = 0.8f}}, {"🪷", {.x = -0.5f, .y = 0.62f, .size = 0.46f}}}},
    {"Pet_4", {{"Crane", {.x = -0.16f, .y = 0.06f, .size = 0.9f}}, {"🌿", {.x = 0.68f, .y = -0.6f, .size = 0.36f}}}},
    {"Pet_5", {{"🎋", {.x = 0.42f, .y = 0.3f, .size = 0.62f}}, {"belly", {.tint = "5a5660"}}, {"🐼", face}}},
    {"Pet_6", {{"tuftedTail", {.tint = "f0a848"}}, {"belly", {.tint = "f0a848"}}, {"🦁", {.y = -0.24f, .size = 0.78f}}, {"🔔", {.y = 0.48f, .size = 0.3f}}}},
    {"Pet_7", {{"🐉", {}}, {"pearl", {}}}},
    {"Pet_8", {{"NineTails", {.y = -0.02f, .size = 0.96f}}, {"belly", {.tint = "f4843c"}}, {"🦊", {.y = -0.16f, .size = 0.58f}}}},
    {"Pet_9", {{"Peacock", {}}}},

    // Bosses. Those that are painted as a whole are in bosses.cpp.
    {"boss_3105", {{"belly", {.tint = "7a9a4a"}}, {"MoonToadHead", {.y = -0.22f, .size = 0.9f, .tint = "c8dcff"}}, {"maw", {}}, {"🌕", {.y = 0.16f, .size = 0.34f}}}},
    {"boss_3108", {{"QueenSpider", {}}, {"👑", {.y = -0.13f, .size = 0.34f}}}},
    {"boss_3110", {{"🚩", {.x = -0.46f, .y = -0.42f, .size = 0.46f, .turn = -14, .mirrored = true}}, {"🚩", {.x = 0.46f, .y = -0.42f, .size = 0.46f, .turn = 14}}, {"RedScorpion", {.y = 0.06f, .size = 0.94f}}, {"helmet", {}}}},
    {"boss_3111", {{"whiteTail", {}}, {"belly", {.tint = "6aa8d8"}}, {"ruff", {}}, {"FrostDeerHead", {.y = -0.16f, .size = 0.82f}}}},
    {"boss_3112", {{"VioletDragonHead", {.y = -0.08f, .size = 0.98f}}, {"🏮", {.y = 0.56f, .size = 0.42f}}}},

    // What the ground of closed halls spits fire with.
    {"🗿", {{"🦁", {.colourful = 0.12f, .tint = "c4bcb0"}}}},
    {"🙈", {{"Hero_7", {.y = 0.06f}}, {"paws", {}}}},

    // Common monsters.
    {"Skull", {{"blaze", {}}, {"💀", {.y = 0.22f, .size = 0.64f, .tint = "d8f0ff"}}}},
    {"Rat", {{"bareTail", {}}, {"belly", {.tint = "a8b4c4"}}, {"RatHead", face}}},
    {"Deer", {{"whiteTail", {}}, {"belly", {.tint = "c87a48"}}, {"DeerHead", {.y = -0.17f, .size = 0.78f}}}},
    {"FrostDeer", {{"whiteTail", {}}, {"belly", {.tint = "6aa8d8"}}, {"FrostDeerHead", {.y = -0.17f, .size = 0.78f}}}},
    {"Ox", {{"belly", {.tint = "9a6e66"}}, {"OxHead", {.y = -0.24f, .size = 0.78f}}}},
    {"Ape", {{"belly", {.tint = "7a6450"}}, {"ApeHead", {.y = -0.26f, .size = 0.74f}}}},
    {"Boar", {{"belly", {.tint = "96705e"}}, {"🐗", {.y = -0.24f, .size = 0.76f}}}},
    {"Toad", {{"belly", {.tint = "a0c43a"}}, {"🐸", face}}},
    {"Wolf", {{"brush", {.tint = "98a4b8"}}, {"belly", {.tint = "98a4b8"}}, {"🐺", face}}},
    {"Fox", {{"brush", {.tint = "f4843c"}}, {"belly", {.tint = "f4843c"}}, {"🦊", face}}},
};
// clang-format on
}  // namespace

void figures(Pictures& all) {
    for (const Figure& figure : composed)
        all.emplace_back(figure.name, [&figure] {
            bool shownLarge = figure.name.starts_with("Pet_") || figure.name.starts_with("boss_");
            Art art(shownLarge ? 2 * fine : fine);
            for (const Part& part : figure.parts) art.layer(drawn(part, art.height()));
            return art;
        });
    for (const Dressed& person : people) {
        int height = person.name == "OldKeeper" ? fine : 2 * fine;  // he is only seen in a landscape
        all.emplace_back(person.name, [&person, height] { return dressed(person, Mood::calm, height); });
        if (!person.who.starts_with("Hero_")) continue;
        std::string who(person.who);
        all.emplace_back(who + "_Blink", [&person] { return dressed(person, Mood::blinking, 2 * fine); });
        all.emplace_back(who + "_Hurt", [&person] { return dressed(person, Mood::hurt, fine); });
        all.emplace_back(who + "_Proud", [&person] { return dressed(person, Mood::proud, 2 * fine); });
    }
    all.emplace_back("👆", [] { return hand(fine, true); });
    all.emplace_back("👇", [] { return Art(fine).picture(hand(fine, true), {.turn = 180, .mirrored = true}); });
    all.emplace_back("💪",
                     [] { return Art(fine).picture(hand(large, false), {.x = -0.03f, .y = -0.45f, .size = 1.5f}); });
    all.emplace_back("GoldenStaff", [] { return staff(fine); });
}
