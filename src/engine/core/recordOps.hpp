#pragma once
// What can be done with every record through its description, and with values of the other kinds (a number, a list of
// strings). To print a record, write it to a stream.
#include <stdexcept>
#include <string>

#include "engine/core/record.hpp"

// Thrown for outside data that can't be read.
struct BadData : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Calls visit(key, element) for all in a list, table or optional value. Only tables have keys, others give null.
template <class F>
void eachElement(const Type& type, const void* container, F visit) {
    type.each(container, &visit,
              [](void* self, const void* key, const void* element) { (*static_cast<F*>(self))(key, element); });
}

// None: null. The search begins at `next`, behind the last one found, since members mostly come in their own order.
inline const Field* findMember(const Members& members, std::string_view name, size_t& next) {
    for (size_t tried = 0; tried < members.count; tried++) {
        if (next >= members.count) next = 0;
        if (const Field& field = members.first[next++]; field.name == name) return &field;
    }
    return nullptr;
}

// False when the member is no number, or can't hold this one. A fraction is never cut off.
bool storeNumber(const Type&, void* into, int64_t);
bool storeNumber(const Type&, void* into, uint64_t);
bool storeNumber(const Type&, void* into, double);

bool equalValues(const Type&, const void* a, const void* b);
size_t hashValue(const Type&, const void*);  // the same for equal values
void printValue(std::string& out, const Type&, const void* value);

// Members that are missing in the text keep their values, unknown ones are skipped. null empties strings and containers
// and doesn't change numbers. Strings, booleans and dates take numbers, too; any other wrong type throws BadData.
void readJson(std::string_view text, const Type&, void* into);
void writeJson(std::string& out, const Type&, const void* value);

template <class T>
T fromJson(std::string_view text) {
    T made{};
    readJson(text, typeOf<T>, &made);
    return made;
}
template <class T>
std::string toJson(const T& value) {
    std::string out;
    writeJson(out, typeOf<T>, &value);
    return out;
}

// For records as keys of std::unordered_map.
template <recordDetail::Record T>
struct std::hash<T> {
    size_t operator()(const T& record) const { return hashValue(typeOf<T>, &record); }
};
