#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

// Folders end with "/".
const std::string& GetStreamingPath();                      // what was packed with the game, read only
std::string GetDataPath();                                  // where the program lies
const std::string& GetUserDataPath();                       // what it writes on this device
std::string renewedFile(std::string_view name);             // where a later copy of a packed file is kept
std::string packedFile(std::string_view name);              // the packed one, or that copy when it is newer
void useFolders(std::string packed, std::string userData);  // for tests

// None when it isn't there or can't be read: then `fault`, if given, says why.
std::optional<std::string> readFile(const std::string& path, std::error_code* fault = nullptr);
// For as long as the program runs, and read only where it is looked at. So nobody may write into it; writeFile replaces
// it. Empty when it isn't there.
std::string_view mappedFile(const std::string& path);
// Writes a new file and puts it in the old one's place, so that there is always a whole one. Makes missing folders.
// A failure is logged and changes nothing. With `toDisk` it waits until a power cut can't spoil the file any more,
// which is too long for a frame.
bool writeFile(const std::string& path, std::string_view bytes, bool toDisk = false);
bool fileExists(const std::string& path);
void deleteFile(const std::string& path);

// Keeps other programs away from what the file stands for. It is free again however this one ends.
class FileLock {
public:
    explicit FileLock(const std::string& path);  // throws system_error: operation_would_block when another one has it
    FileLock(const FileLock&) = delete;
    ~FileLock();

private:
    int file;
};
