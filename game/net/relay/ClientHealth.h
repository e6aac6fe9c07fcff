// Keeps the health of a commander, a unit, a shield or a score box alike on the two devices of a battle.
#pragma once

#include <cstdint>
#include <limits>

#include "framework/core/TimeWatch.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Game {

class Actor;

// Each device reports every change. When nothing has happened for a moment, both settle on the lower of their values.
// The host also reports the death.
class ClientHealth : public Engine::Component {
public:
    static constexpr float ServerHealthDelay = 0.2f; // seconds

    // Who has killed it, as the host sees the sides.
    static constexpr uint8_t ByHost = 1;
    static constexpr uint8_t ByOtherSide = 2;
    uint8_t hitter = 0; // on the guest; 0 before the report

    void SetHealth(float serverHealth); // the other device reports it
    float serverHealth() const { return serverHealth_; }

    void Created() override;
    void FrameStep() override;
    void Disabled() override;

private:
    static constexpr float Unreported = std::numeric_limits<float>::max();

    const Actor* SharedActor() const; // none when the other device has no twin of it
    void OnHealthChange(Framework::Health& health, const Framework::HealthChangeEventArgs& change);
    void OnDie(Framework::EventManager::Sender sender);

    Engine::Ref<Framework::Health> health_;
    float serverHealth_ = Unreported;
    bool ignoreHealthChange_ = false; // while it writes the health itself
    Framework::TimeWatch applyWatch_;
};

// The kind of modifier for battles of two devices. Hits count there as they do elsewhere.
class MPDamageModifier : public Framework::DamageModifier {};

} // namespace Olvex::Game
