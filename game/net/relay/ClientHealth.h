// Keeps the health of a commander, unit, shield or score box equal on the two devices of a battle.
#pragma once

#include <cstdint>
#include <limits>

#include "framework/core/TimeWatch.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Game {

class Actor;

// Each device reports every change. After a moment without changes both use the lower of their two values. Only the
// host decides about deaths: on the guest nobody dies before the host has reported it.
class ClientHealth : public Engine::Component {
public:
    static constexpr float ServerHealthDelay = 0.2f; // seconds without a change until the values are compared
    static constexpr float Patience = 3; // seconds; the longest way of a message to the other device and back

    // Values of `hitter`, as seen by the host.
    static constexpr uint8_t ByHost = 1;
    static constexpr uint8_t ByOtherSide = 2;
    static constexpr uint8_t ByPartner = 3; // only crates, in a mission for two; the host may get it, too
    uint8_t hitter = 0;                     // set on the guest by the host's report; 0 before it

    void SetHealth(float serverHealth); // called when the other device reports its value
    float serverHealth() const { return serverHealth_; }

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;
    void Disabled() override;

private:
    static constexpr float Unreported = std::numeric_limits<float>::max();

    void Introduce();
    void TakeFullHealth(float full);
    const Actor* SharedActor() const; // none if the other device doesn't have this actor
    void OnHealthChange(Framework::Health& health, const Framework::HealthChangeEventArgs& change);
    void OnDie(Framework::EventManager::Sender sender);
    void NoteHealing(float health);
    void Settle();
    void ReportFall() const;

    Engine::Ref<Framework::Health> health_;
    float serverHealth_ = Unreported;
    bool ignoreHealthChange_ = false; // set while this component changes the health itself
    bool isBattleOn_ = false;         // as of the last change of the health
    Framework::TimeWatch applyWatch_;

    // Health gained here of which the other device may not know yet; negative in the opposite case.
    float unansweredHealing_ = 0;
    Framework::TimeWatch healingWatch_;
    Framework::TimeWatch orphanWatch_; // on the guest: how long to wait for the host's report of a death
};

// A damage modifier for battles of two devices. It changes nothing, since hits count as in other battles.
class MPDamageModifier : public Framework::DamageModifier {};

} // namespace Olvex::Game
