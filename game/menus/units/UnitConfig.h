// The panels of the units page that buy the selected unit and train it.
#pragma once

#include <vector>

#include "framework/ui/pages/DialogResult.h"
#include "game/menus/upgrades/TaskPanel.h"
#include "game/menus/upgrades/UpgradeQueue.h"

namespace Olvex::Game {

class CurrencyIcon;
class TrainUnitDialog;
class UnitEntity;

// Only one unit or ability can be trained at a time. Until it is finished no unit can be bought, either.
class MyUnitsConfigBase : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<UpgradeInProgressDialog> inProgressDialog;

    void DeliverNowResponse(Framework::DialogResult result);

protected:
    bool IsHeldUp(UpgradeQueue::Wish wish); // true: the player must wait, and is asked what to do

    Engine::Ref<UnitEntity> unit_; // the unit shown now
};

class MyUnitLockBuyCostState : public MyUnitsConfigBase {
public:
    Engine::Ref<Engine::Object> lockState;
    Engine::Ref<Engine::Label> unlockRank;

    Engine::Ref<Engine::Object> buyState;
    Engine::Ref<CurrencyIcon> priceIcon;
    Engine::Ref<Engine::Label> price;

    Engine::Ref<Engine::Object> costState;                // the costs in battle, shown once the unit is bought
    std::vector<Engine::Ref<Engine::Object>> energyCosts; // as many are shown as the unit costs energy
    Engine::Ref<Engine::Label> cooldown;

    void UpdateContent() override;
    void Buy();
};

// Needs a TaskPanel on the same object.
class MyUnitsTrainState : public MyUnitsConfigBase {
public:
    Engine::Ref<Engine::Object> buyToTrain, trainButton, training, activate; // one of them is shown
    Engine::Ref<TrainUnitDialog> trainDialog;

    void UpdateContent() override;
    void Train();
    void DeliverNow();
    void ActivateTrain();

private:
    TaskPanel& taskPanel() const;
};

} // namespace Olvex::Game
