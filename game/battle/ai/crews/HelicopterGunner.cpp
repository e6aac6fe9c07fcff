/*
 * Lets the helicopter gunner choose targets, aim and fire through his input. The tree and Steer
 * write the firing flag, aim point and aim weight there; FrameStep has FollowInput carry them over
 * to the weapon, the aim object and the poser. The weapon's own fire events then drive the
 * animation. isFiring_ remembers whether the trigger is already pulled, so that each burst starts
 * and stops the weapon once. Reboot takes a weapon, and death or the return to the cache gives it
 * up, so code in between must expect none.
 */
#include "game/battle/ai/crews/HelicopterGunner.h"

#include "engine/animation/BodyPoser.h"
#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/ai/Action.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/units/IssuedWeapon.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/Foes.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using enum AI::BehaviorResult;

namespace {

constexpr float LeastAhead = 3;        // metres; he can't turn to nearer targets
constexpr float FirstAimAhead = 15;    // metres
constexpr float ThrownOffDelay = 0.2f; // seconds until he becomes a ragdoll, if the helicopter has died

const Cover* CoverOfCommander(bool player) {
    const HumanControllerBase* commander = GameActorManager::CommanderOf(player);
    return commander ? commander->walker().currentCover() : nullptr;
}

// Goes by fight mode, not by class: a helicopter gunner also reports Soldier and ranks with the
// men on foot.
bool IsFootSoldier(const Actor& actor) {
    const auto* unit = dynamic_cast<const UnitActor*>(&actor);
    return unit && unit->fightMode() == UnitFightMode::Soldier;
}

} // namespace

void HelicopterGunnerAnimator::CreateParameters() {
    dead = &CreateTriggerParameter("Dead");
    fire = &CreateBooleanParameter("Fire");
}

Vector3 HelicopterGunner::velocity() const { return helicopter ? helicopter->velocity() : TreeUnit::velocity(); }

float HelicopterGunner::distanceToPlayer() const {
    const Actor* player = GameActorManager::CommanderOf(true);
    return player ? HorizontalDistanceTo(player) : TreeUnit::distanceToPlayer();
}

// ---- His target ----

bool HelicopterGunner::HastTarget() const { return Foes::AnybodyAlive(playerSide()); }

// The commander is the fallback when no unit is far enough ahead, and need not be ahead himself. A
// null target is stored too, which clears the previous one.
HelicopterGunner::Result HelicopterGunner::SelectTarget() {
    Actor* target = NearestAhead();
    if (!target) target = Foes::RandomCommander(playerSide());
    setTargetActor(target);
    return target ? Success : Failure;
}

// Only the sign of z counts: -0.4 gives -1, while 0 gives 1, as does having no cover to go by. For
// a gunner on the player's side the second lookup repeats the first, so it matters only to the
// other side.
float HelicopterGunner::facing() const {
    float z = 1;
    if (const Cover* own = CoverOfCommander(playerSide())) {
        z = own->actorDirection().z;
    } else if (const Cover* players = CoverOfCommander(true)) {
        z = players->place().forward().z; // missions have no opposing commander
    }
    return z >= 0 ? 1 : -1;
}

// The nearest soldier ahead. Other units count only if there is no soldier.
Actor* HelicopterGunner::NearestAhead() const {
    const Vector3 here = place().position();
    const float ahead = facing();
    // Pairs compare their first members first, and false sorts before true: a soldier at 20 metres
    // beats a vehicle at 5.
    const auto rank = [](const Actor& actor) { return std::pair(!IsFootSoldier(actor), actor.distance); };
    Actor* best = nullptr;
    for (const Engine::Ref<Actor>& unit : Foes::Units(playerSide())) {
        const Vector3 there = unit->place().position();
        // The facing turns the difference positive for units ahead. Facing -1 from z 10, a foe at
        // z 4 gives 6 and counts; one at z 8 gives 2 and is skipped.
        if (ahead * (there.z - here.z) <= LeastAhead) continue;
        // Stored in the candidate, where rank reads it, so it must be written before the
        // comparison.
        unit->distance = MathHelper::HorizontalDistance(here, there);
        if (!best || rank(*unit) < rank(*best)) best = unit.get();
    }
    return best;
}

// ---- Bursts ----

HelicopterGunner::Result HelicopterGunner::FireTarget(AI::Action& sender, bool begin) {
    if (!targetActor()) return Failure;
    // While the helicopter moves, the burst succeeds without a shot and the tree goes on to the
    // pause.
    if (!begin || (helicopter && helicopter->flyer().isMoving())) return Success;
    sender.minDuration = fireTime.Random();
    // Only asks for fire; the weapon starts when FollowInput sees the flag.
    input().setIsFiring(true);
    return Running;
}

// Only the call that finds the trigger pulled does anything, so FrameStep can repeat it on every
// frame outside the fight.
void HelicopterGunner::EndBurst() {
    if (!std::exchange(isFiring_, false)) return;
    if (weapon_) weapon_->StopFire();
    input().setIsFiring(false);
}

HelicopterGunner::Result HelicopterGunner::StopFire() {
    input().setIsFiring(false);
    return Success;
}

