// Moves a figure on foot from cover to cover.
#pragma once

#include "engine/math/Curve.h"
#include "framework/core/battle/Controller.h"
#include "game/battle/actors/walking/BodyReports.h"
#include "game/battle/actors/walking/WalkerFacing.h"
#include "game/battle/actors/walking/WalkerVault.h"
#include "game/battle/actors/walking/WayProgress.h"

namespace Engine {
class NavigationAgent;
}

namespace Olvex::Game {

class Cover;
class WalkerAnimatorManager;
class WalkerInput;

// Its orders come from the WalkerInput, and the WalkerBTree says when it sets off and when it goes on. The body follows
// the animator's parameters, and reports back what it does.
class CoverWalker : public Framework::Controller {
public:
    float rotationSmoothing = 4;        // of the angle in which the body faces
    float coverStopDistance = 0.5f;     // metres from its cover at which it has arrived; half of it when it walks
    float slipCoverStopDistance = 1.5f; // metres from which a runner slides in
    Engine::Curve vaultDuration;        // share of a vault's way over time in seconds; the last key ends it
    bool autoEnableAgent = true;        // whenever this component is enabled
    float coverOffsetFactor = 1;        // of a cover's offset
    float speedFactor = 1;              // set by the states of the animator

    // Components of the same object.
    WalkerInput& input() const { return *input_; }
    WalkerAnimatorManager& animatorManager() const { return *animatorManager_; }

    bool isLocalPlayer() const; // this device decides for it
    bool isDead() const;

    const BodyState& bodyState() const { return reports_.body(); }
    void ReportBodyState(const BodyState& state) { reports_.Add(state); }

    // ---- Its cover ----
    virtual Cover* currentCover() const { return currentCover_.get(); } // the one that it holds or goes to, or none
    virtual void setCurrentCover(Cover* cover);
    Cover* previousCover() const { return previousCover_.get(); } // the one that it left last
    bool changeCoverRequest() const;
    Posture posture() const;             // the one that it has to take
    Engine::Vector3 destination() const; // its spot in its cover; without one, where it is
    float distanceToCover() const;
    void DisableCoverOffset() { enableCoverOffset_ = false; } // until this component is enabled anew
    virtual void ChangeDirection();                           // turns the body to the side of its lean
    void CheckCoverDirection();                               // lets the lean follow the aim

    // ---- The way there ----
    void StandUp(); // for the cover that its input asks for
    void PrepareGoToCover();
    virtual void GoToCover(); // one step of the way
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
    bool isVaulting() const { return vault_.isVaulting(); }
    void StartVault();
    void UpdateVault() { vault_.Update(vaultDuration); }
    void EndVault();

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    bool registerable() const override { return false; }

    virtual void RotateTowardCover(); // in the open
    void TurnToward(const Engine::Vector3& point) { facing_.TurnToward(point); }
    WalkerVault& vault() { return vault_; }
    void StopWalking(); // until this component is enabled anew

private:
    void HandlePause(bool paused);
    void FaceCover();
    void UpdateAngleRelativeToCover();

    void StepToCover();
    void RecoverWhenStuck();
    void PushForward();
    void FollowPath();
    void SlideOrStop();
    void SettleIn(bool slip);

    static inline int avoidancePriority_ = 1; // of the agent that was made last

    Engine::Ref<WalkerInput> input_;
    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    Engine::Ref<Engine::NavigationAgent> agent_;

    BodyReports reports_;
    WalkerFacing facing_;
    WalkerVault vault_;
    WayProgress progress_;

    Engine::Ref<Cover> currentCover_;
    Engine::Ref<Cover> previousCover_;
    Engine::Vector3 coverOffset_;
    bool enableCoverOffset_ = true;
    bool forceChangeCoverRequest_ = false;
    bool isGoingToCover_ = false;
    bool recoverIfStuck_ = true;
    int gotoCoverSection_ = 0; // how far GoToCover has come, for the report of an error
};

} // namespace Olvex::Game
