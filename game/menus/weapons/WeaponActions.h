// The panels with which the selected weapon is bought, equipped and upgraded.
#pragma once

#include "game/database/equipment/WeaponEntity.h"
#include "game/menus/upgrades/TaskPanel.h"
#include "game/menus/upgrades/UpgradeQueue.h"

namespace Olvex::Game {

class CurrencyIcon;

// Its object has an InOutSchedule. What the player does slides one state out and the next one in; only another weapon
// puts them back. A state that is on its way out still takes taps.
class MyWeaponConfigBase : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<UpgradeInProgressDialog> inProgressDialog;

    void DeliverNowResponse(Framework::DialogResult result);

    void Disabled() override { weapon_ = nullptr; } // the page comes back with its states at rest

protected:
    bool MustWait(UpgradeQueue::Wish wish); // for the upgrade of any weapon; the dialog then says so
    void Slide(Engine::Object& out, Engine::Object* in);
    void PutBack(std::initializer_list<Engine::Object*> states);

    Engine::Ref<WeaponEntity> weapon_; // that is shown
};

class MyWeaponEquipState : public MyWeaponConfigBase {
public:
    Engine::Ref<Engine::Object> buyState, equipState, equipedState; // each with an InOutTransform
    Engine::Ref<Engine::Object> lockState;
    Engine::Ref<Engine::Object> valuePackBuy; // says that it is sold only in a pack
    Engine::Ref<Engine::Label> unlockRank, price;
    Engine::Ref<CurrencyIcon> priceIcon;

    void UpdateContent() override;
    void Buy();
    void Equip();
};

// Its object has a TaskPanel, too.
class MyWeaponUpgradeState : public MyWeaponConfigBase {
public:
    Engine::Ref<Engine::Object> upgradeButton, training, activate; // each with an InOutTransform
    Engine::Ref<Engine::Object> buyToUpgrade;
    std::vector<Engine::Ref<Engine::Label>> upgradeLevel; // each shows the next one
    Engine::Ref<Engine::Label> upgradePrice;

    void UpdateContent() override;
    void BuyUpgrade();
    void DeployNow(); // for gold, without the wait
    void ActivateUpgrade();

private:
    TaskPanel& taskPanel() const;
    void ShowStateAtRest();
    void UpdateLevelTexts();
    void OnUpgraded(Engine::Object& leaving);

    bool isBought_ = false; // as last shown
    Framework::TimeWatch buyWatch_;
};

} // namespace Olvex::Game
