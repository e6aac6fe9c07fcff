// Tells the two sides of a battle apart, by the tags of objects and the sources of hits.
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

// Whether a commander or a unit of that side caused a hit. Hits by the environment belong to neither side.
constexpr bool IsOfPlayerSide(Framework::HitSource source) {
    return source == Framework::HitSource::Player || source == Framework::HitSource::PlayerFriend;
}
constexpr bool IsOfOpponentSide(Framework::HitSource source) {
    return source == Framework::HitSource::Enemy || source == Framework::HitSource::EnemyFriend;
}

} // namespace Olvex::Game
