// The noise of things that strike something.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

// Has the random sound of its object play when a contact begins, though not too often.
class CollisionSound : public Engine::Component {
public:
    MinMax interval{0.5f, 0.8f}; // seconds

    void Created() override;
    void ContactBegan(const Engine::Contact& contact) override;

private:
    Engine::Ref<RandomSound> sound_;
    TimeWatch wait_;
};

} // namespace Olvex::Framework
