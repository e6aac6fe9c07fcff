// The two sides of a battle, as objects carry them in their tags.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Game {

inline constexpr const char* PlayerTag = "Player";
inline constexpr const char* OpponentTag = "Opponent";

constexpr const char* TagOfSide(bool player) { return player ? PlayerTag : OpponentTag; }
inline bool IsTaggedPlayer(const Engine::Object& object) { return object.tag() == PlayerTag; }

} // namespace Olvex::Game
