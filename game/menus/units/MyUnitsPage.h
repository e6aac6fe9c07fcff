// The page on which the player builds his army.
#pragma once

#include "game/database/UpgradeTaskKind.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class MyUnitsTab;
class TrainUnitDialog;
class UnitEntity;

// All its panels show one unit, the selected one, and hear of it through their listeners.
class MyUnitsPage : public FadePage {
public:
    static MyUnitsPage* instance() { return instance_.get(); } // none until it has been shown once

    Engine::Ref<TrainUnitDialog> trainDialog; // below the page
    Engine::Ref<MyUnitsTab> tab;

    // ---- The selection. It outlasts the page ----

    static UnitEntity* selectedUnit() { return selectedUnit_.get(); } // or none
    static void setSelectedUnit(UnitEntity* unit);
    static void NotifyChange() { setSelectedUnit(selectedUnit()); }
    static std::shared_ptr<UpgradeTask> trainingTask() { return trainingTask_.lock(); } // of it or its ability, or none

    static inline Engine::Event<> unitChanged;

    void Select(UnitEntity* unit); // at the next show

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    void OnOut() override;

private:
    static void ShowModel();
    Engine::Routine SelectEntityAfterShow();

    static inline Engine::Ref<MyUnitsPage> instance_;
    static inline Engine::Ref<UnitEntity> selectedUnit_;
    static inline std::weak_ptr<UpgradeTask> trainingTask_;
    static inline bool taskProgressChecked_ = false; // the panels know that its time is over

    Engine::Ref<UnitEntity> preSelectedEntity_;
    bool hasPreview_ = false; // else that belongs to another page
};

// Tells the SelectionPanels on its object of each change.
class MyUnitsPageListener : public Engine::Component {
public:
    void Send();

    void Created() override { MyUnitsPage::unitChanged.Add(this, &MyUnitsPageListener::Send); }
};

// The image on its object stands for the player's units.
class MyUnitIcon : public Engine::Component {
public:
    void Enabled() override;
};

} // namespace Olvex::Game
