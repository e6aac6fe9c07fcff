// Named values that a parent passes to a child node.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Ref.h"

namespace Olvex::Framework::AI {

struct BehaviorParameter {
    using Value = std::variant<bool, int, float, std::string, Engine::Ref<Engine::Tracked>>;

    std::string name;
    Value value;
};

class BehaviorParameterCollection {
public:
    BehaviorParameterCollection() = default;
    BehaviorParameterCollection(std::vector<BehaviorParameter> parameters) : all_(std::move(parameters)) {}

    const std::vector<BehaviorParameter>& all() const { return all_; }

    // The value of the first parameter with that name, or none.
    const BehaviorParameter::Value* GetValue(std::string_view name) const {
        const auto found = std::ranges::find(all_, name, &BehaviorParameter::name);
        return found == all_.end() ? nullptr : &found->value;
    }
    // Throws ArgumentError if there is no parameter of that name and type.
    template <class T>
    const T& Get(std::string_view name) const {
        if (const T* value = std::get_if<T>(GetValue(name))) return *value;
        throw Engine::ArgumentError("No parameter \"" + std::string(name) + "\" of this type");
    }

private:
    std::vector<BehaviorParameter> all_;
};

} // namespace Olvex::Framework::AI
