// What a commander sees around him, for all who play his part.
#pragma once

namespace Olvex::Game {
class Actor;
class PlayerController;
} // namespace Olvex::Game

namespace Olvex::Testing {

bool IsExposed(const Game::Actor& figure); // above a low wall

// The nearest crate that hangs before him, his own or the opponent's; or none.
Game::Actor* CrateInSight(const Game::PlayerController& me);

bool IsGrenadeNear(const Game::PlayerController& me); // of the other side

} // namespace Olvex::Testing
