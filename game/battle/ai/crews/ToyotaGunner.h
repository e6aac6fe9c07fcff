// The gunner on the back of a pickup.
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

// The gunner fires the pickup's gun, and decides for himself on both devices. He is no Actor: he can be hit, but nobody
// aims at him. The object is not reused after his death.
class ToyotaGunner : public Framework::Controller, public Gunner {
public:
    float fireTime = 0.6f;                // seconds of a burst
    Framework::MinMax fireInterval{1, 3}; // seconds between two
    float healthShare = 0.35f;            // of the pickup's full health

    void Board(VehicleUnit& pickup, Framework::Weapons::Weapon& gun);    // he joins the pickup's side
    void SetAirTargetChance(float chance) { airTargetChance_ = chance; } // chance that he picks a flying target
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
    Engine::Ref<Framework::Weapons::Weapon> gun_; // none once he is dead, since another gunner may get it
    float airTargetChance_ = 0;
    Engine::Ref<Actor> target_;
    float neckRnd_ = 0; // drawn for each target: decides between its neck and its chest
};

} // namespace Olvex::Game
