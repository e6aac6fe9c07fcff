// What the soldiers of the shooters' family do alike.
#pragma once

#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// He goes for the other side's commanders, and for its units only when it has none.
class ShooterSoldier : public FootSoldier {
public:
    Result SelectTarget() override;
    virtual bool NeedReload() const { return isClipEmpty(); }

protected:
    const ActorTarget* bodyPoint() const; // the neck or the chest of his target, as drawn with it; or none
    // For each call of a Fire. A walker that is sent on to another cover forgets that it was to aim.
    void AimUntilShot(bool begin);

    void OnShot(GameWeapon&) override { hasShot_ = true; }
    void Steer() override;

private:
    float neckChance_ = 0;
    bool hasShot_ = false; // in this Fire
};

// Who fires bursts.
class BurstShooter : public ShooterSoldier {
public:
    Framework::MinMax fireTime{1, 2}; // seconds of a burst

    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override; // sets how long the node holds
    virtual Result Fire(bool begin);

    void Enabled() override;
};

} // namespace Olvex::Game
