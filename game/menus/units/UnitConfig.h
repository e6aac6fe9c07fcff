// The panels of the units page that buy the selected unit and see its training through.
#pragma once

#include <vector>

#include "framework/ui/pages/DialogResult.h"
#include "game/menus/upgrades/TaskPanel.h"
#include "game/menus/upgrades/UpgradeQueue.h"

namespace Olvex::Game {

class CurrencyIcon;
class TrainUnitDialog;
class UnitEntity;

// While any unit or ability is in training, no unit is bought and no other trained.
class MyUnitsConfigBase : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<UpgradeInProgressDialog> inProgressDialog;

    void DeliverNowResponse(Framework::DialogResult result);

protected:
    bool IsHeldUp(UpgradeQueue::Wish wish); // then the player is asked

    Engine::Ref<UnitEntity> unit_; // as it is shown
};

class MyUnitLockBuyCostState : public MyUnitsConfigBase {
public:
    Engine::Ref<Engine::Object> lockState;
    Engine::Ref<Engine::Label> unlockRank;

    Engine::Ref<Engine::Object> buyState;
    Engine::Ref<CurrencyIcon> priceIcon;
    Engine::Ref<Engine::Label> price;

    Engine::Ref<Engine::Object> costState;                // of one that is bought
    std::vector<Engine::Ref<Engine::Object>> energyCosts; // a mark for each point
    Engine::Ref<Engine::Label> cooldown;

    void UpdateContent() override;
    void Buy();
};

// Beside a TaskPanel.
class MyUnitsTrainState : public MyUnitsConfigBase {
public:
    Engine::Ref<Engine::Object> buyToTrain, trainButton, training, activate; // one at a time
    Engine::Ref<TrainUnitDialog> trainDialog;

    void UpdateContent() override;
    void Train();
    void DeliverNow();
    void ActivateTrain();

private:
    TaskPanel& taskPanel() const;
};

} // namespace Olvex::Game