// Leaves isFiring_ set, so FollowInput does not start the weapon again within the same burst.
void HelicopterGunner::StopBattle() {
    if (weapon_) weapon_->StopFire();
}

// ---- A frame ----

void HelicopterGunner::FrameStep() {
    TreeUnit::FrameStep();
    if (isFighting() && !isParalyzed()) {
        FollowInput();
    } else {
        EndBurst();
        aimWeight_.target = 0;
    }
    // Runs in both cases, so that his aim also fades out smoothly when he stops fighting.
    aimWeight_.Update(aimSmoothing);
    if (poser_ && poser_->enabled()) poser_->aim.weight = poser_->look.weight = aimWeight_.current();
}

void HelicopterGunner::Steer() {
    const ActorTarget* point = isTargetAlive() ? PickBestTarget() : nullptr;
    input().setAimWeight(point ? 1 : 0);
    // Without a point the old target stays in the input and only the weight drops. The next aim
    // then glides over from the last one.
    if (!point) return;
    aimPoint_.target = point->position();
    input().setTarget(aimPoint_.Update(aimSmoothing));
}

void HelicopterGunner::FollowInput() {
    if (aimTarget) aimTarget->place().setPosition(input().target());
    aimWeight_.target = input().aimWeight();
    // The target is set before the trigger is pulled below, so the first shot already goes to the
    // current point.
    if (weapon_) weapon_->target = input().target();
    if (!input().isFiring()) return EndBurst();
    if (!std::exchange(isFiring_, true) && weapon_) weapon_->StartFire();
}

// ---- His weapon ----

void HelicopterGunner::TakeWeapon() {
    IssuedWeapon::Pool(*this, *weaponPrefab);
    weapon_ = IssuedWeapon::Take(*this, *inventory_, weaponPrefab.get());
    if (!weapon_) return;
    weapon_->fireStarted.Add(this, &HelicopterGunner::OnFireStarted);
    weapon_->fireStoped.Add(this, &HelicopterGunner::OnFireStoped);
    weapon_->selectedProjectile().infinitAmmo = true;
    if (!poser_) return;
    Engine::BodyPoser::Limb& arm = poser_->limb(Engine::LimbName::LeftHand);
    arm.target.object = weapon_->object().Need<Weapons::WeaponItem>().leftHandTarget;
    // A weapon without a grip for the left hand sets the weights to 0, which also undoes those of
    // an earlier weapon.
    arm.positionWeight = arm.rotationWeight = arm.target.object ? 1 : 0;
}

// The weapon returns to a pool that also serves soldiers who have to reload it.
void HelicopterGunner::ReleaseWeapon() {
    // Emptying weapon_ first lets HandleCached call this again after HandleDie: the second call
    // finds none and returns.
    const Engine::Ref<GameWeapon> weapon = std::exchange(weapon_, nullptr);
    if (!weapon) return;
    // The listeners go before StopFire, so this stop no longer reaches the animator. HandleDie
    // therefore clears the Fire parameter itself.
    weapon->fireStarted.Remove(this, &HelicopterGunner::OnFireStarted);
    weapon->fireStoped.Remove(this, &HelicopterGunner::OnFireStoped);
    weapon->StopFire();
    weapon->selectedProjectile().infinitAmmo = false;
}

void HelicopterGunner::OnFireStarted(Weapons::Weapon&) { animator_->fire->setValue(true); }

void HelicopterGunner::OnFireStoped(Weapons::Weapon&) { animator_->fire->setValue(false); }

// ---- A life ----

void HelicopterGunner::GetReferences() {
    TreeUnit::GetReferences();
    input_ = Find<GunnerInput>();
    inventory_ = Find<WalkerInventory>();
    animator_ = Find<HelicopterGunnerAnimator>();
    poser_ = Find<Engine::BodyPoser>();
}

void HelicopterGunner::Reboot() {
    TreeUnit::Reboot();
    // Without the reset, his aim would swing over from the last target of his previous life.
    aimPoint_.Reset(place().position() + fightDirection() * FirstAimAhead);
    aimWeight_.Reset(0);
    animator_->fire->setValue(false);
    if (poser_) poser_->setEnabled(true);
    if (weaponPrefab) TakeWeapon();
}

void HelicopterGunner::HandleDie(EventManager::Sender sender) {
    ReleaseWeapon();
    input().ResetParams();
    object().setParent(nullptr);
    TreeUnit::HandleDie(sender);
    animator_->fire->setValue(false);
    inventory_->DropEquipped();
    animator_->dead->Set();
    if (poser_) poser_->setEnabled(false);
    if (auto* killer = Find<RagdollKiller>()) {
        // Needs the helicopter he rode in, which is why the reference is cleared only in
        // HandleCached.
        killer->delay = helicopter && helicopter->isDead() ? ThrownOffDelay : ragdollDelay;
    }
}

void HelicopterGunner::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    TreeUnit::HandleCached(sender, args);
    // Clears an isFiring_ left over from a death in mid-burst; if it stayed set, the next life's
    // first burst would not start the weapon.
    EndBurst();
    ReleaseWeapon();
    input().ResetParams();
    helicopter = nullptr;
}

} // namespace Olvex::Game
