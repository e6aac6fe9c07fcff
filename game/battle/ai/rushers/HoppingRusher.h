// A rusher who comes from wall to wall.
#pragma once

#include "game/battle/ai/rushers/Rusher.h"

namespace Olvex::Game {

// He begins behind the wall that is nearest to where he has come in, and follows the links between covers from there.
// Each kind has its own last stretch.
class HoppingRusher : public Rusher {
public:
    // Of the free neighbours behind a wall, on the ground and in front of the plane, the nearest to the target. None
    // when that brings him no nearer, or too near.
    static Cover* GetNextCover(const Engine::Plane& plane, const Cover& current, const Engine::Vector3& target);

    bool coverFight() const override { return true; }

    // ---- For trees ----

    virtual Result SelectCover();

protected:
    virtual Cover* GetNextCover() = 0; // he has a target and a cover; may be none
    virtual void OnMovingOn() {}       // from a cover

    Cover* Hop() const; // by one link or by two; none when the last of them leads nowhere
    Engine::Plane targetsPlane() const;
};

} // namespace Olvex::Game
