// The actors of the running battle, with its commanders by their classes.
#pragma once

#include "game/battle/actors/ActorManager.h"

namespace Olvex::Game {

class HumanControllerBase;
class OpponentController;
class PlayerController;

class GameActorManager : public ActorManager {
public:
    // Each may be none.
    static PlayerController* player();
    static OpponentController* opponent();
    static Actor* coopFriend();

    static HumanControllerBase* CommanderOf(bool player); // `player()` or `opponent()`
};

} // namespace Olvex::Game
