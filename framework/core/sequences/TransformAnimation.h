// Moves, turns or scales an object along a curve.
#pragma once

#include "framework/core/sequences/ComponentAnimation.h"

namespace Olvex::Framework {

class TransformAnimation : public ComponentAnimation {
public:
    // Which values the curve sets: all three axes, or only the named ones. Angles are in degrees.
    enum class TransformAnimationComponent : int32_t {
        Scale,
        ScaleX,
        ScaleY,
        ScaleZ,
        LocalPosition,
        LocalPositionX,
        LocalPositionY,
        LocalPositionZ,
        LocalRotation,
        LocalRotationX,
        LocalRotationY,
        LocalRotationZ,
        Position,
        PositionX,
        PositionY,
        PositionZ,
        Rotation,
        RotationX,
        RotationY,
        RotationZ,
        ScaleXY,
        ScaleXZ,
        ScaleYZ,
    };

    TransformAnimationComponent component = TransformAnimationComponent::Scale;
    Engine::Ref<Engine::Object> target; // the component's own object, unless another one is set

    void SetTarget(Engine::Object& object) override { target = &object; }

protected:
    void Attached() override;
    void EvaluateValue(float value) override;
};

} // namespace Olvex::Framework
