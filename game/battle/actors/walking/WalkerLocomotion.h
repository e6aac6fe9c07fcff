// Moves a figure on foot from cover to cover, and makes it aim, fire and reload there.
#pragma once

#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/navigation/NavigationLink.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/actors/walking/BodyState.h"

namespace Engine {
class BodyPoser;
class CharacterBody;
class NavigationAgent;
} // namespace Engine
namespace Olvex::Framework::AI {
class Action;
}
namespace Olvex::Framework::Weapons {
class WeaponItem;
}

namespace Olvex::Game {

class Actor;
class Cover;
class GameWeapon;
class WalkerAnimatorManager;
class WalkerInput;
class WalkerInventory;
struct DeadAnimation;

// Reads its orders from the WalkerInput. Its behaviour tree turns them into destinations and the animator's parameters,
// and waits until the animator's states report that the body has followed: a figure fires only once its body aims.
class WalkerLocomotion : public Framework::Controller {
public:
    float rotationSmoothing = 4;        // of the angle in which the body faces
    float aimSmoothing = 5;             // of the left hand's hold on the weapon
    float coverStopDistance = 0.5f;     // metres from its cover at which it has arrived; half of it when it walks
    float slipCoverStopDistance = 1.5f; // metres from which a runner slides in
    bool autoReload = true;             // an empty clip
    Engine::Curve vaultDuration;        // share of a vault's way over time in seconds; the last key ends it
    bool autoEnableAgent = true;        // whenever this component is enabled
    float coverOffsetFactor = 1;        // of a cover's offset
    float animationAimFactor = 1;       // of the weight with which the body aims
    float speedFactor = 1;              // set by the states of the animator

    // Components of the same object.
    WalkerInput& input() const { return *input_; }
    WalkerInventory* inventory() const { return inventory_.get(); } // or none
    WalkerAnimatorManager& animatorManager() const { return *animatorManager_; }

    bool isLocalPlayer() const; // this device decides for it
    bool isDead() const;

    // ---- The body ----
    const BodyState& bodyState() const { return bodyState_; } // of the last frame in which a state has reported
    void ReportBodyState(const BodyState& state);             // only the first three reports of a frame count
    DeadAnimation GetDeadType() const;                        // how it would fall now
    void DisableAim(float seconds) { disableAimWatch_.Begin(seconds); }
    void EnableLeftHand(bool enable) { leftHandEnable_ = enable; }

    // ---- Covers ----
    virtual Cover* currentCover() const { return currentCover_.get(); } // the one that it holds or goes to, or none
    virtual void setCurrentCover(Cover* cover);
    Cover* previousCover() const { return previousCover_.get(); } // the one that it left last
    bool changeCoverRequest() const;
    Posture posture() const;             // the posture that it is to take
    Engine::Vector3 destination() const; // its spot in its cover; without one, where it is
    float distanceToCover() const;
    void DisableCoverOffset() { enableCoverOffset_ = false; } // until it is switched on again
    virtual void ChangeDirection();                           // turns it to the side of its lean

    // ---- The way there ----
    bool isGoingToCover() const { return isGoingToCover_; }
    Engine::Vector3 desiredVelocity() const;
    void SetSpeed(float speed);
    void SetAvoidancePriority(int priority);
    bool recoverIfStuck() const { return recoverIfStuck_ && isLocalPlayer(); }
    void setRecoverIfStuck(bool recover) { recoverIfStuck_ = recover; }
    void StopAgent();
    void ResumeAgent();
    void Pause();
    void Resume(); // it goes back to its cover if it is not there

    // ---- Over a wall, as the animator's vault plays ----
    bool isVaulting() const { return isVaulting_; }
    void StartVault();
    void UpdateVault();
    void EndVault();

    // ---- The weapon ----
    void AimInput(); // when the weapon is ready
    void AimDown();
    void StartFire(); // from an aiming body, or in the open
    void StopFire();
    void Reload(); // the body begins, and the weapon follows it
    void CancelReload();
    void IgnoreNextReload() { ignoreNextReload_ = true; }
    void EnableLaser(bool enable);
    void EnableCurve(bool enable);     // the arc of a throw, on the player's side only
    bool HasClipAmmo(int count) const; // both are true without a weapon
    bool isClipFull() const;

    // For the animator's states and clips.
    void FireEvent();
    void BeginReload();
    void BeginWpReloadAnim();

