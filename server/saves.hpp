#pragma once
// Files that outlive the server: players, phone accounts and orders. Each is a JSON file with a backup copy beside it,
// which is a day old at most.
#include <stdexcept>

#include "engine/core/record.hpp"
#include "net/errCode.hpp"

// A save can't be read or written, and nothing was changed. The words are for the player.
struct SaveFault : std::runtime_error {
    SaveFault(ErrCode err, const std::string& words) : runtime_error(words), err(err) {}
    ErrCode err;
};

// What was read. `yesterdays`: the backup copy replaced a broken file, which is kept so that somebody can repair it.
enum class Save { none, whole, yesterdays };

// Reading and writing throw SaveFault.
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
