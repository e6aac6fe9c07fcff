// The commander of the other side.
#pragma once

#include "game/battle/actors/commanders/HumanControllerBase.h"

namespace Olvex::Game {

class OpponentController : public HumanControllerBase {
public:
    float smartFactor() const { return smartFactor_; } // 0 to 1

    ActorType actorType() const override { return ActorType::Enemy; }
    const UserData& data() const override;
    Cover* startCover() const override;

private:
    float smartFactor_ = 0.2f;
};

} // namespace Olvex::Game
