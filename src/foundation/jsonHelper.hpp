#pragma once
// Any record as bytes of JSON and back. Both sides must agree on whether they are deflated.
#include "engine/core/compress.hpp"
#include "engine/core/recordOps.hpp"

namespace JsonHelper {
inline bool UseDeflate = true;

template <class T>
std::string Serialize(const T& record) {
    return UseDeflate ? deflated(toJson(record)) : toJson(record);
}
template <class T>
T Deserialize(std::string_view bytes) {
    return UseDeflate ? fromJson<T>(inflated(bytes)) : fromJson<T>(bytes);
}
}  // namespace JsonHelper
