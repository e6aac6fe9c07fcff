/*
 * Turns battle events into the player's saved statistics. Started subscribes the handlers; shots
 * and hits are gathered in two counters from the start of a battle, and its end blends them into
 * the saved accuracy. Spawns and kills go straight into the saved statistics. In ranked battles
 * the start also scores each unit and weapon by whether the player brought it.
 */
#include "game/database/goals/PlayerStateTracker.h"

#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/core/values/ArrayUtil.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::ArrayUtil::Contains;

namespace {

struct KillCounter {
    WeaponType type;
    Saved<int32_t> Statistics::* kills;
};
// Pairs a weapon type with the statistic that its kills raise. A type without an entry here adds
// to no weapon statistic.
constexpr KillCounter KillCounters[] = {
    {WeaponType::AssaultRifle, &Statistics::assaultRifleKills},
    {WeaponType::SMG, &Statistics::smgKills},
    {WeaponType::LMG, &Statistics::lmgKills},
    {WeaponType::Minigun, &Statistics::minigunKills},
    {WeaponType::SniperRifle, &Statistics::sniperKills},
    {WeaponType::Shotgun, &Statistics::shotgunKills},
    {WeaponType::Grenade, &Statistics::grenadeKills},
    {WeaponType::GrenadeLauncher, &Statistics::grenadeLauncherKills},
    {WeaponType::RocketLauncher, &Statistics::rocketLauncherKills},
    {WeaponType::Handgun, &Statistics::handgunKills},
};

Statistics& Stats() { return SaveGame::profile().playerInfo()->stats; }

void Raise(Saved<int32_t>& counter, int by = 1) { counter = counter() + by; }

// An item that was not taken into battle loses ten points, so that it soon stops being a favourite.
template <class Item>
void Score(Item& item, bool isUsed) {
    // A weapon with a count of 12 goes to 13 if used and to 2 if not; from 2 an unused battle
    // takes it to 0, where setUseCount stops.
    item.setUseCount(item.useCount() + (isUsed ? 1 : -10));
}

void ScoreUnits() {
    const std::vector<UnitEntity*> army = Units::instance()->GetActiveUnits();
    for (const Engine::Ref<UnitEntity>& unit : *Units::instance()) Score(*unit, Contains(army, unit.get()));
}

void ScoreWeapons() {
    const UserData& player = *SaveGame::profile().player();
    const std::vector<uint8_t> carried = {player.primaryWeapon(), player.specialWeapon(), player.explosiveWeapon(),
                                          player.handGunWeapon()};
    for (const Engine::Ref<WeaponEntity>& weapon : *Weapons::instance()) {
        // A weapon whose object is inactive is scored as unused, even if the record still names
        // it.
        if (weapon) Score(*weapon, weapon->object().active() && Contains(carried, weapon->weaponId));
    }
}

// Kills without a recorded hit, from a source other than the player, or by no known weapon are
// left out.
void CountWeaponKill(const Framework::HitEventArgs* hit) {
    const WeaponEntity* weapon =
        hit && hit->source == Framework::HitSource::Player ? GameWeapon::EntityOf(*hit) : nullptr;
    if (!weapon) return;
    const KillCounter* counter = std::ranges::find(KillCounters, weapon->type, &KillCounter::type);
    if (counter != std::end(KillCounters)) Raise(Stats().*counter->kills);
}

} // namespace

void PlayerStateTracker::Started() {
    GameEvents::battleStarted.Add(this, &PlayerStateTracker::OnBattleStarted);
    GameEvents::battleEnded.Add(this, &PlayerStateTracker::OnBattleEnded);
    GameEvents::unitSpawned.Add(this, &PlayerStateTracker::OnUnitSpawned);
    GameEvents::unitKilled.Add(this, &PlayerStateTracker::OnUnitKilled);
    GameEvents::playerShot.Add(this, &PlayerStateTracker::OnPlayerShot);
    GameEvents::playerBulletHitTarget.Add(this, &PlayerStateTracker::OnPlayerBulletHitTarget);
}

void PlayerStateTracker::OnBattleStarted() {
    // Reset before the mode is tested, because accuracy is counted in other modes too.
    totalShot_ = successShot_ = 0;
    if (BattleManager::gameMode != GameMode::RankedBattle) return;
    ScoreUnits();
    ScoreWeapons();
}

// The accuracy is the mean of the old value and this battle's.
void PlayerStateTracker::OnBattleEnded() {
    // Without a shot there is no ratio, and the old accuracy stays.
    if (totalShot_ < 1) return;
    const float ratio = static_cast<float>(successShot_) / static_cast<float>(totalShot_);
    // The limits keep one bad battle from dragging the mean down too far, and hold it at 100 when
    // hits outnumber shots. With 3 hits in 40 shots, 7.5 is raised to 20; an old accuracy of 61
    // then becomes (61 + 20) / 2 = 40 in whole numbers.
    const int percent = Engine::Round::Down(std::clamp(ratio * 100, 20.0f, 100.0f));
    Stats().accuracy = (Stats().accuracy() + percent) / 2;
}

void PlayerStateTracker::OnUnitSpawned(UnitActor& unit) {
    // Grows by the unit's energy cost, not by one for each unit.
    if (unit.playerSide() && unit.entity()) Raise(Stats().unitDeployed, unit.entity()->energyCost);
}

void PlayerStateTracker::OnUnitKilled(UnitActor& unit) {
    if (unit.actorType() != ActorType::EnemyFriend) return;
    // Counted whatever caused the death; only the count by weapon below asks who fired. A unit
    // without an entity still counts as a kill.
    Raise(Stats().kills);
    if (unit.entity() && unit.entity()->isVehicle) Raise(Stats().vehicleDestroyed);
    CountWeaponKill(unit.lastHit());
}

} // namespace Olvex::Game
