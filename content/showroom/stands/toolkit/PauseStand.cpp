/*
 * Puts a pause menu with two pages over a mock battle. PausePage builds the window and leaves the
 * title and the buttons to its derived classes. The pages are children of the menu object and are
 * reached by name, so the names given in BuildPause must match those used to show a page. Going
 * back and switching shadows act at once and keep no state in the pages.
 */
#include "content/showroom/MockBattle.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "framework/ui/gui/GameMenu.h"
#include "framework/ui/gui/Window.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// A pause menu on the P key, since Escape leaves the stand.
class StandPause : public GUI::PauseMenu {
protected:
    bool UserPressedMenuButton() override { return Input::WentDown(KeyCode::P); }
};

class PausePage : public GUI::MenuFrame {
protected:
    // Calls the virtual title and AddButtons, so a derived page supplies only these two. The
    // button panel is filled before the window is handed over.
    std::shared_ptr<GUI::Frame> CreateUI(const std::string& name) override {
        const auto window = std::make_shared<GUI::Window>(name);
        window->title.text = title();
        window->grid().setMargin({20, 44, 14, 10});
        AddButtons(window->controls().Add<GUI::StackPanel>());
        return window;
    }

    virtual const char* title() const = 0;
    virtual void AddButtons(GUI::Panel& panel) = 0;

    // Shared by both pages: it is "Go on" on the first and "Back" on the second.
    void GoBack(GUI::BaseControl&) { menu->menu()->Back(); }
};

class FirstPage : public PausePage {
    const char* title() const override { return "Pause"; }
    void AddButtons(GUI::Panel& panel) override {
        AddButton(panel, "Go on", this, &FirstPage::GoBack);
        AddButton(panel, "Picture", this, &FirstPage::ShowPicture);
    }
    // The name must be the one under which BuildPause adds the page, not the title in its window.
    void ShowPicture(GUI::BaseControl&) { menu->menu()->ShowFrame("Picture"); }
};

class PicturePage : public PausePage {
    const char* title() const override { return "Picture"; }
    void AddButtons(GUI::Panel& panel) override {
        AddButton(panel, "Shadows on or off", this, &PicturePage::SwitchShadows);
        AddButton(panel, "Back", this, &PicturePage::GoBack);
    }
    void SwitchShadows(GUI::BaseControl&) {
        // A reference, so that the assignment changes the display's own setting and not a copy.
        Quality::Shadows& shadows = Display::quality().shadows;
        // Any setting other than None counts as on and becomes None; the next press then gives
        // All.
        shadows = shadows == Quality::Shadows::None ? Quality::Shadows::All : Quality::Shadows::None;
    }
};

template <class Page>
void AddPage(Object& menu, const char* name) {
    auto& page = menu.MakeChild(name).Add<Page>();
    page.location = GUI::FrameLocation::Center;
    page.width = 320;
    page.height = 150;
}

} // namespace

void BuildPause() {
    // Starts from a known setting, so the first press of the button turns the shadows off.
    Display::quality().shadows = Quality::Shadows::All;
    MockBattle::Build(Game::BattleScene::Village);
    MakeCaption("Pause", "P stops the battle, and lets it go on.");
    Object& menu = Object::Make("Pause");
    AddPage<FirstPage>(menu, "MainFrame");
    AddPage<PicturePage>(menu, "Picture");
    auto& pause = menu.Add<StandPause>();
    pause.skin = ToolSkin();
    // Stops the battle while the menu is open, as the caption promises.
    pause.pauseTime = true;
}

} // namespace Olvex::Content
