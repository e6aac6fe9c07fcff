// Friends may agree to fight with equal settings: then the weaker side sets each level and the rank for both.
#pragma once

namespace Olvex::Game {

class UserData;

// The opponent of such a battle. None in any other, and as long as the battle has no opponent.
const UserData* EqualOpponent();

} // namespace Olvex::Game
