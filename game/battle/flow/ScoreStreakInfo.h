// A score box that was shot down and has landed.
#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/props/Bonus.h"

namespace Olvex::Game {

struct ScoreStreakInfo {
    bool isPlayer = false;              // the box was meant for the player's side
    ActorType hitter = ActorType::None; // who got it; PlayerFriend is the friend in a mission for two
    BonusType bonus = BonusType::BoobyTrap;
    int32_t value = 0;
    Engine::Vector3 position;
    uint16_t boxId = 0;
};

} // namespace Olvex::Game
