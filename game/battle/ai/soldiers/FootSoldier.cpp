/*
 * Carries out the orders that soldiers' behaviour trees give, by writing them into WalkerInput and
 * timing them with watches. An action gets begin set on its first call, where it starts a watch,
 * and answers Running on later calls until that watch or the walker is done. Reboot clears the
 * watches for a new life, moves the weapon listeners to the weapon in hand and only then lets the
 * derived kind set that weapon up. The trigger and shot events then come back through those
 * listeners, so that a kind can choose the projectile for a shot.
 */
#include "game/battle/ai/soldiers/FootSoldier.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/presentation/sounds/HumanSoundManager.h"

namespace Olvex::Game {

using namespace Framework;
using enum AI::BehaviorResult;

namespace {

constexpr int EnoughForABurst = 8; // rounds in the clip
constexpr float LastBurst = 3;     // seconds

constexpr int PlainSlot = 0, StrongSlot = 1;
constexpr float StrongShotFactor = 1.5f;
// Spaces the draw numbers of bursts apart: the first shot of burst 4 draws with 4000 and its third
// with 4002, so no shot shares a number with the next burst, which begins at 5000.
constexpr int DrawsOfABurst = 1'000; // more than it has shots

} // namespace

WalkerInput& FootSoldier::input() const { return walker().input(); }

GameWeapon* FootSoldier::weapon() const { return inventory() ? inventory()->equippedWeapon() : nullptr; }

int FootSoldier::clipAmmo() const { return weapon() ? weapon()->selectedProjectile().clipAmmo() : 0; }

void FootSoldier::Say(HumanSoundType line) {
    if (humanSound()) humanSound()->Play(line);
}

// The divisor is at least 1, so a unit without upgrade levels doesn't divide by zero.
float FootSoldier::levelFraction() const {
    return static_cast<float>(info().level) / static_cast<float>(std::max(entity()->upgrade().levelCount(), 1));
}

FootSoldier::Result FootSoldier::StayIdle() {
    input().ResetParams();
    return Success;
}

// ---- A life ----

void FootSoldier::Reboot() {
    TreeUnit::Reboot();
    // Soldiers are reused, so a watch or shot count left from the last life would make him seem to
    // be in a burst or a reload.
    lockWatch_ = burstWatch_ = pauseWatch_ = reloadWatch_ = {};
    drawnBurst_ = drawnShots_ = 0;
    ListenTo(weapon());
    if (weapon()) SetUp(*weapon());
}

void FootSoldier::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    TreeUnit::HandleCached(sender, args);
    ListenTo(nullptr);
}

// Moves both listeners from the old weapon to the new one, or just drops them for null. Removing
// first keeps a second call with the same weapon from subscribing him twice, which would report
// each shot double.
void FootSoldier::ListenTo(GameWeapon* weapon) {
    if (heardWeapon_) {
        heardWeapon_->fireStarted.Remove(this, &FootSoldier::HandleFireStarted);
        heardWeapon_->shoot.Remove(this, &FootSoldier::HandleShoot);
    }
    heardWeapon_ = weapon;
    if (!weapon) return;
    weapon->fireStarted.Add(this, &FootSoldier::HandleFireStarted);
    weapon->shoot.Add(this, &FootSoldier::HandleShoot);
}

// A dropped weapon may fire, or belong to somebody else, while his body still lies there.
void FootSoldier::HandleFireStarted(Weapons::Weapon&) {
    if (!isDead()) OnFireStarted(*heardWeapon_);
}

void FootSoldier::HandleShoot(Weapons::Weapon&, const Weapons::WeaponShootEventArgs&) {
    if (!isDead()) OnShot(*heardWeapon_);
}

// ---- Covers ----

FootSoldier::Result FootSoldier::GoTo(Cover* cover) {
    // The order is written even when the cover is null. Running then tells the tree to call again,
    // but only if he stands in no cover at all.
    input().setChangeCover(cover);
    return cover || walker().currentCover() ? Success : Running;
}

// A walker that reloads sets off late, and until then still reports its old cover.
bool FootSoldier::hasArrived() const { return walker().bodyState().isInCover && !walker().changeCoverRequest(); }

// The first call never succeeds, even if he is already in a cover.
FootSoldier::Result FootSoldier::WaitReachCover(bool begin) { return !begin && hasArrived() ? Success : Running; }

FootSoldier::Result FootSoldier::WaitUntilSettled(bool begin) const {
    return !begin && hasArrived() && !walker().bodyState().isRun ? Success : Running;
}

Cover* FootSoldier::SpawnerCover(std::optional<Posture> posture) const {
    // A spawner that isn't a UnitSpawner gives no cover, and the caller has to look elsewhere.
    const auto* origin = dynamic_cast<const UnitSpawner*>(spawner());
    return origin ? origin->GetRandomFreeCover(posture) : nullptr;
}

Cover* FootSoldier::CoveredNearby(const CoverFilter& filter) const {
    return ValidateChangeCoverDistance(
        CoverHost::GetNearestCoveredToTarget(playerSide(), nullptr, place().position(), filter));
}

Cover* FootSoldier::CoveredNearbyOrAny(const CoverFilter& filter) const {
    Cover* nearby = CoveredNearby(filter);
    return nearby ? nearby : CoverHost::GetRandomCovered(playerSide(), nullptr, filter);
}

bool FootSoldier::isInSniperCover() const {
    const Cover* cover = walker().currentCover();
    return cover && cover->ai == AIType::Sniper;
}

// ---- Aiming ----

FootSoldier::Result FootSoldier::SelectTarget() {
    setTargetActor(NearestFoe());
    return Success;
}

bool FootSoldier::NoTarget() const { return !isTargetAlive() || !Foes::AnybodyAlive(playerSide()); }

