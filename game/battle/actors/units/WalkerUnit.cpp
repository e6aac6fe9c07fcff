/*
 * Steers a unit on foot by writing orders into its walker's input and choosing its cover, and
 * keeps it supplied with a weapon. GetReferences must come first, since the other methods use the
 * walker without a check, while the inventory may be missing. The weapon is pooled in Initialize
 * or, failing that, when the unit is cached, and is taken in each Reboot. Every frame the input
 * gets either an aim relative to the cover or a default point ahead.
 */
#include "game/battle/actors/units/WalkerUnit.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/IssuedWeapon.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/FireAnimation.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

constexpr float FarthestCover = 15; // metres

} // namespace

bool WalkerUnit::IsAim() { return walker().input().isAim(); }

Vector3 WalkerUnit::velocity() const { return walker().desiredVelocity(); }

// The laser goes off even if there is no inventory or no equipped weapon.
void WalkerUnit::StopBattle() {
    if (GameWeapon* weapon = inventory_ ? inventory_->equippedWeapon() : nullptr) weapon->StopFire();
    walker().input().setWeaponLaser(false);
}

// ---- Covers ----

void WalkerUnit::ForceChangeCover() {
    if (!behavior()) return;
    walker().input().ResetParams();
    const AI::BehaviorTreeState* state = behavior()->currentState();
    // A unit that is already searching gets a nearby cover directly, of the same sort as its
    // current one; without a cover, nothing more happens.
    if (!state || state->name() != searchState()) {
        behavior()->ChangeState(searchState());
    } else if (const Cover* cover = walker().currentCover()) {
        walker().setCurrentCover(cover->isVisible() ? cover->GetRandomNearVisible() : cover->GetRandomNearCovered());
    }
}

std::string_view WalkerUnit::searchState() const { return ChangeCoverState; }

// A cover that is too far is replaced by null in the input, which cancels the order.
void WalkerUnit::ValidateChangeCoverDistance() {
    WalkerInput& input = walker().input();
    input.setChangeCover(ValidateChangeCoverDistance(input.changeCover()));
}

Cover* WalkerUnit::ValidateChangeCoverDistance(Cover* cover) const {
    if (!cover) return nullptr;
    const float away = MathHelper::HorizontalDistance(place().position(), cover->place().position());
    return away <= FarthestCover ? cover : nullptr;
}

// ---- A life ----

void WalkerUnit::GetReferences() {
    UnitActor::GetReferences();
    walker_ = Find<WalkerLocomotion>();
    inventory_ = Find<WalkerInventory>();
    humanSound_ = Find<HumanSoundManager>();
    FireAnimation::AddTo(object());
}

void WalkerUnit::Initialize() {
    UnitActor::Initialize();
    CacheWeapon();
}

void WalkerUnit::Reboot() {
    // Saved only once, so that the lives don't compound: a template's 1 with a smartFactor of 0.4
    // gives 0.6 each time, not 0.36 in the second life.
    if (!savedCoverOffsetFactor_) savedCoverOffsetFactor_ = walker().coverOffsetFactor;
    // `info()` still has the values of its last life.
    walker().coverOffsetFactor = *savedCoverOffsetFactor_ * std::clamp(1 - info().smartFactor, 0.0f, 1.0f);
    UnitActor::Reboot();
    if (inventory_) TakeWeapon();
}

// Dereferences the inventory, so the caller must check for one.
void WalkerUnit::TakeWeapon() { IssuedWeapon::Take(*this, *inventory_, weaponPrefab.get()); }

// The flag takes the result of Pool, so a failed attempt is repeated when the unit is next cached,
// and a successful one isn't.
void WalkerUnit::CacheWeapon() {
    if (!isWeaponCached_ && weaponPrefab) isWeaponCached_ = IssuedWeapon::Pool(*this, *weaponPrefab);
}

void WalkerUnit::FrameStep() {
    UnitActor::FrameStep();
    WalkerInput& input = walker().input();
    if (isParalyzed()) return input.setIsFiring(false);
    if (const Actor* target = targetActor()) {
        // The horizontal aim is an offset from the cover's angle, so it is set only at a visible
        // cover. With the cover at 350 degrees and the target at 10, the difference of 340 becomes
        // -20, and the aim 20.
        const Cover* cover = walker().currentCover();
        if (!cover || !cover->isVisible()) return;
        const float heading = MathHelper::HorizontalAngle(target->place().position() - place().position());
        input.setAimH(-MathHelper::ClampAngle180(cover->actorAngle() - heading));
    } else if (isLocalPlayer()) {
        input.setTarget(place().position() + place().forward() * 10 + Vector3::Up * 1.5f);
    }
}

void WalkerUnit::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    UnitActor::HandleCached(sender, args);
    walker().setCurrentCover(nullptr);
    walker().input().ResetParams();
    CacheWeapon();
}

} // namespace Olvex::Game
