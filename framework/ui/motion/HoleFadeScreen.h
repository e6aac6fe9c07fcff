// A screen fade with a hole that grows from a point or shrinks to it.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Olvex::Framework {

class Fading;
class RectMask;

// Needs a Fading, whose alpha is 0 when the screen is fully visible, and a RectMask on its object. Enabled only during
// a fade.
class HoleFadeScreen : public Engine::Component {
public:
    float aspectRatio = 1; // width divided by height of the hole

    // Positions are in pixels from the bottom left.
    void FadeIn(const Engine::Vector2& screenPosition);
    void FadeOut(const Engine::Vector2& screenPosition);

    // The screen position is calculated with the main camera. Without one these do nothing.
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
    Engine::Vector2 openSize_; // size in pixels at which the screen is fully visible
    bool closes_ = false;
};

} // namespace Olvex::Framework
