// The sniper.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/ShooterSoldier.h"

namespace Olvex::Game {

// The sniper aims for a long time, with a laser that gives him away, fires once and hides. His ability is to aim at the
// head.
class ShooterSniperSoldier : public ShooterSoldier {
public:
    // From the last level to the first.
    Framework::MinMax fireInterval{4, 6}; // seconds in hiding
    Framework::MinMax lookDuration{2, 4}; // seconds of aiming

    Framework::MinMax targetSmoothing{0.5f, 4.5f}; // how fast his aim settles, from the first level to the last
    float changeCoverFactor = 0.3f; // chance that he leaves his cover after a reload, unless it is a sniper's cover

    UnitNames unitId() const override { return UnitNames::ShooterSniperSoldier; }
    bool coverFight() const override { return true; }
    bool isAboutFiring() const override { return IsNearlyOver(aimWatch_); }
    bool isSniper() const override { return true; }

    // ---- For his tree ----

    virtual Result SelectCover();
    bool NoTarget() const override; // no enemy is left; a dead target is replaced before the next shot
    Result SelectTarget() override;
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override;
    virtual Result Fire(Framework::AI::Action& sender, bool begin);
    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override;
    virtual bool NeedChangeTarget() const; // he leaves his cover, and picks a target from the next
    virtual Result WaitFireInterval(Framework::AI::Action& sender, bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override;
    void Reboot() override;

private:
    Cover* FindFirstCover() const;
    static Cover* FindNeighbour(const Cover& current);
    Engine::Vector3 mark() const; // the point on his target that he aims at

    bool isHeadshot_ = false;
    bool isLaserOn_ = false; // during this lock
    Framework::LerpSmoothing3 aim_;
    Framework::TimeWatch aimWatch_;
};

using VeteranSniper = VeteranOf<ShooterSniperSoldier, UnitNames::VeteranSniper>;
using InvaderSniperSoldier = InvaderOf<ShooterSniperSoldier, UnitNames::ISISShooterSniperSoldier>;

} // namespace Olvex::Game
