#include "engine/core/preferences.hpp"

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"

namespace {
using Values = Ordered<std::string, std::string>;
std::string file;  // where `values` were read from
Values values;

void load() {
    std::string path = GetUserDataPath() + "preferences.json";
    if (path == file) return;
    file = path;
    values = {};
    if (auto text = readFile(file)) guarded(file, [&] { values = fromJson<Values>(*text); });
}
}  // namespace

const std::string* findPreference(std::string_view name) {
    load();
    return values.find(name);
}

void setPreference(std::string_view name, std::string value) {
    load();
    values[name] = std::move(value);
    writeFile(file, toJson(values));
}
