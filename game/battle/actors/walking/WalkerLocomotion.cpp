// What a walker does when its life begins and ends, and in each frame. Its movement is in WalkerCovers.cpp, its weapon
// in WalkerCombat.cpp.
#include "game/battle/actors/walking/WalkerLocomotion.h"

#include "engine/animation/BodyPoser.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/CharacterBody.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/TreePool.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/walking/DeadAnimation.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerBTree.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/MainMenu.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using Framework::Weapons::WeaponItem;

namespace {

constexpr int MostReports = 3; // in a frame
constexpr float AgentRadius = 0.6f;
constexpr int LastAvoidancePriority = 99;
constexpr float GuestTreeInterval = 0.01f; // so that it follows the host's orders without delay

const WeaponItem* ItemInHand(const WalkerInventory* inventory) {
    if (!inventory || inventory->groups.empty()) return nullptr;
    return dynamic_cast<const WeaponItem*>(inventory->groups.front().equippedItem());
}

} // namespace

bool WalkerLocomotion::isLocalPlayer() const { return BattleManager::isServer(); }

bool WalkerLocomotion::isDead() const { return health() && health()->isDead(); }

// ---- Life ----

void WalkerLocomotion::GetReferences() {
    Controller::GetReferences();
    actor_ = Find<Actor>();
    agent_ = Find<NavigationAgent>();
    characterBody_ = Find<CharacterBody>();
    input_ = Find<WalkerInput>();
    animatorManager_ = Find<WalkerAnimatorManager>();
    inventory_ = Find<WalkerInventory>();
    poser_ = Find<BodyPoser>();

    input_->wpLaser.Add(this, &WalkerLocomotion::EnableLaser);
    input_->pause.Add(this, &WalkerLocomotion::HandlePause);

    if (++avoidancePriority_ > LastAvoidancePriority) avoidancePriority_ = 2;
    agent_->avoidancePriority = avoidancePriority_;
    agent_->radius = AgentRadius;
}

void WalkerLocomotion::Enabled() {
    Controller::Enabled();
    ResetLife();
    avoidancePriority_ = 1;
    if (autoEnableAgent) agent_->setEnabled(true);
    agent_->turns = false;
    if (agent_->enabled()) agent_->Stop(); // StopAgent would do nothing, since the agent has not found the ground yet
    if (poser_) poser_->setEnabled(true);

    if (!behavior()) {
        const auto tree = TreePool<WalkerBTree>::Create(*this);
        if (!BattleManager::isServer()) tree->updateTimeInterval = GuestTreeInterval;
        setBehavior(tree);
    }

    if (const Cover* cover = input_->changeCover()) setCoverDir(cover->direction);
    input_->setRunMode(true);
    animatorManager_->runMode->setValue(input_->runMode());
    animatorManager_->startMode->setValue(true);
    animatorManager_->visible->setValue(true);
}

void WalkerLocomotion::ResetLife() {
    bodyState_ = {};
    reportCount_ = 0;
    angle_.Reset(MathHelper::HorizontalAngle(place().forward()));
    speedFactor = 1;
    leftHandWeight_.Reset(0);
    leftHandEnable_ = true;

    setCurrentCover(nullptr);
    previousCover_ = nullptr;
    enableCoverOffset_ = true;
    prePosition_ = place().position();
    isGoingToCover_ = forceChangeCoverRequest_ = isVaulting_ = isFiring_ = false;
    if (characterBody_) characterBody_->setDetectsCollisions(true); // it may have died in a vault

    for (TimeWatch* watch : {&stuckWatch_, &disableAimWatch_, &ignoreLinkWatch_, &vaultWatch_}) watch->End();
}

void WalkerLocomotion::HandleDie(EventManager::Sender sender) {
    Controller::HandleDie(sender);
    if (!Find<RagdollKiller>()) {
        const DeadAnimation fall = GetDeadType();
        animatorManager_->deadType->setValue(static_cast<int>(fall.type));
        animatorManager_->deadVariation->setValue(fall.variation);
        const Vector3 spot = vaultWatch_.isEnabled() ? currentLink_.end : place().position();
        animatorManager_->angle->setValue(DeadAnimation::TurnToFreeGround(spot, place().rotation()));
        animatorManager_->dead->Set();
    } else {
        vaultWatch_.End();
    }
    agent_->setEnabled(false);
    input_->setWeaponLaser(false);
    EnableCurve(false); // it would hang over the dropped weapon
    if (inventory_) inventory_->DropEquipped();
    setCurrentCover(nullptr);
    if (poser_) poser_->setEnabled(false);
}

