/*
 * Decides what the player's cash goes to, and pays for it. Spend finishes due upgrades, promotes
 * units, then keeps asking GreatestWish and hands the answer to Fulfil. Wishes for weapons, units
 * and abilities are compared on one scale, the rank that the present item stands for, and the
 * lowest wins. Nothing is stored between calls: running upgrades, the army and the cash are read
 * from the game each time.
 */
#include "app/career/Spending.h"

#include "engine/math/Math.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"

namespace Olvex::App::Spending {

using namespace Game;

namespace {

constexpr float LastRank = GameDatabase::MaxRank;

using Wishes = std::vector<Wish>;

GameDatabase& Economy() { return *GameDatabase::instance(); }

bool IsBusy(Workshop workshop) {
    return (workshop == Workshop::Weapons ? WeaponUpgrades.Count() : UnitUpgrades.Count() + AbilityUpgrades.Count()) >
           0;
}

void TakeFinishedUpgrades() {
    for (const UpgradeTaskKind& kind : UpgradeTaskKinds) {
        if (kind.FirstIfDue()) kind.First()->FinishNow();
    }
}

template <class Item>
bool IsAtEndOfTier(const Item& item) {
    return item.upgrade().currentLevel() >= item.maxAvailableUpgrades();
}

void Promote(UnitEntity& unit) {
    // The unit goes first, since the ability's promotion depends on its tier. A unit that rises
    // from 1 to 2 lets an ability that needs 2 follow in the same call.
    if (IsAtEndOfTier(unit) && unit.requiredTierToUpgrade() > unit.tier() && unit.canTierUp()) unit.TierUp();
    UnitAbilityEntity& ability = *unit.ability();
    if (IsAtEndOfTier(ability) && unit.tier() >= ability.requiredTierToUpgrade() && ability.canTierUp()) {
        ability.TierUp();
    }
}

template <class Item>
bool IsForSale(const Item& item) {
    return !item.isBought() && !item.isLocked() && item.buyPrice.currency == CurrencyType::Cash;
}

bool IsForSale(const UnitEntity& unit, UnitCategory category) {
    const bool hasRoom = Units::instance()->GetEqiuppedMechanicalCount() < Units::MaxActiveMechanical;
    return unit.category == category && IsForSale(unit) && (hasRoom || !unit.isMechanical);
}

template <class Item>
bool IsCheaperThanUpgrading(const Item& fresh, const Item& old) {
    // Adds up the upgrades that the old item needs to match the new one's power. If it has 80 at
    // level 4, 90 at 5 and 100 at 6, and the new one has 100, the prices at indices 4 and 5 count:
    // 300 + 400 = 700, so the new one must cost less than 700. An old item that is already as
    // strong, or has no level left, gives 0, and nothing is bought.
    int64_t cash = 0;
    const EntityUpgrade& upgrade = old.upgrade();
    for (int level = old.currentLevel(); level < upgrade.levelCount(); ++level) {
        if (old.GetInfo(level).power >= fresh.currentPower()) break;
        cash += upgrade.levels[static_cast<size_t>(level)].price.count;
    }
    return fresh.buyPrice.count < cash;
}

void WishForEmptySlots(Wishes& wishes) {
    for (const UnitCategory category : ArmyCategories) {
        if (Units::instance()->GetEquipCount(category) == Units::MaxActiveUnits / std::ssize(ArmyCategories)) continue;
        for (const Engine::Ref<UnitEntity>& unit : *Units::instance()) {
            // The negative rank lies below that of any item he owns, so empty slots come before
            // replacements and upgrades.
            if (IsForSale(*unit, category)) wishes.push_back({-LastRank, Workshop::Units, true, unit});
        }
    }
}

void WishFor(UnitEntity& unit, Wishes& wishes) {
    const float standsFor = unit.upgrade().progress() * LastRank;
    for (const Engine::Ref<UnitEntity>& fresh : *Units::instance()) {
        if (!IsForSale(*fresh, unit.category) || !IsCheaperThanUpgrading(*fresh, unit)) continue;
        wishes.push_back({standsFor, Workshop::Units, true, fresh, &unit});
    }
    if (!IsAtEndOfTier(unit)) wishes.push_back({standsFor, Workshop::Units, false, &unit});
}

void WishFor(UnitAbilityEntity& ability, Wishes& wishes) {
    if (ability.isLocked() || IsAtEndOfTier(ability)) return;
    wishes.push_back({ability.upgrade().progress() * LastRank, Workshop::Units, false, &ability});
}

void WishFor(WeaponEntity& weapon, Wishes& wishes) {
    if (!weapon.isBought()) return;
    const float standsFor = StandsFor(weapon);
    for (const Engine::Ref<WeaponEntity>& fresh : weapon.weaponClass()) {
        if (!IsForSale(*fresh) || !IsCheaperThanUpgrading(*fresh, weapon)) continue;
        wishes.push_back({standsFor, Workshop::Weapons, true, fresh});
    }
    if (weapon.upgrade().canLevelUp()) wishes.push_back({standsFor, Workshop::Weapons, false, &weapon});
}

void Fulfil(const Wish& wish) {
    // The old unit leaves first to make room, as Buy equips the new one at once. Spend has checked
    // the price before this.
    if (wish.replaced) wish.replaced->Unequip();
    if (auto* weapon = dynamic_cast<WeaponEntity*>(wish.item.get())) {
        wish.buys ? Buy(*weapon) : weapon->CreateUpgradeTask();
    } else if (auto* unit = dynamic_cast<UnitEntity*>(wish.item.get())) {
        wish.buys ? Buy(*unit) : unit->CreateUpgradeTask();
    } else {
        dynamic_cast<UnitAbilityEntity&>(*wish.item).CreateUpgradeTask();
    }
}

} // namespace

Price Wish::price() const {
    if (const auto* ability = dynamic_cast<const UnitAbilityEntity*>(item.get())) return ability->upgrade().price();
    if (const auto* unit = dynamic_cast<const UnitEntity*>(item.get())) {
        return buys ? unit->buyPrice : unit->upgrade().price();
    }
    const auto& weapon = dynamic_cast<const WeaponEntity&>(*item);
    return buys ? weapon.buyPrice : weapon.upgrade().price();
}

// The first of equally urgent wishes wins. So replacements are listed before upgrades, which they would make useless.
std::optional<Wish> GreatestWish() {
    Wishes wishes;
    WishForEmptySlots(wishes);
    for (const Engine::Ref<WeaponClass>& each : Weapons::instance()->classes()) {
        WishFor(*Weapons::instance()->GetEquippedWeapon(each->type), wishes);
    }
    for (UnitEntity* unit : Units::instance()->GetActiveUnits()) {
        WishFor(*unit, wishes);
        WishFor(*unit->ability(), wishes);
    }
    // This also holds back purchases, even for empty slots, while their workshop is busy.
    std::erase_if(wishes, [](const Wish& wish) { return IsBusy(wish.workshop); });
    if (wishes.empty()) return std::nullopt;
    // With a weapon at 12, a unit at 9 and its ability at 9, the unit is taken, as it was listed
    // before its ability.
    return std::ranges::min(wishes, {}, &Wish::standsFor);
}

void Spend() {
    TakeFinishedUpgrades();
    // Promotions come before the wishes, because a unit or ability at the end of its tier gets no
    // upgrade wish.
    for (UnitEntity* unit : Units::instance()->GetActiveUnits()) Promote(*unit);
    // The wishes are listed anew after each step, because a purchase changes what he carries and
    // an upgrade makes its workshop busy. If he can't pay for the greatest wish the loop stops,
    // even when a cheaper one is within reach.
    for (auto wish = GreatestWish(); wish && Economy().CanBuy(wish->price()); wish = GreatestWish()) Fulfil(*wish);
}

std::optional<float> SecondsToNextUpgrade() {
    std::optional<float> soonest;
    for (const UpgradeTaskKind& kind : UpgradeTaskKinds) {
        // Looks at the first task of each kind. With 40 and 15 seconds left, the answer is 15.
        const auto task = kind.First();
        if (task && (!soonest || task->timeLeftToComplete() < *soonest)) soonest = task->timeLeftToComplete();
    }
    return soonest;
}

void Buy(UnitEntity& unit) {
    if (!Economy().Buy(unit, unit.buyPrice)) throw Engine::InvalidOperation("the unit can't be paid for");
    unit.Equip();
}

void Buy(WeaponEntity& weapon) {
    if (!Economy().Buy(weapon.buyPrice, 1)) throw Engine::InvalidOperation("the weapon can't be paid for");
    // The payment above names just a price, not the weapon, so the weapon is added to his stock
    // here, before he equips it.
    weapon.Add(1);
    weapon.Equip();
}

float StandsFor(const WeaponEntity& weapon) {
    // A weapon starts at its unlock rank, not at 0. Unlocked at rank 10 and halfway to a last rank
    // of 50, it would stand for 30.
    return Engine::Math::Lerp(static_cast<float>(weapon.unlockRank), LastRank, weapon.upgrade().progress());
}

float MedianUnitLevel() {
    std::vector<float> levels;
    for (const UnitEntity* unit : Units::instance()->GetActiveUnits()) {
        levels.push_back(static_cast<float>(unit->currentLevel()));
    }
    std::ranges::sort(levels);
    // Levels 3, 5, 8 and 9 give the mean of the middle two, 6.5. With an odd count both indices
    // are the same, so 3, 5 and 8 give 5. At least one unit must be active; boot camp equips one
    // before ranks are noted.
    return (levels[(levels.size() - 1) / 2] + levels[levels.size() / 2]) / 2;
}

} // namespace Olvex::App::Spending
