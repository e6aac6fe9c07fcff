// Hooks in the states of a figure's animator, which report to its WalkerLocomotion.
#pragma once

#include "engine/animation/StateHook.h"
#include "game/battle/actors/walking/BodyState.h"
#include "game/battle/actors/walking/LeanOffset.h"

namespace Olvex::Game {

class WalkerLocomotion;

class RefBehaviour : public Engine::StateHook {
public:
    // Looks for the locomotion at every call: a figure whose controller is replaced gets new hooks in the middle of a
    // state.
    WalkerLocomotion& CheckActor();

private:
    Engine::Ref<WalkerLocomotion> walker_;
};

class BodyStateBehaviour : public RefBehaviour {
public:
    BodyState state;

    void Entered() override;
    void Frame(float time) override;
};

class ActorBeginReload : public RefBehaviour {
public:
    void Entered() override;
};

class ActorChangeDirection : public RefBehaviour {
public:
    void Entered() override;
};

class ActorStartRun : public ActorChangeDirection {};

class ActorSpeedFactor : public RefBehaviour {
public:
    float factor = 1;

    void Entered() override;
};

// Ends the vault once: near the end of the state, or when the state is cut short.
class ActorVault : public RefBehaviour {
public:
    float percent = 0.9f;

    void Entered() override;
    void Frame(float time) override;
    void Left() override { Finish(); }

private:
    void Finish();

    bool finished_ = false;
};

// For a figure with a LeanOffset.
class ActorLeanOffset : public Engine::StateHook {
public:
    LeanType type = LeanType::Hi_Right;
    bool enter = true; // false: the present lean ends

    void Entered() override;
};

// Marks the state in which a figure of the menus begins to wait for its next idle action.
class MenuStandToIdle : public Engine::StateHook {
public:
    void Entered() override;
};

} // namespace Olvex::Game
