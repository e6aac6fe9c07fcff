// What a commander can see of the battlefield. The scripted players decide by it.
#pragma once

namespace Olvex::Game {
class Actor;
class PlayerController;
} // namespace Olvex::Game

namespace Olvex::Testing {

bool IsExposed(const Game::Actor& figure); // whether the figure can be seen above a low wall

// The nearest supply crate in front of the player, his own or the opponent's; null if there is none.
Game::Actor* CrateInSight(const Game::PlayerController& me);

bool IsGrenadeNear(const Game::PlayerController& me); // a grenade of the opponent's side

} // namespace Olvex::Testing
