// A bar between the rows or columns of a grid, by which they are dragged.
#pragma once

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/panels/GridPanel.h"

namespace Olvex::Framework::GUI {

// It lies in cells of its own. A drag turns the sizes of the rows into pixels or shares that keep what it has made.
class GridSplitter : public Box {
public:
    Orientation orientation = Orientation::Horizontal; // Vertical: between columns
    float overFlow = 2;                                // pixels beside the bar where it can be taken too

    GridSplitter() { wantsMouseEvents = true; }

    void setParent(IControl* parent) override; // throws unless it is a grid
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
