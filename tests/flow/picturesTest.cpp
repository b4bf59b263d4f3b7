// A name with a typing error shows a question mark, and nobody may come by for a long time.
#include <gtest/gtest.h>

#include <filesystem>

#include "battle/templates.hpp"
#include "config/store/msgpack.hpp"
#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/template.hpp"

TEST(Pictures, AllThatAreNamedAreThere) {
    uint16_t first = pictureOf("none before it").id + 1;
    loadTemplates(readFile(GetStreamingPath() + "battle.txt").value());
    for (auto& file : std::filesystem::directory_iterator(GetStreamingPath() + "ui"))
        if (file.path().extension() == ".ui") makeWindow(file.path().stem().string()).destroy();
    loadDesignTables();
    for (const Field& table : gameConfig) {
        const Members* columns = table.type->element ? table.type->element->members : nullptr;
        if (!columns) continue;
        auto rows = reinterpret_cast<const char*>(&config()) + table.offset;
        eachElement(*table.type, rows, [&](const void*, const void* row) {
            for (const Field& column : *columns)
                if (column.name == "icon" || column.name.starts_with("img"))
                    pictureOf(*reinterpret_cast<const Text*>(static_cast<const char*>(row) + column.offset));
        });
    }
    for (uint16_t id = first, last = pictureOf("none after it").id; id < last; id++)
        EXPECT_TRUE(isThere({id})) << nameOf(Picture{id});
}
