/*
 * Turns a unit's level into its strength, and keeps what the player has done with it. Strength
 * comes from InfoAt: GetInfo first lets BattleBallance replace the level, while GetUpgradeInfo
 * uses the player's own. Levels and purchases lie in the economy, the tier in count, small marks
 * in attributes, and the selection in the slots of the player's record. GetState packs levels and
 * tiers for a record, UpdateState restores them, and ValidateErrors brings them into line.
 * upgrade() does more than read: it raises a level that is too low.
 */
#include "game/database/army/UnitEntity.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/database/EntityCurves.h"
#include "game/database/EqualSettings.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::Localization;

namespace {

constexpr std::string_view UseCountKey = "UCOUNT";
constexpr std::string_view MaterialIndexKey = "MI";
constexpr std::string_view WasReadKey = "R";

std::string UnitText(std::string_view name, std::string_view ending = "") {
    return Localization::GetText(Engine::NumberText::Format("Unit_{0}{1}", name, ending), Localization::ItemTexts);
}

template <class Condition>
int CountAlive(bool fightForPlayer, const Condition& condition) {
    int count = 0;
    for (const Engine::Ref<Actor>& actor : ActorManager::FriendsAlive(fightForPlayer)) {
        const auto* unit = dynamic_cast<const UnitActor*>(actor.get());
        // Actors of other kinds, and units without an entity, are not counted.
        if (unit && unit->entity() && condition(*unit->entity())) ++count;
    }
    return count;
}

// Restores a unit or an ability. It can't get above the last tier, whatever the record says.
template <class Item>
void Restore(Item& item, int level, int tier, const Units::TierTable& limits) {
    item.database()->SetUpgradeLevel(item.upgrade().id, level);
    item.setCount(std::min(tier, Units::MaxTier));
    // Promotes until the tier allows the level: with limits of 5, 10 and 15, a unit recorded with
    // level 12 and tier 1 is promoted twice, to tier 3. The number of rounds is bounded because
    // TierUp stops at a last tier, for an ability one below MaxTier, whose limit may still be
    // under the level.
    for (int i = 0; i < Units::MaxTier && Units::GetMaxUpgradeInTier(item.tier(), limits) < level; ++i) item.TierUp();
}

} // namespace

void UnitEntity::Created() {
    Entity::Created();
    // buyPrice is public and can change later, so the original amount is copied here.
    buyPrice2_ = buyPrice.count;
}

std::string UnitEntity::uiName() const { return UnitText(object().name); }
std::string UnitEntity::uiDesc() const { return UnitText(object().name, "_Desc"); }
std::string UnitEntity::uiTypeName() const { return UnitText(NameOf(category)); }
std::string UnitEntity::uiTypeDesc() const { return UnitText(NameOf(category), "_Desc"); }

std::string UnitEntity::gamePath() const { return "Units/Game/" + object().name; }
std::string UnitEntity::menuPath() const { return "Units/Menu/" + object().name; }

UnitAbilityEntity* UnitEntity::ability() const {
    // A unit without this child gives null, and the search is then repeated at the next call.
    if (!ability_) ability_ = dynamic_cast<UnitAbilityEntity*>(GetEntity("Ability"));
    return ability_.get();
}

// ---- Values ----

UnitEntity::UnitInfo UnitEntity::GetInfo(int level) const { return InfoAt(BattleBallance(level)); }

// The argument matters only when there is no equal opponent. Otherwise the levels come from both
// records: 8 against 5 gives 5, whatever was passed. An opponent whose info is missing gives level
// 0.
int UnitEntity::BattleBallance(int level) const {
    const UserData* opponent = EqualOpponent();
    if (!opponent) return level;
    if (!opponent->info) return 0;
    return std::min(SaveGame::profile().playerInfo()->GetUnit(unitId).level(), opponent->info->GetUnit(unitId).level());
}

const UnitEntity::UnitUpgradeInfo& UnitEntity::GetUpgradeInfo() const {
    return cachedInfo_.Get(upgrade(), [this](int level) { return InfoAt(level); });
}

UnitEntity::UnitInfo UnitEntity::InfoAt(int level) const {
    // Unlike an ability, a unit uses its whole range of levels, so the scale ends at levelCount()
    // itself.
    const float share = Units::instance()->curves().defaultCurve.at(ShareOfLevels(level, 0, upgrade().levelCount()));
    // Damage is derived from this value too: an attack of 120 with a damageFactor of 4 makes 30.
    // The factor has to be set for each kind, since its default is 0.
    const int attackValue = ValueAt(attack, share);
    return {
        .level = level,
        .attack = attackValue,
        .power = ValueAt(power, share),
        .damage = static_cast<float>(attackValue) / damageFactor,
        .health = ValueAt(health, share),
        .smartFactor = share,
    };
}

// ---- Owning it ----

bool UnitEntity::isLocked() const { return GameDatabase::instance()->rank() < unlockRank; }
bool UnitEntity::isBought() const { return buyPrice.count == 0 || database()->IsBought(id); }
// An unlockRank below 1 means that the unit is not for sale; UpdateState does not mark such a unit
// as bought either.
bool UnitEntity::isOnOffer() const { return unlockRank >= 1 && !isBought() && !isLocked(); }

bool UnitEntity::isEquipped() const {
    const UserData& player = *SaveGame::profile().player();
    // The covert slot is not searched, so a unit that stands only there is not equipped. Extra
    // units have no slots and always give false.
    return std::ranges::count(Units::SlotsOf(player, category), unitId) > 0;
}

