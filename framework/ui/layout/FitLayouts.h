// Layouts that divide their whole rectangle among their children by anchors, so that these grow with it.
#pragma once

#include "engine/canvas/layout/LineGroup.h"

namespace Olvex::Framework {

// Fills row after row, from the corner that the alignment names; a centre counts as left, a middle as upper. Children
// beyond the last cell go on outside the rectangle.
class GridFitLayoutGroup : public Engine::LayoutGroup {
public:
    int rows = 2; // below 1 counts as 1
    int columns = 2;

    void Arrange(Engine::Axis axis) override;
};

// Each child has the weight 1, or the flexible size of its LayoutElement. Aligned to the far end, it fills from there.
class FitLineGroup : public Engine::LineGroup {
public:
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    void Measure(Engine::Axis) override {} // it takes the room that it is given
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
