#include "engine/core/recordOps.hpp"

#include <cstring>

namespace {
template <class T>
bool same(const void* a, const void* b) {
    T left = *static_cast<const T*>(a), right = *static_cast<const T*>(b);
    return left == right || (left != left && right != right);
}

struct Elements {
    std::vector<std::pair<const void*, const void*>> all;
    Elements(const Type& type, const void* container) {
        type.each(container, this, [](void* self, const void* key, const void* value) {
            static_cast<Elements*>(self)->all.emplace_back(key, value);
        });
    }
};
}  // namespace

bool equalValues(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Kind::float32: return same<float>(a, b);
        case Kind::float64: return same<double>(a, b);
        case Kind::text: return *static_cast<const std::string_view*>(a) == *static_cast<const std::string_view*>(b);
        case Kind::string: return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
        case Kind::date: return *static_cast<const Date*>(a) == *static_cast<const Date*>(b);
        case Kind::record: return equalRecords(*type.members, a, b);
        case Kind::list:
        case Kind::table:
        case Kind::optional: {
            if (type.count(a) != type.count(b)) return false;
            Elements left(type, a), right(type, b);
            for (size_t i = 0; i < left.all.size(); i++)
                if ((type.key && !equalValues(*type.key, left.all[i].first, right.all[i].first)) ||
                    !equalValues(*type.element, left.all[i].second, right.all[i].second))
                    return false;
            return true;
        }
        default: return std::memcmp(a, b, type.size) == 0;
    }
}

bool equalRecords(const Members& members, const void* a, const void* b) {
    for (auto& field : members)
        if (!equalValues(*field.type, static_cast<const char*>(a) + field.offset, static_cast<const char*>(b) + field.offset))
            return false;
    return true;
}
