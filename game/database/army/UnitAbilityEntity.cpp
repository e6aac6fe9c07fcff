/*
 * Works out an ability's strength and the level and tier that the player has reached. The level
 * comes from the economy through upgrade(), the tier from count, and the tables of Units link the
 * two. Whether the ability is locked depends on the tier of the unit above it, not on its own.
 * Reading the level can also write, because upgrade() first raises one that is too low.
 */
#include "game/database/army/UnitAbilityEntity.h"

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Localization.h"
#include "game/database/EntityCurves.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

using Framework::Localization;

namespace {

constexpr int LastTier = Units::MaxTier - 1; // the last tier to which an ability can be promoted

// The level after this one changes nothing, so it is never sold.
int BestLevelOf(const EntityUpgrade& upgrade) { return upgrade.levelCount() - 1; }

} // namespace

UnitEntity& UnitAbilityEntity::unit() const {
    if (!unit_) unit_ = object().FindAbove<UnitEntity>();
    return *unit_;
}

std::string UnitAbilityEntity::uiName() const {
    return Localization::GetText("Abi_" + unit().object().name, Localization::ItemTexts);
}

std::string UnitAbilityEntity::uiDesc() const {
    return Localization::GetText("Abi_" + unit().object().name + "_Desc", Localization::ItemTexts);
}

// ---- Values ----

UnitAbilityEntity::AbilityInfo UnitAbilityEntity::GetInfo(int level, int atTier) const {
    // The scale ends at the best level: with a levelCount() of 11, level 10 already stands at its
    // end.
    const float share = ShareOfLevels(level, 0, BestLevelOf(upgrade()));
    const float factor = Units::instance()->curves().defaultCurve.at(share);
    return {.level = level, .percent = ValueAt(percent, factor), .isLocked = atTier < baseTier(), .factor = factor};
}

const UnitAbilityEntity::AbilityUpgradeInfo& UnitAbilityEntity::GetUpgradeInfo() const {
    return cachedInfo_.Get(upgrade(), [this](int level) { return GetInfo(level, unit().tier()); });
}

// ---- Levels and tiers ----

bool UnitAbilityEntity::isLocked() const { return unit().tier() < baseTier(); }

// Checks the level at each call, since the player's economy may have been loaded again.
EntityUpgrade& UnitAbilityEntity::upgrade() const {
    if (!upgrade_) upgrade_ = GetUpgrade("Upgrade");
    // A unit of base tier 3 starts its ability with the last level of tier 1.
    const int lowest = Units::GetAbilityMaxUpgradeInTier(unit().baseTier - 2);
    if (database() && upgrade_->currentLevel() < lowest) database()->SetUpgradeLevel(upgrade_->id, lowest);
    return *upgrade_;
}

int UnitAbilityEntity::maxAvailableUpgrades() const {
    return std::min(BestLevelOf(upgrade()), Units::GetAbilityMaxUpgradeInTier(tier()));
}

int UnitAbilityEntity::requiredTierToUpgrade() const {
    return Units::GetAbilityUpgradeLevelTier(upgrade().currentLevel() + 1) + 1;
}

bool UnitAbilityEntity::canUpgrade() const {
    // isLocked() compares the unit's tier, while tier() here is the ability's own.
    return !isLocked() && tier() < LastTier && tier() >= requiredTierToUpgrade() && upgrade().canLevelUp();
}

int UnitAbilityEntity::baseTier() const { return std::min(unit().baseTier + 1, Units::MaxTier); }

// With a unit of base tier 1 the ability's base tier is 2, so this gives 2 even for a count of 0,
// and even while isLocked() is still true.
int UnitAbilityEntity::tier() const { return std::max({1, baseTier(), count()}); }

float UnitAbilityEntity::tierProgress() const {
    return ShareOfLevels(upgrade().currentLevel(), Units::GetAbilityMaxUpgradeInTier(tier()),
                         Units::GetAbilityMaxUpgradeInTier(tier() + 1));
}

bool UnitAbilityEntity::canTierUp() const { return Units::IsTierOpen(tier() + 1); }

void UnitAbilityEntity::TierUp() { setCount(std::min(tier() + 1, LastTier)); }

void UnitAbilityEntity::ValidateErrors() {
    // The level is corrected first, because the limit for the count below is worked out from the
    // level that remains.
    if (upgrade().currentLevel() > Units::GetAbilityMaxUpgradeInTier(tier())) {
        database()->SetUpgradeLevel(upgrade().id, maxAvailableUpgrades());
    }
    setCount(std::min(count(), Units::GetAbilityUpgradeLevelTier(upgrade().currentLevel() + 1)));
}

} // namespace Olvex::Game
