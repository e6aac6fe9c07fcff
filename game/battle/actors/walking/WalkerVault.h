// Takes a figure over a wall, as the animator's vault plays.
#pragma once

#include "engine/base/Ref.h"
#include "engine/navigation/NavigationLink.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class CharacterBody;
class Component;
class Curve;
class NavigationAgent;
} // namespace Engine

namespace Olvex::Game {

class WalkerAnimatorManager;

class WalkerVault {
public:
    void FindParts(const Engine::Component& walker);
    void Reset(); // at the beginning of a life: the last one may have ended in a vault

    bool isVaulting() const { return isVaulting_; } // also before the animator has begun with it
    Engine::Vector3 landing() const;                // where he will come down; outside a vault, where he is

    void Approach(const Engine::LinkCrossing& link); // call it each frame: it steps up to the wall, and then vaults

    // The animator's vault has begun, goes on, and has ended.
    void Start(float seconds);
    void Update(const Engine::Curve& share); // of the way, over time in seconds
    void End();
    void BreakOff() { watch_.End(); } // he stays where he is

private:
    Engine::Ref<Engine::NavigationAgent> agent_;
    Engine::Ref<Engine::CharacterBody> characterBody_; // may be none
    Engine::Ref<WalkerAnimatorManager> animatorManager_;

    bool isVaulting_ = false;
    Engine::LinkCrossing link_; // the last one that he has come to
    Engine::Vector3 start_;
    Framework::TimeWatch watch_;
    Framework::TimeWatch restWatch_;
};

} // namespace Olvex::Game
