/*
 * Loads the settings at first use, file by file, and keeps them for later calls. reload destroys
 * the kept object, so a reference from Ins must not be held across it.
 */
#include "foundation/settings.hpp"

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/install.hpp"

namespace {
std::optional<FSConfig> loaded;
}

FSConfig& FSConfig::Ins() {
    if (loaded) return *loaded;
    loaded.emplace();
    for (const std::string& folder : {GetStreamingPath(), GetUserDataPath()}) {
        std::string file = folder + "settings.json";
        auto text = readFile(file);
        if (!text) continue;
        // Read into a copy, so that a file which fails halfway leaves the earlier values whole.
        FSConfig changed = *loaded;
        if (guarded(file, [&] { readJson(*text, typeOf<FSConfig>, &changed); })) loaded = std::move(changed);
    }
    return *loaded;
}

std::string FSConfig::payServer() const {
    return GetPlatStr() == "taptap" ? RegReplace(Server_URL, "/qvtm2024server/", "/qvtm2024_tap/") : Server_URL;
}
void FSConfig::Save() const { writeFile(GetStreamingPath() + "settings.json", toJson(*this) + "\n"); }
void FSConfig::reload() { loaded.reset(); }
