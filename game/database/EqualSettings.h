// Friends may agree to fight with equal settings: then each level, and the rank, is the lower one of the two sides. In
// a mission for two that is always so, and counts for its enemies, too.
#pragma once

namespace Olvex::Game {

class UserData;

// The other player of a battle with equal settings. None in other battles, and before there is one.
const UserData* EqualOpponent();

} // namespace Olvex::Game
