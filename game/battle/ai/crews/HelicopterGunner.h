// The soldier in the door of the transport helicopter.
#pragma once

#include "framework/core/battle/AnimatorManager.h"
#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/TreeUnit.h"
#include "game/battle/ai/crews/Gunner.h"

namespace Engine {
class BodyPoser;
}

namespace Olvex::Game {

class FlyerUnit;
class GameWeapon;
class GunnerInput;
class WalkerInventory;

class HelicopterGunnerAnimator : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::TriggerParameter> dead;
    Engine::Ref<Framework::BooleanParameter> fire;

protected:
    void CreateParameters() override;
};

// The gunner is a unit of its own, with a weapon that never runs out. He attacks the nearest soldier ahead of him. As
// the boss of a mission he has no helicopter, and fights where he stands.
class HelicopterGunner : public TreeUnit<UnitActor>, public Gunner {
public:
    using Result = Gunner::Result;

    Framework::MinMax fireTime{0.6f, 1.2f};  // seconds of a burst
    Framework::MinMax fireInterval{0.5f, 2}; // seconds between two
    float aimSmoothing = 5;                  // smoothing of his aim point, and of his turn towards it
    float ragdollDelay = 1.2f;               // seconds of the falling clip before he becomes a ragdoll
    Engine::Ref<Engine::Object> weaponPrefab;
    Engine::Ref<Engine::Object> aimTarget; // the point that his body turns to; may be none
    Engine::Ref<FlyerUnit> helicopter;     // set by the helicopter for one life

    GunnerInput& input() const { return *input_; }       // of the same object
    GameWeapon* weapon() const { return weapon_.get(); } // none while he is dead

    UnitNames unitId() const override { return UnitNames::HelicopterGunner; }
    uint8_t GetStateUnitId() const override { return static_cast<uint8_t>(UnitNames::DefenderHelicopter); }
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier; }
    bool isAboutFiring() const override { return isFiring_; }
    Engine::Vector3 velocity() const override;
    float distanceToPlayer() const override; // to the player's commander, on whichever side the gunner is
    void StopBattle() override;

    // ---- For his tree ----

    bool HastTarget() const override;
    Result StayIdle() override { return StopFire(); }
    Result SelectTarget() override;
    bool TargetExist() const override { return isTargetAlive(); }
    Result FireTarget(Framework::AI::Action& sender, bool begin) override;
    void EndBurst() override;
    Result StopFire() override;

    void FrameStep() override;

protected:
    float DrawPause() const override { return fireInterval.Random(); }
    Tree TakeTree() override { return TakeGunnerTree(); }
    void Steer() override;

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    float facing() const; // along z, towards the enemy: 1 or -1
    Actor* NearestAhead() const;
    void FollowInput();

    void TakeWeapon();
    void ReleaseWeapon();
    void OnFireStarted(Framework::Weapons::Weapon&);
    void OnFireStoped(Framework::Weapons::Weapon&);

    Engine::Ref<GunnerInput> input_;
    Engine::Ref<WalkerInventory> inventory_;
    Engine::Ref<HelicopterGunnerAnimator> animator_;
    Engine::Ref<Engine::BodyPoser> poser_; // or none

    Engine::Ref<GameWeapon> weapon_;
    bool isFiring_ = false; // he has pulled the trigger
    Framework::LerpSmoothing3 aimPoint_;
    Framework::LerpSmoothing aimWeight_;
};

} // namespace Olvex::Game
