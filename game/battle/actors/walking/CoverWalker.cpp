/*
 * Brings a figure to its cover with a navigation agent, and sets how it faces, leans and is
 * animated. An order arrives as the input's cover: StandUp makes it the current one and plans the
 * way, PrepareGoToCover releases the agent, and GoToCover advances the walk until the figure
 * settles. They must run in that order. Meanwhile FrameStep publishes the body reports and passes
 * the input to the animator. The flag `isGoingToCover_` spans the walk from StandUp to arrival or
 * abort, and tells Resume how to go on after a pause.
 */
#include "game/battle/actors/walking/CoverWalker.h"

#include "engine/base/Log.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "framework/core/app/Logger.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::MathHelper;

namespace {

constexpr float AgentRadius = 0.6f;
constexpr int LastAvoidancePriority = 99;
constexpr float ResumeDistance = 0.5f; // metres from its cover beyond which it walks back after a pause
constexpr float SlipTurn = 45;         // degrees that it must turn in its cover to slide in

// Who finds somebody in his cover stops about where he would begin to slide. A little farther away he is there, too, or
// he would wait for ever. As a factor of that distance.
constexpr float KeptOutReach = 1.2f;

// If two figures choose the same cover at the same moment, the second one takes a neighbour.
void AvoidTakenCover(const CoverWalker& walker) {
    const Cover* wanted = walker.input().changeCover();
    if (!wanted || !wanted->actor || wanted->actor.get() == &walker || !wanted->link()) return;
    if (Cover* neighbour = wanted->link()->GetFreeNeighbour()) walker.input().setChangeCover(neighbour);
}

} // namespace

bool CoverWalker::isLocalPlayer() const { return BattleManager::isServer(); }

// A figure without a health component never counts as dead.
bool CoverWalker::isDead() const { return health() && health()->isDead(); }

// ---- A life ----

void CoverWalker::GetReferences() {
    Controller::GetReferences();
    agent_ = Find<NavigationAgent>();
    input_ = Find<WalkerInput>();
    animatorManager_ = Find<WalkerAnimatorManager>();
    facing_.FindParts(*this);
    vault_.FindParts(*this);
    input_->pause.Add(this, &CoverWalker::HandlePause);

    // Priorities run up to 99 and then start again at 2.
    if (++avoidancePriority_ > LastAvoidancePriority) avoidancePriority_ = 2;
    agent_->avoidancePriority = avoidancePriority_;
    agent_->radius = AgentRadius;
}

void CoverWalker::Enabled() {
    Controller::Enabled();
    speedFactor = 1;
    reports_ = {};
    facing_.Reset();
    vault_.Reset();
    // Going through the setter also leaves the old cover and clears the offset and the progress.
    setCurrentCover(nullptr);
    previousCover_ = nullptr;
    enableCoverOffset_ = true;
    isGoingToCover_ = forceChangeCoverRequest_ = false;

    avoidancePriority_ = 1;
    if (autoEnableAgent) agent_->setEnabled(true);
    agent_->turns = false;
    if (agent_->enabled()) agent_->Stop(); // StopAgent would do nothing, since the agent has not found the ground yet

    if (const Cover* cover = input_->changeCover()) facing_.setLean(cover->direction);
    input_->setRunMode(true);
    animatorManager_->runMode->setValue(input_->runMode());
    animatorManager_->startMode->setValue(true);
}

// Letting the cover go matters as much as stopping, or it would stay occupied.
void CoverWalker::StopWalking() {
    agent_->setEnabled(false);
    setCurrentCover(nullptr);
}

