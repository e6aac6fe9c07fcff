// What panels that scroll have in common.
#pragma once

#include "framework/ui/gui/Control.h"
#include "framework/ui/gui/panels/Panel.h"

namespace Olvex::Framework::GUI {

// A panel that is one too begins it in its BeginRender, ends it in its EndRender, and gives its view out as its own:
// so a click hits what is seen under it.
class Scrolling {
public:
    Engine::Vector2 scrollPosition;
    float scrollbarThickness = 16;                          // left free for the bar
    Style horizontalScrollbarStyle, verticalScrollbarStyle; // both, or as the skin has them
    bool alwayShowHorizontal = false;                       // also when all can be seen
    bool alwayShowVertical = false;
    bool handleScrollWheel = false;

    const Engine::Rect& viewRect() const { return viewRect_; } // all that can be scrolled to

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
