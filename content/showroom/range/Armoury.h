// The weapons of the range, and the pads on which they wait.
#pragma once

#include "content/models/weapons/WeaponModel.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponItem.h"

namespace Olvex::Content::Range {

// Its object has its name. It never runs out of clips.
class Gun : public Framework::Weapons::Weapon {
public:
    const WeaponModel* model = nullptr; // shared, and there for good
    const char* note = "";              // what to tell who picks it up
    int pellets = 1;                    // bullets for each round
    float windUp = 0;                   // seconds from the pull of the trigger to the first shot
    bool scoped = false;
    Engine::Ref<Engine::Object> barrels; // turn while it fires; or none

    Framework::Weapons::WeaponItem& item() const { return object().Need<Framework::Weapons::WeaponItem>(); }
    bool isShootDelayed() const override { return windUpWatch_.isEnabledButNotOver(); }

    void FrameStep() override;

protected:
    void OnFireStarted() override;
    void ShootRaycastBullets(int count, Bullets& shot) override { Weapon::ShootRaycastBullets(count * pellets, shot); }

private:
    Framework::TimeWatch windUpWatch_;
    float spin_ = 0; // degrees a second
};

// One of each kind. What is dropped goes back to its pad after a while. Answers the rifle, to begin with.
Gun& MakeArmoury();

} // namespace Olvex::Content::Range
