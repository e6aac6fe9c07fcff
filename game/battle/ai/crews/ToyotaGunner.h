// The soldier on the back of a pickup.
#pragma once

#include "framework/core/battle/Controller.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/ai/crews/Gunner.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class Actor;
class VehicleUnit;

// He fires the pickup's gun, and decides for himself on either device. He is no actor: he can be shot, but nobody aims
// at him. He lives once.
class ToyotaGunner : public Framework::Controller, public Gunner {
public:
    float fireTime = 0.6f;                // seconds of a burst
    Framework::MinMax fireInterval{1, 3}; // seconds between two
    float healthShare = 0.35f;            // of the pickup's full health

    void Board(VehicleUnit& pickup, Framework::Weapons::Weapon& gun);    // he takes its side
    void SetAirTargetChance(float chance) { airTargetChance_ = chance; } // that he turns to what flies
    bool isDead() const;
    Actor* target() const { return target_.get(); } // or none

    // ---- For his tree ----

    bool HastTarget() const override;
    Result StayIdle() override;
    Result SelectTarget() override;
    bool TargetExist() const override;
    Result FireTarget(Framework::AI::Action& sender, bool begin) override;
    void EndBurst() override;
    Result StopFire() override { return Result::Success; }

    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    float DrawPause() const override { return fireInterval.Random(); }
    bool registerable() const override { return false; }
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    Engine::Ref<VehicleUnit> toyota_;
    Engine::Ref<Framework::Weapons::Weapon> gun_; // none once he is dead: it will be another's
    float airTargetChance_ = 0;
    Engine::Ref<Actor> target_;
    float neckRnd_ = 0; // drawn with each target: for its neck or its chest
};

} // namespace Olvex::Game
