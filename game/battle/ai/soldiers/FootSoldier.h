// What the soldiers among the units do alike.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Framework::AI {
class Action;
}
namespace Olvex::Framework::Weapons {
struct WeaponShootEventArgs;
}

namespace Olvex::Game {

class GameWeapon;
class WalkerInput;
enum class HumanSoundType : int32_t;

// He only gives orders to his walker's input. Each kind puts these handlers into a tree of its own, replaces those
// that it does differently, and adds how it picks a cover and how long it fires and pauses.
class FootSoldier : public TreeUnit<WalkerUnit> {
public:
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier; }
    bool isAboutFiring() const override; // during a burst, and towards the end of the lock before it

    // ---- For trees ----

    virtual Result WaitReachCover(bool begin);
    virtual Result SelectTarget(); // the nearest
    virtual bool NoTarget() const;
    virtual Result LockAtTarget(Framework::AI::Action& sender, bool begin); // for as long as the node holds it
    virtual Result StopLockingTarget(Framework::AI::Action& sender, bool begin);
    virtual Result ReloadWeapon(bool begin);
    virtual Result StayIdle();

protected:
    static constexpr float HighGround = 1; // metres from which he is on a terrace or a roof

    // ---- The two halves of an action: `return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();` ----

    Result BeginBurst(float seconds);
    Result ContinueBurst(); // ends early with the clip, or with the target
    Result EndBurst();
    Result BeginPause(float seconds);
    Result ContinuePause();
    Result BeginReload(float extraSeconds); // ReloadWeapon is its other half

    Result LockSilently(Framework::AI::Action& sender, bool begin); // a LockAtTarget without his call
    float DrawBurst(const Framework::MinMax& seconds) const;        // what is left in a low clip goes in one
    virtual bool isClipEmpty() const { return clipAmmo() == 0; }
    bool isInBurst() const { return !burstWatch_.isOver(); }
    const Framework::TimeWatch& pauseWatch() const { return pauseWatch_; }
    static bool IsNearlyOver(const Framework::TimeWatch& watch, float from = 0.8f); // it runs, and is past that share

    // ---- Covers ----

    // The answer of a SelectCover. Given none he keeps the cover that he has; without one he searches again.
    Result GoTo(Cover* cover);
    Result WaitUntilSettled(bool begin) const; // a WaitReachCover that also waits for the end of his run
    // Free ones of his side, or none.
    Cover* SpawnerCover(std::optional<Posture> posture = {}) const;
    Cover* CoveredNearby(const CoverFilter& filter) const; // the nearest, if it is within reach
    Cover* CoveredNearbyOrAny(const CoverFilter& filter) const;
    bool isInSniperCover() const;

    // ---- Single shots ----

    Actor* NearestFoeMachine() const; // or none
    // Warns his target, and holds the node for the time that his level needs. Answers that time.
    float BeginAiming(Framework::AI::Action& lock, const Framework::MinMax& fromLastLevelToFirst);
    // His weapon aims at the point, which is on or near that part of his target; he himself, from low ground, ahead.
    void AimAhead(const ActorTarget& part, const Engine::Vector3& point);

    // ---- His weapon, which comes from a pool and may have served another kind ----

    virtual void SetUp(GameWeapon&) {}  // in each life
    virtual void OnShot(GameWeapon&) {} // while he lives
    // Its second slot does half as much damage again, and is loaded by the chance of his ability.
    void PrepareStrongShots(Framework::Weapons::Weapon& weapon);
    void ChooseNextShot(Framework::Weapons::Weapon& weapon);

    WalkerInput& input() const;
    GameWeapon* weapon() const; // in hand, or none
    int clipAmmo() const;       // 0 without a weapon
    virtual void Say(HumanSoundType line);
    float levelFraction() const; // 0 at the first level, 1 at the last

    void Steer() override; // keeps his aim on the best point of his target
    void Reboot() override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    bool hasArrived() const;
    void ListenTo(GameWeapon* weapon);
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);

    Engine::Ref<GameWeapon> heardWeapon_; // he has dropped it by the time he is pooled
    Framework::TimeWatch lockWatch_;
    Framework::TimeWatch burstWatch_;
    Framework::TimeWatch pauseWatch_;
    Framework::TimeWatch reloadWatch_;
    int drawnShots_ = 0; // in this life
};

} // namespace Olvex::Game
