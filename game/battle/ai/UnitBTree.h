// The base class of the units' behaviour trees. For the notation, see BehaviorTreeFor.h.
#pragma once

#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "game/battle/actors/TreePool.h"

namespace Olvex::Game {

// Each soldier's tree has a state of this name, in which he looks for another cover: WalkerUnit::ForceChangeCover makes
// it enter that. A soldier whose tree has another one for it names that as his `searchState`.
inline constexpr const char* ChangeCoverState = "ChangeCover";

// The tree runs twice a second, and at once when it changes its state. In between it calls no handler.
template <class Controller>
class UnitBTree : public Framework::AI::BehaviorTreeFor<Controller> {
protected:
    UnitBTree() {
        this->updateTimeInterval = 0.5f;
        this->continuousUpdate = false;
    }
};

} // namespace Olvex::Game
