/*
 * Adds staggered guns and a temporary cloak to a hovering attacker. PullTriggers fires nothing
 * itself: it resets the count, and Operate then starts the guns one after another while the volley
 * lasts. The cloak is drawn when the drone sets off, and ends with its watch, on death or on
 * return to the cache.
 */
#include "game/battle/ai/flyers/DefenderDrone.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/Foes.h"
#include "game/net/SharedChance.h"
#include "game/presentation/materials/MaterialSwaps.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

const MinMax CloakTime{8, 12}; // seconds

} // namespace

// ---- Its target ----

bool DefenderDrone::IsOfItsKind(const Actor& unit) const { return dynamic_cast<const DefenderDrone*>(&unit); }

Actor* DefenderDrone::FindGroundUnit(Ignored ignore) const {
    using enum UnitFightMode;
    return SelectNearestGroundTarget(Foes::Units(playerSide()), Soldier | Vehicle | Mechanical, ignore);
}

// Aim and gun targets both rest during a volley, so it goes where the guns pointed when it began.
void DefenderDrone::Steer() {
    if (!isFiring()) AimAtBestPoint();
}

// ---- Its guns ----

void DefenderDrone::Operate() {
    if (!isFiring()) { // so that the guns have turned by the next volley
        for (const auto& gun : weapons) gun->target = flyer().input().aim();
    }
    HoverAttacker::Operate();
    if (isFiring() && startedGuns_ < weapons.size() && nextGunWatch_.isOver()) StartNextGun();
    if (cloakWatch_.isEnabledAndOver()) Cloak(false);
}

void DefenderDrone::PullTriggers() {
    startedGuns_ = 0;
    // Keeps a gap left from the last volley from holding back the first gun.
    nextGunWatch_.End();
}

// Lets the next gun fire between the shots of the last one.
void DefenderDrone::StartNextGun() {
    Weapons::Weapon& gun = *weapons[startedGuns_++];
    gun.StartFire();
    // With an interval of 0.2 seconds the next gun starts 0.1 later, so two guns alternate evenly.
    nextGunWatch_.Begin(gun.selectedProjectile().fireInterval / 2);
}

void DefenderDrone::ReleaseTriggers() {
    for (const auto& gun : weapons) gun->StopFire();
}

// ---- Its cloak ----

void DefenderDrone::OnSetOff() {
    if (!DrawAbility(attack())) return;
    // A chance value of 0.25 gives 9 seconds, a quarter of the way from 8 to 12.
    cloakWatch_.BeginOrAdd(CloakTime.Lerp(SharedChance("Cloak", controllerId, attack()).value()));
    Cloak(true);
}

void DefenderDrone::Cloak(bool on) {
    if (!on) cloakWatch_.End();
    // Returns if nothing changes, so the renderers switch once even when death and caching both
    // uncloak. The watch has to end before this.
    if (std::exchange(isCloaked_, on) == on) return;
    for (const auto& renderer : cloakRenderers_) renderer->Clock(on);
    OnHealthHudChanged();
}

// Cloak calls this too, so the health display vanishes and returns together with the drone.
void DefenderDrone::OnHealthHudChanged() {
    if (healthHud()) healthHud()->object().setActive(!isCloaked_);
}

// ---- A life ----

void DefenderDrone::GetReferences() {
    HoverAttacker::GetReferences();
    const std::vector<CloakRenderer*> found = object().FindAllBelow<CloakRenderer>(true);
    cloakRenderers_.assign(found.begin(), found.end());
}

void DefenderDrone::Reboot() {
    HoverAttacker::Reboot();
    for (const auto& gun : weapons) BuiltInGun::Rearm(*gun, *this);
}

void DefenderDrone::HandleDie(EventManager::Sender sender) {
    HoverAttacker::HandleDie(sender);
    Cloak(false);
}

void DefenderDrone::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    HoverAttacker::HandleCached(sender, args);
    Cloak(false);
}

} // namespace Olvex::Game
