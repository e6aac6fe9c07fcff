// The common part of panels that can be scrolled.
#pragma once

#include "framework/ui/gui/Control.h"
#include "framework/ui/gui/panels/Panel.h"

namespace Olvex::Framework::GUI {

// A panel that derives from this calls BeginScroll in BeginRender and EndScroll in EndRender, and returns scrolledView
// in view(), so that clicks reach what is visible at that point.
class Scrolling {
public:
    Engine::Vector2 scrollPosition;
    float scrollbarThickness = 16;                          // space reserved for the scroll bar
    Style horizontalScrollbarStyle, verticalScrollbarStyle; // set both; otherwise the skin's are used
    bool alwayShowHorizontal = false;                       // even if everything is visible
    bool alwayShowVertical = false;
    bool handleScrollWheel = false;

    const Engine::Rect& viewRect() const { return viewRect_; } // the area that can be scrolled to

protected:
    ~Scrolling() = default;

    void BeginScroll(const Engine::Rect& area, const Engine::Rect& viewRect);
    void EndScroll() const;
    Panel::View scrolledView() const { return view_; }

private:
    Engine::Rect viewRect_;
    Panel::View view_;
};

} // namespace Olvex::Framework::GUI
