#include "engine/core/files.hpp"

#include <SDL_filesystem.h>
#include <SDL_rwops.h>
#include <SDL_stdinc.h>
#include <SDL_thread.h>

#include <filesystem>
#include <fstream>

#include "engine/core/log.hpp"

namespace fs = std::filesystem;

namespace {
std::string take(char* path, std::string fallback) {
    if (path) fallback = path;
    SDL_free(path);
    return fallback;
}
std::string& packed() {
    static std::string folder = take(SDL_GetBasePath(), "") + "data/";
    return folder;
}
std::string& userData() {
    static std::string folder = take(SDL_GetPrefPath("", "game"), "./");
    return folder;
}
}  // namespace

const std::string& GetStreamingPath() { return packed(); }
const std::string& GetUserDataPath() { return userData(); }
void useFolders(std::string packedFolder, std::string userFolder) {
    packed() = std::move(packedFolder);
    userData() = std::move(userFolder);
}

std::optional<std::string> readFile(const std::string& path) {
    std::error_code fault;
    if (fs::is_directory(path, fault)) return {};
    // What SDL keeps for each thread is freed only for its own threads.
    thread_local struct Tidy {
        ~Tidy() { SDL_TLSCleanup(); }
    } tidy;
    size_t size = 0;
    void* bytes = SDL_LoadFile(path.c_str(), &size);  // also finds what lies inside a phone's package
    if (!bytes) return {};
    std::string text(static_cast<char*>(bytes), size);
    SDL_free(bytes);
    return text;
}

bool writeFile(const std::string& path, std::string_view bytes) {
    std::error_code fault;
    std::string fresh = path + ".new";
    fs::create_directories(fs::path(path).parent_path(), fault);
    std::ofstream file(fresh, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    file.close();
    if (file) fs::rename(fresh, path, fault);
    if (file && !fault) return true;
    logError("can't write ", path, fault ? ": " + fault.message() : "");
    deleteFile(fresh);
    return false;
}

bool fileExists(const std::string& path) {
    std::error_code fault;
    return fs::is_regular_file(path, fault);
}
void deleteFile(const std::string& path) {
    std::error_code fault;
    fs::remove(path, fault);
}
