// The small things that stand around the pages of the menu.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class Dialog;
class MenuManager;
class MenuPage;
} // namespace Olvex::Framework

namespace Olvex::Game {

// The buttons over all pages. They do nothing while an opponent is searched for.
class TopBar : public Engine::Component {
public:
    static TopBar* instance() { return instance_.get(); } // the newest, or none

    Engine::Ref<Framework::MenuManager> menu;
    Engine::Ref<Framework::MenuPage> findOpponent;
    Engine::Ref<Framework::MenuPage> yourState;
    Engine::Ref<Framework::MenuPage> leaderBoards;
    Engine::Ref<Framework::Dialog> dogtags;

    void ShowYourState();
    void ShowLeaderBoards();
    void ShowDogtags();

    void Created() override { instance_ = this; }

private:
    bool isSearching() const;

    static inline Engine::Ref<TopBar> instance_;
};

// Hides the back button while a dialog is open.
class MainBackButton : public Engine::Component {
public:
    Engine::Ref<Framework::MenuManager> mainMenu;
    Engine::Ref<Engine::Object> content; // the button: not its own object, which must go on running

    void FrameStep() override;
};

// The sign that a second press of the back key quits.
class PressTwiceExitGame : public Engine::Component {
public:
    Engine::Ref<Engine::Object> content;

    void Hide();
};

// Comes to the front when its object, which catches all touches, is switched on.
class DisableScreen : public Engine::Component {
public:
    void Enabled() override;
};

// Plays the colour animation of its object in front of its siblings, and is switched off in between.
class FlashScreen : public Engine::Component {
public:
    void Flash();

    void FrameStep() override;

private:
    Framework::TimeWatch shown_;
};

class GameVersionText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // that of its own object, unless another one is set

    void Enabled() override;
};

} // namespace Olvex::Game
