// Shows a part of a larger content, which the player scrolls.
#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/canvas/CanvasComponent.h"
#include "engine/canvas/controls/Pointer.h"

namespace Engine {

// The content is seen through its parent's rectangle, which usually has a mask. It can't be scrolled along an axis in
// which it fits. After a drag it glides on for a while.
class ScrollView : public CanvasComponent, public DragTarget, public WheelTarget {
public:
    Ref<CanvasRect> content;

    // 0: the content's left or lower end is shown, 1: the right or upper end. Content that fits counts as 0 for x, 1
    // for y.
    Vector2 scrollPosition() const;
    void setScrollPosition(const Vector2& position);
    void SetScrollPosition(Axis axis, float position);

    Event<> dragEnded;

    void LateStep() override;
    void Disabled() override;
    void Caught(const Pointer& pointer) override;
    void DragBegan(const Pointer& pointer) override;
    void Dragged(const Pointer& pointer) override;
    void DragEnded(const Pointer& pointer) override;
    void WheelTurned(const Vector2& turns) override;

private:
    struct Hold {
        int pointer;
        Vector2 grip; // from the content's lower left corner to the finger
    };
    struct Movement {
        std::optional<Hold> hold;
        bool dragged = false; // in this frame
        Vector2 corner;       // where the content was in the frame before
        Vector2 speed;        // units a second
    };

    Vector2 hidden() const; // how much larger the content is than the view
    Vector2 corner() const; // the content's lower left, in units of the view
    Vector2 Limit(const Vector2& corner) const;
    void MoveTo(const Vector2& corner);
    Vector2 PointOf(const Pointer& pointer) const;

    Transient<Movement> movement_;
};

} // namespace Engine
