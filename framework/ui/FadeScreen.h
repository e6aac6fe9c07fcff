// The one fade that covers the whole screen.
#pragma once

#include "framework/core/sequences/Fading.h"

namespace Olvex::Framework {

// At the root of its scene it stays through scene changes, so that it can cover them.
class FadeScreen : public Fading {
public:
    static FadeScreen* instance(); // or none

    // How long it takes by default to uncover and to cover the screen; 0 without one.
    static float inTime() { return instance() ? instance()->fadeInTime : 0; }
    static float outTime() { return instance() ? instance()->fadeOutTime : 0; }

    void Created() override;
};

} // namespace Olvex::Framework
