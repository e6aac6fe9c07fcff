// The parts of a layout. Sizes are measured from the leaves up, then rectangles are placed from the root down.
#pragma once

#include <cstdint>

namespace Engine {

enum class Axis : uint8_t { Horizontal, Vertical };

enum class Alignment : uint8_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

// Empty space along the edges, in whole units.
struct Padding {
    int left = 0;
    int right = 0;
    int top = 0;
    int bottom = 0;

    int start(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
    int end(Axis axis) const { return axis == Axis::Horizontal ? right : bottom; }
    int sum(Axis axis) const { return start(axis) + end(axis); }

    bool operator==(const Padding&) const = default;
};

// The sizes that a rectangle should have along one axis. Negative: no wish.
struct LayoutWish {
    float min = -1;
    float preferred = -1;
    float flexible = -1; // its share of what is left when all have their preferred size
};

// A component that has wishes for the size of its rectangle.
class LayoutSource {
public:
    virtual void Measure(Axis) {} // called after everything below; heights are measured once widths are set
    virtual LayoutWish wish(Axis axis) const = 0;
    virtual bool overrules() const { return false; } // true: replaces the wishes of other components on its object

protected:
    ~LayoutSource() = default;
};

// A component that places the children of its rectangle, as a LayoutGroup does, or prepares the LayoutGroup on its
// object.
class LayoutController {
public:
    virtual void Arrange(Axis axis) = 0; // called before everything below; first for widths, then for heights

protected:
    ~LayoutController() = default;
};

} // namespace Engine
