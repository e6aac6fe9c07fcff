// A grenade launcher for somebody in the air.
#pragma once

#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

// An ordinary lob is calculated for a thrower on the ground, and from above it falls far short. The grenades of this
// weapon take a fixed time to their target, however far below it is.
class PlungingLauncher : public GameWeapon {
public:
    float flightTime = 0.9f; // seconds

    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

} // namespace Olvex::Game