    // For trees.
    bool CoverChange() const { return changeCoverRequest(); }
    bool FireInMove() const;

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    bool registerable() const override { return false; }
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

    virtual void GoToCover();         // one step of the way
    virtual void RotateTowardCover(); // in the open
    void TurnToward(const Engine::Quaternion& rotation);
    void TurnToward(const Engine::Vector3& point);

private:
    friend class WalkerBTree;
    using Result = Framework::AI::BehaviorResult;
    using Parameters = Framework::AI::BehaviorParameterCollection;

    // WalkerLocomotion.cpp
    void ResetLife();
    void HandlePause(bool paused);
    void AccumulateBodyState();
    void FollowOrders();
    void UpdateLeftHand(const Framework::Weapons::WeaponItem* item);
    void UpdatePoser(const Framework::Weapons::WeaponItem* item);
    float GetAimWeight();

    // WalkerCovers.cpp
    void StandUp();
    void PrepareGoToCover();
    void StepToCover();
    void RecoverWhenStuck();
    void PushForward();
    bool IsKeptOut();
    void FollowPath();
    void ApproachLink();
    void SlideOrStop();
    void SettleIn(bool slip);
    void FaceCover();
    void UpdateAngleRelativeToCover();
    void CheckCoverDirection();
    CoverDirection leanOfAim() const; // Center: the aim does not decide it
    CoverDirection coverDir() const;
    void setCoverDir(CoverDirection side);

    // WalkerCombat.cpp
    GameWeapon* weapon() const; // in hand, or none
    GameWeapon* weaponToFire() const;
    void SetFireSpeed();
    bool IsHiddenByScope();

    // WalkerBTree.cpp: what the tree's nodes call.
    Result StayIdle();
    Result CancelReloadAction();
    Result StopFireAction();
    Result StandUpAction(bool begin);
    Result PrepareGoToCoverAction();
    Result GoToCoverAction(bool begin);
    bool FarFromCover();
    bool CheckReload() const;
    Result CheckPosture(Framework::AI::Action& sender, bool begin);
    bool IsAim(const Parameters& parameters) const;
    bool HasClipAmmoCondition(const Parameters& parameters) const;
    Result StayHide();
    bool CoverChangeOrReload() const;
    bool ClipIsEmpty();
    Result Wait(bool begin, const Parameters& parameters);
    Result AimDownAction();
    Result AimUp();
    bool IsFiring() const;
    Result Fire(bool begin);
    Result CheckCoverDir();
    bool ReloadCancelRequest();
    Result WaitForInCover() const;
    Result Reloading(bool begin);

    static inline int avoidancePriority_ = 1; // of the agent that was made last

    Engine::Ref<Actor> actor_;
    Engine::Ref<WalkerInput> input_;
    Engine::Ref<WalkerInventory> inventory_;
    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    Engine::Ref<Engine::NavigationAgent> agent_;
    Engine::Ref<Engine::CharacterBody> characterBody_;
    Engine::Ref<Engine::BodyPoser> poser_;

    BodyState bodyState_;
    BodyState reported_; // in this frame
    int reportCount_ = 0;
    Framework::LerpSmoothingAngle angle_; // in which the body faces, in the world
    Framework::LerpSmoothing leftHandWeight_;
    bool leftHandEnable_ = true;
    Framework::TimeWatch disableAimWatch_;

    Engine::Ref<Cover> currentCover_;
    Engine::Ref<Cover> previousCover_;
    Engine::Vector3 coverOffset_;
    bool enableCoverOffset_ = true;
    bool forceChangeCoverRequest_ = false;
    bool isGoingToCover_ = false;
    int gotoCoverSection_ = 0; // how far GoToCover has come, for the report of an error

    bool recoverIfStuck_ = true;
    Engine::Vector3 prePosition_; // where it last made progress
    Framework::TimeWatch stuckWatch_;
    Framework::TimeWatch nearCoverWatch_; // since it came within a slide of its cover

    bool isVaulting_ = false;
    Engine::LinkCrossing currentLink_;
    Engine::Vector3 vaultStart_;
    Framework::TimeWatch vaultWatch_;
    Framework::TimeWatch ignoreLinkWatch_;

    bool isFiring_ = false; // it has pulled the trigger
    bool ignoreNextReload_ = false;
    Framework::TimeWatch fireWatch_;
    Framework::TimeWatch waitWatch_;
};

} // namespace Olvex::Game
