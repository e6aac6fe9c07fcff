// Moves a figure on foot from cover to cover, and makes it aim, fire and reload there.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/battle/Controller.h"
#include "game/battle/actors/walking/BodyState.h"

namespace Olvex::Game {

class Cover;
class WalkerAnimatorManager;
class WalkerInput;
class WalkerInventory;

// It reads its orders from the WalkerInput and carries them out by its tree and its animator.
class WalkerLocomotion : public Framework::Controller {
public:
    float coverOffsetFactor = 1;  // of a cover's offset
    float animationAimFactor = 1; // of the weight with which the body aims

    // Of the same object.
    WalkerInput& input() const;
    WalkerInventory* inventory() const; // or none
    WalkerAnimatorManager& animatorManager() const;

    const BodyState& bodyState() const; // of the last frame

    // ---- Covers ----
    Cover* currentCover() const; // that it holds or goes to, or none
    virtual void setCurrentCover(Cover* cover);
    Cover* previousCover() const;
    bool isGoingToCover() const;
    bool isVaulting() const;
    Posture posture() const;
    Engine::Vector3 destination() const;
    float distanceToCover() const;
    void DisableCoverOffset();

    // ---- The way there ----
    Engine::Vector3 desiredVelocity() const;
    void SetSpeed(float speed);
    void SetAvoidancePriority(int priority);
    void setRecoverIfStuck(bool recover);
    void StopAgent();
    void ResumeAgent();

    // ---- The weapon ----
    void AimInput(); // when the weapon is ready
    void AimDown();
    void StopFire();
    void CancelReload();
    void IgnoreNextReload();
    void DisableAim(float seconds);
    void EnableLeftHand(bool enable);
};

} // namespace Olvex::Game
