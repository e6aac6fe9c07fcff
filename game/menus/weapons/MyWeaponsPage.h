// The page of the soldier's weapons, with a tab for each class.
#pragma once

#include "game/database/equipment/WeaponEntity.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class MyWeaponsTab;

// Remembers, even over restarts, which weapon was selected last in each class, and in which class that changed last.
class MyWeaponsPage : public FadePage {
public:
    Engine::Ref<Framework::TabPanel> tabs; // by WeaponClassType; each tab needs a MyWeaponsTab
    Engine::Ref<WeaponEntity> preSelectedWeapon;

    // ---- The selected weapon, shown by all panels ----

    static WeaponEntity* selectedWeapon() { return selectedWeapon_.get(); } // or none
    static void setSelectedWeapon(WeaponEntity* weapon);
    static void NotifyChange() { setSelectedWeapon(selectedWeapon()); }
    static void SaveSelected(const WeaponEntity* weapon);

    static inline Engine::Event<> weaponChanged; // also sent if the same weapon is selected again

    // ---- The page ----

    void Select(WeaponEntity* weapon) { preSelectedWeapon = weapon; } // selects the weapon when the page opens next
    void SelectWeapon(int tab, WeaponEntity* weapon, bool scrolls = true); // scrolls: the list goes to the weapon

    void Created() override;
    void FrameStep() override;
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    MyWeaponsTab& ListOf(int tab) const;
    WeaponEntity* TakeWeaponToOpenOn();
    void OnTabChanged();
    Engine::Routine GoTo(int tab, Engine::Ref<WeaponEntity> weapon, bool scrolls);

    static inline Engine::Ref<WeaponEntity> selectedWeapon_;
    static inline std::weak_ptr<UpgradeTask> upgradingTask_; // the upgrade of the selected weapon
    static inline bool taskProgressChecked_ = false; // whether the panels were told that the upgrade's time is over

    int headingFor_ = -1; // the tab whose weapon is about to be selected, or -1
};

// Updates the SelectionPanels on its object whenever a weapon is selected.
class MyWeaponsPageListener : public Engine::Component {
public:
    void Send();

    void Created() override { MyWeaponsPage::weaponChanged.Add(this, &MyWeaponsPageListener::Send); }
};

// Shows in its object's image the weapon of this class that the player has equipped. Refreshed when the object is
// activated.
class MyWeaponIcon : public Engine::Component {
public:
    WeaponClassType classType = WeaponClassType::Primary;
    bool showImportant = false; // prefer a weapon of any class that needs the player's attention

    void Enabled() override;

private:
    const WeaponEntity* FindWeapon();
};

} // namespace Olvex::Game
