// The frame of every unit that fights on its own: a controller with handlers, and a tree that calls them.
// DefenderRifleSoldier shows how one is written.
#pragma once

#include <memory>

#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

// `Unit` is WalkerUnit, FlyerUnit, VehicleUnit or UnitActor itself. Only the device that decides for the units gives
// them trees; on the other one they follow its messages. All that outlives a pass lies here, never in the tree.
template <class Unit>
class TreeUnit : public Unit {
public:
    using Result = Framework::AI::BehaviorResult;

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    using Tree = std::shared_ptr<Framework::AI::IBehaviorTree>;

    virtual Tree TakeTree() = 0; // from the TreePool of its class, for one life
    virtual void Steer() {}      // after the tree's step, in each frame: what can't wait for the next pass

    bool isFighting() const; // it lives and the battle runs, on either device
    bool isTargetAlive() const;
    Actor* NearestFoe() const;            // a unit; when the other side has none, a commander; or none
    Actor* RandomCommanderOrUnit() const; // a unit only when no commander lives
    float abilityShare() const;           // its percent as a share of 1; 0 while it is locked
    bool DrawAbility() const;             // it is unlocked, and its chance has come
    // The same for what no message names: both devices draw alike. They tell the occasions apart by a number that both
    // know.
    bool DrawAbility(int occasion) const;

    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;
};

} // namespace Olvex::Game
