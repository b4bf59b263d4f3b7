/*
 * Keeps the preferences of one file in memory; load() runs before each access and reads again when
 * the path has changed. A pointer from findPreference lasts until the next set or reload.
 */
#include "engine/core/preferences.hpp"

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"

namespace {
using Values = Ordered<std::string, std::string>;
std::string file;  // where `values` were read from
Values values;
bool isWritten = true;  // false while the disk is full

void load() {
    std::string path = GetUserDataPath() + "preferences.json";
    if (path == file) return;
    file = path;
    values = {}, isWritten = true;
    if (auto text = readFile(file)) guarded(file, [&] { values = fromJson<Values>(*text); });
}
}  // namespace

const std::string* findPreference(std::string_view name) {
    load();
    return values.find(name);
}

void setPreference(std::string_view name, std::string value) {
    load();
    const std::string* known = values.find(name);
    // An equal value is still written after a failed write, so that the file catches up.
    if (known && *known == value && isWritten) return;
    values[name] = std::move(value);
    isWritten = writeFile(file, toJson(values));
}
