// Canvas panels that show a part of what lies in them.
#pragma once

#include "framework/ui/gui/panels/Panels.h"
#include "framework/ui/gui/panels/Scrolling.h"

namespace Olvex::Framework::GUI {

// Its children are cut off at its edges.
class Group : public CanvasPanel {
public:
    Engine::DeveloperContent content; // behind its children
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
