// One page of the splash screen.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class SplashPage : public Engine::Component {
public:
    float maxDuration = 4; // seconds, after which the next page comes
    float minDuration = 4; // seconds, before which the player can't pass it over

    virtual bool isDone() const { return true; } // it stays until this holds
    virtual bool skip() const { return false; }  // it isn't needed and doesn't appear
};

} // namespace Olvex::Framework
