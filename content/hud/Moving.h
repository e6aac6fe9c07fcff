// What lets a piece of the HUD fill, fade or slide when its component says so.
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

// From one value to another over the times 0 to 1, in real seconds: the boot camp stops the game at any moment. It
// moves its own object, unless it is given another.
template <class Animation>
Animation& AddCourse(Engine::Object& object, float from, float to, float seconds) {
    auto& animation = object.Add<Animation>();
    animation.SetTarget(object);
    animation.curve = Engine::Curve::EaseInOut(0, from, 1, to);
    animation.speed = 1 / seconds;
    animation.realtime = true;
    return animation;
}

// Upwards, in units, for a box that fills its parent.
inline Framework::RectTransformAnimation& AddRise(Engine::Object& object, float from, float to, float seconds) {
    auto& animation = AddCourse<Framework::RectTransformAnimation>(object, from, to, seconds);
    animation.component = Framework::RectTransformAnimation::RectTransformAnimationComponent::OffsetY;
    return animation;
}

} // namespace Olvex::Content::Huds
