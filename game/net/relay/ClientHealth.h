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
// Only the host decides who dies: on the guest nobody does before the host has said so.
class ClientHealth : public Engine::Component {
public:
    static constexpr float ServerHealthDelay = 0.2f; // seconds
    static constexpr float Patience = 3;             // seconds: to the other device and back, over the slowest line

    // Who has killed it, as the host sees the sides.
    static constexpr uint8_t ByHost = 1;
    static constexpr uint8_t ByOtherSide = 2;
    uint8_t hitter = 0; // on the guest; 0 before the report

    void SetHealth(float serverHealth); // the other device reports it
    float serverHealth() const { return serverHealth_; }

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;
    void Disabled() override;

private:
    static constexpr float Unreported = std::numeric_limits<float>::max();

    const Actor* SharedActor() const; // none when the other device has no twin of it
    void OnHealthChange(Framework::Health& health, const Framework::HealthChangeEventArgs& change);
    void OnDie(Framework::EventManager::Sender sender);
    void NoteHealing(float health);
    void Settle();
    void ReportFall() const;

    Engine::Ref<Framework::Health> health_;
    float serverHealth_ = Unreported;
    bool ignoreHealthChange_ = false; // while it writes the health itself
    Framework::TimeWatch applyWatch_;

    float unansweredHealing_ = 0; // what was healed here and not yet there; below 0 the other way round
    Framework::TimeWatch healingWatch_;
    Framework::TimeWatch orphanWatch_; // on the guest, while the host owes his word about a death
};

// The kind of modifier for battles of two devices. Hits count there as they do elsewhere.
class MPDamageModifier : public Framework::DamageModifier {};

} // namespace Olvex::Game
