/*
 * Encloses the drawing of the children in a clipping group or a scroll area. What BeginRender
 * opens last, EndRender has to close first, or the nesting breaks.
 */
#include "framework/ui/gui/panels/ScrollView.h"

#include "engine/developer/DeveloperControls.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

// Groups shift the positions of their content to their corner. The second argument undoes that.
void Group::BeginRender() {
    CanvasPanel::BeginRender();
    const bool isSeen = style || !content.text.empty() || content.picture;
    // Before the group opens, so that it lies behind the children.
    if (isSeen) DeveloperControls::Box(renderArea(), content, style.get());
    DeveloperScreen::BeginGroup(renderArea(), renderArea().min());
}

void Group::EndRender() {
    DeveloperScreen::EndGroup();
    CanvasPanel::EndRender();
}

void ScrollView::BeginRender() {
    CanvasPanel::BeginRender();
    const Rect area = RenderAreaShrinksByPadding();
    Rect all = desiredSize();
    // Leaves room for the vertical bar: in an area of 200 with a bar of 16, content up to 184 wide
    // needs no horizontal scrolling.
    all.width = Math::Max(area.width - scrollbarThickness, all.width);
    all.height = Math::Max(area.height, all.height);
    BeginScroll(area, all);
}

void ScrollView::EndRender() {
    EndScroll();
    CanvasPanel::EndRender();
}

} // namespace Olvex::Framework::GUI
