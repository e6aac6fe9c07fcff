// The small car without a driver, which fights by itself.
#pragma once

#include "game/battle/ai/vehicles/WithOneGun.h"

namespace Olvex::Game {

// The car drives from one open cover to the next, and on each way fires four bursts at the nearest enemy. Its ability
// is to fire faster.
class DefenderAutoTirbar : public GunVehicle {
public:
    Framework::MinMax fireTime{1, 2};     // seconds of a burst
    Framework::MinMax fireInterval{1, 3}; // seconds before each

    UnitNames unitId() const override { return UnitNames::DefenderAutoTirbar; }
    UnitFightMode fightMode() const override { return UnitFightMode::Vehicle; }

    // ---- For its tree ----

    virtual Result SelectCover(); // without a free cover it stays where it is
    virtual Result SelectTarget();
    virtual Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    virtual Result FireTarget(bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override { AimAtBestPoint(); }
    void Reboot() override;

private:
    Framework::TimeWatch startUpWatch_; // it fires no burst while this runs
};

} // namespace Olvex::Game
