// A frame with a title bar, which can be dragged.
#pragma once

#include "engine/developer/DeveloperStyle.h"
#include "framework/ui/gui/Control.h"
#include "framework/ui/gui/Frame.h"

namespace Olvex::Framework::GUI {

class Window : public Frame {
public:
    bool isDraggable = false;
    bool fullDraggable = false;                 // by every free spot; false: only by draggableArea
    Engine::Rect draggableArea{0, 0, 1000, 20}; // relative to the window's corner
    Engine::DeveloperContent title;
    Style style;

    explicit Window(const std::string& name);

    int id() const { return id_; } // unique

protected:
    bool localGrid() const override { return true; }
    void DrawControls() override;

private:
    void DrawWindow();

    static inline int nextId_ = 0;
    int id_ = nextId_++;
};

} // namespace Olvex::Framework::GUI
