/*
 * Gives the developer pages a common look: styled texts, a night sky behind them, a heading, and a
 * step that draws a page's frame. AddHeading splits the frame's grid into two rows and fills the
 * first, so a page puts its own content into row 1.
 */
#include "content/showroom/ToolPage.h"

#include "content/pictures/Hues.h"
#include "content/scenes/SceneParts.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/picture/Environment.h"

using namespace Engine;

namespace Olvex::Content {

GUI::Label& AddText(GUI::Panel& panel, const std::string& text, ToolText style, float height) {
    auto& label = panel.controls().Add<GUI::Label>();
    label.setText(text);
    label.setStyle(ToolStyle(style));
    label.setHeight(height);
    return label;
}

void MakeNightSky() {
    MakeMainCamera();
    Object::Make("Sky").Add<Environment>().sky = MakeSky(Hue::Panel, Hue::Ink, 28);
}

void AddHeading(GUI::Frame& frame, const std::string& title, const std::string& hint) {
    frame.grid().setPadding({40, 24});
    // The heading's row is as high as its texts, and the star row takes what is left.
    frame.grid().rowDefinitions().Add(GUI::GridLength::Auto);
    frame.grid().rowDefinitions().Add(1, GUI::GridUnitType::Star);
    auto& heading = frame.controls().Add<GUI::StackPanel>();
    AddText(heading, title, ToolText::Title, 44);
    AddText(heading, hint + " Escape leads back to the list.", ToolText::Muted, 40);
}

void ToolPage::DeveloperStep() {
    // Depth and skin belong to the shared screen, not to the page, so they are set anew before
    // each drawing.
    DeveloperScreen::setDepth(depth);
    DeveloperScreen::setSkin(ToolSkin());
    const Rect screen(0, 0, static_cast<float>(Display::width()), static_cast<float>(Display::height()));
    // Done at every step, so the page follows a change of the window's size. Otherwise the frame
    // keeps the position it was given.
    if (fills) frame->setPosition(screen);
    frame->OnGUI();
}

} // namespace Olvex::Content
