#pragma once
// Folders of tests.
#include <filesystem>

#include "engine/core/files.hpp"

// Where the sources are: programs of tests lie in build/<preset>.
inline std::string projectFolder() { return GetDataPath() + "../../"; }

// An empty user-data folder for one test; programs of tests run side by side.
struct OwnFolder {
    OwnFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "game.XXXXXX").string();
        path = std::string(mkdtemp(name.data())) + "/";
        useFolders(packedBefore, path);
    }
    ~OwnFolder() {
        useFolders(packedBefore, before);
        std::filesystem::remove_all(path);
    }
    std::string before = GetUserDataPath(), packedBefore = GetStreamingPath(), path;
};
