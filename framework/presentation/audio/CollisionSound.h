// Plays a sound when an object hits something.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

// Plays the RandomSound on the same object when a contact begins, with a minimum interval between two sounds.
class CollisionSound : public Engine::Component {
public:
    MinMax interval{0.5f, 0.8f}; // seconds between two sounds, at random

    void Created() override;
    void ContactBegan(const Engine::Contact& contact) override;

private:
    Engine::Ref<RandomSound> sound_;
    TimeWatch wait_;
};

} // namespace Olvex::Framework
