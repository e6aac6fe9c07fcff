// Crates that a commander collects by shooting them.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// The crate's tag says whose it is. Only that side's commander gets what is in it; anybody else just blows it up.
class DropBox : public Actor {
public:
    Engine::Ref<Engine::Object> explosion; // a template
    float lifeTime = 10;                   // seconds, if nobody opens it
    float percent = 0;                     // share of full ammunition or health that it gives: 0.25 is a quarter

    bool isPlayer() const;

    ActorType actorType() const override { return ActorType::None; }
    float distanceToPlayer() const override;

    void FrameStep() override;

protected:
    virtual void Apply(Actor& actor) = 0;

    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    Framework::TimeWatch lifeWatch_;
};

class AmmoDropBox : public DropBox {
protected:
    void Apply(Actor& actor) override;
};

class HealthDropBox : public DropBox {
protected:
    void Apply(Actor& actor) override;
};

} // namespace Olvex::Game
