// The actors of the running battle, with its commanders by their classes.
#pragma once

#include "game/battle/actors/ActorManager.h"

namespace Olvex::Game {

class OpponentController;
class PlayerController;

class GameActorManager : public ActorManager {
public:
    // Each may be none.
    static PlayerController* player();
    static OpponentController* opponent();
    static Actor* coopFriend();

private:
    static inline Engine::Ref<Actor> coopFriend_;
};

} // namespace Olvex::Game
