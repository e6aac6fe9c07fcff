// The behaviour tree of a commander whom the computer leads.
#pragma once

#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "game/battle/ai/commanders/OpponentController.h"

namespace Olvex::Game {

class OpponentBTree : public Framework::AI::BehaviorTreeFor<OpponentController> {
public:
    std::string_view name() const override { return "OpponentBTree"; }
    std::string_view defaultState() const override { return "GetCover"; }

protected:
    States CreateTree() override;
};

} // namespace Olvex::Game
