/*
 * Opens the scroll area and records which part of it is visible, so that later events are
 * converted to match what was last drawn.
 */
#include "framework/ui/gui/panels/Scrolling.h"

#include "engine/developer/DeveloperControls.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

void Scrolling::BeginScroll(const Rect& area, const Rect& viewRect) {
    viewRect_ = viewRect;
    DeveloperScrollBars bars{alwayShowHorizontal, alwayShowVertical};
    if (horizontalScrollbarStyle && verticalScrollbarStyle) {
        bars.horizontal = horizontalScrollbarStyle.get();
        bars.vertical = verticalScrollbarStyle.get();
    }
    scrollPosition = DeveloperControls::BeginScroll(area, scrollPosition, viewRect, bars);
    // Needs the position just updated. The corner is added because children have absolute
    // positions: unscrolled, a child at `viewRect.min()` appears at the area's corner.
    view_ = {DeveloperControls::WithoutBars(area, viewRect, bars), scrollPosition + viewRect.min()};
}

void Scrolling::EndScroll() const { DeveloperControls::EndScroll(handleScrollWheel); }

} // namespace Olvex::Framework::GUI
