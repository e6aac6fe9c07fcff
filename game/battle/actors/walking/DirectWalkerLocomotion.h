// A walker that faces its unit's target while it is in the open.
#pragma once

#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

class WalkerUnit;

class DirectWalkerLocomotion : public WalkerLocomotion {
protected:
    void GetReferences() override;
    void RotateTowardCover() override;

private:
    Engine::Ref<WalkerUnit> unit_;
};

} // namespace Olvex::Game
