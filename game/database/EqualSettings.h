// Friends may agree to fight with equal settings: then each level, and the rank, is the lower one of the two sides.
#pragma once

namespace Olvex::Game {

class UserData;

// The opponent of a battle with equal settings. None in other battles, and before there is an opponent.
const UserData* EqualOpponent();

} // namespace Olvex::Game
