// Small components that stand beside a walker's locomotion, for those figures that need them.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"
#include "game/battle/actors/covers/Posture.h"

namespace Engine {
class CharacterBody;
class NavigationAgent;
} // namespace Engine

namespace Olvex::Game {

class WalkerLocomotion;

// Makes a figure in the open kneel and stand by turns, but not kneel where it would fire into a low wall. In a battle
// of two devices the host decides.
class WalkerPosture : public Engine::Component {
public:
    Framework::MinMax interval{4, 10}; // seconds

    void Created() override;
    void FrameStep() override;

private:
    bool HasWallBefore() const; // between its weapon and its target

    Engine::Ref<WalkerLocomotion> walker_;
    Framework::TimeWatch watch_;
    Posture posture_ = Posture::Standing;
};

// Makes the navigation agent accelerate slowly until the body runs.
class WalkerAcceleration : public Engine::Component {
public:
    float minAcceleration = 4;
    float maxAcceleration = 12;
    float smoothing = 3;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<WalkerLocomotion> walker_;
    Engine::Ref<Engine::NavigationAgent> agent_;
    Framework::LerpSmoothing acceleration_;
};

// Keeps a figure without a navigation agent on the ground. Its layer must collide with the ground's, which it doesn't
// in a battle.
class WalkerGravity : public Engine::Component {
public:
    float gravity = 10; // not used: the figure falls like all bodies

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::CharacterBody> body_;
};

} // namespace Olvex::Game
