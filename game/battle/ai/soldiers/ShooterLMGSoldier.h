// The machine gunner.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/ShooterSoldier.h"

namespace Olvex::Game {

// From an open cover the machine gunner fires burst after burst until his belt is empty, reloads, and moves on. His
// ability is to pause less between the bursts.
class ShooterLMGSoldier : public BurstShooter {
public:
    float fireInterval = 2; // seconds between two bursts

    UnitNames unitId() const override { return UnitNames::ShooterLMGSoldier; }
    bool coverFight() const override { return false; }
    bool isAboutFiring() const override;

    // ---- For his tree ----

    virtual Result SelectCover();
    virtual Result WaitFireInterval(bool begin);

protected:
    virtual bool isOverrided() const { return false; } // true for a derived kind that has another ability

    Tree TakeTree() override;

private:
    float pauseTime() const;
};

using RaTaTaTa = VeteranOf<ShooterLMGSoldier, UnitNames::RaTaTaTa>;
using InvaderLMGSoldier = InvaderOf<ShooterLMGSoldier, UnitNames::ISISShooterLMGSoldier>;

} // namespace Olvex::Game
