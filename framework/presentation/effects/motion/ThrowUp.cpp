/*
 * Moves the object along the parabola of a throw: FrameStep adds up the unpaused time and sets the
 * height above the one that Started stored.
 */
#include "framework/presentation/effects/motion/ThrowUp.h"

#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Dynamics {

void ThrowUp::HookEvents() {
    if (events()) events()->die.Add(this, &ThrowUp::HandleDie);
}

void ThrowUp::HandleDie(EventManager::Sender) {
    if (simulateOnDie) Go();
}

void ThrowUp::Go() {
    elapsedTime_ = 0;
    setEnabled(true);
}

void ThrowUp::Enabled() {
    DynamicBehaviour::Enabled();
    elapsedTime_ = 0;
}

void ThrowUp::Started() { groundHeight_ = place().position().y; }

void ThrowUp::FrameStep() {
    if (Global::isGamePaused) return;
    elapsedTime_ += Engine::Time::frameTime();
    // With force 5 and gravity 10 the height is 1.25 after 0.5 s and 0 again after 1 s; the first
    // negative value ends the throw.
    const float height = elapsedTime_ * (force - 0.5f * gravity * elapsedTime_);
    place().setPosition(Utility::Modify(place().position(), {}, groundHeight_ + std::max(height, 0.0f)));
    if (height < 0) setEnabled(false);
}

} // namespace Olvex::Framework::Dynamics