void CoverWalker::FrameStep() {
    // Comes first, so that everything below reads the body as merged from the latest reports.
    reports_.EndFrame();
    if (isDead()) return UpdateVault(); // else he would lie in the wall

    // If two are on their way to one cover and the second turns elsewhere, it still belongs to the first.
    if (Cover* cover = currentCover(); cover && !cover->actor) cover->actor = this;
    FaceCover();
    // A figure off the mesh can't be moved by its agent, so it is pushed ahead. During a vault it
    // may be off the mesh and is left alone.
    if (agent_->enabled() && !agent_->onMesh() && !bodyState().isVault) PushForward();
    animatorManager_->runMode->setValue(input_->runMode());
    animatorManager_->aimH->setValue(input_->aimH());
    animatorManager_->aimV->setValue(input_->aimV());
    facing_.Update(rotationSmoothing);
}

// ---- Its cover ----

void CoverWalker::setCurrentCover(Cover* cover) {
    // Setting the same cover again must not leave it or restart the progress towards it.
    if (currentCover_.get() == cover) return;
    if (currentCover_) currentCover_->Leave(*this);
    currentCover_ = cover;
    // Cleared first, so that no offset of the old cover survives when there is no new one or
    // offsets are disabled.
    coverOffset_ = Vector3::Zero;
    if (!cover) return progress_.End();

    cover->actor = this;
    if (enableCoverOffset_) {
        const auto lean = static_cast<float>(cover->direction);
        // A direction with the value 1, a factor of 0.5 and a cover offset of 0.4 shift the goal
        // by 0.2 against the cover's right.
        coverOffset_ = cover->place().right() * (-lean * coverOffsetFactor * cover->offset);
    }
    progress_.Begin(place().position());
}

// The forced request is for a return to the cover that is already current, which the comparison
// alone would not see.
bool CoverWalker::changeCoverRequest() const {
    const Cover* wanted = input_->changeCover();
    return forceChangeCoverRequest_ || (wanted && wanted != currentCover());
}

Posture CoverWalker::posture() const {
    if (input_->forcePosture() != Posture::Unknown) return input_->forcePosture();
    return currentCover() ? currentCover()->posture : Posture::Standing;
}

// Without a cover the goal is the figure's own place, so Resume finds no distance to make up.
Vector3 CoverWalker::destination() const {
    return currentCover() ? currentCover()->place().position() + coverOffset_ : place().position();
}

// Measures to the goal that the agent has, not to destination(), so the agent must be given its
// destination first.
float CoverWalker::distanceToCover() const { return Vector3::Distance(place().position(), agent_->destination()); }

void CoverWalker::FaceCover() {
    const Cover* cover = currentCover();
    if (!cover) return;
    if (!cover->isVisible()) return facing_.TurnToward(cover->actorRotation());
    // While he runs, FollowPath sets the body's angle instead. A cover at 170 degrees with an aim
    // of 30 gives 200, which is brought to -160.
    if (!bodyState().isRun) facing_.setBodyAngle(ClampAngle180(cover->actorAngle() + input_->aimH()));
    RotateTowardCover();
}

void CoverWalker::RotateTowardCover() { facing_.TurnInTheOpen(*currentCover(), bodyState().isAim); }

void CoverWalker::ChangeDirection() { UpdateAngleRelativeToCover(); }

void CoverWalker::UpdateAngleRelativeToCover() {
    const Cover* cover = currentCover();
    if (!cover) return;
    // The body follows the aim only when he crouches behind a cover that isn't visible and is not
    // in the middle of a turn.
    const bool followsAim = posture() == Posture::Crouched && !cover->isVisible() && !bodyState().isTruning;
    facing_.TurnBodyToLean(*cover, followsAim);
}

void CoverWalker::CheckCoverDirection() {
    const Cover* cover = currentCover();
    if (!cover || cover->isVisible()) return facing_.setLean(CoverDirection::Center);
    // During a turn, or when he neither aims nor is in cover, the lean keeps its last value.
    if (bodyState().isTruning || !(bodyState().isAim || bodyState().isInCover)) return;
    facing_.FollowAim(*cover, posture());
}

// ---- The agent ----

Vector3 CoverWalker::desiredVelocity() const { return agent_ ? agent_->desiredVelocity() : Vector3::Zero; }

