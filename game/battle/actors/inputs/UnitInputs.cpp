#include "game/battle/actors/inputs/UnitInputs.h"

#include "game/battle/actors/covers/CoverHost.h"

namespace Olvex::Game {

using namespace Zub::MPServer;
using Engine::Vector3;

void FiringInput::ResetParams() {
    Change(isFiring_, false);
    Change(target_, Vector3::Zero);
}

// ---- Flyers ----

void FlyerInput::setDestination(const Vector3& point) {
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

void FlyerInput::ResetParams() {
    FiringInput::ResetParams();
    setFlyHeight(firstHeight);
    Change(destination_, Vector3::Zero);
    setNoHeading(false);
    setNoTarget(false);
}

// `noHeading` and `noTarget` come after their points, since a changed point clears its flag.
void FlyerInput::Apply(const Message& message) {
    const auto* orders = std::get_if<FlyerInputMSG>(&message);
    if (!orders) return;
    if (orders->flyHeight.isChanged) setFlyHeight(orders->flyHeight);
    if (orders->destination.isChanged) setDestination(orders->destination);
    if (orders->heading.isChanged) setHeading(orders->heading);
    if (orders->noHeading.isChanged) setNoHeading(orders->noHeading);
    if (orders->isFiring.isChanged) setIsFiring(orders->isFiring);
    if (orders->target.isChanged) setTarget(orders->target);
    if (orders->noTarget.isChanged) setNoTarget(orders->noTarget);
}

ActorInput::Message FlyerInput::Write(Writer write) {
    FlyerInputMSG orders;
    write(flyHeight_, orders.flyHeight);
    write(destination_, orders.destination);
    write(noHeading_, orders.noHeading);
    write(heading_, orders.heading);
    write(isFiring_, orders.isFiring);
    write(noTarget_, orders.noTarget);
    write(target_, orders.target);
    return orders;
}

// ---- Gunners ----

void GunnerInput::ResetParams() {
    FiringInput::ResetParams();
    setAimWeight(0);
}

void GunnerInput::Apply(const Message& message) {
    const auto* orders = std::get_if<GunnerInputMSG>(&message);
    if (!orders) return;
    if (orders->isFiring.isChanged) setIsFiring(orders->isFiring);
    if (orders->aimWeight.isChanged) setAimWeight(orders->aimWeight);
    if (orders->target.isChanged) setTarget(orders->target);
}

ActorInput::Message GunnerInput::Write(Writer write) {
    GunnerInputMSG orders;
    write(isFiring_, orders.isFiring);
    write(aimWeight_, orders.aimWeight);
    write(target_, orders.target);
    return orders;
}

// ---- Vehicles and robots ----

void GroundInput::setDestination(const Vector3& point) {
    if (Change(destination_, point)) destinationChanged();
}

Cover* GroundInput::changeCover() const { return changeCover_.value.get(); }

void GroundInput::setChangeCover(Cover* cover) { Change(changeCover_, cover); }

void GroundInput::ResetParams() {
    FiringInput::ResetParams();
    Change(destination_, Vector3::Zero);
    setChangeCover(nullptr);
}

void VehicleInput::Apply(const Message& message) {
    const auto* orders = std::get_if<VehicleInputMSG>(&message);
    if (!orders) return;
    if (orders->destination.isChanged) setDestination(orders->destination);
    if (orders->isFiring.isChanged) setIsFiring(orders->isFiring);
    if (orders->target.isChanged) setTarget(orders->target);
    if (orders->coverId.isChanged) setChangeCover(CoverHost::GetCover(orders->coverId));
}

ActorInput::Message VehicleInput::Write(Writer write) {
    VehicleInputMSG orders;
    write(destination_, orders.destination);
    write(isFiring_, orders.isFiring);
    write(target_, orders.target);
    write(changeCover_, orders.coverId);
    return orders;
}

void ShooterRobotInput::ResetParams() {
    GroundInput::ResetParams();
    setFireRocket(false);
}

void ShooterRobotInput::Apply(const Message& message) {
    const auto* orders = std::get_if<ShooterRobotInputMSG>(&message);
    if (!orders) return;
    if (orders->isFiring.isChanged) setIsFiring(orders->isFiring);
    if (orders->target.isChanged) setTarget(orders->target);
    if (orders->coverId.isChanged) setChangeCover(CoverHost::GetCover(orders->coverId));
    if (orders->fireRocket.isChanged) setFireRocket(orders->fireRocket);
    if (orders->destination.isChanged) setDestination(orders->destination);
}

ActorInput::Message ShooterRobotInput::Write(Writer write) {
    ShooterRobotInputMSG orders;
    write(isFiring_, orders.isFiring);
    write(target_, orders.target);
    write(changeCover_, orders.coverId);
    write(fireRocket_, orders.fireRocket);
    write(destination_, orders.destination);
    return orders;
}

} // namespace Olvex::Game
