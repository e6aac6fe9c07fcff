// Whatever can be aimed at, hit or killed in a battle.
#pragma once

#include <cstdint>

#include "framework/core/battle/Controller.h"

namespace Olvex::Framework::Managers {
class InventoryItem;
}

namespace Olvex::Game {

enum class ActorType : uint8_t {
    None,         // on nobody's side: a crate, a barrel
    Player,       // a commander of the player's side
    Enemy,        // the opposing commander
    PlayerFriend, // a unit of the player's side
    EnemyFriend   // a unit of the other side
};

class Actor : public Framework::Controller {
public:
    virtual ActorType actorType() const = 0;

    static Actor* FindHitter(const Framework::HitEventArgs* hit);             // who answers for it, or none
    static Actor* FindHitter(const Framework::Managers::InventoryItem* item); // who carries it, or none
};

} // namespace Olvex::Game
