// Where the player looks through his soldier's weapons, class by class.
#pragma once

#include "game/database/equipment/WeaponEntity.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class MyWeaponsTab;

// The weapon last selected in each class, and the class of the last change, are remembered across runs.
class MyWeaponsPage : public FadePage {
public:
    Engine::Ref<Framework::TabPanel> tabs; // by the number of the class; each holds a MyWeaponsTab
    Engine::Ref<WeaponEntity> preSelectedWeapon;

    // ---- The selected weapon, which all panels show ----

    static WeaponEntity* selectedWeapon() { return selectedWeapon_.get(); } // or none
    static void setSelectedWeapon(WeaponEntity* weapon);
    static void NotifyChange() { setSelectedWeapon(selectedWeapon()); }
    static void SaveSelected(const WeaponEntity* weapon);

    static inline Engine::Event<> weaponChanged; // also when it is the same one

    // ---- The page ----

    void Select(WeaponEntity* weapon) { preSelectedWeapon = weapon; } // at the next show
    void SelectWeapon(int tab, WeaponEntity* weapon);

    void Created() override;
    void FrameStep() override;
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    MyWeaponsTab& ListOf(int tab) const;
    WeaponEntity* TakeWeaponToOpenOn();
    void OnTabChanged();
    Engine::Routine GoTo(int tab, Engine::Ref<WeaponEntity> weapon);

    static inline Engine::Ref<WeaponEntity> selectedWeapon_;
    static inline std::weak_ptr<UpgradeTask> upgradingTask_; // of that weapon
    static inline bool taskProgressChecked_ = false;         // the panels know that its time is over

    int headingFor_ = -1; // the tab whose weapon is being selected
};

// Updates the SelectionPanels on its object whenever a weapon is selected.
class MyWeaponsPageListener : public Engine::Component {
public:
    void Send();

    void Created() override { MyWeaponsPage::weaponChanged.Add(this, &MyWeaponsPageListener::Send); }
};

// The image on its object shows the weapon that the player carries of a class, as of when it was switched on.
class MyWeaponIcon : public Engine::Component {
public:
    WeaponClassType classType = WeaponClassType::Primary;
    bool showImportant = false; // rather the one of any class that waits for him

    void Enabled() override;

private:
    const WeaponEntity* FindWeapon();
};

} // namespace Olvex::Game
