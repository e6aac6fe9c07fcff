/*
 * Keeps the catalogue of units, the rules for their tiers, and the army that the player has
 * selected. Created sorts the units into two lists: searches by condition, counts and validation
 * use the normal ones, while GetUnit looks in both. The army is a row of unit ids in the player's
 * record, cut into equal parts by SlotsOf, with 0 for an empty slot; the covert slot lies apart
 * from it. Tiers depend on the player's rank and on tables with the last level of each tier.
 * ValidateActiveUnits repairs the row with units that the player owns.
 */
#include "game/database/army/Units.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/EntityCurves.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/InventoryStates.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Ref;

namespace {

constexpr size_t SlotsPerCategory = Units::MaxActiveUnits / std::size(ArmyCategories);
// The parts are cut out of the record's row, so both sizes have to change together.
static_assert(Units::MaxActiveUnits == UserData::UnitSlots);

UserData& Player() { return *SaveGame::profile().player(); }

template <class Slot>
std::span<Slot> PartOf(std::span<Slot> all, UnitCategory category) {
    // The number of the category is its place in the record: with two slots each, Rusher is 2 and
    // gets slots 4 and 5. A new order of the enumeration would give saved slots to other
    // categories.
    const size_t first = static_cast<size_t>(category) * SlotsPerCategory;
    // Extra units get an empty span, so loops and searches over their slots simply find nothing.
    if (category == UnitCategory::Extra || first + SlotsPerCategory > all.size()) return {};
    return all.subspan(first, SlotsPerCategory);
}

template <class Number>
int Sum(const Units::List& units, const Number& numberOf) {
    int sum = 0;
    // numberOf may be a lambda or a pointer to a member function. A bool adds 1 or 0, which is how
    // units are counted.
    for (const Ref<UnitEntity>& unit : units) sum += std::invoke(numberOf, *unit);
    return sum;
}

} // namespace

void Units::Created() {
    Entity::Created();
    Claim(*this);
    // The order in which units are found matters later: FindReserve takes the first that fits, and
    // GetFavorite the first of equals.
    for (UnitEntity* unit : object().FindAllBelow<UnitEntity>()) {
        (unit->category == UnitCategory::Extra ? extraUnits_ : normalUnits_).push_back(unit);
    }
}

EntityCurves& Units::curves() const {
    if (!curves_) curves_ = Find<EntityCurves>();
    return *curves_;
}

// ---- Tiers ----

int Units::GetTierStartRank(int tier) {
    if (tier < 1 || tier > MaxTier) throw Engine::OutOfRange("there is no such tier");
    return TierStartRanks[static_cast<size_t>(tier - 1)];
}

bool Units::IsTierOpen(int tier) {
    // The upper limit is tested first, because GetTierStartRank throws above MaxTier, and
    // canTierUp asks for tier() + 1 even at the last tier.
    return tier <= MaxTier && GameDatabase::instance()->rank() >= GetTierStartRank(tier);
}

int Units::GetMaxUpgradeInTier(int tier, std::span<const int> levels) {
    // With limits of 5, 10 and 15, tier 2 gives 10, tier 9 gives 15 and tier 0 gives 0. Tiers
    // below 1 are handled before the cast, which would turn a negative one into a huge number and
    // so into the highest limit. The table needs at least one entry.
    return tier < 1 ? 0 : levels[std::min(static_cast<size_t>(tier), levels.size()) - 1];
}

int Units::GetUpgradeLevelTier(int level, std::span<const int> levels) {
    // Counts the limits below the level, so the table must ascend. With 5, 10 and 15, level 10 has
    // one limit below it and belongs to tier 2, level 11 to tier 3. Level 20 would come out as
    // tier 4 and is held at 3.
    const auto tooLow = std::ranges::lower_bound(levels, level) - levels.begin();
    return static_cast<int>(std::min(tooLow + 1, std::ssize(levels)));
}

// ---- Finding ----

template <class Condition>
std::vector<UnitEntity*> Units::FindAll(const Condition& condition) const {
    std::vector<UnitEntity*> found;
    for (const Ref<UnitEntity>& unit : normalUnits_) {
        if (std::invoke(condition, *unit)) found.push_back(unit.get());
    }
    return found;
}

