// The page on which the player builds his army.
#pragma once

#include "framework/ui/pages/StepsBack.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class MyUnitsTab;
class TrainUnitDialog;
class UnitEntity;

// All panels show the selected unit and are told of changes by their listeners.
class MyUnitsPage : public FadePage, public Framework::StepsBack {
public:
    static MyUnitsPage* instance() { return instance_.get(); } // none until the page was first shown

    Engine::Ref<TrainUnitDialog> trainDialog; // must be below the page
    Engine::Ref<MyUnitsTab> tab;

    // ---- The selection. It is kept when the page closes ----

    static UnitEntity* selectedUnit() { return selectedUnit_.get(); } // or none
    static void setSelectedUnit(UnitEntity* unit);
    static void NotifyChange() { setSelectedUnit(selectedUnit()); }
    // The running training of the selected unit or of its ability, or none.
    static std::shared_ptr<UpgradeTask> trainingTask() { return trainingTask_.lock(); }

    static inline Engine::Event<> unitChanged;

    void Select(UnitEntity* unit); // selects the unit when the page opens next

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool StepBack() override; // closes the dialog "Train"
    bool AllowBack() override;

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;

protected:
    void OnOut() override;

private:
    static void ShowModel();
    Engine::Routine SelectEntityAfterShow(bool scrolls);

    static inline Engine::Ref<MyUnitsPage> instance_;
    static inline Engine::Ref<UnitEntity> selectedUnit_;
    static inline std::weak_ptr<UpgradeTask> trainingTask_;
    static inline bool taskProgressChecked_ = false; // whether the panels were told that the training time is over

    Engine::Ref<UnitEntity> preSelectedEntity_;
    bool hasPreview_ = false; // false: another page uses the preview
};

// Tells the SelectionPanels on its object whenever the selected unit changes.
class MyUnitsPageListener : public Engine::Component {
public:
    void Send();

    void Created() override { MyUnitsPage::unitChanged.Add(this, &MyUnitsPageListener::Send); }
};

// Shows one of the player's units in the image of its object.
class MyUnitIcon : public Engine::Component {
public:
    void Created() override;
    void Enabled() override;
};

} // namespace Olvex::Game
