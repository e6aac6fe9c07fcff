/*
 * Spreads the children that `root` has at creation evenly over a row centred on it, and shifts
 * that row along one axis every frame. Created fills the list once; FrameStep does nothing while
 * it is empty.
 */
#include "framework/ui/motion/CircularAnimation.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Vector2;

void CircularAnimation::ValidateRoot() {
    if (!root) root = CanvasRect::Of(object());
}

void CircularAnimation::Created() {
    ValidateRoot();
    if (root) {
        for (const Engine::Object* child : root->object().children()) children_.push_back(CanvasRect::Of(*child));
    }
    if (children_.empty()) Engine::Log::Warning("invalid root for CircularAnimation, animation is disabled", this);
}

void CircularAnimation::FrameStep() {
    if (children_.empty() || !(scale > 0)) return;
    const float seconds = realtime ? Engine::Time::realFrameTime() : Engine::Time::frameTime();
    travelled_ = Engine::Math::Repeat(travelled_ + seconds * speed, scale);

    const float step = scale / static_cast<float>(children_.size());
    const float start = 0.5f - scale / 2;
    const float end = 0.5f + scale / 2;
    for (size_t i = 0; i < children_.size(); ++i) {
        if (!children_[i]) continue;
        float at = start + step * static_cast<float>(i) + travelled_;
        // Travel is kept below `scale`, so one subtraction is enough. With scale 1.5 and three
        // children the row runs from -0.25 to 1.25 in steps of 0.5; after travelling 1.2, the
        // second child is at 1.45 and returns to -0.05.
        if (at > end) at -= scale;
        children_[i]->setAnchorMin(vertical ? Vector2(0, at) : Vector2(at, 0));
        children_[i]->setAnchorMax(vertical ? Vector2(1, at + step) : Vector2(at + step, 1));
    }
}

} // namespace Olvex::Framework
