/*
 * Joins units to the components that move them. GetReferences finds those components and must run
 * before HandleCached, which resets their input. A vehicle also holds a cover, and gives it up
 * when it dies or goes through the cache.
 */
#include "game/battle/actors/units/MachineUnits.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

Vector3 FlyerUnit::velocity() const { return flyer().velocity(); }

void FlyerUnit::GetReferences() {
    UnitActor::GetReferences();
    flyer_ = Find<FlyerLocomotion>();
}

void FlyerUnit::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    UnitActor::HandleCached(sender, args);
    flyer().input().ResetParams();
}

void VehicleUnit::setCurrentCover(Cover* cover) {
    if (cover == currentCover_.get()) return;
    // The old cover is left before the new one is taken, so that the vehicle doesn't hold two at
    // once.
    if (currentCover_) currentCover_->Leave(*this);
    currentCover_ = cover;
    if (!cover) return;
    cover->actor = this;
    // Taking a cover also sends the vehicle there; giving one up sets no new destination.
    vehicle().input().setDestination(cover->place().position());
}

Vector3 VehicleUnit::velocity() const { return tankController_ ? tankController_->velocity() : Vector3::Zero; }

void VehicleUnit::GetReferences() {
    UnitActor::GetReferences();
    vehicle_ = Find<VehicleLocomotion>();
    tankController_ = Find<TankController>();
}

void VehicleUnit::HandleDie(EventManager::Sender sender) {
    UnitActor::HandleDie(sender);
    setCurrentCover(nullptr);
}

void VehicleUnit::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    UnitActor::HandleCached(sender, args);
    vehicle().input().ResetParams();
    setCurrentCover(nullptr);
}

} // namespace Olvex::Game
