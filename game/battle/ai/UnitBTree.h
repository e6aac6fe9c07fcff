// The base of the units' trees. For the notation, see BehaviorTreeFor.h.
#pragma once

#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "game/battle/actors/TreePool.h"

namespace Olvex::Game {

// A unit thinks twice a second, and at once when it changes its state. No handler is called in between.
template <class Controller>
class UnitBTree : public Framework::AI::BehaviorTreeFor<Controller> {
protected:
    UnitBTree() {
        this->updateTimeInterval = 0.5f;
        this->continuousUpdate = false;
    }
};

} // namespace Olvex::Game
