/*
 * Turns the area inside the padding into one absolute rectangle per child, in a different way for
 * each kind of panel. The children's wishes come from their layout sizes and alignments. Code that
 * serves both directions indexes vectors with 0 for x and 1 for y. Information also flows back up:
 * StackPanel sums its children's lengths on demand, while WrapPanel reports how far its last
 * layout reached.
 */
#include "framework/ui/gui/panels/Panels.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

namespace {

Vector2 WishOf(const BaseControl& child) { return {child.layoutWidth(), child.layoutHeight()}; }

int AlignmentOf(const BaseControl& child, int axis) {
    return axis == 0 ? static_cast<int>(child.horizontalAlignment()) : static_cast<int>(child.verticalAlignment());
}

// Any other value stretches the child.
constexpr int AtStart = 0, Centered = 1, AtEnd = 2; // the same for horizontal and vertical alignments

} // namespace

// Scales the offset and the size, but not the panel's corner. With the corner at 10, a position of
// 20, a left margin of 5 and a scale of 2, the child starts at 60. Nothing keeps it within the
// panel.
void CanvasPanel::UpdateLayout() {
    const Vector2 corner = RenderAreaShrinksByPadding().min();
    for (BaseControl& child : controls()) {
        child.setScaleFactor(scaleFactor());
        const Vector2 offset = child.position().min() + child.margin().start();
        child.setRenderArea({corner + offset * scaleFactor(), WishOf(child) * scaleFactor()});
    }
}

// ---- DockPanel ----

void DockPanel::UpdateLayout() {
    const Rect area = RenderAreaShrinksByPadding();
    Vector2 from = area.min(); // the remaining space, from its top left to its bottom right
    Vector2 to = area.max();
    size_t toCome = controls().count();
    for (BaseControl& child : controls()) {
        const bool isLast = --toCome == 0;
        child.setScaleFactor(scaleFactor());
        // The space is used up along one axis. The child gets the empty rest without its margins,
        // which would make the size negative.
        if (from.x == to.x || from.y == to.y) {
            child.setRenderArea(Rect::FromCorners(from, to));
            continue;
        }
        const Thickness& margin = child.margin();
        Vector2 min = from;
        Vector2 max = to;
        // A last child that fills keeps the whole remaining space, whatever its dock side and
        // wished size.
        if (!isLast || !lastChildFill) {
            const int axis = child.dock() == Dock::Left || child.dock() == Dock::Right ? 0 : 1;
            const bool atStart = child.dock() == Dock::Left || child.dock() == Dock::Top;
            const float wish = (WishOf(child) + margin.start() + margin.end())[axis] * scaleFactor();
            const float length = Math::Min(wish, to[axis] - from[axis]);
            // The strip ends where the remaining space begins, so both are set together. At scale
            // 1, in a space from 0 to 100, a left child of 30 with margins of 5 takes the strip
            // from 0 to 40, lies at 5 to 35, and leaves 40 to 100.
            if (atStart) {
                from[axis] = max[axis] = min[axis] + length;
            } else {
                to[axis] = min[axis] = max[axis] - length;
            }
        }
        child.setRenderArea(Rect::FromCorners(min + margin.start(), max - margin.end()));
    }
}

// ---- StackPanel ----

float StackPanel::layoutWidth() const {
    if (visibility() == Visibility::Collapsed || orientation_ == Orientation::Vertical) return Panel::layoutWidth();
    if (!layoutWidth_) {
        float sum = 0;
        for (const BaseControl& child : controls()) sum += child.layoutWidth() + child.margin().horizontal();
        layoutWidth_ = Math::Max(width(), sum);
    }
    return *layoutWidth_;
}

// Only the stacking direction is summed; across it the base class answers. The panel's own height
// is a minimum: with a height of 50, paddings of 5 and two children of 30 without margins, the
// result is 70.
float StackPanel::layoutHeight() const {
    if (visibility() == Visibility::Collapsed || orientation_ == Orientation::Horizontal) return Panel::layoutHeight();
    if (!layoutHeight_) {
        float sum = padding().vertical();
        for (const BaseControl& child : controls()) sum += child.layoutHeight() + child.margin().vertical();
        layoutHeight_ = Math::Max(height(), sum);
    }
    return *layoutHeight_;
}

// The sums are dropped before the change is passed on, so that a panel above that asks in response
// gets a new one.
void StackPanel::OnLayoutChanged() {
    layoutWidth_.reset();
    layoutHeight_.reset();
    Panel::OnLayoutChanged();
}

