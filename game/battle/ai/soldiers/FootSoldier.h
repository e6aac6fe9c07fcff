// The base class of the units that are soldiers.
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

// The soldier only gives orders to his WalkerInput. Each kind of soldier puts these handlers into its own behaviour
// tree, overrides those that it does differently, and adds how it chooses a cover and how long it fires and pauses.
class FootSoldier : public TreeUnit<WalkerUnit> {
public:
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier; }
    bool isAboutFiring() const override; // during a burst, and towards the end of the lock before it

    // ---- For trees ----

    virtual Result WaitReachCover(bool begin);
    virtual Result SelectTarget(); // the nearest enemy
    virtual bool NoTarget() const;
    virtual Result LockAtTarget(Framework::AI::Action& sender, bool begin); // aims for as long as the node lasts
    virtual Result StopLockingTarget(Framework::AI::Action& sender, bool begin);
    virtual Result ReloadWeapon(bool begin);
    virtual Result StayIdle();

protected:
    static constexpr float HighGround = 1; // metres; above this he is on a terrace or a roof

    // ---- The two halves of an action: `return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();` ----

    Result BeginBurst(float seconds);
    Result ContinueBurst(); // ends early if the clip is empty or the target dies
    Result EndBurst();
    Result BeginPause(float seconds);
    Result ContinuePause();
    Result BeginReload(float extraSeconds); // ReloadWeapon is the second half

    Result LockSilently(Framework::AI::Action& sender, bool begin); // like LockAtTarget, but without his call
    float DrawBurst(const Framework::MinMax& seconds) const;        // if few rounds are left, long enough for all
    virtual bool isClipEmpty() const { return clipAmmo() == 0; }
    bool isInBurst() const { return !burstWatch_.isOver(); }
    const Framework::TimeWatch& pauseWatch() const { return pauseWatch_; }
    static bool IsNearlyOver(const Framework::TimeWatch& watch, float from = 0.8f); // past that share, but not over

    // ---- Covers ----

    // The result of a SelectCover. If `cover` is none he keeps his own; if he has none either, the search goes on.
    Result GoTo(Cover* cover);
    Result WaitUntilSettled(bool begin) const; // like WaitReachCover, but he also has to stop running
    // These return a free cover of his side, or none.
    Cover* SpawnerCover(std::optional<Posture> posture = {}) const;
    Cover* CoveredNearby(const CoverFilter& filter) const; // the nearest one within reach
    Cover* CoveredNearbyOrAny(const CoverFilter& filter) const;
    bool isInSniperCover() const;

    // ---- Single shots ----

    Actor* NearestFoeMachine() const; // or none
    // Warns his target, and makes the node last for the time that his level needs. Returns that time.
    float BeginAiming(Framework::AI::Action& lock, const Framework::MinMax& fromLastLevelToFirst);
    // Aims the weapon at `point`, which is on or near that part of his target. On low ground his body leads a moving
    // target.
    void AimAhead(const ActorTarget& part, const Engine::Vector3& point);

    // ---- His weapon: it comes from a pool, and may have served another kind of unit ----

    virtual void SetUp(GameWeapon&) {} // called in each life
    // Called while he lives: when he pulls the trigger, and for each shot.
    virtual void OnFireStarted(GameWeapon&) {}
    virtual void OnShot(GameWeapon&) {}
    // The weapon's second slot does 50% more damage. It is used for a shot when his ability's chance comes up.
    void PrepareStrongShots(Framework::Weapons::Weapon& weapon);
    void ChooseNextShot(Framework::Weapons::Weapon& weapon);
    bool isFirstShot() const; // none was chosen in this burst yet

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
    void HandleFireStarted(Framework::Weapons::Weapon&);
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);

    Engine::Ref<GameWeapon> heardWeapon_; // the weapon he listens to; he has dropped it by the time he is pooled
    Framework::TimeWatch lockWatch_;
    Framework::TimeWatch burstWatch_;
    Framework::TimeWatch pauseWatch_;
    Framework::TimeWatch reloadWatch_;
    int drawnBurst_ = 0; // the burst for which the ability was drawn last
    int drawnShots_ = 0; // how often in this burst
};

} // namespace Olvex::Game
