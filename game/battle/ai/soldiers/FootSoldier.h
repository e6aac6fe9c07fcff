// What the soldiers among the units do alike.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Framework::AI {
class Action;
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
    virtual Result StopLockingTarget();
    virtual Result ReloadWeapon(bool begin);
    virtual Result StayIdle();

protected:
    // ---- The two halves of an action: `return begin ? BeginBurst(fireTime.Random()) : ContinueBurst();` ----

    Result BeginBurst(float seconds);
    Result ContinueBurst(); // ends early with the clip, or with the target
    Result BeginPause(float seconds);
    Result ContinuePause();

    WalkerInput& input() const;
    GameWeapon* weapon() const; // in hand, or none
    int clipAmmo() const;       // 0 without a weapon
    void Say(HumanSoundType line);

    void Steer() override; // keeps his aim on the best point of his target
    void Reboot() override;

private:
    Framework::TimeWatch lockWatch_;
    Framework::TimeWatch burstWatch_;
    Framework::TimeWatch pauseWatch_;
    Framework::TimeWatch reloadWatch_;
};

} // namespace Olvex::Game
