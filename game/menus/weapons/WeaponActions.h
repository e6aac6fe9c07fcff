// The panels that buy, equip and upgrade the selected weapon.
#pragma once

#include "game/database/equipment/WeaponEntity.h"
#include "game/menus/upgrades/TaskPanel.h"
#include "game/menus/upgrades/UpgradeQueue.h"

namespace Olvex::Game {

class CurrencyIcon;

// Needs an InOutSchedule on the same object. After an action the old state slides out and the new one in. When another
// weapon is selected, the states change at once. A state can still be tapped while it slides out.
class MyWeaponConfigBase : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<UpgradeInProgressDialog> inProgressDialog;

    void DeliverNowResponse(Framework::DialogResult result);

    void Disabled() override { weapon_ = nullptr; } // so that the page reopens without a running animation

protected:
    // True if an upgrade of any weapon is running; the dialog then tells the player.
    bool MustWait(UpgradeQueue::Wish wish);
    void Slide(Engine::Object& out, Engine::Object* in);
    void PutBack(std::initializer_list<Engine::Object*> states);

    Engine::Ref<WeaponEntity> weapon_; // the weapon shown now
};

class MyWeaponEquipState : public MyWeaponConfigBase {
public:
    Engine::Ref<Engine::Object> buyState, equipState, equipedState; // each needs an InOutTransform
    Engine::Ref<Engine::Object> lockState;
    Engine::Ref<Engine::Object> valuePackBuy; // tells that the weapon is sold only in a pack
    Engine::Ref<Engine::Label> unlockRank, price;
    Engine::Ref<CurrencyIcon> priceIcon;

    void UpdateContent() override;
    void Buy();
    void Equip();
};

// Also needs a TaskPanel on the same object.
class MyWeaponUpgradeState : public MyWeaponConfigBase {
public:
    Engine::Ref<Engine::Object> upgradeButton, training, activate; // each needs an InOutTransform
    Engine::Ref<Engine::Object> buyToUpgrade;
    std::vector<Engine::Ref<Engine::Label>> upgradeLevel; // all show the next level
    Engine::Ref<Engine::Label> upgradePrice;

    void UpdateContent() override;
    void BuyUpgrade();
    void DeployNow(); // finishes the upgrade at once, for gold
    void ActivateUpgrade();

private:
    TaskPanel& taskPanel() const;
    void ShowStateAtRest();
    void UpdateLevelTexts();
    void OnUpgraded(Engine::Object& leaving);

    bool isBought_ = false; // the state shown last
    Framework::TimeWatch buyWatch_;
};

} // namespace Olvex::Game
