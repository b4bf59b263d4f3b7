#pragma once
// Small values that stay on the device, written at once:
//
//     inline Preference<float> musicVal{"PLQNV_musicVal", 0.5f};
//     musicVal = 0.3f;
//     if (musicVal > 0) …
#include <string>

#include "engine/core/text.hpp"

const std::string* findPreference(std::string_view name);  // null when it was never set
void setPreference(std::string_view name, std::string value);

template <class T>
class Preference {
public:
    Preference(std::string_view name, T otherwise = {}) : name(name), otherwise(otherwise) {}
    operator T() const {
        const std::string* value = findPreference(name);
        if (!value) return otherwise;
        if constexpr (std::is_same_v<T, std::string>)
            return *value;
        else
            return T(number<Number>(*value));
    }
    void operator=(const T& value) { setPreference(name, join(Number(value))); }

private:
    using Number = std::conditional_t<std::is_same_v<T, bool>, int, T>;
    std::string_view name;
    T otherwise;
};
