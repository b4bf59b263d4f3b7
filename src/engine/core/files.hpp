#pragma once
#include <optional>
#include <string>
#include <string_view>

// Folders end with "/".
const std::string& GetStreamingPath();                      // what was packed with the game, read only
const std::string& GetUserDataPath();                       // what it writes on this device
void useFolders(std::string packed, std::string userData);  // for tests

std::optional<std::string> readFile(const std::string& path);  // none when it isn't there or can't be read
// Writes a new file and puts it in the old one's place, so that there is always a whole one. Makes missing folders.
// A failure is logged and changes nothing.
bool writeFile(const std::string& path, std::string_view bytes);
bool fileExists(const std::string& path);
void deleteFile(const std::string& path);
