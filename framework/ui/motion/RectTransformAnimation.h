// Animates a canvas element along a curve.
#pragma once

#include "framework/core/sequences/ComponentAnimation.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

class RectTransformAnimation : public ComponentAnimation {
public:
    // Which values the curve changes.
    enum class RectTransformAnimationComponent : int32_t {
        AnchorMinX,
        AnchorMinY,
        AnchorMaxX,
        AnchorMaxY,
        OffsetMinX,
        OffsetMinY,
        OffsetMaxX,
        OffsetMaxY,
        PivotX,
        PivotY,
        AnchorX, // sets both anchors, with the distance `delta`
        AnchorY,
        OffsetX, // sets both offsets
        OffsetY,
    };

    RectTransformAnimationComponent component = RectTransformAnimationComponent::AnchorMinX;
    float delta = 0;
    Engine::Ref<Engine::CanvasRect> target; // none: the element on its own object

    void SetTarget(Engine::Object& object) override;
    bool CheckRectTransform(); // returns whether there is a target; logs an error if not

    void Created() override;

protected:
    void EvaluateValue(float value) override;
};

} // namespace Olvex::Framework
