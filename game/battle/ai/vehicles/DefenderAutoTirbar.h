// The small car without a driver.
#pragma once

#include "game/battle/ai/vehicles/WithOneGun.h"

namespace Olvex::Game {

// It drives from one open place to the next, with four bursts at whoever is nearest on each way. Its ability is to fire
// faster.
class DefenderAutoTirbar : public GunVehicle {
public:
    Framework::MinMax fireTime{1, 2};     // seconds of a burst
    Framework::MinMax fireInterval{1, 3}; // seconds before each

    UnitNames unitId() const override { return UnitNames::DefenderAutoTirbar; }
    UnitFightMode fightMode() const override { return UnitFightMode::Vehicle; }

    // ---- For its tree ----

    virtual Result SelectCover(); // without one it stays where it is
    virtual Result SelectTarget();
    virtual Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    virtual Result FireTarget(bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override { AimAtBestPoint(); }
    void Reboot() override;

private:
    Framework::TimeWatch startUpWatch_; // no burst while it runs
};

} // namespace Olvex::Game
