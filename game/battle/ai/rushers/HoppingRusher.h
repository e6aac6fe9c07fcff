// A rusher who moves from wall to wall.
#pragma once

#include "game/battle/ai/rushers/Rusher.h"

namespace Olvex::Game {

// The rusher begins behind the wall nearest to his entry point, and follows the links between covers from there. Each
// kind has its own way from the last wall to the target.
class HoppingRusher : public Rusher {
public:
    // Of the free neighbours that are covered, on the ground and in front of the plane, the one nearest to the target.
    // None if that brings him no nearer, or too near.
    static Cover* GetNextCover(const Engine::Plane& plane, const Cover& current, const Engine::Vector3& target);

    bool coverFight() const override { return true; }

    // ---- For trees ----

    virtual Result SelectCover();

protected:
    virtual Cover* GetNextCover() = 0; // called when he has a target and a cover; may return none
    virtual void OnMovingOn() {}       // called when he leaves a cover

    Cover* Hop() const; // follows one link or two; none if the last one leads nowhere
    Engine::Plane targetsPlane() const;
};

} // namespace Olvex::Game
