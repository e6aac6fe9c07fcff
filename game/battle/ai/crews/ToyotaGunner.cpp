/*
 * Lets a gunner fire a pickup's gun under the shared tree. Board must come before his first fight,
 * because the handlers use toyota_ unchecked; FrameStep runs the tree only once he has a pickup,
 * while he lives and the battle is on. SelectTarget keeps its choice in target_ for the bursts
 * that follow.
 */
#include "game/battle/ai/crews/ToyotaGunner.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/IBehaviorTree.h"
#include "framework/gameplay/ai/Action.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/ActorHelper.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Framework;
using enum AI::BehaviorResult;

// ---- His life ----

void ToyotaGunner::Board(VehicleUnit& pickup, Weapons::Weapon& gun) {
    toyota_ = &pickup;
    gun_ = &gun;
    LayerValidator::Validate(object(), pickup.playerSide());
    // With a pickup of 200 health and a share of 0.35 he gets 70. A changed healthShare must be
    // set before this call.
    const float full = pickup.health()->maxHealth * healthShare;
    object().Need<Health>().Reset(full, full);
}

bool ToyotaGunner::isDead() const { return health() && health()->isDead(); }

void ToyotaGunner::Started() {
    Controller::Started();
    setBehavior(TakeGunnerTree());
}

void ToyotaGunner::FrameStep() {
    if (toyota_ && !isDead() && BattleManager::battleEnable) behavior()->Update();
}

// Detaches him from the pickup at once: if that has died too, it would take his body along to its pool.
void ToyotaGunner::HandleDie(EventManager::Sender sender) {
    Controller::HandleDie(sender);
    // Must come before gun_ is cleared, since EndBurst reaches the gun only through it.
    EndBurst();
    gun_ = nullptr;
    object().setParent(nullptr);
}

void ToyotaGunner::Destroyed() {
    Controller::Destroyed();
    setBehavior(nullptr);
}

// ---- His target ----

bool ToyotaGunner::HastTarget() const { return Foes::AnybodyAlive(toyota_->playerSide()); }

bool ToyotaGunner::TargetExist() const { return Foes::IsAlive(target()); }

ToyotaGunner::Result ToyotaGunner::SelectTarget() {
    const bool side = toyota_->playerSide();
    if (Engine::Random::value() < airTargetChance_) {
        target_ = UnitActor::SelectNearestTarget(place(), UnitFightMode::InAir, Foes::Units(side));
    }
    // target_ is not cleared between calls: if the draw for a flying target misses and the old
    // target still lives, he keeps it.
    if (!TargetExist()) target_ = UnitActor::SelectNearestTarget(place(), Foes::Units(side));
    if (!target_) target_ = UnitActor::SelectNearestTarget(place(), Foes::Commanders(side));
    neckRnd_ = Engine::Random::value();
    return target_ ? Success : Failure;
}

// ---- The gun ----

ToyotaGunner::Result ToyotaGunner::FireTarget(AI::Action& sender, bool begin) {
    if (!target_) return Failure;
    if (!begin || toyota_->vehicle().isMoving()) return Success;
    sender.minDuration = fireTime;
    const Actor::ActorTarget* point = ActorHelper::GetNeckButChest(*target_, neckRnd_);
    // Aimed once for each burst, before the first shot; the point does not follow a target that
    // moves meanwhile.
    gun_->target = point ? point->position() : target_->place().position();
    gun_->StartFire();
    return Running;
}

void ToyotaGunner::EndBurst() {
    if (gun_) gun_->StopFire();
}

ToyotaGunner::Result ToyotaGunner::StayIdle() {
    EndBurst();
    return Success;
}

} // namespace Olvex::Game
