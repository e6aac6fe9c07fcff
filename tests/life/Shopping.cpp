/*
 * Turns wishes for weapons, units and abilities into taps on the menus. Spend does one thing per
 * round, finished upgrades and promotions before purchases, and then looks at the game anew,
 * because each step may change what is due, affordable or wished for. The entities are only read
 * here and change through the taps, so the right page and item must be selected before a button is
 * tapped.
 */
#include "tests/life/Shopping.h"

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/weapons/MyWeaponsPage.h"

namespace Olvex::Life {

using namespace Game;
namespace Wishes = App::Spending;

namespace {

// Seconds.
constexpr double Patience = 20; // how long he waits for an upgrade before he starts a battle
constexpr double Rest = 1;      // after a tap, while panels move

const std::string& NameOf(const Entity& item) { return item.object().name; }

template <class Item>
bool WaitsForPromotion(const Item& item) {
    return item.upgrade().currentLevel() >= item.maxAvailableUpgrades() && item.canTierUp();
}

} // namespace

void Shopping::Spend() {
    for (double waited = 0; waited <= Patience;) {
        if (TakeWhatIsDone() || PromoteOne()) continue;
        const std::optional<Wish> wish = Wishes::GreatestWish();
        if (wish && GameDatabase::instance()->CanBuy(wish->price())) {
            Fulfil(*wish);
            continue;
        }
        // Without a running upgrade there is nothing to wait for. Otherwise all waits of one visit
        // share Patience, Rest included: upgrades due in 8 and then 9 seconds cost 9 + 10 = 19 and
        // are both awaited, but another 0.5 seconds would make 20.5 and end the visit.
        const std::optional<float> wait = Wishes::SecondsToNextUpgrade();
        if (!wait || (waited += *wait + Rest) > Patience) break;
        player_.Wait(*wait + Rest);
    }
    hour_.GoHome();
}

// Activates at most one finished upgrade per call; true sends Spend into another round, which
// finds the next one.
bool Shopping::TakeWhatIsDone() {
    for (const UpgradeTaskKind& kind : UpgradeTaskKinds) {
        const EntityUpgrade* upgrade = kind.FirstIfDue();
        if (!upgrade) continue;
        if (const auto* weapon = upgrade->object().FindAbove<WeaponEntity>()) {
            Select(*weapon);
        } else {
            // Whatever is not below a weapon belongs to a unit, whose page also holds the training
            // of its ability.
            Select(*upgrade->object().FindAbove<UnitEntity>());
        }
        Tap("Activate");
        ++upgrades_;
        return true;
    }
    return false;
}

// Does nothing while a unit is being trained.
bool Shopping::PromoteOne() {
    if (UnitUpgrades.Count() + AbilityUpgrades.Count() > 0) return false;
    for (const UnitEntity* unit : Units::instance()->GetActiveUnits()) {
        // The level is held back by the unit's own tier, so it counts only if the next level needs
        // a higher one. The ability is the reverse case: the unit's tier must already suffice. If
        // both are ready, the level goes first and the ability is left to a later call.
        const bool byLevel = unit->requiredTierToUpgrade() > unit->tier() && WaitsForPromotion(*unit);
        const UnitAbilityEntity& ability = *unit->ability();
        const bool byAbility = unit->tier() >= ability.requiredTierToUpgrade() && WaitsForPromotion(ability);
        if (!byLevel && !byAbility) continue;
        Select(*unit);
        Tap("Training/Train");
        Tap(byLevel ? "Level/Promote" : "Ability/Promote");
        Tap("Train dialog/Close");
        return true;
    }
    return false;
}

void Shopping::Fulfil(const Wish& wish) {
    // The kind of item decides the page. An ability has no entry in the unit list, so it is
    // reached through its unit.
    if (const auto* weapon = dynamic_cast<const WeaponEntity*>(wish.item.get())) {
        Select(*weapon);
        Tap(wish.buys ? "For sale/Buy" : "Upgradable/Upgrade");
        // Read after the purchase, so a weapon that is already equipped by then is not tapped
        // again.
        if (wish.buys && !weapon->isEquipped()) Tap("Owned/Equip");
        return;
    }
    if (wish.buys) return Buy(dynamic_cast<UnitEntity&>(*wish.item), wish.replaced.get());
    const auto* ability = dynamic_cast<const UnitAbilityEntity*>(wish.item.get());
    Select(ability ? ability->unit() : dynamic_cast<const UnitEntity&>(*wish.item));
    Tap("Training/Train");
    Tap(ability ? "Ability/Start" : "Level/Start");
}

void Shopping::Buy(UnitEntity& unit, const UnitEntity* replaced) {
    Select(unit);
    Tap("Buying/Buy");
    if (unit.isEquipped()) return;
    Tap("Active units");
    // A null unit means that nobody has to make room, and only the new one is tapped.
    if (replaced) Tap("Active units dialog/" + NameOf(*replaced));
    Tap("Active units dialog/" + NameOf(unit));
    Tap("Active units dialog/Close");
}

void Shopping::Select(const UnitEntity& unit) {
    // The page is opened from the main page, hence the way home first. If it is already on top, no
    // tap is spent.
    if (GameMainMenu::instance()->topPage() != GameMainMenu::instance()->units.get()) {
        hour_.GoHome();
        Tap("Units");
    }
    if (MyUnitsPage::selectedUnit() != &unit) Tap("Unit list/" + NameOf(unit));
}

void Shopping::Select(const WeaponEntity& weapon) {
    if (GameMainMenu::instance()->topPage() != GameMainMenu::instance()->weapons.get()) {
        hour_.GoHome();
        Tap("Weapons");
    }
    const std::string kind(WeaponClassNames[static_cast<size_t>(weapon.weaponClass().type)]);
    // Classes and weapons are compared by address, not by name.
    if (&Engine::Ref(MyWeaponsPage::selectedWeapon())->weaponClass() != &weapon.weaponClass()) Tap("Tab panel/" + kind);
    // The selection is read again here, because changing the tab may already have selected the
    // wanted weapon.
    if (MyWeaponsPage::selectedWeapon() != &weapon) Tap(kind + " tab/" + NameOf(weapon));
}

void Shopping::Tap(const std::string& control) {
    player_.Tap(control);
    player_.Wait(Rest);
}

} // namespace Olvex::Life
