#include "game/battle/flow/GameBoard.h"

#include "engine/objects/Object.h"

namespace Olvex::Game {

void GameBoard::Created() {
    instance_ = this;
    object().SurviveSceneChanges();
}

} // namespace Olvex::Game
