// Where a figure and its body face, and to which side it leans out of its cover.
#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Quaternion.h"
#include "framework/core/values/Smoothing.h"
#include "game/battle/actors/covers/Posture.h"

namespace Engine {
class Component;
class NavigationAgent;
} // namespace Engine

namespace Olvex::Game {

class Cover;
class WalkerAnimatorManager;
class WalkerInput;

// The figure faces the enemy, and its weapon with it. Its body may face elsewhere: the way that it runs, or the end of
// the wall round which it leans. Angles are headings in the world.
class WalkerFacing {
public:
    void FindParts(const Engine::Component& walker);
    void Reset(); // the body faces as the figure does

    // ---- The figure. Each call turns it by what its agent's turn speed allows in a frame ----
    void TurnToward(const Engine::Quaternion& rotation);
    void TurnToward(const Engine::Vector3& point);
    void TurnInTheOpen(const Cover& cover, bool aims);

    // ---- The body ----
    void setBodyAngle(float angle) { bodyAngle_.target = angle; }
    void TurnBodyToLean(const Cover& cover, bool followsAim);
    float DegreesToLean(const Cover& cover) const; // how far TurnBodyToLean would turn it, without following the aim
    void Update(float smoothing);                  // once a frame

    // ---- The lean ----
    void setLean(CoverDirection side);
    // To the side at which it aims. Where the aim does not decide it, Lean takes the side of the cover, and FollowAim
    // changes nothing.
    void Lean(const Cover& cover, Posture posture);
    void FollowAim(const Cover& cover, Posture posture);

private:
    CoverDirection lean() const;
    CoverDirection LeanOfAim(const Cover& cover, Posture posture) const; // Center: the aim does not decide it

    Engine::Ref<Engine::NavigationAgent> agent_;
    Engine::Ref<WalkerInput> input_;
    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    Framework::LerpSmoothingAngle bodyAngle_;
};

} // namespace Olvex::Game
