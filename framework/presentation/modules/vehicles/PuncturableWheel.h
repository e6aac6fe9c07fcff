// Wheels whose tyres can be shot flat, and the chassis that tilts then.
#pragma once

#include "framework/core/battle/Health.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Modules::Vehicles {

class PuncturableWheel;

// Tilts its object a little with each flat tyre. Enabled only while it tilts.
class PuncturableChassis : public DynamicBehaviour {
public:
    SmoothingParameters punctureSmoothing;

    virtual void NotifyWheelPuncture(const PuncturableWheel& puncturedWheel);

    void Started() override;
    void FrameStep() override;

private:
    Smoothing3 euler_; // in world space
    TimeWatch updateWatch_;
};

// A wheel with its own health. Belongs on the object with the wheel's collider.
class PuncturableWheel : public Health {
public:
    Engine::Ref<PuncturableChassis> chassis;
    Engine::Ref<Engine::Object> puncturePrefab;                         // the effect's template
    Engine::Vector3 puncturePrefabDirection = Engine::Vector3::Forward; // the effect's direction in the wheel's space
    float punctureHeight = 0.2f;                                        // how far the wheel sinks, in metres
    Engine::Vector3 punctureRotation{2, 0, 2};                          // how far the chassis tilts, in degrees
    HitType punctureHitType = HitType::None;                            // other hits do no damage

protected:
    void HandleDie(EventManager::Sender sender) override;
    void HandleHit(EventManager::Sender sender, HitEventArgs& hit) override;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args) override;

private:
    std::optional<Engine::Vector3> fullPosition_; // the local position before the puncture, while the tyre is flat
};

} // namespace Olvex::Framework::Modules::Vehicles
