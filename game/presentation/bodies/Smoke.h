// The smoke of cigarettes and of damaged vehicles.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"

namespace Engine {
class ParticleSystem;
}
namespace Olvex::Framework {
class Health;
class HitEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Lets a cigarette smoulder. Now and then the smoker inhales for a second and breathes out smoke. When he dies the
// cigarette goes out for good.
class CigaretteSmock : public Engine::Component {
public:
    float duration = 1;         // how long he breathes out, in seconds
    Framework::MinMax interval; // seconds until he inhales again
    Engine::Ref<Engine::ParticleSystem> breath;
    Engine::Ref<Engine::ParticleSystem> smock;
    Engine::Vector3 minRotation{-15, 275, 0}; // the limits of the random rotation for each breath
    Engine::Vector3 maxRotation{15, 335, 0};

    void Started() override;
    void FrameStep() override;

private:
    enum class Phase : uint8_t { Smouldering, Drawing, Breathing };

    void Enter(Phase phase, float seconds);

    Phase phase_ = Phase::Smouldering;
    Framework::TimeWatch watch_;
    Engine::Ref<Framework::Health> health_;
};

// Emits more smoke the less health its object has. The smoke doesn't end before the unit returns from its pool.
class DamageSmock : public Engine::Component {
public:
    Engine::Ref<Engine::ParticleSystem> smock; // must be on an object of its own
    float startPercent = 0.5f;                 // below this share of the health there is smoke
    Framework::MinMax emission{2, 10};         // particles a second: at startPercent, and without any health

    void Enabled() override;
    void Started() override;

private:
    void HandleDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit);

    Engine::Ref<Framework::Health> health_;
};

} // namespace Olvex::Game
