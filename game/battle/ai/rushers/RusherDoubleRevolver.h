// The gunslinger.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/rushers/WalkingRusher.h"

namespace Olvex::Game {

// The gunslinger walks up to the commander with a revolver in each hand. The revolvers are part of him, not of his
// inventory, and events of his animation clips fire them. His ability is a stronger shot now and then.
class RusherDoubleRevolver : public WalkingRusher {
public:
    Engine::Ref<GameWeapon> leftWeapon; // both have two slots; the second one fires the stronger shot
    Engine::Ref<GameWeapon> rightWeapon;
    float handModifier = 0.35f; // how far his hands reach out towards his target, 0 to 1

    UnitNames unitId() const override { return UnitNames::RusherDoubleRevolver; }
    bool coverFight() const override { return false; }

    void Shoot(int side); // a side below 1 is the left revolver
    void ShootWP(GameWeapon& revolver);
    void StopBattle() override;

    void FrameStep() override;
    void LateStep() override; // after the walker has set the pose

protected:
    Tree TakeTree() override;
    void Reboot() override;

private:
    Framework::LerpSmoothing handWeight_; // of his look at the target, and of his reach
};

} // namespace Olvex::Game
