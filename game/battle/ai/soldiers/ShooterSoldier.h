// The base class of the soldiers of the category Shooter.
#pragma once

#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// The soldier attacks the other side's commanders, and its units only if it has no commander.
class ShooterSoldier : public FootSoldier {
public:
    Result SelectTarget() override;
    virtual bool NeedReload() const { return isClipEmpty(); }

protected:
    const ActorTarget* bodyPoint() const; // the neck or the chest of his target, drawn with each target; or none
    // To be called in every step of Fire, since sending the walker to another cover resets its order to aim.
    void AimUntilShot(bool begin);

    void OnShot(GameWeapon&) override { hasShot_ = true; }
    void Steer() override;

private:
    float neckChance_ = 0;
    bool hasShot_ = false; // during this Fire
};

// A shooter who fires bursts.
class BurstShooter : public ShooterSoldier {
public:
    Framework::MinMax fireTime{1, 2}; // seconds of a burst

    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override; // also sets how long the node lasts
    virtual Result Fire(bool begin);

    void Enabled() override;
};

} // namespace Olvex::Game
