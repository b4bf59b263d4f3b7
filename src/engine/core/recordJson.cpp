// The event parser writes straight into the records: an object tree in between would take eight times as long.
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/join.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"

namespace {
// Takes the parser's events in the order of the text. key() or, in a list, begins() finds the type
// and place of the next value, and the event for that value stores it there; `open` holds the
// containers around it. Their pointers stay valid because a container grows only after its
// previous element is complete.
struct Reader {
    struct Open {
        const Type* type;
        void* at;
        size_t next = 0;  // for findMember
    };
    std::vector<Open> open;
    const Type* type;  // what takes the next value, none to skip it
    void* at;
    std::string_view member;
    int skipped = 0;  // depth of an unknown container

    Reader(const Type& type, void* at) : type(&type), at(at) {}

    // `open` runs from the outside in, so the last record found is the innermost.
    [[noreturn]] void refuse(std::string_view found) const {
        std::string_view record;
        for (auto& outer : open)
            if (outer.type->members) record = outer.type->members->name;
        throw BadData(join(record, '.', member, " can't take ", found));
    }

    // Finds the place of a value that begins now.
    bool begins() {
        if (skipped) return false;
        if (!open.empty() && open.back().type->kind == Kind::list) {
            type = open.back().type->element;
            at = open.back().type->add(open.back().at, nullptr);
        }
        // Steps into nested optionals until the type of a real value is left. null() doesn't come
        // through here, so it can leave an optional empty.
        while (type && type->kind == Kind::optional) {
            at = type->add(at, nullptr);
            type = type->element;
        }
        return type;
    }

    bool key(std::string& name) {
        if (skipped) return true;
        auto& [owner, record, next] = open.back();
        // Stays null for an unknown name, which makes begins() skip the value.
        type = nullptr;
        if (owner->kind == Kind::table) {
            addEntry(*owner, record, name);
            return true;
        }
        if (const Field* field = findMember(*owner->members, name, next))
            type = field->type, at = static_cast<char*>(record) + field->offset, member = field->name;
        return true;
    }
    // A repeated key keeps its position, but its old value is reset here, since start() doesn't
    // clear a record and would mix the two.
    void addEntry(const Type& table, void* entries, const std::string& name) {
        type = table.element;
        auto take = [&](const void* key) {
            at = table.add(entries, key);
            if (at) return;
            at = table.find(entries, key);
            type->reset(at);
        };
        if (table.key->kind == Kind::string) return take(&name);
        // Eight bytes hold the widest number kind. storeNumber checks the range, so the key "300"
        // is refused for an int8.
        alignas(8) char key[8];
        auto number = readNumber<int64_t>(name);
        if (!number || !storeNumber(*table.key, key, *number)) refuse("the key \"" + name + "\"");
        take(key);
    }

    bool start(Kind one, Kind other, const char* what) {
        if (!begins()) {
            // Counts the nesting, so that the end of an inner container doesn't end the skipping:
            // an unknown {"a":[1]} goes 1, 2, 1, 0.
            skipped++;
            return true;
        }
        if (type->kind != one && type->kind != other) refuse(what);
        // Lists and tables are replaced, but a record keeps the members that the text doesn't
        // name.
        if (type->kind != Kind::record) type->reset(at);
        open.push_back({type, at});
        return true;
    }
    bool end() {
        if (skipped)
            skipped--;
        else
            open.pop_back();
        return true;
    }
    bool start_object(size_t) { return start(Kind::record, Kind::table, "an object"); }
    bool start_array(size_t) { return start(Kind::list, Kind::list, "a list"); }
    bool end_object() { return end(); }
    bool end_array() { return end(); }

