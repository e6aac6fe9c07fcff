// Small widgets that are shown with all pages of the menu.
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

// The buttons above all pages. They do nothing during the search for an opponent.
class TopBar : public Engine::Component {
public:
    static TopBar* instance() { return instance_.get(); } // the one created last, or none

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
    Engine::Ref<Engine::Object> content; // the button; not the component's own object, which must stay active

    void FrameStep() override;
};

// A sign that tells to press the back key again to quit.
class PressTwiceExitGame : public Engine::Component {
public:
    Engine::Ref<Engine::Object> content;

    void Hide();
};

// Blocks all touches while it is active. Moves in front of its siblings when it is activated.
class DisableScreen : public Engine::Component {
public:
    void Enabled() override;
};

// Plays the colour animation of its object in front of its siblings. The object is inactive otherwise.
class FlashScreen : public Engine::Component {
public:
    void Flash();

    void FrameStep() override;

private:
    Framework::TimeWatch shown_;
};

class GameVersionText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // by default the one on the same object

    void Enabled() override;
};

} // namespace Olvex::Game
