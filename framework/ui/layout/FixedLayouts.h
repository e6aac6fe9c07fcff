// Layouts whose cells keep their shape: their size follows from the breadth of the group.
#pragma once

#include "engine/canvas/layout/LineGroup.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// Sizes the cells of the GridGroup on its object so that so many fit side by side.
class FixedGridLayoutColumn : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    int columns = 4;          // below 1 counts as 1
    float heigthRatio = 1.2f; // of a cell's width

    void Arrange(Engine::Axis axis) override;
    void FrameStep() override;

private:
    ScreenSizeChange screenSize_;
};

// The same for so many above each other.
class FixedGridLayoutRow : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    int rows = 4;         // below 1 counts as 1
    float widthRatio = 1; // of a cell's height

    void Arrange(Engine::Axis axis) override;
};

// A line of equal cells, as long as they need: it sizes its own rectangle and tells the LayoutElement on its object.
// Aligned to the far end, the first child is the last in the line; centred, the padding at the ends doesn't count.
class FixedLineGroup : public Engine::LineGroup {
public:
    float sizeFactor() const { return sizeFactor_; } // a cell's length, as a share of the group's breadth
    void setSizeFactor(float factor);
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    void Measure(Engine::Axis axis) override;
    void Arrange(Engine::Axis axis) override;

protected:
    explicit FixedLineGroup(Engine::Axis axis) : LineGroup(axis), axis_(axis) {}

private:
    float cellLength() const;
    float runLength() const; // of all cells and the gaps between them
    void TakeLength();
    void PlaceChildren() const;

    Engine::Axis axis_;
    float sizeFactor_ = 1;
    float measuredCell_ = 0;
    bool ignoreInactiveChild_ = false;
};

class FixedHorizontalLayoutGroup : public FixedLineGroup {
public:
    FixedHorizontalLayoutGroup() : FixedLineGroup(Engine::Axis::Horizontal) {}
};

class FixedVerticalLayoutGroup : public FixedLineGroup {
public:
    FixedVerticalLayoutGroup() : FixedLineGroup(Engine::Axis::Vertical) {}
};

} // namespace Olvex::Framework
