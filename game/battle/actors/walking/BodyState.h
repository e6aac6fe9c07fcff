// What a figure's body is doing, as the states of its animator report it.
#pragma once

#include "game/battle/actors/covers/Posture.h"

namespace Olvex::Game {

struct BodyState {
    bool isRun = false;
    bool isAim = false;
    bool isReloading = false;
    bool isVault = false;
    bool isInCover = false;
    bool isTruning = false;
    bool readyFire = false;
    Posture posture = Posture::Unknown;
    CoverDirection direction = CoverDirection::Center;

    bool isStable() const { return isInCover || isAim || isReloading; }
};

} // namespace Olvex::Game
