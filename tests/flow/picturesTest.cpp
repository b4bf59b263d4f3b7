// A name with a typing error shows a question mark, and nobody may come by for a long time.
#include <gtest/gtest.h>

#include <filesystem>

#include "battle/templates.hpp"
#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/files.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/ui/template.hpp"
#include "tests/folder.hpp"

namespace {
// Walks any value by the description of its type. Members are found by their offset and bring
// their own name, while the elements of a list keep the name of the list's column, so a list of
// texts under "icon" counts as pictures too.
void seePictures(const Type& type, const void* value, std::string_view column) {
    constexpr std::string_view pictures[] = {"icon", "img", "imgBig", "speakerRes", "backgroundRes"};
    if (type.members)
        for (const Field& field : *type.members)
            seePictures(*field.type, static_cast<const char*>(value) + field.offset, field.name);
    else if (type.each)
        eachElement(type, value, [&](auto, auto element) { seePictures(*type.element, element, column); });
    else if (type.kind == Kind::text && contains(pictures, column))
        pictureOf(*static_cast<const Text*>(value));
}
}  // namespace

TEST(Pictures, AllThatAreNamedAreThere) {
    // A new name gets the next id, so the ids between this one and "none after it" are the names
    // asked for in this test. The two made-up names have no picture and stay outside the range.
    uint16_t first = pictureOf("none before it").id + 1;
    loadTemplates(readFile(GetStreamingPath() + "battle.txt").value());
    for (auto& file : std::filesystem::directory_iterator(GetStreamingPath() + "ui"))
        if (file.path().extension() == ".ui") {
            std::string name = file.path().stem().string();
            Obj window = makeWindow(name);
            if (auto sample = readFile(projectFolder() + "tests/looks/" + name + ".ui"))
                EXPECT_EQ(build(name, *sample, window), Faults()) << "the sample of what it shows";
            window.destroy();
        }
    loadDesignTables();
    seePictures(typeOf<GameConfigData>, &config(), "");
    // The walk above meets img itself, but not the names made by adding a mood to it.
    for (const sm_hero& hero : config().hero)
        for (auto mood : {"_Blink", "_Hurt", "_Proud"}) pictureOf(join(hero.img, mood));
    for (uint16_t id = first, last = pictureOf("none after it").id; id < last; id++)
        EXPECT_TRUE(isThere({id})) << nameOf(Picture{id});
}
