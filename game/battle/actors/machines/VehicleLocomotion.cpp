/*
 * Follows a list of points by setting torque, steering and brake in each frame, without moving
 * anything itself. A new destination in the input starts a search, whose corners go to SetPath;
 * FrameStep then works through them with next_. At the last point the vehicle halts and carves a
 * hole in the navigation mesh, which is closed again when it gets a new path, point or
 * destination.
 */
#include "game/battle/actors/machines/VehicleLocomotion.h"

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/inputs/UnitInputs.h"

namespace Olvex::Game {

using namespace Engine;

// ---- The path ----

void VehicleLocomotion::SetPath(std::vector<Vector3> points) {
    path_ = std::move(points);
    next_ = 0;
    if (path_.empty()) return;
    brake = false;
    destination_ = path_.front();
    SetCarving(false);
}

void VehicleLocomotion::SetPath(const std::vector<Ref<Object>>& points) {
    std::vector<Vector3> positions;
    for (const Ref<Object>& point : points) positions.push_back(point->place().position());
    if (!positions.empty()) SetPath(std::move(positions));
}

void VehicleLocomotion::AdPathPoint(const Vector3& point) {
    // After the last point next_ equals the size of the path, so one more point sets a parked
    // vehicle going again.
    path_.push_back(point);
    SetCarving(false);
}

void VehicleLocomotion::OnDestinationChanged() {
    if (!object().activeInTree()) return;
    SetCarving(false);
    Start(FindPath());
}

// The vehicle's own hole in the navigation mesh takes two steps to close.
Routine VehicleLocomotion::FindPath() {
    co_await NextPhysicsStep();
    co_await NextPhysicsStep();
    NavigationPath path;
    // The destination is read after the wait, so a change in the meantime counts. If no path is
    // found, the old one stays.
    if (Navigation::FindPath(place().position(), input_->destination(), path)) SetPath(path.corners);
}

void VehicleLocomotion::SetCarving(bool carving) const {
    if (NavigationObstacle* obstacle = Find<NavigationObstacle>()) obstacle->setCarving(carving);
}

// ---- The controls ----

void VehicleLocomotion::setTorque(float torque) { torque_ = std::clamp(torque, -1.0f, 1.0f); }

void VehicleLocomotion::setSteeringAngle(float share) { steeringAngle_ = std::clamp(share, -1.0f, 1.0f); }

float VehicleLocomotion::GetTorque(float sidewaysDistance) const {
    // With the defaults, 5 metres to the side give 0.5 + 0.5 * 0.5 = 0.75.
    const float aside = maxPlaneDistance > 0 ? std::min(std::abs(sidewaysDistance) / maxPlaneDistance, 1.0f) : 1;
    return minTorque + (1 - minTorque) * (1 - aside);
}

void VehicleLocomotion::Halt() {
    torque_ = 0;
    brake = true;
}

// ---- Steps ----

void VehicleLocomotion::Created() {
    input_ = &object().Need<VehicleInput>();
    input_->destinationChanged.Add(this, &VehicleLocomotion::OnDestinationChanged);
    SetCarving(false);
}

void VehicleLocomotion::FrameStep() {
    if (!isMoving()) return Halt();
    destination_ = path_[next_];
    const Vector3 way = destination_ - place().position();
    // With a lookAhead of 10, a point 40 metres away and 8 to the side counts as 2 to the side.
    const float aside = Vector3::Dot(way, place().right()) * (way.length() > lookAhead ? lookAhead / way.length() : 1);
    const bool isRightBehind = aside == 0 && Vector3::Dot(way, place().forward()) < -stopDistance;
    setSteeringAngle(isRightBehind ? 1 : 2 * aside); // with 0 it would drive straight on and never come back
    setTorque(GetTorque(aside));
    brake = false;

    const bool isLast = next_ + 1 == path_.size();
    if (Framework::MathHelper::HorizontalMagnitude(way) >= (isLast ? stopDistance : rotateDistance)) return;
    ++next_;
    if (!isLast) return;
    Halt();
    steeringAngle_ = 0;
    SetCarving(true);
}

void VehicleLocomotion::Disabled() {
    SetPath(std::vector<Vector3>{});
    Halt();
    steeringAngle_ = 0;
    // SetPath returns early for an empty path and leaves the carving alone. So if only this
    // component is switched off, a parked vehicle keeps its hole.
    if (!object().activeInTree()) SetCarving(false);
}

} // namespace Olvex::Game
