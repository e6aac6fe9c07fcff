// Shows from where a hit came and how hard it was.
#pragma once

#include <optional>
#include <vector>

#include "framework/core/StaticBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Game::UI {

// An arrow that points in the direction of a hit. Its picture must point up. Needs a Fading on the same object.
class DamageDirection : public Engine::Component {
public:
    void SetDirection(float angle); // degrees anticlockwise; shows the arrow, which then fades away

    void FrameStep() override;

private:
    Framework::TimeWatch shownWatch_;
};

// Reacts to hits with an arrow around the middle of its rectangle, a red flash and a shake of the camera. The static
// operations use the instance created last, and do nothing without one or without a camera.
class DamageHud : public Framework::StaticBehaviour {
public:
    Engine::Ref<Engine::Object> directionPrefab; // a template with a DamageDirection
    int maxVisibleDirection = 3;                 // how many arrows can be seen at once; at least 1

    // Each may be none.
    Engine::Ref<Framework::Fading> redScreen;
    Engine::Ref<Framework::Fading> blood;
    std::optional<Framework::CameraShakeParams> shake; // each hit sets the first direction and the sign of the roll

    // For a victim in the middle of the screen.
    static void OnDamage(const Engine::Vector3& source, Framework::HitType type);
    static void OnDamage(const Engine::Vector3& victim, const Engine::Vector3& source, Framework::HitType type);
    static void ShowBlood();

    void Created() override;
    void FrameStep() override;

protected:
    void Clear();                                               // removes all traces of earlier hits
    virtual float GetRedDensity(Framework::HitType type) const; // the opacity that a hit adds to the red screen
    virtual float shakeIntensity() const { return 0.5f; }

private:
    void ShowHit(const Engine::Vector2& way, const Engine::Vector3& source, Framework::HitType type);
    void Shake(const Engine::Vector2& way, const Engine::Vector3& source);
    void Redden(Framework::HitType type) const;

    static inline Engine::Ref<DamageHud> instance_;

    std::vector<Engine::Ref<DamageDirection>> damages_;
    size_t index_ = 0; // of the arrow to use next
};

} // namespace Olvex::Game::UI
