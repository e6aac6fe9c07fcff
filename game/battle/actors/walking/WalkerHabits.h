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

// In the open it kneels and stands by turns, but not where it would fire into a low wall. The host gives the orders.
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

// Its agent is sluggish until the body runs.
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

// Keeps it on the ground where no agent does. Its layer must meet the ground's, which in a battle it does not.
class WalkerGravity : public Engine::Component {
public:
    float gravity = 10; // not read: it falls as everything does

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::CharacterBody> body_;
};

} // namespace Olvex::Game