DeadAnimation WalkerLocomotion::GetDeadType() const {
    const Cover* cover = currentCover();
    if (!cover) return {DeadType::FarBack, 0};
    const HitEventArgs* hit = health() ? health()->lastHit() : nullptr;
    return DeadAnimation::Choose(cover->dead, bodyState_, hit ? hit->bone : HitBone::AnyBone);
}

void WalkerLocomotion::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    Controller::HandleCached(sender, args);
    setBehavior(nullptr);
    setCurrentCover(nullptr);
    agent_->setEnabled(false);
}

void WalkerLocomotion::Destroyed() {
    Controller::Destroyed();
    setBehavior(nullptr);
    setCurrentCover(nullptr);
}

// ---- What the animator reports ----

// While one state fades into another the body is busy if either is, and ready only if both are.
void WalkerLocomotion::ReportBodyState(const BodyState& state) {
    if (reportCount_ == MostReports) return;
    if (reportCount_++ == 0) reported_ = state;
    reported_.isRun |= state.isRun;
    reported_.isReloading |= state.isReloading;
    reported_.isVault |= state.isVault;
    reported_.isTruning |= state.isTruning;
    reported_.isAim &= state.isAim;
    reported_.isInCover &= state.isInCover;
    reported_.readyFire &= state.readyFire;
    reported_.posture = state.posture;
    reported_.direction = state.direction;
}

void WalkerLocomotion::AccumulateBodyState() {
    if (std::exchange(reportCount_, 0) > 0) bodyState_ = reported_;
}

// ---- A frame ----

void WalkerLocomotion::FrameStep() {
    AccumulateBodyState();
    if (isDead()) {
        UpdateVault(); // else he would lie in the wall
        input_->setWeaponLaser(false);
        leftHandWeight_.Reset(0);
    } else {
        FollowOrders();
    }
    const WeaponItem* item = ItemInHand(inventory());
    UpdateLeftHand(item);
    if (poser_ && poser_->enabled()) UpdatePoser(item);
}

void WalkerLocomotion::FollowOrders() {
    FaceCover();
    if (agent_->enabled() && !agent_->onMesh() && !bodyState_.isVault) PushForward();

    WalkerAnimatorManager& animator = *animatorManager_;
    animator.runMode->setValue(input_->runMode());
    animator.aimH->setValue(input_->aimH());
    animator.aimV->setValue(input_->aimV());
    const float heading = MathHelper::HorizontalAngle(place().forward());
    animator.angle->setValue(MathHelper::ClampAngle180(angle_.Update(rotationSmoothing) - heading));

    if (behavior()) behavior()->Update();

    if (!input_->isAim()) return;
    if (GameWeapon* weapon = this->weapon()) weapon->target = input_->target();
}

void WalkerLocomotion::UpdateLeftHand(const WeaponItem* item) {
    const bool handIsBusy = bodyState_.isRun || bodyState_.isReloading || bodyState_.isVault;
    if (!item || handIsBusy) {
        leftHandWeight_.target = 0;
    } else if (item->leftHandTarget) {
        leftHandWeight_.target = 1;
    } else {
        leftHandWeight_.Reset(0);
    }
    leftHandWeight_.Update(aimSmoothing);
}

void WalkerLocomotion::UpdatePoser(const WeaponItem* item) {
    poser_->aim.weight = poser_->look.weight = GetAimWeight();

    const bool holds = item && leftHandEnable_;
    BodyPoser::Limb& arm = poser_->limb(LimbName::LeftHand);
    arm.target.object = holds ? item->leftHandTarget : nullptr;
    arm.positionWeight = arm.rotationWeight = holds ? leftHandWeight_.current() : 0;
}

float WalkerLocomotion::GetAimWeight() {
    if (disableAimWatch_.isEnabledAndOver()) disableAimWatch_.End();
    const bool mayAim = (MainMenu::current || BattleManager::battleEnable) && !disableAimWatch_.isEnabled();
    return mayAim && animatorManager_->visible->value() ? animatorManager_->aimW->value() * animationAimFactor : 0;
}

} // namespace Olvex::Game