void CoverWalker::SetSpeed(float speed) {
    if (agent_) agent_->speed = speed;
}

void CoverWalker::SetAvoidancePriority(int priority) {
    if (agent_) agent_->avoidancePriority = priority;
}

void CoverWalker::StopAgent() {
    if (agent_ && agent_->enabled() && agent_->onMesh()) agent_->Stop();
}

void CoverWalker::ResumeAgent() {
    if (agent_ && agent_->enabled()) agent_->Resume();
}

void CoverWalker::HandlePause(bool paused) { paused ? Pause() : Resume(); }

void CoverWalker::Pause() {
    input_->setIsPaused(true);
    StopAgent();
}

void CoverWalker::Resume() {
    input_->setIsPaused(false);
    if (isGoingToCover_) return ResumeAgent(); // the tree has not seen the pause, and would never start the agent again
    forceChangeCoverRequest_ = HorizontalDistance(place().position(), destination()) > ResumeDistance;
    // The forced walk needs a cover in the input; an order that is already there takes precedence
    // over going back.
    if (forceChangeCoverRequest_ && !input_->changeCover()) input_->setChangeCover(currentCover());
}

void CoverWalker::StartVault() {
    if (isDead()) return;
    StopAgent();
    vault_.Start(vaultDuration.lastTime());
}

void CoverWalker::EndVault() {
    if (isDead()) return;
    vault_.End();
    // The old path is dropped, so the destination has to be given again before the agent resumes.
    agent_->ResetPath();
    if (currentCover()) agent_->setDestination(destination());
    if (!input_->isPaused()) ResumeAgent(); // else a figure that was paused during the vault would glide on
    UpdateAngleRelativeToCover();
}

// ---- The way to a cover ----

void CoverWalker::StandUp() {
    // Must precede the reading of the order below, which it may change.
    if (isLocalPlayer()) AvoidTakenCover(*this);
    animatorManager_->run->setValue(true);
    // Kept before the cover changes, since the lean below is worked out from the cover he leaves.
    // Without an order he sets off for his current one again.
    previousCover_ = currentCover();
    if (Cover* next = input_->changeCover()) setCurrentCover(next);
    isGoingToCover_ = true;
    progress_.SetOff();
    input_->setIsAim(false);
    animatorManager_->aim->setValue(false);

    const Vector3 goal = destination();
    if (previousCover_ && currentCover() && !currentCover()->isVisible()) {
        const Cover& from = *previousCover_;
        // If the goal is in front of neither plane, it lies beside the old cover, and the side
        // plane tells on which side; he leans that way from the start.
        const bool isBeside = !from.frontPlane().isInFront(goal) && !from.backPlane().isInFront(goal);
        if (isBeside) facing_.setLean(from.sidePlane().isInFront(goal) ? CoverDirection::Left : CoverDirection::Right);
    }
    animatorManager_->posture->setValue(static_cast<int>(Posture::Standing));
    agent_->setDestination(goal);
    // The way is planned, but he stands until PrepareGoToCover resumes the agent.
    StopAgent();
}

void CoverWalker::PrepareGoToCover() {
    ResumeAgent();
    animatorManager_->slip->setValue(false);
    // Left set, it would make changeCoverRequest() true for good.
    forceChangeCoverRequest_ = false;
    input_->setWeaponLaser(false);
}

void CoverWalker::GoToCover() {
    // The section counter in StepToCover tells the log how far the step had come; the exception
    // still reaches the caller.
    try {
        StepToCover();
    } catch (const NullReference&) {
        if (auto* logger = Framework::Logger::instance()) {
            const std::string where =
                "Object: " + object().name + ", GotoCover Section: " + std::to_string(gotoCoverSection_);
            logger->AddPost("NullReferenceException", where, LogKind::Exception);
        }
        throw;
    }
}

