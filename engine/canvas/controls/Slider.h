// A value that is set by dragging a handle.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"

namespace Engine {

class Slider : public Selectable, public DragTarget {
public:
    enum class Direction : uint8_t { Right, Left, Up, Down }; // in which the value grows

    float value() const { return value_; }
    void setValue(float value); // clamped to the limits
    float min() const { return min_; }
    float max() const { return max_; }
    void SetLimits(float min, float max);
    Event<float> changed;

    Direction direction() const { return direction_; }
    void setDirection(Direction direction);
    Axis axis() const { return direction_ <= Direction::Left ? Axis::Horizontal : Axis::Vertical; }

    // Their anchors follow the value within their parents: the handle stands at it, the fill reaches up to it.
    Ref<CanvasRect> handle;
    Ref<CanvasRect> fill;

    void Enabled() override;
    void Pressed(const Pointer& pointer) override;
    void Dragged(const Pointer& pointer) override;

private:
    bool growsBackwards() const { return direction_ == Direction::Left || direction_ == Direction::Down; }
    void ShowValue() const;

    float value_ = 0;
    float min_ = 0;
    float max_ = 1;
    Direction direction_ = Direction::Right;
    Transient<Vector2> grip_; // from the handle's middle to the pointer, in pixels of the screen
};

} // namespace Engine
