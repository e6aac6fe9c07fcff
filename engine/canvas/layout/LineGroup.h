// Lays out children one after the other.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"

namespace Engine {

// The base of RowGroup and ColumnGroup. Along the line all children get their preferred length. If there is less room
// they all shrink towards their minimum; if there is more, the flexible ones share it.
class LineGroup : public LayoutGroup {
public:
    float spacing() const { return spacing_; }
    void setSpacing(float spacing) { Write(spacing_, spacing); }

    // Whether the group sets its children's sizes, and whether all children, flexible or not, grow into the room that
    // is left. Meant for builders: a later change only shows after the next layout.
    bool setsWidths = true;
    bool setsHeights = true;
    bool fillsWidth = true;
    bool fillsHeight = true;

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    explicit LineGroup(Axis line) : line_(line) {}

private:
    LayoutWish ChildWish(const CanvasRect& child, Axis axis) const;
    void ArrangeAlong();
    void ArrangeAcross(Axis axis);

    Axis line_;
    Transient<std::vector<LayoutWish>> childWishes_; // for the axis that is being laid out
    float spacing_ = 0;
};

class RowGroup : public LineGroup { // from left to right
public:
    RowGroup() : LineGroup(Axis::Horizontal) {}
};

class ColumnGroup : public LineGroup { // from top to bottom
public:
    ColumnGroup() : LineGroup(Axis::Vertical) {}
};

} // namespace Engine
