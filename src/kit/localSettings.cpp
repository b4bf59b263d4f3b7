#include "kit/localSettings.hpp"

#include <nlohmann/json.hpp>

#include "foundation/constants.hpp"

namespace {
// The file is read once. One that can't be read counts as empty, and the next Save replaces it.
nlohmann::json& file() {
    static nlohmann::json all = [] {
        auto text = readFile(Const::LocalConfigFileName());
        if (!fileExists(Const::LocalConfigFileName())) writeFile(Const::LocalConfigFileName(), "{}");
        auto read = nlohmann::json::parse(text.value_or("{}"), nullptr, false);
        if (!read.is_object()) {
            logError("Local.conf is damaged");
            read = nlohmann::json::object();
        }
        return read;
    }();
    return all;
}
}  // namespace

std::optional<std::string> LocalSettings::read(std::string_view key) {
    auto found = file().find(key);
    if (found == file().end()) return {};
    return found->dump();
}
void LocalSettings::write(std::string_view key, const std::string& json) {
    file()[std::string(key)] = nlohmann::json::parse(json);
}
void LocalSettings::Save() { writeFile(Const::LocalConfigFileName(), file().dump(4)); }
