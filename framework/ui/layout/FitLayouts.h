// Layout groups that divide their area among their children by setting anchors, so that the children resize with it.
#pragma once

#include "engine/canvas/layout/LineGroup.h"

namespace Olvex::Framework {

// Fills row after row, starting in the corner that the alignment names. A horizontal centre counts as left, a vertical
// centre as top. Children that don't fit into the grid are placed outside of it.
class GridFitLayoutGroup : public Engine::LayoutGroup {
public:
    int rows = 2; // below 1 counts as 1
    int columns = 2;

    void Arrange(Engine::Axis axis) override;
};

// A child's weight is the flexible size of its LayoutElement, or 1. If aligned right or bottom, starts from there.
class FitLineGroup : public Engine::LineGroup {
public:
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    void Measure(Engine::Axis) override {} // has no size of its own
    void Arrange(Engine::Axis axis) override;

protected:
    explicit FitLineGroup(Engine::Axis axis) : LineGroup(axis), axis_(axis) {}

private:
    float WeightOf(const Engine::CanvasRect& child) const;

    Engine::Axis axis_;
    bool ignoreInactiveChild_ = true;
};

class HorizontalFitLayoutGroup : public FitLineGroup {
public:
    HorizontalFitLayoutGroup() : FitLineGroup(Engine::Axis::Horizontal) {}
};

class VerticalFitLayoutGroup : public FitLineGroup {
public:
    VerticalFitLayoutGroup() : FitLineGroup(Engine::Axis::Vertical) {}
};

} // namespace Olvex::Framework
