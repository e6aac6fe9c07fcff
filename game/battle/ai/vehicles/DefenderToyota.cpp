/*
 * Keeps a gunner on the pickup for as long as it lives. FrameStep notices a dead gunner, lets his
 * body go and starts a watch, and creates the next one when it ends. The pickup's own death kills
 * the gunner and detaches him, while its removal destroys him with it.
 */
#include "game/battle/ai/vehicles/DefenderToyota.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "game/battle/ai/BuiltInGun.h"
#include "game/battle/ai/crews/Crew.h"
#include "game/battle/ai/crews/ToyotaGunner.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float Deadly = 100'000;

} // namespace

bool DefenderToyota::isAboutFiring() const { return weapon->isFiring(); }

void DefenderToyota::StopBattle() { weapon->StopFire(); }

// ---- A life ----

void DefenderToyota::Reboot() {
    VehicleUnit::Reboot();
    BuiltInGun::Rearm(*weapon, *this);
    // A wait left from the last life would otherwise create a second gunner over the one made
    // here.
    gunnerWatch_.End();
    if (!gunner_) CreateGunner();
}

void DefenderToyota::FrameStep() {
    VehicleUnit::FrameStep();
    if (isDead() || isParalyzed() || !BattleManager::battleEnable) return;
    if (gunner_ && gunner_->isDead()) {
        DropGunner();
        gunnerWatch_.Begin(gunnerInterval);
    }
    if (!gunnerWatch_.isEnabledAndOver()) return;
    // Ended first, so that one wait creates one gunner.
    gunnerWatch_.End();
    CreateGunner();
}

void DefenderToyota::HandleDie(EventManager::Sender sender) {
    VehicleUnit::HandleDie(sender);
    // Must come before DropGunner, after which gunner() returns none.
    Crew::DiesWith(*this, gunner(), Deadly);
    DropGunner();
    weapon->StopFire();
}

// The gunner goes too, since the pickup may be removed alive.
void DefenderToyota::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    VehicleUnit::HandleCached(sender, args);
    if (gunner_) std::exchange(gunner_, nullptr)->object().Destroy();
}

// ---- The gunner ----

ToyotaGunner* DefenderToyota::gunner() const { return gunner_.get(); }

void DefenderToyota::CreateGunner() {
    gunner_ = &gunnerSoldierPrefab->Copy(*gunnerSpawnPoint).Need<ToyotaGunner>();
    gunner_->Board(*this, *weapon);
    // A locked ability gives -1, below any real chance; 30 percent gives 0.3.
    gunner_->SetAirTargetChance(abilityInfo().isLocked ? -1 : static_cast<float>(abilityInfo().percent) / 100);
}

void DefenderToyota::DropGunner() {
    if (gunner_) std::exchange(gunner_, nullptr)->object().setParent(nullptr);
}

} // namespace Olvex::Game
