// The rifleman.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// The rifleman takes an open cover and fires bursts at the nearest enemy. His ability is to find a covered one.
class DefenderRifleSoldier : public FootSoldier {
public:
    Framework::MinMax fireTime{3, 5};     // seconds of a burst
    Framework::MinMax fireInterval{1, 2}; // seconds between two
    float changeCoverFactor = 0.3f;       // chance that he changes his cover after a reload

    UnitNames unitId() const override { return UnitNames::DefenderRifleSoldier; }
    bool coverFight() const override { return false; }

    // ---- For his tree ----

    virtual Result SelectCover(); // fails when there is none
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);
    virtual bool NeedReload() const;
    virtual bool NeedChangeCover() const;

protected:
    Tree TakeTree() override;

private:
    Cover* FindFirstCover(bool covered) const;
};

using InvaderRifleSoldier = InvaderOf<DefenderRifleSoldier, UnitNames::ISISDefenderRifleSoldier>;

} // namespace Olvex::Game