FootSoldier::Result FootSoldier::LockAtTarget(AI::Action& sender, bool begin) {
    if (begin) Say(HumanSoundType::StartFire);
    return LockSilently(sender, begin);
}

FootSoldier::Result FootSoldier::LockSilently(AI::Action& sender, bool begin) {
    // The watch copies the node's minimum duration, so a kind that wants another aiming time must
    // set it before this call; isAboutFiring reads the watch.
    if (begin) lockWatch_.Begin(sender.minDuration);
    input().setIsAim(true);
    return Success;
}

FootSoldier::Result FootSoldier::StopLockingTarget(AI::Action&, bool) {
    input().setIsAim(false);
    return Success;
}

void FootSoldier::Steer() {
    if (const ActorTarget* point = PickBestTarget()) input().setTarget(point->position());
}

Actor* FootSoldier::NearestFoeMachine() const {
    return SelectNearestTarget(place(), UnitFightMode::Vehicle | UnitFightMode::Mechanical, Foes::Units(playerSide()));
}

float FootSoldier::BeginAiming(AI::Action& lock, const MinMax& fromLastLevelToFirst) {
    if (targetActor()) targetActor()->TargetOn(*this, true);
    // Higher levels aim for less time: with a range of 2 to 4 seconds, a level fraction of 0.5
    // gives 3 seconds and the last level gives 2.
    return lock.minDuration = fromLastLevelToFirst.Lerp(1 - levelFraction());
}

// Only his input gets the lead; the weapon itself keeps the plain point. Needs a target actor
// whenever he holds a weapon on low ground, as the offset is worked out from it.
void FootSoldier::AimAhead(const ActorTarget& part, const Engine::Vector3& point) {
    GameWeapon* held = weapon();
    const bool leads = held && place().position().y < HighGround;
    const float speed = leads ? held->selectedProjectile().initialSpeed : 0;
    input().setTarget(leads ? point + TargetPicker::GetOffset(*this, *targetActor(), part, speed) : point);
    if (held) held->target = point;
}

// ---- Firing ----

bool FootSoldier::isAboutFiring() const { return isInBurst() || IsNearlyOver(lockWatch_); }

// With the default share, a watch of 2 seconds counts as nearly over from 1.6 seconds until it
// ends.
bool FootSoldier::IsNearlyOver(const TimeWatch& watch, float from) { return !watch.isOver() && watch.percent() > from; }

float FootSoldier::DrawBurst(const MinMax& seconds) const {
    // With fewer than 8 rounds the drawn time is ignored: 3 seconds let the clip run dry, and
    // ContinueBurst stops at the empty clip anyway.
    return clipAmmo() >= EnoughForABurst ? seconds.Random() : LastBurst;
}

FootSoldier::Result FootSoldier::BeginBurst(float seconds) {
    burstWatch_.Begin(seconds);
    input().setIsFiring(true);
    return Running;
}

FootSoldier::Result FootSoldier::ContinueBurst() {
    return isInBurst() && !isClipEmpty() && isTargetAlive() ? Running : EndBurst();
}

// Ends the watch as well as the trigger, since isInBurst and with it isAboutFiring would otherwise
// stay true after a burst that was cut short.
FootSoldier::Result FootSoldier::EndBurst() {
    burstWatch_.End();
    input().setIsFiring(false);
    return Success;
}

FootSoldier::Result FootSoldier::BeginPause(float seconds) {
    pauseWatch_.Begin(seconds);
    return Running;
}

FootSoldier::Result FootSoldier::ContinuePause() {
    if (!pauseWatch_.isOver()) return Running;
    pauseWatch_.End();
    return Success;
}

FootSoldier::Result FootSoldier::ReloadWeapon(bool begin) {
    if (begin) return BeginReload(0);
    if (!weapon()) return Failure;
    // Both must be done: the weapon may finish before the extra seconds that a kind asked for in
    // BeginReload.
    return !weapon()->isReloading() && reloadWatch_.isOver() ? Success : Running;
}

FootSoldier::Result FootSoldier::BeginReload(float extraSeconds) {
    if (!weapon()) return Failure;
    Say(HumanSoundType::Reload);
    reloadWatch_.Begin(weapon()->selectedProjectile().reloadTime + extraSeconds);
    input().setReload(true);
    return Running;
}

// ---- Strong shots ----

void FootSoldier::PrepareStrongShots(Weapons::Weapon& weapon) {
    // A weapon with a single slot has no strong shot and is left as it is.
    if (std::ssize(weapon.projectiles) <= StrongSlot) return;
    ConfigWeaponProjectile(weapon, StrongSlot);
    weapon.projectiles[StrongSlot].instantHitDamage *= StrongShotFactor;
    for (Weapons::WeaponProjectile& slot : weapon.projectiles) {
        slot.layerMask = weapon.selectedProjectile().layerMask; // only the selected slot has the mask of his side
        slot.setClipAmmo(slot.clipSize);
    }
    weapon.ChangeProjectile(PlainSlot);
}

bool FootSoldier::isFirstShot() const { return drawnBurst_ != input().bursts(); }

// A burst may have one shot more on one device than on the other, so both count anew in each.
void FootSoldier::ChooseNextShot(Weapons::Weapon& weapon) {
    // Has to come before drawnBurst_ is updated, because isFirstShot compares the two burst
    // numbers and would be false from then on.
    if (isFirstShot()) drawnShots_ = 0;
    drawnBurst_ = input().bursts();
    weapon.ChangeProjectile(DrawAbility(drawnBurst_ * DrawsOfABurst + drawnShots_++) ? StrongSlot : PlainSlot);
}

} // namespace Olvex::Game
