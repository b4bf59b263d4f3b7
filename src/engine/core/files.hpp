#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <system_error>

// Folders end with "/".
const std::string& GetStreamingPath();                      // what was packed with the game, read only
std::string GetDataPath();                                  // where the program lies
const std::string& GetUserDataPath();                       // what the game writes on this device
std::string renewedFile(std::string_view name);             // where a later copy of a packed file is kept
std::string packedFile(std::string_view name);              // the packed file, or that copy when it is newer
void useFolders(std::string packed, std::string userData);  // for tests and --headless

// None when the file is missing or can't be read: then `fault`, if given, says why.
std::optional<std::string> readFile(const std::string& path, std::error_code* fault = nullptr);
// Maps the file into memory until the program ends; the disk is read only for the parts that are used. So never write
// into such a file: replace it, as writeFile does. Empty when it is missing.
std::string_view mappedFile(const std::string& path);
// Writes a new file and renames it over the old one, so that there is always a whole one. Makes missing folders.
// A failure is logged and changes nothing. Devices and pipes are written in place. With `toDisk` it waits for the disk,
// so that a power cut leaves the old file or the new one, but no broken one. That takes too long for a frame.
bool writeFile(const std::string& path, std::string_view bytes, bool toDisk = false);
bool fileExists(const std::string& path);
void deleteFile(const std::string& path);

// Keeps other programs away from what the file stands for. The lock is free again however this program ends.
class FileLock {
public:
    explicit FileLock(const std::string& path);  // throws system_error: operation_would_block when it is taken
    FileLock(const FileLock&) = delete;
    ~FileLock();

private:
    int file;
};
