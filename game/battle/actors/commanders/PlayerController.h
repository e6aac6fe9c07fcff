// The commander of the player on this device.
#pragma once

#include "game/battle/actors/commanders/HumanControllerBase.h"

namespace Olvex::Game {

// It decides nothing: the player's controls set the input of its walker.
class PlayerController : public HumanControllerBase {
public:
    float smartFactor = 1; // 0 to 1, from his rank: how well his side aims

    ActorType actorType() const override { return ActorType::Player; }
    const UserData& data() const override;
    Cover* startCover() const override;
};

} // namespace Olvex::Game
