#pragma once
// A few values that are kept on this device, in the file "Local.conf". A new value can be read at once, but is written
// only by the next Save. Values marked "unused" are kept in the file, but nothing reads them.
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/log.hpp"
#include "engine/core/recordOps.hpp"

namespace LocalSettings {
void Save();

std::optional<std::string> read(std::string_view key);  // as JSON
void write(std::string_view key, const std::string& json);

template <class T>
class Value {
public:
    Value(std::string_view key, T otherwise = {}) : key(key), otherwise(otherwise) {}
    operator T() const {
        T value = otherwise;
        if (auto json = read(key)) guarded(key, [&] { readJson(*json, typeOf<T>, &value); });
        return value;
    }
    void operator=(const T& value) { write(key, toJson(value)); }

private:
    std::string_view key;
    T otherwise;
};
inline Value<std::string> DefaultUserName{"DefaultUserName"};  // the account
inline Value<bool> IsAgreementChecked{"IsAgreementChecked"};
inline Value<bool> IsBeginAnimationPlayed{"BeginAnimationPlayed"};                   // unused
inline Value<int> LoadingWinSmallTipsIndex{"LoadingWinSmallTipsIndex"};              // the tip that was seen last
inline Value<std::string> DisplayHeroUID{"DisplayHeroUID"};                          // unused
inline Value<int> MusicVolume{"MusicVolume", 50}, EffectVolume{"EffectVolume", 50};  // unused
inline Value<int> ArenasMapFlag_IsNewPlayer{"ArenasMapFlag"}, PlayerImageBorderId{"PlayerImageBorderId"};  // unused

// Whether the player has done something before. It is saved at once.
struct First : Value<bool> {
    using Value::Value;
    void operator=(bool done) {
        Value::operator=(done);
        Save();
    }
};
namespace TapDbSwiches {  // unused
inline First FirstMove{"FirstMove"}, FirstKill{"FirstKill"}, FirstGoto{"FirstGoto"}, FirstLivePos{"FirstLivePos"};
}
}  // namespace LocalSettings
