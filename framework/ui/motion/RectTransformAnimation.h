// Moves an element of a canvas along a curve.
#pragma once

#include "framework/core/sequences/ComponentAnimation.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Framework {

class RectTransformAnimation : public ComponentAnimation {
public:
    // What takes the value.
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
        AnchorX, // both anchors, `delta` apart
        AnchorY,
        OffsetX, // both offsets
        OffsetY,
    };

    RectTransformAnimationComponent component = RectTransformAnimationComponent::AnchorMinX;
    float delta = 0;
    Engine::Ref<Engine::CanvasRect> target; // that of its own object, unless another one is set

    void SetTarget(Engine::Object& object) override;
    bool CheckRectTransform(); // whether it has a target; logs an error when not

    void Created() override;

protected:
    void EvaluateValue(float value) override;
};

} // namespace Olvex::Framework
