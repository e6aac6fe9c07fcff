// A fade in the shape of a hole that grows from a point of the screen, or closes onto it.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

class Fading;
class RectMask;

// Its object has a Fading, whose alpha is 0 when the screen is open, and a RectMask. It works only while it fades.
class HoleFadeScreen : public Engine::Component {
public:
    float aspectRatio = 1; // the hole's width over its height

    // In pixels from the bottom left.
    void FadeIn(const Engine::Vector2& screenPosition);
    void FadeOut(const Engine::Vector2& screenPosition);

    // As the main camera sees it; without one nothing happens.
    void FadeInWorldPosition(const Engine::Vector3& worldPosition);
    void FadeOutWorldPosition(const Engine::Vector3& worldPosition);

    Fading& fading() const { return *fading_; }
    RectMask& mask() const { return *mask_; }

    void Created() override;
    void FrameStep() override;

private:
    void Aim(const Engine::Vector2& position, bool closes);

    Engine::Ref<Fading> fading_;
    Engine::Ref<RectMask> mask_;
    Engine::Vector2 position_;
    Engine::Vector2 openSize_; // pixels
    bool closes_ = false;
};

} // namespace Olvex::Framework
