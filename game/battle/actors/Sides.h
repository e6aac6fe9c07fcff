// The two sides of a battle, as objects carry them in their tags and hits in their sources.
#pragma once

#include "engine/objects/Object.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Game {

inline constexpr const char* PlayerTag = "Player";
inline constexpr const char* OpponentTag = "Opponent";

constexpr const char* TagOfSide(bool player) { return player ? PlayerTag : OpponentTag; }
inline bool IsTaggedPlayer(const Engine::Object& object) { return object.tag() == PlayerTag; }

constexpr Framework::HitSource CommanderSource(bool player) {
    return player ? Framework::HitSource::Player : Framework::HitSource::Enemy;
}

// By a commander or a unit. What the environment does is of neither side.
constexpr bool IsOfPlayerSide(Framework::HitSource source) {
    return source == Framework::HitSource::Player || source == Framework::HitSource::PlayerFriend;
}
constexpr bool IsOfOpponentSide(Framework::HitSource source) {
    return source == Framework::HitSource::Enemy || source == Framework::HitSource::EnemyFriend;
}

} // namespace Olvex::Game
