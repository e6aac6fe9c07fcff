/*
 * Gives names consecutive numbers in one shared table, so that equal names compare as equal ints.
 * The constructors look a name up or add it; name() goes back from the number to the text.
 */
#include "engine/picture/materials/MaterialProperty.h"

namespace Engine {

namespace {

struct Names {
    std::unordered_map<std::string, int> ids;
    std::vector<const std::string*> names;

    Names() {
        // In this order they get 0 and 1, the ids that the header's constants hold.
        for (const char* constant : {"_Color", "_MainTex"}) At(constant);
    }
    int At(const std::string& name) {
        const auto [at, isNew] = ids.try_emplace(name, static_cast<int>(names.size()));
        // Keys of an unordered_map stay in place when it grows, so the pointer remains valid.
        if (isNew) names.push_back(&at->first);
        return at->second;
    }
};

Names& names() {
    static auto* names = new Names; // never deleted: static objects may still use it after main
    return *names;
}

} // namespace

MaterialProperty::MaterialProperty(const char* name) : MaterialProperty(std::string(name)) {}

MaterialProperty::MaterialProperty(const std::string& name) {
    if (!name.empty()) id_ = names().At(name);
}

const std::string& MaterialProperty::name() const {
    static const std::string none;
    return id_ < 0 ? none : *names().names[static_cast<size_t>(id_)];
}

} // namespace Engine
