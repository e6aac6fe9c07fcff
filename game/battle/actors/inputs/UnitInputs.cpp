/*
 * Holds the setters with side effects and the order tables for flyers, gunners, vehicles and
 * robots. A setter stores its value through Change, and raises an event or clears a flag only if
 * the value differed. Received messages run through the setters in the order of the table's lines,
 * so that order decides what a setter or a listener finds already in place.
 */
#include "game/battle/actors/inputs/UnitInputs.h"

#include "game/battle/actors/inputs/OrderTable.h"

namespace Olvex::Game {

using namespace Zub::MPServer;
using Engine::Vector3;

// ---- Flyers ----

void FlyerInput::setDestination(const Vector3& point) {
    // The height is taken now: with a flyHeight of 8, the point (3, 20, 5) becomes (3, 8, 5), and
    // a later setFlyHeight doesn't move it.
    if (Change(destination_, {point.x, flyHeight(), point.z})) destinationChanged(destination());
}

void FlyerInput::setHeading(const Vector3& point) {
    if (Change(heading_, point)) setNoHeading(false);
}

void FlyerInput::setTarget(const Vector3& point) {
    if (Change(target_, point)) setNoTarget(false);
}

std::optional<Vector3> FlyerInput::aim() const {
    if (noTarget()) return {};
    return target();
}

// `noHeading` and `noTarget` come after their points, since a changed point clears its flag. A reset keeps the heading.
const OrderTable& FlyerInput::orderTable() const {
    // `flyHeight` must precede `destination`, whose setter puts the current height into the point.
    static const OrderTableOf<FlyerInputMSG> table({
        {&FlyerInput::flyHeight_, &FlyerInputMSG::flyHeight, &FlyerInput::setFlyHeight, &FlyerInput::firstHeight},
        {&FlyerInput::destination_, &FlyerInputMSG::destination, &FlyerInput::setDestination},
        {&FlyerInput::heading_, &FlyerInputMSG::heading, &FlyerInput::setHeading, &FlyerInput::heading},
        {&FlyerInput::noHeading_, &FlyerInputMSG::noHeading, &FlyerInput::setNoHeading},
        {&FlyerInput::isFiring_, &FlyerInputMSG::isFiring, &FlyerInput::setIsFiring},
        {&FlyerInput::target_, &FlyerInputMSG::target, &FlyerInput::setTarget},
        {&FlyerInput::noTarget_, &FlyerInputMSG::noTarget, &FlyerInput::setNoTarget},
    });
    return table;
}

// ---- Gunners ----

const OrderTable& GunnerInput::orderTable() const {
    static const OrderTableOf<GunnerInputMSG> table({
        {&GunnerInput::isFiring_, &GunnerInputMSG::isFiring, &GunnerInput::setIsFiring},
        {&GunnerInput::aimWeight_, &GunnerInputMSG::aimWeight, &GunnerInput::setAimWeight},
        {&GunnerInput::target_, &GunnerInputMSG::target, &GunnerInput::setTarget},
    });
    return table;
}

// ---- Vehicles and robots ----

void GroundInput::setDestination(const Vector3& point) {
    // The event carries no point, but the new one is already stored when listeners ask for it.
    if (Change(destination_, point)) destinationChanged();
}

Cover* GroundInput::changeCover() const { return changeCover_.value.get(); }

void GroundInput::setChangeCover(Cover* cover) { Change(changeCover_, cover); }

const OrderTable& VehicleInput::orderTable() const {
    // C++ allows pointers to the inherited protected members here only if they are named through
    // VehicleInput, not through the base class. `destination` comes first, so listeners to its
    // event don't yet see a cover or target from the same message.
    static const OrderTableOf<VehicleInputMSG> table({
        {&VehicleInput::destination_, &VehicleInputMSG::destination, &VehicleInput::setDestination},
        {&VehicleInput::isFiring_, &VehicleInputMSG::isFiring, &VehicleInput::setIsFiring},
        {&VehicleInput::target_, &VehicleInputMSG::target, &VehicleInput::setTarget},
        {&VehicleInput::changeCover_, &VehicleInputMSG::coverId, &VehicleInput::setChangeCover},
    });
    return table;
}

const OrderTable& ShooterRobotInput::orderTable() const {
    // Here `destination` comes last, so its listeners do see them. `fireRocket` is a Trigger: it
    // travels only as true, and a forced repeat leaves it out unless it was newly raised, so the
    // repeat asks for no second rocket.
    static const OrderTableOf<ShooterRobotInputMSG> table({
        {&ShooterRobotInput::isFiring_, &ShooterRobotInputMSG::isFiring, &ShooterRobotInput::setIsFiring},
        {&ShooterRobotInput::target_, &ShooterRobotInputMSG::target, &ShooterRobotInput::setTarget},
        {&ShooterRobotInput::changeCover_, &ShooterRobotInputMSG::coverId, &ShooterRobotInput::setChangeCover},
        {&ShooterRobotInput::fireRocket_, &ShooterRobotInputMSG::fireRocket, &ShooterRobotInput::setFireRocket},
        {&ShooterRobotInput::destination_, &ShooterRobotInputMSG::destination, &ShooterRobotInput::setDestination},
    });
    return table;
}

} // namespace Olvex::Game
