/*
 * Checks a message, wraps its parameter and passes the call to the NameTable.
 */
#include "framework/gameplay/triggers/Message.h"

#include "engine/base/Log.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

void Message::Send() const {
    if (!receiver) return Engine::Log::Warning("You must specify a valid Receiver for SendMessage event");
    if (functionName.empty()) {
        return Engine::Log::Warning("You must specify a valid FunctionName for SendMessage event");
    }
    // Whatever type the variant holds, including monostate for no parameter, becomes a NamedValue,
    // so Call needs no case for each.
    const auto argument = std::visit([](const auto& value) { return Engine::NamedValue(value); }, parameter);
    Engine::NameTable::Call(*receiver, functionName, argument, requireReceiver);
}

} // namespace Olvex::Framework
