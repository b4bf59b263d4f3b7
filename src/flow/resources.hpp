#pragma once
// Newer versions of packed files: what is fetched here is used instead of the packed one (packedFile).
#include <functional>
#include <string>

#include "engine/scene/routine.hpp"

namespace ResourceHelper {
// The server's folder for the channel that the game came from, and the address that knows of newer programs.
std::string_view GetPlatStr();
std::string CheckDllUrl(std::string_view clientVer, std::string_view plat);

// Fetches a file from the content server, and fails when a minute passes without progress. `progress` is called in
// every frame with the part that has arrived, from 0 to 1.
Answer<> download(std::string name, std::function<void(float part)> progress);
// The bytes of a file. A missing one is fetched when the player agrees.
Answer<std::string> LoadArchive(std::string name);
}  // namespace ResourceHelper

// At the first start, fetches all files that the packed list names. Arrives when the game can go on.
Answer<> renewFiles();
