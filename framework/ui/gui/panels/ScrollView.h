// Panels that show only a part of their content.
#pragma once

#include "framework/ui/gui/panels/Panels.h"
#include "framework/ui/gui/panels/Scrolling.h"

namespace Olvex::Framework::GUI {

// Clips its children at its edges.
class Group : public CanvasPanel {
public:
    Engine::DeveloperContent content; // drawn behind the children
    Style style;

    std::optional<View> view() const override { return View{renderArea(), renderArea().min()}; }

protected:
    void BeginRender() override;
    void EndRender() override;
};

class ScrollView : public CanvasPanel, public Scrolling {
public:
    std::optional<View> view() const override { return scrolledView(); }

protected:
    void BeginRender() override;
    void EndRender() override;
};

} // namespace Olvex::Framework::GUI
