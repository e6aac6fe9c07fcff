// The relay's messages with an actor's inputs, to be repeated on the other player's device. Only fields that were set
// are sent, and only these must be applied: `if (message.isFiring.isChanged) ...`.
#pragma once

#include <cstdint>
#include <variant>

#include "engine/math/Vector3.h"
#include "game/wire/Changing.h"
#include "game/wire/relay/MessageType.h"

namespace Engine {
// An opaque declaration with the underlying type is enough to use the enumeration as a return type
// below, so users of this header don't have to include the relay's interface.
enum class DeliveryMode : uint8_t;
}

namespace Zub::MPServer {

using ServerEncoding::Changing;
using ServerEncoding::WireTable;

// MessageEncoder::Read recognises inputs by this base class and then doesn't reject the whole
// message for one NaN or infinite number. An input message that doesn't derive from it would be
// read by the strict rule.
struct InputMSG {
    // Not wrapped in Changing, so nothing in the message tells whether it was set; a sender has to
    // fill it every time.
    uint16_t controllerId = 0; // the actor's id
};

struct WalkerInputMSG : InputMSG {
    static constexpr MessageType type = MessageType::WalkerInput;
    Changing<bool> reload;
    Changing<bool> isAim;
    Changing<bool> isFiring;
    // A changed 0 says that the actor has no cover, while an unchanged field says nothing about
    // cover. So isChanged has to be tested before the value.
    Changing<uint16_t> coverId; // 0: no cover
    Changing<Engine::Vector3> target;
    Changing<Engine::Vector3> aimDirection;
    Changing<float> aimH;
    Changing<float> aimV;
    Changing<bool> weaponLaser;
    Changing<bool> isPaused;
    Changing<uint8_t> selectedWeapon;
    Changing<uint8_t> forcePosture;
    Changing<bool> runMode;

    static const WireTable& wireTable();
    // MessageEncoder::ModeOf looks for this operation by name at compile time and uses its result
    // in place of Reliable. If it were renamed, the code would still compile, but these messages
    // would all be sent reliably.
    Engine::DeliveryMode mode() const;
};

struct FlyerInputMSG : InputMSG {
    static constexpr MessageType type = MessageType::FlyerInput;
    Changing<bool> isFiring;
    Changing<bool> noHeading;
    Changing<bool> noTarget;
    Changing<float> flyHeight;
    Changing<Engine::Vector3> destination;
    Changing<Engine::Vector3> target;
    Changing<Engine::Vector3> heading;

    static const WireTable& wireTable();
    Engine::DeliveryMode mode() const;
};

struct VehicleInputMSG : InputMSG {
    static constexpr MessageType type = MessageType::VehicleInput;
    Changing<bool> isFiring;
    Changing<Engine::Vector3> destination;
    Changing<Engine::Vector3> target;
    Changing<uint16_t> coverId; // 0: no cover

    static const WireTable& wireTable();
    Engine::DeliveryMode mode() const;
};

struct GunnerInputMSG : InputMSG {
    static constexpr MessageType type = MessageType::GunnerInput;
    Changing<bool> isFiring;
    Changing<float> aimWeight;
    Changing<Engine::Vector3> target;

    static const WireTable& wireTable();
    Engine::DeliveryMode mode() const;
};

// The only input message here without mode(), so ModeOf gives Reliable for it whatever its fields
// are.
struct ShooterRobotInputMSG : InputMSG {
    static constexpr MessageType type = MessageType::ShooterRobotInput;
    Changing<bool> isFiring;
    Changing<Engine::Vector3> target;
    Changing<uint16_t> coverId; // 0: no cover
    Changing<bool> fireRocket;
    Changing<Engine::Vector3> destination;

    static const WireTable& wireTable();
};

using AnyInputMSG = std::variant<WalkerInputMSG, FlyerInputMSG, VehicleInputMSG, GunnerInputMSG, ShooterRobotInputMSG>;

} // namespace Zub::MPServer
