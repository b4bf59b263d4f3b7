#include <gtest/gtest.h>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "tests/folder.hpp"

TEST(Files, AreReplacedWholeOrNotAtAll) {
    OwnFolder own;
    std::string path = own.path + "deep/er/file", bytes("a\0b", 3);
    EXPECT_FALSE(readFile(path));
    EXPECT_TRUE(writeFile(path, "first") && writeFile(path, bytes));
    EXPECT_EQ(readFile(path), bytes);
    EXPECT_TRUE(writeFile(own.path + "empty", ""));
    EXPECT_EQ(readFile(own.path + "empty"), "");

    std::string logged;
    redirectLog([&](Level, std::string_view line) { logged = line; });
    std::filesystem::create_directories(own.path + "taken/by");
    EXPECT_FALSE(writeFile(own.path + "taken", "a folder stands there"));
    redirectLog({});
    EXPECT_TRUE(logged.starts_with("can't write "));
    EXPECT_FALSE(fileExists(own.path + "taken") || fileExists(own.path + "taken.new"));
    EXPECT_FALSE(readFile(own.path + "taken"));

    deleteFile(path);
    deleteFile(path);
    EXPECT_FALSE(fileExists(path));
}
