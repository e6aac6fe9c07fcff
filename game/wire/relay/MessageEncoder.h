// Messages as they go through the relay: the tree's bytes, as RelayWriter writes them.
//
//     const PlayersStateMSG question{.users = ids};
//     const Engine::DeliveryMode mode = MessageEncoder::ModeOf(question);
//     relay.Send(static_cast<uint16_t>(question.type), MessageEncoder::Write(question), mode);
//     ...
//     const auto answer = MessageEncoder::Read<PlayersStateMSG>(bytes);
#pragma once

#include <span>
#include <type_traits>
#include <vector>

#include "engine/outside/Relay.h"
#include "game/wire/relay/MessageType.h"

namespace Zub::MPServer {

struct InputMSG;

class MessageEncoder {
public:
    template <IMessage T>
    static std::vector<uint8_t> Write(const T& message) {
        return Write(&message, T::wireTable());
    }

    // What the body does not have reads as zero or empty. Damaged bodies, and values that would do harm, throw
    // Engine::Error.
    template <IMessage T>
    static T Read(std::span<const uint8_t> body) {
        constexpr bool IsInput = std::is_base_of_v<InputMSG, T>; // whose fields pass over what is no number
        T message{};
        Read(body, &message, T::wireTable(), !IsInput);
        if constexpr (requires { message.Check(); }) message.Check();
        return message;
    }

    // Messages are reliable unless they say something else.
    template <IMessage T>
    static Engine::DeliveryMode ModeOf(const T& message) {
        if constexpr (requires { message.mode(); }) {
            return message.mode();
        } else {
            return Engine::DeliveryMode::Reliable;
        }
    }

private:
    static std::vector<uint8_t> Write(const void* message, const ServerEncoding::WireTable& table);
    static void Read(std::span<const uint8_t> body, void* message, const ServerEncoding::WireTable& table, bool finite);
};

} // namespace Zub::MPServer
