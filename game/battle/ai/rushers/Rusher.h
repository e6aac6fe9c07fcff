// The base class of the rushers: soldiers who attack the other side's commander at close range.
#pragma once

#include "engine/math/Plane.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// A rusher moves forward through the covers in front of his target. WalkingRusher and HoppingRusher are two ways of
// doing that.
class Rusher : public FootSoldier {
public:
    // ---- For trees ----

    Result WaitReachCover(bool begin) override { return WaitUntilSettled(begin); }
    Result SelectTarget() override;
    bool NoTarget() const override; // true when no commander is left, even if there are units
    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override; // also ends his fire

protected:
    virtual void ChooseTarget(); // keeps a living target; otherwise any commander, or any unit
    Actor* EnsureTarget();       // returns a living target, or none

    // A plane across the field, `before` metres in front of the point as he sees it. His own side is its front side.
    Engine::Plane ApproachPlane(const Engine::Vector3& point, float before) const;
    // The free open cover nearest to the point, on the front side of the plane. The middle row counts only if the front
    // row has none. Or none.
    Cover* FindCoverBefore(const Engine::Plane& plane, const Engine::Vector3& point) const;
    float DistanceTo(const Engine::Component& other) const; // horizontal

    void Steer() override; // keeps his aim on the neck or the chest of his target

private:
    float neckRnd_ = 0; // drawn for each target: decides between its neck and its chest
};

} // namespace Olvex::Game
