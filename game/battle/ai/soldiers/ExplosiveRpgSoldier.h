// The soldier with an RPG.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// The soldier fires one rocket at a time, at machines first, and waits a while for a moving target to stop. His ability
// is a faster rocket.
class ExplosiveRpgSoldier : public FootSoldier {
public:
    float changeCoverFactor = 0.3f;          // chance that he changes his cover after a reload
    Framework::MinMax lookDuration{2, 4};    // seconds of aiming, from the last level to the first
    Framework::MinMax waitDuration{1, 2.5f}; // seconds until he lowers the tube, from the smartest to the least smart
    float initialRocketSpeed = 10;           // metres a second, without his ability

    UnitNames unitId() const override { return UnitNames::ExplosiveRpgSoldier; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override;
    std::optional<float> timeToFireRocket() const override { return aimWatch_.timeLeft(); }

    // ---- For his tree ----

    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override;
    virtual Result SelectCover() { return GoTo(FindCover()); }
    Result WaitReachCover(bool begin) override { return WaitUntilSettled(begin); }
    Result SelectTarget() override;
    bool NoTarget() const override;
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override;
    virtual Result Fire(bool begin);
    Result ReloadWeapon(bool begin) override;
    virtual bool NeedChangeTarget(); // he leaves his cover, and picks a target from the next

protected:
    virtual Cover* FindCover(); // or none

    Tree TakeTree() override;
    void Steer() override;
    void Reboot() override;
    void SetUp(GameWeapon& launcher) override;

private:
    bool waitsForTargetToStop() const;

    bool aimsAtCover_ = false; // at the cover of his target, during this lock
    Framework::TimeWatch aimWatch_;
    Framework::TimeWatch triggerWatch_;
};

using InvaderRpgSoldier = InvaderOf<ExplosiveRpgSoldier, UnitNames::ISISExplosiveRpgSoldier>;

} // namespace Olvex::Game
