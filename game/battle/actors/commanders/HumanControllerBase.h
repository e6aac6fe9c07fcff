// The base class of the commanders, the figures that lead the two sides.
#pragma once

#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

class Cover;
class PlayerInventory;
class UserData;
class WalkerLocomotion;

// Added to a soldier that already exists, whom it sends to his start cover.
class HumanControllerBase : public Actor {
public:
    virtual const UserData& data() const = 0; // the record of the player whom he belongs to
    virtual Cover* startCover() const = 0;

    // Components of the same object.
    WalkerLocomotion& walker() const { return *walker_; }
    PlayerInventory* inventory() const { return inventory_.get(); } // or none

    float distanceToPlayer() const override;
    Engine::Vector3 velocity() const override;

    void Started() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

    void JoinSide(bool player); // sets the tags and layers of the figure, and the tags of its weapons

private:
    void AssignTargets();
    void PutOutLaser();

    Engine::Ref<WalkerLocomotion> walker_;
    Engine::Ref<PlayerInventory> inventory_;
};

} // namespace Olvex::Game
