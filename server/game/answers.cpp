#include "server/game/answers.hpp"

#include <nlohmann/json.hpp>

#include "engine/core/join.hpp"

std::string Answers::operator()(int command, const Player& before, Player& who, const nlohmann::json& paras) const {
    auto found = all.find(command);
    if (found == all.end()) throw Refused{ErrCode::err_method_notimplement};
    return found->second(before, who, paras);
}

void Answers::readParameter(const nlohmann::json& paras, size_t index, const Type& type, void* into) {
    if (index >= paras.size() && type.kind == Kind::optional) return;
    if (index >= paras.size()) throw Refused{ErrCode::parasnotenough_msg};
    try {
        readJson(paras[index].dump(), type, into);
    } catch (const BadData&) { throw Refused{ErrCode::paras_err}; }
}

std::string Answers::resultText(const Members& members, const void* reply, const Player& who) {
    std::string text = "{";
    for (const Field& field : members) {
        const Type* type = field.type;
        const void* value = static_cast<const char*>(reply) + field.offset;
        if (type->kind == Kind::optional && !type->count(value)) {
            value = reinterpret_cast<const char*>(&who) + commandDetail::placeInPlayer(field);
            type = type->element;
        }
        text += join(text.size() > 1 ? "," : "", '"', field.name, "\":");
        writeJson(text, *type, value);
    }
    return text + "}";
}