UnitEntity* Units::GetUnit(uint8_t unitId) const {
    for (const List* list : {&normalUnits_, &extraUnits_}) {
        for (const Ref<UnitEntity>& unit : *list) {
            // The first match wins, so an id must be unique across both lists.
            if (unit->unitId == unitId) return unit.get();
        }
    }
    // Callers pass slots as they are, and an empty one is no error: 0 gives null without a
    // warning.
    if (unitId != 0) Engine::Log::Warning(Engine::NumberText::Format("Invalid Unit Id '{0}'", unitId));
    return nullptr;
}

UnitEntity* Units::GetFavorite() const {
    // Among equal scores the first unit wins, so a player with only zeros still gets one. Null
    // means that the catalogue has no normal units.
    const auto most = std::ranges::max_element(normalUnits_, {}, &UnitEntity::useCount);
    return most == normalUnits_.end() ? nullptr : most->get();
}

UnitEntity* Units::GetMostImportantUnit() const {
    // Finished upgrades go before news, and those of units before those of abilities. From an
    // ability's upgrade, FindAbove climbs past the ability to its unit.
    for (const UpgradeTaskKind& kind : {UnitUpgrades, AbilityUpgrades}) {
        if (const auto* upgrade = kind.FirstIfDue()) return upgrade->object().FindAbove<UnitEntity>();
    }
    // Covers only units whose unlockRank equals the present rank, not those of lower ranks.
    for (UnitEntity* unit : GetUnlockedByRank()) {
        if (unit->actionCount() > 0) return unit;
    }
    return nullptr;
}

std::vector<UnitEntity*> Units::GetUnlockedByRank(int rank) const {
    return FindAll([=](const UnitEntity& unit) { return unit.unlockRank == rank; });
}
std::vector<UnitEntity*> Units::GetUnlockedByRank() const {
    return GetUnlockedByRank(GameDatabase::instance()->rank());
}
std::vector<UnitEntity*> Units::GetRankAvailableUnits() const { return FindAll(std::not_fn(&UnitEntity::isLocked)); }
std::vector<UnitEntity*> Units::GetUnlockedUnits() const { return FindAll(&UnitEntity::isBought); }

// ---- Counting ----

int Units::numberOfUnlockedUnits() const { return Sum(normalUnits_, &UnitEntity::isBought); }

int Units::GetAvailableCount(UnitCategory category) const {
    return Sum(normalUnits_, [=](const UnitEntity& unit) { return unit.category == category && unit.isBought(); });
}

int Units::numberOfUpgrades() const {
    return Sum(normalUnits_, [](const UnitEntity& unit) { return unit.upgrade().levelCount(); });
}

int Units::numberOfUnlockedUpgrades() const { return Sum(normalUnits_, &UnitEntity::currentLevel); }

int Units::numberOfUnlockedSoldierUpgrades() const {
    return Sum(normalUnits_,
               [](const UnitEntity& unit) { return unit.isMechanical || unit.isVehicle ? 0 : unit.currentLevel(); });
}

// ---- The player's army ----

std::span<const uint8_t> Units::SlotsOf(const UserData& player, UnitCategory category) {
    return PartOf(std::span(player.selectedUnits()), category);
}

std::span<uint8_t> Units::SlotsOf(UserData& player, UnitCategory category) {
    return PartOf(std::span(player.selectedUnits.Edit()), category);
}

std::vector<UnitEntity*> Units::GetActiveUnits() const {
    std::vector<UnitEntity*> active;
    for (const uint8_t unitId : Player().selectedUnits()) {
        if (UnitEntity* unit = GetUnit(unitId)) active.push_back(unit);
    }
    return active;
}

std::vector<UnitEntity*> Units::GetEquippedUnits() const {
    std::vector<UnitEntity*> equipped = GetActiveUnits();
    if (GameDatabase::instance()->rank() < CovertSlotUnlockRank) return equipped;
    UnitEntity* covert = GetUnit(Player().covertSlot());
    // Until ValidateActiveUnits has run, the covert unit may also stand in the army, and it must
    // not be listed twice.
    if (covert && std::ranges::count(equipped, covert) == 0) equipped.push_back(covert);
    return equipped;
}

