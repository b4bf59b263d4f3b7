#pragma once
#include <string>
#include <string_view>

#include "engine/core/record.hpp"

struct GameConfigData;
extern const Members& gameConfig;  // all tables; each file that describes them itself takes the compiler ten seconds

// The packed design file is one MessagePack value: a map of tables, each a map of rows, each a map from column to
// value.

// False when the file holds nil. Texts become views into the bytes. Throws BadData.
bool unpack(std::string_view bytes, GameConfigData& into);
std::string pack(const GameConfigData&);

// The same form for any record. What holds a Text sees it in the bytes, which must outlive it.
namespace MsgPackHelper {
std::string write(const Type&, const void* value);
void read(std::string_view bytes, const Type&, void* into);

template <class T>
std::string Serialize(const T& record) {
    return write(typeOf<T>, &record);
}
template <class T>
T Deserialize(std::string_view bytes) {
    T made{};
    read(bytes, typeOf<T>, &made);
    return made;
}
}  // namespace MsgPackHelper
