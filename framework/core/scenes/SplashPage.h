// The base class of a page of the splash screen.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class SplashPage : public Engine::Component {
public:
    float maxDuration = 4; // seconds until the next page comes
    float minDuration = 4; // seconds until the player can skip the page

    virtual bool isDone() const { return true; } // the page stays until this is true
    virtual bool skip() const { return false; }  // whether the page isn't needed and is left out
};

} // namespace Olvex::Framework