int Units::currentPower() const {
    int sum = 0;
    // The covert slot adds no power here, though GetEquippedUnits lists its unit.
    for (const uint8_t unitId : Player().selectedUnits()) {
        if (const UnitEntity* unit = GetUnit(unitId)) sum += unit->currentPower();
    }
    return sum;
}

int Units::GetEquipCount(UnitCategory category) {
    const auto isUnknown = [this](uint8_t unitId) { return unitId != 0 && !GetUnit(unitId); };
    // Reads through the const overload and asks for editable slots only when an id has to be
    // cleared. If 7 is known and 99 is not, the slots 7 and 99 become 7 and 0, and the result is
    // 1.
    const std::span<const uint8_t> slots = SlotsOf(std::as_const(Player()), category);
    if (std::ranges::any_of(slots, isUnknown)) std::ranges::replace_if(SlotsOf(Player(), category), isUnknown, 0);
    return static_cast<int>(std::ssize(slots) - std::ranges::count(slots, 0));
}

int Units::GetEqiuppedMechanicalCount() const {
    return Sum(normalUnits_, [](const UnitEntity& unit) { return unit.isMechanical && unit.isEquipped(); });
}

void Units::ValidateActiveUnits() {
    // The slots come before the covert slot, because filling them may take the very unit that
    // stands there.
    for (const UnitCategory category : ArmyCategories) ValidateSlots(category);

    UserData& player = Player();
    if (std::ranges::count(player.selectedUnits(), player.covertSlot()) > 0) player.covertSlot = 0;

    for (const UnitCategory category : ArmyCategories) {
        // Counted anew for each category, so replacing stops once the limit is kept. A category
        // can lose all its machines at once: with a limit of 2 and three machines, two of them
        // shooters, both shooters may go and leave one.
        if (GetEqiuppedMechanicalCount() > MaxActiveMechanical) ReplaceMachines(category);
    }
}

// The first unit of the category that the player owns and has not selected.
UnitEntity* Units::FindReserve(UnitCategory category, bool allowMechanical) const {
    for (const Ref<UnitEntity>& unit : normalUnits_) {
        const bool fits = unit->category == category && (allowMechanical || !unit->isMechanical);
        if (fits && unit->isBought() && !unit->isEquipped()) return unit.get();
    }
    return nullptr;
}

void Units::ValidateSlots(UnitCategory category) {
    for (uint8_t& slot : SlotsOf(Player(), category)) {
        if (slot != 0) {
            const UnitEntity* unit = GetUnit(slot);
            if (!unit || unit->category != category || !unit->isBought()) slot = 0;
        } else if (const UnitEntity* reserve = FindReserve(category, true)) {
            // isEquipped looks at these same slots, so a second empty slot gets a different unit.
            slot = reserve->unitId;
        }
    }
}

void Units::ReplaceMachines(UnitCategory category) {
    for (uint8_t& slot : SlotsOf(Player(), category)) {
        const UnitEntity* unit = GetUnit(slot);
        const UnitEntity* soldier = unit && unit->isMechanical ? FindReserve(category, false) : nullptr;
        // With no soldier in reserve the machine stays, even above the limit.
        if (!soldier) continue;
        slot = soldier->unitId;
    }
}

// ---- The saved state ----

std::vector<UnitState> Units::GetStateOfBoughtUnits() const {
    std::vector<UnitState> states;
    for (const Ref<UnitEntity>& unit : normalUnits_) {
        // Extra units are left out, even if a price of 0 makes isBought true for them.
        if (unit->isBought()) states.push_back(unit->GetState());
    }
    return states;
}

void Units::UpdateStates(std::span<const UnitState> states) {
    for (const UnitState& state : states) {
        // A state with an unknown id is skipped, and units without a state keep what they have.
        if (UnitEntity* unit = GetUnit(state.id())) unit->UpdateState(state);
    }
}

void Units::ValidateErrors() {
    for (const Ref<UnitEntity>& unit : normalUnits_) unit->ValidateErrors();
}

} // namespace Olvex::Game
