// Converts messages to and from the bytes that are sent through the relay. RelayWriter has the encoding.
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

    // Fields missing in the body become zero or empty, or get the default in the message's table. Throws Engine::Error
    // if the body is damaged or has harmful values.
    template <IMessage T>
    static T Read(std::span<const uint8_t> body) {
        constexpr bool IsInput = std::is_base_of_v<InputMSG, T>; // inputs ignore fields that are infinite or NaN
        T message{};
        Read(body, &message, T::wireTable(), !IsInput);
        if constexpr (requires { message.Check(); }) message.Check();
        return message;
    }

    // Messages are sent reliably, unless they have an operation mode().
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
