// The shield trooper.
#pragma once

#include "engine/math/Quaternion.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/WalkingRusher.h"

namespace Engine {
class AnimatorController;
}

namespace Olvex::Game {

// The shield trooper fires as he walks, and crouches behind his shield when he is hit. The shield has half his health.
// Without it he fights on with both hands on his gun. His ability is to walk faster.
class RusherShield : public WalkingRusher {
public:
    static constexpr uint8_t ShieldSubUnit = 1; // its type in messages

    Engine::Ref<Engine::Object> shield; // on his arm: an actor with its own health, events and body
    Engine::Ref<Engine::AnimatorController> shooterController; // for his animator, once the shield is gone

    UnitNames unitId() const override { return UnitNames::RusherShield; }
    bool coverFight() const override { return true; }

    void SpawnSubUnit(uint8_t type, uint16_t id) override; // the host has given the shield this id
    void DropShield();

    // ---- For his tree ----

    bool IsWalking() const override; // while he has a round in his clip
    Result Fire(bool begin) override;
    Result WaitFireInterval(bool begin) override;
    virtual bool NeedReload() const;
    virtual bool IsHit() const; // recently, and he still has his shield
    virtual Result Crouch(bool begin);
    virtual Result StandUp();
    virtual bool IsInCover() const;

    void FrameStep() override;
    void Destroyed() override;

protected:
    Tree TakeTree() override;
    float coverMargin() const override { return 2; }
    float speedFactor() const override { return 1 + abilityShare(); }
    bool ShouldRun(float distanceToCover) override { return isFarFromPlace(distanceToCover); } // to any far cover
    bool isClipEmpty() const override { return clipAmmo() == 0; }

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void TakeShieldBack();
    void HandleShieldDie(Framework::EventManager::Sender sender);
    void NameShield();
    void EnablePoser(bool enable);
    bool WasHitWithin(float seconds) const;

    Engine::Ref<Framework::Health> shieldHealth_;
    bool shieldDropped_ = false;
    bool isShieldNamed_ = false; // the shield has its id for this life

    // The values with which he was built.
    Engine::Ref<Engine::Object> shieldParent_;
    Engine::Vector3 shieldLocalPosition_;
    Engine::Quaternion shieldLocalRotation_;
    Engine::Ref<Engine::AnimatorController> shieldController_;
    float animatorSpeed_ = 1;
};

using VeteranSWAT = VeteranOf<RusherShield, UnitNames::VeteranSWAT>;

} // namespace Olvex::Game
