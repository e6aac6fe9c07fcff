// The shotgun rusher.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/HoppingRusher.h"

namespace Olvex::Game {

// The soldier doesn't fire as long as another wall brings him nearer to his target. Then he goes to the open cover
// nearest to his target. His ability is to find a covered one instead.
class RusherShotgun : public HoppingRusher {
public:
    Framework::MinMax fireInterval{1, 2}; // seconds between two shots

    UnitNames unitId() const override { return UnitNames::RusherShotgun; }

    float GetFireInterval() const; // while he doesn't fire yet, only a short pause between two moves

    // ---- For his tree ----

    virtual bool NotPermitFire() const { return !allowFire_; }
    virtual bool CheckChangeCover();
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(bool begin);
    virtual bool NeedReload() const;

protected:
    Tree TakeTree() override;
    Cover* GetNextCover() override;
    void OnMovingOn() override;

private:
    Cover* FindLastCover() const;

    bool allowFire_ = false; // kept for his later lives, in which he fires from his first cover on
};

using InvaderRusherShotgun = InvaderOf<RusherShotgun, UnitNames::ISISRusherShotgun>;

} // namespace Olvex::Game
