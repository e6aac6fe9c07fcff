// A bar between the rows or columns of a grid that the user can drag to resize them.
#pragma once

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/panels/GridPanel.h"

namespace Olvex::Framework::GUI {

// Needs cells of its own. Dragging replaces the lengths of the rows or columns with ones that keep the new sizes.
class GridSplitter : public Box {
public:
    Orientation orientation = Orientation::Horizontal; // Vertical: between two columns
    float overFlow = 2;                                // pixels beside the bar that also react

    GridSplitter() { wantsMouseEvents = true; }

    void setParent(IControl* parent) override; // throws if the parent isn't a GridPanel
    void HandleEvent(Engine::DeveloperEvent& event) override;

protected:
    void OnRenderAreaChanged() override;
    void MouseDownEvent(MouseClickEventArgs& args) override;
    void MouseUpEvent(MouseClickEventArgs& args) override;
    void MouseDragEvent(MouseMoveEventArgs& args) override;

private:
    void Release();
    void BalanceGrid(DefinitionCollection& definitions, float delta) const;

    Engine::Rect hitArea_;
    bool isPressed_ = false;
};

} // namespace Olvex::Framework::GUI