    // In a list null still adds an element, so that later ones keep their index. Elsewhere the
    // kinds from text on, in the order of Kind, are emptied, while numbers and booleans keep their
    // value.
    bool null() {
        if (skipped) return true;
        if (!open.empty() && open.back().type->kind == Kind::list)
            open.back().type->add(open.back().at, nullptr);
        else if (type && type->kind >= Kind::text)
            type->reset(at);
        return true;
    }
    bool boolean(bool value) {
        if (!begins()) return true;
        if (type->kind != Kind::boolean) refuse(value ? "true" : "false");
        *static_cast<bool*>(at) = value;
        return true;
    }
    // An integer member refuses what doesn't fit and any fraction type, even 3.0. A date takes
    // whole seconds, 1.9 giving 1; its bound keeps the cast to int64 defined, and a larger number
    // falls through to storeNumber, which refuses dates.
    template <class N>
    bool number(N value) {
        if (!begins()) return true;
        // The server sends some strings and booleans as numbers.
        if (type->kind == Kind::string)
            *static_cast<std::string*>(at) = join(value);
        else if (type->kind == Kind::date && std::abs(double(value)) < 0x1p63)
            *static_cast<Date*>(at) = {int64_t(value), 0};
        else if (type->kind == Kind::boolean)
            *static_cast<bool*>(at) = value != 0;
        else if (!storeNumber(*type, at, value))
            refuse("the number " + join(value));
        return true;
    }
    bool number_integer(int64_t value) { return number(value); }
    bool number_unsigned(uint64_t value) { return number(value); }
    bool number_float(double value, const std::string&) { return number(value); }
    bool string(std::string& value) {
        if (!begins()) return true;
        // A Text member is refused too: it is only a view and can't own the parser's string.
        if (type->kind != Kind::string) refuse("a text");
        *static_cast<std::string*>(at) = value;
        return true;
    }
    bool binary(nlohmann::json::binary_t&) { return false; }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) {
        // What was read last may be a secret, and messages reach the log.
        std::string_view why = error.what();
        throw BadData(std::string(why.substr(0, why.find("; last read"))));
    }
};
}  // namespace

// Writes while it reads: when BadData is thrown, what came before stays in `into`.
void readJson(std::string_view text, const Type& type, void* into) {
    Reader reader(type, into);
    nlohmann::json::sax_parse(text, &reader);
}

namespace {
void quote(std::string& out, std::string_view words) {
    out += '"';
    while (!words.empty()) {
        // Remembers where the character starts, since nextCode moves `words` on and the original
        // bytes are copied.
        const char* letter = words.data();
        char32_t c = nextCode(words);
        if (c < ' ') {
            out += "\\u00", out += "01"[c >> 4], out += "0123456789abcdef"[c & 15];
        } else if (c == '?') {
            out += '?';  // also for a broken byte: nobody could read the text with it
        } else {
            if (c == '"' || c == '\\') out += '\\';
            out.append(letter, words.data());
        }
    }
    out += '"';
}

// JSON has no infinity or NaN. The null written instead leaves a number member unchanged when it
// is read back.
void writeNumber(std::string& out, const Type& type, const void* value) {
    bool finite = type.kind == Kind::float32   ? std::isfinite(*static_cast<const float*>(value))
                  : type.kind == Kind::float64 ? std::isfinite(*static_cast<const double*>(value))
                                               : true;
    finite ? printValue(out, type, value) : void(out += "null");
}
}  // namespace

void writeJson(std::string& out, const Type& type, const void* value) {
    const char* comma = "";
    auto next = [&] { out += comma, comma = ","; };
    switch (type.kind) {
        case Kind::text:
            return quote(out, *static_cast<const std::string_view*>(value));
        case Kind::string:
            // Not through printValue, which would turn a Secret into stars.
            return quote(out, *static_cast<const std::string*>(value));
        case Kind::record:
            out += '{';
            for (auto& field : *type.members) {
                const void* member = static_cast<const char*>(value) + field.offset;
                // An empty optional member is left out; in a list or table it becomes null to keep
                // its place.
                if (field.type->kind == Kind::optional && !field.type->count(member)) continue;
                next(), quote(out, field.name), out += ':';
                writeJson(out, *field.type, member);
            }
            out += '}';
            return;
        case Kind::list:
            out += '[';
            eachElement(type, value,
                        [&](auto, const void* element) { next(), writeJson(out, *type.element, element); });
            out += ']';
            return;
        case Kind::table:
            out += '{';
            eachElement(type, value, [&](const void* key, const void* element) {
                // JSON names are texts: the key 7 is written as "7", and addEntry turns it back
                // into a number.
                std::string name;
                printValue(name, *type.key, key);
                next(), quote(out, name), out += ':';
                writeJson(out, *type.element, element);
            });
            out += '}';
            return;
        case Kind::optional:
            if (!type.count(value)) out += "null";
            return eachElement(type, value, [&](auto, const void* inner) { writeJson(out, *type.element, inner); });
        default:
            return writeNumber(out, type, value);
    }
}
