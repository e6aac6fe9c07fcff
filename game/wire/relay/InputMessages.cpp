/*
 * Describes how the input messages for the kinds of actors are written, and chooses how some of
 * them are delivered. The tables put the controllerId of the base class InputMSG first, followed
 * by the message's own fields. The mode() methods look at the isChanged flags of selected fields,
 * so they must be called after the fields have been set. One changed field among these makes the
 * whole message reliable, including the fields that aren't in the selection.
 */
#include "game/wire/relay/InputMessages.h"

#include "engine/outside/Relay.h"
#include "game/wire/WireTable.h"

namespace Zub::MPServer {

using Engine::DeliveryMode;
using ServerEncoding::WireTableOf;

namespace {

// Lost messages don't matter, since the next one corrects them, unless one of these fields has changed.
template <class... Field>
DeliveryMode ReliableFor(const Field&... fields) {
    // Only the flags count, not the values. The check ends at the first flag that is set.
    return (fields.isChanged || ...) ? DeliveryMode::Reliable : DeliveryMode::Unreliable;
}

} // namespace

// InputMSG counts as one field and has one line here, so the 14 lines fit 13 own members: 14 + 1 -
// 1 = 14. With a second member in InputMSG, 15 would be needed, and this table and the others here
// would throw at first use.
const WireTable& WalkerInputMSG::wireTable() {
    static const WireTableOf<WalkerInputMSG> table({
        {1, &InputMSG::controllerId},
        {2, &WalkerInputMSG::reload},
        {3, &WalkerInputMSG::isAim},
        {4, &WalkerInputMSG::isFiring},
        {5, &WalkerInputMSG::coverId},
        {6, &WalkerInputMSG::target},
        {7, &WalkerInputMSG::aimDirection},
        {8, &WalkerInputMSG::aimH},
        {9, &WalkerInputMSG::aimV},
        {10, &WalkerInputMSG::weaponLaser},
        {11, &WalkerInputMSG::isPaused},
        {12, &WalkerInputMSG::selectedWeapon},
        {13, &WalkerInputMSG::forcePosture},
        {14, &WalkerInputMSG::runMode},
    });
    return table;
}

// A message in which only target, aimDirection, aimH, aimV or forcePosture is new goes out as
// Unreliable. A new field that must not get lost has to be added here as well as to the table.
DeliveryMode WalkerInputMSG::mode() const {
    return ReliableFor(reload, coverId, isAim, isFiring, selectedWeapon, isPaused, runMode, weaponLaser);
}

const WireTable& FlyerInputMSG::wireTable() {
    static const WireTableOf<FlyerInputMSG> table({
        {1, &InputMSG::controllerId},
        {2, &FlyerInputMSG::isFiring},
        {3, &FlyerInputMSG::noHeading},
        {4, &FlyerInputMSG::noTarget},
        {5, &FlyerInputMSG::flyHeight},
        {6, &FlyerInputMSG::destination},
        {7, &FlyerInputMSG::target},
        {8, &FlyerInputMSG::heading},
    });
    return table;
}

// heading, noHeading, target and noTarget don't affect the mode.
DeliveryMode FlyerInputMSG::mode() const { return ReliableFor(flyHeight, destination, isFiring); }

const WireTable& VehicleInputMSG::wireTable() {
    static const WireTableOf<VehicleInputMSG> table({
        {1, &InputMSG::controllerId},
        {2, &VehicleInputMSG::isFiring},
        {3, &VehicleInputMSG::destination},
        {4, &VehicleInputMSG::target},
        {5, &VehicleInputMSG::coverId},
    });
    return table;
}

// A new target alone leaves the message Unreliable, a new destination makes it Reliable.
DeliveryMode VehicleInputMSG::mode() const { return ReliableFor(destination, isFiring, coverId); }

const WireTable& GunnerInputMSG::wireTable() {
    static const WireTableOf<GunnerInputMSG> table({
        {1, &InputMSG::controllerId},
        {2, &GunnerInputMSG::isFiring},
        {3, &GunnerInputMSG::aimWeight},
        {4, &GunnerInputMSG::target},
    });
    return table;
}

// Changes of aimWeight and target alone are sent as Unreliable; only a change of isFiring needs
// certain delivery.
DeliveryMode GunnerInputMSG::mode() const { return ReliableFor(isFiring); }

// The numbers belong to this message alone: coverId is 4 here, but 5 for walkers and vehicles, so
// data must be loaded with the table of its own type.
const WireTable& ShooterRobotInputMSG::wireTable() {
    static const WireTableOf<ShooterRobotInputMSG> table({
        {1, &InputMSG::controllerId},
        {2, &ShooterRobotInputMSG::isFiring},
        {3, &ShooterRobotInputMSG::target},
        {4, &ShooterRobotInputMSG::coverId},
        {5, &ShooterRobotInputMSG::fireRocket},
        {6, &ShooterRobotInputMSG::destination},
    });
    return table;
}

} // namespace Zub::MPServer
