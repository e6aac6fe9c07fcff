/*
 * Fills the stage with a mock battle and opens three draggable windows over it. Each window gets a
 * page of its own from one shared helper and is then filled by a method for its content. The
 * buttons in the first two all report to one handler, which writes the name of the button into a
 * label in the third.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/MockBattle.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "framework/ui/gui/Window.h"
#include "framework/ui/gui/panels/ScrollView.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// Three windows. The first one is drawn over the others, and is the first to get each click.
class Windows : public Component {
public:
    void Started() override {
        AddScrolled(Open("Scroll view: wheel, bar, buttons", {60, 130, 300, 380}));
        AddCutOff(Open("Group: cut off at its edges", {420, 130, 380, 250}));
        AddNote(Open("Drag me anywhere", {860, 130, 340, 190}));
    }

private:
    GUI::Window& Open(const std::string& title, const Rect& place) {
        const auto window = std::make_shared<GUI::Window>(title);
        window->title.text = title;
        window->isDraggable = true;
        window->setPosition(place);
        window->grid().setMargin({10, 34, 10, 10});
        auto& page = Object::Make(title).Add<ToolPage>();
        page.frame = window;
        page.fills = false;
        // Counts up from 1, so the order of the calls in Started fixes the depth: the scrolled
        // window gets 1, the note gets 3.
        page.depth = ++depth_;
        return *window;
    }

    void AddScrolled(GUI::Window& window) {
        auto& scroll = window.controls().Add<GUI::ScrollView>();
        scroll.handleScrollWheel = true;
        for (int i = 0; i < 24; ++i) {
            // Rows are 40 apart and 34 high, so the last one ends at 23 * 40 + 34 = 954, far below
            // the window's height of 380.
            AddButton(scroll, "Row " + std::to_string(i + 1), this, &Windows::Note)
                .setPosition({0, static_cast<float>(i) * 40, 250, 34});
        }
    }

    void AddCutOff(GUI::Window& window) {
        auto& canvas = window.controls().Add<GUI::CanvasPanel>();
        auto& group = canvas.controls().Add<GUI::Group>();
        group.setPosition({20, 10, 320, 180});
        group.style = ToolStyle(Hue::Panel);
        // In a group of 320 by 180, buttons of 140 by 44 are cut at the left (from -60), not at
        // all, at the right (up to 380) and at the top (from -14).
        const Vector2 places[] = {{-60, 20}, {90, 70}, {240, 120}, {200, -14}};
        for (const Vector2& place : places) {
            AddButton(group, "Button " + std::to_string(group.controls().count() + 1), this, &Windows::Note)
                .setPosition({place, {140, 44}});
        }
    }

    void AddNote(GUI::Window& window) {
        window.fullDraggable = true;
        auto& stack = window.controls().Add<GUI::StackPanel>();
        AddText(stack, "The last button that was hit:", ToolText::Muted);
        last_ = &AddText(stack, "none yet", ToolText::Title, 56);
    }

    // Needs last_, which AddNote sets as the final step of Started.
    void Note(GUI::BaseControl& button) { last_->setText(button.name); }

    Ref<GUI::Label> last_;
    int depth_ = 0;
};

} // namespace

void BuildWindows() {
    MockBattle::Build(Game::BattleScene::Village);
    Object::Make("Windows").Add<Windows>();
    MakeCaption("Windows", "Drag them by their titles, and hit what is in them.");
}

} // namespace Olvex::Content
