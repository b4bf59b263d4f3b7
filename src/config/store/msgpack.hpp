#pragma once
#include <string>
#include <string_view>

struct GameConfigData;

// The packed design file is one MessagePack value: a map of tables, each a map of rows, each a map from column to
// value.

// False when the file holds nil. Texts become views into the bytes. Throws BadData.
bool unpack(std::string_view bytes, GameConfigData& into);
std::string pack(const GameConfigData&);
