#include "server/saves.hpp"

#include <chrono>
#include <filesystem>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"

namespace fs = std::filesystem;

namespace {
// The version in each record's file. Raise it when an older program would lose something that new records hold.
constexpr int newestForm = 3;
struct Stamp {
    RECORD(Stamp);
    FIELD(int, form);
};

constexpr const char* cannotWrite = "存档失败，请检查磁盘空间";

std::string copyOf(const std::string& file) { return file + ".yesterday"; }

bool isOld(const std::string& copy) {
    std::error_code none;
    auto written = fs::last_write_time(copy, none);
    return none || std::chrono::abs(fs::file_time_type::clock::now() - written) > std::chrono::days(1);
}

// Returns false if there is no such file, or a broken one.
bool read(const std::string& file, const Type& type, void* into, std::optional<std::string>& text) {
    std::error_code fault;
    text = readFile(file, &fault);
    if (!text && fault != std::errc::no_such_file_or_directory) {
        logError("can't read ", file, ": ", fault.message());
        throw SaveFault(ErrCode::err_db, "存档无法读取，请检查文件权限后重试：" + file);
    }
    if (!text) return false;
    type.reset(into);
    try {
        if (trim(*text) == "null") throw BadData("it holds nothing");
        // Only a record's file has a version: a table of records has no place for it.
        if (type.kind == Kind::record && fromJson<Stamp>(*text).form > newestForm)
            throw SaveFault(ErrCode::clientversionlow_err, "存档来自更新的版本，请更新游戏后再试");
        readJson(*text, type, into);
        return true;
    } catch (const BadData& fault) { logError(file, ": ", fault.what()); }
    return false;
}
}  // namespace

Save readSave(const std::string& file, const Type& type, void* into) {
    std::optional<std::string> text, copy;
    if (read(file, type, into, text)) return Save::whole;
    if (text && !writeFile(file + ".broken", *text)) throw SaveFault(ErrCode::err_db, cannotWrite);
    if (read(copyOf(file), type, into, copy)) return Save::yesterdays;
    if (!text && !copy) return Save::none;
    throw SaveFault(ErrCode::err_db, "存档已损坏，无法读取：" + file);
}

void writeSave(const std::string& file, const Type& type, const void* record) {
    std::string text;
    writeJson(text, type, record);
    if (type.kind == Kind::record) text.replace(0, 1, join("{\"form\":", newestForm, ','));
    if (!writeFile(file, text, true)) throw SaveFault(ErrCode::err_db, cannotWrite);
    if (isOld(copyOf(file))) writeFile(copyOf(file), text);
}

void deleteSave(const std::string& file) {
    deleteFile(copyOf(file));  // first, or a crash in between would let the copy bring the save back
    deleteFile(file);
    deleteFile(file + ".broken");  // a deleted account must leave nothing behind
}
