// The attack helicopter.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/ArmedMachine.h"

namespace Olvex::Framework::Weapons {
struct WeaponShootEventArgs;
}

namespace Olvex::Game {

class FlyerInput;
class GameWeapon;

// The helicopter fires three bursts from a distance. Then it flies over its target along a line, firing faster, with
// more spread and a few grenades, and returns round the edge of the field. Only one helicopter at a time makes such a
// run. With its ability it drops a medical kit on each run.
class ShooterHelicopter : public ArmedMachine<FlyerUnit> {
public:
    Framework::MinMax fireTime{0.8f, 1.2f}; // seconds of a burst
    Framework::MinMax fireInterval{2, 5};   // seconds before each
    float attackDistance = 20;              // metres from its target
    float lockTime = 2;                     // seconds for which it hovers before a run
    float targetSmoothing = 2;              // smoothing of the line as it follows the target sideways
    std::vector<Engine::Ref<GameWeapon>> weapons;
    Engine::Ref<GameWeapon> grenadeWeapon;    // may be none
    Engine::Ref<Engine::Object> playerMedkit; // templates with a DropBox; may be none
    Engine::Ref<Engine::Object> opponentMedkit;

    UnitNames unitId() const override { return UnitNames::ShooterHelicopter; }
    UnitFightMode fightMode() const override { return UnitFightMode::InAir | UnitFightMode::Mechanical; }

    // ---- For its tree: from afar ----

    Result SelectTarget(); // succeeds even without a target
    Result GotoFirePosition(bool begin);
    Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    Result FireTarget(bool begin);

    // ---- A run ----

    bool IsLineFree() const; // no attack helicopter of the other side hovers on the line
    Result GotoAttackPosition(bool begin);
    Result AcquireFireLine(bool begin);
    Result AttackFireLine(bool begin);
    Result MoveOut(bool begin);
    Result MoveBack(bool begin);

    void FrameStep() override;

protected:
    Tree TakeTree() override;
    void Operate() override;
    void PullTriggers() override;
    void ReleaseTriggers() override;

    void Initialize() override;
    void Reboot() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    FlyerInput& input() const;
    Engine::Vector3 attackPosition() const;
    Engine::Vector3 DrawFirePosition() const;
    void FaceTarget();
    void AimAtChest();

    void BeginFireLine();
    void FollowFireLine();
    void FireAlongLine();

    // Factors of the values that its guns had at the start of this life.
    void SetFireRate(float factor);
    void SetSpread(float factor);
    void FollowRun();

    void ConfigGrenades();
    void ThrowGrenades();
    void StopGrenades();
    void TurnLauncher();
    void OnGrenadeShot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    void DropMedkit();

    std::vector<float> fireRates_; // seconds between two shots of each gun
    Engine::Vector2 spread_;
    bool isOnARun_ = false;
    bool dropsMedkit_ = false; // it drops one as soon as it gets near the middle of the field

    Framework::TimeWatch lockWatch_;
    Framework::TimeWatch fireLineWatch_;
    Framework::TimeWatch grenadeWatch_; // until the first grenade
    Engine::Vector3 fireLineEnd_;
    Framework::LerpSmoothing fireLineX_;
    float side_ = 1; // metres along x from the target to the line: 1 or -1
};

} // namespace Olvex::Game