void CoverWalker::StepToCover() {
    gotoCoverSection_ = 1;
    // Clearing the flag here means that, if the pause is seen during the walk, Resume judges by
    // distance and requests a new walk instead of only restarting the agent.
    if (input_->isPaused() || !currentCover() || isDead()) {
        isGoingToCover_ = false;
        animatorManager_->run->setValue(false);
        Log::Plain("AnimatorManager.Run.Value = false;", this);
        StopAgent();
        return;
    }
    ++gotoCoverSection_;
    // Done before the order is read, so that a neighbour chosen here can be taken in the same
    // step.
    if (recoverIfStuck()) RecoverWhenStuck();

    ++gotoCoverSection_;
    if (Cover* wanted = input_->changeCover(); wanted && wanted != currentCover() && bodyState().isRun) {
        StandUp();
        PrepareGoToCover();
    }
    ++gotoCoverSection_;
    // Comes after a possible change of cover, and before the distances below, which are measured
    // to this goal.
    agent_->setDestination(destination());

    ++gotoCoverSection_;
    facing_.Lean(*currentCover(), posture()); // also on arrival, or he would aim into his wall

    ++gotoCoverSection_;
    const bool isKeptOut = progress_.IsKeptOut(distanceToCover() <= KeptOutReach * slipCoverStopDistance);
    // In walking mode he follows his path to half the distance: with a stop distance of 0.4 he
    // arrives at 0.2, though SlideOrStop ends his run animation below 0.4.
    if (isKeptOut || distanceToCover() <= coverStopDistance * (input_->runMode() ? 1 : 0.5f)) {
        isGoingToCover_ = false;
        UpdateAngleRelativeToCover();
    } else {
        FollowPath();
    }
    ++gotoCoverSection_;
    isKeptOut ? SettleIn(false) : SlideOrStop(); // on his way he takes no order but to move, so he must stop
}

// Besides the push, he is sent to a free neighbour of the cover, if it has links; otherwise the
// order stays.
void CoverWalker::RecoverWhenStuck() {
    if (!progress_.IsStuck(place().position())) return;
    PushForward();
    const CoverLink* links = currentCover()->link();
    if (Cover* neighbour = links ? links->GetFreeNeighbour() : nullptr) input_->setChangeCover(neighbour);
}

void CoverWalker::PushForward() {
    if (!physicsBody()) return;
    // With an acceleration of 8 and a frame of 0.02 s, this is a step of 0.16 along his facing.
    physicsBody()->MoveTo(place().position() + place().forward() * (agent_->acceleration * Time::frameTime()));
}

void CoverWalker::FollowPath() {
    Vector3 way = desiredVelocity();
    // On a link the body faces along the link itself, and the vault is prepared.
    if (const auto& link = agent_->link()) {
        way = link->end - link->start;
        vault_.Approach(*link);
    }
    if (way != Vector3::Zero) facing_.setBodyAngle(HorizontalAngle(way)); // a standing figure has no direction
}

void CoverWalker::SlideOrStop() {
    // He slides if he must turn by more than 45 degrees or the cover is visible. Running, with
    // distances of 2 for sliding and 0.5 for stopping, he begins to slide at 1.5; without such a
    // turn he runs on until he is within 0.5.
    const bool slides = std::abs(facing_.DegreesToLean(*currentCover())) > SlipTurn || currentCover()->isVisible();
    const float distance = distanceToCover();
    if (slides && distance < (input_->runMode() ? slipCoverStopDistance : coverStopDistance)) {
        SettleIn(true);
    } else if (distance < coverStopDistance) {
        SettleIn(false);
    } else if (distance > coverStopDistance) {
        animatorManager_->slip->setValue(false);
        animatorManager_->run->setValue(true);
    }
}

// The posture is set only now, since StandUp had him upright for the way.
void CoverWalker::SettleIn(bool slip) {
    animatorManager_->slip->setValue(slip);
    animatorManager_->posture->setValue(static_cast<int>(posture()));
    animatorManager_->run->setValue(false);
}

} // namespace Olvex::Game
