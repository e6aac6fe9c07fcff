// The page that shows the result of the last battle. All its values come from the GameBoard.
#pragma once

#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tabs/TabPanel.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class Dialog;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

class ScheduledSwitch;
class TimerText;

// At the first opening it shows the warcards won, and then its first tab. The page can't be used or left until this tab
// has finished and an AllowPlayerBack was activated.
class ResultScreenPage : public Framework::MenuPage {
public:
    Engine::Ref<Framework::TabPanel> tabs;     // no tab is selected at first
    Engine::Ref<Engine::Object> gainedWarcard; // needs a GainedWarcardAnimation
    Engine::Ref<Engine::Object> buttons;       // the buttons below the first two tabs
    Engine::Ref<Engine::Object> btnEnemy;      // this and the next tab button are hidden after daily missions
    Engine::Ref<Engine::Object> btnAccloads;

    Engine::Ref<Framework::MenuPage> battlePage; // the page that searches for an opponent
    Engine::Ref<Framework::Dialog> dogtagsDialog;

    void AllowPlayerBack() { allowBack_ = true; }
    void StartBattle(); // leaves the page and begins another battle
    // Leaves the result page, if it is open, and shows `next`. Waits until the player has closed any dialogs.
    static void GoOnTo(Engine::Ref<Framework::BasePage> next);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

    void Started() override;

private:
    static Engine::Routine LeaveFor(Engine::Ref<Framework::BasePage> next);
    Engine::Routine ShowTabs();
    void OnSelectedTabChanged();

    bool showed_ = false; // whether the first opening has begun
    bool allowBack_ = false;
};

// Lets the player leave the result page as soon as its object is activated.
class AllowPlayerBack : public Engine::Component {
public:
    Engine::Ref<ResultScreenPage> page;

    void Enabled() override { page->AllowPlayerBack(); }
};

class ResultsTabButton : public Framework::TabButton {
public:
    Engine::Ref<Framework::InOutTransform> selectedOffset; // in while the tab is selected, out otherwise

    void SetState(bool selected) override;
    void Started() override;
};

// Invites the player to another ranked battle while he has a winning streak. Otherwise its object is deactivated.
class RankedBattleButton : public Engine::Component {
public:
    Engine::Ref<ScheduledSwitch> turns; // shows the two texts in turn, beginning with `lootbox`
    Engine::Ref<Engine::Label> lootbox, winstreak;
    Engine::Ref<TimerText> timer; // the time until the streak is lost

    void Enabled() override;
    void FrameStep() override;
};

} // namespace Olvex::Game
