#pragma once
// What outlives the server: players, phone accounts and orders. Each is a record in a JSON file of its own, and a copy
// that is a day old at most lies beside it.
#include <stdexcept>

#include "engine/core/record.hpp"
#include "net/errCode.hpp"

// A save that can't be read or written; nothing was changed. The words are for the player.
struct SaveFault : std::runtime_error {
    SaveFault(ErrCode err, const std::string& words) : runtime_error(words), err(err) {}
    ErrCode err;
};

enum class Save {
    none,
    whole,
    yesterdays
};  // yesterday's stands in for a broken one, which is kept for who can mend it

// Throw SaveFault.
Save readSave(const std::string& file, const Type&, void* into);
void writeSave(const std::string& file, const Type&, const void* record);
void deleteSave(const std::string& file);

template <class T>
Save readSave(const std::string& file, T& into) {
    return readSave(file, typeOf<T>, &into);
}
template <class T>
void writeSave(const std::string& file, const T& record) {
    writeSave(file, typeOf<T>, &record);
}
