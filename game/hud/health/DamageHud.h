// Tells the player where a hit came from, and how hard it was.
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

// An arrow that points up until it is turned. Its object needs a Fading.
class DamageDirection : public Engine::Component {
public:
    void SetDirection(float angle); // degrees, anticlockwise; it is shown, and fades away

    void FrameStep() override;

private:
    Framework::TimeWatch shownWatch_;
};

// An arrow about the middle of its rectangle, a red flash and a shake of the camera. The newest one answers; without
// one, or without a camera, nothing happens.
class DamageHud : public Framework::StaticBehaviour {
public:
    Engine::Ref<Engine::Object> directionPrefab; // a template with a DamageDirection
    int maxVisibleDirection = 3;                 // arrows, used in turn; at least 1

    // All may be none.
    Engine::Ref<Framework::Fading> redScreen;
    Engine::Ref<Framework::Fading> blood;
    std::optional<Framework::CameraShakeParams> shake; // each hit sets its first direction and the sign of its roll

    static void OnDamage(const Engine::Vector3& source, Framework::HitType type); // as seen from the screen's middle
    static void OnDamage(const Engine::Vector3& victim, const Engine::Vector3& source, Framework::HitType type);
    static void ShowBlood();

    void Created() override;
    void FrameStep() override;

protected:
    void Clear(); // nothing is left of earlier hits
    virtual float GetRedDensity(Framework::HitType type) const; // the opacity that a hit adds
    virtual float shakeIntensity() const { return 0.5f; }

private:
    void ShowHit(const Engine::Vector2& way, const Engine::Vector3& source, Framework::HitType type);
    void Shake(const Engine::Vector2& way, const Engine::Vector3& source);
    void Redden(Framework::HitType type) const;

    static inline Engine::Ref<DamageHud> instance_;

    std::vector<Engine::Ref<DamageDirection>> damages_;
    size_t index_ = 0; // of the next one
};

} // namespace Olvex::Game::UI
