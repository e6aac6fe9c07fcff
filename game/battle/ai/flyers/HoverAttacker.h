// What the drones and the jet trooper do alike.
#pragma once

#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/ArmedMachine.h"

namespace Olvex::Game {

// It flies to a point a few metres before its target, turns to it, fires, waits, and flies to the next. Its aim rests
// while it fires. The first two of a kind on a side keep off each other's targets.
class HoverAttacker : public ArmedMachine<FlyerUnit> {
public:
    Framework::MinMax attackInterval{1, 3}; // seconds of the wait
    float attackDistance = 6;               // metres; one more from a commander
    float heightVariance = 2;               // metres, either way
    float initialHeight = 5;                // metres; it stays lower at a commander

    virtual Engine::Vector3 GetAttackPosition() const; // drawn anew; without a target, where it is

    // ---- For its tree ----

    Result SelectTarget(); // on the ground; a commander when there is no other
    Result GotoAttackPosition(bool begin);
    virtual bool IsBehindOfTarget() const { return false; } // and so has to fly again
    Result RotateTarget();
    Result FireTarget(bool begin);
    Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    void BreakOff(); // a turn or a burst

protected:
    virtual bool IsOfItsKind(const Actor& unit) const = 0;
    virtual Actor* FindGroundUnit(Ignored ignore) const = 0; // or none
    virtual float DrawBurst() const = 0;                     // seconds
    virtual void OnSetOff() {}                               // for an attack position, on either device
    int attack() const;                                      // a number for it, the same on both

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
