/*
 * Lowers a wheel when it dies and tilts the chassis smoothly towards a target that grows with each
 * puncture. HandleHit passes on only hits of the chosen type, and HandleDie tells the chassis. The
 * chassis then enables itself, turns a little each frame and disables itself when its watch is
 * over. HandleCached raises the wheel again.
 */
#include "framework/presentation/modules/vehicles/PuncturableWheel.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework::Modules::Vehicles {

using Engine::Vector3;

// ---- PuncturableChassis ----

void PuncturableChassis::Started() {
    DynamicBehaviour::Started();
    // Stays enabled if a puncture was reported before the start.
    setEnabled(updateWatch_.isEnabled());
}

void PuncturableChassis::NotifyWheelPuncture(const PuncturableWheel& puncturedWheel) {
    if (!updateWatch_.isEnabled()) {
        // Since the last puncture the vehicle may have turned, and the tilt from then may be incomplete.
        const Vector3 missing = euler_.target - euler_.current();
        // Starts from the actual angles and carries over the rest: with a target of 4 and a
        // current value of 3, 1 degree is added.
        euler_.Reset(place().eulerAngles());
        euler_.target += missing;
    }
    euler_.target += puncturedWheel.punctureRotation;
    // Each puncture restarts the watch, with half a second beyond the smoothing time for the tilt
    // to settle.
    updateWatch_.Begin(punctureSmoothing.smoothTime + 0.5f);
    setEnabled(true);
}

void PuncturableChassis::FrameStep() {
    if (Global::isGamePaused) return;
    place().setEulerAngles(euler_.Update(punctureSmoothing));
    if (updateWatch_.isEnabledButNotOver()) return;
    updateWatch_.End();
    setEnabled(false);
}

// ---- PuncturableWheel ----

void PuncturableWheel::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    if (hit.IntersectWith(punctureHitType)) Health::HandleHit(sender, hit);
}

void PuncturableWheel::HandleDie(EventManager::Sender sender) {
    if (chassis) chassis->NotifyWheelPuncture(*this);
    if (puncturePrefab) {
        const Vector3 direction = place().DirectionToWorld(puncturePrefabDirection);
        CacheManager::Spawn(puncturePrefab.get(), place().position(), Engine::Quaternion::LookRotation(direction));
    }
    // Must be saved before the wheel sinks, as HandleCached puts it back.
    fullPosition_ = place().localPosition();
    place().Move({0, -punctureHeight, 0});
    Health::HandleDie(sender);
}

void PuncturableWheel::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    if (fullPosition_) place().setLocalPosition(*fullPosition_);
    fullPosition_.reset();
    Health::HandleCached(sender, args);
}

} // namespace Olvex::Framework::Modules::Vehicles
