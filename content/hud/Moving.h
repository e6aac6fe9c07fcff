// Helpers for parts of the HUD that fill, fade or slide when a component tells them to.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "framework/ui/motion/RectTransformAnimation.h"

namespace Olvex::Content::Huds {

inline Engine::Image& MakeFilled(Engine::Image& image,
                                 Engine::Image::FillOrigin from = Engine::Image::FillOrigin::Left) {
    image.setKind(Engine::Image::Kind::Filled);
    image.setFillOrigin(from);
    return image;
}

// Adds an animation from one value to another that lasts `seconds` of real time, since the boot camp may pause the game
// at any moment. The animation moves its own object unless it is given another target.
template <class Animation>
Animation& AddCourse(Engine::Object& object, float from, float to, float seconds) {
    auto& animation = object.Add<Animation>();
    animation.SetTarget(object);
    animation.curve = Engine::Curve::EaseInOut(0, from, 1, to);
    animation.speed = 1 / seconds;
    animation.realtime = true;
    return animation;
}

// An animation that moves a box upwards. The box must fill its parent; the values are in units.
inline Framework::RectTransformAnimation& AddRise(Engine::Object& object, float from, float to, float seconds) {
    auto& animation = AddCourse<Framework::RectTransformAnimation>(object, from, to, seconds);
    animation.component = Framework::RectTransformAnimation::RectTransformAnimationComponent::OffsetY;
    return animation;
}

} // namespace Olvex::Content::Huds
