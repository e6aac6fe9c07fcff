// A score box that was shot down and has landed.
#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

enum class BonusType : uint8_t {
    BoobyTrap,
    Ammo,
    Gold,
    Health,
    Cash,
    BronzeCard,
    SilverCard,
    GoldCard,
    GrenadeShower,
    Kevlar,
    SlowMotion,
    Turret,
    Buddy,
    Max
};

struct ScoreStreakInfo {
    bool isPlayer = false;              // it was meant for the player's side
    ActorType hitter = ActorType::None; // who got it; PlayerFriend is the friend in a mission for two
    BonusType bonus = BonusType::BoobyTrap;
    int32_t value = 0; // an amount of money, or a percentage
    Engine::Vector3 position;
};

} // namespace Olvex::Game
