/*
 * Holds what the deciding classes need to know about a commander: his smart factor, his relation
 * to the rival and the player, and his target with the point to aim at. SettleSmartFactor fixes
 * the factor that scales his chances and delays. setTarget caches the target's unit, its walker
 * and the aim point together, and AimAtTarget then follows that point, so the target must be
 * changed through setTarget alone.
 */
#include "game/battle/ai/commanders/SmartCommander.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/commanders/SmartestRank.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Random;

namespace {

// If the player has upgraded nothing for more than two days, every other opponent is smarter than usual. Returns how
// far his smart factor rises towards 1, the highest one: 0 leaves it as it is, 1 takes it there.
float DrawAbsenceBoost() {
    const auto days =
        static_cast<float>((UniversalTime::now() - SaveGame::profile().lastUpdateActivityTime()).totalDays());
    // After 4 days the boost is 0.5, from 8 days on it is 1; in the other half of the draws there
    // is none.
    return days > 2 && Random::value() < 0.5f ? std::min(days / 8, 1.0f) : 0;
}

} // namespace

void SmartCommander::GetReferences() {
    OtherCommander::GetReferences();
    // sensor() dereferences this without a check, so it must be found before anything asks for it.
    sensor_ = Find<OpponentSensor>();
}

float SmartCommander::experience() const {
    // The cast comes before the division, which would otherwise drop the fraction if both ranks
    // are integers.
    return static_cast<float>(data().rank()) / SmartestRank + SaveGame::profile().extraSmartFactor();
}

void SmartCommander::SettleSmartFactor() {
    smartFactor_ = std::min(maxSmartFactor() * std::clamp(experience(), 0.0f, 1.0f), 1.0f);
    // Closes a part of the gap to 1, so the sum can't pass it: 0.4 with a boost of 0.5 becomes 0.4
    // + 0.5 * 0.6 = 0.7. Invaders and commanders on the player's side get no boost.
    if (!isInvader() && !playerSide()) smartFactor_ += DrawAbsenceBoost() * inverseSmartFactor();
}

// ---- His place in the battle ----

bool SmartCommander::isInStartCover() const { return walker().currentCover() == startCover(); }

HumanControllerBase* SmartCommander::rival() const { return GameActorManager::CommanderOf(!playerSide()); }

bool SmartCommander::isPickedByPlayer() const { return Hud::Get().selectedEnemy() == this; }

bool SmartCommander::isAimedAtByPlayer() const {
    return !playerSide() && isPickedByPlayer() && Glance::IsAiming(GameActorManager::player());
}

bool SmartCommander::IsOutflankedBy(const Actor* enemy) const {
    const Cover* cover = walker().currentCover();
    // Without an enemy or a current cover he isn't outflanked.
    return enemy && cover && cover->frontPlane().isInFront(enemy->place().position());
}

// ---- His target ----

void SmartCommander::setTarget(Actor* actor) {
    // The same target keeps its aim point and its fireToKill_ draw, even if he has changed his
    // weapon since.
    if (actor == target()) return;
    target_ = actor;
    targetUnit_ = actor ? actor->Find<UnitActor>() : nullptr;
    targetWalker_ = actor ? actor->Find<WalkerLocomotion>() : nullptr;
    // Cleared before the return, so no point of the former target is left for AimAtTarget.
    aimPoint_.reset();
    if (!actor) return;

    if (const ActorTarget* point = SelectActorTarget()) aimPoint_ = *point;
    fireToKill_ = Random::value() < smartFactor_;
}

const Actor::ActorTarget* SmartCommander::SelectActorTarget() const {
    const GameWeapon* held = weapon();
    // For grenades and launchers the chest will do; a head shot isn't tried.
    if (!inventory() || Glance::Is(held, WeaponType::Grenade) || Glance::IsLauncher(held)) {
        return target_->GetTargetOrAny(HitBone::Chest);
    }
    const bool isInsured = held && !playerSide() && HeadshotInsurance::isEnabledForOpponent();
    if (isInsured || Glance::Is(held, WeaponType::SniperRifle) || Glance::Is(held, WeaponType::Handgun)) {
        return target_->GetTargetOrAny(HitBone::Head);
    }

    const float draw = Random::value();
    // One draw serves both tests. At a smart factor of 0.5 the head is chosen with a chance of 0.3
    // + 0.5 * 0.65 = 0.625 against the rival, and of 0.75 against anybody else.
    if (draw < headShotFactor.Lerp(smartFactor_) || (draw < 0.75f && target() != rival())) {
        return target_->GetTargetOrAny(HitBone::Head);
    }
    const ActorTarget* neck = draw < 0.8f * smartFactor_ ? target_->GetTarget(HitBone::Neck) : nullptr;
    return neck ? neck : target_->GetTargetOrAny(HitBone::Chest);
}

void SmartCommander::AimAtTarget() {
    if (!target_ || !aimPoint_ || !weapon()) return;
    const float bulletSpeed = weapon()->selectedProjectile().initialSpeed;
    // The position and the offset are taken anew in each call, as the target may move and the
    // projectile's speed depends on the weapon now in his hand.
    input().setTarget(aimPoint_->position() + TargetPicker::GetOffset(*this, *target_, *aimPoint_, bulletSpeed));
}

UnitActor* SmartCommander::PickTarget(const std::vector<UnitActor*>& units) {
    if (units.empty()) return nullptr;
    // The first unit about to fire wins, so the order of the list matters here; chance decides
    // only if there is none.
    const auto dangerous = std::ranges::find_if(units, &UnitActor::isAboutFiring);
    return dangerous != units.end() ? *dangerous : Utility::Random(units);
}

} // namespace Olvex::Game
