// A call by name, as triggers and cut-scenes send it.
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

// Goes to all components of the receiver that have the operation in their NameTable.
struct Message {
    using Parameter = std::variant<std::monostate, float, int, bool, Engine::Ref<Engine::Tracked>, std::string>;

    Engine::Ref<Engine::Object> receiver;
    std::string functionName;
    Parameter parameter;
    bool requireReceiver = true; // it is logged as an error when no component has the operation

    SendMessageParameter parameterType() const { return static_cast<SendMessageParameter>(parameter.index()); }

    void Send() const; // only warns without a receiver or a name
};

} // namespace Olvex::Framework
