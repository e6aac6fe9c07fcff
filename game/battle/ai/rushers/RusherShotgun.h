// The shotgun rusher.
#pragma once

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/HoppingRusher.h"

namespace Olvex::Game {

// He holds his fire for as long as a wall brings him nearer. Then he takes the open place that is nearest to his
// target; his ability is to find one behind a wall.
class RusherShotgun : public HoppingRusher {
public:
    Framework::MinMax fireInterval{1, 2}; // seconds between two shots

    UnitNames unitId() const override { return UnitNames::RusherShotgun; }

    float GetFireInterval() const; // while he holds his fire, it is a mere breath between two hops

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

    bool allowFire_ = false; // it stays for his later lives too: he then fires from his first cover on
};

using InvaderRusherShotgun = InvaderOf<RusherShotgun, UnitNames::ISISRusherShotgun>;

} // namespace Olvex::Game
