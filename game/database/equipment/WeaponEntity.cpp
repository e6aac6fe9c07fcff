/*
 * Works out a weapon's values at a level and keeps track of whether it is owned, equipped and new
 * to the player. Created copies the edited ranges, so it has to run before any value is read.
 * InfoAt turns a level into values through the curve of the weapon's class. GetInfo reaches it
 * with a level balanced for battle, while GetUpgradeInfo caches its results for the player's own
 * level. Ownership rests on the count and the ranks, and the equipped weapon is an id in the
 * player's record.
 */
#include "game/database/equipment/WeaponEntity.h"

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Localization.h"
#include "game/database/EntityCurves.h"
#include "game/database/EqualSettings.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::Localization;

namespace {

constexpr std::string_view UseCountKey = "UCOUNT";
constexpr std::string_view WasReadKey = "R";

} // namespace

void WeaponEntity::Created() {
    Entity::Created();
    ranges_ = {attack, power, ammo, magazine, reload};
    buyPrice2_ = buyPrice.count;
}

std::string WeaponEntity::uiName() const {
    return Localization::GetText("WP_" + object().name, Localization::ItemTexts);
}

std::string WeaponEntity::gamePath() const { return "Weapons/Game/" + object().name; }
std::string WeaponEntity::menuPath() const { return "Weapons/Menu/" + object().name; }

WeaponClass& WeaponEntity::weaponClass() const {
    if (!class_) class_ = object().FindAbove<WeaponClass>();
    return *class_;
}

EntityUpgrade& WeaponEntity::upgrade() const {
    if (!upgrade_) upgrade_ = GetUpgrade("Upgrade");
    return *upgrade_;
}

// ---- Values ----

WeaponEntity::WeaponInfo WeaponEntity::GetInfo(int level) const { return InfoAt(BattleBallance(level)); }

// With an opponent, the argument is ignored and both levels come from the saved records: levels 7
// and 4 give 4, whatever was passed in. An opponent whose info has not been set gives level 0.
int WeaponEntity::BattleBallance(int level) const {
    const UserData* opponent = EqualOpponent();
    if (!opponent) return level;
    if (!opponent->info) return 0;
    return std::min(SaveGame::profile().playerInfo()->GetWeapon(weaponId).upgradeLevel(),
                    opponent->info->GetWeapon(weaponId).upgradeLevel());
}

const WeaponEntity::WeaponUpgradeInfo& WeaponEntity::GetUpgradeInfo() const {
    // InfoAt is used and not GetInfo, since a level lowered for one battle would otherwise end up
    // in the cache.
    return cachedInfo_.Get(upgrade(), [this](int level) { return InfoAt(level); });
}

WeaponEntity::WeaponInfo WeaponEntity::InfoAt(int level) const {
    const float progress = weaponClass().curves().defaultCurve.at(ShareOfLevels(level, 0, upgrade().levelCount()));
    // Reloading runs against the curve: progress 1 gives the minimum time and progress 0 the
    // maximum, while the other ranges grow with progress.
    WeaponInfo info{
        .progress = progress,
        .level = level,
        .attack = ValueAt(ranges_.attack, progress),
        .power = ValueAt(ranges_.power, progress),
        .ammo = ValueAt(ranges_.ammo, progress),
        .magazine = ValueAt(ranges_.magazine, progress),
        .reloadTime = Weapons::CutToTenths(ranges_.reload.Lerp(1 - progress)),
        .accuracy = accuracy,
        .rateOfFire = rateOfFire,
        .spread = spread,
    };
    // Needs the attack set above.
    info.damage = damageMultiplier * DamageOf(info.attack);
    if (type == WeaponType::RocketLauncher) { // reserve only in whole magazines
        // Integer division drops the incomplete magazine: 14 rockets with a magazine of 4 become
        // 14 / 4 * 4 = 12. The test for 0 prevents a division by zero.
        info.ammo = info.magazine == 0 ? 0 : info.ammo / info.magazine * info.magazine;
    }
    return info;
}

float WeaponEntity::DamageOf(int attackValue) const {
    const auto points = static_cast<float>(attackValue);
    // The two parts are cut to tenths separately, so their sum can be lower than a single cut of
    // the total.
    return Weapons::instance()->GetDamage(type, points) + Weapons::GetDamage(extraDamageFactor, points);
}

// ---- Owning it ----

bool WeaponEntity::isLocked() const { return count() == 0 && GameDatabase::instance()->rank() < realUnlockRank(); }

bool WeaponEntity::isOnOffer() const {
    return unlockRank >= 1 && !isBought() && GameDatabase::instance()->rank() >= realUnlockRank();
}

bool WeaponEntity::isEquipped() const {
    const WeaponEntity* equipped = Weapons::instance()->GetEquippedWeapon(weaponClass().type);
    return equipped && equipped->weaponId == weaponId;
}

void WeaponEntity::Equip() {
    UserData& player = *SaveGame::profile().player();
    const WeaponClassType kind = weaponClass().type;
    if (Saved<uint8_t>* slot = Weapons::SlotOf(player, kind)) *slot = weaponId;
    if (kind == WeaponClassType::Primary) player.DestroyIcons(); // his portraits show him with the previous weapon
}

int WeaponEntity::useCount() const { return GetAttributeAsInt(UseCountKey, 0); }
// Stops at 0, so a long unused weapon does not build up a debt that later battles would have to
// work off.
void WeaponEntity::setUseCount(int count) { SetAttribute(UseCountKey, std::max(count, 0)); }

int WeaponEntity::actionCount() const {
    const bool isNew = isOnOffer() && !GetAttributeAsBoolean(WasReadKey, false);
    return int{WeaponUpgrades.IsDue(upgrade())} + int{isNew};
}

void WeaponEntity::ReadActions() {
    // Marked only while on offer; a flag set earlier would suppress the news once the rank is
    // reached.
    if (isOnOffer()) SetAttribute(WasReadKey, true);
}

WeaponState WeaponEntity::GetState() const {
    WeaponState state;
    state.id = weaponId;
    state.upgradeLevel = CappedByte(currentLevel());
    state.power = currentPower();
    return state;
}

void WeaponEntity::UpdateState(const WeaponState& state) {
    // A weapon with unlock rank 0 counts as owned without a count, so its count is left alone. A
    // count already above 0 is kept.
    if (unlockRank > 0 && !isBought()) setCount(std::max(count(), 1));
    database()->SetUpgradeLevel(upgrade().id, state.upgradeLevel());
}

} // namespace Olvex::Game
