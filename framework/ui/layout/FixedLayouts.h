// Layout groups whose cells keep their proportions. The size of the cells depends on the size of the group.
#pragma once

#include "engine/canvas/layout/LineGroup.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// Sets the cell size of the GridGroup on its object so that `columns` cells fit side by side.
class FixedGridLayoutColumn : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    int columns = 4;          // below 1 counts as 1
    float heigthRatio = 1.2f; // height divided by width of a cell

    void Arrange(Engine::Axis axis) override;
    void FrameStep() override;

private:
    ScreenSizeChange screenSize_;
};

// Sets the cell size of the GridGroup on its object so that `rows` cells fit above each other.
class FixedGridLayoutRow : public Engine::CanvasComponent, public Engine::LayoutController {
public:
    int rows = 4;         // below 1 counts as 1
    float widthRatio = 1; // width divided by height of a cell

    void Arrange(Engine::Axis axis) override;
};

// A row or column of equal cells. The group sets its own length, and that of the LayoutElement on its object, to the
// length of all cells. Aligned right or bottom, the first child is the last in the line. If centred, the padding at
// both ends is ignored.
class FixedLineGroup : public Engine::LineGroup {
public:
    float sizeFactor() const { return sizeFactor_; } // length of a cell divided by the group's size across the line
    void setSizeFactor(float factor);
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    void Measure(Engine::Axis axis) override;
    void Arrange(Engine::Axis axis) override;

protected:
    explicit FixedLineGroup(Engine::Axis axis) : LineGroup(axis), axis_(axis) {}

private:
    float cellLength() const;
    float runLength() const; // of all cells with the spacing between them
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
