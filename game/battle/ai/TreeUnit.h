// The base class of all units that fight on their own. It has the handlers, and a behaviour tree that calls them.
// DefenderRifleSoldier shows how a unit is written.
#pragma once

#include <memory>

#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

// `Unit` is WalkerUnit, FlyerUnit, VehicleUnit or UnitActor itself. Only the device that decides for the units gives
// them trees; on the other one they follow its messages. All state that outlives a pass of the tree is kept in the
// unit, not in its tree.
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
    virtual void Steer() {}      // called in each frame after the tree: what can't wait for its next pass

    bool isFighting() const; // the unit is alive and the battle runs; true on both devices
    bool isTargetAlive() const;
    Actor* NearestFoe() const;            // a unit; if there is none, a commander; or none
    Actor* RandomCommanderOrUnit() const; // a unit only if no commander is alive
    float abilityShare() const;           // the ability's percentage as 0 to 1; 0 while it is locked
    bool DrawAbility() const;             // whether the ability is unlocked and its chance comes up
    // For abilities that no message reports: both devices draw by themselves, with the same result. `occasion` is a
    // number that both know, such as that of the attack, and another one for each draw.
    bool DrawAbility(int occasion) const;

    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;
};

} // namespace Olvex::Game
