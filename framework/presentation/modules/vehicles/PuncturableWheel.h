// Tyres that can be shot flat.
#pragma once

#include "framework/core/battle/Health.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Modules::Vehicles {

class PuncturableWheel;

// Tilts its object a little further with each flat tyre. It works only while it tilts.
class PuncturableChassis : public DynamicBehaviour {
public:
    SmoothingParameters punctureSmoothing;

    virtual void NotifyWheelPuncture(const PuncturableWheel& puncturedWheel);

    void Started() override;
    void FrameStep() override;

private:
    Smoothing3 euler_; // in the world
    TimeWatch updateWatch_;
};

// A wheel with health of its own, on the object with its collider.
class PuncturableWheel : public Health {
public:
    Engine::Ref<PuncturableChassis> chassis;
    Engine::Ref<Engine::Object> puncturePrefab;                         // the effect
    Engine::Vector3 puncturePrefabDirection = Engine::Vector3::Forward; // that the effect faces, in the wheel's space
    float punctureHeight = 0.2f;                                        // how far the wheel drops
    Engine::Vector3 punctureRotation{2, 0, 2};                          // how far the chassis tilts
    HitType punctureHitType = HitType::None;                            // no other hits hurt it

protected:
    void HandleDie(EventManager::Sender sender) override;
    void HandleHit(EventManager::Sender sender, HitEventArgs& hit) override;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args) override;

private:
    std::optional<Engine::Vector3> fullPosition_; // relative to its parent, while it is flat
};

} // namespace Olvex::Framework::Modules::Vehicles
