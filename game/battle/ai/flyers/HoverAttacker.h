// The base class of the drones and the jet trooper.
#pragma once

#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/ArmedMachine.h"

namespace Olvex::Game {

// The unit flies to a point a few metres in front of its target, turns to it, fires, waits, and flies to the next
// point. While it fires, its aim doesn't move. The first two units of a kind on a side choose different targets.
class HoverAttacker : public ArmedMachine<FlyerUnit> {
public:
    Framework::MinMax attackInterval{1, 3}; // seconds between two attacks
    float attackDistance = 6;               // metres from its target; one more from a commander
    float heightVariance = 2;               // metres up or down
    float initialHeight = 5;                // metres; it flies lower in front of a commander

    virtual Engine::Vector3 GetAttackPosition() const; // a random one at each call; without a target, its own position

    // ---- For its tree ----

    Result SelectTarget(); // a unit on the ground; if there is none, a commander
    Result GotoAttackPosition(bool begin);
    virtual bool IsBehindOfTarget() const { return false; } // if so, it has to fly to another point
    Result RotateTarget();
    Result FireTarget(bool begin);
    Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    void BreakOff(); // ends a turn or a burst early

protected:
    virtual bool IsOfItsKind(const Actor& unit) const = 0;
    virtual Actor* FindGroundUnit(Ignored ignore) const = 0; // or none
    virtual float DrawBurst() const = 0;                     // seconds
    virtual void OnSetOff() {}                               // called on both devices when it sets off for an attack
    int attack() const;                                      // a number for this attack, the same on both devices

    bool IsTurnedWithin(float degrees) const { return angleToTarget_ && *angleToTarget_ < degrees; } // while it turns

    Tree TakeTree() override;
    void HookEvents() override;
    void Reboot() override;

private:
    Actor* PartnersTarget() const;
    void SetOff();
    void FollowOrder(const Engine::Vector3& destination);

    Framework::TimeWatch settleWatch_;
    std::optional<float> angleToTarget_; // degrees; none unless it is turning
};

} // namespace Olvex::Game
