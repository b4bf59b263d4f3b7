/*
 * Runs the function registered for a command and converts between JSON and records by their field
 * descriptions. Parameters are read one by one by position. A reply holds the command's own fields
 * first and then the sections of the player's data that the client has to renew.
 */
#include "server/game/answers.hpp"

#include <nlohmann/json.hpp>

#include "engine/core/join.hpp"
#include "net/sections.hpp"

std::string Answers::execute(int command, const Account& before, Account& who, const nlohmann::json& paras) const {
    auto found = all.find(command);
    if (found == all.end()) throw Refused{ErrCode::err_method_notimplement};
    return found->second(before, who, paras);
}

void Answers::readParameter(const nlohmann::json& paras, size_t index, const Type& type, void* into) {
    // A missing optional parameter leaves its target untouched; a missing required one is refused
    // below.
    if (index >= paras.size() && type.kind == Kind::optional) return;
    if (index >= paras.size()) throw Refused{ErrCode::parasnotenough_msg};
    try {
        readJson(paras[index].dump(), type, into);
    } catch (const BadData&) { throw Refused{ErrCode::paras_err}; }
}

std::string Answers::resultText(const Members& members, const void* reply, Brings brings, const Account& before,
                                const Account& who) {
    std::string text = "{";
    auto write = [&](std::string_view name, const Type& type, const void* value) {
        // The text starts as a single brace, so only a longer one needs a comma.
        text += join(text.size() > 1 ? "," : "", '"', name, "\":");
        writeJson(text, type, value);
    };
    for (const Field& field : members) write(field.name, *field.type, static_cast<const char*>(reply) + field.offset);
    // One index serves the section's field, its place in the player and its bit in both masks, so
    // their orders must agree.
    for (size_t i = 0; i < commandDetail::places.size(); i++) {
        const Field& section = membersOf<commandDetail::Sections>.first[i];
        const Type& type = *section.type->element;
        auto in = [&](const Player& player) {
            return reinterpret_cast<const char*>(&player) + commandDetail::places[i];
        };
        // Sections in this mask are sent only if the command changed them, those the command
        // brings in any case.
        bool opened = unlocks.mask >> i & 1 && !equalValues(type, in(before), in(who));
        if (brings.mask >> i & 1 || opened) write(section.name, type, in(who));
    }
    return text + "}";
}