void StackPanel::UpdateLayout() {
    // The numbering of Orientation doubles as the axis index.
    const int along = static_cast<int>(orientation_);
    const int across = 1 - along;
    const bool isRow = orientation_ == Orientation::Horizontal;
    const Rect area = RenderAreaShrinksByPadding();
    const float from = area.min()[across];
    const float to = area.max()[across];
    float next = area.min()[along];
    for (BaseControl& child : controls()) {
        child.setScaleFactor(scaleFactor());
        const float before = child.margin().start()[across];
        const float after = child.margin().end()[across];
        Vector2 size = WishOf(child) * scaleFactor();
        Vector2 place;
        place[along] = next + child.margin().start()[along] * scaleFactor();
        // The next child starts behind this one's far margin. From 0 at scale 1, a child of 10
        // with margins of 2 and 3 is placed at 2, and the next slot begins at 15.
        next = place[along] + size[along] + child.margin().end()[along] * scaleFactor();

        float& length = size[across];
        float& at = place[across];
        switch (AlignmentOf(child, across)) {
            case AtStart:
                at = from + before * (isRow ? scaleFactor() : 1);
                break;
            case Centered:
                at = Math::Max(from, from + (to - from - length) * 0.5f);
                // Centres in the whole width first, then shifts the child out of a margin if
                // needed. Between 0 and 100 with a margin of 30 before it, a child of 60 moves
                // from 20 to 30. One of 80 only moves from 10 to 20, where it touches the far
                // edge.
                if (at < from + before) {
                    at = Math::Min(from + before, to - length);
                } else if (at + length > to - after) {
                    at = Math::Max(to - length - after, from + before);
                }
                break;
            case AtEnd:
                at = to - length - after;
                break;
            default:
                length = to - from - before - after;
                at = from + before;
                // Only happens with a negative margin after the child, since its end is otherwise
                // at or before the edge.
                if (at + length > to) at = to - length;
        }
        // In a row, the lower edge takes precedence: a child higher than the area reaches out at
        // the top.
        if (isRow && at + length > to) at = to - length;
        child.setRenderArea({place, size});
    }
    // The children got their scale factors in this pass, so sums from before it are calculated
    // again when next needed.
    layoutWidth_.reset();
    layoutHeight_.reset();
}

// ---- WrapPanel ----

void WrapPanel::UpdateLayout() {
    const int along = static_cast<int>(orientation);
    const int across = 1 - along;
    const Rect area = RenderAreaShrinksByPadding();
    // Starts anew in each pass, so that the reported extent can also shrink.
    reach_ = Vector2::Zero;
    Vector2 next = area.min();
    float nextLine = next[across];
    for (BaseControl& child : controls()) {
        if (orientation == Orientation::Horizontal) child.setScaleFactor(scaleFactor());
        const Thickness& margin = child.margin();
        const Vector2 slot = (WishOf(child) + margin.start() + margin.end()) * scaleFactor();
        // With 100 available, slots of 60 and 50 end up in two lines. A first child that is too
        // long leaves no empty line, since `nextLine` is then still at the start.
        if (next[along] + slot[along] > area.max()[along]) {
            next[along] = area.min()[along];
            next[across] = nextLine;
        }
        child.setRenderArea({next + margin.start(), WishOf(child)});
        reach_ = Vector2::Max(reach_, child.renderArea().max());
        // A line is as thick as its thickest slot, margins included.
        nextLine = Math::Max(nextLine, next[across] + slot[across]);
        next[along] += slot[along];
    }
}

// A child is drawn completely or not at all; touching the edge still counts as inside.
void WrapPanel::Render() {
    const Rect& area = renderArea();
    for (BaseControl& child : controls()) {
        const Rect& place = child.renderArea();
        const bool isInside =
            place.x >= area.x && place.y >= area.y && place.xMax() <= area.xMax() && place.yMax() <= area.yMax();
        if (isInside) child.OnGUI();
    }
}

// ---- UniformGrid ----

void UniformGrid::setRows(int rows) {
    if (rows == rows_) return;
    rows_ = rows;
    OnChanged();
}

void UniformGrid::setColumns(int columns) {
    if (columns == columns_) return;
    columns_ = columns;
    OnChanged();
}

void UniformGrid::UpdateLayout() {
    // One empty cell for all children, since PlaceInCells needs at least one track per axis.
    if (rows_ <= 0 || columns_ <= 0) return PlaceInCells({{}}, {{}});
    const Rect area = RenderAreaShrinksByPadding();
    const auto divide = [](float start, float room, int count) {
        Tracks tracks;
        const float length = room / static_cast<float>(count);
        // Multiplies instead of adding up lengths, so that rounding errors don't accumulate over
        // many cells.
        for (int i = 0; i < count; ++i) tracks.push_back({start + static_cast<float>(i) * length, length});
        return tracks;
    };
    PlaceInCells(divide(area.x, area.width, columns_), divide(area.y, area.height, rows_));
}

} // namespace Olvex::Framework::GUI
