// What the soldiers who go for the other side's commander do alike.
#pragma once

#include "engine/math/Plane.h"
#include "game/battle/ai/soldiers/FootSoldier.h"

namespace Olvex::Game {

// He works his way forward by the covers that lie before his target. WalkingRusher and HoppingRusher are two ways of
// doing that.
class Rusher : public FootSoldier {
public:
    // ---- For trees ----

    Result WaitReachCover(bool begin) override { return WaitUntilSettled(begin); }
    Result SelectTarget() override;
    bool NoTarget() const override; // no commander is left, whatever the units
    Result StopLockingTarget(Framework::AI::Action& sender, bool begin) override; // and firing

protected:
    virtual void ChooseTarget(); // he keeps one who lives; else it is any commander, or any unit
    Actor* EnsureTarget();       // a living one, or none

    Engine::Plane ApproachPlane(const Engine::Vector3& point, float before) const; // his side of it is its front
    // In the open and before the plane, the nearest to the point: of the front row, else of the middle one. Or none.
    Cover* FindCoverBefore(const Engine::Plane& plane, const Engine::Vector3& point) const;
    float DistanceTo(const Engine::Component& other) const; // over the ground

    void Steer() override; // keeps his aim on the neck or the chest of his target

private:
    float neckRnd_ = 0; // drawn whenever he chooses a target: which of the two it is
};

} // namespace Olvex::Game
