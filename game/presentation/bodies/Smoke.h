// The smoke of cigarettes and of damaged machines.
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

// It smoulders; now and then the smoker draws on it for a second and breathes out. His death puts it out for good.
class CigaretteSmock : public Engine::Component {
public:
    float duration = 1;         // seconds of a breath
    Framework::MinMax interval; // seconds from its end to the next draw
    Engine::Ref<Engine::ParticleSystem> breath;
    Engine::Ref<Engine::ParticleSystem> smock;
    Engine::Vector3 minRotation{-15, 275, 0}; // between which a breath is turned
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

// The less health its object has, the more it smokes. Only a new life ends that.
class DamageSmock : public Engine::Component {
public:
    Engine::Ref<Engine::ParticleSystem> smock; // on an object of its own
    float startPercent = 0.5f;                 // the share of health at which it begins
    Framework::MinMax emission{2, 10};         // particles a second, from there to no health

    void Enabled() override;
    void Started() override;

private:
    void HandleDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit);

    Engine::Ref<Framework::Health> health_;
};

} // namespace Olvex::Game
