/*
 * Asks the host for the version name and the channel, with a fixed fallback for each, and turns
 * the version name into numbers. Function-local statics keep both answers, so a later change at
 * the host isn't noticed.
 */
#include "foundation/install.hpp"

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/link/host.hpp"

namespace {
std::string ask(const char* method, const char* words, const char* otherwise) {
    auto answer = host::ask(method);
    if (answer) logInfo(words, "__________________________", *answer);
    return answer.value_or(otherwise);
}
}  // namespace

const std::string& GetVersionName() {
    static const std::string name = ask("GetVersionName", "获取当前版本", "1.0.0");
    return name;
}
const std::string& GetPlatStr() {
    static const std::string name = ask("GetPlatformName", "获取当前渠道", "dev");
    return name;
}

std::string Version::text() const { return join(major, ".", minor, ".", build); }

Version ClientVer() {
    Version version{.build = -1};  // "1.4" has no build number
    // In the order of the pieces, so that piece i lands in its own field.
    int* numbers[] = {&version.major, &version.minor, &version.build};
    auto pieces = split(GetVersionName(), '.');
    // A wrong number of pieces, like an unreadable or negative one below, gives the default
    // 999.999.999.
    if (pieces.size() < 2 || pieces.size() > 3) return {};
    for (size_t i = 0; i < pieces.size(); i++) {
        auto number = readNumber<int>(pieces[i]);
        if (!number || *number < 0) return {};
        *numbers[i] = *number;
    }
    return version;
}
