/*
 * Derives cell sizes from the extent of the group. The two grid helpers split one side of a
 * GridGroup into a given number of cells and get the other side from a ratio. A FixedLineGroup
 * takes its cell length from its size across the line, places the children at pixel offsets and
 * sets its own length to fit them. That length thus depends on the other axis, which Measure and
 * Arrange have to reconcile.
 */
#include "framework/ui/layout/FixedLayouts.h"

#include "engine/canvas/layout/GridGroup.h"
#include "framework/ui/RectTransformData.h"
#include "framework/ui/layout/LayoutChildren.h"

namespace Olvex::Framework {

using Engine::Axis;
using Engine::CanvasRect;
using Engine::GridGroup;
using Engine::Vector2;

namespace {

// For a width of 340, paddings of 20 in total, a spacing of 10 and 3 cells, each is (340 - 40) / 3
// = 100 wide; a ratio of 0.5 makes it 50 high.
void FitCells(GridGroup* grid, Axis axis, int wanted, float ratio) {
    if (!grid) return;
    const int at = static_cast<int>(axis);
    const float cells = static_cast<float>(std::max(wanted, 1));
    const float gaps = static_cast<float>(grid->padding().sum(axis)) + grid->spacing()[at] * (cells - 1);
    Vector2 cell;
    cell[at] = (grid->rect().size()[at] - gaps) / cells;
    cell[1 - at] = ratio * cell[at];
    grid->setCellSize(cell);
}

} // namespace

void FixedGridLayoutColumn::Arrange(Axis axis) {
    if (axis == Axis::Horizontal) FitCells(Find<GridGroup>(), axis, columns, heigthRatio);
}

void FixedGridLayoutColumn::FrameStep() {
    if (screenSize_.IsChanged()) NoteWishes();
}

void FixedGridLayoutRow::Arrange(Axis axis) {
    if (axis == Axis::Vertical) FitCells(Find<GridGroup>(), axis, rows, widthRatio);
}

// ---- FixedLineGroup ----

void FixedLineGroup::setSizeFactor(float factor) {
    if (sizeFactor_ == factor) return;
    Write(sizeFactor_, factor);
    PlaceChildren();
}

void FixedLineGroup::setIgnoreInactiveChild(bool on) {
    if (ignoreInactiveChild_ == on) return;
    Write(ignoreInactiveChild_, on);
    PlaceChildren();
}

float FixedLineGroup::cellLength() const {
    return sizeFactor_ * (axis_ == Axis::Horizontal ? rect().height() : rect().width());
}

// Four children of 50 with a spacing of 10 need 230. The lower limit keeps an empty group from
// counting a negative gap.
float FixedLineGroup::runLength() const {
    float cells = 0;
    ForEachLaidOut(object(), ignoreInactiveChild_, [&](CanvasRect&) { ++cells; });
    return cells * cellLength() + std::max(cells - 1, 0.0f) * spacing();
}

void FixedLineGroup::Measure(Axis axis) {
    if (axis != axis_) return;
    // Kept for Arrange, which compares it with the cell length after the height is set. The
    // repeated layout stores the new value, so the repetition ends once the height stays the same.
    measuredCell_ = cellLength();
    TakeLength();
}

// Both axes at once, since nested groups need their widths before the heights are calculated.
void FixedLineGroup::Arrange(Axis axis) {
    PlaceChildren();
    if (axis == Axis::Horizontal && axis_ == axis) TakeLength();
    if (axis == Axis::Vertical && cellLength() != measuredCell_) LayOutSoon(); // measured before the height was set
}

void FixedLineGroup::TakeLength() {
    const float length = runLength() + static_cast<float>(padding().sum(axis_));
    Vector2 size = rect().anchoredSize();
    size[static_cast<int>(axis_)] = length;
    if (size != rect().anchoredSize()) rect().setAnchoredSize(size);
    WishLength(object(), axis_, length);
    // The size across the line is an input of cellLength, so the group asks for nothing there.
    WishLength(object(), axis_ == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal, 0);
}

void FixedLineGroup::PlaceChildren() const {
    const int at = static_cast<int>(axis_);
    const LineEnd end = EndOf(childAlignment(), axis_);
    // Relies on the numbering of LineEnd: near, middle and far give 0, 0.5 and 1.
    const float share = static_cast<float>(end) / 2;
    const float cell = cellLength();
    // Relative to the anchor; positive to the right or downwards.
    float start = end == LineEnd::Near     ? static_cast<float>(padding().start(axis_))
                  : end == LineEnd::Middle ? -runLength() / 2
                                           : -cell - static_cast<float>(padding().end(axis_));
    ForEachLaidOut(object(), ignoreInactiveChild_, [&](CanvasRect& child) {
        auto place = RectTransformData::InLine(axis_, start, cell, padding());
        // Vertical anchors count from the bottom, so the near end, the top, is 1.
        place.anchorMin[at] = place.anchorMax[at] = axis_ == Axis::Horizontal ? share : 1 - share;
        child.setPivot(place.pivot);
        child.Set(place.anchorMin, place.anchorMax, place.offsetMin, place.offsetMax);
        // From the far end the children run backwards. With cells of 50, a padding of 10 and a
        // spacing of 5, they start at -60, then -115.
        start += end == LineEnd::Far ? -cell - spacing() : cell + spacing();
    });
}

} // namespace Olvex::Framework
