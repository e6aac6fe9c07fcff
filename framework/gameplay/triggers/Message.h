// A call of an operation by its name, as triggers and cut-scenes use it.
#pragma once

#include <cstdint>
#include <string>
#include <variant>

#include "engine/base/Ref.h"

namespace Engine {
class Object;
}

namespace Olvex::Framework {

enum class SendMessageParameter : int32_t { None, Float, Int, Bool, ObjectReference, String };

// Sent to all components of the receiver that list the operation in their NameTable.
struct Message {
    using Parameter = std::variant<std::monostate, float, int, bool, Engine::Ref<Engine::Tracked>, std::string>;

    Engine::Ref<Engine::Object> receiver;
    std::string functionName;
    Parameter parameter;
    bool requireReceiver = true; // log an error if no component has the operation

    SendMessageParameter parameterType() const { return static_cast<SendMessageParameter>(parameter.index()); }

    void Send() const; // without a receiver or name only logs a warning
};

} // namespace Olvex::Framework
