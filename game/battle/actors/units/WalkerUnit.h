// A unit on foot.
#pragma once

#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

class HumanSoundManager;
class WalkerInventory;

// It moves from cover to cover, and gets a weapon of its own in each life.
class WalkerUnit : public UnitActor {
public:
    Engine::Ref<Engine::Object> weaponPrefab; // may be none

    // Of the same object.
    WalkerLocomotion& walker() const;
    WalkerInventory* inventory() const;    // or none
    HumanSoundManager* humanSound() const; // or none

    virtual bool coverFight() const = 0; // it fights from cover: who aims at it goes for its head
    bool isBehindOfTarget() const;       // it has come within half a metre of its target's line
    virtual bool IsAim();                // for trees

    virtual void ForceChangeCover();
    void ValidateChangeCoverDistance();                     // of the cover that its input asks for
    Cover* ValidateChangeCoverDistance(Cover* cover) const; // none when it is more than 15 m away

    Engine::Vector3 velocity() const override;
    void StopBattle() override;
};

} // namespace Olvex::Game
