// Base and parts of the showroom's pages that are made with the developers' toolkit.
#pragma once

#include "content/showroom/ToolSkin.h"
#include "engine/objects/Component.h"
#include "framework/ui/gui/Frame.h"
#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/controls/Button.h"
#include "framework/ui/gui/panels/Panels.h"

namespace Olvex::Content {

namespace GUI = Framework::GUI;

GUI::Label& AddText(GUI::Panel& panel, const std::string& text, ToolText style = ToolText::Plain, float height = 28);

template <class Owner, class Class>
GUI::Button& AddButton(GUI::Panel& panel, const std::string& text, Owner* owner,
                       void (Class::*click)(GUI::BaseControl&)) {
    auto& button = panel.controls().Add<GUI::Button>();
    button.name = button.content.text = text;
    button.setHeight(34);
    button.setMargin({0, 0, 6, 6});
    button.click.Add(owner, click);
    return button;
}

void MakeNightSky(); // adds a camera and a sky, as the background of a page

// Adds the title and the hint as the frame's first row, with a note that Escape leads back. The second row takes the
// rest of the frame.
void AddHeading(GUI::Frame& frame, const std::string& title, const std::string& hint);

// Shows one frame: over the whole screen, or at the frame's own position if `fills` is false.
class ToolPage : public Engine::Component {
public:
    std::shared_ptr<GUI::Frame> frame;
    bool fills = true;
    int depth = 0;

    void FrameStep() override { frame->Update(); }
    void DeveloperStep() override;
};

} // namespace Olvex::Content
