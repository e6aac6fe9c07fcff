// How far ahead of a moving enemy a shooter aims.
#pragma once

#include "game/battle/actors/Actor.h"

namespace Olvex::Game::AimLead {

inline constexpr float MaxVelocityDistance = 30; // metres from which a slow projectile gets a whole second's lead

// To be added to the position of `target`, a point on the enemy. The speed is in metres a second.
Engine::Vector3 GetOffset(const Actor& shooter, const Actor& enemy, const Actor::ActorTarget& target,
                          float bulletSpeed);

} // namespace Olvex::Game::AimLead
