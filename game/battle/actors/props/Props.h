// Things on a battlefield that can be shot and do nothing themselves.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// A target on nobody's side.
class DummyActor : public Actor {
public:
    ActorType actorType() const override { return ActorType::None; }
    float distanceToPlayer() const override;
};

// A barrel.
class ExplosiveActor : public DummyActor {
protected:
    void HandleDie(Framework::EventManager::Sender sender) override;
};

// A decoy: whoever looks for a commander of its tag's side may find it instead.
class DecoyActor : public Actor {
public:
    void AutoDestroy(float duration) { autoDestroyWatch_.Begin(duration); } // seconds; else it stays

    ActorType actorType() const override;

    void FrameStep() override;

private:
    Framework::TimeWatch autoDestroyWatch_;
};

} // namespace Olvex::Game
