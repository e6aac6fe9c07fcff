// The weapons of the range, and the pads on which they wait.
#pragma once

#include "content/models/weapons/WeaponModel.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/WeaponItem.h"

namespace Olvex::Content::Range {

// The weapon's name is that of its object. It never runs out of clips.
class Gun : public Framework::Weapons::Weapon {
public:
    const WeaponModel* model = nullptr; // shared by all weapons of its kind, and never destroyed
    const char* note = "";              // what the screen says when the soldier takes it into his hands
    int pellets = 1;                    // bullets per shot
    float windUp = 0;                   // seconds between the pull of the trigger and the first shot
    bool scoped = false;
    Engine::Ref<Engine::Object> barrels; // turn while the weapon fires; null for most

    Framework::Weapons::WeaponItem& item() const { return object().Need<Framework::Weapons::WeaponItem>(); }
    bool isShootDelayed() const override { return windUpWatch_.isEnabledButNotOver(); }

    void FrameStep() override;

protected:
    void OnFireStarted() override;
    void ShootRaycastBullets(int count, Bullets& shot) override { Weapon::ShootRaycastBullets(count * pellets, shot); }

private:
    Framework::TimeWatch windUpWatch_;
    float spin_ = 0; // degrees per second
};

// Makes one weapon of each kind on its pad. A dropped one returns there after a while. Returns the first weapon, a
// rifle.
Gun& MakeArmoury();

} // namespace Olvex::Content::Range
