// How a walker takes a cover, gets there and faces in it.
#include "engine/base/Log.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/CharacterBody.h"
#include "framework/core/app/Logger.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework::MathHelper;
using enum CoverDirection;

namespace {

constexpr float StuckTime = 2;            // seconds without progress
constexpr float SquaredProgress = 0.5f;   // squared metres that count as progress
constexpr float NearCoverTime = 3;        // seconds near its cover after which it counts as arrived
constexpr float ResumeDistance = 0.5f;    // metres from its cover beyond which it walks back after a pause
constexpr float SlipTurn = 45;            // degrees that it must turn in its cover to slide in
constexpr float AtLinkStart = 0.01f;      // metres
constexpr float RestAfterVault = 0.2f;    // seconds after a vault in which no other begins
constexpr float LeanAngle = 15;           // of the aim, beyond which it leans to that side
constexpr float CenterCoverLeanAngle = 9; // the same
constexpr float WidestAim = 80;           // degrees from straight ahead

CoverDirection SideOf(float aim, float threshold) { return aim < -threshold ? Left : aim > threshold ? Right : Center; }

float AngleOfLean(const Cover& cover, CoverDirection side) {
    return side == Left ? cover.leftAngle() : side == Right ? cover.rightAngle() : cover.actorAngle();
}

// A free neighbour that is as covered and as far forward as this cover, and for commanders if this one is. Or none.
Cover* FindFreeNeighbour(const Cover& cover) {
    if (!cover.link()) return nullptr;
    for (const CoverLink::LinkAngle& sector : cover.link()->links) {
        Cover* neighbour = sector.GetCover(cover.isVisible());
        const bool isLikeIt =
            neighbour && neighbour->position == cover.position && (neighbour->playerCover || !cover.playerCover);
        if (isLikeIt && !neighbour->actor) return neighbour;
    }
    return nullptr;
}

// If two figures choose the same cover at the same moment, the second one takes a neighbour.
void AvoidTakenCover(const WalkerLocomotion& walker) {
    const Cover* wanted = walker.input().changeCover();
    if (!wanted || !wanted->actor || wanted->actor.get() == &walker) return;
    if (Cover* neighbour = FindFreeNeighbour(*wanted)) walker.input().setChangeCover(neighbour);
}

} // namespace

// ---- Its cover ----

void WalkerLocomotion::setCurrentCover(Cover* cover) {
    if (currentCover_.get() == cover) return;
    if (currentCover_) currentCover_->Leave(*this);
    currentCover_ = cover;
    coverOffset_ = Vector3::Zero;
    nearCoverWatch_.End();
    if (!cover) return;

    cover->actor = this;
    if (enableCoverOffset_) {
        const auto lean = static_cast<float>(cover->direction);
        coverOffset_ = cover->place().right() * (-lean * coverOffsetFactor * cover->offset);
    }
    stuckWatch_.Begin(StuckTime);
    prePosition_ = place().position();
}

bool WalkerLocomotion::changeCoverRequest() const {
    const Cover* wanted = input_->changeCover();
    return forceChangeCoverRequest_ || (wanted && wanted != currentCover());
}

Posture WalkerLocomotion::posture() const {
    if (input_->forcePosture() != Posture::Unknown) return input_->forcePosture();
    return currentCover() ? currentCover()->posture : Posture::Standing;
}

Vector3 WalkerLocomotion::destination() const {
    return currentCover() ? currentCover()->place().position() + coverOffset_ : place().position();
}

float WalkerLocomotion::distanceToCover() const { return Vector3::Distance(place().position(), agent_->destination()); }

// ---- Its agent ----

Vector3 WalkerLocomotion::desiredVelocity() const { return agent_ ? agent_->desiredVelocity() : Vector3::Zero; }

void WalkerLocomotion::SetSpeed(float speed) {
    if (agent_) agent_->speed = speed;
}

void WalkerLocomotion::SetAvoidancePriority(int priority) {
    if (agent_) agent_->avoidancePriority = priority;
}

void WalkerLocomotion::StopAgent() {
    if (agent_ && agent_->enabled() && agent_->onMesh()) agent_->Stop();
}

void WalkerLocomotion::ResumeAgent() {
    if (agent_ && agent_->enabled()) agent_->Resume();
}

void WalkerLocomotion::HandlePause(bool paused) { paused ? Pause() : Resume(); }

void WalkerLocomotion::Pause() {
    input_->setIsPaused(true);
    StopAgent();
}

void WalkerLocomotion::Resume() {
    input_->setIsPaused(false);
    if (isGoingToCover_) return ResumeAgent(); // the tree has not seen the pause, and would never start the agent again
    forceChangeCoverRequest_ = HorizontalDistance(place().position(), destination()) > ResumeDistance;
    if (forceChangeCoverRequest_ && !input_->changeCover()) input_->setChangeCover(currentCover());
}

