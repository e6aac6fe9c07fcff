// The machine gunner who comes down a rope from the transport helicopter.
#pragma once

#include "framework/core/values/Lerp.h"
#include "game/battle/ai/soldiers/ShooterLMGSoldier.h"

namespace Olvex::Game {

class DefenderHelicopter;

// The soldier slides down with empty hands, and then fights like any machine gunner. If he is shot on the rope, he
// falls.
class HelicopterRopeSoldier : public ShooterLMGSoldier {
public:
    float ropeDuration = 2;                     // seconds
    Engine::Ref<DefenderHelicopter> helicopter; // set by the helicopter for one life; without one he waits where he is

    bool isOnRope() const { return slide_.isEnabledButNotOver(); }

    UnitNames unitId() const override { return UnitNames::HelicopterRopeSoldier; }
    uint8_t GetStateUnitId() const override { return static_cast<uint8_t>(UnitNames::DefenderHelicopter); }
    bool isAirborne() const override { return !hasLanded_; }
    Engine::Vector3 velocity() const override;

    Result Down() const; // runs until he is on the ground

    void FrameStep() override;

protected:
    bool isOverrided() const override { return true; }
    Tree TakeTree() override;

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void EnableSpecial(bool hangs);
    void Slide();
    void Land();
    void Fall();
    float GroundBelow(const Engine::Vector3& point) const;
    void DelayRagdoll(float seconds) const;

    Framework::Lerp slide_;          // share of the rope that is above him
    bool hasLanded_ = false;         // false while he is on the rope, and if he died there
    std::optional<float> fallingTo_; // the height of the ground, once he was shot off the rope
};

} // namespace Olvex::Game
