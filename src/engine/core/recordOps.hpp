#pragma once
// What can be done with every record through its description. Values of the other kinds (a number, a list of texts)
// are served too. To print one, write it to a stream.
#include <stdexcept>
#include <string>

#include "engine/core/record.hpp"

// Outside data that can't be read: the message names the place.
struct BadData : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Walks a list, a table or an optional value: visit(key, element), the key null where there is none.
template <class F>
void eachElement(const Type& type, const void* container, F visit) {
    type.each(container, &visit,
              [](void* self, const void* key, const void* element) { (*static_cast<F*>(self))(key, element); });
}

// False when the member is no number, or can't hold this one. A fraction is never cut.
bool storeNumber(const Type&, void* into, int64_t);
bool storeNumber(const Type&, void* into, uint64_t);
bool storeNumber(const Type&, void* into, double);

bool equalValues(const Type&, const void* a, const void* b);
size_t hashValue(const Type&, const void*);  // the same for equal values
void printValue(std::string& out, const Type&, const void* value);

// Members that the text doesn't bring keep what they hold, unknown ones are skipped, null empties texts and containers
// and leaves numbers alone. A value of another type than the member's throws BadData.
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

// Records as keys of the language's own containers.
template <recordDetail::Record T>
struct std::hash<T> {
    size_t operator()(const T& record) const { return hashValue(typeOf<T>, &record); }
};
