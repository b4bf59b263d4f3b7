#pragma once
// Packed files that the makers have renewed since: what is fetched here wins over the packed one (packedFile).
#include <functional>
#include <string>

#include "engine/scene/routine.hpp"

namespace ResourceHelper {
// The makers' folder for the channel that the game came from, and where they tell of a newer program.
std::string_view GetPlatStr();
std::string CheckDllUrl(std::string_view clientVer, std::string_view plat);

// Fetches one from the content server, and fails when a minute passes without progress. `progress` hears the part that
// is there, from 0 to 1, in every frame.
Answer<> ReDownLoad(std::string name, std::function<void(float part)> progress);
// The bytes of a file. A missing one is fetched when the player agrees.
Answer<std::string> LoadArchive(std::string name);
}  // namespace ResourceHelper

// At the first start it fetches all that the packed list names. Arrives when the game can go on.
Answer<> renewFiles();
