// The gunslinger.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/rushers/WalkingRusher.h"

namespace Olvex::Game {

// He walks up to the commander with a revolver in each hand. They are part of him, not of his inventory, and the events
// of his clips fire them. His ability is a stronger shot now and then.
class RusherDoubleRevolver : public WalkingRusher {
public:
    Engine::Ref<GameWeapon> leftWeapon; // both have two slots: the second is the stronger shot
    Engine::Ref<GameWeapon> rightWeapon;
    float handModifier = 0.35f; // the share of the way to his target by which his hands reach out

    UnitNames unitId() const override { return UnitNames::RusherDoubleRevolver; }
    bool coverFight() const override { return false; }

    void Shoot(int side); // below 1 it is the left one
    void ShootWP(GameWeapon& revolver);
    void StopBattle() override;

    void FrameStep() override;
    void LateStep() override; // after his walker has had its say on the pose

protected:
    Tree TakeTree() override;
    void Reboot() override;

private:
    Framework::LerpSmoothing handWeight_; // of his look and his reach
};

} // namespace Olvex::Game
