// The tree that turns a walker's orders into what its body does.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

// Makes no decisions of its own, so it runs on both devices, also before and after the battle.
class WalkerBTree : public Framework::AI::BehaviorTreeFor<WalkerLocomotion> {
public:
    struct StateNames {
        static constexpr const char* Idle = "Idle";
        static constexpr const char* ChangeCover = "ChangeCover";
        static constexpr const char* HideInCover = "HideInCover";
        static constexpr const char* AimInCover = "AimInCover";
        static constexpr const char* Reload = "Reload";
    };

    std::string_view name() const override { return "WalkerBTree"; }
    std::string_view defaultState() const override { return StateNames::Idle; }

protected:
    States CreateTree() override;

private:
    Framework::TimeWatch waitWatch_;
    Framework::TimeWatch fireWatch_;
};

} // namespace Olvex::Game
