#include "engine/core/files.hpp"

#include <SDL_filesystem.h>
#include <SDL_rwops.h>
#include <SDL_stdinc.h>
#include <SDL_thread.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <filesystem>

#include "engine/core/log.hpp"

namespace fs = std::filesystem;

namespace {
std::string take(char* path, std::string fallback) {
    if (path) fallback = path;
    SDL_free(path);
    return fallback;
}
std::string& packed() {
    static std::string folder = GetDataPath() + "data/";
    return folder;
}
std::string& userData() {
    static std::string folder = [] {
        // Only an absolute path counts, or saves would lie where the game was started.
        if (const char* home = std::getenv("XDG_DATA_HOME"); home && *home != '/') unsetenv("XDG_DATA_HOME");
        // Without this folder nothing can be written; code that must save something reports that.
        return take(SDL_GetPrefPath("", "game"), "/dev/null/");
    }();
    return folder;
}
}  // namespace

std::string GetDataPath() { return take(SDL_GetBasePath(), ""); }
const std::string& GetStreamingPath() { return packed(); }
const std::string& GetUserDataPath() { return userData(); }
std::string renewedFile(std::string_view name) { return join(userData(), "Res/", name); }
std::string packedFile(std::string_view name) {
    std::string file = packed() + std::string(name), copy = renewedFile(name);
    std::error_code none, unknown;
    auto renewed = fs::last_write_time(copy, none), made = fs::last_write_time(file, unknown);
    return !none && (unknown || renewed > made) ? copy : file;  // a newer program brings newer files
}
void useFolders(std::string packedFolder, std::string userFolder) {
    packed() = std::move(packedFolder);
    userData() = std::move(userFolder);
}

static std::error_code lastFault() { return {errno, std::generic_category()}; }

std::optional<std::string> readFile(const std::string& path, std::error_code* fault) {
    // SDL frees its thread-local data only in threads that it started itself.
    thread_local struct Tidy {
        ~Tidy() { SDL_TLSCleanup(); }
    } tidy;
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");  // also finds what lies inside a phone's package
    std::error_code why = file ? std::error_code() : lastFault();
    std::string text;
    if (file) {
        SDL_ClearError();
        char part[1 << 16];
        while (size_t size = SDL_RWread(file, part, 1, sizeof part)) text.append(part, size);
        // A failing disk gives nothing either, but that isn't the end of the file.
        if (*SDL_GetError()) why = std::make_error_code(std::errc::io_error);
        SDL_RWclose(file);
    }
    if (fault) *fault = why;
    return why ? std::nullopt : std::optional(std::move(text));
}

std::string_view mappedFile(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    off_t size = file < 0 ? 0 : lseek(file, 0, SEEK_END);
    void* bytes = size > 0 ? mmap(nullptr, size_t(size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    if (file >= 0) close(file);
    if (bytes != MAP_FAILED) return {static_cast<const char*>(bytes), size_t(size)};
    static std::deque<std::string> read;  // inside a phone's package
    return read.emplace_back(readFile(path).value_or(""));
}

bool writeFile(const std::string& path, std::string_view bytes, bool toDisk) {
    // At the limit for file sizes only the write fails, instead of this signal ending the program.
    [[maybe_unused]] static const auto before = std::signal(SIGXFSZ, SIG_IGN);
    std::error_code fault;
    fs::create_directories(fs::path(path).parent_path(), fault);
    // What is no file, such as a device or a pipe, is written in place: a new file would take its name away.
    fs::file_status there = fs::status(path, fault);
    bool replaces = !fs::exists(there) || fs::is_regular_file(there);
    std::string fresh = replaces ? path + ".new" : path;
    fault.clear();  // a folder that is missing now makes the next step fail
    std::FILE* file = std::fopen(fresh.c_str(), "wb");
    bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size() && !std::fflush(file) &&
                   (!toDisk || !fsync(fileno(file)));
    if (!written) fault = lastFault();
    if (file && std::fclose(file) && !fault) fault = lastFault();
    if (!fault && replaces) fs::rename(fresh, path, fault);
    if (!fault) return true;
    logError("can't write ", path, ": ", fault.message());
    if (replaces) deleteFile(fresh);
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

FileLock::FileLock(const std::string& path) {
    std::error_code fault;
    fs::create_directories(fs::path(path).parent_path(), fault);
    file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file >= 0 && !flock(file, LOCK_EX | LOCK_NB)) return;
    fault = lastFault();
    if (file >= 0) close(file);
    throw std::system_error(fault, path);
}
FileLock::~FileLock() { close(file); }