void UnitEntity::Equip() {
    UserData& player = *SaveGame::profile().player();
    const std::span<uint8_t> slots = Units::SlotsOf(player, category);
    // A slot with 0 is free. The caller makes sure that the unit is not equipped yet, since a
    // second call would take another slot for the same id.
    const auto free = std::ranges::find(slots, 0);
    if (free == slots.end()) return Engine::Log::Error("Can not equip unit all slots is equipped", this);
    *free = unitId;
    // A unit that joins the army leaves the covert slot, so that it does not hold both places.
    if (player.covertSlot() == unitId) player.covertSlot = 0;
}

void UnitEntity::Unequip() {
    const std::span<uint8_t> slots = Units::SlotsOf(*SaveGame::profile().player(), category);
    if (const auto own = std::ranges::find(slots, unitId); own != slots.end()) *own = 0;
}

int UnitEntity::useCount() const { return GetAttributeAsInt(UseCountKey, 0); }
// A score of 4 that loses 10 becomes 0, not -6.
void UnitEntity::setUseCount(int count) { SetAttribute(UseCountKey, std::max(count, 0)); }
int UnitEntity::materialIndex() const { return GetAttributeAsInt(MaterialIndexKey, 0); }
void UnitEntity::setMaterialIndex(int index) { SetAttribute(MaterialIndexKey, index); }

int UnitEntity::actionCount() const {
    const bool isNew = isOnOffer() && !GetAttributeAsBoolean(WasReadKey, false);
    return int{UnitUpgrades.IsDue(upgrade())} + int{isNew} + (ability() ? ability()->actionCount() : 0);
}

void UnitEntity::ReadActions() {
    // Marked only while the unit is on offer. Otherwise a look at it before its rank is reached
    // would use up the news, and actionCount would not show it later.
    if (isOnOffer()) SetAttribute(WasReadKey, true);
}

UnitState UnitEntity::GetState() const {
    UnitState state;
    state.id = unitId;
    // A level beyond the limit of the tier is reported as that limit.
    state.level = CappedByte(std::min(upgrade().currentLevel(), maxAvailableUpgrades()));
    state.power = currentPower();
    state.tier = CappedByte(tier());
    // Without an ability, its two fields keep the defaults of UnitState.
    if (const UnitAbilityEntity* own = ability()) {
        state.abilityLevel = CappedByte(std::min(own->currentLevel(), own->maxAvailableUpgrades()));
        state.abilityTier = CappedByte(own->tier());
    }
    return state;
}

void UnitEntity::UpdateState(const UnitState& state) {
    if (unlockRank >= 1) database()->Buy(id);
    Restore(*this, state.level(), state.tier(), Units::UnitTierUpgradeLevels);
    if (ability()) Restore(*ability(), state.abilityLevel(), state.abilityTier(), Units::AbilityTierUpgradeLevels);
}

void UnitEntity::ValidateErrors() {
    // With limits of 5, 10 and 15, level 12 in tier 2 is cut to 10.
    if (upgrade().currentLevel() > Units::GetUnitMaxUpgradeInTier(tier())) {
        database()->SetUpgradeLevel(upgrade().id, maxAvailableUpgrades());
    }
    // Uses the level as corrected above. With the same limits, a count of 3 at level 3 falls to 1,
    // because level 4 belongs to tier 1. At level 10 the tier is full and level 11 belongs to tier
    // 3, so a count of 3 may stay.
    setCount(std::min(count(), requiredTierToUpgrade()));
    if (ability()) ability()->ValidateErrors();
}

// ---- Levels and tiers ----

// Checks the level at each call, since the player's economy may have been loaded again.
EntityUpgrade& UnitEntity::upgrade() const {
    if (!upgrade_) upgrade_ = GetUpgrade("Upgrade");
    const int lowest = Units::GetUnitMaxUpgradeInTier(baseTier - 1);
    if (database() && upgrade_->currentLevel() < lowest) database()->SetUpgradeLevel(upgrade_->id, lowest);
    return *upgrade_;
}

int UnitEntity::maxAvailableUpgrades() const {
    // The table serves all units and may allow more levels than this one has.
    return std::min(upgrade().levelCount(), Units::GetUnitMaxUpgradeInTier(tier()));
}

int UnitEntity::requiredTierToUpgrade() const { return Units::GetUnitUpgradeLevelTier(upgrade().currentLevel() + 1); }

bool UnitEntity::canUpgrade() const {
    return tier() < Units::MaxTier && tier() >= requiredTierToUpgrade() && upgrade().canLevelUp();
}

int UnitEntity::tier() const { return std::max({1, baseTier, count()}); }

float UnitEntity::tierProgress() const {
    // Runs from the last level of the tier before to the last of this one: with limits of 5 and
    // 10, level 7 in tier 2 has done two of five steps.
    return ShareOfLevels(upgrade().currentLevel(), Units::GetUnitMaxUpgradeInTier(tier() - 1),
                         Units::GetUnitMaxUpgradeInTier(tier()));
}

bool UnitEntity::canTierUp() const { return Units::IsTierOpen(tier() + 1); }

void UnitEntity::TierUp() { setCount(std::min(tier() + 1, Units::MaxTier)); }

// ---- The living units of a side ----

int UnitEntity::GetAlivesCount(bool fightForPlayer) const {
    // Compares addresses, so it relies on actors that point to the catalogue's own object, not to
    // a copy.
    return CountAlive(fightForPlayer, [this](const UnitEntity& kind) { return &kind == this; });
}

int UnitEntity::GetAlivesVehicleCount(bool fightForPlayer) {
    return CountAlive(fightForPlayer, [](const UnitEntity& kind) { return kind.isVehicle; });
}

int UnitEntity::GetAlivesMechanicalCount(bool fightForPlayer) {
    return CountAlive(fightForPlayer, [](const UnitEntity& kind) { return kind.isMechanical; });
}

} // namespace Olvex::Game
