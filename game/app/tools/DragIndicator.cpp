#include "game/app/tools/DragIndicator.h"

#include "engine/objects/Object.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"

namespace Olvex::Game {

using Framework::IO::SwipeDirection;

void DragIndicator::Show(SwipeDirection direction) {
    if (!instance_) return;
    if (Includes(direction, SwipeDirection::Up)) return instance_->Up();
    if (Includes(direction, SwipeDirection::Down)) return instance_->Down();
    if (Includes(direction, SwipeDirection::Left)) return instance_->Left();
    if (Includes(direction, SwipeDirection::Right)) return instance_->Right();
}

void DragIndicator::Restart(const Engine::Ref<Engine::Object>& sign) {
    if (!sign) return;
    sign->setActive(false);
    sign->setActive(true);
}

} // namespace Olvex::Game