// ---- Setting off ----

void WalkerLocomotion::StandUp() {
    if (isLocalPlayer()) AvoidTakenCover(*this);
    animatorManager_->run->setValue(true);
    previousCover_ = currentCover();
    if (Cover* next = input_->changeCover()) setCurrentCover(next);
    isGoingToCover_ = true;
    nearCoverWatch_.End();
    input_->setIsAim(false);
    animatorManager_->aim->setValue(false);

    const Vector3 goal = destination();
    if (previousCover_ && currentCover() && !currentCover()->isVisible()) {
        const Cover& from = *previousCover_;
        const bool isBeside = !from.frontPlane().isInFront(goal) && !from.backPlane().isInFront(goal);
        if (isBeside) setCoverDir(from.sidePlane().isInFront(goal) ? Left : Right);
    }
    animatorManager_->posture->setValue(static_cast<int>(Posture::Standing));
    agent_->setDestination(goal);
    StopAgent();
}

void WalkerLocomotion::PrepareGoToCover() {
    ResumeAgent();
    animatorManager_->slip->setValue(false);
    forceChangeCoverRequest_ = false;
    input_->setWeaponLaser(false);
}

// ---- On the way ----

void WalkerLocomotion::GoToCover() {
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

void WalkerLocomotion::StepToCover() {
    gotoCoverSection_ = 1;
    if (input_->isPaused() || !currentCover() || isDead()) {
        isGoingToCover_ = false;
        animatorManager_->run->setValue(false);
        Log::Plain("AnimatorManager.Run.Value = false;", this);
        StopAgent();
        return;
    }
    ++gotoCoverSection_;
    if (recoverIfStuck()) RecoverWhenStuck();

    ++gotoCoverSection_;
    if (Cover* wanted = input_->changeCover(); wanted && wanted != currentCover() && bodyState_.isRun) {
        StandUp();
        PrepareGoToCover();
    }
    ++gotoCoverSection_;
    agent_->setDestination(destination());

    ++gotoCoverSection_;
    const CoverDirection lean = leanOfAim(); // needed even if he has arrived, or he would aim into his wall
    setCoverDir(lean != Center ? lean : currentCover()->direction);

    ++gotoCoverSection_;
    const bool isKeptOut = IsKeptOut();
    if (isKeptOut || distanceToCover() <= coverStopDistance * (input_->runMode() ? 1 : 0.5f)) {
        isGoingToCover_ = false;
        UpdateAngleRelativeToCover();
    } else {
        FollowPath();
    }
    ++gotoCoverSection_;
    isKeptOut ? SettleIn(false) : SlideOrStop();
}

void WalkerLocomotion::RecoverWhenStuck() {
    if ((place().position() - prePosition_).squaredLength() > SquaredProgress) {
        stuckWatch_.Begin(StuckTime);
        prePosition_ = place().position();
    }
    if (!stuckWatch_.isEnabledAndOver()) return;
    stuckWatch_.Begin(StuckTime);
    PushForward();
    if (Cover* neighbour = FindFreeNeighbour(*currentCover())) input_->setChangeCover(neighbour);
}

void WalkerLocomotion::PushForward() {
    if (!physicsBody()) return;
    physicsBody()->MoveTo(place().position() + place().forward() * (agent_->acceleration * Time::frameTime()));
}

// If two figures head for one cover, the second never arrives. It must stop, since on its way it takes no order but to
// move.
bool WalkerLocomotion::IsKeptOut() {
    if (distanceToCover() > slipCoverStopDistance) {
        nearCoverWatch_.End();
    } else if (!nearCoverWatch_.isEnabled()) {
        nearCoverWatch_.Begin(NearCoverTime);
    }
    return nearCoverWatch_.isEnabledAndOver();
}

void WalkerLocomotion::FollowPath() {
    Vector3 way = desiredVelocity();
    if (agent_->link()) {
        currentLink_ = *agent_->link();
        way = currentLink_.end - currentLink_.start;
        if (ignoreLinkWatch_.isOver() && !isVaulting_) ApproachLink();
    }
    if (way != Vector3::Zero) angle_.target = HorizontalAngle(way); // a standing figure has no direction
}

void WalkerLocomotion::SlideOrStop() {
    const Cover& cover = *currentCover();
    const float turn = Math::DeltaAngle(angle_.target, AngleOfLean(cover, coverDir()));
    const bool slides = std::abs(turn) > SlipTurn || cover.isVisible();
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

void WalkerLocomotion::SettleIn(bool slip) {
    animatorManager_->slip->setValue(slip);
    animatorManager_->posture->setValue(static_cast<int>(posture()));
    animatorManager_->run->setValue(false);
}

// ---- Over a wall ----

void WalkerLocomotion::ApproachLink() {
    const Vector3 position = place().position();
    if (HorizontalDistance(position, currentLink_.start) > AtLinkStart) {
        place().setPosition(Vector3::MoveTowards(position, currentLink_.start, agent_->speed * Time::frameTime()));
        return;
    }
    if (currentLink_.kind == LinkKind::Manual) animatorManager_->vault->Set();
    isVaulting_ = true;
}

void WalkerLocomotion::StartVault() {
    if (isDead()) return;
    StopAgent();
    if (characterBody_) characterBody_->setDetectsCollisions(false);
    vaultWatch_.Begin(vaultDuration.lastTime());
    vaultStart_ = place().position();
}

void WalkerLocomotion::UpdateVault() {
    if (!vaultWatch_.isEnabled()) return;
    place().setPosition(Vector3::Lerp(vaultStart_, currentLink_.end, vaultDuration.at(vaultWatch_.percent())));
}

void WalkerLocomotion::EndVault() {
    if (isDead()) return;
    vaultWatch_.End();
    if (characterBody_) characterBody_->setDetectsCollisions(true);
    isVaulting_ = false;
    ignoreLinkWatch_.Begin(RestAfterVault);
    agent_->ResetPath();
    if (currentCover()) agent_->setDestination(destination());
    if (!input_->isPaused()) ResumeAgent(); // else a figure that was paused during the vault would glide on
    animatorManager_->vault->Reset();
    UpdateAngleRelativeToCover();
}

// ---- Facing and leaning ----

void WalkerLocomotion::FaceCover() {
    const Cover* cover = currentCover();
    if (!cover) return;
    if (!cover->isVisible()) return TurnToward(cover->actorRotation());
    if (!bodyState_.isRun) angle_.target = ClampAngle180(cover->actorAngle() + input_->aimH());
    RotateTowardCover();
}

// In run mode he faces ahead. For a target that has got past him he turns round, since his weapon doesn't reach that
// far.
void WalkerLocomotion::RotateTowardCover() {
    const Vector3 way = input_->target() - place().position();
    const bool aimsBack = bodyState_.isAim && HorizontalAngle(currentCover()->actorDirection(), way) > WidestAim;
    input_->runMode() && !aimsBack ? TurnToward(currentCover()->actorRotation()) : TurnToward(input_->target());
}

void WalkerLocomotion::TurnToward(const Quaternion& rotation) {
    if (place().rotation() == rotation) return;
    place().setRotation(Quaternion::RotateTowards(place().rotation(), rotation, agent_->turnSpeed * Time::frameTime()));
}

void WalkerLocomotion::TurnToward(const Vector3& point) {
    const Vector3 way = HorizontalDirection(place().position(), point);
    if (way != Vector3::Zero) TurnToward(Quaternion::LookRotation(way));
}

void WalkerLocomotion::ChangeDirection() { UpdateAngleRelativeToCover(); }

void WalkerLocomotion::UpdateAngleRelativeToCover() {
    const Cover* cover = currentCover();
    if (!cover) return;
    const bool followsAim = posture() == Posture::Crouched && !cover->isVisible() && !bodyState_.isTruning;
    CoverDirection side = followsAim ? SideOf(input_->aimH(), LeanAngle) : Center;
    if (side == Center) side = coverDir();
    if (side != Center || !cover->isVisible()) angle_.target = AngleOfLean(*cover, side);
}

void WalkerLocomotion::CheckCoverDirection() {
    if (!currentCover() || currentCover()->isVisible()) return setCoverDir(Center);
    if (bodyState_.isTruning || !(bodyState_.isAim || bodyState_.isInCover)) return;
    if (const CoverDirection lean = leanOfAim(); lean != Center) setCoverDir(lean);
}

// Behind a high wall a figure can lean out on one side only, unless the cover is narrow.
CoverDirection WalkerLocomotion::leanOfAim() const {
    const Cover& cover = *currentCover();
    if (cover.isVisible() || (posture() != Posture::Crouched && !cover.centerCover)) return Center;
    return SideOf(input_->aimH(), cover.centerCover ? CenterCoverLeanAngle : LeanAngle);
}

CoverDirection WalkerLocomotion::coverDir() const {
    return static_cast<CoverDirection>(animatorManager_->coverDir->value());
}

void WalkerLocomotion::setCoverDir(CoverDirection side) {
    animatorManager_->coverDir->setValue(static_cast<int>(side));
}

} // namespace Olvex::Game
