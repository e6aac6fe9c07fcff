// The page that tells the player how the last battle went. All that its parts show is in the GameBoard.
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

// When it is first shown it presents the warcards that were won, and then its first tab. It can't be used or left until
// that tab has played out and switched an AllowPlayerBack on.
class ResultScreenPage : public Framework::MenuPage {
public:
    Engine::Ref<Framework::TabPanel> tabs;     // none is selected at first
    Engine::Ref<Engine::Object> gainedWarcard; // carries the GainedWarcardAnimation
    Engine::Ref<Engine::Object> buttons;       // at its foot, on the first two tabs
    Engine::Ref<Engine::Object> btnEnemy;      // a daily mission has neither of these tabs
    Engine::Ref<Engine::Object> btnAccloads;

    Engine::Ref<Framework::MenuPage> battlePage; // the search for an opponent
    Engine::Ref<Framework::Dialog> dogtagsDialog;

    void AllowPlayerBack() { allowBack_ = true; }
    void StartBattle(); // leaves for another one
    // On to a page or a dialog, from here or from the main page. What lies over that is the player's to close first.
    static void GoOnTo(Engine::Ref<Framework::BasePage> next);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

    void Started() override;

private:
    static Engine::Routine LeaveFor(Engine::Ref<Framework::BasePage> next);
    Engine::Routine ShowTabs();
    void OnSelectedTabChanged();

    bool showed_ = false; // the presentation has begun
    bool allowBack_ = false;
};

// Whenever it is switched on.
class AllowPlayerBack : public Engine::Component {
public:
    Engine::Ref<ResultScreenPage> page;

    void Enabled() override { page->AllowPlayerBack(); }
};

class ResultsTabButton : public Framework::TabButton {
public:
    Engine::Ref<Framework::InOutTransform> selectedOffset; // is in while the tab is selected

    void SetState(bool selected) override;
    void Started() override;
};

// Tempts the player into another ranked battle while his win streak lasts; without one it switches its object off.
class RankedBattleButton : public Engine::Component {
public:
    Engine::Ref<ScheduledSwitch> turns; // between the two texts, of which `lootbox` is the first
    Engine::Ref<Engine::Label> lootbox, winstreak;
    Engine::Ref<TimerText> timer; // until the streak lapses

    void Enabled() override;
    void FrameStep() override;
};

} // namespace Olvex::Game
